#include "core/connectors/ZCGestorDllRun.h"

#include "core/values/ZCIdentificadorRef.h"

ZCDllRun* ZCGestorDllRun::GetDllRun(const ZCIdentificadorRef& libreria) const
{
    const auto i = m_mapDllRun.find(libreria.GetID());
    return i == m_mapDllRun.end() ? nullptr : i->second.get();
}

void ZCGestorDllRun::SetDllRun(const ZCIdentificadorRef& libreria, std::unique_ptr<ZCDllRun> enlace)
{
    m_mapDllRun[libreria.GetID()] = std::move(enlace);
}

ZCGestorDllRun* GetGestorRunDll()
{
    static ZCGestorDllRun gestor;
    return &gestor;
}
