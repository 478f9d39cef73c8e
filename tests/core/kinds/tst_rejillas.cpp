/*
 * Qt Test cases for grids, advanced grids and their columns: which properties show, what the pick
 * lists offer, how widths, editors and footers are worked out, and how a grid is converted into an
 * advanced one. Before a test, init() takes boxes and tables from NuevasVentas() and adds one grid
 * on the orders table. Tests hang columns on that grid through Columna(), whose formula decides
 * much of what is checked: a plain field such as #IMPORTE, a field of another table such as
 * #CLIENTE.CIUDAD, or one of a static table such as #ESTADO.NAME. The store is shared, so
 * cleanup() closes the boxes after a test.
 */
#include "core/kinds/Columna.h"
#include "core/kinds/CondicionEstilo.h"
#include "core/kinds/Control.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/Subindexador.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TitanBand.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/TitanGrid.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"
#include "tests/core/kinds/ObjetosDePrueba.h"

#include <QFontMetrics>
#include <QGuiApplication>
#include <QTest>

using Id = ZCIdentificadorPrimario;

/// Grids, advanced grids and their columns, on orders that point to their client and to an item of a static table.
class TestRejillas : public QObject
{
    Q_OBJECT

private slots:
    void init();
    // Runs after each test function and each data row, so changes made to the shared grid don't
    // reach the next one.
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void propertiesOfAGrid();
    void menuOfAGrid_data();
    void menuOfAGrid();
    void choicesOfAGrid();
    void columnsOfAGrid();

    void aNewColumn_data();
    void aNewColumn();
    void editorOfAField_data();
    void editorOfAField();
    void propertiesOfAnEditableColumn_data();
    void propertiesOfAnEditableColumn();
    void footerOfAColumn();
    void choicesOfAColumn();
    void tablesOfAColumn();
    void widthOfAColumn();

    void indexesOfASubindexer();

    void aNewAdvancedColumn();
    void bandsOfAnAdvancedGrid();
    void viewsOfAnAdvancedColumn();
    void aGridBecomesAnAdvancedOne();

private:
    ZCMapObjeto* Columna(const QByteArray& contenido);
    // Pairs the kind with the full identifier, because a column can point to objects of different
    // kinds, such as a search and a grid.
    static ZCIdentificadorTotal Total(const ZCMapObjeto* o) { return {o->GetTipo(), o->GetFullID()}; }

    // Set again by init() for each test; the boxes own what they point to, so they are stale after
    // cleanup().
    ZCMapCaja* datos = nullptr;
    ZCMapCaja* caja = nullptr;
    ZCMapObjeto* clientes = nullptr;
    ZCMapObjeto* pedidos = nullptr;
    ZCMapObjeto* rejilla = nullptr;
};

// The grid has the same identifier as the orders table, and later tests rely on it:
// "PEDIDOS@Ventas" is this grid, while "PEDIDOS@Datos" is the table.
void TestRejillas::init()
{
    const Ventas ventas = NuevasVentas();
    datos = ventas.datos;
    caja = ventas.caja;
    clientes = ventas.clientes;
    pedidos = ventas.pedidos;

    rejilla = Nuevo(caja, moRejilla, "PEDIDOS", pedidos);
}

// Columns are added to the shared grid in the order of the calls, so the first has number 0. Empty
// contents are allowed and give a column tied to no field.
ZCMapObjeto* TestRejillas::Columna(const QByteArray& contenido)
{
    ZCMapObjeto* columna = rejilla->NewObjeto(moColumna);
    SetContenidoCuerpoColumna(columna, ZCFormula(QString::fromLatin1(contenido)));
    return columna;
}

// Grids

