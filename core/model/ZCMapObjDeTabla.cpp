#include "core/model/ZCMapObjDeTabla.h"

#include "core/model/ZCFoundMapObjetos.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/store/ZCMapEstibador.h"

#include <QDataStream>

ZCMapObjDeTabla::ZCMapObjDeTabla(const ZCMapObjDeTabla& otro) : ZCMapObjeto(otro), m_tabla(otro.m_tabla) {}

ZCMapObjeto& ZCMapObjDeTabla::operator=(const ZCMapObjeto& otro)
{
    AseguraEditable();
    if (otro.EsObjetoAsociadoTabla())
        m_tabla = static_cast<const ZCMapObjDeTabla&>(otro).m_tabla;
    return ZCMapObjeto::operator=(otro);
}

ZCMapObjDeTabla& ZCMapObjDeTabla::operator=(const ZCMapObjDeTabla& otro)
{
    *this = static_cast<const ZCMapObjeto&>(otro);
    return *this;
}

void ZCMapObjDeTabla::SetIgualA_Especial(const ZCMapObjeto& otro)
{
    AseguraEditable();
    if (otro.EsObjetoAsociadoTabla())
        m_tabla = static_cast<const ZCMapObjDeTabla&>(otro).m_tabla;
    ZCMapObjeto::SetIgualA_Especial(otro);
}

void ZCMapObjDeTabla::SetIdTabla(const ZCIdentificadorRef& tabla)
{
    if (tabla == m_tabla)
        return;
    AseguraEditable();
    m_tabla = tabla;
    SetModified();
}

bool ZCMapObjDeTabla::LoadBinary(QDataStream& s)
{
    if (!ZCMapObjeto::LoadBinary(s))
        return false;
    s >> m_tabla;
    return s.status() == QDataStream::Ok;
}

void ZCMapObjDeTabla::SaveBinary(QDataStream& s) const
{
    ZCMapObjeto::SaveBinary(s);
    s << m_tabla;
}

void ZCMapObjDeTabla::GetObjetosByContent(const QString& texto, ZCFoundMapObjetos& hallados,
                                          Qt::CaseSensitivity cs) const
{
    ZCMapObjeto::GetObjetosByContent(texto, hallados, cs);
    if (m_tabla.GetTexto().contains(texto, cs))
        hallados.add(this, ZCFoundMOItem::sitioTabla);
}

bool ZCMapObjDeTabla::OnChangeIDMapObjeto(EMITipoMapObjeto kind, const ZCIdentificadorRef& viejo,
                                          const ZCIdentificadorRef& nuevo)
{
    const bool cambiado = ZCMapObjeto::OnChangeIDMapObjeto(kind, viejo, nuevo);
    if (kind != moTabla || m_tabla != viejo)
        return cambiado;
    SetIdTabla(nuevo);
    return true;
}

bool ZCMapObjDeTabla::OnChangeIDMapObjeto(ZCMapObjeto* objeto, const ZCIdentificadorPrimario& nuevo)
{
    const bool cambiado = ZCMapObjeto::OnChangeIDMapObjeto(objeto, nuevo);
    if (objeto->GetTipo() != moTabla || objeto->GetFullID() != m_tabla)
        return cambiado;
    QString caja;
    ZCIdentificadorPrimario id;
    m_tabla.Partir(caja, id);
    ZCIdentificadorRef tabla;
    tabla.Componer(caja, nuevo);
    SetIdTabla(tabla);
    return true;
}

void ZCMapObjDeTabla::GetObjetosQueUsas(QList<ZCIdentificadorTotal>& usados) const
{
    usados.append(ZCIdentificadorTotal(moTabla, m_tabla));
    ZCMapObjeto::GetObjetosQueUsas(usados);
}

void ZCMapObjDeTabla::GetObjetosQueUsas(QList<ZCIdentificadorTotalConUsos>& usados) const
{
    ZCIdentificadorTotalConUsos tabla(moTabla, m_tabla);
    tabla.usos.append(ZCInspectorUsoItem(this, -1));
    usados.append(tabla);
    ZCMapObjeto::GetObjetosQueUsas(usados);
}

ZCIdentificadorRef GetIdTablaAsociada(const ZCMapObjeto* objeto)
{
    const ZCMapObjeto* principal = objeto->GetObjetoPrincipal();
    return principal->EsObjetoAsociadoTabla() ? static_cast<const ZCMapObjDeTabla*>(principal)->GetIdTabla()
                                              : ZCIdentificadorRef();
}

ZCMapObjeto* GetTablaAsociada(const ZCMapObjeto* objeto)
{
    return GetEstibador()->GetObjeto(moTabla, GetIdTablaAsociada(objeto));
}

static EMIOrigenDeDatos DeSuTabla(const ZCMapObjeto* objeto, ZCIdentificadorRef& tabla, EMIOrigenDeDatos origen)
{
    tabla = static_cast<const ZCMapObjDeTabla*>(objeto)->GetIdTabla();
    return origen;
}

EMIOrigenDeDatos GetOrigenFicha(ZCMapObjeto* objeto, ZCIdentificadorRef& tabla)
{
    return DeSuTabla(objeto, tabla, odFicha);
}
EMIOrigenDeDatos GetOrigenLista(ZCMapObjeto* objeto, ZCIdentificadorRef& tabla)
{
    return DeSuTabla(objeto, tabla, odLista);
}
EMIOrigenDeDatos GetDestinoFicha(ZCMapObjeto* objeto, ZCIdentificadorRef& tabla)
{
    return DeSuTabla(objeto, tabla, odFicha);
}
EMIOrigenDeDatos GetDestinoLista(ZCMapObjeto* objeto, ZCIdentificadorRef& tabla)
{
    return DeSuTabla(objeto, tabla, odLista);
}
