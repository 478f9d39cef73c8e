/*
 * Checks that processes run in several threads at once give the same answers as one run alone, and
 * that a list ends with the right totals after its records were swapped and read ahead. The set-up
 * starts the example application and adds a function that walks through all customers. The threads
 * share the session and the box of objects, but each run has a processor of its own. Worker
 * threads only count good answers, which the main thread compares once they have ended.
 */
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/runner/ZCThreadLectorClientLista.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Proceso.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/BancoRibera.h"

#include <QtTest>

#include <thread>

/// Processes in threads of their own, beside a list that is read ahead while it changes.
class tst_procesos_hilos : public QObject, private BancoRibera
{
    Q_OBJECT
private slots:
    void initTestCase();
    void laListaCambiaMientrasSeSuma();
    void variosProcesosALaVez();

private:
    /// The answer of a function, run in this thread.
    QString Ejecuta(const char* funcion, const std::vector<std::pair<const char*, ZCDato>>& parametros);

    ZCMapCaja* m_caja = nullptr;
};

void tst_procesos_hilos::initTestCase()
{
    const QString motivo = ArrancaRibera();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    // A script of the solution that goes through all customers.
    ZCMapObjeto* suma = Nuevo(m_caja, moFuncion, "SUMA_CLIENTES", "Suma");
    // The inner steps belong to the loaded list: the loop adds each NAME to NOMBRES, and then
    // CLASIFICAR_CLIENTES runs on the same list. NOMBRES is the answer, so it shows which
    // customers were read and in what order.
    PonPasos(suma, {{ciCargarLista,
                     {"CLIENTES", "ID"},
                     {{ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"NOMBRES", "NOMBRES+#NAME"}, {}}}},
                      {ciEjecutarProceso, {"CLASIFICAR_CLIENTES", "0"}, {}}}},
                    {ciSetDatoRetornoProceso, {"NOMBRES"}, {}}});
}

// A failed run and an empty answer both give an empty text, so callers can only take a non-empty
// one as success.
QString tst_procesos_hilos::Ejecuta(const char* funcion, const std::vector<std::pair<const char*, ZCDato>>& parametros)
{
    const ZCMapObjeto* objeto = Busca(m_caja, moFuncion, funcion);
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), objeto);
    for (const auto& parametro : parametros)
        procesador.m_pRunVariables->SetDato(Id(parametro.first), parametro.second);
    return procesador.EjecutarProceso(objeto, nullptr, nullptr) ? procesador.m_datoRetorno.GetTexto() : QString();
}

void tst_procesos_hilos::laListaCambiaMientrasSeSuma()
{
    const std::unique_ptr<ZCClientFicha> cliente = m_cliente->NuevaFicha("CLIENTES");
    ZCTabladir todos;
    QVERIFY(cliente->GetSucursal()->BusAll(cliente->GetIDTabla(), todos));
    ZCTabladir mitad = todos;
    mitad.Recortar(0, todos.count() / 2);
    cliente->GetSucursal()->VaciaCaches();
    ZCProcesadorListaClient lista(cliente->GetSucursal(), cliente->GetIDTabla());
    const ZCFormula uno("1"), saldo("#SALDO");
    lista.AddAcumulador(0, &uno);
    lista.AddAcumulador(1, &saldo);
    for (int i = 0; i < 200; ++i) {
        lista.SetTabladir(i % 2 ? todos : mitad);
        // Odd passes set the whole list and even ones the half. The index runs over the whole, so
        // it can lie beyond the half: with 10 customers, pass 8 sets 5 of them and asks for
        // position 8.
        lista.LeeAntes(unsigned(i) % todos.count());
        if (i % 50 == 0)
            cliente->GetSucursal()->VaciaCaches();
        QCoreApplication::processEvents();
    }
    lista.SetTabladir(todos);
    // Accumulator 0 adds 1 for each record, so its total must end at the count. Sums left over
    // from an earlier list would raise it, and lost ones would keep it short until the time runs
    // out.
    QTRY_COMPARE_WITH_TIMEOUT(lista.GetAcumulado(0).toString(), QString::number(todos.count()), 60000);
}

void tst_procesos_hilos::variosProcesosALaVez()
{
    // Taken before the other threads start, as the measure for their answers. It must not be
    // empty, or failed runs would match it too.
    const QString nombres = Ejecuta("SUMA_CLIENTES", {});
    QVERIFY(!nombres.isEmpty());
    std::atomic<int> iguales{0}, servidos{0};
    std::vector<std::thread> hilos;
    constexpr int veces = 5;
    for (int n = 0; n < 2; ++n) {
        hilos.emplace_back([&] {
            for (int i = 0; i < veces; ++i)
                iguales += Ejecuta("SUMA_CLIENTES", {}) == nombres;
            GetGestorSucursalesRun()->CierraSocketsAllSucursales();
        });
    }
    hilos.emplace_back([&] {
        for (int i = 0; i < veces; ++i)
            servidos += !Ejecuta("VENDER", {{"CLIENTE", ZCDato(QString("00002"))},
                                            {"ARTICULO", ZCDato(QString("GRA001"))},
                                            {"CANTIDAD", ZCDato(1)}})
                             .isEmpty();
        GetGestorSucursalesRun()->CierraSocketsAllSucursales();
    });
    // The window goes on meanwhile.
    for (int i = 0; i < veces; ++i) {
        QCoreApplication::processEvents();
        QVERIFY(!Ejecuta("ULTIMA_COMPRA", {{"CLIENTE", ZCDato(QString("00001"))}}).isEmpty());
    }
    // The counters are final only after the join: two threads of 5 runs make 10 in iguales.
    for (std::thread& hilo : hilos)
        hilo.join();
    QCOMPARE(iguales.load(), 2 * veces);
    QCOMPARE(servidos.load(), veces);
}

QTEST_MAIN(tst_procesos_hilos)
#include "tst_procesos_hilos.moc"
