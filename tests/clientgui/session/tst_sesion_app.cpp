/*
 * Drives one client session of the ribera example and checks what it offers besides the
 * connection: baskets, which are named lists of record numbers, and the server administration that
 * scripts reach. initTestCase lets a client enter, and the later slots work through m_app, the
 * root of that client. Qt Test runs the slots in the order of their declaration, and that order
 * counts: cestas() leaves its basket empty, and cestasDeVariosHilos() counts on that. The rows of
 * administracion() share one script engine, so they depend on each other as well.
 */
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/kinds/Cesta.h"
#include "core/model/ZCMapCaja.h"
#include "core/script/FuncionesScript.h"
#include "core/script/ZServerAdmin.h"
#include "core/values/ZCIdentificadorRef.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QScriptEngine>
#include <QtTest>

#include <thread>

/// What the session of an application has besides its connection: baskets, and the administration for scripts.
class tst_sesion_app : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cestas();
    void cestasDeVariosHilos();
    void cestasDeUnaTabla();
    void administracion_data();
    void administracion();
    void cleanupTestCase();

private:
    // Declared before the client, so that it is destroyed after it.
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    // Borrowed from m_cliente and not owned; it must not be used once cleanupTestCase has run.
    ZCMainSucursalRunApp* m_app = nullptr;
    // The application has a basket POR_PEDIR; NADA names none, and shows what the calls do with an
    // unknown name.
    const ZCIdentificadorPrimario m_cesta{"POR_PEDIR"}, m_nada{"NADA"};
};

void tst_sesion_app::initTestCase()
{
    try {
        m_ribera = std::make_unique<ClienteRibera>();
    } catch (const Aviso& aviso) {
        // QFAIL returns from here, with m_app still null; Qt Test then skips the test slots.
        QFAIL(qPrintable(aviso.texto));
    }
    m_cliente = m_ribera->Entra();
    QVERIFY(m_cliente);
    m_app = m_cliente->GetRaiz();
}

void tst_sesion_app::cleanupTestCase() { m_cliente.reset(); }

static ZCTabladir Lista(const QVector<quint32>& numeros)
{
    ZCTabladir lista;
    lista.SetDirs(numeros);
    return lista;
}

