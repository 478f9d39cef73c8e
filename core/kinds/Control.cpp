/*
 * Describes the control kind: its labels, its stored properties and the functions that handle it.
 * First come the name lists for enumerated properties, each wrapped in a ZCNombresEnum with its
 * translation context and, for two of them, with icons. The property table then points at some of
 * these lists, row by row. At the end _MapinfoControl joins the table, the kinds of sub-object and
 * the hooks into one constant. All of it is evaluated at compile time, so a list has to be defined
 * before the row that takes its address.
 */
#include "core/kinds/Control.h"
#include "core/kinds/SinEfecto.h"

// Names go by position: "Dibujo" is 0, "Botón" is 5 and "Tree Widget", the last, is 44. The type
// is stored as a small number, so a name inserted in the middle would relabel the controls that
// follow it; new ones belong at the end, in step with the enum.
static constexpr const char* nombresControlTipos[] = {
    QT_TRANSLATE_NOOP("MapControlTipos", "Dibujo"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Caja de grupo"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Texto estático"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Nombre de campo"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Edición alfabética"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Botón"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Botón de radio"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Botón de check"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Edición numérica"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Calendario"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Barra de progreso"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Deslizador"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Dial"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Separador de formularios"),
    QT_TRANSLATE_NOOP("MapControlTipos", "ComboBox"),
    QT_TRANSLATE_NOOP("MapControlTipos", "ListBox"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Vista de datos"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Caja de formularios"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Caja de texto"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Pelicula"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Visor HTML"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Objeto dibujo"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Layout"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Espaciador"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Edición Fecha/Hora"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Edición Fecha"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Edición Hora"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Caja de texto enriquecido"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Pila de formularios"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Reloj"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Manómetro"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Termómetro"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Rueda"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Imagen Svg"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Botón Svg"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Interruptor Svg"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Switch Svg"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Reloj indicador Svg"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Menú arbolado"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Edición fórmula"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Edición senda de fichero"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Edición senda de directorio"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Splitter"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Data Catcher Edit"),
    QT_TRANSLATE_NOOP("MapControlTipos", "Tree Widget"),
};
// Runs parallel to the names, five to a line, so nine lines make 45. Some types share an icon:
// "tc_boton" serves positions 5 and 34, "tc_botoncheck" 7, 35 and 36, "tc_manometro" 30 and 37.
// Keep such repeats, since dropping one would shift every icon behind it.
static constexpr const char* iconosControlTipos[] = {
    "tc_dibujo",        "tc_linea",        "tc_textoestatico", "tc_nombrecampo",    "tc_edicion",
    "tc_boton",         "tc_botonradio",   "tc_botoncheck",    "tc_microscrollers", "tc_calendario",
    "tc_barraprogreso", "tc_slider",       "tc_dial",          "tc_tabwidget",      "tc_combobox",
    "tc_listbox",       "tc_pvcontrol",    "tc_toolbox",       "tc_textbox",        "tc_pelicula",
    "tc_visorhtml",     "tc_objetodibujo", "tc_layout",        "tc_spacer",         "tc_ediciontiempo",
    "tc_edicionfecha",  "tc_edicionhora",  "tc_richtextbox",   "tc_stacked",        "tc_reloj",
    "tc_manometro",     "tc_termometro",   "tc_rueda",         "tc_imagensvg",      "tc_boton",
    "tc_botoncheck",    "tc_botoncheck",   "tc_manometro",     "tc_treemenu",       "tc_edicionformula",
    "tc_edicionfile",   "tc_ediciondir",   "tc_splitter",      "tc_edicion",        "tc_treemenu"};
// The array takes its size from its entries. Without this check a type added to the enum but not
// here would be looked up past the end. It counts the names; the icon of a new type has to be
// added along with it.
static_assert(std::size(nombresControlTipos) == ctNumeroDeTipos);
// Qt finds a translation by context and source text, so the context given here has to equal the
// one in the macros above. A constexpr variable has internal linkage unless an extern declaration
// is already in view, so the header that declares it must stay included.
constexpr ZCNombresEnum _apszMOControlTipos("MapControlTipos", nombresControlTipos, iconosControlTipos);

// The commands marked "controlado" lie at no fixed distance from their plain forms: "Aceptar" is 0
// and its controlled form 13, but "Deshacer" is 16 and its controlled form 17. One cannot be
// computed from the other by adding a constant. "Aceptar sin cerrar" at 20 has no such partner.
static constexpr const char* nombresControlComandos[] = {
    QT_TRANSLATE_NOOP("MapControlComandos", "Aceptar"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Cancelar"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Eliminar"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Alta de maestro"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Edición de maestro"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Localizar maestro"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Acción"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Menú"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Ejecutar proceso"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Ejecutar manejador de evento"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Moverse a hermano"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Mostrar subformulario modal"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Mostrar subformulario popup"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Aceptar controlado"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Cancelar controlado"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Eliminar controlado"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Deshacer"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Deshacer controlado"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Mover foco al control siguiente"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Mover foco al control anterior"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Aceptar sin cerrar"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Alta de ficha en tabla de extensión"),
    QT_TRANSLATE_NOOP("MapControlComandos", "Alta controlada de ficha en tabla de extensión"),
};
// Ties the 23 names to the enum, so a command cannot be added on one side alone.
static_assert(std::size(nombresControlComandos) == cmdNumeroDeComandos);
// Offered by the row "Comando". This list has no icons, so it passes just context and names.
constexpr ZCNombresEnum _apszMOControlComandos("MapControlComandos", nombresControlComandos);

// Text is 1, icons are 2 and both together 3, the sum of the two; another order would undo that.
static constexpr const char* nombresControlBarrasHerramientas[] = {
    QT_TRANSLATE_NOOP("MapControlBarrasHerramientas", "Ninguna"),
    QT_TRANSLATE_NOOP("MapControlBarrasHerramientas", "Texto"),
    QT_TRANSLATE_NOOP("MapControlBarrasHerramientas", "Iconos"),
    QT_TRANSLATE_NOOP("MapControlBarrasHerramientas", "Texto e iconos"),
};
// The row "Barra de herramientas" is a list without a name table, so this one is not tied to it
// there.
constexpr ZCNombresEnum _apszMOControlBarrasHerramientas("MapControlBarrasHerramientas",
                                                         nombresControlBarrasHerramientas);

static constexpr const char* nombresControlTiposEspaciador[] = {
    QT_TRANSLATE_NOOP("MapControlTiposEspaciador", "Espaciador fijo"),
    QT_TRANSLATE_NOOP("MapControlTiposEspaciador", "Espaciador expandible"),
};
// Same order as the names: the fixed spacer first, then the expanding one. Both are pictures of a
// horizontal spacer.
static constexpr const char* iconosControlTiposEspaciador[] = {"tc_spacerhorizontalfijo",
                                                               "tc_spacerhorizontalexpandible"};
// The row "Tipo de espaciador" takes the address of this constant.
constexpr ZCNombresEnum _apszMOControlTiposEspaciador("MapControlTiposEspaciador", nombresControlTiposEspaciador,
                                                      iconosControlTiposEspaciador);

static constexpr const char* nombresControlTiposRedimensionEnLayout[] = {
    QT_TRANSLATE_NOOP("MapControlTiposRedimensionEnLayout", "Por defecto"),
    QT_TRANSLATE_NOOP("MapControlTiposRedimensionEnLayout", "Fijo"),
    QT_TRANSLATE_NOOP("MapControlTiposRedimensionEnLayout", "Proporcional"),
};
// One list serves two rows, "Ancho en layout" and "Alto en layout", so an option added here turns
// up for both width and height.
constexpr ZCNombresEnum _apszMOControlTiposRedimensionEnLayout("MapControlTiposRedimensionEnLayout",
                                                               nombresControlTiposRedimensionEnLayout);

// Position 0 means no menu. The other three tell apart the left button, the right button and a
// hidden one.
static constexpr const char* nombresControlTiposMenuBoton[] = {
    QT_TRANSLATE_NOOP("MapControlTiposMenuBoton", "Ninguno"),
    QT_TRANSLATE_NOOP("MapControlTiposMenuBoton", "Botón izquierda"),
    QT_TRANSLATE_NOOP("MapControlTiposMenuBoton", "Botón derecha"),
    QT_TRANSLATE_NOOP("MapControlTiposMenuBoton", "Botón oculto"),
};
// Belongs to the row "Tipo de menú de botón"; the menu itself is named by the next row, a
// reference to a moMenu object.
constexpr ZCNombresEnum _apszMOControlTiposMenuBoton("MapControlTiposMenuBoton", nombresControlTiposMenuBoton);

// After "Ninguno" at 0 come three families of three, each flat, sunken and raised. The position is
// 1 + 3 * family + relief: "Panel hundido" is family 1, relief 1, hence 5. A new relief would have
// to go into each family and would renumber those behind it.
static constexpr const char* nombresControlBordes[] = {
    QT_TRANSLATE_NOOP("MapControlBordes", "Ninguno"),
    QT_TRANSLATE_NOOP("MapControlBordes", "Caja a nivel"),
    QT_TRANSLATE_NOOP("MapControlBordes", "Caja hundido"),
    QT_TRANSLATE_NOOP("MapControlBordes", "Caja elevado"),
    QT_TRANSLATE_NOOP("MapControlBordes", "Panel a nivel"),
    QT_TRANSLATE_NOOP("MapControlBordes", "Panel hundido"),
    QT_TRANSLATE_NOOP("MapControlBordes", "Panel elevado"),
    QT_TRANSLATE_NOOP("MapControlBordes", "Con estilo a nivel"),
    QT_TRANSLATE_NOOP("MapControlBordes", "Con estilo hundido"),
    QT_TRANSLATE_NOOP("MapControlBordes", "Con estilo elevado"),
};
// Offered by the row "Borde". The thickness is a separate number in the row after it.
constexpr ZCNombresEnum _apszMOControlBordes("MapControlBordes", nombresControlBordes);

// The same order as Qt::ScrollBarPolicy, where as needed is 0, always off 1 and always on 2.
static constexpr const char* nombresControlBarrasScroll[] = {
    QT_TRANSLATE_NOOP("MapControlBarrasScroll", "Automático"),
    QT_TRANSLATE_NOOP("MapControlBarrasScroll", "Nunca"),
    QT_TRANSLATE_NOOP("MapControlBarrasScroll", "Siempre"),
};
constexpr ZCNombresEnum _apszMOControlBarrasScroll("MapControlBarrasScroll", nombresControlBarrasScroll);

// Monday is 0 and Sunday 1 here, while Qt::DayOfWeek has 1 and 7, so the position has to be
// translated and cannot be cast.
static constexpr const char* nombresControlIniciosSemana[] = {
    QT_TRANSLATE_NOOP("MapControlIniciosSemana", "Inicio semana Lunes"),
    QT_TRANSLATE_NOOP("MapControlIniciosSemana", "Inicio semana Domingo"),
};
// Like the lists for tabs, HTML viewer, date editor and splitter below, it is not tied to any row
// of the property table. The row "Opciones" is a list that has no name table.
constexpr ZCNombresEnum _apszMOControlIniciosSemana("MapControlIniciosSemana", nombresControlIniciosSemana);

// The same order as QTabWidget::TabPosition: North 0, South 1, West 2, East 3.
static constexpr const char* nombresControlPosicionesTabs[] = {
    QT_TRANSLATE_NOOP("MapControlPosicionesTabs", "Arriba"),
    QT_TRANSLATE_NOOP("MapControlPosicionesTabs", "Abajo"),
    QT_TRANSLATE_NOOP("MapControlPosicionesTabs", "Izquierda"),
    QT_TRANSLATE_NOOP("MapControlPosicionesTabs", "Derecha"),
};
constexpr ZCNombresEnum _apszMOControlPosicionesTabs("MapControlPosicionesTabs", nombresControlPosicionesTabs);

// Tells whether the content is an address to load or the HTML text itself, so swapping the two
// would make one be taken for the other.
static constexpr const char* nombresControlOpcionesVisorHtml[] = {
    QT_TRANSLATE_NOOP("MapControlOpcionesVisorHtml", "Contenido=Url"),
    QT_TRANSLATE_NOOP("MapControlOpcionesVisorHtml", "Contenido=Texto Html"),
};
constexpr ZCNombresEnum _apszMOControlOpcionesVisorHtml("MapControlOpcionesVisorHtml", nombresControlOpcionesVisorHtml);

// Without calendar is 0 and with calendar is 1, so the position also reads as a yes or no.
static constexpr const char* nombresControlOpcionesEditFecha[] = {
    QT_TRANSLATE_NOOP("MapControlOpcionesEditFecha", "Sin calendario"),
    QT_TRANSLATE_NOOP("MapControlOpcionesEditFecha", "Con calendario"),
};
constexpr ZCNombresEnum _apszMOControlOpcionesEditFecha("MapControlOpcionesEditFecha", nombresControlOpcionesEditFecha);

// Horizontal is 0 and vertical 1, one less than Qt::Horizontal and Qt::Vertical, which are 1 and
// 2. A direct cast to Qt::Orientation would therefore be wrong.
static constexpr const char* nombresControlOpcionesSplitter[] = {
    QT_TRANSLATE_NOOP("MapControlOpcionesSplitter", "Horizontal"),
    QT_TRANSLATE_NOOP("MapControlOpcionesSplitter", "Vertical"),
};
constexpr ZCNombresEnum _apszMOControlOpcionesSplitter("MapControlOpcionesSplitter", nombresControlOpcionesSplitter);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesControl[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ancho"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alto"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición X"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición Y"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "ToolTip"), tdTextosIdiomas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Seleccionable con Tab"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición de visible"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición de activo"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Sólo lectura"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Borde"), tdInt8, moNinguno, teLista, &_apszMOControlBordes},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tamaño del borde"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ficha extension"), tdIdentificador, moFichaExtension},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido"), tdFormula, moNinguno, teFormulaFicha},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor"), tdTexto},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de fondo"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de primer plano"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de base"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de texto"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de botón"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color texto de botón"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fondo opaco"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fuente"), tdFont},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento horizontal"), tdInt8, moNinguno, teLista,
     &_apszMOGenericAlineacionesHorizontales},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento vertical"), tdInt8, moNinguno, teLista,
     &_apszMOGenericAlineacionesVerticales},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Multilineas"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Dibujo"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Aspecto de dibujo"), tdInt8, moNinguno, teLista, &_apszMOGenericAspectosDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tecla aceleradora"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Combinación de la tecla aceleradora"), tdInt8, moNinguno, teLista,
     &_apszMOGenericCombinacionesTeclasAceleradoras},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo"), tdFormula, moNinguno, teCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo objeto"), tdFormula, moNinguno, teCampoObjeto},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Orientación"), tdInt8, moNinguno, teLista, &_apszMOGenericOrientaciones},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Barras de scroll"), tdInt8, moNinguno, teLista, &_apszMOControlBarrasScroll},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Plano"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Texto visible"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Opciones"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Estilos avanzados"), tdUInt32},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tamaño de icono"), tdInt8, moNinguno, teLista, &_apszMOGenericSizeIcono},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Mínimo"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Máximo"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contraseña"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Máscara"), tdTexto},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Botón por defecto"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Barra de herramientas"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú de contexto"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Estilos de texto"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formato"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineación"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Numeración y viñetas"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Comando"), tdInt8, moNinguno, teLista, &_apszMOControlComandos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo"), tdIdentificador, moCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Evento"), tdIdentificador, moEventoSlot},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto"), tdReferenciaTotal},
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
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de layout"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Espaciado"), tdInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen izquierdo"), tdInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen derecho"), tdInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen superior"), tdInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen inferior"), tdInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de espaciador"), tdInt8, moNinguno, teLista,
     &_apszMOControlTiposEspaciador},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ancho en layout"), tdInt8, moNinguno, teLista,
     &_apszMOControlTiposRedimensionEnLayout},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alto en layout"), tdInt8, moNinguno, teLista,
     &_apszMOControlTiposRedimensionEnLayout},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de menú de contexto"), tdInt8, moNinguno, teLista,
     &_apszMOTiposMenuContexto},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú de contexto"), tdReferencia, moMenu},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de menú de botón"), tdInt8, moNinguno, teLista,
     &_apszMOControlTiposMenuBoton},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú de botón"), tdReferencia, moMenu},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor nominal"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor crítico"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor incremento"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Autocompletar"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formato local"), tdInt8, moNinguno, teLista, &_apszMOTiposFormatoNumerico},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de botones"), tdInt8, moNinguno, teLista, &_apszMOTipoBotonesSpinBox},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Prefijo"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Sufijo"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Número de decimales"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Vista de datos de lista"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo de validar enlazado"), tdInt8, moNinguno, teLista,
     &_apszMOModoValidarEnlazado},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla apuntada"), tdReferencia, moTabla},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo visible"), tdIdentificador, moCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Asignar a contenido"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido inicial"), tdFormula},
};

