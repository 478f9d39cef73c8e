/*
 * Builds at compile time the descriptor of a grid: the forms, report, menu and toolbar it refers
 * to, the look of its header, body and footer, and the objects it may contain. Its rules come from
 * two places: some hooks are its own, and others are shared with the lists. General code reaches
 * them all through the pointers of the descriptor.
 */
#include "core/kinds/Rejilla.h"
#include "core/model/ZCMapObjDeTabla.h"

static constexpr const char* nombresRejillaModosVerCabeceras[] = {
    QT_TRANSLATE_NOOP("MapRejillaModosVerCabeceras", "Horizontal y vertical"),
    QT_TRANSLATE_NOOP("MapRejillaModosVerCabeceras", "Horizontal"),
    QT_TRANSLATE_NOOP("MapRejillaModosVerCabeceras", "Vertical"),
    QT_TRANSLATE_NOOP("MapRejillaModosVerCabeceras", "Ninguna"),
};
// The context given here must be the one used in the QT_TRANSLATE_NOOP marks above, since Qt looks
// a translation up by context and text together. Other files can link to this name only if a
// header included above declares it extern, because a constexpr variable is otherwise local to its
// file.
constexpr ZCNombresEnum _apszMORejillaModosVerCabeceras("MapRejillaModosVerCabeceras", nombresRejillaModosVerCabeceras);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesRejilla[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario de alta"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario de modificación"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario de baja"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Informe por defecto"), tdReferencia, moInforme},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de menú de contexto"), tdInt8, moNinguno, teLista,
     &_apszMOGenericTiposDeMenupopup},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú de contexto"), tdReferencia, moMenu},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Multiselección"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo ver cabeceras"), tdInt8, moNinguno, teLista,
     &_apszMORejillaModosVerCabeceras},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Cabecera vertical on/off"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Editable"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alto de cabecera"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de cara de cabecera"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de luz de cabecera"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de sombra de cabecera"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alto de cuerpo"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de fondo de cuerpo"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de fondo par de cuerpo"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Mostrar lineas de rejilla"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de lineas de rejilla"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Pie activo"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alto de pie"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de fondo de pie"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Toolbar"), tdReferencia, moToolbar},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición de la toolbar"), tdInt8, moNinguno, teLista, &_apszMOGenericPosiciones},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Longitud de columnas"), tdUInt32, moNinguno, teCalculada},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Timer (Milisegundos)"), tdUInt32},
};

// The kinds that a grid declares as its children: columns, event connections and slots, variables
// and drops.
static constexpr EMITipoMapObjeto _aTiposSubObjRejilla[] = {moColumna, moEventoConnect, moEventoSlot, moVariable,
                                                            moDrop};

constexpr ZCMapInfo _MapinfoRejilla = [] {
    ZCMapInfo i;
    i.kind = moRejilla;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Rejilla");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Rejillas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "REJILLA");
    i.icono = "mo_rejilla";
    i.magic = 0x0BF4;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etDisparable | etAparcable;
    i.estiloMask = eoPrivado | eoArrastrableCopiar | eoArrastrableMover | eoSimpleClickDispara | eoVentana;
    // The number comes from the enum of the grid. Each row above and its enumerator must keep the
    // same place, because hooks and accessors know a property by its index alone.
    i.PonPropiedades<Rejilla_NumeroPropiedades>(_aMapPropiedadesRejilla);
    i.PonSubobjetos(_aTiposSubObjRejilla);
    i.OnInit = OnInitRejilla;
    i.IsVisible = IsVisiblePropiedadRejilla;
    // This hook and the next one belong to the lists and receive a bare index, so the properties
    // they deal with must have the same index in both kinds.
    i.PostSet = PostSetPropiedadLista;
    i.GetItems = GetItemsPropiedadLista;
    // Serves the one row marked teCalculada, the length of the columns.
    i.AutoCalcula = AutoCalculaPropiedadRejilla;
    // What a grid takes in and gives back is answered as for a list.
    i.GetOrigen = GetOrigenLista;
    i.GetDestino = GetDestinoLista;
    i.GetErrores = GetErroresRejilla;
    i.SigueSenda = SigueSendaRejilla;
    // Objects are stored in the order of the rows, so a change to the rows also concerns these
    // earlier versions.
    i.PonVersiones(versionesRejilla);
    return i;
}();