void TestRejillas::propertiesOfAGrid()
{
    QVERIFY(EsMultiseleccionRejilla(rejilla) && MostrarLineasRejilla(rejilla));
    QCOMPARE(GetColorLuzCabeceraRejilla(rejilla), ZCColor(QPalette::Light));
    QCOMPARE(GetColorFondoParCuerpoRejilla(rejilla), ZCColor(QPalette::AlternateBase));

    // The check leans on the numeric values of the modes: the even ones show the property and the
    // odd ones hide it. Adding or reordering modes would break this shortcut.
    for (int modo : {cabHorizontalYVertical, cabHorizontal, cabVertical, cabNinguna}) {
        SetModoVerCabecerasRejilla(rejilla, EMIModoVerCabecerasRejilla(modo));
        QCOMPARE(rejilla->IsVisiblePropiedad(Rejilla_CabeceraVerticalOnOff), modo % 2 == 0);
    }
    SetModoVerCabecerasRejilla(rejilla, cabVertical);
    // The loop ran with multiple selection on, as a new grid has it. Turning it off is what this
    // case adds before the property is checked again.
    SetMultiseleccionRejilla(rejilla, false);
    QVERIFY(!rejilla->IsVisiblePropiedad(Rejilla_CabeceraVerticalOnOff));
    QVERIFY(!rejilla->IsVisiblePropiedad(Rejilla_AltoPie));
    // The footer height and the toolbar position follow one pattern: they are hidden until there
    // is a footer or a toolbar for them to act on, so each is checked before and after.
    SetPieActivoRejilla(rejilla, true);
    QVERIFY(rejilla->IsVisiblePropiedad(Rejilla_AltoPie));
    QVERIFY(!rejilla->IsVisiblePropiedad(Rejilla_PosicionToolbar));
    SetToolbarRejilla(rejilla, Nuevo(caja, moToolbar, "T")->GetFullID());
    QVERIFY(rejilla->IsVisiblePropiedad(Rejilla_PosicionToolbar));
}

// Both kinds of grid must treat their context menu alike, but they number their properties
// differently, so the rows carry the property numbers.
void TestRejillas::menuOfAGrid_data()
{
    QTest::addColumn<int>("kind");
    QTest::addColumn<int>("tipo");
    QTest::addColumn<int>("menu");
    QTest::newRow("grid") << int(moRejilla) << int(Rejilla_TipoMenuContexto) << int(Rejilla_MenuContexto);
    QTest::newRow("advanced") << int(moTitanGrid) << int(TitanGrid_TipoMenuContexto) << int(TitanGrid_MenuContexto);
}

void TestRejillas::menuOfAGrid()
{
    QFETCH(int, kind);
    QFETCH(int, tipo);
    QFETCH(int, menu);
    ZCMapObjeto* vista = caja->NewObjeto(EMITipoMapObjeto(kind));
    QCOMPARE(vista->Propiedad<qint8>(tipo), qint8(mpPorDefecto));
    QVERIFY(!vista->IsVisiblePropiedad(menu));
    vista->SetDataPropiedad(tipo, qint8(mpPersonalizado));
    QVERIFY(vista->IsVisiblePropiedad(menu));
    vista->SetDataPropiedad(menu, Nuevo(caja, moMenu, "M")->GetFullID());
    // Going back to the default menu must also empty the reference to the custom one; otherwise
    // the grid would keep pointing to a menu whose property is hidden.
    vista->SetDataPropiedad(tipo, qint8(mpPorDefecto));
    QVERIFY(vista->Propiedad<ZCIdentificadorRef>(menu).IsEmpty());
}

void TestRejillas::choicesOfAGrid()
{
    // B comes before A to show that the list is sorted. Report C, made below without a table, must
    // not be offered, because a grid takes reports on its own table.
    for (const char* id : {"B", "A"})
        Nuevo(caja, moInforme, id, pedidos);
    Nuevo(caja, moInforme, "C");
    Nuevo(caja, moMenu, "M");
    Nuevo(caja, moToolbar, "T");
    QCOMPARE(Items(rejilla, Rejilla_InformePorDefecto), (QStringList{".Ninguno", "A@Ventas", "B@Ventas"}));
    // Unlike reports and toolbars, the menu has no ".Ninguno" entry: whether there is a custom
    // menu at all is decided by the menu type.
    QCOMPARE(Items(rejilla, Rejilla_MenuContexto), QStringList{"M@Ventas"});
    QCOMPARE(Items(rejilla, Rejilla_Toolbar), (QStringList{".Ninguno", "T@Ventas"}));
    // value(0) gives an empty string for an empty list, so a missing entry fails the comparison
    // instead of reading out of bounds.
    QCOMPARE(Items(rejilla, Rejilla_FormularioAlta).value(0), QStringLiteral(".Ninguno"));
    QCOMPARE(Items(rejilla, Rejilla_ModoVerCabeceras).size(), 4);
}

