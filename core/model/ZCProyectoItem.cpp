/*
 * Copies, streams and places a single entry of the folder tree. Copying leaves out the parent,
 * since a copy belongs to no folder until one takes it in.
 */
#include "core/model/ZCProyectoItem.h"

#include "core/model/ZCProyectoCarpeta.h"
#include "core/values/Flujo.h"

ZCProyectoItem::ZCProyectoItem(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id) : m_kind(kind), m_id(id) {}

ZCProyectoItem::ZCProyectoItem(const ZCProyectoItem& otro)
    : ZCObjeto(otro), m_kind(otro.m_kind), m_id(otro.m_id), m_color(otro.m_color)
{
}

ZCProyectoItem& ZCProyectoItem::operator=(const ZCProyectoItem& otro)
{
    ZCObjeto::operator=(otro);
    m_kind = otro.m_kind;
    m_id = otro.m_id;
    m_color = otro.m_color;
    return *this;
}

bool ZCProyectoItem::EresDescendienteDe(const ZCProyectoCarpeta* carpeta) const
{
    // Starts at the item itself, so a folder counts as its own descendant.
    const ZCProyectoItem* item = this;
    while (item && item != carpeta)
        item = item->m_padre;
    return item;
}

bool ZCProyectoItem::LoadBinary(QDataStream& s)
{
    if (!ZCObjeto::LoadBinary(s))
        return false;
    s >> m_kind >> m_id;
    m_color = LeeColor(s);
    return s.status() == QDataStream::Ok;
}

void ZCProyectoItem::SaveBinary(QDataStream& s) const
{
    ZCObjeto::SaveBinary(s);
    // LoadBinary reads in this order; bytesMinimosHijo counts these three fields as 2 + 4 + 11
    // bytes.
    s << m_kind << m_id << m_color;
}
