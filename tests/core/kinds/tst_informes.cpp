/*
 * Checks reports on a table: the order and widths of their sections, the controls printed in them,
 * and the values handed to the printer. Before a test runs, init() creates the report LISTADO on
 * the table PEDIDOS, and the report comes with one detail section, which the tests fetch as
 * section 0 while no other stands before it. Seccion() adds further sections and Orden() sums up
 * the result as text. Measures are hundredths of an inch, turned into pixels for a given
 * resolution only when asked for.
 */
#include "ObjetosDePrueba.h"
#include "core/kinds/CalculoInforme.h"
#include "core/kinds/ControlInforme.h"
#include "core/kinds/Informe.h"
#include "core/kinds/SeccionInforme.h"
#include "core/kinds/Variable.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

#include <QTest>

using Id = ZCIdentificadorPrimario;

/// Reports on a table: how their sections stand, how wide they are, and what is printed in them.
class TestInformes : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void aNewReport();
    void sectionsStandInOrder();
    void groupingsOfSections();
    void widthsFollowEachOther();
    void visibleProperties();
    void valuesForThePrinter();
    void choicesAndTables();

    void aNewControl();
    void typesThatShowAProperty_data();
    void typesThatShowAProperty();
    void aChainToASubReport();
    void placeOfAControl();
    void alignmentOfAControl();

private:
    QByteArray Orden() const;
    ZCMapObjeto* Seccion(EMITipoSeccionInforme tipo, const char* agrupamiento = "")
    {
        // The section is placed by its kind and not at the end, so the positions of the others can
        // change after this call.
        return CreaSeccionInforme(informe, tipo, Id(agrupamiento));
    }
    static ZCIdentificadorTotal Total(const ZCMapObjeto* o) { return {o->GetTipo(), o->GetFullID()}; }

    ZCMapCaja* caja = nullptr;
    ZCMapObjeto* tabla = nullptr;
    ZCMapObjeto* informe = nullptr;
};

void TestInformes::init()
{
    // Kept only as a local, since the tests need the table and not its box.
    ZCMapCaja* datos = GetEstibador()->NewCajaDatos();
    caja = GetEstibador()->NewCajaAplicacion();
    caja->AddCajaHeredada(datos);
    tabla = Nuevo(datos, moTabla, "PEDIDOS");
    informe = Nuevo(caja, moInforme, "LISTADO", tabla);
}

/// The types of the sections, with the grouping of each that has one.
QByteArray TestInformes::Orden() const
{
    // A digit is the kind of a section and the text behind it is its grouping. So "0 2G1 3 5"
    // reads as report header, header of G1, detail and page footer.
    QByteArray orden;
    for (const ZCMapObjeto* seccion : GetSubObjetos(informe, moSeccionInforme))
        orden += QByteArray::number(GetTipoSeccionInforme(seccion)) +
                 GetAgrupamientoSeccionInforme(seccion).GetTexto().toLatin1() + ' ';
    return orden.trimmed();
}

void TestInformes::aNewReport()
{
    // A report is never built empty here: its detail section, kind 3, is there from the start.
    QCOMPARE(Orden(), QByteArray("3"));
    const ZCMapObjeto* detalle = GetSubObjeto(informe, moSeccionInforme, 0);
    QCOMPARE(GetAnchoSeccionInforme(detalle), 650);
    QCOMPARE(GetAltoSeccionInforme(detalle), 50);
    QCOMPARE(GetPaperSizeInforme(informe), psA4);
    QCOMPARE(GetMargenInforme(informe), marPorDefecto);
    QCOMPARE(GetColumnasDeDetalleInforme(informe), 1);
    // Zero columns would leave nothing to divide a width by, so the getter still answers 1.
    SetColumnasDeDetalleInforme(informe, 0);
    QCOMPARE(GetColumnasDeDetalleInforme(informe), 1);
}

