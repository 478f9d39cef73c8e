/*
 * Defines the customers' part of the application inside the box it is given; the calls here only
 * build objects, which do their work later. Ficha makes the tab forms and then the customer form
 * that shows them, AplicacionClientes adds the grids, and Buscar adds the ways to find somebody.
 * Objects name one another by text identifiers within their kind, so a changed identifier has to
 * be changed wherever it is named. The actions at the end join a list or a search to the grid
 * CLIENTES.
 */
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include "core/kinds/IndiceLocalizador.h"
#include "core/kinds/Localizador.h"
#include "core/kinds/Lupa.h"
#include "core/kinds/Rejilla.h"

// The customers: their list, their form with what they have bought and paid, and the ways to find them.

static void Ficha(ZCMapCaja* caja)
{
    Rejilla(caja, "FACTURAS_DEL_CLIENTE", "Facturas del cliente", "FACTURAS", nullptr,
            {{"#NUMERO", "Número", 116},
             {"#FECHA", "Fecha", 116},
             {"#VENCIMIENTO", "Vencimiento", 124},
             {"#TOTAL", "Total", 100, true},
             {"#PENDIENTE", "Pendiente", 112, true},
             {"#SITUACION", "Situación", 130}});
    const ZCMapObjeto* facturas =
        Plurales(caja, "VER_FACTURAS_DEL_CLIENTE", "Facturas de un cliente", "CLIENTES", "FACTURAS_CLIENTE");

    // Built on CLIENTES like the customer form itself, so that its view can start from the
    // customer on show: the list fetches the invoices, the grid gives them columns. The view of
    // 776 by 168 at 4, 4 leaves an edge of 4 on each side of the 784 by 176.
    Formulario compras(caja, "CLIENTE_FACTURAS", "Facturas", "CLIENTES", "FACTURA", 784, 176);
    compras.Crece(4);
    compras.Vista("LISTA", {4, 4, 776, 168}, {Total(facturas), Total(caja, moRejilla, "FACTURAS_DEL_CLIENTE")});
    Rejilla(caja, "PEDIDOS_DEL_CLIENTE", "Pedidos del cliente", "PEDIDOS", nullptr,
            {{"#ID", "Número", 84}, {"#IMPORTE", "Importe", 90, true}, {"#NOTA", "Nota", 240}});
    const ZCMapObjeto* suyos =
        Plurales(caja, "VER_PEDIDOS_DEL_CLIENTE", "Pedidos de un cliente", "CLIENTES", "PEDIDOS_CLIENTE");
    Formulario pedidos(caja, "CLIENTE_PEDIDOS", "Pedidos", "CLIENTES", "FACTURA", 784, 176);
    pedidos.Crece(4);
    pedidos.Vista("LISTA", {4, 4, 776, 168}, {Total(suyos), Total(caja, moRejilla, "PEDIDOS_DEL_CLIENTE")});
    // Unlike the other tabs this one edits a record of REPARTOS, whose ID leads to the customer,
    // as #ID.NAME in the grid REPARTOS shows.
    Formulario reparto(caja, "CLIENTE_REPARTO", "Reparto", "REPARTOS", "CLIENTE", 784, 176);
    reparto.Columna(12, 16, 176, 480);
    reparto.Campo("#HORARIO");
    reparto.Campo("#ENTRADA");
    reparto.Campo("#AVISAR");
    Formulario notas(caja, "CLIENTE_NOTAS", "Notas", "CLIENTES", "CLIENTE", 784, 176);
    notas.Crece(4);
    notas.Contenido("#NOTAS", {4, 4, 776, 168});

    Formulario cliente(caja, "CLIENTE", "Cliente", "CLIENTES", "CLIENTE", 820, 530);
    cliente.Crece();
    SetTituloOpcionalFormulario(cliente.Objeto(), Formula("ifEmpty(#NAME,~ribera.zcd@CLIENTE_NUEVO)"));
    // The widths have to add up: the first column ends at 16+130+250=396, a gap of 24 brings the
    // second to 420, and that one ends at 420+150+234=804, which is the right edge of the zone,
    // 16+788.
    SetEspaciadoControl(cliente.Zona("DATOS", tlHorizontal, {16, 16, 788, 240}), 24);
    cliente.Columna(16, 16, 130, 250);
    cliente.SoloLectura("#ID", 90);
    cliente.Campo("#NAME");
    cliente.Campo("#TIPO", 160);
    cliente.Campo("#NIF", 140);
    cliente.Campo("#DIRECCION");
    cliente.Campo("#CP", 90);
    cliente.Campo("#POBLACION");
    cliente.SoloLectura("#PROVINCIA");
    cliente.Columna(420, 16, 150, 234);
    cliente.Campo("#TELEFONO", 140);
    cliente.Campo("#MOVIL", 140);
    cliente.Campo("#EMAIL");
    cliente.Campo("#FORMA_PAGO.NAME");
    cliente.Campo("#ALTA", 140);
    cliente.SoloLectura("#CLASE", 40);
    cliente.SoloLectura("#FACTURADO", 140);
    cliente.SoloLectura("#SALDO", 140);
    cliente.Pestanas("MAS", {16, 264, 788, 218},
                     {"CLIENTE_FACTURAS", "CLIENTE_PEDIDOS", "CLIENTE_REPARTO", "CLIENTE_NOTAS"});
    // The check after the buttons turns down an empty name and a plain number above 9999999: a
    // scanned 8412345678905 is refused, while "Bar 24" is no number, counts as 0 and passes.
    cliente.Botones();
    // Who looks at a customer while something is scanned has its code in the name.
    cliente.Comprueba({{"#NAME:isEmpty()|ifError(toNumber(#NAME),0)>9999999", "~ribera.zca@FALTA_NOMBRE", "NAME"}});
}

