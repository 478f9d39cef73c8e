/*
 * Describes the schema item kind: its type names, its stored properties and the hooks that the
 * object model calls for it. One row layout serves texts, pictures, tables, processes and images
 * alike, and the IsVisible hook decides which rows apply to the type at hand.
 */
#include "core/kinds/EsquemaItem.h"

// The place of a name is the value of EMITipoEsquemaItem: esqTexto is 0 and gives "Texto",
// esqImagenSvg is 4 and gives "Imagen Svg". A new type goes at the end of both lists, or stored
// items change their type.
static constexpr const char* nombresEsquemaItemTipos[] = {
    QT_TRANSLATE_NOOP("MapEsquemaItemTipos", "Texto"),      QT_TRANSLATE_NOOP("MapEsquemaItemTipos", "Dibujo"),
    QT_TRANSLATE_NOOP("MapEsquemaItemTipos", "Tabla"),      QT_TRANSLATE_NOOP("MapEsquemaItemTipos", "Proceso"),
    QT_TRANSLATE_NOOP("MapEsquemaItemTipos", "Imagen Svg"),
};
// The context must equal the one in the marks above, since Qt finds a translation by context and
// source text.
constexpr ZCNombresEnum _apszMOEsquemaItemTipos("MapEsquemaItemTipos", nombresEsquemaItemTipos);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesEsquemaItem[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo"), tdInt8, moNinguno, teLista, &_apszMOEsquemaItemTipos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición X"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición Y"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición Z"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla"), tdReferencia, moTabla},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Dibujo"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Proceso"), tdReferencia, moProceso},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ancho"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alto"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fuente"), tdFont},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de fuente"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de fondo"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de línea"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Grosor de línea"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Estilos"), tdUInt32},
};

constexpr ZCMapInfo _MapinfoEsquemaItem = [] {
    ZCMapInfo i;
    i.kind = moEsquemaItem;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Ítem esquema");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Ítems esquema");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "ITEMESQUEMA");
    i.icono = "mo_generico";
    i.magic = 0x23AD;
    i.estilo = etSubObjeto | etCajaDeDatos | etCajaDeObjetos | etOrdenFisico;
    // Sixteen rows, from EsquemaItem_Tipo at 0 to EsquemaItem_Estilos at 15.
    i.PonPropiedades<EsquemaItem_NumeroPropiedades>(_aMapPropiedadesEsquemaItem);
    i.OnInit = OnInitEsquemaItem;
    i.IsVisible = IsVisiblePropiedadEsquemaItem;
    i.GetItems = GetItemsPropiedadEsquemaItem;
    return i;
}();
