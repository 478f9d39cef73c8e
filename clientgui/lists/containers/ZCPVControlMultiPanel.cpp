/*
 * Lays out a list as panels in a graphics scene, one of which is active and receives the commands.
 * CreaVista finds the object to show, makes the panels and connects the signals; scrolling,
 * resizing and showing start m_llena, which fills the panels in sight. Changed records ask for a
 * new division among panels, which m_reparte runs later. Activado goes from a panel to the list's
 * position, MuestraActual from a position to its panel, and both compare with m_activo so that
 * they do not chase each other.
 */
#include "clientgui/lists/containers/ZCPVControlMultiPanel.h"

#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/lists/containers/ZCGraphicsView.h"
#include "clientgui/lists/containers/ZCMPIDialog.h"
#include "clientgui/runner/PreguntaSobreFicha.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ClienteRun.h"
#include "clientgui/session/records/TextoVisible.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Multipanel.h"
#include "core/model/ZCImagen.h"
#include "core/process/ZCGestorProcesadores.h"

#include <QGraphicsScene>
#include <QGraphicsView>
#include <QScrollBar>

static const RegistraVista registraMultiPanel({moMultipanel}, [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
    return new ZCPVControlMultiPanel(padre);
});

ZCPVControlMultiPanel::ZCPVControlMultiPanel(QWidget* padre)
    : ZCPVControlLista(DataViewMultiPanel, padre), m_vista(new QGraphicsView(this)), m_escena(new QGraphicsScene(this))
{
    SetMainWidget(m_vista, 1);
    m_llena.setSingleShot(true);
    connect(&m_llena, &QTimer::timeout, this, &ZCPVControlMultiPanel::LlenaVisibles);
    m_reparte.setSingleShot(true);
    connect(&m_reparte, &QTimer::timeout, this, &ZCPVControlMultiPanel::Reparte);
}

ZCPVControlMultiPanel::~ZCPVControlMultiPanel()
{
    // The panels point to items of the scene; cleared first, they leave no stale pointers to
    // whatever is called during its deletion.
    m_paneles.clear();
    delete m_escena; // with the views, which go before the list
}

bool ZCPVControlMultiPanel::CreaVista()
{
    const ZCMapObjeto* objeto = GetObjetoMain();
    // The walk below starts with this view and climbs its parents; a match leaves m_objeto null,
    // which also keeps onFormularioAlta from making a panel.
    m_objeto = GetIdObjetoMultipanel(objeto).GetMapObjeto();
    // One that holds itself would never end.
    for (ZCPVControl* vista = this; vista && m_objeto; vista = vista->GetParentPVC())
        if (vista->GetObjetoMain() == m_objeto)
            m_objeto = nullptr;
    CreateToolBarMultipanel();
    m_escena->setBackgroundBrush(GetColorFondoMultipanel(objeto).getColor());
    if (const ZCImagen* imagen = GetImagenFondoMultipanel(objeto))
        m_escena->setBackgroundBrush(QBrush(imagen->GetImage()));
    // Only what has changed can belong into another panel; behind a link that may be a record of another table. A
    // process may write a thousand times while somebody looks once.
    if (GetFormulaCampoMultipanel(objeto).GetTexto().contains(QLatin1Char('.')))
        connect(
            GetGestorProcesadores(), &ZCGestorProcesadores::fichasCambiadas, this,
            [this] { PideReparto(m_msEntreRepartos); }, Qt::QueuedConnection);
    else
        connect(GetLista(), &ZCProcesador::fichaChanged, this, [this] { PideReparto(m_msEntreRepartos); });
    CreaPaneles();
    m_vista->setScene(m_escena);
    m_vista->setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    m_vista->setCacheMode(QGraphicsView::CacheBackground);
    m_vista->setViewportUpdateMode(QGraphicsView::BoundingRectViewportUpdate);
    IniciaToolBarMultipanel();
    m_vista->viewport()->installEventFilter(this);
    for (const QScrollBar* barra : {m_vista->horizontalScrollBar(), m_vista->verticalScrollBar()})
        connect(barra, &QScrollBar::valueChanged, this, [this] { m_llena.start(0); });
    return true;
}

bool ZCPVControlMultiPanel::eventFilter(QObject* objeto, QEvent* evento)
{
    if (objeto == m_vista->viewport() && (evento->type() == QEvent::Resize || evento->type() == QEvent::Show)) {
        MuestraPrimero();
        m_llena.start(0);
    }
    return ZCPVControlLista::eventFilter(objeto, evento);
}