void TestRejillas::columnsOfAGrid()
{
    // Read anew at each call, since the length follows the columns: 0 with none, then 300 + 120 =
    // 420.
    const auto longitud = [this] { return rejilla->Propiedad<unsigned int>(Rejilla_LongitudColumnas); };
    QCOMPARE(longitud(), 0u);
    SetAnchoColumna(Columna("#ID"), 300);
    ZCMapObjeto* segunda = Columna("#IMPORTE");
    SetAnchoColumna(segunda, 120);
    QCOMPARE(longitud(), 420u);
    QCOMPARE(GetNumeroColumnaRejilla(segunda), 1);
    // The copy belongs to no grid, so it has no position, even though the column it was copied
    // from is number 1.
    const ZCMapObjeto suelta(*segunda);
    QCOMPARE(GetNumeroColumnaRejilla(&suelta), -1);
}

// Columns

void TestRejillas::aNewColumn_data()
{
    QTest::addColumn<QFont>("fuente");
    // A font sized in pixels answers -1 for its point size, and the other way round. A width
    // worked out from the points alone would go wrong for the second row.
    QFont puntos, pixels;
    puntos.setPointSize(9);
    pixels.setPixelSize(16);
    QTest::newRow("in points") << puntos;
    QTest::newRow("in pixels") << pixels;
}

void TestRejillas::aNewColumn()
{
    QFETCH(QFont, fuente);
    const QFont vieja = QGuiApplication::font();
    // The font is changed for the whole application, so it's put back right after the column is
    // made and before a failing check can leave the function.
    QGuiApplication::setFont(fuente);
    const ZCMapObjeto* columna = Columna({});
    QGuiApplication::setFont(vieja);
    // With 9 points the width is 13 * 9 = 117. For pixels the points depend on the screen, so that
    // row is held just to the range below, whose top is what a 72 point font would give.
    if (fuente.pointSize() == 9)
        QCOMPARE(GetAnchoColumna(columna), 117);
    QVERIFY(GetAnchoColumna(columna) > 0 && GetAnchoColumna(columna) < 13 * 72);
    QVERIFY(GetAutocompletarColumna(columna));
    QCOMPARE(GetColorCuerpoColumna(columna), ZCColor(QPalette::Text));
}

void TestRejillas::editorOfAField_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<int>("objeto");
    QTest::addColumn<int>("editor");
    // The row is named after its two numbers, which is enough to tell a failing case apart. The
    // second one counts just for tcObjeto, where it says what the object holds.
    const auto caso = [](int tipo, int objeto, int editor) {
        QTest::addRow("%d, %d", tipo, objeto) << tipo << objeto << editor;
    };
    caso(tcAlfaUtf16, coNinguno, edcAlfabetico);
    caso(tcNumerico, coNinguno, edcNumerico);
    caso(tcFecha, coNinguno, edcFecha);
    caso(tcHora, coNinguno, edcHora);
    caso(tcTiempo, coNinguno, edcFechaHora);
    caso(tcBooleano, coNinguno, edcComboBox);
    caso(tcObjeto, coDibujo, edcImageEdit);
    caso(tcObjeto, coTextoEnriquecido, edcTextEditBrowser);
    // Binary objects and numeric formulas have no editor of their own, so the answer is edcNinguno
    // rather than some general editor.
    caso(tcObjeto, coBinario, edcNinguno);
    caso(tcObjeto, coFormula, edcFormula);
    caso(tcFormulaNumerica, coNinguno, edcNinguno);
}

void TestRejillas::editorOfAField()
{
    QFETCH(int, tipo);
    QFETCH(int, objeto);
    QFETCH(int, editor);
    ZCMapObjeto* campo = tipo == tcObjeto ? CrearCampoObjeto(pedidos, EMITipoCampoObjeto(objeto))
                                          : CrearCampo(pedidos, EMITipoCampo(tipo));
    // The formula "#C" finds the field by this name, so the field has to be renamed before the
    // editor is worked out from it.
    campo->SetIdentificadorOnly(Id("C"), false);
    ZCMapObjeto* columna = Columna("#C");
    QCOMPARE(int(CalculaTipoEditorCuerpoColumna(columna)), editor);
    // An editor chosen by hand wins over the one deduced from the field, whatever the type of the
    // field.
    SetTipoEditorCuerpoColumna(columna, edcHora);
    QCOMPARE(CalculaTipoEditorCuerpoColumna(columna), edcHora);
}

