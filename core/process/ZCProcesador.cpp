/*
 * Builds and takes down processors, links them into chains and keeps the state that a chain
 * shares. Variables, title and wait cursor belong to the root, which a child reaches through its
 * parents. A child borrows the root's variables, so whether there is a parent decides who may
 * delete them.
 */
#include "core/process/ZCProcesador.h"

#include "core/formula/ZCCalculador.h"
#include "core/process/ZCGestorProcesadores.h"
#include "core/process/ZCProcesadorSinOrigen.h"
#include "core/records/ZCFicha.h"
#include "core/values/Hilos.h"

#include <QApplication>
#include <QScriptEngine>

std::atomic<bool> ZCProcesador::m_bDebugMode{false};
QStringList ZCProcesador::m_aszCajasAbiertasDebugger;

ZCProcesador::ZCProcesador(EMIOrigenDeDatos origen)
    : m_eOrigen(origen), m_nCodigo(GetGestorProcesadores()->GetNextCodigo())
{
    GetGestorProcesadores()->EntraProcesador(this);
}

// Delegating gives the copy a code and registry entry of its own. The title is asked for with
// GetTitulo, as a child's own field doesn't hold it.
ZCProcesador::ZCProcesador(const ZCProcesador& otro) : ZCProcesador(otro.m_eOrigen)
{
    m_bServidor = otro.m_bServidor;
    m_pParentWidget = otro.m_pParentWidget;
    m_szTitulo = otro.GetTitulo();
    if (otro.m_pMOMain)
        InitObjetoMain(otro.m_pMOMain);
}

ZCProcesador::~ZCProcesador()
{
    GetGestorProcesadores()->SaleProcesador(this);
    // The evaluator points to the variables, so it goes first. A child leaves them to its root.
    delete m_pCalculador;
    if (!m_pProcesadorPadre)
        delete m_pRunVariables;
    qDeleteAll(m_mapFichasMemoria);
    qDeleteAll(m_mapObjetosMemoria);
    m_mapFicherosTexto.clear();
    m_mapBasesDatosExternas.clear();
    qDeleteAll(m_mapScriptEngines);
    delete m_pProcesadorSalida;
    delete m_salidaPendiente;
}

void ZCProcesador::SetVariables(ZCRunVariables* variables)
{
    m_pRunVariables = variables;
    // The evaluator keeps a second pointer to the variables; both must change together.
    if (m_pCalculador)
        m_pCalculador->m_variables = variables;
}

void ZCProcesador::InitObjetoMain(const ZCMapObjeto* objeto)
{
    m_pMOMain = objeto;
    if (m_pCalculador)
        m_pCalculador->m_objetoActual = objeto;
    // A child changes only its object and goes on with the root's variables.
    if (m_pProcesadorPadre)
        return;
    DestruyeVariablesLocales();
    ConstruyeVariablesLocales();
}

void ZCProcesador::ConstruyeVariablesLocales()
{
    if (m_pMOMain)
        SetVariables(new ZCRunVariables(m_pMOMain));
}

void ZCProcesador::DestruyeVariablesLocales()
{
    if (m_pProcesadorPadre)
        return;
    delete m_pRunVariables;
    SetVariables(nullptr);
}

void ZCProcesador::SetProcesadorPadre(ZCProcesador* padre)
{
    // Must come before the new parent is set: DestruyeVariablesLocales returns at once when there
    // is one, and the own variables would leak.
    if (!m_pProcesadorPadre)
        DestruyeVariablesLocales();
    m_pProcesadorPadre = padre;
    if (padre)
        m_bServidor = padre->m_bServidor;
    // In a chain A, B, C, processor C gets the variables of A. The pointer is copied once, so the
    // root needs its variables before children are attached.
    SetVariables(padre ? padre->GetProcesadorPrincipal()->m_pRunVariables : nullptr);
}

void ZCProcesador::QuitaProcesadorPadre()
{
    if (m_pProcesadorPadre)
        SetProcesadorPadre(nullptr);
}

ZCProcesador* ZCProcesador::GetProcesadorPrincipal()
{
    ZCProcesador* principal = this;
    while (principal->m_pProcesadorPadre)
        principal = principal->m_pProcesadorPadre;
    return principal;
}

const ZCProcesador* ZCProcesador::GetProcesadorPrincipal() const
{
    return const_cast<ZCProcesador*>(this)->GetProcesadorPrincipal();
}

void ZCProcesador::SetDatosVariablesFrom(const ZCProcesador* otro)
{
    if (m_pRunVariables && otro->m_pRunVariables)
        m_pRunVariables->SetDatosFrom(*otro->m_pRunVariables);
}

bool ZCProcesador::HayInterfaz() const
{
    return !GetProcesadorPrincipal()->m_bServidor && isGuiThread() &&
           qobject_cast<QApplication*>(QCoreApplication::instance());
}

void ZCProcesador::CursorWaitON()
{
    ZCProcesador* principal = GetProcesadorPrincipal();
    // Qt stacks override cursors. With the flag at the root, three calls from root and children
    // push one cursor, and a single CursorWaitOFF takes it away.
    if (principal->m_bCursorEspera || !HayInterfaz())
        return;
    principal->m_bCursorEspera = true;
    QGuiApplication::setOverrideCursor(Qt::WaitCursor);
}

bool ZCProcesador::CursorWaitOFF()
{
    ZCProcesador* principal = GetProcesadorPrincipal();
    if (!principal->m_bCursorEspera || !HayInterfaz())
        return false;
    principal->m_bCursorEspera = false;
    QGuiApplication::restoreOverrideCursor();
    return true;
}

QString ZCProcesador::GetTitulo() const
{
    const ZCProcesador* principal = GetProcesadorPrincipal();
    const std::lock_guard<std::mutex> cierre(principal->m_mutexTitulo);
    return principal->m_szTitulo;
}

void ZCProcesador::SetTitulo(const QString& titulo)
{
    ZCProcesador* principal = GetProcesadorPrincipal();
    {
        const std::lock_guard<std::mutex> cierre(principal->m_mutexTitulo);
        principal->m_szTitulo = titulo;
    }
    // Outside the lock: the mutex isn't recursive, and a directly connected slot that calls
    // GetTitulo would block forever.
    emit principal->titleChanged(titulo);
}

// Has no commands of its own; the answer is that of the server-only executor.
bool ZCProcesadorSinOrigen::EjecutarInstruccion(const ZCMapObjeto* instruccion)
{
    return EjecutarInstruccionBasicaServerOnly(instruccion);
}
