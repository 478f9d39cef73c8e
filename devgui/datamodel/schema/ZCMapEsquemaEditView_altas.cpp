/*
 * Finds what can be added to a diagram, offers it in menus or a drop-down list, and creates the
 * chosen item. GetObjetosQueAnadir picks the candidates; actions and rows keep the full id of
 * their object, which the slots turn back into an object through the store. The slots do the work
 * inside Cambia: an Anuncio is opened, NuevoItem makes the record, setters complete it, the scene
 * builds a graphic item from it, and Muestra comes last.
 */
#include "basegui/app/ZCAction.h"
#include "core/kinds/Esquema.h"
#include "core/kinds/EsquemaItem.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/datamodel/schema/ZCEsquemaDibujoItem.h"
#include "devgui/datamodel/schema/ZCEsquemaProcesoItem.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"
#include "devgui/datamodel/schema/ZCEsquemaSvgItem.h"
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"
#include "devgui/datamodel/schema/ZCEsquemaTextItem.h"
#include "devgui/datamodel/schema/ZCMapEsquemaEditView.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QActionGroup>
#include <QGraphicsView>
#include <QMenu>
#include <QTreeWidget>

// What can be added to a diagram, and where it goes.

static QIcon IconoCajaEsquema(const ZCMapCaja* caja)
{
    QString ruta;
    caja->GetNameMimeSourceCajaTipo(ruta, 0);
    return GetGestorRecursos()->GetIconoDeRuta(ruta);
}

static QString NombreCajaEsquema(const ZCMapCaja* caja)
{
    QString nombre;
    caja->GetNombreAndVersion(nombre);
    return nombre;
}

// The identifier is enough within the schema's own box or under a heading that names the box;
// otherwise the full descriptor tells apart objects of different boxes.
static QString TextoObjetoEsquema(const ZCMapObjeto* objeto, bool deOtraCaja)
{
    if (!deOtraCaja)
        return objeto->GetIdentificador().GetTexto();
    QString texto;
    objeto->GetFullDescriptor(texto);
    return texto;
}

/// A list of objects, box by box.
static bool DeVariasCajas(const QList<const ZCMapObjeto*>& objetos)
{
    // Counts the changes of box between neighbours, the same test that later opens a new submenu
    // or branch: A, A, B gives 2 and so true, while an empty list gives 0.
    int cajas = 0;
    for (int i = 0; i < objetos.size(); ++i)
        cajas += i == 0 || objetos.at(i)->GetCaja() != objetos.at(i - 1)->GetCaja();
    return cajas > 1;
}

ZCMapEsquemaEditView::MenuAltas ZCMapEsquemaEditView::CreaMenu(const QString& titulo,
                                                               void (ZCMapEsquemaEditView::*llena)())
{
    MenuAltas altas;
    altas.menu = new QMenu(titulo, this);
    connect(altas.menu, &QMenu::aboutToShow, this, [this, llena] {
        // The menu is filled anew each time it opens, except while the context menu is up: a
        // refill deletes the current actions.
        if (!m_menusAlDia)
            (this->*llena)();
    });
    return altas;
}

// Takes the objects of this kind that the schema's box knows, less those already drawn. Only
// tables and processes are looked for in the scene, so the same picture can be added more than
// once.
QList<const ZCMapObjeto*> ZCMapEsquemaEditView::GetObjetosQueAnadir(EMITipoMapObjeto kind) const
{
    QList<const ZCMapObjeto*> todos, objetos;
    if (!m_objeto || !m_objeto->GetCaja())
        return objetos;
    m_objeto->GetCaja()->GetAllObjetos(kind, todos);
    QSet<const ZCMapObjeto*> mostrados;
    for (const QGraphicsItem* item : m_escena->items())
        if (const auto* nodo = qgraphicsitem_cast<const ZCEsquemaTablaNode*>(item))
            mostrados.insert(nodo->GetTabla());
        else if (const auto* proceso = qgraphicsitem_cast<const ZCEsquemaProcesoItem*>(item))
            mostrados.insert(proceso->GetProceso());
    for (const ZCMapObjeto* objeto : qAsConst(todos)) {
        if (mostrados.contains(objeto))
            continue;
        ZCIdentificadorRef origen, destino;
        // A process is drawn as a link, so both its ends must be lists whose tables have a node in
        // the diagram. The order matters: GetOrigen and GetDestino fill the references that the
        // node tests then read.
        if (kind != moProceso ||
            (objeto->GetOrigen(origen) == odLista && objeto->GetDestino(destino) == odLista &&
             TieneNodoTablaEnEsquema(m_objeto, origen) && TieneNodoTablaEnEsquema(m_objeto, destino)))
            objetos.append(objeto);
    }
    if (kind == moTabla)
        SortMapObjetosByIdRef(objetos);
    return objetos;
}

