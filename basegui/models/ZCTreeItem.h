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

    explicit ZCTreeItem(void* data = nullptr, int tipo = TipoRaiz);
    /// Takes its subtree with it and leaves its parent.
    ~ZCTreeItem();
    ZCTreeItem(const ZCTreeItem&) = delete;
    ZCTreeItem& operator=(const ZCTreeItem&) = delete;

    void* GetData() const { return m_data; }
    void SetData(void* data);
    int GetTipo() const { return m_nTipo; }
    void SetTipo(int tipo) { m_nTipo = tipo; }
    /// Whether the children have been made.
    bool GetCargado() const { return m_cargado; }
    void SetCargado(bool cargado) { m_cargado = cargado; }

    ZCTreeItem* GetParent() const { return m_parent; }
    const QList<ZCTreeItem*>& GetChilds() const { return m_childs; }
    int GetNumChilds() const { return m_childs.size(); }
    /// Null outside the children.
    ZCTreeItem* GetChildAt(int row) const { return m_childs.value(row, nullptr); }
    /// Its place among its parent's children; 0 for a root.
    int GetRow() const;

    ZCTreeItem* AddChild(void* data, int tipo);
    ZCTreeItem* InsertChild(int row, void* data, int tipo);
    void DeleteChild(int row);
    /// Deletes the children; they count as not loaded.
    void DeleteAllChilds();
    /// `DeleteAllChilds`, then other data.
    void ReinitRoot(void* data);
    void swapChilds(int row1, int row2);
    void InvertirOrdenChilds();

    bool EsDescendienteDe(const ZCTreeItem* item) const;
    /// The first node with that data at or below this one among those that have been made; null when there is none.
    ZCTreeItem* FindData(void* data) const;
    ZCTreeItem* FindData(void* data, int tipo) const;

private:
    using Indice = QMultiHash<void*, ZCTreeItem*>;

    ZCTreeItem* GetRaiz() const;
    ZCTreeItem* Busca(void* data, const int* pnTipo) const;
    bool EstaAntesQue(const ZCTreeItem* otro) const;
    void AnadeAlIndice(Indice& indice) const;

    void* m_data;
    int m_nTipo;
    bool m_cargado = false;
    ZCTreeItem* m_parent = nullptr;
    QList<ZCTreeItem*> m_childs;
    /// The row as last counted; the parent's first `m_filasContadas` children hold theirs right.
    mutable int m_row = 0;
    mutable int m_filasContadas = 0;
    /// Of a root only: every node below it by its data, made by the first search and kept from then on.
    mutable std::unique_ptr<Indice> m_indice;
};
