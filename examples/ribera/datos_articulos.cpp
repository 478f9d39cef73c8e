#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

// What is sold. The stock is kept by the lines of invoices and by the movements of the warehouse.

void DatosArticulos(ZCMapCaja* caja)
{
    Tabla familias(caja, "FAMILIAS", "Familias", "Familia");
    familias.CodigoAlfabetico("Código", 6); // a part of a family begins with its code
    familias.Texto("NAME", "Nombre", 32);
    familias.Indice("ID", "Código", tiClaveUnica, {"ID"});
    familias.Indice("NAME", "Nombre", tiAceptaRepetidas, {"NAME"});

    Tabla articulos(caja, "ARTICULOS", "Artículos", "Artículo");
    articulos.CodigoAlfabetico("Código", 9);
    articulos.Texto("NAME", "Nombre", 48);
    articulos.Enlace("FAMILIA", "Familia", "FAMILIAS");
    articulos.Texto("EAN", "Código de barras", 15, tcAlfa40);
    articulos.Numero("COSTE", "Coste", 8, 2);
    articulos.Numero("PRECIO", "Precio", 8, 2).Ayuda("Sin IVA.");
    articulos.Enlace("IMPUESTO", "IVA", "IMPUESTOS").Inicial("\"RED\"");
    articulos.Calculado("MARGEN", "Margen", tcFormulaNumerica, "margin(#COSTE,#PRECIO)", 1)
        .Ayuda("Por ciento del precio.");
    articulos.Numero("EXISTENCIAS", "Existencias", 7, 0, true);
    articulos.Numero("MINIMO", "Existencias mínimas", 6);
    articulos.Calculado("REPONER", "Hay que reponer", tcFormulaNumerica, "#EXISTENCIAS<#MINIMO");
    articulos.Contenido("FOTO", "Foto", coDibujo);
    articulos.Contenido("DESCRIPCION", "Descripción", coTextoEnriquecido);

    articulos.Indice("ID", "Código", tiClaveUnica, {"ID"});
    articulos.Indice("NAME", "Nombre", tiAceptaRepetidas, {"NAME"});
    articulos.Indice("FAMILIA", "Familia", tiAceptaRepetidas, {"FAMILIA", "NAME"});
    articulos.Indice("EAN", "Código de barras", tiClaveUnica, {"EAN"}, "not(#EAN:isEmpty())");
    articulos.Indice("PALABRAS", "Palabras del nombre", tiPalabras, {"NAME"});
    articulos.Indice("TROZOS", "Trozos de palabras del nombre", tiTrozosDePalabras, {"NAME"});
    articulos.Indice("IMPUESTO", "IVA", tiAceptaRepetidas, {"IMPUESTO"}); // what is in use stays
    articulos.Indice("REPONER", "Por reponer", tiAceptaRepetidas, {"NAME"}, "#EXISTENCIAS<#MINIMO");
    // As scanners read it, though people copy it with the gaps that are printed below the bars.
    const Paso sinHuecos{ciModificarCampo, {"EAN", "replace(#EAN,\" \",\"\")"}, {}};
    articulos.Disparador(trgAltaAnterior, {sinHuecos});
    articulos.Disparador(trgModificacionAnterior, {{ciIf, {"#EAN!#EAN:oldValue()"}, {sinHuecos}}});
}
