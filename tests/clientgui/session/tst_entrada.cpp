/*
 * Signs in at a server started for each test, by the login dialog and by address, and changes
 * passwords there, with typed keys and clicked buttons. A modal dialog holds up whoever opens it,
 * so a test first arranges with EnElProximo what is to be done in the next one, and then makes the
 * call that shows it. Refusals and broken links are ordered from the server beforehand with
 * "--fail" options. The servers share one folder, and cleanup ends each before the next starts, so
 * a test that changes the password has to put it back.
 */
#include "clientgui/session/ZCDlgServerConnectRun.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/shell/ZCApplicationMap.h"
#include "devgui/shell/ZCCambiarPasswordDlg.h"
#include "devgui/shell/ZCDlgAcercaDe.h"
#include "devgui/shell/ZCMailDlg.h"
#include "devgui/widgets/ZCUserPasswordDlg.h"
#include "examples/ribera/ServidorLocal.h"
#include "tests/core/values/Plazos.h"
#include "tests/core/values/Senala.h"

#include <QApplication>
#include <QComboBox>
#include <QLabel>
#include <QLineEdit>
#include <QMessageBox>
#include <QProcess>
#include <QProgressBar>
#include <QPushButton>
#include <QSettings>
#include <QTableView>
#include <QTemporaryDir>
#include <QTextDocumentFragment>
#include <QTimer>
#include <QtTest>

/// Signing in at a real server, as people do it.
class TestEntrada : public QObject
{
    Q_OBJECT
public slots:
    // Only lineGoes reads what is collected here, and it clears the list first.
    void mensaje(const QString& texto, int) { m_mensajes << texto; }

private slots:
    void initTestCase();
    void cleanup();
    void wrongPasswordThenRight();
    void refusalsAreSaidAndKeepWhatWasTyped();
    void unknownCertificate();
    void whoGivesUpIsNotSignedIn();
    void addressSignsIn();
    void addressAsksForWhatItLeavesOut();
    void addressesThatLeadNowhere_data();
    void addressesThatLeadNowhere();
    void passwordChange();
    void lineGoes_data();
    void lineGoes();

private:
    /// What he reads.
    QString CambiaPassword(const QString& enganche, const QString& actual, const QString& nueva,
                           const QString& regla = {}) const;
    // Must come first in a test, because Direccion and the tests take address and credentials from
    // m_servidor. The subfolder is the same each time, so what one server has stored is there for
    // the next.
    void Arranca(const QStringList& opciones = {})
    {
        m_servidor = std::make_unique<ServidorLocal>(m_carpeta.path() + "/s", "0", opciones);
    }
    // The password is taken literally, so a percent sign in it is not read as the start of an
    // escape. The tests pass "*" for a part that the user is to be asked for.
    QUrl Direccion(const QString& usuario, const QString& password) const
    {
        QUrl url(m_servidor->GetAcceso().url);
        url.setUserName(usuario);
        url.setPassword(password, QUrl::DecodedMode);
        return url;
    }

    // Declared before the server, so it is destroyed after it and the folder is still there while
    // the server ends.
    QTemporaryDir m_carpeta;
    std::unique_ptr<ZCApplicationMap> m_aplicacion;
    std::unique_ptr<ServidorLocal> m_servidor;
    QStringList m_mensajes;
};

