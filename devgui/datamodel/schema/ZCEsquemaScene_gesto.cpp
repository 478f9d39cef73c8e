/*
 * Turns the mouse events of the diagram into one of two gestures, chosen by m_nModo. In Normal
 * mode the base class moves the items, while m_arrastre goes from Quieto to Pulsado on the press
 * and to Arrastrando or Rechazado once the mouse has gone far enough; TerminaArrastre() then
 * closes the step and announces what was moved. In the link modes a press on a box puts up a
 * provisional line, moves stretch it, and the release leads to CreaEnlace(), which adds the field
 * and has the links drawn anew.
 */
#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/EsquemaItem.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "devgui/datamodel/schema/ZCEsquemaEnlace.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"
#include "devgui/datamodel/schema/ZCEsquemaTextItem.h"
#include "devgui/editors/ZCMapObjetoEditView.h"

#include <QApplication>
#include <QGraphicsSceneMouseEvent>
#include <QMessageBox>

#include <cmath>

// What the mouse does: it moves items, or draws a link from one table to another.

void ZCEsquemaScene::SetModo(int nModo)
{
    // A half-drawn line belongs to the old mode; in Normal mode the release of the button would
    // not remove it.
    TerminaEnlace();
    m_nModo = nModo;
    if (nModo != Normal) {
        clearSelection();
        update();
    }
    for (ZCEsquemaTablaNode* nodo : GetNodos())
        nodo->setCursor(nModo == CrearPlural || nModo == CrearSingular ? Qt::PointingHandCursor : Qt::ArrowCursor);
}

ZCEsquemaTablaNode* ZCEsquemaScene::GetNodoEn(const QPointF& donde) const
{
    // Only the topmost item counts, apart from the provisional line under the mouse. A text that
    // covers a box hides it: the cast then gives null.
    for (QGraphicsItem* item : items(donde, Qt::IntersectsItemShape, Qt::DescendingOrder))
        if (item != m_pLineaEnlace)
            return qgraphicsitem_cast<ZCEsquemaTablaNode*>(item);
    return nullptr;
}

