#pragma once

#include "core/model/ZCFormula.h"
#include "core/process/Ejecutores.h"

#include <QDeadlineTimer>
#include <QElapsedTimer>

#include <array>
#include <atomic>
#include <memory>
#include <unordered_map>
#include <vector>

/// An instruction as a run has read it. Only the mark that disables it is looked up each time.
struct InstruccionLeida
{
    struct Parametro
    {
        QString texto;
        ZCIdentificadorPrimario id;
        ZCFormula formula;
        bool esFormula = false;
    };

    const ZCMapObjeto* objeto;
    EMIComandoInstruccion comando;
    bool grafica; ///< it needs the user interface
    bool fuera;   ///< it reaches out of the run
    std::array<Ejecutor, ejNumero> ejecutores;
    std::array<Parametro, 6> parametros;

    const Parametro& GetParametro(int n) const;
};

/// What the runs of one thread share while the outermost of them lasts: the instructions that have been read, so that
/// no formula is parsed twice, and how deep they are inside each other.
class ProgramaProceso
{
public:
    using Bloque = std::vector<const InstruccionLeida*>;

    static ProgramaProceso& Este();

    /// Lives as long as what it stands for: the run of an object or of a block.
    class Nivel
    {
    public:
        explicit Nivel(bool proceso);
        Nivel(const Nivel&) = delete;
        Nivel& operator=(const Nivel&) = delete;
        ~Nivel();

        /// False when no other one can be inside. All runs of the thread end then, or each would go on and begin anew.
        bool Cabe() const { return !m_programa.m_agotado; }

    private:
        ProgramaProceso& m_programa;
        bool m_proceso;
    };

    /// Lives as long as a run of its own, which somebody may wait for.
    class Turno
    {
    public:
        Turno();
        Turno(const Turno&) = delete;
        Turno& operator=(const Turno&) = delete;
        ~Turno();

    private:
        const QElapsedTimer m_reloj;
        const int m_trabajo;
    };
    /// False when the user gives up the run, of which he is asked after a second of work on the thread of the
    /// interface. To be asked again and again.
    bool SigueEsperandose();
    /// The user has answered the run: his patience begins anew.
    void TrasDialogo();

    const InstruccionLeida& GetInstruccion(const ZCMapObjeto*);
    /// The one that will be asked for next.
    void SetUltima(const InstruccionLeida* instruccion) { m_ultima = instruccion; }
    /// The instructions below an object.
    const Bloque& GetBloque(const ZCMapObjeto*);
    /// All runs of this thread have to end: there is no room for another, or somebody wants it so.
    bool EstaAgotado() const { return m_agotado || (m_parada && m_parada->load(std::memory_order_relaxed)); }
    /// While the flag is set, every run of this thread ends, also those that formulas begin. Null for none; answers
    /// the one before.
    const std::atomic<bool>* SetParada(const std::atomic<bool>*);
    int GetProcesos() const { return m_procesos; }
    /// Lets the window of a run live, but not after every instruction.
    void AtiendeVentana();
    /// Windows paint themselves; nobody can act.
    static void DejaPintar();

private:
    ProgramaProceso() = default;
    bool QuedaPila() const;

    std::unordered_map<const ZCMapObjeto*, std::unique_ptr<InstruccionLeida>> m_instrucciones;
    std::unordered_map<const ZCMapObjeto*, Bloque> m_bloques;
    const InstruccionLeida* m_ultima = nullptr;
    int m_niveles = 0;
    int m_procesos = 0;
    bool m_agotado = false;
    const std::atomic<bool>* m_parada = nullptr;
    QDeadlineTimer m_descanso; ///< until the window has its next turn
    QElapsedTimer m_reloj;     ///< since the last question; not valid where nobody can be asked
    int m_trabajo = 0;         ///< in milliseconds
};
