/*
 * Tests the browser's cookies, downloads, sign-in questions, certificates and pages, most of it
 * against a SitioDePrueba that runs in the same thread. Waiting therefore has to keep the event
 * loop going, as the QTRY macros do, or the server could not answer. initTestCase moves settings
 * and data to a temporary folder that all tests share, so several begin by emptying the jar or the
 * list of downloads. Whether something lasts is tested with blocks: an object dies at the end of
 * one, and a new object shows what was kept.
 */
#include "basegui/app/ZCMainWindow.h"
#include "devgui/web/motor/AjustesWeb.h"
#include "devgui/web/motor/ZCCookieDlg.h"
#include "devgui/web/motor/ZCCookieModel.h"
#include "devgui/web/motor/ZCDownloadItemWidget.h"
#include "devgui/web/motor/ZCDownloadManagerDlg.h"
#include "devgui/web/motor/ZCNetworkCookieJar.h"
#include "devgui/web/motor/ZCWebConfigDlg.h"
#include "devgui/web/motor/ZCWebNetworkAccessManager.h"
#include "devgui/web/motor/ZCWebViewMotor.h"
#include "tests/devgui/web/SitioDePrueba.h"

#include <QAbstractItemModelTester>
#include <QAction>
#include <QComboBox>
#include <QDesktopServices>
#include <QDialog>
#include <QFile>
#include <QLineEdit>
#include <QMessageBox>
#include <QNetworkAccessManager>
#include <QNetworkCookie>
#include <QNetworkReply>
#include <QPushButton>
#include <QRandomGenerator>
#include <QStandardPaths>
#include <QTemporaryDir>
#include <QTimer>
#include <QWebElement>
#include <QWebFrame>
#include <QWebView>
#include <QtTest>

#include <algorithm>
#include <csignal>
#include <memory>
#include <sys/resource.h>

// Qt Test runs the private slots in the order of their declaration, after initTestCase, and calls
// a slot that ends in _data to fill the rows of its namesake. Abre is a public slot, so it is not
// taken for a test.
class TestNavegador : public QObject
{
    Q_OBJECT

public slots:
    // QDesktopServices calls this by its name while aLocalPdfWaitsForAClick has it as the handler
    // for files.
    void Abre(const QUrl& url) { m_abierta = url; }

private slots:
    void initTestCase();
    void signingInLastsAndSigningOutToo();
    void theRulesForCookies_data();
    void theRulesForCookies();
    void cookiesInATable();
    void theEnterKeyKeepsATypedSite();
    void aFileIsThereWholeOrNotAtAll_data();
    void aFileIsThereWholeOrNotAtAll();
    void aFileHasTheNameThatItsServerGives_data();
    void aFileHasTheNameThatItsServerGives();
    void aFullDiskIsTold();
    void whatIsDamagedIsLeftOut_data();
    void whatIsDamagedIsLeftOut();
    void closedInTheMiddle();
    void theListOfDownloadsStays();
    void aDeclinedPasswordIsNotAskedForAgain();
    void aTypedAddressIsThatOne();
    void aLocalPdfWaitsForAClick();
    void aPageWithALinkAndProtectedPictures();
    void aPageStaysWhileItsFilesAreFetched();
    void anUnknownCertificateIsAskedAboutOnceForAPage();
    void whatIsTyped_data();
    void whatIsTyped();
    void sizes();
    void pagesWithInspectorComeAndGo();

private:
    // The last address handed to Abre, empty as long as nothing has been opened.
    QUrl m_abierta;
    QTemporaryDir m_carpeta;
};

void TestNavegador::initTestCase()
{
    // All that the browser keeps lies below this folder.
    qputenv("XDG_CONFIG_HOME", m_carpeta.filePath(QStringLiteral("config")).toLocal8Bit());
    qputenv("XDG_DATA_HOME", m_carpeta.filePath(QStringLiteral("datos")).toLocal8Bit());
    // Both names become part of the path of AppDataLocation, where the tests look for cookies.ini,
    // so they are set before anything is read or written.
    QCoreApplication::setOrganizationName(QStringLiteral("Zintra"));
    QCoreApplication::setApplicationName(QStringLiteral("tst_navegador"));
    QDir().mkpath(m_carpeta.filePath(QStringLiteral("descargas")));
    QSettings ajustes = AjustesWeb();
    // Downloads go to a known folder, which lets aFileHasTheNameThatItsServerGives compare whole
    // paths.
    ajustes.setValue(ClaveWeb::carpetaDescargas, m_carpeta.filePath(QStringLiteral("descargas")));
}

// A negative number of days gives a cookie that has already expired, which is how a site deletes
// one. Without dominio the cookie names no domain, and the jar has to take the host that sent it.
static QNetworkCookie Galleta(const char* nombre, int dias, const char* dominio = nullptr)
{
    QNetworkCookie cookie(nombre, "valor");
    cookie.setExpirationDate(QDateTime::currentDateTime().addDays(dias));
    if (dominio)
        cookie.setDomain(QLatin1String(dominio));
    return cookie;
}

