/*
 * Keeps the new buttons in one list, where a button's position is its row in the model. Adding,
 * deleting and moving change that list between the matching Qt notifications, so attached views
 * stay in step with it. Column 0 shows the command as text, the other column the button's own
 * text.
 */
#include "devgui/wizards/form/ZCBotonesModel.h"

#include "devgui/wizards/form/ZCNuevoFormularioWizardBloqueBotones.h"

ZCBotonesModel::ZCBotonesModel(QObject* parent) : ZCModel(parent) { m_titulosColumnas << tr("Comando") << tr("Texto"); }

int ZCBotonesModel::rowCount(const QModelIndex& parent) const { return parent.isValid() ? 0 : m_botones.size(); }

QVariant ZCBotonesModel::data(const QModelIndex& indice, int role) const
{
    if (!indice.isValid() || role != Qt::DisplayRole)
        return {};
    const ZCBotonesItem& boton = m_botones.at(indice.row());
    return indice.column() == 0 ? ZCNuevoFormularioWizardBloqueBotones::GetTextoComando(boton.nComando) : boton.szTexto;
}

QModelIndex ZCBotonesModel::AddBoton(int nComando, const QString& szTexto)
{
    const int fila = m_botones.size();
    beginInsertRows(QModelIndex(), fila, fila);
    m_botones.append({nComando, szTexto});
    endInsertRows();
    return index(fila, 0);
}

bool ZCBotonesModel::BorraBoton(const QModelIndex& indice)
{
    if (!indice.isValid())
        return false;
    beginRemoveRows(indice.parent(), indice.row(), indice.row());
    m_botones.removeAt(indice.row());
    endRemoveRows();
    return true;
}

QModelIndex ZCBotonesModel::MueveBoton(const QModelIndex& indice, int filas)
{
    const QModelIndex destino = indice.sibling(indice.row() + filas, indice.column());
    // With three buttons, moving row 0 by -1 or row 2 by 1 leads outside the list: the index is
    // invalid and the order stays as it was.
    if (!destino.isValid())
        return destino;
    emit layoutAboutToBeChanged();
    m_botones.swapItemsAt(indice.row(), destino.row());
    emit layoutChanged();
    return destino;
}

#include "moc_ZCBotonesModel.cpp"
