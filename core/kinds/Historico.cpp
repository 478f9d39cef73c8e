/*
 * Describes the plural link kind to the object model as a compile-time ZCMapInfo: texts, icon,
 * style, three properties and the hooks declared in Historico.h. The linked table is a full
 * reference, while the index is an identifier that means something only inside that table, so
 * hooks supply its table, its choices and its object.
 */
#include "core/kinds/Historico.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesHistorico[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla enlazada"), tdReferencia, moTabla},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Índice"), tdIdentificador, moIndice},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Heredado"), tdBool},
};

constexpr ZCMapInfo _MapinfoHistorico = [] {
    ZCMapInfo i;
    i.kind = moHistorico;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Enlace plural");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Enlaces plurales");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "HISTORICO");
    i.icono = "mo_historico";
    i.magic = 0x13AB;
    i.estilo = etSubObjeto | etCajaDeDatos | etAuto;
    // The count comes from the enum in Historico.h, so a new property needs a row in the table and
    // an entry in the enum at the same position.
    i.PonPropiedades<Historico_NumeroPropiedades>(_aMapPropiedadesHistorico);
    i.PostSet = PostSetPropiedadHistorico;
    i.GetTabla = GetTablaPropiedadHistorico;
    i.GetItems = GetItemsPropiedadHistorico;
    i.GetObjeto = GetObjetoPropiedadHistorico;
    return i;
}();
