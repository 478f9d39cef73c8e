/*
 * Runs a private cupsd with three queues and looks in its spool folder at what the various ways of
 * printing have sent. A typical case ties the logical printer m_logica to a queue, with AddPrinter
 * or through a Persona who answers the print dialog, then prints and compares the new spool file
 * with a PDF of the same report. Queues, spool and ties outlive a case, so later cases count from
 * the number of documents they found, and those that want the question asked remove the tie first.
 * The client is ended before the server.
 */
#include "basegui/reports/ZCTrabajoImpresion.h"
#include "clientgui/reports/ZCGestorImpresorasLogicas.h"
#include "clientgui/reports/ZCNCReportImpresorInformes.h"
#include "clientgui/reports/ZCPVControlPrintPreview.h"
#include "clientgui/reports/ZConfigImpresorasLogicasDlg.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/runner/dialogs/ZCPVCDlg.h"
#include "clientgui/runner/script/ZCZintraAppClientObjectForScript.h"
#include "core/kinds/Informe.h"
#include "core/kinds/Proceso.h"
#include "core/model/ZCBankDir.h"
#include "core/script/AppGlobalForJavaScript.h"
#include "examples/ribera/Jornada.h"
#include "tests/clientgui/reports/BancoInformes.h"

#include <QAbstractEventDispatcher>
#include <QAction>
#include <QComboBox>
#include <QFileDialog>
#include <QLineEdit>
#include <QMessageBox>
#include <QPageSetupDialog>
#include <QPrintDialog>
#include <QPrintPreviewWidget>
#include <QPushButton>
#include <QRadioButton>
#include <QSignalSpy>
#include <QSpinBox>
#include <QTreeView>

