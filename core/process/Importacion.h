#pragma once

#include <QString>

#include <functional>

class ZCDato;
class ZCFicha;
class ZCProcesador;

/// What a run loses of what it reads from a text file or another database: people hear of it once, at the end, for a
/// message in its midst would hold locks. One lives around each run; those that it calls count with it.
class Importacion
{
public:
    /// `llamada`: another run has called this one. On a thread of its own it still tells what it has lost.
    explicit Importacion(bool llamada);
    ~Importacion();
    Importacion(const Importacion&) = delete;
    Importacion& operator=(const Importacion&) = delete;

    /// Another attempt counts anew. What was lost before something has been stored stays lost.
    void Empieza();
    /// The run that is at work has stored something for good.
    static void AnotaGuardado();
    /// What has been lost, with its numbers; empty when nothing has, and for a run that was called.
    QString GetPerdidas() const;

    /// While it lives, what is written into records comes from outside.
    class DeFuera
    {
    public:
        DeFuera();
        ~DeFuera();
        DeFuera(const DeFuera&) = delete;
        DeFuera& operator=(const DeFuera&) = delete;
    };
    /// Has `escribe` write a value into a field, and counts what a text loses by that.
    static void Escribe(ZCFicha&, int campo, ZCDato valor, const std::function<void(const ZCDato&)>& escribe);
    /// After a new record, or the change of one, has been refused.
    static void AnotaRechazada(ZCProcesador&, ZCFicha&);

private:
    struct Cuentas
    {
        int leyendo = 0;
        int rechazadas = 0, cortados = 0, ilegibles = 0, sinLetras = 0;
        QString motivo{}; ///< of the first refusal
        QString letras{}; ///< that the fields lack
    };
    static thread_local Cuentas cuentas;
    static thread_local Importacion* enMarcha; ///< the innermost of the thread

    Importacion* const m_alrededor;
    const bool m_llamada;
    const Cuentas m_fuera; ///< of whoever was at work before
    Cuentas m_alEmpezar;
};
