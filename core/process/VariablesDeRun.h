#pragma once

#include "core/records/ZCTabladir.h"
#include "core/values/ZCDato.h"
#include "core/values/ZCIdentificadorRef.h"

#include <functional>
#include <vector>

class ZCDatosProceso;
class ZCProcesador;

/// What a run writes into global baskets and, in a client, into global variables, which do not belong to its
/// transaction as variables do on the server. When that is undone or tried again, those that still hold what the run
/// has written get back what they held before; no number is skipped. Each run has one, as long as it has the thread.
///
/// Transactions are told apart by their number: a handler that a timer sets off takes place in the midst of a process,
/// but not in its work.
class VariablesDeRun
{
public:
    explicit VariablesDeRun(ZCProcesador& raiz);
    VariablesDeRun(const VariablesDeRun&) = delete;
    VariablesDeRun& operator=(const VariablesDeRun&) = delete;
    /// Takes back what has not been told to stay.
    ~VariablesDeRun();

    /// The run has come to its end. What it has neither committed nor undone may yet be undone with the run around it,
    /// when that has called it or works in the same transaction.
    void Conserva();
    /// Another attempt begins.
    void Repon();

    /// Before the variable is written; `antes` is asked for its value the first time. Nothing outside of a run.
    static void Anota(ZCDatosProceso&, const ZCIdentificadorRef& variable, int indice, const ZCDato& valor,
                      const std::function<ZCDato()>& antes);
    /// Changes a basket. Of each the run keeps one copy, however many records it adds one by one.
    static bool CambiaCesta(ZCDatosProceso&, const ZCIdentificadorRef& cesta,
                            const std::function<void(ZCTabladir&)>& cambia);
    /// After the run has changed a table in memory, which knows no transactions either: how that is taken back.
    static void Anota(std::function<void()> deshaz);
    /// Of the run of this thread, with those that have called it.
    struct Comienzo
    {
        qint64 ms;           ///< since 1970
        unsigned int hechos; ///< `ZCProcesador::GetHechos` then, or when its last transaction has ended
    };
    static Comienzo GetComienzo();
    /// Whoever undoes the transaction on purpose keeps what he has in memory.
    static void ConservaMemoria(unsigned int trn);

    /// The runs of this thread that work in a transaction.
    class En
    {
    public:
        explicit En(unsigned int trn);
        int Cuantos() const { return int(m_suyas.size()); }
        /// It has been committed.
        void Olvida() const;
        /// It has been undone.
        void Repon() const;
        /// One of them has failed after it has written something, and the others did not wait for it: none may store
        /// half of its work.
        void Falla(const ZCProcesador& raiz) const;

    private:
        friend class VariablesDeRun;
        std::vector<VariablesDeRun*> m_suyas; ///< the innermost first
    };

private:
    struct Escrita
    {
        ZCDatosProceso* datos;
        ZCIdentificadorRef variable;
        int indice;
        ZCDato antes, valor;
    };
    /// It goes back by way of the run, which outlives whoever has changed it for that, such as a trigger.
    struct Cesta
    {
        ZCIdentificadorRef cesta;
        ZCTabladir antes, ahora;
        bool ajena; ///< somebody else has changed it in between
    };
    Escrita* Busca(const ZCIdentificadorRef& variable, int indice);
    Cesta* Busca(const ZCIdentificadorRef& cesta);
    void OlvidaMemoria();

    ZCProcesador& m_raiz;
    std::vector<Escrita> m_escritas;
    std::vector<Cesta> m_cestas;
    std::vector<std::function<void()>> m_enMemoria;
    VariablesDeRun* const m_fuera;
    Comienzo m_comienzo;
};
