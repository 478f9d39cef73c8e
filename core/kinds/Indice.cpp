#include "core/model/MapInfo.h"

#include <QtGlobal>

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesIndice[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de indice"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición para indexar"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Lista negra"), tdListaTextos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Número de claves"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Número de partes"), tdUInt16, moNinguno, teCalculada},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Longitud de la clave"), tdUInt16, moNinguno, teCalculada},
};

static constexpr EMITipoMapObjeto _aTiposSubObjIndice[] = {moParteIndice};

constexpr ZCMapInfo _MapinfoIndice = [] {
    ZCMapInfo i;
    i.kind = moIndice;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Índice");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Índices");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "INDICE");
    i.icono = "mo_indice";
    i.magic = 0x13A6;
    i.estilo = etSubObjeto | etCajaDeDatos | etOrdenFisico;
    i.PonPropiedades(_aMapPropiedadesIndice);
    i.PonSubobjetos(_aTiposSubObjIndice);
    return i;
}();
