/*
 * Describes the auxiliary model as one constant: five properties, the user roles it can hold, and
 * the hooks for visibility, table and choices. The names of the loading modes are defined here as
 * well, and the rules and the descriptions in AuxModel.h take their texts from them.
 */
#include "core/kinds/AuxModel.h"

// The position is the value of EMIModoSincroAuxModel, from sincManual at 0 to sincPorItem at 3. A
// mode put in the middle of one has to go in the middle of the other.
static constexpr const char* nombresAuxModelModosSincro[] = {
    QT_TRANSLATE_NOOP("MapAuxModel", "Manual"),
    QT_TRANSLATE_NOOP("MapAuxModel", "Al inicio"),
    QT_TRANSLATE_NOOP("MapAuxModel", "Al cambiar el seleccionado del modelo principal"),
    QT_TRANSLATE_NOOP("MapAuxModel", "LISTA: Un modelo por cada ítem del modelo principal"),
};
constexpr ZCNombresEnum _apszMOAuxModelModosSincro("MapAuxModel", nombresAuxModelModosSincro);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesAuxModel[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Nombre en QML"), tdTexto},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo de sincronización"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Proceso cargador lista"), tdReferencia, moProceso},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Url imagen"), tdFormula},
};

static constexpr EMITipoMapObjeto _aTiposSubObjAuxModel[] = {moUserRole};

constexpr ZCMapInfo _MapinfoAuxModel = [] {
    ZCMapInfo i;
    i.kind = moAuxModel;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "AuxModel");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "AuxModels");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "AUXMODEL");
    i.icono = "mo_generico";
    i.magic = 0xA0DE;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    i.PonPropiedades<AuxModel_NumeroPropiedades>(_aMapPropiedadesAuxModel);
    i.PonSubobjetos(_aTiposSubObjAuxModel);
    // The mode has no names in its table entry because its choices depend on the main object;
    // GetItemsPropiedadAuxModel supplies them.
    i.IsVisible = IsVisiblePropiedadAuxModel;
    i.GetTabla = GetTablaPropiedadAuxModel;
    i.GetItems = GetItemsPropiedadAuxModel;
    return i;
}();
