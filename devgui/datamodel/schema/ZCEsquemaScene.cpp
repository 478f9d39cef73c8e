/*
 * Builds the diagram from the items of a schema object, keeps the two in step and takes it down
 * again. createSceneFromMapObjeto() makes the graphics items, and m_items leads from a schema item
 * to what shows it. Changes made elsewhere arrive as signals of the schema items and end in the
 * matching Reinit(). Changes made here go through Escribe(), which raises m_escribiendo so that
 * their own signals are ignored. Init() must come before Reset() or Refresca() can show anything,
 * and deleted objects are handled in OnObjetoDeleted().
 */
#include "devgui/datamodel/schema/ZCEsquemaScene.h"

#include "core/kinds/Esquema.h"
#include "core/kinds/EsquemaItem.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/datamodel/schema/ZCEsquemaDibujoItem.h"
#include "devgui/datamodel/schema/ZCEsquemaEnlace.h"
#include "devgui/datamodel/schema/ZCEsquemaProcesoItem.h"
#include "devgui/datamodel/schema/ZCEsquemaSvgItem.h"
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"
#include "devgui/datamodel/schema/ZCEsquemaTextItem.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/undo/ZCUndoCommand.h"

#include <QCursor>
#include <QScopedValueRollback>
#include <QUndoStack>

#include <vector>

ZCEsquemaScene::ZCEsquemaScene(QObject* parent) : QGraphicsScene(parent)
{
    connect(GetEstibador(), &ZCMapEstibador::signalObjetoDeleted, this, &ZCEsquemaScene::OnObjetoDeleted);
}

// The clearing is done here and not left to QGraphicsScene: items that move or lose the focus call
// back into this class, whose members are gone by the time the base destructor runs.
ZCEsquemaScene::~ZCEsquemaScene()
{
    blockSignals(true); // its window is half gone
    m_vista = nullptr;
    TerminaArrastre();
    setFocusItem(nullptr);
    // Fonts differ from one machine to the next: what was only looked at stays as it is.
    bool guarda = m_tocado;
    // Stored negative places are reason enough to save, even if nothing was moved in this session.
    for (const ZCMapObjeto* item : m_items.keys())
        guarda = guarda || GetXEsquemaItem(item) < 0 || GetYEsquemaItem(item) < 0;
    if (guarda && PuedeCambiar())
        AjustaRectOrigenCero();
    Limpiar();
}

void ZCEsquemaScene::SetEditor(QUndoStack* pila, ZCView* vista)
{
    m_pila = pila;
    m_vista = vista;
    // Index 0 with steps still on the stack means that all of them were undone: after three steps
    // and three undos the index is 0 and the count 3.
    connect(pila, &QUndoStack::indexChanged, this, [this](int index) {
        if (index == 0 && m_pila && m_pila->count() > 0) // a stack that was emptied has undone nothing
            m_tocado = false;
    });
}

// Items take m_bEditable when they are made, so a later change of it would not reach them. A
// second call would connect the slot twice.
void ZCEsquemaScene::Init(ZCMapObjeto* pMOEsquema)
{
    m_pMOEsquema = pMOEsquema;
    setSceneRect(QRectF(QPointF(), GetSizeEsquema(pMOEsquema)));
    PonFondo();
    createSceneFromMapObjeto();
    connect(pMOEsquema, &ZCMapObjeto::modifiedStateChanged, this, &ZCEsquemaScene::onMapObjetoModified);
}

void ZCEsquemaScene::PonFondo()
{
    // A usable image wins over the colour. As a brush it is repeated over the whole background.
    const ZCImagen* imagen = GetImagenFondoEsquema(m_pMOEsquema);
    if (imagen && !imagen->isNull())
        setBackgroundBrush(QPixmap::fromImage(imagen->GetImage()));
    else
        setBackgroundBrush(GetColorFondoEsquema(m_pMOEsquema).getColor());
}

void ZCEsquemaScene::Reset()
{
    Limpiar();
    if (!m_pMOEsquema)
        return;
    onMapObjetoModified();
    createSceneFromMapObjeto();
}

