#pragma once

#include <QByteArray>
#include <QHash>
#include <QSqlDatabase>
#include <QSqlQuery>
#include <QString>
#include <QVariant>

#include <array>
#include <atomic>
#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>

/// A failure of the database. It ends the request, whose changes are undone.
struct ErrorBase
{
    QString texto;
};

/// What is in it is not what a database holds.
struct BaseDanada : ErrorBase
{
};

/// A stored box that cannot be read.
BaseDanada CajaDanada(const QString& id);

/// Another server works on the same database.
struct BaseOcupada : ErrorBase
{
};

/// One link to the database, for one thread at a time. It keeps its prepared statements.
class ZCConexion
{
public:
    explicit ZCConexion(const QSqlDatabase& base) : m_base(base) {}
    ~ZCConexion();

    /// A statement without values or result.
    void Haz(const QString& sql);

private:
    friend class ZCConsulta;
    friend class ZCBaseDatos;

    [[noreturn]] void Falla(const QSqlError&);

    QSqlDatabase m_base;
    QHash<QString, QVector<QSqlQuery>> m_preparadas; ///< that nobody is using
    bool m_perdida = false;                          ///< the database has ended it
    unsigned m_epoca = 0;                            ///< of the database, when it was opened
};

/// A statement with its values, done when it is made. Its result is read row after row.
class ZCConsulta
{
public:
    template<class... T>
    ZCConsulta(ZCConexion& conexion, const QString& sql, const T&... valores) : m_conexion(conexion), m_sql(sql)
    {
        Prepara();
        int i = 0;
        (m_consulta.bindValue(i++, QVariant::fromValue(valores)), ...);
        Ejecuta();
    }
    ~ZCConsulta();
    ZCConsulta(const ZCConsulta&) = delete;
    ZCConsulta& operator=(const ZCConsulta&) = delete;

    /// False behind the last row. What cannot be read is an ErrorBase, never the end.
    bool Siguiente();
    QByteArray Bytes(int i) const { return m_consulta.value(i).toByteArray(); }
    QString Texto(int i) const { return m_consulta.value(i).toString(); }
    quint32 Numero(int i) const { return quint32(m_consulta.value(i).toLongLong()); }
    /// Rows that were written.
    int Afectadas() const { return m_consulta.numRowsAffected(); }

private:
    void Prepara();
    void Ejecuta();

    ZCConexion& m_conexion;
    const QString m_sql;
    QSqlQuery m_consulta;
};

/// The first value that a statement gives; 0, or null, without one.
template<class... T>
quint32 LeeNumero(ZCConexion& conexion, const QString& sql, const T&... valores)
{
    ZCConsulta fila(conexion, sql, valores...);
    return fila.Siguiente() ? fila.Numero(0) : 0;
}
template<class... T>
QByteArray LeeBytes(ZCConexion& conexion, const QString& sql, const T&... valores)
{
    ZCConsulta fila(conexion, sql, valores...);
    return fila.Siguiente() ? fila.Bytes(0) : QByteArray();
}
/// The first one of each row.
template<class... T>
QVector<quint32> LeeNumeros(ZCConexion& conexion, const QString& sql, const T&... valores)
{
    QVector<quint32> numeros;
    for (ZCConsulta filas(conexion, sql, valores...); filas.Siguiente();)
        numeros.append(filas.Numero(0));
    return numeros;
}
template<class... T>
QStringList LeeTextos(ZCConexion& conexion, const QString& sql, const T&... valores)
{
    QStringList textos;
    for (ZCConsulta filas(conexion, sql, valores...); filas.Siguiente();)
        textos.append(filas.Texto(0));
    return textos;
}

/// The database of the server: a bounded set of connections to read with, and one to write with. Who holds one never
/// waits for a client or a person meanwhile.
class ZCBaseDatos
{
public:
    /// What a settings file may say; the default is a database of its own in the data folder.
    struct Acceso
    {
        QString controlador, servidor, nombre, usuario, password, opciones;
        int puerto = -1;
    };

    ~ZCBaseDatos();

    /// Takes the database for this server alone. Throws ErrorBase.
    void Abre(const Acceso&);
    /// Called when the database had gone and is there again, before anybody writes: with the connection to do it, and
    /// no transaction.
    std::function<void(ZCConexion&)> alVolver;

    /// Reads, while the object lives. Several statements see one state of the data with `instantanea`.
    class ConexionLectora
    {
    public:
        explicit ConexionLectora(ZCBaseDatos&, bool instantanea = false);
        ~ConexionLectora();
        operator ZCConexion&() { return *m_conexion; }

