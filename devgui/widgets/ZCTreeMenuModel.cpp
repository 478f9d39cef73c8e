/*
 * Presents a menu object as a tree of submenus, actions and stock entries. CargarNodo creates the
 * children of a node from the launchers of its menu, and data() and flags() read the objects
 * afresh whenever a view asks. A node's type decides what its data pointer means: an object, or
 * for a stock action the bare code. Signals from the actions either empty the tree, so that it is
 * loaded again, or only announce changed rows.
 */
#include "devgui/widgets/ZCTreeMenuModel.h"

#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/Action.h"
#include "core/kinds/LanzadorAction.h"
#include "core/kinds/Menu.h"
#include "core/model/ZCImagen.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/AccionesEnStock.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QFont>
#include <QPixmap>

// Not for NodoAccionEnStock, whose pointer is a number and must not be dereferenced; CodigoDe
// reads that one.
static const ZCMapObjeto* ObjetoDe(const ZCTreeItem* nodo) { return static_cast<const ZCMapObjeto*>(nodo->GetData()); }
static int CodigoDe(const ZCTreeItem* nodo) { return int(quintptr(nodo->GetData())); }

/// As an icon, which the view draws at its own size.
static QVariant DibujoDe(const ZCImagen* imagen)
{
    return imagen && !imagen->isNull() ? QVariant(QIcon(QPixmap::fromImage(imagen->GetImage()))) : QVariant();
}

/// The three modes of the frame show which one is on.
static QVariant IconoDe(int codigo)
{
    if (codigo < 16 || codigo > 18)
        return GetStockActionIcon(codigo);
    // The property holds 0 to 2, so code 17 shows as on when it is 1. Without a window or the
    // property, none of the three does.
    const QVariant modo = GetMainWindow() ? GetMainWindow()->property("modoMarco") : QVariant();
    const bool puesto = modo.isValid() && modo.toInt() == codigo - 16;
    return GetGestorRecursos()->GetIcono(puesto ? ZCGestorRecursos::tr_selsi : ZCGestorRecursos::tr_selno);
}

ZCTreeMenuModel::ZCTreeMenuModel(QObject* padre) : ZCTreeModel(padre)
{
    m_titulosColumnas = QStringList(ZCMapObjeto::GetNombrePropiedadComun(pcNombre));
}

void ZCTreeMenuModel::setMapMenu(const ZCMapObjeto* menu, bool menuArriba)
{
    // Only the pointer is kept, so the menu has to live as long as the model shows it.
    m_menu = menu;
    m_menuArriba = menuArriba;
    Reinicia();
}

void ZCTreeMenuModel::Reinicia()
{
    // Indexes in the views refer to the nodes, so the deletion has to lie between begin and end of
    // the reset. The root itself stays.
    beginResetModel();
    m_raizArbol->DeleteAllChilds();
    endResetModel();
}

void ZCTreeMenuModel::CargarNodo(ZCTreeItem* nodo) const
{
    if (!m_menu)
        return;
    if (nodo->GetTipo() == NodoMenuEnStock) {
        const EMIMenuStockLanzadorAction stock = GetMenuEnStockLanzadorAction(ObjetoDe(nodo));
        // The code travels in the pointer value itself, so there is nothing to allocate or free.
        for (int i = 0; i < GetNumeroItemsMenuStock(stock); ++i)
            nodo->AddChild(reinterpret_cast<void*>(quintptr(GetStockActionCode(stock, i))), NodoAccionEnStock);
        return;
    }
    const bool raiz = nodo->GetTipo() == ZCTreeItem::TipoRaiz;
    // The menu becomes the only top node and its entries come one level down; otherwise its
    // entries are the top level.
    if (raiz && m_menuArriba) {
        nodo->AddChild(const_cast<ZCMapObjeto*>(m_menu), NodoMenu);
        return;
    }
    if (!raiz && nodo->GetTipo() != NodoMenu)
        return;

    for (ZCMapObjeto* lanzador : GetSubObjetos(raiz ? m_menu : ObjetoDe(nodo), moLanzadorAction)) {
        switch (GetEstiloLanzadorAction(lanzador)) {
        case lanAccion: {
            ZCMapObjeto* accion = GetEstibador()->GetObjeto(moAction, GetActionLanzadorAction(lanzador));
            // A launcher whose action cannot be found gives no row.
            if (!accion)
                break;
            // An action may hang in several menus and is met again after each reset; without this
            // set it would be connected each time, and one signal would be handled several times.
            // Hidden actions are connected too, or nothing would bring them back when they are
            // shown.
            if (!m_conectadas.contains(accion)) {
                m_conectadas.insert(accion);
                connect(accion, &ZCMapObjeto::signalRun, this, &ZCTreeMenuModel::onSignalRunMOAction);
            }
            if (accion->IsActionVisible())
                nodo->AddChild(accion, NodoAccion);
            break;
        }
        case lanMenu:
            if (ZCMapObjeto* menu = GetEstibador()->GetObjeto(moMenu, GetMenuLanzadorAction(lanzador)))
                nodo->AddChild(menu, NodoMenu);
            break;
        // The launcher itself is the data here, since it knows which stock menu it opens;
        // getMapObjeto therefore returns a launcher for such a node.
        case lanMenuEnStock: nodo->AddChild(lanzador, NodoMenuEnStock); break;
        case lanSeparador: break;
        }
    }
}