namespace {

/// The login with its fields in hand.
struct Login : ZCDlgServerConnectRun
{
    using ZCDlgServerConnectRun::ZCDlgServerConnectRun;
    QComboBox* Servidor() const { return m_pComboServidor; }
    QLineEdit* Usuario() const { return m_pEditUsuario; }
    QLineEdit* Password() const { return m_pEditPassword; }
    // The label itself, because tests measure it and emit its link signal as a click would.
    QLabel* Enlace() const { return m_pLabelMensaje; }
    QString Mensaje() const { return m_pLabelMensaje->text(); }
    // Selecting first makes the new text replace what an earlier attempt left. The keys are
    // handled before this returns, so callers can look at the result and the message at once.
    void Prueba(const QString& password)
    {
        Password()->selectAll();
        QTest::keyClicks(Password(), password);
        QTest::keyClick(Password(), Qt::Key_Return);
    }
};

/// Acts on the next modal dialog of a class while something else shows it.
template<typename Dialogo, typename F>
void EnElProximo(F f)
{
    // The timer fires inside the event loop of the dialog that is being shown, which is how f gets
    // to run while the caller is still held up. It looks every 20 ms and stays armed until a
    // dialog of the class appears, so whatever f holds by reference must live that long.
    auto* espera = new QTimer(qApp);
    QObject::connect(espera, &QTimer::timeout, qApp, [espera, f] {
        // A modal dialog of another class is left alone and the wait goes on, so two waits for
        // different classes can be armed together.
        if (auto* dialogo = qobject_cast<Dialogo*>(QApplication::activeModalWidget())) {
            // The timer is put out of action before f runs, since f may open a further dialog,
            // whose event loop would otherwise let it fire again.
            espera->deleteLater();
            espera->stop();
            f(dialogo);
        }
    });
    espera->start(20);
}

/// What the dialog says of the attempt before.
QString Motivo(const ZCUserPasswordDlg& dialogo)
{
    // The reason is recognised as the first label that wraps its words. Without one the answer is
    // empty, which the tests take to mean that no attempt went before.
    for (const QLabel* texto : dialogo.findChildren<QLabel*>())
        if (texto->wordWrap())
            return texto->text();
    return {};
}

} // namespace

void TestEntrada::initTestCase()
{
    m_aplicacion = std::make_unique<ZCApplicationMap>(QStringLiteral("zPrueba"));
    m_aplicacion->LoadSettings();
    // The slot is named by text and looked up at run time, so its name and parameters must agree
    // with this string.
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores | ZCGestorMensajes::Salida2, this,
                                       SLOT(mensaje(QString, int)));
}

// Qt Test calls this after each test function and each data row, failed ones too, so no server
// still holds the shared folder when the next one starts.
void TestEntrada::cleanup() { m_servidor.reset(); }

void TestEntrada::wrongPasswordThenRight()
{
    Arranca();
    const Acceso acceso = m_servidor->GetAcceso();
    Login login(QString(), QString(), nullptr);
    login.show();
    QVERIFY(QTest::qWaitForWindowActive(&login));
    QTest::keyClicks(login.Servidor(), acceso.url.mid(7)); // without protocol
    // The blanks around the name must be gone from what GetUser returns.
    QTest::keyClicks(login.Usuario(), ' ' + acceso.usuario + ' ');
    login.Prueba(QStringLiteral("otra"));
    QVERIFY(login.isVisible());
    QCOMPARE(login.Mensaje(), QStringLiteral(" Error: Usuario/contraseña incorrectos"));
    // The four letters of "otra" stay selected, so the next typing replaces them.
    QCOMPARE(login.Password()->selectedText().size(), 4);
    login.Prueba(acceso.password);
    QCOMPARE(login.result(), int(QDialog::Accepted));
    QCOMPARE(login.GetServer(), acceso.url);
    QCOMPARE(login.GetUser(), acceso.usuario);
    // The server itself is asked whether the session holds, not just the dialog.
    QCOMPARE(RemotoAdminCheckEstadoUser(acceso.url, login.m_szSesion), ErrorZatp::OK);
    // The next login offers this server.
    QVERIFY(GetGestorEnganchesClient()->SaveFile());
    QCOMPARE(Login(QString(), QString(), nullptr).servers(), QStringList{acceso.url});
}

