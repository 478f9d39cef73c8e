/*
 * Runs reports written as XML definitions over the tables of the ribera example and compares what
 * they print with the records themselves. The definitions under comparison put their values in
 * brackets or parentheses, so that Marcas can pick them out of the text of a PDF or a text file,
 * while the expected marks are built from what m_otro reads. Messages that arrive meanwhile gather
 * in m_mensajes, and one left over at the end of a test makes it fail. Two tests also work from
 * timers while a report is running, to look at a preview or to note failed readings.
 */
#include "basegui/reports/AtributosNCReport.h"
#include "clientgui/reports/ZCNCReportImpresorInformes.h"
#include "core/kinds/ControlInforme.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Lectura.h"
#include "tests/clientgui/reports/BancoInformes.h"

#include <QPrintPreviewWidget>
#include <QProgressDialog>

// The %1 takes the name of the process behind the sub-report, so one definition serves with a
// process that exists and with one that does not. Square brackets mark an invoice and parentheses
// one of its lines.
static const char definicionExterna[] =
    R"(<report version="1" title="Facturas" size="A4" margins="20 15 15 15" points="9">
  <data id="facturas" model="ribera.zcd@FACTURAS|"/>
  <data id="lineas" model="ribera.zcd@LINEAS|ribera.zca@%1" parent="facturas"/>
  <total name="SUMA" of="#IMPORTE" data="lineas" decimals="2"/>
  <detail height="6"><text w="150" h="5">[{{#ID}}] {{#CLIENTE.NAME}}</text></detail>
  <detail data="lineas" height="5">
    <text x="10" w="150" h="5">({{#ID}}/{{#ARTICULO}}/{{#CANTIDAD}}/{{@SUMA}})</text>
  </detail>
</report>)";

/// A report that the company has defined for itself, whose sub-reports come from processes of the solution.
class tst_informes_externos : public QObject, private BancoInformes
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    // Qt Test calls this after each test, so a test that provokes a message has to clear the list
    // itself.
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void losSubinformesSonLosDeSuFicha();
    void sinSuProcesoNoHayFilasDeOtro();
    void cadaClienteSaleUnaVezConTodoLoSuyo();
    void losCodigosDeBarrasSeLlamanIgual();
    void losItemsTienenNombre();
    void seVenAntesDeImprimirlos();
    void loQueOtroNoLeeNoLosPara();

    // Stands among the slots but does not run as a test, since Qt Test leaves out slots that take
    // parameters.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    /// Shows the progress of a report from its first rows on.
    bool eventFilter(QObject* objeto, QEvent* suceso) override
    {
        // A QProgressDialog keeps hidden until its minimum duration has passed, four seconds by
        // default, which a short report may never reach.
        if (auto* progreso = qobject_cast<QProgressDialog*>(objeto))
            if (suceso->type() == QEvent::WindowTitleChange)
                progreso->setMinimumDuration(0);
        // The event still goes on to its receiver.
        return false;
    }
    static QStringList Marcas(const QString& texto)
    {
        // Matches either form of mark without nesting. Spaces are dropped from each one, because
        // text taken from a PDF may have them where the report has none: "[ 12 ]" becomes "[12]".
        // Expected marks must therefore be written without spaces too.
        static const QRegularExpression marca("\\[[^\\]]*\\]|\\([^)]*\\)");
        QStringList marcas;
        for (auto i = marca.globalMatch(texto); i.hasNext();)
            marcas << i.next().captured().remove(' ');
        return marcas;
    }
    // The marks in printing order: each invoice, followed by its lines if conLineas is true.
    QStringList Esperadas(bool conLineas) const
    {
        QStringList esperadas;
        for (const Ficha& factura : m_otro->Lee("FACTURAS", "ID")) {
            const QString codigo = factura.Texto("ID");
            esperadas << '[' + codigo.trimmed() + ']';
            // Starts again at zero with each invoice and grows before the line is written, so a
            // mark carries the sum up to its line: amounts of 10 and 5.50 give 10 and then 15.50.
            ZCDecimal suma;
            for (const Ficha& linea : m_otro->Lee("LINEAS", "ID", codigo)) {
                suma += linea.Numero("IMPORTE");
                // The dots go because the report prints sums without grouping: in a locale that
                // writes 1.234,50 the mark holds 1234,50.
                if (conLineas)
                    esperadas << QString("(%1/%2/%3/%4)")
                                     .arg(linea.Texto("ID").trimmed(), linea.Texto("ARTICULO").trimmed())
                                     .arg(int(linea.Numero("CANTIDAD").toDouble()))
                                     .arg(QLocale().toString(suma.toDouble(), 'f', 2).remove('.'));
            }
        }
        return esperadas;
    }
};

void tst_informes_externos::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

void tst_informes_externos::losSubinformesSonLosDeSuFicha()
{
    ZCNCReportImpresorInformes informe(Lista("FACTURAS", "ID").release());
    informe.SetDefinicion(QString(definicionExterna).arg("VER_LINEAS"));
    const QStringList esperadas = Esperadas(true);
    // Makes sure that there is enough to compare, as two empty lists would also be equal.
    QVERIFY(esperadas.size() > 100);
    QVERIFY(informe.RunToPDF(Ruta("externo.pdf")));
    QCOMPARE(Marcas(Texto(Ruta("externo.pdf"))).join('\n'), esperadas.join('\n'));
    // The same in a file for other programs.
    QVERIFY(informe.RunToText(Ruta("externo.txt"),
                              "%detail\n[{{#ID}}]\n%detail lineas\n({{#ID}}/{{#ARTICULO}}/{{#CANTIDAD}}/{{@SUMA}})\n",
                              false));
    QFile texto(Ruta("externo.txt"));
    QVERIFY(texto.open(QIODevice::ReadOnly));
    QCOMPARE(Marcas(QString::fromUtf8(texto.readAll())).join('\n'), esperadas.join('\n'));
}

// A process that does not exist neither stops the report nor brings a message: the invoices come
// out, and no line with them.
void tst_informes_externos::sinSuProcesoNoHayFilasDeOtro()
{
    ZCNCReportImpresorInformes informe(Lista("FACTURAS", "ID").release());
    informe.SetDefinicion(QString(definicionExterna).arg("NO_EXISTE"));
    QVERIFY(informe.RunToPDF(Ruta("externo.pdf")));
    QCOMPARE(Marcas(Texto(Ruta("externo.pdf"))).join('\n'), Esperadas(false).join('\n'));
}

/// The invoices stand in the order in which they were written.
void tst_informes_externos::cadaClienteSaleUnaVezConTodoLoSuyo()
{
    // Keeps the customers in order of first appearance, which the hash of sums cannot do. Invoices
    // of A, B and A give A, B, with both invoices of A in one sum.
    QStringList clientes;
    QHash<QString, ZCDecimal> sumas;
    for (const Ficha& factura : m_otro->Lee("FACTURAS", "ID")) {
        const QString cliente = factura.Texto("CLIENTE").trimmed();
        if (!clientes.contains(cliente))
            clientes << cliente;
        for (const Ficha& linea : m_otro->Lee("LINEAS", "ID", factura.Texto("ID")))
            sumas[cliente] += linea.Numero("IMPORTE");
    }
    QStringList esperadas;
    for (const QString& cliente : qAsConst(clientes))
        esperadas << QString("(%1/%2)").arg(cliente,
                                            QLocale().toString(sumas.value(cliente).toDouble(), 'f', 2).remove('.'));
    // Only the footer of the group prints, so each mark stands for one whole group, even when the
    // invoices of a customer do not follow one another.
    ZCNCReportImpresorInformes informe(Lista("FACTURAS", "ID").release());
    informe.SetDefinicion(R"(<report title="Clientes"><data id="facturas" model="ribera.zcd@FACTURAS|"/>
  <data id="lineas" model="ribera.zcd@LINEAS|ribera.zca@VER_LINEAS" parent="facturas"/>
  <total name="SUMA" of="#IMPORTE" data="lineas" group="cliente" decimals="2"/>
  <group id="cliente" by="#CLIENTE">
    <footer height="5"><text w="150" h="5">({{#CLIENTE}}/{{@SUMA}})</text></footer>
  </group></report>)");
    QVERIFY(informe.RunToPDF(Ruta("clientes.pdf")));
    QCOMPARE(Marcas(Texto(Ruta("clientes.pdf"))).join('\n'), esperadas.join('\n'));
}

/// An own report calls the kinds of bar codes what the other reports call them.
void tst_informes_externos::losCodigosDeBarrasSeLlamanIgual()
{
    QStringList nombres;
    for (int tipo = 0; tipo < barNumeroDeTipos; ++tipo)
        nombres << GetDescripcionTipoBarCodeControlInforme(EMITipoBarCode(tipo));
    // The first "kind" attribute found is compared with the names and empties the list. If there
    // were none, the names would still be there for the check after the loop.
    for (const AtributoNCReport* atributo : GetAtributosNCReport("barcode"))
        if (atributo->nombre == QLatin1String("kind"))
            QCOMPARE(std::exchange(nombres, {}), atributo->GetValores());
    QCOMPARE(nombres, QStringList());
}

/// Invoices that are issued, and those that are not.
void tst_informes_externos::losItemsTienenNombre()
{
    int emitidas = 0, facturas = 0;
    for (const Ficha& factura : m_otro->Lee("FACTURAS", "ID")) {
        emitidas += factura.Texto("ESTADO").trimmed() == "E";
        ++facturas;
    }
    ZCNCReportImpresorInformes informe(Lista("FACTURAS", "ID").release());
    informe.SetDefinicion(R"(<report title="Estados"><data id="facturas" model="ribera.zcd@FACTURAS|"/>
  <total name="CUANTAS" count="yes" of="#ID" group="estado"/>
  <group id="estado" by="#ESTADO.NAME">
    <footer height="5"><text w="150" h="5">({{#ESTADO.NAME}}/{{@CUANTAS}})</text></footer>
  </group></report>)");
    QVERIFY(informe.RunToPDF(Ruta("estados.pdf")));
    // Sorted, so the order of the groups does not matter; the expected marks are already in
    // alphabetical order.
    QStringList marcas = Marcas(Texto(Ruta("estados.pdf")));
    marcas.sort();
    // This mark is expected in any case, so the data needs at least one issued invoice. The other
    // one is added only if there are invoices for it, and has lost its space in Marcas.
    QStringList esperadas{QString("(Emitida/%1)").arg(emitidas)};
    if (facturas > emitidas)
        esperadas << QString("(Poremitir/%1)").arg(facturas - emitidas);
    QCOMPARE(marcas, esperadas);
}

void tst_informes_externos::seVenAntesDeImprimirlos()
{
    int paginas = 0;
    QTimer persona;
    // The preview holds up the test until it is closed, so the timer looks at it from inside its
    // event loop. While there are no pages yet it returns and tries again at the next tick.
    connect(&persona, &QTimer::timeout, this, [&] {
        QWidget* dialogo = QApplication::activeModalWidget();
        const auto* vista = dialogo ? dialogo->findChild<QPrintPreviewWidget*>() : nullptr;
        if (!vista || vista->pageCount() == 0)
            return;
        paginas = vista->pageCount();
        Lectura::AnotaSinLeer(ErrorZatp::errorDiscoLectura); // in another window
        Foto(dialogo, "externo_previa");
        dialogo->close();
    });
    persona.start(50);
    ZCNCReportImpresorInformes informe(Lista("FACTURAS", "ID").release());
    informe.SetDefinicion(QString(definicionExterna).arg("VER_LINEAS"));
    QVERIFY(informe.RunToPDF(Ruta("externo.pdf")));
    // The extracted text has one form feed for each page.
    const int enPapel = Texto(Ruta("externo.pdf")).count('\f');
    // Begins before the previews, so the failures noted by the timer fall within its life and must
    // not count as its own.
    const Lectura lectura;
    QVERIFY(informe.RunToPreview());
    // Back to zero, so that the second preview cannot pass with the number of the first.
    QCOMPARE(std::exchange(paginas, 0), enPapel);
    QVERIFY(informe.RunToQtPreview());
    QCOMPARE(paginas, enPapel);
    QVERIFY(lectura.Completa());
}

void tst_informes_externos::loQueOtroNoLeeNoLosPara()
{
    int fallos = 0;
    QTimer otro;
    connect(&otro, &QTimer::timeout, this, [&] {
        Lectura::AnotaSinLeer(ErrorZatp::errorDiscoLectura);
        ++fallos;
    });
    // With an interval of zero it fires whenever events are processed, so failures are noted while
    // the report is being written.
    otro.start(0);
    qApp->installEventFilter(this);
    ZCNCReportImpresorInformes informe(Lista("LINEAS", "ID").release());
    informe.SetDefinicion(R"(<report title="Líneas"><data id="lineas" model="ribera.zcd@LINEAS|"/>
  <detail height="5"><text w="150" h="5">{{#ID}}</text></detail></report>)");
    // The result is kept until the filter is off, since a failing QVERIFY returns at once.
    const bool escrito = informe.RunToPDF(Ruta("lineas.pdf"));
    qApp->removeEventFilter(this);
    QVERIFY(escrito);
    // Without a failure during the run, the test would have shown nothing.
    QVERIFY(fallos > 0);
}

QTEST_MAIN(tst_informes_externos)
#include "tst_informes_externos.moc"