// Sections sort themselves by kind, whatever the order in which they are added, and take a new
// place when their kind changes.
void TestInformes::sectionsStandInOrder()
{
    // The order in which the groupings are created is their nesting: G1 is the outer one and G2
    // the inner one.
    Nuevo(informe, moAgrupamientoInforme, "G1");
    Nuevo(informe, moAgrupamientoInforme, "G2");
    Seccion(secPieDePagina);
    Seccion(secCabeceraDeInforme);
    ZCMapObjeto* cabecera = Seccion(secCabeceraDeAgrupamiento, "G1");
    QCOMPARE(Orden(), QByteArray("0 2G1 3 5"));

    // Added out of order on purpose. Headers go from the outer grouping to the inner one and
    // footers the other way round, so that G2 opens and closes inside G1.
    Seccion(secPieDeAgrupamiento, "G1");
    Seccion(secPieDeAgrupamiento, "G2");
    Seccion(secCabeceraDeAgrupamiento, "G2");
    QCOMPARE(Orden(), QByteArray("0 2G1 2G2 3 4G2 4G1 5"));

    const ZCMapObjeto* segundo = Seccion(secDetalle);
    // A section goes behind those of its own kind: the first detail is at 3, counting from 0, and
    // the new one lands at 4.
    QCOMPARE(informe->LocalizaObjeto(segundo), 4);
    // The header of G1 becomes a detail. It leaves position 1, joins the end of the details at 4,
    // and no longer answers a grouping, as the plain 3 in the text shows.
    SetTipoSeccionInforme(cabecera, secDetalle);
    QCOMPARE(Orden(), QByteArray("0 2G2 3 3 3 4G2 4G1 5"));
    QCOMPARE(informe->LocalizaObjeto(cabecera), 4);

    QList<ZCMapObjeto*> secciones;
    // With 0 as the last argument, the first footer found is that of G1, although the footer of G2
    // stands before it in the report. With 2, which is past both groupings, the two come back. The
    // result is false when there is no section of that kind.
    QVERIFY(GetSeccionesInforme(informe, secPieDeAgrupamiento, secciones, 0));
    QCOMPARE(GetAgrupamientoSeccionInforme(secciones.first()), Id("G1"));
    QVERIFY(GetSeccionesInforme(informe, secPieDeAgrupamiento, secciones, 2));
    QCOMPARE(secciones.size(), 2);
    QVERIFY(!GetSeccionesInforme(informe, secPieDeInforme, secciones, 0));
}

void TestInformes::groupingsOfSections()
{
    ZCMapObjeto* grupo = Nuevo(informe, moAgrupamientoInforme, "CLIENTE");
    const ZCMapObjeto* cabecera = Seccion(secCabeceraDeAgrupamiento, "CLIENTE");
    QCOMPARE(GetPosAgrupamientoSeccionInforme(cabecera), 0);
    // The header has taken position 0, so the detail is now at 1. It has no grouping, and -1 says
    // so.
    QCOMPARE(GetPosAgrupamientoSeccionInforme(GetSubObjeto(informe, moSeccionInforme, 1)), -1);
    QCOMPARE(cabecera->GetObjetoPropiedad(SeccionInforme_Agrupamiento), grupo);
    // What stands in brackets is the name of the grouping, or its identifier while it has no name.
    QCOMPARE(GetDescripcionTipoSeccionInforme(cabecera), QStringLiteral("Cabecera de agrupamiento (CLIENTE)"));
    grupo->SetNombres(ZCStringsMapIdiomas(QStringLiteral("Por cliente")));
    QCOMPARE(GetDescripcionTipoSeccionInforme(cabecera), QStringLiteral("Cabecera de agrupamiento (Por cliente)"));
    QCOMPARE(Items(cabecera, SeccionInforme_Agrupamiento), QStringList{"CLIENTE"});

    // The header outlives its grouping. Its position becomes -1 and its description falls back on
    // the identifier of the section itself. The pointer grupo must not be used from here on.
    informe->DeleteObjeto(grupo);
    QCOMPARE(GetPosAgrupamientoSeccionInforme(cabecera), -1);
    QCOMPARE(GetDescripcionTipoSeccionInforme(cabecera),
             "Cabecera de agrupamiento (" + cabecera->GetIdentificador().GetTexto() + ')');
}

