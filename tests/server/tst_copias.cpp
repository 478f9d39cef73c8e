/*
 * Lets a real server make backup copies through its planned tasks, then starts servers on them or
 * restores them with the command line of zserver. Before each test init builds a fresh server with
 * two solutions, an attachment and ten customers of equal balance, so a test can tell old data
 * from new by the balances. Copia plans a task, waits for it and returns the folder that has
 * appeared. Restoring needs the server stopped, and sessions begin anew after each start. The
 * boxes that describe the solutions outlive the single test, unlike the server.
 */
#include "SolucionDePrueba.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCZatpClientSocket.h"
#include "core/protocol/ZTarea.h"
#include "core/protocol/ZTareaRealizada.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Flujo.h"
#include "tests/core/process/ProcesosDePrueba.h"

#include <QRandomGenerator>
#include <QSqlDatabase>
#include <QSqlQuery>
#include <QTest>

#include <atomic>
#include <csignal>
#include <sys/resource.h>
#include <thread>

using namespace ErrorZatp;

/// The copies that the server makes by itself, and what can be done with them afterwards. Two solutions run on it:
/// "ventas" inherits the box of "comun".
class tst_copias : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void init();
    // Some tests have stopped the server themselves when they end, so Para must also succeed on
    // one that does not run.
    void cleanup() { QVERIFY(servidor->Para()); }
    void completaMientrasTodosTrabajan();
    void deUnaSolucionYVuelta();
    void loQueSeQuitaVuelveDeSuCopia_data();
    void loQueSeQuitaVuelveDeSuCopia();
    void vuelveAUnServidorMasViejoQueElla();
    void loQueLlegoDeOtraSolucionNoSePierde();
    void loQueNoCuadraConOtraSolucionSeDice();
    void delSistema();
    void unByteCambiadoSeNota();
    void sinCopiaQuedaDicho_data();
    void sinCopiaQuedaDicho();

private:
    quint32 Instala(const QString& desarrollo, const char* sitio, ZCMapCaja* caja, const QByteArray& datos,
                    bool nueva = true);
    static QByteArray Imagen(ZCMapCaja* caja)
    {
        QByteArray imagen;
        QDataStream flujo(&imagen, QIODevice::WriteOnly);
        caja->SaveBinary(flujo);
        return imagen;
    }
    /// In the server that has begun again, as who develops.
    int EntraDeNuevo(ZCGestorEnganchesClient& gestor)
    {
        // A session does not survive the server, and its address may be another after the start,
        // so both are renewed here. The list of sites belongs to the caller, who needs none of
        // them.
        url = servidor->GetUrl();
        QList<ZCSitio*> sitios;
        const int error = gestor.RemotoDevConectar(url, "admin", "secreto", desarrollo, sitios);
        qDeleteAll(sitios);
        return error;
    }
    QStringList Copias() const
    {
        // Hidden entries count, too, so that a copy left half made under a name with a dot is
        // noticed.
        return QDir(carpeta).entryList(QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot);
    }
    /// Plans a task for a time that has passed, and waits for its end.
    void Ejecuta(ZTarea tarea);
    /// The folder of a new copy; empty without.
    QString Copia(int tipo, const ZCMapObjeto* deLaSolucion = nullptr);
    /// What the administrator does while the server does not run.
    int Restaura(const QString& copia) const;
    quint32 GetInstancia(const char* solucion) const;
    double Saldo(const ServidorReal& donde, const QString& enganche, zdir cliente) const;
    void PonSaldo(const QString& enganche, zdir cliente, double saldo) const;

    // They live as long as the test object, while init makes a new server each time. What a test
    // changes in a box is installed by the next init, too, so tables that would disturb later
    // tests are deleted again.
    CajaDePrueba comun, otra, propia;
    SolucionDePrueba s;
    std::unique_ptr<ServidorReal> servidor;
    QString carpeta, url, desarrollo, admin, a;
    quint32 instancia = 0;
    // Ten customers with 100 each make 1000. Moving money between them leaves that sum alone, so
    // it holds for any state between two transactions.
    static constexpr int clientes = 10;
    static constexpr double saldo = 100;
};

void tst_copias::initTestCase()
{
    if (qEnvironmentVariableIsSet("ZSERVER_INI"))
        QSKIP("Only the embedded database is copied by the server");
    ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true;
    // A write beyond RLIMIT_FSIZE would kill the process with this signal. With the signal ignored
    // the write fails with an error instead, which is what sinCopiaQuedaDicho needs: a server that
    // sees a full disk and lives on.
    std::signal(SIGXFSZ, SIG_IGN); // the server inherits it
    comun.GetCaja()->SetNombre("Comun");
    PonCampo(comun.Tabla("AVISOS"), {"NAME", tcAlfaLatin1, 20});
    // Since ventas inherits this box, comun has to be installed before it, as init does.
    QVERIFY(s.GetCajaDatos()->AddCajaHeredada(comun.GetCaja()));
    otra.GetCaja()->SetNombre("Otra");
    for (const char* tabla : {"NOTAS", "LIBROS", "VIAJES"})
        PonCampo(otra.Tabla(tabla), {"NAME", tcAlfaLatin1, 20});
}

// Stores the box in the solution and installs it, after creating the solution or, with nueva
// false, opening the box that is there. Returns the number of the data, or 0 after any error, so
// callers can put it straight into QVERIFY.
quint32 tst_copias::Instala(const QString& desarrollo, const char* nombre, ZCMapCaja* caja, const QByteArray& imagen,
                            bool nueva)
{
    ZCSitio sitio;
    sitio.nombre = nombre;
    QList<ZCInstanciaDatos> datos;
    QList<ZCInstanciaApp> apps;
    unsigned short error = 0;
    QByteArray antes;
    // The calls depend on one another, and the first that fails ends the chain: without the new
    // site or the lock nothing is saved, and without the saved box nothing is installed.
    if ((nueva ? RemotoDevSitiosCrear(url, desarrollo, sitio, sitio)
               : RemotoDevCajaLockAbrir(url, desarrollo, nombre, caja->GetIdentificador(), 0, antes)) ||
        RemotoDevCajaGuardar(url, desarrollo, nombre, caja->GetIdentificador(), true, imagen) ||
        !RemotoAdminInstalarSolucion(url, desarrollo, nombre, datos, apps, &error))
        return 0;
    return datos.last().m_numero;
}

