/*
 * Holds the pages and panels of the development environment together and decides which box and
 * object the commands are meant for. Clicks, keys, trees and pages that come forward all lead to
 * EligeCaja or Elige, which store the choice and then tell the panels by signals. An event filter
 * on the whole application notes where somebody works, so that an editor that selects something by
 * itself does not take the choice away. When boxes or objects are replaced by newly read ones,
 * paths are noted beforehand and resolved afterwards, because pointers to the old objects are of
 * no use then. Many notices are queued or go through the timer m_cambio, so that they arrive once
 * the change is complete.
 */
#include "programs/zdevelop/ZCMainWindowDevelop.h"

#include "basegui/app/ZCSettingsMainWindow.h"
#include "basegui/app/ZCVentanas.h"
#include "core/kinds/Proceso.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/AvisosRenombre.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/GuardaLoTecleado.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "programs/zdevelop/HiloCorreo.h"
#include "programs/zdevelop/Historial.h"
#include "programs/zdevelop/Ordenes.h"
#include "programs/zdevelop/PaginaInicio.h"
#include "programs/zdevelop/Paneles.h"
#include "programs/zdevelop/Rescate.h"
#include "programs/zdevelop/VentanasScript.h"

#include <QAbstractSpinBox>
#include <QAction>
#include <QApplication>
#include <QCloseEvent>
#include <QComboBox>
#include <QDockWidget>
#include <QLineEdit>
#include <QMap>
#include <QStatusBar>
#include <QTabBar>

#include <algorithm>
#include <utility>

/// Goes up when panels or toolbars change so that a kept layout no longer fits.
static constexpr quint16 versionDisposicion = 2;

