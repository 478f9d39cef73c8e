/*
 * Paints a header view as a flat footer strip instead of with the style's header look. The exposed
 * area is filled first; the base class then goes through the sections and has each one painted
 * from what the model answers at that moment. Nothing of the model is kept here.
 */
#include "basegui/models/ZCFootView.h"

#include "basegui/drawing/Lineas.h"
#include "basegui/drawing/ZCTonos.h"

#include <QPaintEvent>
#include <QPainter>
#include <QStyle>

ZCFootView::ZCFootView(Qt::Orientation orientacion, QWidget* parent) : QHeaderView(orientacion, parent)
{
    setSectionsClickable(false);
    setHighlightSections(false);
    setDefaultAlignment(Qt::AlignLeft | Qt::AlignVCenter);
    setFocusPolicy(Qt::NoFocus);
}

void ZCFootView::paintEvent(QPaintEvent* event)
{
    QPainter painter(viewport());
    painter.fillRect(event->rect(), palette().brush(QPalette::Button));
    // Qt allows one active painter on a device, so this one ends before the base class opens its
    // own on the viewport.
    painter.end();
    QHeaderView::paintEvent(event);
}

void ZCFootView::paintSection(QPainter* painter, const QRect& rect, int seccion) const
{
    if (!rect.isValid() || !model())
        return;
    const auto dato = [this, seccion](int role) { return model()->headerData(seccion, orientation(), role); };

    painter->save();
    painter->fillRect(rect, palette().brush(QPalette::Button));
    const QColor linea = ZCTonos::Linea(palette());
    // The dividing line stands where the section ends in reading direction, so it changes sides in
    // right-to-left layouts.
    if (isRightToLeft())
        PintaLinea(painter, rect.topLeft(), rect.bottomLeft(), linea);
    else
        PintaLinea(painter, rect.topRight(), rect.bottomRight(), linea);

    const QVariant fuente = dato(Qt::FontRole);
    painter->setFont(fuente.isValid() ? fuente.value<QFont>() : font());
    const QVariant color = dato(Qt::ForegroundRole);
    painter->setPen(color.canConvert<QBrush>() ? color.value<QBrush>().color() : palette().color(QPalette::ButtonText));
    const QVariant alineacion = dato(Qt::TextAlignmentRole);
    const int margen = style()->pixelMetric(QStyle::PM_FocusFrameHMargin, nullptr, this) + 1; // that of the cells
    const QRect area = rect.adjusted(margen, 0, -margen, 0);
    // Measured with the font set above; text wider than the section less both margins ends in an
    // ellipsis.
    const QString texto =
        painter->fontMetrics().elidedText(dato(Qt::DisplayRole).toString(), Qt::ElideRight, area.width());
    painter->drawText(area, alineacion.isValid() ? alineacion.toInt() : int(defaultAlignment()), texto);
    painter->restore();
}
