/*
 * Describes the complex index kind to the object model, with its properties, its parts as
 * subobjects and the hooks that apply its rules. The properties are those of a plain index, with
 * the search table put before them and the resolution formula after them, so the same property has
 * a different number in each kind. Code for one kind must not use the property enum of the other.
 */
#include "core/kinds/IndiceComplejo.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesIndiceComplejo[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla para busquedas"), tdReferencia, moTabla},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de índice"), tdInt8, moNinguno, teLista, &_apszMOIndiceTipos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición para indexar"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Lista negra"), tdListaTextos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Número de claves"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Número de partes"), tdUInt16, moNinguno, teCalculada},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Longitud de la clave"), tdUInt16, moNinguno, teCalculada},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Resolución dir"), tdFormula, moNinguno, teCampo},
};

// Its parts are of a different kind from those of a plain index, so the accessors of one do not
// find the parts of the other.
static constexpr EMITipoMapObjeto _aTiposSubObjIndiceComplejo[] = {moParteIndiceComplejo};

static constexpr ZCVersionAnterior versionesIndiceComplejo[] = {{5}};

constexpr ZCMapInfo _MapinfoIndiceComplejo = [] {
    ZCMapInfo i;
    i.kind = moIndiceComplejo;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Índice complejo");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Índices complejos");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "INDICECO");
    i.icono = "mo_indicecomplejo";
    i.magic = 0x13BA;
    // The primary table is not among the properties above: GetTablaPrimariaIndiceComplejo reads it
    // from the ZCMapObjDeTabla base.
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeDatos;
    i.PonPropiedades<IndiceComplejo_NumeroPropiedades>(_aMapPropiedadesIndiceComplejo);
    i.PonSubobjetos(_aTiposSubObjIndiceComplejo);
    i.OnInit = OnInitIndiceComplejo;
    i.IsEnable = IsEnablePropiedadIndiceComplejo;
    i.IsVisible = IsVisiblePropiedadIndiceComplejo;
    // This hook sees a value before it is stored, and both corrects the number of keys and checks
    // the resolution formula.
    i.PreSet = PreSetPropiedadIndiceComplejo;
    i.GetTabla = GetTablaPropiedadIndiceComplejo;
    i.GetItems = GetItemsPropiedadIndiceComplejo;
    i.AutoCalcula = AutoCalculaPropiedadIndiceComplejo;
    i.GetErrores = GetErroresIndiceComplejo;
    i.PonVersiones(versionesIndiceComplejo);
    return i;
}();
