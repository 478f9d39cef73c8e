/*
 * Edits pairs of identifier and formula as the rows of a tree under one root item. Row n beneath
 * the root shows element n of m_aFormulas, so whatever adds, removes or swaps has to change both
 * alike. An edit arrives in the item first, and onItemChanged carries it into the list. While
 * m_rellenando is set, changes to items come from the code itself and are not taken for edits.
 * Call reInit first: it creates the root and gives the delegate its values.
 */
#include "devgui/formula/ZCEditFormulaIdentificadorList.h"

#include "basegui/models/ZCTreeWidget.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/formula/ZCFormulaIdentificadorListDelegate.h"
#include "devgui/formula/ZCTextoFormula.h"

#include <QScopedValueRollback>
#include <QVBoxLayout>

ZCEditFormulaIdentificadorList::ZCEditFormulaIdentificadorList(const QString& titulo, const QIcon& icono,
                                                               QWidget* parent)
    : QWidget(parent), m_arbol(new ZCTreeWidget), m_delegado(new ZCFormulaIdentificadorListDelegate(this)),
      m_titulo(titulo), m_icono(icono)
{
    m_arbol->setHeaderLabels({tr("Identificador"), tr("Fórmula")});
    m_delegado->ConVacio = false;
    m_arbol->setItemDelegate(m_delegado);
    m_arbol->setEditTriggers(QAbstractItemView::AllEditTriggers);
    connect(m_arbol, &QTreeWidget::currentItemChanged, this, &ZCEditFormulaIdentificadorList::currentItemChanged);
    connect(m_arbol, &QTreeWidget::itemChanged, this, &ZCEditFormulaIdentificadorList::onItemChanged);
    auto* layout = new QVBoxLayout(this);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->addWidget(m_arbol);
}

void ZCEditFormulaIdentificadorList::reInit(const QList<Par>& pares, const ZCMapObjeto* origen,
                                            const ZCMapObjeto* destino, const QList<QVariant>& valores)
{
    // Filling the rows emits itemChanged for each cell. The rollback restores the previous value
    // at the end of the scope.
    const QScopedValueRollback<bool> rellenando(m_rellenando, true);
    m_delegado->m_pMapOrigen = origen;
    m_delegado->m_pMapTabla = destino;
    // NewItem also draws on these values to find a free identifier.
    m_delegado->Valores = valores;
    m_aFormulas = pares;
    m_arbol->clear();
    // clear() has deleted the old root with its rows, so a new one is needed.
    m_raiz = new QTreeWidgetItem(m_arbol, {m_titulo});
    m_raiz->setIcon(0, m_icono);
    for (const Par& par : pares)
        AnadeFila(par);
    m_raiz->setExpanded(true);
    m_arbol->resizeColumnToContents(0);
}

QTreeWidgetItem* ZCEditFormulaIdentificadorList::AnadeFila(const Par& par)
{
    auto* item = new QTreeWidgetItem(m_raiz);
    // Only the rows are made editable; the root keeps the default flags, which do not include
    // editing.
    item->setFlags(Qt::ItemIsSelectable | Qt::ItemIsEditable | Qt::ItemIsEnabled);
    SetIdentificadorFormulaToItem(par, item);
    return item;
}

void ZCEditFormulaIdentificadorList::SetIdentificadorFormulaToItem(const Par& par, QTreeWidgetItem* item)
{
    const QString id = par.first.GetTexto();
    item->setData(0, Qt::DisplayRole, id);
    item->setData(0, Qt::UserRole, id);
    // The formula is shown in one line, but its full text is kept under UserRole. An editor has to
    // write it there, as that is where onItemChanged reads it.
    item->setData(1, Qt::DisplayRole, ZCTextoFormula::EnUnaLinea(par.second));
    item->setData(1, Qt::UserRole, par.second.GetTexto());
}

