/*
 * Supplies the constants offered to an origin, private ones only in edit mode, and sorts them by
 * identifier.
 */
#include "devgui/formula/catalogues/ZCMapConstantesModel.h"

#include "core/model/ZCMapObjeto.h"
#include "devgui/formula/catalogues/ObjetosOfrecidos.h"

QList<const ZCMapObjeto*> ZCMapConstantesModel::Lee(const ZCMapObjeto* origen) const
{
    QList<const ZCMapObjeto*> constantes = ObjetosOfrecidos(origen, moConstante);
    SortMapObjetosById(constantes);
    return constantes;
}

#include "moc_ZCMapConstantesModel.cpp"
