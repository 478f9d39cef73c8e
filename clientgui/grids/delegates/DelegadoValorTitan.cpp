/*
 * Draws a cell's value as text with the delegate's own font and alignment, and places editors over
 * the cell. The base paint calls initStyleOption, so paint itself only prepares the font and the
 * focus state.
 */
#include "clientgui/grids/delegates/DelegadoValorTitan.h"

#include "basegui/grid/GridModelController.h"

void DelegadoValorTitan::initStyleOption(QStyleOptionViewItem* opcion, const QModelIndex& indice) const
{
    QStyledItemDelegate::initStyleOption(opcion, indice);
    // The grid has painted the background that the model gives as its decoration.
    opcion->features &= ~QStyleOptionViewItem::HasDecoration;
    opcion->text = displayText(indice.data(), opcion->locale);
    opcion->displayAlignment = m_alineamiento;
}

QString DelegadoValorTitan::displayText(const QVariant& valor, const QLocale&) const
{
    return Qtitan::GridModelController::TextoDe(valor);
}

void DelegadoValorTitan::paint(QPainter* pintor, const QStyleOptionViewItem& opcion, const QModelIndex& indice) const
{
    QStyleOptionViewItem suya = opcion;
    // Attributes set in m_fuente win and the rest come from the cell; a default font changes
    // nothing.
    suya.font = m_fuente.resolve(opcion.font);
    suya.state.setFlag(QStyle::State_HasFocus, false);
    QStyledItemDelegate::paint(pintor, suya, indice);
}

void DelegadoValorTitan::updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem& opcion,
                                              const QModelIndex&) const
{
    editor->setGeometry(opcion.rect);
}

void DelegadoValorTitan::PonGrande(QWidget* editor, const QRect& celda, const QSize& minimo)
{
    QRect sitio(celda.topLeft(), celda.size().expandedTo(minimo));
    if (const QWidget* rejilla = editor->parentWidget()) {
        // In a grid 250 wide, an editor 100 wide at x 180 moves to x 150. One 300 wide ends at x
        // 0, cut to 250.
        sitio.moveRight(qMin(sitio.right(), rejilla->width() - 1));
        sitio.moveBottom(qMin(sitio.bottom(), rejilla->height() - 1));
        sitio.moveTopLeft(QPoint(qMax(0, sitio.x()), qMax(0, sitio.y())));
        sitio &= rejilla->rect();
    }
    editor->setGeometry(sitio);
}

#include "moc_DelegadoValorTitan.cpp"