void ZCMapEsquemaEditView::LlenaMenu(MenuAltas& altas, EMITipoMapObjeto kind,
                                     void (ZCMapEsquemaEditView::*anade)(QAction*))
{
    altas.menu->clear();
    // The group is the parent of the actions, so deleting it removes those of the previous filling
    // along with their connection. On the first filling it is null, which delete accepts.
    delete altas.acciones;
    altas.acciones = new QActionGroup(this);
    const QList<const ZCMapObjeto*> objetos = GetObjetosQueAnadir(kind);
    const bool porCajas = DeVariasCajas(objetos);
    const QIcon icono = GetGestorRecursos()->GetIcono(kind);
    const ZCMapCaja* caja = nullptr;
    QMenu* menu = altas.menu;
    for (const ZCMapObjeto* objeto : objetos) {
        // With a single box this is skipped, and the actions go straight into the main menu.
        if (porCajas && objeto->GetCaja() != caja) {
            caja = objeto->GetCaja();
            menu = altas.menu->addMenu(IconoCajaEsquema(caja), NombreCajaEsquema(caja));
        }
        // An action created with a group as parent joins that group, so one connection below
        // serves the actions of all the submenus.
        auto* accion = new QAction(
            icono, TextoObjetoEsquema(objeto, !porCajas && objeto->GetCaja() != m_objeto->GetCaja()), altas.acciones);
        accion->setData(QVariant::fromValue(objeto->GetFullID()));
        menu->addAction(accion);
    }
    connect(altas.acciones, &QActionGroup::triggered, this, anade);
}

void ZCMapEsquemaEditView::onUpdateMenuAddItemTabla()
{
    LlenaMenu(m_menuTablas, moTabla, &ZCMapEsquemaEditView::onAddItemTabla);
}

void ZCMapEsquemaEditView::onUpdateMenuAddItemDibujo()
{
    LlenaMenu(m_menuDibujos, moDibujo, &ZCMapEsquemaEditView::onAddItemDibujo);
}

void ZCMapEsquemaEditView::onUpdateMenuAddItemSvg()
{
    LlenaMenu(m_menuSvgs, moSvg, &ZCMapEsquemaEditView::onAddItemSvg);
}

void ZCMapEsquemaEditView::onUpdateMenuAddItemProceso()
{
    LlenaMenu(m_menuProcesos, moProceso, &ZCMapEsquemaEditView::onAddItemProceso);
}

/// Fills the list below the button, which the action then shows.
void ZCMapEsquemaEditView::onAddItemTabla()
{
    m_popupTablas->clear();
    const QList<const ZCMapObjeto*> tablas = GetObjetosQueAnadir(moTabla);
    const bool porCajas = DeVariasCajas(tablas);
    // Without box headings the tables are top-level rows, and there is nothing to unfold.
    m_popupTablas->setRootIsDecorated(porCajas);
    const ZCMapCaja* caja = nullptr;
    QTreeWidgetItem* rama = m_popupTablas->invisibleRootItem();
    for (const ZCMapObjeto* tabla : tablas) {
        if (porCajas && tabla->GetCaja() != caja) {
            caja = tabla->GetCaja();
            rama = new QTreeWidgetItem(m_popupTablas, {NombreCajaEsquema(caja)});
            rama->setIcon(0, IconoCajaEsquema(caja));
        }
        auto* fila = new QTreeWidgetItem(
            rama, {TextoObjetoEsquema(tabla, !porCajas && tabla->GetCaja() != m_objeto->GetCaja())});
        fila->setIcon(0, GetGestorRecursos()->GetIcono(moTabla));
        // Only table rows carry an id. A box heading has none, which is how onAddItemTabla_ItemSel
        // tells them apart.
        fila->setData(0, Qt::UserRole, QVariant::fromValue(tabla->GetFullID()));
    }
}

