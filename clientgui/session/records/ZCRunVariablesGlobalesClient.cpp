/*
 * Keeps the global variables of a session in the store of the base class and matches those kept on
 * disk with the server. A read first brings the server's value into that store and then answers
 * from it, so after a failed fetch the last value known here is given. A write goes to the store
 * first and then to the server. Between the methods an index of -1 stands for a whole variable, 0
 * or more for an element of an array.
 */
#include "clientgui/session/records/ZCRunVariablesGlobalesClient.h"

#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/kinds/Variable.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/protocol/RemotoRunSesion.h"

ZCRunVariablesGlobalesClient::ZCRunVariablesGlobalesClient(ZCMainSucursalRunData* datos)
    : ZCRunVariables(datos->GetCaja()), m_datos(datos)
{
}

bool ZCRunVariablesGlobalesClient::EstaEnServidor(const ZCIdentificadorPrimario& id) const
{
    const ZCMapObjeto* variable = m_datos->GetCaja()->GetObjeto(moVariable, id);
    return variable && GetPersistenciaVariable(variable) == perDisco;
}

ZCDato* ZCRunVariablesGlobalesClient::GetDato(const ZCIdentificadorPrimario& id)
{
    if (EstaEnServidor(id))
        GetDatoFromServer(id, -1);
    // The constant form is the one of the base class, which only looks into the store; without the
    // cast this method would call itself for ever.
    return const_cast<const ZCRunVariablesGlobalesClient*>(this)->GetDato(id);
}

ZCDato* ZCRunVariablesGlobalesClient::GetDato(const ZCIdentificadorPrimario& id, int indice)
{
    // A negative index asks no server; what comes of it is left to the base class.
    if (indice >= 0 && EstaEnServidor(id))
        GetDatoFromServer(id, indice);
    return ZCRunVariables::GetDato(id, indice);
}

bool ZCRunVariablesGlobalesClient::LeeActual(const ZCIdentificadorPrimario& id, int indice, ZCDato& valor)
{
    if (EstaEnServidor(id))
        GetDatoFromServer(id, indice);
    return indice < 0 ? LeeDato(id, valor) : LeeDato(id, indice, valor);
}

void ZCRunVariablesGlobalesClient::SetDato(const ZCIdentificadorPrimario& id, const ZCDato& valor)
{
    ZCRunVariables::SetDato(id, valor);
    if (EstaEnServidor(id))
        SetDatoToServer(id, -1, valor);
}

bool ZCRunVariablesGlobalesClient::SetDato(const ZCIdentificadorPrimario& id, int indice, const ZCDato& valor)
{
    // What the base class refuses is not sent, so the server never gets a value that this store
    // did not take.
    if (!ZCRunVariables::SetDato(id, indice, valor))
        return false;
    if (EstaEnServidor(id))
        SetDatoToServer(id, indice, valor);
    return true;
}

void ZCRunVariablesGlobalesClient::Repon(const ZCIdentificadorPrimario& id, int indice, const ZCDato& escrito,
                                         const ZCDato& antes)
{
    ZCDato actual;
    // For a variable on the server the call carries the expected value along, and a code of 0
    // counts as written. Any other is compared here by its text: if `escrito` was 5 and somebody
    // has set 7 since, the texts differ and the 7 stays.
    const bool suyo = EstaEnServidor(id) ? !RemotoRunVariableSet(m_datos->GetServidor(), m_datos->GetEnganche(), id,
                                                                 indice, antes, &escrito)
                                         : (indice < 0 ? LeeDato(id, actual) : LeeDato(id, indice, actual)) &&
                                               actual.GetTexto() == escrito.GetTexto();
    if (!suyo)
        return;
    // The form of the base class, as the server already has `antes` by now.
    if (indice < 0)
        ZCRunVariables::SetDato(id, antes);
    else
        ZCRunVariables::SetDato(id, indice, antes);
}

bool ZCRunVariablesGlobalesClient::GetDatoFromServer(const ZCIdentificadorPrimario& id, int indice)
{
    ZCDato valor;
    const unsigned short codigo =
        RemotoRunVariableGet(m_datos->GetServidor(), m_datos->GetEnganche(), id, indice, valor);
    const QString operacion = QStringLiteral("GetDatoFromServer");
    if (!(LlamadaZatp::GetMotivoSinLeer() ? m_datos->Informa(codigo, operacion, id)
                                          : m_datos->InformaEnlace(codigo, operacion)))
        return false;
    // Stored through the base class: the SetDato of this class would send the value straight back
    // to the server.
    if (indice < 0)
        ZCRunVariables::SetDato(id, valor);
    else
        ZCRunVariables::SetDato(id, indice, valor);
    return true;
}

bool ZCRunVariablesGlobalesClient::SetDatoToServer(const ZCIdentificadorPrimario& id, int indice, const ZCDato& valor)
{
    // The user has to know that nobody else will see the value.
    return m_datos->Informa(RemotoRunVariableSet(m_datos->GetServidor(), m_datos->GetEnganche(), id, indice, valor),
                            QStringLiteral("SetDatoToServer"), id);
}
