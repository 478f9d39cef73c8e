/*
 * Starts its own executable again as a child process for a "day" of browsing: with MIRA_PAGINAS in
 * the environment, `main` goes to `MiraPaginas`, which loads the pages named there and prints
 * their titles; without it, the tests run. What one day leaves for the next passes through the
 * folders below `m_carpeta`, which `initTestCase` puts into the environment before a child starts.
 * The parent serves the site, so its event loop has to run while a child works. The proxy test
 * needs no child and drives a view in the test process.
 */
#include "devgui/web/motor/AjustesWeb.h"
#include "devgui/web/motor/ZCDownloadItemWidget.h"
#include "devgui/web/motor/ZCDownloadManagerDlg.h"
#include "devgui/web/motor/ZCNetworkCookieJar.h"
#include "devgui/web/motor/ZCWebNetworkAccessManager.h"
#include "devgui/web/motor/ZCWebViewMotor.h"
#include "tests/devgui/web/SitioDePrueba.h"

#include <QApplication>
#include <QDialog>
#include <QDir>
#include <QLineEdit>
#include <QTemporaryDir>
#include <QTextStream>
#include <QTimer>
#include <QtTest>

/// A week in the browser: each day is a program that begins and ends.
class TestSemanaNavegador : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void signedInUntilOneSignsOut_data();
    void signedInUntilOneSignsOut();
    void killedInTheMiddleOfADownload();
    void aProxyAsksOnceForItsPassword_data();
    void aProxyAsksOnceForItsPassword();

private:
    /// The titles of the pages that this program shows, one after the other, before it ends as programs do.
    QStringList UnDia(const char* rutas);

    QTemporaryDir m_carpeta;
    SitioDePrueba m_sitio;
};

/// A program that looks at the pages that its environment names.
static int MiraPaginas(QApplication& programa, const QStringList& urls)
{
    ZCWebViewMotor vista(false, false, nullptr);
    // Counts finished pages: with two URLs the first finish makes it 1 and loads `urls.at(1)`, the
    // second makes it 2 and quits.
    int n = 0;
    QObject::connect(
        &vista, &ZCWebView::loadFinished, &programa,
        [&] {
            // The line break in front puts the mark at the start of a line even after other
            // output; `UnDia` keeps just the lines with '='.
            QTextStream(stdout) << "\n=" << vista.title() << '\n'; // the status texts are there, too
            if (++n < urls.size())
                vista.load(QUrl(urls.at(n)));
            else
                programa.quit();
        },
        Qt::QueuedConnection);
    // A download loads no page in the view, so the handler above does not quit for it; the test
    // kills this program while it runs.
    if (urls.first().endsWith(QLatin1String(".zip")))
        ZCWebViewMotor::GetDownloadManager()->download(QUrl(urls.first()));
    else
        vista.load(QUrl(urls.first()));
    return programa.exec();
}

void TestSemanaNavegador::initTestCase()
{
    // All that the browser keeps lies below this folder.
    qputenv("XDG_CONFIG_HOME", m_carpeta.filePath(QStringLiteral("config")).toLocal8Bit());
    qputenv("XDG_DATA_HOME", m_carpeta.filePath(QStringLiteral("datos")).toLocal8Bit());
}

QStringList TestSemanaNavegador::UnDia(const char* rutas)
{
    QStringList urls;
    for (const QByteArray& ruta : QByteArray(rutas).split(' '))
        urls += m_sitio.Url(ruta.constData()).toString();
    QProcess programa;
    QProcessEnvironment entorno = QProcessEnvironment::systemEnvironment();
    entorno.insert(QStringLiteral("MIRA_PAGINAS"), urls.join(QLatin1Char(' ')));
    programa.setProcessEnvironment(entorno);
    QEventLoop espera; // the site is served meanwhile
    connect(&programa, QOverload<int, QProcess::ExitStatus>::of(&QProcess::finished), &espera, &QEventLoop::quit);
    programa.start(QCoreApplication::applicationFilePath(), QStringList());
    // Waiting with `waitForFinished` would block the thread that serves the pages. A program that
    // fails to start emits no `finished`, so the loop is entered after a good start; otherwise the
    // list stays empty.
    if (programa.waitForStarted(-1))
        espera.exec();
    QStringList titulos;
    for (const QByteArray& linea : programa.readAllStandardOutput().split('\n'))
        if (linea.startsWith('='))
            titulos += QString::fromUtf8(linea.mid(1));
    return titulos;
}

void TestSemanaNavegador::signedInUntilOneSignsOut_data()
{
    QTest::addColumn<int>("conserva");
    QTest::addColumn<QString>("alDiaSiguiente");
    QTest::newRow("until they expire") << int(ZCNetworkCookieJar::KeepUntilExpire) << "Hola, Ana";
    QTest::newRow("until the program ends") << int(ZCNetworkCookieJar::KeepUntilExit) << "Entre";
}