// The expected properties must be listed in the order in which the test asks for them, because the
// two lists are compared item by item.
void TestRejillas::propertiesOfAnEditableColumn_data()
{
    QTest::addColumn<QByteArray>("contenido");
    QTest::addColumn<int>("editor");
    QTest::addColumn<QList<int>>("visibles");
    const auto caso = [](const char* nombre, const char* contenido, int editor, const QList<int>& visibles) {
        QTest::newRow(nombre) << QByteArray(contenido) << editor << visibles;
    };
    caso("nothing", "", edcPorDefecto, {});
    caso("a number", "#IMPORTE", edcPorDefecto, {Columna_ValorIncremento, Columna_TipoBotones, Columna_Prefijo});
    caso("a field of the master", "#CLIENTE.CIUDAD", edcPorDefecto,
         {Columna_TipoBotones, Columna_Autocompletar, Columna_ModoValidarEnlazado, Columna_VistaDatosLista});
    // This column has no contents, so what it shows comes from the editor alone. It's the one row
    // where the pointed table can be chosen.
    caso("a picker", "", edcDataCatcherEdit,
         {Columna_TipoBotones, Columna_Autocompletar, Columna_VistaDatosLista, Columna_TablaApuntada});
}

void TestRejillas::propertiesOfAnEditableColumn()
{
    QFETCH(QByteArray, contenido);
    QFETCH(int, editor);
    QFETCH(QList<int>, visibles);
    ZCMapObjeto* columna = Columna(contenido);
    SetTipoEditorCuerpoColumna(columna, EMITipoEditorColumna(editor));
    // Being editable is not enough for the column: its editing properties stay hidden until the
    // grid is made editable too.
    SetEditableCuerpoColumna(columna, true);
    QVERIFY(!columna->IsVisiblePropiedad(Columna_EditableCuerpo));
    QVERIFY(!columna->IsVisiblePropiedad(Columna_TipoEditorCuerpo));
    SetEditableRejilla(rejilla, true);
    QVERIFY(columna->IsVisiblePropiedad(Columna_TipoEditorCuerpo));
    QList<int> hallados;
    for (int i : {Columna_ValorIncremento, Columna_TipoBotones, Columna_Prefijo, Columna_Autocompletar,
                  Columna_ModoValidarEnlazado, Columna_VistaDatosLista, Columna_TablaApuntada})
        if (columna->IsVisiblePropiedad(i))
            hallados.append(i);
    QCOMPARE(hallados, visibles);

    QVERIFY(!columna->IsVisiblePropiedad(Columna_MenuEdicionCuerpo));
    SetTipoMenuEdicionCuerpoColumna(columna, mecDerecha);
    QVERIFY(columna->IsVisiblePropiedad(Columna_MenuEdicionCuerpo));
    SetMenuEdicionCuerpoColumna(columna, Nuevo(caja, moMenu, "M")->GetFullID());
    // Choosing no menu empties the reference as well, as menuOfAGrid() checks for the menu of the
    // grid.
    SetTipoMenuEdicionCuerpoColumna(columna, mecNinguno);
    QVERIFY(GetMenuEdicionCuerpoColumna(columna).IsEmpty());
}

void TestRejillas::footerOfAColumn()
{
    ZCMapObjeto* columna = Columna("#IMPORTE");
    for (bool activo : {false, true}) {
        SetPieActivoRejilla(rejilla, activo);
        QCOMPARE(columna->IsVisiblePropiedad(Columna_TipoContenidoPie), activo);
        // Walks the footer kinds by number, so the enumeration must have no gaps. The formula
        // shows for those that are worked out from one: an empty footer has none, and a sum takes
        // the body of the column.
        for (int pie = pieSinContenido; pie <= pieFormulaAcumulable; ++pie) {
            SetTipoContenidoPieColumna(columna, EMITipoContenidoPieColumna(pie));
            QCOMPARE(columna->IsVisiblePropiedad(Columna_ContenidoPie),
                     activo && pie != pieSinContenido && pie != pieSuma);
        }
    }
    // A total has the decimals of what it adds up, unless it has its own, and is written alike.
    SetDecimalesCampo(GetMapCampoContenidoColumna(columna), 2);
    SetFormatoNumericoCuerpoColumna(columna, fnLocal);
    SetAlineamientoHorizontalTextoCuerpo(columna, ahDerecha);
    // 0 means that the footer has no decimals of its own and takes the 2 of the field; 3 is its
    // own number and stays.
    for (const int suyos : {0, 3}) {
        SetNumeroDecimalesPieColumna(columna, suyos);
        // Leaving the sum first makes the next line a real change on both turns. On the second
        // turn the footer is already a sum, and setting it again might copy nothing.
        SetTipoContenidoPieColumna(columna, pieSinContenido);
        SetTipoContenidoPieColumna(columna, pieSuma);
        QCOMPARE(GetNumeroDecimalesPieColumna(columna), suyos ? suyos : 2);
        QCOMPARE(int(GetFormatoNumericoPieColumna(columna)), int(fnLocal));
        QCOMPARE(int(GetAlineamientoHorizontalTextoPie(columna)), int(ahDerecha));
    }
}