void TestNavegador::signingInLastsAndSigningOutToo()
{
    const QUrl sitio(QStringLiteral("http://tienda.example/"));
    {
        ZCNetworkCookieJar tarro;
        // The first cookie has a date and the second has none, which makes it one of the session:
        // both count now, but only the first may outlive this jar.
        QVERIFY(tarro.setCookiesFromUrl({Galleta("sesion", 30), QNetworkCookie("suelta", "1")}, sitio));
        QCOMPARE(tarro.cookiesForUrl(sitio).size(), 2);
    }
    const QString fichero =
        QStandardPaths::writableLocation(QStandardPaths::AppDataLocation) + QLatin1String("/cookies.ini");
    QVERIFY(QFile::exists(fichero));
    // Who reads the cookies can pass for the person signed in, so the group and others must find
    // no read permission, nor others a write permission. The mask picks these three bits, and none
    // may remain.
    QCOMPARE(QFile::permissions(fichero) & (QFile::ReadGroup | QFile::ReadOther | QFile::WriteOther),
             QFile::Permissions());
    {
        ZCNetworkCookieJar tarro;
        QCOMPARE(tarro.cookiesForUrl(sitio).size(), 1); // that of the session has gone with it
        // The same name with a date in the past replaces the stored cookie by nothing. The jar has
        // to report this as accepted too.
        QVERIFY(tarro.setCookiesFromUrl({Galleta("sesion", -1)}, sitio));
        QVERIFY(tarro.cookiesForUrl(sitio).isEmpty());
    }
    // A third jar shows that the deletion has reached the disk, and not just the memory of the
    // second one.
    ZCNetworkCookieJar tarro;
    QVERIFY(tarro.cookiesForUrl(sitio).isEmpty());
}

void TestNavegador::theRulesForCookies_data()
{
    using Jar = ZCNetworkCookieJar;
    QTest::addColumn<int>("acepta");
    // With 0 the site is on neither list and the policy alone decides.
    QTest::addColumn<int>("lista"); // 1 allowed, 2 blocked
    QTest::addColumn<QNetworkCookie>("cookie");
    QTest::addColumn<bool>("queda");
    QTest::newRow("of the site") << int(Jar::AcceptOnlyFromSitesNavigatedTo) << 0 << Galleta("a", 9) << true;
    QTest::newRow("of another one") << int(Jar::AcceptOnlyFromSitesNavigatedTo) << 0
                                    << Galleta("a", 9, ".banco.example") << false;
    QTest::newRow("blocked") << int(Jar::AcceptOnlyFromSitesNavigatedTo) << 2 << Galleta("a", 9) << false;
    QTest::newRow("never") << int(Jar::AcceptNever) << 0 << Galleta("a", 9) << false;
    // The lists outrank the policy: an allowed site gets its cookie in even under AcceptNever, as
    // a blocked one above is refused its own.
    QTest::newRow("never, but allowed") << int(Jar::AcceptNever) << 1 << Galleta("a", 9) << true;
    QTest::newRow("always, bound to who sends it")
        << int(Jar::AcceptAlways) << 0 << Galleta("a", 9, ".banco.example") << true;
}

void TestNavegador::theRulesForCookies()
{
    QFETCH(const int, acepta);
    QFETCH(const int, lista);
    QFETCH(const QNetworkCookie, cookie);
    const QUrl sitio(QStringLiteral("http://tienda.example/"));
    ZCNetworkCookieJar tarro;
    // A new jar loads what earlier tests and rows have stored, which would make "queda" true by
    // mistake.
    tarro.clear();
    tarro.setAcceptPolicy(ZCNetworkCookieJar::AcceptPolicy(acepta));
    tarro.setAllowedCookies(lista == 1 ? QStringList{sitio.host()} : QStringList());
    tarro.setBlockedCookies(lista == 2 ? QStringList{sitio.host()} : QStringList());
    tarro.setCookiesFromUrl({cookie}, sitio);
    QTEST(!tarro.cookiesForUrl(sitio).isEmpty(), "queda");
    QVERIFY(tarro.cookiesForUrl(QUrl(QStringLiteral("http://www.banco.example/"))).isEmpty());
    // The rules are put back before the jar goes, so that no row hands its own to whatever comes
    // next.
    tarro.setBlockedCookies({});
    tarro.setAllowedCookies({});
    tarro.setAcceptPolicy(ZCNetworkCookieJar::AcceptOnlyFromSitesNavigatedTo);
}

