#include "programs/zdevelop/ZCMainWindowDevelop.h"

#include "basegui/app/ZCSettingsMainWindow.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/GuardaLoTecleado.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "programs/zdevelop/Ordenes.h"
#include "programs/zdevelop/PaginaInicio.h"
#include "programs/zdevelop/Paneles.h"
#include "programs/zdevelop/Rescate.h"
#include "programs/zdevelop/VentanasScript.h"

#include <QApplication>
#include <QCloseEvent>
#include <QDockWidget>
#include <QLineEdit>
#include <QStatusBar>
#include <QTabBar>
#include <QUndoGroup>

/// Goes up when panels or toolbars change so that a kept layout no longer fits.
static constexpr quint16 versionDisposicion = 2;

ZCMainWindowDevelop::ZCMainWindowDevelop()
    : ZCMainWindowMapMDI(QStringLiteral("zDevelop")), m_inicio(new PaginaInicio(this)), m_rescate(new Rescate(this)),
      m_undoGroup(new QUndoGroup(this))
{
    setWindowTitle(QStringLiteral("zDevelop"));
    setWindowIcon(GetGestorRecursos()->GetIcono(ZCGestorRecursos::ma_zdevelop, 2));
    setCorner(Qt::BottomLeftCorner, Qt::LeftDockWidgetArea);
    setCorner(Qt::BottomRightCorner, Qt::RightDockWidgetArea);
    createTabMDI(CerrarConTecla);
    SigueHistorial(GetUndoStack());
    m_cambio.setSingleShot(true);
    connect(&m_cambio, &QTimer::timeout, this, &ZCMainWindowDevelop::estadoCambiado);
    connect(&m_cambio, &QTimer::timeout, this, &ZCMainWindowDevelop::GuardaSesionesNuevas);
    connect(GetEstibador(), &ZCMapEstibador::signalCajaModified, &m_cambio, [this] { m_cambio.start(0); });
    connect(GetEstibador(), &ZCMapEstibador::signalCajaAdded, this, &ZCMainWindowDevelop::SigueCaja);
    connect(GetEstibador(), &ZCMapEstibador::signalCajaPorReleer, this, &ZCMainWindowDevelop::AnotaVentanas);
    connect(GetEstibador(), &ZCMapEstibador::signalCajaReleida, this, &ZCMainWindowDevelop::ReabreVentanas,
            Qt::QueuedConnection);
    connect(GetEstibador(), &ZCMapEstibador::signalPideSesion, this, &ZCMainWindowDevelop::PideSesion);
    qApp->installEventFilter(this);
    CreaPaneles(*this);
    CreaOrdenes(*this);
    AddVistaMDI(m_inicio, GetGestorRecursos()->GetIcono(ZCGestorRecursos::a_web_home, 0), tr("Inicio"), QString());
    for (QTabBar* pestanas : centralWidget()->findChildren<QTabBar*>())
        if (pestanas->count() == 1) // it stays
            pestanas->setTabButton(0, QTabBar::RightSide, nullptr);
    connect(m_inicio, &PaginaInicio::abre, this, &ZCMainWindowDevelop::AbreSolucion);
    connect(m_inicio, &PaginaInicio::conecta, this, [this] { Conecta(); });
    connect(GetEstibador(), &ZCMapEstibador::signalCajaDeleted, this, [this](const ZCMapCaja* caja) {
        if (caja == m_caja || !m_caja)
            EligeCaja(nullptr);
        // Once it has gone
        QMetaObject::invokeMethod(this, &ZCMainWindowDevelop::cajasCambiadas, Qt::QueuedConnection);
    });
    connect(&m_refresco, &QTimer::timeout, this, [] { GetEstibador()->Refresh(); });
    m_refresco.start(5000);
    ZCEsperaServidor::Instala();
    resize(1280, 800);
    for (QDockWidget* panel : findChildren<QDockWidget*>())
        if (dockWidgetArea(panel) == Qt::BottomDockWidgetArea)
            resizeDocks({panel}, {190}, Qt::Vertical);
        else
            resizeDocks({panel}, {dockWidgetArea(panel) == Qt::LeftDockWidgetArea ? 300 : 330}, Qt::Horizontal);
    ZCSettingsMainWindow(QStringLiteral("VentanaDevelop")).LoadSettings(this, versionDisposicion, true);
}

ZCMainWindowDevelop::~ZCMainWindowDevelop() = default;

