#include "basegui/editors/ZCLayoutFlujo.h"

ZCLayoutFlujo::~ZCLayoutFlujo() { qDeleteAll(m_aItems); }

QSize ZCLayoutFlujo::minimumSize() const
{
    QSize size;
    for (const QLayoutItem* pItem : m_aItems) {
        if (!pItem->isEmpty())
            size = size.expandedTo(pItem->minimumSize());
    }
    return size;
}

void ZCLayoutFlujo::setGeometry(const QRect& rect)
{
    QLayout::setGeometry(rect);
    Coloca(rect, true);
}

int ZCLayoutFlujo::Coloca(const QRect& rect, bool bMueve) const
{
    // All rows are as high as the highest widget, so that everything in a row is in line.
    int nAltoFila = 0;
    for (const QLayoutItem* pItem : m_aItems) {
        if (!pItem->isEmpty())
            nAltoFila = qMax(nAltoFila, pItem->sizeHint().height());
    }
    int x = rect.x();
    int y = rect.y();
    for (QLayoutItem* pItem : m_aItems) {
        if (pItem->isEmpty())
            continue;
        const int nAncho = pItem->sizeHint().width();
        if (x > rect.x() && x + nAncho > rect.x() + rect.width()) {
            x = rect.x();
            y += nAltoFila;
        }
        if (bMueve)
            pItem->setGeometry(QRect(x, y, nAncho, nAltoFila));
        x += nAncho;
    }
    return y + nAltoFila - rect.y();
}