#include <netinet/in.h>
#include <sys/socket.h>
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
    void seImprimenLasDeHoy();
    void lasMismasPaginasPorCadaCamino_data();
    void lasMismasPaginasPorCadaCamino();
    void unaEtiquetaTieneElTamanoDeSuImpresora();
    void loElegidoEnElDialogoVale();
    void laPaginaSeConfigura();
    void seCambiaEnSuDialogo();
    void llegaLoMismoQueAlPdf();
    void losInformesExternosLleganTambien();
    void losGuionesImprimen();
    void laBandejaLlegaALaCola_data();
    void laBandejaLlegaALaCola();
    void loQueFallaSeDice();
    void otraImpresoraOtroIntento();
    void loQueNoTerminaNoSeImprime();
    void laVistaPreguntaPorSuFichero();
    void anteElDialogoSeDescansa();
    void sinServidorNoSeEspera();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // The file is closed on return, so the program that reads it next finds it complete. An empty
    // text counts as a failure, since no byte is written.
    bool Escribe(const char* nombre, const QString& texto)
    {
        QFile fichero(m_cups.filePath(nombre));
        return fichero.open(QIODevice::WriteOnly) && fichero.write(texto.toUtf8()) > 0;
    }
    struct Papel
    {
        const char* nombre;
        int ancho, alto; ///< in points
    };
    /// A queue with the description of a printer, whose first paper is the default one.
    bool CreaCola(const QString& nombre, const QVector<Papel>& papeles)
    {
        // The trays have a keyword and a shown text: the dialog offers "Second", while "Dos" is
        // what is stored and sent. The cupsFilter2 line takes PDF as it is, with no filter program
        // in between.
        QString ppd =
            "*PPD-Adobe: \"4.3\"\n*FormatVersion: \"4.3\"\n*FileVersion: \"1.0\"\n*LanguageVersion: English\n"
            "*LanguageEncoding: ISOLatin1\n*PCFileName: \"PRUEBA.PPD\"\n*Manufacturer: \"Prueba\"\n"
            "*Product: \"(Prueba)\"\n*ModelName: \"Prueba\"\n*ShortNickName: \"Prueba\"\n*NickName: \"Prueba\"\n"
            "*PSVersion: \"(3010.000) 0\"\n*LanguageLevel: \"3\"\n*ColorDevice: True\n"
            "*DefaultColorSpace: RGB\n*FileSystem: False\n*cupsFilter2: \"application/pdf application/pdf 0 -\"\n"
            "*OpenUI *InputSlot/Tray: PickOne\n*OrderDependency: 20 AnySetup *InputSlot\n"
            "*DefaultInputSlot: Uno\n*InputSlot Uno/First: \"\"\n*InputSlot Dos/Second: \"\"\n*CloseUI: *InputSlot\n";
        // The list must not be empty. Its order matters: {a4, carta} makes a queue that defaults
        // to A4, {carta, a4} one that defaults to Letter.
        const QString primero = papeles.first().nombre;
        // A PPD gives its papers under both keywords, with the same names and the same default.
        for (const char* opcion : {"PageSize", "PageRegion"}) {
            ppd += QString("*OpenUI *%1/Paper: PickOne\n*OrderDependency: 10 AnySetup *%1\n*Default%1: %2\n")
                       .arg(opcion, primero);
            for (const Papel& papel : papeles)
                ppd += QString("*%1 %2/%2: \"\"\n").arg(opcion, papel.nombre);
            ppd += QString("*CloseUI: *%1\n").arg(opcion);
        }
        ppd += QString("*DefaultImageableArea: %1\n*DefaultPaperDimension: %1\n").arg(primero);
        // The printable area is left, bottom, right and top in points, with 12 kept free all
        // round: A4 of 595 x 842 gives "12 12 583 830" and the dimension "595 842".
        for (const Papel& papel : papeles)
            ppd += QString("*ImageableArea %1: \"12 12 %2 %3\"\n*PaperDimension %1: \"%4 %5\"\n")
                       .arg(papel.nombre)
                       .arg(papel.ancho - 12)
                       .arg(papel.alto - 12)
                       .arg(papel.ancho)
                       .arg(papel.alto);
        const QByteArray fichero = nombre.toUtf8() + ".ppd";
        // The description has to be on disk before lpadmin reads it. -E after -p enables the queue
        // and lets it accept jobs. The device throws the output away, as the tests read the copy
        // in the spool.
        return Escribe(fichero.constData(),
                       ppd + "*DefaultFont: Courier\n*Font Courier: Standard \"(1)\" Standard ROM\n") &&
               Administra("lpadmin", {"-p", nombre, "-E", "-v", "file:/dev/null", "-P", m_cups.filePath(fichero)});
    }
    // Waits until the program has ended. One that is not found or cannot start gives a negative
    // code, so it counts as a failure like any exit code but 0.
    static bool Administra(const char* programa, const QStringList& opciones)
    {
        return QProcess::execute(QStandardPaths::findExecutable(programa, {"/usr/sbin", "/usr/bin"}), opciones) == 0;
    }
    /// What arrives at the print server while `imprime` works; empty when that fails.
    QString Llega(const std::function<bool()>& imprime)
    {
        // Counted before printing, because the document may be in the spool already when imprime
        // returns.
        const int antes = Documentos().size();
        if (!imprime() || !QTest::qWaitFor([&] { return Documentos().size() > antes; }, 60000))
            return {};
        // Names such as d00012-001 carry the job number padded with zeros, so the last by name is
        // the newest job.
        return m_cups.filePath("spool/" + Documentos().last());
    }
    /// In millimetres.
    static QSize Hoja(const QString& pdf)
    {
        QProcess lector;
        lector.start("pdfinfo", {pdf});
        if (!lector.waitForFinished())
            return {};
        static const QRegularExpression tamano("Page size: *([\\d.]+) x ([\\d.]+)");
        const QRegularExpressionMatch m = tamano.match(QString::fromUtf8(lector.readAll()));
        // pdfinfo gives points, 72 to the inch: 595 x 842 becomes 209.9 x 297.04 and is rounded to
        // 210 x 297. Without a match both numbers are 0, which equals no expected sheet.
        return (QSizeF(m.captured(1).toDouble(), m.captured(2).toDouble()) * 25.4 / 72).toSize();
    }
    const ZCMapObjeto* Logica() const { return GetEstibador()->GetObjeto(moImpresoraLogica, m_logica); }

    /// A report in its preview.
    struct Vista
    {
        // The pages are made after the dialog is shown, so the constructor waits up to a minute
        // for the first one. pvc is null when none came or the control is of another class, and
        // callers have to check it before use.
        Vista(ZCProcesadorListaClient& lista, const ZCMapObjeto* informe) : prestada(lista), dialogo(nullptr, false)
        {
            lista.InitObjetoMain(informe);
            dialogo.InitProcesador(&lista);
            dialogo.show();
            pvc = qobject_cast<ZCPVControlPrintPreview*>(dialogo.GetPVC());
            if (!pvc || !QTest::qWaitFor([this] { return pvc->pageCount() > 0; }, 60000))
                pvc = nullptr;
        }
        // Declared before dialogo so that it is destroyed after it: the dialog works on the lent
        // list until its own end.
        const PrestaProcesador prestada;
        ZCPVCDlg dialogo;
        ZCPVControlPrintPreview* pvc = nullptr;
    };
    /// Somebody who answers the print dialog, and what stands before it.
    struct Persona : QTimer
    {
        // Looks every 20 ms for a modal window. The timer also runs in the event loop of the
        // dialog, which is why a local Persona can answer while the printing call is still
        // blocked. It has to exist before that call.
        Persona(const QString& cola, const std::function<void(QDialog&)>& enPropiedades = {}, int copias = 1)
        {
            connect(this, &QTimer::timeout, this, [this, cola, enPropiedades, copias] {
                // Null when nothing modal is open, and then none of the branches below applies.
                auto* dialogo = qobject_cast<QDialog*>(qApp->activeModalWidget());
                if (auto* pregunta = qobject_cast<QMessageBox*>(dialogo)) {
                    preguntas << pregunta->text();
                    pregunta->button(QMessageBox::Yes)->click();
                } else if (dialogo && dialogo->inherits("QPrintPropertiesDialog")) {
                    // Qt has no public header for this dialog, hence the test by class name. It
                    // opens through the click below, which needs enPropiedades, so the function is
                    // not empty here.
                    enPropiedades(*dialogo);
                    dialogo->accept();
                } else if (auto* suyo = qobject_cast<QPrintDialog*>(dialogo)) {
                    suyo->findChild<QComboBox*>("printers")->setCurrentText(cola);
                    // The first visit sets the flag, opens the properties and leaves. A later tick
                    // finds the print dialog on top again with the flag set, and goes on to accept
                    // it.
                    if (enPropiedades && !std::exchange(propiedades, true)) {
                        // Not from here: a timer does not run in what it has opened itself.
                        auto* boton = suyo->findChild<QPushButton*>("properties");
                        QTimer::singleShot(0, boton, [boton] { boton->click(); });
                        return;
                    }
                    // Counts accepted print dialogs, so the detour through the properties does not
                    // count twice.
                    ++veces;
                    suyo->findChild<QSpinBox*>("copies")->setValue(copias);
                    suyo->accept();
                }
            });
            start(20);
        }
        QStringList preguntas;
        int veces = 0;
        bool propiedades = false;
    };

    /// In the order in which they came.
    QStringList Documentos() const { return QDir(m_cups.filePath("spool")).entryList({"d*"}, QDir::Files, QDir::Name); }
    /// How often a document comes out, as its queue knows it.
    int Copias(const QString& documento) const
    {
        // The control file shares the number of the document: d00012-001 belongs to c00012.
        QFile trabajo(m_cups.filePath("spool/c" + documento.mid(1, 5)));
        const QByteArray escrito = trabajo.open(QIODevice::ReadOnly) ? trabajo.readAll() : QByteArray();
        // An IPP integer follows its name as a length of 4 and four bytes, highest first. The
        // pattern takes the name, the length and three zero bytes, 11 in all, so the byte at i +
        // 11 is the number: 2 for two copies. The length is passed because the text holds zero
        // bytes. A missing attribute or an unreadable file gives 1, so callers have to poll.
        const int i = escrito.indexOf(QByteArray("copies\0\4\0\0\0", 11));
        return i < 0 ? 1 : escrito.at(i + 11);
    }
    // Names the logical printer alone. The queue comes from what is stored for it or, when nothing
    // is, from the print dialog, so a Persona must be there in that case.
    bool Imprime(const char* informe)
    {
        const auto lista = Lista("CLIENTES", "NAME");
        DestinoInforme destino;
        destino.impresoraLogica = GetEstibador()->GetObjeto(moImpresoraLogica, m_logica);
        return ImprimeInforme(lista.get(), Informe(informe), destino, nullptr);
    }

    // Declared before the server process, and so removed after it: the socket, the spool and the
    // configuration lie in this folder.
    QTemporaryDir m_cups;
    QProcess m_servidorCups;
    ZCIdentificadorRef m_logica;
};

