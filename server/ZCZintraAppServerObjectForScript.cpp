/*
 * Answers what scripts on the server ask of theApp. The object has no state of its own: each call
 * looks up the ZCDatosServidor noted on its thread, so one object can serve many threads at once.
 * Functions that read or write data mostly run inside Llama, which ties them to the running
 * script. DatosPropios narrows the lookup for formulas that stand in records, and ConDatos builds
 * on it for writes. Without data on the thread the answers are empty, false or null.
 */
#include "server/ZCZintraAppServerObjectForScript.h"

#include "core/formula/ZCCalculador.h"
#include "core/model/ZCImagen.h"
#include "core/process/PerdidasDeRun.h"
#include "core/process/ZCProcesador.h"
#include "core/script/LlamadaScript.h"
#include "core/script/ScriptEnMarcha.h"
#include "core/script/ZCInfoProjectForScript.h"
#include "core/store/ZCMapEstibador.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServidor.h"
#include "server/ZCZintraRootServerObjectForScript.h"

using AppServidor = ZCZintraAppServerObjectForScript;

/// What this thread works on; null when it does nothing for anybody. Nobody else notes itself in a server.
static ZCDatosServidor* DatosDelHilo() { return static_cast<ZCDatosServidor*>(ZCDatosProceso::DelHilo()); }

/// As if the script had asked an object of its own.
template<class F>
static auto Llama(F f) -> decltype(f())
{
    // LlamadaScript gets the engine of the running script and its place for a parked exception.
    // When C++ calls without a script, the engine is null and deNadie stands in, a place that
    // lives only as long as this call.
    ScriptEnMarcha* const script = ScriptEnMarcha::Este();
    std::exception_ptr deNadie;
    return LlamadaScript(script ? &script->motor : nullptr, script ? script->aparcada : deNadie, f);
}

// Notes the loss under the name that the script's author wrote, "theApp.regenIndexes()" for
// instance. It returns false so that the bool functions in the header can hand its result straight
// on.
bool AppServidor::Salta(const char* funcion)
{
    PerdidasDeRun::AnotaSaltada(QLatin1String("theApp.") + QLatin1String(funcion));
    return false;
}

/// The same for what is not everybody's; null too for a formula that somebody has written into a record.
static ZCDatosServidor* DatosPropios()
{
    // Code that runs outside a script counts as the server's own and gets the data of the thread.
    const ScriptEnMarcha* const script = ScriptEnMarcha::Este();
    return script && script->deRegistro ? nullptr : DatosDelHilo();
}

// False has three causes: nobody's data on this thread, a formula from a record, or f itself
// returned false. In the first two f is not called, so it may rely on its reference.
bool AppServidor::ConDatos(const std::function<bool(ZCDatosProceso&)>& f)
{
    return Llama([&] { return DatosPropios() && f(*DatosPropios()); });
}

// Null when the thread works for nobody. Formulas from records are not held back here, as this
// asks DatosDelHilo and not DatosPropios.
ZCProcesador* AppServidor::CrearProcesadorSinOrigen()
{
    return DatosDelHilo() ? DatosDelHilo()->SinOrigen(nullptr) : nullptr;
}

// A passing root object around the same run does the work, so that theApp keeps the rule of the
// root object: processes only.
ZCProcesador* AppServidor::EjecutarObjeto(const ZCMapObjeto* objeto, ZCProcesador* procesador, bool& aceptado)
{
    return ZCZintraRootServerObjectForScript(procesador).EjecutarObjeto(objeto, procesador, aceptado);
}

QObject* AppServidor::staticTableItemImage(const QString& szIdRefTable, int nItemIndex) const
{
    // The base class finds the image of the project; the cast gives null when there is none or it
    // is something else.
    const auto* suya = qobject_cast<const ZCImagen*>(
        ZCZintraApplicationObjectForScript::staticTableItemImage(szIdRefTable, nItemIndex));
    ScriptEnMarcha* const script = ScriptEnMarcha::Este();
    // The script takes over the copy through Presta. Without a script nobody would own it, so the
    // answer is null.
    return suya && script ? script->Presta(std::make_unique<ZCImagen>(*suya)) : nullptr;
}

