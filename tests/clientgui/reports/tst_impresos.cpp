/*
 * Prints the reports of the sample solution to files, reads them back as text and compares them
 * with what a second session, m_otro, finds in the database. Later tests make something fail, such
 * as a formula, the disk, the printer or the server, and check that the older file is still there,
 * that the person is told and that a process stops where it should. The tests share one server,
 * one client and the boxes of the solution: records that a test adds stay for the following ones,
 * while a changed formula has to be put back. Messages gather in m_mensajes, which has to be empty
 * after each test.
 */
#include "clientgui/reports/ZCGestorImpresorasLogicas.h"
#include "clientgui/reports/ZCNCReportImpresorInformes.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "core/kinds/CalculoInforme.h"
#include "core/kinds/ControlInforme.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TablaEstaticaItem.h"
#include "core/model/ZCMapCaja.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "examples/ribera/Impresos.h"
#include "tests/clientgui/reports/BancoInformes.h"
#include "tests/core/values/Semillas.h"

#include <QProgressDialog>
#include <QPushButton>

#include <csignal>
#include <sys/resource.h>

/// Everything else that the sample solution prints.
class tst_impresos : public QObject, private BancoInformes
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    // Runs after each test and each data row. A test that expects a message therefore has to take
    // it out of m_mensajes itself, or it fails here.
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void cadaInforme_data();
    void cadaInforme();
    void laEtiquetaDeDoceCifras();
    void losSaldosSumanLoQueClientes();
    void elDibujoDeUnaListaFija();
    void quienYaNoEstaNoSale();
    void unaRemesaParaElBanco();
    void conUnaFormulaRotaNoSeImprime_data();
    void conUnaFormulaRotaNoSeImprime();
    void deLoQueNoSeSumaNoHayTotal();
    void sinDiscoQuedaElFicheroAnterior();
    void sinSuFicheroAcabaElProceso_data();
    void sinSuFicheroAcabaElProceso();
    void sinPapelDecideLaPersona_data();
    void sinPapelDecideLaPersona();
    void loVistoNoSeAbreOtraVez_data();
    void loVistoNoSeAbreOtraVez();
    void elPieDeLaUltimaEstaDesdeElPrincipio();
    void seImprimeComoSeLee();
    void sinFichasElFicheroLoDice();
    void sinLeerloTodoQuedaElFicheroAnterior_data();
    void sinLeerloTodoQuedaElFicheroAnterior();
    // Stays the last one: it kills the server and does not start it again.
    void sinServidorQuedaElFicheroAnterior();

    // Qt Test runs only slots without parameters as tests, so this one is left alone although it
    // stands among them.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // Made at the first call and kept for the later ones. It inherits ribera.zca, so that what a
    // test adds can refer to the objects of the solution without being put into it.
    ZCMapCaja* Caja()
    {
        if (!m_caja) {
            m_caja = GetEstibador()->NewCajaAplicacion();
            m_caja->SetIdentificador("prueba.zca");
            m_caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
        }
        return m_caja;
    }
    /// On a list of invoice lines.
    const ZCMapObjeto* Proceso(const std::vector<Paso>& pasos)
    {
        ZCMapObjeto* proceso = Nuevo(Caja(), moProceso, ("P" + QByteArray::number(++m_procesos)).constData(), "Prueba",
                                     Busca(m_caja, moTabla, "LINEAS"));
        SetTipoOrigenProceso(proceso, odLista);
        PonPasos(proceso, pasos);
        return proceso;
    }

    ZCMapCaja* m_caja = nullptr;
    // Gives each process a name of its own, P1, P2 and so on, since they stay together in one box.
    int m_procesos = 0;
};

