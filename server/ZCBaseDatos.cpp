/*
 * Keeps one connection that writes and a bounded set that read, and lends them to threads that
 * come and go. A writer takes the lock, begins a transaction, and ends it with Confirma or has it
 * undone; the wait for the disk comes after the lock is given back, so that the next one can write
 * meanwhile. Coge and Suelta move a connection between threads. Falla marks a lost connection,
 * whose next user replaces it, and the epoch makes readers connect anew once the writer has done
 * so.
 */
#include "server/ZCBaseDatos.h"

#include <QCoreApplication>
#include <QFile>
#include <QRegularExpression>
#include <QSqlDriver>
#include <QSqlError>
#include <QThread>

#include <chrono>
#include <exception>
#include <fcntl.h>
#include <thread>
#include <unistd.h>

/// Of the embedded database, for each connection.
constexpr int megasHabituales = 8;

static QString TextoBase(const char* texto) { return QCoreApplication::translate("zserver", texto); }

static bool EstaDanada(const QSqlDatabase& base, const QSqlError& error)
{
    // The lowest byte of an extended code is its class: 267 & 0xff is 11, which counts as damage
    // too. A code that is no number becomes 0 and matches neither.
    constexpr int corrupta = 11, noEsBase = 26, clase = 0xff; // of the embedded database
    const int codigo = error.nativeErrorCode().toInt() & clase;
    return base.driverName() == QLatin1String("QSQLITE") && (codigo == corrupta || codigo == noEsBase);
}

BaseDanada CajaDanada(const QString& id) { return {{TextoBase("la caja %1 no se puede leer").arg(id)}}; }

void ZCConexion::Falla(const QSqlError& error)
{
    // A database that ends or has gone gives one of these classes, or none at all.
    const QString codigo = error.nativeErrorCode();
    // Set before anything is thrown, because ConexionLectora and Escritura look at it later to
    // decide whether to connect anew. With 57P01 the connection counts as lost; with 23505 it
    // stays in use.
    m_perdida = m_base.driverName() != QLatin1String("QSQLITE") &&
                (codigo.isEmpty() || codigo.startsWith(QLatin1String("08")) || codigo.startsWith(QLatin1String("57P")));
    if (EstaDanada(m_base, error))
        throw BaseDanada{{error.text()}};
    if (!m_perdida)
        throw ErrorBase{error.text()};
    throw ErrorBase{TextoBase("La base de datos no contesta: %1. Compruebe que está en marcha; el servidor vuelve a "
                              "conectar por sí solo")
                        .arg(error.text().simplified())};
}

ZCConexion::~ZCConexion()
{
    // Statements hold on to the driver, so they go before the connection is closed. The handle is
    // emptied because removeDatabase wants no copy of it in use. Each ZCConsulta must have ended
    // by now, as its destructor writes to m_preparadas.
    m_preparadas.clear();
    const QString nombre = m_base.connectionName();
    m_base.close();
    m_base = QSqlDatabase();
    QSqlDatabase::removeDatabase(nombre);
}

void ZCConexion::Haz(const QString& sql)
{
    QSqlQuery consulta(m_base);
    if (!consulta.exec(sql))
        Falla(consulta.lastError());
}

void ZCConsulta::Prepara()
{
    // A statement leaves the list while it is in use. A query nested in the loop of an equal one
    // therefore finds the list empty and prepares a second, and both are kept afterwards.
    const auto libres = m_conexion.m_preparadas.find(m_sql);
    if (libres != m_conexion.m_preparadas.end() && !libres->isEmpty()) {
        m_consulta = libres->takeLast();
        return;
    }
    m_consulta = QSqlQuery(m_conexion.m_base);
    // Others than the embedded database read one result at a time: theirs is fetched whole, or a query within the loop
    // of another would end that one.
    m_consulta.setForwardOnly(m_conexion.m_base.driverName() == QLatin1String("QSQLITE"));
    if (!m_consulta.prepare(m_sql))
        m_conexion.Falla(m_consulta.lastError());
}

// A failure here or in Prepara leaves through the constructor, so the destructor does not run and
// the failed statement is not kept for others.
void ZCConsulta::Ejecuta()
{
    if (!m_consulta.exec())
        m_conexion.Falla(m_consulta.lastError());
}

