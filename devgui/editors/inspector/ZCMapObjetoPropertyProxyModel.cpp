/*
 * Hides the property rows that the object shown calls not visible at present, asking it afresh
 * whenever the rows are filtered.
 */
#include "devgui/editors/inspector/ZCMapObjetoPropertyProxyModel.h"

#include "core/model/ZCMapObjeto.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyModel.h"

bool ZCMapObjetoPropertyProxyModel::filterAcceptsRow(int row, const QModelIndex& padre) const
{
    const auto* modelo = qobject_cast<const ZCMapObjetoPropertyModel*>(sourceModel());
    if (!modelo || !padre.isValid())
        return true;
    const QModelIndex index = modelo->index(row, 0, padre);
    // Folders, objects and common properties always stay; only properties of the kind can be
    // hidden.
    if (!modelo->esNodoPropiedad(index) || modelo->esPropiedadComun(index))
        return true;
    const ZCMapObjeto* objeto = modelo->GetMapObjeto(index);
    return objeto->IsVisiblePropiedad(modelo->GetPropiedadMapInfo(index));
}

#include "moc_ZCMapObjetoPropertyProxyModel.cpp"
