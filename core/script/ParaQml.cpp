#include "core/script/ParaQml.h"

#include <map>
#include <mutex>

void (*ConservaParaQml)(QObject*) = nullptr;

namespace {

struct RunsDeQml
{
    std::mutex cerrojo;
    std::map<const std::exception_ptr*, std::function<void()>> alFallar;
};

RunsDeQml& GetRunsDeQml()
{
    static RunsDeQml runs;
    return runs;
}

} // namespace

LlamadasDeQml::LlamadasDeQml(const std::exception_ptr& delRun, std::function<void()> alFallar) : m_delRun(&delRun)
{
    const std::lock_guard<std::mutex> cerrojo(GetRunsDeQml().cerrojo);
    GetRunsDeQml().alFallar[m_delRun] = std::move(alFallar);
}

LlamadasDeQml::~LlamadasDeQml()
{
    const std::lock_guard<std::mutex> cerrojo(GetRunsDeQml().cerrojo);
    GetRunsDeQml().alFallar.erase(m_delRun);
}

bool LlamadasDeQml::Recoge(const std::exception_ptr& delRun)
{
    std::function<void()> alFallar;
    {
        const std::lock_guard<std::mutex> cerrojo(GetRunsDeQml().cerrojo);
        const auto run = GetRunsDeQml().alFallar.find(&delRun);
        if (run == GetRunsDeQml().alFallar.end())
            return false;
        alFallar = run->second;
    }
    alFallar();
    return true;
}
