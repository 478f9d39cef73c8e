/*
 * Describes the kind that turns one record into a record of another table. Its properties name the
 * target table, a form and the formulas of the target fields, and the hooks supply the choices,
 * the tables and the two ends of the transfer.
 */
#include "core/kinds/TuboFicha.h"
#include "core/model/ZCMapObjDeTabla.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesTuboFicha[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla destino"), tdReferencia, moTabla},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario confirmación de alta "), tdReferencia, moFormulario},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Resolución de campos en destino"), tdListaCampoFormula},
};

static constexpr EMITipoMapObjeto _aTiposSubObjTuboFicha[] = {moVariable};

constexpr ZCMapInfo _MapinfoTuboFicha = [] {
    ZCMapInfo i;
    i.kind = moTuboFicha;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Tubo de ficha");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Tubos de ficha");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "TUBOFICH");
    i.icono = "mo_tuboficha";
    i.magic = 0x178E;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeDatos | etCajaDeObjetos | etDisparable;
    i.PonPropiedades<TuboFicha_NumeroPropiedades>(_aMapPropiedadesTuboFicha);
    i.PonSubobjetos(_aTiposSubObjTuboFicha);
    i.IsVisible = IsVisiblePropiedadTuboFicha;
    i.GetTabla = GetTablaPropiedadTuboFicha;
    i.GetItems = GetItemsPropiedadTuboFicha;
    i.GetOrigen = GetOrigenFicha;
    // The origin uses a shared rule, but the target depends on a property of this kind and needs
    // its own.
    i.GetDestino = GetDestinoTuboFicha;
    // Lets objects stored with the earlier formula list be read.
    i.PonVersiones(versionesTuboFicha);
    return i;
}();