// New items

QPointF ZCMapEsquemaEditView::GetNextPointNuevoItem()
{
    const QRectF sitio = m_escena->sceneRect();
    // New items go down in a staircase: from (0, 0) the first lands at (32, 70) and the second at
    // (64, 140). Within 200 of the far edge it starts again at the top, 100 further right. In a
    // scene of 1000 by 800 the ninth would have y = 630, above the limit of 600, so it goes to
    // (132, 70).
    m_ultimoPunto += QPointF(32, 70);
    if (m_ultimoPunto.x() > sitio.width() - 200 || m_ultimoPunto.y() > sitio.height() - 200)
        m_ultimoPunto = QPointF(++m_columna * 100 + 32, 70);
    return m_ultimoPunto;
}

// Sets only what all types of item share: identifier, type and position. The caller must add the
// reference and the formats before asking the scene for the graphic item.
ZCMapObjeto* ZCMapEsquemaEditView::NuevoItem(int tipo, const ZCIdentificadorPrimario& id)
{
    ZCMapObjeto* mo = nullptr;
    m_escena->Escribe([&] {
        mo = m_objeto->NewObjeto(moEsquemaItem);
        mo->SetIdentificador(id, true);
        SetTipoEsquemaItem(mo, EMITipoEsquemaItem(tipo));
        SetPointEsquemaItem(mo, GetNextPointNuevoItem());
    });
    return mo;
}

/// The last act of an addition: it comes into sight, selected, and others are told.
void ZCMapEsquemaEditView::Muestra(QGraphicsItem* item)
{
    m_escena->SeHaAnadido();
    m_vista->ensureVisible(item, 50, 50);
    // Without this, setSelected would add to the old selection, and the next change of font or
    // colour would reach those items too.
    m_escena->clearSelection();
    item->setSelected(true);
}

// Opens no step of its own; the slots below call it within Cambia.
void ZCMapEsquemaEditView::AddItemTabla(ZCMapObjeto* pMOTabla)
{
    Anuncio aviso = Anuncio::Insercion(m_objeto, moEsquemaItem, this);
    ZCMapObjeto* mo = NuevoItem(esqTabla, pMOTabla->GetIdentificador());
    if (!mo)
        return;
    aviso.SetNuevo(mo);
    SetTablaEsquemaItem(mo, pMOTabla->GetFullID());
    SetZEsquemaItem(mo, m_escena->GetNextZMax(ZCEsquemaTablaNode::Type));
    SetFuenteEsquemaItem(mo, GetFontInToolBar());
    SetColorFuenteEsquemaItem(mo, m_colorFuente);
    SetColorFondoEsquemaItem(mo, m_colorFondo);
    ZCEsquemaTablaNode* nodo = m_escena->NewItemTabla(mo);
    // Links run from table to table, so a new node can bring links with tables that were already
    // there.
    m_escena->ResetAllEnlaces();
    Muestra(nodo);
}

static ZCMapObjeto* ObjetoElegidoEsquema(EMITipoMapObjeto kind, const QVariant& ref)
{
    // A row or action without data gives null here, before the store is asked.
    return ref.isValid() ? GetEstibador()->GetObjeto(kind, ref.value<ZCIdentificadorRef>()) : nullptr;
}

void ZCMapEsquemaEditView::onAddItemTabla(QAction* pAction)
{
    if (ZCMapObjeto* tabla = ObjetoElegidoEsquema(moTabla, pAction->data()))
        Cambia(m_menuTablas.menu->title(), [&] { AddItemTabla(tabla); });
}

void ZCMapEsquemaEditView::onAddItemTabla_ItemSel(QTreeWidgetItem* pItem, int)
{
    ZCMapObjeto* tabla = ObjetoElegidoEsquema(moTabla, pItem->data(0, Qt::UserRole));
    if (!tabla)
        return;
    // The list closes only once a table has been chosen; a click on a box heading leaves it open.
    m_popupTablas->hide();
    Cambia(m_menuTablas.menu->title(), [&] { AddItemTabla(tabla); });
}