void TestEntrada::refusalsAreSaidAndKeepWhatWasTyped()
{
    // The number is the error the server is told to answer with, and the text is what the user
    // must then read, with %1 for the address of the server.
    const QList<QPair<int, QString>> casos = {
        {8, "Ya está conectado al servidor %1"},
        {42, "Esta versión está anticuada. Actualiza a la nueva versión"},
        {43, "Estás usando una versión diferente de la del servidor"},
        {46, "La cuenta está bloqueada. Espere unos minutos o hable con el administrador."},
        {5, "Usuario/contraseña incorrectos"},
        {11, "El servidor solo admite conexiones cifradas. Ponga zatps:// al principio de su dirección."},
        {25, "El servidor no puede guardar: quizá su disco está lleno, o su base de datos no contesta. Avise al "
             "administrador."},
    };
    QStringList opciones;
    for (const auto& caso : casos)
        opciones << "--fail" << QStringLiteral("R00=%1*1").arg(caso.first);
    // Each entry serves one request, so the attempts meet them in the order of the list: seven
    // refusals, then a link that breaks, and the ninth attempt gets in.
    Arranca(opciones + QStringList{"--fail", "R00=durante*1"});
    const Acceso acceso = m_servidor->GetAcceso();
    Login login(acceso.url, acceso.usuario, nullptr);
    login.show();
    for (const auto& caso : casos) {
        login.Prueba(acceso.password);
        // The address is put in only where there is a place for it, because arg() on a text
        // without a marker prints a warning.
        const QString texto = caso.second.contains("%1") ? caso.second.arg(acceso.url) : caso.second;
        QCOMPARE(login.Mensaje(), QStringLiteral(" Error: %1").arg(texto));
        const QLabel* frase = login.Enlace();
        // The layout settles in the event loop after the text has changed, hence the repeated try.
        QTRY_VERIFY(frase->rect().contains(QRect(QPoint(), frase->minimumSizeHint())) &&
                    frase->height() >= frase->heightForWidth(frase->width())); // all of it can be read
        QCOMPARE(login.Password()->text(), acceso.password);
        // After a refusal both fields must still accept corrections.
        QVERIFY(login.Usuario()->isEnabled() && login.Servidor()->isEnabled());
    }
    login.Prueba(acceso.password); // the link breaks during the answer
    QCOMPARE(login.Mensaje(), QStringLiteral(" Error: Conexión con servidor"));
    login.Prueba(acceso.password);
    QCOMPARE(login.result(), int(QDialog::Accepted));
}

