#include "core/kinds/TitanBand.h"
#include "core/kinds/Comun.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesTitanBand[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ancho"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento horizontal texto"), tdInt8, moNinguno, teLista,
     &_apszMOGenericAlineacionesHorizontales},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento vertical texto"), tdInt8, moNinguno, teLista,
     &_apszMOGenericAlineacionesVerticales},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Título"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Banda madre"), tdIdentificador, moTitanBand},
};

constexpr ZCMapInfo _MapinfoTitanBand = [] {
    ZCMapInfo i;
    i.kind = moTitanBand;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Banda");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Bandas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "BANDA");
    i.icono = "mo_banda";
    i.magic = 0x31BA;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    i.PonPropiedades<TitanBand_NumeroPropiedades>(_aMapPropiedadesTitanBand);
    i.OnInit = OnInitTitanBand;
    i.IsVisible = IsVisiblePropiedadTitanBand;
    i.GetTabla = GetTablaDeFormulas;
    i.GetItems = GetItemsPropiedadTitanBand;
    i.PuedeFaltar = [](int propiedad, const ZCMapObjeto*) { return propiedad == TitanBand_BandaMadre; };
    i.GetObjeto = GetObjetoPropiedadTitanBand;
    return i;
}();
