/*
 * Builds a solution whose processes, trigger, script and remote function all touch the customers
 * table, installs it on a real server and drives it from four client threads while two scheduled
 * tasks run. The threads make their calls over their own connections and record the outcome in
 * shared atomic counters, which the main thread compares with the stored data once they have
 * joined. The order matters: the solution is complete before it is installed, and the first
 * customer is stored before a task or thread can look for it.
 */
#include "SolucionDePrueba.h"

#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Funcion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/Trigger.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZTarea.h"
#include "core/records/Claves.h"
#include "core/records/ZCMultiTabladir.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "tests/core/process/ProcesosDePrueba.h"

#include <QTest>

#include <thread>

using namespace ErrorZatp;

/// Clients that read, write, search and run processes at the same time, while a task does so too. Nothing is lost, and
/// the server ends in good order, which it does not when its threads meet where they should not.
class tst_servidor_hilos : public QObject
{
    Q_OBJECT
private slots:
    void todosALaVez();
};

void tst_servidor_hilos::todosALaVez()
{
    constexpr int clientes = 4, vueltas = 12;
    SolucionDePrueba s;
    const QString ref = s.clientes->GetFullID().GetTexto();
    // Adds a customer named Proceso. The process ALTA and the trigger on orders share this list,
    // and CUENTA later counts customers by that name.
    const std::vector<Paso> alta = {
        {ciCrearNuevaFichaMemoria, {"F", ref}, {{ciModificarCampo, {"NAME", "\"Proceso\""}, {}}}},
        {ciAltaFicha, {"F"}, {}}};
    // All of them change the first customer.
    const std::vector<Paso> suma = {
        {ciCargarLista,
         {ref, "ID", "\"000001\""},
         {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"SALDO", "#SALDO+1"}, {}}}}}}};
    PonInstrucciones(NuevoObjeto(s.GetCajaDatos(), moProceso, "ALTA"), alta);
    PonInstrucciones(NuevoObjeto(s.GetCajaDatos(), moProceso, "SUMA"), suma);
    // Adds one more Proceso customer and puts it in the basket. The last expression is the value
    // the client gets back: user, path of the first drive and basket size, such as admin/1.
    PonScript(NuevoObjeto(s.GetCajaDatos(), moProceso, "GUION"),
              QStringLiteral("theRoot.beginTrans('guion'); var c = new ZRegister(theRoot); c.setTable('%1/CLIENTES');"
                             "c.setField('NAME', 'Proceso'); c.addRegister(); var l = new ZRegisterList(theRoot);"
                             "theApp.appendToBasket('tienda/CESTA', c); theApp.getBasket('tienda/CESTA', l);"
                             "theApp.loadDrives(); theApp.sysInfo().loadNetworkInterfaces();"
                             "theApp.userName() + theApp.driveAt(0).filePath() + l.listSize()")
                  .arg(s.GetIDCaja()));
    // Each order adds one.
    NuevoObjeto(s.GetCajaDatos(), moConstante, "UNO")->SetNombres(ZCStringsMapIdiomas("1"));
    // The amount comes from a script reading a constant, so adding an order also runs JavaScript
    // inside the server.
    SetFormulaValorComponenteActualizacion(
        s.pedidos->GetObjetoEn(moActualizacion, 0)->GetObjetoEn(moComponenteActualizacion, 0),
        ZCFormula(QStringLiteral("/*JAVASCRIPT*/theApp.constant('%1/UNO') * 1").arg(s.GetIDCaja())));
    ZCMapCajaAplicacion* tienda = GetEstibador()->NewCajaAplicacion();
    tienda->SetAlias("tienda");
    tienda->AddCajaHeredada(s.GetCajaDatos());
    s.aplicaciones.append(tienda);
    static_cast<ZCMapObjDeTabla*>(NuevoObjeto(tienda, moCesta, "CESTA"))->SetIdTabla(s.clientes->GetFullID());
    // Loads the customers named Proceso, adds 1 to N for each and returns N, so the server itself
    // tells how many were stored.
    ZCMapObjeto* cuenta = NuevoObjeto(tienda, moFuncion, "CUENTA");
    PonVariable(cuenta, "N", tvNumerico);
    PonInstrucciones(cuenta, {{ciCargarLista,
                               {ref, "NAME", "\"Proceso\""},
                               {{ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"N", "N+1"}, {}}}}}},
                              {ciSetDatoRetornoProceso, {"N"}, {}}});
    cuenta->SetEstilos(eoEjecutableEnRemoto);
    // Each stored order therefore brings one customer with it, which the threads count in altas.
    PonInstrucciones(CrearTriggerTabla(s.pedidos, trgAltaPosterior), alta);

    ServidorReal servidor;
    QVERIFY(QDir().mkpath(servidor.GetPath("datos")) && QDir().mkpath(servidor.GetPath("copias")));
    QFile ajustes(servidor.GetPath("datos/zserver.ini"));
    QVERIFY(ajustes.open(QIODevice::WriteOnly));
    // Declares one folder marked for copies. It is written before the server starts, and the
    // backup task is expected to leave its files there.
    ajustes.write("[carpetas]\n1\\nombre=Copias\n1\\copias=true\n1\\ruta=" + servidor.GetPath("copias").toUtf8());
    ajustes.close();
    QVERIFY(servidor.Arranca());
    const QString url = servidor.GetUrl();
    const quint32 instancia = s.Instala(url);
    QVERIFY(instancia);
    const QString a = s.Conecta(url, instancia);
    ZCRegistro primero = s.Cliente("Ana");
    unsigned int trn = 0;
    QCOMPARE(RemotoRunTrnIni(url, a, "alta", trn), OK);
    QCOMPARE(RemotoRunFichaAlta(url, a, trn, primero), OK);
    QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);

    ZCGestorEnganchesClient gestor;
    QString admin;
    unsigned short error = 0;
    QCOMPARE(int(gestor.RemotoAdminConectar(url, "admin", "secreto", admin)), 0);
    ZTarea tarea;
    tarea.m_nombre = "suma";
    tarea.m_tipo = ZTarea::EjecutarProceso;
    tarea.m_objeto = ZCIdentificadorTotal(moProceso, s.GetCajaDatos()->GetObjeto(moProceso, Id("SUMA"))->GetFullID());
    tarea.m_plan = ZTarea::Periodico;
    tarea.m_hora = QTime(0, 0, 1);
    QVERIFY(RemotoAdminAddTarea(url, admin, tarea, &error));
    // Keeps the plan and time of the first task, so backups are taken while data is being written.
    ZTarea copia(tarea);
    copia.m_nombre = "copia";
    copia.m_tipo = ZTarea::CopiaCompleta;
    QVERIFY(RemotoAdminAddTarea(url, admin, copia, &error));

    const ZCMapObjeto* complejo = s.GetCajaDatos()->GetObjeto(moIndiceComplejo, Id("POR_NOMBRE"));
    // Both limits are worked out once here; the threads only read them.
    QByteArray desde, hasta;
    CalcularBufferClaveIC(complejo, {ZCDato(QString("A"))}, desde, modoBusDesde);
    CalcularBufferClaveIC(complejo, {ZCDato(QString("Z"))}, hasta, modoBusHasta);
    // Atomic because every thread adds to them. Failures are summed rather than checked in place,
    // since a QCOMPARE inside the lambda would only leave the lambda.
    std::atomic<int> altas{0}, sumas{0}, fallos{0};
    std::vector<std::thread> hilos;
    // The index is captured by value because the loop changes it; the rest goes by reference,
    // which holds because the threads are joined before these locals die.
    for (int i = 0; i < clientes; ++i)
        hilos.emplace_back([&, i] {
            const QString enganche = s.Conecta(url, instancia);
            for (int n = 0; n < vueltas; ++n) {
                ZCDato valor;
                ZCTabladir lista;
                ZCMultiTabladir cambios;
                unsigned int suya = 0;
                unsigned short codigo = 0;
                // Whoever waits in vain for the customer, whom all change, begins again.
                quint16 alta = errorFichaOcupada;
                // The starting value only serves to enter the loop. When the record is busy the
                // transaction is still open and is aborted here; when the server has already
                // undone it there is nothing to abort. Any other error leaves the loop and counts
                // as a failure.
                while (alta == errorFichaOcupada || alta == errorTransaccionDeshechaPorFichaOcupada) {
                    // Numbers never clash between threads: client 2 in round 5 gives 2 * 12 + 5 =
                    // 29, that is 000029.
                    ZCRegistro pedido =
                        s.Pedido(QStringLiteral("%1").arg(i * vueltas + n, 6, 10, QLatin1Char('0')), "000001", 0);
                    fallos += RemotoRunTrnIni(url, enganche, "pedido", suya) != OK;
                    alta = RemotoRunFichaAlta(url, enganche, suya, pedido);
                    if (alta == errorFichaOcupada)
                        fallos += RemotoRunTrnAbort(url, enganche, suya) != OK;
                }
                fallos += alta != OK;
                fallos += RemotoRunTrnFin(url, enganche, suya) != OK;
                ++altas; // by the trigger
                altas +=
                    RemotoRunProcesoSinOrigen(url, enganche, 0, Id("ALTA"), nullptr, valor, nullptr, nullptr) == OK;
                altas +=
                    RemotoRunProcesoSinOrigen(url, enganche, 0, Id("GUION"), nullptr, valor, nullptr, nullptr) == OK;
                // The connection lasts for all the rounds, so its basket grows by one each time:
                // admin/1 in the first, admin/12 in the last. Another size would mean that baskets
                // had mixed.
                fallos += valor.GetTexto() != QStringLiteral("admin/%1").arg(n + 1); // its own basket
                // OK here does not mean the customer is already stored, so the final count has to
                // wait for it.
                altas += RemotoRunProcesoSinOrigenAsincrono(url, enganche, enganche, Id("ALTA"), nullptr) == OK;
                sumas +=
                    RemotoRunProcesoSinOrigen(url, enganche, 0, Id("SUMA"), nullptr, valor, nullptr, nullptr) == OK;
                fallos += RemotoRunKeyBuscaPorPalabras(url, enganche, Id("CLIENTES"), Id("PALABRAS"), "proceso", true,
                                                       lista) != OK;
                fallos += RemotoRunKeyBuscaEntreLimitesIC(url, enganche, Id("POR_NOMBRE"), desde, hasta, lista) != OK;
                fallos += RemotoRunControlRefrescoDatos(url, enganche, false, cambios) != OK;
                fallos +=
                    !RemotoRunFuncionRemota(url, Id("TIENDA"), Id("CUENTA"), "admin", "secreto", {}, valor, codigo);
            }
        });
    // Joining comes before the counters are read, and a std::thread destroyed while joinable would
    // end the program.
    for (std::thread& hilo : hilos)
        hilo.join();
    QCOMPARE(int(fallos), 0);
    QTRY_VERIFY_WITH_TIMEOUT(!QDir(servidor.GetPath("copias")).isEmpty(), 60000);
    for (const ZTarea& t : {tarea, copia})
        QVERIFY(RemotoAdminDelTarea(url, admin, QString::number(t.m_codigo), &error));

    // Some are still being added.
    const auto hay = [&] {
        ZCDato valor;
        RemotoRunFuncionRemota(url, Id("TIENDA"), Id("CUENTA"), "admin", "secreto", {}, valor, error);
        return valor.GetValor().toInt32();
    };
    // Must match exactly: fewer means a lost customer, more a repeated one. With no failures each
    // round adds four, so 4 * 12 * 4 = 192.
    QTRY_COMPARE_WITH_TIMEOUT(hay(), int(altas), 60000);
    QCOMPARE(RemotoRunFichaLee(url, a, primero), OK);
    // A lower bound, as the number of runs of the task is unknown. With 48 orders and 48 runs of
    // SUMA the balance is at least 96.
    QVERIFY(s.Campo(primero, "SALDO").toDouble() >= sumas + clientes * vueltas); // and what the task has added
    QVERIFY(servidor.Para());
}

QTEST_GUILESS_MAIN(tst_servidor_hilos)
#include "tst_servidor_hilos.moc"
