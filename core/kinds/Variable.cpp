#include "core/model/MapInfo.h"

#include <QtGlobal>

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesVariable[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Persistencia"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo"), tdInt8, moNinguno, teLista},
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
    i.PonPropiedades(_aMapPropiedadesVariable);
    return i;
}();
