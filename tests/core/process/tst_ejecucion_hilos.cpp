/*
 * Six threads each fill a world of their own with twenty records and run the same process on it,
 * while the main thread watches their processors and stops them. The process doubles each SALDO
 * through a second process, reports 50 percent and then changes its title in a loop whose
 * condition is 1, so it goes on until m_parada is set. Each worker publishes its processor in an
 * atomic slot and keeps it alive until the main thread has dealt with all six.
 */
#include "BancoProcesos.h"

#include "core/process/ZCGestorProcesadores.h"

#include <QtTest>

#include <thread>

/// The same process in many threads, each with its own records, while another one watches them and ends them.
class tst_ejecucion_hilos : public QObject
{
    Q_OBJECT
private slots:
    void muchosALaVez();
};

void tst_ejecucion_hilos::muchosALaVez()
{
    constexpr int Hilos = 6;
    ZCMapCajaDatos* caja = GetEstibador()->NewCajaDatos();
    ZCMapObjeto* tabla = NuevoObjeto(caja, moTabla, "CUENTAS");
    PonCampo(tabla, "ID", tcNumerico, 2);
    PonCampo(tabla, "SALDO", tcNumerico, 4);
    PonIndice(tabla, "ID", tiClaveUnica, "ID");
    ZCMapObjeto* suma = NuevoObjeto(caja, moProceso, "SUMA");
    PonVariable(suma, "N", tvNumerico);
    PonInstrucciones(suma, {{ciSetVariableLocal, {"N", "#SALDO*2"}, {}}, {ciModificarCampo, {"SALDO", "N"}, {}}});
    ZCMapObjeto* proceso = NuevoObjeto(caja, moProceso, "P");
    PonVariable(proceso, "N", tvNumerico);
    PonInstrucciones(
        proceso,
        {{ciRecorrerListaLecturaEscritura, {}, {{ciEjecutarProceso, {suma->GetFullID().GetTexto(), "0", ""}, {}}}},
         {ciSetPorcentajeHecho, {"50"}, {}},
         {ciFor, {"N", "0", "1", "1"}, {{ciTitularTransaccion, {"\"Vuelta \"+N"}, {}}}}});

    std::vector<std::unique_ptr<MundoProcesos>> mundos;
    // Given its size at once, since atomics cannot be moved. A null slot means that its thread has
    // not yet published a processor.
    std::vector<std::atomic<ZCProcesador*>> procesadores(Hilos);
    std::atomic<int> bien{0}, avisados{0};
    std::vector<std::thread> hilos;
    for (int h = 0; h < Hilos; ++h) {
        mundos.push_back(std::make_unique<MundoProcesos>());
        // The world is taken by pointer and by value: mundos may reallocate while later threads
        // start, but the object behind the unique_ptr stays in place.
        hilos.emplace_back([&, h, mundo = mundos.back().get()] {
            const unsigned int trn = mundo->Inicia();
            for (int i = 1; i <= 20; ++i) {
                FichaMundo ficha(*mundo, tabla);
                ficha.SetCampo(0, i);
                ficha.SetCampo(1, i);
                ficha.Agregar(trn);
            }
            mundo->Finaliza(trn);
            const std::unique_ptr<ProcesadorListaMundo> procesador(ProcesadorListaMundo::Todos(*mundo, tabla));
            procesador->InitObjetoMain(proceso);
            procesadores[std::size_t(h)] = procesador.get();
            // Two confirmed transactions are expected, the one that fills the table and the one of
            // the run. Being stopped does not make the run a failure.
            bien += procesador->EjecutarProceso(proceso, nullptr, nullptr) && mundo->confirmadas == 2;
            while (avisados < Hilos) // the main thread still looks at the processors
                std::this_thread::yield();
        });
    }
    for (std::atomic<ZCProcesador*>& procesador : procesadores) {
        while (!procesador || procesador.load()->m_nPorcentaje < 50 || procesador.load()->GetTitulo() == "P")
            std::this_thread::yield();
        GetGestorProcesadores()->HayProcesadoresLista(1, tabla->GetIdentificador());
        procesador.load()->m_parada = true;
        ++avisados;
    }
    for (std::thread& hilo : hilos)
        hilo.join();
    QCOMPARE(bien.load(), Hilos);
    GetEstibador()->CerrarAllCajas();
}

QTEST_GUILESS_MAIN(tst_ejecucion_hilos)
#include "tst_ejecucion_hilos.moc"
