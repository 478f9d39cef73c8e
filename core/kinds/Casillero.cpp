/*
 * Describes the Casillero kind as one compile-time record: its names, property rows, child kinds
 * and rule functions. The kind has no class of its own; accessors and handlers take a ZCMapObjeto
 * and, where needed, a property index. That index is at once the row in the property table, the
 * value in the header's enum and the place in the stored layout, so all of them have to change
 * together.
 */
#include "core/kinds/Casillero.h"
#include "core/model/ZCMapObjDeTabla.h"

// The position of a name is its value in EMIComandoCasillero: "Ejecutar proceso" stands at 2, the
// value of casEjecutarProceso. Inserting a name in the middle would relabel values that are
// already stored.
static constexpr const char* nombresCasilleroComandos[] = {
    QT_TRANSLATE_NOOP("MapCasilleroComandos", "Ninguno"),
    QT_TRANSLATE_NOOP("MapCasilleroComandos", "Editar sobre el casillero"),
    QT_TRANSLATE_NOOP("MapCasilleroComandos", "Ejecutar proceso"),
    QT_TRANSLATE_NOOP("MapCasilleroComandos", "Abrir formulario de modificación"),
};
// The extern declaration in the header gives this constant external linkage; constexpr alone would
// keep it local to this file. The context repeats the one in QT_TRANSLATE_NOOP because Qt finds a
// translation by context and text together.
constexpr ZCNombresEnum _apszMOCasilleroComandos("MapCasilleroComandos", nombresCasilleroComandos);

static constexpr const char* nombresCasilleroBarrasScroll[] = {
    QT_TRANSLATE_NOOP("MapCasilleroBarrasScroll", "Vertical"),
    QT_TRANSLATE_NOOP("MapCasilleroBarrasScroll", "Horizontal"),
};
constexpr ZCNombresEnum _apszMOCasilleroBarrasScroll("MapCasilleroBarrasScroll", nombresCasilleroBarrasScroll);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesCasillero[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario"), tdReferencia, moFormulario},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Columnas / Filas"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de menú de contexto"), tdInt8, moNinguno, teLista,
     &_apszMOGenericTiposDeMenupopup},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú de contexto"), tdReferencia, moMenu},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Comando"), tdInt8, moNinguno, teLista, &_apszMOCasilleroComandos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Proceso"), tdReferencia, moProceso},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Toolbar"), tdReferencia, moToolbar},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición de la toolbar"), tdInt8, moNinguno, teLista, &_apszMOGenericPosiciones},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario de alta"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario de modificación"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario de baja"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Timer (Milisegundos)"), tdUInt32},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Barra de scroll"), tdInt8, moNinguno, teLista, &_apszMOCasilleroBarrasScroll},
};

static constexpr EMITipoMapObjeto _aTiposSubObjCasillero[] = {moEventoConnect, moEventoSlot, moVariable, moDrop};

constexpr ZCMapInfo _MapinfoCasillero = [] {
    ZCMapInfo i;
    i.kind = moCasillero;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Casillero");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Casilleros");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "CASILLERO");
    i.icono = "mo_casillero";
    i.magic = 0x0FDC;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etDisparable | etAparcable;
    i.estiloMask = eoPrivado | eoArrastrableCopiar | eoArrastrableMover | eoSimpleClickDispara | eoVentana;
    // Casillero_NumeroPropiedades is 13, matching the 13 rows. A new property needs a row and an
    // enum value at the same position, and the layout it replaces belongs in versionesCasillero.
    i.PonPropiedades<Casillero_NumeroPropiedades>(_aMapPropiedadesCasillero);
    i.PonSubobjetos(_aTiposSubObjCasillero);
    i.OnInit = OnInitCasillero;
    i.IsVisible = IsVisiblePropiedadCasillero;
    i.PostSet = PostSetPropiedadCasillero;
    i.GetItems = GetItemsPropiedadCasillero;
    // Origin and destination use the Lista rules as they are, whereas visibility, post-set,
    // choices and errors go through Casillero functions that build on the Lista ones.
    i.GetOrigen = GetOrigenLista;
    i.GetDestino = GetDestinoLista;
    i.GetErrores = GetErroresCasillero;
    i.PonVersiones(versionesCasillero);
    return i;
}();
