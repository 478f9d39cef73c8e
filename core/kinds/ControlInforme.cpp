/*
 * Describes a report control to the object model as constant data: the names and icons of its
 * enumerations, the table of its 39 properties, and the ZCMapInfo record that ties the table to
 * the rule functions. The lists work by position, with the enums of ControlInforme.h as indexes,
 * so an entry added, removed or moved here needs the same change there. Definitions run from the
 * lists to the property table, which points to them, and then to the record, which takes in the
 * table. The record holds only pointers to the rules; none of them is written here.
 */
#include "core/kinds/ControlInforme.h"

#include "core/kinds/SinEfecto.h"

// Indexed by EMITipoControlInforme: entry 5, "SubInforme", belongs to tciSubInforme.
// QT_TRANSLATE_NOOP leaves the literal as it is and only marks it for extraction by lupdate, so
// the translated text has to be looked up at run time.
static constexpr const char* nombresControlInformeTipos[] = {
    QT_TRANSLATE_NOOP("MapControlInformeTipos", "Texto"),
    QT_TRANSLATE_NOOP("MapControlInformeTipos", "Texto enriquecido"),
    QT_TRANSLATE_NOOP("MapControlInformeTipos", "Dibujo estático"),
    QT_TRANSLATE_NOOP("MapControlInformeTipos", "Campo objeto dibujo"),
    QT_TRANSLATE_NOOP("MapControlInformeTipos", "Figura"),
    QT_TRANSLATE_NOOP("MapControlInformeTipos", "SubInforme"),
    QT_TRANSLATE_NOOP("MapControlInformeTipos", "Código de barras"),
    QT_TRANSLATE_NOOP("MapControlInformeTipos", "Secuencia de escape"),
};
// Parallel to the names above: position 6 holds "tc_codigobarras" as position 6 there holds the
// bar code. A new type needs its icon at the same position as its name, or the later icons move to
// the wrong types.
static constexpr const char* iconosControlInformeTipos[] = {"tc_textoestatico", "tc_textbox",        "tc_dibujo",
                                                            "tc_objetodibujo",  "tc_figura",         "tc_subinforme",
                                                            "tc_codigobarras",  "tc_secuenciaescape"};
// The first argument repeats the context of the QT_TRANSLATE_NOOP lines, since Qt finds a
// translation by context and text together. A constexpr at namespace scope would have internal
// linkage by itself; the extern declaration in the header, seen first, lets other files link to
// this object.
constexpr ZCNombresEnum _apszMOControlInformeTipos("MapControlInformeTipos", nombresControlInformeTipos,
                                                   iconosControlInformeTipos);

// In the order of ETipoDeFigura, so that figElipse, with value 4, finds the fifth name.
static constexpr const char* nombresControlInformeTiposDeFigura[] = {
    QT_TRANSLATE_NOOP("MapControlInformeTiposDeFigura", "Línea horizontal"),
    QT_TRANSLATE_NOOP("MapControlInformeTiposDeFigura", "Línea vertical"),
    QT_TRANSLATE_NOOP("MapControlInformeTiposDeFigura", "Rectángulo"),
    QT_TRANSLATE_NOOP("MapControlInformeTiposDeFigura", "Rectángulo redondeado"),
    QT_TRANSLATE_NOOP("MapControlInformeTiposDeFigura", "Elipse"),
};
// Built from names alone: the figures have no icon list.
constexpr ZCNombresEnum _apszMOControlInformeTiposDeFigura("MapControlInformeTiposDeFigura",
                                                           nombresControlInformeTiposDeFigura);

