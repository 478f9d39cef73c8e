/*
 * Describes the event connection kind, which ties a signal of a control to an event handler, and
 * names the signals and their parameters. Two tables run side by side: the names of the signals
 * and, at the same position, the names of the parameters that signal brings. Text is kept as
 * Spanish source strings marked for Qt's translation tools, all in one context. The ZCMapInfo at
 * the end joins the stored properties with the hooks of the kind.
 */
#include "core/kinds/EventoConnect.h"
#include "core/kinds/SinEfecto.h"

// Forty names whose order follows the signal numbers: "Gana foco" is 0, "Timer" is 12 and "Vista
// cerrada" is 39. Append new signals at the end and give each its row in _aMapSignal, since a name
// put in the middle moves the later ones away from their parameters and from numbers already
// stored.
static constexpr const char* nombresEventoConnectSignals[] = {
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Gana foco"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Pierde foco"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Tecla pulsada"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Tecla soltada"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Ratón: botón doble-click"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Ratón: botón pulsado"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Ratón: botón soltado"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Ratón: movimiento"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Ventana movida"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Ventana redimensionada"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Ítem: cambio de seleccionado"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Post-Inicializado"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Timer"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Botón pulsado"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Acción disparada"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Ítem: activado"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Ítem: simple-click"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Ítem: doble-click"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Drop finalizado"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Edición iniciada"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Edición aceptada"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Edición cancelada"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Value changed"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Pre-Inicialización"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Link clicked"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Load started"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Load progress"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Load finished"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Url changed"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Ítem: pre cambio de seleccionado"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Contents changed"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "On close"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "On show"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "On hide"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Pre-Edición aceptada"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Pre-Edición cancelada"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Vista activada"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Vista añadida"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Pre-Vista cerrada"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Vista cerrada"),
};
// QT_TRANSLATE_NOOP only marks a text and leaves it as it is, so the context has to be handed over
// here for a later lookup. It must match the marks letter by letter.
constexpr ZCNombresEnum _apszMOEventoConnectSignals("MapEventoConnectSignal", nombresEventoConnectSignals);

// Five parameters, shared by key pressed and key released, so a change here reaches both signals.
static constexpr const char* parametrosTecla[] = {
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Nº tecla"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Shift pulsado"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Control pulsado"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Alt pulsado"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Texto"),
};
// Eight parameters for the four mouse signals, 4 to 7. The modifier names repeat those of the keys
// on purpose of meaning: same context and same text share one translation in Qt.
static constexpr const char* parametrosRaton[] = {
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Nº botón"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Shift pulsado"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Control pulsado"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Alt pulsado"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Posición x"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Posición y"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Posición x global"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Posición y global"),
};
// The old position comes first, then the new one, x before y in both pairs.
static constexpr const char* parametrosMovida[] = {
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Posición x antigua"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Posición y antigua"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Posición x nueva"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Posición y nueva"),
};
// The same pattern as for a move: old width and height, then the new ones.
static constexpr const char* parametrosRedimensionada[] = {
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Anchura antigua"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Altura antigua"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Anchura nueva"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Altura nueva"),
};
// Two groups of three, the old item at 0 to 2 and the new one at 3 to 5; each has the number in
// the list and then the cell. Signal 10 uses it, while the signal before the change, 29, names no
// parameters.
static constexpr const char* parametrosItem[] = {
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Antiguo nº ítem de la lista"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Celdilla x antigua"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Celdilla y antigua"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Nuevo nº ítem de la lista"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Celdilla x nueva"),
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Celdilla y nueva"),
};
// Shared by "Link clicked" and "Url changed", signals 24 and 28.
static constexpr const char* parametrosUrl[] = {
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Url"),
};
// A single name, still an array, because the entries of _aMapSignal are built from arrays.
static constexpr const char* parametrosProgreso[] = {
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "Porcentaje progreso"),
};
// The one parameter of "Load finished".
static constexpr const char* parametrosOK[] = {
    QT_TRANSLATE_NOOP("MapEventoConnectSignal", "OK"),
};