void tst_impresos::initTestCase()
{
    // An empty text means that everything has started. If this check fails, Qt Test runs none of
    // the tests.
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

// The name of each row is the identifier of the report, which the test takes from currentDataTag.
// A new row must be called like its report.
void tst_impresos::cadaInforme_data()
{
    QTest::addColumn<QString>("tabla");
    QTest::addColumn<QString>("contiene");
    QTest::addColumn<int>("fichasPorPagina"); // 0: as many as fit
    QTest::newRow("ALBARAN") << "LINEAS"
                             << "Recibido por" << 0;
    QTest::newRow("ETIQUETAS") << "ARTICULOS"
                               << "€" << 1;
    QTest::newRow("TARIFA") << "ARTICULOS"
                            << "de IVA" << 0;
    QTest::newRow("INVENTARIO") << "ARTICULOS"
                                << "Existencias" << 0;
    QTest::newRow("SALDOS") << "CLIENTES"
                            << "Saldo" << 0;
}

void tst_impresos::cadaInforme()
{
    QFETCH(QString, tabla);
    QFETCH(QString, contiene);
    QFETCH(int, fichasPorPagina);
    const auto lista = Lista(tabla.toLatin1().constData(), "ID");
    const QByteArray informe = QTest::currentDataTag();
    const QString ruta = Ruta(QByteArray(informe + ".pdf").constData());
    QVERIFY(EnPdf(informe.constData(), *lista, ruta));
    const QString texto = Texto(ruta);
    QVERIFY2(texto.contains(contiene), qPrintable(texto.left(2000)));
    // The text has a form feed at the end of each page, so their number is that of the pages. With
    // one label to a page it has to equal the number of records.
    if (fichasPorPagina)
        QCOMPARE(texto.count('\f'), int(lista->GetTabladir().count()));
    // Both sides of the comparison are yes or no. In SALDOS a name has to be there exactly when
    // the balance is not zero; with a balance of 0 the right side is false, and finding the name
    // is the failure. In the other reports each name has to be there. Invoice lines are left out
    // of this check.
    if (tabla != "LINEAS") {
        // Whoever owes nothing is in no list of balances.
        for (Ficha& ficha : m_otro->Lee(tabla.toLatin1().constData(), "ID"))
            QVERIFY2(texto.contains(ficha.Texto("NAME")) == (informe != "SALDOS" || !ficha.Numero("SALDO").IsZero()),
                     qPrintable(ficha.Texto("NAME")));
    }
}

/// Whoever scans the label gets the code of the article, not one with another figure at its end. Its name is whole, and
/// takes no second label.
void tst_impresos::laEtiquetaDeDoceCifras()
{
    Ficha articulo = m_otro->Nueva("ARTICULOS");
    const char* const nombre = "CAFÉ DE GUATEMALA, MOLIDO GRUESO, BOLSA DE 250 G";
    // The twelve figures already end in their check digit: 3 × (1+3+5+7+9+1) + (2+4+6+8+0) = 98,
    // and 2 are missing to 100. Thirteen figures are therefore made with a 0 in front, which
    // changes no check digit, and not with one more at the end.
    m_otro->Agrega(articulo.Pon("ID", "DOCE").Pon("NAME", nombre).Pon("EAN", "123456789012"));
    m_otro->Confirma();
    const auto lista = Lista("ARTICULOS", "EAN", [](Ficha& una) { return una.Texto("ID") == "DOCE"; });
    const QString ruta = Ruta("doce.pdf");
    QVERIFY(EnPdf("ETIQUETAS", *lista, ruta));
    const QString texto = Texto(ruta);
    QCOMPARE(texto.count('\f'), 1);
    // A long name may be broken into several lines, so the blanks are taken out of both texts
    // before they are compared.
    for (const QString& debe : {QString("0123456789012"), QString::fromUtf8(nombre).remove(' ')})
        QVERIFY2(QString(texto).remove(QRegularExpression("\\s")).contains(debe), qPrintable(texto));
}

/// Who has given something back may have money to get.
void tst_impresos::losSaldosSumanLoQueClientes()
{
    // The credit has to be large enough to turn the sum of all the balances negative, which is
    // checked below. Otherwise a report that leaves out negative balances could not be told so
    // clearly from a right one.
    NuevaFactura("2026-9999", {{"Devuelto", -1000, 10, 0, 10}});
    // Added up in whole cents, each balance rounded by itself, so that no fractions of a double
    // pile up. A sum of -4250 is looked for as "-42,50 €".
    qint64 suma = 0;
    for (const Ficha& cliente : m_otro->Lee("CLIENTES", "ID"))
        suma += qRound64(cliente.Numero("SALDO").toDouble() * 100);
    QVERIFY(suma < 0);
    const ZCMapObjeto* proceso = Busca(GetEstibador()->GetCaja("ribera.zca"), moProceso, "QUIEN_DEBE");
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    // The process does not print. It leaves a list as its output, and that list is what the report
    // gets, so its choice of customers is tested together with the total.
    const std::unique_ptr<ZCProcesador> salida = procesador.TomaSalida();
    auto* lista = qobject_cast<ZCProcesadorListaClient*>(salida.get());
    QVERIFY(lista && EnPdf("SALDOS", *lista, Ruta("saldos.pdf")));
    const QString total = QLocale("es_ES").toString(double(suma) / 100, 'f', 2) + " €";
    const QString texto = Texto(Ruta("saldos.pdf"));
    QVERIFY2(texto.contains(total), qPrintable(total + '\n' + texto.right(1500)));
}

/// Of the kind of customer, behind a link.
void tst_impresos::elDibujoDeUnaListaFija()
{
    ZCMapCaja* datos = GetEstibador()->GetCaja("ribera.zcd");
    const ZCIdentificadorRef dibujo = Ref(datos, moDibujo, "CLIENTE");
    datos->SetBloqueada(true); // to be changed
    // Every kind of customer gets the same drawing, so it does not matter which kinds the
    // customers of the invoices have.
    for (ZCMapObjeto* tipo : GetSubObjetos(Busca(datos, moTablaEstatica, "TIPOS_CLIENTE"), moTablaEstaticaItem))
        QVERIFY(SetIDDibujoTablaEstaticaItem(tipo, dibujo));
    datos->SetBloqueada(false);
    ZCMapObjeto* informe = NuevoInforme(Caja(), "DIBUJOS", "Dibujos", "FACTURAS");
    // The path starts at the invoice, goes to its customer and from there to the kind, which is an
    // item of a fixed list and no record of a table.
    Seccion(informe, secDetalle, 40).Foto("#CLIENTE.TIPO.ICON", {0, 0, 32, 32});
    const QString ruta = Ruta("dibujos.pdf");
    QVERIFY(ImprimeInforme(Lista("FACTURAS", "ID").get(), informe, {DestinoInforme::Fichero, nullptr, ruta, true},
                           nullptr));
    // A picture leaves nothing in the text of a PDF, so pdfimages has to list what is in the file.
    // Its table has one row for each picture, with the word "image" in the column of the type.
    QProcess lector;
    lector.start("pdfimages", {"-list", ruta});
    QVERIFY(lector.waitForFinished());
    QVERIFY(lector.readAllStandardOutput().contains(" image "));
}

/// A basket may hold somebody who has been deleted since.
void tst_impresos::quienYaNoEstaNoSale()
{
    const auto lista = Lista("CLIENTES", "NAME");
    const ZCTabladir todos = lista->GetTabladir();
    QVERIFY(EnPdf("SALDOS", *lista, Ruta("todos.pdf")));
    // Numbers without a record are put before the first customer and after each one: record 5 is
    // followed by 90008. The report has to come out the same as without them, with no gap and no
    // empty row.
    QVector<quint32> dirs{90001, 90002};
    for (const quint32 n : todos.GetDirs())
        dirs << n << 90003 + n;
    ZCTabladir conIdos;
    conIdos.SetDirs(dirs);
    lista->SetTabladir(conIdos);
    QVERIFY(EnPdf("SALDOS", *lista, Ruta("sin_idos.pdf")));
    QCOMPARE(Texto(Ruta("sin_idos.pdf")), Texto(Ruta("todos.pdf")));
    // The same with an external report, which has a definition of its own and reads the list by
    // another way. It makes a new list for each call, so that the two do not share one.
    const auto externo = [&](const ZCTabladir& cuales) {
        ZCProcesadorListaClient* suya = Lista("CLIENTES", "NAME").release();
        suya->SetTabladir(cuales);
        ZCNCReportImpresorInformes informe(suya);
        informe.SetDefinicion(R"(<report title="Saldos"><data id="c" model="ribera.zcd@CLIENTES|"/>
  <detail height="6"><text w="150" h="5">[{{#NAME}}]</text></detail></report>)");
        return informe.RunToPDF(Ruta("externo.pdf")) ? Texto(Ruta("externo.pdf")) : QString("no");
    };
    QCOMPARE(externo(conIdos), externo(todos));
}

void tst_impresos::conUnaFormulaRotaNoSeImprime_data()
{
    QTest::addColumn<bool>("calculo");
    QTest::newRow("of a total") << true;
    QTest::newRow("of what is printed") << false;
}

/// A total of 0 would be a wrong one.
void tst_impresos::conUnaFormulaRotaNoSeImprime()
{
    QFETCH(bool, calculo);
    const QString ruta = Ruta("rota.pdf");
    const auto clientes = Lista("CLIENTES", "NAME");
    QVERIFY(EnPdf("SALDOS", *clientes, ruta));
    // Kept to see afterwards that the file has not been touched. Its size alone would not show a
    // file written again with the same content.
    const QDateTime antes = QFileInfo(ruta).lastModified();
    const ZCMapObjeto* informe = Informe("SALDOS");
    ZCMapObjeto* objeto = nullptr;
    // With calculo the first calculation of the report is broken, otherwise the first control that
    // has a content. The loops leave objeto as it is once it is set.
    if (calculo)
        objeto = GetSubObjetos(informe, moCalculoInforme).value(0);
    for (const ZCMapObjeto* seccion : GetSubObjetos(informe, moSeccionInforme))
        for (ZCMapObjeto* control : GetSubObjetos(seccion, moControlInforme))
            if (!objeto && TieneContenidoControlInforme(control))
                objeto = control;
    QVERIFY(objeto);
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    const ZCFormula buena = calculo ? GetFormulaCalculoInforme(objeto) : GetContenidoControlInforme(objeto);
    // Puts a formula into whichever object was chosen, and is used twice: to break it and to put
    // the good one back.
    const auto pon = [&](const ZCFormula& formula) {
        caja->SetBloqueada(true); // to be changed
        const bool puesta =
            calculo ? SetFormulaCalculoInforme(objeto, formula) : SetContenidoControlInforme(objeto, formula);
        caja->SetBloqueada(false);
        return puesta;
    };
    QVERIFY(pon(Formula("#NADA")));
    QVERIFY(!EnPdf("SALDOS", *clientes, ruta));
    // Put back before the message is looked at. QCOMPARE and QVERIFY leave the function when they
    // fail, and the following tests would find the report of the shared box broken.
    QVERIFY(pon(buena));
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("#NADA"), qPrintable(m_mensajes.first()));
    m_mensajes.clear();
    QCOMPARE(QFileInfo(ruta).lastModified(), antes);
}

/// 8:30 hours are no 8.
void tst_impresos::deLoQueNoSeSumaNoHayTotal()
{
    const QString ruta = Ruta("horas.pdf");
    const auto clientes = Lista("CLIENTES", "NAME");
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    ZCMapObjeto* calculo = GetSubObjetos(Informe("SALDOS"), moCalculoInforme).value(0);
    const ZCFormula buena = GetFormulaCalculoInforme(calculo);
    QStringList textos;
    // 510 minutes are 8:30, a text that cannot be added up, so a dash has to stand where the total
    // would be. The second round uses the good formula: it shows that the dash comes from the
    // first one, and also leaves the report as it was.
    for (const ZCFormula& formula : {ZCFormula("durationText(510)"), buena}) {
        caja->SetBloqueada(true); // to be changed
        QVERIFY(SetFormulaCalculoInforme(calculo, formula));
        caja->SetBloqueada(false);
        QVERIFY(EnPdf("SALDOS", *clientes, ruta));
        textos << Texto(ruta);
    }
    QVERIFY(textos.first().contains("—") && !textos.last().contains("—"));
}

/// No file grows beyond this, as on a disk that is full.
class DiscoLleno
{
public:
    explicit DiscoLleno(qint64 bytes)
    {
        // By default this signal ends the program when a file reaches the limit. Once it is
        // ignored, the write fails with an error instead, as it does on a full disk. It stays
        // ignored after the object has gone.
        signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &m_antes);
        rlimit ahora = m_antes;
        // Only the soft limit is lowered. The hard one stays as it was, so the destructor may
        // raise the soft one again without special rights.
        ahora.rlim_cur = rlim_t(bytes);
        setrlimit(RLIMIT_FSIZE, &ahora);
    }
    // The limit holds for the whole process and for whatever file it writes, so these objects live
    // in a block of their own that ends before the results are looked at.
    ~DiscoLleno() { setrlimit(RLIMIT_FSIZE, &m_antes); }

private:
    rlimit m_antes{};
};

/// Each receipt goes there once, and again when it has come back; in each language the same. What cannot be marked or
/// written has not gone.
void tst_impresos::unaRemesaParaElBanco()
{
    QVERIFY(QDir().mkpath(QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation)));
    const ZCMapObjeto* proceso = Busca(GetEstibador()->GetCaja("ribera.zca"), moProceso, "REMESA");
    // Whether they are to go, and not whether to wait for a colleague.
    QMessageBox::StandardButton van = QMessageBox::No;
    QTimer persona;
    // The process waits inside its own dialogs, so the answer has to come from a timer that runs
    // in their event loop. The question whose text contains "ban" gets the answer in van; the
    // others get No, so that nobody waits for a locked record.
    connect(&persona, &QTimer::timeout, this, [&] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget()))
            pregunta->button(pregunta->text().contains("ban") ? van : QMessageBox::No)->click();
    });
    persona.start(5);
    // What the file has, or what is said instead.
    const auto remesa = [&] {
        // Takes a new list for each run, so that it sees the marks left by the one before. The
        // name of the file is read from the message, from the first '/' on. If there is no such
        // file, the message itself comes back, and it is empty when nothing was said.
        const auto lista = Lista("FACTURAS", "FECHA");
        lista->InitObjetoMain(proceso);
        lista->EjecutarProceso(proceso, nullptr, nullptr);
        const QString dicho = m_mensajes.join('\n');
        m_mensajes.clear();
        QFile fichero(dicho.mid(dicho.indexOf('/')));
        return fichero.open(QIODevice::ReadOnly) ? QString::fromUtf8(fichero.readAll()) : dicho;
    };
    // What the remittance should choose, worked out apart from it: something is still owed and the
    // code of the payment begins with R. The order by FECHA is the one of the list in remesa,
    // since the lines of the file are compared in order.
    const auto recibos = [this] {
        QList<Ficha> suyos;
        for (const Ficha& factura : m_otro->Lee("FACTURAS", "FECHA"))
            if (factura.Numero("PENDIENTE") > ZCDecimal(0) && factura.Texto("FORMA_PAGO").startsWith('R'))
                suyos << factura;
        return suyos;
    };
    const QDate hoy = QDate::currentDate();
    const auto dia = [](const QDate& fecha) { return fecha.toString("dd/MM/yyyy"); };
    // Builds the whole file that is expected: a heading, a line for each receipt and a last line
    // with their number and sum. It counts in cents: 12345 gives "123,45" and 705 gives "7,05",
    // with the 0 filled in. These two receipts would end in "FIN;2;130,50".
    const auto debeTener = [&](const QList<Ficha>& facturas) {
        const auto euros = [](qint64 centimos) {
            return QString("%1,%2").arg(centimos / 100).arg(centimos % 100, 2, 10, QChar('0'));
        };
        QString texto = "REMESA;ES91 2100 0418 4502 0005 1332;" + dia(hoy) + '\n';
        qint64 suma = 0;
        for (const Ficha& factura : facturas) {
            const Ficha cliente = m_otro->LeeUna("CLIENTES", "ID", factura.Texto("CLIENTE"));
            const qint64 pendiente = qRound64(factura.Numero("PENDIENTE").toDouble() * 100);
            suma += pendiente;
            texto += QStringList{"RECIBO",
                                 factura.Texto("NUMERO"),
                                 cliente.Texto("NIF"),
                                 cliente.Texto("NAME"),
                                 dia(factura.Fecha("VENCIMIENTO")),
                                 euros(pendiente)}
                         .join(';') +
                     '\n';
        }
        return texto + QString("FIN;%1;%2\n").arg(facturas.size()).arg(euros(suma));
    };
    // Marks the receipts from the other session, as if they had gone on that day. Each is locked
    // before it is changed, and one Confirma at the end takes them together.
    const auto enviados = [&](const QDate& fecha) {
        for (Ficha& factura : recibos()) {
            m_otro->Bloquea(factura);
            m_otro->Modifica(factura.Pon("RECIBO", fecha));
        }
        m_otro->Confirma();
    };
    // True as well when there are no receipts; that there are enough of them is checked further
    // down.
    const auto ninguno = [&] {
        const QList<Ficha> suyos = recibos();
        return std::all_of(suyos.begin(), suyos.end(), [](const Ficha& f) { return !f.Fecha("RECIBO").isValid(); });
    };

    QCOMPARE(remesa(), QString()); // somebody has only looked what it is
    QVERIFY(ninguno());
    van = QMessageBox::Yes;
    // With the last one locked by a colleague, those before it could already have been marked.
    // None of them may keep its mark, and no file may come out.
    Ficha ultimo = recibos().last();
    m_otro->Bloquea(ultimo);
    QVERIFY(!remesa().startsWith("REMESA"));
    m_otro->Confirma();
    QVERIFY(ninguno());
    {
        // Three bytes do not even hold the first word of the file. Here the records can be marked
        // and the writing fails, so the marks have to be gone afterwards.
        const DiscoLleno lleno(3);
        QVERIFY(!remesa().startsWith("REMESA"));
    }
    QVERIFY(ninguno());

    // With more than two receipts, a file or a set of marks that is only half done can be told
    // from a whole one.
    QVERIFY(recibos().size() > 2);
    QCOMPARE(remesa(), debeTener(recibos()));
    // The language is put back before anything is compared, so that a failure does not leave the
    // following tests in English. The second run on the same day has to give the same file again,
    // although the first has marked the receipts with today's date.
    const QLocale antes = std::exchange(ZCStringsMapIdiomas::m_localeCurrent, QLocale("en_US"));
    const QString enIngles = remesa();
    ZCStringsMapIdiomas::m_localeCurrent = antes;
    QCOMPARE(enIngles, debeTener(recibos()));

    // With yesterday's date they have gone already, so there is nothing left to send and a message
    // comes instead of a file. After the date is taken from the last one, it has to go alone.
    enviados(hoy.addDays(-1));
    QVERIFY(remesa().contains("un código que empieza por R.")); // whoever has called them otherwise looks for them
    ultimo = recibos().last();
    m_otro->Bloquea(ultimo);
    m_otro->Modifica(ultimo.Pon("RECIBO", QDate()));
    m_otro->Confirma();
    QCOMPARE(remesa(), debeTener({ultimo}));
}

