/*
 * Describes the locator kind to the object model in a constant record: its property table, the
 * kinds it may contain, its names and the functions that answer for it. The rules for visibility,
 * choices and errors are hooked in by address from Localizador_reglas.cpp.
 */
#include "core/kinds/Localizador.h"
#include "core/model/ZCMapObjDeTabla.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesLocalizador[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Rejilla"), tdReferencia, moRejilla},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Todos los índices"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Memorizar último índice"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Botón para altas"), tdBool},
};

static constexpr EMITipoMapObjeto _aTiposSubObjLocalizador[] = {moIndiceLocalizador, moVariable};

constexpr ZCMapInfo _MapinfoLocalizador = [] {
    ZCMapInfo i;
    i.kind = moLocalizador;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Localizador");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Localizadores");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "LOCALIZADOR");
    i.icono = "mo_localizador";
    i.magic = 0x0FC8;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etDisparable;
    // The count is the last value of the enum in Localizador.h, here 4 for four rows. A new
    // property needs a row and an enum value at the same position.
    i.PonPropiedades<Localizador_NumeroPropiedades>(_aMapPropiedadesLocalizador);
    i.PonSubobjetos(_aTiposSubObjLocalizador);
    i.IsVisible = IsVisiblePropiedadLocalizador;
    i.GetItems = GetItemsPropiedadLocalizador;
    i.GetDestino = GetDestinoFicha;
    i.GetErrores = GetErroresLocalizador;
    return i;
}();
