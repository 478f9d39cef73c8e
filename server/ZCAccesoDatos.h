#pragma once

#include "server/ZCDatosServidor.h"

#include <map>

class ZCMapObjeto;
class ZCServerTabla;
struct TablaGuardada;

/// One request at the records: the connection through which it works, the transaction in which it writes, and the
/// tables that it has touched. The records at work and the rules of the tables find each other here.
class ZCAccesoDatos : public ZCDatosServidor
{
public:
    /// To read.
    ZCAccesoDatos(ZCServidor&, ZCConexion&, const Sesion&);
    ~ZCAccesoDatos() override;

    /// Runs `f`, which writes, until nobody is in its way, or refuses the request. All that it does is done together or
    /// not at all; it may be called again with nothing done. Without a transaction (0) its changes are there for good.
    /// With `CualquierHilo`, which is faster when many write, it may run on another thread. Answers the step of the
    /// transaction that it has become, or 0.
    enum EHilo { EsteHilo, CualquierHilo };
    static quint32 Escribe(ZCServidor&, const Sesion&, quint32 trn, const std::function<void(ZCAccesoDatos&)>& f,
                           EHilo hilo = EsteHilo);

    ZCServerTabla& Tabla(const ZCMapObjeto* tabla);

    // Variables that the server keeps; -1 is a plain one. False when the box has none of that name.
    bool GetVariable(const ZCIdentificadorRef& variable, int indice, ZCDato& valor) const;
    /// At once and for good, whoever holds it: for counters.
    bool SetVariable(const ZCIdentificadorRef& variable, int indice, const ZCDato& valor);
    /// How many elements an array has; 0 for what is none.
    int GetElementos(const ZCIdentificadorRef& variable) const;

    // For what works on the records: all of it belongs to the request.
    void Lee(const Trabajo& f) override { f(*this); }
    bool Escribe(unsigned int trn, ZCRegistro&, const std::function<bool(ZCAccesoDatos&)>&) override;
    void Bloquea(unsigned int, const Cerradura& cerradura) override { Bloquea(cerradura); }
    bool EscribeVariable(unsigned int trn, const ZCIdentificadorRef& variable, int indice,
                         const ZCDato& valor) override;
    /// It stands or falls with the request.
    bool EscribeAparte(const std::function<void(ZCConexion&)>&) override;
    void PonComplejosAlDia() override;
    unsigned int GetTransaccionFija() const override { return m_trn; }
    unsigned int IniciaTransaccion(const QString&) override { return m_trn; }
    /// All of it stands or falls with the request.
    bool HaEscrito(unsigned int) const override { return false; }
    bool FinalizaTransaccion(unsigned int) override { return true; }
    /// Ends the request, and undoes its transaction.
    bool AbortaTransaccion(unsigned int trn) override;

    ZCConexion& GetConexion() const { return m_conexion; }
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
        if (!m_definitivo || cambio.que == CambioDeshacible::Ficha || cambio.que == CambioDeshacible::Variable)
            m_cambios.append(cambio);
    }
    /// A link leads to this record, whose code has a lock of its own.
    void AnotaMaestro(const Cerradura& ficha, const Cerradura& codigo) { m_maestros.insert(ficha, codigo); }
    /// The request has waited for somebody who held this.
    bool HaEsperado(const Cerradura& cerradura) const { return m_esperadas.contains(cerradura); }
    /// This request has written the record.
    bool HaEscrito(quint32 tabla, quint32 n) const;
    /// The client receives this record with the answer, and need not be told that it has changed.
    void SetPropia(quint32 tabla, quint32 n) { m_propia = {tabla, n}; }

private:
    ZCAccesoDatos(ZCServidor&, ZCConexion&, const Sesion&, quint32 trn, bool definitivo);
    void AnotaCambiadas();
    /// Null when it has none yet.
    QByteArray BytesVariable(const QString& variable, int indice) const;

    ZCConexion& m_conexion;
    const quint32 m_trn = 0;
    const bool m_definitivo = true;
    std::map<const ZCMapObjeto*, std::unique_ptr<ZCServerTabla>> m_tablas;
    QVector<CambioDeshacible> m_cambios;
    QVector<Cerradura> m_cerradas; ///< by this request
    QHash<Cerradura, Cerradura> m_maestros;
    QSet<Cerradura> m_esperadas;
    int m_anotadas = 0; ///< of the changes, those that the complex indexes know of
    QPair<quint32, quint32> m_propia{0, 0};
    Lecturas* m_lecturas = nullptr;
};
