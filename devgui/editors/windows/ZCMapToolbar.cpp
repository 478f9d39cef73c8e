/*
 * Builds a preview of a toolbar object from its launchers. SetMapToolbar discards the old buttons,
 * sets size and style and then adds an entry for each launcher it can resolve; PonMenu makes those
 * that open a menu. The result is a snapshot, so a changed object shows only after another call.
 */
#include "devgui/editors/windows/ZCMapToolbar.h"

#include "core/kinds/Action.h"
#include "core/kinds/LanzadorAction.h"
#include "core/kinds/Menu.h"
#include "core/kinds/Toolbar.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/windows/ZCMenu.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QToolButton>

void ZCMapToolbar::PonMenu(ZCMapObjeto* objeto)
{
    auto* boton = new QToolButton(this);
    boton->setPopupMode(QToolButton::InstantPopup);
    QIcon icono;
    GetIconoMenu(objeto, icono);
    if (!icono.isNull())
        boton->setIcon(icono);
    boton->setText(objeto->GetNombre());
    boton->setToolTip(objeto->GetNombre());
    // QToolBar passes its style on only to buttons it makes itself, so it is copied here, and
    // SetMapToolbar must set it before its loop.
    boton->setToolButtonStyle(toolButtonStyle());
    // setMenu() takes no ownership; as a child of the button the menu is deleted with it.
    auto* menu = new ZCMenu(boton);
    menu->SetMapMenu(objeto);
    boton->setMenu(menu);
    addWidget(boton);
}

void ZCMapToolbar::SetMapToolbar(ZCMapObjeto* toolbar)
{
    // Copied first, because clear() empties the list without deleting the actions.
    const QList<QAction*> viejas = actions();
    clear();
    qDeleteAll(viejas); // with their buttons and menus
    if (!toolbar)
        return;
    setIconSize(GetQtSizeIconoToolbar(toolbar));
    setToolButtonStyle(GetQtStyleToolbar(toolbar));
    for (const ZCMapObjeto* lanzador : GetSubObjetos(toolbar, moLanzadorAction)) {
        switch (GetEstiloLanzadorAction(lanzador)) {
        case lanAccion:
            // A launcher whose action is not found gets no button.
            if (const ZCMapObjeto* accion = GetEstibador()->GetObjeto(moAction, GetActionLanzadorAction(lanzador))) {
                QIcon icono;
                GetIconoAction(accion, icono);
                const QString texto = GetTextoDeIconoAction(accion);
                addAction(icono, texto.isEmpty() ? accion->GetNombre() : texto)
                    ->setToolTip(GetTextoDeTooltipAction(accion));
            }
            break;
        case lanMenu:
            if (ZCMapObjeto* menu = GetEstibador()->GetObjeto(moMenu, GetMenuLanzadorAction(lanzador)))
                PonMenu(menu);
            break;
        case lanMenuEnStock:
            addAction(GetGestorRecursos()->GetIcono(moMenu), GetDescripcionMenuEnStockLanzadorAction(lanzador));
            break;
        case lanSeparador: addSeparator(); break;
        }
    }
}

#include "moc_ZCMapToolbar.cpp"
