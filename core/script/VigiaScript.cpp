#include "core/script/VigiaScript.h"

#include "core/values/Espera.h"
#include "core/values/Hilos.h"

#include <QAbstractEventDispatcher>
#include <QApplication>
#include <QEventLoop>
#include <QPointer>
#include <QProgressBar>
#include <QScopedValueRollback>
#include <QScriptContextInfo>
#include <QScriptEngine>
#include <QVector>

#include <algorithm>

namespace {

constexpr unsigned int SentenciasEntrePreguntas = 64;
constexpr int MilisegundosEntrePreguntas = 50;
constexpr int MilisegundosQueCuentan = 10;
/// On the GUI thread
constexpr int MilisegundosDePaciencia = 1000;
/// Of a script that calls itself without end the innermost calls say enough.
constexpr int MaximasLineasTraza = 50;

/// How many scripts the user has given up. Those that wait for them end, too, if they have to.
thread_local unsigned int abandonados = 0;

QVector<const VigiaScript*> conVentana; ///< those of the GUI thread

} // namespace

/// What the user does while a script works reaches only the dialog in which he can give it up.
class VigiaScript::Filtro : public QObject
{
public:
    explicit Filtro(const VigiaScript& vigia) : m_vigia(vigia) { qApp->installEventFilter(this); }
    void Empieza() { m_antes = QApplication::activeModalWidget(); }

    bool eventFilter(QObject* objeto, QEvent* suceso) override
    {
        switch (suceso->type()) {
        case QEvent::Hide:
            // The window of a wait that was just over may come again for this script.
            if (objeto == m_antes)
                m_antes.clear();
            return false;
        case QEvent::KeyPress:
        case QEvent::KeyRelease:
        case QEvent::Shortcut:
        case QEvent::ShortcutOverride:
        case QEvent::MouseButtonPress:
        case QEvent::MouseButtonRelease:
        case QEvent::MouseButtonDblClick:
        case QEvent::Wheel:
        case QEvent::TouchBegin:
        case QEvent::Close:
        case QEvent::Drop: break;
        default: return false;
        }
        const QWidget* dialogo = QApplication::activeModalWidget();
        const bool sirve = dialogo && (dialogo != m_antes || dialogo->findChild<QProgressBar*>());
        return !sirve && m_vigia.EstaEnMedio();
    }

private:
    const VigiaScript& m_vigia;
    QPointer<QWidget> m_antes;
};

VigiaScript::VigiaScript(QScriptEngine& motor, std::function<bool()> termina, const std::exception_ptr& aparcada)
    : ZCScriptEngineAgentProxy(&motor), m_pregunta(std::move(termina)), m_aparcada(aparcada),
      m_depurador(dynamic_cast<ZCScriptEngineAgentProxy*>(GetInterno()))
{
    motor.setAgent(this);
    if (!QCoreApplication::instance())
        return;
    const bool conVentanas = isGuiThread() && qobject_cast<QApplication*>(QCoreApplication::instance());
    if (conVentanas) {
        m_filtro = std::make_unique<Filtro>(*this);
        conVentana.append(this);
    } else if (isGuiThread()) {
        return;
    }
    // Inside long loops the engine processes the events of its thread. Elsewhere there are hardly any, but it can be
    // heard.
    if (!QAbstractEventDispatcher::instance())
        QEventLoop();
    QObject::connect(QAbstractEventDispatcher::instance(), &QAbstractEventDispatcher::awake, &motor, [this] {
        if (!engine()->isEvaluating())
            return;
        if (m_filtro && EstaEnFuncionDelPrograma()) {
            m_reloj.restart();
            m_termina = m_pregunta();
        } else {
            m_termina = m_termina || HayQueTerminar(MilisegundosDePaciencia);
        }
        if (m_termina)
            engine()->abortEvaluation();
    });
    motor.setProcessEventsInterval(MilisegundosEntrePreguntas);
    Empieza();
}

VigiaScript::~VigiaScript()
{
    if (m_filtro)
        conVentana.removeOne(this);
}

