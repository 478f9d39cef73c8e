#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include "core/kinds/Cesta.h"
#include "core/kinds/Multipanel.h"
#include "core/kinds/Proceso.h"

// Orders by telephone, what has to be ordered from the suppliers, and the work that waits for the night.

static void Facturar(ZCMapCaja* caja)
{
    ZCMapObjeto* facturar =
        Nuevo(caja, moProceso, "FACTURAR_PEDIDO", "Pasar un pedido a factura", Busca(caja, moTabla, "PEDIDOS"));
    SetTipoOrigenProceso(facturar, odFicha);
    for (const char* id : {"CANTIDAD", "LINEAS", "FALTAN"})
        PonVariable(facturar, id, tvNumerico);
    const auto lineas = [](const Paso& recorre) { return Paso{ciCargarHistorico, {"LINEAS_PEDIDO_ID"}, {recorre}}; };
    // The order keeps its lines until the invoice has them all.
    const std::vector<Paso> pasos{
        {ciSetVariableLocal, {"CLIENTE", "#CLIENTE"}, {}},
        {ciCrearNuevaFichaMemoria, {"factura", "FACTURAS"}, {{ciModificarCampo, {"CLIENTE", "CLIENTE"}, {}}}},
        {ciAltaFicha, {"factura"}, {{ciSetVariableLocal, {"DOCUMENTO", "#ID"}, {}}}},
        {ciSetVariableLocal, {"FALTAN", "LINEAS"}, {}},
        lineas({ciRecorrerListaSoloLectura,
                {},
                {{ciSetVariableLocal, {"ARTICULO", "#ARTICULO"}, {}},
                 {ciSetVariableLocal, {"CANTIDAD", "#CANTIDAD"}, {}},
                 {ciCrearNuevaFichaMemoria,
                  {"linea", "LINEAS"},
                  {{ciModificarCampo, {"FACTURA", "DOCUMENTO"}, {}},
                   {ciModificarCampo, {"ARTICULO", "ARTICULO"}, {}},
                   {ciModificarCampo, {"CANTIDAD", "CANTIDAD"}, {}}}},
                 {ciAltaFicha, {"linea"}, {{ciSetVariableLocal, {"FALTAN", "FALTAN-1"}, {}}}}}}),
        {ciIf,
         {"FALTAN>0"},
         {{ciDeshacerTransaccion, {}, {}}, {ciMensaje, {"~ribera.zca@PEDIDO_SIN_FACTURAR", "0"}, {}}}},
        {ciElse, {}, {lineas({ciRecorrerListaEliminandoFichas, {}, {}})}},
        {ciInterfazRecalculaPVC, {"LINEAS"}, {}}};
    PonPasos(facturar, {{ciCargarHistorico,
                         {"LINEAS_PEDIDO_ID"},
                         {{ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"LINEAS", "LINEAS+1"}, {}}}}}},
                        {ciIf, {"LINEAS=0"}, {{ciMensaje, {"~ribera.zca@SIN_LINEAS", "0"}, {}}}},
                        {ciElse, {}, pasos}});
}

