/*
 * Asks two things of the sample solution: whether what is typed into a control is kept, and what
 * writes a field of a table. For the first, each row builds a form on invoices with a single
 * control, and then adds a script or a connection that reads it, which can turn the answer from no
 * to yes. For the second, the fields of the solution are only looked at. The solution is created
 * once and shared, while the forms last for one row.
 */
#include "core/kinds/EventoSlot.h"
#include "core/kinds/LoEscrito.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include <QtTest>

/// What people write in a form is kept only where somebody stores or reads it.
class tst_que_se_guarda : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase() { m_solucion = CreaSolucion(); }
    void whatAControlKeeps_data();
    void whatAControlKeeps();
    void whatWritesAField_data();
    void whatWritesAField();
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }

private:
    Solucion m_solucion{};
};

void tst_que_se_guarda::whatAControlKeeps_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QString>("contenido"); // of an invoice
    QTest::addColumn<bool>("guarda");
    const auto caso = [](const char* nombre, EMITipoControl tipo, const char* contenido, bool guarda) {
        QTest::newRow(nombre) << int(tipo) << QString::fromUtf8(contenido) << guarda;
    };
    caso("a field", ctEdicionAlfabetica, "#NOMBRE", true);
    caso("a number", ctEdicionNumerica, "#COBRADO", true);
    caso("an item of a fixed list", ctComboBox, "#ESTADO", true);
    caso("a calculated field", ctEdicionNumerica, "#TOTAL", false);
    // Writing the name of a linked record changes the link, which is a field of the invoice
    // itself; the notes and the date further down belong to the customer and are not kept.
    caso("what a linked record is called, which chooses it", ctEdicionAlfabetica, "#CLIENTE.NAME", true);
    caso("a linked record in a list", ctComboBox, "#CLIENTE.NAME", true);
    caso("a note behind a link", ctCajaDeTexto, "#CLIENTE.NOTAS", false);
    caso("a date behind a link", ctEdicionFecha, "#CLIENTE.ALTA", false);
    // One link and NAME is kept, as in #CLIENTE.NAME, but with a second link between them it no
    // longer is.
    caso("a name behind two links", ctEdicionAlfabetica, "#CLIENTE.FORMA_PAGO.NAME", false);
    caso("a variable", ctEdicionAlfabetica, "BUSCADO", true);
    // #TOTAL alone is not kept, since its formula gives it, but #TOTAL*2 is no field at all and
    // counts like an empty content.
    caso("an expression, for scripts", ctEdicionNumerica, "#TOTAL*2", true);
    caso("nothing, for scripts", ctEdicionAlfabetica, "", true);
    caso("a gauge", ctBarraDeProgreso, "#COBRADO", false);
}

void tst_que_se_guarda::whatAControlKeeps()
{
    QFETCH(int, tipo);
    QFETCH(QString, contenido);
    QFETCH(bool, guarda);
    // The pointer deletes the form with all that is in it when the row ends, also when a check
    // fails and returns early, so the shared application does not gather forms called PRUEBA.
    const std::unique_ptr<ZCMapObjeto> formulario(
        Nuevo(m_solucion.aplicacion, moFormulario, "PRUEBA", "Prueba", Busca(m_solucion.datos, moTabla, "FACTURAS")));
    ZCMapObjeto* control = Nuevo(formulario.get(), moControl, "ESCRITO", "");
    SetTipoControl(control, EMITipoControl(tipo));
    SetContenidoControl(control, ZCFormula(contenido));
    QCOMPARE(GuardaLoEscritoControl(control), guarda);
    // What follows shows a no turning into a yes, so rows that already expect a yes have nothing
    // to add. The gauge is left out too.
    if (guarda || tipo == ctBarraDeProgreso)
        return;

    // Somebody may read it from the control.
    ZCMapObjeto* manejador = Nuevo(formulario.get(), moEventoSlot, "LEE", "Lee");
    SetLenguajeEventoSlot(manejador, 1);
    // A script that reads some other control changes nothing: the name in it has to be that of
    // this control.
    SetFileScriptEventoSlot(manejador, QStringLiteral("theRoot.dataView().control(\"OTRO\")"));
    QVERIFY(!GuardaLoEscritoControl(control));
    SetFileScriptEventoSlot(manejador, QStringLiteral("theRoot.dataView().control(\"ESCRITO\")"));
    QVERIFY(GuardaLoEscritoControl(control));
    // With the handler gone, the connection alone has to bring about the next yes.
    delete manejador;
    ZCMapObjeto* conexion = formulario->NewObjeto(moEventoConnect);
    SetIDCompuestoControlEventoConnect(conexion, QStringLiteral("ESCRITO"));
    QVERIFY(GuardaLoEscritoControl(control));
}

void tst_que_se_guarda::whatWritesAField_data()
{
    QTest::addColumn<QString>("tabla");
    QTest::addColumn<QString>("campo");
    QTest::addColumn<QString>("suma"); // the table whose records add up there
    QTest::addColumn<bool>("solo");
    // A field that people fill in has neither a table that adds up in it nor a formula, so both
    // answers are negative.
    QTest::newRow("people") << "CLIENTES"
                            << "POBLACION"
                            << "" << false;
    // Solo is also true without a table that adds up: the formula is enough.
    QTest::newRow("its formula") << "CLIENTES"
                                 << "SALDO"
                                 << "" << true;
    QTest::newRow("records that add up") << "CLIENTES"
                                         << "FACTURADO"
                                         << "FACTURAS" << true;
    // PRECIO of ARTICULOS must not be taken for a field of the same name in another table.
    QTest::newRow("a field of that name elsewhere") << "ARTICULOS"
                                                    << "PRECIO"
                                                    << "" << false;
}

void tst_que_se_guarda::whatWritesAField()
{
    QFETCH(QString, tabla);
    QFETCH(QString, campo);
    const ZCMapObjeto* suyo =
        Busca(m_solucion.datos, moTabla, qPrintable(tabla))->GetObjeto(moCampo, Id(qPrintable(campo)));
    const ZCMapObjeto* suma = GetTablaQueSumaCampo(suyo);
    // No table gives an empty text, which equals the empty column of the rows where nothing adds
    // up. QTEST fetches the expected value by the name of the column.
    QTEST(suma ? suma->GetIdentificador().GetTexto() : QString(), "suma");
    QTEST(SeEscribeSoloCampo(suyo), "solo");
}

QTEST_GUILESS_MAIN(tst_que_se_guarda)
#include "tst_que_se_guarda.moc"
