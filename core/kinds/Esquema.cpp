/*
 * Describes the schema kind to the generic object model: the stored properties, the kinds it may
 * hold and the hooks that give it behaviour. The ZCMapInfo is built by a constexpr lambda, so it
 * is complete before any code runs.
 */
#include "core/kinds/Esquema.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesEsquema[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ancho"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alto"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de fondo"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Imagen de fondo"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Estilos"), tdUInt32},
};

// Schema items are the one kind of subobject a schema declares.
static constexpr EMITipoMapObjeto _aTiposSubObjEsquema[] = {moEsquemaItem};

constexpr ZCMapInfo _MapinfoEsquema = [] {
    ZCMapInfo i;
    i.kind = moEsquema;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Esquema");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Esquemas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "ESQUEMA");
    i.icono = "mo_esquema";
    i.magic = 0xC3D8;
    i.estilo = etMainObjeto | etCajaDeDatos | etCajaDeObjetos;
    // Six rows for the indices 0 to 5, with Esquema_NumeroPropiedades at 6.
    i.PonPropiedades<Esquema_NumeroPropiedades>(_aMapPropiedadesEsquema);
    i.PonSubobjetos(_aTiposSubObjEsquema);
    i.OnInit = OnInitEsquema;
    i.IsVisible = IsVisiblePropiedadEsquema;
    i.GetItems = GetItemsPropiedadEsquema;
    return i;
}();
