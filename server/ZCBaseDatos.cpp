#include "server/ZCBaseDatos.h"

#include <QFile>
#include <QSqlDriver>
#include <QSqlError>
#include <QThread>

#include <fcntl.h>
#include <unistd.h>

[[noreturn]] static void Falla(const QSqlError& error) { throw ErrorBase{error.text()}; }

ZCConexion::~ZCConexion()
{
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
    const auto libres = m_conexion.m_preparadas.find(m_sql);
    if (libres != m_conexion.m_preparadas.end() && !libres->isEmpty()) {
        m_consulta = libres->takeLast();
        return;
    }
    m_consulta = QSqlQuery(m_conexion.m_base);
    m_consulta.setForwardOnly(true);
    if (!m_consulta.prepare(m_sql))
        Falla(m_consulta.lastError());
}

void ZCConsulta::Ejecuta()
{
    if (!m_consulta.exec())
        Falla(m_consulta.lastError());
}

ZCConsulta::~ZCConsulta()
{
    m_consulta.finish(); // an open result would keep the state of the data that it has seen
    m_conexion.m_preparadas[m_sql].append(m_consulta);
}

ZCBaseDatos::~ZCBaseDatos()
{
    for (const Puesto& puesto : m_puestos)
        if (puesto.conexion)
            Coge(*puesto.conexion);
    if (m_escritora)
        Coge(*m_escritora);
    if (m_diario >= 0)
        ::close(m_diario);
}

void ZCBaseDatos::Abre(const Acceso& acceso)
{
    m_acceso = acceso;
    m_embebida = acceso.controlador == QLatin1String("QSQLITE");
    m_escritora = Conecta();
    Suelta(*m_escritora);
}

std::unique_ptr<ZCConexion> ZCBaseDatos::Conecta()
{
    QSqlDatabase base =
        QSqlDatabase::addDatabase(m_acceso.controlador, QStringLiteral("%1.%2").arg(quintptr(this)).arg(++m_numero));
    base.setDatabaseName(m_acceso.nombre);
    base.setHostName(m_acceso.servidor);
    base.setPort(m_acceso.puerto);
    base.setUserName(m_acceso.usuario);
    base.setPassword(m_acceso.password);
    base.setConnectOptions(m_acceso.opciones);
    auto conexion = std::make_unique<ZCConexion>(base);
    if (!base.open())
        Falla(base.lastError());
    // A file in memory would be mapped anew after each change that somebody else has made.
    if (m_embebida)
        for (const char* ajuste : {"page_size=8192", "journal_mode=WAL", "synchronous=NORMAL", "cache_size=-8192",
                                   "mmap_size=0", "temp_store=MEMORY", "busy_timeout=30000"})
            conexion->Haz(QLatin1String("PRAGMA ") + QLatin1String(ajuste));
    return conexion;
}

// A connection goes from thread to thread, and its driver with it: nobody has it in between.
void ZCBaseDatos::Coge(ZCConexion& conexion) { conexion.m_base.driver()->moveToThread(QThread::currentThread()); }
void ZCBaseDatos::Suelta(ZCConexion& conexion) { conexion.m_base.driver()->moveToThread(nullptr); }

QString ZCBaseDatos::Dialecto(QString sql) const
{
    return sql.replace(QLatin1String("{entero}"), QLatin1String(m_embebida ? "INTEGER" : "BIGINT"))
        .replace(QLatin1String("{numero}"), QLatin1String("BIGINT"))
        .replace(QLatin1String("{bytes}"), QLatin1String(m_embebida ? "BLOB" : "BYTEA"))
        .replace(QLatin1String("{sinfila}"), QLatin1String(m_embebida ? "WITHOUT ROWID" : ""));
}

ZCBaseDatos::Lectura::Lectura(ZCBaseDatos& base, bool instantanea) : m_instantanea(instantanea)
{
    // Each thread has its place, so that there is nothing at which all of them meet, and takes another while somebody
    // sits there.
    static std::atomic<unsigned> hilos{0};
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
    if (puesto->conexion)
        Coge(*puesto->conexion);
    else
        puesto->conexion = base.Conecta();
    m_conexion = puesto->conexion.get();
    if (m_instantanea)
        m_conexion->m_base.transaction();
}

ZCBaseDatos::Lectura::~Lectura()
{
    if (m_instantanea)
        m_conexion->m_base.commit();
    Suelta(*m_conexion);
}

void ZCBaseDatos::Sincroniza(quint64 confirmada)
{
    const std::lock_guard<std::mutex> cierre(m_sincroniza);
    if (m_enDisco >= confirmada)
        return;
    const quint64 todas = m_confirmadas;
    if (m_diario < 0)
        m_diario = ::open(QFile::encodeName(m_acceso.nombre + QStringLiteral("-wal")).constData(), O_RDWR | O_CLOEXEC);
    // Nobody can know what the disk holds after a failure, and clients have been promised more.
    if (::fdatasync(m_diario) != 0)
        qFatal("zserver: the disk does not take the database any more");
    m_enDisco = todas;
}

ZCBaseDatos::Escritura::Escritura(ZCBaseDatos& base, bool duradera)
    : m_base(base), m_cierre(base.m_escribe), m_duradera(duradera)
{
    ZCConexion& conexion = *base.m_escritora;
    Coge(conexion);
    try {
        conexion.Haz(QLatin1String(base.m_embebida ? "BEGIN IMMEDIATE" : "BEGIN"));
        if (!base.m_embebida && !duradera)
            conexion.Haz(QStringLiteral("SET LOCAL synchronous_commit=off"));
    } catch (const ErrorBase&) {
        Suelta(conexion);
        throw;
    }
}

void ZCBaseDatos::Escritura::Confirma()
{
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
    Suelta(*m_base.m_escritora);
    m_cierre.unlock();
    if (m_duradera && m_confirmada && m_base.m_embebida)
        m_base.Sincroniza(m_confirmada);
}
