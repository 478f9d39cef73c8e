/*
 * Plays the person at the keyboard: solutions are created, packed and installed through their real
 * windows, against server processes started in a temporary folder. A Manos object holds a callback
 * that is handed the open window and presses its buttons, while the test itself is blocked in
 * NuevaSolucion, EmpaquetaSolucion or InstalaPaquete. The tests share state and depend on their
 * order: initTestCase puts the solution "tienda" on m_origen, and packAndInstall writes tienda.zpi
 * and starts m_destino, which later tests go on using. Texts of windows, questions and error
 * messages are collected in strings and lists, and checked once the window has closed.
 */
#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCBaseWizard.h"
#include "basegui/editors/ZCListBoxCheck.h"
#include "core/kinds/Marco.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZUser.h"
#include "core/protocol/ZUserGroup.h"
#include "core/store/DesempaquetaInstalacion.h"
#include "core/store/GuardaAparte.h"
#include "core/store/InstaladorSolucion.h"
#include "core/store/ZCInstalacionInfo.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/wizards/Asistentes.h"
#include "devgui/wizards/installation/ZCCambiosInstalacionDlg.h"
#include "devgui/wizards/installation/ZCEmpaquetarDlg.h"
#include "devgui/wizards/installation/ZCInstalarPaqueteWizard.h"
#include "devgui/wizards/installation/ZCQuienTrabajaDlg.h"
#include "devgui/wizards/solution/ZCNuevaSolucionWizard.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/ServidorLocal.h"
#include "examples/ribera/Solucion.h"
#include "tests/core/values/Senala.h"
#include "tests/devgui/wizards/Manos.h"

#include <QCheckBox>
#include <QLabel>
#include <QLineEdit>
#include <QMessageBox>
#include <QProgressBar>
#include <QPushButton>
#include <QScrollArea>
#include <QScrollBar>
#include <QTextBrowser>
#include <QTreeView>
#include <QTreeWidget>

#include <chrono>
#include <thread>

/// A solution is made with a wizard, packed with a dialog and installed with another wizard, from one server to others,
/// by somebody who has nothing but their windows.
class tst_soluciones_viajan : public QObject
{
    Q_OBJECT
private slots:
    // Qt Test runs the private slots in the order of their declaration, and several of them need
    // what an earlier one left, so moving a line here can break others.
    void initTestCase();
    // Messages are counted per test, so what an earlier one caused must not stay in the list.
    void init() { m_mensajes.clear(); }
    // Runs after a failed test too, so boxes that an early return left open do not reach the next
    // one.
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void aSolutionFromNothing();
    void aTakenNameKeepsTheAnswers();
    void aRefusalKeepsTheAnswers_data();
    void aRefusalKeepsTheAnswers();
    void openingAWizardAsksNothing();
    void whatIsInheritedFromElsewhereIsNamed();
    void packAndInstall();
    void unpackingIsGivenUp();
    void newerVersionKeepsTheRecords();
    void theCustomersFormIsPutAside();
    void anotherSolutionOfTheSameName();
    void whatStaysElsewhereIsNotKept();
    void aLongQuestionHidesNothing();
    void whatGoesWrong_data();
    void whatGoesWrong();
    void aKilledServerIsCompleted();
    void aStoppedServerIsGivenUp();

public slots:
    // Public, since Qt Test would take a private slot for a test. It is connected by its text in
    // SLOT(), so a change of name or parameters has to be made there as well.
    void Anota(const QString& mensaje, int) { m_mensajes += mensaje; }

private:
    QString Ruta(const QString& nombre) const { return m_carpeta.filePath(nombre); }
    static QString Entra(const Acceso&, const QString& usuario = {}, const QString& password = {});
    // Needs an earlier Entra on that server, which is what fills the list it searches.
    static ZCSitio* Sitio(const Acceso&, const QString& nombre);
    /// Signs in to the only application that somebody may run, and through it to its data.
    static bool Trabaja(const Acceso&, const QString& usuario, const QString& password, QStringList& sesiones);
    static void Deja(const Acceso&, const QStringList& sesiones);
    /// Changes the application of "tienda" there, and saves it.
    static bool Cambia(const Acceso&, const std::function<void(ZCMapCaja*)>&);
    /// Another version of it, from the maker's server.
    bool Empaqueta(const char* comentarios);
    /// Goes through the installation wizard; what its last page says.
    QString Instala(const Acceso&, const QString& enganche, bool& hecho, const QStringList& botones = {});

    ZCApplication m_aplicacion{QStringLiteral("prueba")};
    // Declared before the servers, and so destroyed after them: their folders are inside it.
    QTemporaryDir m_carpeta;
    // m_origen is the maker's server and m_destino the customer's. The second is null until
    // packAndInstall has run, so the tests that use it check it first.
    std::unique_ptr<ServidorLocal> m_origen, m_destino;
    QStringList m_mensajes;
    // What the last call of Instala was asked, one entry per question; the next call empties it.
    QStringList m_preguntas;
    bool m_cierraConEscape = false; ///< the last page of an installation
};

// An empty usuario means the account that comes with the server, and then the password argument is
// ignored too. The list of solutions received belongs to this method, which deletes it after
// handing it to GetEstibador(); Sitio looks for them there.
QString tst_soluciones_viajan::Entra(const Acceso& acceso, const QString& usuario, const QString& password)
{
    QString enganche;
    QList<ZCSitio*> sitios;
    Exige(GetGestorEnganchesClient()->RemotoDevConectar(acceso.url, usuario.isEmpty() ? acceso.usuario : usuario,
                                                        usuario.isEmpty() ? acceso.password : password, enganche,
                                                        sitios),
          "entrar");
    GetEstibador()->SetSitiosDelServidor(acceso.url, sitios);
    qDeleteAll(sitios);
    return enganche;
}

// The name must match exactly, capitals included. Null when there is none, and callers here mostly
// pass the result straight on.
ZCSitio* tst_soluciones_viajan::Sitio(const Acceso& acceso, const QString& nombre)
{
    QList<ZCSitio*> sitios;
    GetEstibador()->GetSitiosDelServidor(acceso.url, sitios);
    for (ZCSitio* sitio : sitios)
        if (sitio->nombre == nombre)
            return sitio;
    return nullptr;
}

