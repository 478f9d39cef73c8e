/*
 * Gives a tree of queues with their processes, drawn from the snapshot in m_colas. The nodes carry
 * a type but no data: data() finds its entry by the row numbers of the index and its parent, so
 * nodes and snapshot have to change together. Reinit resets the tree when the number of queues
 * differs; otherwise it goes queue by queue and inserts or removes only the processes that have
 * changed.
 */
#include "clientgui/session/background/ZCMultitareaColasProcesosTreeModel.h"

#include "clientgui/session/background/IgualaFilas.h"
#include "clientgui/session/background/ZCGestorMultitareaClient.h"
#include "core/model/ZCMapObjeto.h"

#include <QIcon>

ZCMultitareaColasProcesosTreeModel::ZCMultitareaColasProcesosTreeModel(QObject* padre) : ZCTreeModel(padre)
{
    m_titulosColumnas << tr("Colas de procesos") << tr("ID.") << tr("Estado") << tr("% realizado");
    Reinit();
}

void ZCMultitareaColasProcesosTreeModel::Reinit()
{
    QList<ZCThreadColaProcesosClientInfo> colas;
    if (const ZCGestorMultitareaClient* gestor = GetGestorMultitarea())
        gestor->GetInfoColas(colas);
    // The manager drops no queue and lists them in the order of its map, so under the same manager
    // an equal number means the same queues in the same places.
    if (colas.size() != m_colas.size()) { // another solution
        beginResetModel();
        // Replaced before the root is renewed, because CargarNodo counts the children in it.
        m_colas = colas;
        m_raizArbol->ReinitRoot(nullptr);
        endResetModel();
        return;
    }
    for (int i = 0; i < colas.size(); ++i) {
        const QModelIndex cola = index(i, 0);
        ZCTreeItem* nodo = GetItem(cola);
        rowCount(cola); // its children have to be there
        IgualaFilas(
            GetIds(m_colas.at(i).procesos), GetIds(colas.at(i).procesos),
            [&](int fila) {
                // Snapshot and node lose the same row between begin and end, so a view that reads
                // afterwards finds them in agreement.
                beginRemoveRows(cola, fila, fila);
                m_colas[i].procesos.removeAt(fila);
                nodo->DeleteChild(fila);
                endRemoveRows();
            },
            [&](int fila) {
                beginInsertRows(cola, fila, fila);
                m_colas[i].procesos.insert(fila, colas.at(i).procesos.at(fila));
                nodo->InsertChild(fila, nullptr, nodoProceso);
                endInsertRows();
            });
        // The processes were matched by id alone; this brings their new percentages and states,
        // and the state of the queue.
        m_colas[i] = colas.at(i);
        const int ultima = m_colas.at(i).procesos.size() - 1;
        emit dataChanged(cola, index(i, columnCount() - 1));
        // An empty queue gives -1 as its last row, and there is no range to announce.
        if (ultima >= 0)
            emit dataChanged(index(0, 0, cola), index(ultima, columnCount() - 1, cola));
    }
}

void ZCMultitareaColasProcesosTreeModel::CargarNodo(ZCTreeItem* nodo) const
{
    const bool esRaiz = nodo == m_raizArbol;
    // The row of a queue's node is its place in m_colas. A process has no children.
    const int hijos = esRaiz                        ? m_colas.size()
                      : nodo->GetTipo() == nodoCola ? m_colas.at(nodo->GetRow()).procesos.size()
                                                    : 0;
    for (int i = 0; i < hijos; ++i)
        nodo->AddChild(nullptr, esRaiz ? nodoCola : nodoProceso);
}

QVariant ZCMultitareaColasProcesosTreeModel::data(const QModelIndex& indice, int papel) const
{
    if (!indice.isValid())
        return QVariant();
    const bool esCola = !indice.parent().isValid();
    if (papel == Qt::DecorationRole && indice.column() == 0) {
        QString icono;
        ZCMapObjeto::GetMapInfoMimeSourceIcos(esCola ? moCola : moProceso, icono, 0);
        return QIcon(icono);
    }
    if (papel != Qt::DisplayRole)
        return QVariant();
    if (!esCola)
        return DatoDeProceso(m_colas.at(indice.parent().row()).procesos.at(indice.row()), indice.column());
    const ZCThreadColaProcesosClientInfo& cola = m_colas.at(indice.row());
    // A queue has no text under the ID and percentage columns; those are filled for processes.
    switch (indice.column()) {
    case 0: return cola.cola->GetNombre();
    case 2: return cola.enMarcha ? tr("Ejecutando") : tr("Detenida");
    default: return QVariant();
    }
}

QVariant ZCMultitareaColasProcesosTreeModel::DatoDeProceso(const ZCThreadProcesoClientInfo& proceso, int columna) const
{
    switch (columna) {
    case 0: return proceso.titulo;
    case 1: return proceso.id;
    case 2: return proceso.enMarcha ? tr("Ejecutando") : tr("En espera");
    case 3: return proceso.porcentaje;
    default: return QVariant();
    }
}

#include "moc_ZCMultitareaColasProcesosTreeModel.cpp"