void ZCEditFormulaIdentificadorList::onItemChanged(QTreeWidgetItem* item, int column)
{
    // The root itself is no child of its own and gives -1, so changes to it are ignored.
    const int row = m_raiz ? m_raiz->indexOfChild(item) : -1;
    if (m_rellenando || row < 0 || row >= m_aFormulas.size())
        return;
    Par& par = m_aFormulas[row];
    const Par anterior = par;
    if (column == 0)
        par.first = ZCIdentificadorPrimario(item->data(0, Qt::EditRole).toString());
    else if (column == 1)
        par.second = ZCFormula(item->data(1, Qt::UserRole).toString());
    {
        // Writes the pair back so that both roles of each cell agree again after an edit that set
        // only one. Without the flag this would call the slot again.
        const QScopedValueRollback<bool> rellenando(m_rellenando, true);
        SetIdentificadorFormulaToItem(par, item);
    }
    // Storing a cell with unchanged content emits nothing.
    if (par != anterior)
        emit itemModificado();
}

void ZCEditFormulaIdentificadorList::SetEditable(bool editable)
{
    m_arbol->setEditTriggers(editable ? QAbstractItemView::AllEditTriggers : QAbstractItemView::NoEditTriggers);
}

int ZCEditFormulaIdentificadorList::GetCurrentItem() const
{
    // Also -1 when the root is the current item.
    return m_raiz && m_arbol->currentItem() ? m_raiz->indexOfChild(m_arbol->currentItem()) : -1;
}

void ZCEditFormulaIdentificadorList::NewItem()
{
    // Takes the first value that no pair uses yet: with A, B and C on offer and A and C taken, it
    // adds B. When all are taken, nothing happens.
    for (const QVariant& valor : qAsConst(m_delegado->Valores)) {
        const auto id = valor.value<ZCIdentificadorPrimario>();
        const auto usado = [&](const Par& par) { return par.first == id; };
        if (std::any_of(m_aFormulas.cbegin(), m_aFormulas.cend(), usado))
            continue;
        m_aFormulas.append({id, ZCFormula()});
        QTreeWidgetItem* item = nullptr;
        {
            const QScopedValueRollback<bool> rellenando(m_rellenando, true);
            item = AnadeFila(m_aFormulas.last());
        }
        // The flag is down again by now, so an edit that starts with the selection is stored.
        // AllEditTriggers includes the change of the current item.
        m_arbol->setCurrentItem(item);
        emit itemModificado();
        return;
    }
}

// Does not emit itemModificado, and neither does Intercambia; the caller has to note the change
// itself.
void ZCEditFormulaIdentificadorList::DeleteItem(int row)
{
    if (row < 0 || row >= m_aFormulas.size())
        return;
    const QScopedValueRollback<bool> rellenando(m_rellenando, true);
    // The list goes first, so that whoever hears of a new current item while the row is deleted
    // finds the list already shortened.
    m_aFormulas.removeAt(row);
    delete m_raiz->child(row);
}

/// The rows stay where they are and change their contents.
void ZCEditFormulaIdentificadorList::Intercambia(int row, int con)
{
    if (row < 0 || con < 0 || row >= m_aFormulas.size() || con >= m_aFormulas.size())
        return;
    m_arbol->setFocus(Qt::OtherFocusReason); // stores the open cell
    // Raised only after the focus has moved, since onItemChanged would otherwise ignore the cell
    // being stored.
    const QScopedValueRollback<bool> rellenando(m_rellenando, true);
    m_aFormulas.swapItemsAt(row, con);
    SetIdentificadorFormulaToItem(m_aFormulas.at(row), m_raiz->child(row));
    SetIdentificadorFormulaToItem(m_aFormulas.at(con), m_raiz->child(con));
    // The selection follows the moved pair, so it can be moved on repeatedly.
    m_arbol->setCurrentItem(m_raiz->child(con));
}

// At the ends the neighbour is -1 or the size of the list, and Intercambia refuses both.
void ZCEditFormulaIdentificadorList::SubirItem(int row) { Intercambia(row, row - 1); }
void ZCEditFormulaIdentificadorList::BajarItem(int row) { Intercambia(row, row + 1); }

#include "moc_ZCEditFormulaIdentificadorList.cpp"
