/*
 * Defines the customers, with the indexes by which they are found, and an extension of that table
 * for deliveries. Several fields are not meant to be typed: PROVINCIA and SALDO are worked out
 * from other fields, and CLASE comes from the close of the day. The lists and tables it names,
 * TIPOS_CLIENTE and FORMAS_PAGO, are made in datos_comun.cpp.
 */
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

// Who buys, and what they owe. The two sums are kept by the invoices: see datos_facturas.cpp.

void DatosClientes(ZCMapCaja* caja)
{
    Tabla clientes(caja, "CLIENTES", "Clientes", "Cliente");
    clientes.Codigo("Número", gclSiguiente, 6);
    clientes.Texto("NAME", "Nombre", 48);
    clientes.Estatico("TIPO", "Tipo de cliente", "TIPOS_CLIENTE").Inicial("\"C\"");
    clientes.Texto("NIF", "NIF", 15, tcAlfa40);
    clientes.Texto("DIRECCION", "Dirección", 48);
    clientes.Texto("CP", "Código postal", 12, tcAlfa40);
    clientes.Texto("POBLACION", "Población", 32);
    clientes.Calculado("PROVINCIA", "Provincia", tcFormulaAlfabetica, "provinceName(#CP)")
        .Ayuda("Se deduce del código postal.");
    clientes.Texto("TELEFONO", "Teléfono", 20, tcAlfaLatin1);
    clientes.Texto("MOVIL", "Móvil", 20, tcAlfaLatin1);
    clientes.Texto("EMAIL", "Correo electrónico", 48, tcAlfaLatin1);
    // Inicial takes a formula, so a fixed text needs quotes of its own inside the C++ ones.
    clientes.Enlace("FORMA_PAGO", "Forma de pago", "FORMAS_PAGO").Inicial("\"T30\"");
    clientes.Simple("ALTA", "Cliente desde", tcFecha).Inicial("today()");
    clientes.Texto("CLASE", "Clase", 3, tcAlfa40)
        .Ayuda("A: los que juntos suponen el 80 % de las ventas. B: el 15 % siguiente. C: los demás. La calcula el "
               "cierre del día.");
    clientes.Dinero("FACTURADO", "Facturado").Ayuda("Suma de sus facturas emitidas.");
    clientes.Dinero("COBRADO", "Cobrado").Ayuda("Suma de sus cobros.");
    // 500 invoiced and 380 paid leave 120. It falls below 0 when more has been paid than invoiced.
    clientes.Calculado("SALDO", "Saldo", tcFormulaNumerica, "#FACTURADO-#COBRADO", 2).Ayuda("Lo que queda por cobrar.");
    clientes.Contenido("NOTAS", "Notas", coTexto);

    clientes.Indice("ID", "Número", tiClaveUnica, {"ID"});
    clientes.Indice("NAME", "Nombre", tiAceptaRepetidas, {"NAME"});
    // Unique only where there is a number, so many customers may lack one. The script AJUSTA_NIF
    // takes out gaps, dots and dashes, which keeps one number from being stored in two spellings.
    clientes.Indice("NIF", "NIF", tiClaveUnica, {"NIF"}, "not(#NIF:isEmpty())");
    clientes.Indice("POBLACION", "Población y nombre", tiAceptaRepetidas, {"POBLACION", "NAME"});
    ZCMapObjeto* palabras = clientes.Indice("PALABRAS", "Palabras del nombre", tiPalabras, {"NAME"});
    // Little words that would match half the customers: HOTEL DE LA RIBERA is found by HOTEL and
    // RIBERA.
    SetListaNegra(palabras, {"DE", "DEL", "EL", "LA", "LAS", "LOS", "Y"});
    clientes.Indice("TROZOS", "Trozos de palabras del nombre", tiTrozosDePalabras, {"NAME"});
    clientes.Indice("TROZOS_POBLACION", "Trozos de palabras de la población", tiTrozosDePalabras, {"POBLACION"});
    clientes.Indice("FORMA_PAGO", "Forma de pago", tiAceptaRepetidas, {"FORMA_PAGO"}); // what is in use stays
    // Whoever calls is found by either number.
    clientes.Indice("TELEFONOS", "Teléfono o móvil", tiMultiplesClaves, {"TELEFONO", "MOVIL"});

    // The van goes only to some of them.
    Tabla repartos = Tabla::Extension(caja, "REPARTOS", "Repartos", "Reparto", "CLIENTES");
    repartos.Texto("HORARIO", "Horario", 32);
    repartos.Texto("ENTRADA", "Por dónde se entra", 48);
    repartos.Simple("AVISAR", "Llamar antes de ir", tcBooleano);
}
