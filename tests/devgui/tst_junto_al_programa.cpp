/*
 * Checks the client from outside, by starting copies of this same executable. When the variable
 * CASO is set, main() runs HazCaso() and prints its answer; otherwise it runs the tests. A test
 * fills the folder of a Copia with settings, pages or an updater script, calls Corre() with
 * arguments and compares what the copy printed. For the updater, OtraVersion stands between the
 * copy and a local server and changes the version in the replies. The files have to be in place
 * before Corre(), as the copy looks for them while it runs.
 */
#include "basegui/app/ZCSettingsMainWindow.h"
#include "core/model/ZCColor.h"
#include "devgui/shell/ZCApplicationMap.h"
#include "devgui/shell/ZCDlgServerConnect.h"
#include "devgui/widgets/colores/ZCDlgColor.h"
#include "devgui/wizards/instances/ZCInstanciasSelectDlg.h"
#include "examples/ribera/ServidorLocal.h"

#include <QApplication>
#include <QComboBox>
#include <QDataStream>
#include <QLineEdit>
#include <QMainWindow>
#include <QProcess>
#include <QQuickWidget>
#include <QTcpServer>
#include <QTcpSocket>
#include <QTemporaryDir>
#include <QTreeView>
#include <QtTest>

/// What the client finds beside the program, in its arguments and in its settings: how its login looks, and the program
/// that brings it up to date. The test runs copies of itself, each in a folder of its own.
class TestJuntoAlPrograma : public QObject
{
    Q_OBJECT

private slots:
    void lookOfTheLogin_data();
    void lookOfTheLogin();
    void pageOfTheApplications_data();
    void pageOfTheApplications();
    void damagedSettings();
    void updater_data();
    void updater();
    void nobodyAsksWithoutAnUpdater();
};

/// The name says that it is the client.
class ZCClientApplication : public ZCApplicationMap
{
    Q_OBJECT
public:
    using ZCApplicationMap::ZCApplicationMap;
};

namespace {

struct Login : ZCDlgServerConnect
{
    Login() : ZCDlgServerConnect(QString(), QString(), QString(), nullptr) {}
    // The size limits catch a form that has been stretched beyond use, for instance by its
    // picture, although its fields are still visible.
    bool SirveElFormulario() const
    {
        return m_pComboServidor->isVisible() && m_pEditUsuario->isVisible() && m_pEditPassword->isEnabled() &&
               width() < 1000 && height() < 800;
    }
};

/// What a copy does; the answer is what it prints.
QByteArray HazCaso(const QString& caso)
{
    ZCClientApplication aplicacion(qEnvironmentVariable("NOMBRE", "zClient"));
    // True lets the program go on; false means that it has to end.
    if (caso == "actualiza")
        return aplicacion.CompruebaVersionExe(qEnvironmentVariable("SERVIDOR")) ? "sigue" : "termina";
    if (caso == "ajustes") {
        aplicacion.LoadSettings();
        Login login;
        login.show();
        QTest::qWait(200); // the picture arrives
        QMainWindow ventana;
        // The name given here is that of the [Ventana] group which damagedSettings() fills with
        // unusable values.
        ZCSettingsMainWindow("Ventana").LoadSettings(&ventana, 1, true);
        ventana.show();
        ZCDlgColor color;
        color.show();
        return login.SirveElFormulario() && ventana.isVisible() && color.isVisible() ? "sirve" : "no sirve";
    }
    if (caso == "aplicaciones") {
        QApplication::setApplicationName(qEnvironmentVariable("NOMBRE"));
        ZCInstanciasSelectDlg dialogo("Aplicaciones", nullptr);
        dialogo.show();
        // A page shows up as a QQuickWidget, and the answer is then its address. Without one the
        // dialog should show its tree, which is answered as "lista".
        const auto* pagina = dialogo.findChild<QQuickWidget*>();
        if (!pagina)
            return dialogo.findChild<QTreeView*>()->isVisible() ? "lista" : "nada";
        return pagina->source().toString().toUtf8();
    }
    // Any other case, such as "aspecto", gets here. A null text is printed as "-" and an empty one
    // as nothing, because an empty value is a choice and a null one is not: "|-|-|-|-|" has an
    // empty title and an empty locale.
    QStringList textos;
    for (const QString* texto :
         {&aplicacion.m_szLoginTitle, &aplicacion.m_szLoginImage, &aplicacion.m_szLoginImagePosition,
          &aplicacion.m_szLoginWindowIcon, &aplicacion.m_szLoginQmlLogin, &aplicacion.m_szLoginLocale})
        textos << (texto->isNull() ? QString("-") : *texto);
    return textos.join('|').toUtf8();
}

/// A folder with a copy of this program, and what lies beside it.
class Copia
{
public:
    // The copy is what makes applicationDirPath() differ from test to test, so files put beside it
    // are seen by that copy alone.
    Copia() { QFile::copy(QCoreApplication::applicationFilePath(), Ruta("programa")); }

