/*
 * Describes the QML form kind to the object model. Its table has four properties, against the
 * twenty of an ordinary form, and its styles are the same as there. Only the data source and
 * destination have rules of their own.
 */
#include "core/kinds/FormularioQML.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesFormularioQML[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fichero script qml"), tdScript},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Redimensionamiento"), tdInt8, moNinguno, teLista, &_apszMOQMLResizeModes},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Siempre cuadro de diálogo"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Timer (Milisegundos)"), tdUInt32},
};

// Holds moAuxModel objects where an ordinary form holds controls and extensions; the other four
// kinds are common to both.
static constexpr EMITipoMapObjeto _aTiposSubObjFormularioQML[] = {moAuxModel, moEventoConnect, moEventoSlot, moVariable,
                                                                  moInsertarEn};

constexpr ZCMapInfo _MapinfoFormularioQML = [] {
    ZCMapInfo i;
    i.kind = moFormularioQML;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario QML");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Formularios QML");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "FORM-QML");
    i.icono = "mo_fichaqml";
    i.magic = 0x0C63;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etPermiteTablaVacia | etDisparable | etAparcable;
    i.estiloMask = eoPrivado | eoPuntoDeInsercion | eoBloqueoDuro | eoVentana;
    // The enum in the header must list the properties in the order of the table rows.
    i.PonPropiedades<FormularioQML_NumeroPropiedades>(_aMapPropiedadesFormularioQML);
    i.PonSubobjetos(_aTiposSubObjFormularioQML);
    // No OnInit is set in this record, nor a rule for visibility or items.
    i.GetOrigen = GetOrigenFormularioQML;
    i.GetDestino = GetDestinoFormularioQML;
    return i;
}();
