/*
 * Paints each cell's content first and the grid lines over it, so that no fill covers them. Folder
 * rows become one band in the gutter colour, with no value text and no line between the columns;
 * property rows get that line and a bold value. The kind of row comes from the source model
 * through TipoNodo. Editors and the focus frame are kept clear of the lines.
 */
#include "devgui/editors/inspector/ZCPropertyDelegate.h"

#include "basegui/editors/ZCComboTree.h"
#include "basegui/models/ZCModelIndexSource.h"
#include "devgui/editors/inspector/ZCPropertyModel.h"

#include <QPainter>

// An index whose source is no ZCPropertyModel counts as TipoRaiz.
static int TipoNodo(const QModelIndex& index)
{
    const ZCModelIndexSource fuente(index);
    const auto* modelo = qobject_cast<const ZCPropertyModel*>(fuente.model());
    return modelo ? modelo->GetItem(fuente)->GetTipo() : ZCTreeItem::TipoRaiz;
}

QColor ZCPropertyDelegate::GetColorCanal(const QStyleOptionViewItem& opcion)
{
    // Stays Disabled unless the view is enabled; then it depends on whether its window is active.
    QPalette::ColorGroup grupo = QPalette::Disabled;
    if (opcion.state & QStyle::State_Enabled)
        grupo = opcion.state & QStyle::State_Active ? QPalette::Active : QPalette::Inactive;
    return opcion.palette.color(grupo, QPalette::Button);
}

void ZCPropertyDelegate::paint(QPainter* painter, const QStyleOptionViewItem& option, const QModelIndex& index) const
{
    const QPen pluma = painter->pen();
    const QRect& celda = option.rect;
    const QColor canal = GetColorCanal(option);
    if (index.column() == 0)
        drawDescripcion(painter, option, index);
    else
        drawValor(painter, option, index);
    painter->setPen(canal);
    if (index.column() == 1 || hayLineaSeparadora(index))
        painter->drawLine(celda.topRight(), celda.bottomRight());
    painter->drawLine(celda.bottomLeft(), celda.bottomRight());
    painter->setPen(pluma);
}

void ZCPropertyDelegate::drawDescripcion(QPainter* painter, const QStyleOptionViewItem& option,
                                         const QModelIndex& index) const
{
    if (TipoNodo(index) == ZCPropertyModel::NodoCarpeta)
        painter->fillRect(option.rect, GetColorCanal(option));
    ZCMapDelegate::paint(painter, option, index);
}

void ZCPropertyDelegate::drawValor(QPainter* painter, const QStyleOptionViewItem& option,
                                   const QModelIndex& index) const
{
    if (TipoNodo(index) == ZCPropertyModel::NodoCarpeta) {
        painter->fillRect(option.rect, GetColorCanal(option));
        return;
    }
    // The option is const, so the bold font goes into a copy. The metrics must follow, or the text
    // would be measured by the old font.
    QStyleOptionViewItem negrita(option);
    negrita.font.setWeight(QFont::Bold);
    negrita.fontMetrics = QFontMetrics(negrita.font);
    ZCMapDelegate::paint(painter, negrita, index);
}

bool ZCPropertyDelegate::hayLineaSeparadora(const QModelIndex& index) const
{
    return TipoNodo(index) == ZCPropertyModel::NodoPropiedad;
}

void ZCPropertyDelegate::drawFocus(QPainter* painter, const QStyleOptionViewItem& option, const QRect& rect) const
{
    QItemDelegate::drawFocus(painter, option, rect.adjusted(0, 0, -1, -1)); // inside the lines
}

void ZCPropertyDelegate::updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem& option,
                                              const QModelIndex& index) const
{
    QItemDelegate::updateEditorGeometry(editor, option, index);
    if (qobject_cast<const ZCComboTree*>(editor)) // its choices bring the cell's picture along
        editor->setGeometry(option.rect);
    // One pixel less on the right and below leaves the grid lines visible: a geometry of 100 by 20
    // becomes 99 by 19.
    editor->setGeometry(editor->geometry().adjusted(0, 0, -1, -1));
}

#include "moc_ZCPropertyDelegate.cpp"