    // Without a name it gives the folder itself, with no slash at the end; the expected texts rely
    // on that.
    QString Ruta(const QString& nombre = {}) const { return m_carpeta.filePath(nombre); }
    // Creates the folders in the name too. A file that cannot be written ends the whole run, since
    // a test without its files would compare something else.
    void Pon(const QString& nombre, const QByteArray& texto, bool ejecutable = false) const
    {
        QFile fichero(Ruta(nombre));
        QDir().mkpath(QFileInfo(fichero).path());
        if (!fichero.open(QIODevice::WriteOnly) || fichero.write(texto) != texto.size())
            qFatal("%s", qPrintable(fichero.errorString()));
        if (ejecutable)
            fichero.setPermissions(fichero.permissions() | QFile::ExeOwner);
    }
    // A file that is not there reads as empty; updater() uses this to see that the script was not
    // run.
    QByteArray Lee(const QString& nombre) const
    {
        QFile fichero(Ruta(nombre));
        return fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : QByteArray();
    }
    /// What it prints.
    QByteArray Corre(const QString& caso, const QStringList& argumentos, const QMap<QString, QString>& variables = {})
    {
        // Waiting with qWaitFor keeps the event loop of the test running, and OtraVersion needs it
        // to accept and pass on data. QProcess::waitForFinished would block it and the copy would
        // get no reply.
        QProcess programa;
        QProcessEnvironment entorno = QProcessEnvironment::systemEnvironment();
        // QSettings and the standard paths follow these variables, so the copy reads its settings
        // from its folder and not those of whoever runs the test.
        for (const char* variable : {"HOME", "XDG_CONFIG_HOME", "XDG_DATA_HOME"})
            entorno.insert(variable, m_carpeta.path());
        entorno.insert("CASO", caso);
        // Added last, so a test may replace any of the variables set above.
        for (auto i = variables.begin(); i != variables.end(); ++i)
            entorno.insert(i.key(), i.value());
        programa.setProcessEnvironment(entorno);
        programa.start(Ruta("programa"), argumentos);
        // The server that it asks may live here.
        if (!QTest::qWaitFor([&] { return programa.state() == QProcess::NotRunning; }, 120000))
            return "no termina";
        // A failure is returned as if it were the answer, so the comparison in the test shows the
        // error output of the copy.
        const QByteArray errores = programa.readAllStandardError();
        return programa.exitCode() ? "falla: " + errores : programa.readAllStandardOutput();
    }

private:
    // Deleted with the object, along with all that was put in it.
    QTemporaryDir m_carpeta;
};

/// Between the client and its server: it makes the server say another version.
class OtraVersion : public QTcpServer
{
public:
    OtraVersion(const QString& servidor, const QString& version) : m_url(servidor)
    {
        connect(this, &QTcpServer::newConnection, this, [=] {
            // Counts connections, not messages: several requests over one connection add 1.
            ++preguntas;
            QTcpSocket* cliente = nextPendingConnection();
            // A child of the client's socket, so both go together.
            auto* suyo = new QTcpSocket(cliente);
            connect(suyo, &QIODevice::readyRead, cliente,
                    [=] { cliente->write(suyo->readAll().replace(EnLaRed("20.1.0.1"), EnLaRed(version))); });
            connect(suyo, &QAbstractSocket::disconnected, cliente, &QAbstractSocket::disconnectFromHost);
            suyo->connectToHost(m_url.host(), quint16(m_url.port()));
            suyo->waitForConnected();
            // What the client sent before the other side was connected is passed on first; from
            // then on readyRead does it. No event is handled between the two steps, so the order
            // of the bytes is kept.
            suyo->write(cliente->readAll());
            connect(cliente, &QIODevice::readyRead, suyo, [=] { suyo->write(cliente->readAll()); });
        });
        // Without a port the system picks a free one, which GetUrl() then reads; it must be
        // listening by then.
        listen(QHostAddress::LocalHost);
    }
    QString GetUrl() const { return QStringLiteral("zatp://127.0.0.1:%1").arg(serverPort()); }
    int preguntas = 0;

private:
    static QByteArray EnLaRed(const QString& texto)
    {
        QByteArray bytes;
        QDataStream s(&bytes, QIODevice::WriteOnly);
        s << texto;
        return bytes;
    }
    const QUrl m_url;
};

} // namespace

