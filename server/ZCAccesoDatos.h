#pragma once

#include "server/ZCTransacciones.h"

#include <map>

class ZCDato;
class ZCMapObjeto;
class ZCServerFicha;
class ZCServerTabla;
class ZCServidor;
class ZCIdentificadorRef;
struct TablaGuardada;

/// One request at the records: the connection through which it works, the transaction in which it writes, and the
/// tables that it has touched. The records at work and the rules of the tables find each other here.
class ZCAccesoDatos
{
public:
    /// To read.
    ZCAccesoDatos(ZCServidor&, ZCConexion&, const Sesion&);
    ~ZCAccesoDatos();

    /// Runs `f`, which writes, until nobody is in its way, or refuses the request. All that it does is done together or
    /// not at all; it may be called again with nothing done. Without a transaction (0) its changes are there for good.
    static void Escribe(ZCServidor&, const Sesion&, quint32 trn, const std::function<void(ZCAccesoDatos&)>& f);

    ZCServerTabla& Tabla(const ZCMapObjeto* tabla);
    /// The caller's; null when the table cannot be reached.
    ZCServerFicha* NuevaFicha(const ZCIdentificadorRef& tabla);

    // Variables that the server keeps; -1 is a plain one. False when the box has none of that name.
    bool GetVariable(const ZCIdentificadorRef& variable, int indice, ZCDato& valor) const;
    bool SetVariable(const ZCIdentificadorRef& variable, int indice, const ZCDato& valor);

    ZCServidor& GetServidor() const { return m_servidor; }
    ZCConexion& GetConexion() const { return m_conexion; }
    const Sesion& GetSesion() const { return m_sesion; }
    quint32 GetTransaccion() const { return m_trn; }
    /// Nothing has to be taken back later.
    bool EsDefinitivo() const { return m_definitivo; }

    // Records that others are computed from: by table and number, 0 for any of the table.
    using Lecturas = QSet<QPair<quint32, quint32>>;
    void SetLecturas(Lecturas* lecturas) { m_lecturas = lecturas; }
    void Leida(quint32 tabla, quint32 n)
    {
        if (m_lecturas)
            m_lecturas->insert({tabla, n});
    }

    // For the tables
    void Bloquea(const Cerradura&);
    void Deshacible(const CambioDeshacible& cambio)
    {
        if (!m_definitivo || cambio.que == CambioDeshacible::Ficha)
            m_cambios.append(cambio);
    }
    /// The client receives this record with the answer, and need not be told that it has changed.
    void SetPropia(quint32 tabla, quint32 n) { m_propia = {tabla, n}; }

private:
    ZCAccesoDatos(ZCServidor&, ZCConexion&, const Sesion&, quint32 trn, bool definitivo);

    ZCServidor& m_servidor;
    ZCConexion& m_conexion;
    const Sesion m_sesion;
    const quint32 m_trn = 0;
    const bool m_definitivo = true;
    std::map<const ZCMapObjeto*, std::unique_ptr<ZCServerTabla>> m_tablas;
    QVector<CambioDeshacible> m_cambios;
    QVector<Cerradura> m_cerradas; ///< by this request
    QPair<quint32, quint32> m_propia{0, 0};
    Lecturas* m_lecturas = nullptr;
};
