#pragma once

#include "core/protocol/ZTareaDinamica.h"

#include <QList>

#include <atomic>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <mutex>

class ZCConexion;
class ZCServidor;

/// The processes that clients leave with the server without waiting for them. Those of one login run one after the
/// other, also when it has ended. A server that ends drops those that have not begun, and tells their users when it
/// starts again. What fails without a window reaches somebody by letter, which is written here. Any thread.
class ZCEncargos
{
public:
    /// What has come of a process.
    struct Resultado
    {
        quint16 error = 0;    ///< a code of the protocol
        QString motivo{};     ///< why it has failed; empty when it says no, which is no failure
        bool cortado = false; ///< the server has ended in the middle of it
    };
    /// What it writes is the per cent done.
    using Trabajo = std::function<Resultado(std::atomic<int>& porCiento)>;

    explicit ZCEncargos(ZCServidor& servidor) : m_servidor(servidor) {}

    /// Before anybody works: leaves a message for each user whose processes the last server has dropped, or has left in
    /// the middle of their work.
    void AvisaDePerdidos();
    /// A letter about work that was done for an account. When that is disabled or gone, the active administrators get
    /// it.
    void Avisa(quint32 usuario, const QString& asunto, const QString& texto);
    /// `raiz` is the identifier of the login's session.
    void Encarga(const QString& raiz, quint32 usuario, const ZTareaDinamica&, const Trabajo&);
    struct Estado
    {
        quint32 porCiento = 0;
        QList<ZTareaDinamica> enEspera, empezadas;
    };
    Estado GetEstado(const QString& raiz) const;
    /// Nobody asks for those of this session any more.
    void Olvida(const QString& raiz);

private:
    struct Encargo
    {
        quint32 numero; ///< in the database
        quint32 usuario;
        ZTareaDinamica tarea;
        Trabajo trabajo;
    };
    struct Cola
    {
        std::deque<Encargo> enEspera;
        QList<ZTareaDinamica> empezadas;
        std::atomic<int> porCiento{0};
        bool enMarcha = false;
    };
    void Atiende(const std::shared_ptr<Cola>&);
    Resultado Ejecuta(const Encargo&, Cola&);
    void Avisa(ZCConexion&, quint32 usuario, const QString& asunto, const QString& texto) const;

    ZCServidor& m_servidor;
    mutable std::mutex m_mutex;
    std::map<QString, std::shared_ptr<Cola>> m_colas;
    std::atomic<quint32> m_ultimo{0};
};
