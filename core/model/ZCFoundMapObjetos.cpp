/*
 * Collects the hits of a search by object. The list keeps the order and owns the items, while the
 * hash finds the item of an object, so both must change together.
 */
#include "core/model/ZCFoundMapObjetos.h"

ZCFoundMapObjetos::~ZCFoundMapObjetos() { clear(); }

void ZCFoundMapObjetos::clear()
{
    qDeleteAll(m_items);
    m_items.clear();
    m_porObjeto.clear();
}

ZCFoundMOItem* ZCFoundMapObjetos::find(const ZCMapObjeto* objeto) const { return m_porObjeto.value(objeto); }

ZCFoundMOItem* ZCFoundMapObjetos::add(const ZCMapObjeto* objeto)
{
    // A reference into the hash: a new object gets a null entry here, which is filled in below.
    ZCFoundMOItem*& item = m_porObjeto[objeto];
    if (!item) {
        item = new ZCFoundMOItem(objeto);
        m_items.append(item);
    }
    return item;
}

ZCFoundMOItem* ZCFoundMapObjetos::add(const ZCMapObjeto* objeto, int sitio)
{
    ZCFoundMOItem* item = add(objeto);
    item->sitios.append(sitio);
    return item;
}

ZCFoundMOItem* ZCFoundMapObjetos::add(const ZCMapObjeto* objeto, const QList<int>& sitios)
{
    ZCFoundMOItem* item = add(objeto);
    item->sitios.append(sitios);
    return item;
}

void ZCFoundMapObjetos::deleteItem(ZCFoundMOItem* item)
{
    // An item that is not in the list is left alone, and is not even dereferenced.
    if (!m_items.removeOne(item))
        return;
    m_porObjeto.remove(item->objeto);
    delete item;
}