void tst_impresos::sinDiscoQuedaElFicheroAnterior()
{
    const QString ruta = Ruta("disco.pdf");
    const auto clientes = Lista("CLIENTES", "NAME");
    QVERIFY(EnPdf("SALDOS", *clientes, ruta));
    // SALDOS is written first and FACTURA afterwards to the same path, so an old file that had
    // been replaced would show by its size.
    const qint64 bytes = QFileInfo(ruta).size();
    const auto lineas = Lista("LINEAS", "ID");
    QVERIFY(EnPdf("FACTURA", *lineas, Ruta("entera.pdf")));
    const qint64 entera = QFileInfo(Ruta("entera.pdf")).size();
    // From the first byte to the last.
    for (const qint64 sitio : {qint64(0), qint64(1000), entera / 2, entera - 1000, entera - 5}) {
        {
            // The limit moves from 0 to five bytes before the end, because a failure can come up
            // at the first write or only when the file is being closed.
            const DiscoLleno lleno(sitio);
            QVERIFY(!EnPdf("FACTURA", *lineas, ruta));
        }
        QCOMPARE(m_mensajes.size(), 1);
        QVERIFY2(m_mensajes.first().contains("disco.pdf"), qPrintable(m_mensajes.first()));
        m_mensajes.clear();
        QCOMPARE(QFileInfo(ruta).size(), bytes);
        // Nor may a half-written file with a hidden name stay beside the old one.
        QCOMPARE(QDir(QFileInfo(ruta).path()).entryList({".*.pdf"}, QDir::Files | QDir::Hidden), QStringList());
    }
    // Without the limit the same list and path work again, so the failures before came from the
    // disk alone.
    QVERIFY(EnPdf("FACTURA", *lineas, ruta));
}

