/*
 * Finds a combo box entry by its value, and takes a match only when the stored type is the same as
 * well.
 */
#include "clientgui/forms/widgets/ZComboBox.h"

int ZComboBox::Busca(const QVariant& data, int flags) const
{
    // -1 asks for all matches, since the first one may hold the other type.
    const QModelIndexList halladas =
        model()->match(model()->index(0, modelColumn()), Qt::UserRole, data, -1, Qt::MatchFlags(flags));
    for (const QModelIndex& hallada : halladas) {
        if (hallada.data(Qt::UserRole).type() == data.type())
            return hallada.row();
    }
    return -1;
}

#include "moc_ZComboBox.cpp"