bool ZCConsulta::Siguiente()
{
    if (m_consulta.next())
        return true;
    // The end and a failure both make next() return false; the error tells them apart, so that a
    // result cut short is not taken for a whole one.
    const QSqlError error = m_consulta.lastError();
    if (!error.isValid())
        return false;
    static const QRegularExpression tabla(QStringLiteral("FROM (\\w+)"));
    const QString texto = TextoBase("No se puede leer la tabla %1 de la base de datos: %2. Compruebe el disco. Si está "
                                    "dañada, devuelva a su sitio la última copia")
                              .arg(tabla.match(m_sql).captured(1), error.text().simplified());
    if (EstaDanada(m_conexion.m_base, error))
        throw BaseDanada{{texto}};
    throw ErrorBase{texto};
}

ZCConsulta::~ZCConsulta()
{
    m_consulta.finish(); // an open result would keep the state of the data that it has seen
    m_conexion.m_preparadas[m_sql].append(m_consulta);
}

ZCBaseDatos::~ZCBaseDatos()
{
    // The members close their connections after this body, in this thread, so the drivers are
    // pulled here first. No lock is taken: nobody may hold a connection any more.
    for (const Puesto& puesto : m_puestos)
        if (puesto.conexion)
            Coge(*puesto.conexion);
    if (m_escritora)
        Coge(*m_escritora);
    if (m_diario >= 0)
        ::close(m_diario);
}

// Takes no lock, so it must have returned before other threads use the object.
void ZCBaseDatos::Abre(const Acceso& acceso)
{
    m_acceso = acceso;
    m_embebida = acceso.controlador == QLatin1String("QSQLITE");
    AbreEscritora();
    Suelta(*m_escritora);
}

void ZCBaseDatos::AbreEscritora()
{
    // The old connection goes first, since it may still hold the lock that TomaBase asks for.
    m_escritora.reset();
    ++m_epoca; // who reads connects anew, too
    std::unique_ptr<ZCConexion> nueva = Conecta();
    // With pages of 4096 bytes, 16384 of them are 64 MiB of journal.
    if (m_embebida) // should `Cuida` not keep up
        nueva->Haz(QStringLiteral("PRAGMA wal_autocheckpoint=16384"));
    else
        TomaBase(*nueva);
    if (alVolver)
        alVolver(*nueva);
    // Put in place last: when something above throws, m_escritora stays null and the next
    // Escritura opens it again.
    m_escritora = std::move(nueva);
}

/// The lock belongs to the connection that writes: who has lost the one has lost the other.
void ZCBaseDatos::TomaBase(ZCConexion& conexion)
{
    constexpr qint64 cerradura = 0x7a736572;
    constexpr int intentos = 20; // the connection of a server that was killed ends soon
    // SET takes no bound values, so the name goes into the text and must not contain a quote. It
    // is set before the lock is tried, so that a server that is refused can name this one.
    const QString yo = QStringLiteral("zserver, %1, proceso %2")
                           .arg(QSysInfo::machineHostName())
                           .arg(QCoreApplication::applicationPid())
                           .remove(QLatin1Char('\''));
    conexion.Haz(QStringLiteral("SET application_name TO '%1'").arg(yo));
    // With 100 ms after each try, this gives up after about 2 s.
    for (int i = 0; i < intentos; ++i) {
        if (LeeNumero(conexion, QStringLiteral("SELECT pg_try_advisory_lock(?)"), cerradura))
            return;
        QThread::msleep(100);
    }
    ZCConsulta otro(conexion,
                    QStringLiteral("SELECT a.application_name FROM pg_locks l JOIN pg_stat_activity a USING (pid) "
                                   "WHERE l.locktype='advisory' AND l.granted AND l.objid::bigint=? "
                                   "AND a.datname=current_database()"),
                    cerradura);
    BaseOcupada ocupada;
    ocupada.texto = TextoBase("Otro servidor usa ya la base de datos %1 (%2). Deténgalo, o elija otra en zserver.ini")
                        .arg(conexion.m_base.databaseName(), otro.Siguiente() ? otro.Texto(0) : QStringLiteral("?"));
    throw ocupada;
}

