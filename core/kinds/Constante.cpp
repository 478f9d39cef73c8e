/*
 * Describes the kind moConstante as a compile-time constant, with no properties of its own, no
 * sub-objects and no hooks set.
 */
#include "core/model/MapInfo.h"

#include <QtGlobal>

constexpr ZCMapInfo _MapinfoConstante = [] {
    ZCMapInfo i;
    i.kind = moConstante;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Constante");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Constantes");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "CONSTANTE");
    i.icono = "mo_constante";
    i.magic = 0x0FBA;
    i.estilo = etMainObjeto | etCajaDeDatos | etCajaDeObjetos;
    return i;
}();
