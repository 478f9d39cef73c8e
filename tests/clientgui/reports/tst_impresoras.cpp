#include "clientgui/reports/ZCGestorImpresorasLogicas.h"
#include "clientgui/reports/ZCNCReportImpresorInformes.h"
#include "clientgui/reports/ZConfigImpresorasLogicasDlg.h"
#include "clientgui/runner/script/ZCZintraAppClientObjectForScript.h"
#include "core/kinds/Proceso.h"
#include "core/model/ZCBankDir.h"
#include "core/script/AppGlobalForJavaScript.h"
#include "tests/clientgui/reports/BancoInformes.h"

#include <QComboBox>
#include <QPrintDialog>
#include <QTreeView>

#include <unistd.h>

/// Printing on a print server of the test's own, which keeps every document as it has arrived.
class tst_impresoras : public QObject, private BancoInformes
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase();
    void init() { m_mensajes.clear(); }
    void loPreguntaUnaVez();
    void seCambiaEnSuDialogo();
    void llegaLoMismoQueAlPdf();
    void losInformesExternosLleganTambien();
    void losGuionesImprimen();
    void laBandejaLlegaALaCola_data();
    void laBandejaLlegaALaCola();
    void loQueFallaSeDice();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    bool Escribe(const char* nombre, const QString& texto)
    {
        QFile fichero(m_cups.filePath(nombre));
        return fichero.open(QIODevice::WriteOnly) && fichero.write(texto.toUtf8()) > 0;
    }
    /// In the order in which they came.
    QStringList Documentos() const { return QDir(m_cups.filePath("spool")).entryList({"d*"}, QDir::Files, QDir::Name); }
    bool Imprime(const char* informe)
    {
        const auto lista = Lista("CLIENTES", "NAME");
        DestinoInforme destino;
        destino.impresoraLogica = GetEstibador()->GetObjeto(moImpresoraLogica, m_logica);
        return ImprimeInforme(lista.get(), Informe(informe), destino, nullptr);
    }

    QTemporaryDir m_cups;
    QProcess m_servidorCups;
    ZCIdentificadorRef m_logica;
};

void tst_impresoras::initTestCase()
{
    const QString cupsd = QStandardPaths::findExecutable("cupsd", {"/usr/sbin"});
    const QString lpadmin = QStandardPaths::findExecutable("lpadmin", {"/usr/sbin"});
    if (cupsd.isEmpty() || lpadmin.isEmpty())
        QSKIP("This test needs cups-daemon and cups-client.");
    const QString aqui = m_cups.path();
    for (const char* carpeta : {"spool", "tmp", "cache", "state"})
        QVERIFY(QDir(aqui).mkpath(carpeta));
    QVERIFY(Escribe("cupsd.conf",
                    QString("Listen %1/sock\nPreserveJobFiles Yes\nDirtyCleanInterval 0\nDefaultAuthType None\n"
                            "<Location />\nOrder allow,deny\nAllow all\n</Location>\n"
                            "<Policy default>\nJobPrivateAccess all\nJobPrivateValues none\n"
                            "<Limit All>\nOrder allow,deny\nAllow all\n</Limit>\n</Policy>\n")
                        .arg(aqui)));
    QVERIFY(
        Escribe("cups-files.conf",
                QString("ServerRoot %1\nRequestRoot %1/spool\nTempDir %1/tmp\nCacheDir %1/cache\nStateDir %1/state\n"
                        "AccessLog %1/access\nErrorLog %1/error\nPageLog %1/page\nFileDevice Yes\n")
                    .arg(aqui)));
    m_servidorCups.start(cupsd, {"-f", "-c", aqui + "/cupsd.conf", "-s", aqui + "/cups-files.conf"});
    QTRY_VERIFY2_WITH_TIMEOUT(QFileInfo::exists(aqui + "/sock"), m_servidorCups.readAllStandardError().constData(),
                              60000);
    qputenv("CUPS_SERVER", (aqui + "/sock").toUtf8());
    for (const char* cola : {"OFICINA", "ALMACEN"})
        QCOMPARE(QProcess::execute(lpadmin, {"-p", cola, "-E", "-v", "file:/dev/null", "-m", "raw"}), 0);
    QTRY_COMPARE_WITH_TIMEOUT(QPrinterInfo::availablePrinterNames().size(), 2, 60000);

    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_logica.Componer("ribera.zca", ZCIdentificadorPrimario("FACTURAS"));
}

void tst_impresoras::cleanupTestCase()
{
    Termina();
    m_servidorCups.terminate();
    m_servidorCups.waitForFinished();
}