void TestNavegador::cookiesInATable()
{
    ZCNetworkCookieJar tarro;
    tarro.SetCookies({Galleta("a", 9, "uno.example"), Galleta("b", 9, "dos.example")});
    ZCCookieModel modelo(&tarro);
    // The tester follows the signals of the model and fails the test when they do not agree with
    // its rows, for example when a row goes without being announced.
    const QAbstractItemModelTester prueba(&modelo, QAbstractItemModelTester::FailureReportingMode::QtTest);
    QCOMPARE(modelo.rowCount(), 2);
    QVERIFY(modelo.removeRows(0, 1));
    // The rows follow the order in which the cookies were given, so with uno.example gone the
    // second one moves up to row 0.
    QCOMPARE(modelo.index(0, 0).data().toString(), QStringLiteral("dos.example"));
    // The jar is emptied behind the model's back, and the model has to notice.
    tarro.clear();
    QCOMPARE(modelo.rowCount(), 0);

    ZCCookieExceptionsModel excepciones(&tarro);
    const QAbstractItemModelTester otra(&excepciones, QAbstractItemModelTester::FailureReportingMode::QtTest);
    excepciones.Anade(ZCCookieExceptionsModel::Permitidas, QStringLiteral("si.example"));
    excepciones.Anade(ZCCookieExceptionsModel::Bloqueadas, QStringLiteral("no.example"));
    QCOMPARE(tarro.blockedCookies(), QStringList{QStringLiteral("no.example")});
    // Allowed sites come before blocked ones: si.example is row 0 and no.example is row 1.
    // Removing row 1 must change the blocked list and leave the other alone.
    QVERIFY(excepciones.removeRows(1, 1));
    QVERIFY(tarro.blockedCookies().isEmpty());
    QCOMPARE(tarro.allowedCookies().size(), 1);
    excepciones.removeRows(0, 1);
}

void TestNavegador::theEnterKeyKeepsATypedSite()
{
    ZCNetworkCookieJar tarro;
    ZCCookieExceptionsDlg dialogo(&tarro, nullptr);
    dialogo.show();
    // The field only gets the focus in an active window.
    QApplication::setActiveWindow(&dialogo);
    auto* dominio = dialogo.findChild<QLineEdit*>();
    dominio->setFocus();
    QTest::keyClicks(dominio, QStringLiteral("anuncios.example"));
    QTest::keyClick(dominio, Qt::Key_Return);
    // With a site typed, Return must not close the dialog, which would lose the text, nor block
    // the site by itself. With the field empty the same key closes it.
    QVERIFY(dialogo.isVisible());
    QVERIFY(tarro.blockedCookies().isEmpty());
    dominio->clear();
    QTest::keyClick(dominio, Qt::Key_Return);
    QVERIFY(!dialogo.isVisible());
}

void TestNavegador::aFileIsThereWholeOrNotAtAll_data()
{
    QTest::addColumn<QByteArray>("ruta");
    QTest::addColumn<bool>("entero");
    QTest::newRow("as it should be") << QByteArray("/fichero.bin") << true;
    // The server answers this with a 302 to /fichero.bin. The text that comes with the redirection
    // must not end up in the file, which is compared whole.
    QTest::newRow("somewhere else") << QByteArray("/otra.bin") << true;
    QTest::newRow("a link that breaks") << QByteArray("/cortada.bin") << false;
}

void TestNavegador::aFileIsThereWholeOrNotAtAll()
{
    QFETCH(const QByteArray, ruta);
    QFETCH(const bool, entero);
    SitioDePrueba sitio;
    ZCDownloadManagerDlg descargas(nullptr);
    // The list is read from disk, so finished rows of other tests go first; the counts below rely
    // on it.
    descargas.cleanup();
    descargas.download(sitio.Url(ruta.constData()));
    QCOMPARE(descargas.GetItems().size(), 1);
    const ZCDownloadItemWidget* item = descargas.GetItems().first();
    // The widget belongs to the list in descargas. The pointer is good while its row is there, and
    // is not used after the cleanup below.
    QTRY_VERIFY_WITH_TIMEOUT(!item->downloading(), 60000);
    QCOMPARE(item->downloadedSuccessfully(), entero);
    QCOMPARE(QFile::exists(item->GetFichero()), entero);
    if (entero) {
        QFile fichero(item->GetFichero());
        QVERIFY(fichero.open(QIODevice::ReadOnly));
        QCOMPARE(fichero.readAll(), QByteArray(300000, 'z'));
        // While it arrives, a file is called name.part, and it gets its real name only when it is
        // complete. So neither name may be left over: the one is there and the other is not.
        QVERIFY(!QFile::exists(item->GetFichero() + QLatin1String(".part")));
    } else {
        QVERIFY2(item->GetInfo().startsWith(QLatin1String("Network Error")), qPrintable(item->GetInfo()));
        const QString parte = item->GetFichero() + QLatin1String(".part");
        // What did arrive stays on disk as long as the failed row is listed.
        QVERIFY(QFile::exists(parte));
        descargas.cleanup();
        QTRY_VERIFY_WITH_TIMEOUT(!QFile::exists(parte), 60000); // with its row
    }
}

