/*
 * Describes the action kind to the object map through constant data: the names of the commands,
 * the list of properties and the record that joins them with the functions for this kind. The
 * tables are constant expressions, ready before any code runs. _MapinfoAction is the entry point:
 * the property table, the subobject types and the function pointers are reached through it.
 * Positions in the tables carry meaning, so rows cannot be moved freely.
 */
#include "core/kinds/Action.h"
#include "core/kinds/SinEfecto.h"

// The position of a text is the number of its command, so a new command needs its text at the
// place that its value has in the enumeration. The macro marks the text for translation and leaves
// a plain literal, which is what allows a constexpr array.
static constexpr const char* nombresActionComandos[] = {
    QT_TRANSLATE_NOOP("MapActionComandos", "Disparar objetos"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Ficha: Formulario de alta"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Ficha: Formulario de modificación"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Ficha: Formulario de baja"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Ficha: Fundir ficha"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Ficha: Alta de maestro"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Ficha: Edición de maestro"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Ficha: Localizar maestro"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Lista: Filtrar"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Lista: Rebuscar"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Lista: Modificar campo"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Lista: Modificar campo condicionado"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Lista: Multipartir"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Lista: Partir"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Lista: Reordenar"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Lista: Invertir"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Lista: Generar lista con seleccionados"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Lista: Quitar de la lista el seleccionado"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Lista: Campos duplicados"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Lista: Combinar"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Navegante: Navegar a plurales de uno"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Navegante: Navegar a plurales de todos"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Navegante: Navegar a maestros"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Archivo: Multitarea (Procesos, colas y servicios)"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Archivo: Salir"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Editar: Cortar"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Editar: Copiar"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Editar: Pegar"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Ventana: Cerrar"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Ventana: Cerrar todas"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Ventana: Cascada"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Ventana: Mosaico"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Ventana: Panel anterior"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Ventana: Panel siguiente"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Ver: Pantalla completa"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Ayuda: Ayuda"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Ayuda: Acerca de..."),
    QT_TRANSLATE_NOOP("MapActionComandos", "Disparar señal"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Archivo: Caché de fichas"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Página web"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Ejecutar proceso 2º Plano"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Lista: generar vista con otro visor"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Archivo: Modificar contraseña del usuario"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Archivo: Configurar impresoras lógicas"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Página web con inspector"),
    QT_TRANSLATE_NOOP("MapActionComandos", "Mensajes y alertas"),
};
// The array takes its size from the texts, so a missing or surplus one fails to compile. This
// compares the count alone: two texts in swapped places would still pass and show under each
// other's command.
static_assert(std::size(nombresActionComandos) == accNumeroDeComandos);
// The context given here must be the one in the marking macros above, or the names would not be
// found in the translations. Being constexpr, the object is local to this file unless an earlier
// declaration makes it extern, so that declaration has to be seen before this line.
constexpr ZCNombresEnum _apszMOActionComandos("MapActionComandos", nombresActionComandos);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesAction[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Origen"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Texto de estado"), tdTextosIdiomas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Texto de tooltip"), tdTextosIdiomas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Texto de ayuda"), tdTextosIdiomas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Texto de icono"), tdTextosIdiomas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tecla aceleradora"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Combinación de la tecla aceleradora"), tdInt8, moNinguno, teLista,
     &_apszMOGenericCombinacionesTeclasAceleradoras},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Comando"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario"), tdReferencia, moFormulario},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo"), tdIdentificador, moCampo},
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
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 11"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 12"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 13"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 14"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 15"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 16"), tdReferenciaTotal},
};

// The single kind of object that the action lists as a subobject; the array form is what
// PonSubobjetos takes below.
static constexpr EMITipoMapObjeto _aTiposSubObjAction[] = {moInsertarEn};

// A lambda called on the spot fills the record member by member, by name, and the result is still
// a constant. Whatever is assigned inside must therefore be usable at compile time: literals,
// flags, addresses of static tables and functions. A value computed at run time would not compile.
// As with the command names, use from other files depends on an earlier extern declaration.
constexpr ZCMapInfo _MapinfoAction = [] {
    ZCMapInfo i;
    i.kind = moAction;
    // The singular, the plural and the default identifier are kept as marked source texts under
    // the context "ZCMapObjeto", the same one the property names use. They are not translated at
    // this point, since no translator exists while compiling.
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Acción");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Acciones");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "ACCION");
    i.icono = "mo_action";
    i.magic = 0x1388;
    // Independent flags joined into one value; adding or removing one leaves the others as they
    // are.
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etPermiteTablaVacia;
    i.estiloMask = eoPrivado | eoPuntoDeInsercion;
    // The number of properties is passed from the enumeration, apart from the table, so a new
    // property needs both a row and an enumerator, at the same position.
    i.PonPropiedades<Action_NumeroPropiedades>(_aMapPropiedadesAction);
    i.PonSubobjetos(_aTiposSubObjAction);
    // From here to GetErrores the members receive plain functions, which must have the exact
    // signature of the member. They take no state from this record, so what they need has to reach
    // them as arguments.
    i.IsVisible = IsVisiblePropiedadAction;
    i.PostSet = PostSetPropiedadAction;
    i.GetTabla = GetTablaPropiedadAction;
    // The origin, the accelerator key and the command are list properties whose rows name no table
    // of texts, while the key combination points to its own.
    i.GetItems = GetItemsPropiedadAction;
    // The rows for the object and its sixteen numbered companions give no kind of object, unlike
    // the icon or the form, which are fixed to moDibujo and moFormulario.
    i.GetObjeto = GetObjetoPropiedadAction;
    i.GetErrores = GetErroresAction;
    return i;
}();
