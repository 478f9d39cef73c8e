#include "core/model/ZCMapErrorInfo.h"

#include <algorithm>

ZCMapErrorInfo::ZCMapErrorInfo(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id, ZCMapErrorInfo* padre)
    : m_kind(kind), m_id(id), m_padre(padre)
{
}

ZCMapErrorInfo::~ZCMapErrorInfo() { qDeleteAll(m_subobjetos); }

void ZCMapErrorInfo::AddErrorPropiedad(int propiedad, const QString& mensaje)
{
    m_errores.append({propiedad, mensaje});
}

ZCMapErrorInfo* ZCMapErrorInfo::AddSubObjeto(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id)
{
    m_subobjetos.append(new ZCMapErrorInfo(kind, id, this));
    return m_subobjetos.last();
}

void ZCMapErrorInfo::DelSubObjeto(ZCMapErrorInfo* subobjeto)
{
    m_subobjetos.removeOne(subobjeto);
    delete subobjeto;
}

bool ZCMapErrorInfo::TieneErrores() const
{
    return !m_errores.isEmpty() ||
           std::any_of(m_subobjetos.begin(), m_subobjetos.end(), [](const auto* s) { return s->TieneErrores(); });
}
