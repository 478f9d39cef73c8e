/*
 * Describes the multi-view kind at compile time: its stored properties, the kinds of its
 * subobjects and the hooks that carry its rules. The property table alternates views and the
 * processes between them, and the rules find a neighbour by adding or subtracting one from an
 * index, so the rows must keep that rhythm. The visibility, after-set, choices and path hooks
 * belong to this kind, while origin and destination come from the functions shared with lists.
 */
#include "core/kinds/MultiVista.h"
#include "core/model/ZCMapObjDeTabla.h"

// Entries stand in the order of EMIModoMultiVista: entry 1, "Arbol", belongs to mviArbol.
// QT_TRANSLATE_NOOP only marks the text for translation and leaves it as it is.
static constexpr const char* nombresMultiVistaModos[] = {
    QT_TRANSLATE_NOOP("MapMultiVistaModos", "MultiObjeto"),
    QT_TRANSLATE_NOOP("MapMultiVistaModos", "Arbol"),
    QT_TRANSLATE_NOOP("MapMultiVistaModos", "Wizard"),
};
// A constexpr object is private to its file by default; the extern declaration in the header is
// what makes this one visible elsewhere.
constexpr ZCNombresEnum _apszMOMultiVistaModos("MapMultiVistaModos", nombresMultiVistaModos);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesMultiVista[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo"), tdInt8, moNinguno, teLista, &_apszMOMultiVistaModos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 1"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Proceso sincronizador"), tdReferencia, moProceso},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 2"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Proceso sincronizador"), tdReferencia, moProceso},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 3"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Proceso sincronizador"), tdReferencia, moProceso},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 4"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Proceso sincronizador"), tdReferencia, moProceso},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 5"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Toolbar"), tdReferencia, moToolbar},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición de la toolbar"), tdInt8, moNinguno, teLista, &_apszMOGenericPosiciones},
};

static constexpr EMITipoMapObjeto _aTiposSubObjMultiVista[] = {moEventoConnect, moEventoSlot, moVariable};

constexpr ZCMapInfo _MapinfoMultiVista = [] {
    ZCMapInfo i;
    i.kind = moMultiVista;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "MultiVista");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "MultiVistas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "MULTIVISTA");
    i.icono = "mo_multivista";
    i.magic = 0x0C6F;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etDisparable | etAparcable;
    i.estiloMask = eoPrivado | eoVertical | eoUnaRamaAbierta | eoVentana;
    // The table has 12 rows, index 0 to 11, matching MultiVista_NumeroPropiedades.
    i.PonPropiedades<MultiVista_NumeroPropiedades>(_aMapPropiedadesMultiVista);
    i.PonSubobjetos(_aTiposSubObjMultiVista);
    i.IsVisible = IsVisiblePropiedadMultiVista;
    i.PostSet = PostSetPropiedadMultiVista;
    i.GetItems = GetItemsPropiedadMultiVista;
    i.GetOrigen = GetOrigenLista;
    i.GetDestino = GetDestinoLista;
    i.SigueSenda = SigueSendaMultiVista;
    return i;
}();
