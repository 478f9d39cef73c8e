/*
 * Describes the function kind to the object model: ten parameter properties, each the identifier
 * of a variable, and the instructions and variables it holds. The callbacks keep the parameters
 * usable as a list, with the shared code of VariablesParametro.h behind most of them.
 */
#include "core/kinds/Funcion.h"
#include "core/kinds/VariablesParametro.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesFuncion[] = {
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

// Variables belong here as well as instructions because the parameters name variables of the
// function itself.
static constexpr EMITipoMapObjeto _aTiposSubObjFuncion[] = {moInstruccion, moVariable};

constexpr ZCMapInfo _MapinfoFuncion = [] {
    ZCMapInfo i;
    i.kind = moFuncion;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Función");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Funciones");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "FUNCION");
    i.icono = "mo_funcion";
    i.magic = 0x13E2;
    i.estilo = etMainObjeto | etCajaDeDatos | etCajaDeObjetos;
    i.estiloMask = eoPrivado | eoEjecutableEnRemoto;
    // The count is the last enumerator of the header; the ten parameters must stay in one run,
    // since the rules reach them by offset from the first.
    i.PonPropiedades<Funcion_NumeroPropiedades>(_aMapPropiedadesFuncion);
    i.PonSubobjetos(_aTiposSubObjFuncion);
    i.IsVisible = IsVisiblePropiedadFuncion;
    // Called with the index of a property, which PostSetPropiedadFuncion passes on together with
    // the index where the parameters begin.
    i.PostSet = PostSetPropiedadFuncion;
    i.GetItems = GetItemsPropiedadFuncion;
    i.GetObjeto = GetObjetoPropiedadFuncion;
    // Taken straight from the shared parameter code, with no wrapper among the rules of functions.
    i.PuedeFaltar = EsUltimaVariableParametro;
    return i;
}();
