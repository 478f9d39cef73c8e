/*
 * Paints a design picture directly on ordinary devices, but as a pixmap when the painter records
 * into a `QPicture`. The pixmap is made at the first such call and kept.
 */
#include "basegui/reports/DibujoDeInforme.h"

#include "basegui/drawing/ZCDrawer.h"

#include <QPaintEngine>
#include <QPainter>

void DibujoDeInforme::Pinta(QPainter* pintor, const QRect& lugar, int aspecto) const
{
    if (m_imagen.isNull())
        return;
    if (pintor->paintEngine()->type() != QPaintEngine::Picture) {
        ZCDrawer::DrawImage(pintor, lugar, aspecto, m_imagen);
        return;
    }
    if (m_paraPreliminar.isNull())
        m_paraPreliminar = QPixmap::fromImage(m_imagen);
    ZCDrawer::DrawPixmap(pintor, lugar, aspecto, m_paraPreliminar);
}