// The page size has to come before journal_mode=WAL, which fixes it. With synchronous=NORMAL a
// commit does not wait for the disk; Sincroniza does that. When opening fails, the destructor of
// the connection removes its name again.
std::unique_ptr<ZCConexion> ZCBaseDatos::Conecta()
{
    auto conexion = std::make_unique<ZCConexion>(
        QSqlDatabase::addDatabase(m_acceso.controlador, QStringLiteral("%1.%2").arg(quintptr(this)).arg(++m_numero)));
    QSqlDatabase& base = conexion->m_base;
    base.setDatabaseName(m_acceso.nombre);
    base.setHostName(m_acceso.servidor);
    base.setPort(m_acceso.puerto);
    base.setUserName(m_acceso.usuario);
    base.setPassword(m_acceso.password);
    base.setConnectOptions(m_acceso.opciones);
    // Taken before opening: should the writer be opened anew meanwhile, a reader's connection
    // counts as old at its next use.
    conexion->m_epoca = m_epoca;
    if (!base.open())
        conexion->Falla(base.lastError());
    // A file in memory would be mapped anew after each change that somebody else has made.
    if (m_embebida)
        for (const char* ajuste : {"page_size=4096", "journal_mode=WAL", "synchronous=NORMAL", "mmap_size=0",
                                   "temp_store=MEMORY", "busy_timeout=30000"})
            conexion->Haz(QLatin1String("PRAGMA ") + QLatin1String(ajuste));
    else
        conexion->Haz(QStringLiteral("SET client_min_messages TO warning")); // not that a table is there already
    if (m_embebida)
        SetMemoria(*conexion, megasHabituales);
    return conexion;
}

// A negative cache_size counts KiB instead of pages: 8 gives -8192. Nothing is thrown, because the
// destructor of ConMemoria calls this and an exception leaving it would end the process.
void ZCBaseDatos::SetMemoria(ZCConexion& conexion, int megas)
{
    QSqlQuery(conexion.m_base)
        .exec(QStringLiteral("PRAGMA cache_size=-%1").arg(megas * 1024)); // a refusal does no harm
}

ZCBaseDatos::ConMemoria::ConMemoria(const ZCBaseDatos& base, ZCConexion& conexion)
    : m_conexion(base.EsEmbebida() ? &conexion : nullptr)
{
    constexpr int megas = 400;
    if (m_conexion)
        SetMemoria(*m_conexion, megas);
}

ZCBaseDatos::ConMemoria::~ConMemoria()
{
    if (m_conexion)
        SetMemoria(*m_conexion, megasHabituales);
}

// A connection goes from thread to thread, and its driver with it: nobody has it in between.
void ZCBaseDatos::Coge(ZCConexion& conexion) { conexion.m_base.driver()->moveToThread(QThread::currentThread()); }
// Qt lets an object be pushed only from the thread it lives in, but one without a thread can be
// pulled by whoever calls Coge next.
void ZCBaseDatos::Suelta(ZCConexion& conexion) { conexion.m_base.driver()->moveToThread(nullptr); }

// The embedded database makes a key column the row number itself only when its type is spelled
// INTEGER, so {entero} and {numero} differ there.
QString ZCBaseDatos::Dialecto(QString sql) const
{
    return sql.replace(QLatin1String("{entero}"), QLatin1String(m_embebida ? "INTEGER" : "BIGINT"))
        .replace(QLatin1String("{numero}"), QLatin1String("BIGINT"))
        .replace(QLatin1String("{bytes}"), QLatin1String(m_embebida ? "BLOB" : "BYTEA"))
        .replace(QLatin1String("{sinfila}"), QLatin1String(m_embebida ? "WITHOUT ROWID" : ""));
}