/// Nobody vouches for it: the user decides, and need not decide twice.
void TestEntrada::unknownCertificate()
{
    const QString certificado = m_carpeta.filePath("certificado.pem"), clave = m_carpeta.filePath("clave.pem");
    // Makes a self-signed certificate with a new key, over the former files if there are any. Its
    // name holds markup on purpose, and the backslash keeps openssl from taking the slash as the
    // start of another field.
    const auto nuevo = [&] {
        return QProcess::execute("openssl", {"req", "-x509", "-newkey", "rsa:2048", "-nodes", "-days", "2", "-subj",
                                             "/CN=<b>otro<\\/b>", "-keyout", clave, "-out", certificado});
    };
    QCOMPARE(nuevo(), 0);
    // The server reads the first certificate as it starts. The one made later reaches it only by
    // the signal further down.
    Arranca({"--certificate", certificado, "--key", clave});
    const Acceso acceso = m_servidor->GetAcceso();
    const QString url = QString(acceso.url).replace("zatp:", "zatps:");
    Login login(url, acceso.usuario, nullptr);
    login.show();
    login.Prueba(acceso.password);
    for (const char* texto : {"Encontrados errores TLS/SSL", "update-ca-certificates"})
        QVERIFY2(login.Mensaje().contains(texto), qPrintable(login.Mensaje()));
    // Who signs in by an address reads it there.
    QUrl pide = Direccion("*", "*");
    pide.setScheme("zatps");
    QStringList motivos;
    // The first dialog is accepted as it stands, and the wait for the second is armed before that.
    // The second carries the reason and is rejected, which ends the call with false. It is a
    // std::function because it has to hand itself on.
    std::function<void(ZCUserPasswordDlg*)> insiste = [&](ZCUserPasswordDlg* dialogo) {
        motivos << Motivo(*dialogo);
        if (motivos.size() == 2)
            return dialogo->reject();
        EnElProximo<ZCUserPasswordDlg>(insiste);
        dialogo->accept();
    };
    EnElProximo<ZCUserPasswordDlg>(insiste);
    QString servidor, usuario, enganche, texto1, texto2;
    unsigned int numero = 0;
    QVERIFY(!m_aplicacion->ConectaZrlRun(pide, servidor, usuario, enganche, numero, texto1, texto2));
    QCOMPARE(motivos.size(), 2);
    QVERIFY2(motivos.last().contains("update-ca-certificates"), qPrintable(motivos.last()));

    QString pregunta;
    // Clicks the given button in the question that the link brings up. The question is answered
    // while the signal is being emitted, so pregunta is filled when this returns.
    const auto contesta = [&](QMessageBox::StandardButton boton) {
        EnElProximo<QMessageBox>([&pregunta, boton](QMessageBox* caja) {
            pregunta = caja->text();
            caja->button(boton)->click();
        });
        emit login.Enlace()->linkActivated("#ErroresSsl");
    };
    contesta(QMessageBox::No);
    QVERIFY2(pregunta.contains(url), qPrintable(pregunta));
    // A "No" leaves the dialog open and no session behind.
    QVERIFY(login.isVisible() && login.m_szSesion.isEmpty());
    contesta(QMessageBox::Yes);
    // The "Yes" alone completes the sign-in: nothing is typed a second time.
    QCOMPARE(login.result(), int(QDialog::Accepted));

    QCOMPARE(GetGestorEnganchesClient()->RemotoRunDesconectar(url, login.m_szSesion, true), ErrorZatp::OK);
    // No answer to a question is arranged here, so the login has to succeed on the strength of the
    // earlier "Yes".
    Login otra(url, acceso.usuario, nullptr);
    otra.show();
    otra.Prueba(acceso.password);
    QCOMPARE(otra.result(), int(QDialog::Accepted));
    // The details are for whoever wants to see them, and names from outside are no markup.
    ZCDlgAcercaDe acerca("zPrueba", nullptr);
    acerca.AddTextoSslInfo(url);
    const QString dicho = QTextDocumentFragment::fromHtml(acerca.GetSystemInfoString()).toPlainText();
    QVERIFY2(dicho.contains("<b>otro</b>"), qPrintable(dicho));

    // Somebody else answers in its place: nobody is asked as on the first day.
    QCOMPARE(nuevo(), 0);
    Senala(m_servidor->GetProceso(), SIGHUP);
    std::unique_ptr<Login> tercera;
    // A login that comes before the server has taken up the new certificate still succeeds, so a
    // fresh one is tried until one is refused. That one stays in tercera, and the questions below
    // are asked from it.
    const auto rechazado = [&] { // as soon as the server has read it
        tercera = std::make_unique<Login>(url, acceso.usuario, nullptr);
        tercera->show();
        tercera->Prueba(acceso.password);
        return tercera->result() != QDialog::Accepted;
    };
    QTRY_VERIFY_WITH_TIMEOUT(rechazado(), 30000);
    QVERIFY2(tercera->Mensaje().contains("No es el certificado que aceptó"), qPrintable(tercera->Mensaje()));
    // Only arranges the answer, and the caller then brings up the question. The text is cleared
    // first, so a question that does not come shows as a count of 0 instead of an old text. "No"
    // has to be the default, so that a hasty Return accepts nothing.
    const auto contestaAlNuevo = [&pregunta](bool acepta) {
        pregunta.clear();
        EnElProximo<QMessageBox>([&pregunta, acepta](QMessageBox* caja) {
            pregunta = caja->text();
            QCOMPARE(caja->defaultButton(), caja->button(QMessageBox::No));
            caja->button(acepta ? QMessageBox::Yes : QMessageBox::No)->click();
        });
    };
    // "No" comes first because "Yes" finishes the dialog and nothing could be asked from it
    // afterwards.
    for (const bool acepta : {false, true}) {
        contestaAlNuevo(acepta);
        emit tercera->Enlace()->linkActivated("#ErroresSsl");
        QCOMPARE(pregunta.count("SHA-256"), 2);
        QCOMPARE(tercera->result() == QDialog::Accepted, acepta);
    }
    // Who signs in by an address is asked the same, in place of his password again and again.
    QSettings excepciones("Zintra", "SslExceptions");
    // Relies on the entry that the "Yes" above has stored. With 64 letters in its place the
    // present certificate no longer agrees with what is remembered, and the question is due again.
    excepciones.setValue(excepciones.allKeys().first(), QString(64, 'a'));
    // Written out at once, so that the sign-in below finds the altered entry.
    excepciones.sync();
    QUrl direccion = Direccion(acceso.usuario, acceso.password);
    direccion.setScheme("zatps");
    for (const bool acepta : {false, true}) {
        contestaAlNuevo(acepta);
        QCOMPARE(m_aplicacion->ConectaZrlRun(direccion, servidor, usuario, enganche, numero, texto1, texto2), acepta);
        QCOMPARE(pregunta.count("SHA-256"), 2);
    }
}

