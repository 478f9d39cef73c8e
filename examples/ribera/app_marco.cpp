/*
 * Puts together the main window of the application. AplicacionMarco builds the menus, the toolbar,
 * the home page and the docks, and hangs them on one frame. Menus and toolbar refer to actions by
 * name, while the home page also looks up a process and a grid that must already be in the box.
 * The figures of the home page are kept fresh by a script that runs inside the form and finds
 * variables and controls by the names given to them here, so a name changed on one side has to be
 * changed on the other.
 */
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include "core/kinds/Dock.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/LanzadorAction.h"
#include "core/kinds/Marco.h"
#include "core/kinds/Menu.h"
#include "core/kinds/Toolbar.h"

#include <iterator>

// The main window: its menu, its toolbar and the page with which the day begins.

static ZCMapObjeto* Menu(ZCMapCaja* caja, const char* id, const char* texto, const std::vector<const char*>& acciones)
{
    // The entries keep the order of the list. A nullptr among the names is passed on like the
    // rest, so Lanzador has to accept it.
    ZCMapObjeto* menu = Nuevo(caja, moMenu, id, texto);
    for (const char* accion : acciones)
        Lanzador(menu, accion);
    return menu;
}

// Runs on the home form, which is theRoot. If the process fails, the figures on show stay as they
// were. The maximum climbs 1000, 2000, 5000, 10000 and so on, and ends above the larger figure:
// 3400 gives 5000, and exactly 1000 gives 2000. ABIERTA is unset on the first run, which skips the
// lists, and is set at the end for later ones. The selection is read before setList replaces the
// list, and is put back if no row is current afterwards. A query that fails leaves its own list
// alone.
static const char* const muestraCifras = R"js(importClass("ZProcess");
importClass("ZQuery");
importClass("ZRegisterList");

var cifras = new ZProcess(theRoot);
cifras.setProcess("(CurrentProject)/CIFRAS_DEL_DIA");
if (cifras.exec(ZProcess.RunInServer)) {
    ["FACTURADO", "COBRADO", "POR_EMITIR", "VENCIDAS", "POR_REPONER", "AVISOS"].forEach(function (cifra) {
        theRoot.setVar(cifra, cifras.varToDouble(cifra));
    });
    // Both gauges end at the same round figure, above the larger one.
    var maximo = 1000;
    for (var i = 0; maximo <= Math.max(cifras.varToDouble("FACTURADO"), cifras.varToDouble("COBRADO")); ++i)
        maximo *= i % 3 === 1 ? 2.5 : 2;
    ["FACTURADO", "COBRADO"].forEach(function (cifra) {
        theRoot.dataView().control(cifra).setMaximum(maximo);
    });
    theRoot.dataView().updateControls();
}

// The lists come with the page, and follow when it comes into sight again. Who was at a row is still there.
["VENCIDAS", "POR_REPONER"].forEach(function (busqueda) {
    if (!theRoot.varToBool("ABIERTA"))
        return;
    var fichas = new ZQuery(theRoot);
    fichas.setQuery("(CurrentProject)/" + busqueda);
    if (!fichas.exec())
        return;
    var lista = theRoot.dataView().control("LISTA_" + busqueda);
    var elegida = new ZRegisterList(theRoot);
    lista.getMultiSelection(elegida);
    lista.setList(fichas.result());
    if (lista.currentSelect() < 0 && elegida.listSize())
        lista.setCurrentSelect(elegida.readAt(0));
});
theRoot.setVar("ABIERTA", true);
)js";

