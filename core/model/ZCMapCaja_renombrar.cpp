#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"

bool ZCMapCaja::OnChangeIDMapObjeto(EMITipoMapObjeto kind, const ZCIdentificadorRef& viejo,
                                    const ZCIdentificadorRef& nuevo)
{
    const bool cambiado =
        CambiaObjetos([&](ZCMapObjeto* objeto) { return objeto->OnChangeIDMapObjeto(kind, viejo, nuevo); });
    QString cajaVieja, cajaNueva;
    ZCIdentificadorPrimario idViejo, idNuevo;
    viejo.Partir(cajaVieja, idViejo);
    nuevo.Partir(cajaNueva, idNuevo);
    if (cajaVieja == m_id)
        m_proyecto.OnChangeIDMapObjeto(kind, idViejo, idNuevo);
    return cambiado;
}

bool ZCMapCaja::OnChangeIDMapObjeto(ZCMapObjeto* renombrado, const ZCIdentificadorPrimario& nuevo)
{
    const bool cambiado =
        CambiaObjetos([&](ZCMapObjeto* objeto) { return objeto->OnChangeIDMapObjeto(renombrado, nuevo); });
    if (renombrado->GetContenedor() == this)
        m_proyecto.OnChangeIDMapObjeto(renombrado->GetTipo(), renombrado->GetIdentificador(), nuevo);
    return cambiado;
}

bool ZCMapCaja::OnChangeIDCampo(const ZCIdentificadorRef& viejo, const ZCIdentificadorPrimario& nuevo)
{
    return CambiaObjetos([&](ZCMapObjeto* objeto) { return objeto->OnChangeIDCampo(viejo, nuevo); });
}

bool ZCMapCaja::OnChangeIDIndice(const ZCIdentificadorRef& viejo, const ZCIdentificadorPrimario& nuevo)
{
    return CambiaObjetos([&](ZCMapObjeto* objeto) { return objeto->OnChangeIDIndice(viejo, nuevo); });
}

bool ZCMapCaja::OnChangeIDHistorico(const ZCIdentificadorRef& viejo, const ZCIdentificadorPrimario& nuevo)
{
    return CambiaObjetos([&](ZCMapObjeto* objeto) { return objeto->OnChangeIDHistorico(viejo, nuevo); });
}

bool ZCMapCaja::OnChangeIDFuncionDll(const ZCIdentificadorRef& viejo, const ZCIdentificadorPrimario& nuevo)
{
    return CambiaObjetos([&](ZCMapObjeto* objeto) { return objeto->OnChangeIDFuncionDll(viejo, nuevo); });
}
