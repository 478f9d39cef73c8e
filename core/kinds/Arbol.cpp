/*
 * Describes the tree kind to the rest of the program as one constant: its properties, the kinds of
 * object it can hold, its texts and its hooks. The table of properties matches the enum in Arbol.h
 * by position, and most of the hooks are the shared ones of the list kind. Objects stored in an
 * earlier layout are brought up to date through versionesArbol.
 */
#include "core/kinds/Arbol.h"
#include "core/model/ZCMapObjDeTabla.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesArbol[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ver botones +-"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ver imágenes"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ver campo código"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Orden alfabético"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario alta"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario modificación"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario baja"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Informe por defecto"), tdReferencia, moInforme},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de menú de contexto"), tdInt8, moNinguno, teLista,
     &_apszMOGenericTiposDeMenupopup},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú de contexto"), tdReferencia, moMenu},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Toolbar"), tdReferencia, moToolbar},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición de la toolbar"), tdInt8, moNinguno, teLista, &_apszMOGenericPosiciones},
};

// The kinds of object that a tree can contain.
static constexpr EMITipoMapObjeto _aTiposSubObjArbol[] = {moEventoConnect, moEventoSlot, moVariable, moDrop};

// The lambda is called on the spot, so the whole description is built at compile time; members
// that it does not set keep what ZCMapInfo gives them.
constexpr ZCMapInfo _MapinfoArbol = [] {
    ZCMapInfo i;
    i.kind = moArbol;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Árbol visor de tablas");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Árboles visores de tablas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "ARBOL");
    i.icono = "mo_arbol";
    i.magic = 0x0FE6;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etDisparable | etAparcable;
    i.estiloMask =
        eoPrivado | eoArrastrableCopiar | eoArrastrableMover | eoSimpleClickDispara | eoUnaRamaAbierta | eoVentana;
    // The count from the enum goes in with the table, and the two must change together.
    i.PonPropiedades<Arbol_NumeroPropiedades>(_aMapPropiedadesArbol);
    i.PonSubobjetos(_aTiposSubObjArbol);
    i.OnInit = OnInitArbol;
    i.IsVisible = IsVisiblePropiedadLista;
    i.PostSet = PostSetPropiedadLista;
    i.GetItems = GetItemsPropiedadLista;
    i.GetOrigen = GetOrigenLista;
    i.GetDestino = GetDestinoLista;
    i.GetErrores = GetErroresLista;
    // The array is defined in Arbol_migracion.cpp, so nothing here may depend on its contents at
    // compile time.
    i.PonVersiones(versionesArbol);
    return i;
}();