void TestRejillas::choicesOfAColumn()
{
    // A grid on the clients table, which is where #CLIENTE leads. The grid on orders made by
    // init() must not appear in these lists.
    Nuevo(caja, moRejilla, "CLIENTES", clientes);
    const QStringList listas{".Ninguno", "CLIENTES@Ventas"};
    QCOMPARE(Items(Columna("#CLIENTE.CIUDAD"), Columna_VistaDatosLista), listas);
    // ESTADO leads to an item of a static table, for which no list is offered, not even
    // ".Ninguno".
    QCOMPARE(Items(Columna("#ESTADO.NAME"), Columna_VistaDatosLista), QStringList());
    ZCMapObjeto* columna = Columna({});
    QCOMPARE(Items(columna, Columna_TipoAncho), (QStringList{"Interactivo", "Fijo", "Máximo disponible"}));
    QCOMPARE(Items(columna, Columna_TablaApuntada), (QStringList{"CLIENTES@Datos", "PEDIDOS@Datos"}));
    // There is no pointed table yet, so there are no fields to show. The field to modify belongs
    // to the table of the grid, and that is known from the start.
    QCOMPARE(Items(columna, Columna_CampoVisible), QStringList());
    QCOMPARE(Items(columna, Columna_CampoModificable), (QStringList{"ID", "CLIENTE", "ESTADO", "IMPORTE"}));
    SetTipoEditorCuerpoColumna(columna, edcDataCatcherEdit);
    SetTablaApuntadaColumna(columna, clientes->GetFullID());
    // The column still has no contents: the lists now come from the pointed table, and match those
    // reached through #CLIENTE above.
    QCOMPARE(Items(columna, Columna_VistaDatosLista), listas);
    // Fields keep the order of the table, unlike object lists, which are sorted.
    QCOMPARE(Items(columna, Columna_CampoVisible), (QStringList{"ID", "NAME", "CIUDAD"}));
}

void TestRejillas::tablesOfAColumn()
{
    ZCMapObjeto* columna = Columna({});
    // The two identifiers set next carry no table. Each is looked up in a different one: the
    // visible field in the pointed table, the modified field in the table of the grid.
    SetTablaApuntadaColumna(columna, clientes->GetFullID());
    SetIDCampoDeLaTablaApuntadaColumna(columna, Id("CIUDAD"));
    SetIDCampoModificableColumna(columna, Id("IMPORTE"));
    QCOMPARE(columna->GetObjetoPropiedad(Columna_CampoVisible), clientes->GetObjeto(moCampo, Id("CIUDAD")));
    QCOMPARE(columna->GetObjetoPropiedad(Columna_CampoModificable), pedidos->GetObjeto(moCampo, Id("IMPORTE")));
    QCOMPARE(columna->GetObjetoPropiedad(Columna_TablaApuntada), clientes);
    ZCIdentificadorRef tabla;
    columna->GetTablaPropiedad(Columna_Prefijo, tabla);
    QCOMPARE(tabla, pedidos->GetFullID());
    columna->GetTablaPropiedad(Columna_AsignarAContenido, tabla);
    QCOMPARE(tabla, clientes->GetFullID());
    // The reference still holds the clients table from the call before, so this proves that a
    // property with no table empties it.
    columna->GetTablaPropiedad(Columna_Ancho, tabla);
    QVERIFY(tabla.IsEmpty());
    // A style condition has no table of its own; the answer is found by going up through the
    // column to the grid.
    columna->NewObjeto(moCondicionEstilo)->GetTablaPropiedad(CondicionEstilo_FormulaCondicion, tabla);
    QCOMPARE(tabla, pedidos->GetFullID());
}

