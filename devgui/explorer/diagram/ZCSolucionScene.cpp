/*
 * Keeps the boxes of the diagram and makes cards and arrows from them. The Init methods for disk
 * and memory collect boxes and hand them to Muestra(), which clears the scene, filters by type and
 * builds. Later changes go through Reconstruye(), which makes all items anew, or through
 * ResetAllEnlaces(), which renews the arrows and leaves the cards in place. m_enDisco tells
 * whether the scene owns m_cajas. Lookups by id and the sets of inherited boxes are cached, so a
 * change to boxes or inheritances has to be followed by Olvida().
 */
#include "devgui/explorer/diagram/ZCSolucionScene.h"

#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/explorer/diagram/ZCSolucionHerenciaArrow.h"
#include "devgui/explorer/diagram/ZCSolucionProyectoNode.h"

#include <QCursor>

#include <algorithm>

ZCSolucionScene::ZCSolucionScene(QObject* parent) : QGraphicsScene(parent) {}

// The base class deletes the items; this frees the boxes read from disk and the headers.
ZCSolucionScene::~ZCSolucionScene() { RemoveAllCajas(); }

const ZCSolucionScene::Medidas& ZCSolucionScene::GetMedidas(int sizeIcono)
{
    static const Medidas medidas[] = {{16, 30, 22}, {32, 36, 25}, {64, 70, 67}};
    // Any value but 0 and 1 takes the largest size, so the index stays in range.
    return medidas[sizeIcono == 0 || sizeIcono == 1 ? sizeIcono : 2];
}

// What is shown

void ZCSolucionScene::Muestra(ZCSitio* sitio, bool enDisco, const QList<ZCMapCaja*>& cajas, int tipo)
{
    // Has to run before m_enDisco is set: the old value tells whether the boxes held so far are to
    // be deleted.
    Limpiar();
    m_sitio = sitio;
    m_enDisco = enDisco;
    // Type 0 takes all boxes, 1 those of type cajaDatos and 2 the rest. A box from disk that is
    // filtered out has no other owner, so it is deleted at once.
    for (ZCMapCaja* caja : cajas)
        if (tipo == 0 || (tipo == 1) == (caja->GetTipo() == ZCMapCaja::cajaDatos))
            m_cajas.append(caja);
        else if (enDisco)
            delete caja;
    ConstruyeEscena();
    AjustaItemsSegunModo();
}

void ZCSolucionScene::InitFromEstibadorEnDisco(int tipo)
{
    QList<ZCMapCaja*> cajas;
    for (ZCSitio* sitio : GetEstibador()->GetSitios())
        GetEstibador()->LoadDirSitio(sitio, cajas);
    Muestra(nullptr, true, cajas, tipo);
}

void ZCSolucionScene::InitFromSitioEnDisco(ZCSitio* sitio, int tipo)
{
    QList<ZCMapCaja*> cajas;
    GetEstibador()->LoadDirSitio(sitio, cajas);
    Muestra(sitio, true, cajas, tipo);
}

void ZCSolucionScene::InitFromEstibadorEnMemoria(int tipo)
{
    // Limpiar(), which Muestra() calls, leaves this flag alone, so it can be set beforehand.
    m_verBloqueos = true;
    Muestra(nullptr, false, GetEstibador()->GetCajasDatos() + GetEstibador()->GetCajasAplicacion(), tipo);
}

void ZCSolucionScene::InitFromSitioEnMemoria(ZCSitio* sitio, int tipo)
{
    m_verBloqueos = true;
    QList<ZCMapCaja*> suyas;
    for (ZCMapCaja* caja : GetEstibador()->GetCajasDatos() + GetEstibador()->GetCajasAplicacion())
        if (caja->GetSitio() == sitio)
            suyas.append(caja);
    Muestra(sitio, false, suyas, tipo);
}

void ZCSolucionScene::InitFromServerSharedOnly(const QString& servidor)
{
    Limpiar();
    m_enDisco = false;
    m_verBloqueos = false;
    // Mode and server are set after Limpiar(), which puts them back to Edicion and empty.
    Modo = SoloCompartidas;
    m_servidor = servidor;
    ConstruyeEscena();
    AjustaItemsSegunModo();
}

void ZCSolucionScene::Limpiar()
{
    // The cards go first, since they point to the boxes that are removed below.
    Vacia();
    m_sitio = nullptr;
    RemoveAllCajas();
    // Leaving CrearHerencia rebuilds the scene at once. The boxes are already gone by then, so no
    // old one comes back.
    SetModo(Edicion);
    m_servidor.clear();
}

void ZCSolucionScene::Vacia()
{
    m_arrastrado = nullptr; // it goes with all others
    clear();
}

void ZCSolucionScene::RemoveAllCajas()
{
    // Boxes of the store are just forgotten here.
    if (m_enDisco)
        qDeleteAll(m_cajas);
    m_cajas.clear();
    RemoveCajasShared();
    for (const QList<ZCMapCaja*>& cabeceras : qAsConst(m_cabeceras))
        qDeleteAll(cabeceras);
    m_cabeceras.clear();
}

