/*
 * Describes the table kind to the object model: the names for its types and places of residence,
 * its properties, the kinds of objects it can hold, and the functions that react to it. Some
 * properties are chosen by people, while record length and the counts of fields and indexes are
 * marked as calculated. The name lists stand first because the property table points to them.
 */
#include "core/kinds/Tabla.h"

// No values are written beside the names, so a name is tied to its type by position alone; a new
// one has to keep the order of the enum.
static constexpr const char* nombresTablaTipos[] = {
    QT_TRANSLATE_NOOP("MapTablaTipos", "Maestro"),
    QT_TRANSLATE_NOOP("MapTablaTipos", "Histórico"),
    QT_TRANSLATE_NOOP("MapTablaTipos", "Sub-Maestro"),
    QT_TRANSLATE_NOOP("MapTablaTipos", "Maestro con clave arbolada"),
    QT_TRANSLATE_NOOP("MapTablaTipos", "Maestro de extensión"),
};
// The context repeats the one in the entries above, because Qt finds a translation by context and
// text together.
constexpr ZCNombresEnum _apszMOTablaTipos("MapTablaTipos", nombresTablaTipos);

static constexpr const char* nombresTablaResidencias[] = {
    QT_TRANSLATE_NOOP("MapTablaResidencias", "Disco"),
    QT_TRANSLATE_NOOP("MapTablaResidencias", "Memoria"),
};
// As with the types, position decides: "Disco" is 0 and "Memoria" is 1.
constexpr ZCNombresEnum _apszMOTablaResidencias("MapTablaResidencias", nombresTablaResidencias);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesTabla[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Nombre singular"), tdTextosIdiomas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo"), tdInt8, moNinguno, teLista, &_apszMOTablaTipos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla de datos padre"), tdReferencia, moTabla},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Reside en"), tdInt8, moNinguno, teLista, &_apszMOTablaResidencias},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Longitud del registro"), tdUInt32, moNinguno, teCalculada},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Número de campos"), tdUInt16, moNinguno, teCalculada},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Número de indices"), tdUInt16, moNinguno, teCalculada},
};

// Fields, indexes and the rest of these kinds live inside a table; a kind left out here is not
// declared as part of it.
static constexpr EMITipoMapObjeto _aTiposSubObjTabla[] = {moCampo,   moIndice,   moHistorico,    moActualizacion,
                                                          moTrigger, moVariable, moTraspasoCampo};

constexpr ZCMapInfo _MapinfoTabla = [] {
    ZCMapInfo i;
    i.kind = moTabla;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Tablas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "TABLA");
    i.icono = "mo_tabla";
    i.magic = 0x13EC;
    // A table is marked etCajaDeDatos, where the other kinds described here carry etCajaDeObjetos.
    i.estilo = etMainObjeto | etCajaDeDatos | etOrdenFisico;
    i.PonPropiedades<Tabla_NumeroPropiedades>(_aMapPropiedadesTabla);
    i.PonSubobjetos(_aTiposSubObjTabla);
    i.OnInit = OnInitTabla;
    i.IsEnable = IsEnablePropiedadTabla;
    i.PostSet = PostSetPropiedadTabla;
    i.GetItems = GetItemsPropiedadTabla;
    // Goes with the three properties marked teCalculada, whose values are derived and not typed
    // in.
    i.AutoCalcula = AutoCalculaPropiedadTabla;
    i.GetErrores = GetErroresTabla;
    return i;
}();
