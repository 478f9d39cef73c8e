#include "basegui/models/ZCFootView.h"

#include "basegui/drawing/ZCTonos.h"

#include <QPaintEvent>
#include <QPainter>
#include <QStyle>

ZCFootView::ZCFootView(Qt::Orientation eOrientacion, QWidget* pParent) : QHeaderView(eOrientacion, pParent)
{
    setSectionsClickable(false);
    setHighlightSections(false);
    setDefaultAlignment(Qt::AlignLeft | Qt::AlignVCenter);
    setFocusPolicy(Qt::NoFocus);
}

void ZCFootView::paintEvent(QPaintEvent* pEvent)
{
    QPainter painter(viewport());
    painter.fillRect(pEvent->rect(), palette().brush(QPalette::Button));
    painter.end();
    QHeaderView::paintEvent(pEvent);
}

void ZCFootView::paintSection(QPainter* pPainter, const QRect& rect, int nSeccion) const
{
    if (!rect.isValid() || !model())
        return;
    const auto dato = [this, nSeccion](int nRole) { return model()->headerData(nSeccion, orientation(), nRole); };

    pPainter->save();
    pPainter->fillRect(rect, palette().brush(QPalette::Button));
    pPainter->setPen(ZCTonos::Linea(palette()));
    if (isRightToLeft())
        pPainter->drawLine(rect.topLeft(), rect.bottomLeft());
    else
        pPainter->drawLine(rect.topRight(), rect.bottomRight());

    const QVariant fuente = dato(Qt::FontRole);
    pPainter->setFont(fuente.isValid() ? fuente.value<QFont>() : font());
    const QVariant color = dato(Qt::ForegroundRole);
    pPainter->setPen(color.canConvert<QBrush>() ? color.value<QBrush>().color()
                                                : palette().color(QPalette::ButtonText));
    const QVariant alineacion = dato(Qt::TextAlignmentRole);
    const int nMargen = style()->pixelMetric(QStyle::PM_FocusFrameHMargin, nullptr, this) + 1; // that of the cells
    const QRect area = rect.adjusted(nMargen, 0, -nMargen, 0);
    const QString szTexto =
        pPainter->fontMetrics().elidedText(dato(Qt::DisplayRole).toString(), Qt::ElideRight, area.width());
    pPainter->drawText(area, alineacion.isValid() ? alineacion.toInt() : int(defaultAlignment()), szTexto);
    pPainter->restore();
}
