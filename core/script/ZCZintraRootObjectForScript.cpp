#include "core/script/ZCZintraRootObjectForScript.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/LlamadaProceso.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/script/ProcesoDeScript.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZRegister.h"

#include <QCoreApplication>

ZCZintraRootObjectForScript::~ZCZintraRootObjectForScript() { SueltaEntrada(); }

const ZCMapObjeto* ZCZintraRootObjectForScript::Objeto() const { return m_pProcesador->m_pMOMain; }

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
    if (m_bEntradaPropia) {
        delete m_pFichaEntrada;
        delete m_pListaEntrada;
    }
    m_pFichaEntrada = nullptr;
    m_pListaEntrada = nullptr;
}

void ZCZintraRootObjectForScript::SetEntrada(ZRegister* ficha)
{
    SueltaEntrada();
    m_pFichaEntrada = ficha;
    m_bEntradaPropia = false;
}

void ZCZintraRootObjectForScript::SetEntrada(ZCZintraRegisterListObjectForScript* lista)
{
    SueltaEntrada();
    m_pListaEntrada = lista;
    m_bEntradaPropia = false;
}

void ZCZintraRootObjectForScript::createInputInterno()
{
    SueltaEntrada();
    m_bEntradaPropia = true;
    const int origen = inputType();
    if (auto* ficha = qobject_cast<ZCProcesadorFicha*>(m_pProcesador); ficha && origen == odFicha)
        m_pFichaEntrada = new ZRegister(ficha);
    else if (auto* lista = qobject_cast<ZCProcesadorLista*>(m_pProcesador); lista && origen == odLista)
        m_pListaEntrada = new ZCZintraRegisterListObjectForScript(lista);
}

QObject* ZCZintraRootObjectForScript::content()
{
    if (m_pFichaEntrada)
        return m_pFichaEntrada;
    return m_pListaEntrada;
}

int ZCZintraRootObjectForScript::objectType() { return Objeto() ? Objeto()->GetTipo() : 0; }
QString ZCZintraRootObjectForScript::objectName() { return Objeto() ? Objeto()->GetNombre() : QString(); }

int ZCZintraRootObjectForScript::inputType()
{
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
    const ZCProcesador* raiz = m_pProcesador->GetProcesadorPrincipal();
    return raiz->m_pPlano ? raiz->m_pPlano : raiz->m_pParentWidget;
}

// Variables

ZCDato ZCZintraRootObjectForScript::Variable(const QString& id)
{
    ZCDato valor{QString()};
    if (const ZCRunVariables* variables = m_pProcesador->m_pRunVariables)
        variables->LeeDato(ZCIdentificadorPrimario(id), valor);
    return valor;
}

ZCDato ZCZintraRootObjectForScript::Variable(const QString& id, int indice)
{
    ZCDato valor{QString()};
    if (ZCRunVariables* variables = m_pProcesador->m_pRunVariables)
        variables->LeeDato(ZCIdentificadorPrimario(id), indice, valor);
    return valor;
}

void ZCZintraRootObjectForScript::Escribe(const QString& id, const ZCDato& valor)
{
    if (ZCRunVariables* variables = m_pProcesador->m_pRunVariables)
        variables->SetDato(ZCIdentificadorPrimario(id), valor);
}

void ZCZintraRootObjectForScript::Escribe(const QString& id, int indice, const ZCDato& valor)
{
    if (ZCRunVariables* variables = m_pProcesador->m_pRunVariables)
        variables->SetDato(ZCIdentificadorPrimario(id), indice, valor);
}

ZCDato ZCZintraRootObjectForScript::Sistema(int n)
{
    return m_pProcesador->m_pCalculador ? m_pProcesador->m_pCalculador->GetVariableSistema(n) : ZCDato(QString());
}

int ZCZintraRootObjectForScript::listSize()
{
    const auto* lista = qobject_cast<ZCProcesadorLista*>(m_pProcesador);
    return lista ? int(lista->GetTabladir().count()) : m_pProcesador->m_eOrigen == odFicha;
}