void ZCPVControlMultiPanel::MuestraPrimero()
{
    if (m_activo >= 0)
        return;
    constexpr int margen = 20;
    const QRectF aLaVista = m_vista->mapToScene(m_vista->viewport()->rect()).boundingRect();
    // Centring on half the visible size puts the scene's origin into the corner, as far as the
    // scroll range allows; the title above the first panel and the margin shift that. With 800 x
    // 600 in sight and a frame that begins at -24, the centre is (380, 256) and the corner shows
    // (-20, -44).
    const QPointF centro = aLaVista.center() - aLaVista.topLeft();
    const double titulo = m_paneles.empty() ? 0 : m_paneles.front().item->windowFrameRect().top();
    m_vista->centerOn(centro + QPointF(-margen, titulo - margen));
}

// The active panel

ZCPVControl* ZCPVControlMultiPanel::GetPVCPanel(int n) const
{
    return n >= 0 && n < GetNumeroPaneles() && m_paneles[size_t(n)].marco ? m_paneles[size_t(n)].marco->GetPVC()
                                                                          : nullptr;
}

int ZCPVControlMultiPanel::GetVisible(int desde, int paso) const
{
    const int numero = GetNumeroPaneles();
    for (int i = 0; i < numero; ++i) {
        // The second modulo brings a negative start into range: with five panels, -1 gives 4.
        // Steps of 1 or -1 try each panel once, and without panels the loop does not run, so
        // nothing is divided by zero.
        const int n = ((desde + i * paso) % numero + numero) % numero;
        if (m_paneles[size_t(n)].item->isVisible())
            return n;
    }
    return -1;
}

int ZCPVControlMultiPanel::LocalizarPVCPanel(const ZCPVControl* vista) const
{
    // A null view must not be searched for: it would match the first panel that has not been
    // filled.
    for (int i = 0; vista && i < GetNumeroPaneles(); ++i)
        if (GetPVCPanel(i) == vista)
            return i;
    return -1;
}

QList<QPointer<ZCPVControl>> ZCPVControlMultiPanel::GetVistas() const
{
    // A copy with guarded pointers, as a panel or its view may go while the caller works through
    // it. Unfilled panels are left out, so places here are not panel numbers.
    QList<QPointer<ZCPVControl>> vistas;
    for (int i = 0; i < GetNumeroPaneles(); ++i)
        if (GetPVCPanel(i))
            vistas.append(GetPVCPanel(i));
    return vistas;
}

void ZCPVControlMultiPanel::Activado(ZCGraphicsView* item)
{
    for (int i = 0; i < GetNumeroPaneles(); ++i) {
        if (m_paneles[size_t(i)].item != item || i == m_activo)
            continue;
        // Set before the calls below, so that a second activation of the same panel, from within
        // them or after them, changes nothing.
        m_activo = i;
        const ZCTabladir& fichas = m_paneles[size_t(i)].fichas;
        // The first of the panel's records gives the position in the list; a panel without records
        // of its own uses the one it was made for. The number is copied before LlenaPanel, since
        // the panel may be gone afterwards.
        const int posicion =
            fichas.count() ? GetLista()->GetTabladir().LocalizarDir(fichas.at(0)) : m_paneles[size_t(i)].posicion;
        MuestraLosQueTienen();
        const QPointer<ZCGraphicsView> queda(item);
        LlenaPanel(i);
        const QPointer<ZCMPIDialog> marco(queda ? qobject_cast<ZCMPIDialog*>(queda->widget()) : nullptr);
        // The keyboard follows, also when nobody has clicked.
        if (marco && marco->GetPVC() && !marco->isAncestorOf(marco->focusWidget()))
            marco->GetPVC()->setFocus();
        Elegida(posicion);
        return;
    }
}

void ZCPVControlMultiPanel::Activa(int n)
{
    if (n < 0 || n >= GetNumeroPaneles())
        return;
    ZCGraphicsView* item = m_paneles[size_t(n)].item;
    m_escena->setActiveWindow(item);
    Activado(item); // also while another window has the keyboard
}

void ZCPVControlMultiPanel::ActivaYMuestra(int n)
{
    constexpr int margen = 50;
    Activa(n);
    // The range is tested again because n may be -1 from GetVisible, and filling the panel may
    // have changed their number.
    if (n >= 0 && n < GetNumeroPaneles())
        m_vista->ensureVisible(m_paneles[size_t(n)].item, margen, margen);
}