// The order matters: an open link, a drag and a text being written are finished while the items
// and m_items still exist. Only then are the connections cut and the items deleted.
void ZCEsquemaScene::Limpiar()
{
    TerminaEnlace();
    TerminaArrastre();
    setFocusItem(nullptr); // stores the text that is being written
    // The schema items can outlive what shows them. If they stayed connected, Reset() would
    // connect them again and one change would be handled twice.
    for (const ZCMapObjeto* mo : m_items.keys())
        disconnect(mo, &ZCMapObjeto::modifiedStateChanged, this, nullptr);
    m_items.clear();
    // A later item may get the same address and would then pass for the pressed one.
    m_pulsado = nullptr;
    // Processes go first, while both their tables are there to be told. items() returns a list of
    // its own, so deleting inside the loop doesn't disturb it.
    for (QGraphicsItem* item : items())
        if (item->type() == ZCEsquemaProcesoItem::Type)
            delete item;
    clear();
}

void ZCEsquemaScene::createSceneFromMapObjeto()
{
    const ZCSublista* sublista = m_pMOEsquema ? m_pMOEsquema->GetSublista(moEsquemaItem) : nullptr;
    if (!sublista)
        return;
    // The first pass makes everything but processes, since a process may stand in the list before
    // its tables and needs both nodes. A schema item whose picture, table or image has gone gets
    // no graphics item but stays in the schema; Refresca() relies on that difference.
    const ZCSublista suyos = *sublista;
    for (ZCMapObjeto* mo : suyos) {
        QGraphicsItem* item = nullptr;
        switch (GetTipoEsquemaItem(mo)) {
        case esqTexto: item = NewItemTexto(mo); break;
        case esqDibujo:
            if (GetEstibador()->GetObjeto(moDibujo, GetDibujoEsquemaItem(mo)))
                item = NewItemDibujo(mo);
            break;
        case esqTabla:
            if (GetEstibador()->GetObjeto(moTabla, GetTablaEsquemaItem(mo)))
                item = NewItemTabla(mo);
            break;
        case esqImagenSvg:
            if (GetEstibador()->GetObjeto(moSvg, GetSvgEsquemaItem(mo)))
                item = NewItemSvg(mo);
            break;
        case esqProceso: break;
        }
        if (item)
            AjustarZMinMax(item);
    }
    for (ZCMapObjeto* mo : suyos) {
        const ZCMapObjeto* proceso = GetTipoEsquemaItem(mo) == esqProceso
                                         ? GetEstibador()->GetObjeto(moProceso, GetProcesoEsquemaItem(mo))
                                         : nullptr;
        ZCIdentificadorRef origen, destino;
        // An arrow needs a list at both ends. A process with another kind of origin or destination
        // is not drawn, nor one whose tables are not both in the diagram.
        if (!proceso || proceso->GetOrigen(origen) != odLista || proceso->GetDestino(destino) != odLista)
            continue;
        ZCEsquemaTablaNode* desde = GetNodoTabla(GetEstibador()->GetObjeto(moTabla, origen));
        ZCEsquemaTablaNode* hasta = GetNodoTabla(GetEstibador()->GetObjeto(moTabla, destino));
        if (desde && hasta)
            NewItemProceso(mo, desde, hasta);
    }
    ResetAllEnlaces();
}

// Items

template<class T>
T* ZCEsquemaScene::Pon(ZCMapObjeto* pItem, T* item)
{
    // The scene owns the item from here on. m_items holds one item for a schema item, so calling
    // this twice for the same one would lose the first from the map.
    addItem(item);
    m_items.insert(pItem, item);
    connect(pItem, &ZCMapObjeto::modifiedStateChanged, this, &ZCEsquemaScene::onMapObjetoItemModified);
    return item;
}

ZCEsquemaTablaNode* ZCEsquemaScene::NewItemTabla(ZCMapObjeto* pItem)
{
    auto* nodo = Pon(pItem, new ZCEsquemaTablaNode(pItem, m_bEditable));
    // The two modes that draw links are the highest values of EModo, hence the comparison.
    nodo->setCursor(m_nModo >= CrearPlural ? Qt::PointingHandCursor : Qt::ArrowCursor);
    return nodo;
}

ZCEsquemaTextItem* ZCEsquemaScene::NewItemTexto(ZCMapObjeto* pItem)
{
    return Pon(pItem, new ZCEsquemaTextItem(pItem, m_bEditable));
}

