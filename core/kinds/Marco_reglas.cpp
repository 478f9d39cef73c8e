/*
 * Holds the behaviour of the main window kind: the choices for its properties, the search for the
 * start window, and the creation of a standard window with its menu and toolbar. The start window
 * is recognised by the identifier AUTOEXEC, which the creation function gives to the window it
 * makes, so the two must agree. Creation goes through Crea, which names an object before anything
 * refers to it.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/Dock.h"
#include "core/kinds/LanzadorAction.h"
#include "core/kinds/Marco.h"
#include "core/model/ZCMapCaja.h"

#include <algorithm>

void GetItemsPropiedadMarco(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    switch (i) {
    case Marco_Icono: AddObjetosVisibles(o, moDibujo, items, true); break;
    case Marco_FormularioPrincipal:
        // Without a box there is nothing to search, and the list stays as it came. Forms are asked
        // for by origin, with odNinguno and an empty reference, unlike the icons and menus.
        if (const ZCMapCaja* caja = o->GetCaja())
            caja->GetAllObjetosSegunOrigen(moFormulario, odNinguno, ZCIdentificadorRef(), items, true);
        break;
    case Marco_MenuPrincipal: AddObjetosVisibles(o, moMenu, items, true); break;
    default: break;
    }
}

void GetIconoMarco(const ZCMapObjeto* o, QIcon& icono) { GetIconoDibujo(GetIconoMarco(o), icono); }

const ZCMapObjeto* GetMarcoInicio(const ZCMapCaja* caja)
{
    // The first match in the list wins, so which of several AUTOEXEC windows is taken depends on
    // the order in which GetAllObjetos delivers them.
    QList<const ZCMapObjeto*> marcos;
    caja->GetAllObjetos(moMarco, marcos);
    const ZCIdentificadorPrimario inicio("AUTOEXEC");
    const auto suyo = std::find_if(marcos.cbegin(), marcos.cend(),
                                   [&](const ZCMapObjeto* marco) { return marco->GetIdentificador() == inicio; });
    return suyo == marcos.cend() ? nullptr : *suyo;
}

/// Nothing names the new object yet.
static ZCMapObjeto* Crea(ZCMapCaja* caja, EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id,
                         const QString& nombre)
{
    // A null from the box is passed on, and the callers test for it before they fill the object.
    ZCMapObjeto* objeto = caja->NewObjeto(kind);
    if (!objeto)
        return nullptr;
    objeto->SetIdentificadorOnly(id, true);
    objeto->SetNombres(ZCStringsMapIdiomas(nombre));
    return objeto;
}

ZCMapObjeto* mapwizard_createMarcoEstandar(ZCMapCaja* caja, const QString& nombre)
{
    ZCMapObjeto* marco = Crea(caja, moMarco, ZCIdentificadorPrimario("AUTOEXEC"), nombre);
    if (!marco)
        return nullptr;
    // This word becomes both the name and the identifier of the menu and the toolbar, so the
    // identifiers depend on the language in use at creation. The two may be equal because the
    // objects are of different kinds.
    const QString principal = QCoreApplication::translate("QObject", "Principal");
    SetMenuMarco(marco, mapwizard_createMenuEstandar(caja, principal)->GetFullID());
    const ZCMapObjeto* toolbar = mapwizard_createToolBarEstandar(caja, principal);
    // The dock's reference carries the kind along with the identifier, whereas the menu property
    // above is fixed to menus and takes the identifier alone.
    SetIdObjetoDock(marco->NewObjeto(moDock), ZCIdentificadorTotal(moToolbar, toolbar->GetFullID()));
    return marco;
}

ZCMapObjeto* mapwizard_createMenuEstandar(ZCMapCaja* caja, const QString& nombre)
{
    ZCMapObjeto* menu = Crea(caja, moMenu, ZCIdentificadorPrimario(nombre), nombre);
    // One launcher for each stock menu, in this order. If the menu could not be created, the loop
    // leaves at once and null is returned.
    for (EMIMenuStockLanzadorAction stock : {stkFicha, stkLista, stkNavegante, stkVentana, stkVer}) {
        if (!menu)
            break;
        ZCMapObjeto* lanzador = menu->NewObjeto(moLanzadorAction);
        SetEstiloLanzadorAction(lanzador, lanMenuEnStock);
        SetMenuEnStockLanzadorAction(lanzador, stock);
    }
    return menu;
}

ZCMapObjeto* mapwizard_createToolBarEstandar(ZCMapCaja* caja, const QString& nombre)
{
    // The toolbar starts without entries.
    return Crea(caja, moToolbar, ZCIdentificadorPrimario(nombre), nombre);
}

const ZCMapObjeto* SigueSendaMarco(const ZCMapObjeto* marco, const ZCIdentificadorPrimario& id,
                                   const ZCMapObjeto*& nombrado)
{
    // Set in either case, so a caller never reads an old value: null means that no dock has this
    // name.
    nombrado = marco->GetObjeto(moDock, id);
    return nombrado ? GetIdObjetoDock(nombrado).GetMapObjeto() : nullptr;
}