void tst_copias::init()
{
    servidor = std::make_unique<ServidorReal>();
    carpeta = servidor->GetPath("copias");
    QVERIFY(QDir().mkpath(carpeta) && QDir().mkpath(servidor->GetPath("datos")));
    QFile ajustes(servidor->GetPath("datos/zserver.ini"));
    QVERIFY(ajustes.open(QIODevice::WriteOnly));
    // The folder Otras points to a path that is not made, for the test of the missing folder. The
    // database gets a name of its own, while in the copies it is zserver.db, so whoever opens one
    // directly must know which of the two it is.
    ajustes.write("[base]\nnombre=" + servidor->GetPath("datos/otra.db").toUtf8() +
                  "\n[carpetas]\n1\\nombre=Otras\n1\\ruta=" + servidor->GetPath("falta").toUtf8() +
                  "\n2\\nombre=Copias\n2\\copias=true\n2\\ruta=" + carpeta.toUtf8() + '\n');
    ajustes.close();
    QVERIFY(servidor->Arranca());
    url = servidor->GetUrl();

    ZCGestorEnganchesClient gestor;
    QList<ZCSitio*> sitios;
    QCOMPARE(int(gestor.RemotoDevConectar(url, "admin", "secreto", desarrollo, sitios)), 0);
    QVERIFY(Instala(desarrollo, "comun", comun.GetCaja(), Imagen(comun.GetCaja())));
    instancia = Instala(desarrollo, "ventas", s.GetCajaDatos(), s.GetCaja());
    QVERIFY(instancia);
    // An attachment is a file beside the database, so a copy of the database alone would lack it.
    // Several tests look for it.
    QFile adjunto(servidor->GetPath("adjunto"));
    QVERIFY(adjunto.open(QIODevice::WriteOnly) && adjunto.write("logo") == 4);
    adjunto.close();
    QCOMPARE(int(RemotoDevSitioAdjuntarFile(url, desarrollo, "ventas", "logo.png", adjunto.fileName())), 0);

    QCOMPARE(int(gestor.RemotoAdminConectar(url, "admin", "secreto", admin)), 0);
    a = s.Conecta(url, instancia);
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "altas", trn), OK);
    // They are the first records of an empty table and get the addresses 1 to 10, by which the
    // tests read them later. Their codes come from the numbers 0 to 9.
    for (int i = 0; i < clientes; ++i) {
        ZCRegistro cliente = s.Cliente(QString::number(i));
        s.Pon(cliente, "SALDO", QString::number(saldo));
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
    }
    QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
}

void tst_copias::Ejecuta(ZTarea tarea)
{
    // The counter gives each task a name of its own, also across tests. A check that fails in here
    // leaves just this method and not the test, which is why callers look at the result of Copia.
    static int numero = 0;
    tarea.m_nombre = QString("copia %1").arg(++numero);
    tarea.m_plan = ZTarea::UnaSolaVez;
    // A day long gone makes the task due at once, and the plan for a single time keeps it from
    // being repeated.
    tarea.m_fecha = QDate(2020, 1, 1);
    unsigned short error = 0;
    QVERIFY(RemotoAdminAddTarea(url, admin, tarea, &error));
    // The number of times that the server has run the task, or -1 if it cannot be read, which the
    // wait below takes as not yet done.
    const auto veces = [&] {
        ZTarea leida;
        return RemotoAdminGetTarea(url, admin, QString::number(tarea.m_codigo), leida, &error) ? leida.m_numeroServidor
                                                                                               : -1;
    };
    QTRY_COMPARE_WITH_TIMEOUT(veces(), 1, 60000);
}

QString tst_copias::Copia(int tipo, const ZCMapObjeto* deLaSolucion)
{
    // The new folder is found by comparing the entries before and after, as its name is up to the
    // server.
    const QStringList antes = Copias();
    ZTarea tarea;
    tarea.m_tipo = tipo;
    // A table tells the server which solution is meant: clientes stands for ventas unless the
    // caller gives one of another solution.
    tarea.m_objeto = ZCIdentificadorTotal(moTabla, (deLaSolucion ? deLaSolucion : s.clientes)->GetFullID());
    Ejecuta(tarea);
    QStringList nuevas = Copias();
    for (const QString& vieja : antes)
        nuevas.removeAll(vieja);
    // There must be exactly one new entry, and no hidden one; anything else counts as no copy.
    return nuevas.size() == 1 && !nuevas.first().startsWith('.') ? carpeta + '/' + nuevas.first() : QString();
}

int tst_copias::Restaura(const QString& copia) const
{
    // Returns the exit code of the program, 0 when the copy was restored and 1 when it was
    // refused. The server must have been stopped before.
    return QProcess::execute(QCoreApplication::applicationDirPath() + "/zserver",
                             {"--data", servidor->GetPath("datos"), "--restore", copia});
}

// Looks the number up by the name of the solution in a session of its own, as after a restore the
// data may have another number than the one init kept. Returns 0 if the solution has no data.
quint32 tst_copias::GetInstancia(const char* solucion) const
{
    ZCGestorEnganchesClient gestor;
    QString enganche;
    QList<ZCInstanciaDatos> datos;
    if (gestor.RemotoRunConectar(url, "admin", "secreto", enganche) != OK ||
        !RemotoRunGetInstanciasDatos(url, enganche, datos, false))
        return 0;
    for (const ZCInstanciaDatos& una : qAsConst(datos))
        if (una.m_solucion == solucion)
            return una.m_numero;
    return 0;
}

double tst_copias::Saldo(const ServidorReal& donde, const QString& enganche, zdir n) const
{
    ZCRegistro cliente(s.clientes);
    cliente.SetDir(n);
    // An error gives a balance far below any real one, so neither a single comparison nor the sum
    // of ten can come out right by accident.
    return RemotoRunFichaLee(donde.GetUrl(), enganche, cliente) == OK ? s.Campo(cliente, "SALDO").toDouble() : -1e9;
}

