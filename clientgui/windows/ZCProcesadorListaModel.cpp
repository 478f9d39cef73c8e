/*
 * Base for models over a list that they own: replaces its records within a model reset and packs
 * dragged ones into bytes. Derived classes set m_procesador and translate an index into a position
 * of the list.
 */
#include "clientgui/windows/ZCProcesadorListaModel.h"

#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"

#include <QDataStream>

ZCProcesadorListaModel::~ZCProcesadorListaModel() { LiberaProcesador(m_procesador); }

void ZCProcesadorListaModel::SetTabladir(const ZCTabladir& lista)
{
    beginResetModel();
    if (m_procesador)
        m_procesador->SetTabladir(lista);
    endResetModel();
}

Qt::ItemFlags ZCProcesadorListaModel::flags(const QModelIndex& indice) const
{
    // Drops are also accepted on the invalid index, which stands for the space outside the items.
    return ZCModel::flags(indice) | Qt::ItemIsDropEnabled |
           (indice.isValid() ? Qt::ItemIsDragEnabled : Qt::NoItemFlags);
}

QMimeData* ZCProcesadorListaModel::mimeData(const QModelIndexList& indices) const
{
    // The form of a stored list; a record that is dragged by two of its cells stands in it twice.
    QVector<quint32> fichas;
    // A number of 0 is no record and is left out.
    for (const QModelIndex& indice : indices)
        if (const zdir ficha = m_procesador ? m_procesador->GetTabladir().at(GetPundir(indice)) : 0)
            fichas.append(ficha);
    QByteArray bytes;
    QDataStream stream(&bytes, QIODevice::WriteOnly);
    // A fixed version keeps the bytes the same whatever Qt the program runs with.
    stream.setVersion(QDataStream::Qt_5_4);
    // Records 5 and 9 give the count 2, a byte 0, then 5 and 9: 4 + 1 + 8 = 13 bytes.
    stream << quint32(fichas.size()) << quint8(0);
    for (const quint32 ficha : qAsConst(fichas))
        stream << ficha;
    auto* datos = new ZCMimeDataOrigenLista(m_procesador);
    datos->setData(ZCMimeDataOrigenLista::GetMimeType(), bytes);
    return datos;
}

#include "moc_ZCProcesadorListaModel.cpp"
