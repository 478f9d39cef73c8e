/*
 * The editor of a diagram: a graphics view on a ZCEsquemaScene, with toolbars, menus and the
 * commands on the selected items. Commands go through Cambia(), which opens an undo step and runs
 * the change only if the step is granted. Notices from the store come in through OnUpdateView():
 * those about tables lead to a queued refresh, those about the diagram go on to the base class.
 * Reset() builds the scene anew and uses identifiers to select again what was selected before. The
 * scene's selection in turn sets the font shown in the toolbar and the object announced as chosen.
 */
#include "devgui/datamodel/schema/ZCMapEsquemaEditView.h"

#include "basegui/app/ZCAccesible.h"
#include "basegui/app/ZCAction.h"
#include "core/kinds/EsquemaItem.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/datamodel/schema/CrearTabla.h"
#include "devgui/datamodel/schema/ZCEsquemaProcesoItem.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"
#include "devgui/datamodel/schema/ZCEsquemaTextItem.h"
#include "devgui/editors/BarraEditor.h"
#include "devgui/editors/Editores.h"

#include <QButtonGroup>
#include <QGraphicsView>
#include <QMenu>
#include <QToolButton>
#include <QTreeWidget>

#include <algorithm>
#include <utility>

// Its constructor runs as the program loads, so this editor needs no call to become known for
// moEsquema.
static const RegistraEditor editorDeEsquemas(moEsquema, NuevoEditor<ZCMapEsquemaEditView>);

// As long as nobody sets this, the button for a new table stays hidden and onCrearTabla() returns
// at once.
TablaCreada (*CrearTablaConAsistente)(ZCMapCaja*, QWidget*) = nullptr;

static ZCMapCaja* PrimeraCajaDatos(ZCMapCaja* caja)
{
    // A data box stands for itself. For another box it is the first data box among those it
    // inherits, or null if there is none.
    if (!caja || caja->GetTipo() == ZCMapCaja::cajaDatos)
        return caja;
    QList<const ZCMapCaja*> heredadas;
    caja->GetAllCajasHeredadas(heredadas);
    for (const ZCMapCaja* heredada : qAsConst(heredadas))
        if (heredada->GetTipo() == ZCMapCaja::cajaDatos)
            return const_cast<ZCMapCaja*>(heredada);
    return nullptr;
}

ZCMapEsquemaEditView::ZCMapEsquemaEditView(ZCMapObjeto* pMO, QWidget* parent, Qt::WindowFlags flags)
    : ZCMapObjetoEditView(pMO, parent, flags), m_cajaDatos(PrimeraCajaDatos(pMO->GetCaja())),
      m_vista(new QGraphicsView), m_escena(new ZCEsquemaScene(this))
{
    m_escena->SetEditor(m_undoStack, this);
    m_escena->Init(pMO);
    m_vista->setScene(m_escena);
    m_vista->setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    m_vista->setTransformationAnchor(QGraphicsView::NoAnchor); // it begins at the top
    m_vista->setDragMode(QGraphicsView::RubberBandDrag);
    m_vista->setRubberBandSelectionMode(Qt::IntersectsItemShape);
    setCentralWidget(m_vista);
    setFocusProxy(m_vista);
    // Needs the view and the scene, and must come before SetFontInToolBar(), because it makes the
    // font controls.
    createActionsAndToolbar();
    SetFontInToolBar(m_escena->font());
    m_vista->setContextMenuPolicy(Qt::CustomContextMenu);

    connect(m_vista, &QWidget::customContextMenuRequested, this, &ZCMapEsquemaEditView::onShowContextMenu);
    connect(m_escena, &QGraphicsScene::selectionChanged, this, &ZCMapEsquemaEditView::onSceneSelectionChanged);
    connect(m_escena, &ZCEsquemaScene::tablaActivada, this, &ZCMapEsquemaEditView::onTablaActivada);
    connect(GetEstibador(), &ZCMapEstibador::signalHistoricosDerivados, this, &ZCMapEsquemaEditView::Refresca);
    // Without a target box the toolbar for tables disappears, and with it the pointers that draw
    // links.
    connect(GetEstibador(), &ZCMapEstibador::signalCajaDeleted, this, [this](const ZCMapCaja* caja) {
        if (caja == m_cajaDatos)
            SetCajaDatosDestino(nullptr);
    });
}