// Changes the balance in a transaction of its own. It uses the member url, so that must point to
// the server on which the session was opened.
void tst_copias::PonSaldo(const QString& enganche, zdir n, double valor) const
{
    unsigned int trn = 0;
    ZCRegistro cliente(s.clientes);
    cliente.SetDir(n);
    QCOMPARE(RemotoRunTrnIni(url, enganche, "saldo", trn), OK);
    QCOMPARE(RemotoRunFichaBloqueaLee(url, enganche, trn, cliente), OK);
    s.Pon(cliente, "SALDO", QString::number(valor));
    QCOMPARE(RemotoRunFichaModificacion(url, enganche, trn, cliente), OK);
    QCOMPARE(RemotoRunTrnFin(url, enganche, trn), OK);
}

void tst_copias::completaMientrasTodosTrabajan()
{
    // Everybody moves money from one customer to another, and adds an order.
    std::atomic<bool> sigue{true};
    std::atomic<int> movidos{0}, pedidos{0};
    std::vector<std::thread> hilos;
    for (int h = 0; h < 6; ++h)
        hilos.emplace_back([&, h] {
            // Each thread has its own session, since the locks that they take from one another are
            // what the copies have to cope with.
            const QString suyo = s.Conecta(url, instancia);
            QRandomGenerator azar(quint32(h + 1));
            while (sigue) {
                unsigned int t = 0;
                quint16 error = RemotoRunTrnIni(url, suyo, "mueve", t);
                const zdir uno = 1 + azar.bounded(quint32(clientes));
                // This never picks the same customer twice. For customer 3 the draw of 0 to 8
                // gives remainders 3 to 9, 0 and 1, thus customers 4 to 10, 1 and 2.
                const zdir otro = 1 + (uno + azar.bounded(quint32(clientes - 1))) % clientes;
                for (const auto& parte : {std::make_pair(uno, -1), std::make_pair(otro, 1)}) {
                    ZCRegistro cliente(s.clientes);
                    cliente.SetDir(parte.first);
                    if (!error)
                        error = RemotoRunFichaBloqueaLee(url, suyo, t, cliente);
                    s.Pon(cliente, "SALDO", QString::number(s.Campo(cliente, "SALDO").toDouble() + parte.second));
                    if (!error)
                        error = RemotoRunFichaModificacion(url, suyo, t, cliente);
                }
                // The atomic counter gives each order a code of its own across the threads. A
                // transaction that fails uses one up, so there may be gaps, and movidos is what
                // counts the orders that were committed.
                ZCRegistro pedido = s.Pedido(QString::number(++pedidos, 36), "", 1);
                if (!error)
                    error = RemotoRunFichaAlta(url, suyo, t, pedido);
                // A customer that another thread has locked is no failure of the test: the
                // transaction is undone, and the loop goes on with a new pair.
                if (!error)
                    movidos += RemotoRunTrnFin(url, suyo, t) == OK;
                else if (error == errorFichaOcupada)
                    RemotoRunTrnAbort(url, suyo, t);
            }
        });
    QStringList copias;
    QVector<int> antes;
    for (int i = 0; i < 4; ++i) {
        // What was committed before the copy was asked for has to be in it, so this is the least
        // number of orders that it may have.
        antes.append(movidos);
        copias.append(Copia(ZTarea::CopiaCompleta));
    }
    sigue = false;
    for (std::thread& hilo : hilos)
        hilo.join();
    qInfo("%d movements, %d before the last copy", int(movidos), antes.last());
    // The threads have gone on committing while the copies were made; otherwise the rest would
    // prove little.
    QVERIFY(antes.last() > antes.first());

    for (int i = 0; i < copias.size(); ++i) {
        QVERIFY(!copias.at(i).isEmpty());
        QCOMPARE(QFile::permissions(copias.at(i)), QFile::permissions(servidor->GetPath("datos")));
        ServidorReal otro;
        // The copy becomes the data folder of a second server and is thereby gone from the folder
        // of copies, so the list below is taken after this step.
        QVERIFY(QDir().rename(copias.at(i), otro.GetPath("datos")));
        const QStringList quedan = Copias();
        QVERIFY(otro.Arranca());
        const QString suyo = s.Conecta(otro.GetUrl(), instancia);
        // A copy that caught a transfer halfway would have taken from one customer without giving
        // to the other, and the sum would not be 1000.
        double suma = 0;
        for (zdir n = 1; n <= clientes; ++n)
            suma += Saldo(otro, suyo, n);
        QCOMPARE(suma, clientes * saldo);
        ZCTabladir todos, porClave;
        QCOMPARE(RemotoRunBuscaAll(otro.GetUrl(), suyo, Id("PEDIDOS"), todos), OK);
        // The limits are the lowest and the highest key of four bytes, so this reads the whole
        // index.
        QCOMPARE(RemotoRunKeyBuscaEntreLimites(otro.GetUrl(), suyo, Id("PEDIDOS"), Id("ID"), QByteArray(4, '\0'),
                                               QByteArray(4, '\xff'), porClave),
                 OK);
        // As many orders through the index as in the table: the copy has not caught a record
        // without its key, or the reverse.
        QCOMPARE(porClave.count(), todos.count());
        // movidos is final here, as the threads have ended, and is the most that any copy can
        // hold.
        QVERIFY(int(todos.count()) >= antes.at(i) && int(todos.count()) <= int(movidos));
        QVERIFY(QFile::exists(otro.GetPath("datos/adjuntos/ventas/logo.png")));
        if (i == 0)
            QTest::qWait(2500); // the task that has made it is done there, too; nothing tells that it does not begin
        QCOMPARE(Copias(), quedan);
        QVERIFY(otro.Para());
    }
}

/// As if another server had made the copy, or the data.
static void Cambia(const QString& copia, const char* sentencia, const char* nombre = "/zserver.db")
{
    {
        // The inner block ends the life of the connection and the query before removeDatabase,
        // which warns about a connection that is still in use.
        QSqlDatabase base = QSqlDatabase::addDatabase("QSQLITE", "version");
        base.setDatabaseName(copia + nombre);
        QVERIFY(base.open());
        QVERIFY(QSqlQuery(base).exec(sentencia));
    }
    QSqlDatabase::removeDatabase("version");
}

