/*
 * Fills the data box with what the other areas refer to: pictures, fixed lists, texts in two
 * languages, counters, and the tables of taxes and terms of payment. DatosComunes makes them with
 * three small helpers and Tabla. The rest reaches them by id: CLIENTES names TIPOS_CLIENTE and
 * FORMAS_PAGO, and the triggers of MOVIMIENTOS refuse with DIA_FUTURO and SALIDA_POSITIVA. Whoever
 * renames an id or a code here has to follow it there.
 */
#include "examples/ribera/Dibujos.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

#include "core/kinds/TablaEstaticaItem.h"

// What all areas share: fixed lists, texts, counters, taxes and terms of payment.

static void TablaEstatica(ZCMapCaja* caja, const char* id, const char* nombre,
                          const std::vector<std::pair<const char*, const char*>>& items)
{
    // The first of each pair is the code that records hold and formulas compare, as in
    // #MOTIVO=\"M\". The second is what people read, and can be reworded freely.
    ZCMapObjeto* tabla = Nuevo(caja, moTablaEstatica, id, nombre);
    for (const auto& item : items)
        Nuevo(tabla, moTablaEstaticaItem, item.first, item.second);
}

static void Constante(ZCMapCaja* caja, const char* id, const char* espanol, const char* ingles = nullptr)
{
    // The text is the name of the constant, as in AplicacionTextos. Without ingles, Textos gets a
    // null for the English one, which is how the firm's own data are written.
    Nuevo(caja, moConstante, id, "")->SetNombres(Textos(espanol, ingles));
}

static void Contador(ZCMapCaja* caja, const char* id, const char* nombre)
{
    ZCMapObjeto* variable = Nuevo(caja, moVariable, id, nombre);
    SetTipoVariable(variable, tvNumerico);
    // Kept on disk, so that numbering goes on after a restart instead of beginning again. No first
    // value is set here.
    SetPersistenciaVariable(variable, perDisco);
}

