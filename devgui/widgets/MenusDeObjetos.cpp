/*
 * Turns menu and toolbar objects into Qt widgets by walking their launchers in order. Each
 * launcher becomes an action, a submenu, a stock menu or a separator. Actions go through the
 * caller's map, so an object launched from several places is one QAction with one state. Submenus
 * are built by recursion, and a path of the menus under construction keeps it from running
 * forever.
 */
#include "devgui/widgets/MenusDeObjetos.h"

#include "core/kinds/Comun.h"
#include "core/kinds/LanzadorAction.h"
#include "core/kinds/Menu.h"
#include "core/kinds/Toolbar.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/AccionesEnStock.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "devgui/widgets/ZCRunAction.h"

#include <QMenu>
#include <QMenuBar>
#include <QToolBar>
#include <QToolButton>

/// The action that the owner has for an Action object, made when there is none; null when the object is not loaded.
static QAction* AccionLanzada(const ZCMapObjeto* lanzador, QWidget* propietario, ZCMapaAcciones& acciones)
{
    const ZCIdentificadorRef& ref = GetActionLanzadorAction(lanzador);
    // Found by reference, so a second launcher of the same object gets the action already made.
    if (QAction* hecha = acciones.value(ref))
        return hecha;
    const ZCMapObjeto* accion = GetEstibador()->GetObjeto(moAction, ref);
    if (!accion)
        return nullptr;
    auto* nueva = new ZCRunAction(accion, propietario);
    acciones.insert(ref, nueva);
    return nueva;
}

// The button copies the toolbar's style once, so the toolbar must have its style before this is
// called. The menu is only shown by the button, not owned by it, which lets stock menus be used
// here.
static void PonBotonMenu(QToolBar* barra, QMenu* menu, const QIcon& icono, const QString& texto, const QString& consejo)
{
    auto* boton = new QToolButton(barra);
    boton->setPopupMode(QToolButton::InstantPopup);
    if (!icono.isNull())
        boton->setIcon(icono);
    boton->setText(texto);
    boton->setToolTip(consejo);
    boton->setToolButtonStyle(barra->toolButtonStyle());
    boton->setMenu(menu);
    barra->addWidget(boton);
}

QMenu* createMenu(const ZCMapObjeto* menu, QWidget* propietario, ZCMapaAcciones& acciones)
{
    QList<const ZCMapObjeto*> senda;
    return createMenu(menu, propietario, acciones, senda);
}

QMenu* createMenu(const ZCMapObjeto* menu, QWidget* propietario, ZCMapaAcciones& acciones,
                  QList<const ZCMapObjeto*>& senda)
{
    auto* hecho = new QMenu(menu->GetNombre(), propietario);
    QIcon icono;
    GetIconoMenu(menu, icono);
    hecho->setIcon(icono);

    // The path holds the menus from the outermost down to this one, and this one must be on it
    // before its launchers are read.
    senda.append(menu);
    for (const ZCMapObjeto* lanzador : GetSubObjetos(menu, moLanzadorAction)) {
        switch (GetEstiloLanzadorAction(lanzador)) {
        case lanAccion:
            if (QAction* accion = AccionLanzada(lanzador, propietario, acciones))
                hecho->addAction(accion);
            break;
        case lanMenu: {
            const ZCMapObjeto* submenu = GetEstibador()->GetObjeto(moMenu, GetMenuLanzadorAction(lanzador));
            // If A holds B and B holds A, the inner A is left out. Only ancestors count: the same
            // submenu may appear twice side by side.
            if (submenu && !senda.contains(submenu))
                hecho->addMenu(createMenu(submenu, propietario, acciones, senda));
            break;
        }
        case lanMenuEnStock:
            // Only borrowed: the new menu shows the registered one without becoming its owner.
            if (QMenu* stock = GetMenuEnStock(GetMenuEnStockLanzadorAction(lanzador)))
                hecho->addMenu(stock);
            break;
        case lanSeparador: hecho->addSeparator(); break;
        }
    }
    // Taken off again so that menus beside this one may still contain it.
    senda.removeLast();
    return hecho;
}

void populateMenuBar(QMenuBar* barra, const QMenu* menu)
{
    for (QAction* entrada : menu->actions()) {
        if (entrada->icon().isNull()) {
            barra->addAction(entrada);
            continue;
        }
        // An entry with an icon is represented by a second action that has the text alone. It
        // belongs to the bar, and so its connections end with it.
        auto* texto = new QAction(barra);
        // Both actions open the same submenu; it is not copied.
        texto->setMenu(entrada->menu());
        const auto sigue = [=] {
            texto->setText(entrada->text());
            texto->setEnabled(entrada->isEnabled());
            texto->setVisible(entrada->isVisible());
        };
        // Called once by hand, since the signal tells only of later changes.
        sigue();
        QObject::connect(entrada, &QAction::changed, texto, sigue);
        // A click is passed on to the real entry, so whatever is connected to that one runs. An
        // entry with a submenu just opens it.
        if (!entrada->menu())
            QObject::connect(texto, &QAction::triggered, entrada, &QAction::trigger);
        barra->addAction(texto);
    }
}

QToolBar* createToolbar(const ZCMapObjeto* toolbar, QWidget* propietario, ZCMapaAcciones& acciones)
{
    auto* barra = new QToolBar(propietario);
    populateToolbar(barra, toolbar, propietario, acciones);
    return barra;
}

// Adds to what the toolbar already holds; nothing is cleared first.
void populateToolbar(QToolBar* barra, const ZCMapObjeto* toolbar, QWidget* propietario, ZCMapaAcciones& acciones)
{
    barra->setWindowTitle(toolbar->GetNombre());
    // A main window saves and restores the places of its toolbars by object name, so the name is
    // made from the identifier, which does not depend on the title.
    barra->setObjectName(QStringLiteral("TOOL_%1").arg(toolbar->GetIdentificador().GetTexto()));
    barra->setIconSize(GetQtSizeIconoToolbar(toolbar));
    barra->setToolButtonStyle(GetQtStyleToolbar(toolbar));

    for (const ZCMapObjeto* lanzador : GetSubObjetos(toolbar, moLanzadorAction)) {
        switch (GetEstiloLanzadorAction(lanzador)) {
        case lanAccion:
            if (QAction* accion = AccionLanzada(lanzador, propietario, acciones))
                barra->addAction(accion);
            break;
        case lanMenu:
            if (const ZCMapObjeto* menu = GetEstibador()->GetObjeto(moMenu, GetMenuLanzadorAction(lanzador))) {
                // Each menu on the toolbar starts a path of its own, but shares the action map
                // with the rest.
                QMenu* hecho = createMenu(menu, propietario, acciones);
                PonBotonMenu(barra, hecho, hecho->icon(), hecho->title(), hecho->title());
            }
            break;
        case lanMenuEnStock:
            if (QMenu* stock = GetMenuEnStock(GetMenuEnStockLanzadorAction(lanzador))) {
                const QIcon icono = stock->icon().isNull() ? GetGestorRecursos()->GetIcono(moMenu) : stock->icon();
                const QString nombre = lanzador->GetNombre();
                // The launcher's own name comes before the title of the stock menu. The tooltip
                // drops the mnemonic mark: "&Ver" is shown as "Ver".
                const QString texto = nombre.isEmpty() ? stock->title() : nombre;
                PonBotonMenu(barra, stock, icono, texto, QString(texto).remove(QLatin1Char('&')));
            }
            break;
        case lanSeparador: barra->addSeparator(); break;
        }
    }
}
