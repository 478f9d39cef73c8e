/*
 * Describes the combo view kind to the object model. A table gives each property its label, data
 * type and, where it has one, its editor and list of choices; a constant map info then joins that
 * table to the names, icon, style flags, child kinds and callbacks of the kind. Code reaches the
 * properties by the indexes of the enum in the header, so the rows and that enum have to stay in
 * step.
 */
#include "core/kinds/ComboBox.h"
#include "core/model/ZCMapObjDeTabla.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesComboBox[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono"), tdFormula, moNinguno, teCampoObjeto},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono nulo"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fuente"), tdFont},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de texto"), tdColor},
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

// Handed to PonSubobjetos below as the kinds of child that belong to a combo view.
static constexpr EMITipoMapObjeto _aTiposSubObjComboBox[] = {moEventoConnect, moEventoSlot, moVariable, moDrop};

// Built by a lambda at compile time, so whatever goes in has to be a constant expression: the
// callbacks are plain function addresses.
constexpr ZCMapInfo _MapinfoComboBox = [] {
    ZCMapInfo i;
    i.kind = moComboBox;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "ComboView");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "ComboViews");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "COMBOVIEW");
    i.icono = "mo_comboview";
    i.magic = 0x0FE6;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etDisparable | etAparcable;
    i.estiloMask = eoPrivado | eoArrastrableCopiar | eoArrastrableMover | eoVentana;
    // The count comes from the enum: its last index, 12, is the timer, which is also the last of
    // the thirteen rows.
    i.PonPropiedades<ComboBox_NumeroPropiedades>(_aMapPropiedadesComboBox);
    i.PonSubobjetos(_aTiposSubObjComboBox);
    i.OnInit = OnInitComboBox;
    // Visibility, changes, items, origin, destination and errors follow the rules of lists; only
    // OnInit is particular to this kind.
    i.IsVisible = IsVisiblePropiedadLista;
    i.PostSet = PostSetPropiedadLista;
    i.GetTabla = GetTablaDeFormulas;
    i.GetItems = GetItemsPropiedadLista;
    i.GetOrigen = GetOrigenLista;
    i.GetDestino = GetDestinoLista;
    i.GetErrores = GetErroresLista;
    i.PonVersiones(versionesComboBox);
    return i;
}();
