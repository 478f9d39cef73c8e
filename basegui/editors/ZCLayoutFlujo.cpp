/*
 * Coloca breaks the rows both for heightForWidth, which only measures, and for setGeometry, which
 * also moves the items, so that the measured height and the real rows agree.
 */
#include "basegui/editors/ZCLayoutFlujo.h"

// The layout owns its items; the widgets in them belong to their parent.
ZCLayoutFlujo::~ZCLayoutFlujo() { qDeleteAll(m_items); }

QSize ZCLayoutFlujo::minimumSize() const
{
    QSize size;
    for (const QLayoutItem* item : m_items) {
        if (!item->isEmpty())
            size = size.expandedTo(item->minimumSize());
    }
    return size;
}

void ZCLayoutFlujo::setGeometry(const QRect& rect)
{
    QLayout::setGeometry(rect);
    Coloca(rect, true);
}

int ZCLayoutFlujo::Coloca(const QRect& rect, bool mueve) const
{
    // All rows are as high as the highest widget, so that everything in a row is in line.
    int altoFila = 0;
    for (const QLayoutItem* item : m_items) {
        if (!item->isEmpty())
            altoFila = qMax(altoFila, item->sizeHint().height());
    }
    int x = rect.x();
    int y = rect.y();
    for (QLayoutItem* item : m_items) {
        if (item->isEmpty())
            continue;
        const int ancho = item->sizeHint().width();
        // The first item of a row stays even when it is too wide. In a width of 100, items of 40,
        // 40 and 30 put the third in a second row, as 80 + 30 exceeds 100.
        if (x > rect.x() && x + ancho > rect.x() + rect.width()) {
            x = rect.x();
            y += altoFila;
        }
        if (mueve)
            item->setGeometry(QRect(x, y, ancho, altoFila));
        x += ancho;
    }
    return y + altoFila - rect.y();
}