void tst_copias::deUnaSolucionYVuelta()
{
    // Somebody is in the middle of a change.
    unsigned int trn = 0;
    ZCRegistro cliente(s.clientes);
    cliente.SetDir(2);
    const QString b = s.Conecta(url, instancia);
    QCOMPARE(RemotoRunTrnIni(url, b, "a medias", trn), OK);
    QCOMPARE(RemotoRunFichaBloqueaLee(url, b, trn, cliente), OK);
    s.Pon(cliente, "SALDO", "5");
    QCOMPARE(RemotoRunFichaModificacion(url, b, trn, cliente), OK);
    const QString copia = Copia(ZTarea::CopiaSinHerencia);
    QVERIFY(QFileInfo(copia).fileName().startsWith("ventas 20"));
    QCOMPARE(RemotoRunTrnFin(url, b, trn), OK);
    // This and the new customer come after the copy, so restoring has to take both back.
    PonSaldo(a, 1, 7);
    ZCRegistro nuevo = s.Cliente("Posterior");
    QCOMPARE(RemotoRunTrnIni(url, a, "alta", trn), OK);
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, nuevo), OK);
    QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
    // An index goes, and the other solution gets one with its number.
    ZCGestorEnganchesClient gestor;
    // Nobody may be left working with the data when the solution is installed again with one index
    // less.
    for (const QString& enganche : {a, b})
        QCOMPARE(gestor.RemotoRunDesconectar(url, enganche, false), OK);
    QVERIFY(s.pedidos->DeleteObjeto(moIndice, Id("CLIENTE")));
    QVERIFY(Instala(desarrollo, "ventas", s.GetCajaDatos(), s.GetCaja(), false));
    PonIndice(comun.GetCaja()->GetObjeto(moTabla, Id("AVISOS")), "NAME", tiAceptaRepetidas, {"NAME"});
    comun.GetCaja()->SetBuild(comun.GetCaja()->GetBuild() + 1, QDateTime::currentDateTime());
    QVERIFY(Instala(desarrollo, "comun", comun.GetCaja(), Imagen(comun.GetCaja()), false));
    // By it clients know whether they come back to the same records.
    const auto lugar = [&](const char* solucion) {
        ZCInstanciaDatos datos;
        ConexionInstancia conexion;
        QString enganche;
        return gestor.RemotoRunConectar(url, "admin", "secreto", enganche) ||
                       RemotoRunReConectarDatos(url, enganche, GetInstancia(solucion), true, 0, QString(), datos,
                                                conexion)
                   ? QString()
                   : datos.m_carpeta;
    };
    // The places are noted before restoring: that of ventas has to change, since its records go
    // back in time, and that of comun must stay.
    const QString enVentas = lugar("ventas"), enComun = lugar("comun");
    QVERIFY(servidor->Para());

    const QString programa = QCoreApplication::applicationDirPath() + "/zserver";
    // Without what it inherits it is no server.
    QCOMPARE(QProcess::execute(programa, {"--data", copia, "--port", "0"}), 1);
    // Nor are a folder with something else and an empty server copies of a solution.
    const QString vacio = servidor->GetPath("vacio");
    QCOMPARE(QProcess::execute(programa, {"--data", vacio, "--port", "0"}), 1);
    for (const QString& otra : {carpeta, vacio})
        QCOMPARE(QProcess::execute(programa, {"--data", servidor->GetPath("datos"), "--restore", otra}), 1);
    // A newer server may have meant something else by the same tables.
    Cambia(copia, "UPDATE esquema SET version=99");
    QCOMPARE(QProcess::execute(programa, {"--data", servidor->GetPath("datos"), "--restore", copia}), 1);
    // An older one knows less.
    Cambia(copia, "UPDATE esquema SET version=1");
    Cambia(copia, "DROP TABLE conservados");
    // One that has suffered says so, and would let no server start.
    const QString entera = copia + "/zserver.db", aparte = servidor->GetPath("entera.db");
    QVERIFY(QFile::copy(entera, aparte));
    Cambia(copia, "UPDATE instancias SET datos=substr(datos, 1, length(datos) - 9)");
    QProcess restaura;
    // Started by hand and not with Restaura, because the text that the program writes is wanted
    // here as well as its exit code.
    restaura.start(programa, {"--data", servidor->GetPath("datos"), "--restore", copia});
    QVERIFY(restaura.waitForFinished());
    QCOMPARE(restaura.exitCode(), 1);
    const QString dicho = restaura.readAllStandardError() + restaura.readAllStandardOutput();
    QVERIFY2(dicho.contains("está dañada"), qPrintable(dicho));
    QVERIFY(QFile::remove(entera) && QFile::rename(aparte, entera));
    QVERIFY(QFile::exists(servidor->GetPath("datos/adjuntos/ventas/logo.png")));
    // The refused attempts have left the attachment in place. It is removed now so that the next
    // one, which succeeds, has to bring it back.
    QVERIFY(QFile::remove(servidor->GetPath("datos/adjuntos/ventas/logo.png")));
    QCOMPARE(QProcess::execute(programa, {"--data", servidor->GetPath("datos"), "--restore", copia}), 0);
    QVERIFY(servidor->Arranca());
    QVERIFY(lugar("ventas") != enVentas);
    QCOMPARE(lugar("comun"), enComun);
    a = s.Conecta(url, instancia);
    // Customer 1 had 7 and customer 2 had 5 before the restore, and both are back at 100. The
    // count below shows that the customer added later is gone.
    for (zdir n = 1; n <= clientes; ++n)
        QCOMPARE(Saldo(*servidor, a, n), saldo);
    ZCTabladir todos;
    QCOMPARE(RemotoRunBuscaAll(url, a, Id("CLIENTES"), todos), OK);
    QCOMPARE(int(todos.count()), clientes);
    QVERIFY(QFile::exists(servidor->GetPath("datos/adjuntos/ventas/logo.png")));
}