// Opens three sessions, one inside the other: the user's, the application's and that of its data.
// It fails unless there is exactly one application, inheriting exactly one data box. The sessions
// stay open on success, which is how a test has somebody at work, until Deja is called with the
// list.
bool tst_soluciones_viajan::Trabaja(const Acceso& acceso, const QString& usuario, const QString& password,
                                    QStringList& sesiones)
{
    QString raiz;
    QList<ZCInstanciaApp> apps;
    if (GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, usuario, password, raiz) != ErrorZatp::OK ||
        !RemotoRunGetInstanciasApp(acceso.url, raiz, apps) || apps.size() != 1)
        return false;
    ZCInstanciaApp app;
    ZCInstanciaDatos datos;
    ConexionInstancia conApp, conDatos;
    // The order of the conditions matters: the data are reached with the session that the
    // application has just given, and first() needs the size checked before it.
    const bool bien =
        RemotoRunReConectarApp(acceso.url, raiz, apps.first().m_numero, true, 0, {}, app, conApp) == ErrorZatp::OK &&
        app.m_herencias.size() == 1 &&
        RemotoRunReConectarDatos(acceso.url, conApp.enganche, app.m_herencias.first(), true, 0, {}, datos, conDatos) ==
            ErrorZatp::OK;
    // Innermost first, because Deja closes them in the order of the list: data, application, user.
    sesiones = QStringList{conDatos.enganche, conApp.enganche, raiz};
    return bien;
}

void tst_soluciones_viajan::Deja(const Acceso& acceso, const QStringList& sesiones)
{
    for (const QString& sesion : sesiones)
        GetGestorEnganchesClient()->RemotoRunDesconectar(acceso.url, sesion, false);
}

void tst_soluciones_viajan::initTestCase()
{
    ZCEsperaServidor::Instala();
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaErrores, "prueba");
    // From here on an error message ends up in m_mensajes, where tests can count and read it.
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
    // QFAIL has to be called from the test function itself, so an Aviso thrown by a helper is
    // caught here and its text becomes the failure. Other tests do the same.
    try {
        // The log of requests is for openingAWizardAsksNothing, which takes its size as the
        // measure of what the server has been asked.
        m_origen =
            std::make_unique<ServidorLocal>(Ruta("origen"), "0", QStringList{"--log-requests", Ruta("peticiones")});
        const Acceso& acceso = m_origen->GetAcceso();
        const QString enganche = Entra(acceso);
        // Who may make solutions, and administers nothing.
        unsigned short error = 0;
        ZUserGroup creadores;
        creadores.setName("desarrollo");
        creadores.setCanCreateSolutions(true);
        // The group goes first, and its id is read afterwards for the user who belongs to it.
        QVERIFY(RemotoAdminAddGrupoUsuarios(acceso.url, enganche, creadores, &error));
        ZUser dora;
        dora.setName("dora");
        dora.SetPassword("suya");
        dora.addGroup(creadores.id());
        QVERIFY(RemotoAdminAddUsuario(acceso.url, enganche, dora, &error));

        SitioImportado tienda;
        tienda.sitio.nombre = "tienda";
        tienda.sitio.version = "1.0";
        // Two boxes make the solution: the data, with one table, and an application that inherits
        // them. Their identifiers are set by hand because later tests load them as "tienda.zcd"
        // and "tienda.zca".
        ZCMapCaja* datos = GetEstibador()->NewCajaDatos();
        datos->SetIdentificador("tienda.zcd");
        datos->SetNombre("Tablas");
        Tabla clientes(datos, "CLIENTES", "Clientes", "Cliente");
        clientes.Codigo("Número", gclSiguiente, 5);
        clientes.Texto("NAME", "Nombre", 48);
        clientes.Indice("ID", "Número", tiClaveUnica, {"ID"});
        ZCMapCaja* aplicacion = GetEstibador()->NewCajaAplicacion();
        aplicacion->SetIdentificador("tienda.zca");
        aplicacion->SetNombre("Mostrador");
        aplicacion->AddCajaHeredada(datos);
        // The boxes are turned into bytes while they are still open, both at build 1; what is
        // installed below is these bytes and no longer the boxes.
        for (ZCMapCaja* caja : {datos, aplicacion}) {
            caja->SetBuild(1, QDateTime::currentDateTime());
            tienda.cajas.append({caja->GetIdentificador(), qCompress(DatosDeCaja(caja))});
        }
        GetEstibador()->CerrarAllCajas();
        QString motivo;
        QVERIFY2(InstaladorSolucion(acceso.url, enganche, tienda).Instala(&motivo), qPrintable(motivo));
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

/// By keys alone, and by somebody who is no administrator: the new solution is his to see, fill and install.
void tst_soluciones_viajan::aSolutionFromNothing()
{
    const Acceso& acceso = m_origen->GetAcceso();
    int entradas = 0;
    QStringList paginas;
    // Forgets the session that initTestCase left, so the wizard has to ask for one; that is why
    // the function passed to it must be called exactly once.
    GetGestorEnganchesClient()->DeleteEnganche(acceso.url);
    const Manos manos([&](QWidget* ventana) {
        auto* wizard = qobject_cast<ZCNuevaSolucionWizard*>(ventana);
        QWidget* foco = ventana->focusWidget();
        // Keys go to the widget that has the focus, so nothing is typed until the window is
        // active. Returning early just leaves it for another visit of the callback.
        if (!wizard || !foco || !QTest::qWaitForWindowActive(ventana))
            return;
        // The page is recognised by the class of the focused widget's parent, so a field put
        // inside another container would not be recognised, and nothing would be typed in it.
        const QString pagina = foco->parentWidget()->metaObject()->className();
        paginas += pagina;
        // The colon is typed on purpose: the name that comes out has an underscore in its place,
        // "tienda_ nueva".
        if (pagina == "ZCNuevaSolucionInicioPage")
            QTest::keyClicks(foco, "tienda: nueva");
        else if (pagina == "ZCNuevaSolucionPlantillasPage")
            QTest::keyClick(foco, Qt::Key_End);
        else if (pagina == "ZCNuevaSolucionCajasPage") {
            // The first field names the application and the one after Tab the data, as the sorted
            // boxes confirm further down.
            QTest::keyClicks(foco, "Mostrador");
            QTest::keyClick(foco, Qt::Key_Tab);
            QTest::keyClicks(ventana->focusWidget(), "Tablas");
        }
        // The focus is asked for again because Tab may have moved it. Return takes the wizard to
        // its next page, and at the last one finishes it.
        QTest::keyClick(ventana->focusWidget(), Qt::Key_Return);
    });
    // Signs in as dora, who may make solutions but is no administrator, so the checks that follow
    // are made with her rights.
    const ZCSitio* sitio = NuevaSolucion(nullptr, acceso.url, [&](const QString& servidor) {
        ++entradas;
        return servidor == acceso.url && !Entra(acceso, "dora", "suya").isEmpty();
    });
    QVERIFY2(sitio, qPrintable(m_mensajes.join('|')));
    QCOMPARE(entradas, 1);
    QCOMPARE(sitio->nombre, QString("tienda_ nueva"));
    QCOMPARE(sitio->estilo, quint8(0));
    // This list is the test's own, and is deleted below once its names and identifiers have been
    // compared.
    QList<ZCMapCaja*> cajas;
    QVERIFY(GetEstibador()->LoadDirSitio(const_cast<ZCSitio*>(sitio), cajas));
    QCOMPARE(cajas.size(), 2);
    QVERIFY(sitio->puedeCrearCajas);
    // Sorting by type puts the data before the application, so the checks do not depend on the
    // order in which the boxes were listed.
    std::sort(cajas.begin(), cajas.end(), [](auto* a, auto* b) { return a->GetTipo() < b->GetTipo(); });
    QCOMPARE(cajas.at(0)->GetNombre() + cajas.at(1)->GetNombre(), QString("TablasMostrador"));
    QCOMPARE(cajas.at(1)->GetIDCajasHeredadas(), QStringList(cajas.at(0)->GetIdentificador()));
    QCOMPARE(cajas.at(0)->GetBuild(), 1U);
    const ZCMapCaja* abierta = GetEstibador()->LoadCajaAplicacion(sitio, cajas.at(1)->GetIdentificador(), {}, nullptr);
    // An inherited box that could not be found would be a null in this list; the new application
    // must find its data.
    QVERIFY(abierta && !abierta->GetCajasHeredadas().contains(nullptr));
    QVERIFY(GetMarcoInicio(abierta));
    QCOMPARE(abierta->GetIdiomas().size(), 1);
    QCOMPARE(abierta->GetIdiomas().first().name(), QLocale().name());
    bool releida = false;
    QVERIFY(GetEstibador()->BloquearCaja(const_cast<ZCMapCaja*>(abierta), false, releida));
    qDeleteAll(cajas);
    // Installing under her session too shows that a solution just made can be installed by whoever
    // made it.
    QList<ZCInstanciaDatos> datos;
    QList<ZCInstanciaApp> apps;
    unsigned short error = 0;
    QVERIFY(RemotoAdminInstalarSolucion(acceso.url, GetGestorEnganchesClient()->GetEnganche(acceso.url).m_sEnganche,
                                        sitio->nombre, datos, apps, &error));
    QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join('|')));
}

