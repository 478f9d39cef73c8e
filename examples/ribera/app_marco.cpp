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
    ZCMapObjeto* menu = Nuevo(caja, moMenu, id, texto);
    for (const char* accion : acciones)
        Lanzador(menu, accion);
    return menu;
}

static const char* const muestraCifras = R"js(importClass("ZProcess");

var cifras = new ZProcess(theRoot);
cifras.setProcess("ribera.zca/CIFRAS_DEL_DIA");
if (cifras.exec(ZProcess.RunInServer)) {
    ["FACTURADO", "COBRADO", "POR_EMITIR", "VENCIDAS", "POR_REPONER", "AVISOS"].forEach(function (cifra) {
        theRoot.setVar(cifra, cifras.varToDouble(cifra));
    });
    theRoot.dataView().updateControls();
}
)js";

/// What the day has brought, and what there is to do: when the page comes into sight, and every five minutes.
static void MuestraCifras(ZCMapCaja* caja, Formulario& inicio, const QPoint& lugar)
{
    for (const ZCMapObjeto* cifra : *Busca(caja, moProceso, "CIFRAS_DEL_DIA")->GetSubcaja(moVariable))
        PonVariable(inicio.Objeto(), cifra->GetIdentificador().GetID().constData(), tvNumerico,
                    GetDecimalesVariable(cifra));
    inicio.Medidor("FACTURADO", "Facturado hoy, en €", {lugar, QSize(192, 180)}, 1000, "#35964a");
    inicio.Medidor("COBRADO", "Cobrado hoy, en €", {lugar + QPoint(200, 0), QSize(192, 180)}, 1000, "#d99a0b");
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
    QRect boton(lugar + QPoint(400, 0), QSize(192, 39));
    for (const auto& p : pendientes) {
        ZCMapObjeto* control = inicio.Boton(p.accion, "", boton, cmdAccion, Total(caja, moAction, p.accion), p.icono);
        SetContenidoControl(control, Formula(p.texto));
        SetSizeIconoControl(control, siGrande);
        boton.translate(0, 47);
    }

    ZCMapObjeto* cuando = Nuevo(inicio.Objeto(), moEventoSlot, "CIFRAS", "Muestra las cifras del día");
    SetLenguajeEventoSlot(cuando, 1);
    SetFileScriptEventoSlot(cuando, QString::fromUtf8(muestraCifras));
    constexpr int cincoMinutos = 5 * 60 * 1000;
    SetTimerFormulario(inicio.Objeto(), cincoMinutos);
    for (EMISignalEventoConnect senal : {sgOnShow, sgTimer})
        inicio.Al("", senal, "CIFRAS", "", {});
}

static ZCMapObjeto* Inicio(ZCMapCaja* caja)
{
    Formulario inicio(caja, "INICIO", "Inicio", nullptr, "LOGO", 640, 530);
    inicio.Dibujo("LOGO", {24, 24, 64, 64});
    inicio.Titulo("~ribera.zcd@EMPRESA", {104, 24, 512, 64}, 8);
    const struct
    {
        const char* accion;
        const char* texto;
        const char* icono;
    } botones[] = {{"NUEVA_FACTURA", "Nueva factura", "FACTURA_NUEVA"},
                   {"FACTURAS", "Facturas", "FACTURA"},
                   {"COBROS", "Cobros", "COBRO"},
                   {"CLIENTES", "Clientes", "CLIENTE"},
                   {"ARTICULOS", "Artículos", "ARTICULO"},
                   {"MOVIMIENTOS", "Almacén", "ALMACEN"},
                   {"EMITIR", "Emitir facturas", "EMITIR"},
                   {"PEDIDOS", "Pedidos", "FACTURA"},
                   {"SALDOS", "Saldos", "INFORME"}};
    int n = 0;
    for (const auto& boton : botones) {
        const QRect lugar(24 + n % 3 * 200, 316 + n / 3 * 68, 192, 56);
        ZCMapObjeto* control =
            inicio.Boton(boton.accion, boton.texto, lugar, cmdAccion, Total(caja, moAction, boton.accion), boton.icono);
        SetSizeIconoControl(control, siGrande);
        ++n;
    }
    MuestraCifras(caja, inicio, {24, 112});
    return inicio.Objeto();
}

static void PonMenus(ZCMapObjeto* en, const std::vector<ZCMapObjeto*>& menus)
{
    for (const ZCMapObjeto* menu : menus) {
        ZCMapObjeto* lanzador = en->NewObjeto(moLanzadorAction);
        SetEstiloLanzadorAction(lanzador, lanMenu);
        SetMenuLanzadorAction(lanzador, menu->GetFullID());
    }
}