void TestEntrada::whoGivesUpIsNotSignedIn()
{
    Arranca();
    const Acceso acceso = m_servidor->GetAcceso();
    const pid_t proceso = pid_t(m_servidor->GetProceso());
    Login login(acceso.url, acceso.usuario, nullptr);
    login.Password()->setText(acceso.password);
    // The server must stand still before the login is accepted, or it might answer before anyone
    // can give up.
    Detiene(proceso);
    // Queued, so it runs once exec() has its event loop going.
    QTimer::singleShot(0, &login, &QDialog::accept);
    // It can be given up after a second, and a second attempt meanwhile does nothing.
    QTimer::singleShot(1500, &login, [&] {
        // This can run only if the dialog goes on handling events while it waits for the server.
        // The repeated accept must neither end the dialog nor keep Escape from doing so.
        login.accept();
        QTest::keyClick(&login, Qt::Key_Escape);
    });
    QElapsedTimer reloj;
    reloj.start();
    const int resultado = login.exec();
    // The server goes on before anything is checked, because a failing check leaves the function
    // and would leave the process stopped.
    Senala(proceso, SIGCONT);
    QCOMPARE(resultado, int(QDialog::Rejected));
    QVERIFY2(reloj.elapsed() < msSinEsperar, qPrintable(QString::number(reloj.elapsed())));
    QVERIFY(login.m_szSesion.isEmpty());
}

void TestEntrada::addressSignsIn()
{
    Arranca();
    const Acceso acceso = m_servidor->GetAcceso();
    QUrl url = Direccion(acceso.usuario, acceso.password);
    QString servidor, usuario, enganche, texto1, texto2;
    // Starts at 1 so that the 0 expected below shows that the call has set it.
    unsigned int numero = 1;
    QVERIFY(m_aplicacion->ConectaZrlRun(url, servidor, usuario, enganche, numero, texto1, texto2));
    QCOMPARE(servidor, acceso.url);
    QCOMPARE(usuario, acceso.usuario);
    QCOMPARE(numero, 0u); // it names no application
    QCOMPARE(RemotoAdminCheckEstadoUser(servidor, enganche), ErrorZatp::OK);

    QString admin;
    // The same address must also open an administrator's session.
    QVERIFY(m_aplicacion->ConectaZrlAdmin(url, servidor, usuario, admin));
    QCOMPARE(servidor, acceso.url);
}

