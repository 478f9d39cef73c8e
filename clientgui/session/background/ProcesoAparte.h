#pragma once

#include <memory>

class QThread;
class ZCFicha;
class ZCMapObjeto;
class ZCProcesador;

/// A process that is to run in a thread of its own, beside the run that launches it: on no data, on the launcher's
/// record, or on a copy of its list.
class ProcesoAparte
{
public:
    ~ProcesoAparte();

    /// Null when the process works on something else than its launcher. The variables are as declared.
    static std::unique_ptr<ProcesoAparte> Prepara(const ZCProcesador* lanzador, const ZCMapObjeto* proceso, QThread*);

    ZCProcesador* GetProcesador() const { return m_procesador.get(); }
    /// What somebody has ordered waits for a server that is away, and begins anew unless something of it is left.
    void Ejecuta();
    /// It ends at its next instruction, or the first one. Any thread.
    void Finaliza();

private:
    ProcesoAparte(std::unique_ptr<ZCProcesador> procesador, std::unique_ptr<ZCProcesador> lanzador);

    const std::unique_ptr<ZCProcesador> m_lanzador; ///< stands for the one that would wait; nothing runs on it
    std::unique_ptr<ZCFicha> m_ficha; ///< what somebody is writing; null when the processor owns its record
    const std::unique_ptr<ZCProcesador> m_procesador;
    const bool m_sinPedir; ///< a clock has launched it
};
