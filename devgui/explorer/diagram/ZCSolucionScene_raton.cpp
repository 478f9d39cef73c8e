/*
 * Handles mouse and keyboard on the diagram. In the mode for inheritances a press puts a
 * translucent copy of the card under the pointer, moves carry it along, and the release finds the
 * target and lets Hereda() check, lock and change the box. m_arrastrado holds the copy and is what
 * tells the three handlers that a drag is going on. The keys choose the next card by comparing
 * positions, without regard to inheritance.
 */
#include "basegui/app/ZCMainWindow.h"
#include "core/model/ZCMapCaja.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/MotivoDelEstibador.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/explorer/diagram/ZCSolucionProyectoNode.h"
#include "devgui/explorer/diagram/ZCSolucionScene.h"

#include <QGraphicsSceneMouseEvent>
#include <QKeyEvent>
#include <QMessageBox>
#include <QPointer>

#include <cstdlib>

// An inheritance is drawn by dragging a box onto its heir. Keys go from card to card.

static void InformaHerencia(const QString& texto) { GetGestorMensajes()->Send(texto, ZCGestorMensajes::Informacion); }

// Looks at the topmost item only: null if nothing is there or if something other than a card
// covers the place.
ZCSolucionProyectoNode* ZCSolucionScene::GetNodoEn(const QPointF& donde) const
{
    return qgraphicsitem_cast<ZCSolucionProyectoNode*>(itemAt(donde, QTransform()));
}

void ZCSolucionScene::mousePressEvent(QGraphicsSceneMouseEvent* suceso)
{
    if (suceso->button() != Qt::LeftButton || Modo != CrearHerencia) {
        QGraphicsScene::mousePressEvent(suceso);
        return;
    }
    const ZCSolucionProyectoNode* nodo = GetNodoEn(suceso->scenePos());
    // No drag begins on empty ground, with m_enDisco set, or while another copy is still being
    // dragged.
    if (!nodo || m_enDisco || m_arrastrado)
        return;
    // The real card stays where it is. The copy is a second card for the same box, raised above
    // the others while it moves.
    auto* copia = new ZCSolucionProyectoNode(nodo->GetCaja(), false);
    copia->setPos(suceso->scenePos());
    copia->setOpacity(0.5);
    copia->setZValue(1005);
    addItem(copia);
    m_arrastrado = copia;
}

void ZCSolucionScene::mouseMoveEvent(QGraphicsSceneMouseEvent* suceso)
{
    if (m_arrastrado)
        m_arrastrado->setPos(suceso->scenePos());
    else
        QGraphicsScene::mouseMoveEvent(suceso);
}

void ZCSolucionScene::mouseReleaseEvent(QGraphicsSceneMouseEvent* suceso)
{
    if (!m_arrastrado) {
        QGraphicsScene::mouseReleaseEvent(suceso);
        return;
    }
    // Loading and locking rebuild the scene: from here on nothing is taken from its cards.
    const ZCMapCaja* arrastrada = m_arrastrado->GetCaja();
    // Copied out now, as Hereda() works with these values after the copy is deleted.
    const QString id = arrastrada->GetIdentificador();
    const ZCSitio* sitio = arrastrada->GetSitio();
    const int tipo = arrastrada->GetTipo();
    // Lowered so that a card standing higher is found instead of the copy. If the copy itself is
    // found, the drop ends without a message and without a change.
    m_arrastrado->setZValue(5);
    const QGraphicsItem* debajo = itemAt(suceso->scenePos(), QTransform());
    const auto* nodo = qgraphicsitem_cast<const ZCSolucionProyectoNode*>(debajo);
    const bool enNadie = nodo == m_arrastrado;
    // Only boxes in m_cajas can become heirs. A card of a shared solution may be dragged, but not
    // dropped upon.
    ZCMapCaja* destino = nodo && !enNadie && m_cajas.contains(nodo->GetCaja()) ? nodo->GetCaja() : nullptr;
    // Removed before the message box opens, since that runs its own event loop and mouse moves
    // would still find a drag in progress.
    delete m_arrastrado;
    m_arrastrado = nullptr;
    if (!nodo)
        QMessageBox::information(GetMainWindow(), tr("Herencia cancelada"), tr("Ha de soltar sobre un proyecto"),
                                 QMessageBox::Ok);
    else if (destino && destino->GetIdentificador() != id && Hereda(destino->GetIdentificador(), id, sitio, tipo))
        ResetAllEnlaces();
}