// Indexed by signal number, in step with nombresEventoConnectSignals: entry 2 holds the five key
// parameters, entry 12, the timer, is empty. Empty braces mean a signal without named parameters,
// and keep the later rows in place. The fixed size guards one side only: a 41st row fails to
// compile, but a forgotten row leaves an empty entry at the end and shifts those after the gap.
constexpr ZCNombresEnum _aMapSignal[40] = {
    {},                                                   // sgGanaFoco
    {},                                                   // sgPierdeFoco
    {"MapEventoConnectSignal", parametrosTecla},          // sgTeclaPulsada
    {"MapEventoConnectSignal", parametrosTecla},          // sgTeclaSoltada
    {"MapEventoConnectSignal", parametrosRaton},          // sgRatonDobleClick
    {"MapEventoConnectSignal", parametrosRaton},          // sgRatonPulsado
    {"MapEventoConnectSignal", parametrosRaton},          // sgRatonSoltado
    {"MapEventoConnectSignal", parametrosRaton},          // sgRatonMovimiento
    {"MapEventoConnectSignal", parametrosMovida},         // sgVentanaMovida
    {"MapEventoConnectSignal", parametrosRedimensionada}, // sgVentanaRedimensionada
    {"MapEventoConnectSignal", parametrosItem},           // sgItemCambio
    {},                                                   // sgPostInicializado
    {},                                                   // sgTimer
    {},                                                   // sgBotonPulsado
    {},                                                   // sgAccionDisparada
    {},                                                   // sgItemActivado
    {},                                                   // sgItemSimpleClick
    {},                                                   // sgItemDobleClick
    {},                                                   // sgDropFinalizado
    {},                                                   // sgEdicionIniciada
    {},                                                   // sgEdicionAceptada
    {},                                                   // sgEdicionCancelada
    {},                                                   // sgValueChanged
    {},                                                   // sgPreInicializacion
    {"MapEventoConnectSignal", parametrosUrl},            // sgLinkClicked
    {},                                                   // sgLoadStarted
    {"MapEventoConnectSignal", parametrosProgreso},       // sgLoadProgress
    {"MapEventoConnectSignal", parametrosOK},             // sgLoadFinished
    {"MapEventoConnectSignal", parametrosUrl},            // sgUrlChanged
    {},                                                   // sgItemPreCambio
    {},                                                   // sgContentsChanged
    {},                                                   // sgOnClose
    {},                                                   // sgOnShow
    {},                                                   // sgOnHide
    {},                                                   // sgPreEdicionAceptada
    {},                                                   // sgPreEdicionCancelada
    {},                                                   // sgVistaActivada
    {},                                                   // sgVistaAnadida
    {},                                                   // sgPreVistaCerrada
    {},                                                   // sgVistaCerrada
};

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesEventoConnect[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Control"), tdControl, moControl},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Señal"), tdInt16, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Acción disparada"), tdReferencia, moAction},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Manejador de evento"), tdIdentificador, moEventoSlot},
};

// Built at compile time like the other kinds, so everything assigned here, the hooks included, has
// to be a constant expression.
constexpr ZCMapInfo _MapinfoEventoConnect = [] {
    ZCMapInfo i;
    i.kind = moEventoConnect;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Conexión de evento");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Conexiones de eventos");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "EVENTOCONNECT");
    i.icono = "mo_eventoconnect";
    i.magic = 0x0FAE;
    i.estilo = etSubObjeto | etCajaDeObjetos;
    // Four rows are expected, in the order of the EventoConnect indices.
    i.PonPropiedades<EventoConnect_NumeroPropiedades>(_aMapPropiedadesEventoConnect);
    i.IsVisible = IsVisiblePropiedadEventoConnect;
    // The signal row is marked teLista but points to no ZCNombresEnum, unlike the type of a schema
    // item, so the row by itself offers no names to choose from.
    i.GetItems = GetItemsPropiedadEventoConnect;
    i.PonVersiones(versionesEventoConnect);
    // This kind also sets hooks for finding the object behind a property and for reporting errors,
    // which the schema kinds leave at their defaults.
    i.GetObjeto = GetObjetoPropiedadEventoConnect;
    i.GetErrores = GetErroresEventoConnect;
    return i;
}();
