/*
 * Describes the search as one constant: three properties, the components and variables it can
 * hold, and its hooks. Its destination is that of a list, and its own rules decide visibility,
 * choices and errors.
 */
#include "core/kinds/Busqueda.h"
#include "core/kinds/Comun.h"
#include "core/model/ZCMapObjDeTabla.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesBusqueda[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario"), tdReferencia, moFormulario},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Invertir lista"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fórmula filtro"), tdFormula},
};

// The components do the finding; without one, GetErroresBusqueda reports an error.
static constexpr EMITipoMapObjeto _aTiposSubObjBusqueda[] = {moComponenteBusqueda, moVariable};

constexpr ZCMapInfo _MapinfoBusqueda = [] {
    ZCMapInfo i;
    i.kind = moBusqueda;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Búsqueda");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Busquedas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "BUSQUEDA");
    i.icono = "mo_busqueda";
    i.magic = 0x13D8;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeDatos | etCajaDeObjetos | etDisparable;
    i.PonPropiedades<Busqueda_NumeroPropiedades>(_aMapPropiedadesBusqueda);
    i.PonSubobjetos(_aTiposSubObjBusqueda);
    i.IsVisible = IsVisiblePropiedadBusqueda;
    // Lets the filter formula find the table it is about through the shared function for formulas.
    i.GetTabla = GetTablaDeFormulas;
    i.GetItems = GetItemsPropiedadBusqueda;
    i.GetDestino = GetDestinoLista;
    i.GetErrores = GetErroresBusqueda;
    return i;
}();