ZCEsquemaDibujoItem* ZCEsquemaScene::NewItemDibujo(ZCMapObjeto* pItem)
{
    return Pon(pItem, new ZCEsquemaDibujoItem(pItem, m_bEditable));
}

ZCEsquemaSvgItem* ZCEsquemaScene::NewItemSvg(ZCMapObjeto* pItem)
{
    return Pon(pItem, new ZCEsquemaSvgItem(pItem, m_bEditable));
}

ZCEsquemaProcesoItem* ZCEsquemaScene::NewItemProceso(ZCMapObjeto* pItem, ZCEsquemaTablaNode* pOrigen,
                                                     ZCEsquemaTablaNode* pDestino)
{
    return Pon(pItem, new ZCEsquemaProcesoItem(pItem, pOrigen, pDestino));
}

// The item classes share no base that holds m_pMOItem, so type() decides the cast. A null item
// counts as type 0, which matches no case.
ZCMapObjeto* ZCEsquemaScene::GetMOItem(const QGraphicsItem* item)
{
    switch (item ? item->type() : 0) {
    case ZCEsquemaTablaNode::Type: return static_cast<const ZCEsquemaTablaNode*>(item)->m_pMOItem;
    case ZCEsquemaTextItem::Type: return static_cast<const ZCEsquemaTextItem*>(item)->m_pMOItem;
    case ZCEsquemaDibujoItem::Type: return static_cast<const ZCEsquemaDibujoItem*>(item)->m_pMOItem;
    case ZCEsquemaSvgItem::Type: return static_cast<const ZCEsquemaSvgItem*>(item)->m_pMOItem;
    case ZCEsquemaProcesoItem::Type: return static_cast<const ZCEsquemaProcesoItem*>(item)->m_pMOItem;
    }
    return nullptr;
}

QList<ZCEsquemaTablaNode*> ZCEsquemaScene::GetNodos() const
{
    QList<ZCEsquemaTablaNode*> nodos;
    for (QGraphicsItem* item : items(Qt::DescendingOrder))
        if (auto* nodo = qgraphicsitem_cast<ZCEsquemaTablaNode*>(item))
            nodos.append(nodo);
    return nodos;
}

ZCEsquemaTablaNode* ZCEsquemaScene::GetNodoTabla(const ZCMapObjeto* pMOTabla) const
{
    // A node whose table has gone also returns null from GetTabla(), so a null argument must not
    // be compared with it. If a table is shown twice, the node in front is found.
    for (ZCEsquemaTablaNode* nodo : GetNodos())
        if (pMOTabla && nodo->GetTabla() == pMOTabla)
            return nodo;
    return nullptr;
}

ZCEsquemaProcesoItem* ZCEsquemaScene::GetItemProceso(const ZCMapObjeto* pMOProceso) const
{
    for (QGraphicsItem* item : items(Qt::DescendingOrder))
        if (auto* proceso = qgraphicsitem_cast<ZCEsquemaProcesoItem*>(item))
            if (pMOProceso && proceso->GetProceso() == pMOProceso)
                return proceso;
    return nullptr;
}

void ZCEsquemaScene::SelectAllNodosTabla(bool b)
{
    for (ZCEsquemaTablaNode* nodo : GetNodos())
        nodo->setSelected(b);
}

QGraphicsItem* ZCEsquemaScene::GetElegido() const
{
    // Selected items come in no order.
    const QList<QGraphicsItem*> elegidos = selectedItems();
    if (elegidos.contains(m_pulsado))
        return m_pulsado;
    // The walk over all items from front to back is needed only to choose among several; a single
    // selected item is taken directly.
    for (QGraphicsItem* item : elegidos.size() > 1 ? items(Qt::DescendingOrder) : elegidos)
        if (item->isSelected())
            return item;
    return nullptr;
}

bool ZCEsquemaScene::SeEscribe() const
{
    const auto* texto = qgraphicsitem_cast<ZCEsquemaTextItem*>(focusItem());
    return texto && texto->SeEstaEditando();
}

// Changes

bool ZCEsquemaScene::PuedeCambiar(bool avisa) const { return m_bEditable && SePuedeEditar(m_pMOEsquema, avisa); }

