// What clients ask of the server most, from 1, 8 and 64 of them at once, against the same statements sent to the
// database from this program, each with a bare round trip over a loopback socket.
//
// The server is the real one, with 20,000 customers.

#include "tests/core/records/TablasDePrueba.cpp"
#include "tests/server/ServidorReal.cpp"
#include "tests/server/SolucionDePrueba.cpp"

#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/ZCZatpClientSocket.h"

#include <benchmark/benchmark.h>

#include <QSqlDatabase>
#include <QSqlQuery>
#include <QTcpSocket>

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <random>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace {

// Customers are numbered from 1 to clientes, and the list search asks for the first enLista keys
// among them.
constexpr int clientes = 20000, deUnaVez = 100, enLista = 10000;

// Set by main before any benchmark starts; the threads then share them.
ServidorReal* servidor;
SolucionDePrueba* solucion;
quint32 instancia;

// The number goes in base 36, padded to six places: 10000 gives "0007ps". With a fixed width, and
// digits sorting before letters, keys keep the order of the numbers, which the searches between
// limits need. The bytes are taken from a record, so they have the form a stored key has. Llena
// must write its codes in the same way.
QByteArray ClaveDe(int n)
{
    ZCRegistro cliente = solucion->Cliente({}, QString::number(n, 36).rightJustified(6, '0'));
    QByteArray clave;
    cliente.GetCampoBuffer(0, clave);
    return clave;
}

void Comprueba(benchmark::State& estado, unsigned short error)
{
    if (error)
        estado.SkipWithError(qPrintable(QString::number(error)));
}

// Through the server. Each thread is a client with its own session and link.

void LeePorNumero(benchmark::State& estado)
{
    // Each thread runs this function, so each opens its own session, before the timed loop.
    const QString url = servidor->GetUrl(), enganche = solucion->Conecta(url, instancia);
    // The 1 is needed because this generator turns a seed of 0 into 1, and the first two threads
    // would then draw the same numbers.
    std::minstd_rand azar(unsigned(estado.thread_index() + 1));
    ZCRegistro cliente(solucion->clientes);
    for (auto _ : estado) {
        // Gives 1 to 20000, counting on Llena's records having been numbered from 1.
        cliente.SetDir(1 + azar() % clientes);
        Comprueba(estado, RemotoRunFichaLee(url, enganche, cliente));
    }
    estado.SetItemsProcessed(estado.iterations());
}

// Search and read travel in a single call. Building the key falls within the measured time, as it
// does in DirectoPorClave.
void LeePorClave(benchmark::State& estado)
{
    const QString url = servidor->GetUrl(), enganche = solucion->Conecta(url, instancia);
    std::minstd_rand azar(unsigned(estado.thread_index() + 1));
    ZCRegistro cliente(solucion->clientes);
    for (auto _ : estado)
        Comprueba(estado, RemotoRunKeyBuscaLeeFicha(url, enganche, Id("ID"), ClaveDe(1 + int(azar() % clientes)),
                                                    SinPosicion, cliente));
    estado.SetItemsProcessed(estado.iterations());
}

// An iteration is 102 calls: the start, a hundred adds and the end. The items are the records, as
// in DirectoAltas.
void AltasDeCienEnCien(benchmark::State& estado)
{
    const QString url = servidor->GetUrl(), enganche = solucion->Conecta(url, instancia);
    for (auto _ : estado) {
        unsigned int trn = 0;
        Comprueba(estado, RemotoRunTrnIni(url, enganche, "altas", trn));
        for (int i = 0; i < deUnaVez; ++i) {
            ZCRegistro cliente = solucion->Cliente("Cliente nuevo");
            Comprueba(estado, RemotoRunFichaAlta(url, enganche, trn, cliente));
        }
        Comprueba(estado, RemotoRunTrnFin(url, enganche, trn));
    }
    estado.SetItemsProcessed(estado.iterations() * deUnaVez);
}

void BuscaDiezMil(benchmark::State& estado)
{
    const QString url = servidor->GetUrl(), enganche = solucion->Conecta(url, instancia);
    ZCTabladir lista;
    for (auto _ : estado)
        Comprueba(estado, RemotoRunKeyBuscaEntreLimites(url, enganche, Id("CLIENTES"), Id("ID"), ClaveDe(1),
                                                        ClaveDe(enLista), lista));
    // Both limits belong to the range, so the keys from 1 to 10000 must give exactly 10,000
    // entries.
    if (lista.count() != enLista)
        estado.SkipWithError("not 10,000");
    estado.SetItemsProcessed(estado.iterations());
}

// Straight to the database

/// A request and an answer of the same sizes, and nothing behind them.
class IdaYVuelta
{
public:
    // Sets up both ends of the link in this process: the Qt socket asks, and a thread with the
    // plain descriptor answers.
    IdaYVuelta()
    {
        const int escucha = ::socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in direccion = {};
        socklen_t n = sizeof direccion;
        // The port stays at 0, so the system picks a free one and getsockname tells which.
        direccion.sin_family = AF_INET;
        direccion.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        ::bind(escucha, reinterpret_cast<sockaddr*>(&direccion), n);
        ::listen(escucha, 1);
        ::getsockname(escucha, reinterpret_cast<sockaddr*>(&direccion), &n);
        // The connection is completed by the queue of listen before anybody accepts it, which lets
        // one thread connect first and accept afterwards.
        m_cliente.connectToHost(QHostAddress::LocalHost, ntohs(direccion.sin_port));
        m_cliente.waitForConnected();
        // Delay is turned off at both ends; otherwise small messages could be held back and the
        // wait would be measured as part of the trip.
        m_cliente.setSocketOption(QAbstractSocket::LowDelayOption, 1);
        const int descriptor = ::accept(escucha, nullptr, nullptr);
        ::close(escucha);
        const int si = 1;
        ::setsockopt(descriptor, IPPROTO_TCP, TCP_NODELAY, &si, sizeof si);
        m_hilo = std::thread([descriptor] {
            int tamanos[2];
            // A request is always two ints, of which the second is the size of the answer wanted.
            // The loop ends when the other end closes, as recv then no longer gives the full 8
            // bytes.
            for (QByteArray bytes; ::recv(descriptor, tamanos, sizeof tamanos, MSG_WAITALL) == sizeof tamanos;) {
                bytes.resize(tamanos[1]);
                // send may take only part of the bytes, so it is repeated from where it stopped.
                for (int enviados = 0; enviados < bytes.size();)
                    enviados +=
                        int(::send(descriptor, bytes.constData() + enviados, size_t(bytes.size() - enviados), 0));
            }
            ::close(descriptor);
        });
    }
    ~IdaYVuelta()
    {
        // Closing has to come before the join: it is what gets the thread out of recv, and without
        // it the join would wait for ever.
        m_cliente.abort();
        m_hilo.join();
    }
    void Haz(int respuesta)
    {
        const int tamanos[2] = {0, respuesta};
        m_cliente.write(reinterpret_cast<const char*>(tamanos), sizeof tamanos);
        m_cliente.flush();
        // The answer can come in pieces, so it waits until all its bytes are there, or until the
        // wait fails.
        while (m_cliente.bytesAvailable() < respuesta && m_cliente.waitForReadyRead()) {
        }
        // Empties the buffer, so that the next call counts its bytes from zero.
        m_cliente.readAll();
    }

private:
    QTcpSocket m_cliente;
    std::thread m_hilo;
};

/// The database of the server itself, or for what is written a copy of its tables.
class Directo
{
public:
    explicit Directo(const QString& path)
    {
        // The connection has a fixed name, so only one Directo can be alive at a time; the
        // benchmarks that use it run on one thread.
        m_base = QSqlDatabase::addDatabase("QSQLITE", "directo");
        m_base.setDatabaseName(path);
        m_base.open();
        for (const char* ajuste : {"page_size=4096", "journal_mode=WAL", "synchronous=NORMAL", "mmap_size=1073741824"})
            QSqlQuery(m_base).exec(QString("PRAGMA ") + ajuste);
    }
    ~Directo()
    {
        // The connection can be removed only when nobody holds it, so the member is emptied first.
        // Queries must be gone too: callers declare them after the Directo, and so they are
        // destroyed before it.
        m_base = QSqlDatabase();
        QSqlDatabase::removeDatabase("directo");
    }
    // The statement is prepared once, outside the timed loop, and then bound again for each round.
    // Forward only spares Qt from keeping the rows already passed.
    QSqlQuery Prepara(const char* sql)
    {
        QSqlQuery consulta(m_base);
        consulta.setForwardOnly(true);
        consulta.prepare(sql);
        return consulta;
    }
    void Haz(const char* sql) { QSqlQuery(m_base).exec(sql); }

private:
    QSqlDatabase m_base;
};

QString BaseDelServidor() { return servidor->GetPath("datos/zserver.db"); }

void DirectoPorNumero(benchmark::State& estado)
{
    Directo base(BaseDelServidor());
    IdaYVuelta red;
    std::minstd_rand azar(1);
    QSqlQuery lee = base.Prepara("SELECT datos FROM r1 WHERE n=?");
    for (auto _ : estado) {
        lee.bindValue(0, 1 + int(azar() % clientes));
        lee.exec();
        lee.next();
        red.Haz(lee.value(0).toByteArray().size() + 16);
        // Ends the read, so that no statement stays open in the server's database between rounds.
        lee.finish();
    }
    estado.SetItemsProcessed(estado.iterations());
}

void DirectoPorClave(benchmark::State& estado)
{
    Directo base(BaseDelServidor());
    IdaYVuelta red;
    std::minstd_rand azar(1);
    QSqlQuery busca = base.Prepara("SELECT clave, n FROM k1 WHERE clave=?");
    QSqlQuery lee = base.Prepara("SELECT datos FROM r1 WHERE n=?");
    for (auto _ : estado) {
        busca.bindValue(0, ClaveDe(1 + int(azar() % clientes)));
        busca.exec();
        busca.next();
        // The number found under the key in k1 is what the record is read by in r1.
        lee.bindValue(0, busca.value(1));
        lee.exec();
        lee.next();
        red.Haz(lee.value(0).toByteArray().size() + 16);
        busca.finish();
        lee.finish();
    }
    estado.SetItemsProcessed(estado.iterations());
}

void DirectoAltas(benchmark::State& estado)
{
    // For each record what its add writes: the record, its four keys and the entry that takes them back; for each
    // hundred the end of the transaction, on the disk.
    Directo base(servidor->GetPath("directo.db"));
    IdaYVuelta red;
    // The library may call this function more than once while it settles the number of iterations,
    // so the tables can already be there.
    for (const char* sql :
         {"CREATE TABLE IF NOT EXISTS r (n INTEGER PRIMARY KEY, datos BLOB)",
          "CREATE TABLE IF NOT EXISTS k (clave BLOB PRIMARY KEY, n INTEGER) WITHOUT ROWID",
          "CREATE TABLE IF NOT EXISTS d (trn INTEGER, paso INTEGER, datos BLOB, PRIMARY KEY (trn, paso)) "
          "WITHOUT ROWID"})
        base.Haz(sql);
    QSqlQuery registro = base.Prepara("INSERT INTO r (datos) VALUES (?)");
    QSqlQuery clave = base.Prepara("INSERT INTO k (clave, n) VALUES (?, ?)");
    QSqlQuery deshacer = base.Prepara("INSERT INTO d (trn, paso, datos) VALUES (?, ?, ?)");
    QSqlQuery fin = base.Prepara("DELETE FROM d WHERE trn=?");
    const QByteArray bytes = solucion->Cliente("Cliente nuevo").GetBuffer();
    int n = 0, trn = 0;
    for (auto _ : estado) {
        // With this trip, one for each record and the one at the end, an iteration makes 102, as
        // many as the calls in AltasDeCienEnCien.
        red.Haz(7);
        for (int i = 0; i < deUnaVez; ++i) {
            // Each record has a commit of its own. With WAL and synchronous=NORMAL these commits
            // don't wait for the disk.
            base.Haz("BEGIN IMMEDIATE");
            registro.bindValue(0, bytes);
            registro.exec();
            for (int k = 0; k < 4; ++k) {
                clave.bindValue(0, QByteArray::number(k) + QByteArray::number(++n).rightJustified(12, '0'));
                clave.bindValue(1, n);
                clave.exec();
            }
            deshacer.bindValue(0, trn);
            deshacer.bindValue(1, i);
            deshacer.bindValue(2, bytes + bytes);
            deshacer.exec();
            base.Haz("COMMIT");
            red.Haz(bytes.size() + 16);
        }
        // Only the commit that ends the hundred waits for the disk. The setting is changed outside
        // a transaction, as SQLite requires, and put back before the next hundred.
        base.Haz("PRAGMA synchronous=FULL");
        base.Haz("BEGIN IMMEDIATE");
        // Takes away at once the hundred entries written under this trn, and then moves on to the
        // next number.
        fin.bindValue(0, trn++);
        fin.exec();
        base.Haz("COMMIT");
        base.Haz("PRAGMA synchronous=NORMAL");
        red.Haz(3);
    }
    estado.SetItemsProcessed(estado.iterations() * deUnaVez);
}

void DirectoDiezMil(benchmark::State& estado)
{
    Directo base(BaseDelServidor());
    IdaYVuelta red;
    QSqlQuery busca = base.Prepara("SELECT clave, n FROM k1 WHERE clave>=? AND clave<=? ORDER BY clave");
    for (auto _ : estado) {
        busca.bindValue(0, ClaveDe(1));
        busca.bindValue(1, ClaveDe(enLista));
        busca.exec();
        QVector<quint32> lista;
        while (busca.next())
            lista.append(busca.value(1).toUInt());
        // Four bytes for each number found: 10,000 of them make an answer of 40,000 bytes.
        red.Haz(lista.size() * 4);
        busca.finish();
    }
    estado.SetItemsProcessed(estado.iterations());
}

// They run in this order, with the adds through the server last, because those make the customers
// table grow and the readings before them should find it as Llena left it. Real time is used
// because the server works in another process.
BENCHMARK(DirectoPorNumero)->UseRealTime();
BENCHMARK(LeePorNumero)->Threads(1)->Threads(8)->Threads(64)->UseRealTime();
BENCHMARK(DirectoPorClave)->UseRealTime();
BENCHMARK(LeePorClave)->Threads(1)->Threads(8)->Threads(64)->UseRealTime();
BENCHMARK(DirectoDiezMil)->UseRealTime();
BENCHMARK(BuscaDiezMil)->Threads(1)->Threads(8)->Threads(64)->UseRealTime();
BENCHMARK(DirectoAltas)->UseRealTime();
BENCHMARK(AltasDeCienEnCien)->Threads(1)->Threads(8)->Threads(64)->UseRealTime();

// Needs servidor, solucion and instancia already set. All the customers go in one transaction,
// which is ended only if every add went well.
bool Llena()
{
    const QString url = servidor->GetUrl(), enganche = solucion->Conecta(url, instancia);
    unsigned int trn = 0;
    bool bien = !RemotoRunTrnIni(url, enganche, "llena", trn);
    for (int i = 1; bien && i <= clientes; ++i) {
        ZCRegistro cliente =
            solucion->Cliente("Cliente " + QString::number(i), QString::number(i, 36).rightJustified(6, '0'));
        bien = !RemotoRunFichaAlta(url, enganche, trn, cliente);
    }
    return bien && !RemotoRunTrnFin(url, enganche, trn);
}

} // namespace

int main(int argc, char** argv)
{
    QCoreApplication aplicacion(argc, argv);
    benchmark::Initialize(&argc, argv);
    ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true;
    ServidorReal s;
    SolucionDePrueba datos;
    servidor = &s;
    solucion = &datos;
    // The order matters: the server must be up to install, and Llena connects with the instance
    // assigned here. An instance of 0 means that the installation failed.
    if (!s.Arranca() || !(instancia = datos.Instala(s.GetUrl())) || !Llena())
        return 1;
    benchmark::RunSpecifiedBenchmarks();
    return s.Para() ? 0 : 1;
}
