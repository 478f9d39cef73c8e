/*
 * Describes the multipanel kind at compile time. Its two modes decide where the panels get their
 * content: a process in normal mode, or a field that splits the list in the other. The hooks for
 * initial values, visibility, field table and choices are its own and handle the few properties
 * that differ, while origin and destination are taken straight from the list functions.
 */
#include "core/kinds/Multipanel.h"
#include "core/model/ZCMapObjDeTabla.h"

// Position is the stored value: 0 is mpaNormal, "Normal", and 1 is mpaMultipartir, "Multipartir".
// A new mode goes at the end, or stored objects would change their mode.
static constexpr const char* nombresMultipanelModos[] = {
    QT_TRANSLATE_NOOP("MapMultipanelModos", "Normal"),
    QT_TRANSLATE_NOOP("MapMultipanelModos", "Multipartir"),
};
// The first argument repeats the translation context of the marked texts above; the two have to
// stay equal for a translation to be found.
constexpr ZCNombresEnum _apszMOMultipanelModos("MapMultipanelModos", nombresMultipanelModos);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesMultipanel[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo"), tdInt8, moNinguno, teLista, &_apszMOMultipanelModos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Proceso"), tdReferencia, moProceso},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo"), tdFormula, moNinguno, teCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Columnas"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alto del ítem"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de fondo"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Imagen de fondo"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Estilos"), tdUInt32},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Zoom inicial"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Toolbar"), tdReferencia, moToolbar},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición de la toolbar"), tdInt8, moNinguno, teLista, &_apszMOGenericPosiciones},
};

static constexpr EMITipoMapObjeto _aTiposSubObjMultipanel[] = {moEventoConnect, moEventoSlot, moVariable};

constexpr ZCMapInfo _MapinfoMultipanel = [] {
    ZCMapInfo i;
    i.kind = moMultipanel;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Multipanel");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Multipaneles");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "MULTIPANEL");
    i.icono = "mo_multipanel";
    i.magic = 0xCC6F;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etImpedirAltaManual | etDisparable | etAparcable;
    i.estiloMask = eoPrivado | eoVentana;
    // Row and enum index must agree: Alto del ítem is row 5, as is Multipanel_AltoItem.
    i.PonPropiedades<Multipanel_NumeroPropiedades>(_aMapPropiedadesMultipanel);
    i.PonSubobjetos(_aTiposSubObjMultipanel);
    // Gives a new object its colour, height and zoom.
    i.OnInit = OnInitMultipanel;
    i.IsVisible = IsVisiblePropiedadMultipanel;
    // Only the Campo formula gets its table here.
    i.GetTabla = GetTablaPropiedadMultipanel;
    i.GetItems = GetItemsPropiedadMultipanel;
    i.GetOrigen = GetOrigenLista;
    i.GetDestino = GetDestinoLista;
    return i;
}();