void TestRejillas::widthOfAColumn()
{
    ZCMapObjeto* columna = Columna("#CLIENTE.CIUDAD");
    // The formula is measured against the orders table, because #CLIENTE is a field of it, even
    // though the text comes from the clients.
    const int caracteres = GetContenidoCuerpoColumna(columna).GetLenResultado(pedidos);
    const QFontMetrics letra(GetFuenteCuerpoColumna(columna).getFont());
    QVERIFY(caracteres > 0);
    // The expected width is the number of characters times the width of a "0" in the body font, so
    // a font change alters both sides alike.
    QCOMPARE(CalculaAnchoContenidoColumna(columna), unsigned(caracteres * letra.horizontalAdvance('0')));
    // Indexed by the width type, so a new type needs an entry here. The numbers are those of
    // QHeaderView::ResizeMode: 0 interactive, 2 fixed, 1 stretch. The last type, fitted to the
    // contents, also expects 0, not the 3 of ResizeToContents.
    const int modos[] = {0, 2, 1, 0};
    for (int tipo = ancInteractivo; tipo <= ancAdaptadoAlContenido; ++tipo) {
        SetTipoAnchoColumna(columna, EMITipoAnchoColumna(tipo));
        QCOMPARE(GetResizeModeQtColumna(columna), modos[tipo]);
    }
}

// Sub-indexers

void TestRejillas::indexesOfASubindexer()
{
    // Makes an index on the clients table with one whole-field part for each name. The order of
    // the names is the order of the parts, which the checks on the first part depend on.
    const auto indice = [this](const char* id, EMITipoIndice tipo, const QList<const char*>& campos) {
        ZCMapObjeto* nuevo = CrearIndice(clientes, tipo);
        nuevo->SetIdentificadorOnly(Id(id), false);
        for (const char* campo : campos)
            CrearParteIndiceCampoCompleto(nuevo, clientes->GetObjeto(moCampo, Id(campo)));
        return nuevo;
    };
    // The four indexes try the filter from different sides. For the field CIUDAD, this one and
    // CIUDADES qualify because they contain it; NOMBRES doesn't contain it, and PALABRAS does but
    // is an index of words.
    const ZCMapObjeto* porNombre = indice("POR_NOMBRE", tiClaveUnica, {"NAME", "CIUDAD"});
    indice("CIUDADES", tiAceptaRepetidas, {"CIUDAD"});
    indice("NOMBRES", tiAceptaRepetidas, {"NAME"});
    indice("PALABRAS", tiPalabras, {"CIUDAD"});

    // Two ways to reach the field CIUDAD of the clients: a column through its formula, and a
    // control through its pointed table and field. The loop below demands the same answers from
    // both.
    ZCMapObjeto* deColumna = Columna("#CLIENTE.CIUDAD")->NewObjeto(moSubindexador);
    ZCMapObjeto* control = Nuevo(caja, moFormulario, "F")->NewObjeto(moControl);
    SetTipoControl(control, ctDataCatcherEdit);
    SetTablaApuntadaControl(control, clientes->GetFullID());
    SetIDCampoDeLaTablaApuntadaControl(control, Id("CIUDAD"));
    for (ZCMapObjeto* subindexador : {deColumna, control->NewObjeto(moSubindexador)}) {
        ZCIdentificadorRef tabla;
        subindexador->GetTablaPropiedad(Subindexador_Indice, tabla);
        QCOMPARE(tabla, clientes->GetFullID());
        QCOMPARE(Items(subindexador, Subindexador_Indice), (QStringList{"CIUDADES", "POR_NOMBRE"}));
        // No index has been chosen yet, so there are no parts to resolve.
        QCOMPARE(Items(subindexador, Subindexador_ResolucionPartesIndice), QStringList());
        SetIndiceSubindexador(subindexador, Id("POR_NOMBRE"));
        QCOMPARE(subindexador->GetObjetoPropiedad(Subindexador_Indice), porNombre);
        // The text is read from the index because the part was named when it was created. It's the
        // part on NAME; the one on CIUDAD isn't offered, since that is the field being looked for,
        // and so CIUDADES offers none.
        const QString primera = GetSubObjeto(porNombre, moParteIndice, 0)->GetIdentificador().GetTexto();
        QCOMPARE(Items(subindexador, Subindexador_ResolucionPartesIndice), QStringList{primera});
        SetIndiceSubindexador(subindexador, Id("CIUDADES"));
        QCOMPARE(Items(subindexador, Subindexador_ResolucionPartesIndice), QStringList());
    }

    // Two sub-indexers with no table to search: one under a column that shows an item of a static
    // table, the other under a column of an advanced grid.
    const ZCMapObjeto* estatica = Columna("#ESTADO.NAME")->NewObjeto(moSubindexador);
    const ZCMapObjeto* avanzada = caja->NewObjeto(moTitanGrid)->NewObjeto(moTitanCol)->NewObjeto(moSubindexador);
    for (const ZCMapObjeto* subindexador : {estatica, avanzada}) {
        // Starts out filled so that the check can tell an emptied reference from one that was
        // never touched.
        ZCIdentificadorRef tabla = clientes->GetFullID();
        subindexador->GetTablaPropiedad(Subindexador_Indice, tabla);
        QVERIFY(tabla.IsEmpty());
        QCOMPARE(Items(subindexador, Subindexador_Indice), QStringList());
    }
}

