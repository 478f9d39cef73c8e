/*
 * Ties an editing window to one project object, with its undo history, postponed reloads,
 * clipboard actions and saved layout. Open windows register in a shared list, through which
 * GetVentana and GetPila find the window and the undo stack for an object. PideReset only marks
 * the content as outdated; ResetPendiente rebuilds it from the event queue, on showing or on a
 * selection. Cierra detaches the object and puts its history aside before the window is deleted,
 * so methods that use m_objeto must accept null.
 */
#include "devgui/editors/ZCMapObjetoEditView.h"

#include "basegui/app/ZCMainWindow.h"
#include "basegui/app/ZCSettingsMainWindow.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/editors/undo/ZCUndoStacker.h"
#include "devgui/pickers/ZCPortaPapelesMap.h"
#include "devgui/script/ZCEditScript.h"

#include <QDockWidget>
#include <QToolBar>

static QList<ZCMapObjetoEditView*>& VentanasDeEdicion()
{
    static QList<ZCMapObjetoEditView*> ventanas;
    return ventanas;
}

// Gives nullptr while there is no main window.
static QUndoStack* PilaPrincipal() { return GetMainWindow() ? GetMainWindow()->GetUndoStack() : nullptr; }

ZCMapObjetoEditView::ZCMapObjetoEditView(ZCMapObjeto* objeto, QWidget* parent, Qt::WindowFlags flags)
    : QMainWindow(parent, flags), m_objeto(objeto), m_undoStack(ZCUndoCommand::TomaHistoria(objeto))
{
    if (!m_undoStack)
        m_undoStack = new QUndoStack;
    // A recovered history may come from a window that is gone, so this one becomes its owner, just
    // as with a new stack.
    m_undoStack->setParent(this);
    VentanasDeEdicion().append(this);
    // From now on the changes of the object are recorded here: older steps would take them back, too.
    if (RegistraCambios())
        ZCUndoCommandMO::Caduca(objeto, PilaPrincipal());
    connect(GetEstibador(), &ZCMapEstibador::signalObjetoDeleted, this, &ZCMapObjetoEditView::OnObjetoDeleted);
}

ZCMapObjetoEditView::~ZCMapObjetoEditView()
{
    // Has no effect once Cierra has cleared the object, because the settings path depends on its
    // kind.
    SaveSettings();
    VentanasDeEdicion().removeOne(this);
}

// A closed window stays in the list with a null object until it is deleted; the null test keeps a
// null argument from matching it.
ZCMapObjetoEditView* ZCMapObjetoEditView::GetVentana(const ZCMapObjeto* objeto)
{
    for (ZCMapObjetoEditView* ventana : qAsConst(VentanasDeEdicion()))
        if (objeto && ventana->m_objeto == objeto)
            return ventana;
    return nullptr;
}

// The variable exists only so that its initialiser installs the hook at program start; the comma
// expression then yields true.
[[maybe_unused]] static const bool pilaDeScripts = (ZCEditScript::m_getPila = &ZCMapObjetoEditView::GetPila, true);

// The object is first raised to its nearest ancestor with an editor of its own. A script window
// takes precedence, then an editing window that records changes; otherwise the main stack is used,
// which may be nullptr.
QUndoStack* ZCMapObjetoEditView::GetPila(const ZCMapObjeto* objeto)
{
    const ZCMapObjeto* editable = objeto ? objeto->GetFirstObjetoAscendienteEditableMDI() : nullptr;
    if (const ZCEditScript* script = ZCEditScript::GetVentana(editable))
        return script->GetUndoStack();
    const ZCMapObjetoEditView* ventana = GetVentana(editable);
    return ventana && ventana->RegistraCambios() ? ventana->m_undoStack : PilaPrincipal();
}

// A drawing is stored by its own window, one step at a time.
bool ZCMapObjetoEditView::RegistraCambios() const { return m_objeto && m_objeto->GetTipo() != moDibujo; }

bool ZCMapObjetoEditView::EstaDentro(const ZCMapObjeto* objeto) const
{
    return objeto && m_objeto && (objeto == m_objeto || objeto->EsDescendienteDe(m_objeto));
}

// Wider than EstaDentro: it also accepts objects that the edited one uses without containing them.
bool ZCMapObjetoEditView::EsRelacionado(const ZCMapObjeto* objeto) const
{
    return objeto && m_objeto && (EstaDentro(objeto) || m_objeto->UsasElObjeto(objeto));
}

// Content

void ZCMapObjetoEditView::SelectMapObjeto(ZCMapObjeto*) { ResetPendiente(); }

void ZCMapObjetoEditView::OnViewCreated()
{
    if (m_creada)
        return; // a toolbar that was moved since stays where it is
    m_creada = true;
    LoadSettings();
}

void ZCMapObjetoEditView::Reset() {}

// Several requests before the reload lead to a single one. A hidden window queues nothing, since
// showEvent does the work.
void ZCMapObjetoEditView::PideReset()
{
    if (m_resetPendiente)
        return;
    m_resetPendiente = true;
    if (isVisible())
        QMetaObject::invokeMethod(this, &ZCMapObjetoEditView::ResetPendiente, Qt::QueuedConnection);
}

void ZCMapObjetoEditView::ResetPendiente()
{
    // The mark is tested again because a direct reset may have run before the queued call arrives.
    if (m_resetPendiente)
        HazReset();
}

void ZCMapObjetoEditView::HazReset()
{
    // Cleared before Reset, so that a request made while rebuilding is not lost.
    m_resetPendiente = false;
    Reset();
}

void ZCMapObjetoEditView::showEvent(QShowEvent* event)
{
    // Done before the base class handles the event, so the window appears with current content.
    ResetPendiente();
    QMainWindow::showEvent(event);
}