void TestNavegador::aFileHasTheNameThatItsServerGives_data()
{
    QTest::addColumn<QByteArray>("disposicion");
    QTest::addColumn<QString>("nombre");
    // The semicolon is inside the quotes, so it does not end the name.
    QTest::newRow("an invoice") << QByteArray("attachment; filename=\"factura; 2027-0001.pdf\"")
                                << "factura; 2027-0001.pdf";
    // Without quotes the name goes on over spaces up to the next semicolon, and the parameter is
    // found whatever its capitals.
    QTest::newRow("bare") << QByteArray("attachment;FileName=mis movimientos.csv; size=9") << "mis movimientos.csv";
    // When both forms come, filename* wins. Its bytes are UTF-8 after decoding: %C3%B3 is ó and
    // %20 is a space.
    QTest::newRow("encoded") << QByteArray("attachment; filename=\"N_mina.pdf\"; filename*=UTF-8''N%C3%B3mina%201.pdf")
                             << "Nómina 1.pdf";
    // The byte f3 alone is not valid UTF-8, so it is read as Latin-1, where it is ó. The
    // backslashes before the inner quotes go away.
    QTest::newRow("old letters") << QByteArray("inline; filename=\"N\xf3mina \\\"2\\\".pdf\"") << "Nómina \"2\".pdf";
    QTest::newRow("no type") << QByteArray("attachment; filename=LEEME") << "LEEME";
    // The 304 characters are cut to 120, 116 letters and ".pdf", so that the extension survives.
    QTest::newRow("too long") << "attachment; filename=" + QByteArray(300, 'a') + ".pdf" << QString(116, 'a') + ".pdf";
    // This decodes to "../../", a line break and "..bashrc". The folders, the control character
    // and the leading dots all go, so the file neither leaves the folder nor is hidden.
    QTest::newRow("out of the folder") << QByteArray("attachment; filename*=UTF-8''..%2F..%2f%0A.%2Ebashrc")
                                       << "bashrc";
    QTest::newRow("out of it elsewhere") << QByteArray("attachment; filename=\"C:\\..\\.perfil.ini\"") << "perfil.ini";
    // Nothing usable is left of "../..", so the name comes from the path of the address,
    // /descargar, without its query. The dot at the end stays, though there is no extension.
    QTest::newRow("no name") << QByteArray("attachment; filename=\"../..\"") << "descargar.";
}

void TestNavegador::aFileHasTheNameThatItsServerGives()
{
    QFETCH(const QByteArray, disposicion);
    QFETCH(const QString, nombre);
    SitioDePrueba sitio;
    sitio.disposicion = disposicion;
    ZCDownloadManagerDlg descargas(nullptr);
    descargas.cleanup();
    descargas.download(sitio.Url("/descargar?factura=1"));
    const ZCDownloadItemWidget* item = descargas.GetItems().first();
    QTRY_VERIFY_WITH_TIMEOUT(item->downloadedSuccessfully(), 60000);
    // The whole path is compared, so a name that climbs out of the folder fails as well. Each row
    // needs a name of its own: the files stay between rows, and a second download of the same name
    // gets another one.
    QCOMPARE(item->GetFichero(), m_carpeta.filePath(QStringLiteral("descargas/") + nombre));
}

/// No file of this program may grow beyond a limit, which is what a full disk looks like.
void TestNavegador::aFullDiskIsTold()
{
    SitioDePrueba sitio;
    ZCDownloadManagerDlg descargas(nullptr);
    descargas.cleanup();
    rlimit antes{};
    getrlimit(RLIMIT_FSIZE, &antes);
    // By default this signal ends the program when a write passes the limit. Ignored, it lets the
    // write fail with an error, as on a full disk. It has to be ignored before the limit is set.
    const auto senal = signal(SIGXFSZ, SIG_IGN);
    // Only the soft limit goes down, to 100000 of the 300000 bytes that the server sends. The hard
    // one stays, because a program without privileges could not raise it again.
    const rlimit lleno{100000, antes.rlim_max};
    setrlimit(RLIMIT_FSIZE, &lleno);
    descargas.download(sitio.Url("/fichero.bin"));
    const ZCDownloadItemWidget* item = descargas.GetItems().first();
    // A QTRY macro would leave the function on failure, with the limit still in force for all
    // later tests. The result is kept instead and checked once everything has been put back.
    const bool terminada = QTest::qWaitFor([item] { return !item->downloading(); }, 60000);
    setrlimit(RLIMIT_FSIZE, &antes);
    signal(SIGXFSZ, senal);
    QVERIFY(terminada);
    QVERIFY(!item->downloadedSuccessfully());
    QVERIFY(!item->GetInfo().isEmpty());
    QVERIFY(!QFile::exists(item->GetFichero()));
}

