/*
 * Turns one table of ids and texts into constants of the box, each with a Spanish and an English
 * form. AplicacionTextos makes one moConstante from each row and has no other effect. Formulas
 * reach a text by its id, as the sales report in app_ventas.cpp does with
 * ~ribera.zca@VENTAS_ARTICULO and ~ribera.zca@HOJA, so an id that changes here has to change in
 * those strings too, where the C++ compiler does not notice a wrong one.
 */
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

// What messages, reports and files say, in the language of who reads them. Formulas have no text of their own for
// people.

void AplicacionTextos(ZCMapCaja* caja)
{
    // Not every text is a whole sentence. Those that end in a space, such as REMESA_EN or
    // SIN_LEER, are beginnings to which something is joined, and the space keeps the two apart.
    // FECHA is a date format and not a label: 3 April 2026 is 03/04/2026 in Spanish and 04/03/2026
    // in English. TIENDA and EXTRACTO are file filters, whose patterns in brackets have to stay as
    // they are in both languages. HOJA holds {{@page}} and {{@pages}}, which the report fills in,
    // so they are not translated either.
    const struct
    {
        // The order of the fields is the order in each row: id, Spanish, English. All three are
        // plain strings, so a row with the languages swapped still compiles, and one with only two
        // strings leaves ingles null. Both languages need the same %1, %2 and %3, though not in
        // the same order: in COBRO_DE_MAS the invoice is %1 and the amount %2, and the English
        // text names the amount first. Renumbering one language alone would put the amount where
        // the invoice belongs.
        const char *id, *espanol, *ingles;
    } textos[] = {
        // Messages
        {"FACTURA_EMITIDA", "factura emitida", "invoice issued"},
        {"FACTURAS_EMITIDAS", "facturas emitidas", "invoices issued"},
        {"FACTURA_REPETIDA", "La factura nueva está con las que hay que emitir.",
         "The new invoice is with those that are to be issued."},
        {"FALTA_CLIENTE", "¿De quién es la factura? Elija el cliente.", "Whose invoice is it? Choose the customer."},
        {"FALTA_NOMBRE", "Escriba el nombre.", "Write the name."},
        {"FALTA_CODIGO", "Escriba el código.", "Write the code."},
        {"FALTA_ARTICULO", "¿De qué artículo? Elíjalo.", "Which article is it? Choose it."},
        {"FALTA_FACTURA", "¿Qué factura se paga? Elíjala.", "Which invoice is being paid? Choose it."},
        {"FALTAN_UNIDADES", "¿Cuántas unidades son?", "How many units are there?"},
        {"SIN_LINEAS", "La factura no tiene líneas.", "The invoice has no lines."},
        {"LINEA_INCOMPLETA", "A la línea \"%1\" le falta el artículo o el precio.",
         "The line \"%1\" lacks the article or the price."},
        {"FECHA_FUTURA", "Una factura no se emite con una fecha que aún no ha llegado.",
         "No invoice is issued with a date that has not come yet."},
        {"EMITIDA_DESPUES", "Ya hay una factura emitida con fecha %1. ¿Poner a esta la de hoy?",
         "There is an invoice issued on %1 already. Give this one the date of today?"},
        {"SIN_EXISTENCIAS", "En el almacén no hay bastante:\n%1\n\n¿Emitir la factura de todos modos?",
         "There is not enough in stock:\n%1\n\nIssue the invoice all the same?"},
        {"HAY_MENOS", "%1: se venden %2 y hay %3", "%1: %2 are sold, %3 are there"},
        {"FACTURA", "factura", "invoice"},
        {"FACTURAS", "facturas", "invoices"},
        {"NADA_QUE_EMITIR", "No hay facturas que se puedan emitir.", "There are no invoices that can be issued."},
        {"EMITIR_TODAS", "¿Emitir %1, por un total de %2 €? Después no se pueden cambiar.",
         "Issue %1 for a total of %2 €? They cannot be changed afterwards."},
        {"FACTURAS_EN_USO", "Alguien las tiene abiertas, y siguen por emitir:",
         "Somebody has these open, and they are still to be issued:"},
        {"QUITAR_LINEA", "¿Quitar \"%1\" de la factura?", "Remove \"%1\" from the invoice?"},
        {"DESCARTAR_FACTURA", "¿Descartar esta factura, con todas sus líneas?",
         "Discard this invoice, with all its lines?"},
        {"FACTURA_SIN_DESCARTAR",
         "La factura no se ha podido descartar. Queda con las que están por emitir, y puede eliminarse después.",
         "The invoice could not be discarded. It stays with those that are to be issued, and can be deleted later."},
        {"PEDIDO_SIN_FACTURAR", "La factura no se ha podido guardar. El pedido sigue como estaba.",
         "The invoice could not be stored. The order is as it was."},
        {"COBRO_DE_MAS", "De la factura %1 solo quedan por pagar %2 €.",
         "Only %2 € of invoice %1 are still to be paid."},
        {"CLIENTE_OCUPADO", "No se ha clasificado a nadie. Alguien tiene abierta la ficha de ",
         "Nobody has been classified. Somebody has this record open: "},
        {"REMESA_EN", "La remesa está en ", "The direct debits are in "},
        {"TIENDA", "Tienda (*.db)", "Shop (*.db)"},
        {"SIN_TIENDA", "No se puede entrar en la tienda. ", "The shop does not let us in. "},
        {"SIN_RECOGER", "La tienda no da los pedidos por recogidos. No se ha traído ninguno.",
         "The shop does not mark the orders as fetched. None has been brought."},
        {"PEDIDOS_TRAIDOS", "Pedidos que han llegado de la web: %1", "Orders that have come from the web: %1"},
        {"ARTICULO_DESCONOCIDO", "Artículo desconocido ", "Unknown article "},
        {"EXTRACTO", "Extracto del banco (*.csv *.txt)", "Bank statement (*.csv *.txt)"},
        {"COBROS_ANOTADOS", "Cobros anotados: %1", "Payments noted: %1"},
        {"COBROS_SIN_FACTURA", "No se sabe qué factura pagan:", "Nobody knows which invoice these pay:"},
        {"COBROS_OCUPADOS", "Alguien está con sus facturas. Lea el extracto otra vez dentro de un minuto:",
         "Somebody is at work on their invoices. Read the statement again in a minute:"},
        {"SIN_LEER", "No se puede leer ", "Cannot read "},
        {"CON_LECTORES", "Se atiende a los lectores del almacén", "The scanners of the warehouse are being served"},
        {"SIN_LECTORES", "Ya no se atiende a los lectores", "The scanners are no longer served"},
        {"SIN_ETIQUETADORA", "La impresora de etiquetas no contesta. ¿Está encendida y conectada?",
         "The label printer does not answer. Is it switched on and connected?"},
        // Cards and lists
        {"QUEDAN", "Quedan %1", "%1 in stock"},
        {"QUEDAN_DE", "Quedan %1 de un mínimo de %2", "%1 in stock, the minimum is %2"},
        // Reports
        {"HOY", "A %1", "As of %1"},
        {"ALBARAN", "Albarán %1", "Delivery note %1"},
        {"ARTICULO", "Artículo", "Article"},
        {"CLIENTE", "Cliente", "Customer"},
        {"EXISTENCIAS", "Existencias", "Stock"},
        {"FECHA", "dd/MM/yyyy", "MM/dd/yyyy"},
        {"HAY", "Hay", "In stock"},
        {"MAS_IVA", "más %1 de IVA", "plus %1 VAT"},
        {"MINIMO", "Mínimo", "Minimum"},
        {"NIF_CLIENTE", "NIF %1", "Tax number %1"},
        {"RECIBIDO", "Recibido por", "Received by"},
        {"SALDO", "Saldo", "Balance"},
        {"SALDOS", "Saldos de clientes", "Customer balances"},
        {"TARIFA", "Tarifa %1", "Price list %1"},
        {"TELEFONO", "Teléfono", "Telephone"},
        {"UNIDADES", "Unidades", "Units"},
        {"VALOR", "Valor", "Value"},
        {"VENTAS_ARTICULO", "Ventas por artículo", "Sales by article"},
        {"HOJA", "Hoja {{@page}} de {{@pages}}", "Page {{@page}} of {{@pages}}"},
        {"REMESA", "Remesa", "Direct debits"},
    };
    // The text of a constant is kept as its name. Nuevo takes a single name, so it gets an empty
    // one, and SetNombres then puts both languages in its place. A new text needs only a new row
    // above, with an id that no other constant of this box has.
    for (const auto& texto : textos)
        Nuevo(caja, moConstante, texto.id, "")->SetNombres(Textos(texto.espanol, texto.ingles));
}