/// What there is to do each day, as a tree at the side.
static ZCMapObjeto* ArbolDeTareas(ZCMapCaja* caja)
{
    ZCMapObjeto* menu = Menu(caja, "TAREAS", "Tareas", {});
    PonMenus(menu,
             {Menu(caja, "VENDER", "Vender", {"NUEVA_FACTURA", "PEDIDOS", "POR_EMITIR", "EMITIR", "BUSCAR_CLIENTES"}),
              Menu(caja, "COBRAR", "Cobrar", {"VENCIDAS", "COBROS", "REMESA"}),
              Menu(caja, "REPONER", "Reponer", {"AVISOS", "POR_REPONER", "REVISAR", "MOVIMIENTOS"}),
              Menu(caja, "MIRAR", "Mirar cómo va", {"VENTAS", "SALDOS", "INVENTARIO"})});
    Formulario tareas(caja, "ARBOL_TAREAS", "Tareas", nullptr, "LOGO", 260, 400);
    tareas.Arbol("TAREAS", Total(menu), {0, 0, 260, 400});
    return tareas.Objeto();
}

void AplicacionMarco(ZCMapCaja* caja)
{
    ZCMapObjeto* principal = Menu(caja, "PRINCIPAL", "Menú principal", {});
    ZCMapObjeto* const menus[] = {Menu(caja, "VENTAS", "Ven&tas",
                                       {"NUEVA_FACTURA", "FACTURAS", "POR_EMITIR", "VENCIDAS", "EMITIR", "REPETIR",
                                        "COBROS", "COBROS_BANCO", nullptr, "CLIENTES", "BUSCAR_CLIENTES", "PEDIDOS",
                                        "PEDIDOS_WEB", nullptr, "COMPRAS", "ARBOL_COMPRAS", "BUSCAR_COMPRA", "VENTAS"}),
                                  Menu(caja, "ALMACEN", "&Almacén",
                                       {"ARTICULOS", "BUSCAR_ARTICULOS", "TARJETAS", "CATALOGO", nullptr, "MOVIMIENTOS",
                                        "POR_REPONER", "REPONER", "REVISAR", "AVISOS", "TAREAS", nullptr, "LECTORES"}),
                                  Menu(caja, "INFORMES", "&Informes",
                                       {"IMPRIMIR_FACTURAS", "REMESA", nullptr, "SALDOS", "INVENTARIO",
                                        "VENTAS_ARTICULO", "DIBUJAR_VENTAS", nullptr, "TARIFA", "ETIQUETAS"}),
                                  Menu(caja, "AJUSTES", "A&justes",
                                       {"FAMILIAS", "ARBOL_FAMILIAS", "IMPUESTOS", "FORMAS_PAGO", nullptr, "IMPRESORAS",
                                        "ETIQUETADORA", "MULTITAREA"})};
    PonMenus(principal, {std::begin(menus), std::end(menus)});
    ZCMapObjeto* barras = menus[3]->NewObjeto(moLanzadorAction);
    SetEstiloLanzadorAction(barras, lanMenuEnStock);
    SetMenuEnStockLanzadorAction(barras, stkBarraDeHerramientas);
    for (EMIMenuStockLanzadorAction stock : {stkFicha, stkLista, stkNavegante, stkVer, stkVentana}) {
        ZCMapObjeto* lanzador = principal->NewObjeto(moLanzadorAction);
        SetEstiloLanzadorAction(lanzador, lanMenuEnStock);
        SetMenuEnStockLanzadorAction(lanzador, stock);
    }

    ZCMapObjeto* toolbar = Nuevo(caja, moToolbar, "PRINCIPAL", "Barra principal");
    SetEstiloToolbar(toolbar, tbrIconoYTextoDebajo);
    SetSizeIconoToolbar(toolbar, tbiMediano);
    for (const char* accion : {"NUEVA_FACTURA", "FACTURAS", "COBROS", "CLIENTES", "ARTICULOS", "MOVIMIENTOS"})
        Lanzador(toolbar, accion);

    // The client opens the frame of this name.
    ZCMapObjeto* marco = Nuevo(caja, moMarco, "AUTOEXEC", "Tostadero La Ribera");
    SetTituloMarco(marco, Formula("~ribera.zcd@EMPRESA"));
    SetIconoMarco(marco, Ref(caja, moDibujo, "LOGO"));
    SetMenuMarco(marco, principal->GetFullID());
    SetFormularioMarco(marco, Inicio(caja)->GetFullID());
    SetIdObjetoDock(Nuevo(marco, moDock, "PRINCIPAL", "Barra principal"), Total(toolbar));
    ZCMapObjeto* alLado = Nuevo(marco, moDock, "TAREAS", "Tareas");
    SetIdObjetoDock(alLado, Total(ArbolDeTareas(caja)));
    SetPosicionDock(alLado, pdkIzquierda);
    ZCMapObjeto* porPedir = Nuevo(marco, moDock, "POR_PEDIR", "Artículos que pedir");
    SetIdObjetoDock(porPedir, Total(caja, moCesta, "POR_PEDIR"));
    SetPosicionDock(porPedir, pdkDerecha);
    SetCondicionVisibleDock(porPedir, Formula("0")); // until the user wants it
}
