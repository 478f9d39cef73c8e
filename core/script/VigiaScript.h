#pragma once

#include <QScriptEngineAgent>
#include <QStringList>

#include <exception>
#include <functional>

/// Watches over the scripts of an engine, which owns it: ends them from outside, and keeps where they went wrong.
///
/// A script that has to end does so at its next statement, and no handler of its own holds it up. Loops without a
/// statement, `while (x.next()) {}`, end as well, but not on the GUI thread: there the engine would let the user act.
class VigiaScript : public QScriptEngineAgent
{
public:
    /// `termina` is asked once in a while. When `aparcada` holds an exception, the script ends at once.
    VigiaScript(QScriptEngine&, std::function<bool()> termina, const std::exception_ptr& aparcada);

    /// Another script begins.
    void Empieza();
    /// The exception that the script has not caught, and where it arose; empty without one.
    QString GetError(const QString& fichero) const;

    void positionChange(qint64 script, int linea, int columna) override;
    void exceptionThrow(qint64 script, const QScriptValue& excepcion, bool capturada) override;

private:
    std::function<bool()> m_pregunta;
    const std::exception_ptr& m_aparcada;
    QStringList m_aTraza;
    unsigned int m_nSentencias = 0;
    bool m_bTermina = false;
};
