#pragma once

#include <QScriptEngineAgent>

/// Stands between an engine and the agent that it had before. An engine has only one, and this one hands on what it
/// hears, unless it has been told to be silent. The engine owns it.
class ZCScriptEngineAgentProxy : public QScriptEngineAgent
{
public:
    explicit ZCScriptEngineAgentProxy(QScriptEngine* engine);

    QScriptEngineAgent* GetInterno() const { return m_interno; }
    /// To be called before the agent inside goes.
    void OlvidaInterno() { m_interno = nullptr; }
    /// Statements and exceptions are kept from the other agent, which would stop at them.
    void Calla(bool callado) { m_callado = callado; }
    bool EstaCallado() const { return m_callado; }

    // Of a debugger
    /// The user has ended the script there.
    virtual bool SeHaTerminado() const { return false; }
    /// The script has been at work since it was last called, also in a loop without a statement.
    virtual void AnotaTrabajo() {}

    void scriptLoad(qint64 id, const QString& texto, const QString& fichero, int linea) override;
    void scriptUnload(qint64 id) override;
    void contextPush() override;
    void contextPop() override;
    void functionEntry(qint64 script) override;
    void functionExit(qint64 script, const QScriptValue& valor) override;
    void positionChange(qint64 script, int linea, int columna) override;
    void exceptionThrow(qint64 script, const QScriptValue& excepcion, bool capturada) override;
    void exceptionCatch(qint64 script, const QScriptValue& excepcion) override;
    bool supportsExtension(Extension extension) const override;
    QVariant extension(Extension extension, const QVariant& argumento) override;

private:
    QScriptEngineAgent* m_interno;
    bool m_callado = false;
};