void tst_impresoras::initTestCase()
{
    const QString cupsd = QStandardPaths::findExecutable("cupsd", {"/usr/sbin"});
    const QString lpadmin = QStandardPaths::findExecutable("lpadmin", {"/usr/sbin"});
    // A skip here skips all the cases, so a machine without CUPS reports no failure.
    if (cupsd.isEmpty() || lpadmin.isEmpty())
        QSKIP("This test needs cups-daemon and cups-client.");
    const QString aqui = m_cups.path();
    for (const char* carpeta : {"spool", "tmp", "cache", "state"})
        QVERIFY(QDir(aqui).mkpath(carpeta));
    // PreserveJobFiles keeps the documents after printing, or the spool would be empty when the
    // tests look. DirtyCleanInterval 0 has the control files written without the usual delay,
    // which Copias depends on. The open policy lets lpadmin work without a password, and a socket
    // file needs no free port.
    QVERIFY(Escribe("cupsd.conf",
                    QString("Listen %1/sock\nPreserveJobFiles Yes\nDirtyCleanInterval 0\nDefaultAuthType None\n"
                            "<Location />\nOrder allow,deny\nAllow all\n</Location>\n"
                            "<Policy default>\nJobPrivateAccess all\nJobPrivateValues none\n"
                            "<Limit All>\nOrder allow,deny\nAllow all\n</Limit>\n</Policy>\n")
                        .arg(aqui)));
    // All paths lead into the temporary folder, so a print server of the machine itself is left
    // alone. FileDevice is what permits the file:/dev/null queues of CreaCola, which cupsd refuses
    // otherwise.
    QVERIFY(
        Escribe("cups-files.conf",
                QString("ServerRoot %1\nRequestRoot %1/spool\nTempDir %1/tmp\nCacheDir %1/cache\nStateDir %1/state\n"
                        "AccessLog %1/access\nErrorLog %1/error\nPageLog %1/page\nFileDevice Yes\n")
                    .arg(aqui)));
    // -f keeps the server in the foreground as a child of this process, so terminate() reaches it
    // at the end.
    m_servidorCups.start(cupsd, {"-f", "-c", aqui + "/cupsd.conf", "-s", aqui + "/cups-files.conf"});
    QTRY_VERIFY2_WITH_TIMEOUT(QFileInfo::exists(aqui + "/sock"), m_servidorCups.readAllStandardError().constData(),
                              60000);
    // Has to be set before the first queue is made: lpadmin inherits it, and the printing of Qt in
    // this process reads it too.
    qputenv("CUPS_SERVER", (aqui + "/sock").toUtf8());
    // OFICINA and ALMACEN get opposite defaults, so a report that took its paper from the printer
    // would come out wrong on one of them.
    const Papel a4{"A4", 595, 842}, carta{"Letter", 612, 792};
    QVERIFY(CreaCola("OFICINA", {a4, carta}) && CreaCola("ALMACEN", {carta, a4}));
    QVERIFY(CreaCola("ROLLO", {{"w176h82", 176, 82}}));
    QVERIFY(Administra("lpadmin", {"-d", "OFICINA"}));
    // The client is started when Qt sees the three queues, and not before.
    QTRY_COMPARE_WITH_TIMEOUT(QPrinterInfo::availablePrinterNames().size(), 3, 60000);

    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    GetEstibador()->GetCaja("ribera.zca")->SetBloqueada(true); // so that reports can be changed here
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
    const Persona persona("ALMACEN");
    QVERIFY(Imprime("SALDOS"));
    QCOMPARE(persona.veces, 1);
    QVERIFY(Imprime("SALDOS"));
    QCOMPARE(persona.veces, 1);
    // An absolute number, so this has to stay the first case that prints.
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

/// The invoices that have been issued, and neither older ones nor drafts.
void tst_impresoras::seImprimenLasDeHoy()
{
    GetGestorImpresorasLogicas()->RemovePrinter(m_logica);
    const ZCMapObjeto* proceso = Busca(GetEstibador()->GetCaja("ribera.zca"), moProceso, "IMPRIMIR_FACTURAS");
    const auto imprime = [&] {
        // A new processor for each run, so that nothing of the run before is carried over except
        // the stored printer.
        ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
        return procesador.EjecutarProceso(proceso, nullptr, nullptr);
    };
    const auto vende = [this](int cliente) {
        Ejecuta(m_ribera->GetAcceso(), "VENDER", {ZCDato(cliente), ZCDato(QString("GRA001")), ZCDato(1)});
    };
    const int antes = Documentos().size();
    // Has to come before the sales, as it expects no invoice of today. The process still succeeds
    // and asks nothing; there is no Persona yet who could answer a dialog.
    QVERIFY(imprime());
    QCOMPARE(m_mensajes, QStringList("No hay facturas emitidas con fecha de hoy."));
    vende(1);
    vende(2);
    Ejecuta(m_ribera->GetAcceso(), "EMITIR_FACTURAS", {ZCDato(QDate::currentDate())});
    // Sold after the issue, so it stays a draft. Two runs with two invoices each make the four
    // documents expected below, where a printed draft would make six.
    vende(3);
    const Persona persona("OFICINA", {}, 2);
    QVERIFY(imprime());
    QCOMPARE(persona.veces, 1);
    QVERIFY(imprime());
    QTRY_COMPARE_WITH_TIMEOUT(Documentos().size(), antes + 4, 60000);
    // What was asked for in the dialog holds for that run.
    const auto copias = [&] {
        QVector<int> suyas;
        for (const QString& documento : Documentos().mid(antes))
            suyas << Copias(documento);
        return suyas;
    };
    // The first run took 2 copies from the dialog, the second asked nothing and has 1. Polled,
    // because a control file may come later than its document and counts as 1 until then.
    QTRY_COMPARE_WITH_TIMEOUT(copias(), QVector<int>({2, 2, 1, 1}), 60000);
}

void tst_impresoras::lasMismasPaginasPorCadaCamino_data()
{
    QTest::addColumn<QString>("cola");
    QTest::addColumn<int>("margen");
    for (const char* cola : {"OFICINA", "ALMACEN"}) {
        QTest::addRow("%s, margins of the report", cola) << cola << int(marFijo);
        QTest::addRow("%s, those of the printer", cola) << cola << int(marPorDefecto);
        QTest::addRow("%s, none", cola) << cola << int(marNinguno);
    }
}

/// Asked for the first time, again, from the preview, and by a script that names the printer: what the preview shows.
void tst_impresoras::lasMismasPaginasPorCadaCamino()
{
    QFETCH(QString, cola);
    QFETCH(int, margen);
    auto* informe = const_cast<ZCMapObjeto*>(Informe("SALDOS"));
    const auto antes = GetMargenInforme(informe);
    // A failed check returns from the function at once. The guard puts the margins back on that
    // way out too, as the report is shared with the other cases.
    const auto vuelve = qScopeGuard([&] { SetMargenInforme(informe, antes); });
    SetMargenInforme(informe, EMIMargenInforme(margen));
    GetGestorImpresorasLogicas()->RemovePrinter(m_logica);
    const Persona persona(cola);
    // Evaluated in this order: the first finds no printer stored and asks, the second uses what
    // the first has left.
    const QString primero = Llega([&] { return Imprime("SALDOS"); }),
                  segundo = Llega([&] { return Imprime("SALDOS"); });
    QCOMPARE(persona.veces, 1);
    const auto lista = Lista("CLIENTES", "NAME");
    const Vista vista(*lista, informe);
    QVERIFY(vista.pvc);
    const QString pdf = Ruta("vista.pdf");
    vista.pvc->printToFile(pdf);
    // print() gives no result to go by, so the lambda answers true and Llega judges by the spool.
    const auto deVista = Llega([&] { return vista.pvc->print(), true; });
    const auto deGuion = Llega([&] { return vista.pvc->print(cola, true), true; });
    for (const QString& llegado : {primero, segundo, deVista, deGuion}) {
        QCOMPARE(Difieren(pdf, llegado), QString());
        // A4 on ALMACEN as well, whose own default is Letter: the report decides the paper.
        QCOMPARE(Hoja(llegado), QSize(210, 297));
    }
}

/// A report without a paper of its own.
void tst_impresoras::unaEtiquetaTieneElTamanoDeSuImpresora()
{
    auto* informe = const_cast<ZCMapObjeto*>(Informe("ETIQUETAS"));
    const auto antes = GetPaperSizeInforme(informe);
    const ZCIdentificadorRef logica = GetImpresoraLogicaInforme(informe);
    const auto vuelve = qScopeGuard([&] {
        SetPaperSizeInforme(informe, antes);
        SetOrientacionInforme(informe, oriHorizontal);
        SetImpresoraLogicaInforme(informe, logica);
    });
    // With no paper in the report, that of the printer counts. ROLLO has 176 x 82 points, which is
    // 62.1 x 28.9 mm and is compared as 62 x 29.
    SetPaperSizeInforme(informe, psPorDefecto);
    SetOrientacionInforme(informe, oriVertical); // the paper is wide already
    SetImpresoraLogicaInforme(informe, m_logica);
    // The printer has to be known before the preview opens, since the size of the page depends on
    // it.
    GetGestorImpresorasLogicas()->AddPrinter(m_logica, "ROLLO", 0);
    const auto lista = Lista("ARTICULOS", "ID");
    const Vista vista(*lista, informe);
    QVERIFY(vista.pvc);
    const QString pdf = Ruta("etiqueta.pdf");
    vista.pvc->printToFile(pdf);
    const QString deVista = Llega([&] { return vista.pvc->print(), true; });
    const QString directo = Llega([&] {
        DestinoInforme destino;
        destino.impresoraLogica = Logica();
        return ImprimeInforme(lista.get(), informe, destino, nullptr);
    });
    for (const QString& hecho : {pdf, deVista, directo})
        QCOMPARE(Hoja(hecho), QSize(62, 29));
}

/// Another paper, and the second tray, which is remembered.
void tst_impresoras::loElegidoEnElDialogoVale()
{
    GetGestorImpresorasLogicas()->RemovePrinter(m_logica);
    const Persona persona("OFICINA", [](QDialog& propiedades) {
        auto* papel = propiedades.findChild<QComboBox*>("pageSizeCombo");
        QVERIFY(papel->currentText().contains("A4")); // that of the report
        papel->setCurrentIndex(papel->findText("Letter", Qt::MatchContains));
        // findText gives -1 in a list without "Second", and the greater index then leaves that
        // list as it was. In the list of trays, standing on 0 with "Second" at 1, it moves to 1.
        for (auto* opcion : propiedades.findChildren<QComboBox*>())
            opcion->setCurrentIndex(qMax(opcion->findText("Second"), opcion->currentIndex()));
    });
    // Letter has 612 x 792 points, that is 215.9 x 279.4 mm.
    QCOMPARE(Hoja(Llega([&] { return Imprime("SALDOS"); })), QSize(216, 279));
    QVERIFY(persona.propiedades);
    // A new manager knows what has been stored and nothing else, so this shows that the tray
    // outlives the job.
    ZCGestorImpresorasLogicas nuevo;
    ZCGestorImpresorasLogicas::Conexion conexion;
    QVERIFY(nuevo.GetPrinter(m_logica, conexion));
    QCOMPARE(conexion.bandeja, QString("Dos"));
    QCOMPARE(Hoja(Llega([&] { return Imprime("SALDOS"); })), QSize(210, 297)); // the paper was for that job only
}

void tst_impresoras::laPaginaSeConfigura()
{
    const auto lista = Lista("CLIENTES", "NAME");
    const Vista vista(*lista, Informe("SALDOS"));
    QVERIFY(vista.pvc);
    const QString antes = Ruta("antes.pdf"), despues = Ruta("despues.pdf"), apaisado = Ruta("apaisado.pdf");
    vista.pvc->printToFile(antes);
    // The timer reads this by reference: the first dialog is accepted untouched and must not
    // change the pages, the second is turned to landscape.
    bool gira = false;
    QTimer persona;
    connect(&persona, &QTimer::timeout, this, [&] {
        auto* dialogo = qobject_cast<QPageSetupDialog*>(qApp->activeModalWidget());
        if (!dialogo)
            return;
        if (gira)
            dialogo->findChild<QRadioButton*>("landscape")->click();
        dialogo->accept();
    });
    persona.start(20);
    // Returns once the timer has closed the dialog, so the timer has to run already. A slot of
    // another name would make invokeMethod return false.
    QVERIFY(QMetaObject::invokeMethod(vista.pvc, "onPageSetup"));
    vista.pvc->printToFile(despues);
    QCOMPARE(Difieren(antes, despues), QString());
    gira = true;
    QVERIFY(QMetaObject::invokeMethod(vista.pvc, "onPageSetup"));
    vista.pvc->printToFile(apaisado);
    QCOMPARE(Hoja(apaisado), QSize(297, 210));
}

void tst_impresoras::seCambiaEnSuDialogo()
{
    GetGestorImpresorasLogicas()->AddPrinter(m_logica, "ALMACEN", 0);
    {
        ZConfigImpresorasLogicasDlg dialogo(nullptr);
        dialogo.show();
        auto* arbol = dialogo.findChild<QTreeView*>();
        // The first row below the first top row; column 1 holds the printer.
        const QModelIndex impresora = arbol->model()->index(0, 1, arbol->model()->index(0, 0));
        QCOMPARE(impresora.data().toString(), QString("ALMACEN"));
        Foto(&dialogo, "impresoras");
        // Making the cell current opens its editor, so the combo box can be looked for only
        // afterwards.
        arbol->setCurrentIndex(impresora);
        auto* combo = arbol->findChild<QComboBox*>();
        QVERIFY(combo);
        combo->setCurrentText("OFICINA");
        // The new text is in the editor alone until Tab leaves it and hands it to the model.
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
        // The file to compare with is made first, from the same list that is then printed.
        QVERIFY(EnPdf(caso.informe, *lista, pdf));
        DestinoInforme destino;
        destino.impresoraLogica = GetEstibador()->GetObjeto(moImpresoraLogica, m_logica);
        const int antes = Documentos().size();
        QVERIFY(ImprimeInforme(lista.get(), Informe(caso.informe), destino, nullptr));
        QTRY_COMPARE_WITH_TIMEOUT(Documentos().size(), antes + 1, 60000);
        // The name of the report stands on both sides, so that a failure tells which of the six it
        // was.
        QCOMPARE(QString(caso.informe) + Difieren(pdf, m_cups.filePath("spool/" + Documentos().last())),
                 QString(caso.informe));
    }
}

/// With the page of the exported one, which has margins that no printer would take by itself.
void tst_impresoras::losInformesExternosLleganTambien()
{
    QString cola("ALMACEN");
    GetGestorImpresorasLogicas()->AddPrinter(m_logica, cola, 0);
    const QString pdf = Ruta("externo.pdf");
    // The same report by four calls, three that name the queue and one that gives the logical
    // printer. They hold cola by reference, so it has to outlive them.
    const std::function<bool(ZCNCReportImpresorInformes&)> salidas[] = {
        [&](ZCNCReportImpresorInformes& informe) { return informe.RunToPrinterNoDialog(1, cola); },
        [&](ZCNCReportImpresorInformes& informe) { return informe.RunToPrinter(1, false, nullptr, cola); },
        [&](ZCNCReportImpresorInformes& informe) { return informe.RunToPrinter(1, true, nullptr, cola); },
        [&](ZCNCReportImpresorInformes& informe) { return informe.RunToPrinter(1, Logica(), nullptr); }};
    const Persona persona(cola);
    for (const auto& imprime : salidas) {
        // release() gives up the list, which the report gets as a plain pointer. A new report for
        // each way keeps one run from helping the next.
        ZCNCReportImpresorInformes informe(Lista("CLIENTES", "NAME").release());
        informe.SetDefinicion(
            "<report version=\"1\" size=\"A5\" orientation=\"landscape\" margins=\"20 15 3 3\" points=\"9\">"
            "<data id=\"c\" model=\"ribera.zcd@CLIENTES|\"/>"
            "<detail height=\"6\"><text w=\"150\" h=\"5\">{{#NAME}}</text></detail></report>");
        QVERIFY(informe.RunToPDF(pdf));
        const QString llegado = Llega([&] { return imprime(informe); });
        QVERIFY2(!llegado.isEmpty(), qPrintable(m_mensajes.join('/')));
        QCOMPARE(Difieren(pdf, llegado), QString());
        // Measured against the PDF and not against fixed numbers, as the page comes from the
        // definition above.
        QCOMPARE(Hoja(llegado), Hoja(pdf));
        const QString texto = Texto(llegado);
        for (const Ficha& cliente : m_otro->Lee("CLIENTES", "NAME"))
            QVERIFY2(texto.contains(cliente.Texto("NAME")), qPrintable(cliente.Texto("NAME")));
    }
    QCOMPARE(m_mensajes, QStringList());
}

void tst_impresoras::losGuionesImprimen()
{
    // A box of its own that inherits from ribera.zca, so the process finds the table and the
    // report there and the inherited box is not changed.
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador("guiones.zca");
    caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    // The last expression becomes the return value. The queues are sorted because their order is
    // not fixed, and a printer that does not exist has 0 paper sizes; join() then gives
    // "ALMACEN,OFICINA,ROLLO,0," with an empty camera at the end.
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
    // Taken back before the first check: a failing one returns, and the global pointer would be
    // left on a local that is gone.
    SetAppGlobalForJavaScript(nullptr);
    QVERIFY2(bien, qPrintable(m_mensajes.join('/')));
    QCOMPARE(lista->m_datoRetorno.GetTexto(), QString("ALMACEN,OFICINA,ROLLO,0,"));
    QTRY_COMPARE_WITH_TIMEOUT(Documentos().size(), antes + 1, 60000);
    QVERIFY(Texto(m_cups.filePath("spool/" + Documentos().last())).contains("Saldos de clientes"));
}

void tst_impresoras::laBandejaLlegaALaCola_data()
{
    QTest::addColumn<int>("origen");
    // Empty means that no tray at all is sent to the queue.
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
        // Opened anew on every try, as the file may be replaced in between. Once the title of the
        // job is in it, the options are read from that same content.
        QFile fichero(trabajo);
        escrito = fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : QByteArray();
        return escrito.toLower().contains("saldos");
    };
    QTRY_VERIFY_WITH_TIMEOUT(lee(), 60000);
    // For the rows without an option this is the check that counts, since the next one is true for
    // any content when the text sought is empty.
    QCOMPARE(escrito.contains("InputSlot"), !opcion.isEmpty());
    QVERIFY(escrito.contains(opcion));
}

