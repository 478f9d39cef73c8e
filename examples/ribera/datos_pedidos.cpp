#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

#include "core/kinds/Tabla.h"

// An order while somebody takes it by telephone. It lives in the client's memory: nobody else sees it before it has
// become an invoice.

void DatosPedidos(ZCMapCaja* caja)
{
    Tabla pedidos(caja, "PEDIDOS", "Pedidos por teléfono", "Pedido");
    pedidos.Codigo("Número", gclSiguiente, 4);
    pedidos.Enlace("CLIENTE", "Cliente", "CLIENTES");
    pedidos.Texto("NOTA", "Nota", 48);
    pedidos.Dinero("IMPORTE", "Importe");
    pedidos.Indice("ID", "Número", tiClaveUnica, {"ID"});
    SetResidenciaTabla(pedidos.Objeto(), rtMemoria);

    Tabla lineas(caja, "LINEAS_PEDIDO", "Líneas de pedido", "Línea de pedido", "PEDIDOS");
    lineas.Codigo("Línea", gclSiguiente, 3);
    lineas.Enlace("ARTICULO", "Artículo", "ARTICULOS");
    lineas.Numero("CANTIDAD", "Cantidad", 6).Inicial("1");
    lineas.Calculado("IMPORTE", "Importe", tcFormulaNumerica, "#CANTIDAD*#ARTICULO.PRECIO", 2);
    lineas.Indice("ID", "Pedido y línea", tiClaveUnica, {"ID"});
    lineas.Actualiza("PEDIDO", {{"IMPORTE", "#IMPORTE"}});
    SetResidenciaTabla(lineas.Objeto(), rtMemoria);
}