void ZCEsquemaScene::mousePressEvent(QGraphicsSceneMouseEvent* suceso)
{
    if (m_nModo == Normal) {
        m_pulsado = itemAt(suceso->scenePos(), QTransform());
        QGraphicsScene::mousePressEvent(suceso);
        // The base class has only now chosen the grabber, so this can't be asked earlier. A text
        // that is being written in doesn't start a drag.
        const QGraphicsItem* item = mouseGrabberItem();
        if (suceso->button() == Qt::LeftButton && item && (item->flags() & QGraphicsItem::ItemIsMovable) &&
            !(SeEscribe() && item == focusItem()))
            m_arrastre = Pulsado;
        return;
    }
    ZCEsquemaTablaNode* nodo = m_nModo != Mano && m_bEditable && suceso->button() == Qt::LeftButton && !m_pLineaEnlace
                                   ? GetNodoEn(suceso->scenePos())
                                   : nullptr;
    if (!nodo) {
        // An ignored press goes back to the view, which can then scroll by hand.
        suceso->ignore();
        return;
    }
    const QColor color =
        ZCEsquemaEnlace::GetColor(m_nModo == CrearPlural ? ZCEsquemaEnlace::Plural : ZCEsquemaEnlace::Singular);
    m_pNodoInicioEnlace = nodo;
    m_pLineaEnlace = addLine(QLineF(suceso->scenePos(), suceso->scenePos()),
                             QPen(QBrush(color, Qt::Dense4Pattern), 7, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    m_pLineaEnlace->setZValue(1e9);
}

void ZCEsquemaScene::mouseMoveEvent(QGraphicsSceneMouseEvent* suceso)
{
    if (m_pLineaEnlace)
        m_pLineaEnlace->setLine(QLineF(m_pLineaEnlace->line().p1(), suceso->scenePos()));
    if (m_arrastre == Pulsado) {
        // A hand that trembles moves nothing.
        const QPoint trecho = suceso->screenPos() - suceso->buttonDownScreenPos(Qt::LeftButton);
        // With a start distance of 10, a shift of 6 across and 3 down counts as 9 and is still a
        // click.
        if (trecho.manhattanLength() < QApplication::startDragDistance())
            return;
        // Asked once per drag, since m_arrastre is no longer Pulsado afterwards. After a refusal
        // the base class gets no moves, so the items stay where they are.
        m_arrastre = PuedeCambiar() ? Arrastrando : Rechazado;
    }
    if (m_arrastre == Rechazado)
        return;
    m_moviendo = true;
    QGraphicsScene::mouseMoveEvent(suceso);
    m_moviendo = false;
    if (!m_movidos.isEmpty())
        ColocaMovidos();
}

void ZCEsquemaScene::TerminaArrastre()
{
    // The members are emptied before anybody is told, so a listener that causes a loss of focus,
    // and with it a second call, finds nothing left to announce.
    const QSet<ZCMapObjeto*> movidos = m_arrastrados;
    m_arrastrados.clear();
    m_arrastre = Quieto;
    // The local takes over the step, whose destructor thus runs only after the last announcement.
    const std::unique_ptr<PasoEdicion> paso = std::move(m_paso);
    for (ZCMapObjeto* item : movidos)
        if (m_items.contains(item)) // whoever hears of one may delete others
            Anuncio::Modificacion(item, EsquemaItem_PosicionX, m_vista);
}

void ZCEsquemaScene::focusOutEvent(QFocusEvent* suceso)
{
    // Whoever saves or undoes takes the keyboard first. What has been moved until now is one step.
    TerminaArrastre();
    QGraphicsScene::focusOutEvent(suceso);
}

void ZCEsquemaScene::TerminaEnlace()
{
    delete m_pLineaEnlace;
    m_pLineaEnlace = nullptr;
    m_pNodoInicioEnlace = nullptr;
}

void ZCEsquemaScene::mouseReleaseEvent(QGraphicsSceneMouseEvent* suceso)
{
    if (m_nModo == Normal) {
        // Remembered here because TerminaArrastre() sets m_arrastre back to Quieto.
        const bool rechazado = m_arrastre == Rechazado;
        QGraphicsScene::mouseReleaseEvent(suceso);
        TerminaArrastre();
        if (rechazado)
            PuedeCambiar(true);
        return;
    }
    if (!m_pLineaEnlace) {
        suceso->ignore();
        return;
    }
    // Dialogs run events: by then the gesture is over, and nothing here is asked again.
    const ZCEsquemaTablaNode* hasta = GetNodoEn(suceso->scenePos());
    const QPointF trecho = suceso->scenePos() - m_pLineaEnlace->line().p1();
    const bool mismo = hasta == m_pNodoInicioEnlace;
    // These pointers become null if a table or the scene is deleted while a dialog is open; they
    // are tested before CreaEnlace().
    const QPointer<ZCMapObjeto> tablaDesde = m_pNodoInicioEnlace->GetTabla();
    const QPointer<ZCMapObjeto> tablaHasta = hasta ? hasta->GetTabla() : nullptr;
    const QPointer<ZCEsquemaScene> yo(this);
    TerminaEnlace();
    if (!hasta) {
        QMessageBox::information(GetMainWindow(), tr("Enlace cancelado"), tr("Ha de soltar sobre un nodo tabla"));
        return;
    }
    if (mismo) {
        // A plain click also begins and ends on the same box. Up to 4 units both ways it is
        // dropped without a word; a shift of 5 asks whether the table shall link to itself.
        if ((std::abs(trecho.x()) <= 4 && std::abs(trecho.y()) <= 4) || !tablaDesde)
            return;
        if (QMessageBox::question(GetMainWindow(), tr("Enlace entre tablas"),
                                  tr("¿Confirma el auto-enlace de %1?").arg(tablaDesde->GetNombre())) !=
            QMessageBox::Yes)
            return;
    }
    if (yo && tablaDesde && tablaHasta)
        CreaEnlace(tablaDesde, tablaHasta);
}

void ZCEsquemaScene::CreaEnlace(ZCMapObjeto* desde, ZCMapObjeto* hasta)
{
    const bool plural = m_nModo == CrearPlural;
    // The detail table gets the field, which points to the master. Drawn from A to B, a plural
    // link gives B a field to A, and a singular one gives A a field to B.
    ZCMapObjeto* maestra = plural ? desde : hasta;
    ZCMapObjeto* detalle = plural ? hasta : desde;
    if (!EsTablaMaestra(maestra)) {
        QMessageBox::information(
            GetMainWindow(), tr("Enlace cancelado"),
            tr("%1 es un histórico: no tiene registros a los que apuntar").arg(maestra->GetNombre()));
        return;
    }
    {
        // The step belongs to the table that gets the field, perhaps in another box than the diagram's.
        const PasoEdicion paso(ZCMapObjetoEditView::GetPila(detalle), detalle,
                               plural ? tr("Crear enlace plural") : tr("Crear enlace singular"));
        if (!paso)
            return;
        // Declared after paso, so it is destroyed first, while the step is still open. The block
        // ends both before the links are drawn anew.
        Anuncio aviso = Anuncio::Insercion(detalle, moCampo, m_vista);
        aviso.SetNuevo(CrearEnlace(maestra, detalle, true));
    }
    ResetAllEnlaces();
}

void ZCEsquemaScene::mouseDoubleClickEvent(QGraphicsSceneMouseEvent* suceso)
{
    // Whoever receives tablaActivada may delete the scene; then the base class must not be called.
    const QPointer<ZCEsquemaScene> yo(this);
    if (m_nModo == Normal && suceso->button() == Qt::LeftButton)
        if (const ZCEsquemaTablaNode* nodo = GetNodoEn(suceso->scenePos()))
            emit tablaActivada(nodo->GetTabla());
    if (yo)
        QGraphicsScene::mouseDoubleClickEvent(suceso);
}
