#include "core/formula/MotorJavaScript.h"

#include "core/formula/ZCCalculador.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/ZCProcesador.h"
#include "core/script/LlamadaScript.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/VigiaScript.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCInfoProjectForScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"
#include "core/script/ZRegister.h"
#include "core/script/ZSysInfo.h"
#include "core/store/ZCMapEstibador.h"

#include <QRegularExpression>
#include <QThreadStorage>

#include <atomic>
#include <utility>

namespace {

constexpr int MaximosProgramas = 256;
/// An engine carries 14.
constexpr int MaximosDentro = 10;
std::atomic<int> generacionScripts{0};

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
        : m_motor(motor.m_motor), m_anterior(m_motor.globalObject()), m_dentro(motor.m_nDentro)
    {
        if (m_dentro == 0)
            motor.m_pVigia->Empieza();
        QScriptValue global = m_motor.newObject();
        global.setPrototype(motor.m_publicado);
        m_motor.setGlobalObject(global);
        if (m_dentro++ > 0)
            m_motor.pushContext();
    }
    Ambito(const Ambito&) = delete;
    Ambito& operator=(const Ambito&) = delete;
    ~Ambito()
    {
        m_motor.clearExceptions();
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
    if (!motores.hasLocalData())
        motores.setLocalData(new MotorJavaScript);
    return *motores.localData();
}

void MotorJavaScript::OlvidaScripts() { ++generacionScripts; }

MotorJavaScript::MotorJavaScript() : m_publicado(m_motor.globalObject()), m_programas(MaximosProgramas)
{
    ZRegister::registra(&m_motor);
    registerZProjectInfoClass(&m_motor);
    registerZObjectInfoClass(&m_motor);
    registerZTableInfoClass(&m_motor);
    registerZSysInfoClass(&m_motor);
    m_publicado.setProperty(QStringLiteral("theRegister"), Ajeno(m_motor, &m_registro));
    m_pVigia = new VigiaScript(m_motor, ZCProcesador::HayQueFinalizarHilo, m_registro.m_excepcionScript);
}

bool MotorJavaScript::Cabe() const { return m_nDentro < MaximosDentro; }

void MotorJavaScript::PublicaAplicacion(QObject* aplicacion)
{
    if (m_pAplicacion == aplicacion)
        return;
    m_pAplicacion = aplicacion;
    const QScriptValue ninguna; // takes the property away
    m_publicado.setProperty(QStringLiteral("theApp"), aplicacion ? Ajeno(m_motor, aplicacion) : ninguna);
    m_publicado.setProperty(QStringLiteral("ZApp"),
                            aplicacion ? m_motor.newQMetaObject(aplicacion->metaObject()) : ninguna);
}

QScriptProgram MotorJavaScript::GetPrograma(const QString& cuerpo, const ZCMapCaja* caja)
{
    const int generacion = generacionScripts;
    if (std::exchange(m_nGeneracion, generacion) != generacion)
        m_programas.clear();
    const bool incluye =
        cuerpo.contains(QLatin1String("#include")) || cuerpo.contains(QLatin1String("(CurrentProject)"));
    // No identifier of a box holds a line end.
    const QString clave = incluye && caja ? caja->GetIdentificador() + QLatin1Char('\n') + cuerpo : cuerpo;
    if (const QScriptProgram* programa = m_programas.object(clave))
        return *programa;
    const QScriptProgram programa(
        incluye ? QString::fromUtf8(GetEstibador()->ResolverIncludesFileScript(cuerpo.toUtf8(), caja)) : cuerpo);
    m_programas.insert(clave, new QScriptProgram(programa));
    return programa;
}

ZCDato MotorJavaScript::Calcula(ZCCalculador& calculador, const QString& cuerpo, QString& error)
{
    const QScriptProgram programa =
        GetPrograma(cuerpo, calculador.m_pMOMain ? calculador.m_pMOMain->GetCaja() : nullptr);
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
    const Ambito ambito(*this);
    const ZCDato resultado = ResultadoDeScript(m_motor.evaluate(programa));
    if (std::exception_ptr excepcion = std::exchange(m_registro.m_excepcionScript, nullptr))
        std::rethrow_exception(excepcion);
    error = m_pVigia->GetError(QString());
    return error.isEmpty() ? resultado : ZCDato();
}

QString MotorJavaScript::ErrorDeSintaxis(const QString& cuerpo)
{
    // Lines that bring in other files are no JavaScript.
    static const QRegularExpression includes(QStringLiteral("^[ \\t]*#include.*$"),
                                             QRegularExpression::MultilineOption);
    const Ambito ambito(*this);
    // The whole text is read before its first statement ends it.
    m_motor.evaluate(QLatin1String("throw 0;") + QString(cuerpo).remove(includes));
    return m_motor.uncaughtException().isError() ? m_pVigia->GetError(QString()) : QString();
}