void tst_impresoras::loQueFallaSeDice()
{
    // A queue that takes no more.
    GetGestorImpresorasLogicas()->AddPrinter(m_logica, "OFICINA", 0);
    // The queue stays in the list but refuses jobs. It is not opened again, so the cases that
    // print after this one use ALMACEN.
    QCOMPARE(QProcess::execute(QStandardPaths::findExecutable("cupsreject", {"/usr/sbin"}), {"OFICINA"}), 0);
    m_mensajes.clear();
    QVERIFY(!Imprime("SALDOS"));
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("OFICINA"), qPrintable(m_mensajes.first()));
}

void tst_impresoras::otraImpresoraOtroIntento()
{
    // One that is gone can be replaced.
    GetGestorImpresorasLogicas()->AddPrinter(m_logica, "VIEJA", 0);
    {
        // Lives in this block only. It answers Yes to any message box, and would get in the way of
        // the Retry that is wanted further down.
        const Persona persona("ALMACEN");
        QVERIFY(!Llega([&] { return Imprime("SALDOS"); }).isEmpty());
        QCOMPARE(persona.preguntas.size(), 1);
        QVERIFY(persona.preguntas.first().contains("VIEJA"));
    }
    ZCGestorImpresorasLogicas::Conexion conexion;
    QVERIFY(GetGestorImpresorasLogicas()->GetPrinter(m_logica, conexion));
    QCOMPARE(conexion.impresora, QString("ALMACEN"));

    // Somebody puts the queue in order while a process waits for his answer.
    QVERIFY(Administra("cupsreject", {"ALMACEN"}));
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador("intentos.zca");
    caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, "TRES", "Tres", Busca(caja, moTabla, "CLIENTES"));
    SetTipoOrigenProceso(proceso, odLista);
    const Paso imprime{ciImprimirInforme, {"SALDOS", "FACTURAS"}, {}};
    // Three equal steps, of which the first meets the closed queue. After one answer all three
    // have to come out.
    PonPasos(proceso, {imprime, imprime, imprime});
    int preguntas = 0;
    QTimer persona;
    connect(&persona, &QTimer::timeout, this, [&] {
        auto* pregunta = qobject_cast<QMessageBox*>(qApp->activeModalWidget());
        if (!pregunta)
            return;
        ++preguntas;
        // Has to be done before Retry is clicked, or the new attempt would fail and ask again. The
        // call blocks without an event loop, so the timer cannot come in a second time meanwhile.
        Administra("cupsaccept", {"ALMACEN"});
        pregunta->button(QMessageBox::Retry)->click();
    });
    persona.start(20);
    const auto lista = Lista("CLIENTES", "NAME");
    lista->InitObjetoMain(proceso);
    const int antes = Documentos().size();
    QVERIFY(lista->EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(preguntas, 1);
    QTRY_COMPARE_WITH_TIMEOUT(Documentos().size(), antes + 3, 60000);
}