void tst_copias::loQueSeQuitaVuelveDeSuCopia_data()
{
    QTest::addColumn<bool>("deNuevo");
    QTest::newRow("by this server") << false;
    QTest::newRow("by one that gave its numbers to others") << true;
}

void tst_copias::loQueSeQuitaVuelveDeSuCopia()
{
    QFETCH(bool, deNuevo);
    const QString copia = Copia(ZTarea::CopiaSinHerencia);
    QVERIFY(!copia.isEmpty());
    ZCGestorEnganchesClient gestor;
    QCOMPARE(gestor.RemotoRunDesconectar(url, a, false), OK);
    unsigned short error = 0;
    QVERIFY(RemotoAdminDelInstanciaDatos(url, admin, instancia, &error));
    if (deNuevo) {
        QVERIFY(servidor->Para());
        // Emptying this table makes the server forget which numbers it has given out, so the next
        // solution gets the number that ventas had. The server must be stopped meanwhile, and its
        // own database is otra.db.
        Cambia(servidor->GetPath("datos"), "DELETE FROM numeros", "/otra.db");
        QVERIFY(servidor->Arranca());
        QCOMPARE(EntraDeNuevo(gestor), 0);
    }
    // Another solution comes.
    QCOMPARE(Instala(desarrollo, "otra", otra.GetCaja(), Imagen(otra.GetCaja())) == instancia, deNuevo);
    QVERIFY(servidor->Para());
    QCOMPARE(Restaura(copia), 0);
    QVERIFY(servidor->Arranca());
    url = servidor->GetUrl();
    // Instala gives 0 when it fails, and in the first row that would pass as a different number
    // above. Here it would come out.
    QVERIFY(GetInstancia("otra") && GetInstancia("comun"));
    // The number is asked for by name, because in the second row the old one belongs to the other
    // solution.
    a = s.Conecta(url, GetInstancia("ventas"));
    for (zdir n = 1; n <= clientes; ++n)
        QCOMPARE(Saldo(*servidor, a, n), saldo);
}

/// The server goes on from a complete copy that knows one project of the solution, and has given its next number away.
void tst_copias::vuelveAUnServidorMasViejoQueElla()
{
    ZCGestorEnganchesClient gestor;
    const QString datos = servidor->GetPath("datos"), completa = servidor->GetPath("completa");
    // Stops the server, puts a copy of the first folder in the place of the second, and starts it
    // again with new sessions. Called one way it sets the present state aside, called the other
    // way it brings that state back.
    const auto sigueCon = [&](const QString& de, const QString& a) {
        QVERIFY(servidor->Para());
        // The target has to be gone first: cp would otherwise put the folder inside it and not in
        // its place.
        QVERIFY(QDir(a).removeRecursively() && !QProcess::execute("cp", {"-a", de, a}));
        QVERIFY(servidor->Arranca());
        QCOMPARE(EntraDeNuevo(gestor), 0);
        QCOMPARE(int(gestor.RemotoAdminConectar(url, "admin", "secreto", admin)), 0);
    };
    const auto conTabla = [&](const char* solucion, ZCMapCaja* caja) {
        PonCampo(NuevoObjeto(caja, moTabla, "VALES"), {"NAME", tcAlfaLatin1, 20});
        caja->SetBuild(caja->GetBuild() + 1, QDateTime::currentDateTime());
        return Instala(desarrollo, solucion, caja, Imagen(caja), false);
    };
    sigueCon(datos, completa);
    // A second project goes into ventas after the state was set aside, so the server that comes
    // back knows nothing of it.
    QCOMPARE(RemotoDevCajaGuardar(url, desarrollo, "ventas", otra.GetCaja()->GetIdentificador(), true,
                                  Imagen(otra.GetCaja())),
             OK);
    QVERIFY(Instala(desarrollo, "ventas", s.GetCajaDatos(), s.GetCaja(), false));
    QVERIFY(conTabla("ventas", s.GetCajaDatos()));
    const QString copia = Copia(ZTarea::CopiaSinHerencia);
    QVERIFY(!copia.isEmpty());
    sigueCon(completa, datos);
    // In the older server a table of comun now takes the number that the table of ventas has in
    // the copy, and restoring has to tell the two apart.
    QVERIFY(conTabla("comun", comun.GetCaja()));
    // The boxes are used by later tests, so the added tables go again.
    for (ZCMapCaja* caja : QList<ZCMapCaja*>{s.GetCajaDatos(), comun.GetCaja()})
        QVERIFY(caja->DeleteObjeto(moTabla, Id("VALES")));
    QVERIFY(servidor->Para());
    QCOMPARE(Restaura(copia), 0);
    QVERIFY(servidor->Arranca());
    url = servidor->GetUrl();
    a = s.Conecta(url, GetInstancia("ventas"));
    for (zdir n = 1; n <= clientes; ++n)
        QCOMPARE(Saldo(*servidor, a, n), saldo);
}