// All sections share one width. With several columns, a detail is as wide as one column and the
// others are as wide as all the columns together, so setting any section resizes the rest.
void TestInformes::widthsFollowEachOther()
{
    SetColumnasDeDetalleInforme(informe, 2);
    ZCMapObjeto* detalle = GetSubObjeto(informe, moSeccionInforme, 0);
    ZCMapObjeto* cabecera = Seccion(secCabeceraDePagina);
    const ZCMapObjeto* pie = Seccion(secPieDePagina);
    // With two columns, 800 for the page header gives 800 / 2 = 400 for the detail.
    SetAnchoSeccionInforme(cabecera, 800);
    QCOMPARE(GetAnchoSeccionInforme(pie), 800);
    QCOMPARE(GetAnchoSeccionInforme(detalle), 400);
    const ZCMapObjeto* otroDetalle = Seccion(secDetalle);
    // A section added later takes the width already in force, and adding it does not disturb the
    // others.
    QCOMPARE(GetAnchoSeccionInforme(otroDetalle), 400);
    QCOMPARE(GetAnchoSeccionInforme(pie), 800);

    SetAnchoSeccionInforme(detalle, 300);
    QCOMPARE(GetAnchoSeccionInforme(otroDetalle), 300);
    // The other way round, a detail of 300 makes the page 2 * 300 = 600 wide.
    QCOMPARE(GetAnchoSeccionInforme(cabecera), 600);
    QCOMPARE(CalculaAnchoInforme(informe), 600);

    SetAnchoSeccionInforme(detalle, 40000); // two of them are more than a width can hold
    // The full width would be 80000. It has to stop at 65535, the largest 16-bit number, because
    // wrapping round would give 14464.
    QCOMPARE(GetAnchoSeccionInforme(pie), 65535);
    QCOMPARE(CalculaAnchoInforme(informe), 65535);
}

// Which properties are shown depends on the margin for a report and on the kind for a section.
void TestInformes::visibleProperties()
{
    QVERIFY(!informe->IsVisiblePropiedad(Informe_MargenIzquierdo));
    SetMargenInforme(informe, marFijo);
    QVERIFY(informe->IsVisiblePropiedad(Informe_MargenIzquierdo));
    // The number of columns can be set from code, as other tests do, without being offered as a
    // property.
    QVERIFY(!informe->IsVisiblePropiedad(Informe_ColumnasDetalle));

    QCOMPARE(Visibles(Seccion(secPieDePagina)), (QList<int>{0, 1, 2, 3, 5}));
    QCOMPARE(Visibles(Seccion(secDetalle)), (QList<int>{0, 1, 2, 3, 4, 5}));
    // The lists are compared whole and grow with the kind: a page footer lacks 4, a detail has it,
    // and a grouping header adds 6.
    QCOMPARE(Visibles(Seccion(secCabeceraDeAgrupamiento)), (QList<int>{0, 1, 2, 3, 4, 5, 6}));
    QCOMPARE(Visibles(informe->NewObjeto(moAgrupamientoInforme)), QList<int>{0});
}

void TestInformes::valuesForThePrinter()
{
    QCOMPARE(GetResolucionQtInforme(informe), 2);
    QCOMPARE(GetZoomPrintPreviewQtInforme(informe), 2);
    SetPaperSizeInforme(informe, psLetter);
    QCOMPARE(GetPaperSizeQtInforme(informe), 2);
    SetPaperSizeInforme(informe, psB5);
    QCOMPARE(GetPaperSizeQtInforme(informe), 1);
    SetPaperSizeInforme(informe, psPorDefecto);
    QCOMPARE(GetPaperSizeQtInforme(informe), 5);
    QCOMPARE(GetDescripcionPaperSizeInforme(informe), QStringLiteral("Por defecto"));

    ZCMapObjeto* seccion = GetSubObjeto(informe, moSeccionInforme, 0);
    // 650 hundredths of an inch at 96 dots per inch are 650 * 96 / 100 = 624 pixels.
    QCOMPARE(GetAnchoPixelsSeccionInforme(seccion, 96), 624);
    SetAnchoPixelsSeccionInforme(seccion, 312, 96);
    // Back the other way, 312 * 100 / 96 = 325.
    QCOMPARE(GetAnchoSeccionInforme(seccion), 325);
    SetAnchoSeccionInforme(seccion, 1);
    // The smallest width still shows at a high resolution: 1 * 300 / 100 = 3.
    QCOMPARE(GetAnchoPixelsSeccionInforme(seccion, 300), 3);
}