ZCBaseDatos::ConexionLectora::ConexionLectora(ZCBaseDatos& base, bool instantanea) : m_instantanea(instantanea)
{
    // Each thread has its place, so that there is nothing at which all of them meet, and takes another while somebody
    // sits there.
    static std::atomic<unsigned> hilos{0};
    // Numbers grow beyond the places: with 32 of them, thread 33 tries place 1, then 2, and so on
    // round to 0. If all are taken it waits at place 1.
    thread_local const unsigned mio = hilos++;
    const auto n = unsigned(base.m_puestos.size());
    Puesto* puesto = nullptr;
    for (unsigned i = 0; i < n && !m_cierre.owns_lock(); ++i) {
        puesto = &base.m_puestos[(mio + i) % n];
        m_cierre = std::unique_lock<std::mutex>(puesto->mutex, std::try_to_lock);
    }
    if (!m_cierre.owns_lock()) {
        puesto = &base.m_puestos[mio % n];
        m_cierre = std::unique_lock<std::mutex>(puesto->mutex);
    }
    // Pulled before it may be dropped below, since a connection has to be closed in the thread of
    // its driver.
    if (puesto->conexion)
        Coge(*puesto->conexion);
    if (puesto->conexion && (puesto->conexion->m_perdida || puesto->conexion->m_epoca != base.m_epoca))
        puesto->conexion.reset();
    // When this throws, the place stays empty and unlocked, and the next reader there tries again.
    if (!puesto->conexion)
        puesto->conexion = base.Conecta();
    m_conexion = puesto->conexion.get();
    if (m_instantanea)
        m_conexion->m_base.transaction();
}

ZCBaseDatos::ConexionLectora::~ConexionLectora()
{
    if (m_instantanea)
        m_conexion->m_base.commit();
    Suelta(*m_conexion);
}

// One thread waits for the disk on behalf of others. With 5 and 6 confirmed, the first takes
// `todas` = 6 and both return after one fdatasync. Write 7, confirmed during it, finds m_enDisco =
// 6 and goes round again. Other databases wait within COMMIT.
void ZCBaseDatos::Sincroniza(quint64 confirmada)
{
    if (!m_embebida)
        return;
    std::unique_lock<std::mutex> cierre(m_sincroniza);
    while (m_enDisco < confirmada) {
        if (m_sincronizando) {
            m_sincronizada.wait(cierre);
            continue;
        }
        m_sincronizando = true;
        // Read before the disk is asked: Confirma counts after its COMMIT, so whatever is counted
        // is in the journal by now.
        const quint64 todas = m_confirmadas;
        if (m_diario < 0)
            m_diario =
                ::open(QFile::encodeName(m_acceso.nombre + QStringLiteral("-wal")).constData(), O_RDWR | O_CLOEXEC);
        cierre.unlock();
        // Nobody can know what the disk holds after a failure, and clients have been promised more.
        if (::fdatasync(m_diario) != 0)
            qFatal("zserver: the disk does not take the database any more");
        cierre.lock();
        m_enDisco = todas;
        m_sincronizando = false;
        m_sincronizada.notify_all();
    }
}

void ZCBaseDatos::Cuida()
{
    // PASSIVE makes neither readers nor writers wait. For another database an empty write is begun
    // and undone: its BEGIN shows whether the connection still lives, and Escritura opens a new
    // one if not.
    if (m_embebida)
        static_cast<ZCConexion&>(ConexionLectora(*this)).Haz(QStringLiteral("PRAGMA wal_checkpoint(PASSIVE)"));
    else
        Escritura(*this, Escritura::SinEsperar);
}

// Lives on the stack of the thread that waits in EnTanda, while the queue holds its address.
// `estado` changes under m_tanda; `error` is written before it becomes `Hecho`.
struct ZCBaseDatos::Encargo
{
    enum EEstado { Espera, Hecho, Sigue };

    explicit Encargo(const std::function<void()>& f) : f(f) {}

    const std::function<void()>& f;
    EEstado estado = Espera; ///< `Sigue`: its thread does this one and the next
    std::exception_ptr error;
    std::condition_variable despierta;
};

