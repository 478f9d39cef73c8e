#pragma once

#include <QtGlobal>

#include <atomic>
#include <functional>
#include <list>
#include <mutex>

struct ZCSesion;

/// The processes, and whatever else solutions compute, that are under way on the server, each on its thread. They end
/// when the client who waits for them has gone, when their session is closed, and when the server ends. Any thread.
class ZCMarchas
{
public:
    /// What this thread computes can be ended while it lives. It may do it for the client of another thread.
    class Marcha
    {
    public:
        explicit Marcha(ZCMarchas&, qintptr cliente = GetCliente(), const ZCSesion* sesion = nullptr);
        Marcha(const Marcha&) = delete;
        Marcha& operator=(const Marcha&) = delete;
        ~Marcha();

        bool EstaParada() const { return m_parada; }

    private:
        friend class ZCMarchas;
        ZCMarchas& m_marchas;
        const qintptr m_cliente;
        const ZCSesion* const m_sesion;
        std::atomic<bool> m_parada{false};
        const std::atomic<bool>* m_anterior;
    };

    /// The link that this thread serves.
    static void SetCliente(qintptr descriptor);
    /// -1 when it serves none.
    static qintptr GetCliente();

    /// Ends those whose client has gone, or whose session is closed.
    void ParaHuerfanas();
    /// Ends all, and those to come.
    void ParaTodas();
    bool EstanCerradas() const { return m_cerradas; }
    /// Calls `f` for the session of each process, which must not be kept.
    void Recorre(const std::function<void(const ZCSesion&)>& f) const;

private:
    mutable std::mutex m_mutex;
    std::list<Marcha*> m_todas;
    std::atomic<bool> m_cerradas{false};
};
