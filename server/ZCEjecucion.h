#pragma once

#include "server/ZCDatosServidor.h"
#include "server/ZCMarchas.h"

#include <shared_mutex>

/// A process that runs on the server, with all that it starts. It reads and writes request by request, as a client
/// would, so that a long one holds up nobody. The loaded boxes stay as they are meanwhile, and what it has left open is
/// undone at the end.
class ZCEjecucion : public ZCDatosServidor
{
public:
    // These refuse an account that has been disabled or deleted.
    /// Whoever asks for it, and the link where he waits, if he does.
    ZCEjecucion(ZCServidor&, const Sesion& padre, ZCZatpBlockingSocket* espera);
    /// For an account that has no session.
    ZCEjecucion(ZCServidor&, quint32 usuario, const QString& ip, ZCZatpBlockingSocket* espera,
                const Sesion& padre = {});
    ~ZCEjecucion() override;

    /// The run has been told to end.
    bool EstaParada() const { return m_marcha.EstaParada(); }
    /// Written together with whatever its transactions have done.
    std::function<void(ZCConexion&)> alConfirmar;

    void Lee(const Trabajo&) override;
    void Prepara(const ZCMapObjeto* tabla, const QVector<quint32>& numeros) override;
    QByteArray TomaPreparada(const ZCMapObjeto* tabla, quint32 n) override;
    bool Escribe(unsigned int trn, ZCRegistro&, const std::function<bool(ZCAccesoDatos&)>&) override;
    void Bloquea(unsigned int trn, const Cerradura&) override;
    bool LeeVariable(const ZCIdentificadorRef& variable, int indice, ZCDato& valor) override;
    /// A run that has read an older value begins again, or two would count on from the same number.
    bool EscribeVariable(unsigned int trn, const ZCIdentificadorRef& variable, int indice,
                         const ZCDato& valor) override;
    /// At once and for good: the run does not begin anew unasked.
    bool EscribeAparte(const std::function<void(ZCConexion&)>&) override;
    void PonComplejosAlDia() override;
    unsigned int IniciaTransaccion(const QString& titulo) override;
    bool HaEscrito(unsigned int trn) const override { return m_pasos.contains(trn); }
    bool FinalizaTransaccion(unsigned int trn) override;
    bool AbortaTransaccion(unsigned int trn) override;
    ZCZatpBlockingSocket* GetEspera() const override { return m_espera; }

    /// Takes back what it has written in a transaction that its client has lent.
    void Deshace(unsigned int trn);

    /// What the last process on this thread has met busy, and who had it.
    static QString GetFraseOcupada();

private:
    /// The transaction cannot go on without a record that somebody else holds. One that holds nothing itself is still
    /// open then, and is undone as well: a process never passes over what it meant to change.
    quint16 Ocupada(unsigned int trn, quint16 error);
    QString NombraOcupada();
    void OlvidaTransaccion(unsigned int trn);
    void AnotaPaso(unsigned int trn, quint32 paso);
    void CierraVariable(const Cerradura&);

    const std::shared_lock<std::shared_mutex> m_cajas;
    const SesionEnUso m_enUso;
    ZCMarchas::Marcha m_marcha;
    ZCZatpBlockingSocket* const m_espera;

    /// Good for a moment, and only as long as the process itself changes or locks nothing.
    struct Preparadas
    {
        const ZCMapObjeto* tabla = nullptr;
        QHash<quint32, QByteArray> fichas;
        std::chrono::steady_clock::time_point hasta;
    } m_preparadas;

    QVector<unsigned int> m_abiertas; ///< transactions: a function in a formula has its own
    /// The first step in each that it writes in, and how many there are.
    QHash<unsigned int, QPair<quint32, quint32>> m_pasos;
    QHash<Cerradura, quint64> m_leidas; ///< variables, and the moment of the first read in a transaction
    /// Those on which it has come too late. From then on it holds them as soon as it reads them.
    QSet<Cerradura> m_disputadas;
    const quint32 m_reserva; ///< holds them as long as there is no transaction
};