void tst_soluciones_viajan::aTakenNameKeepsTheAnswers()
{
    const Acceso& acceso = m_origen->GetAcceso();
    Entra(acceso);
    int veces = 0;
    QString quedaba;
    // Gives the name "tienda", which is taken, and presses on to "Finalizar": veces becomes 1 and
    // the refusal appears. Its message is closed with OK, "Atrás" is pressed until a text field
    // shows, what it still holds is kept in quedaba, and "otra" is written there. From then on
    // quedaba is not empty, and the wizard goes forward to the end.
    const Manos manos([&](QWidget* ventana) {
        // Comes first because a message stands in front of the wizard and has to be closed before
        // anything else can be pressed.
        if (Manos::Pulsa(ventana, "OK"))
            return;
        auto* nombre = Manos::Visible<QLineEdit>(ventana);
        if (veces == 1 && quedaba.isEmpty()) {
            if (!nombre) {
                Manos::Pulsa(ventana, QString::fromUtf8("Atrás"));
                return;
            }
            quedaba = nombre->text();
            nombre->setText("otra");
        } else if (nombre && !veces) {
            nombre->setText("tienda");
        }
        if (Manos::Pulsa(ventana, "Finalizar"))
            ++veces;
        else
            Manos::Pulsa(ventana, "Siguiente");
    });
    const ZCSitio* sitio = NuevaSolucion(nullptr, acceso.url, [](const QString&) { return true; });
    QVERIFY(sitio);
    QCOMPARE(quedaba, QString("tienda"));
    QCOMPARE(sitio->nombre, QString("otra"));
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("Ya hay otro con ese nombre"), qPrintable(m_mensajes.first()));
}

void tst_soluciones_viajan::aRefusalKeepsTheAnswers_data()
{
    // The word that goes after the equals sign in the server's --fail option.
    QTest::addColumn<QString>("como");
    QTest::newRow("no right") << "11";
    QTest::newRow("a lost link") << "antes";
}