int ZCZintraRootObjectForScript::listPos()
{
    const auto* lista = qobject_cast<ZCProcesadorLista*>(m_pProcesador);
    return lista ? lista->GetPosicion() : m_pProcesador->m_eOrigen == odFicha ? 0 : -1;
}

// The run

template<class F>
auto ZCZintraRootObjectForScript::Llama(F f) -> decltype(f())
{
    return LlamadaScript(*this, m_pProcesador->GetProcesadorPrincipal()->m_excepcionScript, f);
}

bool ZCZintraRootObjectForScript::existTrans() { return m_pProcesador->GetProcesadorPrincipal()->m_nTransaccion; }

bool ZCZintraRootObjectForScript::beginTrans(const QString& szTitulo)
{
    return Llama([&] { return !existTrans() && m_pProcesador->IniciarTransaccion(szTitulo); });
}

bool ZCZintraRootObjectForScript::commitTrans()
{
    return Llama([&] { return existTrans() && m_pProcesador->FinalizarTransaccion(); });
}

bool ZCZintraRootObjectForScript::rollbackTrans()
{
    return Llama([&] { return existTrans() && m_pProcesador->AbortarTransaccion(); });
}

void ZCZintraRootObjectForScript::initProgressBar() { m_pProcesador->InitProgressBar(m_pMOScript); }
void ZCZintraRootObjectForScript::endProgressBar() { m_pProcesador->EndProgressBar(); }

/// The window paints itself; nobody can act.
void ZCZintraRootObjectForScript::AtiendeVentana()
{
    if (m_pProcesador->HayInterfaz())
        QCoreApplication::processEvents(QEventLoop::ExcludeUserInputEvents);
}

void ZCZintraRootObjectForScript::setTitle(const QString& szTitulo)
{
    m_pProcesador->SetTitulo(szTitulo);
    AtiendeVentana();
}

void ZCZintraRootObjectForScript::setProgress(int nPorcentaje)
{
    const bool cambia = m_pProcesador->GetProcesadorPrincipal()->m_nPorcentaje != nPorcentaje;
    m_pProcesador->SetPorcentajeRealizado(nPorcentaje);
    if (cambia)
        AtiendeVentana();
}

void ZCZintraRootObjectForScript::clientEntertainer() { m_pProcesador->EntretenerZatpSocket_JS(); }

QVariant ZCZintraRootObjectForScript::calcFormulaZintra(const QString& szFormula)
{
    return Llama([&] {
        QString guardada;
        ZCFormula::CambiaNombreCajaPorIdCaja(szFormula, guardada);
        QVariant valor;
        m_pProcesador->CalcularFormula(ZCFormula(guardada)).GetVariant(valor);
        return valor;
    });
}

bool ZCZintraRootObjectForScript::runProcess(const QString& szIDProceso)
{
    return Llama([&] { return EjecutaProcesoDeScript(m_pProcesador, szIDProceso, "ZCZintraRootObjectForScript"); });
}

ZCProcesador* ZCZintraRootObjectForScript::EjecutarProceso(EMIModoEjecucionInstruccion modo,
                                                           const ZCIdentificadorRef& destino,
                                                           const ZCMapObjeto* proceso, ZCProcesador* procesador,
                                                           bool& resultado)
{
    ZCProcesador& principal = *procesador->GetProcesadorPrincipal();
    bool bien = false;
    {
        LlamadaProceso llamada(*m_pProcesador, *procesador);
        switch (modo) {
        case meLocal: bien = llamada.Ejecuta(proceso, nullptr); break;
        case meLocalMultitarea: bien = procesador->EjecutarProcesoPlano2(proceso, destino); break;
        case meServidor: bien = procesador->EjecutarProcesoPlano3(proceso, true); break;
        case meServidorAsincrono: bien = procesador->EjecutarProcesoPlano4(proceso, true); break;
        }
    }
    resultado = bien && principal.m_bRetorno;
    if (!bien)
        return nullptr;
    return principal.TomaSalida().release();
}