// What a report and its calculations offer to choose from, and the table against which their
// formulas are read.
void TestInformes::choicesAndTables()
{
    QCOMPARE(Items(informe, Informe_TamanoPapel).size(), 31);
    Nuevo(caja, moImpresoraLogica, "FACTURAS");
    QCOMPARE(Items(informe, Informe_ImpresoraLogica), (QStringList{".Ninguno", "FACTURAS@"}));

    Nuevo(informe, moAgrupamientoInforme, "CLIENTE");
    Nuevo(informe, moVariable, "TOTAL");
    ZCMapObjeto* calculo = informe->NewObjeto(moCalculoInforme);
    QCOMPARE(Items(calculo, CalculoInforme_Variable), QStringList{"TOTAL"});
    // A calculation starts again either with the report, the entry with a dot, or with one of the
    // groupings of the report.
    QCOMPARE(Items(calculo, CalculoInforme_ReiniciarEn), (QStringList{".Inicio de informe", "CLIENTE"}));
    // Formula and variable are both filled in, so the numeric pass has nothing to complain about
    // and the one error of the other pass can only come from the type of the variable.
    SetFormulaCalculoInforme(calculo, ZCFormula("1"));
    SetVariableCalculoInforme(calculo, Id("TOTAL"));
    QCOMPARE(calculo->GetObjetoPropiedad(CalculoInforme_Variable), informe->GetObjeto(moVariable, Id("TOTAL")));
    for (const EMITipoVariable tipo : {tvNumerico, tvHora}) { // which has no room for the hours of a week
        // The type changes after the calculation was linked to the variable, so the mismatch has
        // to be found when errors are asked for.
        SetTipoVariable(informe->GetObjeto(moVariable, Id("TOTAL")), tipo);
        ZCMapErrorInfo errores(moCalculoInforme, calculo->GetIdentificador(), nullptr);
        calculo->GetErrores(&errores);
        QCOMPARE(errores.GetErroresPropiedades().size(), tipo == tvHora ? 1 : 0);
    }

    const ZCMapObjeto* control = GetSubObjeto(informe, moSeccionInforme, 0)->NewObjeto(moControlInforme);
    // The control lies two levels below the report and still has to find its table. The last check
    // shows that a property without a formula has none.
    QCOMPARE(TablaDe(control, ControlInforme_Contenido), tabla->GetFullID());
    QCOMPARE(TablaDe(calculo, CalculoInforme_Formula), tabla->GetFullID());
    QVERIFY(TablaDe(informe, Informe_ImpresoraLogica).IsEmpty());
}

// A control is named after its type, so its identifier changes when the type does.
void TestInformes::aNewControl()
{
    ZCMapObjeto* seccion = GetSubObjeto(informe, moSeccionInforme, 0);
    QCOMPARE(seccion->NewObjeto(moControlInforme)->GetIdentificador(), Id("TEXTO"));
    ZCMapObjeto* control = seccion->NewObjeto(moControlInforme);
    // TEXTO is taken by the first control, so the second gets a longer identifier that begins the
    // same way.
    QVERIFY(control->GetIdentificador() != Id("TEXTO"));
    QVERIFY(control->GetIdentificador().GetTexto().startsWith("TEXTO"));
    QCOMPARE(GetZoomControlInforme(control), 100);
    QCOMPARE(GetLineaSizeControlInforme(control), 1);
    QCOMPARE(GetColorBackgroundControlInforme(control), ZCColor(QColor(Qt::white)));
    QCOMPARE(GetColorTextControlInforme(control), ZCColor(QPalette::Text));
    SetTipoControlInforme(control, tciFigura);
    QCOMPARE(control->GetIdentificador(), Id("FIGURA"));
    // Code can change the type with the setter even though the property is not open to editing.
    QVERIFY(!control->IsEnablePropiedad(ControlInforme_Tipo));
}

