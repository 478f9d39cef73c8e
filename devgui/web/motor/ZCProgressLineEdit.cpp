#include "devgui/web/motor/ZCProgressLineEdit.h"

#include <QLinearGradient>
#include <QPainter>
#include <QStyleOptionFrame>

void ZCProgressLineEdit::paintEvent(QPaintEvent* evento)
{
    QLineEdit::paintEvent(evento);
    if (m_nProgress <= 0 || hasFocus())
        return;
    QStyleOptionFrame opcion;
    initStyleOption(&opcion);
    QRect zona = style()->subElementRect(QStyle::SE_LineEditContents, &opcion, this);
    zona.setWidth(zona.width() * qMin(m_nProgress, 100) / 100);

    // Laid over the text, so thin that the text stays legible and nothing of the palette has to change.
    const QColor color(116, 192, 250, 90);
    QLinearGradient tono(0, 0, 0, height());
    tono.setColorAt(0, Qt::transparent);
    tono.setColorAt(0.15, color);
    tono.setColorAt(0.85, color);
    tono.setColorAt(1, Qt::transparent);
    QPainter(this).fillRect(zona, tono);
}

#include "moc_ZCProgressLineEdit.cpp"