void ZCMapEsquemaEditView::OnViewCreated()
{
    ZCMapObjetoEditView::OnViewCreated();
    // Scrolls to the upper left: the square from 10 to 20 both ways has to be visible, with a
    // margin of 10.
    m_vista->ensureVisible(10, 10, 10, 10, 10, 10);
    ActualizaBarraTablas();
}

void ZCMapEsquemaEditView::SelectMapObjeto(ZCMapObjeto* objeto)
{
    ZCMapObjetoEditView::SelectMapObjeto(objeto);
    QGraphicsItem* item = m_escena->GetItem(objeto);
    // An item that is selected already is left alone, so naming one of several selected items
    // doesn't drop the others.
    if (!item || item->isSelected())
        return;
    m_escena->clearSelection();
    item->setSelected(true);
    m_vista->ensureVisible(item);
}

void ZCMapEsquemaEditView::SetCajaDatosDestino(ZCMapCaja* caja)
{
    m_cajaDatos = caja;
    ActualizaBarraTablas();
}

void ZCMapEsquemaEditView::ActualizaBarraTablas()
{
    m_barraTablas->setVisible(m_cajaDatos && m_cajaDatos->GetTipo() == ZCMapCaja::cajaDatos);
    m_crearTabla->setVisible(CrearTablaConAsistente);
}

void ZCMapEsquemaEditView::changeEvent(QEvent* suceso)
{
    ZCMapObjetoEditView::changeEvent(suceso);
    if (suceso->type() == QEvent::LanguageChange)
        PideReset();
}

// What is shown

QList<ZCIdentificadorPrimario> ZCMapEsquemaEditView::GetIdsElegidos() const
{
    // Identifiers and not pointers, as they outlive the items and objects that a reset or a reload
    // replaces.
    QList<ZCIdentificadorPrimario> elegidos;
    for (const QGraphicsItem* item : m_escena->selectedItems())
        if (const ZCMapObjeto* mo = ZCEsquemaScene::GetMOItem(item))
            elegidos.append(mo->GetIdentificador());
    return elegidos;
}

void ZCMapEsquemaEditView::Reset()
{
    // After a reload the scene has been emptied and only m_elegidosAntes still knows the
    // selection. Taking it out empties the member, so it serves for one reset.
    const QList<ZCIdentificadorPrimario> elegidos = GetIdsElegidos() + std::exchange(m_elegidosAntes, {});
    // Otherwise the scene would tell of a new selection for items that go and come back. The
    // former state is put back at the end, so a caller that had blocked the signals keeps them
    // blocked.
    const bool bloqueada = m_escena->blockSignals(true);
    m_escena->Reset();
    for (const ZCIdentificadorPrimario& id : qAsConst(elegidos))
        if (QGraphicsItem* item = m_objeto ? m_escena->GetItem(m_objeto->GetObjeto(moEsquemaItem, id)) : nullptr)
            item->setSelected(true);
    m_escena->blockSignals(bloqueada);
}

void ZCMapEsquemaEditView::Refresca()
{
    // A run of notices leads to one refresh: the first queues it, and the others return here until
    // it has run.
    if (m_refrescoPendiente)
        return;
    m_refrescoPendiente = true;
    // As this is the context of the call, Qt drops it if the view is destroyed before its turn.
    QMetaObject::invokeMethod(
        this,
        [this] {
            // Lowered before the refresh, so that a notice that arrives during it can queue
            // another one.
            m_refrescoPendiente = false;
            m_escena->Refresca();
        },
        Qt::QueuedConnection);
}