/// Does not wait until there is a progress to be seen.
class QuienCancela : public QObject
{
public:
    // Installed on the application, so it sees the events of every object and has to pick out the
    // progress dialogs. It returns false, and each event goes on to its receiver.
    bool eventFilter(QObject* quien, QEvent* suceso) override
    {
        auto* progreso = qobject_cast<QProgressDialog*>(quien);
        // A progress dialog normally waits some seconds before it appears. The change of its title
        // is used as an early moment to set that time to 0.
        if (progreso && suceso->type() == QEvent::WindowTitleChange)
            progreso->setMinimumDuration(0);
        if (progreso && suceso->type() == QEvent::Show)
            QTimer::singleShot(0, progreso->findChild<QPushButton*>(), &QPushButton::click);
        return false;
    }
};

void tst_impresos::sinSuFicheroAcabaElProceso_data()
{
    QTest::addColumn<int>("comando");
    QTest::addColumn<QString>("tipo");
    QTest::addColumn<bool>("cancela");
    QTest::newRow("a report") << int(ciExportarInformeAFichero) << "" << false;
    const char* const tipos[] = {"as a PDF", "as SVG", "as pictures", "as a web page"};
    // The position in tipos is the number that the command gets as its format, so the order of the
    // names matters.
    for (int tipo = 0; tipo < 4; ++tipo)
        QTest::newRow(tipos[tipo]) << int(ciInformeExternoExportarAFichero) << QString::number(tipo) << false;
    QTest::newRow("as a text") << int(ciInformeExternoExportarAFicheroTexto) << "" << false;
    QTest::newRow("a report, cancelled") << int(ciExportarInformeAFichero) << "" << true;
    QTest::newRow("as a PDF, cancelled") << int(ciInformeExternoExportarAFichero) << "0" << true;
}

