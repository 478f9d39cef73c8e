/*
 * Describes the kind that opens a form over a filtered list: two properties, a form and a filter
 * formula, together with its names and the functions that answer for it.
 */
#include "core/kinds/Lupa.h"
#include "core/kinds/Comun.h"
#include "core/model/ZCMapObjDeTabla.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesLupa[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario"), tdReferencia, moFormulario},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formula filtro"), tdFormula},
};

constexpr ZCMapInfo _MapinfoLupa = [] {
    ZCMapInfo i;
    i.kind = moLupa;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Lupa");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Lupas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "LUPA");
    i.icono = "mo_lupa";
    i.magic = 0x0BFE;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etDisparable;
    i.PonPropiedades<Lupa_NumeroPropiedades>(_aMapPropiedadesLupa);
    // Two rows for a count of 2, in the order of the enum in Lupa.h; the accessors there find
    // their values by that position.
    i.GetTabla = GetTablaDeFormulas;
    i.GetItems = GetItemsPropiedadLupa;
    i.GetOrigen = GetOrigenLista;
    i.GetDestino = GetDestinoLista;
    i.GetErrores = GetErroresLupa;
    return i;
}();
