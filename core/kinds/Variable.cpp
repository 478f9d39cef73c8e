#include "core/kinds/Variable.h"

static constexpr const char* nombresVariablePersistencias[] = {
    QT_TRANSLATE_NOOP("MapVariablePersistencias", "Disco"),
    QT_TRANSLATE_NOOP("MapVariablePersistencias", "Memoria"),
};
constexpr ZCNombresEnum _apszMOVariablePersistencias("MapVariablePersistencias", nombresVariablePersistencias);

static constexpr const char* nombresVariableTipos[] = {
    QT_TRANSLATE_NOOP("MapVariableTipos", "Alfabético"), QT_TRANSLATE_NOOP("MapVariableTipos", "Numérico"),
    QT_TRANSLATE_NOOP("MapVariableTipos", "Fecha"),      QT_TRANSLATE_NOOP("MapVariableTipos", "Hora"),
    QT_TRANSLATE_NOOP("MapVariableTipos", "Tiempo"),     QT_TRANSLATE_NOOP("MapVariableTipos", "Booleano"),
};
static constexpr const char* iconosVariableTipos[] = {"mtv_alfabetico", "mtv_numerico", "mtv_fecha",
                                                      "mtv_hora",       "mtv_tiempo",   "mtv_booleano"};
constexpr ZCNombresEnum _apszMOVariableTipos("MapVariableTipos", nombresVariableTipos, iconosVariableTipos);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesVariable[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Persistencia"), tdInt8, moNinguno, teLista, &_apszMOVariablePersistencias},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo"), tdInt8, moNinguno, teLista, &_apszMOVariableTipos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Array"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Dimensiones"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Decimales"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Signo"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Mínimo"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Máximo"), tdDouble},
};

constexpr ZCMapInfo _MapinfoVariable = [] {
    ZCMapInfo i;
    i.kind = moVariable;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Variable");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Variables");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "VARIABLE");
    i.icono = "mo_variable";
    i.magic = 0x13C4;
    i.estilo = etMainObjeto | etSubObjeto | etCajaDeDatos;
    i.PonPropiedades<Variable_NumeroPropiedades>(_aMapPropiedadesVariable);
    i.OnInit = OnInitVariable;
    i.IsEnable = IsEnablePropiedadVariable;
    i.IsVisible = IsVisiblePropiedadVariable;
    i.PostSet = PostSetPropiedadVariable;
    return i;
}();
