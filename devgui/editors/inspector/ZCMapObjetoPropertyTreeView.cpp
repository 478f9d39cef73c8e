/*
 * Keeps the inspector's place while its model goes from one object to another. Hooked up in
 * setModel, the view stores the place before a reset and restores it afterwards, or opens the root
 * if nothing has been stored yet. An edit still open is committed when the source model emits
 * cambiaraObjeto.
 */
#include "devgui/editors/inspector/ZCMapObjetoPropertyTreeView.h"

#include "basegui/models/ZCModelIndexSource.h"
#include "devgui/editors/LugarArbol.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyDelegate.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyModel.h"

#include <QAbstractProxyModel>
#include <QHeaderView>
#include <QPainter>

ZCMapObjetoPropertyTreeView::ZCMapObjetoPropertyTreeView(QWidget* parent)
    : ZCPropertyTreeView(parent), m_lugar(new LugarArbol(this))
{
    // setItemDelegate() does not delete the delegate it replaces, so the one that the base
    // constructor made goes first.
    delete itemDelegate();
    setItemDelegate(new ZCMapObjetoPropertyDelegate(this));
}

void ZCMapObjetoPropertyTreeView::setModel(QAbstractItemModel* modelo)
{
    ZCPropertyTreeView::setModel(modelo);
    const QAbstractItemModel* fuente = modelo;
    // The signal belongs to the source model, so any chain of proxies is followed down to it; a
    // null model ends the loop at once.
    while (const auto* proxy = qobject_cast<const QAbstractProxyModel*>(fuente))
        fuente = proxy->sourceModel();
    if (const auto* propiedades = qobject_cast<const ZCMapObjetoPropertyModel*>(fuente))
        connect(propiedades, &ZCMapObjetoPropertyModel::cambiaraObjeto, this,
                &ZCMapObjetoPropertyTreeView::GuardaEditor);
    if (!modelo)
        return;
    // What an empty inspector shows is no place to come back to, nor are rows that tell nothing any more.
    connect(modelo, &QAbstractItemModel::modelAboutToBeReset, this, [this] {
        if (model()->rowCount() > 0 && model()->index(0, 0).data().isValid())
            m_lugar->Guarda();
    });
    connect(modelo, &QAbstractItemModel::modelReset, this, &ZCMapObjetoPropertyTreeView::Repone);
    // A model that is already filled sends no reset, so its place is set here.
    Repone();
}

void ZCMapObjetoPropertyTreeView::Repone()
{
    if (model()->rowCount() == 0)
        return;
    if (m_lugar->IsEmpty())
        OnExpandRoot();
    else
        m_lugar->Repone();
}

// Passing the current row as the previous one makes the base class commit its editor.
void ZCMapObjetoPropertyTreeView::GuardaEditor()
{
    // As when the current row changes; the keyboard may be anywhere.
    if (state() == EditingState)
        currentChanged(QModelIndex(), currentIndex());
}

void ZCMapObjetoPropertyTreeView::OnExpandRoot()
{
    if (model())
        expand(model()->index(0, 0));
}

QModelIndex ZCMapObjetoPropertyTreeView::moveCursor(CursorAction accion, Qt::KeyboardModifiers teclas)
{
    const QModelIndex fila = ZCPropertyTreeView::moveCursor(accion, teclas);
    const ZCModelIndexSource fuente(fila);
    const auto* modelo = qobject_cast<const ZCMapObjetoPropertyModel*>(fuente.model());
    // A Tab that lands on the pcEstilos row goes one row further in the same direction.
    if ((accion != MoveNext && accion != MovePrevious) || !modelo || modelo->GetPropiedadComun(fuente) != pcEstilos)
        return fila;
    return accion == MoveNext ? indexBelow(fila) : indexAbove(fila);
}

void ZCMapObjetoPropertyTreeView::drawBranches(QPainter* painter, const QRect& rect, const QModelIndex& index) const
{
    const ZCModelIndexSource fuente(index);
    const auto* modelo = qobject_cast<const ZCPropertyModel*>(fuente.model());
    // Folder rows are filled across the whole branch area, before the base class paints on top.
    if (modelo && modelo->GetItem(fuente)->GetTipo() == ZCPropertyModel::NodoCarpeta)
        painter->fillRect(rect, ZCPropertyDelegate::GetColorCanal(viewOptions()));
    ZCPropertyTreeView::drawBranches(painter, rect, index);
}

#include "moc_ZCMapObjetoPropertyTreeView.cpp"
