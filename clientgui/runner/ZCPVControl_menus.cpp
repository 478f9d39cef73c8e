/*
 * Builds the menus and toolbars of a view, together with the submenus that depend on the view
 * itself. The menu stock is shared, so a view puts its own menus there first and only then runs
 * the generic builders, populateToolbar or createMenu. The alternator and basket menus are made on
 * first use and kept in the view; the list menus of a grid are made for each menu built.
 */
#include "clientgui/runner/OrdenesDeLista.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/kinds/AlternadorLista.h"
#include "devgui/widgets/AccionesEnStock.h"
#include "devgui/widgets/MenusDeObjetos.h"
#include "devgui/widgets/ZCMenuListas.h"

#include <QIcon>
#include <QMenu>
#include <QToolBar>
#include <QToolButton>

ZCPVControl* ZCPVControl::GetAlternador()
{
    // Looks one level up at most: an alternator gives itself, a view directly inside one gives its
    // parent, and a view nested deeper gives null.
    return m_tipo == DataViewListAlternator                       ? this
           : m_padre && m_padre->m_tipo == DataViewListAlternator ? m_padre.data()
                                                                  : nullptr;
}

QMenu* ZCPVControl::CreateMenuAlternador()
{
    // Once the menu exists this is null on purpose: the cast below then gives null too, the block
    // is skipped and the kept menu is returned. While there is no menu, the conditions are tested
    // again at each call.
    ZCPVControl* alternador = m_menuAlternador ? nullptr : GetAlternador();
    auto* vistas = dynamic_cast<VistaAlternador*>(alternador);
    if (vistas && !EsCambioVistaPrivadoAlternadorLista(alternador->GetObjetoMain())) {
        m_menuAlternador = new QMenu(tr("Vistas alternativas"), this);
        QString icono;
        ZCMapObjeto::GetMapInfoMimeSourceIcos(moAlternadorLista, icono, 0);
        m_menuAlternador->setIcon(QIcon(icono));
        vistas->AddVistasToMenu(m_menuAlternador);
    }
    return m_menuAlternador;
}

void ZCPVControl::AddOpcionesAlternadorToMenu(QMenu* menu)
{
    // Both tests count: CreateMenuAlternador returns a kept menu without looking at the parent
    // again, so GetAlternador tells whether the view belongs to an alternator now.
    if (GetAlternador() && CreateMenuAlternador()) {
        menu->addSeparator();
        menu->addMenu(m_menuAlternador);
    }
}

void ZCPVControl::AddOpcionesAlternadorToToolbar(QToolBar* barra)
{
    if (!GetAlternador() || !CreateMenuAlternador())
        return;
    auto* boton = new QToolButton(barra);
    boton->setPopupMode(QToolButton::InstantPopup);
    boton->setIcon(m_menuAlternador->icon());
    boton->setText(m_menuAlternador->title());
    // The title may carry '&' as a mnemonic mark, which a tooltip would show as a plain character.
    // title() returns a copy, so the menu keeps its mark.
    boton->setToolTip(m_menuAlternador->title().remove('&'));
    boton->setToolButtonStyle(barra->toolButtonStyle());
    // A QToolButton does not take ownership of its menu, so the toolbar can go away and the view
    // still has it.
    boton->setMenu(m_menuAlternador);
    barra->addWidget(boton);
}

QMenu* ZCPVControl::CreateMenuCestas()
{
    if (!m_menuCestas)
        m_menuCestas = new ZCMenuListas(ZCMenuListas::MenuCestas, 0, this);
    return m_menuCestas;
}

void ZCPVControl::PueblaToolbar(QToolBar* barra, const ZCMapObjeto* toolbar)
{
    SetMenuEnStock(stkVistasAlternativas, CreateMenuAlternador());
    populateToolbar(barra, toolbar, this, m_acciones);
    // The slot is emptied once the bar is built, so that a later builder does not pick up the menu
    // of this view.
    SetMenuEnStock(stkVistasAlternativas, nullptr);
}

QMenu* ZCPVControl::CreateMenu(const ZCMapObjeto* menu)
{
    // The view lends its own menus to those that name them.
    SetMenuEnStock(stkVistasAlternativas, CreateMenuAlternador());
    if (HayCestas())
        SetMenuEnStock(stkCestas, CreateMenuCestas());
    const bool rejilla = m_tipo == DataViewGrid || m_tipo == DataViewAdvancedGrid;
    // Remembered before the grid puts its own in their place, to be given back after the menu is
    // built.
    QMenu* const lista = GetMenuEnStock(stkLista);
    QMenu* const extendida = GetMenuEnStock(stkListaExtendida);
    if (rejilla) {
        const auto presta = [this](EMIMenuStockLanzadorAction stock, ZCMenuListas::ETipoMenu tipo, int opciones) {
            auto* propio = new ZCMenuListas(tipo, quint8(opciones), GetWidgetMain());
            ConectaOrdenesDeLista(propio, [this](EMIComandoAction comando) { EjecutaComando(comando); });
            // Only the extended menu below is made with ExportarXml; where the action is absent,
            // value() gives null and nothing is connected.
            if (QAction* xml = propio->m_mpActions.value(ZCMenuListas::Xml))
                connect(xml, &QAction::triggered, this, &ZCPVControl::onExportarXml);
            SetMenuEnStock(stock, propio);
        };
        presta(stkLista, ZCMenuListas::MenuLista, 0);
        presta(stkListaExtendida, ZCMenuListas::MenuListaExtendida,
               ZCMenuListas::ModificarCampo | ZCMenuListas::ExportarXml);
    }
    // Has to run between the loans above and the returns below, as the stock holds the menus of
    // this view only in between.
    QMenu* const hecho = createMenu(menu, this, m_acciones);
    SetMenuEnStock(stkCestas, nullptr);
    if (rejilla) {
        SetMenuEnStock(stkLista, lista);
        SetMenuEnStock(stkListaExtendida, extendida);
    }
    return hecho;
}