/// What the day has brought: when the page comes into sight, and every five minutes.
static void MuestraCifras(ZCMapCaja* caja, Formulario& inicio, const QRect& lugar)
{
    // The form gets a variable for each one of the process, with the same name and decimals, so
    // that the script can copy them across. The result of Busca is used unchecked: CIFRAS_DEL_DIA
    // has to exist before this is called.
    for (const ZCMapObjeto* cifra : *Busca(caja, moProceso, "CIFRAS_DEL_DIA")->GetSubcaja(moVariable))
        PonVariable(inicio.Objeto(), cifra->GetIdentificador().GetID().constData(), tvNumerico,
                    GetDecimalesVariable(cifra));
    PonVariable(inicio.Objeto(), "ABIERTA", tvNumerico);
    inicio.Zona("DIA", tlHorizontal, lugar, Qt::Horizontal | Qt::Vertical);
    // The gauges are 192 wide and start 200 apart, and the buttons follow at 400. The gauges take
    // up the room gained when the window grows. Their maximum of 1000 is where the script starts,
    // too.
    for (ZCMapObjeto* medidor :
         {inicio.Medidor("FACTURADO", "Facturado hoy, en €", {lugar.topLeft(), QSize(192, 180)}, 1000, "#35964a"),
          inicio.Medidor("COBRADO", "Cobrado hoy, en €", {lugar.topLeft() + QPoint(200, 0), QSize(192, 180)}, 1000,
                         "#d99a0b")}) {
        SetAnchoEnLayoutControl(medidor, layProporcional);
        SetAltoEnLayoutControl(medidor, layProporcional);
    }
    // The first name serves as the id of the button and as that of the action it opens; the text
    // is a formula that reads the variable of the same name.
    const struct
    {
        const char* accion;
        const char* texto;
        const char* icono;
    } pendientes[] = {
        {"POR_EMITIR", "toText(POR_EMITIR)+\"  \"+~ribera.zcd@POR_EMITIR", "FACTURA"},
        {"VENCIDAS", "toText(VENCIDAS)+\"  \"+~ribera.zcd@VENCIDAS", "AVISO"},
        {"POR_REPONER", "toText(POR_REPONER)+\"  \"+~ribera.zcd@POR_REPONER", "ARTICULO"},
        {"AVISOS", "toText(AVISOS)+\"  \"+~ribera.zcd@AVISOS", "AVISO"},
    };
    // Four buttons of 39 with three gaps of 8 make 180, the height of the gauges; hence the step
    // of 47 below. A fifth would not fit in the zone.
    QRect boton(lugar.topLeft() + QPoint(400, 0), QSize(192, 39));
    inicio.Zona("PENDIENTES", tlVertical, {boton.topLeft(), QSize(192, 180)});
    for (const auto& p : pendientes) {
        ZCMapObjeto* control = inicio.Boton(p.accion, "", boton, cmdAccion, Total(caja, moAction, p.accion), p.icono);
        // The button is created without text and gets a formula instead, so its number follows the
        // variable when the script updates the controls.
        SetContenidoControl(control, Formula(p.texto));
        SetSizeIconoControl(control, siGrande);
        boton.translate(0, 47);
    }

    ZCMapObjeto* cuando = Nuevo(inicio.Objeto(), moEventoSlot, "CIFRAS", "Muestra las cifras del día");
    SetLenguajeEventoSlot(cuando, 1);
    SetFileScriptEventoSlot(cuando, QString::fromUtf8(muestraCifras));
    // The timer counts in milliseconds: 300000.
    constexpr int cincoMinutos = 5 * 60 * 1000;
    SetTimerFormulario(inicio.Objeto(), cincoMinutos);
    // Both signals lead to the same slot, so the script cannot tell them apart and relies on
    // ABIERTA to know its first run.
    for (EMISignalEventoConnect senal : {sgOnShow, sgTimer})
        inicio.Al("", senal, "CIFRAS", "", {});
}

