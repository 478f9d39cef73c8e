#pragma once

#include "core/script/ZCScriptEngineAgentProxy.h"

#include <QElapsedTimer>
#include <QStringList>

#include <exception>
#include <functional>
#include <memory>

/// Watches over the scripts of an engine, which owns it: ends them from outside, and keeps where they went wrong.
///
/// A script that has to end does so at its next statement, and no handler of its own holds it up. Loops without a
/// statement, `while (x.next()) {}`, end as well. On the GUI thread the user can give up a script that works for longer
/// than a second, and do nothing else meanwhile. Its own dialogs are not held up, and their time does not count. When a
/// debugger has been attached to the engine before, he does so there.
class VigiaScript : public ZCScriptEngineAgentProxy
{
public:
    /// `termina` is asked once in a while. When `aparcada` holds an exception, the script ends at once.
    VigiaScript(QScriptEngine&, std::function<bool()> termina, const std::exception_ptr& aparcada);
    ~VigiaScript() override;

    /// Whether a script of the GUI thread stands still in the midst of its work: its engine lets events through, and
    /// Qt counts no loop.
    static bool HayEnMedio();

    /// Another script begins.
    void Empieza();
    /// The exception that the script has not caught, and where it arose; empty without one.
    QString GetError(const QString& fichero) const;
    /// The user has given it up.
    bool EstaAbandonado() const { return m_abandonado; }

    void positionChange(qint64 script, int linea, int columna) override;
    void exceptionThrow(qint64 script, const QScriptValue& excepcion, bool capturada) override;

private:
    class Filtro;

    bool EstaEnFuncionDelPrograma() const;
    bool EstaEnMedio() const;
    bool HayQueTerminar(qint64 maximo);
    /// In the debugger: the same as when he gives it up elsewhere.
    bool SeHaTerminado();

    std::function<bool()> m_pregunta;
    const std::exception_ptr& m_aparcada;
    QStringList m_traza;
    unsigned int m_sentencias = 0;
    unsigned int m_abandonados = 0; ///< as known at the last question
    bool m_termina = false;

    // On the GUI thread
    std::unique_ptr<Filtro> m_filtro;
    ZCScriptEngineAgentProxy* const m_depurador; ///< null without one
    QElapsedTimer m_reloj;                       ///< since it was last looked at
    qint64 m_trabajo = 0;                        ///< milliseconds
    bool m_preguntando = false;
    bool m_abandonado = false;
};
