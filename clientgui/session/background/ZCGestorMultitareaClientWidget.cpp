/*
 * Shows four views in a splitter: processes, queues and services of this client, read from local
 * models, and the tasks that the server reports. A timer calls Reinit, which refreshes the local
 * models each time and the server's view less often; signals of the manager refresh processes and
 * queues in between. The server is asked in the thread of Pregunta, so the interface does not wait
 * for it. The answer is posted back to the window's thread, where MuestraTareas rebuilds the rows.
 */
#include "clientgui/session/background/ZCGestorMultitareaClientWidget.h"

#include "basegui/models/ZCTreeView.h"
#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "clientgui/session/background/ZCGestorMultitareaClient.h"
#include "clientgui/session/background/ZCGestorTcpServerModel.h"
#include "clientgui/session/background/ZCMultitareaColasProcesosTreeModel.h"
#include "clientgui/session/background/ZCMultitareaProcesosModel.h"
#include "clientgui/session/background/ZCProcesoProgressDelegate.h"
#include "core/model/ZCMapObjeto.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/ZTareaDinamica.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"

#include <QHeaderView>
#include <QProgressBar>
#include <QScrollBar>
#include <QSplitter>
#include <QTreeWidget>
#include <QVBoxLayout>

namespace {

// Shared by three views: the process and queue models give the percentage in column 3, and the
// server's tree puts its progress bar there.
constexpr int columnaNombre = 0, columnaPorCiento = 3;

/// As wide as what they hold; those of `anchas` share what is left.
void PonColumnas(QHeaderView* cabecera, const QList<int>& anchas)
{
    cabecera->setStretchLastSection(false);
    // This sets the mode of the whole header, so the exceptions have to follow it. They need
    // sections that exist, which is why the callers set the model or the labels first.
    cabecera->setSectionResizeMode(QHeaderView::ResizeToContents);
    for (const int columna : anchas)
        cabecera->setSectionResizeMode(columna, QHeaderView::Stretch);
}

QIcon IconoDeTarea(const char* nombre)
{
    return QIcon(QStringLiteral(":/Resources/%1.png").arg(QLatin1String(nombre)));
}

} // namespace

/// What the server has told.
struct ZCGestorMultitareaClientWidget::Tareas
{
    Tareas() = default;
    // The lists own their tasks through plain pointers; a copy would delete them a second time.
    Tareas(const Tareas&) = delete;
    Tareas& operator=(const Tareas&) = delete;
    ~Tareas()
    {
        qDeleteAll(enEspera);
        qDeleteAll(empezadas);
    }

    QList<ZTareaDinamica*> enEspera, empezadas;
    unsigned int porCiento = 0;
};

class ZCGestorMultitareaClientWidget::Pregunta : public HiloCliente
{
public:
    Pregunta(ZCMainSucursalRunApp* sucursal, ZCGestorMultitareaClientWidget* ventana)
        : HiloCliente(nullptr), m_sucursal(sucursal), m_ventana(ventana)
    {
    }
    // Called here and not left to the base class, because Trabaja uses members of this class that
    // would already be gone by then.
    ~Pregunta() override { Acaba(); }

private:
    void Trabaja() override
    {
        // Shared, because the posted call outlives this method. The tasks are deleted with the
        // last holder, whether the call has run, was discarded with the window or was never
        // posted.
        const auto tareas = std::make_shared<Tareas>();
        // On failure nothing is posted, and the window keeps the rows of the last answer.
        if (!RemotoRunLoadInfoTareasDinamicas(m_sucursal->GetServidor(), m_sucursal->GetEnganche(),
                                              m_sucursal->GetRaiz()->GetEnganche(), tareas->enEspera, tareas->empezadas,
                                              &tareas->porCiento))
            return;
        // The window ends this thread before it goes.
        QMetaObject::invokeMethod(m_ventana, [=, ventana = m_ventana] { ventana->MuestraTareas(*tareas); });
    }

    ZCMainSucursalRunApp* const m_sucursal;
    ZCGestorMultitareaClientWidget* const m_ventana;
};

