#pragma once

#include <functional>

/// While it lives, a run of this thread begins anew when no server has answered it and nothing of the attempt is left.
/// For work that nobody waits for: nobody would start it again, either.
class EsperaAlServidor
{
public:
    /// `vuelve` waits until the server answers again, and says whether it does.
    explicit EsperaAlServidor(std::function<bool()> vuelve);
    ~EsperaAlServidor();
    EsperaAlServidor(const EsperaAlServidor&) = delete;
    EsperaAlServidor& operator=(const EsperaAlServidor&) = delete;

    /// False without one.
    static bool Vuelve();

private:
    const std::function<bool()> m_vuelve;
    const EsperaAlServidor* const m_fuera;
};
