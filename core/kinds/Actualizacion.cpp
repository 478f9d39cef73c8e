/*
 * Describes the update object to the generic object model: its names, its two link properties, the
 * components it holds and the functions that apply its rules. The description is a constant built
 * at compile time, and the model reaches the rules through the function pointers set in it.
 */
#include "core/kinds/Actualizacion.h"

#include "core/kinds/SinEfecto.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesActualizacion[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo enlazado"), tdIdentificador, moCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo enlazado contrario"), tdIdentificador, moCampo},
};

static constexpr EMITipoMapObjeto _aTiposSubObjActualizacion[] = {moComponenteActualizacion};

constexpr ZCMapInfo _MapinfoActualizacion = [] {
    ZCMapInfo i;
    i.kind = moActualizacion;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Actualización");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Actualizaciones");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "ACTUALIZA");
    i.icono = "mo_actualizacion";
    i.magic = 0x13B0;
    i.estilo = etSubObjeto | etCajaDeDatos | etOrdenFisico;
    // The array must have one entry for each index of the enum in Actualizacion.h, in the same
    // order, so extend both together.
    i.PonPropiedades<Actualizacion_NumeroPropiedades>(_aMapPropiedadesActualizacion);
    i.PonSubobjetos(_aTiposSubObjActualizacion);
    i.IsVisible = IsVisiblePropiedadActualizacion;
    i.GetTabla = GetTablaPropiedadActualizacion;
    i.GetItems = GetItemsPropiedadActualizacion;
    i.GetObjeto = GetObjetoPropiedadActualizacion;
    i.GetErrores = GetErroresActualizacion;
    return i;
}();