// The thread object is made here but not started; that is left to ReinitProcesosServerAsinc.
ZCGestorMultitareaClientWidget::ZCGestorMultitareaClientWidget(ZCMainSucursalRunApp* sucursal, QWidget* padre)
    : QWidget(padre), m_procesos(new ZCMultitareaProcesosModel(this)),
      m_colas(new ZCMultitareaColasProcesosTreeModel(this)), m_servicios(new ZCGestorTcpServerModel(this)),
      m_pregunta(std::make_unique<Pregunta>(sucursal, this))
{
    setWindowTitle(tr("Procesos, colas y servicios"));
    QString icono;
    ZCMapObjeto::GetMapInfoMimeSourceIcos(moCola, icono, 0);
    setWindowIcon(QIcon(icono));

    auto* separador = new QSplitter(Qt::Vertical, this);
    auto* vistaProcesos = new ZCTreeView(separador);
    vistaProcesos->setModel(m_procesos);
    vistaProcesos->setItemDelegate(new ZCProcesoProgressDelegate(columnaPorCiento, false, vistaProcesos));
    vistaProcesos->setRootIsDecorated(false);
    PonColumnas(vistaProcesos->header(), {columnaNombre, columnaPorCiento});

    m_vistaColas = new ZCTreeView(separador);
    m_vistaColas->setModel(m_colas);
    m_vistaColas->setItemDelegate(new ZCProcesoProgressDelegate(columnaPorCiento, true, m_vistaColas));
    PonColumnas(m_vistaColas->header(), {columnaNombre, columnaPorCiento});
    m_vistaColas->expandAll();

    constexpr int columnaServicio = 1;
    auto* vistaServicios = new ZCTreeView(separador);
    vistaServicios->setModel(m_servicios);
    vistaServicios->setRootIsDecorated(false);
    PonColumnas(vistaServicios->header(), {columnaServicio});

    m_enServidor = new QTreeWidget(separador);
    m_enServidor->setHeaderLabels(
        {tr("Procesos asíncronos en servidor"), tr("Iniciada"), tr("Finalizada"), tr("Duración")});
    m_enServidor->setRootIsDecorated(false);
    PonColumnas(m_enServidor->header(), {columnaNombre});

    auto* caja = new QVBoxLayout(this);
    caja->setContentsMargins(0, 0, 0, 0);
    caja->addWidget(separador);

    // Without a manager there are no signals to follow, and the timer alone refreshes the views.
    // One created later is still found by the models, which ask for it at each Reinit, but its
    // signals are not connected.
    if (const ZCGestorMultitareaClient* gestor = GetGestorMultitarea()) {
        connect(gestor, &ZCGestorMultitareaClient::procesosChanged, this,
                &ZCGestorMultitareaClientWidget::ReinitProcesos);
        connect(gestor, &ZCGestorMultitareaClient::colasChanged, this, &ZCGestorMultitareaClientWidget::ReinitColas);
    }
    connect(&m_reloj, &QTimer::timeout, this, &ZCGestorMultitareaClientWidget::Reinit);
    StarTimer();
}

// Defined here because the header only declares Pregunta, and deleting it needs the full type. As
// the last member, m_pregunta is destroyed first, so its thread is ended while the other members
// and the child widgets still exist.
ZCGestorMultitareaClientWidget::~ZCGestorMultitareaClientWidget() = default;

void ZCGestorMultitareaClientWidget::StarTimer()
{
    constexpr int msVuelta = 1000;
    // A timer that is running is left alone, since starting it again would put off the next turn.
    if (!m_reloj.isActive())
        m_reloj.start(msVuelta);
}

void ZCGestorMultitareaClientWidget::Reinit()
{
    constexpr int vueltasServidor = 5;
    ReinitProcesos();
    ReinitColas();
    ReinitProtocolos();
    // Counts 0, 5, 10 and so on ask the server, so the first question comes with the first turn.
    // The count rises even while the view is hidden: if it is hidden at count 5, the next chance
    // is at 10.
    if (m_vueltas++ % vueltasServidor == 0 && m_enServidor->isVisible())
        ReinitProcesosServerAsinc();
}

