#pragma once

#include "core/protocol/ZTareaDinamica.h"

#include <QList>

#include <atomic>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <mutex>

class ZCServidor;

/// The processes that clients leave with the server without waiting for them. Those of one login run one after the
/// other, also when it has ended. A server that ends drops those that have not begun, and tells their users when it
/// starts again. Any thread.
class ZCEncargos
{
public:
    /// Answers a code of the protocol. What it writes is the per cent done.
    using Trabajo = std::function<quint16(std::atomic<int>& porCiento)>;

    explicit ZCEncargos(ZCServidor& servidor) : m_servidor(servidor) {}

    /// Before anybody works: leaves a message for each user whose processes the last server has dropped.
    void AvisaDePerdidos();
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

    ZCServidor& m_servidor;
    mutable std::mutex m_mutex;
    std::map<QString, std::shared_ptr<Cola>> m_colas;
    std::atomic<quint32> m_ultimo{0};
};