void TestSemanaNavegador::signedInUntilOneSignsOut()
{
    QFETCH(const int, conserva);
    QFETCH(const QString, alDiaSiguiente);
    // The policy is stored by the name of its enum key, such as "KeepUntilExit", and before the
    // first day begins.
    AjustesWeb().setValue(ClaveWeb::guardarCookies,
                          QMetaEnum::fromType<ZCNetworkCookieJar::KeepPolicy>().valueToKey(conserva));
    // Signing in and the greeting share one program, so both policies agree here; they part on the
    // next day, when a new process has just what was kept on disk.
    QCOMPARE(UnDia("/entra /casa"), (QStringList{"Hecho", "Hola, Ana"}));
    QCOMPARE(UnDia("/casa"), QStringList(alDiaSiguiente));
    QCOMPARE(UnDia("/casa /entra /sale /casa"), (QStringList{alDiaSiguiente, "Hecho", "Hecho", "Entre"}));
    // Signing out must outlast the program too: also with `KeepUntilExpire` the cookie may not
    // come back from disk.
    QCOMPARE(UnDia("/casa"), QStringList("Entre"));
}

/// Under its name there is nothing, and the list of the next day says what became of it.
void TestSemanaNavegador::killedInTheMiddleOfADownload()
{
    const QDir carpeta(m_carpeta.path());
    AjustesWeb().setValue(ClaveWeb::carpetaDescargas, carpeta.path());
    QProcess programa;
    QProcessEnvironment entorno = QProcessEnvironment::systemEnvironment();
    entorno.insert(QStringLiteral("MIRA_PAGINAS"), m_sitio.Url("/lenta.zip").toString());
    programa.setProcessEnvironment(entorno);
    programa.start(QCoreApplication::applicationFilePath(), QStringList());
    // The kill must hit a download that has begun, so wait for the first bytes. The QFileInfo is
    // made anew for each look, as it caches the size.
    QTRY_VERIFY_WITH_TIMEOUT(QFileInfo(carpeta.filePath("lenta.zip.part")).size() > 0, 120000);
    programa.kill();
    QVERIFY(programa.waitForFinished(-1));
    QVERIFY(!carpeta.exists("lenta.zip"));
    // Made in the test process after the child is gone, this list stands for the next day's; no
    // entry in it may count as a success.
    const ZCDownloadManagerDlg descargas(nullptr);
    for (const ZCDownloadItemWidget* item : descargas.GetItems())
        QVERIFY(!item->downloadedSuccessfully());
}

void TestSemanaNavegador::aProxyAsksOnceForItsPassword_data()
{
    QTest::addColumn<QString>("password");
    QTest::addColumn<int>("preguntas"); // for two pages of twelve pictures
    // A right password is asked for once and serves both pages. Declined, it comes to 2 for the
    // two pages, not one for each picture.
    QTest::newRow("given") << "abre" << 1;
    QTest::newRow("declined") << "" << 2;
}

void TestSemanaNavegador::aProxyAsksOnceForItsPassword()
{
    QFETCH(const QString, password);
    QFETCH(const int, preguntas);
    SitioDePrueba proxy;
    proxy.paraProxy = "ana:abre";
    {
        // The block ends the QSettings object, which writes its values back before `loadSettings`
        // reads them.
        QSettings ajustes;
        ajustes.beginGroup(QStringLiteral("proxy"));
        ajustes.setValue(QStringLiteral("enabled"), true);
        ajustes.setValue(QStringLiteral("type"), 1);
        ajustes.setValue(QStringLiteral("hostName"), QStringLiteral("127.0.0.1"));
        ajustes.setValue(QStringLiteral("port"), proxy.serverPort());
    }
    qobject_cast<ZCWebNetworkAccessManager*>(ZCWebViewMotor::GetNetworkAccessManager())->loadSettings();
    int hechas = 0;
    QTimer contesta;
    // The question is a modal dialog with its own event loop, in which this timer still ticks.
    // Both answers close the dialog, so it is counted once.
    connect(&contesta, &QTimer::timeout, this, [&] {
        auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
        if (!dialogo)
            return;
        ++hechas;
        if (password.isEmpty()) {
            dialogo->reject();
            return;
        }
        const QList<QLineEdit*> campos = dialogo->findChildren<QLineEdit*>();
        // The password field is told by its echo mode; the other fields get the user name of
        // `paraProxy`.
        for (QLineEdit* campo : campos)
            campo->setText(campo->echoMode() == QLineEdit::Password ? password : QStringLiteral("ana"));
        dialogo->accept();
    });
    contesta.start(20);
    ZCWebViewMotor vista(false, false, nullptr);
    QSignalSpy cargas(&vista, &ZCWebView::loadFinished);
    for (int pagina = 1; pagina <= 2; ++pagina) {
        // Names under .example are reserved and lead to no host, so the page can come through the
        // proxy alone.
        vista.load(QUrl(QStringLiteral("http://tienda.example/galeria/%1").arg(pagina)));
        QTRY_COMPARE_WITH_TIMEOUT(cargas.size(), pagina, 60000);
        QCOMPARE(vista.sourceCode().contains(QLatin1String("/destino")), !password.isEmpty());
    }
    QCOMPARE(hechas, preguntas);
}

int main(int argc, char* argv[])
{
    QApplication programa(argc, argv);
    // Set before the ways part: QSettings and the standard paths are built from these names, so
    // parent and child find the same files.
    QCoreApplication::setOrganizationName(QStringLiteral("Zintra"));
    QCoreApplication::setApplicationName(QStringLiteral("tst_semana_navegador"));
    const QString paginas = qEnvironmentVariable("MIRA_PAGINAS");
    if (!paginas.isEmpty())
        return MiraPaginas(programa, paginas.split(QLatin1Char(' ')));
    TestSemanaNavegador prueba;
    return QTest::qExec(&prueba, argc, argv);
}
#include "tst_semana_navegador.moc"
