/*
 * Puts the client's record cache and its in-memory tables under several threads at once, then
 * checks what they hold. initTestCase starts the bench and keeps the branch data and the CLIENTES
 * table for the rest. nadaViejoQueda runs Lee, LeeVarios, Busca and Escribe side by side with a
 * second session, joins the threads and compares the cache with the server's records. The other
 * two tests race two writers over one order, and a queue's reader against the thread that fills
 * it. Checks stay in the main thread while no helper runs: a failed one returns at once, and
 * destroying a joinable std::thread ends the program.
 */
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/background/ZCThreadLectorClient.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/records/ZCKeyArray.h"
#include "core/records/ZCKeydirArray.h"
#include "core/records/ZCRegistro.h"
#include "tests/clientgui/BancoRibera.h"

#include <QtTest>

#include <random>
#include <thread>

/// Many threads of this client and another one work with the same records, and nothing old stays.
class tst_sesion_hilos : public QObject, private BancoRibera
{
    Q_OBJECT
private slots:
    void initTestCase();
    void nadaViejoQueda();
    void tablasEnMemoria();
    void lector();

private:
    using Azar = std::minstd_rand;

    // With n at 0 the record points at no row yet: LeeVarios and Busca start so and let the list
    // or the key say what is meant.
    ZCRegistro Cliente(zdir n = 0) const
    {
        ZCRegistro registro(m_tabla);
        registro.SetDir(n);
        return registro;
    }
    // With registros at 12 this gives 1 to 14 and never 0. Escribe draws from 1 to 12 instead,
    // because it wants a record it can lock.
    zdir Uno(Azar& azar) const { return 1 + azar() % (registros + 2); } // some are free
    void Lee(Azar&);
    void LeeVarios(Azar&);
    void Busca(Azar&);
    void Escribe(Azar&);

    static constexpr int registros = 12;
    ZCMainSucursalRunData* m_datos = nullptr;
    const ZCMapObjeto* m_tabla = nullptr;
    // Two Escribe threads add to it at the same time, hence atomic.
    std::atomic<int> m_escritos{0};
};

void tst_sesion_hilos::initTestCase()
{
    const QString motivo = ArrancaRibera({}, &ClienteRibera::PedidosEnMemoria);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_datos = static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
    m_tabla = m_datos->GetCaja()->GetObjeto(moTabla, QLatin1String("CLIENTES"));
}

void tst_sesion_hilos::Lee(Azar& azar)
{
    ZCRegistro cliente = Cliente(Uno(azar));
    if (m_datos->LeerRegistro(&cliente))
        m_datos->LoadCampoObjeto(&cliente, ZCIdentificadorPrimario("NOTAS"));
}

void tst_sesion_hilos::LeeVarios(Azar& azar)
{
    ZCRegistro cliente = Cliente();
    ZCTabladir lista;
    // The draws are independent, so one request can hold the same number twice, or a free one.
    for (int i = 0; i < 5; ++i)
        lista.Add(Uno(azar));
    m_datos->MultiLeerRegistros(&cliente, &lista);
}

void tst_sesion_hilos::Busca(Azar& azar)
{
    const ZCIdentificadorPrimario id("ID");
    ZCRegistro cliente = Cliente();
    cliente.SetCampoCodigo(QString::number(Uno(azar)));
    const int k = cliente.GetDiseno().GetIndiceCodigo();
    // The keys come from the code set above, so this has to follow SetCampoCodigo and precede
    // GetClave.
    cliente.CalcularClaves(k);
    const QByteArray clave = cliente.GetKeydirArray(k)->GetClave(0);
    // The same key goes through the search for one record and then the search for several, so both
    // paths meet the writers.
    m_datos->BusLee(m_tabla->GetIdentificador(), id, clave, &cliente);
    ZCKeyArray claves(clave.size()), faltan;
    claves.Add(clave);
    ZCTabladir lista;
    m_datos->BusKeyMultiLeerRegistros(&cliente, id, claves, lista, faltan);
}