void ZCMapEsquemaEditView::OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5,
                                        void* a6)
{
    const AvisoVista aviso(code, a1, a2, a3);
    const ZCMapObjeto* principal = aviso.objeto ? aviso.objeto->GetObjetoPrincipal() : nullptr;
    // Tables, and what lies below them: names, links and tool tips may be others now.
    if (!principal || principal->GetTipo() == moTabla) {
        // Of these notices only those with an odd code ask for a refresh. One about a table ends
        // here, while one without an object goes on to the base class.
        if (code % 2 == 1)
            Refresca();
        if (principal)
            return;
    }
    const bool propio = aviso.objeto && EstaDentro(aviso.objeto);
    if (code == NotificacionPreRecargaObjeto && propio && aviso.objeto == m_objeto) {
        // The selection has to be noted before Limpiar() takes the items away; Reset() gives it
        // back.
        m_elegidosAntes = GetIdsElegidos();
        m_escena->Limpiar(); // all its items are about to go
    }
    ZCMapObjetoEditView::OnUpdateView(sender, code, a1, a2, a3, a4, a5, a6);
    // Reset() blocks the signals of the scene, so the toolbar font and the chosen object are
    // brought up to date by hand.
    if (code == NotificacionRecargaObjeto && propio)
        onSceneSelectionChanged();
}

void ZCMapEsquemaEditView::OnUpdateViewMOModificado(const ZCMapObjeto* objeto, int propiedad, EPropiedadComun comun)
{
    // The scene reads its items again by itself, but for those that become something else.
    static const int referencias[] = {EsquemaItem_Tipo, EsquemaItem_Tabla, EsquemaItem_Dibujo, EsquemaItem_Proceso,
                                      EsquemaItem_Objeto};
    // Objects outside the diagram go to the base class. Within it only the listed properties
    // matter here: with another type or another reference the item may have to be built anew.
    if (!EstaDentro(objeto))
        ZCMapObjetoEditView::OnUpdateViewMOModificado(objeto, propiedad, comun);
    else if (objeto->GetTipo() == moEsquemaItem &&
             std::find(std::begin(referencias), std::end(referencias), propiedad) != std::end(referencias))
        PideReset();
}

ZCMapObjeto* ZCMapEsquemaEditView::GetMapObjetoElegido() const
{
    const QGraphicsItem* elegido = m_escena->GetElegido();
    // If the scene names no chosen item, the diagram itself is the chosen object.
    return elegido ? ZCEsquemaScene::GetMOItem(elegido) : GetMapObjeto();
}

void ZCMapEsquemaEditView::onSceneSelectionChanged()
{
    // The scene's font remains for items that are neither text nor table, and when nothing is
    // chosen.
    QFont fuente = m_escena->font();
    const QGraphicsItem* elegido = m_escena->GetElegido();
    if (const auto* texto = qgraphicsitem_cast<const ZCEsquemaTextItem*>(elegido))
        fuente = texto->font();
    else if (const auto* nodo = qgraphicsitem_cast<const ZCEsquemaTablaNode*>(elegido))
        fuente = nodo->m_font;
    SetFontInToolBar(fuente);
    emit onMapObjetoSelectChange(GetMapObjetoElegido());
}

void ZCMapEsquemaEditView::onTablaActivada(ZCMapObjeto* pMOTabla) { emit objetoPropiedades(pMOTabla); }

// Changes

void ZCMapEsquemaEditView::Cambia(const QString& texto, const std::function<void()>& cambia)
{
    // Taking the keyboard from a text that is being written stores it as a step of its own, before
    // this step opens.
    m_escena->setFocusItem(nullptr);
    const PasoEdicion paso(m_undoStack, m_objeto, texto);
    // A refused step leaves everything as it was, as the change isn't run at all.
    if (paso)
        cambia();
}

void ZCMapEsquemaEditView::Avisa(QGraphicsItem* item, int propiedad)
{
    Anuncio::Modificacion(ZCEsquemaScene::GetMOItem(item), propiedad, this);
}

QList<QGraphicsItem*> ZCMapEsquemaEditView::GetElegidos() const
{
    QList<QGraphicsItem*> elegidos = m_escena->selectedItems();
    // From the lowest to the highest. The sort is stable, so items of equal depth keep their
    // order.
    std::stable_sort(elegidos.begin(), elegidos.end(),
                     [](const QGraphicsItem* a, const QGraphicsItem* b) { return a->zValue() < b->zValue(); });
    return elegidos;
}

