#include "clientgui/forms/widgets/ZComboBox.h"

#include <QWheelEvent>

int ZComboBox::Busca(const QVariant& data, int flags) const
{
    const QModelIndexList halladas =
        model()->match(model()->index(0, modelColumn()), Qt::UserRole, data, -1, Qt::MatchFlags(flags));
    for (const QModelIndex& hallada : halladas) {
        if (hallada.data(Qt::UserRole).type() == data.type())
            return hallada.row();
    }
    return -1;
}

void ZComboBox::wheelEvent(QWheelEvent* event)
{
    if (hasFocus())
        QComboBox::wheelEvent(event);
    else
        event->ignore();
}

#include "moc_ZComboBox.cpp"
