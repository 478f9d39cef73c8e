/*
 * Describes the list alternator to the generic object model: an object tied to a table that refers
 * to up to ten others, with an optional toolbar and a timer. The object references carry their
 * kind with them, so the table names none, while the toolbar is limited to moToolbar. Visibility,
 * clearing and choices go through its own functions; origin and destination come from the ones for
 * lists.
 */
#include "core/kinds/AlternadorLista.h"
#include "core/model/ZCMapObjDeTabla.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesAlternadorLista[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 1"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 2"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 3"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 4"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 5"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 6"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 7"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 8"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 9"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 10"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Toolbar"), tdReferencia, moToolbar},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición de la toolbar"), tdInt8, moNinguno, teLista, &_apszMOGenericPosiciones},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Cambio de vista privado"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Timer (Milisegundos)"), tdUInt32},
};

// The kinds of object it can hold inside itself, unlike the ten slots above, which only refer to
// others.
static constexpr EMITipoMapObjeto _aTiposSubObjAlternadorLista[] = {moEventoConnect, moEventoSlot, moVariable};

constexpr ZCMapInfo _MapinfoAlternadorLista = [] {
    ZCMapInfo i;
    i.kind = moAlternadorLista;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Alternador de lista");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Alternadores de lista");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "ALTERNADORLISTA");
    i.icono = "mo_alternadorlista";
    i.magic = 0x0A6A;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etDisparable | etAparcable;
    i.estiloMask = eoPrivado | eoVentana;
    // The array has 14 entries: the ten objects at 0 to 9, then the toolbar, its position, the
    // private view change and the timer at 13. The enum must keep the same order and count.
    i.PonPropiedades<AlternadorLista_NumeroPropiedades>(_aMapPropiedadesAlternadorLista);
    i.PonSubobjetos(_aTiposSubObjAlternadorLista);
    i.IsVisible = IsVisiblePropiedadAlternadorLista;
    i.PostSet = PostSetPropiedadAlternadorLista;
    i.GetItems = GetItemsPropiedadAlternadorLista;
    i.GetOrigen = GetOrigenLista;
    i.GetDestino = GetDestinoLista;
    return i;
}();
