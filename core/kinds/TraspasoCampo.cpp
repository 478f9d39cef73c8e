/*
 * Describes the kind that moves one field from an old table layout to a new one. The new field is
 * an identifier of a field object, while the old one is plain text, since it may no longer exist
 * in the table.
 */
#include "core/kinds/TraspasoCampo.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesTraspasoCampo[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo nuevo"), tdIdentificador, moCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo viejo"), tdTexto},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fórmula"), tdFormula},
};

constexpr ZCMapInfo _MapinfoTraspasoCampo = [] {
    ZCMapInfo i;
    i.kind = moTraspasoCampo;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Traspaso de campo");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Traspasos de campos");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "TRASPASOCAMPO");
    i.icono = "mo_traspasocampo";
    i.magic = 0x56CA;
    i.estilo = etSubObjeto | etCajaDeDatos | etOrdenFisico;
    i.PonPropiedades<TraspasoCampo_NumeroPropiedades>(_aMapPropiedadesTraspasoCampo);
    i.GetTabla = GetTablaPropiedadTraspasoCampo;
    i.GetItems = GetItemsPropiedadTraspasoCampo;
    i.GetErrores = GetErroresTraspasoCampo;
    // Resolves the new field from its identifier, which is looked up in the parent table.
    i.GetObjeto = GetObjetoPropiedadTraspasoCampo;
    return i;
}();
