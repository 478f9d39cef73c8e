/*
 * Describes the subindexer kind to the object model, with three properties: an index, a list of
 * formulas and a condition. The hooks set here supply the table, the choices and the object behind
 * a property, since the index belongs to a table that must be worked out from the holder.
 */
#include "core/kinds/Subindexador.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesSubindexador[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Índice"), tdIdentificador, moIndice},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Resolución de partes del índice"), tdListaFormulas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición de activo"), tdFormula},
};

constexpr ZCMapInfo _MapinfoSubindexador = [] {
    ZCMapInfo i;
    i.kind = moSubindexador;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Subindexador");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Subindexadores");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "SUBINDEXADOR");
    i.icono = "mo_subindexador";
    i.magic = 0x1F24;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    // Table and enum are tied by position alone, so they have to grow together.
    i.PonPropiedades<Subindexador_NumeroPropiedades>(_aMapPropiedadesSubindexador);
    i.GetTabla = GetTablaPropiedadSubindexador;
    i.GetItems = GetItemsPropiedadSubindexador;
    i.GetObjeto = GetObjetoPropiedadSubindexador;
    return i;
}();
