/*
 * Describes the logical printer kind to the object model: a main object with texts, icon and
 * style, but no properties, subobjects or hooks set here.
 */
#include "core/model/MapInfo.h"

#include <QtGlobal>

constexpr ZCMapInfo _MapinfoImpresoraLogica = [] {
    ZCMapInfo i;
    i.kind = moImpresoraLogica;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Impresora lógica");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Impresoras lógicas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "IMPRESORA");
    i.icono = "mo_impresora";
    i.magic = 0x0FAA;
    i.estilo = etMainObjeto | etCajaDeObjetos;
    return i;
}();
