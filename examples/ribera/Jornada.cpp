#include "examples/ribera/Jornada.h"

#include "core/protocol/RemotoRun.h"
#include "examples/ribera/Sesion.h"

#include <QLocale>

static const QLocale espanol(QLocale::Spanish, QLocale::Spain);

static QString Euros(const ZCDecimal& importe)
{
    return espanol.toString(importe.toDouble(), 'f', 2) + QStringLiteral(" €");
}

static QString Dia(const QDate& fecha) { return fecha.toString(QStringLiteral("dd/MM/yyyy")); }

ZCDato Ejecuta(const Acceso& acceso, const char* funcion, const QList<ZCDato>& parametros)
{
    ZCDato resultado;
    unsigned short error = 0;
    if (!RemotoRunFuncionRemota(acceso.url, ZCIdentificadorPrimario("RIBERA"), ZCIdentificadorPrimario(funcion),
                                acceso.usuario, acceso.password, parametros, resultado, error))
        Exige(error ? error : static_cast<unsigned short>(ErrorZatp::errorConexionConServer),
              QStringLiteral("El servidor no ha podido ejecutar %1").arg(QLatin1String(funcion)));
    return resultado;
}

/// What is asked for in the morning: other customers and articles each day.
static void Sirve(const LlamaFuncion& ejecuta, const Sesion& sesion)
{
    const QList<Ficha> clientes = sesion.Lee("CLIENTES", "ID");
    const QList<Ficha> articulos = sesion.Lee("ARTICULOS", "ID");
    const int dia = sesion.Lee("FACTURAS", "FECHA").size();
    for (int i = 0; i < 4; ++i)
        for (int j = 0; j <= i % 3; ++j)
            ejecuta("VENDER",
                    {ZCDato(clientes.at((dia + 7 * i) % clientes.size()).Texto("ID")),
                     ZCDato(articulos.at((dia + 5 * i + 3 * j) % articulos.size()).Texto("ID")), ZCDato(2 + i + j)});
}

static QStringList Emite(const LlamaFuncion& ejecuta, const Sesion& sesion, QTextStream& salida)
{
    const QList<Ficha> porEmitir = sesion.Lee("FACTURAS", "POR_EMITIR");
    const int cuantas = ejecuta("EMITIR_FACTURAS", {ZCDato(QDate::currentDate())}).GetValor().toInt32();
    salida << QStringLiteral("\nFacturas emitidas: %1\n").arg(cuantas);
    QStringList numeros;
    for (const Ficha& antes : porEmitir) {
        const Ficha factura = sesion.LeeUna("FACTURAS", "ID", antes.Texto("ID"));
        if (factura.Texto("ESTADO") != QLatin1String("E")) // somebody is writing it, or has not finished it
            continue;
        const Ficha cliente = sesion.LeeUna("CLIENTES", "ID", factura.Texto("CLIENTE"));
        const QDate vence = factura.Fecha("VENCIMIENTO");
        numeros.append(factura.Texto("NUMERO"));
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
    const QList<Ficha> pendientes = sesion.Lee("FACTURAS", "PENDIENTES");
    if (pendientes.isEmpty())
        return {};
    const Ficha& factura = pendientes.first();
    const QString numero = factura.Texto("NUMERO");
    const ZCDecimal importe = factura.Numero("PENDIENTE");
    if (ejecuta("COBRAR", {ZCDato(numero), ZCDato(importe), ZCDato(QStringLiteral("T"))}).IsEmpty())
        throw Aviso{QStringLiteral("El servidor no acepta el cobro de la factura %1.").arg(numero)};
    const Ficha cliente = sesion.LeeUna("CLIENTES", "ID", factura.Texto("CLIENTE"));
    const ZCDecimal saldo = cliente.Numero("SALDO");
    salida << QStringLiteral("\nCobro\n  %1 paga la factura %2: %3. %4\n")
                  .arg(cliente.Texto("NAME"), numero, Euros(importe),
                       saldo.IsZero() ? QStringLiteral("No debe nada más.")
                                      : QStringLiteral("Le quedan por pagar %1.").arg(Euros(saldo)));
    return numero;
}

/// Two packets are missing on the shelf.
static QString Recuenta(const LlamaFuncion& ejecuta, const Sesion& sesion, QTextStream& salida)
{
    const QList<Ficha> articulos = sesion.Lee("ARTICULOS", "NAME");
    const Ficha& articulo = articulos.at(sesion.Lee("MOVIMIENTOS", "ID").size() % articulos.size());
    const ZCDecimal libros = articulo.Numero("EXISTENCIAS");
    const ZCDecimal hay = libros - ZCDecimal(2);
    const ZCDato diferencia = ejecuta("RECONTAR", {ZCDato(articulo.Texto("ID")), ZCDato(hay)});
    salida << QStringLiteral(
                  "\nAlmacén\n  %1: en los libros hay %2 y en la estantería %3. Se anota la diferencia, %4.\n")
                  .arg(articulo.Texto("NAME"), libros.toString(), hay.toString(), diferencia.GetTexto());
    for (const Ficha& aviso : sesion.Lee("AVISOS", "POR_ATENDER")) {
        const Ficha agotado = sesion.LeeUna("ARTICULOS", "ID", aviso.Texto("ARTICULO"));
        salida << QStringLiteral("  Hay que reponer %1: quedan %2 y el mínimo es %3.\n")
                      .arg(agotado.Texto("NAME"), agotado.Texto("EXISTENCIAS"), agotado.Texto("MINIMO"));
    }
    return articulo.Texto("ID");
}

static ZCDecimal Cierra(const LlamaFuncion& ejecuta, const Sesion& sesion, QTextStream& salida)
{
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
    return Trabaja(acceso, salida, [&acceso](const char* funcion, const QList<ZCDato>& parametros) {
        return Ejecuta(acceso, funcion, parametros);
    });
}

Resumen Trabaja(const Acceso& acceso, QTextStream& salida, const LlamaFuncion& ejecuta)
{
    const Sesion sesion(acceso);
    salida << QStringLiteral("Tostadero La Ribera, %1\n")
                  .arg(espanol.toString(QDate::currentDate(), QStringLiteral("dddd, d 'de' MMMM 'de' yyyy")));
    Resumen resumen;
    Sirve(ejecuta, sesion);
    resumen.facturas = Emite(ejecuta, sesion, salida);
    resumen.cobrada = Cobra(ejecuta, sesion, salida);
    resumen.recontado = Recuenta(ejecuta, sesion, salida);
    resumen.pendiente = Cierra(ejecuta, sesion, salida);
    salida.flush();
    return resumen;
}
