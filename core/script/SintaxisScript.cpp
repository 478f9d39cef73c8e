/*
 * Has a script engine parse a text without running it, and turns the exception that results into a
 * state, a reason and a place. Each thread keeps one engine for repeated use.
 */
#include "core/script/SintaxisScript.h"

#include <QScriptEngine>
#include <QThreadStorage>

SintaxisScript CompruebaSintaxis(const QString& script)
{
    static QThreadStorage<QScriptEngine*> motores;
    if (!motores.hasLocalData())
        motores.setLocalData(new QScriptEngine);
    QScriptEngine& motor = *motores.localData();

    SintaxisScript sintaxis;
    // The whole text is read before its first statement ends it.
    motor.evaluate(QLatin1String("throw 0;") + script);
    const QScriptValue excepcion = motor.uncaughtException();
    // The number 0 thrown by the prefix is no Error object, so it means that the whole text was
    // parsed. The prefix adds no line break, so line numbers stay true.
    if (excepcion.isError()) {
        sintaxis.estado = SintaxisScript::error;
        sintaxis.motivo = excepcion.toString();
        sintaxis.linea = motor.uncaughtExceptionLineNumber();
        // This one reads by other rules, but knows the column.
        const QScriptSyntaxCheckResult otra = QScriptEngine::checkSyntax(script);
        if (otra.state() == QScriptSyntaxCheckResult::Intermediate) {
            sintaxis.estado = SintaxisScript::incompleto;
        } else if (otra.state() == QScriptSyntaxCheckResult::Error && otra.errorLineNumber() == sintaxis.linea) {
            // The column and message are taken over only if both parsers blame the same line.
            sintaxis.columna = qMax(1, otra.errorColumnNumber());
            if (!otra.errorMessage().isEmpty())
                sintaxis.motivo = otra.errorMessage();
        }
    }
    // The engine is used again, and must not carry this exception into the next check.
    motor.clearExceptions();
    return sintaxis;
}