/// With what the day begins: how it goes, whom to call and what to order. A double click opens it; what is settled is
/// gone the next time.
static ZCMapObjeto* Inicio(ZCMapCaja* caja)
{
    // The two lists and the gap between them fill the width exactly. The form is 812+2*24 = 860
    // wide and 300+206+24 = 530 high.
    constexpr int margen = 24, ancho = 812, medio = (ancho - Formulario::hueco) / 2, abajo = 300, altoListas = 206;
    Formulario inicio(caja, "INICIO", "Inicio", nullptr, "LOGO", ancho + 2 * margen, abajo + altoListas + margen);
    inicio.Crece(margen);
    inicio.Zona("CABECERA", tlHorizontal, {margen, margen, ancho, 64});
    inicio.Dibujo("LOGO", {margen, margen, 64, 64});
    // The title takes the extra width, which keeps the button at the right edge: 660+176 is 836,
    // the margin plus the full width.
    SetAnchoEnLayoutControl(inicio.Titulo("~ribera.zcd@EMPRESA", {104, margen, 540, 64}, 8), layProporcional);
    SetSizeIconoControl(inicio.Boton("NUEVA_FACTURA", "Nueva factura", {660, margen + 4, 176, 56}, cmdAccion,
                                     Total(caja, moAction, "NUEVA_FACTURA"), "FACTURA_NUEVA"),
                        siGrande);
    MuestraCifras(caja, inicio, {margen, 104, ancho, 180});

    ZCMapObjeto* vencidas = Rejilla(
        caja, "INICIO_VENCIDAS", "Facturas vencidas", "FACTURAS", "FACTURA",
        {{"#VENCIMIENTO", "Vencimiento", 104}, {"#CLIENTE.NAME", "Cliente", 170}, {"#PENDIENTE", "Pendiente", 90}});
    vencidas->SetEstilos(eoPrivado);
    // The first grid was made just above for this page; the second is one that must already exist
    // under the name POR_PEDIR.
    const struct
    {
        const char* busqueda;
        const char* titulo;
        const ZCMapObjeto* rejilla;
    } listas[] = {{"VENCIDAS", "Facturas vencidas", vencidas},
                  {"POR_REPONER", "Artículos por reponer", Busca(caja, moRejilla, "POR_PEDIR")}};
    inicio.Zona("LISTAS", tlHorizontal, {margen, abajo, ancho, altoListas}, Qt::Horizontal | Qt::Vertical);
    int x = margen;
    // Each turn makes a zone with a label and, 32 below it, the list. The control is called LISTA_
    // plus the name of its query, which is how the script finds both from one word.
    for (const auto& lista : listas) {
        const QByteArray id(lista.busqueda);
        inicio.Zona("ZONA_" + id, tlVertical, {x, abajo, medio, altoListas}, Qt::Horizontal | Qt::Vertical);
        inicio.Rotulo(("R_" + id).constData(), lista.titulo, {x, abajo, medio, Formulario::alto});
        inicio.Vista(("LISTA_" + id).constData(), {x, abajo + 32, medio, altoListas - 32},
                     {Total(caja, moBusqueda, lista.busqueda), Total(lista.rejilla)});
        x += medio + Formulario::hueco;
    }
    return inicio.Objeto();
}

static void PonMenus(ZCMapObjeto* en, const std::vector<ZCMapObjeto*>& menus)
{
    // The entries point to the menus by their full id. The menus themselves stay in the box where
    // Menu created them, so one can hang from a main menu or from a tree alike.
    for (const ZCMapObjeto* menu : menus) {
        ZCMapObjeto* lanzador = en->NewObjeto(moLanzadorAction);
        SetEstiloLanzadorAction(lanzador, lanMenu);
        SetMenuLanzadorAction(lanzador, menu->GetFullID());
    }
}

/// What there is to do each day, as a tree at the side.
static ZCMapObjeto* ArbolDeTareas(ZCMapCaja* caja)
{
    // The root has no actions of its own; its branches are the four menus, and the form around it
    // exists to give a dock something to show.
    ZCMapObjeto* menu = Menu(caja, "TAREAS", "Tareas", {});
    PonMenus(menu,
             {Menu(caja, "VENDER", "Vender", {"NUEVA_FACTURA", "PEDIDOS", "POR_EMITIR", "EMITIR", "BUSCAR_CLIENTES"}),
              Menu(caja, "COBRAR", "Cobrar", {"NUEVO_COBRO", "VENCIDAS", "COBROS", "REMESA"}),
              Menu(caja, "REPONER", "Reponer", {"NUEVO_MOVIMIENTO", "AVISOS", "POR_REPONER", "REVISAR", "MOVIMIENTOS"}),
              Menu(caja, "MIRAR", "Mirar cómo va", {"VENTAS", "SALDOS", "INVENTARIO"})});
    Formulario tareas(caja, "ARBOL_TAREAS", "Tareas", nullptr, "LOGO", 260, 400);
    tareas.Arbol("TAREAS", Total(menu), {0, 0, 260, 400});
    return tareas.Objeto();
}

