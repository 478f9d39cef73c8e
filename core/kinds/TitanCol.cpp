/*
 * Describes the column kind as constant data: name tables for enumerated properties, the ordered
 * property table, the subobject types and the ZCMapInfo record that ties them together. The
 * property table points to the name tables, except the one for focus flags, which
 * GetItemsPropiedadTitanCol reads itself. The record also carries pointers to the rule functions,
 * which receive a property index and the object. Position carries the meaning throughout: a name's
 * place is its number, and a property's place is its TitanCol_ index.
 */
#include "core/kinds/TitanCol.h"

#include "core/kinds/SinEfecto.h"
// A name's position must equal its EMIEditorTitalCol value: Manómetro is entry 14 counting from 0,
// and so is edtManometro. Inserting a name in the middle would shift the later labels away from
// their enumerators and from the numbers kept in stored columns.
static constexpr const char* nombresTitanColEditores[] = {
    QT_TRANSLATE_NOOP("MapTitanColEditores", "Ninguno"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "Auto"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "String"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "Memo"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "ComboBoxBlob"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "Numeric"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "CheckBox"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "ComboBox"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "Tabla"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "DateTime"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "Time"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "Date"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "Picture"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "ComboBoxPicture"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "Manómetro"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "Reloj"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "Barra de progreso"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "Slider"),
    QT_TRANSLATE_NOOP("MapTitanColEditores", "Vista de datos"),
};
// constexpr alone would give this object internal linkage; the extern declaration in TitanCol.h,
// seen first, keeps it visible to other files. The string repeats the context of the
// QT_TRANSLATE_NOOP entries above, so change both together.
constexpr ZCNombresEnum _apszMOTitanColEditores("MapTitanColEditores", nombresTitanColEditores);

// The order follows EMISummaryTypeTitalCol, 0 to 5. The footer and group calculation properties
// both point to this one list, so a change here reaches both.
static constexpr const char* nombresTitanColSummaryTypes[] = {
    QT_TRANSLATE_NOOP("MapTitanColSummaryTypes", "Ninguno"),
    QT_TRANSLATE_NOOP("MapTitanColSummaryTypes", "Suma"),
    QT_TRANSLATE_NOOP("MapTitanColSummaryTypes", "Menor"),
    QT_TRANSLATE_NOOP("MapTitanColSummaryTypes", "Mayor"),
    QT_TRANSLATE_NOOP("MapTitanColSummaryTypes", "Nº fichas"),
    QT_TRANSLATE_NOOP("MapTitanColSummaryTypes", "Porcentaje"),
};
constexpr ZCNombresEnum _apszMOTitanColSummaryTypes("MapTitanColSummaryTypes", nombresTitanColSummaryTypes);

// Entries 0 to 2 line up with fijNo, fijIzquierda and fijDerecha.
static constexpr const char* nombresTitanColFixedKinds[] = {
    QT_TRANSLATE_NOOP("MapTitanColFixedKinds", "No"),
    QT_TRANSLATE_NOOP("MapTitanColFixedKinds", "Izquierda"),
    QT_TRANSLATE_NOOP("MapTitanColFixedKinds", "Derecha"),
};
constexpr ZCNombresEnum _apszMOTitanColFixedKinds("MapTitanColFixedKinds", nombresTitanColFixedKinds);

// The accessors for this property use a plain int, so this order gives the numbers their meaning:
// 0 Invisible, 1 Solo, 2 Izquierda, 3 Derecha.
static constexpr const char* nombresTitanColIconApperance[] = {
    QT_TRANSLATE_NOOP("MapTitanColIconApperance", "Invisible"),
    QT_TRANSLATE_NOOP("MapTitanColIconApperance", "Solo"),
    QT_TRANSLATE_NOOP("MapTitanColIconApperance", "Izquierda"),
    QT_TRANSLATE_NOOP("MapTitanColIconApperance", "Derecha"),
};
constexpr ZCNombresEnum _apszMOTitanColIconApperance("MapTitanColIconApperance", nombresTitanColIconApperance);

