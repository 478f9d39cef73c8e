/*
 * Runs an object of the project for a script. SetObjeto comes first: it finds the object and
 * builds an input processor to suit its origin, which the variables and SetEntrada then fill.
 * Ejecuta and ZProcess::exec run the object on that input through Llama, and SetResultado wraps
 * what comes out for the script. Until an object has been found, reads give empty values, writes
 * are dropped and runs return false.
 */
#include "core/script/ZObjectInstance.h"

#include "core/model/ZCMapObjeto.h"
#include "core/process/LlamadaProceso.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/ZCFicha.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZCZintraRootObjectForScript.h"
#include "core/script/ZRegister.h"
#include "core/store/ZCMapEstibador.h"

ZObjectInstance::ZObjectInstance(ZCZintraRootObjectForScript* raiz) : m_raiz(raiz) {}
// Written here because the header only declares ZCProcesador, and its unique_ptr needs the whole
// class to delete it.
ZObjectInstance::~ZObjectInstance() = default;

QObject* ZObjectInstance::objectInfo() { return m_mo ? m_mo->GetObjectInfo() : ZCInfoObjectForScript::Nulo(); }

ZCDato ZObjectInstance::Variable(const QString& id) const
{
    // The answer when there is no input or it has no variables.
    ZCDato valor{QString()};
    if (const ZCRunVariables* variables = m_entrada ? m_entrada->m_pRunVariables : nullptr)
        variables->LeeDato(ZCIdentificadorPrimario(id), valor);
    return valor;
}

void ZObjectInstance::Escribe(const QString& id, const ZCDato& valor)
{
    if (ZCRunVariables* variables = m_entrada ? m_entrada->m_pRunVariables : nullptr)
        variables->SetDato(ZCIdentificadorPrimario(id), valor);
}

template<class F>
bool ZObjectInstance::Llama(F f)
{
    // The root is a QPointer, so this also catches one that has been destroyed since the script
    // made the object.
    if (!m_raiz || !m_mo || !m_entrada)
        return false;
    return LlamadaScript(*this, m_raiz->GetProcesador()->GetProcesadorPrincipal()->m_excepcionScript, f);
}

void ZObjectInstance::SetObjeto(EMITipoMapObjeto tipo, const QString& senda)
{
    // Cleared before the search, so that a path that finds nothing does not leave the input of the
    // earlier object to be run.
    m_resultado.reset();
    m_entrada.reset();
    m_mo = GetEstibador()->GetObjeto(tipo, senda);
    if (!m_mo || !m_raiz)
        return;
    ZCIdentificadorRef tabla;
    // GetOrigen fills in the table and tells the kind of input. An origin of another kind leaves
    // none, and Llama then refuses to run.
    switch (m_mo->GetOrigen(tabla)) {
    case odNinguno: m_entrada.reset(m_raiz->CrearProcesadorSinOrigen()); break;
    case odFicha: m_entrada.reset(m_raiz->CrearProcesadorFicha(tabla)); break;
    case odLista: m_entrada.reset(m_raiz->CrearProcesadorLista(tabla)); break;
    }
    if (m_entrada)
        m_entrada->InitObjetoMain(m_mo);
}

bool ZObjectInstance::SetEntrada(const ZRegister* ficha)
{
    return Llama([&] {
        auto* entrada = qobject_cast<ZCProcesadorFicha*>(m_entrada.get());
        const ZCProcesadorFicha* dada = ficha ? ficha->GetProcesador() : nullptr;
        // The cast gives null when the object wants a list or nothing. The tables must match
        // because the content of one record is copied into the other.
        if (!entrada || !dada || !dada->GetFicha() || dada->GetTabla() != entrada->GetTabla())
            return false;
        entrada->GetFicha()->CopyFrom(dada->GetFicha());
        return true;
    });
}

bool ZObjectInstance::SetEntrada(const ZCZintraRegisterListObjectForScript* lista)
{
    return Llama([&] {
        auto* entrada = qobject_cast<ZCProcesadorLista*>(m_entrada.get());
        const ZCProcesadorLista* dada = lista ? lista->GetProcesador() : nullptr;
        // As for a record, but the object must want a list: one that starts from a record returns
        // false here.
        if (!entrada || !dada || dada->GetTabla() != entrada->GetTabla())
            return false;
        entrada->SetTabladir(dada->GetTabladir());
        return true;
    });
}

bool ZObjectInstance::Ejecuta()
{
    // Outside Llama, so that a run that cannot even start does not leave the result of the one
    // before.
    SetResultado(nullptr);
    return Llama([&] {
        bool bien = false;
        const LlamadaProceso llamada(*m_raiz->GetProcesador(), *m_entrada);
        // The result is kept even when bien comes back false, so a result alone does not prove a
        // good run.
        SetResultado(m_raiz->EjecutarObjeto(m_mo, m_entrada.get(), bien));
        return bien;
    });
}

// Takes ownership. Anything but null needs a living root, which the callers have made sure of
// inside Llama.
void ZObjectInstance::SetResultado(ZCProcesador* salida)
{
    m_resultado.reset();
    if (!salida)
        return;
    // Holds the processor until a wrapper owns it; one that is neither list nor record is deleted
    // on return. Releasing it only after SetPropietario(true) leaves exactly one owner.
    std::unique_ptr<ZCProcesador> hallado(salida);
    hallado->SetProcesadorPadre(m_raiz->GetProcesador());
    if (auto* lista = qobject_cast<ZCProcesadorLista*>(salida)) {
        auto resultado = std::make_unique<ZCZintraRegisterListObjectForScript>(lista);
        resultado->SetPropietario(true);
        m_resultado = std::move(resultado);
        hallado.release();
    } else if (auto* ficha = qobject_cast<ZCProcesadorFicha*>(salida)) {
        auto resultado = std::make_unique<ZRegister>(ficha);
        resultado->SetPropietario(true);
        m_resultado = std::move(resultado);
        hallado.release();
    }
}

bool ZProcess::exec(int nRunIn, const QString& szIdRefCola)
{
    SetResultado(nullptr);
    return Llama([&] {
        // With no name, or one that is not found, the process gets an empty queue identifier
        // instead of an error.
        const ZCMapObjeto* cola = szIdRefCola.isEmpty() ? nullptr : GetEstibador()->GetObjeto(moCola, szIdRefCola);
        const bool conocido = nRunIn >= RunInThisThread && nRunIn <= RunInServerAsync;
        bool bien = false;
        // The mode is passed on by number, so RunMode must keep the order of
        // EMIModoEjecucionInstruccion. Numbers outside 0 to 3, such as 7 or -1, run in this
        // thread.
        SetResultado(m_raiz->EjecutarProceso(EMIModoEjecucionInstruccion(conocido ? nRunIn : RunInThisThread),
                                             cola ? cola->GetFullID() : ZCIdentificadorRef(), m_mo, m_entrada.get(),
                                             bien));
        return bien;
    });
}

void registerZFinderClass(QScriptEngine* motor)
{
    RegistraClaseScript<ZFinder>(motor, "ZFinder", NuevoDeRaiz<ZFinder>);
}
void registerZQueryClass(QScriptEngine* motor) { RegistraClaseScript<ZQuery>(motor, "ZQuery", NuevoDeRaiz<ZQuery>); }
void registerZProcessClass(QScriptEngine* motor)
{
    RegistraClaseScript<ZProcess>(motor, "ZProcess", NuevoDeRaiz<ZProcess>);
}

#include "moc_ZObjectInstance.cpp"