// False means that the change was not run. Outside a drag no undo step is opened here, so a caller
// that wants one opens it first, as CambiaTexto() does.
bool ZCEsquemaScene::Escribe(const std::function<void()>& cambia)
{
    if (!PuedeCambiar())
        return false;
    // The first write of a drag opens the step, and later writes find it open. A drag with fifty
    // small moves is thus one step, and a press without a move makes none.
    if (m_arrastre == Arrastrando && !m_paso)
        m_paso = std::make_unique<PasoEdicion>(m_pila, m_pMOEsquema, tr("Mover item"));
    // The old value comes back at the end, not plain false, so a write nested in another doesn't
    // end the silence of the outer one.
    const QScopedValueRollback<bool> propio(m_escribiendo, true);
    cambia();
    return true;
}

// An item outside a scene of this class writes nothing and gets no error, which includes one still
// under construction.
void EscribeItemEsquema(const QGraphicsItem* item, const std::function<void()>& cambia)
{
    if (auto* escena = qobject_cast<ZCEsquemaScene*>(item->scene()))
        escena->Escribe(cambia);
}

bool ZCEsquemaScene::CambiaTexto(ZCMapObjeto* pItem, const ZCStringsMapIdiomas& nombres)
{
    if (!m_bEditable || ZCUndoCommand::EnMarcha(m_pila)) // what is being undone goes, and this with it
        return false;
    // The step is opened before the notice and, being declared first, is also destroyed after it.
    // The write lies within both.
    const PasoEdicion paso(m_pila, m_pMOEsquema, tr("Modificar texto"));
    if (!paso)
        return false;
    const Anuncio aviso = Anuncio::Modificacion(pItem, pcNombre, m_vista);
    return Escribe([&] { pItem->SetNombres(nombres); });
}

void ZCEsquemaScene::onMapObjetoModified()
{
    if (m_escribiendo || !m_pMOEsquema)
        return;
    PonFondo();
    // Only the size is stored, so the corner is kept: a scene that starts at -30 still does so
    // after its width goes from 500 to 600.
    setSceneRect(QRectF(sceneRect().topLeft(), GetSizeEsquema(m_pMOEsquema)));
}

void ZCEsquemaScene::onMapObjetoItemModified()
{
    if (m_escribiendo)
        return;
    // The object is known only through sender(), so this works as a slot and not as a plain call.
    // An object that is no longer in m_items ends in the default case.
    QGraphicsItem* item = m_items.value(static_cast<const ZCMapObjeto*>(sender()));
    switch (item ? item->type() : 0) {
    case ZCEsquemaTablaNode::Type: static_cast<ZCEsquemaTablaNode*>(item)->Reinit(); break;
    case ZCEsquemaTextItem::Type: static_cast<ZCEsquemaTextItem*>(item)->Reinit(); break;
    case ZCEsquemaDibujoItem::Type: static_cast<ZCEsquemaDibujoItem*>(item)->Reinit(); break;
    case ZCEsquemaSvgItem::Type: static_cast<ZCEsquemaSvgItem*>(item)->Reinit(); break;
    case ZCEsquemaProcesoItem::Type: static_cast<ZCEsquemaProcesoItem*>(item)->Reinit(); break;
    default: return;
    }
    update();
}

void ZCEsquemaScene::OnObjetoDeleted(ZCMapObjeto* objeto)
{
    if (objeto == m_pMOEsquema) {
        // What it held goes with it, and nothing more is written there.
        m_pMOEsquema = nullptr;
        m_arrastrados.clear();
        for (QGraphicsItem* item : qAsConst(m_items))
            if (auto* texto = qgraphicsitem_cast<ZCEsquemaTextItem*>(item))
                texto->m_pMOItem = nullptr;
        Limpiar();
        return;
    }
    m_arrastrados.remove(objeto);
    // Taken out of the map before anything is deleted, so that no later lookup leads to the dying
    // item. Objects that are not shown here stop at the next test.
    QGraphicsItem* item = m_items.take(objeto);
    if (!item)
        return;
    // Losing the focus stores the text, and deleting the item can take the focus away. Without a
    // schema item there is nowhere to store it.
    if (auto* texto = qgraphicsitem_cast<ZCEsquemaTextItem*>(item))
        texto->m_pMOItem = nullptr;
    // The arrows of a table go before its node. The two lists are joined into a temporary one
    // because the destructor of an arrow changes the originals.
    if (auto* nodo = qgraphicsitem_cast<ZCEsquemaTablaNode*>(item))
        for (ZCEsquemaProcesoItem* proceso : nodo->m_listProcesosSalida + nodo->m_listProcesosEntrada)
            if (m_items.remove(proceso->m_pMOItem))
                delete proceso;
    // ColocaMovidos() would otherwise look at a deleted item.
    m_movidos.removeAll(item);
    delete item;
}

