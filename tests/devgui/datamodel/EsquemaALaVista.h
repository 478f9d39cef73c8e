/*
 * Turns a diagram into text that tests can compare, and drags in it as a hand would. One helper
 * writes a line for each item of a scene, so that two scenes match when their lists do. The other
 * takes points in coordinates of the view's viewport, not of the scene, and sends the events
 * there.
 */
#pragma once

#include "core/model/ZCMapObjeto.h"
#include "devgui/datamodel/schema/ZCEsquemaEnlace.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"
#include "devgui/datamodel/schema/ZCEsquemaTextItem.h"

#include <QApplication>
#include <QGraphicsView>
#include <QMouseEvent>
#include <QtTest>

/// What a diagram shows: all lines, by what they tie together, and the places and texts of all items.
inline QStringList LoQueMuestra(const ZCEsquemaScene* escena)
{
    QStringList todo;
    for (const QGraphicsItem* item : escena->items()) {
        const ZCMapObjeto* mo = ZCEsquemaScene::GetMOItem(item);
        QString texto = QStringLiteral("%1 %2,%3 %4 %5")
                            .arg(item->type())
                            .arg(item->x())
                            .arg(item->y())
                            .arg(item->zValue())
                            .arg(mo ? mo->GetIdentificador().GetTexto() : QString());
        if (const auto* nodo = qgraphicsitem_cast<const ZCEsquemaTablaNode*>(item))
            texto += nodo->GetTexto() + nodo->m_font.toString() + nodo->m_colorFondo.name(QColor::HexArgb);
        if (const auto* escrito = qgraphicsitem_cast<const ZCEsquemaTextItem*>(item))
            texto += escrito->toPlainText() + escrito->font().toString();
        // A link is told by its type, the texts of both its ends, tooltip, colour and length. The
        // length, to two decimals, shows whether the line has followed a table that moved.
        if (const auto* enlace = qgraphicsitem_cast<const ZCEsquemaEnlace*>(item))
            texto += QStringLiteral("%1 %2 %3 %4 %5 %6")
                         .arg(enlace->m_nTipo)
                         .arg(enlace->m_pNodoOrigen->GetTexto(), enlace->m_pNodoDestino->GetTexto(), enlace->toolTip(),
                              enlace->m_color.name())
                         .arg(enlace->line().length(), 0, 'f', 2);
        todo.append(texto);
    }
    // Sorted, as items() gives the stacking order, which may differ between two scenes that look
    // the same.
    todo.sort();
    return todo;
}

/// By mouse, in the view of a diagram
inline void ArrastraEnEsquema(QGraphicsView* vista, const QPoint& desde, const QPoint& hasta)
{
    QWidget* lienzo = vista->viewport();
    QTest::mousePress(lienzo, Qt::LeftButton, {}, desde);
    // From (0,0) to (90,30) the moves go to (30,10), (45,15) and (90,30).
    for (const QPoint& punto : {(desde * 2 + hasta) / 3, (desde + hasta) / 2, hasta}) {
        // The left button is given as held, without which the move would be no drag.
        QMouseEvent mueve(QEvent::MouseMove, punto, lienzo->mapToGlobal(punto), Qt::NoButton, Qt::LeftButton, {});
        QApplication::sendEvent(lienzo, &mueve);
    }
    QTest::mouseRelease(lienzo, Qt::LeftButton, {}, hasta);
}
