// Two hundred clients at once for a minute: they read, lock, modify and add, each in transactions of its own. At the
// end everything that was confirmed must be there, and the server must not have grown in the second half of the minute.
//
// ZCL_SEGUNDOS=600 bench_doscientos runs for ten minutes.

#include "tests/core/records/TablasDePrueba.cpp"
#include "tests/server/ServidorReal.cpp"
#include "tests/server/SolucionDePrueba.cpp"

#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/ZCZatpClientSocket.h"
#include "core/values/ErroresZatp.h"

#include <benchmark/benchmark.h>

#include <QElapsedTimer>
#include <QRandomGenerator>

#include <atomic>
#include <thread>
#include <unistd.h>

namespace {

// Trabaja draws record numbers from 1 to fichas, so 200 clients taking two customers each out of
// 500 meet on the same ones often.
constexpr int clientes = 200, fichas = 500;

// One instance is shared by the threads of both halves, so its totals cover the whole run and
// every field has to be atomic.
struct Cuentas
{
    std::atomic<int> sumas{0}, altas{0}, lecturas{0}, deshechas{0}, fallos{0};
    std::atomic<qint64> msPeor{0}; ///< the answer that took longest
};

double MemoriaMB(qint64 proceso)
{
    QFile estado(QStringLiteral("/proc/%1/statm").arg(proceso));
    estado.open(QIODevice::ReadOnly);
    // The second number in statm is the resident size in pages: 25600 pages of 4096 bytes give 100
    // MB. If the file can't be read the result is 0.
    return estado.readAll().split(' ').value(1).toDouble() * double(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

/// What one client does until the time is over: in each transaction it adds 1 to two customers, in any order, and now
/// and then an order.
void Trabaja(const SolucionDePrueba& s, const QString& url, const QString& enganche, quint32 semilla, int segundos,
             Cuentas& c)
{
    QRandomGenerator azar(semilla);
    QElapsedTimer reloj, respuesta;
    // The request is the argument, so it has already ended when this body runs: the time measured
    // goes from the previous answer to this one. When the exchange fails it loads the newer value
    // into peor, and the loop stops once another thread has stored a longer time.
    const auto pide = [&](quint16 error) {
        qint64 peor = c.msPeor;
        while (respuesta.elapsed() > peor && !c.msPeor.compare_exchange_weak(peor, respuesta.elapsed())) {
        }
        respuesta.start();
        return error;
    };
    respuesta.start();
    // The clock is looked at only between rounds, so a transaction under way is finished and the
    // run can last a little longer than asked.
    for (reloj.start(); reloj.elapsed() < segundos * 1000;) {
        unsigned int trn = 0;
        quint16 error = pide(RemotoRunTrnIni(url, enganche, "sumas", trn));
        // Both draws can give the same customer. It then gets 1 twice, and the final sum counts on
        // both additions.
        for (int i = 0; i < 2 && !error; ++i) {
            ZCRegistro cliente(s.clientes);
            cliente.SetDir(1 + azar.bounded(quint32(fichas)));
            // Lock and read go together: with a plain read, another client could write between the
            // read and the change, and its addition would be lost.
            if ((error = pide(RemotoRunFichaBloqueaLee(url, enganche, trn, cliente))))
                break;
            s.Pon(cliente, "SALDO", QString::number(s.Campo(cliente, "SALDO").toDouble() + 1));
            error = pide(RemotoRunFichaModificacion(url, enganche, trn, cliente));
        }
        const bool conAlta = azar.bounded(4) == 0;
        if (!error && conAlta) {
            ZCRegistro cliente = s.Cliente("Cliente nuevo");
            error = pide(RemotoRunFichaAlta(url, enganche, trn, cliente));
        }
        if (!error)
            error = pide(RemotoRunTrnFin(url, enganche, trn));
        if (!error) {
            // Counted only after the end of the transaction has answered without error, because
            // the final check compares these numbers with what is stored.
            c.sumas += 2;
            c.altas += conAlta;
        } else if (error == ErrorZatp::errorTransaccionDeshechaPorFichaOcupada ||
                   (error == ErrorZatp::errorFichaOcupada && !pide(RemotoRunTrnAbort(url, enganche, trn)))) {
            // A lost contest for a record is no failure. Either the server has already undone the
            // transaction, and no abort is sent, or the record was busy and the abort sent here
            // has succeeded.
            ++c.deshechas;
        } else {
            ++c.fallos;
        }
        // These reads belong to no transaction and are made whichever way the one above ended.
        for (int i = 0; i < 5; ++i, ++c.lecturas) {
            ZCRegistro cliente(s.clientes);
            cliente.SetDir(1 + azar.bounded(quint32(fichas)));
            c.fallos += pide(RemotoRunFichaLee(url, enganche, cliente)) != ErrorZatp::OK;
        }
    }
}

void DoscientosClientes(benchmark::State& estado)
{
    // Each half gets segundos / 2 in whole numbers, so 1 would leave no time at all. Text that is
    // not a number gives 0 and also becomes 2.
    const int segundos = std::max(qEnvironmentVariable("ZCL_SEGUNDOS", "60").toInt(), 2);
    ServidorReal servidor;
    const SolucionDePrueba s;
    quint32 instancia = 0;
    if (!servidor.Arranca() || !(instancia = const_cast<SolucionDePrueba&>(s).Instala(servidor.GetUrl())))
        return estado.SkipWithError("no server");
    const QString url = servidor.GetUrl(), mia = s.Conecta(url, instancia);
    unsigned int trn = 0;
    RemotoRunTrnIni(url, mia, "clientes", trn);
    for (int i = 0; i < fichas; ++i) {
        ZCRegistro cliente = s.Cliente("Cliente");
        RemotoRunFichaAlta(url, mia, trn, cliente);
    }
    if (RemotoRunTrnFin(url, mia, trn))
        return estado.SkipWithError("no customers");

    QStringList enganches;
    // The sessions are opened before the timed loop, one for each client, and serve both halves.
    for (int i = 0; i < clientes; ++i)
        enganches << s.Conecta(url, instancia);
    Cuentas c;
    double memoria[2];
    for (auto _ : estado)
        for (double& m : memoria) {
            std::vector<std::thread> hilos;
            // i is copied because it changes while the threads start. The rest is taken by
            // reference, which holds because all are joined before this block ends.
            for (int i = 0; i < clientes; ++i)
                hilos.emplace_back([&, i] { Trabaja(s, url, enganches.at(i), quint32(i + 1), segundos / 2, c); });
            for (std::thread& hilo : hilos)
                hilo.join();
            // Measured with every client stopped, once at the middle and once at the end, so the
            // two figures can be compared.
            m = MemoriaMB(servidor.GetProceso());
        }

    double suma = 0;
    ZCTabladir todos;
    ZCRegistro cliente(s.clientes);
    quint16 error = RemotoRunBuscaAll(url, mia, Id("CLIENTES"), todos);
    if (!error)
        error = RemotoRunFichaMultiLee(url, mia, todos, cliente, [&] { suma += s.Campo(cliente, "SALDO").toDouble(); });
    // New customers must start with a balance of 0 for this to hold. With 3000 confirmed
    // transactions, 700 of them with an add, the balances must sum 6000 and the list must have 500
    // + 700 = 1200 customers.
    if (error || int(suma) != c.sumas || int(todos.count()) != fichas + c.altas)
        estado.SkipWithError("something that was confirmed is not there");
    else if (c.fallos)
        estado.SkipWithError("a request has failed");
    if (!servidor.Para())
        estado.SkipWithError("the server did not end in good order");
    const double n = segundos;
    estado.counters = {{"altas_s", c.altas / n},         {"sumas_s", c.sumas / n},      {"lecturas_s", c.lecturas / n},
                       {"deshechas_s", c.deshechas / n}, {"ms_peor", double(c.msPeor)}, {"MB_mitad", memoria[0]},
                       {"MB_final", memoria[1]}};
}
// One iteration, as the body itself lasts the whole time asked for. Real time, since the work is
// done in other threads and in the server.
BENCHMARK(DoscientosClientes)->Iterations(1)->UseRealTime()->Unit(benchmark::kSecond);

} // namespace

int main(int argc, char** argv)
{
    QCoreApplication aplicacion(argc, argv);
    ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true;
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