void ZCMapEsquemaEditView::onAddItemTexto()
{
    ZCEsquemaTextItem* texto = nullptr;
    Cambia(m_anadirTexto->text(), [&] {
        Anuncio aviso = Anuncio::Insercion(m_objeto, moEsquemaItem, this);
        ZCMapObjeto* mo = NuevoItem(esqTexto, ZCIdentificadorPrimario("TXT"));
        aviso.SetNuevo(mo);
        SetZEsquemaItem(mo, m_escena->GetNextZMax(ZCEsquemaTextItem::Type));
        SetFuenteEsquemaItem(mo, GetFontInToolBar());
        SetColorFuenteEsquemaItem(mo, m_colorFuente);
        texto = m_escena->NewItemTexto(mo);
        Muestra(texto);
    });
    // Editing starts after Cambia has returned, so that the addition is a step by itself and what
    // is typed comes later. The view takes the focus first, so that the keys reach the text item.
    if (!texto)
        return;
    m_vista->setFocus();
    texto->Edita();
}

void ZCMapEsquemaEditView::AnadeImagen(QAction* accion, EMITipoMapObjeto kind, const QString& texto)
{
    const ZCMapObjeto* imagen = ObjetoElegidoEsquema(kind, accion->data());
    if (!imagen)
        return;
    Cambia(texto, [&] {
        Anuncio aviso = Anuncio::Insercion(m_objeto, moEsquemaItem, this);
        const bool svg = kind == moSvg;
        ZCMapObjeto* mo = NuevoItem(svg ? esqImagenSvg : esqDibujo, imagen->GetIdentificador());
        aviso.SetNuevo(mo);
        if (svg)
            SetSvgEsquemaItem(mo, imagen->GetFullID());
        else
            SetDibujoEsquemaItem(mo, imagen->GetFullID());
        // The front position is asked for by type of item, so it depends on whether this is an SVG
        // or a drawing.
        SetZEsquemaItem(mo, m_escena->GetNextZMax(svg ? int(ZCEsquemaSvgItem::Type) : int(ZCEsquemaDibujoItem::Type)));
        if (svg)
            Muestra(m_escena->NewItemSvg(mo));
        else
            Muestra(m_escena->NewItemDibujo(mo));
    });
}

void ZCMapEsquemaEditView::onAddItemDibujo(QAction* pAction)
{
    AnadeImagen(pAction, moDibujo, m_menuDibujos.menu->title());
}

void ZCMapEsquemaEditView::onAddItemSvg(QAction* pAction) { AnadeImagen(pAction, moSvg, m_menuSvgs.menu->title()); }

void ZCMapEsquemaEditView::onAddItemProceso(QAction* pAction)
{
    const ZCMapObjeto* proceso = ObjetoElegidoEsquema(moProceso, pAction->data());
    ZCIdentificadorRef origen, destino;
    if (!proceso || proceso->GetOrigen(origen) != odLista || proceso->GetDestino(destino) != odLista)
        return;
    // The menu may have been filled before the diagram changed, so both ends are looked up again.
    // This is done before Cambia, so that a missing node leaves no empty step behind.
    ZCEsquemaTablaNode* desde = m_escena->GetNodoTabla(GetEstibador()->GetObjeto(moTabla, origen));
    ZCEsquemaTablaNode* hasta = m_escena->GetNodoTabla(GetEstibador()->GetObjeto(moTabla, destino));
    if (!desde || !hasta)
        return;
    Cambia(m_menuProcesos.menu->title(), [&] {
        Anuncio aviso = Anuncio::Insercion(m_objeto, moEsquemaItem, this);
        ZCMapObjeto* mo = NuevoItem(esqProceso, proceso->GetIdentificador());
        aviso.SetNuevo(mo);
        SetProcesoEsquemaItem(mo, proceso->GetFullID());
        // The line has a fixed green instead of a toolbar colour, and no font or background is
        // set.
        SetColorLineaEsquemaItem(mo, QColor(32, 128, 32));
        Muestra(m_escena->NewItemProceso(mo, desde, hasta));
    });
}
