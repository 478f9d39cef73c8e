/*
 * Tries the sign-in dialog in copies of this very program, run as child processes. Started
 * normally, main runs the Qt test, whose rows each give a file to lay beside a copy; the test
 * fills in address and password of a local server, starts the copy and judges it by its exit code.
 * Started with "caso", main calls HazCaso instead, which drives one dialog through the named case
 * and prints the first condition that fails. The two sides meet only in the folder, the arguments
 * and the exit code, so row names must match those compared in HazCaso.
 */
#include "clientgui/session/ZCDlgServerConnectRun.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/values/ErroresZatp.h"
#include "devgui/shell/ZCApplicationMap.h"
#include "devgui/widgets/ZCQuickWidget.h"
#include "examples/ribera/ServidorLocal.h"

#include <QApplication>
#include <QComboBox>
#include <QDir>
#include <QProcess>
#include <QQuickItem>
#include <QTemporaryDir>
#include <QtTest>

/// Signing in through a page. What the built-in one reads lies beside the program, and so the test runs copies of
/// itself, each in a folder of its own.
class TestPaginaEntrada : public QObject
{
    Q_OBJECT

private slots:
    void eachCaseInItsFolder_data();
    void eachCaseInItsFolder();
};

namespace {

// Lets the cases reach into members of the dialog. Pagina and what builds on it need a loaded
// page, for without one there is no view or its root object is null.
struct PaginaEntrada : ZCDlgServerConnectRun
{
    PaginaEntrada() : ZCDlgServerConnectRun(QString(), QString(), nullptr) {}
    bool TieneFormulario() const { return m_pComboServidor; }
    QQuickItem* Pagina() const { return m_pQmlView->rootObject(); }
    QString Estado() const { return Pagina()->property("estado").toString(); }
    QQuickItem* Elemento(const char* nombre) const { return Pagina()->findChild<QQuickItem*>(nombre); }
    // Sends a click to the middle of the element in scene coordinates: one of 80 by 30 at (10,
    // 200) is hit at (50, 215). The place is taken once, so a sliding form must have come to rest
    // first, see EstaQuieta.
    void Pulsa(QQuickItem* elemento)
    {
        const QPointF centro = elemento->mapToScene({elemento->width() / 2, elemento->height() / 2});
        QTest::mouseClick(m_pQmlView, Qt::LeftButton, {}, centro.toPoint());
    }
    ZCQuickWidget* Vista() const { return m_pQmlView; }
    /// The form has slid in or out.
    bool EstaQuieta() const
    {
        const QQuickItem* ficha = Elemento("guardar");
        while (ficha->parentItem() != Pagina())
            ficha = ficha->parentItem();
        // At rest the form stands at x 0 while enFicha is set, and otherwise one full width to the
        // right: a form 300 wide is awaited at 300. If it has not got there after 20 s, the result
        // is false.
        return QTest::qWaitFor(
            [&] { return ficha->x() == (Pagina()->property("enFicha").toBool() ? 0 : ficha->width()); }, 20000);
    }
};

int Falla(const char* que)
{
    fprintf(stderr, "%s\n", que);
    return 1;
}

// It leaves the function in which it stands with 1, the later exit code, and so fits only
// functions that return int. The copy runs no Qt Test function in which QVERIFY could report.
#define EXIGE(condicion)                                                                                               \
    if (!(condicion))                                                                                                  \
    return Falla(#condicion)

/// The next start, without a hand.
int EntraSola()
{
    PaginaEntrada login;
    login.show();
    EXIGE(QTest::qWaitFor([&] { return login.result() == QDialog::Accepted; }, 20000));
    return 0;
}

/// What a copy does in its folder.
int HazCaso(const QString& caso, const QString& url, const QString& password)
{
    ZCApplicationMap aplicacion(QStringLiteral("zClient"));
    aplicacion.LoadSettings();
    PaginaEntrada login;
    // Ends before show, as the constructor has already chosen: a page with a type that does not
    // exist gives way to the form.
    if (caso == "formulario") {
        EXIGE(login.TieneFormulario());
        return 0;
    }
    EXIGE(!login.TieneFormulario());
    login.show();
    if (caso == "antigua") {
        EXIGE(login.windowTitle() == "Antigua");
        return 0;
    }
    if (caso == "una") { // it signs in by itself
        EXIGE(QTest::qWaitFor([&] { return login.result() == QDialog::Accepted; }, 20000));
        EXIGE(login.windowTitle() == "Empresa" && login.GetUser() == "admin");
        EXIGE(RemotoAdminCheckEstadoUser(url, login.m_szSesion) == ErrorZatp::OK);
        return 0;
    }
    if (caso == "anonima") { // so does it without a user
        EXIGE(QTest::qWaitFor([&] { return login.Estado() == "FIC_FICHA"; }, 20000));
        const QString texto = login.Elemento("dialogoError")->property("texto").toString();
        EXIGE(texto.startsWith("No hay definido un usuario") && texto.contains("Almacén"));
        return 0;
    }
    if (caso == "mala") { // the form opens with the reason
        EXIGE(QTest::qWaitFor([&] { return login.Estado() == "FIC_FICHA"; }, 20000));
        const QString texto = login.Elemento("dialogoError")->property("texto").toString();
        EXIGE(texto.startsWith("Error: Usuario/contraseña incorrectos") && texto.contains("Almacén"));
        EXIGE(login.isVisible());
        login.Elemento("dialogoError")->setProperty("texto", "");
        QQuickItem* campo = login.Elemento("passwd");
        campo->setProperty("text", password);
        EXIGE(login.EstaQuieta());
        login.Pulsa(login.Elemento("guardar"));
        EXIGE(login.Estado() == "FIC_LISTA");
        EXIGE(login.EstaQuieta());
        // The list holds one connection near its top. A click in the middle, 70 pixels down, must
        // land on it and sign in.
        QTest::mouseClick(login.Vista(), Qt::LeftButton, {}, QPoint(login.width() / 2, 70));
        EXIGE(QTest::qWaitFor([&] { return login.result() == QDialog::Accepted; }, 20000));
        return EntraSola(); // with what has been saved
    }
    if (caso == "corregida") { // the form has opened, and somebody mends the file instead
        EXIGE(QTest::qWaitFor([&] { return login.Estado() == "FIC_FICHA"; }, 20000));
        QFile fichero(QCoreApplication::applicationDirPath() + "/Login.json");
        EXIGE(fichero.open(QIODevice::ReadWrite));
        const QByteArray texto = fichero.readAll().replace("otra", password.toUtf8());
        // readAll has left the position at the end. Without seek(0) the write would begin there,
        // and zero bytes would stand before the JSON.
        EXIGE(fichero.resize(0) && fichero.seek(0) && fichero.write(texto) == texto.size());
        fichero.close();
        return EntraSola();
    }
    // "propia": connections of the user's own
    EXIGE(QTest::qWaitFor([&] { return login.windowTitle() == "Zintra"; }));
    EXIGE(login.Estado() == "DB_LISTA");
    login.Pulsa(login.Elemento("anadir"));
    EXIGE(login.Estado() == "DB_NUEVO");
    EXIGE(login.EstaQuieta());
    // Typed in capitals on purpose: GetServer must further down give the address just as the
    // server gave it, so the dialog has to settle the case.
    login.Elemento("servidor")->setProperty("text", url.toUpper());
    login.Elemento("usuario")->setProperty("text", "admin");
    login.Elemento("passwd")->setProperty("text", password);
    login.Pulsa(login.Elemento("guardar"));
    EXIGE(login.Estado() == "DB_LISTA");
    EXIGE(login.EstaQuieta());
    login.grab().save(QCoreApplication::applicationDirPath() + "/pagina.png");
    QTest::mouseClick(login.Vista(), Qt::LeftButton, {}, QPoint(login.width() / 2, 70));
    EXIGE(QTest::qWaitFor([&] { return login.result() == QDialog::Accepted; }, 20000));
    EXIGE(login.GetServer() == url);
    // The next time all are there, also one of which nothing but the server has been given.
    login.show();
    login.Pulsa(login.Elemento("anadir"));
    EXIGE(login.EstaQuieta());
    login.Elemento("servidor")->setProperty("text", "zatp://otro");
    login.Pulsa(login.Elemento("guardar"));
    PaginaEntrada otra;
    otra.show();
    EXIGE(QTest::qWaitFor([&] { return otra.Elemento("lista")->property("count") == 2; }));
    return 0;
}

} // namespace

void TestPaginaEntrada::eachCaseInItsFolder_data()
{
    QTest::addColumn<QString>("fichero");
    QTest::addColumn<QByteArray>("texto");
    const QByteArray unica = R"({"title": "Empresa", "id": "a", "color": "#264666",
        "zrl": [{"domain": "%1", "name": "Almacén", "user": "admin", "passwd": "%2"}]})";
    QTest::newRow("una") << "Login.json" << unica;
    // With "otra" already in the place of %2, the later replacement finds nothing there, and the
    // file keeps a wrong password.
    QTest::newRow("mala") << "Login.json" << QByteArray(unica).replace("%2", "otra");
    QTest::newRow("corregida") << "Login.json" << QByteArray(unica).replace("%2", "otra");
    QTest::newRow("anonima") << "Login.json" << QByteArray(unica).replace("admin", "");
    // A file that is no JSON must not stop the dialog: it opens with a list of the user's own,
    // still empty.
    QTest::newRow("propia") << "Login.json" << QByteArray("esto no es JSON");
    QTest::newRow("formulario") << "Login.qml" << QByteArray("import QtQuick 2.0\nNoExiste {}\n");
    QTest::newRow("antigua") << "Login.qml"
                             << QByteArray("import QtQuick 1.1\nRectangle { width: 200; height: 300\n"
                                           "Component.onCompleted: theLogin.setWindowTitle(\"Antigua\") }\n");
}