void TestJuntoAlPrograma::lookOfTheLogin_data()
{
    QTest::addColumn<QStringList>("argumentos");
    QTest::addColumn<QString>("ficheros");
    QTest::addColumn<QByteArray>("ajustes");
    QTest::addColumn<QString>("textos"); // title, picture, position, icon, page, locale
    const auto caso = [](const char* nombre, const QStringList& argumentos, const char* ficheros,
                         const QByteArray& ajustes, const char* textos) {
        QTest::newRow(nombre) << argumentos << QString(ficheros) << ajustes << QString(textos);
    };
    caso("nobody says anything", {}, "", "", "-|-|-|-|-|-");
    caso("the last argument wins", {"/loginTitle=Una", "/lt=Otra", "/li=a.png", "/lip=top", "/x=1"}, "", "",
         "Otra|a.png|top|-|-|-");
    // An argument with an empty value still beats the settings: the title comes out empty and not
    // as "Ajuste".
    caso("nothing is a choice", {"/lt=", "/llo="}, "", "Title=Ajuste", "|-|-|-|-|");
    // The argument wins over ImagePosition, Image is empty but present, and the Locale of this
    // group does not reach the last text.
    caso("settings fill in", {"/lip=right"}, "", "Title=Ajuste\nImage=\nImagePosition=top\nLocale=en",
         "Ajuste||right|-|-|-");
    // A Login.qml beside the program goes before the page in the settings. With Login.json alone
    // it is the built-in page that does, and an argument goes before them all.
    caso("the customer's page", {}, "Login.qml Login.json", "QmlLogin=otra.qml", "-|-|-|-|%1/Login.qml|-");
    caso("the built-in page", {}, "Login.json", "QmlLogin=otra.qml", "-|-|-|-|qrc:/Resources/LoginQML/Login.qml|-");
    caso("a page of the settings", {}, "", "QmlLogin=otra.qml", "-|-|-|-|otra.qml|-");
    caso("a page of the arguments", {"/lql=suya.qml"}, "Login.qml", "", "-|-|-|-|suya.qml|-");
    // Under another name neither the arguments nor the files nor the settings count. The word
    // zDevelop in the list picks that name; it also creates a file called so.
    caso("another program", {"/lt=Una"}, "Login.qml zDevelop", "Title=Ajuste", "-|-|-|-|-|-");
}

void TestJuntoAlPrograma::lookOfTheLogin()
{
    QFETCH(QStringList, argumentos);
    QFETCH(QString, ficheros);
    QFETCH(QByteArray, ajustes);
    QFETCH(QString, textos);
    Copia copia;
    const QString programa = ficheros.contains("zDevelop") ? "zDevelop" : "zClient";
    for (const QString& fichero : ficheros.split(' ', Qt::SkipEmptyParts))
        copia.Pon(fichero, "{}");
    // The settings file is named after the program, so each name is tested with settings of its
    // own.
    copia.Pon("Zintra/" + programa + ".conf", "[Login]\n" + ajustes + '\n');
    // No branch of HazCaso() knows "aspecto", so the copy prints the six texts of the login.
    QCOMPARE(QString::fromUtf8(copia.Corre("aspecto", argumentos, {{"NOMBRE", programa}})),
             textos.contains("%1") ? textos.arg(copia.Ruta()) : textos);
}