void AplicacionPedidos(ZCMapCaja* caja)
{
    Formulario linea(caja, "LINEA_PEDIDO", "Línea de pedido", "LINEAS_PEDIDO", "ARTICULO", 460, Formulario::Alto(2));
    linea.Pequeno();
    linea.Columna(16, 16, 120, 308);
    linea.Campo("#ARTICULO.NAME");
    linea.Campo("#CANTIDAD", 120);
    linea.Botones();
    linea.Comprueba({{"#ARTICULO=\"\"", "~ribera.zca@FALTA_ARTICULO", "ARTICULO_NAME"}});
    Rejilla(caja, "LINEAS_PEDIDO", "Líneas de pedido", "LINEAS_PEDIDO", "LINEA_PEDIDO",
            {{"#ARTICULO.NAME", "Artículo", 260}, {"#CANTIDAD", "Cantidad", 90}, {"#IMPORTE", "Importe", 90, true}});

    Facturar(caja);
    const ZCMapObjeto* lineas =
        Plurales(caja, "VER_LINEAS_PEDIDO", "Líneas de un pedido", "PEDIDOS", "LINEAS_PEDIDO_ID");
    Formulario pedido(caja, "PEDIDO", "Pedido por teléfono", "PEDIDOS", "FACTURA", 560, 400);
    pedido.Crece();
    pedido.Columna(16, 16, 90, 438);
    pedido.Campo("#CLIENTE.NAME", 320);
    pedido.Campo("#NOTA");
    pedido.Vista("LINEAS", {16, 84, 528, 230}, {Total(lineas), Total(caja, moRejilla, "LINEAS_PEDIDO")});
    pedido.Zona("TOTAL", tlHorizontal, {16, 322, 528, 30});
    pedido.Columna(16, 322, 90, 120);
    pedido.SoloLectura("#IMPORTE", 120);
    pedido.Hueco("TRAS_TOTAL", {234, 322, 142, 28});
    pedido.Boton("FACTURAR", "Pasar a factura", {384, 322, 160, 28}, cmdEjecutarProceso,
                 Total(caja, moProceso, "FACTURAR_PEDIDO"), "FACTURA");
    pedido.Botones();
    pedido.Comprueba({{"#CLIENTE<=0", "~ribera.zca@FALTA_CLIENTE", "CLIENTE_NAME"}});
    SetComandoControl(pedido.Objeto()->GetObjeto(moControl, Id("CANCELAR")), cmdCancelarControlado);
    Rejilla(caja, "PEDIDOS", "Pedidos por teléfono", "PEDIDOS", "PEDIDO",
            {{"#ID", "Número", 84},
             {"#CLIENTE.NAME", "Cliente", 240},
             {"#IMPORTE", "Importe", 90, true},
             {"#NOTA", "Nota", 240}});
    const ZCMapObjeto* todos = Todos(caja, "TODOS_LOS_PEDIDOS", "Todos los pedidos", "PEDIDOS", "ID");
    Accion(caja, "PEDIDOS", "Pedidos", "FACTURA", {Total(todos), Total(caja, moRejilla, "PEDIDOS")},
           "Los que se toman por teléfono");

    ZCMapObjeto* cesta = Nuevo(caja, moCesta, "POR_PEDIR", "Artículos que pedir", Busca(caja, moTabla, "ARTICULOS"));
    ZCMapObjeto* porPedir =
        Rejilla(caja, "POR_PEDIR", "Artículos que pedir", "ARTICULOS", "ARTICULO",
                {{"#NAME", "Nombre", 220}, {"#EXISTENCIAS", "Existencias", 90}, {"#MINIMO", "Mínimo", 70}});
    SetRejillaCesta(cesta, porPedir->GetFullID());

    ZCMapObjeto* paneles =
        Nuevo(caja, moMultipanel, "REPONER", "Por reponer, por familias", Busca(caja, moTabla, "ARTICULOS"));
    SetModoMultipanel(paneles, mpaMultipartir);
    SetFormulaCampoMultipanel(paneles, Formula("#FAMILIA.NAME"));
    SetIdObjetoPVCMultipanel(paneles, Total(porPedir));
    SetZoomMultipanel(paneles, 75);
    SetColorFondoMultipanel(paneles, ZCColor(QPalette::Window));
    Accion(caja, "REPONER", "Por reponer, por familias", "AVISO",
           {Total(caja, moBusqueda, "POR_REPONER"), Total(paneles)},
           "Lo que hay que pedir, con un panel para cada familia");

    Nuevo(caja, moCola, "NOCHE", "Trabajo de la noche");
    SetComandoAction(Accion(caja, "MULTITAREA", "Procesos y colas", "EMITIR", {}, "Lo que se hace mientras se trabaja"),
                     accMultitarea);
}
