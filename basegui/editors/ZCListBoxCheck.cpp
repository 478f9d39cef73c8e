/*
 * Adds entries with a tick and a value to a list widget, and reads the ticks back by row.
 */
#include "basegui/editors/ZCListBoxCheck.h"

QListWidgetItem* ZCListBoxCheck::addItem(const QIcon& icono, const QString& texto, bool marcado, const QVariant& valor)
{
    // Given the list as parent, the item is appended at once and owned by it.
    auto* item = new QListWidgetItem(icono, texto, this);
    item->setFlags(Qt::ItemIsEnabled | Qt::ItemIsSelectable | Qt::ItemIsUserCheckable);
    item->setCheckState(marcado ? Qt::Checked : Qt::Unchecked);
    item->setData(Qt::UserRole, valor);
    return item;
}

bool ZCListBoxCheck::isChecked(int row) const
{
    // item() gives null for a row out of range, which counts as not ticked.
    const QListWidgetItem* suyo = item(row);
    return suyo && suyo->checkState() == Qt::Checked;
}