/// One sentence says so, and the wizard is back at its last page, which knows them.
void tst_soluciones_viajan::aRefusalKeepsTheAnswers()
{
    QFETCH(QString, como);
    try {
        // The option names one command, as a letter and two hexadecimal digits: a command whose
        // number were 10 would be written D0a. The command is the one that carries the solution to
        // the server.
        const QString falla =
            QStringLiteral("D%1=%2*1").arg(int(ComDev::SitioImportarPaso2), 2, 16, QChar('0')).arg(como);
        // A folder for each row, since a server started on the folder of another row would find
        // that row's files.
        const ServidorLocal servidor(Ruta("rehusa" + como), "0", {"--fail", falla});
        const Acceso& acceso = servidor.GetAcceso();
        Entra(acceso);
        bool pedida = false;
        QString quedan;
        // Goes forward until "Finalizar" has been pressed, which sets pedida. When the wizard is
        // met again after the refusal, the visible labels are gathered to see whether the name is
        // still among them, and the wizard is rejected so that NuevaSolucion can return.
        const Manos manos([&](QWidget* ventana) {
            if (Manos::Pulsa(ventana, "OK") || !qobject_cast<ZCBaseWizard*>(ventana))
                return;
            if (pedida) {
                for (const QLabel* texto : ventana->findChildren<QLabel*>())
                    if (texto->isVisible())
                        quedan += texto->text();
                qobject_cast<QDialog*>(ventana)->reject();
                return;
            }
            auto* nombre = Manos::Visible<QLineEdit>(ventana);
            // Filled in only when empty, so a name already given is not typed twice.
            if (nombre && nombre->text().isEmpty())
                QTest::keyClicks(nombre, "Molinos");
            pedida = Manos::Pulsa(ventana, "Finalizar") || pedida;
            if (!pedida)
                Manos::Pulsa(ventana, "Siguiente");
        });
        QVERIFY(!NuevaSolucion(nullptr, acceso.url, [](const QString&) { return true; }));
        QVERIFY2(quedan.contains("Molinos"), qPrintable(quedan));
        QCOMPARE(m_mensajes.size(), 1);
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

/// A server is asked when its answer is needed. When it does not answer then, the wait is given up, and the wizard too.
void tst_soluciones_viajan::openingAWizardAsksNothing()
{
    const Acceso& acceso = m_origen->GetAcceso();
    Entra(acceso);
    ZCSitio* sitio = Sitio(acceso, "tienda");
    QVERIFY(sitio);
    ZCMapCaja* aplicacion = GetEstibador()->LoadCajaAplicacion(sitio, "tienda.zca", {}, nullptr);
    QVERIFY(aplicacion && aplicacion->GetCajasHeredadas().size() == 1);
    ZCMapCaja* datos = aplicacion->GetCajasHeredadas().first();
    // Locked beforehand, so that the wizards below find boxes that can be changed and the requests
    // for it are not counted as theirs.
    for (ZCMapCaja* caja : {aplicacion, datos}) {
        bool releida = false;
        QVERIFY(GetEstibador()->BloquearCaja(caja, false, releida));
    }
    // A new QFileInfo for every call, because one that is kept may answer with the size it has
    // remembered.
    const auto peticiones = [this] { return QFileInfo(Ruta("peticiones")).size(); };
    // Each entry opens one wizard and tells whether it made something. They differ in what they
    // return, so a bool hides that from the loop.
    const std::pair<const char*, std::function<bool()>> asistentes[] = {
        {"table", [&] { return NuevoConAsistente(moTabla, datos, nullptr) != nullptr; }},
        {"form", [&] { return NuevoConAsistente(moFormulario, aplicacion, nullptr) != nullptr; }},
        {"grid", [&] { return NuevoConAsistente(moRejilla, aplicacion, nullptr) != nullptr; }},
        {"solution",
         [&] { return NuevaSolucion(nullptr, acceso.url, [](const QString&) { return true; }) != nullptr; }},
    };
    for (const auto& [nombre, abre] : asistentes) {
        const qint64 antes = peticiones();
        // Stays at -1 until the wizard is first seen; then it takes the size of the log at that
        // moment.
        qint64 abierto = -1;
        int pasos = 0;
        // The first visit records the log and stops the server with SIGSTOP, so a request made
        // from then on gets no answer. If a page needs one, the window of the wait appears and is
        // given up, and whatever dialog comes after it is rejected. Otherwise the wizard is led
        // forward and finally rejected.
        const Manos manos([&](QWidget* ventana) {
            if (qobject_cast<ZCEsperaServidor*>(ventana)) {
                ZCEsperaServidor::Abandona();
                return;
            }
            auto* wizard = qobject_cast<ZCBaseWizard*>(ventana);
            if (!wizard) { // what went wrong
                qobject_cast<QDialog*>(ventana)->reject();
                return;
            }
            if (abierto < 0) {
                abierto = peticiones();
                Senala(m_origen->GetProceso(), SIGSTOP);
            }
            // Painting the page makes it fetch whatever it needs to draw itself, while the server
            // is stopped. QVERIFY in here returns from the callback, not from the test.
            QVERIFY(!wizard->grab().isNull());
            if (auto* texto = Manos::Visible<QLineEdit>(ventana); texto && texto->text().isEmpty())
                texto->setText("Molinos");
            // The last step would make it.
            if (++pasos > 8 || !Manos::Pulsa(ventana, "Siguiente"))
                wizard->reject();
        });
        const bool hecho = abre();
        // Before the checks, because a failing QVERIFY2 returns at once and would leave the server
        // stopped for the tests that follow.
        Senala(m_origen->GetProceso(), SIGCONT);
        QVERIFY2(!hecho, nombre);
        QVERIFY2(abierto == antes, nombre);
    }
}

// Installs tienda.zpi, whatever package has that name at the time. Questions are answered with
// botones in order, and with "Sustituir" once they run out; their texts stay in m_preguntas. hecho
// is what InstalaPaquete returned, and the result is the text of the last page, followed by the
// groups if that page offers them.
QString tst_soluciones_viajan::Instala(const Acceso& acceso, const QString& enganche, bool& hecho,
                                       const QStringList& botones)
{
    QString fin;
    QStringList quedan = botones;
    m_preguntas.clear();
    const Manos manos([&](QWidget* ventana) {
        auto* pregunta = qobject_cast<QMessageBox*>(ventana);
        if (pregunta || qobject_cast<ZCQuienTrabajaDlg*>(ventana)) {
            const auto* quienes = ventana->findChild<QTreeWidget*>();
            // A message is noted with its default button, so that a test can check what Enter
            // would do; the '&' that marks the shortcut is removed first. The dialog of who is at
            // work is noted by the first two columns of its first row.
            m_preguntas += pregunta ? pregunta->text() + '\n' + pregunta->informativeText() +
                                          "\nEnter: " + pregunta->defaultButton()->text().remove('&')
                                    : quienes->topLevelItem(0)->text(0) + ", " + quienes->topLevelItem(0)->text(1);
            const QString boton = quedan.isEmpty() ? "Sustituir" : quedan.takeFirst();
            if (!Manos::Pulsa(ventana, boton)) { // that would last for ever
                fin += "No hay " + boton;
                qobject_cast<QDialog*>(ventana)->reject();
            }
            return;
        }
        // Stops at the first button that could be pressed, so what follows runs on a page with
        // neither of them: while it installs, or at the end.
        if (!qobject_cast<ZCInstalarPaqueteWizard*>(ventana) || Manos::Pulsa(ventana, "Siguiente") ||
            Manos::Pulsa(ventana, "Instalar"))
            return;
        if (auto* texto = Manos::Visible<QTextBrowser>(ventana))
            fin = texto->toPlainText();
        if (auto* grupos = Manos::Visible<ZCListBoxCheck>(ventana)) {
            QStringList nombres;
            // A ticked group is marked with a plus, as in "Grupos: ventas+".
            for (int i = 0; i < grupos->count(); ++i)
                nombres += grupos->item(i)->text() + (grupos->isChecked(i) ? "+" : "");
            fin += "\nGrupos: " + nombres.join(',');
        }
        if (m_cierraConEscape)
            QTest::keyClick(ventana, Qt::Key_Escape);
        else
            Manos::Pulsa(ventana, "Finalizar");
    });
    hecho = InstalaPaquete(Ruta("tienda.zpi"), acceso.url, enganche, nullptr);
    return fin;
}

/// To whoever packs it, and to whoever opens it alone.
void tst_soluciones_viajan::whatIsInheritedFromElsewhereIsNamed()
{
    auto* sitio = new ZCSitio;
    sitio->nombre = "apoyada";
    sitio->estilo = ZCSitio::esLocal;
    QVERIFY(GetEstibador()->CrearSitio(sitio));
    ZCMapCaja* comunes = GetEstibador()->NewCajaDatos();
    comunes->SetNombre("Comunes");
    ZCMapCajaDatos* datos = GetEstibador()->NewCajaDatos(sitio);
    datos->AddCajaHeredada(comunes);
    // Copied now, because the box is closed before it is loaded again by this identifier.
    const QString id = datos->GetIdentificador();
    QVERIFY(GetEstibador()->SaveCajaDatos(datos, true));
    GetEstibador()->CerrarAllCajas();

    QStringList textos;
    {
        // The callback lives in its own block: it must be gone before the box is opened below,
        // which is another matter.
        const Manos manos([&](QWidget* ventana) {
            if (!qobject_cast<ZCEmpaquetarDlg*>(ventana))
                return;
            // The tree shows once the package is made, so its presence tells the result from the
            // form that asks for the file.
            if (Manos::Visible<QTreeView>(ventana)) {
                for (const QLabel* texto : ventana->findChildren<QLabel*>())
                    if (texto->isVisible())
                        textos += texto->text();
                Manos::Pulsa(ventana, "Cerrar");
                return;
            }
            // Fields of this dialog are found by position, here and in the other tests that pack:
            // the fifth is the file to write. Adding a field before it means changing those
            // numbers too.
            ventana->findChildren<QLineEdit*>().at(4)->setText(Ruta("apoyada.zpi"));
            Manos::Pulsa(ventana, "Empaquetar");
        });
        QVERIFY(EmpaquetaSolucion(sitio, nullptr));
    }
    QCOMPARE(textos.filter("hereda de otras soluciones: Comunes").size(), 1);

    GetEstibador()->SetModoEdicion(true);
    // Loads although what it inherits is missing; the one message expected is about that, so
    // packing must have caused none.
    QVERIFY(GetEstibador()->LoadCajaDatos(sitio, id, {}, nullptr));
    GetEstibador()->SetModoEdicion(false);
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("Comunes\n\nAbra también la solución"), qPrintable(m_mensajes.first()));
}

void tst_soluciones_viajan::packAndInstall()
{
    try {
        Entra(m_origen->GetAcceso());
        // Any small picture would do, as long as there is a file whose path can be written in the
        // dialog.
        QImage logo(32, 32, QImage::Format_RGB32);
        logo.fill(Qt::red);
        QVERIFY(logo.save(Ruta("r.png")));
        QStringList contenido;
        const Manos manos([&](QWidget* ventana) {
            auto* dialogo = qobject_cast<ZCEmpaquetarDlg*>(ventana);
            if (!dialogo)
                return;
            if (auto* arbol = Manos::Visible<QTreeView>(ventana)) {
                // Only the top level of the package is listed, and it is sorted before comparing
                // because its order does not matter here.
                for (int i = 0; i < arbol->model()->rowCount(); ++i)
                    contenido += arbol->model()->index(i, 0).data().toString();
                Manos::Pulsa(ventana, "Cerrar");
                return;
            }
            const QList<QLineEdit*> campos = ventana->findChildren<QLineEdit*>();
            // The tags are part of the name. The last page is read as plain text further down, and
            // they would be missing from it if the name had been taken for markup.
            campos.at(0)->setText("La <b>Ribera</b>");
            campos.at(2)->setText(Ruta("r.png"));
            campos.at(4)->setText(Ruta("tienda.zpi"));
            Manos::Pulsa(ventana, "Empaquetar");
        });
        QVERIFY(EmpaquetaSolucion(Sitio(m_origen->GetAcceso(), "tienda"), nullptr));
        contenido.sort();
        QCOMPARE(contenido, (QStringList{"cajas", "installinfo.zii", "instancias.inf", "resources"}));
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }

    try {
        // Stays up after this test, with the user eva and the record added at the end, which
        // newerVersionKeepsTheRecords counts.
        m_destino = std::make_unique<ServidorLocal>(Ruta("destino"), "0");
        const Acceso& acceso = m_destino->GetAcceso();
        const QString enganche = Entra(acceso);
        unsigned short error = 0;
        ZUserGroup ventas;
        ventas.setName("ventas");
        QVERIFY(RemotoAdminAddGrupoUsuarios(acceso.url, enganche, ventas, &error));
        ZUser eva;
        eva.setName("eva");
        eva.SetPassword("suya");
        eva.addGroup(ventas.id());
        QVERIFY(RemotoAdminAddUsuario(acceso.url, enganche, eva, &error));

        bool hecho = false;
        m_cierraConEscape = true; // what is ticked counts all the same
        const QString fin = Instala(acceso, enganche, hecho);
        // Put back before the checks, since a failing one returns and later tests would close
        // their wizards with Escape.
        m_cierraConEscape = false;
        QVERIFY2(hecho, qPrintable(fin + m_mensajes.join('|')));
        QVERIFY2(fin.contains("La <b>Ribera</b> ha sido instalado"), qPrintable(fin));
        QVERIFY2(fin.endsWith("Grupos: ventas+"), qPrintable(fin)); // the only one is ticked
        // Nothing was there before, so there was nothing to ask.
        QVERIFY(m_preguntas.isEmpty());

        // She signs in and works.
        QStringList sesiones;
        QVERIFY(Trabaja(acceso, "eva", "suya", sesiones));
        Deja(acceso, sesiones);
        Sesion sesion(acceso);
        sesion.Agrega(sesion.Nueva("CLIENTES").Pon("NAME", "Ana"));
        sesion.Confirma();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

void tst_soluciones_viajan::unpackingIsGivenUp()
{
    const QTemporaryDir carpeta;
    ZCInstalacionInfo info;
    QList<int> avances;
    // Makes a progress function that says stop at the given call. With 2, the first call leaves
    // one entry and 1 < 2 goes on; the second leaves two and 2 < 2 is false. The list is emptied
    // when the function is made, not when it is called.
    const auto hasta = [&avances](int cuantos) {
        avances.clear();
        return [&avances, cuantos](int milesimas) {
            avances += milesimas;
            return avances.size() < cuantos;
        };
    };
    QVERIFY(!DesempaquetaInstalacion(Ruta("tienda.zpi"), carpeta.path(), info, hasta(2)));
    // Exactly two reports: after being told to stop it does not report again.
    QCOMPARE(avances.size(), 2);
    QVERIFY(m_mensajes.isEmpty()); // who has given it up knows
    QVERIFY(DesempaquetaInstalacion(Ruta("tienda.zpi"), carpeta.path(), info, hasta(1000)));
    // Progress is counted in thousandths, so a complete run ends at 1000, and it must not go
    // backwards on the way.
    QCOMPARE(avances.last(), 1000);
    QVERIFY(std::is_sorted(avances.cbegin(), avances.cend()));
}

// Signs in, loads, locks, changes, saves and closes. Pointers to boxes that the caller had open
// are not to be used afterwards, since CerrarAllCajas closes those too. A change that does nothing
// still saves.
bool tst_soluciones_viajan::Cambia(const Acceso& acceso, const std::function<void(ZCMapCaja*)>& cambia)
{
    Entra(acceso);
    ZCMapCajaAplicacion* caja = GetEstibador()->LoadCajaAplicacion(Sitio(acceso, "tienda"), "tienda.zca", {}, nullptr);
    bool releida = false;
    if (!caja || !GetEstibador()->BloquearCaja(caja, false, releida))
        return false;
    cambia(caja);
    const bool bien = GetEstibador()->SaveCajaAplicacion(caja, true);
    GetEstibador()->CerrarAllCajas();
    return bien;
}

bool tst_soluciones_viajan::Empaqueta(const char* comentarios)
{
    const Acceso& origen = m_origen->GetAcceso();
    // value(4) gives null where there are fewer fields, so the callback can meet other windows.
    // Either button is pressed, not both: "Empaquetar" while the form is there, "Cerrar" at the
    // end.
    const Manos manos([&](QWidget* ventana) {
        if (auto* fichero = ventana->findChildren<QLineEdit*>().value(4))
            fichero->setText(Ruta("tienda.zpi"));
        Manos::Pulsa(ventana, "Empaquetar") || Manos::Pulsa(ventana, "Cerrar");
    });
    // The solution is looked up after Cambia has signed in and renewed the list, not before; &&
    // guarantees that order.
    return Cambia(origen, [&](ZCMapCaja* caja) { caja->SetComentarios(comentarios); }) &&
           EmpaquetaSolucion(Sitio(origen, "tienda"), nullptr);
}

void tst_soluciones_viajan::newerVersionKeepsTheRecords()
{
    QVERIFY(m_destino);
    try {
        const Acceso &origen = m_origen->GetAcceso(), &acceso = m_destino->GetAcceso();
        {
            Entra(origen);
            ZCMapCajaDatos* datos = GetEstibador()->LoadCajaDatos(Sitio(origen, "tienda"), "tienda.zcd", {}, nullptr);
            bool releida = false;
            QVERIFY(datos && GetEstibador()->BloquearCaja(datos, false, releida));
            datos->NewObjeto(moVariable); // for which people have to leave
            QVERIFY(GetEstibador()->SaveCajaDatos(datos, true));
        }
        QVERIFY(Empaqueta("dos"));
        // The temporary session ends with this statement, so it is not itself somebody at work
        // when the installation starts.
        const int antes = Sesion(acceso).Lee("CLIENTES", "ID").size();
        QVERIFY(antes > 0);
        const QString enganche = Entra(acceso);

        // Who is asked may say no.
        bool hecho = true;
        QString fin = Instala(acceso, enganche, hecho, {"Cancel"});
        QVERIFY(!hecho);
        QVERIFY2(fin.contains("En el servidor no ha cambiado nada."), qPrintable(fin));
        QCOMPARE(m_preguntas.size(), 1);
        QVERIFY2(m_preguntas.first().contains(QString::fromUtf8("tienda ya está en el servidor")),
                 qPrintable(m_preguntas.first()));

        // Somebody is at work.
        QStringList sesiones;
        QVERIFY(Trabaja(acceso, "eva", "suya", sesiones));
        // Three answers for three questions: replace it, try again while eva is still there, and
        // leave it for later. Asking again after "Reintentar" is what makes the third.
        fin = Instala(acceso, enganche, hecho, {"Sustituir", "Reintentar", QString::fromUtf8("Más tarde")});
        QVERIFY(!hecho);
        QCOMPARE(m_preguntas.size(), 3);
        QVERIFY2(m_preguntas.at(1).startsWith("eva, "), qPrintable(m_preguntas.at(1)));
        QVERIFY2(fin.contains(QString::fromUtf8("sigue con la de antes")), qPrintable(fin));
        // Without this, the next installation would be asked about eva again.
        Deja(acceso, sesiones);

        // What is there already is not asked about again, nor what somebody has said of it when he installed it.
        {
            // The box is read and written as bytes under the same session, without opening it in
            // an editor. The table gets a mark and the build goes up by one, so the server holds
            // something the package does not have.
            QByteArray guardada, marcada;
            QCOMPARE(RemotoDevCajaLockAbrir(acceso.url, enganche, "tienda", "tienda.zcd", 0, guardada), ErrorZatp::OK);
            ZCMapCajaDatos datos;
            QDataStream lee(guardada), escribe(&marcada, QIODevice::WriteOnly);
            QVERIFY(datos.LoadBinary(lee));
            datos.GetObjeto(moTabla, ZCIdentificadorPrimario("CLIENTES"))->SetMarca("COMPRADORES");
            datos.SetBuild(datos.GetBuild() + 1, QDateTime::currentDateTime());
            datos.SaveBinary(escribe);
            QCOMPARE(RemotoDevCajaGuardar(acceso.url, enganche, "tienda", "tienda.zcd", true, marcada), ErrorZatp::OK);
        }
        fin = Instala(acceso, enganche, hecho);
        QVERIFY2(hecho, qPrintable(fin));
        // No question at all this time: the package was accepted before, and neither the mark nor
        // the groups are a reason to ask.
        QVERIFY(m_preguntas.isEmpty() && !fin.contains("Grupos"));
        QCOMPARE(Sesion(acceso).Lee("CLIENTES", "ID").size(), antes);

        // An older package than what the server has.
        QVERIFY(QFile::rename(Ruta("tienda.zpi"), Ruta("vieja.zpi")));
        QVERIFY(Empaqueta("tres") && Empaqueta("cuatro"));
        Entra(acceso);
        fin = Instala(acceso, GetGestorEnganchesClient()->GetEnganche(acceso.url).m_sEnganche, hecho);
        QVERIFY2(hecho, qPrintable(fin));
        // QFile::rename does not replace an existing file, so the newer package has to go first.
        QFile::remove(Ruta("tienda.zpi"));
        QVERIFY(QFile::rename(Ruta("vieja.zpi"), Ruta("tienda.zpi")));
        fin = Instala(acceso, GetGestorEnganchesClient()->GetEnganche(acceso.url).m_sEnganche, hecho);
        QVERIFY2(hecho, qPrintable(fin));
        QVERIFY2(m_preguntas.value(0).contains(QString::fromUtf8("más nuevo que el del paquete")),
                 qPrintable(m_preguntas.value(0)));
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

/// The customer saves once, the maker as often or more: builds that were counted in two places tell nothing.
void tst_soluciones_viajan::theCustomersFormIsPutAside()
{
    QVERIFY(m_destino);
    try {
        const Acceso& acceso = m_destino->GetAcceso();
        const ZCIdentificadorPrimario visitas("VISITAS");
        // How many times the maker saves against one save of the customer. With 1 there is just
        // Empaqueta, which saves too; with 10, nine plain saves and then Empaqueta.
        for (int veces : {1, 2, 10}) {
            bool hecho = false;
            // The customer's own form, which the maker's version does not have and which would be
            // lost if the box were simply replaced.
            QVERIFY(Cambia(
                acceso, [&](ZCMapCaja* caja) { caja->NewObjeto(moFormulario)->SetIdentificadorOnly(visitas, true); }));
            for (int i = 1; i <= veces; ++i)
                QVERIFY(i < veces ? Cambia(m_origen->GetAcceso(), [](ZCMapCaja*) {}) : Empaqueta("otra"));
            const QString enganche = Entra(acceso);
            const QString fin = Instala(acceso, enganche, hecho);
            QVERIFY2(hecho, qPrintable(fin));
            QCOMPARE(m_preguntas.size(), 1);
            // The question has to name the box whose changes are at stake, not merely the
            // solution.
            QVERIFY2(m_preguntas.first().contains("\nMostrador: del "), qPrintable(m_preguntas.first()));
            QVERIFY2(fin.contains("Mostrador") && fin.contains("Versiones apartadas"), qPrintable(fin));

            ZCMapCajaAplicacion* caja =
                GetEstibador()->LoadCajaAplicacion(Sitio(acceso, "tienda"), "tienda.zca", {}, nullptr);
            // The server now has the maker's application, without the form; the version that had
            // it must be among those put aside.
            QVERIFY(caja && !caja->GetObjeto(moFormulario, visitas));
            QStringList apartadas = GetEstibador()->GetApartadas(caja);
            // The list may include versions from another server, such as the maker's, and these
            // are skipped until one from this server comes first.
            while (!apartadas.isEmpty() && GetServidorAparte(apartadas.first()) != acceso.url)
                apartadas.removeFirst(); // what was put back has left a version of this second, too
            QVERIFY(!apartadas.isEmpty());
            bool releida = false;
            // Putting a version back needs the lock. The form returning with it shows that what
            // was put aside is the customer's work and not the new version.
            QVERIFY(GetEstibador()->BloquearCaja(caja, false, releida) &&
                    GetEstibador()->Repon(caja, apartadas.first()));
            QVERIFY(caja->GetObjeto(moFormulario, visitas));
            GetEstibador()->CerrarAllCajas();
        }
        // What cannot be kept is not replaced.
        QString carpeta;
        // The local folder is removed and a plain file takes its path, so the folder cannot be
        // created again and nothing can be put aside in it.
        QVERIFY(Sitio(acceso, "tienda")->GetPathLocal(carpeta) && QDir(carpeta).removeRecursively());
        // cleanPath drops a trailing slash, with which the path could not be opened as a file.
        QFile enSuSitio(QDir::cleanPath(carpeta));
        QVERIFY(enSuSitio.open(QIODevice::WriteOnly) && Empaqueta("y otra"));
        bool hecho = true;
        const QString fin = Instala(acceso, Entra(acceso), hecho);
        // Removed before the check, so that a failure does not leave the file in the way of later
        // tests.
        QVERIFY(enSuSitio.remove());
        QVERIFY2(!hecho && fin.contains("no ha cambiado nada"), qPrintable(fin));
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

void tst_soluciones_viajan::anotherSolutionOfTheSameName()
{
    try {
        const ServidorLocal servidor(Ruta("ajeno"), "0");
        const Acceso& acceso = servidor.GetAcceso();
        // Shares the name "tienda" with the package and nothing else: its one box is "Libros",
        // with an identifier of its own.
        SitioImportado ajena;
        ajena.sitio.nombre = "tienda";
        ZCMapCaja* datos = GetEstibador()->NewCajaDatos();
        datos->SetNombre("Libros");
        ajena.cajas.append({datos->GetIdentificador(), qCompress(DatosDeCaja(datos))});
        GetEstibador()->CerrarAllCajas();
        const QString enganche = Entra(acceso);
        QVERIFY(InstaladorSolucion(acceso.url, enganche, ajena).Instala(nullptr));

        bool hecho = true;
        const QString fin = Instala(acceso, enganche, hecho, {"Cancel"});
        QVERIFY(!hecho);
        QVERIFY2(fin.contains("En el servidor no ha cambiado nada."), qPrintable(fin));
        // The question shows what would be replaced, and Enter alone must not replace it. value(0)
        // is an empty text when nothing was asked, so the check fails there before first() is
        // reached.
        QVERIFY2(m_preguntas.value(0).contains("Libros") && m_preguntas.first().endsWith("Enter: Cancel"),
                 qPrintable(m_preguntas.value(0)));
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

/// A link in another solution stops whether something is kept on the server or not.
void tst_soluciones_viajan::whatStaysElsewhereIsNotKept()
{
    ZCCambioInstalacion enlace, campo;
    enlace.tipo = ZCCambioInstalacion::EnlaceCambiado;
    enlace.texto = "propia";
    campo.tipo = ZCCambioInstalacion::CampoQuitado;
    const auto seConserva = [](const CambiosInstalacion& cambios) {
        ZCCambiosInstalacionDlg dialogo("tienda", cambios, nullptr);
        // isHidden() and not isVisible(): the dialog is not shown, so isVisible() would be false
        // either way. The search stays with direct children, so that a box deeper inside is not
        // taken for this one.
        return !dialogo.findChild<QCheckBox*>({}, Qt::FindDirectChildrenOnly)->isHidden();
    };
    // The changed link alone hides the offer to keep something; a removed field beside it brings
    // the offer back.
    QVERIFY(!seConserva({enlace}));
    QVERIFY(seConserva({enlace, campo}));
}

void tst_soluciones_viajan::aLongQuestionHidesNothing()
{
    ZCCambioInstalacion notas;
    notas.tipo = ZCCambioInstalacion::CampoRenombrado;
    // The word with its space has 9 characters, so each of the three added lines has 72: wide
    // enough to ask for a scroll bar if the text did not wrap.
    notas.campo = notas.texto = "Notas" + QString("\n" + QString("palabras ").repeated(8)).repeated(3);
    ZCCambiosInstalacionDlg dialogo("tienda", {notas}, nullptr);
    // The width and the scroll range are worked out once the dialog is shown.
    dialogo.show();
    // A maximum of 0 means there is nothing to the right that cannot be seen.
    QCOMPARE(dialogo.findChild<QScrollArea*>()->horizontalScrollBar()->maximum(), 0);
}

void tst_soluciones_viajan::whatGoesWrong_data()
{
    QTest::addColumn<int>("grupo");
    QTest::addColumn<int>("comando");
    QTest::addColumn<QString>("como");
    QTest::addColumn<QString>("texto");
    // Rows of group D fail while the solution is carried to the server, those of group A when it
    // is to be installed. In the second case it has arrived, so the text says that it was not
    // installed and not that nothing changed.
    const int lleva = ComDev::SitioImportarPaso2, instala = ComAdmin::PreparaInstalacion;
    QTest::newRow("the disk is full") << int('D') << lleva << "25"
                                      << "no ha cambiado nada";
    QTest::newRow("no right to make solutions") << int('D') << lleva << "11"
                                                << "No tiene permiso";
    // With the link lost, before or on the way back, the client cannot tell whether the server did
    // it, and both rows expect it to say so.
    QTest::newRow("the link is lost before") << int('D') << lleva << "antes"
                                             << "No se sabe";
    QTest::newRow("the link is lost on the way back") << int('D') << lleva << "durante"
                                                      << "No se sabe";
    QTest::newRow("no right to install") << int('A') << instala << "11"
                                         << "pero no se ha instalado";
    QTest::newRow("the link is lost before it installs") << int('A') << instala << "durante"
                                                         << "pero no se ha instalado";
}

/// Installing again completes it.
void tst_soluciones_viajan::whatGoesWrong()
{
    QFETCH(int, grupo);
    QFETCH(int, comando);
    QFETCH(QString, como);
    QFETCH(QString, texto);
    try {
        // Letter, command in two hexadecimal digits, and how it fails: group D, a command numbered
        // 10 and "antes" would give D0a=antes*1.
        const QString falla = QStringLiteral("%1%2=%3*1").arg(QChar(grupo)).arg(comando, 2, 16, QChar('0')).arg(como);
        // The folder is named by a hash of that text, so each row has its own without signs such
        // as = and * in the path.
        const ServidorLocal servidor(Ruta(QString("falla%1").arg(qHash(falla))), "0", {"--fail", falla});
        const Acceso& acceso = servidor.GetAcceso();
        const QString enganche = Entra(acceso);
        bool hecho = true;
        QString fin = Instala(acceso, enganche, hecho);
        QVERIFY(!hecho);
        QVERIFY2(fin.contains("no se ha instalado") && fin.contains(texto), qPrintable(fin));
        // The same server, still running with the same option, now has to accept it, and without a
        // question about what the first attempt left.
        fin = Instala(acceso, enganche, hecho);
        QVERIFY2(hecho && fin.contains("ha sido instalado"), qPrintable(fin));
        QVERIFY(m_preguntas.isEmpty());
        Sesion sesion(acceso);
        // Reading the table proves that the data are installed and usable; it is empty because
        // nobody has added a record.
        QVERIFY(sesion.Lee("CLIENTES", "ID").isEmpty());
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

/// What it has when it is back, it has whole.
void tst_soluciones_viajan::aKilledServerIsCompleted()
{
    try {
        bool hecho = false;
        auto servidor = std::make_unique<ServidorLocal>(Ruta("muerto"), "0");
        const QString enganche = Entra(servidor->GetAcceso());
        std::thread verdugo;
        QString fin;
        {
            // The first time a progress bar is seen, a thread is started that kills the server 30
            // milliseconds later, in the middle of whatever it is doing. joinable() is what keeps
            // a second one from starting. Buttons are pressed by the callback inside Instala, not
            // by this one.
            const Manos manos([&](QWidget* ventana) {
                if (verdugo.joinable() || !Manos::Visible<QProgressBar>(ventana))
                    return;
                // The number of the process is copied, so the thread does not touch servidor,
                // which belongs to the test.
                verdugo = std::thread([pid = pid_t(servidor->GetProceso())] {
                    std::this_thread::sleep_for(std::chrono::milliseconds(30));
                    Senala(pid, SIGKILL);
                });
            });
            fin = Instala(servidor->GetAcceso(), enganche, hecho);
        }
        // A std::thread destroyed while joinable ends the program. It is not joinable if no
        // progress bar was seen. The block above has already ended the callback, which would
        // otherwise start another thread during the second installation.
        if (verdugo.joinable())
            verdugo.join();
        // Either end is good, since the kill may come before or after the work is done; what is
        // not allowed is a failure that does not say so.
        QVERIFY2(hecho || fin.contains("no se ha instalado"), qPrintable(fin));
        GetEstibador()->CerrarAllCajas();
        // The old object goes before the new one is made. Assigning directly would start the
        // second server on the folder while the first object still existed.
        servidor.reset();
        servidor = std::make_unique<ServidorLocal>(Ruta("muerto"), "0");
        // A new server process, so it is signed in to again instead of using the earlier session.
        fin = Instala(servidor->GetAcceso(), Entra(servidor->GetAcceso()), hecho);
        QVERIFY2(hecho, qPrintable(fin));
        QVERIFY(Sesion(servidor->GetAcceso()).Lee("CLIENTES", "ID").isEmpty());
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

/// Escape does not close the wizard meanwhile; its button gives up the wait.
void tst_soluciones_viajan::aStoppedServerIsGivenUp()
{
    try {
        const ServidorLocal servidor(Ruta("parado"), "0");
        const Acceso& acceso = servidor.GetAcceso();
        const QString enganche = Entra(acceso);
        bool parado = false;
        QString fin;
        // Goes forward to the page with "Instalar", stops the server and presses it. While it
        // waits, Escape is tried first and then "Cancelar". If Escape had closed the wizard, the
        // page with the result would not be reached, fin would stay empty and the last check would
        // fail.
        const Manos manos([&](QWidget* ventana) {
            if (!qobject_cast<ZCInstalarPaqueteWizard*>(ventana) || Manos::Pulsa(ventana, "Siguiente"))
                return;
            if (!parado) {
                Senala(servidor.GetProceso(), SIGSTOP);
                parado = true;
                Manos::Pulsa(ventana, "Instalar");
            } else if (auto* texto = Manos::Visible<QTextBrowser>(ventana)) {
                fin = texto->toPlainText();
                // At the end Escape does close it, and InstalaPaquete returns.
                QTest::keyClick(ventana, Qt::Key_Escape);
            } else {
                QTest::keyClick(ventana, Qt::Key_Escape);
                Manos::Pulsa(ventana, "Cancelar");
            }
        });
        const bool hecho = InstalaPaquete(Ruta("tienda.zpi"), acceso.url, enganche, nullptr);
        // Let go on before the checks, which return when they fail, so the process is not left
        // stopped.
        Senala(servidor.GetProceso(), SIGCONT);
        QVERIFY(!hecho);
        QVERIFY2(fin.contains("Se ha cancelado"), qPrintable(fin));
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

// The class is declared in this source and not in a header, so the code that moc generates for its
// slots has to be included below.
QTEST_MAIN(tst_soluciones_viajan)
#include "tst_soluciones_viajan.moc"