void ZCTreeMenuModel::onSignalRunMOAction(int nSignal)
{
    // Showing or hiding changes which rows exist, so the tree starts anew. Enabling or disabling
    // leaves the rows in place, and the views keep what is expanded.
    if (nSignal == 2 || nSignal == 3)
        Reinicia();
    else if (nSignal == 0 || nSignal == 1)
        NotificarActionsChanged(m_raizArbol);
}

// Goes down through the whole tree, because the sender is not looked up and an action can appear
// in more than one place.
void ZCTreeMenuModel::NotificarActionsChanged(ZCTreeItem* nodo)
{
    for (ZCTreeItem* hijo : nodo->GetChilds()) {
        if (hijo->GetTipo() == NodoAccion)
            emit dataChanged(GetIndex(hijo), GetIndex(hijo));
        NotificarActionsChanged(hijo);
    }
}

int ZCTreeMenuModel::getTipoNodo(const QModelIndex& indice) const
{
    return indice.isValid() ? GetItem(indice)->GetTipo() : -1;
}

ZCMapObjeto* ZCTreeMenuModel::getMapObjeto(const QModelIndex& indice) const
{
    const int tipo = getTipoNodo(indice);
    return tipo < 0 || tipo == NodoAccionEnStock ? nullptr : const_cast<ZCMapObjeto*>(ObjetoDe(GetItem(indice)));
}

int ZCTreeMenuModel::getStockActionCode(const QModelIndex& indice) const
{
    return getTipoNodo(indice) == NodoAccionEnStock ? CodigoDe(GetItem(indice)) : -1;
}

QVariant ZCTreeMenuModel::data(const QModelIndex& indice, int rol) const
{
    const int tipo = getTipoNodo(indice);
    if (rol == Qt::FontRole && (tipo == NodoMenu || tipo == NodoMenuEnStock)) {
        QFont fuente;
        fuente.setBold(true);
        return fuente;
    }
    // An invalid index has column -1 and leaves here, so GetItem below gets a valid one.
    if (indice.column() != 0 || (rol != Qt::DisplayRole && rol != Qt::DecorationRole))
        return {};
    const bool texto = rol == Qt::DisplayRole;
    const ZCTreeItem* nodo = GetItem(indice);
    // A function and not a value, because the data of a stock action is no object to ask for a
    // name.
    const auto nombre = [nodo] { return ObjetoDe(nodo)->GetNombre().remove(QLatin1Char('&')); }; // "Ven&tas"
    switch (tipo) {
    case NodoMenu: return texto ? nombre() : DibujoDe(GetImagenIconoMenu(ObjetoDe(nodo)));
    case NodoAccion: return texto ? nombre() : DibujoDe(GetImagenIconoAction(ObjetoDe(nodo)));
    case NodoMenuEnStock:
        return texto ? QVariant(GetDescripcionMenuEnStockLanzadorAction(ObjetoDe(nodo)))
                     : QVariant(GetGestorRecursos()->GetIcono(moMenu));
    case NodoAccionEnStock:
        return texto ? QVariant(GetStockActionDescripcion(CodigoDe(nodo))) : IconoDe(CodigoDe(nodo));
    default: return {};
    }
}

Qt::ItemFlags ZCTreeMenuModel::flags(const QModelIndex& indice) const
{
    Qt::ItemFlags marcas = ZCTreeModel::flags(indice);
    // Asked from the object on each call, so announcing the row is enough to make a view show the
    // new state.
    if (getTipoNodo(indice) == NodoAccion)
        marcas.setFlag(Qt::ItemIsEnabled, SePuedeElegirAction(ObjetoDe(GetItem(indice))));
    return marcas;
}

#include "moc_ZCTreeMenuModel.cpp"