void tst_impresoras::loPreguntaUnaVez()
{
    QTimer reloj;
    int preguntas = 0;
    connect(&reloj, &QTimer::timeout, this, [&] {
        auto* dialogo = qobject_cast<QPrintDialog*>(qApp->activeModalWidget());
        if (!dialogo)
            return;
        ++preguntas;
        dialogo->printer()->setPrinterName("ALMACEN");
        dialogo->done(QDialog::Accepted);
    });
    reloj.start(20);
    QVERIFY(Imprime("SALDOS"));
    QCOMPARE(preguntas, 1);
    QVERIFY(Imprime("SALDOS"));
    QCOMPARE(preguntas, 1);
    QTRY_COMPARE_WITH_TIMEOUT(Documentos().size(), 2, 60000);
    const QString texto = Texto(m_cups.filePath("spool/" + Documentos().last()));
    QVERIFY(texto.contains("Saldos de clientes"));
    QCOMPARE(m_mensajes, QStringList());

    // The next start of the program knows it.
    ZCGestorImpresorasLogicas nuevo;
    ZCGestorImpresorasLogicas::Conexion conexion;
    QVERIFY(nuevo.GetPrinter(m_logica, conexion));
    QCOMPARE(conexion.impresora, QString("ALMACEN"));
}

void tst_impresoras::seCambiaEnSuDialogo()
{
    {
        ZConfigImpresorasLogicasDlg dialogo(nullptr);
        dialogo.show();
        auto* arbol = dialogo.findChild<QTreeView*>();
        const QModelIndex impresora = arbol->model()->index(0, 1, arbol->model()->index(0, 0));
        QCOMPARE(impresora.data().toString(), QString("ALMACEN"));
        Foto(&dialogo, "impresoras");
        arbol->setCurrentIndex(impresora);
        auto* combo = arbol->findChild<QComboBox*>();
        QVERIFY(combo);
        combo->setCurrentText("OFICINA");
        QTest::keyClick(combo, Qt::Key_Tab);
        QTRY_COMPARE_WITH_TIMEOUT(impresora.data().toString(), QString("OFICINA"), 60000);
    }
    ZCGestorImpresorasLogicas nuevo;
    ZCGestorImpresorasLogicas::Conexion conexion;
    QVERIFY(nuevo.GetPrinter(m_logica, conexion));
    QCOMPARE(conexion.impresora, QString("OFICINA"));
}

void tst_impresoras::llegaLoMismoQueAlPdf()
{
    GetGestorImpresorasLogicas()->AddPrinter(m_logica, "OFICINA", 0);
    const struct
    {
        const char* informe;
        const char* tabla;
    } casos[] = {{"FACTURA", "LINEAS"},   {"ALBARAN", "LINEAS"},       {"ETIQUETAS", "ARTICULOS"},
                 {"TARIFA", "ARTICULOS"}, {"INVENTARIO", "ARTICULOS"}, {"SALDOS", "CLIENTES"}};
    for (const auto& caso : casos) {
        const auto lista = Lista(caso.tabla, "ID");
        const QString pdf = Ruta("mismo.pdf");
        QVERIFY(EnPdf(caso.informe, *lista, pdf));
        DestinoInforme destino;
        destino.impresoraLogica = GetEstibador()->GetObjeto(moImpresoraLogica, m_logica);
        const int antes = Documentos().size();
        QVERIFY(ImprimeInforme(lista.get(), Informe(caso.informe), destino, nullptr));
        QTRY_COMPARE_WITH_TIMEOUT(Documentos().size(), antes + 1, 60000);
        QCOMPARE(QString(caso.informe) + Difieren(pdf, m_cups.filePath("spool/" + Documentos().last())),
                 QString(caso.informe));
    }
}

void tst_impresoras::losInformesExternosLleganTambien()
{
    GetGestorImpresorasLogicas()->AddPrinter(m_logica, "OFICINA", 0);
    const ZCMapObjeto* logica = GetEstibador()->GetObjeto(moImpresoraLogica, m_logica);
    QString cola("ALMACEN");
    const std::function<bool(ZCNCReportImpresorInformes&)> salidas[] = {
        [&](ZCNCReportImpresorInformes& informe) { return informe.RunToPrinterNoDialog(1, cola); },
        [&](ZCNCReportImpresorInformes& informe) { return informe.RunToPrinter(1, false, nullptr, cola); },
        [&](ZCNCReportImpresorInformes& informe) { return informe.RunToPrinter(1, logica, nullptr); }};
    for (const auto& imprime : salidas) {
        ZCNCReportImpresorInformes informe(Lista("CLIENTES", "NAME").release());
        informe.SetDefinicion("<report version=\"1\" size=\"A4\" margins=\"20 15 15 15\" points=\"9\">"
                              "<data id=\"c\" model=\"ribera.zcd@CLIENTES|\"/>"
                              "<detail height=\"6\"><text w=\"150\" h=\"5\">{{#NAME}}</text></detail></report>");
        const int antes = Documentos().size();
        QVERIFY2(imprime(informe), qPrintable(m_mensajes.join('/')));
        QTRY_COMPARE_WITH_TIMEOUT(Documentos().size(), antes + 1, 60000);
        const QString texto = Texto(m_cups.filePath("spool/" + Documentos().last()));
        for (const Ficha& cliente : m_otro->Lee("CLIENTES", "NAME"))
            QVERIFY2(texto.contains(cliente.Texto("NAME")), qPrintable(cliente.Texto("NAME")));
    }
    QCOMPARE(m_mensajes, QStringList());
}

