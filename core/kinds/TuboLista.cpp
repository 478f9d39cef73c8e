/*
 * Describes the kind that passes a list of records to another table. Beyond what the record pipe
 * has, it holds switches for initial contents and updates in the target, and settings for adding a
 * master record. The hooks answer for these properties at run time, while the description itself
 * is a compile-time constant.
 */
#include "core/kinds/TuboLista.h"
#include "core/model/ZCMapObjDeTabla.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesTuboLista[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla destino"), tdReferencia, moTabla},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Usar contenido inicial en campos destino"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Usar actualizaciones en destino"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario de petición de datos destino"), tdReferencia, moFormulario},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Resolución de campos en destino"), tdListaCampoFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alta de maestro en destino"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo enlazado a tabla maestra en destino"), tdIdentificador, moCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario de tabla maestra"), tdReferencia, moFormulario},
};

// Variables are the only children accepted, as in the record pipe.
static constexpr EMITipoMapObjeto _aTiposSubObjTuboLista[] = {moVariable};

constexpr ZCMapInfo _MapinfoTuboLista = [] {
    ZCMapInfo i;
    i.kind = moTuboLista;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Tubo de lista");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Tubos de lista");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "TUBOLIST");
    i.icono = "mo_tubolista";
    i.magic = 0x1784;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeDatos | etCajaDeObjetos | etDisparable;
    // The table has eight rows, and the enum that gives this count must keep their order.
    i.PonPropiedades<TuboLista_NumeroPropiedades>(_aMapPropiedadesTuboLista);
    i.PonSubobjetos(_aTiposSubObjTuboLista);
    i.IsVisible = IsVisiblePropiedadTuboLista;
    i.GetTabla = GetTablaPropiedadTuboLista;
    i.GetItems = GetItemsPropiedadTuboLista;
    // The origin is a list here, where the record pipe starts from a single record.
    i.GetOrigen = GetOrigenLista;
    i.GetDestino = GetDestinoTuboLista;
    i.PonVersiones(versionesTuboLista);
    // The field linked to the master table is stored as a bare identifier, not as a full
    // reference, so finding its object takes a rule of this kind.
    i.GetObjeto = GetObjetoPropiedadTuboLista;
    i.PuedeFaltar = PuedeFaltarTuboLista;
    return i;
}();
