/*
 * Describes to the object model the component that changes one field in an update. It holds the
 * names of the two modes, the table of four properties and the map info that joins them to the
 * callbacks with the rules.
 */
#include "core/kinds/ComponenteActualizacion.h"

// In the order of EMIModoComponenteActualizacion: 0 is «Acumular» and 1 is «Valor absoluto».
static constexpr const char* nombresCompActModos[] = {
    QT_TRANSLATE_NOOP("MapCompActModos", "Acumular"),
    QT_TRANSLATE_NOOP("MapCompActModos", "Valor absoluto"),
};
constexpr ZCNombresEnum _apszMOCompActModos("MapCompActModos", nombresCompActModos);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesComponenteActualizacion[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición para modificar"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo"), tdIdentificador, moCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fórmula"), tdFormula},
};

constexpr ZCMapInfo _MapinfoComponenteActualizacion = [] {
    ZCMapInfo i;
    i.kind = moComponenteActualizacion;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Componente actualización");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Componentes actualización");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "COMPACT");
    i.icono = "mo_generico";
    i.magic = 0x13B5;
    i.estilo = etSubObjeto | etCajaDeDatos | etOrdenFisico;
    i.PonPropiedades<ComponenteActualizacion_NumeroPropiedades>(_aMapPropiedadesComponenteActualizacion);
    i.PostSet = PostSetPropiedadComponenteActualizacion;
    i.GetTabla = GetTablaPropiedadComponenteActualizacion;
    // The row of the mode says teLista but names no list, because the choices depend on the field;
    // this callback adds them.
    i.GetItems = GetItemsPropiedadComponenteActualizacion;
    i.GetObjeto = GetObjetoPropiedadComponenteActualizacion;
    i.GetErrores = GetErroresComponenteActualizacion;
    return i;
}();
