/*
 * Describes the report kind as constant data: the names of its enumerated values, the rows of its
 * properties, the kinds of objects it contains and the ZCMapInfo that joins them to the hooks. The
 * link with the header is by position alone: a name stands at the number of its enum value, and a
 * property row at the number of its Informe_ index. Whatever is inserted or moved on one side must
 * be moved on the other. Texts are marked here for translation and stay untranslated in the
 * tables.
 */
#include "core/kinds/Informe.h"
#include "core/model/ZCMapObjDeTabla.h"

// By the value of EMISalidaInforme: 0, salSeleccion, is the selection dialog and 4, salFichero,
// the file.
static constexpr const char* nombresInformeSalidas[] = {
    QT_TRANSLATE_NOOP("MapInformeSalidas", "Cuadro de selección de impresora"),
    QT_TRANSLATE_NOOP("MapInformeSalidas", "Impresora por defecto"),
    QT_TRANSLATE_NOOP("MapInformeSalidas", "Impresora lógica"),
    QT_TRANSLATE_NOOP("MapInformeSalidas", "Presentación preliminar"),
    QT_TRANSLATE_NOOP("MapInformeSalidas", "Fichero"),
};
// The first argument repeats the translation context marked on each text; the two must stay equal
// for a translation to be found.
constexpr ZCNombresEnum _apszMOInformeSalidas("MapInformeSalidas", nombresInformeSalidas);

// By the value of EMIResolucionInforme, so an object that holds 0 has the high resolution.
static constexpr const char* nombresInformeResoluciones[] = {
    QT_TRANSLATE_NOOP("MapInformeResoluciones", "Alta"),
    QT_TRANSLATE_NOOP("MapInformeResoluciones", "Pantalla"),
};
constexpr ZCNombresEnum _apszMOInformeResoluciones("MapInformeResoluciones", nombresInformeResoluciones);

static constexpr const char* nombresInformeOrientaciones[] = {
    QT_TRANSLATE_NOOP("MapInformeOrientaciones", "Vertical"),
    QT_TRANSLATE_NOOP("MapInformeOrientaciones", "Horizontal"),
};
constexpr ZCNombresEnum _apszMOInformeOrientaciones("MapInformeOrientaciones", nombresInformeOrientaciones);

// In alphabetical order, not by size, and the enum follows it: B1 is 11, B10 is 12 and B2 is 13.
// There are 30 names, from 0 to 29.
static constexpr const char* nombresInformePaperSizes[] = {
    QT_TRANSLATE_NOOP("MapInformePaperSizes", "A0"),        QT_TRANSLATE_NOOP("MapInformePaperSizes", "A1"),
    QT_TRANSLATE_NOOP("MapInformePaperSizes", "A2"),        QT_TRANSLATE_NOOP("MapInformePaperSizes", "A3"),
    QT_TRANSLATE_NOOP("MapInformePaperSizes", "A4"),        QT_TRANSLATE_NOOP("MapInformePaperSizes", "A5"),
    QT_TRANSLATE_NOOP("MapInformePaperSizes", "A6"),        QT_TRANSLATE_NOOP("MapInformePaperSizes", "A7"),
    QT_TRANSLATE_NOOP("MapInformePaperSizes", "A8"),        QT_TRANSLATE_NOOP("MapInformePaperSizes", "A9"),
    QT_TRANSLATE_NOOP("MapInformePaperSizes", "B0"),        QT_TRANSLATE_NOOP("MapInformePaperSizes", "B1"),
    QT_TRANSLATE_NOOP("MapInformePaperSizes", "B10"),       QT_TRANSLATE_NOOP("MapInformePaperSizes", "B2"),
    QT_TRANSLATE_NOOP("MapInformePaperSizes", "B3"),        QT_TRANSLATE_NOOP("MapInformePaperSizes", "B4"),
    QT_TRANSLATE_NOOP("MapInformePaperSizes", "B5"),        QT_TRANSLATE_NOOP("MapInformePaperSizes", "B6"),
    QT_TRANSLATE_NOOP("MapInformePaperSizes", "B7"),        QT_TRANSLATE_NOOP("MapInformePaperSizes", "B8"),
    QT_TRANSLATE_NOOP("MapInformePaperSizes", "B9"),        QT_TRANSLATE_NOOP("MapInformePaperSizes", "C5E"),
    QT_TRANSLATE_NOOP("MapInformePaperSizes", "Comm10E"),   QT_TRANSLATE_NOOP("MapInformePaperSizes", "DLE"),
    QT_TRANSLATE_NOOP("MapInformePaperSizes", "Executive"), QT_TRANSLATE_NOOP("MapInformePaperSizes", "Folio"),
    QT_TRANSLATE_NOOP("MapInformePaperSizes", "Ledger"),    QT_TRANSLATE_NOOP("MapInformePaperSizes", "Legal"),
    QT_TRANSLATE_NOOP("MapInformePaperSizes", "Letter"),    QT_TRANSLATE_NOOP("MapInformePaperSizes", "Tabloid"),
};
// The row of the paper size points to no name table, unlike the other lists. Its value may be
// psPorDefecto, -1, which has no entry here.
constexpr ZCNombresEnum _apszMOInformePaperSizes("MapInformePaperSizes", nombresInformePaperSizes);