/// A table moves to a solution whose copy is older than that.
void tst_copias::loQueLlegoDeOtraSolucionNoSePierde()
{
    ZCMapObjeto* vales = NuevoObjeto(s.GetCajaDatos(), moTabla, "VALES");
    vales->SetMarca("VALES"); // as one that was stored
    PonCampo(vales, {"NAME", tcAlfaLatin1, 20});
    NuevoObjeto(s.GetCajaDatos(), moVariable, "CUENTA")->SetMarca("CUENTA");
    ZCGestorEnganchesClient gestor;
    QCOMPARE(gestor.RemotoRunDesconectar(url, a, false), OK);
    QVERIFY(Instala(desarrollo, "ventas", s.GetCajaDatos(), s.GetCaja(), false));
    a = s.Conecta(url, instancia);
    QCOMPARE(RemotoRunVariableSet(url, a, Id("CUENTA"), -1, ZCDato(5)), OK);
    ZCRegistro vale(vales);
    // The first record of the table, so leeVale finds it at address 1.
    vale.SetCampo(0, QString("De Ana"));
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "alta", trn), OK);
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, vale), OK);
    QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
    QCOMPARE(gestor.RemotoRunDesconectar(url, a, false), OK);
    // A variable that is away while the copies are made.
    QVERIFY(s.GetCajaDatos()->DeleteObjeto(moVariable, Id("CUENTA")));
    QVERIFY(Instala(desarrollo, "ventas", s.GetCajaDatos(), s.GetCaja(), false));
    // The table AVISOS belongs to comun, which makes this a copy of comun. Both copies are made
    // while VALES is still in ventas.
    const QString copia = Copia(ZTarea::CopiaSinHerencia, comun.GetCaja()->GetObjeto(moTabla, Id("AVISOS")));
    const QString deVentas = Copia(ZTarea::CopiaSinHerencia);
    QVERIFY(!copia.isEmpty() && !deVentas.isEmpty());

    NuevoObjeto(s.GetCajaDatos(), moVariable, "CUENTA")->SetMarca("CUENTA");
    // Moving gives another object for the table, and the pointer has to follow, since leeVale
    // builds its records from it.
    vales = GetEstibador()->MoverMapObjeto(vales, comun.GetCaja());
    QVERIFY(vales);
    const auto instalaComun = [&] {
        comun.GetCaja()->SetBuild(comun.GetCaja()->GetBuild() + 1, QDateTime::currentDateTime());
        return Instala(desarrollo, "comun", comun.GetCaja(), Imagen(comun.GetCaja()), false);
    };
    // The table leaves ventas first and only then arrives in comun, and its record has to be kept
    // in between.
    QVERIFY(Instala(desarrollo, "ventas", s.GetCajaDatos(), s.GetCaja(), false));
    QVERIFY(instalaComun());
    // Returns the text of the record, or the number of the error as text, so one comparison serves
    // for both outcomes. It closes its session, as the solutions are installed again between the
    // calls.
    const auto leeVale = [&](const char* donde) {
        ZCRegistro leido(vales);
        leido.SetDir(1);
        const QString sesion = s.Conecta(url, GetInstancia(donde));
        const unsigned short error = RemotoRunFichaLee(url, sesion, leido);
        gestor.RemotoRunDesconectar(url, sesion, false);
        return error ? QString::number(error) : s.Campo(leido, "NAME");
    };
    QCOMPARE(leeVale("comun"), QString("De Ana"));
    const auto restaura = [&](const QString& cual) {
        QVERIFY(servidor->Para());
        QCOMPARE(Restaura(cual), 0);
        QVERIFY(servidor->Arranca());
        QCOMPARE(EntraDeNuevo(gestor), 0);
    };
    restaura(copia);
    // The copy of comun is older than the move, so comun does not know the table now. Its record
    // must still be kept, for it appears again as soon as comun is installed with the table.
    QCOMPARE(leeVale("comun"), QString::number(errorTablaDesconocida));
    QVERIFY(instalaComun());
    QCOMPARE(leeVale("comun"), QString("De Ana"));
    // Its old home has it twice then, as it was.
    restaura(deVentas);
    QCOMPARE(leeVale("ventas"), QString("De Ana"));
    QCOMPARE(leeVale("comun"), QString("De Ana"));
    QVERIFY(comun.GetCaja()->DeleteObjeto(moTabla, Id("VALES")));
}

