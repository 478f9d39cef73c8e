#pragma once

#include "core/records/ZCTabladir.h"
#include "core/values/ZCDato.h"
#include "core/values/ZCIdentificadorRef.h"

#include <functional>
#include <vector>

class ZCDatosProceso;

/// What a run writes into global baskets and, in a client, into global variables, which do not belong to its
/// transaction as variables do on the server. When that is undone or tried again, those that still hold what the run
/// has written get back what they held before; no number is skipped. One lives as long as a run with a transaction of
/// its own has the thread.
class VariablesDeRun
{
public:
    VariablesDeRun();
    ~VariablesDeRun();
    VariablesDeRun(const VariablesDeRun&) = delete;
    VariablesDeRun& operator=(const VariablesDeRun&) = delete;

    /// A run that another one waits for has ended. What it has neither committed nor undone may yet be undone with that
    /// one.
    void Entrega();
    /// Before the variable is written; `antes` is asked for its value the first time. Nothing outside of a run.
    static void Anota(ZCDatosProceso&, const ZCIdentificadorRef& variable, int indice, const ZCDato& valor,
                      const std::function<ZCDato()>& antes);
    /// Changes a basket. Of each the run keeps one copy, however many records it adds one by one.
    static bool CambiaCesta(ZCDatosProceso&, const ZCIdentificadorRef& cesta,
                            const std::function<void(ZCTabladir&)>& cambia);
    /// After the run has changed a table in memory, which knows no transactions either: how that is taken back.
    static void Anota(std::function<void()> deshaz);
    /// Whoever undoes the transaction on purpose keeps what he has in memory.
    static void ConservaMemoria();
    /// The transaction has been committed.
    static void Olvida();
    /// It has been undone.
    static void Repon();

private:
    struct Escrita
    {
        ZCDatosProceso* datos;
        ZCIdentificadorRef variable;
        int indice;
        ZCDato antes, valor;
    };
    struct Cesta
    {
        ZCDatosProceso* datos;
        ZCIdentificadorRef cesta;
        ZCTabladir antes, ahora;
        bool ajena; ///< somebody else has changed it in between
    };
    Escrita* Busca(const ZCIdentificadorRef& variable, int indice);
    Cesta* Busca(const ZCIdentificadorRef& cesta);

    std::vector<Escrita> m_escritas;
    std::vector<Cesta> m_cestas;
    std::vector<std::function<void()>> m_enMemoria;
    VariablesDeRun* const m_fuera;
};