/// There is an older one, which the next instructions would take for the new one.
void tst_impresos::sinSuFicheroAcabaElProceso()
{
    QFETCH(int, comando);
    QFETCH(QString, tipo);
    QFETCH(bool, cancela);
    // The same name serves for every format, as only the five bytes of the old content are of
    // interest.
    QFile fichero(Ruta("anterior.png"));
    QVERIFY(fichero.open(QIODevice::WriteOnly) && fichero.write("vieja") == 5);
    fichero.close();
    // An argument of an instruction is a formula, so a fixed text needs quotation marks of its own
    // inside the string.
    const QByteArray ruta = '"' + fichero.fileName().toUtf8() + '"', cual = tipo.toLatin1();
    const char* const definicion = "\"<report title='Lista'><data id='l' model='ribera.zcd@LINEAS|'/>"
                                   "<detail height='5'><text w='90' h='5'>{{#CONCEPTO}}</text></detail></report>\"";
    const Paso escribe =
        comando == ciExportarInformeAFichero ? Paso{ciExportarInformeAFichero, {"ALBARAN", ruta.constData()}, {}}
        : comando == ciInformeExternoExportarAFichero
            ? Paso{ciInformeExternoExportarAFichero, {"0", definicion, cual.constData(), ruta.constData()}, {}}
            : Paso{ciInformeExternoExportarAFicheroTexto,
                   {"0", definicion, "0", "\"{{#CONCEPTO}}\"", ruta.constData()},
                   {}};
    // The message after the writing is the proof: if "Está ahí" appears, the process has gone on
    // without its file.
    const ZCMapObjeto* proceso = Proceso({escribe, {ciMensaje, {"\"Está ahí\"", "0"}, {}}});
    const auto lineas = Lista("LINEAS", "ID");
    lineas->InitObjetoMain(proceso);
    QuienCancela persona;
    if (cancela) {
        qApp->installEventFilter(&persona);
        // The records of the list are repeated a thousand times, so that the report takes long
        // enough to be cancelled.
        ZCTabladir muchas; // so that somebody has to wait
        for (int i = 0; i < 1000; ++i)
            for (const quint32 dir : lineas->GetTabladir().GetDirs())
                muchas.Add(dir);
        lineas->SetTabladir(muchas);
    }
    {
        // A cancelled run gets a limit of 1 GiB, so that the disk is not what stops it. The others
        // get 3 bytes, fewer than the old file has.
        const DiscoLleno lleno(cancela ? qint64(1) << 30 : 3);
        QVERIFY(!lineas->EjecutarProceso(proceso, nullptr, nullptr));
    }
    QCOMPARE(m_mensajes.size(), 1);
    const QString dicho = m_mensajes.takeFirst();
    // The person has to read which file is missing, and the word "cancelado" exactly when he has
    // cancelled it himself.
    QVERIFY2(dicho.contains("anterior.png") && dicho.contains("cancelado") == cancela, qPrintable(dicho));
    QVERIFY(fichero.open(QIODevice::ReadOnly));
    QCOMPARE(fichero.readAll(), QByteArray("vieja"));
}