void tst_sesion_hilos::Escribe(Azar& azar)
{
    unsigned int trn = 0;
    ZCRegistro cliente = Cliente(1 + azar() % registros);
    if (!m_datos->IniciarTransaccion("hilos", &trn))
        return;
    // The record is read under its lock before it is changed, so the new values go on top of its
    // current state. If the lock or the write fails, bien sends the transaction to the abort
    // below; once begun, it ends one way or the other.
    bool bien = m_datos->LockLeerRegistro(trn, &cliente);
    if (bien) {
        cliente.SetCampo(cliente.GetDiseno().PosicionCampo(ZCIdentificadorPrimario("POBLACION")),
                         QString::number(azar()));
        cliente.NewCampoObjeto(ZCIdentificadorPrimario("NOTAS"))->SetTexto(QString::number(azar()));
        bien = m_datos->ModificarRegistro(trn, &cliente);
    }
    // Every third one thinks better of it.
    if (bien && azar() % 3)
        m_escritos += m_datos->FinalizarTransaccion(trn);
    else
        m_datos->AbortarTransaccion(trn);
}

void tst_sesion_hilos::nadaViejoQueda()
{
    constexpr int pasos = 60;
    Sesion otro(m_ribera->GetAcceso()); // which loads boxes
    std::atomic<bool> escriben{true};
    // Readers go on for a while when nobody writes any more, or there would be nothing left to compare.
    const auto repite = [&](unsigned int semilla, bool lee, void (tst_sesion_hilos::*f)(Azar&)) {
        // The seed, the flag and the method are copied, as they are gone when repite returns.
        // escriben is taken by reference and outlives the thread, which is joined further down.
        return std::thread([=, &escriben] {
            Azar azar(semilla);
            // A writer counts down from the start and does 60 steps. A reader's count stands still
            // while escriben is true, so it makes as many rounds as the writers need and about 60
            // more.
            for (int quedan = pasos; quedan > 0; quedan -= !lee || !escriben)
                (this->*f)(azar);
            GetGestorSucursalesRun()->CierraSocketsAllSucursales();
        });
    };
    std::vector<std::thread> lectores, escritores;
    lectores.push_back(repite(1, true, &tst_sesion_hilos::Lee));
    lectores.push_back(repite(2, true, &tst_sesion_hilos::LeeVarios));
    lectores.push_back(repite(3, true, &tst_sesion_hilos::Busca));
    escritores.push_back(repite(4, false, &tst_sesion_hilos::Escribe));
    escritores.push_back(repite(5, false, &tst_sesion_hilos::Escribe));
    std::atomic<int> suyos{0};
    escritores.emplace_back([&] {
        Azar azar(6);
        for (int i = 0; i < pasos; ++i) {
            // An Aviso costs this round and not the thread. suyos grows after Confirma has
            // returned, so a refused round is not counted.
            try {
                Ficha cliente = otro.Nueva("CLIENTES");
                cliente.GetRegistro().SetDir(1 + azar() % registros);
                otro.Bloquea(cliente);
                cliente.Pon("POBLACION", QString::number(azar()));
                otro.Modifica(cliente);
                otro.Confirma();
                ++suyos;
            } catch (const Aviso&) { // somebody else holds it
            }
        }
    });
    ZCCacheRegistrosTabla* cache = m_datos->GetCacheRegistros(m_tabla->GetIdentificador());
    lectores.emplace_back([&] {
        // Refreshing and throwing out records every few milliseconds makes the readers fill the
        // cache again while others write, instead of being served from a full one.
        while (escriben) {
            m_datos->Refresca();
            cache->RemoveAlgunosRegistros(1);
            cache->RemoveAlgunCampoObjeto();
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        GetGestorSucursalesRun()->CierraSocketsAllSucursales();
    });
    // Writers first, then the flag, then the readers. Joining the readers before escriben is false
    // would wait forever, as their count would not go down.
    for (std::thread& hilo : escritores)
        hilo.join();
    escriben = false;
    for (std::thread& hilo : lectores)
        hilo.join();
    // Without a commit from either side the comparison below would prove nothing.
    QVERIFY(m_escritos > 0 && suyos > 0);

    m_datos->Refresca();
    int comparados = 0;
    // Goes up to 14, so the two numbers beyond the written ones are looked at too.
    for (zdir n = 1; n <= registros + 2; ++n) {
        ZCRegistro guardado = Cliente(n), aqui = Cliente(n);
        // guardado is asked of the server directly, past the cache; the call gives zero when it
        // has read the record.
        const bool hay = !RemotoRunFichaLee(m_datos->GetServidor(), m_datos->GetEnganche(), guardado);
        // A record that the server has must not be remembered here as free.
        QVERIFY(!hay || !cache->EsRegistroLibre(n));
        // What the cache has dropped cannot be old, so it is passed over; comparados makes sure
        // that something was left to compare.
        if (!cache->GetRegistro(n, aqui))
            continue;
        ++comparados;
        QVERIFY(hay);
        QCOMPARE(aqui.GetBuffer(), guardado.GetBuffer());
        const int k = guardado.GetDiseno().GetIndiceCodigo();
        guardado.CalcularClaves(k);
        // The index kept in the cache must lead from the server's key to the same number, not just
        // the buffer be equal.
        QCOMPARE(cache->BuscaClave(ZCIdentificadorPrimario("ID"), guardado.GetKeydirArray(k)->GetClave(0)), n);
    }
    QVERIFY(comparados > 0);
}

/// One writes lines, which lock their order; the other gives the order another code, which its lines follow.
void tst_sesion_hilos::tablasEnMemoria()
{
    const auto escribe = [](ZCClientFicha& ficha, const char* campo, const QString& valor) {
        ficha.SetCampo(ficha.GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario(campo)), valor);
    };
    const auto pedido = m_cliente->NuevaFicha("PEDIDOS");
    escribe(*pedido, "CLIENTE", "1");
    QVERIFY(pedido->Agregar(0));
    const zdir n = pedido->GetDir();
    constexpr int veces = 50;
    std::thread otro([&] {
        const auto suyo = m_cliente->NuevaFicha("PEDIDOS");
        // The order goes through the codes 100 to 149. Results are not looked at, since a change
        // may lose against the line being written.
        for (int i = 0; i < veces; ++i) {
            suyo->Leer(n);
            escribe(*suyo, "ID", QString::number(100 + i));
            suyo->Modificar(0);
        }
    });
    unsigned int escritas = 0;
    for (int i = 0; i < veces; ++i) {
        QString codigo;
        pedido->Leer(n);
        // The code may change between this reading and Agregar; the line then names a code that is
        // gone and may be refused. escritas therefore counts successes, not rounds.
        pedido->GetRegistro()->GetCampoCodigo(codigo);
        const auto linea = m_cliente->NuevaFicha("LINEAS_PEDIDO");
        escribe(*linea, "PEDIDO", codigo);
        escritas += linea->Agregar(0);
    }
    otro.join();
    ZCTabladir lineas;
    QVERIFY(m_datos->BusAll(ZCIdentificadorPrimario("LINEAS_PEDIDO"), lineas));
    // As many lines as Agregar has confirmed: a refused one leaves nothing behind, and no
    // confirmed one is lost.
    QCOMPARE(lineas.count(), escritas);
}