static void Buscar(ZCMapCaja* caja)
{
    const ZCMapObjeto* tabla = Busca(caja, moTabla, "CLIENTES");

    PorPartes(caja, "BUSCAR_CLIENTES", "Buscar clientes", "CLIENTES",
              {{"#NAME", "TROZOS"}, {"#POBLACION", "TROZOS_POBLACION"}});

    // Before the van leaves: who has to be asked for money on the way.
    ZCMapObjeto* deudores = Nuevo(caja, moLupa, "DEUDORES", "Los que deben algo", tabla);
    // A balance of zero or below is left out.
    SetFormulaFiltroLupa(deudores, Formula("#SALDO>0"));

    ZCMapObjeto* localizador = Nuevo(caja, moLocalizador, "CLIENTES", "Localizar un cliente", tabla);
    SetRejillaLocalizador(localizador, Ref(caja, moRejilla, "CLIENTES"));
    SetBotonParaAltasLocalizador(localizador, true);
    // Each name serves twice, as the identifier of the child object and as that of the index it
    // points to, so it has to be the name of an index.
    for (const char* indice : {"TROZOS", "NAME", "TELEFONOS", "NIF"})
        SetIndiceIndiceLocalizador(Nuevo(localizador, moIndiceLocalizador, indice, ""), Id(indice));
}

void AplicacionClientes(ZCMapCaja* caja)
{
    Ficha(caja);
    Rejilla(caja, "CLIENTES", "Clientes", "CLIENTES", "CLIENTE",
            {{"#ID", "Número", 80},
             {"#NAME", "Nombre", 210},
             {"#TIPO.NAME", "Tipo", 114},
             {"#POBLACION", "Población", 134},
             {"#TELEFONO", "Teléfono", 112},
             {"#CLASE", "Clase", 58},
             {"#FACTURADO", "Facturado", 100, true},
             {"#SALDO", "Saldo", 100, true}});
    ParaElegir(caja, "Clientes", "CLIENTES", "CLIENTE",
               {{"#NAME", "Nombre", 240}, {"#POBLACION", "Población", 130}, {"#TELEFONO", "Teléfono", 110}});
    ZCMapObjeto* repartos =
        Rejilla(caja, "REPARTOS", "Repartos", "REPARTOS", "CLIENTE_REPARTO",
                {{"#ID.NAME", "Cliente", 240}, {"#HORARIO", "Horario", 140}, {"#ENTRADA", "Por dónde se entra", 200}});
    // The empty identifier names no form for deleting.
    SetFormularioBajaRejilla(repartos, ZCIdentificadorTotal()); // they go with their customer
    Buscar(caja);
    const ZCMapObjeto* todos = Todos(caja, "TODOS_LOS_CLIENTES", "Todos los clientes", "CLIENTES", "NAME");
    Accion(caja, "CLIENTES", "Clientes", "CLIENTE", {Total(todos), Total(caja, moRejilla, "CLIENTES")},
           "Todos los clientes, por orden alfabético");
    Accion(caja, "BUSCAR_CLIENTES", "Buscar clientes", "BUSCAR",
           {Total(caja, moBusqueda, "CLIENTES"), Total(caja, moRejilla, "CLIENTES")}, "Por nombre o población");
}