void ZCGestorMultitareaClientWidget::ReinitProcesos() { m_procesos->Reinit(); }

void ZCGestorMultitareaClientWidget::ReinitColas()
{
    m_colas->Reinit();
    // Opens again the queues that a reset, or the user, has left closed.
    m_vistaColas->expandAll();
}

void ZCGestorMultitareaClientWidget::ReinitProtocolos() { m_servicios->Init(); }

// What the server runs

void ZCGestorMultitareaClientWidget::ReinitProcesosServerAsinc()
{
    // A question still under way is not repeated, so a slow server has one at a time. Once it has
    // ended, the same object is started again.
    if (!m_pregunta->EstaEnMarcha())
        m_pregunta->start(QThread::LowPriority);
}

void ZCGestorMultitareaClientWidget::MuestraTareas(const Tareas& tareas)
{
    // The rows are made anew, so scroll position and current row are noted before clear() and put
    // back at the end. The row is remembered by number, not by task: when a new task comes in
    // above, another one becomes current. Without a current row the number is -1, and none is set.
    const int posicion = m_enServidor->verticalScrollBar()->value();
    const int actual = m_enServidor->indexOfTopLevelItem(m_enServidor->currentItem());
    m_enServidor->clear();
    // Waiting tasks go on top, from the last of the list to the first; the started ones follow in
    // their own order.
    for (int i = tareas.enEspera.size() - 1; i >= 0; --i)
        SetInfoTareaDinamicaToItem(new QTreeWidgetItem(m_enServidor), *tareas.enEspera.at(i), true);
    for (const ZTareaDinamica* tarea : tareas.empezadas) {
        auto* fila = new QTreeWidgetItem(m_enServidor);
        SetInfoTareaDinamicaToItem(fila, *tarea, false);
        // The answer brings one percentage, which is shown for the first started task, and only if
        // that has a start and no end yet. The bar covers the text of its cell.
        if (tarea != tareas.empezadas.constFirst() || !tarea->m_inicio.isValid() || tarea->m_fin.isValid())
            continue;
        auto* barra = new QProgressBar(m_enServidor);
        barra->setValue(int(tareas.porCiento));
        m_enServidor->setItemWidget(fila, columnaPorCiento, barra);
    }
    m_enServidor->setCurrentItem(m_enServidor->topLevelItem(actual));
    m_enServidor->verticalScrollBar()->setValue(posicion);
}

void ZCGestorMultitareaClientWidget::SetInfoTareaDinamicaToItem(QTreeWidgetItem* fila, const ZTareaDinamica& tarea,
                                                                bool enEspera)
{
    const auto hora = [](const QDateTime& cuando) {
        return cuando.isValid() ? cuando.toLocalTime().toString(QStringLiteral("yyyy/MM/dd hh:mm:ss")) : QString();
    };
    // When the store does not have the object, the name stays blank and the other columns are
    // still filled.
    if (const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(tarea.m_objeto.GetTipo(), tarea.m_objeto)) {
        const QString nombre = objeto->GetNombre();
        fila->setText(columnaNombre,
                      nombre.isEmpty() ? QString::fromLatin1(objeto->GetIdentificador().GetID()) : nombre);
    }
    fila->setText(1, hora(tarea.m_inicio));
    fila->setText(2, hora(tarea.m_fin));
    // An error takes the place of the duration.
    fila->setText(3, tarea.m_error ? GetFraseErrorZatp(tarea.m_error) : tarea.msecsDuracionToString());
    // The first condition that holds decides: a task with both an error and an end gets
    // gt_abortada, not gt_terminadaok.
    fila->setIcon(columnaNombre, IconoDeTarea(enEspera                ? "gt_deshaciendo"
                                              : tarea.m_error         ? "gt_abortada"
                                              : tarea.m_fin.isValid() ? "gt_terminadaok"
                                                                      : "gt_normal"));
}

#include "moc_ZCGestorMultitareaClientWidget.cpp"
