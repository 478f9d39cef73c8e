/*
 * Supplies formulas on the server with fields, global variables, functions and the session's user.
 * Field questions go through m_ficha and get a neutral answer when there is none, while variables
 * and functions come from m_datos and work either way. Both constructors end in PonSesion.
 */
#include "server/ZCServerCalculador.h"

#include "core/process/ZCProcesadorDatosSinOrigen.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerFicha.h"
#include "server/ZCServidor.h"

// The base class takes the record here, so ficha must have created it already; ficha and its data
// must also outlive the calculator.
ZCServerCalculador::ZCServerCalculador(ZCServerFicha* ficha)
    : ZCCalculadorRun(ficha->GetRegistro()), m_datos(ficha->GetDatos()), m_ficha(ficha)
{
    PonSesion();
}

ZCServerCalculador::ZCServerCalculador(ZCDatosServidor& datos, const ZCMapObjeto* principal)
    : ZCCalculadorRun(principal), m_datos(datos)
{
    PonSesion();
}

void ZCServerCalculador::PonSesion()
{
    // With an empty user name neither variable is set.
    enum { sysUserName = 4, sysIsAdministrator = 6 };
    const ZUser usuario = m_datos.GetUsuario();
    if (!usuario.m_nombre.isEmpty()) {
        SetVariableSistema(sysUserName, usuario.m_nombre);
        SetVariableSistema(sysIsAdministrator, unsigned(usuario.isAdministrator()));
    }
}

ZCDato ZCServerCalculador::RunMapFuncion(const ZCMapObjeto* funcion, QList<ZCDato>& argumentos)
{
    return ZCProcesadorDatosSinOrigen(m_datos, funcion).CalculaFuncion(argumentos);
}

const ZCRegistro* ZCServerCalculador::GetRegistro() const { return m_ficha ? m_ficha->GetRegistro() : nullptr; }

QString ZCServerCalculador::GetIPCliente() const { return m_datos.GetSesion() ? m_datos.GetSesion()->ip : QString(); }

ZCDato ZCServerCalculador::GetCampo(const QString& ruta)
{
    return m_ficha ? m_ficha->LeeParaFormula(*this, ruta, nullptr) : ZCDato();
}

ZCDato ZCServerCalculador::GetCampo(const QString& ruta, const QString& formato)
{
    return m_ficha ? m_ficha->LeeParaFormula(*this, ruta, &formato) : ZCDato();
}

ZCFicha* ZCServerCalculador::Sigue(const QString& ruta, int& campo)
{
    ZCFicha* ficha = m_ficha ? m_ficha->Sigue(ruta, campo) : nullptr;
    // A negative campo means that the path names no field; null with a valid campo is a link that
    // leads nowhere, which callers take as empty and unchanged.
    if (m_ficha && campo < 0)
        throwErrorCampoInexistente(ruta);
    return ficha;
}

bool ZCServerCalculador::IsEmptyCampo(const QString& ruta)
{
    int campo = -1;
    const ZCFicha* ficha = Sigue(ruta, campo);
    return !ficha || ficha->IsEmpty(campo);
}

bool ZCServerCalculador::HaCambiadoCampo(const QString& ruta)
{
    int campo = -1;
    const ZCFicha* ficha = Sigue(ruta, campo);
    return ficha && ficha->HaCambiado(campo);
}

ZCDato ZCServerCalculador::GetVariableGlobal(const ZCIdentificadorRef& ref)
{
    ZCDato valor;
    if (!m_datos.LeeVariable(ref, -1, valor))
        throwErrorVariableInexistente(ref.GetTexto());
    return valor;
}

ZCDato ZCServerCalculador::GetVariableGlobal(const ZCIdentificadorRef& ref, int indice)
{
    ZCDato valor;
    // The overload without an index passes -1 to LeeVariable, so a negative index must stop here:
    // -1 on X gives an error for "X[-1]".
    if (indice < 0 || !m_datos.LeeVariable(ref, indice, valor))
        throwErrorVariableInexistente(QStringLiteral("%1[%2]").arg(ref.GetTexto()).arg(indice));
    return valor;
}
