/*
 * Creates and finds the two ends of a TCP protocol. Each is an intercommunicator whose identifier
 * derives from its type, so the same type finds it again.
 */
#include "core/kinds/ProtocoloTCP.h"

void OnInitProtocoloTCP(ZCMapObjeto* o)
{
    CrearIntercomunicadorProtocoloTCP(o, comServidor);
    CrearIntercomunicadorProtocoloTCP(o, comCliente);
}

ZCMapObjeto* CrearIntercomunicadorProtocoloTCP(ZCMapObjeto* o, EMITipoIntercomunicador tipo)
{
    // May give null, which is passed on to the caller.
    ZCMapObjeto* intercomunicador = o->NewObjeto(moIntercomunicador);
    if (intercomunicador)
        intercomunicador->SetIdentificadorOnly(GetIDIntercomunicador(tipo), true); // nothing names it yet
    return intercomunicador;
}

ZCMapObjeto* GetIntercomunicadorProtocoloTCP(const ZCMapObjeto* o, EMITipoIntercomunicador tipo)
{
    return o->GetObjeto(moIntercomunicador, GetIDIntercomunicador(tipo));
}