void TestPaginaEntrada::eachCaseInItsFolder()
{
    QFETCH(QString, fichero);
    QFETCH(QByteArray, texto);
    QTemporaryDir carpeta;
    const ServidorLocal servidor(carpeta.filePath("servidor"), "0");
    const Acceso acceso = servidor.GetAcceso();
    const QString copia = carpeta.filePath("programa");
    // The program looks beside itself, so the copy sees the file written below and not what lies
    // by the original. QFile::copy takes the permissions along, so the copy can be started.
    QVERIFY(QFile::copy(QCoreApplication::applicationFilePath(), copia));
    QFile personal(carpeta.filePath(fichero));
    QVERIFY(personal.open(QIODevice::WriteOnly));
    personal.write(texto.replace("%1", acceso.url.toUtf8()).replace("%2", acceso.password.toUtf8()));
    personal.close();

    QProcess programa;
    QProcessEnvironment entorno = QProcessEnvironment::systemEnvironment();
    // With these pointing to the temporary folder, settings neither come from nor stay with
    // whoever runs the test.
    for (const char* variable : {"HOME", "XDG_CONFIG_HOME", "XDG_DATA_HOME"})
        entorno.insert(variable, carpeta.path());
    // The memory checker recognises what Qt Quick keeps by functions that it does not see otherwise.
    entorno.insert("ASAN_OPTIONS", entorno.value("ASAN_OPTIONS") + ":fast_unwind_on_malloc=0");
    programa.setProcessEnvironment(entorno);
    programa.setProcessChannelMode(QProcess::MergedChannels);
    programa.start(copia, {"caso", QTest::currentDataTag(), acceso.url, acceso.password});
    // Longer than the waits of a copy together: "mala" has five of 20 s, which makes 100 s.
    QVERIFY(programa.waitForFinished(120000));
    QVERIFY2(programa.exitStatus() == QProcess::NormalExit && programa.exitCode() == 0, programa.readAll().constData());
    // Only "propia" saves a picture; for the other rows the copying fails unnoticed. QFile::copy
    // does not overwrite, so an older picture in IMAGENES stays.
    const QString imagenes = qEnvironmentVariable("IMAGENES");
    if (!imagenes.isEmpty())
        QFile::copy(carpeta.filePath("pagina.png"), imagenes + "/pagina_login.png");
}

int main(int argc, char** argv)
{
    QApplication aplicacion(argc, argv);
    const QStringList argumentos = aplicacion.arguments();
    if (argumentos.value(1) == "caso")
        return HazCaso(argumentos.value(2), argumentos.value(3), argumentos.value(4));
    TestPaginaEntrada test;
    return QTest::qExec(&test, argc, argv);
}

#include "tst_pagina_entrada.moc"