// Lists, for the properties 0 to 38, the types of control that show them, one digit for each type.
// So "067" for property 5 means types 0, 6 and 7. The tag of a row is the number of the property
// and the test reads it back from there, so it must stay a plain number.
void TestInformes::typesThatShowAProperty_data()
{
    QTest::addColumn<QByteArray>("tipos");
    const auto caso = [](int propiedad, const char* tipos) { QTest::addRow("%d", propiedad) << QByteArray(tipos); };
    for (int i : {0, 1, 2, 3, 4, 9})
        caso(i, "01234567");
    caso(5, "067");
    caso(6, "1");
    caso(7, "3");
    caso(8, "2");
    caso(10, "02346");
    caso(11, "02346");
    caso(12, "4");
    caso(14, "023456");
    // No type shows these. They have rows so that one of them turning up is noticed.
    for (int i : {13, 15, 16, 17, 18, 19, 24, 32, 33, 34, 35, 38})
        caso(i, "");
    for (int i : {20, 21, 22, 23})
        caso(i, "0");
    caso(25, "015");
    caso(26, "05");
    caso(27, "05");
    caso(28, "23");
    caso(29, "4");
    caso(30, "4");
    caso(31, "5");
    caso(36, "6");
    caso(37, "6");
}

void TestInformes::typesThatShowAProperty()
{
    QFETCH(QByteArray, tipos);
    ZCMapObjeto* control = GetSubObjeto(informe, moSeccionInforme, 0)->NewObjeto(moControlInforme);
    QByteArray hallados;
    // One control goes through all the types, so what it shows must follow from its present type
    // and not from those it had before.
    for (int tipo = tciTexto; tipo <= tciSecuenciaDeEscape; ++tipo) {
        SetTipoControlInforme(control, EMITipoControlInforme(tipo));
        if (control->IsVisiblePropiedad(QByteArray(QTest::currentDataTag()).toInt()))
            hallados += QByteArray::number(tipo);
    }
    QCOMPARE(hallados, tipos);
}

// A subreport is reached through a chain of objects that ends in a report. As with any chain,
// nothing may stand behind a gap.
void TestInformes::aChainToASubReport()
{
    const ZCMapObjeto* rejilla = Nuevo(caja, moRejilla, "REJILLA", tabla);
    const ZCMapObjeto* tubo = Nuevo(caja, moTuboLista, "TUBO", tabla);
    const ZCMapObjeto* otro = Nuevo(caja, moInforme, "RESUMEN", tabla);
    ZCMapObjeto* control = GetSubObjeto(informe, moSeccionInforme, 0)->NewObjeto(moControlInforme);
    SetTipoControlInforme(control, tciSubInforme);
    QVERIFY(!control->IsVisiblePropiedad(ControlInforme_Objeto2));
    const QStringList ofrecidos = Items(control, ControlInforme_Objeto1);
    QVERIFY(ofrecidos.contains("RESUMEN@") && ofrecidos.contains("TUBO@") && !ofrecidos.contains("REJILLA@"));
    QVERIFY(!ofrecidos.contains(informe->GetIdentificador().GetTexto() + '@')); // it would never end

    // The list pipe leads on to another object, and the report closes the chain. That is why the
    // third link is not shown, although the two before it are filled.
    SetIdObjetosControlInforme(control, {Total(tubo), Total(otro)});
    QVERIFY(control->IsVisiblePropiedad(ControlInforme_Objeto2));
    QVERIFY(!control->IsVisiblePropiedad(ControlInforme_Objeto3));
    QCOMPARE(GetMapObjetoInformeFinalControlInforme(control), otro);

    SetIdObjetoControlInforme(control, 2, Total(rejilla));
    // A new first link makes the rest meaningless, so the links behind it are emptied. The setter
    // takes the grid even though it was not among the choices.
    SetIdObjetoControlInforme(control, 0, Total(rejilla));
    QVERIFY(GetIdObjetoControlInforme(control, 1).IsEmpty() && GetIdObjetoControlInforme(control, 2).IsEmpty());
    // The chain now holds a grid alone, so there is no final report to answer.
    QVERIFY(!GetMapObjetoInformeFinalControlInforme(control));
    // The second link is empty, so this would leave a gap. The list read back must still hold only
    // the grid.
    SetIdObjetoControlInforme(control, 2, Total(otro));
    QList<ZCIdentificadorTotal> objetos;
    GetIdObjetosControlInforme(control, objetos);
    QCOMPARE(objetos, QList<ZCIdentificadorTotal>{Total(rejilla)});
    // Reading past the chain gives an empty identifier, and writing to a negative position is
    // refused with false.
    QVERIFY(GetIdObjetoControlInforme(control, 5).IsEmpty() && !SetIdObjetoControlInforme(control, -1, Total(otro)));
}