void tst_sesion_app::cestas()
{
    QSignalSpy cambios(m_app, &ZCMainSucursalRunApp::cestaChanged);
    QSignalSpy mensajes(m_app, &ZCMainSucursalRunApp::cestaMensaje);
    ZCTabladir lista = Lista({3, 5, 7, 9}), otra = Lista({5, 9, 11}), unos = Lista({9});
    const struct
    {
        std::function<void(const ZCIdentificadorPrimario&)> haz;
        // Order counts: 8 comes last because it was added last, and the list is not sorted.
        QVector<quint32> queda;
        // How often cestaChanged must come. Adding 8 again or removing it again gives no signal,
        // but adding a list with nothing new in it, or clearing an empty basket, still gives one.
        int avisos;
    } pasos[] = {
        {[&](const auto& c) { m_app->SetTabladirCesta(c, &lista); }, {3, 5, 7, 9}, 1},
        {[&](const auto& c) { m_app->AddDirToCesta(c, 8); }, {3, 5, 7, 9, 8}, 1},
        {[&](const auto& c) { m_app->AddDirToCesta(c, 8); }, {3, 5, 7, 9, 8}, 0},
        {[&](const auto& c) { m_app->AddTabladirToCesta(c, lista); }, {3, 5, 7, 9, 8}, 1},
        {[&](const auto& c) { m_app->QuitarDirDeCesta(c, 8); }, {3, 5, 7, 9}, 1},
        {[&](const auto& c) { m_app->QuitarDirDeCesta(c, 8); }, {3, 5, 7, 9}, 0},
        {[&](const auto& c) { m_app->CruzarTabladirConCesta(c, otra); }, {5, 9}, 1},
        {[&](const auto& c) { m_app->QuitarTabladirDeCesta(c, unos); }, {5}, 1},
        {[&](const auto& c) { m_app->ClearTabladirCesta(c); }, {}, 1},
        {[&](const auto& c) { m_app->ClearTabladirCesta(c); }, {}, 1},
    };
    // Each step starts from what the one before left: {3, 5, 7, 9} crossed with {5, 9, 11} leaves
    // {5, 9}, and taking {9} away leaves {5}. It runs first on the unknown basket, which must give
    // no signal, so that the count after the second run belongs to m_cesta alone.
    for (const auto& paso : pasos) {
        cambios.clear();
        paso.haz(m_nada);
        QCOMPARE(cambios.size(), 0);
        paso.haz(m_cesta);
        QCOMPARE(cambios.size(), paso.avisos);
        // The copy belongs to the caller, hence the unique_ptr.
        const std::unique_ptr<ZCTabladir> copia(m_app->CreaCopiaTabladirCesta(m_cesta));
        QCOMPARE(copia->GetDirs(), paso.queda);
    }
    m_app->SetTabladirCesta(m_cesta, &lista);
    // Positions count from 0: in {3, 5, 7, 9} the 7 is at 2, and a number that is not there gives
    // -1.
    QCOMPARE(m_app->LocalizarDirEnCesta(m_cesta, 7), 2);
    QCOMPARE(m_app->LocalizarDirEnCesta(m_cesta, 8), -1);
    QVERIFY(!m_app->CreaCopiaTabladirCesta(m_nada) && !m_app->CreaCopiaProcesadorCesta(m_nada));
    const std::unique_ptr<ZCProcesadorListaClient> procesador(m_app->CreaCopiaProcesadorCesta(m_cesta));
    QCOMPARE(procesador->GetTabladir().GetDirs(), lista.GetDirs());
    QCOMPARE(procesador->GetTabla(), m_app->GetMapTablaCesta(m_cesta));
    QVERIFY(m_app->GetIDTablaCesta(m_nada).IsEmpty());

    // Unlike the changes, a message is signalled even for a basket that does not exist. The spy
    // has listened from the start, so a count of 1 also shows that none of the steps above sent a
    // message.
    m_app->EnviarMensajeToCesta(m_nada, "hola");
    QCOMPARE(mensajes.size(), 1);
    // The next slot counts the whole basket and needs it empty.
    m_app->ClearTabladirCesta(m_cesta);
}

/// Nothing that one of them adds is lost.
void tst_sesion_app::cestasDeVariosHilos()
{
    // Thread h adds the numbers from 1 + h * 200 to 200 + h * 200, so the last one ends at 800. No
    // number comes twice; a repeated one would not be added and would spoil the count.
    constexpr unsigned int hilos = 4, veces = 200;
    std::vector<std::thread> trabajo;
    for (unsigned int h = 0; h < hilos; ++h)
        trabajo.emplace_back([=] {
            for (unsigned int i = 0; i < veces; ++i) {
                // Both ways of adding take turns, so that single numbers and lists meet in the
                // same basket.
                if (i % 2) {
                    m_app->AddDirToCesta(m_cesta, 1 + h * veces + i);
                } else {
                    ZCTabladir una = Lista({1 + h * veces + i});
                    m_app->AddTabladirToCesta(m_cesta, una);
                }
            }
        });
    // The basket is counted only after all threads have ended.
    for (std::thread& hilo : trabajo)
        hilo.join();
    const std::unique_ptr<ZCTabladir> copia(m_app->CreaCopiaTabladirCesta(m_cesta));
    QCOMPARE(copia->count(), hilos * veces);
}

void tst_sesion_app::cestasDeUnaTabla()
{
    const ZCMapObjeto* articulos = m_app->GetMapTablaCesta(m_cesta);
    QList<const ZCMapObjeto*> cestas;
    GetCestasDeLaTabla(articulos, cestas);
    QCOMPARE(cestas.size(), 1);
    // Nobody has chosen a current basket yet, so the first of the table is the one.
    QCOMPARE(GetCestaCurrentDeLaTabla(articulos), cestas.first());
    // The table itself is passed as the choice, because it differs from the only basket and so
    // shows that the getter gives back what was set.
    SetCestaCurrentDeLaTabla(articulos, articulos);
    QCOMPARE(GetCestaCurrentDeLaTabla(articulos), articulos);
}

