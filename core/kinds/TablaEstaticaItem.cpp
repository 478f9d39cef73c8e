/*
 * Describes the kind moTablaEstaticaItem as constant data, with one property, a reference to a
 * drawing, whose choices GetItemsPropiedadTablaEstaticaItem lists.
 */
#include "core/kinds/TablaEstaticaItem.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesTablaEstaticaItem[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Dibujo"), tdReferencia, moDibujo},
};

constexpr ZCMapInfo _MapinfoTablaEstaticaItem = [] {
    ZCMapInfo i;
    i.kind = moTablaEstaticaItem;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Ítem tabla estática");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Ítems tabla estática");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "1");
    i.icono = "mo_generico";
    i.magic = 0x13D3;
    i.estilo = etSubObjeto | etCajaDeDatos | etIdentificadorDisabled | etOrdenFisico | etOcultarEnPropertyTree;
    // The count comes from the enum in the header, so a new property goes in both places, at the
    // same position.
    i.PonPropiedades<TablaEstaticaItem_NumeroPropiedades>(_aMapPropiedadesTablaEstaticaItem);
    i.GetItems = GetItemsPropiedadTablaEstaticaItem;
    return i;
}();