// The order matters: the tabs must exist before the first page is added, and panels and commands
// before their sizes and the stored layout are applied.
ZCMainWindowDevelop::ZCMainWindowDevelop()
    : ZCMainWindowMapMDI(QStringLiteral("zDevelop")), m_inicio(new PaginaInicio(this)), m_rescate(new Rescate(this)),
      m_correo(new HiloCorreo(this)), m_historial(new Historial(GetUndoStack(), this))
{
    setWindowTitle(QStringLiteral("zDevelop"));
    setWindowIcon(GetGestorRecursos()->GetIcono(ZCGestorRecursos::ma_zdevelop, 2));
    // The lower corners go to the docks at the sides, so these reach down to the bottom and the
    // lower panels lie between them.
    setCorner(Qt::BottomLeftCorner, Qt::LeftDockWidgetArea);
    setCorner(Qt::BottomRightCorner, Qt::RightDockWidgetArea);
    createTabMDI(CerrarConTecla);
    connect(this, &ZCMainWindowDevelop::estadoCambiado, m_historial, &Historial::cambiado);
    // Started with 0 it fires when the event loop is reached again, and a start while it waits
    // just begins anew: a hundred changes in one go give one estadoCambiado.
    m_cambio.setSingleShot(true);
    connect(&m_cambio, &QTimer::timeout, this, &ZCMainWindowDevelop::estadoCambiado);
    connect(&m_cambio, &QTimer::timeout, this, &ZCMainWindowDevelop::GuardaSesionesNuevas);
    connect(GetEstibador(), &ZCMapEstibador::signalCajaModified, &m_cambio, [this] { m_cambio.start(0); });
    connect(GetEstibador(), &ZCMapEstibador::signalCajaModified, this, &ZCMainWindowDevelop::SigueDePaso);
    connect(GetEstibador(), &ZCMapEstibador::signalCajaAdded, this, &ZCMainWindowDevelop::SigueCaja);
    connect(GetEstibador(), &ZCMapEstibador::signalCajaPorReleer, this, &ZCMainWindowDevelop::AnotaVentanas);
    // Queued, so that the boxes which come together have all been noted by AnotaVentanas; the
    // first call reopens everything, and the others find nothing left to do.
    connect(GetEstibador(), &ZCMapEstibador::signalCajaReleida, this, &ZCMainWindowDevelop::ReabreVentanas,
            Qt::QueuedConnection);
    connect(GetAvisosRenombre(), &AvisosRenombre::renombrado, this, [this](const ZCMapObjeto* objeto) {
        if (ZCMapObjetoEditView* ventana = ZCMapObjetoEditView::GetVentana(objeto))
            ModificaVistaMDI(ventana, GetGestorRecursos()->GetIcono(objeto->GetTipo()),
                             objeto->GetIdentificador().GetTexto());
    });
    connect(GetAvisosRenombre(), &AvisosRenombre::renombrado, this, &AvisaNombreEnScripts);
    connect(GetEstibador(), &ZCMapEstibador::signalPideSesion, this,
            [this](const QString& servidor) { PideSesion(servidor, true); });
    // On the application and not on this window: the keys and clicks of all widgets pass through
    // eventFilter, also those of dialogs and menus.
    qApp->installEventFilter(this);
    CreaPaneles(*this);
    CreaOrdenes(*this);
    connect(this, &ZCMainWindowDevelop::cajaElegida, this, &ZCMainWindowDevelop::SigueCorreo);
    connect(this, &ZCMainWindowDevelop::cajasCambiadas, this, &ZCMainWindowDevelop::SigueCorreo);
    SigueCorreo();
    AddVistaMDI(m_inicio, GetGestorRecursos()->GetIcono(ZCGestorRecursos::a_web_home, 0), tr("Inicio"), QString());
    // The first page is the only one so far, so the bar with a single tab is the one of the pages.
    // Its close button goes; onPreCloseVistaMDI refuses other ways of closing it.
    for (QTabBar* pestanas : centralWidget()->findChildren<QTabBar*>())
        if (pestanas->count() == 1) // it stays
            pestanas->setTabButton(0, QTabBar::RightSide, nullptr);
    connect(m_inicio, &PaginaInicio::abre, this, &ZCMainWindowDevelop::AbreSolucion);
    connect(m_inicio, &PaginaInicio::conecta, this, [this] { Conecta(); });
    // EligeCaja does not return early for null, so the panels are told of the empty choice even if
    // none was left.
    connect(GetEstibador(), &ZCMapEstibador::signalCajaDeleted, this, [this](const ZCMapCaja* caja) {
        if (caja == m_caja || !m_caja)
            EligeCaja(nullptr);
        // Once it has gone
        QMetaObject::invokeMethod(this, &ZCMainWindowDevelop::cajasCambiadas, Qt::QueuedConnection);
    });
    // The store is refreshed every five seconds.
    connect(&m_refresco, &QTimer::timeout, this, [] { GetEstibador()->Refresh(); });
    m_refresco.start(5000);
    ZCEsperaServidor::Instala();
    // First size and dock sizes are defaults; LoadSettings comes last so that a kept layout
    // replaces them.
    PonPrimerTamano(this, {1280, 800});
    for (QDockWidget* panel : findChildren<QDockWidget*>())
        if (dockWidgetArea(panel) == Qt::BottomDockWidgetArea)
            resizeDocks({panel}, {190}, Qt::Vertical);
        else
            resizeDocks({panel}, {dockWidgetArea(panel) == Qt::LeftDockWidgetArea ? 300 : 330}, Qt::Horizontal);
    ZCSettingsMainWindow(QStringLiteral("VentanaDevelop")).LoadSettings(this, versionDisposicion, true);
}

ZCMainWindowDevelop::~ZCMainWindowDevelop() = default;

// The server of the chosen box comes first. With no box, or a local solution, it is the first one
// that is connected, and an empty text when there is none. User and session are looked up by it,
// so they change with the chosen box.
QString ZCMainWindowDevelop::GetUrlServidor()
{
    const ZCSitio* sitio = m_caja ? m_caja->GetSitio() : nullptr;
    if (sitio && !sitio->EsLocal())
        return sitio->servidor;
    QStringList conectados;
    GetGestorEnganchesClient()->GetServidoresConectados(conectados);
    return conectados.value(0);
}

QString ZCMainWindowDevelop::GetNombreUsuario()
{
    return GetGestorEnganchesClient()->GetEnganche(GetUrlServidor()).m_sUsuario;
}

QString ZCMainWindowDevelop::GetIdEnganche()
{
    return GetGestorEnganchesClient()->GetEnganche(GetUrlServidor()).m_sEnganche;
}

void ZCMainWindowDevelop::SigueCorreo()
{
    // Without a connection the thread gets an empty server name and the command is disabled.
    // Unread mail is announced just when AbreCuenta returns true.
    const ZCEngancheClient sesion = GetGestorEnganchesClient()->GetEnganche(GetUrlServidor());
    createActionZMail()->setEnabled(sesion.m_bConectado);
    m_correo->SetServidor(sesion.m_bConectado ? sesion.m_sServidor : QString());
    if (sesion.m_bConectado && GetGestorZMailClient()->AbreCuenta(sesion.m_sServidor, sesion.m_sUsuario))
        AvisaDeSinLeer();
}

