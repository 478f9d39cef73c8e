/*
 * Defines the movements of the warehouse and the notices to restock, and ties both to ARTICULOS. A
 * movement adds its units to the stock of its article. A trigger on the article then compares the
 * stock and the minimum with their old values, and either runs AVISA_REPOSICION, which stores a
 * notice, or settles the open ones. ARTICULOS has to be there before this runs, because the
 * process and the trigger look it up.
 */
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

#include "core/kinds/Proceso.h"
#include "core/kinds/TablaEnlaces.h"

// What comes into the warehouse, what is lost there, and what has to be bought again.

void DatosAlmacen(ZCMapCaja* caja)
{
    Tabla movimientos(caja, "MOVIMIENTOS", "Movimientos de almacén", "Movimiento de almacén");
    movimientos.Codigo("Número", gclSiguiente, 6);
    movimientos.Simple("FECHA", "Fecha", tcFecha).Inicial("today()");
    movimientos.Enlace("ARTICULO", "Artículo", "ARTICULOS");
    movimientos.Estatico("MOTIVO", "Motivo", "MOTIVOS_ALMACEN").Inicial("\"C\"");
    movimientos.Numero("UNIDADES", "Unidades", 6, 0, true)
        .Ayuda("Negativas cuando salen o faltan. Antes de contar, emita las facturas de lo que ya ha salido.");
    // A stored one is among them already.
    movimientos.Calculado("QUEDARAN", "Quedarán", tcFormulaNumerica,
                          "#ARTICULO.EXISTENCIAS+#UNIDADES-if(#ARTICULO=#ARTICULO:oldValue(),#UNIDADES:oldValue(),0)");
    movimientos.Texto("NOTA", "Nota", 48);
    movimientos.Indice("ID", "Número", tiClaveUnica, {"ID"});
    movimientos.Indice("ARTICULO", "Artículo y fecha", tiAceptaRepetidas, {"ARTICULO", "FECHA"});
    movimientos.Actualiza("ARTICULO", {{"EXISTENCIAS", "#UNIDADES"}});
    // Nothing has moved on a day that has not come. Who writes it may have got there before the server has.
    const std::vector<Paso> futuro = Rehusa("~ribera.zcd@DIA_FUTURO"), positiva = Rehusa("~ribera.zcd@SALIDA_POSITIVA");
    // One day of grace: on the 10th a movement of the 11th is taken and one of the 12th refused.
    // With the reasons M and D, units above 0 are refused, while 0 passes.
    movimientos.Disparador(trgAltaAnterior, {{ciIf, {"#FECHA>today()+1"}, futuro},
                                             {ciElseIf, {"(#MOTIVO=\"M\"|#MOTIVO=\"D\")&#UNIDADES>0"}, positiva}});
    // Checks only what has changed, so the note of an old movement can still be edited even if its
    // date or units would be refused today.
    movimientos.Disparador(
        trgModificacionAnterior,
        {{ciIf, {"#FECHA!#FECHA:oldValue()&#FECHA>today()+1"}, futuro},
         {ciElseIf,
          {"(#MOTIVO=\"M\"|#MOTIVO=\"D\")&#UNIDADES>0&(#MOTIVO!#MOTIVO:oldValue()|#UNIDADES!#UNIDADES:oldValue())"},
          positiva}});

    Tabla avisos(caja, "AVISOS", "Avisos de reposición", "Aviso de reposición");
    avisos.Codigo("Número", gclSiguiente, 6);
    avisos.Simple("FECHA", "Fecha", tcFecha).Inicial("today()");
    avisos.Enlace("ARTICULO", "Artículo", "ARTICULOS");
    avisos.Numero("EXISTENCIAS", "Existencias", 7, 0, true);
    avisos.Simple("ATENDIDO", "Atendido", tcBooleano);
    avisos.Indice("ID", "Número", tiClaveUnica, {"ID"});
    avisos.Indice("ARTICULO", "Artículo", tiAceptaRepetidas, {"ARTICULO"});
    // Holds open notices only. One leaves this index when ATENDIDO becomes 1.
    avisos.Indice("POR_ATENDER", "Por atender", tiAceptaRepetidas, {"FECHA"}, "#ATENDIDO=0");

    // Whatever takes an article below its minimum leaves a notice, be it another minimum. It is settled when there is
    // enough again.
    ZCMapObjeto* avisa =
        Nuevo(caja, moProceso, "AVISA_REPOSICION", "Avisa de que hay que reponer", Busca(caja, moTabla, "ARTICULOS"));
    SetTipoOrigenProceso(avisa, odFicha);
    PonVariable(avisa, "QUEDAN", tvNumerico);
    // The article's values go into variables first, because inside the new record # means the
    // fields of the notice, which has an ID and EXISTENCIAS of its own.
    PonPasos(avisa,
             {{ciSetVariableLocal, {"CODIGO", "#ID"}, {}},
              {ciSetVariableLocal, {"QUEDAN", "#EXISTENCIAS"}, {}},
              {ciCrearNuevaFichaMemoria,
               {"aviso", "AVISOS"},
               {{ciModificarCampo, {"ARTICULO", "CODIGO"}, {}}, {ciModificarCampo, {"EXISTENCIAS", "QUEDAN"}, {}}}},
              {ciAltaFicha, {"aviso"}, {}}});
    // Acts only when the limit is crossed. With a minimum of 10, going from 12 to 8 leaves a
    // notice, from 8 to 5 none, and from 5 to 10 settles it. Raising the minimum from 10 to 15
    // with 12 in stock leaves one too.
    PonPasos(CrearTriggerTabla(caja->GetObjeto(moTabla, Id("ARTICULOS")), trgModificacionPosterior),
             {{ciIf,
               {"#EXISTENCIAS<#MINIMO&#EXISTENCIAS:oldValue()>=#MINIMO:oldValue()"},
               {{ciEjecutarProceso, {"AVISA_REPOSICION", "0"}, {}}}},
              {ciElseIf,
               {"#EXISTENCIAS>=#MINIMO&#EXISTENCIAS:oldValue()<#MINIMO:oldValue()"},
               {{ciCargarHistorico,
                 {"AVISOS_ARTICULO"},
                 {{ciFiltrarLista, {"#ATENDIDO=0"}, {}},
                  {ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"ATENDIDO", "1"}, {}}}}}}}}});
}
