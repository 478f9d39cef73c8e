#pragma once

#include "clientgui/session/background/HiloCliente.h"

#include <QTimer>
#include <QWidget>

#include <memory>

class QTreeWidget;
class QTreeWidgetItem;
class ZCGestorTcpServerModel;
class ZCMainSucursalRunApp;
class ZCMultitareaColasProcesosTreeModel;
class ZCMultitareaProcesosModel;
class ZCTreeView;
class ZTareaDinamica;

/// What works for the user in the background: processes, queues and services of this client, and what he has left
/// with the server. It looks every second by itself. The session outlives it.
class ZCGestorMultitareaClientWidget : public QWidget
{
    Q_OBJECT
public:
    explicit ZCGestorMultitareaClientWidget(ZCMainSucursalRunApp*, QWidget* padre = nullptr);
    ~ZCGestorMultitareaClientWidget() override;

    /// Wide enough for the names of what runs.
    QSize sizeHint() const override { return {620, 420}; }
    void StarTimer();
    void StopTimer() { m_reloj.stop(); }

public slots:
    void Reinit();
    void ReinitProcesos();
    void ReinitColas();
    void ReinitProtocolos();
    /// Asks the server, in a thread of its own.
    void ReinitProcesosServerAsinc();

private:
    struct Tareas;
    class Pregunta;

    void MuestraTareas(const Tareas&);
    void SetInfoTareaDinamicaToItem(QTreeWidgetItem*, const ZTareaDinamica&, bool enEspera);

    ZCMultitareaProcesosModel* const m_procesos;
    ZCMultitareaColasProcesosTreeModel* const m_colas;
    ZCGestorTcpServerModel* const m_servicios;
    ZCTreeView* m_vistaColas;
    QTreeWidget* m_enServidor;
    QTimer m_reloj{this};
    int m_vueltas = 0;
    std::unique_ptr<Pregunta> m_pregunta;
};
