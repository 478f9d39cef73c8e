#include "core/formula/MotorJavaScript.h"

#include "core/formula/FormulaCompilada.h"
#include "core/formula/ZCCalculador.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/ZCProcesador.h"
#include "core/script/LimitaExpresiones.h"
#include "core/script/LlamadaScript.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ScriptEnMarcha.h"
#include "core/script/SintaxisScript.h"
#include "core/script/VigiaScript.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCInfoProjectForScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"
#include "core/script/ZRegister.h"
#include "core/script/ZSysInfo.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Hilos.h"

#include <QCoreApplication>
#include <QRegularExpression>
#include <QScopeGuard>
#include <QScopedValueRollback>
#include <QThreadStorage>

#include <atomic>
#include <memory>
#include <utility>

namespace {

constexpr int MaximosProgramas = 256;
/// For what somebody has written into a record: a server may be writing another one with its value, and all others
/// wait.
constexpr int msDeRegistro = 2000;
/// An engine carries 14.
constexpr int MaximosDentro = 10;
std::atomic<int> generacionScripts{0};
/// Scripts inside each other, in whatever engine of the thread
thread_local int dentroDelHilo = 0;

/// Makes the members of the built-in objects and their prototypes read-only, and gives the function that removes
/// others. Objects may still have members of their own by these names.
const char* const guardian = R"js((function (global, registro) {
    var nombres = Object.getOwnPropertyNames, define = Object.defineProperty, deQuien = Object.getPrototypeOf;
    var guardados = [];
    function guarda(objeto) {
        var suyos = nombres(objeto), conocidos = Object.create(null);
        for (var i = 0; i < suyos.length; ++i) {
            conocidos[suyos[i]] = true;
            try {
                if (typeof objeto[suyos[i]] == 'function' || suyos[i] == 'prototype')
                    define(objeto, suyos[i], {writable: false, configurable: false});
            } catch (e) {
            }
        }
        guardados.push({objeto: objeto, conocidos: conocidos, cuantos: suyos.length, prototipo: deQuien(objeto)});
    }
    var todos = nombres(global);
    for (var i = 0; i < todos.length; ++i) {
        var valor = global[todos[i]];
        if (typeof valor != 'function' && (typeof valor != 'object' || !valor))
            continue;
        guarda(valor);
        if (typeof valor == 'function' && valor.prototype && typeof valor.prototype == 'object')
            guarda(valor.prototype);
    }
    guarda(global);
    guarda(deQuien(registro));
    return function () {
        var limpio = true;
        for (var i = 0; i < guardados.length; ++i) {
            var g = guardados[i], hay = nombres(g.objeto);
            if (deQuien(g.objeto) !== g.prototipo)
                g.objeto.__proto__ = g.prototipo;
            for (var j = 0; hay.length != g.cuantos && j < hay.length; ++j)
                if (!g.conocidos[hay[j]] && !delete g.objeto[hay[j]])
                    limpio = false;
        }
        Array.prototype.length = 0;
        return limpio;
    };
}))js";

/// Whether a script could change an object that it has not made itself: it writes members, or has a way to do so that
/// the text does not show.
bool DejaRastro(const QString& texto)
{
    static const QRegularExpression escribe(
        QStringLiteral(
            R"re((\.\s*[\w$]+|[\])])\s*([-+*/%&|^]|<<|>>>?)?=(?!=))re"                     // x.y = 1, x.y += 1
            R"re(|(\.\s*[\w$]+|[\])])\s*(\+\+|--))re"                                      // x.y++
            R"re(|(\+\+|--)\s*(?![\w$]+\s*([;,)]|$))[\w$({])re"                            // ++x.y, not ++x
            R"re(|\[|\\|\x{feff}|\bin\b|\beval\b|\bFunction\b|prototype|constructor|__)re" // x[y], "proto" + "type"
            R"re(|\b(with|delete|Object)\b)re"
            R"re(|\.\s*(call|apply|connect|define\w*|push|unshift|splice)\b)re"),
        QRegularExpression::UseUnicodePropertiesOption);
    return texto.contains(escribe);
}

/// Whether the above sees all that the text says: a comment may stand in the middle of a name.
bool TieneComentarios(const QString& texto)
{
    return texto.contains(QLatin1String("//")) || texto.contains(QLatin1String("/*")) ||
           texto.contains(QLatin1String("<!--"));
}

/// Whether it could go on without end.
bool PuedeNoAcabar(const QString& texto)
{
    static const QRegularExpression vuelve(QStringLiteral(R"(\b(for|while|do|function|get)\b)"));
    return texto.contains(vuelve);
}

QScriptValue Ajeno(QScriptEngine& motor, const QObject* objeto)
{
    return ObjetoAjenoScript(&motor, objeto, QScriptEngine::ExcludeDeleteLater);
}

} // namespace

