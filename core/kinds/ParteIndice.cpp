#include "core/model/MapInfo.h"

#include <QtGlobal>

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesParteIndice[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo"), tdIdentificador, moCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fórmula"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Longitud"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Longitud"), tdUInt16, moNinguno, teCalculada},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Conversión"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Decimales"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Signo"), tdBool},
};

constexpr ZCMapInfo _MapinfoParteIndice = [] {
    ZCMapInfo i;
    i.kind = moParteIndice;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Parte índice");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Partes índice");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "1");
    i.icono = "mo_parteindice";
    i.magic = 0x13AD;
    i.estilo = etSubObjeto | etCajaDeDatos | etOrdenFisico;
    i.PonPropiedades(_aMapPropiedadesParteIndice);
    return i;
}();
