/*
 * Builds the tree-menu kind as a compile-time constant with a single stored yes/no property; it
 * sets no hook functions, so those fields keep the defaults of ZCMapInfo.
 */
#include "core/kinds/MenuArbol.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesMenuArbol[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ver imágenes"), tdBool},
};

constexpr ZCMapInfo _MapinfoMenuArbol = [] {
    ZCMapInfo i;
    i.kind = moMenuArbol;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú arbolado");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Menús arbolados");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "MENUARBOL");
    i.icono = "mo_menuarbol";
    i.magic = 0x0FD7;
    i.estilo = etMainObjeto | etCajaDeObjetos | etImpedirAltaManual;
    // The header's count, here 1, and the table have to grow together.
    i.PonPropiedades<MenuArbol_NumeroPropiedades>(_aMapPropiedadesMenuArbol);
    return i;
}();
