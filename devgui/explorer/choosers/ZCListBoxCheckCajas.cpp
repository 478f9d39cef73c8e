/*
 * Lists boxes by name and version, with their site if they have one, and returns the ticked ones.
 */
#include "devgui/explorer/choosers/ZCListBoxCheckCajas.h"

#include "core/model/ZCMapCaja.h"
#include "core/protocol/ZCSitio.h"
#include "devgui/explorer/objects/FilaObjeto.h"

QListWidgetItem* ZCListBoxCheckCajas::AddCaja(ZCMapCaja* caja)
{
    QString texto;
    caja->GetNombreAndVersion(texto);
    if (caja->GetSitio())
        texto += QLatin1String(" : ") + caja->GetSitio()->GetNombreCompleto();
    // Starts unticked. The item carries the pointer that GetCajasSelect reads back from
    // Qt::UserRole.
    return addItem(GetIconoCaja(caja), texto, false, QVariant::fromValue(caja));
}

void ZCListBoxCheckCajas::GetCajasSelect(QList<ZCMapCaja*>& cajas) const
{
    for (int row = 0; row < count(); ++row)
        if (auto* caja = isChecked(row) ? item(row)->data(Qt::UserRole).value<ZCMapCaja*>() : nullptr)
            cajas.append(caja);
}

#include "moc_ZCListBoxCheckCajas.cpp"
