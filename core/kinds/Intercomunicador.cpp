/*
 * Describes the intercom kind to the object model: its properties, the kind it may contain and the
 * rule functions that act on it. The description is built at compile time by a lambda called on
 * the spot, so it holds constants and function pointers but no logic. The rules receive a bare
 * property index, so the table here, the enum in the header and those functions must agree on
 * every position.
 */
#include "core/kinds/Intercomunicador.h"
#include "core/kinds/VariablesParametro.h"

// Indexed by EMITipoIntercomunicador: 0 is the server, 1 the client. comNinguno is -1 and has no
// entry, so its text is chosen elsewhere before this table is consulted.
static constexpr const char* nombresIntercomunicadorTipos[] = {
    QT_TRANSLATE_NOOP("MapIntercomunicadorTipos", "Servidor"),
    QT_TRANSLATE_NOOP("MapIntercomunicadorTipos", "Cliente"),
};
constexpr ZCNombresEnum _apszMOIntercomunicadorTipos("MapIntercomunicadorTipos", nombresIntercomunicadorTipos);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesIntercomunicador[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo"), tdTexto, moNinguno, teCalculada},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 1"), tdIdentificador, moVariable},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 2"), tdIdentificador, moVariable},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 3"), tdIdentificador, moVariable},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 4"), tdIdentificador, moVariable},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 5"), tdIdentificador, moVariable},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 6"), tdIdentificador, moVariable},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 7"), tdIdentificador, moVariable},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 8"), tdIdentificador, moVariable},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 9"), tdIdentificador, moVariable},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 10"), tdIdentificador, moVariable},
};

static constexpr EMITipoMapObjeto _aTiposSubObjIntercomunicador[] = {moInstruccion};

constexpr ZCMapInfo _MapinfoIntercomunicador = [] {
    ZCMapInfo i;
    i.kind = moIntercomunicador;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Intercomunicador");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Intercomunicadores");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "INTERCOM");
    i.icono = "mo_intercomunicador";
    i.magic = 0x0A81;
    i.estilo = etSubObjeto | etCajaDeObjetos | etIdentificadorDisabled | etImpedirAltaManual | etSubObjetoVIP;
    // The count comes from the enum: one type plus ten parameters, 11 rows. A new row needs an
    // enumerator at the same position.
    i.PonPropiedades<Intercomunicador_NumeroPropiedades>(_aMapPropiedadesIntercomunicador);
    i.PonSubobjetos(_aTiposSubObjIntercomunicador);
    i.IsVisible = IsVisiblePropiedadIntercomunicador;
    i.PostSet = PostSetPropiedadIntercomunicador;
    i.GetItems = GetItemsPropiedadIntercomunicador;
    // The type is a calculated property: its text is derived from the identifier.
    i.AutoCalcula = AutoCalculaPropiedadIntercomunicador;
    i.GetObjeto = GetObjetoPropiedadIntercomunicador;
    i.PuedeFaltar = EsUltimaVariableParametro;
    return i;
}();
