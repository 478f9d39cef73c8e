#include "core/connectors/ZCGestorDllRun.h"

#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCIdentificadorRef.h"

void ZCGestorDllRun::InitFromEstibador(const QString& servidor)
{
    const std::lock_guard<std::recursive_mutex> cierre(GetEstibador()->GetMutex());
    QList<const ZCMapObjeto*> librerias;
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasDatos() + GetEstibador()->GetCajasAplicacion())
        caja->GetObjetos(moDll, librerias);
    for (const ZCMapObjeto* libreria : qAsConst(librerias))
        SetDllRun(libreria->GetFullID(), std::make_unique<ZCDllRun>(libreria, servidor));
}

ZCDllRun* ZCGestorDllRun::GetDllRun(const ZCIdentificadorRef& libreria) const
{
    const auto i = m_mapDllRun.find(libreria.GetID());
    return i == m_mapDllRun.end() ? nullptr : i->second.get();
}

void ZCGestorDllRun::SetDllRun(const ZCIdentificadorRef& libreria, std::unique_ptr<ZCDllRun> enlace)
{
    ++m_generacion;
    m_mapDllRun[libreria.GetID()] = std::move(enlace);
}

ZCGestorDllRun* GetGestorRunDll()
{
    static ZCGestorDllRun gestor;
    return &gestor;
}
