#include "basegui/editors/ZCListBoxCheck.h"

QListWidgetItem* ZCListBoxCheck::addItem(const QIcon& icono, const QString& szTexto, bool bMarcado,
                                         const QVariant& valor)
{
    auto* pItem = new QListWidgetItem(icono, szTexto, this);
    pItem->setFlags(Qt::ItemIsEnabled | Qt::ItemIsSelectable | Qt::ItemIsUserCheckable);
    pItem->setCheckState(bMarcado ? Qt::Checked : Qt::Unchecked);
    pItem->setData(Qt::UserRole, valor);
    return pItem;
}

bool ZCListBoxCheck::isChecked(int nRow) const
{
    const QListWidgetItem* pItem = item(nRow);
    return pItem && pItem->checkState() == Qt::Checked;
}
