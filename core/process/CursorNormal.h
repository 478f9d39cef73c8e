#pragma once

#include "core/process/ProgramaProceso.h"
#include "core/process/ZCProcesador.h"
#include "core/values/SinPedir.h"

/// While it lives, the user finds the normal cursor, and the run its own when it goes on. Around scripts, which may ask
/// him something or not.
class CursorDeUsuario
{
public:
    explicit CursorDeUsuario(ZCProcesador& procesador) : m_procesador(procesador), m_espera(procesador.CursorWaitOFF())
    {
    }
    CursorDeUsuario(const CursorDeUsuario&) = delete;
    CursorDeUsuario& operator=(const CursorDeUsuario&) = delete;
    ~CursorDeUsuario()
    {
        if (m_espera)
            m_procesador.CursorWaitON();
        ProgramaProceso::Este().TrasDialogo();
    }

private:
    ZCProcesador& m_procesador;
    const bool m_espera;
};

/// Stands around whatever a run asks the user. What he does meanwhile he has ordered, also where a clock has set off
/// the run.
class CursorNormal : public CursorDeUsuario
{
public:
    using CursorDeUsuario::CursorDeUsuario;

private:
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
