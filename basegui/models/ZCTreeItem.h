#pragma once

#include <QList>
#include <QMultiHash>

#include <memory>

/// A node of a `ZCTreeModel`: somebody else's data, a type, and children that it owns. Its row and its place in the
/// tree are known without a search, and so is the node of a given data.
class ZCTreeItem
{
public:
    static constexpr int TipoRaiz = -1;

    explicit ZCTreeItem(void* pData = nullptr, int nTipo = TipoRaiz);
    /// Takes its subtree with it and leaves its parent.
    ~ZCTreeItem();
    ZCTreeItem(const ZCTreeItem&) = delete;
    ZCTreeItem& operator=(const ZCTreeItem&) = delete;

    void* GetData() const { return m_pData; }
    void SetData(void* pData);
    int GetTipo() const { return m_nTipo; }
    void SetTipo(int nTipo) { m_nTipo = nTipo; }
    /// Whether the children have been made.
    bool GetCargado() const { return m_bCargado; }
    void SetCargado(bool bCargado) { m_bCargado = bCargado; }

    ZCTreeItem* GetParent() const { return m_pParent; }
    const QList<ZCTreeItem*>& GetChilds() const { return m_aChilds; }
    int GetNumChilds() const { return m_aChilds.size(); }
    /// Null outside the children.
    ZCTreeItem* GetChildAt(int nRow) const { return m_aChilds.value(nRow, nullptr); }
    /// Its place among its parent's children; 0 for a root.
    int GetRow() const;

    ZCTreeItem* AddChild(void* pData, int nTipo);
    ZCTreeItem* InsertChild(int nRow, void* pData, int nTipo);
    void DeleteChild(int nRow);
    /// Deletes the children; they count as not loaded.
    void DeleteAllChilds();
    /// `DeleteAllChilds`, then other data.
    void ReinitRoot(void* pData);
    void swapChilds(int nRow1, int nRow2);
    void InvertirOrdenChilds();

    bool EsDescendienteDe(const ZCTreeItem* pItem) const;
    /// The first node with that data at or below this one among those that have been made; null when there is none.
    ZCTreeItem* FindData(void* pData) const;
    ZCTreeItem* FindData(void* pData, int nTipo) const;

private:
    using Indice = QMultiHash<void*, ZCTreeItem*>;

    ZCTreeItem* GetRaiz() const;
    ZCTreeItem* Busca(void* pData, const int* pnTipo) const;
    bool EstaAntesQue(const ZCTreeItem* pOtro) const;
    void AnadeAlIndice(Indice& indice) const;

    void* m_pData;
    int m_nTipo;
    bool m_bCargado = false;
    ZCTreeItem* m_pParent = nullptr;
    QList<ZCTreeItem*> m_aChilds;
    /// The row as last counted; the parent's first `m_nFilasContadas` children hold theirs right.
    mutable int m_nRow = 0;
    mutable int m_nFilasContadas = 0;
    /// Of a root only: every node below it by its data, made by the first search and kept from then on.
    mutable std::unique_ptr<Indice> m_pIndice;
};