void tst_impresos::sinPapelDecideLaPersona_data()
{
    QTest::addColumn<bool>("sigue");
    QTest::newRow("it goes on") << true;
    QTest::newRow("it ends") << false;
}

/// A process prints three invoices on a printer that has gone. It asks once, and says nothing more of it.
void tst_impresos::sinPapelDecideLaPersona()
{
    QFETCH(bool, sigue);
    ZCIdentificadorRef logica;
    logica.Componer("ribera.zca", ZCIdentificadorPrimario("FACTURAS"));
    // Connects the logical printer to one that the system does not have. The connection is made in
    // the common manager and not in one of this test.
    GetGestorImpresorasLogicas()->AddPrinter(logica, "LA DE ANTES", 0);
    const Paso imprime{ciImprimirInforme, {"FACTURA", "FACTURAS"}, {}};
    // Three times the same instruction, so that a question asked again for each report would be
    // counted. The message at the end shows whether the process got past them.
    const ZCMapObjeto* proceso = Proceso({imprime, imprime, imprime, {ciMensaje, {"\"Sigue\"", "0"}, {}}});
    const auto lineas = Lista("LINEAS", "ID");
    lineas->InitObjetoMain(proceso);
    QStringList preguntas;
    QTimer persona;
    connect(&persona, &QTimer::timeout, this, [&] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            preguntas << pregunta->text();
            pregunta->button(sigue ? QMessageBox::Yes : QMessageBox::No)->click();
        }
    });
    persona.start(5);
    // The answer decides the result: Yes lets the process finish and return true, No ends it with
    // false and without the message.
    QCOMPARE(lineas->EjecutarProceso(proceso, nullptr, nullptr), sigue);
    QCOMPARE(preguntas.size(), 1);
    QVERIFY2(preguntas.first().contains("LA DE ANTES"), qPrintable(preguntas.first()));
    // Compares and empties in one step, since cleanup wants no messages left.
    QCOMPARE(std::exchange(m_mensajes, {}), sigue ? QStringList("Sigue") : QStringList());
    // He was told of that one. Whatever prints next tells its own.
    DestinoInforme destino;
    destino.impresoraLogica = GetEstibador()->GetObjeto(moImpresoraLogica, logica);
    // Printed directly and outside any process. That the person has been told during the process
    // must not silence this message.
    QVERIFY(!ImprimeInforme(lineas.get(), Informe("FACTURA"), destino, nullptr));
    QCOMPARE(std::exchange(m_mensajes, {}).filter("LA DE ANTES").size(), 1);
}

void tst_impresos::loVistoNoSeAbreOtraVez_data()
{
    QTest::addColumn<int>("comando");
    QTest::newRow("a preview") << int(ciInformeExternoPrevisualizar);
    QTest::newRow("a printer that nobody chooses") << int(ciInformeExternoImprimir);
}