QString ZCMainWindowDevelop::GetUrlServidor()
{
    const ZCSitio* sitio = m_caja ? m_caja->GetSitio() : nullptr;
    return sitio && !sitio->EsLocal() ? sitio->servidor : QString();
}

QString ZCMainWindowDevelop::GetNombreUsuario()
{
    return GetGestorEnganchesClient()->GetEnganche(GetUrlServidor()).m_sUsuario;
}

QString ZCMainWindowDevelop::GetIdEnganche()
{
    return GetGestorEnganchesClient()->GetEnganche(GetUrlServidor()).m_sEnganche;
}

void ZCMainWindowDevelop::SigueCaja(ZCMapCaja* caja)
{
    connect(caja, &ZCMapCaja::modifiedStateChanged, &m_cambio, [this] { m_cambio.start(0); });
}

// Versions from the server: all objects of the box are others. Their windows close by themselves.

struct ZCMainWindowDevelop::Lugar
{
    QVector<CaminoObjeto> ventanas;
    CaminoObjeto elegido;
};

void ZCMainWindowDevelop::AnotaVentanas(const ZCMapCaja* caja)
{
    if (!m_lugar)
        m_lugar = std::make_unique<Lugar>();
    if (m_objeto && m_objeto->GetCaja() == caja)
        m_lugar->elegido = CaminoObjeto(m_objeto);
    for (int i = 0; i < GetNumeroVistasMDI(); ++i) {
        const auto* editor = qobject_cast<ZCMapObjetoEditView*>(GetVistaMDI(i));
        if (editor && editor->GetMapObjeto() && editor->GetMapObjeto()->GetCaja() == caja)
            m_lugar->ventanas.append(CaminoObjeto(editor->GetMapObjeto()));
    }
}

void ZCMainWindowDevelop::ReabreVentanas()
{
    // An undo would put an old picture over the work of somebody else.
    GetUndoStack()->clear();
    const std::unique_ptr<Lugar> lugar = std::move(m_lugar);
    if (!lugar) // of another box, which came with the first one
        return;
    QWidget* actual = GetCurrentVistaMDI();
    for (const CaminoObjeto& camino : qAsConst(lugar->ventanas))
        Abre(camino.GetObjeto());
    if (!lugar->ventanas.isEmpty() && GetIndexOfVistaMDI(actual) >= 0 && !qobject_cast<ZCMapObjetoEditView*>(actual))
        SetCurrentVistaMDI(actual);
    if (ZCMapObjeto* objeto = lugar->elegido.GetObjetoMasCercano())
        EligeObjeto(objeto);
}

bool ZCMainWindowDevelop::eventFilter(QObject* objeto, QEvent* suceso)
{
    // A line in which nothing was typed leaves undo and redo to the program.
    if (suceso->type() == QEvent::ShortcutOverride) {
        const auto* linea = qobject_cast<QLineEdit*>(objeto);
        const auto* tecla = static_cast<QKeyEvent*>(suceso);
        if (linea && ((tecla->matches(QKeySequence::Undo) && !linea->isUndoAvailable()) ||
                      (tecla->matches(QKeySequence::Redo) && !linea->isRedoAvailable())))
            return true;
    }
    return ZCMainWindowMapMDI::eventFilter(objeto, suceso);
}

void ZCMainWindowDevelop::EligeCaja(ZCMapCaja* caja)
{
    if (caja && caja == m_caja)
        return;
    m_caja = caja;
    emit cajaElegida(caja);
    if (!m_objeto || m_objeto->GetCaja() != caja)
        EligeObjeto(nullptr);
}

void ZCMainWindowDevelop::EligeObjeto(ZCMapObjeto* objeto)
{
    m_objeto = objeto;
    if (objeto && objeto->GetCaja() != m_caja) {
        m_caja = objeto->GetCaja();
        emit cajaElegida(m_caja);
    }
    emit objetoElegido(objeto);
}

void ZCMainWindowDevelop::OnUpdateView(ZCView*, int code, void*, void*, void*, void*, void*, void*)
{
    // All objects of a box become others: who shows one lets go of it first.
    if (code == NotificacionPreRecargaProyecto)
        EligeObjeto(nullptr);
}

// Windows of objects

