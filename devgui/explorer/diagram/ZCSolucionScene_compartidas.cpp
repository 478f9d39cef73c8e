/*
 * Draws one block per shared solution: its cards, a frame around them and a black band with the
 * name on top. Two entry points pick the solutions, across the store or from one server, and clear
 * the earlier blocks first. The coordinates x and y pass from block to block and tell where the
 * next one may stand beside the last. ConstruyeEscena() lays out the cards inside a block.
 */
#include "core/model/ZCMapCaja.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/explorer/diagram/ZCSolucionProyectoNode.h"
#include "devgui/explorer/diagram/ZCSolucionScene.h"

#include <QBrush>
#include <QPen>

// The boxes of shared solutions, in framed blocks below those of the solution. What they have was asked of their
// servers and is kept until the user wants it read anew.

void ZCSolucionScene::ConstruyeAllSolucionesShared()
{
    RemoveCajasShared();
    double x = 0, y = 0;
    // With m_sitio set, the other shared solutions are taken; without it, those that are not
    // loaded.
    for (ZCSitio* sitio : GetEstibador()->GetSitios())
        if (sitio->estilo & ZCSitio::esCompartido && (m_sitio ? sitio != m_sitio : !sitio->cargado))
            ConstruyeSolucionShared(sitio, x, y);
}

void ZCSolucionScene::ConstruyeSolucionesSharedDelServer(const QString& servidor)
{
    RemoveCajasShared();
    double x = 0, y = 0;
    QList<ZCSitio*> sitios;
    GetEstibador()->GetSitiosDelServidor(servidor, sitios);
    for (ZCSitio* sitio : qAsConst(sitios))
        if (sitio->estilo & ZCSitio::esCompartido)
            ConstruyeSolucionShared(sitio, x, y);
}

void ZCSolucionScene::ConstruyeSolucionShared(ZCSitio* sitio, double& x, double& y)
{
    constexpr double margen = 8;
    // Recorded before the visibility test, so hidden solutions are in the list too.
    m_sitiosShared.append(sitio);
    if (!sitio->visible)
        return;
    QString clave;
    sitio->GetZRL(clave);
    if (!m_cabeceras.contains(clave)) {
        QList<ZCMapCaja*> leidas;
        GetEstibador()->LoadDirSitio(sitio, leidas);
        // An empty answer is stored as well, so the next build does not ask for it again.
        m_cabeceras.insert(clave, leidas);
    }
    const QList<ZCMapCaja*> cabeceras = m_cabeceras.value(clave);
    if (cabeceras.isEmpty())
        return;
    m_cajasShared += cabeceras;
    Olvida();

    const QRectF antes = sceneRect();
    setSceneRect(0, 0, 12000, 12000);
    QFont negrita;
    negrita.setWeight(QFont::Bold);
    QGraphicsSimpleTextItem* titulo = addSimpleText(sitio->nombre, negrita);
    titulo->setBrush(Qt::white);
    titulo->setZValue(2);
    const QSizeF texto = titulo->boundingRect().size();

    // Leaves room for the band above the frame. With a bottom of 300 and a text 16 high the cards
    // start at 326, the frame at 318 and the band at 302, 2 below what was there.
    QPointF posicion(margen, antes.bottom() + texto.height() + margen + 2);
    QList<ZCSolucionProyectoNode*> nodos;
    QRectF rect = ConstruyeEscena(cabeceras, posicion, true, nodos);
    rect.setWidth(qMax(rect.width(), texto.width()));
    rect.adjust(-margen, -margen, margen, margen);
    QGraphicsItem* marco = addRect(rect);
    const QRectF banda(rect.x(), rect.y() - texto.height(), rect.width(), texto.height());
    QGraphicsItem* cabecera = addRect(banda, QPen(Qt::black), QBrush(Qt::black));
    cabecera->setZValue(1);
    titulo->setPos(banda.x() + (banda.width() - texto.width()) / 2, banda.y());
    rect.setTop(banda.y());

    // On the line of the block before, while there is room.
    if (x != 0 && rect.width() + x <= qMax<double>(SizeVista.width(), antes.right())) {
        // A block is first built under the others, then moved to the right of the last one. Frame,
        // band, title and cards are separate items, so the same shift goes to each of them.
        const QPointF avance(x - rect.x(), y - rect.y());
        for (QGraphicsItem* item : {marco, cabecera, static_cast<QGraphicsItem*>(titulo)})
            item->moveBy(avance.x(), avance.y());
        for (ZCSolucionProyectoNode* nodo : qAsConst(nodos))
            nodo->moveBy(avance.x(), avance.y());
        rect.translate(avance);
    }
    // Shrinks the scene to its items again, because the next block reads its place from the bottom
    // of this rectangle.
    AjustaRectangulo();
    x = rect.right() + margen;
    y = rect.top();
}
