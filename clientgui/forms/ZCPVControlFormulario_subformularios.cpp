/*
 * Builds forms inside the controls of a form, and finds, switches and walks them. A subcontrol
 * becomes a page, made by CreaSubFormulario, while HayPagina agrees; RenuevaPaginas asks again and
 * adds or removes pages. As pages come and go, callers name one by the identifier of its
 * subcontrol, and LocalizaSubFormulario turns that into the index that the widget has for it at
 * the moment. RecorreVistas and RecorreFormularios visit direct children only, and what has to
 * reach the whole tree calls itself from there.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/forms/widgets/ZSplitter.h"
#include "clientgui/forms/widgets/ZStackedWidget.h"
#include "clientgui/forms/widgets/ZTabWidget.h"
#include "clientgui/forms/widgets/ZToolBox.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Subcontrol.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/ZCFicha.h"

#include <QSignalBlocker>

#include <algorithm>

// Forms inside forms, and the views that a form holds.

ZCPVControlFormulario* ZCPVControlFormulario::CreaSubFormulario(QWidget* padre, const ZCMapObjeto* subcontrol)
{
    const ZCMapObjeto* formulario = GetMapObjetoFormularioSubcontrol(subcontrol);
    if (!formulario)
        return nullptr;
    const ZCMapObjeto* extension = GetMapFichaExtensionSubcontrol(subcontrol);
    // The page of an extension works on that record, through a processor that lives only until
    // this method returns, so the child must not hold on to the pointer. Being declared before the
    // child, it also outlives one whose initialisation fails.
    std::unique_ptr<ZCProcesadorFicha> enExtension;
    if (extension) {
        ZCFicha* ficha = GetFichaExtension(extension);
        enExtension.reset(m_procesador->CrearProcesadorFicha(ficha));
        enExtension->SetFichaDeTrabajo(ficha);
    }
    auto hijo = std::make_unique<ZCPVControlFormulario>(padre);
    hijo->SetParentPVC(this);
    hijo->setFrameShape(QFrame::NoFrame);
    // By this LocalizaSubFormulario knows the page again. Without it RenuevaPaginas could not find
    // the page to remove it.
    hijo->m_subcontrol = subcontrol->GetIdentificador();
    if (!hijo->InitSubFormulario(formulario, enExtension ? enExtension.get() : m_procesador))
        return nullptr;
    return hijo.release();
}

// A page is there if its extension record exists, where it has an extension, and if its condition
// is empty or gives anything but zero: 0 hides it, 1 shows it. The condition is worked out on the
// extension record, or else by the processor of the form.
bool ZCPVControlFormulario::HayPagina(const ZCMapObjeto* subcontrol) const
{
    const ZCMapObjeto* extension = GetMapFichaExtensionSubcontrol(subcontrol);
    ZCFicha* ficha = extension ? GetFichaExtension(extension) : nullptr;
    const ZCFormula& visible = GetCondicionVisibleSubcontrol(subcontrol);
    return (ficha || !extension) && (visible.isEmpty() || !(ficha ? ficha->GetCalculador()->Calcular(visible)
                                                                  : m_procesador->CalcularFormula(visible))
                                                               .GetValor()
                                                               .IsZero());
}

static void QuitaPagina(QWidget* control, int pagina)
{
    if (auto* tabs = qobject_cast<ZTabWidget*>(control))
        tabs->removeForm(pagina);
    else if (auto* caja = qobject_cast<ZToolBox*>(control))
        caja->removeForm(pagina);
    else if (auto* pila = qobject_cast<ZStackedWidget*>(control))
        pila->removeForm(pagina);
    else if (auto* splitter = qobject_cast<ZSplitter*>(control))
        splitter->removeForm(pagina);
}

// Brings the pages of one control in line with HayPagina. c.paginas keeps the last answer for each
// subcontrol, in the order of subs, so only a changed answer makes or removes a page. The result
// tells of added pages; a removal alone gives false.
bool ZCPVControlFormulario::RenuevaPaginas(ControlDeFormulario& c)
{
    const QSignalBlocker quieto(c.widget); // nobody has chosen another page
    const int n = GetNumeroDeControl(c.objeto);
    const ZCSublista subs = GetSubObjetos(c.objeto, moSubcontrol);
    bool nuevas = false;
    // The widget index for the next new page. With A and C present and B coming, A is found at 0,
    // which makes this 1; B goes in at 1, which makes it 2; C is then found at 2. The place in
    // subs would not do, as absent pages have no index in the widget.
    int donde = 0;
    for (int i = 0; i < c.paginas.size(); ++i) {
        const ZCMapObjeto* sub = subs.at(i);
        // Looked up anew in each turn, because pages put in or taken out before have moved the
        // others.
        const int esta = LocalizaSubFormulario(n, sub->GetIdentificador());
        const bool hay = HayPagina(sub);
        const bool cambia = std::exchange(c.paginas[i], hay) != hay;
        if (cambia && !hay && esta >= 0) {
            // Has to come before the removal, while the index still leads to this page.
            OlvidaEventosDe(*GetSubFormulario(n, esta));
            QuitaPagina(c.widget, esta);
        } else if (ZCPVControlFormulario* pagina =
                       cambia && hay && esta < 0 ? CreaSubFormulario(c.widget, sub) : nullptr) {
            PonPagina(*this, c, *pagina, sub, donde++);
            nuevas = true;
        } else if (esta >= 0) {
            donde = esta + 1;
        }
    }
    return nuevas;
}

bool ZCPVControlFormulario::RenuevaPaginas()
{
    // What has been typed behind the buttons is stored by now, or of another record.
    const auto cerrada = [](const auto& hijo) { return !hijo || !hijo->window()->isVisible(); };
    m_detras.erase(std::remove_if(m_detras.begin(), m_detras.end(), cerrada), m_detras.end());
    bool nuevas = false;
    // The call has to stand before nuevas: the other way round, the first new page would keep the
    // remaining controls from being renewed.
    for (ControlDeFormulario& c : m_controles)
        if (c.widget && !c.paginas.isEmpty())
            nuevas = RenuevaPaginas(c) || nuevas;
    // Handlers hear of what is in them.
    for (ZCPVControl* vista = this; nuevas && vista; vista = vista->GetParentPVC())
        vista->InitEventoConnect();
    if (nuevas)
        EnDisabledSubFormulariosTablasExtension();
    // Pages may hold pages of their own. A new one further down makes the answer true as well.
    RecorreFormularios([&nuevas](ZCPVControlFormulario* pagina) {
        if (pagina->EsSubformulario())
            nuevas = pagina->RenuevaPaginas() || nuevas;
    });
    return nuevas;
}

// Unlike a page from CreaSubFormulario, this child shares the processor of the form and notes no
// subcontrol by which to look it up. If its initialisation fails it is destroyed here and the
// caller gets null.
ZCPVControlFormulario* ZCPVControlFormulario::CreaFormularioHijo(QWidget* padre, const ZCMapObjeto* formulario)
{
    auto hijo = std::make_unique<ZCPVControlFormulario>(padre);
    hijo->SetParentPVC(this);
    hijo->setFrameShape(QFrame::NoFrame);
    if (!hijo->InitSubFormulario(formulario, m_procesador))
        return nullptr;
    // Those that come with the form are filled with it.
    if (!m_llenando && isVisible())
        hijo->FichaToControles();
    return hijo.release();
}

// Visits for each control the view in it and then its pages, up to the first index that gives
// null; a control that holds no pages gives null at 0. A page that is no view is passed over
// without ending the walk.
void ZCPVControlFormulario::RecorreVistas(const std::function<void(ZCPVControl*)>& vista) const
{
    for (size_t n = 0; n < m_controles.size(); ++n) {
        if (ZCPVControl* hija = GetControlPVC(int(n)))
            vista(hija);
        for (int i = 0; QWidget* pagina = GetSubFormulario(int(n), i); ++i) {
            if (auto* formulario = qobject_cast<ZCPVControl*>(pagina))
                vista(formulario);
        }
    }
}

void ZCPVControlFormulario::RecorreFormularios(const std::function<void(ZCPVControlFormulario*)>& formulario) const
{
    // A copy is walked, so a callback that changes m_detras does not disturb the loop. A form
    // destroyed meanwhile has left a null pointer and is skipped.
    const auto detras = m_detras;
    for (const QPointer<ZCPVControlFormulario>& hijo : detras)
        if (hijo)
            formulario(hijo);
    RecorreVistas([&formulario](ZCPVControl* vista) {
        if (auto* hijo = qobject_cast<ZCPVControlFormulario*>(vista))
            formulario(hijo);
    });
}

/// Tabs, tool boxes and stacks have it. All panes of a splitter are in sight.
static constexpr char paginaActual[] = "currentIndex";

// Null for a control number out of range, for a control without pages and for an index past the
// last page. The loops over pages count on the last to end.
QWidget* ZCPVControlFormulario::GetSubFormulario(int n, int pagina) const
{
    QWidget* control = n >= 0 && size_t(n) < m_controles.size() ? m_controles[size_t(n)].widget.data() : nullptr;
    if (!control || pagina < 0)
        return nullptr;
    if (const auto* tabs = qobject_cast<QTabWidget*>(control))
        return tabs->widget(pagina);
    if (const auto* caja = qobject_cast<QToolBox*>(control))
        return caja->widget(pagina);
    if (const auto* pila = qobject_cast<QStackedWidget*>(control))
        return pila->widget(pagina);
    const auto* splitter = qobject_cast<QSplitter*>(control);
    return splitter && pagina < splitter->count() ? splitter->widget(pagina) : nullptr;
}

// Gives the index in the widget, not the place among the subcontrols: of A, B and C with B absent,
// C is at 1. It holds only until pages are renewed, so it should not be kept. Gives -1 when the
// page is absent or n is no control.
int ZCPVControlFormulario::LocalizaSubFormulario(int n, const ZCIdentificadorPrimario& sub) const
{
    for (int i = 0; QWidget* pagina = GetSubFormulario(n, i); ++i) {
        const auto* formulario = qobject_cast<ZCPVControlFormulario*>(pagina);
        if (formulario && formulario->m_subcontrol == sub)
            return i;
    }
    return -1;
}

void ZCPVControlFormulario::ActivateSubFormulario(int n, int pagina)
{
    // This also vouches for n, which serves as an index below.
    if (!GetSubFormulario(n, pagina))
        return;
    QWidget* control = m_controles[size_t(n)].widget;
    if (control->property(paginaActual).isValid())
        control->setProperty(paginaActual, pagina);
}

void ZCPVControlFormulario::ActivateSubFormulario(const ZCIdentificadorPrimario& control,
                                                  const ZCIdentificadorPrimario& sub)
{
    const int n = GetNumeroDeControl(control);
    ActivateSubFormulario(n, LocalizaSubFormulario(n, sub));
}

bool ZCPVControlFormulario::IsActivatedSubFormulario(const ZCIdentificadorPrimario& control,
                                                     const ZCIdentificadorPrimario& sub) const
{
    const int n = GetNumeroDeControl(control);
    const int pagina = LocalizaSubFormulario(n, sub);
    // Only a valid n can have given a page, so from here on it may be used as an index.
    if (pagina < 0)
        return false;
    const QVariant actual = m_controles[size_t(n)].widget->property(paginaActual);
    // Without the property there is no current page to compare with, and a page that exists counts
    // as active.
    return !actual.isValid() || actual.toInt() == pagina;
}

void ZCPVControlFormulario::SetEnabledSubFormulario(const ZCIdentificadorPrimario& control,
                                                    const ZCIdentificadorPrimario& sub, bool activo)
{
    const int n = GetNumeroDeControl(control);
    const int pagina = LocalizaSubFormulario(n, sub);
    if (pagina < 0)
        return;
    QWidget* widget = m_controles[size_t(n)].widget;
    // Tabs and tool boxes have a header for each page, which must be switched along with it, so
    // they are told by index. For the other containers the page itself is switched.
    if (auto* tabs = qobject_cast<QTabWidget*>(widget))
        tabs->setTabEnabled(pagina, activo);
    else if (auto* caja = qobject_cast<QToolBox*>(widget))
        caja->setItemEnabled(pagina, activo);
    else
        GetSubFormulario(n, pagina)->setEnabled(activo);
}

bool ZCPVControlFormulario::IsEnabledSubFormulario(const ZCIdentificadorPrimario& control,
                                                   const ZCIdentificadorPrimario& sub) const
{
    const int n = GetNumeroDeControl(control);
    const int pagina = LocalizaSubFormulario(n, sub);
    if (pagina < 0)
        return false;
    const QWidget* widget = m_controles[size_t(n)].widget;
    if (const auto* tabs = qobject_cast<const QTabWidget*>(widget))
        return tabs->isTabEnabled(pagina);
    if (const auto* caja = qobject_cast<const QToolBox*>(widget))
        return caja->isItemEnabled(pagina);
    // This is false also while the control or a widget around it is disabled, even if nobody has
    // switched off the page itself.
    return GetSubFormulario(n, pagina)->isEnabled();
}

void ZCPVControlFormulario::RecalculaHijo(ZCPVControl* hijo) { RecalculaControlPVC(GetControlNumber(hijo)); }