void ZCSolucionScene::RemoveCajasShared()
{
    m_sitiosShared.clear();
    // Nothing is deleted: headers in m_cabeceras stay until RemoveAllCajas() or Reinit().
    m_cajasShared.clear();
    Olvida();
}

void ZCSolucionScene::Olvida() const
{
    m_porId.clear();
    m_heredadas.clear();
}

bool ZCSolucionScene::TienesElSitio(ZCSitio* sitio) const
{
    return sitio == m_sitio || m_sitiosShared.contains(sitio) ||
           std::any_of(m_cajas.begin(), m_cajas.end(),
                       [sitio](const ZCMapCaja* caja) { return caja->GetSitio() == sitio; });
}

ZCMapCaja* ZCSolucionScene::GetCaja(const QString& id) const
{
    // The index is filled at the first question after Olvida(). The scene's own boxes go in first,
    // so with equal ids they win over shared ones. An unknown id gives null.
    if (m_porId.isEmpty())
        for (const auto* lista : {&m_cajas, &m_cajasShared})
            for (ZCMapCaja* caja : *lista)
                if (!m_porId.contains(caja->GetIdentificador()))
                    m_porId.insert(caja->GetIdentificador(), caja);
    return m_porId.value(id);
}

// Changes

void ZCSolucionScene::Reinit()
{
    // Empties the list of shared boxes on display before the headers are deleted.
    RemoveCajasShared();
    for (const QList<ZCMapCaja*>& cabeceras : qAsConst(m_cabeceras))
        qDeleteAll(cabeceras);
    m_cabeceras.clear();
    Reconstruye();
}

void ZCSolucionScene::Reconstruye()
{
    Vacia();
    Olvida();
    ConstruyeEscena();
    // Shared blocks are added in this mode only. The arrows are made again after them, because the
    // new cards can be the targets of inheritances.
    if (Modo == CrearHerencia) {
        ConstruyeAllSolucionesShared();
        ResetAllEnlaces();
    }
    AjustaItemsSegunModo();
}

void ZCSolucionScene::AddCaja(ZCMapCaja* caja)
{
    // A store box must not join boxes from disk, as RemoveAllCajas() deletes either all of m_cajas
    // or none. Null is turned away too, since neither cast succeeds.
    if (m_enDisco || m_cajas.contains(caja) ||
        !(qobject_cast<ZCMapCajaDatos*>(caja) || qobject_cast<ZCMapCajaAplicacion*>(caja)))
        return;
    m_cajas.append(caja);
    Reconstruye();
}

void ZCSolucionScene::ReinitOnCajaDeleted(const ZCMapCaja* pCajaDeleted)
{
    // The box is found by its address and leaves the list before the rebuild, which would
    // otherwise make a card for it.
    if (!m_enDisco && m_cajas.removeOne(const_cast<ZCMapCaja*>(pCajaDeleted)))
        Reconstruye();
}

void ZCSolucionScene::ReinitOnCajaModified(const ZCMapCaja* pCajaModified)
{
    // The change may concern what the box inherits, so the arrows are renewed; the cards keep
    // their places.
    if (m_cajas.contains(const_cast<ZCMapCaja*>(pCajaModified)))
        ResetAllEnlaces();
}

void ZCSolucionScene::SetFiltrarHerenciaRedundante(bool filtrar)
{
    if (filtrar == m_filtrar)
        return;
    m_filtrar = filtrar;
    ResetAllEnlaces();
}

void ZCSolucionScene::SetModo(int modo)
{
    // Entering and leaving CrearHerencia both change which cards there are, so the old mode is
    // needed below. Modo itself is set before Reconstruye(), which reads it to decide on the
    // shared blocks.
    const int antes = Modo;
    Modo = modo;
    if (modo != Edicion) {
        clearSelection();
        update();
    }
    if (antes == CrearHerencia)
        RemoveCajasShared();
    if (antes == CrearHerencia || modo == CrearHerencia)
        Reconstruye();
}

void ZCSolucionScene::AjustaItemsSegunModo()
{
    static const struct
    {
        QGraphicsItem::GraphicsItemFlags flags;
        Qt::CursorShape cursor;
    } modos[] = {{QGraphicsItem::ItemIsMovable | QGraphicsItem::ItemIsSelectable, Qt::ArrowCursor},
                 {{}, Qt::ArrowCursor},
                 {QGraphicsItem::ItemIsSelectable, Qt::PointingHandCursor},
                 {{}, Qt::ArrowCursor}};
    // One row for each mode from 0 to 3; a value outside takes the nearest.
    const auto& modo = modos[qBound(0, Modo, 3)];
    for (ZCSolucionProyectoNode* nodo : GetNodos()) {
        // Arrows follow a card that moves.
        nodo->setFlags(modo.flags | (Modo == Edicion ? QGraphicsItem::ItemSendsGeometryChanges
                                                     : QGraphicsItem::GraphicsItemFlags()));
        nodo->setCursor(modo.cursor);
    }
}

