/*
 * Describes a drop as constant data: a sub-object with two references, one to a table and one to a
 * process, whose candidates come from GetItemsPropiedadDrop.
 */
#include "core/kinds/Drop.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesDrop[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla origen"), tdReferencia, moTabla},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Proceso"), tdReferencia, moProceso},
};

constexpr ZCMapInfo _MapinfoDrop = [] {
    ZCMapInfo i;
    i.kind = moDrop;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Drop");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Drops");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "DROP");
    i.icono = "mo_drop";
    i.magic = 0x0EAE;
    // Unlike a dock, a drop does not carry etOrdenFisico.
    i.estilo = etSubObjeto | etCajaDeObjetos;
    i.PonPropiedades<Drop_NumeroPropiedades>(_aMapPropiedadesDrop);
    i.GetItems = GetItemsPropiedadDrop;
    return i;
}();
