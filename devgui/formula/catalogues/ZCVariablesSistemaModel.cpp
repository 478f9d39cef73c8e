/*
 * Lists the system variables of ZCCalculador as childless rows under the root. Only their numbers
 * matter here: data() asks ZCCalculador for the texts by row each time.
 */
#include "devgui/formula/catalogues/ZCVariablesSistemaModel.h"

#include "core/formula/ZCCalculador.h"

ZCVariablesSistemaModel::ZCVariablesSistemaModel(QObject* parent) : ZCTreeModel(parent)
{
    m_titulosColumnas.append(tr("Variable"));
    m_titulosColumnas.append(tr("Descripción"));
}

void ZCVariablesSistemaModel::CargarNodo(ZCTreeItem* nodo) const
{
    // Numbering ends at the first empty identifier. Rows must be added in this order, since data()
    // takes the row for the number.
    if (nodo == m_raizArbol)
        for (int n = 0; !ZCCalculador::GetIDVariableSistema(n).isEmpty(); ++n)
            nodo->AddChild(reinterpret_cast<void*>(quintptr(n)), 0)->SetCargado(true);
}

QVariant ZCVariablesSistemaModel::data(const QModelIndex& indice, int role) const
{
    if (!indice.isValid())
        return {};
    switch (role) {
    case Qt::DisplayRole:
        return indice.column() ? ZCCalculador::GetDescripcionVariableSistema(indice.row())
                               : ZCCalculador::GetIDVariableSistema(indice.row());
    case Qt::EditRole: return indice.row();
    case Qt::TextAlignmentRole: return int(Qt::AlignLeft | Qt::AlignVCenter);
    default: return {};
    }
}

#include "moc_ZCVariablesSistemaModel.cpp"