void TestEntrada::addressAsksForWhatItLeavesOut()
{
    Arranca();
    const Acceso acceso = m_servidor->GetAcceso();
    QUrl url = Direccion(acceso.usuario, QStringLiteral("*"));
    int preguntas = 0;
    // The first dialog must give no reason and gets a wrong password; the second must give one and
    // gets the right password. The user comes from the address and so cannot be edited. The
    // counter grows while the password is chosen, which is why the test after it compares with 1
    // for the first round.
    std::function<void(ZCUserPasswordDlg*)> contesta = [&](ZCUserPasswordDlg* dialogo) {
        QVERIFY(!dialogo->m_pEditUsuario->isEnabled());
        QCOMPARE(dialogo->m_pEditUsuario->text(), acceso.usuario);
        QCOMPARE(Motivo(*dialogo), preguntas ? "El usuario o la contraseña no son correctos." : "");
        const auto campos = dialogo->findChildren<QLineEdit*>();
        campos.last()->setText(++preguntas == 1 ? QStringLiteral("otra") : acceso.password);
        if (preguntas == 1)
            EnElProximo<ZCUserPasswordDlg>(contesta);
        dialogo->accept();
    };
    EnElProximo<ZCUserPasswordDlg>(contesta);
    QString servidor, usuario, enganche, texto1, texto2;
    unsigned int numero = 0;
    QVERIFY(m_aplicacion->ConectaZrlRun(url, servidor, usuario, enganche, numero, texto1, texto2));
    QCOMPARE(preguntas, 2);
    QCOMPARE(url.userName(), acceso.usuario);
    // The address is completed in place: the "*" has given way to the password that was accepted.
    QCOMPARE(url.password(QUrl::FullyDecoded), acceso.password);
}

void TestEntrada::addressesThatLeadNowhere_data()
{
    QTest::addColumn<QString>("ruta");
    QTest::addColumn<QString>("password");
    QTest::addColumn<QString>("protocolo");
    // An empty password in a row stands for the right one, so each row has a single thing wrong.
    QTest::addColumn<QString>("mensaje");
    QTest::newRow("another protocol") << ""
                                      << ""
                                      << "http"
                                      << "Dirección zatp incorrecta";
    QTest::newRow("wrong password") << ""
                                    << "otra"
                                    << "zatp"
                                    << "Usuario/contraseña incorrectos";
    QTest::newRow("unknown application") << "/NOHAY"
                                         << ""
                                         << "zatp"
                                         << "El servidor no tiene ninguna aplicación con ese nombre para este usuario";
}

void TestEntrada::addressesThatLeadNowhere()
{
    QFETCH(QString, ruta);
    QFETCH(QString, password);
    QFETCH(QString, protocolo);
    QFETCH(QString, mensaje);
    Arranca();
    const Acceso acceso = m_servidor->GetAcceso();
    QUrl url = Direccion(acceso.usuario, password.isEmpty() ? acceso.password : password);
    url.setScheme(protocolo);
    url.setPath(ruta);
    QString dicho;
    // Arranged before the call, which shows the box itself and returns only when it is closed. If
    // no box came, dicho would stay empty and the comparison would fail.
    EnElProximo<QMessageBox>([&](QMessageBox* caja) {
        dicho = caja->text();
        caja->accept();
    });
    QString servidor, usuario, enganche, texto1, texto2;
    unsigned int numero = 0;
    QVERIFY(!m_aplicacion->ConectaZrlRun(url, servidor, usuario, enganche, numero, texto1, texto2));
    QCOMPARE(dicho, mensaje);
}

QString TestEntrada::CambiaPassword(const QString& enganche, const QString& actual, const QString& nueva,
                                    const QString& regla) const
{
    // Filled by the innermost wait with the first message the dialog shows, and complete on return
    // because the call at the end lasts until the dialog is closed.
    QString dicho;
    EnElProximo<ZCCambiarPasswordDlg>([&](ZCCambiarPasswordDlg* dialogo) {
        // The fields are taken in order: the present password, the new one, and the new one
        // repeated.
        const auto campos = dialogo->findChildren<QLineEdit*>();
        campos[0]->setText(actual);
        campos[1]->setText(nueva);
        campos[2]->setText(nueva);
        // Armed before accept(), since the message appears while accept() is still running.
        EnElProximo<QMessageBox>([&](QMessageBox* caja) {
            dicho = caja->text();
            caja->accept();
        });
        dialogo->accept();
        // A dialog still open after accept() has refused the change. It must be closed here or the
        // call below would not return, and a box that comes up on closing is accepted too.
        if (dialogo->isVisible()) { // refused there
            EnElProximo<QMessageBox>([](QMessageBox* caja) { caja->accept(); });
            dialogo->reject();
        }
    });
    DoCambiarContrasenaUsuario(QString(), m_servidor->GetAcceso().url, enganche, true, nullptr, regla, nullptr);
    return dicho;
}