// In the order of EMITipoBarCode, from barEan13 at 0 to barCode11 at 8.
static constexpr const char* nombresControlInformeTiposBarCode[] = {
    QT_TRANSLATE_NOOP("MapControlInformeTiposBarCode", "Ean13"),
    QT_TRANSLATE_NOOP("MapControlInformeTiposBarCode", "Ean8"),
    QT_TRANSLATE_NOOP("MapControlInformeTiposBarCode", "UPC"),
    QT_TRANSLATE_NOOP("MapControlInformeTiposBarCode", "Code39"),
    QT_TRANSLATE_NOOP("MapControlInformeTiposBarCode", "Code39ext"),
    QT_TRANSLATE_NOOP("MapControlInformeTiposBarCode", "Interleaved25"),
    QT_TRANSLATE_NOOP("MapControlInformeTiposBarCode", "Codabar"),
    QT_TRANSLATE_NOOP("MapControlInformeTiposBarCode", "Code128"),
    QT_TRANSLATE_NOOP("MapControlInformeTiposBarCode", "Code11"),
};
// Stops the build when a bar code type is added to the enum without its name, or the reverse: both
// sides are 9 now. It compares only the counts, so two names swapped by mistake would still pass.
static_assert(std::size(nombresControlInformeTiposBarCode) == barNumeroDeTipos);
constexpr ZCNombresEnum _apszMOControlInformeTiposBarCode("MapControlInformeTiposBarCode",
                                                          nombresControlInformeTiposBarCode);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesControlInforme[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo"), tdInt8, moNinguno, teLista, &_apszMOControlInformeTipos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ancho"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alto"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición X"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición Y"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo objeto texto"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo objeto dibujo"), tdFormula, moNinguno, teCampoObjeto},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Dibujo"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición de visible"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de fondo"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de primer plano"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de base"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de texto"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fondo opaco"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tamaño del borde"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Borde izquierdo"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Borde derecho"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Borde arriba"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Borde abajo"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fuente"), tdFont},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento horizontal"), tdInt8, moNinguno, teLista,
     &_apszMOGenericAlineacionesHorizontales},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento vertical"), tdInt8, moNinguno, teLista,
     &_apszMOGenericAlineacionesVerticales},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Multilíneas"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Orientación"), tdInt8, moNinguno, teLista, &_apszMOGenericOrientaciones},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Altura variable"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Puede partirse"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Evitar ser último al partir sección"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Aspecto de dibujo"), tdInt8, moNinguno, teLista, &_apszMOGenericAspectosDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de figura"), tdInt8, moNinguno, teLista,
     &_apszMOControlInformeTiposDeFigura},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tamaño de línea"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 1"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 2"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 3"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 4"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 5"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de código de barras"), tdInt8, moNinguno, teLista,
     &_apszMOControlInformeTiposBarCode},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Zoom"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Estilos avanzados"), tdUInt32},
};

// The lambda is called on the spot, which allows plain assignments to fill a record that is
// constant afterwards. Being constexpr, everything assigned must be known at compile time;
// literals, addresses of static tables and addresses of functions all are.
constexpr ZCMapInfo _MapinfoControlInforme = [] {
    ZCMapInfo i;
    i.kind = moControlInforme;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Control");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Controles");
    // The identifier by default; OnInitControlInforme then sets one taken from the type of
    // control.
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "CONTROL");
    i.icono = "mo_generico";
    i.magic = 0x0FFF;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    // The template argument is the closing constant of the property enum, 39, and the table has as
    // many rows. A new property therefore goes into both, at the same position.
    i.PonPropiedades<ControlInforme_NumeroPropiedades>(_aMapPropiedadesControlInforme);
    // From here on the record gets the functions that give the control its behaviour. Those taking
    // an int receive a property index, a ControlInforme_ constant, and answer for that property
    // alone.
    i.OnInit = OnInitControlInforme;
    i.IsEnable = IsEnablePropiedadControlInforme;
    i.IsVisible = IsVisiblePropiedadControlInforme;
    i.PostSet = PostSetPropiedadControlInforme;
    i.GetTabla = GetTablaDeFormulas;
    i.GetItems = GetItemsPropiedadControlInforme;
    i.GetErrores = GetErroresControlInforme;
    return i;
}();
