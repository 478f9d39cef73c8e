/*
 * Gives the tree a delegate that leaves the colours of the model alone on a light palette and
 * adapts them on a dark one.
 */
#include "devgui/process/ZCInstruccionesTreeView.h"

#include "basegui/drawing/ZCTonos.h"

void DelegadoInstrucciones::initStyleOption(QStyleOptionViewItem* option, const QModelIndex& index) const
{
    QStyledItemDelegate::initStyleOption(option, index);
    if (!ZCTonos::EsOscura(option->palette))
        return;
    const QVariant color = index.data(Qt::ForegroundRole);
    // Just the hue is kept. Saturation 150 and lightness 170, out of 255, make a dark blue a light
    // one.
    if (color.isValid())
        option->palette.setColor(QPalette::Text, QColor::fromHsl(color.value<QColor>().hslHue(), 150, 170));
    if (index.data(Qt::BackgroundRole).isValid())
        option->backgroundBrush = ZCTonos::Fondo(option->palette);
}

ZCInstruccionesTreeView::ZCInstruccionesTreeView(QWidget* parent) : ZCTreeView(parent)
{
    setItemDelegate(new DelegadoInstrucciones(this));
}

#include "moc_ZCInstruccionesTreeView.cpp"
