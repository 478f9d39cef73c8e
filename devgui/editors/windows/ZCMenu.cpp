/*
 * Previews a menu object, one level at a time. SetMapMenu only notes the object and marks the
 * entries as due; aboutToShow then runs CreateActions, which builds them. Submenus are ZCMenus
 * that wait for their own opening, so even a menu that launches itself causes no endless
 * recursion.
 */
#include "devgui/editors/windows/ZCMenu.h"

#include "core/kinds/Action.h"
#include "core/kinds/LanzadorAction.h"
#include "core/kinds/Menu.h"
#include "core/store/ZCMapEstibador.h"

ZCMenu::ZCMenu(QWidget* parent) : QMenu(parent) { connect(this, &QMenu::aboutToShow, this, &ZCMenu::CreateActions); }

void ZCMenu::SetMapMenu(ZCMapObjeto* menu)
{
    m_menu = menu;
    m_pendiente = true;
    if (menu)
        setTitle(menu->GetNombre().isEmpty() ? menu->GetIdentificador().GetTexto() : menu->GetNombre());
}

void ZCMenu::BorraEntradas()
{
    clear();
    // Direct children only: deeper menus are deleted by their parents and would otherwise be
    // deleted twice.
    qDeleteAll(findChildren<ZCMenu*>(QString(), Qt::FindDirectChildrenOnly)); // their entries alone went
}

void ZCMenu::CreateActions()
{
    // Opening the menu again keeps its entries until SetMapMenu marks them as due.
    if (!m_pendiente)
        return;
    m_pendiente = false;
    BorraEntradas();
    if (!m_menu)
        return;
    const EMIEstiloMenu estilo = GetEstiloMenu(m_menu);
    for (const ZCMapObjeto* lanzador : GetSubObjetos(m_menu, moLanzadorAction)) {
        QIcon icono;
        switch (GetEstiloLanzadorAction(lanzador)) {
        case lanAccion:
            if (const ZCMapObjeto* accion = GetEstibador()->GetObjeto(moAction, GetActionLanzadorAction(lanzador))) {
                // menIcono leaves the text out and menTexto the icon; other styles show both. A
                // launcher whose action is not found gets no entry.
                QAction* entrada = addAction(estilo == menIcono ? QString() : accion->GetNombre());
                entrada->setToolTip(GetTextoDeTooltipAction(accion));
                if (estilo != menTexto) {
                    GetIconoAction(accion, icono);
                    entrada->setIcon(icono);
                }
            }
            break;
        case lanMenu:
            if (ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moMenu, GetMenuLanzadorAction(lanzador))) {
                auto* menu = new ZCMenu(this);
                menu->SetMapMenu(objeto);
                GetIconoMenu(objeto, icono);
                addMenu(menu)->setIcon(icono);
            }
            break;
        case lanMenuEnStock: addAction(GetDescripcionMenuEnStockLanzadorAction(lanzador)); break;
        case lanSeparador: addSeparator(); break;
        }
    }
}

#include "moc_ZCMenu.cpp"
