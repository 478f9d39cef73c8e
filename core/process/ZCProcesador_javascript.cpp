/*
 * Runs one script of a process in a QScriptEngine built for that run alone and discarded after it.
 * EjecutarJavaScript finds the script, publishes functions, classes and the input and output
 * objects as globals, evaluates the text under a watcher, then turns the outcome into an
 * exception, an error text or a return value. Globals must be in place before EjecutaScript is
 * called, and the wrappers behind them must outlive the engine. Error text, pending exception,
 * return value and the stop-next flag live in the main processor, so nested runs that have the
 * same main processor share them.
 */
#include "core/process/ZCProcesador.h"

#include "core/kinds/Comun.h"
#include "core/kinds/EventoSlot.h"
#include "core/model/ZCBankFile.h"
#include "core/process/CursorNormal.h"
#include "core/process/DepuraScript.h"
#include "core/process/MensajesAlFinal.h"
#include "core/process/ProgramaProceso.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/script/AppGlobalForJavaScript.h"
#include "core/script/FuncionesScript.h"
#include "core/script/LimitaExpresiones.h"
#include "core/script/LlamadaScript.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ScriptDeObjeto.h"
#include "core/script/ScriptEnMarcha.h"
#include "core/script/VigiaScript.h"
#include "core/script/ZByteArrayClass.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCInfoProjectForScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZCZintraRootObjectForScript.h"
#include "core/script/ZFontClass.h"
#include "core/script/ZRegister.h"
#include "core/script/ZSysInfo.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"

#include <QScriptEngine>

#include <utility>

namespace {

// Class registrations belong to one engine, so every run has to repeat them on its own engine
// before its script is evaluated.
void PublicaClases(QScriptEngine& motor)
{
    LimitaExpresiones(motor);
    PublicaMomentos(motor);
    registerZByteArrayClass(&motor);
    registerZFontClass(&motor);
    ZRegister::registra(&motor);
    ZCZintraRegisterListObjectForScript::registra(&motor);
    registerZProjectInfoClass(&motor);
    registerZObjectInfoClass(&motor);
    registerZTableInfoClass(&motor);
    registerZSysInfoClass(&motor);
}

/// What a run works on or hands over, as its script sees it.
struct ObjetoScript
{
    // The engine is handed the raw pointers of these two, so this struct must be declared before
    // the engine. At most one is filled per Publica call.
    std::unique_ptr<ZRegister> ficha;
    std::unique_ptr<ZCZintraRegisterListObjectForScript> lista;

    // Publishes a wrapper only if the processor's real class and the origin agree: a
    // ZCProcesadorFicha with odFicha and suffix "In" becomes theRegisterIn, a ZCProcesadorLista
    // with odLista becomes theRegisterListIn. With a null processor or a mismatch both casts or
    // tests fail, no global is created and both pointers stay null.
    void Publica(QScriptEngine& motor, ZCProcesador* procesador, int origen, const QString& sufijo)
    {
        if (auto* deFicha = qobject_cast<ZCProcesadorFicha*>(procesador); deFicha && origen == odFicha) {
            ficha = std::make_unique<ZRegister>(deFicha);
            motor.globalObject().setProperty(QLatin1String("theRegister") + sufijo,
                                             qScriptValueFromValue(&motor, ficha.get()));
        } else if (auto* deLista = qobject_cast<ZCProcesadorLista*>(procesador); deLista && origen == odLista) {
            lista = std::make_unique<ZCZintraRegisterListObjectForScript>(deLista);
            motor.globalObject().setProperty(QLatin1String("theRegisterList") + sufijo,
                                             qScriptValueFromValue(&motor, lista.get()));
        }
    }
};

} // namespace

QObject* ZCProcesador::GetAppForJavaScript() { return GetAppGlobalForJavaScript(); }

QScriptValue ZCProcesador::EjecutaScript(QScriptEngine& motor, const QString& texto, const QString& fichero) const
{
    // The 1 makes line numbers in script errors start at the first line of the text, and fichero
    // is the name they are reported under.
    return motor.evaluate(texto, fichero, 1);
}

