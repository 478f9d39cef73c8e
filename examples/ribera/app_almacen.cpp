#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

// The warehouse: what came in, what was corrected, and what has to be ordered.

void AplicacionAlmacen(ZCMapCaja* caja)
{
    Formulario movimiento(caja, "MOVIMIENTO", "Movimiento de almacén", "MOVIMIENTOS", "ALMACEN", 460, 240);
    movimiento.Columna(16, 16, 120, 308);
    movimiento.Campo("#FECHA", 140);
    movimiento.Campo("#ARTICULO.NAME");
    movimiento.Campo("#MOTIVO", 160);
    movimiento.Campo("#UNIDADES", 120);
    movimiento.Campo("#NOTA");
    movimiento.Botones();
    Rejilla(caja, "MOVIMIENTOS", "Movimientos de almacén", "MOVIMIENTOS", "MOVIMIENTO",
            {{"#FECHA", "Fecha", 90},
             {"#ARTICULO.NAME", "Artículo", 260},
             {"#MOTIVO.NAME", "Motivo", 110},
             {"#UNIDADES", "Unidades", 80},
             {"#NOTA", "Nota", 240}});

    Formulario aviso(caja, "AVISO", "Aviso de reposición", "AVISOS", "AVISO", 460, 210);
    aviso.Columna(16, 16, 120, 308);
    aviso.SoloLectura("#FECHA", 140);
    aviso.SoloLectura("#ARTICULO.NAME");
    aviso.SoloLectura("#EXISTENCIAS", 120);
    aviso.Campo("#ATENDIDO");
    aviso.Botones();
    Rejilla(caja, "AVISOS", "Avisos de reposición", "AVISOS", "AVISO",
            {{"#FECHA", "Fecha", 90},
             {"#ARTICULO.NAME", "Artículo", 260},
             {"#EXISTENCIAS", "Quedaban", 95},
             {"#ARTICULO.EXISTENCIAS", "Quedan", 80},
             {"#ATENDIDO", "Atendido", 80}});

    const ZCMapObjeto* movimientos = Todos(caja, "TODOS_LOS_MOVIMIENTOS", "Todos los movimientos", "MOVIMIENTOS", "ID");
    const ZCMapObjeto* avisos = Todos(caja, "AVISOS_POR_ATENDER", "Avisos por atender", "AVISOS", "POR_ATENDER");
    Accion(caja, "MOVIMIENTOS", "Movimientos", "ALMACEN", {Total(movimientos), Total(caja, moRejilla, "MOVIMIENTOS")});
    Accion(caja, "AVISOS", "Avisos", "AVISO", {Total(avisos), Total(caja, moRejilla, "AVISOS")},
           "Artículos que hay que volver a pedir");
}
