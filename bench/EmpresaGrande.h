/*
 * Starts a local server on a folder of its own, installs the sample solution there and fills it
 * with customers and invoices unless an earlier run has done so. A marker file, written last,
 * tells a full folder from an interrupted one, which Carpeta removes before the server starts.
 * Records are computed from their index, so they come out alike each time, except for the dates,
 * which count back from the day of writing.
 */
#pragma once

#include "examples/ribera/Instalacion.h"
#include "examples/ribera/ServidorLocal.h"

#include <QCoreApplication>
#include <QDir>
#include <QFile>
#include <QTextStream>

#include <iterator>

/// The sample solution of a company with 100,000 customers and 50,000 invoices of six lines each, on a server of its
/// own. Writing them takes some minutes: they are kept beside the programs, and the next run finds them there.
class EmpresaGrande
{
public:
    // Together 300,000 invoice lines.
    static constexpr int clientes = 100000, facturas = 50000, lineasPorFactura = 6;
    static constexpr int poblaciones = 400;

    // The server is the only member and is built first, so Carpeta has already cleared an
    // unfinished folder when it starts.
    explicit EmpresaGrande(const QStringList& opciones = {}) : m_servidor(Carpeta(), QStringLiteral("0"), opciones)
    {
        QTextStream dicho(stderr);
        // Runs at each start, also when the data are already there.
        Instala(m_servidor.GetAcceso(), dicho);
        QFile completa(Carpeta() + marca);
        if (completa.exists())
            return;
        Sesion sesion(m_servidor.GetAcceso());
        PonClientes(sesion, dicho);
        PonFacturas(sesion, dicho);
        // Only now does the folder count as complete; if anything above breaks off, the next run
        // begins anew.
        completa.open(QIODevice::WriteOnly);
    }

    const Acceso& GetAcceso() const { return m_servidor.GetAcceso(); }
    qint64 GetProceso() const { return m_servidor.GetProceso(); }

    /// The same at each call, and in no order.
    static QString NombreCliente(int i)
    {
        static const char* const que[] = {"Bar",         "Café",   "Cafetería", "Hotel",
                                          "Restaurante", "Tienda", "Mesón",     "Hostal"};
        static const char* const de[] = {"Aguirre", "Blanco",  "Cenzano", "Domínguez", "Elizalde", "Fuertes",
                                         "Garrido", "Herrero", "Ibáñez",  "Jubera",    "Lacalle",  "Marín",
                                         "Navajas", "Ochoa",   "Peña",    "Quintana",  "Rioja",    "Sáenz",
                                         "Terroba", "Ugarte",  "Vallejo", "Yécora",    "Zabala"};
        constexpr int n = int(std::size(de));
        // The product wraps around in 32 unsigned bits, and the shift leaves 24, so the int is
        // never negative and can serve as an index. For 1 it is 10368889, which picks entries 6
        // and 21 of de and entry 0 of que.
        const int mezcla = int(quint32(i) * 2654435761U >> 8);
        return QStringLiteral("%1 %2 %3 %4")
            .arg(QString::fromUtf8(de[mezcla % n]), QString::fromUtf8(de[mezcla / n % n]),
                 QString::fromUtf8(que[mezcla / (n * n) % 8]))
            .arg(i);
    }
    static QString Poblacion(int i)
    {
        // 7919 and 400 have no common factor, so 400 customers in a row get 400 different towns;
        // number 1 gets 319. The product fits an int for all 100,000 customers.
        return QStringLiteral("Villa %1").arg(i * 7919 % poblaciones, 3, 10, QLatin1Char('0'));
    }

private:
    static constexpr const char* marca = "/completa";

    /// What was not written to its end is written anew.
    static QString Carpeta()
    {
        const QString carpeta = QCoreApplication::applicationDirPath() + QStringLiteral("/../empresa_grande");
        // Being static, this runs once per process. Later calls must not remove the folder, since
        // the server is working in it by then.
        static const bool vacia = QFile::exists(carpeta + marca) || QDir(carpeta).removeRecursively();
        Q_UNUSED(vacia)
        return carpeta;
    }

    /// In transactions of some thousand records.
    template<class F>
    static void Escribe(Sesion& sesion, int cuantos, const char* que, QTextStream& dicho, const F& f)
    {
        // Only full lots are confirmed, so cuantos has to be a multiple of 1000, as both callers'
        // counts are. For invoices a lot is 1000 of them with their 6000 lines.
        constexpr int lote = 1000;
        for (int i = 0; i < cuantos; ++i) {
            f(i);
            if ((i + 1) % lote)
                continue;
            sesion.Confirma();
            dicho << '\r' << i + 1 << ' ' << que << Qt::flush;
        }
        dicho << '\n' << Qt::flush;
    }

    static void PonClientes(Sesion& sesion, QTextStream& dicho)
    {
        Escribe(sesion, clientes, "clientes", dicho, [&](int i) {
            Ficha ficha = sesion.Nueva("CLIENTES");
            // One customer in three gets R, beginning with the first.
            ficha.Pon("NAME", NombreCliente(i)).Pon("POBLACION", Poblacion(i)).Pon("TIPO", i % 3 ? "C" : "R");
            ficha.Pon("DIRECCION", QStringLiteral("Calle Mayor, %1").arg(i % 200 + 1)).Pon("FORMA_PAGO", "T30");
            ficha.Pon("CP", QStringLiteral("26%1").arg(i % 600, 3, 10, QLatin1Char('0')));
            sesion.Agrega(ficha.Pon("TELEFONO", QStringLiteral("941 %1").arg(i, 6, 10, QLatin1Char('0'))));
        });
    }

    static void PonFacturas(Sesion& sesion, QTextStream& dicho)
    {
        // Read once for all invoices. The list must not be empty, as its size is the divisor
        // below.
        const QList<Ficha> articulos = sesion.Lee("ARTICULOS", "ID");
        const QDate hoy = QDate::currentDate();
        Escribe(sesion, facturas, "facturas", dicho, [&](int i) {
            // A hundred invoices a day: the first are dated 500 days ago and the last yesterday.
            const QDate fecha = hoy.addDays(i / 100 - facturas / 100);
            Ficha factura = sesion.Nueva("FACTURAS");
            // 7919 shares no factor with 100,000, so the 50,000 invoices go to as many different
            // customers, numbered from 1.
            factura.Pon("CLIENTE", qint64(i) * 7919 % clientes + 1).Pon("FECHA", fecha).Pon("FORMA_PAGO", "T30");
            // The invoice is added before its lines, which refer to its ID.
            sesion.Agrega(factura.Pon("VENCIMIENTO", fecha.addDays(30)).Pon("ESTADO", "P"));
            for (int n = 1; n <= lineasPorFactura; ++n) {
                // Steps of five articles from line to line, wrapping at the end of the list.
                const Ficha& articulo = articulos.at((i + n * 5) % articulos.size());
                Ficha linea = sesion.Nueva("LINEAS");
                linea.Pon("FACTURA", factura.Texto("ID")).Pon("ID", n).Pon("ARTICULO", articulo.Texto("ID"));
                linea.Pon("CONCEPTO", articulo.Texto("NAME")).Pon("CANTIDAD", 1 + i % 9).Pon("IVA", 10);
                sesion.Agrega(linea.Pon("PRECIO", articulo.Numero("PRECIO")));
            }
        });
    }

    ServidorLocal m_servidor;
};
