/*
 * Adds the entries for menus to the list of windows: a main window with menu bar, toolbar and menu
 * tree, one entry for each menu object of the application, and the list and process menus built in
 * code. An entry holds a function, so no widget exists until that function is called. Menus made
 * from objects go through createMenu while MenusPrestados has the stock menus in place; the others
 * get their size from HazMenuPropio.
 */
#include "examples/ventanas/Ventanas.h"

#include "core/kinds/Menu.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/widgets/AccionesEnStock.h"
#include "devgui/widgets/MenusDeObjetos.h"
#include "devgui/widgets/ZCMenuListas.h"
#include "devgui/widgets/ZCMenuProcesos.h"
#include "devgui/widgets/ZTreeMenu.h"
#include "examples/ribera/Solucion.h"

#include <QMainWindow>
#include <QMenu>
#include <QMenuBar>
#include <QToolBar>

namespace {
/// Lends the client's own menus while something is built from objects.
class MenusPrestados
{
public:
    explicit MenusPrestados(QWidget* propietario)
    {
        SetMenuEnStock(stkFicha, new ZCMenuListas(ZCMenuListas::MenuFicha, 0, propietario));
        SetMenuEnStock(stkLista, new ZCMenuListas(ZCMenuListas::MenuLista, 3, propietario));
        SetMenuEnStock(stkNavegante, new ZCMenuListas(ZCMenuListas::MenuNavegante, 0, propietario));
    }
    ~MenusPrestados()
    {
        // The stock outlives this object, so its slots are set to null at the end of the scope and
        // do not go on pointing at menus made for one window.
        for (EMIMenuStockLanzadorAction menu : {stkFicha, stkLista, stkNavegante})
            SetMenuEnStock(menu, nullptr);
    }
};

QWidget* HazMenu(const ZCMapObjeto* menu)
{
    // The menu stays open inside its window, which owns the actions.
    auto* ventana = new QWidget;
    // It needs a name: an unnamed temporary would be destroyed at the semicolon, before createMenu
    // runs.
    const MenusPrestados prestados(ventana);
    ZCMapaAcciones acciones;
    QMenu* hecho = createMenu(menu, ventana, acciones);
    // A QMenu is a popup by default; as a plain widget it can sit inside the window. Changing the
    // flags hides a widget, so show() has to come later.
    hecho->setWindowFlags(Qt::Widget);
    hecho->resize(hecho->sizeHint());
    hecho->show();
    ventana->resize(hecho->size());
    return ventana;
}

QWidget* HazMarco(const Solucion& solucion)
{
    auto* ventana = new QMainWindow;
    const MenusPrestados prestados(ventana);
    ZCMapaAcciones acciones;
    const ZCMapObjeto* menu = solucion.aplicacion->GetObjeto(moMenu, QLatin1String("PRINCIPAL"));
    const ZCMapObjeto* barra = solucion.aplicacion->GetObjeto(moToolbar, QLatin1String("PRINCIPAL"));
    populateMenuBar(ventana->menuBar(), createMenu(menu, ventana, acciones));
    ventana->addToolBar(createToolbar(barra, ventana, acciones));
    auto* arbol = new ZTreeMenu;
    arbol->SetMenu(const_cast<ZCMapObjeto*>(menu));
    ventana->setCentralWidget(arbol);
    ventana->resize(620, 640);
    return ventana;
}

QWidget* HazMenuPropio(QMenu* menu)
{
    // Here the menu itself is the window that is returned, with no widget around it as in HazMenu.
    menu->setWindowFlags(Qt::Widget);
    menu->resize(menu->sizeHint());
    return menu;
}
} // namespace

void VentanasMenus(const Solucion& solucion, ListaVentanas& ventanas)
{
    ventanas << Ventana{"marco", "Menú, barra y árbol", [=] { return HazMarco(solucion); }};
    QList<const ZCMapObjeto*> menus;
    solucion.aplicacion->GetObjetos(moMenu, menus);
    // The identifier in lower case makes the picture name, so PRINCIPAL becomes menu_principal.
    for (const ZCMapObjeto* menu : qAsConst(menus))
        ventanas << Ventana{"menu_" + menu->GetIdentificador().GetTexto().toLower(), "Menú: " + menu->GetNombre(),
                            [=] { return HazMenu(menu); }};
    ventanas << Ventana{"menu_lista_cestas", "Menú de listas con cestas", [] {
                            return HazMenuPropio(new ZCMenuListas(ZCMenuListas::ContextoListaConCestas, 31, nullptr));
                        }};
    ventanas << Ventana{"menu_lista", "Menú de listas",
                        [] { return HazMenuPropio(new ZCMenuListas(ZCMenuListas::MenuLista, 31, nullptr)); }};
    ventanas << Ventana{"menu_procesos", "Menú de procesos", [=] {
                            auto* menu = new ZCMenuProcesos;
                            menu->SetOrigenNinguno(solucion.aplicacion);
                            // QMenu emits this signal when it pops up, which a plain widget does
                            // not do. Emitted by hand, it lets whatever is connected to it run
                            // before HazMenuPropio asks for sizeHint().
                            emit menu->aboutToShow();
                            return HazMenuPropio(menu);
                        }};
}
