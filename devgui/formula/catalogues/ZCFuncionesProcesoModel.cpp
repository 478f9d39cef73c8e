/*
 * Supplies the functions of the solution that are offered to an origin, sorted by identifier; the
 * base class keeps the list.
 */
#include "devgui/formula/catalogues/ZCFuncionesProcesoModel.h"

#include "core/model/ZCMapObjeto.h"
#include "devgui/formula/catalogues/ObjetosOfrecidos.h"

QList<const ZCMapObjeto*> ZCFuncionesProcesoModel::Lee(const ZCMapObjeto* origen) const
{
    QList<const ZCMapObjeto*> funciones = ObjetosOfrecidos(origen, moFuncion);
    SortMapObjetosById(funciones);
    return funciones;
}

#include "moc_ZCFuncionesProcesoModel.cpp"
