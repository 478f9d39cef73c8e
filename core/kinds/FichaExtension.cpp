/*
 * Describes to the model the extension of a record: its texts, its seven properties and the
 * functions that answer for them. The names of the modes and of the permission bits are kept in
 * tables that the properties point to, so editors and rules share the same texts.
 */
#include "core/kinds/FichaExtension.h"

// The position is the value of EMIFichaExtensionModes: 0 for the pointer field, 1 for the process.
static constexpr const char* nombresFichaExtensionModes[] = {
    QT_TRANSLATE_NOOP("MapFichaExtensionModes", "Campo puntero"),
    QT_TRANSLATE_NOOP("MapFichaExtensionModes", "Proceso"),
};
constexpr ZCNombresEnum _apszMOFichaExtensionModes("MapFichaExtensionModes", nombresFichaExtensionModes);

// Text i belongs to bit 1 << i of EMIFichaExtensionOpFlags, so the fourth, at 3, goes with
// extModificacion, which is 8. A change of order here would put the wrong name on a stored
// permission.
static constexpr const char* nombresFichaExtensionOpFlags[] = {
    QT_TRANSLATE_NOOP("MapFichaExtensionOpFlags", "Previo a la operación principal"),
    QT_TRANSLATE_NOOP("MapFichaExtensionOpFlags", "Alta ficha extensión permitida"),
    QT_TRANSLATE_NOOP("MapFichaExtensionOpFlags", "Baja ficha extensión permitida"),
    QT_TRANSLATE_NOOP("MapFichaExtensionOpFlags", "Modificación ficha extensión permitida"),
};
constexpr ZCNombresEnum _apszMOFichaExtensionOpFlags("MapFichaExtensionOpFlags", nombresFichaExtensionOpFlags);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesFichaExtension[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo"), tdInt8, moNinguno, teLista, &_apszMOFichaExtensionModes},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo Puntero"), tdIdentificador, moCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Proceso"), tdReferencia, moProceso},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla"), tdReferencia, moTabla, teCalculada},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alta ficha principal"), tdUInt8, moNinguno, teBits},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Baja ficha principal"), tdUInt8, moNinguno, teBits},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modificación ficha principal"), tdUInt8, moNinguno, teBits},
};

constexpr ZCMapInfo _MapinfoFichaExtension = [] {
    ZCMapInfo i;
    i.kind = moFichaExtension;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Extensión de ficha");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Extensiones de fichas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "FIEXT");
    i.icono = "mo_fichaextension";
    i.magic = 0xF1EA;
    i.estilo = etSubObjeto | etCajaDeDatos;
    // The table must have its rows in the order of the enum in the header, since the rules address
    // properties by index.
    i.PonPropiedades<FichaExtension_NumeroPropiedades>(_aMapPropiedadesFichaExtension);
    i.IsVisible = IsVisiblePropiedadFichaExtension;
    i.GetItems = GetItemsPropiedadFichaExtension;
    // Fills in the table, the one property marked teCalculada; it is derived from the mode and
    // from the field or process.
    i.AutoCalcula = AutoCalculaPropiedadFichaExtension;
    i.GetObjeto = GetObjetoPropiedadFichaExtension;
    return i;
}();
