/*
 * Hands session and object on to the base template; the destructor is defined here, out of line.
 */
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"

ZCProcesadorSinOrigenClient::ZCProcesadorSinOrigenClient(ZCMainSucursalRun* sucursal, const ZCMapObjeto* objeto)
    : ZCProcesadorClient(*sucursal, objeto)
{
}

ZCProcesadorSinOrigenClient::~ZCProcesadorSinOrigenClient() = default;

#include "moc_ZCProcesadorSinOrigenClient.cpp"