void TestNavegador::whatIsDamagedIsLeftOut_data()
{
    QTest::addColumn<bool>("cookies"); // else the settings
    QTest::addColumn<QByteArray>("contenido");
    // The length is given because the first byte is zero; without it the array would be empty.
    QTest::newRow("cookies: no settings at all") << true << QByteArray("\0\1\2[[[=\n\xff\xfe", 10);
    QTest::newRow("cookies: another type")
        << true << QByteArray("[General]\ncookies=7\n[Exceptions]\nblock=@Point(1 2)\n");
    QTest::newRow("cookies: a stream that breaks off")
        << true
        << QByteArray("[General]\ncookies=@Variant(\\0\\0\\0\\x7f\\0\\0\\0\\x16QList<QNetworkCookie>\\0\\0\\0)\n");
    // Values of the wrong type, a word where yes or no is expected, and a negative size.
    QTest::newRow("settings: other types")
        << false
        << QByteArray("[general]\nhome=@Size(3 4)\n[websettings]\nstandardFont=7\nfixedFont=@Rect(0 0 1 1)\n"
                      "enableJavascript=quizas\n[cookies]\nacceptCookies=@ByteArray(x)\nkeepCookiesUntil=99\n"
                      "[downloadmanager]\nsize=-3\nremoveDownloadsPolicy=@Point(1 2)\n");
}

/// What follows can be used.
void TestNavegador::whatIsDamagedIsLeftOut()
{
    QFETCH(const bool, cookies);
    QFETCH(const QByteArray, contenido);
    const QString ruta = cookies ? QStandardPaths::writableLocation(QStandardPaths::AppDataLocation) + "/cookies.ini"
                                 : AjustesWeb().fileName();
    QVERIFY(QDir().mkpath(QFileInfo(ruta).path()));
    QFile fichero(ruta);
    // ReadWrite creates the file if it is missing, and then antes is empty.
    QVERIFY(fichero.open(QIODevice::ReadWrite));
    const QByteArray antes = fichero.readAll();
    fichero.resize(0);
    // Reading has left the position at the old end. Without going back, the new content would come
    // after a gap of zeros.
    fichero.seek(0);
    QCOMPARE(fichero.write(contenido), qint64(contenido.size()));
    // The objects below open the file by themselves, so the content has to be on disk by now.
    fichero.close();
    {
        // All that reads the damaged file lives in this block. It must be gone before the old
        // content is put back, or what it saves on closing could overwrite that.
        const QUrl sitio(QStringLiteral("http://tienda.example/"));
        ZCNetworkCookieJar tarro;
        QVERIFY(tarro.cookiesForUrl(sitio).isEmpty());
        QVERIFY(tarro.setCookiesFromUrl({Galleta("sesion", 30)}, sitio));
        ZCWebViewMotor::LoadGlobalSettings();
        ZCWebConfigDlg ajustes(sitio, nullptr);
        ajustes.show();
        QVERIFY(QTest::qWaitForWindowExposed(&ajustes, 60000));
        // Accepting takes the values that the dialog made of the damaged settings, and must still
        // close it.
        ajustes.accept();
        QVERIFY(!ajustes.isVisible());
        ZCDownloadManagerDlg descargas(nullptr);
        descargas.show();
        // In the rows about settings the cookie file is not put back, so the cookie from above
        // would be found by the next jar, which has to start empty.
        tarro.clear();
    }
    QVERIFY(fichero.open(QIODevice::WriteOnly | QIODevice::Truncate));
    fichero.write(antes);
}

void TestNavegador::closedInTheMiddle()
{
    SitioDePrueba sitio;
    QString fichero;
    {
        ZCDownloadManagerDlg descargas(nullptr);
        descargas.cleanup();
        descargas.download(sitio.Url("/lenta.zip"));
        const ZCDownloadItemWidget* item = descargas.GetItems().first();
        fichero = item->GetFichero();
        const QString parte = fichero + QLatin1String(".part");
        // The server sends 200000 of 600000 bytes and then nothing more, so the download stands
        // still at a known size and is surely unfinished.
        QTRY_COMPARE_WITH_TIMEOUT(QFileInfo(parte).size(), qint64(200000), 60000);
        descargas.cleanup(); // what is on its way stays
        QVERIFY(item->downloading());
        QPushButton* abortar = nullptr;
        QPushButton* reintentar = nullptr;
        // The buttons are known by their captions, so whoever changes one there has to change it
        // here too, or the pointer stays null.
        for (QPushButton* boton : item->findChildren<QPushButton*>()) {
            if (boton->text() == QLatin1String("Abortar"))
                abortar = boton;
            else if (boton->text() == QLatin1String("Reintentar"))
                reintentar = boton;
        }
        abortar->click();
        QVERIFY(!item->downloading() && !item->downloadedSuccessfully());
        reintentar->click(); // from the beginning
        QVERIFY(item->downloading());
        // Again 200000 and not 400000: the second try does not append to what the first one left,
        // and it keeps the same file name.
        QTRY_COMPARE_WITH_TIMEOUT(QFileInfo(parte).size(), qint64(200000), 60000);
        QCOMPARE(item->GetFichero(), fichero);
    }
    // The manager was destroyed with the download on its way. Neither the file nor its part may
    // remain, but the row does, and the next manager shows it as stopped rather than running.
    QVERIFY(!QFile::exists(fichero));
    QVERIFY(!QFile::exists(fichero + QLatin1String(".part")));
    const ZCDownloadManagerDlg descargas(nullptr);
    QCOMPARE(descargas.GetItems().size(), 1);
    QCOMPARE(descargas.GetItems().first()->GetEstado(), ZCDownloadItemWidget::Parada);
}