bool VigiaScript::HayEnMedio()
{
    return std::any_of(conVentana.cbegin(), conVentana.cend(),
                       [](const VigiaScript* uno) { return uno->EstaEnMedio(); });
}

void VigiaScript::Empieza()
{
    m_termina = false;
    m_traza.clear();
    if (m_filtro) {
        m_filtro->Empieza();
        m_reloj.start();
        m_trabajo = 0;
        m_abandonado = false;
    }
}

/// Such as a dialog, or another run.
bool VigiaScript::EstaEnFuncionDelPrograma() const
{
    // Between statements the engine knows no script either, but then nothing has called it.
    const QScriptContext* contexto = engine()->currentContext();
    return contexto->parentContext() &&
           QScriptContextInfo(contexto).functionType() != QScriptContextInfo::ScriptFunction;
}

bool VigiaScript::EstaEnMedio() const { return engine()->isEvaluating() && !EstaEnFuncionDelPrograma(); }

bool VigiaScript::SeHaTerminado()
{
    if (!m_abandonado && m_depurador && m_depurador->SeHaTerminado()) {
        m_abandonado = true;
        ++abandonados;
    }
    return m_abandonado;
}

/// `maximo`: what counts of the time since it was last asked.
bool VigiaScript::HayQueTerminar(qint64 maximo)
{
    if (m_pregunta())
        return true;
    if (m_depurador) {
        m_depurador->AnotaTrabajo();
        return SeHaTerminado();
    }
    if (!m_filtro || m_preguntando)
        return false;
    // Less than a millisecond counts as nothing, and in a short loop no more than that would ever pass.
    if (m_reloj.elapsed() < MilisegundosQueCuentan)
        return false;
    m_trabajo += qMin(m_reloj.restart(), maximo);
    if (m_trabajo < MilisegundosDePaciencia)
        return false;
    const QScopedValueRollback<bool> pregunta(m_preguntando, true);
    m_abandonado = !SigueEsperando(QCoreApplication::translate("VigiaScript", "que acabe un guion"), int(m_trabajo));
    abandonados += m_abandonado;
    m_reloj.restart();
    return m_abandonado;
}

void VigiaScript::positionChange(qint64 script, int linea, int columna)
{
    if (EstaCallado())
        return; // an expression of the debugger
    ZCScriptEngineAgentProxy::positionChange(script, linea, columna);
    if ((++m_sentencias % SentenciasEntrePreguntas == 0 || m_abandonados != abandonados) && !m_termina) {
        m_abandonados = abandonados;
        m_termina = HayQueTerminar(MilisegundosEntrePreguntas);
    }
    if (m_termina || m_aparcada || SeHaTerminado())
        engine()->abortEvaluation();
}

void VigiaScript::exceptionThrow(qint64 script, const QScriptValue& excepcion, bool capturada)
{
    if (EstaCallado())
        return;
    ZCScriptEngineAgentProxy::exceptionThrow(script, excepcion, capturada);
    // Watched engines do not keep it themselves.
    const QScriptContext* contexto = engine()->currentContext();
    if (capturada || QScriptContextInfo(contexto).scriptId() < 0)
        return;
    m_traza.clear();
    for (; contexto && m_traza.size() < MaximasLineasTraza; contexto = contexto->parentContext())
        m_traza += contexto->toString();
}

QString VigiaScript::GetError(const QString& fichero) const
{
    if (!engine()->hasUncaughtException())
        return QString();
    QStringList traza = m_traza;
    if (traza.isEmpty()) {
        // The text could not be read: nothing of it has run.
        const QString linea = QString::number(engine()->uncaughtExceptionLineNumber());
        traza += QLatin1String("<global>() at ") + (fichero.isEmpty() ? linea : fichero + QLatin1Char(':') + linea);
    }
    return QCoreApplication::translate("ZCProcesador", "Error en script: %1\n%2")
        .arg(engine()->uncaughtException().toString(), traza.join(QLatin1Char('\n')));
}