/// A line turns out to be busy after somebody has looked at the report.
void tst_impresos::loVistoNoSeAbreOtraVez()
{
    QFETCH(int, comando);
    const char* const definicion =
        "\"<report title='Lista'><data id='l' model='ribera.zcd@LINEAS|'/><detail height='5'>"
        "<text w='90' h='5'>{{#CONCEPTO}}</text></detail></report>\"";
    // The report comes first and the change of the lines after it. The change meets a line locked
    // by the other session, and whatever is done about that must not show the report again.
    const ZCMapObjeto* proceso =
        Proceso({{EMIComandoInstruccion(comando), {"0", definicion}, {}},
                 {ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"CONCEPTO", "\"Otro\""}, {}}}}});
    const auto lineas = Lista("LINEAS", "ID");
    lineas->InitObjetoMain(proceso);
    Ficha ocupada = m_otro->Lee("LINEAS", "ID").first();
    m_otro->Bloquea(ocupada);
    int vistas = 0, preguntas = 0;
    QTimer persona;
    connect(&persona, &QTimer::timeout, this, [&] {
        auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
        // The progress dialog goes away by itself and is neither a view nor a question.
        if (qobject_cast<QProgressDialog*>(dialogo))
            return;
        if (auto* pregunta = qobject_cast<QMessageBox*>(dialogo)) {
            ++preguntas;
            pregunta->button(QMessageBox::No)->click();
        } else if (dialogo) {
            // Closing the dialog counts as having looked at it. A second view would make vistas 2.
            ++vistas;
            dialogo->reject();
        }
    });
    persona.start(20);
    const bool bien = lineas->EjecutarProceso(proceso, nullptr, nullptr);
    // Ends the lock before the first check, so that a failure here does not leave the line locked
    // for the following tests.
    m_otro->Confirma();
    QVERIFY(!bien);
    QCOMPARE(vistas, 1);
    QCOMPARE(preguntas, 1);
}

/// Numbers, what is computed of them and dates. Who scans a code gets what the field holds.
void tst_impresos::seImprimeComoSeLee()
{
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador("pesos.zca");
    caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    ZCMapObjeto* informe = NuevoInforme(caja, "PESOS", "Pesos", "CLIENTES");
    // A total that adds 1.234 for each record: with three customers it is 3.702, printed as
    // "3,702" in the footer of the report.
    Suma(informe, "PESO", "1.234");
    Seccion detalle(informe, secDetalle, 160);
    detalle.Texto("1.234*2", 0, 0, 200);
    detalle.Texto("date(1960,5,3)", 0, 30, 200);
    // The calculated number beside it is printed with a comma, 2,468, but the text of the code
    // keeps the point of 1.234.
    detalle.Codigo("1.234", barCode128, {0, 60, 300, 90});
    Seccion(informe, secPieDeInforme, 30).Texto("PESO", 0, 0, 200);
    // Leaves three customers, so each text of the detail has to be found three times and the total
    // once.
    const auto clientes = Lista("CLIENTES", "ID", [](Ficha& ficha) { return ficha.Texto("ID").toInt() <= 3; });
    const QString ruta = Ruta("pesos.pdf");
    QVERIFY(ImprimeInforme(clientes.get(), informe, {DestinoInforme::Fichero, nullptr, ruta, true}, nullptr));
    const QStringList leido = Texto(ruta).split(QRegularExpression("\\s+"), Qt::SkipEmptyParts);
    for (const char* dato : {"2,468", "03/05/1960", "1.234"})
        QCOMPARE(leido.count(dato), 3);
    QCOMPARE(leido.count("3,702"), 1);
}

/// Also where it has no room below the last record, and so makes another page the last one.
void tst_impresos::elPieDeLaUltimaEstaDesdeElPrincipio()
{
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador("pies.zca");
    caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    ZCMapObjeto* informe = NuevoInforme(caja, "PIES", "Pies", "CLIENTES");
    Seccion(informe, secDetalle, 50).Texto("\"Fila\"", 0, 0, 300);
    // The footer of the last page is 120 high and that of the others 30. Rows that fit above the
    // small one may not fit above the large one; they need another page, and then the page that
    // was the last has to change to "Sigue".
    Seccion(informe, secPieDePagina, 120, "sysPageCurrent=sysPageLast").Texto("\"Total\"", 0, 0, 300);
    Seccion(informe, secPieDePagina, 30, "sysPageCurrent<sysPageLast").Texto("\"Sigue\"", 0, 0, 300);
    const auto clientes = Lista("CLIENTES", "ID");
    const QVector<quint32> dirs = clientes->GetTabladir().GetDirs();
    const QString ruta = Ruta("pies.pdf");
    const int hasta = EsPruebaLarga() ? 120 : 50;
    // Each length from one row on is tried, so that the last page is met at every degree of
    // fullness. The customers are repeated when the list is longer than their number.
    for (int n = 1; n <= hasta; ++n) {
        ZCTabladir lista;
        for (int i = 0; i < n; ++i)
            lista.Add(dirs.at(i % dirs.size()));
        clientes->SetTabladir(lista);
        QVERIFY(ImprimeInforme(clientes.get(), informe, {DestinoInforme::Fichero, nullptr, ruta, true}, nullptr));
        const QStringList paginas = Texto(ruta).split('\f', Qt::SkipEmptyParts);
        int filas = 0;
        for (const QString& pagina : paginas) {
            // Compares the addresses and not the texts, as two pages may read the same.
            const bool ultima = &pagina == &paginas.last();
            filas += pagina.count("Fila");
            QVERIFY2(pagina.count("Total") == ultima && pagina.count("Sigue") == !ultima,
                     qPrintable(QString("%1 records, %2 pages").arg(n).arg(paginas.size())));
        }
        // Moving rows to another page must neither lose nor repeat one.
        QCOMPARE(filas, n);
    }
}

/// And not what was there yesterday.
void tst_impresos::sinFichasElFicheroLoDice()
{
    const QString ruta = Ruta("vacio.pdf");
    const auto clientes = Lista("CLIENTES", "ID");
    QVERIFY(EnPdf("SALDOS", *clientes, ruta));
    QVERIFY(Texto(ruta).contains("Saldo"));
    // An empty list is no failure: the report is written over the old one, as a single page
    // without text.
    clientes->SetTabladir({});
    QVERIFY(EnPdf("SALDOS", *clientes, ruta));
    QCOMPARE(Texto(ruta), QString("\f"));
}