/// A view goes on asking while its reader works.
void tst_sesion_hilos::lector()
{
    class Lector : public ZCThreadLectorClient
    {
        void Trabaja() override {}
    } lector;
    std::atomic<int> leidas{0};
    // A direct connection runs the lambda in the thread that emits, without an event loop here;
    // that is why leidas is atomic.
    connect(
        &lector, &ZCThreadLectorClient::celdillaLeida, &lector, [&] { ++leidas; }, Qt::DirectConnection);
    const auto cliente = m_cliente->NuevaFicha("CLIENTES");
    QVERIFY(cliente->Leer(1));
    const int k = cliente->GetRegistro()->GetDiseno().GetIndiceCodigo();
    cliente->GetRegistro()->CalcularClaves(k);
    const QByteArray clave = cliente->GetRegistro()->GetKeydirArray(k)->GetClave(0);
    std::atomic<bool> acaba{false};
    std::thread hilo([&] {
        while (!acaba)
            lector.ProcesarColas(true);
        // Rows queued between the last round and the flag are still waiting. acaba is set after
        // the last row has been added, so one more round finds them.
        lector.ProcesarColas(true);
    });
    constexpr int filas = 200;
    // The key is the same for the 200 rows and just the row number differs, yet each must be
    // answered once: neither merged nor repeated.
    for (int fila = 0; fila < filas; ++fila)
        lector.AddColaThreadLectorFichasMaestras(cliente.get(), clave, fila, 0);
    acaba = true;
    hilo.join();
    QCOMPARE(leidas.load(), filas);
}

QTEST_MAIN(tst_sesion_hilos)
#include "tst_sesion_hilos.moc"
