/*
 * Prints the invoice report to PDF and checks its text against sums made by hand, its preview, and
 * what happens to an issued invoice when its customer changes later. The tests write through
 * sessions of their own or through NuevaFactura, and print from lists made by Lista. All of them
 * depend on initTestCase, which alters the solution that they run on. After each test, cleanup
 * fails if any message has come in.
 */
#include "clientgui/reports/ZCPVControlPrintPreview.h"
#include "clientgui/runner/dialogs/ZCPVCDlg.h"
#include "examples/ribera/Jornada.h"
#include "tests/clientgui/reports/BancoInformes.h"

/// The invoice of the sample solution, as a customer gets it.
class tst_factura : public QObject, private BancoInformes
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void tieneCadaLineaYCadaCifraUnaVez();
    void seVeAntesDeImprimirla();
    void laEmitidaNoCambia();
    void loQueFaltabaSaleDespues();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }
};

void tst_factura::initTestCase()
{
    // Others sell by weight or by the hour, or thousands of what costs less than a cent.
    const QString motivo = Arranca(this, [](const Solucion& solucion) {
        // Three decimals let 2.125 and 9.125 through in laEmitidaNoCambia, while whole quantities
        // must still print without any.
        ZCMapObjeto* lineas = solucion.datos->GetObjeto(moTabla, Id("LINEAS"));
        SetDecimalesCampo(lineas->GetObjeto(moCampo, Id("CANTIDAD")), 3);
        SetDecimalesCampo(lineas->GetObjeto(moCampo, Id("PRECIO")), 3);
        // The name ends in S.A., which laEmitidaNoCambia looks for to know that the long name was
        // printed to its end.
        solucion.datos->GetObjeto(moConstante, Id("EMPRESA"))
            ->SetNombres(::Textos("Otra firma, con un nombre largo, S.A."));
    });
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

/// Without the marks of a language.
static QString Cifras(double importe) { return QString::number(qRound64(importe * 100)); }

void tst_factura::tieneCadaLineaYCadaCifraUnaVez()
{
    QList<Linea> lineas;
    // By hand: amounts are rounded line by line, taxes once for each rate.
    qint64 base = 0;
    // Everything is counted in whole cents, so no error of floating point gets into the expected
    // totals.
    qint64 cuota = 0;
    QMap<int, qint64> porTipo;
    for (int i = 1; i <= 120; ++i) {
        const int iva = i % 4 == 0 ? 21 : i % 4 == 1 ? 10 : 4;
        lineas << Linea{QString::fromUtf8("Café número %1 del catálogo").arg(i), i, 1.25, 0, iva};
        base += i * 125;
        porTipo[iva] += i * 125;
    }
    // Adding 50 before dividing rounds half a cent up. The bases are 232500 at 21, 221250 at 10
    // and 453750 at 4; their taxes 48825, 22125 and 18150 make 89100. On the base of 907500 that
    // gives a total of 996600.
    for (auto tipo = porTipo.cbegin(); tipo != porTipo.cend(); ++tipo)
        cuota += (tipo.value() * tipo.key() + 50) / 100;
    // The remarks alone fill 91 lines, so they have to run on over pages too; the last word shows
    // that none of their end is lost.
    Ficha factura = NuevaFactura("2026-9120", lineas, QString("Entregar en el almacén.\n").repeated(90) + "Fin.");
    const QString codigo = factura.Texto("ID");
    const auto lista = Lista("LINEAS", "ID", [&](Ficha& linea) { return linea.Texto("FACTURA") == codigo; });
    QCOMPARE(lista->GetTabladir().count(), 120U);
    const QString ruta = Ruta("factura120.pdf");
    QVERIFY(EnPdf("FACTURA", *lista, ruta));

    // Without commas and points, 1,25 and 1.25 both read 125, and the figures can be compared as
    // whole cents.
    const QString texto = Texto(ruta).remove(',').remove('.');
    for (const Linea& linea : lineas) {
        const QRegularExpression fila(linea.concepto + " +" + QString::number(linea.cantidad) + " +125 +" +
                                      QString::number(linea.iva) + " *% +" + Cifras(linea.cantidad * linea.precio) +
                                      "\n");
        QCOMPARE(texto.count(linea.concepto + ' '), 1);
        QVERIFY2(texto.contains(fila), qPrintable(linea.concepto));
    }
    // The space before and the line end after keep the base from matching within a longer number.
    QCOMPARE(texto.count(" " + QString::number(base) + "\n"), 1);
    QCOMPARE(texto.count(" " + QString::number(base + cuota) + " €"), 1);
    QCOMPARE(texto.count("Entregar en el almacén"), 90);
    QCOMPARE(texto.count("Fin"), 1);
    // One form feed for each page.
    const int paginas = texto.count('\f');
    for (int i = 1; i <= paginas; ++i)
        QCOMPARE(texto.count(QString("%1 de %2\n").arg(i).arg(paginas)), 1);
}

void tst_factura::seVeAntesDeImprimirla()
{
    const auto lista = Lista("LINEAS", "ID");
    lista->InitObjetoMain(Informe("FACTURA"));
    const PrestaProcesador prestada(*lista);
    // The dialog keeps working on the list, so it is declared later and destroyed first.
    ZCPVCDlg dialogo(nullptr, false);
    QVERIFY(dialogo.InitProcesador(lista.get()));
    auto* vista = qobject_cast<ZCPVControlPrintPreview*>(dialogo.GetPVC());
    QVERIFY(vista);
    dialogo.show();
    // The pages may not be there at once, so this waits for them; page 3 is needed below.
    QTRY_VERIFY(vista->pageCount() > 3);
    Foto(&dialogo, "preliminar");
    // Called for its effect, with the result dropped: the check at the end is about the requests
    // made from here on, when the pages are already there.
    m_ribera->Peticiones();
    vista->setCurrentPage(3);
    vista->setZoomFactor(150);
    // The zoom is set as a percentage and read back as a factor.
    QCOMPARE(vista->zoomFactor(), 1.5);
    // Zooming must not move the reader to another page.
    QCOMPARE(vista->currentPage(), 3);
    Foto(&dialogo, "preliminar150");
    const QString ruta = Ruta("vista.pdf");
    vista->printToFile(ruta);
    QCOMPARE(Texto(ruta).count('\f'), vista->pageCount());
    // But for what others have changed, which is asked for now and then, maybe over a link of its own.
    QCOMPARE(m_ribera->Peticiones().filter(QRegularExpression("^(?!R25|S00)")).join('|'), QString());
}

/// Whatever becomes of its customer and of the terms of payment.
void tst_factura::laEmitidaNoCambia()
{
    Sesion sesion(m_ribera->GetAcceso());
    Ficha factura = sesion.Nueva("FACTURAS"), linea = sesion.Nueva("LINEAS");
    factura.Pon("CLIENTE", 17).Pon("FECHA", QDate::currentDate()).Pon("FORMA_PAGO", "R60").Pon("ESTADO", "P");
    factura.PonTexto("OBSERVACIONES", "Al vecino");
    sesion.Agrega(factura);
    linea.Pon("FACTURA", factura.Texto("ID")).Pon("CONCEPTO", "Cata").Pon("CANTIDAD", QVariant(2.125));
    sesion.Agrega(linea.Pon("PRECIO", QVariant(9.125)));
    // Confirmed first, since EMITIR_FACTURAS is run with the access and not within this session.
    sesion.Confirma();
    Ejecuta(m_ribera->GetAcceso(), "EMITIR_FACTURAS", {ZCDato(QDate::currentDate())});
    // Each call writes over the same file and reads it at once. If printing fails the text is
    // empty, which the checks on the first prints would notice.
    const auto impresa = [&](const char* informe) {
        const auto lineas = Lista("LINEAS", "ID", [&](Ficha& l) { return l.Texto("FACTURA") == factura.Texto("ID"); });
        return EnPdf(informe, *lineas, Ruta("emitida.pdf")) ? Texto(Ruta("emitida.pdf")) : QString();
    };
    const QString antes = impresa("FACTURA"), albaran = impresa("ALBARAN");
    QVERIFY2(antes.contains("Asador Las Bodegas") && antes.contains("Recibo a 60"), qPrintable(antes));
    QVERIFY2(antes.contains("S.A."), qPrintable(antes));
    // The comma is the decimal mark here, and all three decimals must show.
    QVERIFY2(antes.contains(QRegularExpression("Cata +2,125 +9,125 ")), qPrintable(antes));
    // The second 2,125 may stand on another line, so any white space is allowed between them.
    QVERIFY2(albaran.contains(QRegularExpression("Cata +2,125\\s+2,125\\s")), qPrintable(albaran));
    QVERIFY2(albaran.contains("Al vecino"), qPrintable(albaran)); // who brings the goods reads it
    Ficha cliente = sesion.LeeUna("CLIENTES", "ID", "17"), forma = sesion.LeeUna("FORMAS_PAGO", "ID", "R60");
    sesion.Bloquea(cliente);
    sesion.Bloquea(forma);
    // Every field of the address changes along with the name, so any of them still taken from the
    // customer would show up in the new print.
    cliente.Pon("NAME", "Otro dueño").Pon("NIF", "X1").Pon("DIRECCION", "Otra").Pon("CP", "1").Pon("POBLACION", "Y");
    sesion.Modifica(cliente);
    sesion.Modifica(forma.Pon("NAME", "Al banco"));
    sesion.Confirma();
    // The whole text is compared, spacing included, and not just the fields that changed.
    QCOMPARE(impresa("FACTURA"), antes);
    QCOMPARE(impresa("ALBARAN"), albaran);
}

/// As soon as the customer has it. An address that was known stays as a whole, and so does a long name.
void tst_factura::loQueFaltabaSaleDespues()
{
    Sesion sesion(m_ribera->GetAcceso());
    const auto direccion = [](Ficha& cliente, const char* calle, const char* poblacion) {
        cliente.Pon("DIRECCION", calle).Pon("CP", "26001").Pon("POBLACION", poblacion);
    };
    // The first customer has neither address nor NIF when the invoice is issued, so both must
    // appear later. The second has an address and lacks the NIF: just the NIF is filled in, and
    // the old street and town stay.
    for (const bool conDireccion : {false, true}) {
        Ficha cliente = sesion.Nueva("CLIENTES"), factura = sesion.Nueva("FACTURAS"), linea = sesion.Nueva("LINEAS");
        if (conDireccion)
            direccion(cliente, "Calle Vieja", "Antigua");
        sesion.Agrega(cliente.Pon("NAME", "COOPERATIVA DE CAFETEROS DEL ALTO EBRO Y NAVARRA"));
        sesion.Agrega(
            factura.Pon("CLIENTE", cliente.Texto("ID")).Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P"));
        sesion.Agrega(
            linea.Pon("FACTURA", factura.Texto("ID")).Pon("CONCEPTO", "Cata").Pon("CANTIDAD", 1).Pon("PRECIO", 9));
        sesion.Confirma();
        Ejecuta(m_ribera->GetAcceso(), "EMITIR_FACTURAS", {ZCDato(QDate::currentDate())});
        // Read again after the issue, so that the lock and the change start from the record as it
        // now stands.
        cliente = sesion.LeeUna("CLIENTES", "ID", cliente.Texto("ID"));
        sesion.Bloquea(cliente);
        direccion(cliente, "Calle Nueva", "Reciente");
        // A different NIF in each round, so the text of one cannot pass for that of the other.
        sesion.Modifica(cliente.Pon("NIF", conDireccion ? "16507777A" : "16508888B"));
        sesion.Confirma();
        const auto lineas = Lista("LINEAS", "ID", [&](Ficha& l) { return l.Texto("FACTURA") == factura.Texto("ID"); });
        QVERIFY(EnPdf("FACTURA", *lineas, Ruta("sabida.pdf")));
        const QString texto = Texto(Ruta("sabida.pdf"));
        // Both addresses share 26001, so the town tells which one was printed. NAVARRA is the last
        // word of the long name.
        for (const QString& debe : {cliente.Texto("NIF"), QString(conDireccion ? "Calle Vieja" : "Calle Nueva"),
                                    QString(conDireccion ? "26001 Antigua" : "26001 Reciente"), QString("NAVARRA")})
            QVERIFY2(texto.contains(debe), qPrintable(texto));
    }
}

QTEST_MAIN(tst_factura)
#include "tst_factura.moc"