void ZCMapEsquemaEditView::onDeleteItemSel()
{
    if (m_escena->selectedItems().isEmpty())
        return;
    Cambia(m_eliminar->text(), [this] {
        // Processes first: they hang on the tables. The scene follows.
        QList<ZCMapObjeto*> procesos, otros;
        // Each object may be deleted only once. A process can be selected itself and also hang on
        // a selected table, and one between two selected tables turns up in the lists of both.
        const auto anade = [](QList<ZCMapObjeto*>& lista, ZCMapObjeto* mo) {
            if (mo && !lista.contains(mo))
                lista.append(mo);
        };
        for (QGraphicsItem* item : GetElegidos()) {
            anade(item->type() == ZCEsquemaProcesoItem::Type ? procesos : otros, ZCEsquemaScene::GetMOItem(item));
            if (const auto* nodo = qgraphicsitem_cast<ZCEsquemaTablaNode*>(item))
                for (ZCEsquemaProcesoItem* proceso : nodo->m_listProcesosSalida + nodo->m_listProcesosEntrada)
                    anade(procesos, proceso->m_pMOItem);
        }
        // Each deletion could tell of another selection while objects are still going. The call
        // after the step does it once for all.
        const bool bloqueada = m_escena->blockSignals(true);
        for (ZCMapObjeto* mo : procesos + otros) {
            // The notice is made while the object still exists and is destroyed after it has been
            // deleted, so it must stay in front of DeleteObjeto().
            const Anuncio aviso = Anuncio::Borrado(mo, this);
            m_objeto->DeleteObjeto(mo);
        }
        m_escena->blockSignals(bloqueada);
    });
    onSceneSelectionChanged();
}

void ZCMapEsquemaEditView::onZMoveToFront()
{
    // Sorted from the lowest up, so each item lands above the one before: with A under B, A is
    // raised first and B then goes over it.
    const QList<QGraphicsItem*> elegidos = GetElegidos();
    if (elegidos.isEmpty())
        return;
    Cambia(m_alFrente->text(), [&] {
        for (QGraphicsItem* item : elegidos) {
            m_escena->ZMoveToFront(item);
            Avisa(item, EsquemaItem_PosicionZ);
        }
    });
}

void ZCMapEsquemaEditView::onZMoveToBack()
{
    QList<QGraphicsItem*> elegidos = GetElegidos();
    if (elegidos.isEmpty())
        return;
    std::reverse(elegidos.begin(), elegidos.end()); // so they keep their order
    Cambia(m_alFondo->text(), [&] {
        for (QGraphicsItem* item : qAsConst(elegidos)) {
            m_escena->ZMoveToBack(item);
            Avisa(item, EsquemaItem_PosicionZ);
        }
    });
}

void ZCMapEsquemaEditView::onCrearTabla()
{
    // The target may be null or no data box, as SetCajaDatosDestino() takes any, so the type is
    // tested again here and not only for the toolbar.
    if (!CrearTablaConAsistente || !m_cajaDatos || m_cajaDatos->GetTipo() != ZCMapCaja::cajaDatos ||
        !SePuedeEditar(m_cajaDatos, true))
        return;
    // Becomes null if the view is deleted while the assistant is open; then no member may be
    // touched.
    const QPointer<ZCMapEsquemaEditView> yo(this);
    const TablaCreada creada = CrearTablaConAsistente(m_cajaDatos, this);
    if (!yo || !creada.tabla)
        return;
    CrearHistoricosEnLosMaestrosDe(creada.tabla);
    // This step holds only the new box in the diagram. The table was made before it opened.
    Cambia(m_menuTablas.menu->title(), [&] { AddItemTabla(creada.tabla); });
    emit objetoNuevo(creada.tabla);
    for (ZCMapObjeto* otro : creada.otros)
        emit objetoNuevo(otro);
}

