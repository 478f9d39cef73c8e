/*
 * Describes the QML list kind at compile time. Its rows cover the script, two formulas, three
 * forms, the context menu, the toolbar and a timer. Visibility, after-set, choices, errors, origin
 * and destination all come from the functions shared with lists. It also registers two earlier
 * storage layouts, so that objects saved under them can be brought to the present one.
 */
#include "core/kinds/PVCListaQML.h"
#include "core/model/ZCMapObjDeTabla.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesPVCListaQML[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fichero script qml"), tdScript},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Redimensionamiento"), tdInt8, moNinguno, teLista, &_apszMOQMLResizeModes},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Url imagen"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario alta"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario modificación"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario baja"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de menú de contexto"), tdInt8, moNinguno, teLista,
     &_apszMOGenericTiposDeMenupopup},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú de contexto"), tdReferencia, moMenu},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Toolbar"), tdReferencia, moToolbar},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición de la toolbar"), tdInt8, moNinguno, teLista, &_apszMOGenericPosiciones},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Timer (Milisegundos)"), tdUInt32},
};

// Besides the event and variable kinds that the multi-view and the multipanel take, this list
// takes moUserRole and moAuxModel.
static constexpr EMITipoMapObjeto _aTiposSubObjPVCListaQML[] = {moUserRole, moAuxModel, moEventoConnect, moEventoSlot,
                                                                moVariable};

constexpr ZCMapInfo _MapinfoPVCListaQML = [] {
    ZCMapInfo i;
    i.kind = moPVCListaQML;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Lista QML");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Listas QML");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "LISTAQML");
    i.icono = "mo_pvclistaqml";
    i.magic = 0x0FE6;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etDisparable | etAparcable;
    i.estiloMask = eoPrivado | eoArrastrableCopiar | eoArrastrableMover | eoVentana;
    // Twelve rows for twelve indexes. The table may not change alone: the enum has to follow, and
    // objects already stored need another entry among the earlier versions.
    i.PonPropiedades<PVCListaQML_NumeroPropiedades>(_aMapPropiedadesPVCListaQML);
    i.PonSubobjetos(_aTiposSubObjPVCListaQML);
    i.IsVisible = IsVisiblePropiedadLista;
    i.PostSet = PostSetPropiedadLista;
    // Contenido and Url imagen are the two tdFormula rows here, indexes 2 and 3.
    i.GetTabla = GetTablaDeFormulas;
    i.GetItems = GetItemsPropiedadLista;
    i.GetOrigen = GetOrigenLista;
    i.GetDestino = GetDestinoLista;
    i.GetErrores = GetErroresLista;
    // The steps are defined in another source file; the header declares the array with its bound
    // of 2, so this constant can refer to it.
    i.PonVersiones(versionesPVCListaQML);
    return i;
}();