void TestInformes::placeOfAControl()
{
    ZCMapObjeto* control = GetSubObjeto(informe, moSeccionInforme, 0)->NewObjeto(moControlInforme);
    SetXControlInforme(control, 100);
    SetYControlInforme(control, 50);
    SetAnchoControlInforme(control, 200);
    SetAltoControlInforme(control, 30);
    // A QRect made from two points includes both, so the far corner is 100 + 200 - 1 = 299 and 50
    // + 30 - 1 = 79.
    QCOMPARE(GetRectControlInforme(control), QRect(QPoint(100, 50), QPoint(299, 79)));
    // At 72 dots per inch the height of 30 is 21.6 pixels, which rounds up to 22; the other three
    // come out exact.
    QCOMPARE(GetRectPixelsControlInforme(control, 72), QRect(72, 36, 144, 22));
    // What is shown in pixels and read back stays: 37 is pixel 36, which alone would be 38.
    for (int centesimas = 0; centesimas < 1000; ++centesimas) {
        SetXControlInforme(control, centesimas);
        // The setter has to leave the position alone when it already falls on the given pixel. 37
        // * 96 / 100 is 35.52, so pixel 36, but 36 * 100 / 96 is 37.5, which would round to 38,
        // and a control would creep each time it was shown and saved.
        SetXPixelsControlInforme(control, GetXPixelsControlInforme(control, 96), 96);
        QCOMPARE(GetXControlInforme(control), centesimas);
    }
    // The loop has left 999, which is on another pixel, so here the position does change: 48 * 100
    // / 96 = 50.
    SetXPixelsControlInforme(control, 48, 96);
    QCOMPARE(GetXControlInforme(control), 50);
}

void TestInformes::alignmentOfAControl()
{
    ZCMapObjeto* control = GetSubObjeto(informe, moSeccionInforme, 0)->NewObjeto(moControlInforme);
    SetAlineamientoHorizontalControlInforme(control, ahCentrado);
    SetAlineamientoVerticalControlInforme(control, avCentrado);
    // These are Qt flags added together: 0x4 centres across, 0x80 centres down and 0x100 keeps the
    // text on a single line.
    QCOMPARE(GetAlineamientoQtControlInforme(control), 0x184);
    SetMultilineaControlInforme(control, true);
    // With several lines, 0x100 gives way to 0x1000, which wraps at words.
    QCOMPARE(GetAlineamientoQtControlInforme(control), 0x1084);
    SetTipoControlInforme(control, tciCodigoDeBarras);
    // A barcode is no running text, so only the alignment is left, even though the control is
    // still set to several lines.
    QCOMPARE(GetAlineamientoQtControlInforme(control), 0x84);
}

// Colours and rectangles need no window system, so these tests run without a GUI application.
QTEST_GUILESS_MAIN(TestInformes)
#include "tst_informes.moc"