void ZCMapEsquemaEditView::onPointerGroupClicked(int nPointerType)
{
    static const QGraphicsView::DragMode modos[] = {QGraphicsView::RubberBandDrag, QGraphicsView::ScrollHandDrag,
                                                    QGraphicsView::NoDrag, QGraphicsView::NoDrag};
    // The same number is the id of the button, the index into modos and the mode of the scene, so
    // the three orders must agree. 1 scrolls by hand, 2 and 3 draw links and turn off the view's
    // own dragging, and anything else, such as 4 or -1, becomes 0.
    const int modo = nPointerType >= 1 && nPointerType <= 3 ? nPointerType : 0;
    // A text that is being written is stored before the mode changes.
    m_escena->setFocusItem(nullptr);
    m_vista->setDragMode(modos[modo]);
    m_vista->setRubberBandSelectionMode(Qt::IntersectsItemShape);
    m_escena->SetModo(modo);
    // The click may have left the keyboard with the button; the view needs it back for the keys.
    m_vista->setFocus();
}

// Toolbars

void ZCMapEsquemaEditView::createToolbarTablas()
{
    m_barraTablas = new BarraEditor(tr("Edición de tablas"), QStringLiteral("TbarEdTablas"), this, m_vista);
    addToolBar(Qt::RightToolBarArea, m_barraTablas);
    m_crearTabla =
        m_barraTablas->Anade(tr("Crear tabla"), ZCGestorRecursos::tg_add, {}, true, [this] { onCrearTabla(); });
    m_crearTabla->setIcon(GetGestorRecursos()->GetIcono(moTabla));
    m_barraTablas->Separa();
    m_punteros = new QButtonGroup(this);
    // The order of these entries gives the buttons their ids, which onPointerGroupClicked() uses
    // as modes. A new pointer has to be added there too.
    const struct
    {
        ZCGestorRecursos::EIdIcono icono;
        QString nombre;
    } punteros[] = {{ZCGestorRecursos::te_cursor, tr("Normal")},
                    {ZCGestorRecursos::tg_mano, tr("Mano")},
                    {ZCGestorRecursos::tee_enlaceplural, tr("Crear enlace plural")},
                    {ZCGestorRecursos::tee_enlacesingular, tr("Crear enlace singular")}};
    for (const auto& puntero : punteros) {
        auto* boton = new QToolButton;
        boton->setIcon(GetGestorRecursos()->GetIcono(puntero.icono));
        NombraSinTexto(boton, tr("Puntero ratón: %1").arg(puntero.nombre));
        boton->setCheckable(true);
        // The group is empty only for the first button, so Normal starts out checked. Its size
        // then gives the ids 0, 1, 2 and 3.
        boton->setChecked(m_punteros->buttons().isEmpty());
        m_punteros->addButton(boton, m_punteros->buttons().size());
        m_barraTablas->addWidget(boton);
    }
    m_barraTablas->addSeparator();
    connect(m_punteros, &QButtonGroup::idClicked, this, &ZCMapEsquemaEditView::onPointerGroupClicked);
}

