/*
 * Plays one working day of the sample company against a server: it sells, issues the invoices,
 * collects one, counts a shelf again and closes the day, and tells each result in Spanish.
 * Selling, collecting, counting and closing run through a LlamaFuncion, while issuing writes the
 * records through the Sesion itself. The order is fixed, since each step reads what earlier ones
 * may have changed. Tables, fields and indices are checked before all of them, and what the steps
 * return is gathered in a Resumen.
 */
#include "examples/ribera/Jornada.h"

#include "core/kinds/Campo.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCaja.h"
#include "core/protocol/RemotoRun.h"
#include "examples/ribera/Registros.h"
#include "examples/ribera/Sesion.h"

#include <QLocale>

#include <algorithm>
#include <vector>

static const QLocale espanol(QLocale::Spanish, QLocale::Spain);

// For the report alone: the amount becomes a double and is rounded to two decimals, so 12.5 is
// told as 12,50 €.
static QString Euros(const ZCDecimal& importe)
{
    return espanol.toString(importe.toDouble(), 'f', 2) + QStringLiteral(" €");
}

static QString Dia(const QDate& fecha) { return fecha.toString(QStringLiteral("dd/MM/yyyy")); }

ZCDato Ejecuta(const Acceso& acceso, const char* funcion, const QList<ZCDato>& parametros)
{
    ZCDato resultado;
    unsigned short error = 0;
    // A call can come back false with error still at 0. The connection error then takes its place
    // as the number that Exige gets.
    if (!RemotoRunFuncionRemota(acceso.url, ZCIdentificadorPrimario("RIBERA"), ZCIdentificadorPrimario(funcion),
                                acceso.usuario, acceso.password, parametros, resultado, error))
        Exige(error ? error : static_cast<unsigned short>(ErrorZatp::errorConexionConServer),
              QStringLiteral("El servidor no ha podido ejecutar %1").arg(QLatin1String(funcion)));
    return resultado;
}

/// People may have renamed or deleted what the day reads, also for the world outside, and what scripts find by its
/// name.
static void ExigeLoQueLee(const Sesion& sesion)
{
    // A step that starts to read another field or index needs its entry here, or its absence shows
    // only in the middle of the day. MOVIMIENTOS lists no fields, since Recuenta just counts its
    // records.
    const struct
    {
        const char* tabla;
        std::vector<const char*> indices, campos;
    } leidas[] = {
        {"CLIENTES", {"ID", "NIF"}, {"ID", "NAME", "NIF", "CLASE", "SALDO"}},
        {"ARTICULOS", {"ID", "NAME", "EAN"}, {"ID", "NAME", "EAN", "EXISTENCIAS", "MINIMO"}},
        {"FACTURAS",
         {"ID", "NUMERO", "FECHA", "POR_EMITIR", "PENDIENTES"},
         {"ID", "NUMERO", "CLIENTE", "NIF", "FECHA", "VENCIMIENTO", "ESTADO", "TOTAL", "PENDIENTE"}},
        {"COBROS", {"ID"}, {"ID"}},
        {"MOVIMIENTOS", {"ID"}, {}},
        {"AVISOS", {"POR_ATENDER"}, {"ARTICULO"}},
    };
    // All that is missing is collected before the throw, so one message names it.
    QStringList faltan;
    for (const auto& una : leidas) {
        const ZCMapObjeto* tabla = sesion.GetCaja()->GetObjeto(moTabla, ZCIdentificadorPrimario(una.tabla));
        if (!tabla) {
            faltan += QStringLiteral("la tabla %1").arg(QLatin1String(una.tabla));
            continue;
        }
        for (const char* campo : una.campos)
            if (!GetCampoByIDPrimario(tabla, ZCIdentificadorPrimario(campo)))
                faltan += QStringLiteral("el campo %1 de %2").arg(QLatin1String(campo), tabla->GetNombre());
        for (const char* indice : una.indices)
            if (!tabla->GetObjeto(moIndice, ZCIdentificadorPrimario(indice)))
                faltan += QStringLiteral("el índice %1 de %2").arg(QLatin1String(indice), tabla->GetNombre());
    }
    if (!faltan.isEmpty())
        throw Aviso{QStringLiteral("La muestra no trabaja hoy por su cuenta, y no ha escrito nada. Le falta %1.")
                        .arg(faltan.join(QStringLiteral(", ")))};
}

