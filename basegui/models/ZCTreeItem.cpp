/*
 * Keeps a tree of owning nodes in which row numbers and searches by data are cached. Rows are
 * counted up to a mark in the parent; changes to the children lower the mark where needed, and
 * `GetRow` counts on from there when asked. The data index lives in the root, and once a search
 * has built it, insertion, deletion and `SetData` keep it up to date.
 */
#include "basegui/models/ZCTreeItem.h"

#include <algorithm>

ZCTreeItem::ZCTreeItem(void* data, int tipo) : m_data(data), m_nTipo(tipo) {}

ZCTreeItem::~ZCTreeItem()
{
    if (m_parent) {
        // Asked for while the parent still lists this node. The siblings behind it move up by one,
        // so only the rows before it stay counted.
        const int row = GetRow();
        m_parent->m_childs.removeAt(row);
        m_parent->m_filasContadas = qMin(m_parent->m_filasContadas, row);
    } else {
        m_indice.reset(); // so that nobody takes himself out of it one by one
    }
    DeleteAllChilds();
    // `m_parent` is still set, so the root can be reached although the parent's list no longer
    // holds this node.
    if (m_parent) {
        if (ZCTreeItem* raiz = m_parent->GetRaiz(); raiz->m_indice)
            raiz->m_indice->remove(m_data, this);
    }
}

void ZCTreeItem::SetData(void* data)
{
    ZCTreeItem* raiz = GetRaiz();
    if (raiz->m_indice) {
        raiz->m_indice->remove(m_data, this);
        raiz->m_indice->insert(data, this);
    }
    m_data = data;
}

ZCTreeItem* ZCTreeItem::GetRaiz() const
{
    auto* item = const_cast<ZCTreeItem*>(this);
    while (item->m_parent)
        item = item->m_parent;
    return item;
}

int ZCTreeItem::GetRow() const
{
    if (!m_parent)
        return 0;
    const QList<ZCTreeItem*>& hermanos = m_parent->m_childs;
    // A cached row holds only below the mark and if the list has this node there. With 5 children
    // and a mark of 2, asking the last one numbers rows 2 to 4 and moves the mark to 5.
    if (m_row >= m_parent->m_filasContadas || hermanos.at(m_row) != this) {
        for (int i = m_parent->m_filasContadas; i < hermanos.size(); ++i)
            hermanos.at(i)->m_row = i;
        m_parent->m_filasContadas = hermanos.size();
    }
    return m_row;
}

ZCTreeItem* ZCTreeItem::AddChild(void* data, int tipo) { return InsertChild(m_childs.size(), data, tipo); }

ZCTreeItem* ZCTreeItem::InsertChild(int row, void* data, int tipo)
{
    row = qBound(0, row, m_childs.size());
    auto* child = new ZCTreeItem(data, tipo);
    child->m_parent = this;
    child->m_row = row;
    // Appending to a fully counted list keeps it counted; any other insertion makes the rows from
    // there on stale.
    if (row == m_childs.size() && m_filasContadas == row)
        ++m_filasContadas;
    else
        m_filasContadas = qMin(m_filasContadas, row);
    m_childs.insert(row, child);
    if (ZCTreeItem* raiz = GetRaiz(); raiz->m_indice)
        raiz->m_indice->insert(data, child);
    return child;
}

void ZCTreeItem::DeleteChild(int row) { delete GetChildAt(row); }

void ZCTreeItem::DeleteAllChilds()
{
    // From the end, where nothing has to move.
    while (!m_childs.isEmpty())
        delete m_childs.last();
    m_cargado = false;
}

void ZCTreeItem::ReinitRoot(void* data)
{
    // Without the index, the deleted children need not be taken out of it; the next search builds
    // it anew.
    if (!m_parent)
        m_indice.reset();
    DeleteAllChilds();
    SetData(data);
}

void ZCTreeItem::swapChilds(int row1, int row2)
{
    if (!GetChildAt(row1) || !GetChildAt(row2))
        return;
    m_childs.swapItemsAt(row1, row2);
    m_filasContadas = qMin(m_filasContadas, qMin(row1, row2));
}

void ZCTreeItem::InvertirOrdenChilds()
{
    std::reverse(m_childs.begin(), m_childs.end());
    m_filasContadas = 0;
}

bool ZCTreeItem::EsDescendienteDe(const ZCTreeItem* item) const
{
    for (const ZCTreeItem* ascendiente = m_parent; ascendiente; ascendiente = ascendiente->m_parent) {
        if (ascendiente == item)
            return true;
    }
    return false;
}

ZCTreeItem* ZCTreeItem::FindData(void* data) const { return Busca(data, nullptr); }
ZCTreeItem* ZCTreeItem::FindData(void* data, int tipo) const { return Busca(data, &tipo); }

ZCTreeItem* ZCTreeItem::Busca(void* data, const int* pnTipo) const
{
    const ZCTreeItem* raiz = GetRaiz();
    if (!raiz->m_indice) {
        raiz->m_indice = std::make_unique<Indice>();
        raiz->AnadeAlIndice(*raiz->m_indice);
    }
    ZCTreeItem* primero = nullptr;
    // The hash yields equal keys in no order of the tree, so every match is looked at and the
    // foremost kept.
    for (auto it = raiz->m_indice->constFind(data); it != raiz->m_indice->constEnd() && it.key() == data; ++it) {
        ZCTreeItem* item = it.value();
        if ((!pnTipo || item->m_nTipo == *pnTipo) && (item == this || item->EsDescendienteDe(this)) &&
            (!primero || item->EstaAntesQue(primero)))
            primero = item;
    }
    return primero;
}

void ZCTreeItem::AnadeAlIndice(Indice& indice) const
{
    indice.insert(m_data, const_cast<ZCTreeItem*>(this));
    for (const ZCTreeItem* child : m_childs)
        child->AnadeAlIndice(indice);
}

bool ZCTreeItem::EstaAntesQue(const ZCTreeItem* otroItem) const
{
    const auto camino = [](const ZCTreeItem* item) {
        QList<int> filas;
        for (; item->m_parent; item = item->m_parent)
            filas.prepend(item->GetRow());
        return filas;
    };
    const QList<int> este = camino(this);
    const QList<int> otro = camino(otroItem);
    // Compares the rows on the way down from the root: {0, 2} comes before {1}, and {1} before its
    // own child {1, 0}.
    return std::lexicographical_compare(este.begin(), este.end(), otro.begin(), otro.end());
}
