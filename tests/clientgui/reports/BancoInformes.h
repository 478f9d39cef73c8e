/*
 * Writes invoices into the sample solution, prints reports to PDF and reads the files back with
 * pdftotext, so that a test can hold the pages against the data. Records are written and read
 * through the session m_otro, while the lists that feed a report are made with m_cliente. The
 * usual path is NuevaFactura, Lista, EnPdf with a name from Ruta, and then Texto for the wording
 * or Palabras and Difieren for the positions.
 */
#pragma once

#include "clientgui/runner/LanzarObjeto.h"
#include "tests/clientgui/grids/BancoRejillas.h"

#include <QProcess>

/// For tests of reports: the sample solution with invoices of any length, and what a reader of PDF finds in a file.
class BancoInformes : protected BancoRejillas
{
protected:
    // Quantities are whole here, so a test that needs 2.125 of something writes its own line. The
    // tax is a percentage.
    struct Linea
    {
        QString concepto;
        int cantidad;
        double precio;
        double descuento;
        int iva;
    };

    /// Issued, with its number.
    Ficha NuevaFactura(const QString& numero, const QList<Linea>& lineas, const QString& observaciones = {})
    {
        Ficha factura = m_otro->Nueva("FACTURAS");
        factura.Pon("CLIENTE", 1).Pon("FECHA", QDate(2026, 12, 1)).Pon("FORMA_PAGO", "T30");
        factura.Pon("VENCIMIENTO", QDate(2026, 12, 31)).Pon("ESTADO", "P");
        if (!observaciones.isEmpty())
            factura.PonTexto("OBSERVACIONES", observaciones);
        // Added before its lines, since they need the ID read from it below.
        m_otro->Agrega(factura);
        // Lines count from 1 in each invoice and share the first article, so the concept is what
        // tells them apart on paper.
        int n = 0;
        for (const Linea& linea : lineas)
            m_otro->Agrega(m_otro->Nueva("LINEAS")
                               .Pon("FACTURA", factura.Texto("ID"))
                               .Pon("ID", ++n)
                               .Pon("ARTICULO", m_otro->Lee("ARTICULOS", "ID").first().Texto("ID"))
                               .Pon("CONCEPTO", linea.concepto)
                               .Pon("CANTIDAD", linea.cantidad)
                               .Pon("PRECIO", QVariant(linea.precio))
                               .Pon("DESCUENTO", QVariant(linea.descuento))
                               .Pon("IVA", linea.iva));
        // Number and state E come once the lines exist, and the single Confirma covers the invoice
        // together with them.
        m_otro->Bloquea(factura);
        factura.Pon("ESTADO", "E").Pon("NUMERO", numero);
        m_otro->Modifica(factura);
        m_otro->Confirma();
        return factura;
    }

    /// The records of a table for which `cual` holds.
    std::unique_ptr<ZCProcesadorListaClient> Lista(const char* tabla, const char* indice,
                                                   const std::function<bool(Ficha&)>& cual = {})
    {
        // Just the dirs of the chosen records pass into the list, in the order of the index.
        // Without `cual` each record is taken; if none fits, the list is empty.
        auto lista = std::make_unique<ZCProcesadorListaClient>(m_cliente->NuevaFicha(tabla).release());
        ZCTabladir dirs;
        for (Ficha& ficha : m_otro->Lee(tabla, indice)) {
            if (!cual || cual(ficha))
                dirs.Add(ficha.GetRegistro().GetDir());
        }
        lista->SetTabladir(dirs);
        return lista;
    }
    static const ZCMapObjeto* Informe(const char* informe)
    {
        ZCIdentificadorRef id;
        // Reports are sought in ribera.zca, so one that a test creates in that box is found as
        // well.
        id.Componer("ribera.zca", ZCIdentificadorPrimario(informe));
        return GetEstibador()->GetObjeto(moInforme, id);
    }
    QString Ruta(const char* nombre) const
    {
        // With FOTOS set the files outlive the test; m_carpeta is deleted along with this object.
        const QString carpeta = qEnvironmentVariable("FOTOS", m_carpeta.path());
        return carpeta + '/' + nombre;
    }
    bool EnPdf(const char* informe, ZCProcesadorListaClient& lista, const QString& ruta)
    {
        return ImprimeInforme(&lista, Informe(informe), {DestinoInforme::Fichero, nullptr, ruta, true}, nullptr);
    }
    /// As it stands on the pages, from top to bottom.
    static QString Texto(const QString& pdf)
    {
        QProcess lector;
        // Each page ends in a form feed, which tests count to know the pages. If the program
        // cannot start or takes over 30 seconds, the text is empty.
        lector.start("pdftotext", {"-layout", pdf, "-"});
        return lector.waitForFinished() ? QString::fromUtf8(lector.readAllStandardOutput()) : QString();
    }

    // Pages count from 1, and y grows downwards from the top left corner of the page.
    struct Palabra
    {
        int pagina;
        QRectF sitio; ///< in points
        QString texto;
    };
    static QVector<Palabra> Palabras(const QString& pdf)
    {
        QProcess lector;
        lector.start("pdftotext", {"-bbox", pdf, "-"});
        QVector<Palabra> palabras;
        if (!lector.waitForFinished())
            return palabras;
        // A page mark has no groups, so an empty fifth capture means that a new page begins.
        // Entities in a word are left undecoded.
        static const QRegularExpression marca("<page |<word xMin=\"([^\"]+)\" yMin=\"([^\"]+)\" xMax=\"([^\"]+)\" "
                                              "yMax=\"([^\"]+)\">([^<]*)<");
        int pagina = 0;
        for (auto i = marca.globalMatch(QString::fromUtf8(lector.readAllStandardOutput())); i.hasNext();) {
            const QRegularExpressionMatch m = i.next();
            if (m.captured(5).isEmpty())
                ++pagina;
            else
                palabras.append({pagina,
                                 {QPointF(m.captured(1).toDouble(), m.captured(2).toDouble()),
                                  QPointF(m.captured(3).toDouble(), m.captured(4).toDouble())},
                                 m.captured(5)});
        }
        return palabras;
    }
    /// The first word that is missing or stands elsewhere; empty when both files have the same pages.
    static QString Difieren(const QString& unPdf, const QString& otroPdf)
    {
        const QVector<Palabra> a = Palabras(unPdf), b = Palabras(otroPdf);
        // Words are paired by their place in the file, so one extra word shifts all that follow
        // it.
        for (int i = 0; i < qMax(a.size(), b.size()); ++i) {
            if (i >= a.size() || i >= b.size())
                return QString("%1 words and %2").arg(a.size()).arg(b.size());
            const QPointF lejos = a.at(i).sitio.topLeft() - b.at(i).sitio.topLeft();
            // Only the top left corners are measured: 0.4 across and 0.5 down makes 0.9 and
            // passes, 0.6 and 0.5 makes 1.1 and fails.
            if (a.at(i).pagina != b.at(i).pagina || a.at(i).texto != b.at(i).texto || lejos.manhattanLength() > 1)
                return QString("%1 on page %2, %3 on page %4, %5 points away")
                    .arg(a.at(i).texto)
                    .arg(a.at(i).pagina)
                    .arg(b.at(i).texto)
                    .arg(b.at(i).pagina)
                    .arg(lejos.manhattanLength());
        }
        // Two files that could not be read would otherwise count as equal.
        return a.isEmpty() ? QString("no words") : QString();
    }

    QTemporaryDir m_carpeta;
};