/// A global object for one script, over the one that all see. Scripts may run inside each other.
class MotorJavaScript::Ambito
{
public:
    explicit Ambito(MotorJavaScript& motor)
        : m_motor(motor.m_motor), m_anterior(m_motor.globalObject()), m_dentro(motor.m_dentro)
    {
        if (m_dentro == 0)
            motor.m_vigia->Empieza();
        QScriptValue global = m_motor.newObject();
        global.setPrototype(motor.m_publicado);
        m_motor.setGlobalObject(global);
        ++dentroDelHilo;
        if (m_dentro++ > 0)
            m_motor.pushContext();
    }
    Ambito(const Ambito&) = delete;
    Ambito& operator=(const Ambito&) = delete;
    ~Ambito()
    {
        m_motor.clearExceptions();
        --dentroDelHilo;
        if (--m_dentro > 0)
            m_motor.popContext();
        m_motor.setGlobalObject(m_anterior);
    }

private:
    QScriptEngine& m_motor;
    QScriptValue m_anterior;
    int& m_dentro;
};

MotorJavaScript& MotorJavaScript::Este()
{
    static QThreadStorage<MotorJavaScript*> motores;
    if (!motores.hasLocalData() || (motores.localData()->m_gastado && motores.localData()->m_dentro == 0))
        motores.setLocalData(new MotorJavaScript);
    return *motores.localData();
}

void MotorJavaScript::OlvidaScripts() { ++generacionScripts; }

MotorJavaScript::MotorJavaScript() : m_publicado(m_motor.globalObject()), m_programas(MaximosProgramas)
{
    LimitaExpresiones(m_motor);
    ZRegister::registra(&m_motor);
    registerZProjectInfoClass(&m_motor);
    registerZObjectInfoClass(&m_motor);
    registerZTableInfoClass(&m_motor);
    registerZSysInfoClass(&m_motor);
    // A solution gets new versions while its server works.
    RegistraObjetoPasajeroScript<ZCInfoProjectForScript>(&m_motor);
    RegistraObjetoPasajeroScript<ZCInfoObjectForScript>(&m_motor);
    RegistraObjetoPasajeroScript<ZCInfoTableObjectForScript>(&m_motor);
    PublicaDias(m_motor);
    m_limpia = m_motor.evaluate(QLatin1String(guardian))
                   .call(QScriptValue(), QScriptValueList{m_publicado, Ajeno(m_motor, &m_registro)});
    PublicaRegistro();
    m_vigia = new VigiaScript(
        m_motor, [this] { return m_plazo.hasExpired() || ZCProcesador::HayQueFinalizarHilo(); },
        m_registro.m_excepcionScript);
}

/// A new value each time: scripts may have given members to the old one.
void MotorJavaScript::PublicaRegistro()
{
    m_publicado.setProperty(QStringLiteral("theRegister"), m_motor.newQObject(&m_registro, QScriptEngine::QtOwnership,
                                                                              QScriptEngine::ExcludeDeleteLater));
}

void MotorJavaScript::BorraRastro()
{
    if (m_dentro > 0 || !std::exchange(m_rastro, false))
        return;
    m_gastado = !m_limpia.call().toBool();
    m_motor.clearExceptions();
    m_aplicacion = nullptr; // published anew
    PublicaRegistro();
}

bool MotorJavaScript::Cabe() { return dentroDelHilo < MaximosDentro; }

void MotorJavaScript::PublicaAplicacion(QObject* aplicacion)
{
    if (m_aplicacion == aplicacion)
        return;
    m_aplicacion = aplicacion;
    QScriptValue suya; // invalid, it takes the property away
    if (aplicacion) {
        // A new value each time, as for the record, and below what is cleaned.
        suya = m_motor.newQObject(aplicacion, QScriptEngine::QtOwnership,
                                  QScriptEngine::ExcludeDeleteLater | QScriptEngine::ExcludeSuperClassProperties);
        suya.setPrototype(m_publicado.property(QStringLiteral("theRegister")).prototype());
    }
    m_publicado.setProperty(QStringLiteral("theApp"), suya);
    m_publicado.setProperty(QStringLiteral("ZApp"),
                            aplicacion ? m_motor.newQMetaObject(aplicacion->metaObject()) : QScriptValue());
}

