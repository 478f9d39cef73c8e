/*
 * Sets up orders by telephone with their lines, the step from an order to an invoice, the articles
 * to be ordered by family, and the queue NOCHE. The parts are built from the inside out: the form
 * of a line goes into the grid of lines, that grid into the form PEDIDO, and this one into the
 * grids of orders. The button FACTURAR runs a script that stores the form and then, in one
 * transaction, locks the order, copies it and its lines to new records and deletes it. The grid
 * PEDIDOS_DEL_CLIENTE has to be in the box before AplicacionPedidos is called.
 */
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include "core/kinds/Cesta.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Multipanel.h"

// Orders by telephone, what has to be ordered from the suppliers, and the work that waits for the night.

/// The order is locked before its lines are read, and gone when its invoice is there: two who do it at once get one,
/// and whoever has lost the answer learns what has become of it.
static const char* const facturaPedido = R"js(importClass("ZRegister");
importClass("ZRegisterList");

var vista = theRoot.dataView();
var pedidos = new ZRegisterList(theRoot);
pedidos.setTable("ribera.zcd/PEDIDOS");

function di(texto) {
    alert(theRoot.calcFormulaZintra("~ribera.zca@" + texto));
}

// Its number may have gone to another one.
function existe() {
    pedidos.load("ID", [theRegisterIn.fieldToString("ID")]);
    var cuantos = pedidos.listSize();
    pedidos.remove(theRegisterIn);
    return pedidos.listSize() < cuantos;
}

// From the lists that show it, too.
function quita() {
    for (var i = 0; i < theMainWindow.viewsCount(); ++i) {
        var lista = theMainWindow.getViewAt(i).centralWidget();
        if (lista && lista.remove)
            lista.remove(theRegisterIn);
    }
    vista.cancel();
}

function yaNoEsta() {
    di("PEDIDO_QUE_YA_NO_ESTA");
    quita();
}

// False when a number has no room there.
function copia(campos, de, a) {
    return campos.every(function (campo) {
        a.setField(campo, de.fieldToString(campo));
        return a.fieldToDouble(campo) === de.fieldToDouble(campo);
    });
}

// Null when something is refused.
function facturaDe(pedido, lineas) {
    var factura = new ZRegister(theRoot);
    factura.setTable("ribera.zcd/FACTURAS", true);
    copia(["CLIENTE"], pedido, factura);
    factura.setField("OBSERVACIONES", pedido.fieldToString("NOTA"));
    factura.setField("A_MEDIAS", 1); // until somebody accepts it
    var bien = factura.addRegister();
    for (var i = 0; bien && i < lineas.listSize(); ++i) {
        var linea = new ZRegister(theRoot);
        linea.setTable("ribera.zcd/LINEAS", true);
        linea.setField("FACTURA", factura.fieldToString("ID"));
        bien = copia(["ARTICULO", "CANTIDAD", "PRECIO"], lineas.readLockingAt(i), linea) && linea.addRegister();
    }
    return bien && pedido.deleteRegister() ? factura : null;
}

function pasaAFactura() {
    if (!theRoot.beginTrans("Pasar un pedido a factura"))
        return;
    pedidos.clear();
    pedidos.append(theRegisterIn);
    var pedido = pedidos.readLockingAt(0);
    var lineas = pedido.isOK() ? pedido.loadPlurals("LINEAS_PEDIDO_ID") : null;
    var factura = lineas && lineas.listSize() ? facturaDe(pedido, lineas) : null;
    if (factura && theRoot.commitTrans()) {
        if (!theMainWindow.addDataView(18, "(CurrentProject)/FACTURA", factura))
            di("FACTURA_NUEVA"); // where it is
        quita();
        return;
    }
    theRoot.rollbackTrans();
    if (lineas && !lineas.listSize())
        di("PEDIDO_SIN_LINEAS");
    else if (!existe()) // also when only the answer to the commit was lost
        yaNoEsta();
    else
        di(lineas ? "PEDIDO_SIN_FACTURAR" : "PEDIDO_OCUPADO");
}

