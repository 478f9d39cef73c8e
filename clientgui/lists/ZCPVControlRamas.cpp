/*
 * Puts a tree into a list view as its main widget and passes the tree's settings through to
 * scripts. The constructor makes the tree, ConectaArbol hooks up its signals, and MuestraActual
 * keeps the tree's current row in step with a position of the list. QTreeView has no selection
 * model before it gets a model, so the model has to be set before MuestraActual is called.
 */
#include "clientgui/lists/ZCPVControlRamas.h"

#include "basegui/models/ZCDragTreeView.h"

ZCPVControlRamas::ZCPVControlRamas(Tipo tipo, QWidget* padre)
    : ZCPVControlLista(tipo, padre), m_arbol(new ZCDragTreeView(this))
{
    SetMainWidget(m_arbol, 1);
}

void ZCPVControlRamas::ConectaArbol(bool dispara)
{
    SigueManos(m_arbol, dispara);
    connect(m_arbol, &ZCDragTreeView::iniciarDrag, this, &ZCPVControl::startDrag);
    if (GetObjetoMain()->TieneEstilo(eoUnaRamaAbierta))
        connect(m_arbol, &QTreeView::expanded, this, [this](const QModelIndex& abierta) {
            // With this style one branch per parent stays open: opening row 2 of four collapses
            // rows 0, 1 and 3. Siblings are taken in column 0, where QTreeView keeps the expanded
            // state; branches under other parents are not touched.
            for (int i = 0; i < m_arbol->model()->rowCount(abierta.parent()); ++i)
                if (i != abierta.row())
                    m_arbol->collapse(abierta.sibling(i, 0));
        });
}

void ZCPVControlRamas::MuestraActual(int posicion)
{
    const QModelIndex indice = GetIndice(posicion);
    if (!indice.isValid()) {
        // A position without an index leaves neither a selection nor a current row behind.
        m_arbol->selectionModel()->clear();
        return;
    }
    m_arbol->selectionModel()->setCurrentIndex(indice, QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows);
    m_arbol->scrollTo(indice);
}

bool ZCPVControlRamas::expandsOnDoubleClick() { return m_arbol->expandsOnDoubleClick(); }
void ZCPVControlRamas::setExpandsOnDoubleClick(bool bEnable) { m_arbol->setExpandsOnDoubleClick(bEnable); }
bool ZCPVControlRamas::isHeaderHidden() { return m_arbol->isHeaderHidden(); }
void ZCPVControlRamas::setHeaderHidden(bool bHide) { m_arbol->setHeaderHidden(bHide); }
int ZCPVControlRamas::indentation() { return m_arbol->indentation(); }
void ZCPVControlRamas::setIndentation(int nPixels) { m_arbol->setIndentation(nPixels); }
bool ZCPVControlRamas::itemsExpandable() { return m_arbol->itemsExpandable(); }
void ZCPVControlRamas::setItemsExpandable(bool bEnable) { m_arbol->setItemsExpandable(bEnable); }
bool ZCPVControlRamas::rootIsDecorated() { return m_arbol->rootIsDecorated(); }
void ZCPVControlRamas::setRootIsDecorated(bool bShow) { m_arbol->setRootIsDecorated(bShow); }
bool ZCPVControlRamas::uniformRowHeights() { return m_arbol->uniformRowHeights(); }
void ZCPVControlRamas::setUniformRowHeights(bool bUniform) { m_arbol->setUniformRowHeights(bUniform); }
void ZCPVControlRamas::collapseAll() { m_arbol->collapseAll(); }
void ZCPVControlRamas::expandAll() { m_arbol->expandAll(); }
// Depth counts from 0: 0 opens the top-level branches, 1 also opens their children.
void ZCPVControlRamas::expandToDepth(int nDepth) { m_arbol->expandToDepth(nDepth); }

#include "moc_ZCPVControlRamas.cpp"
