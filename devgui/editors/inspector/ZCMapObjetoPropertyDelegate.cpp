/*
 * Paints the inspector's two columns by the type of the tree node: a coloured band for folders,
 * the property painting for values of properties, the plain one for the rest.
 */
#include "devgui/editors/inspector/ZCMapObjetoPropertyDelegate.h"

#include "basegui/models/ZCModelIndexSource.h"
#include "devgui/editors/inspector/ZCPropertyModel.h"

#include <QPainter>

static int TipoNodoInspector(const QModelIndex& index)
{
    // The view may show a proxy, whose indices say nothing of the nodes. Any other model counts as
    // a root and is painted plainly.
    const ZCModelIndexSource fuente(index);
    const auto* modelo = qobject_cast<const ZCPropertyModel*>(fuente.model());
    return modelo ? modelo->GetItem(fuente)->GetTipo() : ZCTreeItem::TipoRaiz;
}

void ZCMapObjetoPropertyDelegate::drawDescripcion(QPainter* painter, const QStyleOptionViewItem& option,
                                                  const QModelIndex& index) const
{
    // The band comes first, as the text is painted over it.
    if (TipoNodoInspector(index) == ZCPropertyModel::NodoCarpeta)
        painter->fillRect(option.rect, GetColorCanal(option));
    QItemDelegate::paint(painter, option, index);
}

void ZCMapObjetoPropertyDelegate::drawValor(QPainter* painter, const QStyleOptionViewItem& option,
                                            const QModelIndex& index) const
{
    const int nodo = TipoNodoInspector(index);
    if (nodo == ZCPropertyModel::NodoCarpeta) {
        painter->fillRect(option.rect, GetColorCanal(option));
        return;
    }
    QStyleOptionViewItem negrita(option);
    negrita.font.setWeight(QFont::Bold);
    // The metrics do not follow the font by themselves; with the old ones bold text would be
    // measured too narrow.
    negrita.fontMetrics = QFontMetrics(negrita.font);
    if (nodo == ZCPropertyModel::NodoPropiedad)
        ZCMapDelegate::paint(painter, negrita, index);
    else
        QItemDelegate::paint(painter, negrita, index);
}

bool ZCMapObjetoPropertyDelegate::hayLineaSeparadora(const QModelIndex& index) const
{
    return TipoNodoInspector(index) == ZCPropertyModel::NodoPropiedad;
}

#include "moc_ZCMapObjetoPropertyDelegate.cpp"
