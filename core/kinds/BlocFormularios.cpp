/*
 * Describes the kind that shows records in a form one at a time: six properties, the objects it
 * can hold and its hooks. It shares the origin, the destination and the rule after a set with the
 * list kind, while visibility, choices and the path to its form have functions of its own. The
 * names for what happens to pending changes are defined here too.
 */
#include "core/kinds/BlocFormularios.h"
#include "core/model/ZCMapObjDeTabla.h"

// The position is the value of EMICambioEnFichaBlocFormularios: 0 asks, 1 accepts, 2 cancels.
// Changing the order would change the meaning of stored objects.
static constexpr const char* nombresBlocFormulariosCambiosEnFicha[] = {
    QT_TRANSLATE_NOOP("MapBlocFormulariosCambiosEnFicha", "Pregunta"),
    QT_TRANSLATE_NOOP("MapBlocFormulariosCambiosEnFicha", "Acepta"),
    QT_TRANSLATE_NOOP("MapBlocFormulariosCambiosEnFicha", "Cancela"),
};
// The context repeats the one in the macros above, under which the translations are filed.
constexpr ZCNombresEnum _apszMOBlocFormulariosCambiosEnFicha("MapBlocFormulariosCambiosEnFicha",
                                                             nombresBlocFormulariosCambiosEnFicha);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesBlocFormularios[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario"), tdReferencia, moFormulario},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de menú de contexto"), tdInt8, moNinguno, teLista,
     &_apszMOGenericTiposDeMenupopup},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú de contexto"), tdReferencia, moMenu},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Cambios en ficha"), tdInt8, moNinguno, teLista,
     &_apszMOBlocFormulariosCambiosEnFicha},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Toolbar"), tdReferencia, moToolbar},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición de la toolbar"), tdInt8, moNinguno, teLista, &_apszMOGenericPosiciones},
};

// Unlike a tree, it takes no moDrop.
static constexpr EMITipoMapObjeto _aTiposSubObjBlocFormularios[] = {moEventoConnect, moEventoSlot, moVariable};

constexpr ZCMapInfo _MapinfoBlocFormularios = [] {
    ZCMapInfo i;
    i.kind = moBlocFormularios;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Bloc de formularios");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Blocs de formularios");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "BLOC");
    i.icono = "mo_bloc";
    i.magic = 0xB10C;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etDisparable | etAparcable;
    i.estiloMask = eoPrivado | eoVentana;
    // Ties the table to the enum in BlocFormularios.h, so a property is added to both at the same
    // position.
    i.PonPropiedades<BlocFormularios_NumeroPropiedades>(_aMapPropiedadesBlocFormularios);
    i.PonSubobjetos(_aTiposSubObjBlocFormularios);
    i.OnInit = OnInitBlocFormularios;
    // These two of its own handle what is special here and pass the rest on to the rules of the
    // list.
    i.IsVisible = IsVisiblePropiedadBlocFormularios;
    i.PostSet = PostSetPropiedadLista;
    i.GetItems = GetItemsPropiedadBlocFormularios;
    i.GetOrigen = GetOrigenLista;
    i.GetDestino = GetDestinoLista;
    i.SigueSenda = SigueSendaBlocFormularios;
    return i;
}();
