/*
 * Gives a script the run it belongs to, as one object in the engine's global scope. Most calls are
 * passed on to the processor given at construction, which must not be null. What holds for the run
 * as a whole, such as the open transaction, the percentage and the script exception, is read from
 * the principal processor above it. The record or list being worked on sits in two pointers of
 * which at most one is set, with a flag that says who deletes it. Transactions, formulas and other
 * processes go through one common wrapper, Llama.
 */
#include "core/script/ZCZintraRootObjectForScript.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/LlamadaProceso.h"
#include "core/process/ProgramaProceso.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/ZCFicha.h"
#include "core/script/FormulaDeScript.h"
#include "core/script/ProcesoDeScript.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZRegister.h"

#include <QCoreApplication>

// An input made by createInputInterno goes with this object; one set through SetEntrada is left to
// its owner.
ZCZintraRootObjectForScript::~ZCZintraRootObjectForScript() { SueltaEntrada(); }

const ZCMapObjeto* ZCZintraRootObjectForScript::Objeto() const { return m_procesador->m_pMOMain; }

void ZCZintraRootObjectForScript::Publica(QScriptEngine* motor)
{
    RegistraObjetoAjenoScript<QObject, QScriptEngine::ExcludeDeleteLater>(motor);
    // The property objectName of every QObject would hide the function.
    motor->globalObject().setProperty(QStringLiteral("theRoot"),
                                      ObjetoAjenoScript(motor, this, QScriptEngine::ExcludeSuperClassProperties));
}

// What the run works on

void ZCZintraRootObjectForScript::SueltaEntrada()
{
    // The flag speaks of the input held now, so callers change it only after this call. At most
    // one of the two pointers is set, and deleting a null one does nothing.
    if (m_entradaPropia) {
        delete m_fichaEntrada;
        delete m_listaEntrada;
    }
    // Cleared for a borrowed input as well, so that content() never returns a record or list that
    // was let go.
    m_fichaEntrada = nullptr;
    m_listaEntrada = nullptr;
}

void ZCZintraRootObjectForScript::SetEntrada(ZRegister* ficha)
{
    SueltaEntrada();
    m_fichaEntrada = ficha;
    m_entradaPropia = false;
}

void ZCZintraRootObjectForScript::SetEntrada(ZCZintraRegisterListObjectForScript* lista)
{
    SueltaEntrada();
    m_listaEntrada = lista;
    m_entradaPropia = false;
}

void ZCZintraRootObjectForScript::createInputInterno()
{
    SueltaEntrada();
    m_entradaPropia = true;
    // The kind of origin and the class of the processor must agree. Otherwise both pointers stay
    // null, and so does content().
    const int origen = inputType();
    if (auto* ficha = qobject_cast<ZCProcesadorFicha*>(m_procesador); ficha && origen == odFicha)
        m_fichaEntrada = new ZRegister(ficha);
    else if (auto* lista = qobject_cast<ZCProcesadorLista*>(m_procesador); lista && origen == odLista)
        m_listaEntrada = new ZCZintraRegisterListObjectForScript(lista);
}

QObject* ZCZintraRootObjectForScript::content()
{
    if (m_fichaEntrada)
        return m_fichaEntrada;
    return m_listaEntrada;
}

int ZCZintraRootObjectForScript::objectType() { return Objeto() ? Objeto()->GetTipo() : 0; }
QString ZCZintraRootObjectForScript::objectName() { return Objeto() ? Objeto()->GetNombre() : QString(); }

int ZCZintraRootObjectForScript::inputType()
{
    // GetOrigen wants a place for the table, but only the kind it returns is used here.
    ZCIdentificadorRef tabla;
    return Objeto() ? Objeto()->GetOrigen(tabla) : odNinguno;
}

int ZCZintraRootObjectForScript::outputType()
{
    ZCIdentificadorRef tabla;
    return Objeto() ? Objeto()->GetDestino(tabla) : odNinguno;
}

ZCInfoObjectForScript* ZCZintraRootObjectForScript::objectInfo()
{
    return Objeto() ? Objeto()->GetObjectInfo() : ZCInfoObjectForScript::Nulo();
}

QObject* ZCZintraRootObjectForScript::dataView()
{
    // Taken from the principal processor, so a nested run gets the view of the outermost one.
    const ZCProcesador* raiz = m_procesador->GetProcesadorPrincipal();
    if (const ZCFicha* ficha = raiz->GetFicha(); ficha && ficha->GetRegistro())
        ficha->GetRegistro()->LeeTodo(); // its editors show it
    return raiz->m_pPlano ? raiz->m_pPlano : raiz->m_pParentWidget;
}

// Variables

ZCDato ZCZintraRootObjectForScript::Variable(const QString& id)
{
    // Starts as empty text, which is what the caller gets when the run has no variables.
    ZCDato valor{QString()};
    if (const ZCRunVariables* variables = m_procesador->m_pRunVariables)
        variables->LeeDato(ZCIdentificadorPrimario(id), valor);
    return valor;
}

ZCDato ZCZintraRootObjectForScript::Variable(const QString& id, int indice)
{
    ZCDato valor{QString()};
    // Not const, unlike in the lookup without an index, because asking for an element may enlarge
    // the array.
    if (ZCRunVariables* variables = m_procesador->m_pRunVariables)
        variables->LeeDato(ZCIdentificadorPrimario(id), indice, valor);
    return valor;
}

void ZCZintraRootObjectForScript::Escribe(const QString& id, const ZCDato& valor)
{
    // Without variables in the run the value is dropped silently.
    if (ZCRunVariables* variables = m_procesador->m_pRunVariables)
        variables->SetDato(ZCIdentificadorPrimario(id), valor);
}