void ZCMainWindowDevelop::SigueCaja(ZCMapCaja* caja)
{
    // Changes of the modified state go through the same timer as the other changes, so one save of
    // many boxes refreshes the panels once.
    connect(caja, &ZCMapCaja::modifiedStateChanged, &m_cambio, [this] { m_cambio.start(0); });
    // Left closed: a box without a solution, one whose solution has no box here, and one with a
    // password, which has to be asked for first.
    if (!caja->GetSitio() || !GetPrimeraCaja(caja->GetSitio()) || caja->TienePassword())
        return;
    caja->SetAbierta(true); // somebody has added it to a solution that is open here
    QMetaObject::invokeMethod(this, &ZCMainWindowDevelop::cajasCambiadas, Qt::QueuedConnection);
}

// Versions from the server: all objects of the box are others. Their windows close by themselves.

struct ZCMainWindowDevelop::Lugar
{
    // Sorted by place, which ReabreVentanas relies on when it puts the tabs back from left to
    // right.
    QMap<int, CaminoObjeto> ventanas; ///< by their place among all
    CaminoObjeto delante;             ///< the object whose window was in front, or else
    QPointer<QWidget> pagina;
};

void ZCMainWindowDevelop::AnotaVentanas(const ZCMapCaja* caja)
{
    // Several boxes may be read again together. The first makes the record and notes the page in
    // front; the others just add their windows to it.
    if (!m_lugar) {
        m_lugar = std::make_unique<Lugar>();
        m_lugar->pagina = GetCurrentVistaMDI();
        if (const auto* editor = qobject_cast<ZCMapObjetoEditView*>(GetCurrentVistaMDI()))
            m_lugar->delante = CaminoObjeto(editor->GetMapObjeto());
    }
    // What is kept is the path of the object, as the object itself will be replaced. The same path
    // then finds its successor.
    for (int i = 0; i < GetNumeroVistasMDI(); ++i) {
        const auto* editor = qobject_cast<ZCMapObjetoEditView*>(GetVistaMDI(i));
        if (editor && editor->GetMapObjeto() && editor->GetMapObjeto()->GetCaja() == caja)
            m_lugar->ventanas.insert(i, CaminoObjeto(editor->GetMapObjeto()));
    }
}

void ZCMainWindowDevelop::ReabreVentanas()
{
    // Taken out of the member at once: further queued calls find it empty, and a box that is read
    // again meanwhile starts a new record.
    const std::unique_ptr<Lugar> lugar = std::move(m_lugar);
    if (!lugar) // of another box, which came with the first one
        return;
    // Choice and keyboard are noted before pages are closed and opened, since both change the two.
    // The guarded pointers become null if the box or the widget is deleted on the way.
    const QPointer<ZCMapCaja> caja = m_caja;
    const CaminoObjeto elegido(GetObjeto());
    const QPointer<QWidget> foco = QApplication::focusWidget();
    // Editors whose object has gone are closed from the back, so that the places of those still to
    // be looked at do not move.
    for (int i = GetNumeroVistasMDI() - 1; i >= 0; --i) // now, and not in the midst of what people do next
        if (const auto* vacia = qobject_cast<ZCMapObjetoEditView*>(GetVistaMDI(i)); vacia && !vacia->GetMapObjeto())
            DeleteVistaMDI(i);
    // An object that no longer exists gives null, for which Abre does nothing.
    for (const CaminoObjeto& camino : qAsConst(lugar->ventanas))
        Abre(camino.GetObjeto());
    auto* pestanas = centralWidget()->findChild<QTabBar*>();
    // Tabs are moved just to the left, the leftmost first. Say Inicio, A, B, C, where A (1) and B
    // (2) were read again and now stand last: Inicio, C, A, B. A goes from 2 to 1, then B from 3
    // to 2, and the old order is back.
    for (auto i = lugar->ventanas.cbegin(); i != lugar->ventanas.cend(); ++i)
        if (const int donde = GetIndexOfVistaMDI(ZCMapObjetoEditView::GetVentana(i->GetObjeto())); donde > i.key())
            pestanas->moveTab(donde, i.key());
    // The object that was in front comes forward again, in its new window; failing that the page
    // that was there, if it still is.
    if (QWidget* ventana = ZCMapObjetoEditView::GetVentana(lugar->delante.GetObjeto()))
        SetCurrentVistaMDI(ventana);
    else if (GetIndexOfVistaMDI(lugar->pagina) >= 0)
        SetCurrentVistaMDI(lugar->pagina);
    // Windows that come forward choose what they show.
    ZCMapObjeto* objeto = elegido.GetObjeto();
    // The earlier choice is put back when its object still exists; otherwise at least the box
    // stays chosen.
    if (objeto && objeto != GetObjeto())
        EligeObjeto(objeto);
    else if (!objeto && caja)
        EligeCaja(caja);
    // The keyboard goes back just to a widget that is still inside this window and can be seen.
    if (foco && isAncestorOf(foco) && foco->isVisible())
        foco->setFocus();
}