void TestNavegador::theListOfDownloadsStays()
{
    SitioDePrueba sitio;
    QString fichero;
    {
        ZCDownloadManagerDlg descargas(nullptr);
        descargas.cleanup();
        QUrl url = sitio.Url("/informe.pdf");
        // The server does not ask for this password. It is there to see, further down, that the
        // stored list does not hold it.
        url.setUserInfo(QStringLiteral("ana:secreta"));
        descargas.download(url);
        QTRY_VERIFY_WITH_TIMEOUT(descargas.GetItems().first()->downloadedSuccessfully(), 60000);
        fichero = descargas.GetItems().first()->GetFichero();
        descargas.download(sitio.Url("/informe.pdf"));
        QTRY_VERIFY_WITH_TIMEOUT(descargas.GetItems().last()->downloadedSuccessfully(), 60000);
        // The first file is still there, so the second one has to get another name instead of
        // replacing it.
        QVERIFY(descargas.GetItems().last()->GetFichero() != fichero);
    }
    ZCDownloadManagerDlg descargas(nullptr);
    QCOMPARE(descargas.GetItems().size(), 2);
    QCOMPARE(descargas.GetItems().first()->GetFichero(), fichero);
    QVERIFY(descargas.GetItems().first()->GetUrl().password().isEmpty());
    // Reading a stored list is no reason to show the window; a new download is.
    QVERIFY(!descargas.isVisible());
    descargas.download(sitio.Url("/informe.pdf"));
    QVERIFY(descargas.isVisible()); // or nobody would know where the file is
}

void TestNavegador::aDeclinedPasswordIsNotAskedForAgain()
{
    SitioDePrueba sitio;
    ZCWebNetworkAccessManager red;
    int preguntas = 0;
    QTimer niega;
    // The dialog for the password is modal and runs its own event loop, so the test cannot answer
    // it in its turn. The timer goes on firing in there, looks every 20 ms for such a dialog,
    // counts it and declines.
    connect(&niega, &QTimer::timeout, this, [&] {
        if (auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget())) {
            ++preguntas;
            dialogo->reject();
        }
    });
    niega.start(20);
    QList<QNetworkReply*> respuestas;
    // All six are on their way together, so several refusals by the server can be waiting when the
    // one question is declined. They must fail with it instead of asking in turn.
    for (int i = 0; i < 6; ++i)
        respuestas.append(red.get(QNetworkRequest(sitio.Url("/privada"))));
    for (QNetworkReply* respuesta : qAsConst(respuestas)) {
        QTRY_VERIFY_WITH_TIMEOUT(respuesta->isFinished(), 60000);
        QCOMPARE(respuesta->error(), QNetworkReply::AuthenticationRequiredError);
    }
    QCOMPARE(preguntas, 1);
    // The refusal is remembered until this call, after which the same address asks again and the
    // count goes from 1 to 2.
    red.OlvidaRespuestas();
    const QNetworkReply* otra = red.get(QNetworkRequest(sitio.Url("/privada")));
    QTRY_VERIFY_WITH_TIMEOUT(otra->isFinished(), 60000);
    QCOMPARE(preguntas, 2);
}

/// Not a longer one of the list, and it is loaded once.
void TestNavegador::aTypedAddressIsThatOne()
{
    SitioDePrueba sitio;
    ZCWebViewMotor vista(true, false, nullptr);
    vista.resize(600, 400);
    vista.show();
    auto* direccion = vista.findChild<QComboBox*>();
    // The list holds an address that begins with the one typed: /destino/la could be completed to
    // /destino/largo, and Return must not accept that.
    direccion->addItem(sitio.Url("/destino/largo").toString());
    QSignalSpy cargas(&vista, &ZCWebView::loadStarted), fines(&vista, &ZCWebView::loadFinished);
    direccion->lineEdit()->selectAll();
    QTest::keyClicks(direccion->lineEdit(), sitio.Url("/destino/la").toString());
    QTest::keyClick(direccion->lineEdit(), Qt::Key_Return);
    QTRY_VERIFY_WITH_TIMEOUT(!fines.isEmpty(), 60000);
    // A second load, set off by the same key, would start shortly after the first. This gives it
    // time to be counted.
    QTest::qWait(50);
    QCOMPARE(cargas.size(), 1);
    QCOMPARE(vista.GetWebView()->url(), sitio.Url("/destino/la"));
}