void ZCZintraRootObjectForScript::Escribe(const QString& id, int indice, const ZCDato& valor)
{
    if (ZCRunVariables* variables = m_procesador->m_pRunVariables)
        variables->SetDato(ZCIdentificadorPrimario(id), indice, valor);
}

ZCDato ZCZintraRootObjectForScript::Sistema(int n)
{
    // The number selects the system variable: currentPage() asks for 2 and userName() for 4.
    // Without a calculator the answer is empty text.
    return m_procesador->m_pCalculador ? m_procesador->m_pCalculador->GetVariableSistema(n) : ZCDato(QString());
}

int ZCZintraRootObjectForScript::listSize()
{
    const auto* lista = qobject_cast<ZCProcesadorLista*>(m_procesador);
    // A run over a single record counts as a list of one: the comparison yields 1 for it and 0 for
    // a run without a record. A list of 12 records gives 12.
    return lista ? int(lista->GetTabladir().count()) : m_procesador->m_eOrigen == odFicha;
}

int ZCZintraRootObjectForScript::listPos()
{
    const auto* lista = qobject_cast<ZCProcesadorLista*>(m_procesador);
    // The single record stands at position 0, in keeping with the size of 1 that listSize() gives
    // it.
    return lista ? lista->GetPosicion() : m_procesador->m_eOrigen == odFicha ? 0 : -1;
}

// The run

template<class F>
auto ZCZintraRootObjectForScript::Llama(F f) -> decltype(f())
{
    // The exception is kept in the principal processor, so runs nested below it share the same
    // one.
    return LlamadaScript(*this, m_procesador->GetProcesadorPrincipal()->m_excepcionScript, f);
}

// Read from the principal processor, so a transaction begun elsewhere in the same run counts too.
bool ZCZintraRootObjectForScript::existTrans() { return m_procesador->GetProcesadorPrincipal()->m_nTransaccion; }

bool ZCZintraRootObjectForScript::beginTrans(const QString& szTitulo)
{
    // With a transaction already open this gives false and leaves that one untouched.
    return Llama([&] { return !existTrans() && m_procesador->IniciarTransaccion(szTitulo); });
}

bool ZCZintraRootObjectForScript::commitTrans()
{
    return Llama([&] { return existTrans() && m_procesador->FinalizarTransaccion(); });
}

bool ZCZintraRootObjectForScript::rollbackTrans()
{
    const bool bien = Llama([&] { return existTrans() && m_procesador->DeshacerTransaccion(); });
    if (bien) {
        // Only after a successful rollback: the input record is told directly, whoever else holds
        // masters through the signal.
        if (m_fichaEntrada)
            m_fichaEntrada->OlvidaMaestros();
        emit signalTransaccionDeshecha();
    }
    return bien;
}

void ZCZintraRootObjectForScript::initProgressBar() { m_procesador->InitProgressBar(m_objetoScript); }
void ZCZintraRootObjectForScript::endProgressBar() { m_procesador->EndProgressBar(); }

/// The window paints itself; nobody can act.
void ZCZintraRootObjectForScript::AtiendeVentana()
{
    if (m_procesador->HayInterfaz())
        ProgramaProceso::DejaPintar();
}

void ZCZintraRootObjectForScript::setTitle(const QString& szTitulo)
{
    m_procesador->SetTitulo(szTitulo);
    AtiendeVentana();
}

void ZCZintraRootObjectForScript::setProgress(int nPorcentaje)
{
    // Compared before the new value is stored. A loop over 10000 records that reports whole
    // percentages from 0 to 100 lets the window paint about 100 times, not 10000.
    const bool cambia = m_procesador->GetProcesadorPrincipal()->m_nPorcentaje != nPorcentaje;
    m_procesador->SetPorcentajeRealizado(nPorcentaje);
    if (cambia)
        AtiendeVentana();
}

void ZCZintraRootObjectForScript::clientEntertainer() { m_procesador->EntretenerZatpSocket_JS(); }

QVariant ZCZintraRootObjectForScript::calcFormulaZintra(const QString& szFormula)
{
    return Llama([&] {
        QVariant valor;
        m_procesador->CalcularFormula(FormulaDeScript(szFormula)).GetVariant(valor);
        return valor;
    });
}

bool ZCZintraRootObjectForScript::runProcess(const QString& szIDProceso)
{
    return Llama([&] { return EjecutaProcesoDeScript(m_procesador, szIDProceso, "ZCZintraRootObjectForScript"); });
}

ZCProcesador* ZCZintraRootObjectForScript::EjecutarProceso(EMIModoEjecucionInstruccion modo,
                                                           const ZCIdentificadorRef& destino,
                                                           const ZCMapObjeto* proceso, ZCProcesador* procesador,
                                                           bool& resultado)
{
    ZCProcesador& principal = *procesador->GetProcesadorPrincipal();
    bool bien = false;
    {
        // Lives only in this block, so its destructor has run before the return value and the
        // output are read below. It also spans the modes that do not call it.
        LlamadaProceso llamada(*m_procesador, *procesador);
        // A mode that is none of these runs nothing and ends as a failure, with null and a false
        // result.
        switch (modo) {
        case meLocal: bien = llamada.Ejecuta(proceso, nullptr); break;
        case meLocalMultitarea: bien = procesador->EjecutarProcesoPlano2(proceso, destino); break;
        case meServidor: bien = procesador->EjecutarProcesoPlano3(proceso, true); break;
        case meServidorAsincrono: bien = procesador->EjecutarProcesoPlano4(proceso, true); break;
        }
    }
    // Two things are told apart: a process that ran but returned false gives a false result, yet
    // its output is still handed over.
    resultado = bien && principal.m_bRetorno;
    if (!bien)
        return nullptr;
    return principal.TomaSalida().release();
}