/// A click on a tab leaves the keyboard in a panel: a key for a command does not mean that one.
static bool EsDeOrden(const QKeyEvent* tecla)
{
    // Shift counts when it is the key itself. Shift with a letter is typing and gives false.
    return tecla->modifiers() & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier) ||
           tecla->key() == Qt::Key_Shift;
}

// Sees events before their widgets do. Apart from undo and redo in an untouched line it takes
// nothing away: it notes where the event happened and passes it on.
bool ZCMainWindowDevelop::eventFilter(QObject* objeto, QEvent* suceso)
{
    // A line in which nothing was typed leaves undo and redo to the program.
    if (suceso->type() == QEvent::ShortcutOverride) {
        // Boxes with a number, and those that can be typed into, have the keyboard in place of their line.
        const auto* linea = qobject_cast<QLineEdit*>(objeto);
        if (qobject_cast<QAbstractSpinBox*>(objeto) || qobject_cast<QComboBox*>(objeto))
            linea = objeto->findChild<QLineEdit*>();
        const auto* tecla = static_cast<QKeyEvent*>(suceso);
        // A line edit accepts this event to keep the key for itself. Swallowed here, it stays
        // unaccepted, and Qt goes on to the shortcut of the program.
        if (linea && ((tecla->matches(QKeySequence::Undo) && !linea->isUndoAvailable()) ||
                      (tecla->matches(QKeySequence::Redo) && !linea->isRedoAvailable())))
            return true;
    }
    switch (suceso->type()) {
    case QEvent::MouseButtonPress:
    case QEvent::Drop: AnotaDondeTrabaja(qobject_cast<QWidget*>(objeto), true); break;
    // The override comes before the key press and may be all that is seen of a shortcut. A command
    // key notes the place as well, but does not make the history change sides.
    case QEvent::ShortcutOverride:
    case QEvent::KeyPress:
        AnotaDondeTrabaja(qobject_cast<QWidget*>(objeto), !EsDeOrden(static_cast<QKeyEvent*>(suceso)));
        break;
    // Queued, so that the widget has handled the release and completed its selection before it is
    // asked for it.
    case QEvent::MouseButtonRelease:
    case QEvent::KeyRelease:
        // Whoever clicks what is selected there already means it again; and only now all rows are marked.
        if (objeto->isWidgetType() && SeTrabajaEn(GetCurrentVistaMDI()))
            QMetaObject::invokeMethod(this, &ZCMainWindowDevelop::EligeEnEditor, Qt::QueuedConnection);
        break;
    default: break;
    }
    return ZCMainWindowMapMDI::eventFilter(objeto, suceso);
}

/// Menus and questions are no place of their own.
void ZCMainWindowDevelop::AnotaDondeTrabaja(QWidget* widget, bool deVerdad)
{
    // Climbs from the widget until it meets the page in front or a dock that belongs directly to
    // this window. A menu or a dialog leads up to the window without meeting either, and the place
    // noted before stays. A dock inside an editor does not count, as its parent is another.
    for (; widget && widget != this; widget = widget->parentWidget())
        if (widget == GetCurrentVistaMDI() || (qobject_cast<QDockWidget*>(widget) && widget->parentWidget() == this)) {
            m_dondeTrabaja = widget;
            if (deVerdad)
                m_historial->SetEnPanel(widget != GetCurrentVistaMDI());
            return;
        }
}

