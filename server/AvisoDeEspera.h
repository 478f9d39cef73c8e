#pragma once

#include "server/TablaGuardada.h"

#include <chrono>

/// Tells the log once what everybody on the server is waiting for, if it takes longer.
class AvisoDeEspera
{
public:
    enum EQue { Indices, Totales };
    AvisoDeEspera(EQue que, const TablaGuardada& tabla) : m_que(que), m_tabla(tabla) {}

    /// To be called again and again.
    void Sigue();

private:
    const EQue m_que;
    const TablaGuardada& m_tabla;
    const std::chrono::steady_clock::time_point m_fin = std::chrono::steady_clock::now() + std::chrono::seconds(5);
    bool m_dicho = false;
};