MotorJavaScript::Programa MotorJavaScript::GetPrograma(const QString& cuerpo, const ZCMapCaja* caja)
{
    const int generacion = generacionScripts;
    if (std::exchange(m_generacion, generacion) != generacion)
        m_programas.clear();
    const bool incluye =
        cuerpo.contains(QLatin1String("#include")) || cuerpo.contains(QLatin1String("(CurrentProject)"));
    // No identifier of a box holds a line end.
    const QString donde = incluye && caja ? caja->GetIdentificador() + QLatin1Char('\n') : QString();
    // The engine compiles it for where it runs first. One that has run inside another script and fails outside of it
    // would end the whole program.
    const QString clave = QLatin1Char(m_dentro > 0 ? '>' : '=') + donde + cuerpo;
    if (const Programa* programa = m_programas.object(clave))
        return *programa;
    const QString texto =
        incluye ? QString::fromUtf8(GetEstibador()->ResolverIncludesFileScript(cuerpo.toUtf8(), caja)) : cuerpo;
    const Programa programa{QScriptProgram(texto), DejaRastro(texto)};
    m_programas.insert(clave, new Programa(programa));
    return programa;
}

/// The next script to begin.
static thread_local bool deRegistro = false;

ZCDato MotorJavaScript::CalculaDeRegistro(ZCCalculador& calculador, const QString& texto)
{
    const ZCFormula formula(texto);
    const QScopedValueRollback<bool> suya(deRegistro, formula.GetCompilada().tipo == ZCFormula::javaScript);
    return calculador.Calcular(formula);
}

ZCDato MotorJavaScript::Calcula(ZCCalculador& calculador, const QString& cuerpo, QString& error)
{
    const bool esDeRegistro = std::exchange(deRegistro, false);
    const ZCMapCaja* const caja = calculador.m_pMOMain ? calculador.m_pMOMain->GetCaja() : nullptr;
    const Programa programa = GetPrograma(cuerpo, caja);
    const QString texto = programa.programa.sourceCode();
    if (!esDeRegistro || !(programa.dejaRastro || TieneComentarios(texto) || PuedeNoAcabar(texto)))
        return Ejecuta(calculador, programa, esDeRegistro, error);
    // The maker's scripts, around this one and inside it, may do more: none is to meet what it has changed, nor to end
    // with it. Many records hold the same text.
    static QThreadStorage<QCache<QString, MotorJavaScript>> apartados;
    std::unique_ptr<MotorJavaScript> suyo(apartados.localData().take(texto));
    if (!suyo)
        suyo.reset(new MotorJavaScript);
    if (!isGuiThread()) // where the user can give it up
        suyo->m_plazo.setRemainingTime(msDeRegistro);
    const ZCDato resultado = suyo->Ejecuta(calculador, {QScriptProgram(texto), true}, true, error);
    if (error.isEmpty() && suyo->m_plazo.hasExpired())
        error = ZCProcesador::tr("Error en script: %1\n%2")
                    .arg(ZCProcesador::tr("Se ha cancelado antes de terminar."), texto.left(100));
    constexpr int porciento = 25; // four of them
    if (!suyo->m_gastado)
        apartados.localData().insert(texto, suyo.release(), porciento);
    return error.isEmpty() ? resultado : ZCDato();
}

ZCDato MotorJavaScript::Ejecuta(ZCCalculador& calculador, const Programa& programa, bool esDeRegistro, QString& error)
{
    PublicaAplicacion(calculador.GetAppForJavaScript());

    struct Apunta
    {
        Apunta(ZCZintraObjectForScript& r, ZCCalculador* c) : registro(r), anterior(r.GetCalculador())
        {
            registro.SetCalculador(c);
        }
        Apunta(const Apunta&) = delete;
        Apunta& operator=(const Apunta&) = delete;
        ~Apunta() { registro.SetCalculador(anterior); }
        ZCZintraObjectForScript& registro;
        ZCCalculador* anterior;
    };
    const Apunta apunta(m_registro, &calculador);
    m_rastro |= programa.dejaRastro;
    const auto alFinal = qScopeGuard([this] { BorraRastro(); });
    const Ambito ambito(*this);
    const ScriptEnMarcha script(m_motor, m_registro.m_excepcionScript,
                                calculador.m_pMOMain ? calculador.m_pMOMain->GetCaja() : nullptr, &calculador,
                                esDeRegistro);
    const ZCDato resultado = ResultadoDeScript(m_motor.evaluate(programa.programa));
    if (std::exception_ptr excepcion = std::exchange(m_registro.m_excepcionScript, nullptr))
        std::rethrow_exception(excepcion);
    error = m_vigia->GetError(QString());
    return error.isEmpty() ? resultado : ZCDato();
}

QString MotorJavaScript::ErrorDeSintaxis(const QString& cuerpo)
{
    // Lines that bring in other files are no JavaScript.
    static const QRegularExpression includes(QStringLiteral("^[ \\t]*#include.*$"),
                                             QRegularExpression::MultilineOption);
    const SintaxisScript sintaxis = CompruebaSintaxis(QString(cuerpo).remove(includes));
    return sintaxis.estado == SintaxisScript::correcto
               ? QString()
               : QCoreApplication::translate("ZCProcesador", "Error en script: %1\n%2")
                     .arg(sintaxis.motivo, QStringLiteral("<global>() at %1").arg(sintaxis.linea));
}
