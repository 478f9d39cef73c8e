/*
 * Lays out what a web shop and a bank would hold for the sample company: an SQLite file with
 * orders and a text file with payments. Both are made from records read through one Sesion, and
 * nothing is written when the data are not the sample's. Orders pile up from run to run, while the
 * statement is written anew each time.
 */
#include "examples/ribera/MundoExterior.h"

#include "core/connectors/ZCSqlDataBaseRun.h"
#include "core/values/Reemplaza.h"
#include "examples/ribera/Registros.h"

#include <QDir>
#include <QSaveFile>

static void PonPedidos(const QString& fichero, const Sesion& sesion)
{
    const QList<Ficha> clientes = LeeDeMuestra(sesion, "CLIENTES", "NIF");
    const QList<Ficha> articulos = LeeDeMuestra(sesion, "ARTICULOS", "EAN");
    ZCSqlDataBaseRun tienda;
    tienda.configure(QStringLiteral("QSQLITE"), fichero);
    const auto haz = [&](const QString& orden) {
        if (!tienda.executeSQL(orden))
            throw Aviso{QStringLiteral("No se puede escribir %1: %2.").arg(fichero, tienda.getLastError())};
    };
    if (!tienda.open({}, {}))
        throw Aviso{QStringLiteral("No se puede abrir %1: %2.").arg(fichero, tienda.getLastError())};
    haz(QStringLiteral("CREATE TABLE IF NOT EXISTS pedidos (id INTEGER PRIMARY KEY, nif TEXT, recogido INTEGER)"));
    haz(QStringLiteral("CREATE TABLE IF NOT EXISTS lineas (pedido INTEGER, ean TEXT, unidades INTEGER)"));
    haz(QStringLiteral("SELECT ifnull(max(id), 0) FROM pedidos"));
    const int ultimo = tienda.nextRegister() ? tienda.getColumn(0).toInt() : 0;
    // Checked once the tables exist, so that a reader of the file finds them even without orders,
    // and before the remainders below, which need lists that are not empty.
    if (clientes.isEmpty() || articulos.isEmpty()) // that the shop could know
        return;
    // Numbers go on from the highest one stored. With ultimo 4, orders 5 and 6 follow; given 8
    // customers and 10 articles, order 5 goes to customer 25 % 8 = 1 and asks for 2 units of
    // article 6 and 3 of article 7.
    for (int pedido = ultimo + 1; pedido <= ultimo + 2; ++pedido) {
        haz(QStringLiteral("INSERT INTO pedidos VALUES (%1, '%2', 0)")
                .arg(pedido)
                .arg(clientes.at(pedido * 5 % clientes.size()).Texto("NIF")));
        for (int linea = 1; linea <= 2; ++linea)
            haz(QStringLiteral("INSERT INTO lineas VALUES (%1, '%2', %3)")
                    .arg(pedido)
                    .arg(articulos.at((pedido * 3 + linea) % articulos.size()).Texto("EAN"))
                    .arg(linea + 1));
    }
}

static void PonExtracto(const QString& ruta, const Sesion& sesion)
{
    QByteArray lineas;
    // Two invoices at most, each for all that is pending; without one the file is written empty.
    // An amount of 120.5 becomes 120,5.
    for (const Ficha& factura : LeeDeMuestra(sesion, "FACTURAS", "PENDIENTES").mid(0, 2))
        lineas += QStringLiteral("%1;%2;Pago de la factura %3\n")
                      .arg(QDate::currentDate().toString(QStringLiteral("dd/MM/yyyy")),
                           factura.Numero("PENDIENTE").toString().replace(QLatin1Char('.'), QLatin1Char(',')),
                           factura.Texto("NUMERO"))
                      .toUtf8();
    // QSaveFile writes to a temporary file, so the old statement stays whole if opening or writing
    // fails.
    QSaveFile fichero(ruta);
    if (!fichero.open(QIODevice::WriteOnly) || fichero.write(lineas) != lineas.size() || !Reemplaza(fichero))
        throw Aviso{QStringLiteral("No se puede escribir %1: %2.").arg(ruta, fichero.errorString())};
}

void PonMundoExterior(const QString& carpeta, const Acceso& acceso, QTextStream& salida)
{
    const Sesion sesion(acceso);
    if (!EsDeMuestra(sesion))
        return;
    const QDir dir(carpeta);
    const QString tienda = dir.filePath(QStringLiteral("tienda.db"));
    const QString extracto = dir.filePath(QStringLiteral("extracto.csv"));
    PonPedidos(tienda, sesion);
    PonExtracto(extracto, sesion);
    salida << QStringLiteral("\nPor recoger en el cliente\n  Pedidos de la web: %1\n  Extracto del banco: %2\n")
                  .arg(tienda, extracto);
    salida.flush();
}