void tst_impresoras::loQueNoTerminaNoSeImprime()
{
    QPrinter impresora(QPrinterInfo::printerInfo("ALMACEN"), QPrinter::ScreenResolution);
    impresora.setCopyCount(2);
    // Without Termina the job is left to its destructor. true then says no more than that there
    // was a painter; whether something was printed is seen in the spool.
    const auto pinta = [&](bool termina) {
        ZCTrabajoImpresion trabajo(impresora, "Tarifa");
        QPainter* pintor = trabajo.Empieza();
        if (!pintor)
            return false;
        for (const char* pagina : {"primera", "segunda"}) {
            pintor->drawText(100, 100, pagina);
            impresora.newPage();
        }
        return !termina || trabajo.Termina();
    };
    const int antes = Documentos().size();
    QVERIFY(pinta(false));
    const QString llegado = Llega([&] { return pinta(true); });
    // One more and not two: the abandoned job has left nothing.
    QCOMPARE(Documentos().size(), antes + 1);
    QVERIFY(Texto(llegado).contains("segunda"));
    // The job must not change the copies set on the printer it was given.
    QCOMPARE(impresora.copyCount(), 2);
}

/// The report proposes a name, in a folder that is not there yet.
void tst_impresoras::laVistaPreguntaPorSuFichero()
{
    auto* informe = const_cast<ZCMapObjeto*>(Informe("SALDOS"));
    const QString propuesto = Ruta("nueva/saldos.pdf"), elegido = Ruta("nueva/otro.pdf");
    const auto vuelve = qScopeGuard([&] { SetPathFicheroInforme(informe, ZCFormula()); });
    // The quotes make the path a text constant of the formula.
    QVERIFY(SetPathFicheroInforme(informe, ZCFormula('"' + propuesto + '"')));
    const auto lista = Lista("CLIENTES", "NAME");
    const Vista vista(*lista, informe);
    QVERIFY(vista.pvc);
    QStringList vistos;
    QTimer persona;
    connect(&persona, &QTimer::timeout, this, [&] {
        auto* dialogo = qobject_cast<QFileDialog*>(qApp->activeModalWidget());
        if (!dialogo)
            return;
        vistos << dialogo->selectedFiles();
        dialogo->findChild<QLineEdit*>()->setText(elegido);
        // accept() is protected in QFileDialog and public in QDialog. The call is virtual, so the
        // file dialog still does its own part.
        static_cast<QDialog*>(dialogo)->accept();
    });
    persona.start(20);
    // Found by the text the user sees. If no action has it, nothing is triggered and vistos stays
    // empty, which the next check reports.
    for (QAction* accion : vista.pvc->findChildren<QAction*>())
        if (accion->text() == "Imprimir a fichero")
            accion->trigger();
    QCOMPARE(vistos, QStringList(propuesto));
    QVERIFY(QFile::exists(elegido) && !QFile::exists(propuesto));
    vista.pvc->printToFile(); // a script has nobody to ask
    // The timer is still running, so a dialog opened by the call above would have added a second
    // entry.
    QCOMPARE(vistos.size(), 1);
    QVERIFY(QFile::exists(propuesto));
}

