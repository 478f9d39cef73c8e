/*
 * Keeps a table of the TCP services of this client, one row for each, recognised by its port. Init
 * takes a new snapshot, lets IgualaFilas remove and insert the rows that differ, and then replaces
 * the values. Rows that stay are not reset, so a view can keep its selection. The reading methods
 * use the snapshot alone, so it has to change in step with the row signals.
 */
#include "clientgui/session/background/ZCGestorTcpServerModel.h"

#include "clientgui/session/background/IgualaFilas.h"
#include "core/connectors/ZCGestorTcpServer.h"
#include "core/connectors/ZCTcpServerInfo.h"
#include "core/model/ZCMapObjeto.h"

#include <QIcon>

// The order has to match that of the titles in the constructor.
enum ColumnaServicio : int { colPuerto, colServicio, colAceptando, colConexiones };

ZCGestorTcpServerModel::ZCGestorTcpServerModel(QObject* padre) : ZCModel(padre)
{
    m_titulosColumnas << tr("Puerto") << tr("Servicio") << QStringLiteral("->") << tr("Conexiones");
    Init();
}

ZCGestorTcpServerModel::~ZCGestorTcpServerModel() = default;

QList<quint16> ZCGestorTcpServerModel::Puertos(const QList<Servicio>& servicios)
{
    QList<quint16> puertos;
    for (const Servicio& servicio : servicios)
        puertos += servicio->m_puerto;
    return puertos;
}

void ZCGestorTcpServerModel::Init()
{
    QList<ZCTcpServerInfo*> infos;
    // Without a manager the list stays empty and the rows are removed.
    if (const ZCGestorTcpServer* gestor = GetGestorTcpServer())
        gestor->GetInfo(infos);
    QList<Servicio> servicios;
    // Takes ownership of the infos received; each is deleted when the last list that holds it lets
    // go.
    for (ZCTcpServerInfo* info : qAsConst(infos))
        servicios += Servicio(info);
    IgualaFilas(
        Puertos(m_servicios), Puertos(servicios),
        [&](int fila) {
            beginRemoveRows({}, fila, fila);
            m_servicios.removeAt(fila);
            endRemoveRows();
        },
        [&](int fila) {
            beginInsertRows({}, fila, fila);
            // The same number is used in both lists, which is right because the rows before it
            // already agree.
            m_servicios.insert(fila, servicios.at(fila));
            endInsertRows();
        });
    // Only ports were compared, so this brings the new connection counts and accepting states of
    // the services that stayed.
    m_servicios = servicios;
    if (!m_servicios.isEmpty())
        emit dataChanged(index(0, 0), index(m_servicios.size() - 1, columnCount() - 1));
}

int ZCGestorTcpServerModel::rowCount(const QModelIndex& padre) const
{
    return padre.isValid() ? 0 : m_servicios.size();
}

QVariant ZCGestorTcpServerModel::data(const QModelIndex& indice, int papel) const
{
    if (!indice.isValid())
        return QVariant();
    const ZCTcpServerInfo& servicio = *m_servicios.at(indice.row());
    switch (papel) {
    case Qt::DisplayRole:
        switch (indice.column()) {
        case colPuerto: return servicio.m_puerto;
        case colServicio: return servicio.m_protocolo->GetNombre();
        case colConexiones: return servicio.m_conexiones;
        // The accepting column has no text; its state is told by the icon below.
        default: return QVariant();
        }
    case Qt::DecorationRole: {
        QString icono;
        if (indice.column() == colServicio)
            ZCMapObjeto::GetMapInfoMimeSourceIcos(moProtocoloTCP, icono, 0);
        else if (indice.column() == colAceptando)
            icono =
                QStringLiteral(":/Resources/%1.png").arg(QLatin1String(servicio.m_aceptando ? "tr_selsi" : "tr_selno"));
        return icono.isEmpty() ? QVariant() : QIcon(icono);
    }
    case Qt::TextAlignmentRole:
        if (indice.column() == colAceptando)
            return int(Qt::AlignHCenter | Qt::AlignVCenter);
        return indice.column() == colServicio ? QVariant() : int(Qt::AlignRight | Qt::AlignVCenter);
    default: return QVariant();
    }
}

#include "moc_ZCGestorTcpServerModel.cpp"