void ZCBaseDatos::EnTanda(const std::function<void()>& f)
{
    constexpr std::chrono::milliseconds maximo(10); // or the client of this thread would wait too long for his answer
    Encargo mio(f);
    std::unique_lock<std::mutex> cierre(m_tanda);
    m_encargos.push_back(&mio);
    if (m_hayTanda)
        mio.despierta.wait(cierre, [&mio] { return mio.estado != Encargo::Espera; });
    // Either nobody was at work and the queue was empty, or the last thread has handed over to the
    // front one.
    if (mio.estado != Encargo::Hecho) {
        m_hayTanda = true;
        // The batch ends with the queue, after 10 ms, or once somebody waits for the write lock.
        // The clock is read between two works, so a long one is not cut short.
        const auto fin = std::chrono::steady_clock::now() + maximo;
        do { // the first one is mine
            Encargo& encargo = *m_encargos.front();
            m_encargos.pop_front();
            cierre.unlock();
            try {
                encargo.f();
            } catch (...) {
                // Kept for the thread that asked, which throws it again, while the batch goes on.
                encargo.error = std::current_exception();
            }
            cierre.lock();
            encargo.estado = Encargo::Hecho;
            if (&encargo != &mio)
                encargo.despierta.notify_one();
        } while (!m_encargos.empty() && !m_esperan && std::chrono::steady_clock::now() < fin);
        // Stays true while work is left, so that a newcomer queues up instead of starting a second
        // batch before the woken thread goes on.
        m_hayTanda = !m_encargos.empty();
        if (m_hayTanda) {
            m_encargos.front()->estado = Encargo::Sigue;
            m_encargos.front()->despierta.notify_one();
        }
    }
    cierre.unlock();
    if (mio.error)
        std::rethrow_exception(mio.error);
}

ZCBaseDatos::Escritura::Escritura(ZCBaseDatos& base, EDisco disco)
    : m_base(base), m_cierre(base.m_escribe, std::defer_lock), m_disco(disco)
{
    // Counted only when it must wait: EnTanda ends its batch, and CedeElPaso sleeps, while
    // m_esperan is not 0.
    if (!m_cierre.try_lock()) {
        ++base.m_esperan;
        m_cierre.lock();
        --base.m_esperan;
        ++base.m_atendidos;
    }
    // IMMEDIATE takes the write lock of the file now and not at the first change. SET LOCAL ends
    // with the transaction, so it must follow BEGIN.
    const auto empieza = [&base, disco] {
        base.m_escritora->Haz(QLatin1String(base.m_embebida ? "BEGIN IMMEDIATE" : "BEGIN"));
        if (!base.m_embebida && disco == SinEsperar)
            base.m_escritora->Haz(QStringLiteral("SET LOCAL synchronous_commit=off"));
    };
    if (base.m_escritora)
        Coge(*base.m_escritora);
    try {
        if (!base.m_escritora || base.m_escritora->m_perdida)
            base.AbreEscritora();
        // A connection that died while idle may show it only at BEGIN. One new attempt is made; a
        // second failure goes to the caller.
        try {
            empieza();
        } catch (const ErrorBase&) {
            if (!base.m_escritora->m_perdida)
                throw;
            base.AbreEscritora(); // nothing had been done
            empieza();
        }
    } catch (const ErrorBase&) {
        // The destructor does not run after a throwing constructor, so the driver is set free
        // here; m_cierre unlocks by itself.
        if (base.m_escritora)
            Suelta(*base.m_escritora);
        throw;
    }
}

// With 3 waiting and m_atendidos at 10, it returns at 13, or earlier when nobody waits. Whoever
// calls it must not hold an Escritura, or those waiting could not pass and it would not end.
void ZCBaseDatos::CedeElPaso()
{
    // The lock goes to whoever takes it first, and those who sleep are slower.
    const int antes = m_atendidos;
    for (const int esperan = m_esperan; m_esperan && m_atendidos - antes < esperan;)
        std::this_thread::sleep_for(std::chrono::microseconds(50));
}

void ZCBaseDatos::Escritura::Confirma()
{
    // When COMMIT throws, m_abierta stays true and the destructor rolls back.
    m_base.m_escritora->Haz(QStringLiteral("COMMIT"));
    m_abierta = false;
    m_confirmada = ++m_base.m_confirmadas;
}

void ZCBaseDatos::Escritura::Deshaz()
{
    if (m_abierta)
        m_base.m_escritora->m_base.rollback();
    m_abierta = false;
}

ZCBaseDatos::Escritura::~Escritura()
{
    Deshaz();
    // Set free before unlocking, as the next writer pulls the driver at once.
    Suelta(*m_base.m_escritora);
    m_cierre.unlock();
    if (m_disco == EnDisco && m_confirmada)
        m_base.Sincroniza(m_confirmada);
}