QObject* AppServidor::mainProjectInfo()
{
    // Goes from the session outwards through padre and overwrites caja at each loaded box, so the
    // last one found wins. With session C inside B inside A the answer is A, or B if the box of A
    // is not loaded.
    const ZCMapCaja* caja = nullptr;
    // The solution has been entered by the outermost.
    for (const ZCSesion* s = DatosDelHilo() ? DatosDelHilo()->GetSesion().get() : nullptr; s; s = s->padre.get())
        if (const ZCMapCaja* suya = DatosDelHilo()->GetServidor().instancias.GetCajaCargada(s->instancia))
            caja = suya;
    return ZCInfoProjectForScript::De(caja ? caja : DesdeCaja::Esta()); // a task has entered none
}

QObject* AppServidor::projectInfo(const QString& szAlias)
{
    // Nulo gives the formula an object to ask and not a null pointer.
    const ScriptEnMarcha* const script = ScriptEnMarcha::Este();
    return script && script->deRegistro ? ZCInfoProjectForScript::Nulo()
                                        : ZCZintraApplicationObjectForScript::projectInfo(szAlias);
}

// Global variables

bool AppServidor::LeeGlobal(const ZCIdentificadorRef& variable, int indice, ZCDato& valor)
{
    // Reading is open to formulas from records too, as it asks DatosDelHilo; writing in
    // EscribeGlobal is not. A negative indice means the variable without an index: -1 reads it as
    // a whole, 3 reads the element at index 3.
    return Llama([&] {
        const ScriptEnMarcha* const script = ScriptEnMarcha::Este();
        if (!script || !script->calculador)
            return DatosDelHilo() && DatosDelHilo()->LeeVariable(variable, indice, valor);
        // A formula gets what it would get in the own language: keys of indexes read no variables.
        ZCCalculador& calculador = *script->calculador;
        // With a calculator the answer is true whatever it yields; what may be read is up to the
        // calculator.
        valor = indice < 0 ? calculador.GetVariableGlobal(variable) : calculador.GetVariableGlobal(variable, indice);
        return true;
    });
}

// There are two ways to write: through the run at work on this thread, or straight into a fixed
// transaction. With neither, or for a formula from a record, nothing is written.
void AppServidor::EscribeGlobal(const ZCIdentificadorRef& variable, int indice, const ZCDato& valor)
{
    ConDatos([&](ZCDatosProceso& datos) {
        // The thread's run counts only if it works on these same data; otherwise the value would
        // go to the variables of somebody else's run.
        ZCProcesador* const run = GetRunDelHilo();
        if (run && run->GetDatosDelRun() == &datos)
            return indice < 0 ? run->SetDatoGlobal(variable, valor) : run->SetDatoGlobal(variable, indice, valor);
        // Zero means that no transaction is fixed, and then EscribeVariable is not reached.
        const unsigned int trn = datos.GetTransaccionFija(); // a formula that works for a write
        return trn && datos.EscribeVariable(trn, variable, indice, valor);
    });
}

// Stays 0 when nobody's data are on the thread or the text cannot be turned into a reference.
int AppServidor::globalVarArraySize(const QString& szIdRefVar)
{
    return Llama([&] {
        ZCIdentificadorRef variable;
        int elementos = 0;
        if (DatosDelHilo() && GetEstibador()->ConvertStringToIdRef(szIdRefVar, variable))
            DatosDelHilo()->Lee([&](ZCAccesoDatos& acceso) { elementos = acceso.GetElementos(variable); });
        return elementos;
    });
}

// The user and his mail

QString AppServidor::userName() const { return DatosDelHilo() ? DatosDelHilo()->GetUsuario().m_nombre : QString(); }
bool AppServidor::isAdministrator() const { return DatosDelHilo() && DatosDelHilo()->GetUsuario().isAdministrator(); }

// The sender is the user of the session, not something the script can choose. Without a session,
// or from a formula in a record, no mail leaves.
void AppServidor::Manda(const ZCZatpMail& mensaje)
{
    Llama([&] {
        ZCDatosServidor* const datos = DatosPropios();
        if (datos && datos->GetSesion())
            datos->EscribeAparte([&](ZCConexion& conexion) {
                datos->GetServidor().correo.Manda(conexion, datos->GetSesion()->usuario, {mensaje});
            });
    });
}

// Reads what is to be delivered to the user of the session. The list is empty under the same
// conditions that keep Manda from sending.
QList<ZCZatpMail> AppServidor::GetSinLeer()
{
    return Llama([] {
        QList<ZCZatpMail> mensajes;
        if (DatosPropios() && DatosPropios()->GetSesion())
            DatosPropios()->Lee([&](ZCAccesoDatos& acceso) {
                mensajes = ZCCorreo::GetEntrega(acceso.GetConexion(), acceso.GetSesion()->usuario).mensajes;
            });
        return mensajes;
    });
}