// Value 0 means no margin; the default margin is 1, so a zeroed property does not select it.
static constexpr const char* nombresInformeMargenes[] = {
    QT_TRANSLATE_NOOP("MapInformeMargenes", "Ninguno"),
    QT_TRANSLATE_NOOP("MapInformeMargenes", "Por defecto"),
    QT_TRANSLATE_NOOP("MapInformeMargenes", "Fijo"),
};
constexpr ZCNombresEnum _apszMOInformeMargenes("MapInformeMargenes", nombresInformeMargenes);

static constexpr const char* nombresInformeModosPrintPreview[] = {
    QT_TRANSLATE_NOOP("MapInformeModosPrintPreview", "Una página"),
    QT_TRANSLATE_NOOP("MapInformeModosPrintPreview", "Dos páginas"),
    QT_TRANSLATE_NOOP("MapInformeModosPrintPreview", "Todas las páginas"),
};
constexpr ZCNombresEnum _apszMOInformeModosPrintPreview("MapInformeModosPrintPreview", nombresInformeModosPrintPreview);

// By the value of EMIZoomPrintPreviewInforme: 0 fits the whole page, 1 its width.
static constexpr const char* nombresInformeZoomsPrintPreview[] = {
    QT_TRANSLATE_NOOP("MapInformeZoomsPrintPreview", "Página completa"),
    QT_TRANSLATE_NOOP("MapInformeZoomsPrintPreview", "Ancho de página"),
};
constexpr ZCNombresEnum _apszMOInformeZoomsPrintPreview("MapInformeZoomsPrintPreview", nombresInformeZoomsPrintPreview);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesInforme[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Salida por defecto"), tdInt8, moNinguno, teLista, &_apszMOInformeSalidas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Impresora lógica"), tdReferencia, moImpresoraLogica},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ruta del fichero"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Resolucion PDF/PS"), tdInt8, moNinguno, teLista, &_apszMOInformeResoluciones},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Orientación"), tdInt8, moNinguno, teLista, &_apszMOInformeOrientaciones},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tamaño de papel"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen"), tdInt8, moNinguno, teLista, &_apszMOInformeMargenes},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Centrado horizontal"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen izquierdo"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen derecho"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen superior"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen inferior"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Columnas de detalle"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Dibujo de fondo"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Aspecto de Dibujo"), tdInt8, moNinguno, teLista, &_apszMOGenericAspectosDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo de presentación preliminar"), tdInt8, moNinguno, teLista,
     &_apszMOInformeModosPrintPreview},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Zoom en presentación preliminar"), tdInt8, moNinguno, teLista,
     &_apszMOInformeZoomsPrintPreview},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Estilos avanzados"), tdUInt32},
};

// The kinds of objects a report may contain. The sections and groupings that the functions of the
// header look for are among them.
static constexpr EMITipoMapObjeto _aTiposSubObjInforme[] = {moSeccionInforme, moAgrupamientoInforme, moCalculoInforme,
                                                            moEventoConnect,  moEventoSlot,          moVariable};

// The lambda is called on the spot so that the fields can be filled by name, one at a time. As the
// variable is constexpr, this is done while compiling, and everything used here has to be
// constant. Fields that are not assigned keep what ZCMapInfo gives them.
constexpr ZCMapInfo _MapinfoInforme = [] {
    ZCMapInfo i;
    i.kind = moInforme;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Informe");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Informes");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "INFORME");
    i.icono = "mo_informe";
    i.magic = 0x0FF0;
    // Traits of the kind, joined as bits; the mask in the next line is a separate set for the
    // options of each object.
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etDisparable | etAparcable;
    i.estiloMask = eoPrivado | eoVentana;
    // The number of properties goes with the table: 18 rows, for the indexes 0 to 17.
    i.PonPropiedades<Informe_NumeroPropiedades>(_aMapPropiedadesInforme);
    i.PonSubobjetos(_aTiposSubObjInforme);
    // Four hooks are the report's own: this one, IsVisible, PostSet and GetItems. The others are
    // functions that do not carry the report's name.
    i.OnInit = OnInitInforme;
    i.IsVisible = IsVisiblePropiedadInforme;
    i.PostSet = PostSetPropiedadInforme;
    // Formula properties, such as the path of the file, get their table from this general
    // function.
    i.GetTabla = GetTablaDeFormulas;
    i.GetItems = GetItemsPropiedadInforme;
    i.GetOrigen = GetOrigenLista;
    i.GetDestino = GetDestinoLista;
    return i;
}();
