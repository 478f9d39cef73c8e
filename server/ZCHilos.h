#pragma once

#include <atomic>
#include <functional>
#include <list>
#include <mutex>
#include <thread>

/// Threads for work that nobody waits for. What it throws is told as an error. Any thread.
class ZCHilos
{
public:
    ~ZCHilos() { Recoge(true); }

    /// False when no thread is to be had.
    bool Lanza(const std::function<void()>& trabajo);
    /// Frees those that are done, or waits for all.
    void Recoge(bool todos);

private:
    struct Hilo
    {
        std::thread hilo;
        std::atomic<bool> terminado{false};
    };
    std::mutex m_mutex;
    std::list<Hilo> m_hilos;
};