// True for the place itself and for what lies in it. Before the first click, or after EligeCaja
// has forgotten the place, it is false for everything.
bool ZCMainWindowDevelop::SeTrabajaEn(const QWidget* widget) const
{
    return widget && m_dondeTrabaja && (widget == m_dondeTrabaja || m_dondeTrabaja->isAncestorOf(widget));
}

void ZCMainWindowDevelop::EligeCaja(ZCMapCaja* caja)
{
    // Null is let through even when nothing is chosen, so that the panels can be emptied again.
    if (caja && caja == m_caja)
        return;
    // Stored before the signal goes out, so that whoever listens and asks gets the new box.
    m_caja = caja;
    m_dondeTrabaja = nullptr; // the click that has led here, as in a question, does not choose what an editor shows
    emit cajaElegida(caja);
    // The chosen object stays just when it belongs to this box; otherwise panels would show a part
    // of another project.
    if (!GetObjeto() || GetObjeto()->GetCaja() != caja)
        EligeObjeto(nullptr);
}

// The box is announced before the object, so panels can turn to the project first. It is set here
// and not through EligeCaja, which would forget the place of work and so cut off the editor that
// has just made the choice. An empty list leaves the box as it is.
void ZCMainWindowDevelop::Elige(const QList<ZCMapObjeto*>& objetos)
{
    m_elegidos.clear();
    for (ZCMapObjeto* objeto : objetos)
        m_elegidos.append(objeto);
    if (!objetos.isEmpty() && objetos.first()->GetCaja() != m_caja) {
        m_caja = objetos.first()->GetCaja();
        emit cajaElegida(m_caja);
    }
    emit objetoElegido(GetObjeto());
}

// A reload comes in two notices. The first notes the path of the chosen object, the second has
// Reencuentra look for it among the new ones.
void ZCMainWindowDevelop::OnUpdateView(ZCView*, int code, void* a1, void* a2, void* a3, void* a4, void*, void*)
{
    const AvisoVista aviso(code, a1, a2, a3, a4);
    switch (code) {
    case NotificacionPreRecargaObjeto:
    case NotificacionPreRecargaProyecto:
        // With nothing chosen the path noted earlier is kept. That matters when a second notice
        // follows the first, which has already let go of the object.
        if (GetObjeto())
            m_elegido = CaminoObjeto(GetObjeto());
        // All objects of a box become others: who shows one lets go of it first.
        if (code == NotificacionPreRecargaProyecto)
            EligeObjeto(nullptr);
        break;
    case NotificacionRecargaObjeto:
    case NotificacionRecargaProyecto:
        // The reload of a project names no single object, so the path is emptied and the earlier
        // choice decides.
        m_nombrado = CaminoObjeto(code == NotificacionRecargaObjeto ? aviso.GetElegido() : nullptr);
        // Once all views show the new ones
        QMetaObject::invokeMethod(this, &ZCMainWindowDevelop::Reencuentra, Qt::QueuedConnection);
        break;
    case NotificacionInsertado:
    case NotificacionModificado:
    case NotificacionBorrado:
    case NotificacionOrdenFisico: m_cambio.start(0); break; // panels may have lost what was chosen
    }
}

void ZCMainWindowDevelop::Reencuentra()
{
    // Both paths are used up here: a second queued call finds them empty and leaves the choice
    // alone.
    const CaminoObjeto elegido = std::exchange(m_elegido, {}), nombrado = std::exchange(m_nombrado, {});
    const auto* editor = qobject_cast<ZCMapObjetoEditView*>(GetCurrentVistaMDI());
    ZCMapObjeto* objeto = nombrado.GetObjeto();
    // If the named object is shown by the editor in front, what is selected there wins. If it is
    // shown elsewhere, it is chosen itself; if none was named or found, the object chosen before
    // the reload is taken.
    if (editor && objeto && editor->GetMapObjeto() == objeto->GetFirstObjetoAscendienteEditableMDI())
        objeto = editor->GetMapObjetoElegido();
    else if (!objeto)
        objeto = elegido.GetObjeto();
    if (objeto)
        EligeObjeto(objeto);
}