void TestJuntoAlPrograma::pageOfTheApplications_data()
{
    QTest::addColumn<QStringList>("argumentos");
    QTest::addColumn<QString>("ficheros");
    QTest::addColumn<QByteArray>("ajuste");
    QTest::addColumn<QString>("pagina"); // %1 is the folder
    const QString incluida = "qrc:/Resources/LoginQML/Instances.qml";
    QTest::newRow("nobody says anything") << QStringList() << "" << QByteArray() << "lista";
    QTest::newRow("an argument first") << QStringList{"/loginQmlInstances=a", "/lqi=" + incluida} << "Instances.qml"
                                       << QByteArray() << incluida;
    QTest::newRow("the customer's page") << QStringList() << "Instances.qml Login.json" << QByteArray()
                                         << "file://%1/Instances.qml";
    QTest::newRow("the built-in page") << QStringList() << "Login.json" << QByteArray("otra.qml") << incluida;
    QTest::newRow("a page of the settings") << QStringList() << "" << incluida.toUtf8() << incluida;
    // An empty argument asks for the list even though Login.json would bring the built-in page.
    QTest::newRow("an argument for the list") << QStringList{"/lqi="} << "Login.json" << QByteArray() << "lista";
    // A page that cannot be used, because it is missing or is not local, leaves the user with the
    // list and not with an empty dialog.
    QTest::newRow("a page that is not there") << QStringList{"/lqi=/no/hay.qml"} << "" << QByteArray() << "lista";
    QTest::newRow("a page that anybody could send")
        << QStringList{"/lqi=http://localhost/a.qml"} << "" << QByteArray() << "lista";
    QTest::newRow("another program") << QStringList{"/lqi=" + incluida} << "Instances.qml zDevelop" << QByteArray()
                                     << "lista";
}

void TestJuntoAlPrograma::pageOfTheApplications()
{
    QFETCH(QStringList, argumentos);
    QFETCH(QString, ficheros);
    QFETCH(QByteArray, ajuste);
    QFETCH(QString, pagina);
    Copia copia;
    const QString programa = ficheros.contains("zDevelop") ? "zDevelop" : "zClient";
    // The page is really opened here, unlike in lookOfTheLogin(), so a qml file needs an item in
    // it.
    for (const QString& fichero : ficheros.split(' ', Qt::SkipEmptyParts))
        copia.Pon(fichero, fichero.endsWith("qml") ? "import QtQuick 1.1\nItem { width: 9; height: 9 }" : "{}");
    // An empty setting is left out of the file altogether, so that it does not count as a choice
    // of nothing.
    copia.Pon("Zintra/" + programa + ".conf", "[Login]\n" + (ajuste.isEmpty() ? "" : "QmlInstances=" + ajuste) + '\n');
    QCOMPARE(QString::fromUtf8(copia.Corre("aplicaciones", argumentos, {{"NOMBRE", programa}})),
             pagina.contains("%1") ? pagina.arg(copia.Ruta()) : pagina);
}

/// Whatever they hold, the login can be used.
void TestJuntoAlPrograma::damagedSettings()
{
    Copia copia;
    copia.Pon("imagen.png", "esto no es un dibujo");
    // Each value has the wrong form for its key. QSettings reads "una, dos" as a list of two,
    // which gives no single string, and the picture is a file with plain text.
    copia.Pon("Zintra/zClient.conf", "[General]\n"
                                     "Locale=una, dos\nIsTheSystemLocale=quizás\nEstilo=@ByteArray(\\0\\x1)\n"
                                     "[Login]\n"
                                     "Title=una, dos\nImage=" +
                                         copia.Ruta("imagen.png").toUtf8() +
                                         "\nImagePosition=en medio\n"
                                         "WindowIcon=" +
                                         copia.Ruta("imagen.png").toUtf8() +
                                         "\n"
                                         "[Ventana]\n"
                                         "Maximized=tal vez\nGeometry=ancha\nState=@ByteArray(\\xff\\xff\\xff)\n"
                                         "[Colors]\n"
                                         "CustomColors=rojo, 7, @Invalid()\n");
    QCOMPARE(copia.Corre("ajustes", {}), QByteArray("sirve"));
}