/// One that takes no connection, as behind a network that has gone.
/// What a colleague stores meanwhile is seen afterwards, and keeps nothing busy until then.
void tst_impresoras::anteElDialogoSeDescansa()
{
    const auto lista = Lista("ARTICULOS", "ID");
    const Vista vista(*lista, Informe("INVENTARIO"));
    QVERIFY(vista.pvc);
    QSignalSpy pintada(vista.pvc->findChild<QPrintPreviewWidget*>(), &QPrintPreviewWidget::previewChanged);
    // Stays -1 if the dialog is gone before the lambda has run, and the range check below then
    // fails.
    int vueltas = -1;
    // Runs in the event loop of the dialog that print() opens further down, as that call does not
    // return before the dialog is closed.
    QTimer::singleShot(200, this, [&] {
        vista.pvc->ResetModel();
        // Counts how often the event loop wakes up in 300 ms. A dialog at rest wakes it a few
        // times; the limit of 300 stands for once per millisecond.
        const QSignalSpy despierta(QAbstractEventDispatcher::instance(), &QAbstractEventDispatcher::awake);
        QTest::qWait(300);
        vueltas = despierta.size();
        static_cast<QDialog*>(qApp->activeModalWidget())->reject();
    });
    vista.pvc->print();
    QVERIFY2(vueltas >= 0 && vueltas < 300, qPrintable(QString::number(vueltas)));
    // Checked right after print(), before events run again: the change made during the dialog has
    // not been painted yet. The line below waits for it.
    QCOMPARE(pintada.size(), 0);
    QTRY_VERIFY(!pintada.isEmpty());
}

