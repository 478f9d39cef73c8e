#pragma once

#include "core/process/ProgramaProceso.h"
#include "core/process/ZCProcesador.h"
#include "core/values/SinPedir.h"

/// Stands around whatever a run may ask the user. He finds the normal cursor, and the run its own when it goes on. What
/// he does meanwhile he has ordered, also where a clock has set off the run.
class CursorNormal
{
public:
    explicit CursorNormal(ZCProcesador& procesador) : m_procesador(procesador), m_espera(procesador.CursorWaitOFF()) {}
    CursorNormal(const CursorNormal&) = delete;
    CursorNormal& operator=(const CursorNormal&) = delete;
    ~CursorNormal()
    {
        if (m_espera)
            m_procesador.CursorWaitON();
        ProgramaProceso::Este().TrasDialogo();
    }

private:
    ZCProcesador& m_procesador;
    const bool m_espera;
    const SinPedir::Pedido m_pedido;
};

/// The same for a dialog of the run. A run that has shown one is not tried again unasked: the user would find it empty.
/// It goes on with the records as they are then, however long he has taken.
class EnDialogo : public CursorNormal
{
public:
    explicit EnDialogo(ZCProcesador& procesador)
        : CursorNormal(procesador), m_raiz(*procesador.GetProcesadorPrincipal())
    {
        m_raiz.m_haPreguntado = true;
    }
    ~EnDialogo() { m_raiz.m_refrescado = false; }

private:
    ZCProcesador& m_raiz;
};