// Advanced grids

void TestRejillas::aNewAdvancedColumn()
{
    const ZCMapObjeto* avanzada = caja->NewObjeto(moTitanGrid);
    QVERIFY(TieneGroupsHeaderTitanGrid(avanzada) && EsAutoWidthTitanGrid(avanzada));
    QCOMPARE(GetGridLineColorTitanGrid(avanzada).getColor(), QColor(Qt::lightGray));
    QVERIFY(!avanzada->IsEnableAltaTipoSubObjeto(moDrop) && avanzada->IsEnableAltaTipoSubObjeto(moTitanBand));
    // The cast is needed because the local pointer is const while NewObjeto() changes the grid;
    // the object behind it was not created const.
    const ZCMapObjeto* columna = const_cast<ZCMapObjeto*>(avanzada)->NewObjeto(moTitanCol);
    QCOMPARE(GetAnchoTitanCol(columna), 32);
    QCOMPARE(GetTextElideModeTitanCol(columna), Qt::ElideRight);
    QCOMPARE(GetEditorFocusPolicyTitanCol(columna), 256);
    QCOMPARE(GetGroupIndexTitanCol(columna), -1);
    // This says what may be added to the column. NewObjeto() can still make a sub-indexer there,
    // as indexesOfASubindexer() does.
    QVERIFY(!columna->IsEnableAltaTipoSubObjeto(moSubindexador));
    ZCEnumList flags;
    columna->GetItemsPropiedad(TitanCol_EditorModoFoco, flags);
    QCOMPARE(flags.valores.size(), 12);
    // Ties the starting focus policy checked above, 256, to its text. Texts and values run in
    // parallel, so the position of one serves for the other.
    QCOMPARE(flags.valores.at(flags.textos.indexOf("Enter")).toInt(), 256);
}

void TestRejillas::bandsOfAnAdvancedGrid()
{
    ZCMapObjeto* avanzada = caja->NewObjeto(moTitanGrid);
    ZCMapObjeto* columna = avanzada->NewObjeto(moTitanCol);
    // With no bands in the grid there is nothing to choose, so the property is hidden; it appears
    // once the bands below exist.
    QVERIFY(!columna->IsVisiblePropiedad(TitanCol_BandaMadre));
    ZCMapObjeto* a = Nuevo(avanzada, moTitanBand, "A");
    ZCMapObjeto* b = Nuevo(avanzada, moTitanBand, "B");
    QVERIFY(columna->IsVisiblePropiedad(TitanCol_BandaMadre) && !columna->IsVisiblePropiedad(TitanCol_RowSpan));
    QCOMPARE(Items(columna, TitanCol_BandaMadre), (QStringList{".Ninguna", "A", "B"}));
    // A band isn't offered itself as its parent, so B is missing here, while the column is offered
    // both.
    QCOMPARE(Items(b, TitanBand_BandaMadre), (QStringList{".Ninguna", "A"}));
    SetParentBandTitanCol(columna, Id("B"));
    // The row span appears when the column is inside a band. Here that is B, which in turn sits
    // inside A, so both links are followed below.
    SetParentBandTitanBand(b, Id("A"));
    QVERIFY(columna->IsVisiblePropiedad(TitanCol_RowSpan));
    QCOMPARE(columna->GetObjetoPropiedad(TitanCol_BandaMadre), b);
    QCOMPARE(b->GetObjetoPropiedad(TitanBand_BandaMadre), a);
    QCOMPARE(GetNumeroBandTitanGrid(b), 1);
}