void tst_impresoras::sinServidorNoSeEspera()
{
    const int servidor = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in sitio{};
    sitio.sin_family = AF_INET;
    sitio.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t tamano = sizeof sitio;
    auto* direccion = reinterpret_cast<sockaddr*>(&sitio);
    // Port 0 lets the system choose a free one, and getsockname then writes it into sitio, from
    // where it goes into CUPS_SERVER.
    QVERIFY(bind(servidor, direccion, tamano) == 0 && listen(servidor, 0) == 0 &&
            getsockname(servidor, direccion, &tamano) == 0);
    // Nobody accepts these connections. Once the queue is full, a further client is left waiting
    // instead of being refused. They are non-blocking, or this loop would wait itself.
    for (int i = 0; i < 4; ++i) // until its queue is full
        ::connect(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0), direccion, tamano);
    const QByteArray bueno = qgetenv("CUPS_SERVER");
    // For a check that fails on the way; otherwise the good server is set again before the last
    // part, which needs it.
    const auto vuelve = qScopeGuard([&] { qputenv("CUPS_SERVER", bueno); });
    qputenv("CUPS_SERVER", "127.0.0.1:" + QByteArray::number(ntohs(sitio.sin_port)));
    // One limit of 10 seconds for all that follows: the list of printers, the preview and the PDF.
    QElapsedTimer reloj;
    reloj.start();
    QCOMPARE(ZCZintraAppClientObjectForScript(*m_cliente->GetRaiz()).availablePrinters(), QStringList());
    const auto lista = Lista("CLIENTES", "NAME");
    const Vista vista(*lista, Informe("SALDOS"));
    QVERIFY(vista.pvc);
    vista.pvc->printToFile(Ruta("sin.pdf"));
    QVERIFY(QFile::exists(Ruta("sin.pdf")));
    QVERIFY2(reloj.elapsed() < 10000, qPrintable(QString::number(reloj.elapsed())));
    qputenv("CUPS_SERVER", bueno);
    // Looks for the server again on every try, as the list may stay empty for a while after the
    // address is put right.
    const auto hayImpresoras = [] {
        ZCTrabajoImpresion::BuscaServidor();
        return !QPrinterInfo::availablePrinterNames().isEmpty();
    };
    QTRY_VERIFY_WITH_TIMEOUT(hayImpresoras(), 20000);
}

QTEST_MAIN(tst_impresoras)
#include "tst_impresoras.moc"