/// People page through records that name one each.
void TestNavegador::aLocalPdfWaitsForAClick()
{
    QDesktopServices::setUrlHandler("file", this, "Abre");
    // The guard also acts when a check fails and leaves the function, so later tests do not find
    // this handler in place.
    const auto fin = qScopeGuard([] { QDesktopServices::unsetUrlHandler("file"); });
    ZCWebViewMotor vista(false, false, nullptr);
    vista.resize(600, 400);
    vista.show();
    // The name has letters that need escaping in HTML and encoding in an address. The link must
    // show it unchanged and lead to exactly this file.
    const QUrl url = QUrl::fromLocalFile("/tmp/Café & <té>.pdf");
    QSignalSpy fines(&vista, &ZCWebView::loadFinished);
    vista.MuestraOEnlaza(url);
    QTRY_VERIFY_WITH_TIMEOUT(!fines.isEmpty(), 60000);
    QCOMPARE(m_abierta, QUrl());
    const QWebElement enlace = vista.GetWebView()->page()->mainFrame()->findFirstElement("a");
    QCOMPARE(enlace.toPlainText(), url.fileName());
    QTest::mouseClick(vista.GetWebView(), Qt::LeftButton, {}, enlace.geometry().center());
    QTRY_COMPARE_WITH_TIMEOUT(m_abierta, url, 60000);
    // Who wants to hear of all links decides.
    m_abierta.clear();
    // With this policy the same click only emits linkClicked, and Abre must not be called.
    vista.setLinkDelegationPolicy(ZCWebView::DelegateAllLinks);
    QSignalSpy enlaces(&vista, &ZCWebView::linkClicked);
    QTest::mouseClick(vista.GetWebView(), Qt::LeftButton, {}, enlace.geometry().center());
    QTRY_COMPARE_WITH_TIMEOUT(enlaces.size(), 1, 60000);
    QCOMPARE(enlaces.first().first().toUrl(), url);
    QCOMPARE(m_abierta, QUrl());
}

void TestNavegador::aPageWithALinkAndProtectedPictures()
{
    SitioDePrueba sitio;
    int preguntas = 0;
    QTimer niega;
    connect(&niega, &QTimer::timeout, this, [&] {
        if (auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget())) {
            ++preguntas;
            dialogo->reject();
        }
    });
    niega.start(20);
    ZCWebViewMotor vista(true, false, nullptr);
    vista.resize(600, 400);
    vista.show();
    QSignalSpy cargas(&vista, &ZCWebView::loadFinished);
    for (int vez = 1; vez <= 2; ++vez) { // each load asks, and once
        vista.load(sitio.Url("/pagina"));
        QTRY_COMPARE_WITH_TIMEOUT(cargas.size(), vez, 60000);
        // The twelve pictures are all refused with a 401, yet there is one question for each load:
        // 1 after the first and 2 after the second, as a new load forgets the old refusal.
        QCOMPARE(preguntas, vez);
    }
    // The point lies within the link, which asks for a new window with target='_blank'. The page
    // has to open in this view all the same.
    QTest::mouseClick(vista.findChild<QWebView*>(), Qt::LeftButton, {}, {40, 40});
    QTRY_COMPARE_WITH_TIMEOUT(vista.title(), QStringLiteral("Llegada"), 60000);

    // The answer is a 404 whose type would otherwise mean a download. It has to become an error
    // page, and the tags in the server's text must appear there escaped.
    vista.load(sitio.Url("/falta.zip"));
    QTRY_VERIFY2(vista.title().startsWith(QLatin1String("Error al cargar")), qPrintable(vista.title()));
    QVERIFY(vista.sourceCode().contains(QLatin1String("404 &lt;b&gt;No")));
    // The manager is shared by all views, so its list may hold rows of other tests. Only the last
    // one is looked at.
    QVERIFY(ZCWebViewMotor::GetDownloadManager()->GetItems().isEmpty() ||
            !ZCWebViewMotor::GetDownloadManager()->GetItems().last()->GetUrl().path().contains(QLatin1String("falta")));
}

/// Nor does a frame that fails take its place.
void TestNavegador::aPageStaysWhileItsFilesAreFetched()
{
    SitioDePrueba sitio;
    ZCWebViewMotor vista(true, false, nullptr);
    vista.resize(600, 400);
    vista.show();
    QSignalSpy cargas(&vista, &ZCWebView::loadFinished);
    vista.load(sitio.Url("/bajadas"));
    QTRY_VERIFY_WITH_TIMEOUT(!cargas.isEmpty(), 60000);
    const auto* pagina = vista.findChild<QWebView*>();
    QTRY_COMPARE(pagina->page()->mainFrame()->childFrames().size(), 1);
    // The 404 of the iframe shows up inside the frame, while the title is still that of the page
    // around it.
    QTRY_VERIFY(pagina->page()->mainFrame()->childFrames().first()->toPlainText().contains(QLatin1String("404")));
    QCOMPARE(vista.title(), QStringLiteral("Bajadas"));

    const ZCDownloadManagerDlg* descargas = ZCWebViewMotor::GetDownloadManager();
    // The shared list need not be empty, so the new row is counted from here.
    const int antes = descargas->GetItems().size();
    // Cleared so that the wait below is for the end that the click brings, and not for the first
    // load.
    cargas.clear();
    QTest::mouseClick(vista.findChild<QWebView*>(), Qt::LeftButton, {}, {40, 40});
    QTRY_COMPARE_WITH_TIMEOUT(descargas->GetItems().size(), antes + 1, 60000);
    QTRY_VERIFY_WITH_TIMEOUT(descargas->GetItems().last()->downloadedSuccessfully(), 60000);
    QTRY_VERIFY(!cargas.isEmpty());
    QCOMPARE(vista.title(), QStringLiteral("Bajadas"));
    QVERIFY(vista.sourceCode().contains(QLatin1String("Baja</a>")));
    // After the link has turned into a download the page must still count as loaded, which shows
    // in the action for printing being enabled.
    const QList<QAction*> acciones = vista.findChildren<QAction*>();
    QVERIFY(std::any_of(acciones.begin(), acciones.end(), [](const QAction* accion) {
        return accion->text().startsWith(QLatin1String("Imprimir")) && accion->isEnabled();
    }));
}

