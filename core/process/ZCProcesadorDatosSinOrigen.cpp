/*
 * Runs an object that works without a record or list of its own. The constructor supplies the
 * evaluator and the main object; CalculaFuncion goes through EjecutaFuncion, which sets the
 * parameters, runs the object and takes over what it returned.
 */
#include "core/process/ZCProcesadorDatosSinOrigen.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/Funcion.h"
#include "core/process/ZCDatosProceso.h"

ZCProcesadorDatosSinOrigen::ZCProcesadorDatosSinOrigen(ZCDatosProceso& datos, const ZCMapObjeto* principal)
    : ZCProcesadorDatos(datos)
{
    m_pCalculador = datos.NuevoCalculador(principal);
    InitObjetoMain(principal);
}

ZCProcesador* ZCProcesadorDatosSinOrigen::DuplicarProcesador() { return GetDatos().SinOrigen(m_pMOMain); }

bool ZCProcesadorDatosSinOrigen::EjecutaFuncion(const QList<ZCDato>& argumentos, ZCDato& valor)
{
    QList<ZCIdentificadorPrimario> parametros;
    GetIdVariablesFuncion(m_pMOMain, parametros);
    // Values go to parameters by position, up to the end of the shorter list: with three
    // parameters and two values the third is not set here.
    for (int i = 0; i < parametros.size() && i < argumentos.size(); ++i)
        m_pRunVariables->SetDato(parametros.at(i), argumentos.at(i));
    if (!EjecutarProceso(m_pMOMain, nullptr, nullptr))
        return false;
    valor = m_datoRetorno;
    return true;
}

ZCDato ZCProcesadorDatosSinOrigen::CalculaFuncion(const QList<ZCDato>& argumentos)
{
    ZCDato valor;
    m_callaError = true;
    const bool bien = EjecutaFuncion(argumentos, valor);
    RecogeDeFuncion(*this);
    // A failed run without a message throws nothing; the formula then gets the ZCDato as it was
    // made.
    if (!bien && !m_fallo.isEmpty())
        throw m_fallo;
    return valor;
}
