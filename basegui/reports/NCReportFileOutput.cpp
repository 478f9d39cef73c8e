/*
 * Writes the laid-out pages of a report to disk as PDF, HTML, SVG or an image. Escribe chooses the
 * way by m_formato: PDF goes through a print job, HTML puts the SVG of all pages into one text,
 * and the other formats make a file for each page. Several such files are first written to a
 * temporary folder and then exchanged for the old ones together. Each SVG or image carries a mark
 * made from the title, by which a later run finds pages that are no longer needed.
 */
#include "basegui/reports/NCReportFileOutput.h"

#include "basegui/reports/ZCNCReportPaginas.h"
#include "basegui/reports/ZCTrabajoImpresion.h"

#include <QBuffer>
#include <QCryptographicHash>
#include <QDir>
#include <QFileInfo>
#include <QImageWriter>
#include <QPrinter>
#include <QSaveFile>
#include <QSvgGenerator>
#include <QTemporaryDir>

#include <algorithm>

constexpr int dpiImagen = 300;

/// By which the pages of a report know each other when there are files.
static QString GetMarca(const ZCNCReportPaginas& paginas)
{
    // Depends on the title alone, so a later run under the same title finds the same mark. A
    // change to its form would leave files written before it unrecognised.
    const QByteArray titulo = QCryptographicHash::hash(paginas.GetTitulo().toUtf8(), QCryptographicHash::Md5);
    return QLatin1String("informe ") + QLatin1String(titulo.toHex().left(16));
}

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
    dibujo.setDescription(GetMarca(paginas));
    QPainter pintor(&dibujo);
    pintor.translate(dentro.topLeft());
    paginas.Pinta(&pintor, n);
    // The generator writes the document out when the painter ends, so the bytes must be taken
    // after that.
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
    // Pinta works in units of the layout's resolution, and the scale brings them to 300 dpi. If
    // the image already declared 300 dpi while painting, fonts measured in points would be scaled
    // twice.
    constexpr qreal escala = qreal(dpiImagen) / ZCNCReportPaginas::dpi;
    pintor.scale(escala, escala);
    paginas.Pinta(&pintor, n);
    pintor.end();
    // Only now the true density, so that the file has the right size on paper: 300 / 0.0254 gives
    // 11811 dots per metre.
    imagen.setDotsPerMeterX(qRound(dpiImagen / 0.0254));
    imagen.setDotsPerMeterY(qRound(dpiImagen / 0.0254));
    imagen.setText(QStringLiteral("Source"), GetMarca(paginas));
    QBuffer bytes;
    bytes.open(QIODevice::WriteOnly);
    // No bytes mean that the format could not be written; GuardaBytes turns this into its message.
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
    for (int i = 0; i < qMax(1, paginas.GetNumeroPaginas()); ++i) { // without records an empty page
        const QByteArray svg = PaginaEnSvg(paginas, i);
        // Cuts off the XML declaration and doctype, which have no place inside an HTML body.
        html += svg.mid(svg.indexOf("<svg")) + '\n';
    }
    return html + "</body></html>\n";
}

bool NCReportFileOutput::EscribePdf(const ZCNCReportPaginas& paginas, QString& error) const
{
    ZCTrabajoImpresion::BuscaServidor();
    QPrinter impresora(QPrinter::HighResolution);
    impresora.setOutputFormat(QPrinter::PdfFormat);
    impresora.setOutputFileName(m_fichero);
    // Setting the file name can change the output format, so it is set once more.
    impresora.setOutputFormat(QPrinter::PdfFormat);
    impresora.setResolution(ZCNCReportPaginas::dpi);
    impresora.setPageLayout(paginas.GetPagina());
    ZCTrabajoImpresion trabajo(impresora, paginas.GetTitulo());
    QPainter* pintor = trabajo.Empieza();
    for (int i = 0; pintor && i < paginas.GetNumeroPaginas(); ++i) {
        // When Sigue says no, false is returned with `error` left as it was.
        if (!paginas.Sigue(i))
            return false;
        if (i > 0)
            impresora.newPage();
        paginas.Pinta(pintor, i);
    }
    const bool bien = pintor && trabajo.Termina();
    error = trabajo.GetError();
    return bien;
}

static QString NoEscrito(const QString& ruta, const QString& motivo)
{
    return NCReportFileOutput::tr("No se ha podido escribir %1: %2").arg(QDir::toNativeSeparators(ruta), motivo);
}

/// `ruta` is what the user calls it.
static bool GuardaBytes(const QString& fichero, const QByteArray& bytes, const QString& ruta, QString& error)
{
    QSaveFile nuevo(fichero);
    // QSaveFile writes beside the target and replaces it only in commit, so after a failure the
    // former file is still there.
    if (!bytes.isEmpty() && nuevo.open(QIODevice::WriteOnly) && nuevo.write(bytes) == bytes.size() && nuevo.flush() &&
        nuevo.commit())
        return true;
    error = NoEscrito(ruta, bytes.isEmpty() ? NCReportFileOutput::tr("no se conoce su formato") : nuevo.errorString());
    return false;
}