void tst_sesion_app::administracion_data()
{
    QTest::addColumn<QString>("llamada");
    QTest::addColumn<bool>("hecho");
    QTest::addColumn<int>("codigo");
    const auto fila = [](const char* nombre, const char* llamada, bool hecho, int codigo) {
        QTest::newRow(nombre) << QString(llamada) << hecho << codigo;
    };
    // Each row goes on with what the ones before have made.
    fila("add a user", "u = new ZUser(); u.setName('ana'); u.changePassword('Secreta1'); theServerAdmin.addUser(u)",
         true, ZServerAdmin::ErrorNone);
    // u is a global of the script engine and still holds the user of the row before; a row run on
    // its own would not find it.
    fila("add him again", "theServerAdmin.addUser(u)", false, ZServerAdmin::ErrorUserAlreadyExist);
    fila("another of that name", "v = new ZUser(); v.setName('ana'); theServerAdmin.addUser(v)", false,
         ZServerAdmin::ErrorUserAlreadyExist);
    // Code 0 is expected right after a refused call, so a call that succeeds must also reset the
    // last error.
    fila("by name", "w = new ZUser(); theServerAdmin.getUserByName('ana', w) && w.id() == u.id()", true, 0);
    fila("no number", "theServerAdmin.getUserById(0, w)", false, ZServerAdmin::ErrorUserNotFound);
    fila("unknown number", "theServerAdmin.getUserById(999, w)", false, ZServerAdmin::ErrorUserNotFound);
    fila("password", "theServerAdmin.checkUserPassword('ana', 'Secreta1')", true, 0);
    fila("wrong password", "theServerAdmin.checkUserPassword('ana', 'otra')", false, ZServerAdmin::ErrorPermissions);
    fila("no group", "theServerAdmin.delUserGroup(null)", false, ZServerAdmin::ErrorUserGroupNotFound);
    fila("add a group", "g = new ZUserGroup(); g.setName('ventas'); theServerAdmin.addUserGroup(g)", true, 0);
    // addGroup changes only the script's object; modUser has to store it before getUsersByGroup
    // can find the member.
    fila("members",
         "u.addGroup(g.id()); l = new ZUserList(); theServerAdmin.modUser(u) && "
         "theServerAdmin.getUsersByGroup(g, l) && l.size() == 1",
         true, 0);
    fila("groups", "k = new ZUserGroupList(); theServerAdmin.getAllUserGroups(k) && k.size() > 0", true, 0);
    fila("solutions", "theServerAdmin.getSolutions().indexOf('ribera') >= 0", true, 0);
    fila("delete", "theServerAdmin.delUser(u)", true, 0);
    fila("names of codes", "ZServerAdmin.ErrorPermissions == 6", true, 0);
}

void tst_sesion_app::administracion()
{
    // Static, so that the variables of one row are still there in the next.
    static QScriptEngine motor;
    if (!motor.globalObject().property("theServerAdmin").isValid()) {
        motor.globalObject().setProperty("importApi", motor.newFunction(importApi));
        motor.evaluate("importApi('AdminApi')");
    }
    QFETCH(QString, llamada);
    QFETCH(bool, hecho);
    const QScriptValue valor = motor.evaluate(llamada);
    // An error is an object, which toBool() would turn into true, so it has to be ruled out first.
    QVERIFY2(!valor.isError(), qPrintable(valor.toString()));
    QCOMPARE(valor.toBool(), hecho);
    // Read straight after the call, since the next one replaces the code.
    QTEST(GetServerAdminForJavaScript()->getLastErrorCode(), "codigo");
}

QTEST_MAIN(tst_sesion_app)
#include "tst_sesion_app.moc"