// Makes idDestino inherit id and returns true only if the inheritance was added. It takes
// identifiers because the boxes may be replaced on the way: the parent is loaded if the store does
// not have it, the rules are checked, the heir is locked, and the rules are checked again if the
// lock read it anew. The caller has already ruled out a box dropped on itself.
bool ZCSolucionScene::Hereda(const QString& idDestino, const QString& id, const ZCSitio* sitio, int tipo)
{
    ZCMapEstibador* estibador = GetEstibador();
    // Becomes null if the box is deleted while the other is loaded or the lock is obtained;
    // sePuede() tests for that.
    QPointer<ZCMapCaja> destino = estibador->GetCaja(idDestino);
    if (!destino)
        return false;
    // Checked before the parent is looked up, so a refused pair causes no loading.
    if (destino->GetTipo() == ZCMapCaja::cajaDatos && tipo == ZCMapCaja::cajaAplicacion) {
        InformaHerencia(tr("Los proyectos de datos no puede heredar de los de aplicación"));
        return false;
    }
    QPointer<ZCMapCaja> padre = estibador->GetCaja(id);
    if (!padre && tipo == ZCMapCaja::cajaAplicacion)
        padre = estibador->LoadCajaAplicacion(sitio, id, QString(), nullptr);
    else if (!padre)
        padre = estibador->LoadCajaDatos(sitio, id, QString(), nullptr);
    const auto sePuede = [&] {
        if (!padre || !destino) // the store has said why
            return false;
        // Both directions are searched through all ancestors: the first test refuses an
        // inheritance that already exists, perhaps indirectly, the second one that would close a
        // circle.
        if (destino->HeredasDeLaCaja_Recursivo(id)) {
            InformaHerencia(tr("El proyecto %1 ya hereda de %2").arg(destino->GetNombre(), padre->GetNombre()));
            return false;
        }
        if (padre->HeredasDeLaCaja_Recursivo(idDestino)) {
            InformaHerencia(tr("El proyecto %2 hereda de %1\nNo se aceptan redundancias cíclicas")
                                .arg(destino->GetNombre(), padre->GetNombre()));
            return false;
        }
        return true;
    };
    if (!sePuede())
        return false;
    bool releida = false;
    // A box that is already locked is not locked again, and releida then stays false.
    if (!destino->EstaBloqueada() && !estibador->BloquearCaja(destino, false, releida)) {
        QString motivo = tr("Herencia cancelada");
        const QString quien = QuienModifica(destino);
        if (!quien.isEmpty())
            motivo += QLatin1Char('\n') + quien;
        estibador->SendMensajeErrorBloqueoCaja(destino, motivo);
        return false;
    }
    // The lock may have brought a newer box.
    return (!releida || sePuede()) && destino->EstaBloqueada() && destino->AddCajaHeredada(padre);
}

void ZCSolucionScene::mouseDoubleClickEvent(QGraphicsSceneMouseEvent* suceso)
{
    const ZCSolucionProyectoNode* nodo = GetNodoEn(suceso->scenePos());
    // A receiver of the signal may delete this scene, so the base class is called only if it still
    // exists.
    const QPointer<QObject> esta = this;
    if (suceso->button() == Qt::LeftButton && nodo && m_cajas.contains(nodo->GetCaja()))
        emit signalProyectoActivado(nodo->GetCaja());
    if (esta)
        QGraphicsScene::mouseDoubleClickEvent(suceso);
}

