/*
 * Draws the marks of a layout over the whole device of a painter: a dashed frame with inner lines
 * for a grid, an arrow for a horizontal or vertical one, and nothing without a layout or for an
 * object that is neither control nor form. Draw picks the marks, and DibujaFlecha draws the arrow
 * in both directions.
 */
#include "devgui/designers/controls/ZCLayoutDrawer.h"

#include "core/kinds/Control.h"

#include <QPaintDevice>
#include <QPainter>

void ZCLayoutDrawer::Draw(QPainter* pintor, const ZCMapObjeto* objeto, QVector<int>* filas, QVector<int>* columnas)
{
    const bool esControl = objeto && objeto->GetTipo() == moControl;
    if (!esControl && (!objeto || objeto->GetTipo() != moFormulario))
        return;
    const EMITipoLayout tipo = esControl ? GetTipoLayoutControl(objeto) : GetTipoLayoutFormulario(objeto);
    // One less each way keeps the outline on the device: 100 by 40 pixels give a frame of 99 by
    // 39.
    const QRect marco(0, 0, pintor->device()->width() - 1, pintor->device()->height() - 1);
    const QColor claro = QColor(Qt::blue).lighter(170);
    switch (tipo) {
    case tlNinguno: break;
    case tlGrid: {
        QPen pluma(QBrush(Qt::blue), 1, Qt::DashLine, Qt::SquareCap, Qt::BevelJoin);
        pintor->setPen(pluma);
        pintor->drawRect(marco);
        pluma.setColor(claro);
        pintor->setPen(pluma);
        // Edges at 20, 50 and 90 give lines at 20 and 50. With an empty list the limit is -1 and
        // the loop does not run.
        for (int i = 0; filas && i < filas->size() - 1; ++i)
            pintor->drawLine(0, filas->at(i), marco.width(), filas->at(i));
        for (int i = 0; columnas && i < columnas->size() - 1; ++i)
            pintor->drawLine(columnas->at(i), 0, columnas->at(i), marco.height());
        break;
    }
    case tlHorizontal:
    case tlVertical:
        if (esControl) {
            pintor->setPen(Qt::blue);
            pintor->drawRect(marco);
            // DibujaFlecha uses the size of its rectangle and not its corner, so this shift is
            // what brings the arrow inside the frame. It stays on the painter after Draw returns.
            pintor->translate(1, 1);
        }
        pintor->setPen(claro);
        DibujaFlecha(pintor, esControl ? marco.adjusted(1, 1, -1, -1) : marco, tipo == tlHorizontal);
        break;
    }
}

void ZCLayoutDrawer::DibujaFlecha(QPainter* pintor, const QRect& rect, bool horizontal)
{
    if (!horizontal) {
        pintor->save();
        pintor->translate(rect.width(), 0);
        pintor->rotate(90);
        DibujaFlecha(pintor, QRect(rect.topLeft(), rect.size().transposed()), true);
        pintor->restore();
        return;
    }
    constexpr int punta = 18;
    const int largo = rect.width();
    const int medio = rect.height() / 2;
    pintor->drawLine(0, medio, largo, medio);
    pintor->drawLine(largo - punta, medio - punta / 2, largo, medio);
    pintor->drawLine(largo - punta, medio + punta / 2, largo, medio);
}
