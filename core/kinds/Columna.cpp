/*
 * Describes the Columna kind as a compile-time record, with the names for its lists, a long
 * property table covering header, body and footer, and the functions that apply its rules. Unlike
 * a Casillero or a Cesta, a column is a sub-object, so it exists inside another object. Data
 * reaches it by property index: the row gives the data type and, for many lists, the names to
 * show, while the handlers decide what is visible, which choices are offered and what counts as an
 * error. Rows can't be reordered without a matching step in versionesColumna, since their order is
 * the stored layout.
 */
#include "core/kinds/Columna.h"

#include "core/kinds/SinEfecto.h"
// Positions are the stored values of the width type, 0 for "Interactivo" to 3 for "Adaptado al
// contenido", so new names go at the end.
static constexpr const char* nombresColumnaTiposAncho[] = {
    QT_TRANSLATE_NOOP("MapColumnaTiposAncho", "Interactivo"),
    QT_TRANSLATE_NOOP("MapColumnaTiposAncho", "Fijo"),
    QT_TRANSLATE_NOOP("MapColumnaTiposAncho", "Máximo disponible"),
    QT_TRANSLATE_NOOP("MapColumnaTiposAncho", "Adaptado al contenido"),
};
constexpr ZCNombresEnum _apszMOColumnaTiposAncho("MapColumnaTiposAncho", nombresColumnaTiposAncho);

// The position is the number of the editor, so "ComboBox" is 8. Some entries are control names and
// others are descriptions, but all of them go through the same translation context.
static constexpr const char* nombresColumnaTiposEditor[] = {
    QT_TRANSLATE_NOOP("MapColumnaTiposEditor", "Por defecto"),
    QT_TRANSLATE_NOOP("MapColumnaTiposEditor", "Edición alfabética"),
    QT_TRANSLATE_NOOP("MapColumnaTiposEditor", "TextEditBrowser"),
    QT_TRANSLATE_NOOP("MapColumnaTiposEditor", "Edición numérica"),
    QT_TRANSLATE_NOOP("MapColumnaTiposEditor", "BoundFieldEdit"),
    QT_TRANSLATE_NOOP("MapColumnaTiposEditor", "Edición Fecha/Hora"),
    QT_TRANSLATE_NOOP("MapColumnaTiposEditor", "Edición Fecha"),
    QT_TRANSLATE_NOOP("MapColumnaTiposEditor", "Edición Hora"),
    QT_TRANSLATE_NOOP("MapColumnaTiposEditor", "ComboBox"),
    QT_TRANSLATE_NOOP("MapColumnaTiposEditor", "ImageEdit"),
    QT_TRANSLATE_NOOP("MapColumnaTiposEditor", "Edición fórmula"),
    QT_TRANSLATE_NOOP("MapColumnaTiposEditor", "Edición senda de fichero"),
    QT_TRANSLATE_NOOP("MapColumnaTiposEditor", "Edición senda de directorio"),
    QT_TRANSLATE_NOOP("MapColumnaTiposEditor", "Data Catcher Edit"),
};
// Stops the build when an editor is added to the enum without a name, or the reverse. It compares
// only the totals, here 14, so two names in the wrong order would still pass and label the wrong
// editors.
static_assert(std::size(nombresColumnaTiposEditor) == edcNumeroDeEditores);
constexpr ZCNombresEnum _apszMOColumnaTiposEditor("MapColumnaTiposEditor", nombresColumnaTiposEditor);

// The first entry, at 0, stands for a footer with no content. The others tell how the footer's
// formula is to be taken: as text, as a running sum of the column, as an absolute number or as a
// formula that accumulates.
static constexpr const char* nombresColumnaTiposContenidoPie[] = {
    QT_TRANSLATE_NOOP("MapColumnaTiposContenidoPie", "Sin Contenido"),
    QT_TRANSLATE_NOOP("MapColumnaTiposContenidoPie", "Texto"),
    QT_TRANSLATE_NOOP("MapColumnaTiposContenidoPie", "Suma acumulada de toda la columna"),
    QT_TRANSLATE_NOOP("MapColumnaTiposContenidoPie", "Fórmula absoluta numérica"),
    QT_TRANSLATE_NOOP("MapColumnaTiposContenidoPie", "Fórmula acumulable"),
};
// The property that shows these names is stored as tdInt32, while the other lists of a column are
// tdInt8. Narrowing it to match them would change the stored layout and call for a migration.
constexpr ZCNombresEnum _apszMOColumnaTiposContenidoPie("MapColumnaTiposContenidoPie", nombresColumnaTiposContenidoPie);

