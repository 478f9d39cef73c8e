/*
 * Describes the insertion kind as a constant table: its names, its five properties, its earlier
 * layout and the rule functions that the object calls back. The property table has to stay in step
 * with the index enum of the header, since values are read by that index.
 */
#include "core/kinds/InsertarEn.h"

static constexpr const char* nombresInsertarEnFlagsTablasExt[] = {
    QT_TRANSLATE_NOOP("MapFichaExtensionOpFlags", "Botón alta tabla extensión"),
    QT_TRANSLATE_NOOP("MapFichaExtensionOpFlags", "Botón baja tabla extensión"),
};
// The position of a name is its flag number, and the stored bit is 1 shifted by it: 0 gives 1, 1
// gives 2.
constexpr ZCNombresEnum _apszMOInsertarEnFlagsTablasExt("MapFichaExtensionOpFlags", nombresInsertarEnFlagsTablasExt);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesInsertarEn[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Punto de inserción"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición de visible"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tablas de extensión"), tdUInt8, moNinguno, teBits},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono botón alta"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono botón baja"), tdReferencia, moDibujo},
};

// One earlier layout, which had just the first two properties.
static constexpr ZCVersionAnterior versionesInsertarEn[] = {{2}};

constexpr ZCMapInfo _MapinfoInsertarEn = [] {
    ZCMapInfo i;
    i.kind = moInsertarEn;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Inserción");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Inserciones");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "INSERT");
    i.icono = "mo_generico";
    i.magic = 0x1F23;
    i.estilo = etSubObjeto | etCajaDeObjetos;
    i.PonPropiedades<InsertarEn_NumeroPropiedades>(_aMapPropiedadesInsertarEn);
    i.IsVisible = IsVisiblePropiedadInsertarEn;
    i.GetTabla = GetTablaPropiedadInsertarEn;
    i.GetItems = GetItemsPropiedadInsertarEn;
    i.GetErrores = GetErroresInsertarEn;
    i.PonVersiones(versionesInsertarEn);
    return i;
}();
