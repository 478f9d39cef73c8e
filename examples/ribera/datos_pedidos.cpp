#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

// Orders that are taken by telephone. One that has become an invoice is gone, and its number does not come again:
// people have it on paper, or still open.

void DatosPedidos(ZCMapCaja* caja)
{
    Tabla pedidos(caja, "PEDIDOS", "Pedidos por teléfono", "Pedido");
    pedidos.Codigo("Número", gclContador, 6)
        .Objeto()
        ->SetDataPropiedad(Campo_VariableContador, Ref(caja, moVariable, "ULTIMO_PEDIDO"));
    pedidos.Enlace("CLIENTE", "Cliente", "CLIENTES");
    pedidos.Texto("NOTA", "Nota", 48);
    pedidos.Dinero("IMPORTE", "Importe");
    pedidos.Indice("ID", "Número", tiClaveUnica, {"ID"});
    pedidos.Indice("CLIENTE", "Cliente", tiAceptaRepetidas, {"CLIENTE"}); // who has ordered something stays

    Tabla lineas(caja, "LINEAS_PEDIDO", "Líneas de pedido", "Línea de pedido", "PEDIDOS");
    lineas.Codigo("Línea", gclSiguiente, 3);
    lineas.Enlace("ARTICULO", "Artículo", "ARTICULOS");
    lineas.Numero("CANTIDAD", "Cantidad", 6).Inicial("1");
    lineas.Numero("PRECIO", "Precio", 8, 2).Inicial("#ARTICULO.PRECIO").Ayuda("El que se le ha dicho al cliente.");
    lineas.Calculado("IMPORTE", "Importe", tcFormulaNumerica, "#CANTIDAD*#PRECIO", 2);
    lineas.Indice("ID", "Pedido y línea", tiClaveUnica, {"ID"});
    lineas.Indice("ARTICULO", "Artículo", tiAceptaRepetidas, {"ARTICULO"});
    lineas.Actualiza("PEDIDO", {{"IMPORTE", "#IMPORTE"}});
    // An order goes with its lines.
    pedidos.Disparador(trgBajaAnterior,
                       {{ciCargarHistorico, {"LINEAS_PEDIDO_ID"}, {{ciRecorrerListaEliminandoFichas, {}, {}}}}});
}