void tst_impresos::sinLeerloTodoQuedaElFicheroAnterior_data()
{
    QTest::addColumn<int>("comando");
    QTest::addColumn<QString>("rehusa");
    QTest::newRow("a report") << int(ciExportarInformeAFichero) << "R13";
    QTest::newRow("as a PDF") << int(ciInformeExternoExportarAFichero) << "R13";
    QTest::newRow("as a text") << int(ciInformeExternoExportarAFicheroTexto) << "R13";
    QTest::newRow("a report without its lines") << int(ciExportarInformeAFichero) << "R16";
}

/// The server refuses to look up whom the lines belong to, or the lines themselves.
void tst_impresos::sinLeerloTodoQuedaElFicheroAnterior()
{
    QFETCH(int, comando);
    QFETCH(QString, rehusa);
    // In quotation marks, because the instruction reads it as a formula.
    const QByteArray ruta = '"' + Ruta("anterior.txt").toUtf8() + '"';
    const char* const definicion =
        "\"<report title='Lista'><data id='l' model='ribera.zcd@LINEAS|'/><detail height='5'>"
        "<text w='90' h='5'>{{#FACTURA.CLIENTE.NAME}}</text></detail></report>\"";
    const Paso escribe = comando == ciExportarInformeAFichero
                             ? Paso{ciExportarInformeAFichero, {"FACTURA", ruta.constData()}, {}}
                         : comando == ciInformeExternoExportarAFichero
                             ? Paso{ciInformeExternoExportarAFichero, {"0", definicion, "0", ruta.constData()}, {}}
                             : Paso{ciInformeExternoExportarAFicheroTexto,
                                    {"0", definicion, "0", "\"{{#FACTURA.CLIENTE.NAME}}\"", ruta.constData()},
                                    {}};
    const auto lineas = Lista("LINEAS", "ID");
    // For R16 the process loads the list itself and the writing stands inside that instruction, so
    // that the refusal meets the list. In the other rows the lines are already there and only what
    // they lead to is refused.
    const ZCMapObjeto* proceso = Proceso({rehusa == "R16" ? Paso{ciCargarLista, {"LINEAS", "ID"}, {escribe}} : escribe,
                                          {ciMensaje, {"\"Está ahí\"", "0"}, {}}});
    lineas->InitObjetoMain(proceso);
    // Starts the server anew with other options. The other session ends before it and is made
    // again after it, the client connects once more and takes over the new connection, and the
    // cache is emptied so that records have to be asked for again.
    const auto reinicia = [this](const QStringList& opciones) {
        m_otro.reset();
        m_ribera->Reinicia(opciones);
        const Acceso& acceso = m_ribera->GetAcceso();
        m_otro = std::make_unique<Sesion>(acceso);
        QString enganche;
        GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, acceso.usuario, acceso.password, enganche);
        GetGestorSucursalesRun()->LiberarCache(100);
        return m_cliente->Renueva(enganche);
    };
    QVERIFY(reinicia({"--fail", rehusa + "=24*9999"}));
    m_mensajes.clear();
    QFile fichero(Ruta("anterior.txt"));
    QVERIFY(fichero.open(QIODevice::WriteOnly) && fichero.write("vieja") == 5);
    fichero.close();
    QVERIFY(!lineas->EjecutarProceso(proceso, nullptr, nullptr));
    // Without a list the run ends before it comes to the file.
    const QString motivo = rehusa == "R16" ? "Líneas" : "No se ha escrito " + fichero.fileName();
    // Tries again for a while, as the message may arrive only after the process has returned.
    QTRY_VERIFY2(m_mensajes.join('|').contains(motivo), qPrintable(m_mensajes.join('|')));
    // Without the option that makes it fail, and before the messages are cleared, so that neither
    // the server nor a late message disturbs the next test.
    QVERIFY(reinicia({}));
    m_mensajes.clear();
    QVERIFY(fichero.open(QIODevice::ReadOnly));
    QCOMPARE(fichero.readAll(), QByteArray("vieja"));
}

void tst_impresos::sinServidorQuedaElFicheroAnterior()
{
    // The lines themselves are in the cache, what they lead to is not.
    const QString ruta = Ruta("anterior.pdf");
    const auto clientes = Lista("CLIENTES", "NAME");
    QVERIFY(EnPdf("SALDOS", *clientes, ruta));
    const qint64 bytes = QFileInfo(ruta).size();
    const auto lineas = Lista("LINEAS", "ARTICULO");
    // The cache is emptied first and then only the lines are read into it. The report can
    // therefore begin without the server and fails when it follows a link.
    GetGestorSucursalesRun()->LiberarCache(100);
    for (unsigned int i = 0; i < lineas->GetTabladir().count(); ++i)
        QVERIFY(lineas->LeerFicha(lineas->GetTabladir().at(i)));
    m_ribera->Mata();
    QVERIFY(!EnPdf("FACTURA", *lineas, ruta));
    QCOMPARE(QFileInfo(ruta).size(), bytes);
    QVERIFY(!m_mensajes.isEmpty());
    m_mensajes.clear();
    // The run that was broken off must not leave its hidden file either.
    QCOMPARE(QDir(QFileInfo(ruta).path()).entryList({".*.pdf"}, QDir::Files | QDir::Hidden), QStringList());
}

QTEST_MAIN(tst_impresos)
#include "tst_impresos.moc"
