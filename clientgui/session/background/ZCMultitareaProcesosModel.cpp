/*
 * Keeps a table of the processes that run in threads of their own, one row for each. Reinit copies
 * their state from the manager and matches the rows by id, so those that stay keep their place in
 * the views. Between two calls the reading methods use the copy and need no lock.
 */
#include "clientgui/session/background/ZCMultitareaProcesosModel.h"

#include "clientgui/session/background/IgualaFilas.h"
#include "clientgui/session/background/ZCGestorMultitareaClient.h"
#include "core/protocol/ZCTransaccionInfo.h"

#include <QIcon>

ZCMultitareaProcesosModel::ZCMultitareaProcesosModel(QObject* padre) : ZCModel(padre)
{
    m_titulosColumnas << tr("Procesos en ejecución") << tr("ID.") << tr("Estado") << tr("% realizado");
    Reinit();
}

void ZCMultitareaProcesosModel::Reinit()
{
    QList<ZCThreadProcesoClientInfo> procesos;
    // Without a manager the new list is empty, and the rows that were there are removed.
    if (const ZCGestorMultitareaClient* gestor = GetGestorMultitarea())
        gestor->GetInfoProcesos(procesos);
    IgualaFilas(
        GetIds(m_procesos), GetIds(procesos),
        [&](int fila) {
            beginRemoveRows({}, fila, fila);
            m_procesos.removeAt(fila);
            endRemoveRows();
        },
        [&](int fila) {
            beginInsertRows({}, fila, fila);
            m_procesos.insert(fila, procesos.at(fila));
            endInsertRows();
        });
    // Rows and ids agree by now; the assignment renews the percentage and state of those that
    // stayed.
    m_procesos = procesos;
    if (!m_procesos.isEmpty())
        emit dataChanged(index(0, 0), index(m_procesos.size() - 1, columnCount() - 1));
}

int ZCMultitareaProcesosModel::rowCount(const QModelIndex& padre) const
{
    return padre.isValid() ? 0 : m_procesos.size();
}

QVariant ZCMultitareaProcesosModel::data(const QModelIndex& indice, int papel) const
{
    if (!indice.isValid())
        return QVariant();
    const ZCThreadProcesoClientInfo& proceso = m_procesos.at(indice.row());
    // The snapshot only tells whether a process is running, so two of the states of
    // ZCTransaccionInfo are enough. One that is no longer running shows the second until the
    // manager has taken it out.
    constexpr unsigned char enCurso = 0, finalizada = 2;
    const unsigned char estado = proceso.enMarcha ? enCurso : finalizada;
    if (papel == Qt::DecorationRole && indice.column() == 2) {
        QString icono;
        ZCTransaccionInfo::GetMimeSourceIcos(estado, icono);
        return QIcon(icono);
    }
    if (papel != Qt::DisplayRole)
        return QVariant();
    switch (indice.column()) {
    case 0: return proceso.titulo;
    case 1: return proceso.id;
    case 2: return ZCTransaccionInfo::GetDescripcionEstado(estado);
    // Given as a plain value in the column that the window assigns to its progress delegate.
    case 3: return proceso.porcentaje;
    default: return QVariant();
    }
}

#include "moc_ZCMultitareaProcesosModel.cpp"