// Takes over what is selected on the page in front, but just while somebody works there. With a
// panel as the place of work both branches come to nothing.
void ZCMainWindowDevelop::EligeEnEditor()
{
    const auto* script = qobject_cast<ZCEditScript*>(GetCurrentVistaMDI());
    if (script && SeTrabajaEn(script))
        return EligeLoDelScript(*this, script);
    const auto* editor = qobject_cast<ZCMapObjetoEditView*>(GetCurrentVistaMDI());
    const QList<ZCMapObjeto*> elegidos = editor && editor->GetMapObjeto() && SeTrabajaEn(editor)
                                             ? editor->GetMapObjetosElegidos()
                                             : QList<ZCMapObjeto*>();
    // Every release of a key or button in the page may lead here; the same selection is not
    // announced again. The comparison includes the length and the order.
    if (!elegidos.isEmpty() && !std::equal(elegidos.begin(), elegidos.end(), m_elegidos.begin(), m_elegidos.end()))
        Elige(elegidos);
}

// Windows of objects

void ZCMainWindowDevelop::ConectaEditor(ZCMapObjetoEditView* editor)
{
    m_historial->Sigue(editor->GetUndoStack());
    // It also tells what it selects itself, after changes that are made elsewhere.
    connect(editor, &ZCMapObjetoEditView::onMapObjetoSelectChange, this, [this, editor] {
        if (SeTrabajaEn(editor))
            EligeEnEditor();
    });
    connect(editor, &ZCMapObjetoEditView::addedSubObjetoVIP, this, &ZCMainWindowDevelop::Abre);
    connect(editor, &ZCMapObjetoEditView::objetoPropiedades, this, &ZCMainWindowDevelop::Abre);
    connect(editor, &ZCMapObjetoEditView::deletedSubObjetoVIP, this, [this](ZCMapObjeto* objeto) {
        // Null when the deleted part had no window open.
        if (QWidget* ventana = ZCMapObjetoEditView::GetVentana(objeto))
            DeleteVistaMDI(GetIndexOfVistaMDI(ventana));
    });
    connect(editor, &ZCMapObjetoEditView::objetoNuevo, this, [](ZCMapObjeto* objeto) {
        Anuncio::Insercion(nullptr, objeto->GetTipo()).SetNuevo(objeto); // the trees file it
    });
}

// For a choice made in a tree. If the object is part of a whole whose window is open, it is
// selected there, too; no window is opened for it.
void ZCMainWindowDevelop::EligeEnArbol(ZCMapObjeto* objeto)
{
    EligeObjeto(objeto);
    ZCMapObjeto* editable = objeto ? objeto->GetFirstObjetoAscendienteEditableMDI() : nullptr;
    ZCMapObjetoEditView* editor = editable != objeto ? ZCMapObjetoEditView::GetVentana(editable) : nullptr;
    if (editor)
        editor->SelectMapObjeto(objeto);
}

// Tries the ways in order: a script window, the window of the whole, a window that is open
// already, and last a new editor. If none fits, the object is just chosen, and the status bar may
// say where it can be changed.
void ZCMainWindowDevelop::Abre(ZCMapObjeto* objeto)
{
    if (!objeto || AbreScriptDe(*this, objeto))
        return;
    // A part is shown in the window of the whole.
    ZCMapObjeto* editable = objeto->GetFirstObjetoAscendienteEditableMDI();
    // The inner call cannot come back here: it is for an object that has an editor, and this
    // branch is for those without one. The part is selected once the window of the whole is open.
    if (editable && editable != objeto && !HayEditor(objeto->GetTipo()) && HayEditor(editable->GetTipo())) {
        Abre(editable);
        EligeEnArbol(objeto);
        return;
    }
    if (ZCMapObjetoEditView* abierta = ZCMapObjetoEditView::GetVentana(objeto)) {
        SetCurrentVistaMDI(abierta);
        return;
    }
    // Reached when AbreScriptDe gave null. If a path is set, AbreScript has already dealt with it,
    // for example by saying that the file does not exist, so the hint is for an empty path.
    if (objeto->GetTipo() == moProceso && GetLenguajeProceso(objeto) == 1) {
        // Lines would never run.
        EligeObjeto(objeto);
        QString propiedad;
        objeto->GetNombrePropiedad(Proceso_FicheroScript, propiedad);
        if (GetPathFileScriptProceso(objeto).isEmpty())
            statusBar()->showMessage(tr("%1 todavía no tiene script. Se elige en el panel \"Propiedades\": \"%2\".")
                                         .arg(objeto->GetIdentificador().GetTexto(), propiedad),
                                     10000);
        return;
    }
    // Null for kinds without an editor. The message then depends on whether the object may be
    // edited now: either it names the panels or it says that the project has to be taken for
    // editing first.
    ZCMapObjetoEditView* editor = CreaEditor(objeto, this);
    if (!editor) {
        EligeObjeto(objeto);
        statusBar()->showMessage(
            SePuedeEditar(objeto)
                ? tr("%1 se cambia en los paneles \"Propiedades\" y \"Partes\".")
                      .arg(objeto->GetIdentificador().GetTexto())
                : tr("Para cambiar %1 hay que editar antes su proyecto: doble clic en \"Proyectos\", o la llave.")
                      .arg(objeto->GetIdentificador().GetTexto()),
            10000);
        return;
    }
    // Connected before it becomes a page, so that nothing it reports on being shown is lost;
    // OnViewCreated follows when it is in its place.
    ConectaEditor(editor);
    AbreVentana(editor, GetGestorRecursos()->GetIcono(objeto->GetTipo()), objeto->GetIdentificador().GetTexto());
    editor->OnViewCreated();
}