/// Another solution has visits, which add to the balance of a customer.
void tst_copias::loQueNoCuadraConOtraSolucionSeDice()
{
    propia.GetCaja()->SetNombre("Propia");
    QVERIFY(propia.GetCaja()->AddCajaHeredada(s.GetCajaDatos()));
    ZCMapObjeto* visitas = propia.Tabla("VISITAS");
    PonCampo(visitas, {"ID", tcAlfa40, 4});
    PonEnlace(visitas, "CLIENTE", s.clientes);
    PonCampo(visitas, {"DEBE", tcNumerico, 6, 2, true});
    PonIndice(visitas, "ID", tiClaveUnica, {"ID"});
    ZCMapObjeto* actualizacion = visitas->NewObjeto(moActualizacion);
    SetCampoEnlazadoActualizacion(actualizacion, Id("CLIENTE"));
    ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
    SetIDCampoComponenteActualizacion(componente, Id("SALDO"));
    SetFormulaValorComponenteActualizacion(componente, ZCFormula("#DEBE"));
    // This has to come before the field below grows, so that what is stored of propia still has
    // the link with the old length.
    QVERIFY(Instala(desarrollo, "propia", propia.GetCaja(), Imagen(propia.GetCaja())));
    SetLongitudCampo(s.clientes->GetObjeto(moCampo, Id("ID")), 6); // which the stored visits do not know
    GetEstibador()->ReinitHistoricos();
    ZCGestorEnganchesClient gestor;
    QCOMPARE(gestor.RemotoRunDesconectar(url, a, false), OK);
    QVERIFY(Instala(desarrollo, "ventas", s.GetCajaDatos(), s.GetCaja(), false));
    a = s.Conecta(url, instancia);

    // Both copies are made before the customer and the visit that follow, so each of them lacks
    // one end of the link.
    const QString deVentas = Copia(ZTarea::CopiaSinHerencia), dePropia = Copia(ZTarea::CopiaSinHerencia, visitas);
    QVERIFY(!deVentas.isEmpty() && !dePropia.isEmpty());
    unsigned int trn = 0;
    const QString b = s.Conecta(url, GetInstancia("propia"));
    ZCRegistro nueva = s.Cliente("Nueva", "NUEVA0001"), visita(visitas);
    QCOMPARE(RemotoRunTrnIni(url, a, "alta", trn), OK);
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, nueva), OK);
    QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
    const QString codigo = s.Campo(nueva, "ID");
    s.Pon(visita, "ID", "V1");
    s.Pon(visita, "CLIENTE", codigo);
    s.Pon(visita, "DEBE", "900");
    QCOMPARE(RemotoRunTrnIni(url, b, "alta", trn), OK);
    QCOMPARE(RemotoRunFichaAlta(url, b, trn, visita), OK);
    QCOMPARE(RemotoRunTrnFin(url, b, trn), OK);
    QVERIFY(servidor->Para());

    // Restores at a terminal, types the answer, and returns the exit code, or -1 if the program
    // does not end in time. The text on the screen goes into dice.
    const auto restaura = [&](const QString& copia, const QString& contesta, QString& dice) {
        // The shell that script starts splits the command at spaces, and the name of a copy has
        // one, hence the quotes.
        const QStringList orden{QCoreApplication::applicationDirPath() + "/zserver", "--data",
                                servidor->GetPath("datos"), "--restore", '"' + copia + '"'};
        QProcess terminal;
        // This program runs the command in a terminal of its own, without which there would be
        // nobody to ask; its option e passes on the exit code of the command.
        terminal.start("script", {"-qec", orden.join(' '), "/dev/null"});
        terminal.write(contesta.toUtf8() + '\n');
        const bool acaba = terminal.waitForFinished(60000);
        dice = QString::fromUtf8(terminal.readAll());
        return acaba ? terminal.exitCode() : -1;
    };
    QString dice;
    QCOMPARE(restaura(dePropia, "n", dice), 0); // nothing is lost that anybody could be asked about
    // The visit is gone, but its 900 are still in the balance of the customer, and that is what
    // has to be said. No link is broken, since nothing names a visit.
    QVERIFY2(dice.contains("CLIENTES, SALDO, con lo que dice VISITAS") && !dice.contains("Enlaces"), qPrintable(dice));
    // That was the state without the visit: it comes back with the customer's own server.
    QVERIFY(servidor->Arranca());
    url = servidor->GetUrl();
    const QString c = s.Conecta(url, GetInstancia("propia"));
    ZCRegistro otra(visitas);
    // The same content in a record without an address, so that it is added as a new one.
    otra.SetBuffer(visita.GetBuffer());
    QCOMPARE(RemotoRunTrnIni(url, c, "alta", trn), OK);
    QCOMPARE(RemotoRunFichaAlta(url, c, trn, otra), OK);
    QCOMPARE(RemotoRunTrnFin(url, c, trn), OK);
    QVERIFY(servidor->Para());

    const QString perdida = "VISITAS, CLIENTE, a CLIENTES: 1 (" + codigo + ")";
    // The visit names a customer that the copy does not have. With the answer "n" the program ends
    // with 1, and the customer must still be there after the next start.
    QCOMPARE(restaura(deVentas, "n", dice), 1);
    QVERIFY2(dice.contains(perdida), qPrintable(dice));
    const auto esta = [&] {
        const QString sesion = s.Conecta(url = servidor->GetUrl(), GetInstancia("ventas"));
        return RemotoRunFichaLee(url, sesion, nueva);
    };
    QVERIFY(servidor->Arranca());
    url = servidor->GetUrl();
    QCOMPARE(esta(), OK);
    // Both have got something since that the copy does not know.
    QVERIFY(servidor->Para() && servidor->Arranca());
    QCOMPARE(EntraDeNuevo(gestor), 0);
    ZCMapObjeto* sitios = s.GetCajaDatos()->NewObjeto(moTabla);
    QVERIFY(sitios->SetIdentificadorOnly(Id("SITIOS"), true));
    PonCampo(sitios, {"ID", tcAlfa40, 4});
    PonIndice(sitios, "ID", tiClaveUnica, {"ID"});
    PonEnlace(visitas, "SITIO", sitios);
    QVERIFY(Instala(desarrollo, "ventas", s.GetCajaDatos(), s.GetCaja(), false));
    QVERIFY(Instala(desarrollo, "propia", propia.GetCaja(), Imagen(propia.GetCaja()), false));
    const QString d = s.Conecta(url, GetInstancia("propia"));
    ZCRegistro enSitio(visitas);
    s.Pon(enSitio, "ID", "V2");
    // No record S1 is ever added, and the copy does not even know the table SITIOS, so this link
    // is lost in another way than that of the customer.
    s.Pon(enSitio, "SITIO", "S1");
    QCOMPARE(RemotoRunTrnIni(url, d, "alta", trn), OK);
    QCOMPARE(RemotoRunFichaAlta(url, d, trn, enSitio), OK);
    QCOMPARE(RemotoRunTrnFin(url, d, trn), OK);
    QVERIFY(servidor->Para());
    // With "s" the copy is restored in spite of the links that it breaks, and both of them are
    // named.
    QCOMPARE(restaura(deVentas, "s", dice), 0);
    QVERIFY(s.GetCajaDatos()->DeleteObjeto(moTabla, Id("SITIOS")));
    QVERIFY2(dice.contains(perdida) && dice.contains("VISITAS, SITIO, a SITIOS: 1 (S1)"), qPrintable(dice));
    QVERIFY(servidor->Arranca());
    url = servidor->GetUrl();
    // The customer came after the copy, so now it is gone.
    QCOMPARE(esta(), errorFichaInexistente);
}

void tst_copias::delSistema()
{
    const QString copia = Copia(ZTarea::CopiaDelSistema);
    QVERIFY(!copia.isEmpty());
    ServidorReal otro;
    QVERIFY(QDir().rename(copia, otro.GetPath("datos")));
    QVERIFY(otro.Arranca());
    ZCGestorEnganchesClient gestor;
    QString desarrollo;
    QList<ZCSitio*> sitios;
    QCOMPARE(int(gestor.RemotoDevConectar(otro.GetUrl(), "admin", "secreto", desarrollo, sitios)), 0);
    // The administrator can get in, so the accounts were copied, but no solution came with them.
    QVERIFY(sitios.isEmpty());
    QVERIFY(otro.Para());
}