void ZCMapEsquemaEditView::createActionsAndToolbar()
{
    m_barra = new BarraEditor(tr("Esquemas"), QStringLiteral("TbarEsquemas"), this, m_vista);
    // Lets the bar ask whether a text is being written. Delete, Home and End, which are bound to
    // commands below, have their own meaning there.
    m_barra->SetEscribe([this] { return m_escena->SeEscribe(); });

    // The menus come first, because the buttons below take their titles from them.
    m_menuTablas = CreaMenu(tr("Añadir nodo tabla"), &ZCMapEsquemaEditView::onUpdateMenuAddItemTabla);
    m_menuDibujos = CreaMenu(tr("Añadir dibujo"), &ZCMapEsquemaEditView::onUpdateMenuAddItemDibujo);
    m_menuSvgs = CreaMenu(tr("Añadir imagen svg"), &ZCMapEsquemaEditView::onUpdateMenuAddItemSvg);
    m_menuProcesos = CreaMenu(tr("Añadir proceso"), &ZCMapEsquemaEditView::onUpdateMenuAddItemProceso);

    ZCAction* tabla =
        m_barra->Anade(m_menuTablas.menu->title(), ZCGestorRecursos::tg_add, {}, true, [this] { onAddItemTabla(); });
    tabla->setIcon(GetGestorRecursos()->GetIcono(moTabla));
    m_popupTablas = new QTreeWidget(this);
    m_popupTablas->setHeaderHidden(true);
    m_popupTablas->hide();
    tabla->SetWidgetPopup(m_popupTablas, m_barra);
    connect(m_popupTablas, &QTreeWidget::itemActivated, this, &ZCMapEsquemaEditView::onAddItemTabla_ItemSel);
    m_anadirTexto =
        m_barra->Anade(tr("Añadir texto"), ZCGestorRecursos::tl_insert, {}, true, [this] { onAddItemTexto(); });
    // These three buttons have no action of their own, so a click opens the menu at once.
    for (const auto& alta : {std::make_pair(m_menuDibujos.menu, moDibujo), std::make_pair(m_menuSvgs.menu, moSvg),
                             std::make_pair(m_menuProcesos.menu, moProceso)}) {
        alta.first->setIcon(GetGestorRecursos()->GetIcono(alta.second));
        auto* boton = new QToolButton;
        boton->setIcon(alta.first->icon());
        NombraSinTexto(boton, alta.first->title());
        boton->setMenu(alta.first);
        boton->setPopupMode(QToolButton::InstantPopup);
        m_barra->addWidget(boton);
    }
    m_menuTablas.menu->setIcon(tabla->icon());
    m_barra->Separa();
    m_eliminar = m_barra->Anade(tr("Eliminar item"), ZCGestorRecursos::tg_delete,
                                QKeySequence::keyBindings(QKeySequence::Delete), true, [this] { onDeleteItemSel(); });
    m_barra->Separa();
    m_alFrente = m_barra->Anade(tr("Levantar al frente"), ZCGestorRecursos::tg_levantar, {Qt::Key_Home}, true,
                                [this] { onZMoveToFront(); });
    m_alFondo = m_barra->Anade(tr("Hundir al fondo"), ZCGestorRecursos::tg_hundir, {Qt::Key_End}, true,
                               [this] { onZMoveToBack(); });
    m_barra->Separa();
    createControlesFuente(m_barra);
    createToolbarTablas();
    // Only possible now: it touches the toolbar and the button that createToolbarTablas() has just
    // made.
    ActualizaBarraTablas();
}

void ZCMapEsquemaEditView::onShowContextMenu(const QPoint& point)
{
    // A point of exactly (0, 0) counts as no place, and no menu opens.
    if (point.isNull())
        return;
    // Has no parent on purpose: as a child of the view it would be deleted twice if the view went
    // while the menu is open.
    QMenu menu;
    if (!m_escena->selectedItems().isEmpty()) {
        m_accionFuente->setIcon(m_botonFuente->icon());
        m_accionFondo->setIcon(m_botonFondo->icon());
        menu.addActions({m_alFrente, m_alFondo});
        menu.addSeparator();
        menu.addActions({m_negrita, m_subrayado, m_italica, m_accionFuente, m_accionFondo});
        menu.addSeparator();
        menu.addAction(m_eliminar);
        menu.addSeparator();
    }
    // The submenus are filled before they are added, because anade() leaves out those that are
    // empty.
    onUpdateMenuAddItemTabla();
    onUpdateMenuAddItemDibujo();
    onUpdateMenuAddItemSvg();
    onUpdateMenuAddItemProceso();
    const auto anade = [&menu](const MenuAltas& altas) {
        if (!altas.menu->isEmpty())
            menu.addMenu(altas.menu);
    };
    anade(m_menuTablas);
    menu.addAction(m_anadirTexto);
    anade(m_menuDibujos);
    anade(m_menuSvgs);
    anade(m_menuProcesos);
    const QPointer<ZCMapEsquemaEditView> yo(this);
    // Up only while the menu is open, as the submenus have just been filled.
    m_menusAlDia = true;
    menu.exec(m_vista->viewport()->mapToGlobal(point));
    // exec() runs events, and the view may have gone by the time it returns.
    if (yo)
        m_menusAlDia = false;
}

#include "moc_ZCMapEsquemaEditView.cpp"