void TestEntrada::passwordChange()
{
    // One password request loses its answer. The first two changes below must be refused before
    // any request goes out, or they would use up the failure meant for the third.
    Arranca({"--fail", "A30=durante*1"});
    const Acceso acceso = m_servidor->GetAcceso();
    QString enganche;
    QCOMPARE(GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, acceso.usuario, acceso.password, enganche),
             ErrorZatp::OK);
    const auto cambia = [&](const QString& actual, const QString& nueva, const QString& regla = {}) {
        return CambiaPassword(enganche, actual, nueva, regla);
    };
    QVERIFY(cambia(acceso.password, "").contains("podría entrar cualquiera"));
    QVERIFY(cambia(acceso.password, "corta", ".{8,}").contains("políticas de seguridad"));
    // The server has changed it, and the answer is lost.
    QVERIFY(cambia(acceso.password, "primera nueva").contains("no se sabe si la contraseña ha cambiado"));
    // The old password no longer serves, which proves that the change whose answer was lost had
    // been made.
    QVERIFY(cambia(acceso.password, "otra").contains("contraseña actual correcta"));
    // Also puts back the password that the servers of the following tests expect.
    QCOMPARE(cambia("primera nueva", acceso.password), QStringLiteral("La contraseña ha sido modificada"));
    // What the client remembers for this server must have followed the changes.
    QCOMPARE(GetGestorEnganchesClient()->GetEnganche(acceso.url).m_sPassword, acceso.password);
}

void TestEntrada::lineGoes_data()
{
    // This word goes into the options of the server, and the second column says whether the answer
    // still arrives whole.
    QTest::addColumn<QString>("momento");
    QTest::addColumn<bool>("contesta");
    QTest::newRow("before the answer") << "antes" << false;
    QTest::newRow("during the answer") << "durante" << false;
    QTest::newRow("after the answer") << "despues" << true;
}

/// One sentence says what is known, and what was typed stays.
void TestEntrada::lineGoes()
{
    QFETCH(QString, momento);
    QFETCH(bool, contesta);
    QStringList opciones;
    // The brackets matter: they make a QString of the sign and the moment first. Without them the
    // character would be added to the pointer orden and move it beyond its text.
    for (const char* orden : {"R00", "A30", "A03"})
        opciones << "--fail" << orden + ('=' + momento) + "*1";
    Arranca(opciones);
    const Acceso acceso = m_servidor->GetAcceso();
    Login login(acceso.url, acceso.usuario, nullptr);
    login.show();
    login.Prueba(acceso.password);
    // The lost answer has used up the failure of R00, so the second attempt gets through with the
    // same password.
    if (!contesta) {
        QCOMPARE(login.Mensaje(), QStringLiteral(" Error: Conexión con servidor"));
        QCOMPARE(login.Password()->text(), acceso.password);
        login.Prueba(acceso.password);
    }
    QCOMPARE(login.result(), int(QDialog::Accepted));

    // This change meets the failure of A30, and so the one that puts the password back gets its
    // answer.
    const QString dicho = CambiaPassword(login.m_szSesion, acceso.password, "otra más larga");
    QVERIFY2(dicho.contains(contesta ? "ha sido modificada" : "no se sabe si la contraseña ha cambiado"),
             qPrintable(dicho));
    CambiaPassword(login.m_szSesion, "otra más larga", acceso.password); // as the next server expects it

    // Only what the dialog says as it opens shall count. The failure of A03 is the one still
    // waiting for it.
    m_mensajes.clear();
    ZCMailDlg correo(acceso.url, acceso.usuario, login.m_szSesion, nullptr);
    correo.show();
    // Even with the link lost, the dialog opens and its table can be used.
    QVERIFY(correo.isVisible() && correo.GetCurrentTablaView()->isEnabled());
    QCOMPARE(m_mensajes.size(), contesta ? 0 : 1);
}

QTEST_MAIN(TestEntrada)
#include "tst_entrada.moc"