void ZCPVControlMultiPanel::MuestraActual(int posicion)
{
    // The one that holds the record, or begins with it.
    const bool porValores = EsPorValores();
    int suyo = porValores && posicion >= 0 ? GetPanelDe(GetLista()->GetTabladir().at(unsigned(posicion))) : -1;
    // The last panel that begins at or before the position wins: with panels at 0, 3 and 6,
    // position 4 belongs to the second.
    for (int i = 0; !porValores && posicion >= 0 && i < GetNumeroPaneles(); ++i)
        if (m_paneles[size_t(i)].posicion <= posicion)
            suyo = i;
    if (suyo >= 0 && suyo != m_activo)
        ActivaYMuestra(suyo);
}

void ZCPVControlMultiPanel::Refrescar()
{
    if (m_sinLeer && m_paneles.empty()) {
        ResetModel();
        return;
    }
    for (const QPointer<ZCPVControl>& vista : GetVistas())
        if (vista)
            vista->Refrescar();
    // Starting with 0 cuts short the wait of a division that is already due.
    if (m_porRepartir)
        m_reparte.start(0);
}

void ZCPVControlMultiPanel::RefrescarVariableGlobal(const ZCIdentificadorPrimario& variable)
{
    for (const QPointer<ZCPVControl>& vista : GetVistas())
        if (vista)
            vista->RefrescarVariableGlobal(variable);
}

bool ZCPVControlMultiPanel::PreguntaSiCierra(RespuestasAlCerrar& respuestas)
{
    // Once SaveAll is chosen, later forms keep the preset Save without a question. The one about
    // losing what was written is tested first and is still put for each changed form.
    bool todas = false;
    for (const QPointer<ZCPVControl>& vista : GetVistas()) {
        auto* formulario = qobject_cast<ZCPVControlFormulario*>(vista);
        if (formulario && !formulario->GuardaFilas(&respuestas))
            return false;
        if (!vista || (formulario && !formulario->HayPorGuardar()))
            continue;
        if (!formulario) {
            if (!vista->PreguntaSiCierra(respuestas))
                return false;
            continue;
        }
        QMessageBox::StandardButton respuesta = QMessageBox::Save;
        if (ClienteRun::HayQueReabrir()) {
            respuesta =
                PreguntaSiPierdeLoEscrito(*this, formulario->GetFicha()) ? QMessageBox::Discard : QMessageBox::Cancel;
        } else if (!todas) {
            const ZCFormula& titulo = GetTituloOpcionalFormulario(formulario->GetFormulario());
            respuesta = PreguntaSobreFicha(
                *this, formulario->GetFicha(), tr("La ficha ha sido modificada.\n¿Desea guardar los cambios?"),
                QMessageBox::Save | QMessageBox::SaveAll | QMessageBox::Cancel | QMessageBox::Discard,
                QMessageBox::Save,
                titulo.isEmpty() ? formulario->GetFormulario()->GetNombre()
                                 : TextoLeido(formulario->CalculaFormula(titulo)));
            todas = respuesta == QMessageBox::SaveAll;
        }
        // The view may have gone during the question. That counts as a cancel, as the plain
        // pointer to the form must not be used any more.
        if (!vista || respuesta == QMessageBox::Cancel)
            return false;
        if (!formulario->Deja(respuestas, respuesta != QMessageBox::Discard))
            return false;
    }
    return true;
}

// Commands

ZCPVControlLista* ZCPVControlMultiPanel::GetVistaDeMarcas() const
{
    // A process may have filled the panel with records of another table.
    auto* lista = qobject_cast<ZCPVControlLista*>(GetPVCPanelActivo());
    return lista && lista->GetLista()->GetTabla() == GetLista()->GetTabla() ? lista : nullptr;
}

bool ZCPVControlMultiPanel::onFormularioAlta()
{
    // The form is that of a view in a panel: without any record there is none yet.
    if (m_objeto && m_paneles.empty() && !m_sinLeer && EsPorValores()) {
        // The panel for an empty value has no records and becomes number 0, as there were none
        // before. It is filled before it is activated, so that the command below finds a view.
        CreaPanelDeValor(ZCDato(QString()), {});
        LlenaPanel(0);
        Coloca();
        Activa(0);
    }
    return GetPVCPanelActivo() && GetPVCPanelActivo()->onFormularioAlta();
}

bool ZCPVControlMultiPanel::onFormularioBaja()
{
    // GetPVCPanelActivo() is null without an active panel and for one not yet filled; the command
    // then reports false.
    return GetPVCPanelActivo() && GetPVCPanelActivo()->onFormularioBaja();
}

bool ZCPVControlMultiPanel::onFormularioModificacion()
{
    return GetPVCPanelActivo() && GetPVCPanelActivo()->onFormularioModificacion();
}