void DatosComunes(ZCMapCaja* caja)
{
    PonDibujos(caja);

    // New customers begin with C, by the initial value of TIPO in CLIENTES.
    TablaEstatica(caja, "TIPOS_CLIENTE", "Tipos de cliente",
                  {{"C", "Cafetería"}, {"R", "Restaurante"}, {"H", "Hotel"}, {"T", "Tienda"}, {"P", "Particular"}});
    TablaEstatica(caja, "ESTADOS_FACTURA", "Estados de una factura", {{"P", "Por emitir"}, {"E", "Emitida"}});
    // A code means something only within its own list: D is a card here and a return among the
    // reasons of the warehouse.
    TablaEstatica(caja, "MEDIOS_COBRO", "Medios de cobro",
                  {{"E", "Efectivo"}, {"D", "Tarjeta"}, {"T", "Transferencia"}, {"R", "Recibo domiciliado"}});
    // Formulas know some of these codes. MOVIMIENTOS begins with C, and its triggers refuse D and
    // M with units above 0, whereas C and R may go either way. A new reason that only takes goods
    // out has to be added to those triggers as well.
    TablaEstatica(caja, "MOTIVOS_ALMACEN", "Motivos de un movimiento",
                  {{"C", "Compra"}, {"D", "Devolución"}, {"M", "Merma"}, {"R", "Diferencia"}});

    // An invoice is printed in the language of who prints it. Whoever makes the firm his own writes these once for all.
    Constante(caja, "EMPRESA", "Tostadero La Ribera, S.L.");
    Constante(caja, "DOMICILIO", "Paseo de la Ribera, 14 · 26001 Logroño");
    Constante(caja, "NIF", "NIF B26000018");
    Constante(caja, "CUENTA", "ES91 2100 0418 4502 0005 1332");
    Constante(caja, "PRIMERA_FACTURA", "2026-0001"); // another one where the year has begun without us
    Constante(caja, "TEXTO_FACTURA", "Factura", "Invoice");
    Constante(caja, "TEXTO_VENCE", "Vence el", "Due on");
    Constante(caja, "TEXTO_BORRADOR", "Factura por emitir", "Draft invoice");
    Constante(caja, "CLIENTE_NUEVO", "Cliente nuevo", "New customer");
    Constante(caja, "ARTICULO_NUEVO", "Artículo nuevo", "New article");
    Constante(caja, "POR_EMITIR", "Por emitir", "To issue");
    Constante(caja, "VENCIDAS", "Vencidas", "Overdue");
    Constante(caja, "POR_REPONER", "Por reponer", "To restock");
    Constante(caja, "AVISOS", "Avisos", "Notices");
    Constante(caja, "PENDIENTE", "Pendiente", "Open");
    Constante(caja, "VENCIDA", "Vencida", "Overdue");
    Constante(caja, "COBRADA", "Cobrada", "Paid");
    // Ends in a space because the place is joined to it.
    Constante(caja, "FACTURA_EN", "La factura está en ", "The invoice is in ");
    // Why something is refused.
    Constante(caja, "FACTURA_FIJA", "La factura está emitida. Ya solo cambian sus cobros y sus observaciones.",
              "The invoice has been issued. Only its payments and notes change any more.");
    // The compiler joins the pieces into one text, so each needs the space at its end, or two
    // words would run together.
    Constante(
        caja, "FACTURA_QUEDA",
        "Una factura emitida no se elimina. Para anularla, ábrala y pulse \"Anular\": eso hace la que la devuelve. "
        "Emítala, y anote el cobro de las dos.",
        "An invoice that has been issued is not deleted. To cancel it, open it and press \"Void\": that makes the "
        "one that takes it back. Issue it, and note both as paid.");
    Constante(caja, "LINEAS_EMITIDAS", "La factura está emitida. Sus líneas ya no cambian.",
              "The invoice has been issued. Its lines do not change any more.");
    Constante(caja, "FECHA_FACTURA", "Una factura no se emite sin fecha, ni con una que aún no ha llegado.",
              "No invoice is issued without a date, or with one that has not come yet.");
    Constante(caja, "VENCE_ANTES", "El vencimiento es anterior a la fecha de la factura.",
              "The due date is before the date of the invoice.");
    Constante(caja, "FACTURA_SIN_EMITIR", "Esa factura aún está por emitir. Se cobra cuando tiene número.",
              "This invoice has not been issued yet. It is paid when it has its number.");
    Constante(caja, "IMPORTE_COBRO", "El importe ha de ser parte de lo que queda por pagar de la factura.",
              "The amount has to be part of what is still to be paid of the invoice.");
    // A payment with the amount 0 is still there to be recognised when the bank's statement is
    // read again. A deleted one would look new.
    Constante(caja, "COBRO_QUEDA",
              "Un cobro del banco no se elimina, o se anotaría otra vez: para anularlo, escriba 0 en su importe.",
              "A payment from the bank is not deleted, or it is noted again: to cancel it, write 0 as its amount.");
    // Shown by the triggers of MOVIMIENTOS for the reasons M and D: three bags lost are written as
    // -3, and 3 is refused.
    Constante(caja, "SALIDA_POSITIVA",
              "Lo que se pierde o se devuelve al proveedor sale: escriba sus unidades con un menos delante. Lo que "
              "devuelve un cliente entra con la factura en la que se le abona.",
              "What is lost or goes back to the supplier leaves: write its units with a minus before them. What a "
              "customer brings back comes in with the invoice that refunds it.");
    // Comes up for dates after tomorrow, as the triggers of MOVIMIENTOS leave a day of grace.
    Constante(caja, "DIA_FUTURO", "Esa fecha aún no ha llegado.", "This date has not come yet.");

    Constante(caja, "TEXTO_FECHA", "Fecha", "Date");
    Constante(caja, "TEXTO_CONCEPTO", "Concepto", "Description");
    Constante(caja, "TEXTO_CANTIDAD", "Cantidad", "Quantity");
    Constante(caja, "TEXTO_PRECIO", "Precio", "Price");
    Constante(caja, "TEXTO_DESCUENTO", "Dto.", "Disc.");
    Constante(caja, "TEXTO_IMPORTE", "Importe", "Amount");
    Constante(caja, "TEXTO_BASE", "Base imponible", "Taxable amount");
    Constante(caja, "TEXTO_CUOTA", "Cuota de IVA", "VAT amount");
    Constante(caja, "TEXTO_PAGO", "Forma de pago:", "Terms of payment:");
    Constante(caja, "TEXTO_CUENTA", "Cuenta para transferencias:", "Bank account:");
    // This word and TEXTO_DE have no place for the numbers, unlike HOJA in app_textos.cpp, so
    // whoever prints them puts the numbers in between.
    Constante(caja, "TEXTO_PAGINA", "Página", "Page");
    Constante(caja, "TEXTO_DE", "de", "of");
    Constante(caja, "TEXTO_IVA", "IVA", "VAT");
    Constante(caja, "TEXTO_TOTAL", "Total", "Total");
    Constante(caja, "TEXTO_GRACIAS", "Gracias por su confianza.", "Thank you for your business.");

    Contador(caja, "ULTIMO_COBRO", "Número del último cobro");
    Contador(caja, "ULTIMO_PEDIDO", "Número del último pedido");
    // Not a count but a setting kept in the same way, as a number on disk.
    Contador(caja, "PUERTO_LECTORES", "Puerto de los lectores del almacén; sin él, 7070");

    // Only the table is defined here, without records. ARTICULOS begins with the tax RED, so a
    // record with that code has to be there for the initial value to lead anywhere.
    Tabla impuestos(caja, "IMPUESTOS", "Tipos de IVA", "Tipo de IVA");
    impuestos.CodigoAlfabetico("Código", 3);
    impuestos.Texto("NAME", "Nombre", 24);
    impuestos.Numero("TIPO", "Porcentaje", 4, 2);
    impuestos.Indice("ID", "Código", tiClaveUnica, {"ID"});
    impuestos.Indice("NAME", "Nombre", tiAceptaRepetidas, {"NAME"}); // articles look them up by it

    Tabla formas(caja, "FORMAS_PAGO", "Formas de pago", "Forma de pago");
    // The code carries meaning, so a new one must not begin with R unless it is for direct debits.
    // T30, with which CLIENTES begins, is neither of the two special cases.
    formas.CodigoAlfabetico("Código", 3).Ayuda("Los de recibos para el banco empiezan por R. CON es al contado.");
    formas.Texto("NAME", "Nombre", 32);
    formas.Numero("DIAS", "Días hasta el vencimiento", 3);
    formas.Indice("ID", "Código", tiClaveUnica, {"ID"});
    formas.Indice("NAME", "Nombre", tiAceptaRepetidas, {"NAME"}); // invoices do, too
}