void AplicacionMarco(ZCMapCaja* caja)
{
    ZCMapObjeto* principal = Menu(caja, "PRINCIPAL", "Menú principal", {});
    // The order here is that of the menu bar, and the position counts: menus[3] below has to
    // remain AJUSTES, which gets the ready-made toolbars entry after its own actions.
    ZCMapObjeto* const menus[] = {
        Menu(caja, "VENTAS", "Ven&tas",
             {"NUEVA_FACTURA", "FACTURAS", "POR_EMITIR", "VENCIDAS", "EMITIR", "REPETIR", "COBROS", "COBROS_BANCO",
              nullptr, "CLIENTES", "BUSCAR_CLIENTES", "PEDIDOS", "PEDIDOS_WEB", nullptr, "COMPRAS", "ARBOL_COMPRAS",
              "BUSCAR_COMPRA", "VENTAS"}),
        Menu(caja, "ALMACEN", "&Almacén",
             {"ARTICULOS", "BUSCAR_ARTICULOS", "TARJETAS", "CATALOGO", nullptr, "NUEVO_MOVIMIENTO", "MOVIMIENTOS",
              "POR_REPONER", "REPONER", "REVISAR", "AVISOS", "TAREAS", nullptr, "LECTORES"}),
        Menu(caja, "INFORMES", "&Informes",
             {"IMPRIMIR_FACTURAS", "REMESA", nullptr, "SALDOS", "INVENTARIO", "VENTAS_ARTICULO", "DIBUJAR_VENTAS",
              nullptr, "TARIFA", "ETIQUETAS"}),
        Menu(caja, "AJUSTES", "A&justes",
             {"FAMILIAS", "ARBOL_FAMILIAS", "IMPUESTOS", "FORMAS_PAGO", nullptr, "IMPRESORAS", "ETIQUETADORA",
              "MULTITAREA"})};
    PonMenus(principal, {std::begin(menus), std::end(menus)});
    ZCMapObjeto* barras = menus[3]->NewObjeto(moLanzadorAction);
    SetEstiloLanzadorAction(barras, lanMenuEnStock);
    SetMenuEnStockLanzadorAction(barras, stkBarraDeHerramientas);
    // These menus are supplied by the platform and follow the four made above.
    for (EMIMenuStockLanzadorAction stock : {stkFicha, stkLista, stkNavegante, stkVer, stkVentana}) {
        ZCMapObjeto* lanzador = principal->NewObjeto(moLanzadorAction);
        SetEstiloLanzadorAction(lanzador, lanMenuEnStock);
        SetMenuEnStockLanzadorAction(lanzador, stock);
    }

    ZCMapObjeto* toolbar = Nuevo(caja, moToolbar, "PRINCIPAL", "Barra principal");
    SetEstiloToolbar(toolbar, tbrIconoYTextoDebajo);
    SetSizeIconoToolbar(toolbar, tbiMediano);
    // One form serves twice: the frame shows it at the start, and the INICIO action brings it
    // back.
    const ZCMapObjeto* inicio = Inicio(caja);
    Accion(caja, "INICIO", "Inicio", "LOGO", {Total(inicio)}, "Cómo va el día, y lo que hay que hacer");
    for (const char* accion : {"INICIO", "NUEVA_FACTURA", "FACTURAS", "COBROS", "CLIENTES", "ARTICULOS", "MOVIMIENTOS"})
        Lanzador(toolbar, accion);

    // The client opens the frame of this name.
    ZCMapObjeto* marco = Nuevo(caja, moMarco, "AUTOEXEC", "Tostadero La Ribera");
    // The title is a formula, so it shows the same company constant as the home page and the
    // printed letterhead.
    SetTituloMarco(marco, Formula("~ribera.zcd@EMPRESA"));
    SetIconoMarco(marco, Ref(caja, moDibujo, "LOGO"));
    SetMenuMarco(marco, principal->GetFullID());
    SetFormularioMarco(marco, inicio->GetFullID());
    SetIdObjetoDock(Nuevo(marco, moDock, "PRINCIPAL", "Barra principal"), Total(toolbar));
    ZCMapObjeto* alLado = Nuevo(marco, moDock, "TAREAS", "Tareas");
    SetIdObjetoDock(alLado, Total(ArbolDeTareas(caja)));
    SetPosicionDock(alLado, pdkIzquierda);
    // This dock shows the basket POR_PEDIR, an object of another kind than the grid of that name
    // on the home page.
    ZCMapObjeto* porPedir = Nuevo(marco, moDock, "POR_PEDIR", "Artículos que pedir (hasta salir)");
    SetIdObjetoDock(porPedir, Total(caja, moCesta, "POR_PEDIR"));
    SetPosicionDock(porPedir, pdkDerecha);
    SetCondicionVisibleDock(porPedir, Formula("0")); // until the user wants it
}