void TestRejillas::viewsOfAnAdvancedColumn()
{
    ZCMapObjeto* avanzada = caja->NewObjeto(moTitanGrid);
    // The table is set through the derived class. The cast is not checked at run time, so it
    // relies on the advanced grid being of that class.
    static_cast<ZCMapObjDeTabla*>(avanzada)->SetIdTabla(pedidos->GetFullID());
    ZCMapObjeto* columna = avanzada->NewObjeto(moTitanCol);
    ZCMapObjeto* busqueda = Nuevo(caja, moBusqueda, "B", pedidos);
    QVERIFY(!columna->IsVisiblePropiedad(TitanCol_Objeto1));
    SetEditorTitanCol(columna, edtVistaDeDatos);
    // As with the parameters of a function, one slot beyond those in use is shown: slot 1 with no
    // object, and slot 3 with two.
    QVERIFY(columna->IsVisiblePropiedad(TitanCol_Objeto1) && !columna->IsVisiblePropiedad(TitanCol_Objeto2));
    SetIdObjetosTitanCol(columna, {Total(busqueda), Total(rejilla)});
    QVERIFY(columna->IsVisiblePropiedad(TitanCol_Objeto3) && !columna->IsVisiblePropiedad(TitanCol_Objeto4));
    // Of the search and the grid given above, the one that finally shows the data is the grid, the
    // last of the two.
    QCOMPARE(GetMapObjetoPVCFinalTitanCol(columna), rejilla);
    QVERIFY(Items(columna, TitanCol_Objeto2).contains("PEDIDOS@Ventas"));
}

void TestRejillas::aGridBecomesAnAdvancedOne()
{
    const QByteArray campos[] = {"ID", "CLIENTE", "IMPORTE"};
    // Columns are named after their fields so that the converted ones can be recognised by
    // identifier and position.
    for (const QByteArray& campo : campos)
        Columna('#' + campo)->SetIdentificadorOnly(Id(campo), false);
    ZCMapObjeto* segunda = GetColumnaRejilla(rejilla, 1);
    SetAlineamientoHorizontalTextoCabecera(segunda, ahCentrado);
    // The condition reads IMPORTE although it hangs on the CLIENTE column, which shows that
    // formulas are carried over as they are written. The second condition has no formula and must
    // be copied too.
    SetFormulaCondicionEstilo(Nuevo(segunda, moCondicionEstilo, "ROJO"), ZCFormula("#IMPORTE<0"));
    Nuevo(segunda, moCondicionEstilo, "VERDE");
    SetAltoCuerpoRejilla(rejilla, 24);
    SetPieActivoRejilla(rejilla, true);

    // Converting twice shows that the source keeps what is needed for a second run. The first copy
    // can share the name of the grid, as they are of different kinds; the second finds PEDIDOS
    // taken and becomes PEDIDOS1.
    for (const char* id : {"PEDIDOS", "PEDIDOS1"}) {
        ZCMapObjeto* avanzada = caja->NewObjeto(moTitanGrid);
        ConvertMapRegillaToTitanGrid(rejilla, avanzada);
        QCOMPARE(avanzada->GetIdentificador(), Id(id));
        QCOMPARE(GetIdTablaAsociada(avanzada), pedidos->GetFullID());
        QCOMPARE(GetAltoCeldillaTitanGrid(avanzada), 24);
        QVERIFY(EsFooterSummaryVisibleTitanGrid(avanzada));
        QCOMPARE(NumeroColumnasTitanGrid(avanzada), 3);
        // The order of the columns must survive the conversion, not just their number.
        for (int i = 0; i < 3; ++i)
            QCOMPARE(GetColumnaTitanGrid(avanzada, i)->GetIdentificador(), Id(campos[i]));
        const ZCMapObjeto* columna = GetColumnaTitanGrid(avanzada, 1);
        QCOMPARE(GetAlineamientoTextoHorizontalTitanCol(columna), ahCentrado);
        QCOMPARE(GetContenidoCuerpoTitanCol(columna), ZCFormula("#CLIENTE"));
        QCOMPARE(columna->GetNumeroObjetos(moCondicionEstilo), 2);
        QCOMPARE(GetFormulaCondicionEstilo(columna->GetObjeto(moCondicionEstilo, Id("ROJO"))), ZCFormula("#IMPORTE<0"));
    }
}

// The fonts and font metrics used above need a GUI application, which this macro creates when the
// test is built with the GUI module.
QTEST_MAIN(TestRejillas)
#include "tst_rejillas.moc"