// Here the position is a bit number, not a value: Enter is entry 8, so its flag is 1 << 8 = 256.
// The names take bits 0 to 11, and the property is a tdUInt16, which leaves room for bits up to
// 15.
static constexpr const char* nombresTitanColEditorFocusPolicy[] = {
    QT_TRANSLATE_NOOP("MapTitanColEditorFocusPolicy", "ClickNoFocused"),
    QT_TRANSLATE_NOOP("MapTitanColEditorFocusPolicy", "ClickFocused"),
    QT_TRANSLATE_NOOP("MapTitanColEditorFocusPolicy", "MousePressNoFocused"),
    QT_TRANSLATE_NOOP("MapTitanColEditorFocusPolicy", "MousePressFocused"),
    QT_TRANSLATE_NOOP("MapTitanColEditorFocusPolicy", "DblClickNoFocused"),
    QT_TRANSLATE_NOOP("MapTitanColEditorFocusPolicy", "DblClickFocused"),
    QT_TRANSLATE_NOOP("MapTitanColEditorFocusPolicy", "KeyboardFocus"),
    QT_TRANSLATE_NOOP("MapTitanColEditorFocusPolicy", "KeyPress"),
    QT_TRANSLATE_NOOP("MapTitanColEditorFocusPolicy", "Enter"),
    QT_TRANSLATE_NOOP("MapTitanColEditorFocusPolicy", "KeyPress_F2"),
    QT_TRANSLATE_NOOP("MapTitanColEditorFocusPolicy", "EatingKeyEvents"),
    QT_TRANSLATE_NOOP("MapTitanColEditorFocusPolicy", "EatingMouseEvents"),
};
// The focus property is marked teBits and has no name table in its row, so
// GetItemsPropiedadTitanCol walks this object and builds each flag from the position.
constexpr ZCNombresEnum _apszMOTitanColEditorFocusPolicy("MapTitanColEditorFocusPolicy",
                                                         nombresTitanColEditorFocusPolicy);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesTitanCol[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ancho"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento horizontal"), tdInt8, moNinguno, teLista,
     &_apszMOGenericAlineacionesHorizontales},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento vertical"), tdInt8, moNinguno, teLista,
     &_apszMOGenericAlineacionesVerticales},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo elipsis"), tdInt8, moNinguno, teLista, &_apszMOGenericTextElideModes},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Título"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Aspecto icono"), tdInt8, moNinguno, teLista, &_apszMOTitanColIconApperance},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido cuerpo"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fuente texto cuerpo"), tdFont},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color texto cuerpo"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Editor: tipo"), tdInt8, moNinguno, teLista, &_apszMOTitanColEditores},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Editor: modo foco"), tdUInt16, moNinguno, teBits},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Editor: siempre visible"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Editor: auto seleccion"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Pie: tipo de cálculo"), tdInt8, moNinguno, teLista,
     &_apszMOTitanColSummaryTypes},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Grupo: tipo de cálculo"), tdInt8, moNinguno, teLista,
     &_apszMOTitanColSummaryTypes},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fijar horizontalmente"), tdInt8, moNinguno, teLista, &_apszMOTitanColFixedKinds},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Banda madre"), tdIdentificador, moTitanBand},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Row index"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Row span"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Número de grupo"), tdInt16},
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
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor mínimo"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor máximo"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor nominal"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor crítico"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor incremento"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Autocompletar"), tdBool},
};

// moSubindexador belongs to the column's subobject types even though
// IsEnableAltaTipoSubObjetoTitanCol answers false for it.
static constexpr EMITipoMapObjeto _aTiposSubObjTitanCol[] = {moCondicionEstilo, moSubindexador};

// The lambda runs during compilation, so the record is constant data and does not depend on the
// order in which files initialise their globals. Whatever is called inside must be usable in a
// constant expression.
constexpr ZCMapInfo _MapinfoTitanCol = [] {
    ZCMapInfo i;
    i.kind = moTitanCol;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Columna");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Columnas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "COLUMNA");
    i.icono = "mo_columna";
    i.magic = 0xAC01;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    // The template argument is the enumerator after the last property, 37, and the table has 37
    // rows. A new property needs a row and an enumerator at the same position.
    i.PonPropiedades<TitanCol_NumeroPropiedades>(_aMapPropiedadesTitanCol);
    i.PonSubobjetos(_aTiposSubObjTitanCol);
    i.OnInit = OnInitTitanCol;
    i.IsVisible = IsVisiblePropiedadTitanCol;
    i.GetTabla = GetTablaDeFormulas;
    i.GetItems = GetItemsPropiedadTitanCol;
    // The parent band is the one property that may be missing, since a column can stand outside
    // any band; other indices answer false.
    i.PuedeFaltar = [](int propiedad, const ZCMapObjeto*) { return propiedad == TitanCol_BandaMadre; };
    i.IsEnableAlta = IsEnableAltaTipoSubObjetoTitanCol;
    i.GetErrores = GetErroresTitanCol;
    // The entries live in TitanCol_migracion.cpp; here only the extern declaration with its bound
    // of 1 is visible, so that bound must change with the number of entries.
    i.PonVersiones(versionesTitanCol);
    // The parent band is stored as an identifier that is looked up inside the parent grid, so this
    // property needs its own function; the others go on to GetObjetoPropiedad.
    i.GetObjeto = GetObjetoPropiedadTitanCol;
    return i;
}();
