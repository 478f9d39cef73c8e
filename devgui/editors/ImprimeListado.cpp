/*
 * Turns an HTML listing into printed pages or a PDF: the text is laid out for the given printer
 * and painted strip by strip, while a diagram is drawn by its caller on a page opened for it. The
 * functions that answer a user's command settle the destination first and print nothing if the
 * user gives up. Drawing runs through a ZCTrabajoImpresion: Empieza gives the painter or null,
 * Termina says whether all went well, and GetError supplies the message after a failure.
 */
#include "devgui/editors/ImprimeListado.h"

#include "basegui/editors/PideFicheroNuevo.h"
#include "basegui/reports/ZCTrabajoImpresion.h"
#include "core/values/ZCGestorMensajes.h"

#include <QAbstractTextDocumentLayout>
#include <QApplication>
#include <QFont>
#include <QImage>
#include <QPrinter>
#include <QTextDocument>
#include <QUrl>

namespace {

struct ListadoImpreso
{
    Q_DECLARE_TR_FUNCTIONS(ListadoImpreso)
};

// Qt stacks override cursors, so each one set needs its own restore; the destructor does it
// whichever way the scope is left.
struct CursorDeEsperaListado
{
    CursorDeEsperaListado() { QApplication::setOverrideCursor(Qt::WaitCursor); }
    ~CursorDeEsperaListado() { QApplication::restoreOverrideCursor(); }
};

PaginaPedida PaginaDeListado()
{
    // Points in a millimetre: side margins of 16.5 mm come to about 46.8 points, those of 9 mm to
    // about 25.5.
    constexpr qreal puntos = 72 / 25.4;
    PaginaPedida pagina;
    pagina.margenes = QMarginsF(16.5, 9, 16.5, 9) * puntos;
    return pagina;
}

} // namespace

bool ImprimeListado(QPrinter* impresora, const QString& html, const QString& titulo,
                    const QHash<QString, QString>& iconos)
{
    ZCTrabajoImpresion trabajo(*impresora, titulo);
    bool bien = false;
    {
        const CursorDeEsperaListado espera;
        if (QPainter* pintor = trabajo.Empieza()) {
            // Laid out for the page itself: by default Qt takes another two centimetres off each side.
            QTextDocument documento;
            documento.setMetaInformation(QTextDocument::DocumentTitle, titulo);
            documento.setMetaInformation(QTextDocument::DocumentUrl, titulo);
            documento.setDocumentMargin(0);
            // From here on text is measured in the printer's own dots, so 9 points are as large at
            // screen resolution as at high resolution, and pageRect(), in the same dots, fits as
            // the page size.
            documento.documentLayout()->setPaintDevice(impresora);
            const QSizeF pagina = impresora->pageRect().size();
            documento.setPageSize(pagina);
            QFont fuente = documento.defaultFont();
            fuente.setPointSize(9);
            documento.setDefaultFont(fuente);
            for (auto icono = iconos.begin(); icono != iconos.end(); ++icono)
                documento.addResource(QTextDocument::ImageResource, QUrl(icono.key()), QImage(icono.value()));
            // No title breaks in two, and no number touches the text beside it.
            documento.setDefaultStyleSheet(
                QStringLiteral("th { white-space: nowrap; } td, th { padding-right: 6px; }"));
            // Only now, because the default style sheet applies just to HTML that is set after it.
            documento.setHtml(html);
            QAbstractTextDocumentLayout::PaintContext contexto;
            // The context starts with the application's palette, whose text may be light under a
            // dark theme.
            contexto.palette.setColor(QPalette::Text, Qt::black);
            for (int i = 0; i < documento.pageCount(); ++i) {
                if (i > 0 && !impresora->newPage())
                    break;
                // The pages lie below one another in the document: at a height of 1000, i = 2 is
                // the strip from 2000 to 3000, moved up by 2000 onto the paper.
                const QRectF parte(0, i * pagina.height(), pagina.width(), pagina.height());
                pintor->save();
                pintor->translate(0, -parte.top());
                contexto.clip = parte;
                pintor->setClipRect(parte);
                documento.documentLayout()->draw(pintor, contexto);
                pintor->restore();
            }
            bien = trabajo.Termina();
        }
    }
    // Outside the block, so that the wait cursor has gone before the message appears.
    if (!bien)
        SendMensajeError(trabajo.GetError());
    return bien;
}

bool ImprimeListadoEnPapel(QWidget*, const QString& html, const QString& titulo, const QHash<QString, QString>& iconos)
{
    ZCTrabajoImpresion::BuscaServidor();
    QPrinter impresora(QPrinter::ScreenResolution);
    return ZCTrabajoImpresion::Pregunta(impresora, nullptr, titulo, PaginaDeListado()) &&
           ImprimeListado(&impresora, html, titulo, iconos);
}

bool ExportaListadoAPdf(QWidget* ventana, const QString& html, const QString& titulo,
                        const QHash<QString, QString>& iconos)
{
    const QString fichero =
        PideFicheroNuevo(ventana, ListadoImpreso::tr("Exportar a pdf"), titulo + QLatin1String(".pdf"),
                         ListadoImpreso::tr("PDF Document") + QLatin1String(" (*.pdf)"), QStringLiteral("pdf"));
    if (fichero.isEmpty())
        return false;
    ZCTrabajoImpresion::BuscaServidor();
    QPrinter impresora(QPrinter::HighResolution);
    impresora.setOutputFormat(QPrinter::PdfFormat);
    impresora.setOutputFileName(fichero);
    ZCTrabajoImpresion::PonPagina(impresora, PaginaDeListado());
    return ImprimeListado(&impresora, html, titulo, iconos);
}

void ImprimeDiagrama(QWidget* ventana, const QString& titulo, bool enFichero,
                     const std::function<void(QPainter*)>& pinta)
{
    const QString fichero =
        enFichero ? PideFicheroNuevo(ventana, QObject::tr("Imprimir a fichero"), QStringLiteral("."),
                                     QObject::tr("Ficheros de impresión (*.pdf *.ps)"), QStringLiteral("pdf"))
                  : QString();
    // An empty name means giving up only if one was asked for; on the way to paper it is empty as
    // well.
    if (enFichero && fichero.isEmpty())
        return;
    ZCTrabajoImpresion::BuscaServidor();
    QPrinter impresora(QPrinter::ScreenResolution);
    if (enFichero)
        impresora.setOutputFileName(fichero);
    else if (!ZCTrabajoImpresion::Pregunta(impresora, ventana, titulo))
        return;
    ZCTrabajoImpresion trabajo(impresora, titulo);
    if (QPainter* pintor = trabajo.Empieza()) {
        pintor->setRenderHint(QPainter::Antialiasing);
        pinta(pintor);
    }
    if (!trabajo.Termina())
        SendMensajeError(trabajo.GetError());
}
