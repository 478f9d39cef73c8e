#include "basegui/reports/NCReportFileOutput.h"

#include "basegui/reports/ZCNCReportPaginas.h"
#include "basegui/reports/ZCTrabajoImpresion.h"

#include <QBuffer>
#include <QDir>
#include <QFileInfo>
#include <QImageWriter>
#include <QPrinter>
#include <QSaveFile>
#include <QSvgGenerator>

constexpr int dpiImagen = 300;

static QByteArray PaginaEnSvg(const ZCNCReportPaginas& paginas, int n)
{
    const QRect hoja = paginas.GetPagina().fullRectPixels(ZCNCReportPaginas::dpi);
    const QRect dentro = paginas.GetPagina().paintRectPixels(ZCNCReportPaginas::dpi);
    QBuffer svg;
    QSvgGenerator dibujo;
    dibujo.setOutputDevice(&svg);
    dibujo.setResolution(ZCNCReportPaginas::dpi);
    dibujo.setSize(hoja.size());
    dibujo.setViewBox(hoja);
    dibujo.setTitle(paginas.GetTitulo());
    QPainter pintor(&dibujo);
    pintor.translate(dentro.topLeft());
    paginas.Pinta(&pintor, n);
    pintor.end();
    return svg.data();
}

static QByteArray PaginaEnImagen(const ZCNCReportPaginas& paginas, int n, const QByteArray& formato)
{
    const QRect hoja = paginas.GetPagina().fullRectPixels(dpiImagen);
    QImage imagen(hoja.size(), QImage::Format_RGB32);
    imagen.fill(Qt::white);
    // Bar codes and texts ask the device how large a point is.
    imagen.setDotsPerMeterX(ZCNCReportPaginas::dotsPorMetro);
    imagen.setDotsPerMeterY(ZCNCReportPaginas::dotsPorMetro);
    QPainter pintor(&imagen);
    pintor.setRenderHints(QPainter::Antialiasing | QPainter::TextAntialiasing | QPainter::SmoothPixmapTransform);
    pintor.translate(paginas.GetPagina().paintRectPixels(dpiImagen).topLeft());
    constexpr qreal escala = qreal(dpiImagen) / ZCNCReportPaginas::dpi;
    pintor.scale(escala, escala);
    paginas.Pinta(&pintor, n);
    pintor.end();
    imagen.setDotsPerMeterX(qRound(dpiImagen / 0.0254));
    imagen.setDotsPerMeterY(qRound(dpiImagen / 0.0254));
    QBuffer bytes;
    bytes.open(QIODevice::WriteOnly);
    return QImageWriter(&bytes, formato).write(imagen) ? bytes.data() : QByteArray();
}

/// All pages in one text, which looks like the print and can be searched.
static QByteArray EnHtml(const ZCNCReportPaginas& paginas)
{
    QByteArray html = "<!DOCTYPE html>\n<html><head><meta charset=\"utf-8\"><title>" +
                      paginas.GetTitulo().toHtmlEscaped().toUtf8() +
                      "</title><style>body{background:#ddd}svg{display:block;margin:1em auto;background:#fff;"
                      "max-width:100%;height:auto}@media print{svg{margin:0;page-break-after:always}}</style></head>"
                      "<body>\n";
    for (int i = 0; i < paginas.GetNumeroPaginas(); ++i) {
        const QByteArray svg = PaginaEnSvg(paginas, i);
        html += svg.mid(svg.indexOf("<svg")) + '\n';
    }
    return html + "</body></html>\n";
}

bool NCReportFileOutput::Escribe(ZCNCReportPaginas& paginas, QString& error)
{
    if (m_formato == Pdf) {
        QPrinter impresora(QPrinter::HighResolution);
        impresora.setOutputFormat(QPrinter::PdfFormat);
        impresora.setOutputFileName(m_fichero);
        impresora.setOutputFormat(QPrinter::PdfFormat);
        impresora.setResolution(ZCNCReportPaginas::dpi);
        impresora.setPageLayout(paginas.GetPagina());
        ZCTrabajoImpresion trabajo(impresora, paginas.GetTitulo());
        QPainter* pintor = trabajo.Empieza();
        for (int i = 0; pintor && i < paginas.GetNumeroPaginas(); ++i) {
            if (i > 0)
                impresora.newPage();
            paginas.Pinta(pintor, i);
        }
        const bool bien = pintor && trabajo.Termina();
        error = trabajo.GetError();
        return bien;
    }
    const QFileInfo destino(m_fichero);
    const auto guarda = [&error](const QString& ruta, const QByteArray& bytes) {
        QSaveFile fichero(ruta);
        if (!bytes.isEmpty() && fichero.open(QIODevice::WriteOnly) && fichero.write(bytes) == bytes.size() &&
            fichero.flush() && fichero.commit())
            return true;
        error = tr("No se ha podido escribir %1: %2")
                    .arg(QDir::toNativeSeparators(ruta),
                         bytes.isEmpty() ? tr("no se conoce su formato") : fichero.errorString());
        return false;
    };
    if (m_formato == Html)
        return guarda(m_fichero, EnHtml(paginas));
    for (int i = 0; i < paginas.GetNumeroPaginas(); ++i) {
        const QString ruta = i == 0 ? m_fichero
                                    : QStringLiteral("%1/%2-%3.%4")
                                          .arg(destino.path(), destino.completeBaseName())
                                          .arg(i + 1)
                                          .arg(destino.suffix());
        const QByteArray formato = destino.suffix().isEmpty() ? "png" : destino.suffix().toLatin1();
        if (!guarda(ruta, m_formato == Svg ? PaginaEnSvg(paginas, i) : PaginaEnImagen(paginas, i, formato)))
            return false;
    }
    return true;
}

#include "moc_NCReportFileOutput.cpp"