void ZCMainWindowDevelop::AbreVentana(QWidget* ventana, const QIcon& icono, const QString& titulo)
{
    // Clears a window flag that the widget may have been made with; it has to be an ordinary child
    // to lie in a tab.
    ventana->setWindowFlags(Qt::Widget);
    AddVistaMDI(ventana, icono, titulo, QString());
}

void ZCMainWindowDevelop::onChangedTabMDI(int)
{
    m_cambio.start(0);
    SigueScriptDelante(*this);
    // Commands are for the solution whose page is in front.
    if (const ZCSitio* sitio = GetSitioElegido(); sitio && !(m_caja && m_caja->GetSitio() == sitio))
        EligeCaja(GetPrimeraCaja(sitio));
    // Who has deleted something in a panel, and its window with it, does not go on in the one that comes forward.
    const bool elegida = !m_cerrando && GetIndexOfVistaMDI(m_delante) >= 0;
    // Replaced after `elegida` has been worked out, which asks whether the page in front until now
    // still exists. If it has been closed, the new page came forward by itself and was not chosen.
    m_delante = GetCurrentVistaMDI();
    const auto* editor = qobject_cast<ZCMapObjetoEditView*>(m_delante);
    const auto* script = qobject_cast<ZCEditScript*>(m_delante);
    // The history gets the undo stack of the editor or script in front, or null for other pages,
    // which the next argument tells it.
    m_historial->SetDelante(editor   ? editor->GetUndoStack()
                            : script ? script->GetUndoStack()
                                     : nullptr,
                            !editor && !script, elegida);
    // Comes last, so that the selection of the editor outlasts the box chosen further up.
    if (editor && editor->GetMapObjeto())
        EligeObjeto(editor->GetMapObjetoElegido());
}

bool ZCMainWindowDevelop::onPreCloseVistaMDI(int nIndex)
{
    // The first page is always there.
    return GetVistaMDI(nIndex) != m_inicio;
}

void ZCMainWindowDevelop::CierraVentanasDe(const ZCMapCaja* caja)
{
    // Scripts are closed by their own rule, which includes those without a box. The loop then
    // takes the editors, from the back; one whose object has gone is left out, as it can no longer
    // be told which box it belonged to.
    CierraScripts(*this, caja);
    for (int i = GetNumeroVistasMDI() - 1; i >= 0; --i) {
        const auto* editor = qobject_cast<ZCMapObjetoEditView*>(GetVistaMDI(i));
        if (editor && editor->GetMapObjeto() && (!caja || editor->GetMapObjeto()->GetCaja() == caja))
            DeleteVistaMDI(i);
    }
}

void ZCMainWindowDevelop::closeEvent(QCloseEvent* suceso)
{
    // Before the question, as text still in a field may make a box modified, and the question
    // would miss it.
    GuardaLoTecleado(this);
    if (!PreguntaModificadas(GetCajasModificadas())) {
        // Ignoring the event keeps the window open; nothing has been ended yet.
        suceso->ignore();
        return;
    }
    // Stored with the same number that the constructor asks for, and before Termina ends the work.
    ZCSettingsMainWindow(QStringLiteral("VentanaDevelop")).SaveSettings(this, versionDisposicion);
    Termina();
    suceso->accept();
}

#include "moc_ZCMainWindowDevelop.cpp"