vista.updateRegister();
if (theRegisterIn.exist() && !existe()) {
    yaNoEsta();
} else if (theRegisterIn.fieldToInt("CLIENTE") <= 0) {
    di("PEDIDO_SIN_CLIENTE");
    vista.control("CLIENTE_NAME").setFocus();
} else {
    vista.acceptNoClose();
    if (theRegisterIn.exist() && !vista.isRegisterModified())
        pasaAFactura();
}
)js";

void AplicacionPedidos(ZCMapCaja* caja)
{
    // The height is asked for three fields, as many as the calls of Campo below. Another field
    // needs another number here.
    Formulario linea(caja, "LINEA_PEDIDO", "Línea de pedido", "LINEAS_PEDIDO", "ARTICULO", 460, Formulario::Alto(3));
    linea.Pequeno();
    linea.Columna(16, 16, 120, 308);
    linea.Campo("#ARTICULO.NAME");
    linea.Campo("#CANTIDAD", 120);
    linea.Campo("#PRECIO", 120);
    linea.Botones();
    // The condition describes what is wrong, here a line without an article. The message and the
    // control concerned follow: the field #ARTICULO.NAME is the control ARTICULO_NAME.
    linea.Comprueba({{"#ARTICULO=\"\"", "~ribera.zca@FALTA_ARTICULO", "ARTICULO_NAME"}});
    Rejilla(caja, "LINEAS_PEDIDO", "Líneas de pedido", "LINEAS_PEDIDO", "LINEA_PEDIDO",
            {{"#ARTICULO.NAME", "Artículo", 260},
             {"#CANTIDAD", "Cantidad", 90},
             {"#PRECIO", "Precio", 80},
             {"#IMPORTE", "Importe", 90, true}});

    const ZCMapObjeto* lineas =
        Plurales(caja, "VER_LINEAS_PEDIDO", "Líneas de un pedido", "PEDIDOS", "LINEAS_PEDIDO_ID");
    Formulario pedido(caja, "PEDIDO", "Pedido por teléfono", "PEDIDOS", "FACTURA", 560, 400);
    pedido.DiceCual("PEDIDO");
    pedido.Crece();
    pedido.Columna(16, 16, 90, 438);
    pedido.Campo("#CLIENTE.NAME", 320);
    pedido.Campo("#NOTA");
    // The first of the two finds the records, going from the order to its lines, and the second
    // shows them. The script follows the same plural, LINEAS_PEDIDO_ID, when it copies the lines.
    pedido.Vista("LINEAS", {16, 84, 528, 230}, {Total(lineas), Total(caja, moRejilla, "LINEAS_PEDIDO")});
    // The row has to add up: the zone goes from 16 to 544, the hole from 234 to 376 and the button
    // from 384 to 544. Whoever makes one of them wider has to count the others again.
    pedido.Zona("TOTAL", tlHorizontal, {16, 322, 528, 30});
    pedido.Columna(16, 322, 90, 120);
    pedido.SoloLectura("#IMPORTE", 120);
    pedido.Hueco("TRAS_TOTAL", {234, 322, 142, 28});
    ZCMapObjeto* facturar =
        pedido.Boton("FACTURAR", "Pasar a factura", {384, 322, 160, 28}, cmdEjecutarManejador, {}, "FACTURA");
    // The handler belongs to the form, not to the button. The button only knows its identifier,
    // set below with SetIDEventoComandoControl, so both have to change together.
    ZCMapObjeto* manejador = Nuevo(pedido.Objeto(), moEventoSlot, "FACTURAR", "Pasar a factura");
    SetLenguajeEventoSlot(manejador, 1);
    // The order is stored first with acceptNoClose, and goes on only if it then exists and has no
    // changes left in the form. An order with two lines becomes one record in FACTURAS and two in
    // LINEAS, and is deleted before the commit. The function copia reads each number back after
    // writing it: a quantity that the other field cannot hold gives false, and everything is
    // rolled back. Only after that does the script find out which message fits: no lines, order
    // gone, order busy or not invoiced.
    SetFileScriptEventoSlot(manejador, QString::fromUtf8(facturaPedido));
    SetIDEventoComandoControl(facturar, Id("FACTURAR"));
    pedido.Botones();
    // The script tests the same before it stores the order, in its own words, so a change of this
    // rule belongs in both places.
    pedido.Comprueba({{"#CLIENTE<=0", "~ribera.zca@PEDIDO_SIN_CLIENTE", "CLIENTE_NAME"}});
    // CANCELAR is looked up among the controls of the form, so this has to wait until they are
    // there.
    SetComandoControl(pedido.Objeto()->GetObjeto(moControl, Id("CANCELAR")), cmdCancelarControlado);
    Rejilla(caja, "PEDIDOS", "Pedidos por teléfono", "PEDIDOS", "PEDIDO",
            {{"#ID", "Número", 84},
             {"#CLIENTE.NAME", "Cliente", 240},
             {"#IMPORTE", "Importe", 90, true},
             {"#NOTA", "Nota", 240}});
    // This grid is made elsewhere and only gets its form here, once PEDIDO exists.
    ConFormulario(caja->GetObjeto(moRejilla, Id("PEDIDOS_DEL_CLIENTE")), "PEDIDO");
    const ZCMapObjeto* todos = Todos(caja, "TODOS_LOS_PEDIDOS", "Todos los pedidos", "PEDIDOS", "ID");
    Accion(caja, "PEDIDOS", "Pedidos", "FACTURA", {Total(todos), Total(caja, moRejilla, "PEDIDOS")},
           "Los que se toman por teléfono");

    // The basket and its grid share the identifier POR_PEDIR, which works because they are of
    // different kinds. The basket comes first and is told its grid as soon as there is one.
    ZCMapObjeto* cesta =
        Nuevo(caja, moCesta, "POR_PEDIR", "Artículos que pedir (hasta salir)", Busca(caja, moTabla, "ARTICULOS"));
    ZCMapObjeto* porPedir =
        Rejilla(caja, "POR_PEDIR", "Artículos que pedir", "ARTICULOS", "ARTICULO",
                {{"#NAME", "Nombre", 220}, {"#EXISTENCIAS", "Existencias", 90}, {"#MINIMO", "Mínimo", 70}});
    SetRejillaCesta(cesta, porPedir->GetFullID());
    porPedir->SetEstilos(eoPrivado);

    ZCMapObjeto* paneles =
        Nuevo(caja, moMultipanel, "REPONER", "Por reponer, por familias", Busca(caja, moTabla, "ARTICULOS"));
    paneles->SetEstilos(eoPrivado);
    SetModoMultipanel(paneles, mpaMultipartir);
    // The list is split by the value of this formula, so it is the name of a family, not its
    // identifier, that tells the panels apart. Each panel shows its articles in the grid
    // POR_PEDIR.
    SetFormulaCampoMultipanel(paneles, Formula("#FAMILIA.NAME"));
    SetIdObjetoPVCMultipanel(paneles, Total(porPedir));
    SetZoomMultipanel(paneles, 75);
    SetColorFondoMultipanel(paneles, ZCColor(QPalette::Window));
    Accion(caja, "REPONER", "Por reponer, por familias", "AVISO",
           {Total(caja, moBusqueda, "POR_REPONER"), Total(paneles)},
           "Lo que hay que pedir, con un panel para cada familia");

    Nuevo(caja, moCola, "NOCHE", "Trabajo de la noche");
    // There are no records to find or to show, hence the empty list: what the action does comes
    // from its command alone.
    SetComandoAction(Accion(caja, "MULTITAREA", "Procesos y colas", "EMITIR", {}, "Lo que se hace mientras se trabaja"),
                     accMultitarea);
}