    private:
        std::unique_lock<std::mutex> m_cierre;
        ZCConexion* m_conexion;
        const bool m_instantanea;
    };

    /// Writes: one at a time, and all or nothing. What is not confirmed is undone.
    class Escritura
    {
    public:
        /// What is confirmed outlives the process, but perhaps not the machine, until it is on the disk.
        enum EDisco {
            EnDisco,    ///< when the object has gone, with all that was confirmed before
            SinEsperar, ///< some time
            Asegurada   ///< when `Asegura` has returned
        };
        explicit Escritura(ZCBaseDatos&, EDisco disco = EnDisco);
        ~Escritura();
        operator ZCConexion&() { return *m_base.m_escritora; }
        void Confirma();
        /// At once, and not only with the end of the object.
        void Deshaz();

    private:
        ZCBaseDatos& m_base;
        std::unique_lock<std::mutex> m_cierre;
        const EDisco m_disco;
        bool m_abierta = true;
        quint64 m_confirmada = 0;
    };

    /// One statement, as a write of its own.
    template<class... T>
    void Escribe(const QString& sql, const T&... valores)
    {
        Escritura escritura(*this);
        ZCConsulta(escritura, sql, valores...);
        escritura.Confirma();
    }

    /// Returns when all that has been confirmed is on the disk. Others write meanwhile, and whoever waits at the same
    /// time waits for one write of it.
    void Asegura() { Sincroniza(m_confirmadas); }

    /// Between two writes of one long work: lets those write first who wait for it.
    void CedeElPaso();

    /// To be called every second. The embedded database writes first to its journal: this takes what is there to its
    /// place while others read and write. Any other one may have been started anew, and is looked for.
    void Cuida();

    /// Runs `f`, which writes, or throws what it throws. When many want to write, one thread does the work of several,
    /// and the database does not lie idle while the next one wakes up. So it must not matter on which thread `f` runs.
    void EnTanda(const std::function<void()>& f);

    /// While the object lives, the connection keeps far more of the embedded database in memory: for who writes all
    /// over a large index, as it is when keys are entered in the order of the records.
    class ConMemoria
    {
    public:
        ConMemoria(const ZCBaseDatos& base, ZCConexion& conexion);
        ConMemoria(const ConMemoria&) = delete;
        ConMemoria& operator=(const ConMemoria&) = delete;
        ~ConMemoria();

    private:
        ZCConexion* const m_conexion;
    };

    /// The settings that it has been opened with.
    const Acceso& GetAcceso() const { return m_acceso; }
    /// Whether it is a file of the server.
    bool EsEmbebida() const { return m_embebida; }
    /// One more connection, for work that takes long. It lives and ends in the thread that has asked for it.
    std::unique_ptr<ZCConexion> Conecta();

    /// Statements of tables, with {entero}, {numero}, {bytes} and {sinfila} in place of what databases spell each in
    /// their way: a key number, any other number, raw bytes, and a table that is its own index.
    QString Dialecto(QString sql) const;

private:
    /// Opens the connection to write with.
    void AbreEscritora();
    static void TomaBase(ZCConexion&);
    static void SetMemoria(ZCConexion&, int megas);
    static void Coge(ZCConexion&);
    static void Suelta(ZCConexion&);
    /// Returns when everything up to that write is on the disk.
    void Sincroniza(quint64 confirmada);

    Acceso m_acceso;
    bool m_embebida = true;
    std::atomic<int> m_numero{0};
    std::atomic<unsigned> m_epoca{0}; ///< counts how often the database was opened

    std::mutex m_escribe;
    std::atomic<int> m_esperan{0};   ///< for that
    std::atomic<int> m_atendidos{0}; ///< who have waited for it
    std::unique_ptr<ZCConexion> m_escritora;

    struct Encargo;
    std::mutex m_tanda;
    std::deque<Encargo*> m_encargos; ///< not begun
    bool m_hayTanda = false;         ///< a thread is at it
    std::atomic<quint64> m_confirmadas{0};

    std::mutex m_sincroniza;
    std::condition_variable m_sincronizada;
    bool m_sincronizando = false; ///< somebody waits for the disk
    quint64 m_enDisco = 0;        ///< of those confirmed
    int m_diario = -1;            ///< the file to which the embedded database writes first

    /// A connection to read with, opened when it is first needed.
    struct Puesto
    {
        std::mutex mutex;
        std::unique_ptr<ZCConexion> conexion;
    };
    std::array<Puesto, 32> m_puestos;
};
