/*
 * Runs processes and functions that start from neither a record nor a list, with a calculator made
 * from the data and the object itself.
 */
#include "server/ZCProcesadorSinOrigenServer.h"

#include "core/kinds/Funcion.h"
#include "server/ZCServerCalculador.h"

ZCProcesadorSinOrigenServer::ZCProcesadorSinOrigenServer(ZCDatosServidor& datos, const ZCMapObjeto* objeto)
    : ZCProcesadorServer(datos)
{
    m_pCalculador = new ZCServerCalculador(datos, objeto);
    InitObjetoMain(objeto);
}

ZCProcesador* ZCProcesadorSinOrigenServer::DuplicarProcesador()
{
    return new ZCProcesadorSinOrigenServer(GetDatos(), m_pMOMain);
}

bool ZCProcesadorSinOrigenServer::EjecutaFuncion(const QList<ZCDato>& argumentos, ZCDato& valor)
{
    QList<ZCIdentificadorPrimario> parametros;
    GetIdVariablesFuncion(m_pMOMain, parametros);
    // Values are matched by position. With three parameters and two arguments the third isn't set
    // here; arguments beyond the last parameter are ignored.
    for (int i = 0; i < parametros.size() && i < argumentos.size(); ++i)
        m_pRunVariables->SetDato(parametros.at(i), argumentos.at(i));
    if (!EjecutarProceso(m_pMOMain, nullptr, nullptr))
        return false;
    // Reached only on success, so a failed run leaves the caller's value as it was.
    valor = m_datoRetorno;
    return true;
}