QList<ZCSolucionProyectoNode*> ZCSolucionScene::GetNodos() const
{
    QList<ZCSolucionProyectoNode*> nodos;
    for (QGraphicsItem* item : items(Qt::DescendingOrder))
        if (auto* nodo = qgraphicsitem_cast<ZCSolucionProyectoNode*>(item))
            if (nodo != m_arrastrado)
                nodos.append(nodo);
    return nodos;
}

ZCSolucionProyectoNode* ZCSolucionScene::GetItemProyecto(const ZCMapCaja* caja) const
{
    for (ZCSolucionProyectoNode* nodo : GetNodos())
        if (nodo->GetCaja() == caja)
            return nodo;
    return nullptr;
}

// Inheritance

const QSet<const ZCMapCaja*>& ZCSolucionScene::GetHeredadas(const ZCMapCaja* caja) const
{
    // Computed once for each box and kept until Olvida().
    const auto hecho = m_heredadas.constFind(caja);
    if (hecho != m_heredadas.constEnd())
        return *hecho;
    // All that it reaches, each once: boxes from files may inherit each other in a circle.
    QSet<const ZCMapCaja*> todas;
    // Followed with a list of open boxes instead of recursion. If A inherits B and B inherits A,
    // the set of A ends as B and A, so a box in a circle contains itself.
    QList<const ZCMapCaja*> pendientes{caja};
    while (!pendientes.isEmpty())
        for (const QString& id : pendientes.takeLast()->GetIDCajasHeredadas()) {
            // An id that the diagram does not know is skipped, and nothing behind it is followed.
            const ZCMapCaja* heredada = GetCaja(id);
            if (heredada && !todas.contains(heredada)) {
                todas.insert(heredada);
                pendientes.append(heredada);
            }
        }
    return *m_heredadas.insert(caja, todas);
}

bool ZCSolucionScene::HeredasDeLaCaja_Recursivo(const ZCMapCaja* a, const ZCMapCaja* b) const
{
    return GetHeredadas(a).contains(b);
}

bool ZCSolucionScene::EsHerenciaRedundante(const ZCMapCaja* caja, int i) const
{
    const QStringList& ids = caja->GetIDCajasHeredadas();
    const ZCMapCaja* heredada = GetCaja(ids.value(i));
    if (!heredada)
        return false;
    // If a box inherits B and C, and B inherits C, the entry of C is redundant. If B and C inherit
    // each other, with B at 0 and C at 1, the entry at 0 stays because of i < j and the one at 1
    // is redundant.
    for (int j = 0; j < ids.size(); ++j) {
        const ZCMapCaja* otra = j == i ? nullptr : GetCaja(ids.at(j));
        // Of two that bring each other along, one stays.
        if (otra && otra != caja && HeredasDeLaCaja_Recursivo(otra, heredada) &&
            !(i < j && HeredasDeLaCaja_Recursivo(heredada, otra)))
            return true;
    }
    return false;
}

void ZCSolucionScene::EliminarHerenciaRedundante()
{
    for (ZCMapCaja* caja : qAsConst(m_cajas))
        for (int i = 0; i < caja->GetIDCajasHeredadas().size();)
            if (EsHerenciaRedundante(caja, i)) {
                // i stays as it is, because the next entry moves into this place.
                caja->RemoveCajaHeredada(i);
                // The cached sets still include the removed inheritance, and the next check has to
                // work without it.
                Olvida();
            } else {
                ++i;
            }
    ResetAllEnlaces();
}

void ZCSolucionScene::ResetAllEnlaces()
{
    Olvida();
    const QList<ZCSolucionProyectoNode*> nodos = GetNodos();
    QHash<const ZCMapCaja*, ZCSolucionProyectoNode*> porCaja;
    for (ZCSolucionProyectoNode* nodo : nodos) {
        // All lists are emptied before the arrows are deleted below, so no card keeps a pointer to
        // a deleted one.
        nodo->RemoveAllHerenciaArrows();
        // If a box has several cards, the first in the order of GetNodos() receives the arrows
        // that lead to it.
        if (!porCaja.contains(nodo->GetCaja()))
            porCaja.insert(nodo->GetCaja(), nodo);
    }
    // Arrows do not override type(), so the cast finds them as line items; any other line item
    // would be deleted too. Deleting an item also takes it out of the scene.
    for (QGraphicsItem* item : items())
        if (qgraphicsitem_cast<QGraphicsLineItem*>(item))
            delete item;
    for (ZCSolucionProyectoNode* nodo : nodos) {
        const QStringList& ids = nodo->GetCaja()->GetIDCajasHeredadas();
        for (int i = 0; i < ids.size(); ++i) {
            // An inherited box without a card gets no arrow.
            ZCSolucionProyectoNode* destino = porCaja.value(GetCaja(ids.at(i)));
            if (!destino || (m_filtrar && EsHerenciaRedundante(nodo->GetCaja(), i)))
                continue;
            ZCSolucionHerenciaArrow* arrow = nodo->AddHerenciaArrow(destino);
            addItem(arrow);
            arrow->updatePosition();
        }
    }
    update();
}

#include "moc_ZCSolucionScene.cpp"