void tst_copias::unByteCambiadoSeNota()
{
    const QString completa = Copia(ZTarea::CopiaCompleta), una = Copia(ZTarea::CopiaSinHerencia);
    QVERIFY(!completa.isEmpty() && !una.isEmpty());
    // Others can check them, too.
    QProcess suma;
    // The list names the files relative to the copy, so the check has to run in that folder.
    suma.setWorkingDirectory(completa);
    suma.start("sha256sum", {"--check", "--strict", "SHA256SUMS"});
    QVERIFY(suma.waitForFinished() && suma.exitCode() == 0);
    QVERIFY(servidor->Para());

    // Flips one bit of the byte in the middle, so a second call puts the file right again. In the
    // attachment, "logo" becomes "loco" and then "logo" again.
    const auto danaMedio = [](const QString& path) {
        QFile fichero(path);
        QVERIFY(fichero.open(QIODevice::ReadWrite));
        fichero.seek(fichero.size() / 2);
        // Reading with peek leaves the position where it is, so the write hits the same byte.
        const char c = char(fichero.peek(1).at(0) ^ 4);
        QCOMPARE(fichero.write(&c, 1), 1);
    };
    // Returns what the program says, but only if it ends with 1; a start that succeeds or crashes
    // gives an empty text and fails the check of the path.
    const auto dice = [](const QStringList& opciones) {
        QProcess programa;
        programa.setProcessChannelMode(QProcess::MergedChannels);
        programa.start(QCoreApplication::applicationDirPath() + "/zserver", opciones);
        return programa.waitForFinished() && programa.exitCode() == 1 ? QString::fromLocal8Bit(programa.readAll())
                                                                      : QString();
    };
    for (const char* cual : {"/zserver.db", "/adjuntos/ventas/logo.png"}) {
        danaMedio(completa + cual);
        danaMedio(una + cual);
        QVERIFY(dice({"--data", completa, "--port", "0"}).contains(completa + cual));
        QVERIFY(dice({"--data", servidor->GetPath("datos"), "--restore", una}).contains(una + cual));
        danaMedio(completa + cual); // as it was
        danaMedio(una + cual);
    }
    QCOMPARE(Restaura(una), 0);
    // The second time shows that restoring leaves the copy as it was.
    QCOMPARE(Restaura(una), 0);
    // Whoever works in a copy changes it.
    ServidorReal otro;
    QVERIFY(QDir().rename(completa, otro.GetPath("datos")));
    // The second start finds files that the first round has changed, and must not take that for
    // damage.
    for (int i = 0; i < 2; ++i) {
        QVERIFY(otro.Arranca());
        url = otro.GetUrl();
        PonSaldo(s.Conecta(url, instancia), 1, 7 + i);
        QVERIFY(otro.Para());
    }
}

void tst_copias::sinCopiaQuedaDicho_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QString>("destino");
    QTest::addColumn<qint64>("grande"); // an attached file
    QTest::addColumn<int>("resultado");
    QTest::addColumn<QString>("motivo");
    QTest::newRow("missing folder") << int(ZTarea::CopiaCompleta) << "Otras" << qint64(0) << int(errorNoExiste)
                                    << "No se encuentra la carpeta Otras";
    // The path does lead to a folder that exists, but it leaves the one that was set up for
    // copies.
    QTest::newRow("way out") << int(ZTarea::CopiaCompleta) << "Copias/../datos" << qint64(0) << int(errorNoExiste)
                             << "No se encuentra la carpeta";
    // The test gives the task no table, so the server cannot know which solution is meant.
    QTest::newRow("no solution") << int(ZTarea::CopiaSinHerencia) << "" << qint64(0) << int(errorSitioDesconocido)
                                 << "Elija en la tarea";
    // The attachment has 40 MiB and the limit set in the test is 32 MiB, so writing its copy fails
    // partway.
    QTest::newRow("full disk") << int(ZTarea::CopiaCompleta) << "Copias" << qint64(40 << 20) << int(errorDiscoEscritura)
                               << "Compruebe que el disco tiene sitio";
    // Without a folder the copy goes beside the data. The file of 8 TiB is made by resize and
    // takes up hardly any space, but its copy would not fit; the cast keeps the shift from
    // overflowing an int.
    QTest::newRow("no room beside the data") << int(ZTarea::CopiaCompleta) << "" << (qint64(8) << 40)
                                             << int(errorDiscoEscritura) << "elija una carpeta de otro disco";
}

void tst_copias::sinCopiaQuedaDicho()
{
    QFETCH(int, tipo);
    QFETCH(QString, destino);
    QFETCH(qint64, grande);
    QFETCH(int, resultado);
    QFETCH(QString, motivo);
    if (grande) { // and for files of this size the disk is full
        QFile adjunto(servidor->GetPath("datos/adjuntos/ventas/grande"));
        QVERIFY(adjunto.open(QIODevice::WriteOnly) && adjunto.resize(grande));
        const rlimit limite{32 << 20, RLIM_INFINITY};
        // The limit is set from outside for the server alone, after the file was made; the test
        // itself can go on writing.
        QCOMPARE(::prlimit(pid_t(servidor->GetProceso()), RLIMIT_FSIZE, &limite, nullptr), 0);
    }
    ZTarea tarea;
    tarea.m_tipo = tipo;
    tarea.m_texto2 = destino;
    Ejecuta(tarea);
    // Nothing may be left in the folder, not even a hidden part of a copy.
    QCOMPARE(Copias(), QStringList());
    PonSaldo(a, 1, 3); // work goes on
    // The server is stopped before its output is searched and its database opened.
    QVERIFY(servidor->Para());
    QVERIFY(servidor->GetSalida().contains(motivo));
    QVERIFY(!QFile::exists(servidor->GetPath("datos/copiando")));
    {
        QSqlDatabase base = QSqlDatabase::addDatabase("QSQLITE", "realizadas");
        base.setDatabaseName(servidor->GetPath("datos/otra.db"));
        QVERIFY(base.open());
        QSqlQuery fila("SELECT datos FROM realizadas", base);
        QVERIFY(fila.next());
        const QByteArray datos = fila.value(0).toByteArray();
        QDataStream flujo(datos);
        // The version must be the one with which the server wrote the data, or the fields would be
        // read wrongly.
        flujo.setVersion(VersionFlujo);
        ZTareaRealizada realizada;
        QVERIFY(realizada.LoadBinary(flujo));
        QCOMPARE(int(realizada.m_resultado), resultado);
        QVERIFY(realizada.m_fin >= realizada.m_inicio);
    }
    QSqlDatabase::removeDatabase("realizadas");
}

QTEST_GUILESS_MAIN(tst_copias)
#include "tst_copias.moc"
