#include "devgui/wizards/instances/ZCInstanciasSelectModelQml.h"

QVariant ZCInstanciasSelectModelQml::data(const QModelIndex& index, int role) const
{
    if (role == Qt::DecorationRole && index.column() == 0 && GetInstancia(index))
        return QStringLiteral("image://instance/%1").arg(index.row());
    return ZCInstanciasSelectModel::data(index, role);
}