/// What is asked for in the morning: other customers and articles each day. Who has an invoice that somebody is still
/// writing has to wait. The documents that are ready to be issued.
static QStringList Sirve(const LlamaFuncion& ejecuta, const Sesion& sesion)
{
    QStringList esperan, clientes, documentos;
    for (const Ficha& factura : sesion.Lee("FACTURAS", "POR_EMITIR"))
        esperan += factura.Texto("CLIENTE");
    for (const Ficha& cliente : LeeDeMuestra(sesion, "CLIENTES", "ID"))
        if (!esperan.contains(cliente.Texto("ID")))
            clientes += cliente.Texto("ID");
    const QList<Ficha> articulos = LeeDeMuestra(sesion, "ARTICULOS", "ID");
    // Counted once, before selling, so that invoices made in the loop do not shift the choice.
    // With dia 10 and 12 customers the picks are 10, 5, 0 and 7; with 7 customers all four fall on
    // the same one.
    const int dia = sesion.Lee("FACTURAS", "FECHA").size();
    for (int i = 0; i < 4 && !clientes.isEmpty(); ++i)
        for (int j = 0; j <= i % 3; ++j)
            documentos += ejecuta("VENDER", {ZCDato(clientes.at((dia + 7 * i) % clientes.size())),
                                             ZCDato(articulos.at((dia + 5 * i + 3 * j) % articulos.size()).Texto("ID")),
                                             ZCDato(2 + i + j)})
                              .GetTexto();
    documentos.removeAll(QString()); // a line that could not be stored
    // Several lines can come back with the same document, which must be issued just once.
    documentos.removeDuplicates();
    return documentos;
}

/// These alone: all others are still being written by somebody.
static QStringList Emite(const QStringList& documentos, Sesion& sesion, QTextStream& salida)
{
    salida << QStringLiteral("\nFacturas emitidas: %1\n").arg(documentos.size());
    QStringList numeros;
    for (const QString& documento : documentos) {
        Ficha factura = sesion.LeeUna("FACTURAS", "ID", documento);
        sesion.Bloquea(factura);
        sesion.Modifica(factura.Pon("ESTADO", "E"));
        sesion.Confirma();
        // Read again, because the record in hand is from before the change: number, total and due
        // date are told as they are now stored.
        factura = sesion.LeeUna("FACTURAS", "ID", documento);
        const Ficha cliente = sesion.LeeUna("CLIENTES", "ID", factura.Texto("CLIENTE"));
        const QDate vence = factura.Fecha("VENCIMIENTO");
        numeros.append(factura.Texto("NUMERO"));
        // All four texts go into one arg call, so a % with a digit in a customer's name is not
        // taken for a placeholder.
        salida << QStringLiteral("  %1  %2 %3   %4\n")
                      .arg(numeros.last(), cliente.Texto("NAME").leftJustified(32),
                           Euros(factura.Numero("TOTAL")).rightJustified(12),
                           vence == factura.Fecha("FECHA") ? QStringLiteral("al contado")
                                                           : QStringLiteral("vence el %1").arg(Dia(vence)));
    }
    return numeros;
}

/// The invoice that has been due for longest is paid at last.
static QString Cobra(const LlamaFuncion& ejecuta, const Sesion& sesion, QTextStream& salida)
{
    const QList<Ficha> pendientes = LeeDeMuestra(sesion, "FACTURAS", "PENDIENTES");
    if (pendientes.isEmpty())
        return {};
    const Ficha& factura = pendientes.first();
    const QString numero = factura.Texto("NUMERO");
    const ZCDecimal importe = factura.Numero("PENDIENTE");
    // An empty answer means that the payment was refused. The day then stops here, with today's
    // invoices already issued.
    if (ejecuta("COBRAR", {ZCDato(numero), ZCDato(importe), ZCDato(QStringLiteral("T"))}).IsEmpty())
        throw Aviso{QStringLiteral("El servidor no acepta el cobro de la factura %1.").arg(numero)};
    // The customer is read after COBRAR, so that the balance told is the one the payment leaves.
    const Ficha cliente = sesion.LeeUna("CLIENTES", "ID", factura.Texto("CLIENTE"));
    const ZCDecimal saldo = cliente.Numero("SALDO");
    salida << QStringLiteral("\nCobro\n  %1 paga la factura %2: %3. %4\n")
                  .arg(cliente.Texto("NAME"), numero, Euros(importe),
                       saldo.IsZero() ? QStringLiteral("No debe nada más.")
                                      : QStringLiteral("Le quedan por pagar %1.").arg(Euros(saldo)));
    return numero;
}