void tst_impresoras::losGuionesImprimen()
{
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador("guiones.zca");
    caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    caja->GetBank()
        .NewItemFile("imprime.js")
        ->SetContenido("theApp.printReportToPrinter(theRegisterListIn, 'ribera.zca/SALDOS', 'OFICINA');"
                       "[theApp.availablePrinters().sort(), theApp.supportedPaperSizes('NADA').length, "
                       "theApp.defaultCamera()].join()");
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, "IMPRIME", "Imprime", Busca(caja, moTabla, "CLIENTES"));
    SetTipoOrigenProceso(proceso, odLista);
    SetLenguajeProceso(proceso, 1);
    SetPathFileScriptProceso(proceso, "guiones.zca/imprime.js");
    ZCZintraAppClientObjectForScript aplicacion(*m_cliente->GetRaiz());
    SetAppGlobalForJavaScript(&aplicacion);
    const auto lista = Lista("CLIENTES", "NAME");
    lista->InitObjetoMain(proceso);
    const int antes = Documentos().size();
    const bool bien = lista->EjecutarProceso(proceso, nullptr, nullptr);
    SetAppGlobalForJavaScript(nullptr);
    QVERIFY2(bien, qPrintable(m_mensajes.join('/')));
    QCOMPARE(lista->m_datoRetorno.GetTexto(), QString("ALMACEN,OFICINA,0,"));
    QTRY_COMPARE_WITH_TIMEOUT(Documentos().size(), antes + 1, 60000);
    QVERIFY(Texto(m_cups.filePath("spool/" + Documentos().last())).contains("Saldos de clientes"));
}

void tst_impresoras::laBandejaLlegaALaCola_data()
{
    QTest::addColumn<int>("origen");
    QTest::addColumn<QByteArray>("opcion");
    QTest::newRow("upper") << int(QPrinter::Upper) << QByteArray();
    QTest::newRow("lower") << int(QPrinter::Lower) << QByteArray("Lower");
    QTest::newRow("by hand") << int(QPrinter::Manual) << QByteArray("Manual");
    QTest::newRow("envelopes") << int(QPrinter::Envelope) << QByteArray("Envelope");
    QTest::newRow("automatic") << int(QPrinter::Auto) << QByteArray();
    QTest::newRow("cassette") << int(QPrinter::Cassette) << QByteArray("Cassette");
}

void tst_impresoras::laBandejaLlegaALaCola()
{
    QFETCH(int, origen);
    QFETCH(QByteArray, opcion);
    GetGestorImpresorasLogicas()->AddPrinter(m_logica, "ALMACEN", origen);
    const int antes = Documentos().size();
    QVERIFY2(Imprime("SALDOS"), qPrintable(m_mensajes.join('/')));
    QTRY_COMPARE_WITH_TIMEOUT(Documentos().size(), antes + 1, 60000);
    // What the print server keeps of the job "d00012-001". It comes a little later, and is away while it is written
    // anew.
    const QString trabajo = m_cups.filePath("spool/c" + Documentos().last().mid(1, 5));
    QByteArray escrito;
    const auto lee = [&] {
        QFile fichero(trabajo);
        escrito = fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : QByteArray();
        return escrito.toLower().contains("saldos");
    };
    QTRY_VERIFY_WITH_TIMEOUT(lee(), 60000);
    QCOMPARE(escrito.contains("InputSlot"), !opcion.isEmpty());
    QVERIFY(escrito.contains(opcion));
}

void tst_impresoras::loQueFallaSeDice()
{
    // Away for a moment: it says so, and stays connected.
    GetGestorImpresorasLogicas()->AddPrinter(m_logica, "VIEJA", 0);
    QVERIFY(!Imprime("SALDOS"));
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY(m_mensajes.first().contains("VIEJA"));
    ZCGestorImpresorasLogicas::Conexion conexion;
    QVERIFY(GetGestorImpresorasLogicas()->GetPrinter(m_logica, conexion));

    // A queue that takes no more.
    GetGestorImpresorasLogicas()->AddPrinter(m_logica, "OFICINA", 0);
    QCOMPARE(QProcess::execute(QStandardPaths::findExecutable("cupsreject", {"/usr/sbin"}), {"OFICINA"}), 0);
    m_mensajes.clear();
    QVERIFY(!Imprime("SALDOS"));
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("OFICINA"), qPrintable(m_mensajes.first()));
}

QTEST_MAIN(tst_impresoras)
#include "tst_impresoras.moc"