void ZCEsquemaScene::Refresca()
{
    if (!m_pMOEsquema)
        return;
    // Looks for a table that is shown but gone, or that exists but isn't shown, as when a deletion
    // was undone. Either needs a full Reset(); otherwise it is enough to read the nodes again and
    // remake the links.
    for (const ZCMapObjeto* mo :
         m_pMOEsquema->GetSublista(moEsquemaItem) ? *m_pMOEsquema->GetSublista(moEsquemaItem) : ZCSublista())
        if (GetTipoEsquemaItem(mo) == esqTabla &&
            m_items.contains(mo) != bool(GetEstibador()->GetObjeto(moTabla, GetTablaEsquemaItem(mo)))) {
            Reset();
            return;
        }
    for (ZCEsquemaTablaNode* nodo : GetNodos())
        nodo->Reinit();
    ResetAllEnlaces();
}

// Schema items that have no graphics item are dropped by this, as only what is shown is copied and
// made anew. The graphics items themselves stay and are pointed at their new schema items.
void ZCEsquemaScene::setMapObjetoFromScene()
{
    if (!PuedeCambiar(true))
        return;
    TerminaArrastre();
    // Stores a text being written in its old schema item, before that is copied.
    setFocusItem(nullptr);
    struct Visto
    {
        QGraphicsItem* item;
        std::unique_ptr<ZCMapObjeto> copia;
    };
    // The copies must exist before DeleteAllObjetos() destroys the originals. They are taken from
    // front to back, which becomes the order of the new list.
    std::vector<Visto> vistos;
    for (QGraphicsItem* item : items(Qt::DescendingOrder))
        if (const ZCMapObjeto* mo = GetMOItem(item))
            vistos.push_back({item, std::unique_ptr<ZCMapObjeto>(mo->Copia())});
    // With m_items empty, OnObjetoDeleted() finds nothing for the old schema items. Otherwise it
    // would delete the graphics items that vistos still points to.
    for (const ZCMapObjeto* mo : m_items.keys())
        disconnect(mo, &ZCMapObjeto::modifiedStateChanged, this, nullptr);
    m_items.clear();
    Escribe([&] {
        m_pMOEsquema->DeleteAllObjetos(moEsquemaItem);
        for (const Visto& visto : vistos) {
            ZCMapObjeto* mo = m_pMOEsquema->NewObjeto(moEsquemaItem);
            mo->SetIgualA_Especial(*visto.copia);
            SetPointEsquemaItem(mo, visto.item->pos());
            switch (visto.item->type()) {
            case ZCEsquemaTablaNode::Type: static_cast<ZCEsquemaTablaNode*>(visto.item)->m_pMOItem = mo; break;
            case ZCEsquemaTextItem::Type: static_cast<ZCEsquemaTextItem*>(visto.item)->m_pMOItem = mo; break;
            case ZCEsquemaDibujoItem::Type: static_cast<ZCEsquemaDibujoItem*>(visto.item)->m_pMOItem = mo; break;
            case ZCEsquemaSvgItem::Type: static_cast<ZCEsquemaSvgItem*>(visto.item)->m_pMOItem = mo; break;
            case ZCEsquemaProcesoItem::Type: static_cast<ZCEsquemaProcesoItem*>(visto.item)->m_pMOItem = mo; break;
            }
            m_items.insert(mo, visto.item);
            connect(mo, &ZCMapObjeto::modifiedStateChanged, this, &ZCEsquemaScene::onMapObjetoItemModified);
        }
    });
}

#include "moc_ZCEsquemaScene.cpp"