/// Two packets are missing on a shelf that had them.
static QString Recuenta(const LlamaFuncion& ejecuta, const Sesion& sesion, QTextStream& salida)
{
    QList<Ficha> articulos = LeeDeMuestra(sesion, "ARTICULOS", "NAME");
    // The number of stock movements moves the starting point: with 23 movements and 10 articles
    // turno is 3, so the search begins at the fourth article by name and comes to the first three
    // at the end.
    const int turno = sesion.Lee("MOVIMIENTOS", "ID").size() % articulos.size();
    std::rotate(articulos.begin(), articulos.begin() + turno, articulos.end());
    // Two units are taken away below, so an article needs at least two for hay not to fall below
    // zero.
    const auto articulo = std::find_if(articulos.cbegin(), articulos.cend(),
                                       [](const Ficha& uno) { return uno.Numero("EXISTENCIAS") >= ZCDecimal(2); });
    salida << QStringLiteral("\nAlmacén\n");
    QString recontado;
    // When no article has two units nothing is counted again and recontado stays empty, but the
    // notices are still told.
    if (articulo != articulos.cend()) {
        recontado = articulo->Texto("ID");
        const ZCDecimal libros = articulo->Numero("EXISTENCIAS");
        const ZCDecimal hay = libros - ZCDecimal(2);
        const ZCDato diferencia = ejecuta("RECONTAR", {ZCDato(recontado), ZCDato(hay)});
        salida << QStringLiteral("  %1: en los libros hay %2 y en la estantería %3. Se anota la diferencia, %4.\n")
                      .arg(articulo->Texto("NAME"), libros.toString(), hay.toString(), diferencia.GetTexto());
    }
    // Notices of before may be settled by now.
    for (const Ficha& aviso : sesion.Lee("AVISOS", "POR_ATENDER"))
        for (const Ficha& agotado : sesion.Lee("ARTICULOS", "ID", aviso.Texto("ARTICULO")))
            if (agotado.Texto("ID") == aviso.Texto("ARTICULO") &&
                agotado.Numero("EXISTENCIAS") < agotado.Numero("MINIMO"))
                salida << QStringLiteral("  Hay que reponer %1: quedan %2 y el mínimo es %3.\n")
                              .arg(agotado.Texto("NAME"), agotado.Texto("EXISTENCIAS"), agotado.Texto("MINIMO"));
    return recontado;
}

static ZCDecimal Cierra(const LlamaFuncion& ejecuta, const Sesion& sesion, QTextStream& salida)
{
    // The close runs before the customers are read, so that the classes counted are those it
    // leaves.
    const ZCDecimal pendiente = ejecuta("CERRAR_DIA", {}).GetValor();
    int mejores = 0;
    for (const Ficha& cliente : sesion.Lee("CLIENTES", "ID"))
        mejores += cliente.Texto("CLASE") == QLatin1String("A");
    salida << QStringLiteral("\nCierre del día\n  Quedan por cobrar %1. El 80 % de las ventas lo hacen %2 clientes.\n")
                  .arg(Euros(pendiente))
                  .arg(mejores);
    return pendiente;
}

Resumen Trabaja(const Acceso& acceso, QTextStream& salida)
{
    // The lambda holds acceso by reference, which is enough because the whole day runs before this
    // call returns.
    return Trabaja(acceso, salida, [&acceso](const char* funcion, const QList<ZCDato>& parametros) {
        return Ejecuta(acceso, funcion, parametros);
    });
}

Resumen Trabaja(const Acceso& acceso, QTextStream& salida, const LlamaFuncion& ejecuta)
{
    Sesion sesion(acceso);
    ExigeLoQueLee(sesion);
    if (!EsDeMuestra(sesion))
        return {};
    salida << QStringLiteral("Tostadero La Ribera, %1\n")
                  .arg(espanol.toString(QDate::currentDate(), QStringLiteral("dddd, d 'de' MMMM 'de' yyyy")));
    Resumen resumen;
    // Sirve is an argument here, so all sales are done before Emite issues the first invoice.
    resumen.facturas = Emite(Sirve(ejecuta, sesion), sesion, salida);
    resumen.cobrada = Cobra(ejecuta, sesion, salida);
    resumen.recontado = Recuenta(ejecuta, sesion, salida);
    resumen.pendiente = Cierra(ejecuta, sesion, salida);
    salida.flush();
    return resumen;
}