void ZCSolucionScene::keyPressEvent(QKeyEvent* suceso)
{
    const QList<QGraphicsItem*> elegidos = selectedItems();
    // Null when nothing is selected or the first item selected is not a card; the arrow keys then
    // enter from the opposite side.
    auto* actual = elegidos.isEmpty() ? nullptr : qgraphicsitem_cast<ZCSolucionProyectoNode*>(elegidos.first());
    ZCSolucionProyectoNode* nuevo = nullptr;
    switch (suceso->key()) {
    case Qt::Key_Home: nuevo = GetItemMoreUp(); break;
    case Qt::Key_End: nuevo = GetItemMoreDown(); break;
    case Qt::Key_Left: nuevo = GetItemAtLeft(actual); break;
    case Qt::Key_Right: nuevo = GetItemAtRight(actual); break;
    case Qt::Key_Up: nuevo = GetItemAtUp(actual); break;
    case Qt::Key_Down: nuevo = GetItemAtDown(actual); break;
    case Qt::Key_Return:
    case Qt::Key_Enter:
        // Cards of shared solutions can be selected, but Enter does not activate them.
        if (actual && m_cajas.contains(actual->GetCaja()))
            emit signalProyectoActivado(actual->GetCaja());
        return;
    default: return;
    }
    // With no card further on in that direction the selection stays as it is.
    if (nuevo) {
        clearSelection();
        nuevo->setSelected(true);
    }
}

// Navigation

template<class F>
ZCSolucionProyectoNode* ZCSolucionScene::GetPrimero(F valor) const
{
    // The card with the smallest value wins, and the first one found on a tie. Without cards the
    // result is null.
    ZCSolucionProyectoNode* primero = nullptr;
    for (ZCSolucionProyectoNode* nodo : GetNodos())
        if (!primero || valor(nodo->pos()) < valor(primero->pos()))
            primero = nodo;
    return primero;
}

ZCSolucionProyectoNode* ZCSolucionScene::GetItemMoreUp() const
{
    return GetPrimero([](const QPointF& p) { return p.y(); });
}
ZCSolucionProyectoNode* ZCSolucionScene::GetItemMoreDown() const
{
    // y grows downwards, so its negative is smallest for the lowest card.
    return GetPrimero([](const QPointF& p) { return -p.y(); });
}
ZCSolucionProyectoNode* ZCSolucionScene::GetItemMoreLeft() const
{
    return GetPrimero([](const QPointF& p) { return p.x(); });
}
ZCSolucionProyectoNode* ZCSolucionScene::GetItemMoreRight() const
{
    return GetPrimero([](const QPointF& p) { return -p.x(); });
}

// Nearest card in a direction, where avance says how far a step leads that way. It must lead
// further than one icon, which leaves out the card itself and those roughly in line with it. With
// an icon of 32 and a move to the right, a card at (20, 0) is skipped, and one at (40, 10) with
// distance 50 wins over one at (100, 0).
template<class F>
ZCSolucionProyectoNode* ZCSolucionScene::GetVecino(const ZCSolucionProyectoNode* actual, F avance) const
{
    const int lado = GetMedidas(SizeIcono).icono;
    ZCSolucionProyectoNode* vecino = nullptr;
    int distancia = 0;
    for (ZCSolucionProyectoNode* nodo : GetNodos()) {
        const QPointF camino = nodo->pos() - actual->pos();
        if (avance(camino) <= lado)
            continue;
        // Horizontal and vertical distance added up, so a card off to the side loses against one
        // straight ahead at the same advance.
        const int suya = std::abs(qRound(camino.x())) + std::abs(qRound(camino.y()));
        if (!vecino || suya < distancia) {
            vecino = nodo;
            distancia = suya;
        }
    }
    return vecino;
}

// Without a card to start from, the selection comes in from the other side.
ZCSolucionProyectoNode* ZCSolucionScene::GetItemAtRight(ZCSolucionProyectoNode* actual) const
{
    return actual ? GetVecino(actual, [](const QPointF& p) { return p.x(); }) : GetItemMoreLeft();
}
ZCSolucionProyectoNode* ZCSolucionScene::GetItemAtLeft(ZCSolucionProyectoNode* actual) const
{
    return actual ? GetVecino(actual, [](const QPointF& p) { return -p.x(); }) : GetItemMoreRight();
}
// Upwards is the negative y direction of the scene.
ZCSolucionProyectoNode* ZCSolucionScene::GetItemAtUp(ZCSolucionProyectoNode* actual) const
{
    return actual ? GetVecino(actual, [](const QPointF& p) { return -p.y(); }) : GetItemMoreDown();
}
ZCSolucionProyectoNode* ZCSolucionScene::GetItemAtDown(ZCSolucionProyectoNode* actual) const
{
    return actual ? GetVecino(actual, [](const QPointF& p) { return p.y(); }) : GetItemMoreUp();
}
