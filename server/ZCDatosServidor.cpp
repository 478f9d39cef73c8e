#include "server/ZCDatosServidor.h"

#include "core/store/ZCMapEstibador.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerFicha.h"
#include "server/ZCServidor.h"

ZCServerFicha* ZCDatosServidor::NuevaFicha(const ZCIdentificadorRef& ref)
{
    const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, ref);
    return tabla && m_servidor.instancias.GetTabla(tabla) ? new ZCServerFicha(*this, tabla) : nullptr;
}

bool ZCDatosServidor::LeeVariable(const ZCIdentificadorRef& variable, int indice, ZCDato& valor)
{
    bool hay = false;
    Lee([&](ZCAccesoDatos& acceso) { hay = acceso.GetVariable(variable, indice, valor); });
    return hay;
}
