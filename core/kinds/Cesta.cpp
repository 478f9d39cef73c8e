/*
 * Describes the Cesta kind, whose single property is a reference to the grid, as a compile-time
 * record. It borrows its destination rule from Lista but sets no origin, visibility, post-set or
 * error handler.
 */
#include "core/kinds/Cesta.h"
#include "core/model/ZCMapObjDeTabla.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesCesta[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Rejilla"), tdReferencia, moRejilla},
};

constexpr ZCMapInfo _MapinfoCesta = [] {
    ZCMapInfo i;
    i.kind = moCesta;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Cesta");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Cestas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "CESTA");
    i.icono = "mo_cesta";
    i.magic = 0x0FBE;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etDisparable;
    // The enum count in the header and the number of rows are both 1 and have to grow together.
    i.PonPropiedades<Cesta_NumeroPropiedades>(_aMapPropiedadesCesta);
    i.GetItems = GetItemsPropiedadCesta;
    i.GetDestino = GetDestinoLista;
    return i;
}();