// Returns false only if this script itself ended with an error text. A missing script path or a
// level that does not fit returns true without running anything. A missing file throws Fallo, and
// an exception stored during the run is rethrown here.
bool ZCProcesador::EjecutarJavaScript(const ZCMapObjeto* objeto, QObject* emisor, QWidget* widget)
{
    const ProgramaProceso::Nivel nivel(false);
    const QString senda = GetSendaScript(objeto);
    if (senda.isEmpty() || !nivel.Cabe())
        return true;
    // Only for a moProceso object is the path looked up as a script file here; a folder at that
    // path counts as missing.
    if (objeto->GetTipo() == moProceso) {
        const ZCBankItem* fichero = GetEstibador()->GetFileScript(senda);
        if (!fichero || fichero->EsCarpeta())
            throw Fallo(
                tr("No existe el fichero del script: %1").arg(GetEstibador()->ObtenerPathLegibleFileScript(senda)));
    }
    ZCProcesador& principal = *GetProcesadorPrincipal();

    // The output shares the variables of the run while the script has it.
    struct SalidaHija
    {
        // The old parent is read in the initialiser list, before the body replaces it, so that the
        // destructor can put it back on every way out, exceptions included.
        SalidaHija(ZCProcesador* procesador, ZCProcesador* padre)
            : salida(procesador), anterior(procesador ? procesador->m_pProcesadorPadre : nullptr)
        {
            if (salida)
                salida->SetProcesadorPadre(padre);
        }
        SalidaHija(const SalidaHija&) = delete;
        SalidaHija& operator=(const SalidaHija&) = delete;
        ~SalidaHija()
        {
            if (salida)
                salida->SetProcesadorPadre(anterior);
        }
        // A QPointer turns null if the output is destroyed during the run, and the destructor then
        // skips the restore instead of touching a dead object.
        QPointer<ZCProcesador> salida;
        ZCProcesador* const anterior; ///< of the script in whose middle this one runs
    };

    const CursorDeUsuario cursor(*this);
    const SalidaHija salida(principal.m_pProcesadorSalida, this);
    // The engine goes first, and with it what the script has made.
    const std::unique_ptr<ZCZintraRootObjectForScript> raiz(CrearRootForJavaScript());
    ObjetoScript entrante, saliente;
    QScriptEngine motor;
    QScriptValue global = motor.globalObject();
    const auto publica = [&](const char* nombre, const QScriptValue& valor) {
        global.setProperty(QLatin1String(nombre), valor);
    };
    // For objects the script does not own: deleteLater is hidden from it, so it cannot schedule
    // their destruction.
    const auto publicaAjeno = [&](const char* nombre, const QObject* objeto) {
        publica(nombre, ObjetoAjenoScript(&motor, objeto, QScriptEngine::ExcludeDeleteLater));
    };

    PublicaClases(motor);
    publica("importClass", motor.newFunction(importClass));
    publica("importApi", motor.newFunction(importApi));
    publica("alert", motor.newFunction(alertJS));
    // Without an interface these two names stay undefined and a script calling them gets a
    // ReferenceError, whereas alert exists in both cases.
    if (HayInterfaz()) {
        publica("confirm", motor.newFunction(confirmJS));
        publica("prompt", motor.newFunction(promptJS));
    }
    if (emisor)
        publicaAjeno("theSender", emisor);
    publicaAjeno("theParentWidget", widget);
    if (QObject* aplicacion = GetAppForJavaScript()) {
        // The scripts of all threads have it: they can write nothing into it.
        publica("theApp", ObjetoAjenoScript(&motor, aplicacion, QScriptEngine::ExcludeSuperClassProperties));
        publica("ZApp", motor.newQMetaObject(aplicacion->metaObject()));
    }
    ZCIdentificadorRef tabla;
    entrante.Publica(motor, this, objeto->GetOrigen(tabla), QStringLiteral("In"));
    if (raiz) {
        raiz->m_objetoScript = objeto;
        if (entrante.ficha)
            raiz->SetEntrada(entrante.ficha.get());
        else
            raiz->SetEntrada(entrante.lista.get());
        raiz->Publica(&motor);
    }
    // The input's origin comes from the object being run, the output's from the output processor
    // itself.
    if (salida.salida)
        saliente.Publica(motor, salida.salida, salida.salida->m_eOrigen, QStringLiteral("Out"));
    ConectarObjetosFromPlanoToJavaScript(motor);

    // The stop request is used up by the first script that meets all four conditions; a script
    // that cannot stop leaves the flag set for a later one.
    const bool entra = m_bDebugMode && HayInterfaz() && principal.m_bDebugStopNext && PuedeDetenerse();
    if (entra)
        principal.m_bDebugStopNext = false;
    const DepuraScript depura(motor, entra || objeto->TieneEstilo(eoPuntoInterrupcion), HayInterfaz());
    const auto* vigia = new VigiaScript(
        motor,
        [this] {
            EntretenerZatpSocket();
            return HayQueFinalizar();
        },
        principal.m_excepcionScript);
    const ScriptEnMarcha script(motor, principal.m_excepcionScript, objeto->GetCaja());
    const QScriptValue resultado = EjecutaScript(motor, TextoDelScript(objeto, senda), senda);
    if (vigia->EstaAbandonado()) {
        // Cut off in the middle of its work, with all that wait for it.
        for (ZCProcesador* p = &principal; p; p = p->m_llamador)
            p->m_clienteIdo = true;
    }
    // The exchange empties the shared slot before throwing, so a later run does not rethrow the
    // same exception.
    if (std::exception_ptr excepcion = std::exchange(principal.m_excepcionScript, nullptr))
        std::rethrow_exception(excepcion);
    const QString error = vigia->GetError(senda);
    // The first error wins: if a nested run left "A" and this one yields "B", "A" stays stored,
    // yet "B" is still sent as a message and decides the return value.
    if (principal.m_errorScript.isEmpty())
        principal.m_errorScript = error;
    if (!error.isEmpty())
        MensajesAlFinal::Di(
            principal,
            [error] {
                GetGestorMensajes()->Send(ZCGestorMensajes::SalidaErrores, error, QStringLiteral("JavaScript"),
                                          ZCGestorMensajes::Aviso);
            },
            true);
    principal.m_datoRetorno = ResultadoDeScript(resultado);
    return error.isEmpty();
}
