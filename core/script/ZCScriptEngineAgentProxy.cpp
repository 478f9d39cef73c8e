/*
 * Receives the events of a script engine and passes them to the agent kept in m_interno, if there
 * is one. Calla(true) holds back positions, exceptions and extension calls, while the other events
 * still go through. After OlvidaInterno nothing is passed on.
 */
#include "core/script/ZCScriptEngineAgentProxy.h"

#include <QScriptEngine>
#include <QScriptValue>

// Takes the agent that the engine has at this moment, which may be null. The base class does not
// install the new agent, so setAgent must be called afterwards.
ZCScriptEngineAgentProxy::ZCScriptEngineAgentProxy(QScriptEngine* engine)
    : QScriptEngineAgent(engine), m_interno(engine->agent())
{
}

void ZCScriptEngineAgentProxy::scriptLoad(qint64 id, const QString& texto, const QString& fichero, int linea)
{
    if (m_interno)
        m_interno->scriptLoad(id, texto, fichero, linea);
}

void ZCScriptEngineAgentProxy::scriptUnload(qint64 id)
{
    if (m_interno)
        m_interno->scriptUnload(id);
}

void ZCScriptEngineAgentProxy::contextPush()
{
    // Passed on even when silent, as are loads and function calls, so that the other agent sees
    // each push matched by its pop.
    if (m_interno)
        m_interno->contextPush();
}

void ZCScriptEngineAgentProxy::contextPop()
{
    if (m_interno)
        m_interno->contextPop();
}

void ZCScriptEngineAgentProxy::functionEntry(qint64 script)
{
    if (m_interno)
        m_interno->functionEntry(script);
}

void ZCScriptEngineAgentProxy::functionExit(qint64 script, const QScriptValue& valor)
{
    if (m_interno)
        m_interno->functionExit(script, valor);
}

void ZCScriptEngineAgentProxy::positionChange(qint64 script, int linea, int columna)
{
    if (m_interno && !m_callado)
        m_interno->positionChange(script, linea, columna);
}

void ZCScriptEngineAgentProxy::exceptionThrow(qint64 script, const QScriptValue& excepcion, bool capturada)
{
    if (m_interno && !m_callado)
        m_interno->exceptionThrow(script, excepcion, capturada);
}

void ZCScriptEngineAgentProxy::exceptionCatch(qint64 script, const QScriptValue& excepcion)
{
    if (m_interno && !m_callado)
        m_interno->exceptionCatch(script, excepcion);
}

bool ZCScriptEngineAgentProxy::supportsExtension(Extension extension) const
{
    // Does not look at m_callado, so the answer stays the same during silence, although
    // extension() then returns an invalid QVariant.
    return m_interno && m_interno->supportsExtension(extension);
}

QVariant ZCScriptEngineAgentProxy::extension(Extension extension, const QVariant& argumento)
{
    // The statement "debugger": the other agent stops there.
    return m_interno && !m_callado ? m_interno->extension(extension, argumento) : QVariant();
}