/// Puts the files of a folder in their places: all of them, or the older ones come back.
static bool PonEnSuSitio(const QDir& nuevos, const QStringList& nombres, const QDir& sitio, QString& error)
{
    const auto apartado = [&](const QString& nombre) { return nuevos.filePath(QLatin1String("viejo-") + nombre); };
    const auto pon = [&](const QString& nombre) {
        QFile nuevo(nuevos.filePath(nombre)), viejo(sitio.filePath(nombre));
        // QFile::rename does not overwrite, so the old file has to be moved aside first. The new
        // one takes over its permissions.
        if (viejo.exists() && !(nuevo.setPermissions(viejo.permissions()) && viejo.rename(apartado(nombre)))) {
            error = NoEscrito(sitio.filePath(nombre), viejo.errorString());
            return false;
        }
        if (nuevo.rename(sitio.filePath(nombre)))
            return true;
        error = NoEscrito(sitio.filePath(nombre), nuevo.errorString());
        // After its rename `viejo` goes by the name it has aside, so this brings it back. If there
        // was no old file, nothing happens.
        viejo.rename(sitio.filePath(nombre));
        return false;
    };
    const auto hasta = std::find_if_not(nombres.cbegin(), nombres.cend(), pon);
    if (hasta == nombres.cend())
        return true;
    // If the second of three pages fails, `pon` has already restored that one and the third is
    // untouched, so only the first is undone here.
    std::for_each(nombres.cbegin(), hasta, [&](const QString& nombre) {
        QFile::remove(sitio.filePath(nombre));
        QFile::rename(apartado(nombre), sitio.filePath(nombre));
    });
    return false;
}

QByteArray NCReportFileOutput::EnBytes(const ZCNCReportPaginas& paginas, int pagina) const
{
    const QString sufijo = QFileInfo(m_fichero).suffix();
    return m_formato == Svg ? PaginaEnSvg(paginas, pagina)
                            : PaginaEnImagen(paginas, pagina, sufijo.isEmpty() ? "png" : sufijo.toLatin1());
}

static QString NombreDePagina(const QFileInfo& primera, int n)
{
    // The first page keeps the name the user chose: "ventas.png" is followed by "ventas-2.png".
    return n == 1 ? primera.fileName()
                  : QStringLiteral("%1-%2.%3").arg(primera.completeBaseName()).arg(n).arg(primera.suffix());
}

/// Of a time when the report had more pages.
static void QuitaLasQueSobran(const ZCNCReportPaginas& paginas, const QFileInfo& primera)
{
    constexpr int cabecera = 1024;
    for (int n = qMax(1, paginas.GetNumeroPaginas()) + 1;; ++n) {
        QFile vieja(primera.absoluteDir().filePath(NombreDePagina(primera, n)));
        // Ends at the first number that is missing, lacks the mark or cannot be removed. With
        // three pages now and five before, 4 and 5 go and 6 ends it. Looking for the mark spares
        // files that merely have such a name.
        if (!vieja.open(QIODevice::ReadOnly) || !vieja.read(cabecera).contains(GetMarca(paginas).toLatin1()) ||
            !vieja.remove())
            return;
    }
}

/// Each page is a closed file in a folder beside its place until the last one has found room.
bool NCReportFileOutput::EscribeCadaPagina(const ZCNCReportPaginas& paginas, QString& error) const
{
    const QFileInfo destino(m_fichero);
    const QDir sitio = destino.absoluteDir();
    // Lies in the target folder so that the renames stay within one file system. It is deleted on
    // return, with the old pages set aside in it.
    const QTemporaryDir carpeta(sitio.filePath(QStringLiteral(".XXXXXX")));
    if (!carpeta.isValid()) {
        error = NoEscrito(m_fichero, carpeta.errorString());
        return false;
    }
    QStringList nombres;
    for (int i = 0; i < paginas.GetNumeroPaginas(); ++i) {
        nombres << NombreDePagina(destino, i + 1);
        const QString ruta = sitio.filePath(nombres.last());
        // Checked beforehand, because the exchange would otherwise move a whole folder aside as if
        // it were an old page.
        if (QFileInfo(ruta).isDir()) {
            error = NoEscrito(ruta, tr("es una carpeta"));
            return false;
        }
        if (!paginas.Sigue(i) || !GuardaBytes(carpeta.filePath(nombres.last()), EnBytes(paginas, i), ruta, error))
            return false;
    }
    return PonEnSuSitio(QDir(carpeta.path()), nombres, sitio, error);
}

bool NCReportFileOutput::Escribe(ZCNCReportPaginas& paginas, QString& error)
{
    if (m_formato == Pdf)
        return EscribePdf(paginas, error);
    if (m_formato == Html)
        return GuardaBytes(m_fichero, EnHtml(paginas), m_fichero, error);
    const bool bien = paginas.GetNumeroPaginas() <= 1 ? GuardaBytes(m_fichero, EnBytes(paginas, 0), m_fichero, error)
                                                      : EscribeCadaPagina(paginas, error);
    // Only after success, so that a failed run leaves the earlier pages complete.
    if (bien)
        QuitaLasQueSobran(paginas, QFileInfo(m_fichero));
    return bien;
}

#include "moc_NCReportFileOutput.cpp"
