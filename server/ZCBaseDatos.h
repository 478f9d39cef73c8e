#pragma once

#include <QByteArray>
#include <QHash>
#include <QSqlDatabase>
#include <QSqlQuery>
#include <QString>
#include <QVariant>

#include <condition_variable>
#include <memory>
#include <mutex>
#include <vector>

/// A failure of the database. It ends the request, whose changes are undone.
struct ErrorBase
{
    QString texto;
};

/// One link to the database, for one thread at a time. It keeps its prepared statements.
class ZCConexion
{
public:
    ZCConexion(const QSqlDatabase& base) : m_base(base) {}
    ~ZCConexion();

    /// A statement without values or result.
    void Haz(const QString& sql);

private:
    friend class ZCConsulta;
    friend class ZCBaseDatos;

    QSqlDatabase m_base;
    QHash<QString, QVector<QSqlQuery>> m_preparadas; ///< that nobody is using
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

    bool Siguiente() { return m_consulta.next(); }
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

    /// Throws ErrorBase.
    void Abre(const Acceso&);

    /// Reads, while the object lives. Several statements see one state of the data with `instantanea`.
    class Lectura
    {
    public:
        explicit Lectura(ZCBaseDatos&, bool instantanea = false);
        ~Lectura();
        operator ZCConexion&() { return *m_conexion; }

    private:
        ZCBaseDatos& m_base;
        std::unique_ptr<ZCConexion> m_conexion;
        const bool m_instantanea;
    };

    /// Writes: one at a time, and all or nothing. What is not confirmed is undone.
    class Escritura
    {
    public:
        /// `duradera`: on the disk when it is confirmed, with all that was confirmed before. Otherwise it outlives the
        /// process, but perhaps not the machine.
        explicit Escritura(ZCBaseDatos&, bool duradera = true);
        ~Escritura();
        operator ZCConexion&() { return *m_base.m_escritora; }
        void Confirma();
        /// At once, and not only with the end of the object.
        void Deshaz();

    private:
        ZCBaseDatos& m_base;
        std::unique_lock<std::mutex> m_cierre;
        bool m_abierta = true;
    };

    /// Statements of tables, with {entero}, {numero}, {bytes} and {sinfila} in place of what databases spell each in
    /// their way: a key number, any other number, raw bytes, and a table that is its own index.
    QString Dialecto(QString sql) const;

private:
    std::unique_ptr<ZCConexion> Conecta();
    static void Coge(ZCConexion&);
    static void Suelta(ZCConexion&);

    Acceso m_acceso;
    bool m_embebida = true;
    int m_numero = 0;

    std::mutex m_escribe;
    std::unique_ptr<ZCConexion> m_escritora;
    bool m_duradera = false; ///< as the writing connection is set

    std::mutex m_mutex;
    std::condition_variable m_hayLibre;
    std::vector<std::unique_ptr<ZCConexion>> m_libres;
    int m_porAbrir = 0; ///< connections that may still be made
};