void TestNavegador::anUnknownCertificateIsAskedAboutOnceForAPage()
{
    SitioDePrueba sitio(m_carpeta.path());
    int preguntas = 0;
    // The timer sees this variable by reference, so each round of the loop decides which button it
    // presses.
    QMessageBox::StandardButton respuesta = QMessageBox::Yes;
    QTimer contesta;
    connect(&contesta, &QTimer::timeout, this, [&] {
        if (auto* caja = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            ++preguntas;
            caja->button(respuesta)->click();
        }
    });
    contesta.start(20);
    ZCWebViewMotor vista(false, false, nullptr);
    QSignalSpy cargas(&vista, &ZCWebView::loadFinished);
    for (int vez = 1; vez <= 3; ++vez) {
        respuesta = vez < 3 ? QMessageBox::Yes : QMessageBox::No;
        // The page and its twelve pictures make thirteen requests that meet the same certificate,
        // but only one question may come. In the third round the answer is no and the load must
        // fail; had the earlier yes been kept, there would be no third question.
        vista.load(sitio.Url("/galeria"));
        QTRY_COMPARE_WITH_TIMEOUT(cargas.size(), vez, 20000);
        QCOMPARE(preguntas, vez);
        QCOMPARE(cargas.last().first().toBool(), vez < 3); // a "yes" of before does not count
    }
}

void TestNavegador::whatIsTyped_data()
{
    QTest::addColumn<QString>("texto");
    QTest::addColumn<QString>("url");
    QTest::newRow("a host") << "www.example.com/a"
                            << "http://www.example.com/a";
    // Read strictly, "servidor" would be the scheme of this address. What follows the colon is a
    // port, so http is put in front.
    QTest::newRow("with a port") << "servidor:8080"
                                 << "http://servidor:8080";
    QTest::newRow("a number with a port") << "192.168.1.5:8080/x"
                                          << "http://192.168.1.5:8080/x";
    QTest::newRow("whole") << "https://a.example:44/b?c"
                           << "https://a.example:44/b?c";
    QTest::newRow("a file") << "file:///tmp/a.html"
                            << "file:///tmp/a.html";
    // This has the same form as a host with a port, but has to stay as it is.
    QTest::newRow("the empty page") << "about:blank"
                                    << "about:blank";
}

void TestNavegador::whatIsTyped()
{
    QFETCH(const QString, texto);
    QTEST(ZCWebView::GeneraUrlOk(texto).toString(), "url");
}

void TestNavegador::sizes()
{
    // The unit changes at 1024 and not at 1000. 5 << 30 bytes are 5 times 1024 MB, and they are
    // still told in MB; the qint64 is needed because the number does not fit in 32 bits.
    QCOMPARE(ZCDownloadItemWidget::dataString(1023), QStringLiteral("1023 bytes"));
    QCOMPARE(ZCDownloadItemWidget::dataString(1024), QStringLiteral("1 kB"));
    QCOMPARE(ZCDownloadItemWidget::dataString(qint64(5) << 30), QStringLiteral("5120 MB"));
}

/// The engine crashes over what is left of a page whose window has gone, as soon as the next one makes it collect its
/// garbage. As in script windows, some get another page than their own.
void TestNavegador::pagesWithInspectorComeAndGo()
{
    QWidget ventana;
    ventana.resize(1000, 700);
    ventana.show();
    // With a fixed seed each run makes the same choices, so a crash can be repeated, apart from
    // timing.
    QRandomGenerator azar(1);
    constexpr int paginas = 80, msMirada = 120;
    for (int i = 0; i < paginas; ++i) {
        // bounded(3) gives 0, 1 or 2, so the second argument is true about two times in three. The
        // view dies at the end of each round, while the window that is its parent stays.
        ZCWebViewMotor vista(false, azar.bounded(3) > 0, &ventana);
        vista.resize(ventana.size());
        if (azar.bounded(2))
            vista.SetPagina(new QWebPage(&vista));
        vista.show();
        vista.GetWebView()->setHtml(QStringLiteral("<p>%1</p>").arg(i));
        // The wait is between 0 and 119 ms, so that views go at different stages of loading; 80 of
        // them wait less than ten seconds in all. Nothing is compared: the test passes by getting
        // to the end.
        QTest::qWait(azar.bounded(msMirada)); // at any moment of its work
    }
}

QTEST_MAIN(TestNavegador)
#include "tst_navegador.moc"