// The kinds of sub-object that a control declares, passed to PonSubobjetos below.
static constexpr EMITipoMapObjeto _aTiposSubObjControl[] = {moSubcontrol, moSubindexador};

// The lambda is called on the spot, which lets a constant be filled statement by statement. As it
// runs at compile time, whatever it uses has to be usable in a constant expression. Assigning a
// hook stores the address of a function and calls nothing.
constexpr ZCMapInfo _MapinfoControl = [] {
    ZCMapInfo i;
    i.kind = moControl;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Control");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Controles");
    // The default identifier is marked for translation like the labels, so code should not count
    // on this literal text.
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "CONTROL");
    i.icono = "mo_generico";
    i.magic = 0x17C0;
    // The same flags as the style condition. Constante, by contrast, has etMainObjeto in place of
    // etSubObjeto.
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    // Properties are told apart by index, not by label: "Campo" occurs twice, once as a formula
    // and once as an identifier, and "Menú de contexto" once as a yes or no and once as a
    // reference. The rows "Objeto 1" to "Objeto 10" are adjacent and of type tdReferenciaTotal,
    // which is the layout that the chain functions need, as they reach slot n by adding n to the
    // first index. A row put between them would break that count.
    i.PonPropiedades<Control_NumeroPropiedades>(_aMapPropiedadesControl);
    i.PonSubobjetos(_aTiposSubObjControl);
    i.OnInit = OnInitControl;
    // One table serves all 45 control types, so rows for a gauge, a text editor and a layout stand
    // side by side. This hook is given to decide on the visibility of a property.
    i.IsVisible = IsVisiblePropiedadControl;
    i.PostSet = PostSetPropiedadControl;
    // Stands where the style condition has GetTablaDeFormulas, so it must have the same signature:
    // property index, object and the reference to fill.
    i.GetTabla = GetTablaPropiedadControl;
    // "Tipo", "Tecla aceleradora", "Opciones", "Barra de herramientas" and "Tipo de layout" are
    // lists with no name table in their rows, so their choices have to come from code. A new
    // teLista row without a table needs the same care.
    i.GetItems = GetItemsPropiedadControl;
    i.IsEnableAlta = IsEnableAltaTipoSubObjetoControl;
    i.PonVersiones(versionesControl);
    // GetObjetoPropiedad returns null for properties of type tdIdentificador. A control has
    // several, such as "Ficha extension", "Evento" and "Campo visible", so they need a hook of
    // their own if they are to lead to an object.
    i.GetObjeto = GetObjetoPropiedadControl;
    i.GetErrores = GetErroresControl;
    i.PuedeFaltar = PuedeFaltarControl;
    i.SigueSenda = SigueSendaControl;
    return i;
}();
