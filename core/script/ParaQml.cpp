/*
 * Keeps one process-wide table from the address of a run's exception holder to the three callbacks
 * of the page that shows it. Constructing a `LlamadasDeQml` enters a row and destroying it erases
 * the row; the static calls look a row up and run one of its callbacks. A single mutex guards the
 * table during the lookup, but is not held while a callback runs.
 */
#include "core/script/ParaQml.h"

#include <map>
#include <mutex>

void (*ConservaParaQml)(QObject*) = nullptr;

namespace {

struct PaginaDeQml
{
    std::function<void()> alFallar;
    LlamadasDeQml::Revisa revisa;
    LlamadasDeQml::AlOperar alOperar;
};

struct RunsDeQml
{
    std::mutex cerrojo;
    std::map<const std::exception_ptr*, PaginaDeQml> paginas;

    PaginaDeQml Busca(const std::exception_ptr& delRun)
    {
        const std::lock_guard<std::mutex> guarda(cerrojo);
        const auto run = paginas.find(&delRun);
        // A copy, so that a callback can itself add or remove rows without blocking on the lock.
        // An unknown run yields three empty functions.
        return run == paginas.end() ? PaginaDeQml() : run->second;
    }
};

RunsDeQml& GetRunsDeQml()
{
    static RunsDeQml runs;
    return runs;
}

} // namespace

LlamadasDeQml::LlamadasDeQml(const std::exception_ptr& delRun, std::function<void()> alFallar, Revisa revisa,
                             AlOperar alOperar)
    : m_delRun(&delRun)
{
    const std::lock_guard<std::mutex> cerrojo(GetRunsDeQml().cerrojo);
    GetRunsDeQml().paginas[m_delRun] = {std::move(alFallar), std::move(revisa), std::move(alOperar)};
}

LlamadasDeQml::LlamadasDeQml(const std::exception_ptr& delRun, const std::exception_ptr& deLaPagina) : m_delRun(&delRun)
{
    // `Busca` locks the same mutex, which is not recursive, so it has to return before the lock
    // below is taken.
    const PaginaDeQml pagina = GetRunsDeQml().Busca(deLaPagina);
    const std::lock_guard<std::mutex> cerrojo(GetRunsDeQml().cerrojo);
    GetRunsDeQml().paginas[m_delRun] = pagina;
}

LlamadasDeQml::~LlamadasDeQml()
{
    const std::lock_guard<std::mutex> cerrojo(GetRunsDeQml().cerrojo);
    GetRunsDeQml().paginas.erase(m_delRun);
}

bool LlamadasDeQml::Recoge(const std::exception_ptr& delRun)
{
    const auto alFallar = GetRunsDeQml().Busca(delRun).alFallar;
    if (alFallar)
        alFallar();
    return bool(alFallar);
}

QString LlamadasDeQml::MotivoDe(const std::exception_ptr& delRun, const ZCMapObjeto* campo, ZCDato& valor)
{
    const Revisa revisa = GetRunsDeQml().Busca(delRun).revisa;
    // With no page or no field there is no objection, and `valor` stays as it was.
    return revisa && campo ? revisa(campo, valor) : QString();
}

void LlamadasDeQml::Anota(const std::exception_ptr& delRun, const Operacion& operacion)
{
    const AlOperar alOperar = GetRunsDeQml().Busca(delRun).alOperar;
    if (alOperar)
        alOperar(operacion);
}
