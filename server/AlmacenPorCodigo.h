#pragma once

#include "server/EnBytes.h"
#include "server/ZCBaseDatos.h"

#include <QDataStream>
#include <QMap>

#include <functional>
#include <mutex>
#include <shared_mutex>

/// Records that administrators keep, such as accounts and groups: by a code that the server gives, and a name that is
/// there once. All are held in memory, and in a table of the database. A code is never given twice, since others name
/// records by it. Any thread.
template<class T>
class AlmacenPorCodigo
{
public:
    /// Writes what else belongs to a record: both are there, or nothing.
    using Junto = std::function<void(ZCConexion&, quint32 codigo)>;

    /// Several that change together with something else. While it lives nobody else changes any. It must be there
    /// before that write begins.
    class Cambios
    {
    public:
        explicit Cambios(AlmacenPorCodigo& almacen) : m_almacen(almacen), m_escribe(almacen.m_escribe) {}
        void Pon(ZCConexion& conexion, const T& registro)
        {
            m_almacen.Escribe(conexion, registro);
            m_puestos.append(registro);
        }
        /// The write is there.
        void Confirma()
        {
            const std::unique_lock<std::shared_mutex> cierre(m_almacen.m_mutex);
            for (const T& registro : qAsConst(m_puestos))
                m_almacen.m_registros.insert(registro.m_codigo, registro);
        }

    private:
        AlmacenPorCodigo& m_almacen;
        const std::lock_guard<std::mutex> m_escribe;
        QList<T> m_puestos;
    };

    AlmacenPorCodigo(ZCBaseDatos& base, const char* tabla) : m_base(base), m_tabla(QString::fromLatin1(tabla)) {}

    void Carga()
    {
        ZCBaseDatos::ConexionLectora lectura(m_base);
        ZCConsulta filas(lectura, QStringLiteral("SELECT codigo, datos FROM %1").arg(m_tabla));
        while (filas.Siguiente()) {
            m_ultimo = qMax(m_ultimo, quint32(filas.Numero(0)));
            const QByteArray datos = filas.Bytes(1);
            if (datos.isEmpty()) // deleted
                continue;
            T registro;
            if (!DeBytes(datos, registro))
                throw ErrorBase{QStringLiteral("%1 %2").arg(m_tabla).arg(filas.Numero(0))};
            m_registros.insert(filas.Numero(0), registro);
        }
    }

    /// Its new code; 0 when the name is empty or there already.
    quint32 Agrega(T registro, const Junto& junto = {})
    {
        const std::lock_guard<std::mutex> escribe(m_escribe);
        T otro;
        if (registro.m_nombre.isEmpty() || Busca(registro.m_nombre, otro))
            return 0;
        registro.m_codigo = m_ultimo + 1;
        Guarda(registro, junto);
        m_ultimo = registro.m_codigo;
        return registro.m_codigo;
    }
    /// False when there is no such code, or another record has the name.
    bool Modifica(const T& registro, const Junto& junto = {})
    {
        const std::lock_guard<std::mutex> escribe(m_escribe);
        T otro;
        if (!m_registros.contains(registro.m_codigo) || registro.m_nombre.isEmpty() ||
            (Busca(registro.m_nombre, otro) && otro.m_codigo != registro.m_codigo))
            return false;
        Guarda(registro, junto);
        return true;
    }
    /// Changes what is there at the moment; false when there is none. The name stays.
    template<class F>
    bool Cambia(quint32 codigo, F cambia)
    {
        const std::lock_guard<std::mutex> escribe(m_escribe);
        T registro;
        if (!Busca(codigo, registro))
            return false;
        cambia(registro);
        Guarda(registro);
        return true;
    }
    bool Quita(quint32 codigo, const Junto& junto = {})
    {
        const std::lock_guard<std::mutex> escribe(m_escribe);
        if (!m_registros.contains(codigo))
            return false;
        {
            ZCBaseDatos::Escritura escritura(m_base);
            ZCConsulta(escritura, QStringLiteral("UPDATE %1 SET datos='' WHERE codigo=?").arg(m_tabla), codigo);
            if (junto)
                junto(escritura, codigo);
            escritura.Confirma();
        }
        const std::unique_lock<std::shared_mutex> cierre(m_mutex);
        m_registros.remove(codigo);
        return true;
    }

    bool Busca(quint32 codigo, T& registro) const
    {
        const std::shared_lock<std::shared_mutex> cierre(m_mutex);
        const auto it = m_registros.find(codigo);
        if (it != m_registros.end())
            registro = *it;
        return it != m_registros.end();
    }
    bool Busca(const QString& nombre, T& registro) const
    {
        const std::shared_lock<std::shared_mutex> cierre(m_mutex);
        const quint32 codigo = CodigoDe(nombre);
        if (codigo)
            registro = *m_registros.find(codigo);
        return codigo != 0;
    }
    QList<T> GetTodos() const
    {
        const std::shared_lock<std::shared_mutex> cierre(m_mutex);
        return m_registros.values();
    }

private:
    quint32 CodigoDe(const QString& nombre) const
    {
        for (auto it = m_registros.begin(); it != m_registros.end(); ++it)
            if (it->m_nombre == nombre)
                return it.key();
        return 0;
    }
    void Escribe(ZCConexion& conexion, const T& registro) const
    {
        ZCConsulta(conexion,
                   QStringLiteral("INSERT INTO %1 (codigo, datos) VALUES (?, ?) "
                                  "ON CONFLICT (codigo) DO UPDATE SET datos=excluded.datos")
                       .arg(m_tabla),
                   registro.m_codigo, EnBytes(registro));
    }
    void Guarda(const T& registro, const Junto& junto = {})
    {
        {
            ZCBaseDatos::Escritura escritura(m_base);
            Escribe(escritura, registro);
            if (junto)
                junto(escritura, registro.m_codigo);
            escritura.Confirma();
        }
        const std::unique_lock<std::shared_mutex> cierre(m_mutex);
        m_registros.insert(registro.m_codigo, registro);
    }

    ZCBaseDatos& m_base;
    const QString m_tabla;
    std::mutex m_escribe;              ///< for who changes something, and reads the map without the other one
    mutable std::shared_mutex m_mutex; ///< for the map; never held while the database is written, whose writers read it
    QMap<quint32, T> m_registros;
    quint32 m_ultimo = 0; ///< the highest code that was ever given; for who changes something
};