// Used by the property for the type of edit menu, which is separate from the reference to the menu
// itself; 0 means no button, 1 and 2 choose the side, and 3 keeps the button hidden.
static constexpr const char* nombresColumnaTiposMenuEdicionCuerpo[] = {
    QT_TRANSLATE_NOOP("MapColumnaTiposMenuEdicionCuerpo", "Ninguno"),
    QT_TRANSLATE_NOOP("MapColumnaTiposMenuEdicionCuerpo", "Botón izquierda"),
    QT_TRANSLATE_NOOP("MapColumnaTiposMenuEdicionCuerpo", "Botón derecha"),
    QT_TRANSLATE_NOOP("MapColumnaTiposMenuEdicionCuerpo", "Botón oculto"),
};
constexpr ZCNombresEnum _apszMOColumnaTiposMenuEdicionCuerpo("MapColumnaTiposMenuEdicionCuerpo",
                                                             nombresColumnaTiposMenuEdicionCuerpo);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesColumna[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ancho"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de ancho"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ancho redimensionable"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición de visible"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido cabecera"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fuente texto cabecera"), tdFont},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color texto cabecera"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento horizontal texto cabecera"), tdInt8, moNinguno, teLista,
     &_apszMOGenericAlineacionesHorizontales},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento vertical texto cabecera"), tdInt8, moNinguno, teLista,
     &_apszMOGenericAlineacionesVerticales},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido cuerpo"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono cuerpo"), tdFormula, moNinguno, teCampoObjeto},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fuente texto cuerpo"), tdFont},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color texto cuerpo"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento horizontal texto cuerpo"), tdInt8, moNinguno, teLista,
     &_apszMOGenericAlineacionesHorizontales},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento vertical texto cuerpo"), tdInt8, moNinguno, teLista,
     &_apszMOGenericAlineacionesVerticales},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Multilineas cuerpo"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Acumulador cuerpo"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Editable cuerpo"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición para editar cuerpo"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo editor cuerpo"), tdInt8, moNinguno, teLista, &_apszMOColumnaTiposEditor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú de edición cuerpo"), tdReferencia, moMenu},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formato numérico cuerpo"), tdInt8, moNinguno, teLista,
     &_apszMOTiposFormatoNumerico},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Aspecto del dibujo"), tdInt8, moNinguno, teLista, &_apszMOGenericAspectosDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido pie"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fuente texto pie"), tdFont},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento horizontal texto pie"), tdInt8, moNinguno, teLista,
     &_apszMOGenericAlineacionesHorizontales},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento vertical texto pie"), tdInt8, moNinguno, teLista,
     &_apszMOGenericAlineacionesVerticales},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formato numérico pie"), tdInt8, moNinguno, teLista,
     &_apszMOTiposFormatoNumerico},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Decimales pie"), tdInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo contenido pie"), tdInt32, moNinguno, teLista,
     &_apszMOColumnaTiposContenidoPie},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "ToolTip"), tdTextosIdiomas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ficha extension"), tdIdentificador, moFichaExtension},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Mínimo"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Máximo"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contraseña"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Máscara"), tdTexto},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de menú de contexto"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú de contexto"), tdReferencia, moMenu},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de menú de edición"), tdInt8, moNinguno, teLista,
     &_apszMOColumnaTiposMenuEdicionCuerpo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor incremento"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de botones"), tdInt8, moNinguno, teLista, &_apszMOTipoBotonesSpinBox},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Prefijo"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Sufijo"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Número de decimales"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Autocompletar"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo de validar enlazado"), tdInt8, moNinguno, teLista,
     &_apszMOModoValidarEnlazado},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Vista de datos de lista"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla apuntada"), tdReferencia, moTabla},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo visible"), tdIdentificador, moCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Asignar a contenido"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido inicial"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo modificable"), tdIdentificador, moCampo},
};

// A column can hold children of these two kinds, which is why its style below includes
// etCajaDeObjetos although it is a sub-object itself.
static constexpr EMITipoMapObjeto _aTiposSubObjColumna[] = {moCondicionEstilo, moSubindexador};

// The lambda runs at once during compilation. It lets the fields be set by name while the result
// stays a constant, and fields not mentioned keep the value ZCMapInfo gives them.
constexpr ZCMapInfo _MapinfoColumna = [] {
    ZCMapInfo i;
    i.kind = moColumna;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Columna");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Columnas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "COLUMNA");
    i.icono = "mo_columna";
    i.magic = 0x0BF9;
    // etSubObjeto takes the place of the etMainObjeto used by the other kinds here, and there is
    // no etAsociadoTabla: the column isn't marked as tied to a table of its own.
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    // The count comes from the property enum, and the table has 52 rows, with indices 0 to 51.
    // Several rows look alike for header, body and footer, so check the position and not just the
    // label when adding one.
    i.PonPropiedades<Columna_NumeroPropiedades>(_aMapPropiedadesColumna);
    i.PonSubobjetos(_aTiposSubObjColumna);
    i.OnInit = OnInitColumna;
    // Visibility, post-set, choices and errors are Columna functions here, with no Lista function
    // hooked up directly as happens for a Casillero's origin.
    i.IsVisible = IsVisiblePropiedadColumna;
    i.PostSet = PostSetPropiedadColumna;
    // Resolves the table for a property of the column. Neither Casillero, Cesta nor Cola sets this
    // handler or GetObjeto.
    i.GetTabla = GetTablaPropiedadColumna;
    // The rows for the type of width and the type of context menu are lists without a table of
    // names, so their choices cannot come from the row alone.
    i.GetItems = GetItemsPropiedadColumna;
    i.GetErrores = GetErroresColumna;
    // Older layouts of a column are registered here. Adding, removing, moving or retyping a row
    // makes the present layout an older one, which then has to be described there.
    i.PonVersiones(versionesColumna);
    i.GetObjeto = GetObjetoPropiedadColumna;
    return i;
}();
