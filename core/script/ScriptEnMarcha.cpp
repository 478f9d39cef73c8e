/*
 * Keeps the running scripts of each thread as a stack linked through `m_fuera`. The constructor
 * puts itself on top and the destructor restores the one outside, so instances have to end in
 * reverse order on the thread that made them.
 */
#include "core/script/ScriptEnMarcha.h"

#include <utility>

static thread_local ScriptEnMarcha* scriptDelHilo = nullptr;

ScriptEnMarcha::ScriptEnMarcha(QScriptEngine& m, std::exception_ptr& a, const ZCMapCaja* caja, ZCCalculador* c, bool r)
    : motor(m), aparcada(a), calculador(c), deRegistro(r), m_desde(caja), m_fuera(std::exchange(scriptDelHilo, this))
{
}

ScriptEnMarcha::~ScriptEnMarcha() { scriptDelHilo = m_fuera; }
ScriptEnMarcha* ScriptEnMarcha::Este() { return scriptDelHilo; }

QObject* ScriptEnMarcha::Presta(std::unique_ptr<QObject> objeto)
{
    m_prestados.push_back(std::move(objeto));
    return m_prestados.back().get();
}