void ZCMapObjetoEditView::onSubObjetoAdded(ZCMapObjeto*) { HazReset(); }
void ZCMapObjetoEditView::onSubObjetoDeleted(ZCMapObjeto*) { HazReset(); }

void ZCMapObjetoEditView::Cierra()
{
    // Deletion waits for the event loop; until then the null object keeps GetVentana from finding
    // this window.
    m_objeto = nullptr;
    if (m_undoStack->count() > 0) { // it comes back with the object
        ZCUndoCommand::GuardaHistoria(m_camino, m_undoStack);
        // The old stack now belongs to the kept history, and a fresh one keeps m_undoStack valid
        // until deletion.
        m_undoStack = new QUndoStack(this);
    }
    deleteLater();
}

// Clipboard

void ZCMapObjetoEditView::Cortar() { Copiar(); }
void ZCMapObjetoEditView::Copiar() const {}
bool ZCMapObjetoEditView::IsCortarEnabled() const { return IsCopiarEnabled(); }
bool ZCMapObjetoEditView::IsCopiarEnabled() const { return false; }

bool ZCMapObjetoEditView::IsPegarEnabled() const
{
    return m_objeto && ZCPortaPapelesMap().EsValidoParaContenedor(m_objeto, true);
}

void ZCMapObjetoEditView::Pegar(bool adaptar)
{
    QList<ZCMapObjeto*> pegados;
    if (m_objeto && IsPegarEnabled()) {
        // The step lasts until the end of this block, so it covers the paste and its notifications
        // but not the reset. If it cannot begin, nothing is pasted.
        const PasoEdicion paso(m_undoStack, m_objeto, ZCUndoCommandMO::cambioPegar);
        if (!paso)
            return;
        ZCPortaPapelesMap().PegarTo(m_objeto, -1, &pegados, nullptr, nullptr, adaptar);
        for (ZCMapObjeto* pegado : qAsConst(pegados))
            NotificaUpdate(this, NotificacionInsertado, pegado);
    }
    HazReset();
    // Selection comes after the reset, which rebuilds the content and could drop it.
    if (!pegados.isEmpty())
        SelectPegados(pegados);
}

// Layout

constexpr quint16 VersionDisposicionEditor = 4;

// The path uses the name of the object's kind, so windows for objects of the same kind share one
// layout.
QString ZCMapObjetoEditView::GetPathSettings() const
{
    QString nombre;
    if (m_objeto)
        m_objeto->GetMapInfoNombreSingular(nombre);
    return QStringLiteral("EditoresMapObjetos/") + nombre;
}

void ZCMapObjetoEditView::LoadSettings()
{
    if (!m_objeto)
        return;
    ZCSettingsMainWindow(GetPathSettings()).LoadSettings(this, VersionDisposicionEditor, true);
    // A restored layout may hide bars and docks, so direct children are shown again. isHidden
    // tests for explicit hiding; isVisible would also be false merely because the window is not
    // shown yet.
    for (QToolBar* barra : findChildren<QToolBar*>(QString(), Qt::FindDirectChildrenOnly))
        if (barra->isHidden())
            barra->show();
    for (QDockWidget* dock : findChildren<QDockWidget*>(QString(), Qt::FindDirectChildrenOnly))
        if (dock->isHidden())
            dock->show();
}

void ZCMapObjetoEditView::SaveSettings() const
{
    if (m_objeto)
        ZCSettingsMainWindow(GetPathSettings()).SaveSettings(this, VersionDisposicionEditor);
}

// Several objects at once

static void CopiaPropiedadComun(ZCMapObjeto* objeto, const ZCMapObjeto* fuente, EPropiedadComun comun)
{
    switch (comun) {
    case pcIdentificador:
        if (SePuedeRenombrar(objeto))
            objeto->SetIdentificador(fuente->GetIdentificador(), true);
        break;
    case pcNombre: objeto->SetNombres(fuente->GetNombres()); break;
    case pcEstilos: objeto->SetEstilos(fuente->GetEstilos()); break;
    case pcComentarios: objeto->SetComentarios(fuente->GetComentarios()); break;
    // The cast of fuente relies on the caller having checked that both objects are of the same
    // kind.
    case pcTablaAsociada:
        if (objeto->EsObjetoAsociadoTabla())
            static_cast<ZCMapObjDeTabla*>(objeto)->SetIdTabla(
                static_cast<const ZCMapObjDeTabla*>(fuente)->GetIdTabla());
        break;
    }
}

// Copies one property from fuente, which must be in the list and editable, to the other objects of
// its kind. A comun of -1 selects the kind's own property given by propiedad.
void ZCMapObjetoEditView::ModificaMapObjetos(const QList<ZCMapObjeto*>& objetos, const ZCMapObjeto* fuente,
                                             int propiedad, EPropiedadComun comun)
{
    if (!objetos.contains(const_cast<ZCMapObjeto*>(fuente)) || !SePuedeEditar(fuente, true))
        return;
    // Local copies, because the notification takes pointers to its arguments.
    int a2 = propiedad, a3 = comun;
    for (ZCMapObjeto* objeto : objetos) {
        if (objeto == fuente || objeto->GetTipo() != fuente->GetTipo())
            continue;
        if (comun == EPropiedadComun(-1))
            objeto->SetDataPropiedadFrom(propiedad, fuente);
        else
            CopiaPropiedadComun(objeto, fuente, comun);
        NotificaUpdate(this, NotificacionModificado, objeto, &a2, &a3);
    }
}

#include "moc_ZCMapObjetoEditView.cpp"
