/*
 * Keeps the stacking order of the diagram and the size of its scene. Each layer has a fixed base
 * and a pair of counters in the scene, so moving to front or back means taking the next number
 * beyond one end. Moves of items arrive in SeHaMovido(), which stores the place; ColocaMovidos()
 * then places the lines of moved tables again and lets the scene grow.
 */
#include "core/kinds/Esquema.h"
#include "core/kinds/EsquemaItem.h"
#include "devgui/datamodel/schema/ZCEsquemaDibujoItem.h"
#include "devgui/datamodel/schema/ZCEsquemaEnlace.h"
#include "devgui/datamodel/schema/ZCEsquemaProcesoItem.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"
#include "devgui/datamodel/schema/ZCEsquemaSvgItem.h"
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"
#include "devgui/datamodel/schema/ZCEsquemaTextItem.h"

#include <QSet>

// What lies over what, and how far the diagram reaches.

namespace {

struct CapaEsquema
{
    double base;
    int* min;
    int* max;
};

// Lines have no counters and get null pointers, which the callers test before use. Both kinds of
// picture share one layer.
CapaEsquema GetCapa(ZCEsquemaScene& e, int tipo)
{
    switch (tipo) {
    case ZCEsquemaTablaNode::Type: return {100000000, &e.m_nZMinTablas, &e.m_nZMaxTablas};
    case ZCEsquemaTextItem::Type: return {1000000, &e.m_nZMinTextos, &e.m_nZMaxTextos};
    case ZCEsquemaDibujoItem::Type:
    case ZCEsquemaSvgItem::Type: return {0, &e.m_nZMinImagenes, &e.m_nZMaxImagenes};
    }
    return {0, nullptr, nullptr};
}

} // namespace

void ZCEsquemaScene::AjustarZMinMax(QGraphicsItem* item)
{
    const CapaEsquema capa = GetCapa(*this, item->type());
    if (!capa.min)
        return;
    // Counted from the base of the layer: a table at 100000005 counts as 5, so the next one in
    // front gets 100000006.
    const double z = item->zValue() - capa.base;
    if (z < *capa.min)
        *capa.min = int(z);
    if (z > *capa.max)
        *capa.max = int(z);
}

double ZCEsquemaScene::GetNextZMax(int nType)
{
    const CapaEsquema capa = GetCapa(*this, nType);
    // Raises the counter itself, so each call for a layer uses up a number.
    return capa.max ? capa.base + ++*capa.max : 0;
}

static void PonZEsquema(QGraphicsItem* item, double z)
{
    // The item changes its height on screen even if Escribe() then refuses to store it.
    item->setZValue(z);
    EscribeItemEsquema(item, [&] { SetZEsquemaItem(ZCEsquemaScene::GetMOItem(item), z); });
}

void ZCEsquemaScene::ZMoveToFront(QGraphicsItem* item)
{
    if (GetCapa(*this, item->type()).max)
        PonZEsquema(item, GetNextZMax(item->type()));
}

void ZCEsquemaScene::ZMoveToBack(QGraphicsItem* item)
{
    const CapaEsquema capa = GetCapa(*this, item->type());
    // For the first text sent back the counter goes from 0 to -1 and the text to 999999, below the
    // other texts and far above the base of the pictures.
    if (capa.min)
        PonZEsquema(item, capa.base + --*capa.min);
}

void ZCEsquemaScene::SeHaMovido(QGraphicsItem* item)
{
    ZCMapObjeto* mo = GetMOItem(item);
    // A place that was just read from the schema item equals the stored one, so Reinit() causes no
    // write and doesn't set m_tocado.
    if (mo && GetPointEsquemaItem(mo) != item->pos() && Escribe([&] { SetPointEsquemaItem(mo, item->pos()); })) {
        m_tocado = true;
        if (m_arrastre == Arrastrando)
            m_arrastrados.insert(mo);
    }
    // Noted even if nothing was stored, since the lines have to follow after an undo too. During a
    // group of moves they wait for one common ColocaMovidos().
    m_movidos.append(item);
    if (!m_moviendo)
        ColocaMovidos();
}

void ZCEsquemaScene::ColocaMovidos()
{
    // Each line once, though both its ends have moved.
    QSet<LineaEsquema*> lineas;
    const auto anade = [&lineas](const auto& lista) {
        for (LineaEsquema* linea : lista)
            lineas.insert(linea);
    };
    bool nodos = false;
    for (const QGraphicsItem* item : qAsConst(m_movidos))
        if (const auto* nodo = qgraphicsitem_cast<const ZCEsquemaTablaNode*>(item)) {
            nodos = true;
            anade(nodo->m_listEnlacesSalida);
            anade(nodo->m_listEnlacesEntrada);
            anade(nodo->m_listProcesosSalida);
            anade(nodo->m_listProcesosEntrada);
        }
    m_movidos.clear();
    for (LineaEsquema* linea : qAsConst(lineas))
        linea->updatePosition();
    if (nodos)
        AjustaRectFromItems();
}

void ZCEsquemaScene::AjustaRectFromItems()
{
    const QRectF todos = itemsBoundingRect();
    if (!PuedeCambiar() || sceneRect().contains(todos) || todos.isEmpty())
        return;
    // The scene only grows. With 500 by 400 from zero, an item reaching from -20 to 450 downwards
    // and within the old right edge makes it 520 by 450, starting at -20.
    setSceneRect(sceneRect().united(todos));
    Escribe([this] { SetSizeEsquema(m_pMOEsquema, sceneRect().size()); });
    update();
}

void ZCEsquemaScene::AjustaRectOrigenCero()
{
    const QRectF todos = itemsBoundingRect();
    const QPoint paso(todos.left() < 0 ? int(-todos.left()) : 0, todos.top() < 0 ? int(-todos.top()) : 0);
    if (!paso.isNull() && PuedeCambiar()) {
        m_moviendo = true;
        // Lines are left out because they follow their tables.
        for (QGraphicsItem* item : items())
            if (GetMOItem(item) && item->type() != ZCEsquemaProcesoItem::Type)
                item->moveBy(paso.x(), paso.y()); // stored as any move
        m_moviendo = false;
        ColocaMovidos();
    }
    AjustaRectFromItems();
}
