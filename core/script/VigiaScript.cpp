#include "core/script/VigiaScript.h"

#include "core/values/Hilos.h"

#include <QAbstractEventDispatcher>
#include <QCoreApplication>
#include <QEventLoop>
#include <QScriptContextInfo>
#include <QScriptEngine>

namespace {

constexpr unsigned int SentenciasEntrePreguntas = 64;
constexpr int MilisegundosEntrePreguntas = 50;
/// Of a script that calls itself without end the innermost calls say enough.
constexpr int MaximasLineasTraza = 50;

} // namespace

VigiaScript::VigiaScript(QScriptEngine& motor, std::function<bool()> termina, const std::exception_ptr& aparcada)
    : QScriptEngineAgent(&motor), m_pregunta(std::move(termina)), m_aparcada(aparcada)
{
    motor.setAgent(this);
    if (isGuiThread() || !QCoreApplication::instance())
        return;
    // Inside long loops the engine processes the events of its thread. There are hardly any, but it can be heard.
    if (!QAbstractEventDispatcher::instance())
        QEventLoop();
    QObject::connect(QAbstractEventDispatcher::instance(), &QAbstractEventDispatcher::awake, &motor, [this] {
        if (engine()->isEvaluating() && m_pregunta())
            engine()->abortEvaluation();
    });
    motor.setProcessEventsInterval(MilisegundosEntrePreguntas);
}

void VigiaScript::Empieza()
{
    m_bTermina = false;
    m_aTraza.clear();
}

void VigiaScript::positionChange(qint64, int, int)
{
    if (++m_nSentencias % SentenciasEntrePreguntas == 0 && !m_bTermina)
        m_bTermina = m_pregunta();
    if (m_bTermina || m_aparcada)
        engine()->abortEvaluation();
}

void VigiaScript::exceptionThrow(qint64, const QScriptValue&, bool capturada)
{
    // Watched engines do not keep it themselves.
    const QScriptContext* contexto = engine()->currentContext();
    if (capturada || QScriptContextInfo(contexto).scriptId() < 0)
        return;
    m_aTraza.clear();
    for (; contexto && m_aTraza.size() < MaximasLineasTraza; contexto = contexto->parentContext())
        m_aTraza += contexto->toString();
}

QString VigiaScript::GetError(const QString& fichero) const
{
    if (!engine()->hasUncaughtException())
        return QString();
    QStringList traza = m_aTraza;
    if (traza.isEmpty()) {
        // The text could not be read: nothing of it has run.
        const QString linea = QString::number(engine()->uncaughtExceptionLineNumber());
        traza += QLatin1String("<global>() at ") + (fichero.isEmpty() ? linea : fichero + QLatin1Char(':') + linea);
    }
    return QCoreApplication::translate("ZCProcesador", "Error en script: %1\n%2")
        .arg(engine()->uncaughtException().toString(), traza.join(QLatin1Char('\n')));
}