void ZCMainWindowDevelop::SigueHistorial(QUndoStack* pila)
{
    m_undoGroup->addStack(pila);
    m_undoGroup->setActiveStack(pila);
    connect(pila, &QUndoStack::indexChanged, m_undoGroup, [grupo = m_undoGroup, pila] {
        if (grupo->stacks().contains(pila)) // also told while it is being destroyed
            grupo->setActiveStack(pila);
    });
}

void ZCMainWindowDevelop::ConectaEditor(ZCMapObjetoEditView* editor)
{
    SigueHistorial(editor->GetUndoStack());
    connect(editor, &ZCMapObjetoEditView::onMapObjetoSelectChange, this, &ZCMainWindowDevelop::EligeObjeto);
    connect(editor, &ZCMapObjetoEditView::addedSubObjetoVIP, this, &ZCMainWindowDevelop::Abre);
    connect(editor, &ZCMapObjetoEditView::objetoPropiedades, this, &ZCMainWindowDevelop::Abre);
    connect(editor, &ZCMapObjetoEditView::deletedSubObjetoVIP, this, [this](ZCMapObjeto* objeto) {
        if (QWidget* ventana = ZCMapObjetoEditView::GetVentana(objeto))
            DeleteVistaMDI(GetIndexOfVistaMDI(ventana));
    });
    connect(editor, &ZCMapObjetoEditView::objetoNuevo, this, [](ZCMapObjeto* objeto) {
        Anuncio::Insercion(nullptr, objeto->GetTipo()).SetNuevo(objeto); // the trees file it
    });
}

void ZCMainWindowDevelop::EligeEnArbol(ZCMapObjeto* objeto)
{
    EligeObjeto(objeto);
    ZCMapObjeto* editable = objeto ? objeto->GetFirstObjetoAscendienteEditableMDI() : nullptr;
    ZCMapObjetoEditView* editor = editable != objeto ? ZCMapObjetoEditView::GetVentana(editable) : nullptr;
    if (editor)
        editor->SelectMapObjeto(objeto);
}

void ZCMainWindowDevelop::Abre(ZCMapObjeto* objeto)
{
    if (!objeto || AbreScriptDe(*this, objeto))
        return;
    // A part is shown in the window of the whole.
    ZCMapObjeto* editable = objeto->GetFirstObjetoAscendienteEditableMDI();
    if (editable && editable != objeto && !HayEditor(objeto->GetTipo()) && HayEditor(editable->GetTipo())) {
        Abre(editable);
        EligeEnArbol(objeto);
        return;
    }
    if (ZCMapObjetoEditView* abierta = ZCMapObjetoEditView::GetVentana(objeto)) {
        SetCurrentVistaMDI(abierta);
        return;
    }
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
    ConectaEditor(editor);
    AbreVentana(editor, GetGestorRecursos()->GetIcono(objeto->GetTipo()), objeto->GetIdentificador().GetTexto());
    editor->OnViewCreated();
}

void ZCMainWindowDevelop::AbreVentana(QWidget* ventana, const QIcon& icono, const QString& titulo)
{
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
    if (auto* editor = qobject_cast<ZCMapObjetoEditView*>(GetCurrentVistaMDI())) {
        m_undoGroup->setActiveStack(editor->GetUndoStack());
        if (editor->GetMapObjeto())
            EligeObjeto(editor->GetMapObjeto());
    }
}

bool ZCMainWindowDevelop::onPreCloseVistaMDI(int nIndex)
{
    // The first page is always there.
    return GetVistaMDI(nIndex) != m_inicio;
}

void ZCMainWindowDevelop::CierraVentanasDe(const ZCMapCaja* caja)
{
    CierraScripts(*this, caja);
    for (int i = GetNumeroVistasMDI() - 1; i >= 0; --i) {
        const auto* editor = qobject_cast<ZCMapObjetoEditView*>(GetVistaMDI(i));
        if (editor && editor->GetMapObjeto() && (!caja || editor->GetMapObjeto()->GetCaja() == caja))
            DeleteVistaMDI(i);
    }
}

void ZCMainWindowDevelop::closeEvent(QCloseEvent* suceso)
{
    GuardaLoTecleado(this);
    if (!PreguntaModificadas(GetCajasModificadas())) {
        suceso->ignore();
        return;
    }
    ZCSettingsMainWindow(QStringLiteral("VentanaDevelop")).SaveSettings(this, versionDisposicion);
    Termina();
    suceso->accept();
}

#include "moc_ZCMainWindowDevelop.cpp"
