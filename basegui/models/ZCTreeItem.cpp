#include "basegui/models/ZCTreeItem.h"

#include <algorithm>

ZCTreeItem::ZCTreeItem(void* pData, int nTipo) : m_pData(pData), m_nTipo(nTipo) {}

ZCTreeItem::~ZCTreeItem()
{
    if (m_pParent) {
        const int nRow = GetRow();
        m_pParent->m_aChilds.removeAt(nRow);
        m_pParent->m_nFilasContadas = qMin(m_pParent->m_nFilasContadas, nRow);
    }
    DeleteAllChilds();
    if (m_pParent) {
        if (ZCTreeItem* pRaiz = m_pParent->GetRaiz(); pRaiz->m_pIndice)
            pRaiz->m_pIndice->remove(m_pData, this);
    }
}

void ZCTreeItem::SetData(void* pData)
{
    ZCTreeItem* pRaiz = GetRaiz();
    if (pRaiz->m_pIndice) {
        pRaiz->m_pIndice->remove(m_pData, this);
        pRaiz->m_pIndice->insert(pData, this);
    }
    m_pData = pData;
}

ZCTreeItem* ZCTreeItem::GetRaiz() const
{
    auto* pItem = const_cast<ZCTreeItem*>(this);
    while (pItem->m_pParent)
        pItem = pItem->m_pParent;
    return pItem;
}

int ZCTreeItem::GetRow() const
{
    if (!m_pParent)
        return 0;
    const QList<ZCTreeItem*>& aHermanos = m_pParent->m_aChilds;
    if (m_nRow >= m_pParent->m_nFilasContadas || aHermanos.at(m_nRow) != this) {
        for (int i = m_pParent->m_nFilasContadas; i < aHermanos.size(); ++i)
            aHermanos.at(i)->m_nRow = i;
        m_pParent->m_nFilasContadas = aHermanos.size();
    }
    return m_nRow;
}

ZCTreeItem* ZCTreeItem::AddChild(void* pData, int nTipo) { return InsertChild(m_aChilds.size(), pData, nTipo); }

ZCTreeItem* ZCTreeItem::InsertChild(int nRow, void* pData, int nTipo)
{
    nRow = qBound(0, nRow, m_aChilds.size());
    auto* pChild = new ZCTreeItem(pData, nTipo);
    pChild->m_pParent = this;
    pChild->m_nRow = nRow;
    if (nRow == m_aChilds.size() && m_nFilasContadas == nRow)
        ++m_nFilasContadas;
    else
        m_nFilasContadas = qMin(m_nFilasContadas, nRow);
    m_aChilds.insert(nRow, pChild);
    if (ZCTreeItem* pRaiz = GetRaiz(); pRaiz->m_pIndice)
        pRaiz->m_pIndice->insert(pData, pChild);
    return pChild;
}

void ZCTreeItem::DeleteChild(int nRow) { delete GetChildAt(nRow); }

void ZCTreeItem::DeleteAllChilds()
{
    // From the end, where nothing has to move.
    while (!m_aChilds.isEmpty())
        delete m_aChilds.last();
    m_bCargado = false;
}

void ZCTreeItem::ReinitRoot(void* pData)
{
    if (!m_pParent)
        m_pIndice.reset();
    DeleteAllChilds();
    SetData(pData);
}

void ZCTreeItem::swapChilds(int nRow1, int nRow2)
{
    if (!GetChildAt(nRow1) || !GetChildAt(nRow2))
        return;
    m_aChilds.swapItemsAt(nRow1, nRow2);
    m_nFilasContadas = qMin(m_nFilasContadas, qMin(nRow1, nRow2));
}

void ZCTreeItem::InvertirOrdenChilds()
{
    std::reverse(m_aChilds.begin(), m_aChilds.end());
    m_nFilasContadas = 0;
}

bool ZCTreeItem::EsDescendienteDe(const ZCTreeItem* pItem) const
{
    for (const ZCTreeItem* pAscendiente = m_pParent; pAscendiente; pAscendiente = pAscendiente->m_pParent) {
        if (pAscendiente == pItem)
            return true;
    }
    return false;
}

ZCTreeItem* ZCTreeItem::FindData(void* pData) const { return Busca(pData, nullptr); }
ZCTreeItem* ZCTreeItem::FindData(void* pData, int nTipo) const { return Busca(pData, &nTipo); }

ZCTreeItem* ZCTreeItem::Busca(void* pData, const int* pnTipo) const
{
    const ZCTreeItem* pRaiz = GetRaiz();
    if (!pRaiz->m_pIndice) {
        pRaiz->m_pIndice = std::make_unique<Indice>();
        pRaiz->AnadeAlIndice(*pRaiz->m_pIndice);
    }
    ZCTreeItem* pPrimero = nullptr;
    for (auto it = pRaiz->m_pIndice->constFind(pData); it != pRaiz->m_pIndice->constEnd() && it.key() == pData; ++it) {
        ZCTreeItem* pItem = it.value();
        if ((!pnTipo || pItem->m_nTipo == *pnTipo) && (pItem == this || pItem->EsDescendienteDe(this)) &&
            (!pPrimero || pItem->EstaAntesQue(pPrimero)))
            pPrimero = pItem;
    }
    return pPrimero;
}

void ZCTreeItem::AnadeAlIndice(Indice& indice) const
{
    indice.insert(m_pData, const_cast<ZCTreeItem*>(this));
    for (const ZCTreeItem* pChild : m_aChilds)
        pChild->AnadeAlIndice(indice);
}

bool ZCTreeItem::EstaAntesQue(const ZCTreeItem* pOtro) const
{
    const auto camino = [](const ZCTreeItem* pItem) {
        QList<int> anFilas;
        for (; pItem->m_pParent; pItem = pItem->m_pParent)
            anFilas.prepend(pItem->GetRow());
        return anFilas;
    };
    const QList<int> anEste = camino(this);
    const QList<int> anOtro = camino(pOtro);
    return std::lexicographical_compare(anEste.begin(), anEste.end(), anOtro.begin(), anOtro.end());
}