void TestJuntoAlPrograma::updater_data()
{
    QTest::addColumn<QString>("version");
    QTest::addColumn<int>("estado");
    QTest::addColumn<bool>("actualiza");
    QTest::addColumn<QByteArray>("sigue");
    QTest::newRow("same version") << "20.1.9.9" << 1 << false << QByteArray("sigue");
    QTest::newRow("newer server") << "21.1.0.1" << 1 << true << QByteArray("termina");
    // An older server also starts the updater. Here the script exits with 2 and the program goes
    // on; with 1, in the row above, it ends.
    QTest::newRow("older server, the user says no") << "20.0.0.1" << 2 << true << QByteArray("sigue");
    // It begins with a higher number, but a text that is not a version must not reach the script.
    QTest::newRow("no version at all") << "21;rm -r" << 1 << false << QByteArray("sigue");
}

void TestJuntoAlPrograma::updater()
{
    QFETCH(QString, version);
    QFETCH(int, estado);
    QFETCH(bool, actualiza);
    QFETCH(QByteArray, sigue);
    Copia copia;
    // Declared after copia and so destroyed before it: the folder of the server lies inside the
    // one that copia deletes.
    const ServidorLocal servidor(copia.Ruta("servidor"), "0");
    const OtraVersion entre(servidor.GetAcceso().url, version);
    // The script writes each argument on a line of its own, in a file beside itself, and exits
    // with the status of the row. The file exists only if the script was run.
    copia.Pon("Zintra-zUpdater/zUpdater.sh",
              "#!/bin/sh\nprintf '%s\\n' \"$@\" > \"$(dirname \"$0\")/argumentos\"\nexit " +
                  QByteArray::number(estado) + '\n',
              true);
    QCOMPARE(copia.Corre("actualiza", {"/lt=Mi empresa", "suelto", "/nada"}, {{"SERVIDOR", entre.GetUrl()}}), sigue);
    QCOMPARE(entre.preguntas, 1);
    const QString carpeta = copia.Ruta();
    // The command to start again goes in one argument, with its inner quotes as &quot;. "suelto"
    // is kept and "/nada", which has no value, is dropped. The empty last element stands for the
    // final line break.
    const QStringList esperados{"/dirInst=\"" + carpeta + '"',
                                "/verInst=" + version,
                                "/verPrev=20.1.0.1",
                                "/exeFin=\"&quot;" + carpeta + "/programa&quot; /lt=&quot;Mi empresa&quot; suelto\"",
                                "/confirm=S",
                                "/accion=ca",
                                "/pTitle=\"Mi empresa\"",
                                "/atribCmd=cmd_noacc",
                                ""};
    QCOMPARE(QString::fromUtf8(copia.Lee("Zintra-zUpdater/argumentos")), actualiza ? esperados.join('\n') : QString());
}

void TestJuntoAlPrograma::nobodyAsksWithoutAnUpdater()
{
    Copia copia;
    // Nothing has to listen at the address behind it, because no connection should get as far as
    // being passed on.
    OtraVersion servidor("zatp://127.0.0.1:1", "21.1.0.1");
    QCOMPARE(copia.Corre("actualiza", {}, {{"SERVIDOR", servidor.GetUrl()}}), QByteArray("sigue"));
    QCOMPARE(servidor.preguntas, 0);
}

int main(int argc, char** argv)
{
    QApplication aplicacion(argc, argv);
    const QString caso = qEnvironmentVariable("CASO");
    if (!caso.isEmpty()) {
        // The exit status is 0 whatever the answer, so Corre() can take any other as a failure of
        // the copy.
        printf("%s", HazCaso(caso).constData());
        return 0;
    }
    TestJuntoAlPrograma test;
    return QTest::qExec(&test, argc, argv);
}

#include "tst_junto_al_programa.moc"
