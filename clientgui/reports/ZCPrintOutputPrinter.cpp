/*
 * Puts a QPrinter behind the common print output, be it a real printer, a PDF file or a preview.
 * Page set-up acts on m_impresora directly, while the painting runs through a ZCTrabajoImpresion
 * that lives from Empieza to Termina or Abandona. The margins asked for are also kept in
 * m_margenes, because GetPageRect has to apply them itself when the whole sheet is used.
 */
#include "clientgui/reports/ZCPrintOutputPrinter.h"

#include <QPrinter>
#include <QPrinterInfo>

ZCPrintOutputPrinter::ZCPrintOutputPrinter(int modo) : m_impresora(new QPrinter(QPrinter::PrinterMode(modo)))
{
    Prepara();
}

ZCPrintOutputPrinter::ZCPrintOutputPrinter(const QPrinterInfo& info, int modo)
    : m_impresora(new QPrinter(info, QPrinter::PrinterMode(modo)))
{
    Prepara();
}

ZCPrintOutputPrinter::ZCPrintOutputPrinter(const QString& fichero) : m_impresora(new QPrinter(QPrinter::HighResolution))
{
    m_impresora->setOutputFormat(QPrinter::PdfFormat);
    m_impresora->setOutputFileName(fichero);
    // Set again because setOutputFileName can change the format according to the name; an empty
    // one, for instance, goes back to the native format.
    m_impresora->setOutputFormat(QPrinter::PdfFormat);
    Prepara();
}

ZCPrintOutputPrinter::~ZCPrintOutputPrinter()
{
    // The job was built on the printer, so it must go first.
    m_trabajo.reset();
    delete m_impresora;
}

void ZCPrintOutputPrinter::Prepara()
{
    constexpr int dpi = 1200;
    // This is a request, and a device may settle on another value; GetPageRect therefore asks the
    // printer for its resolution.
    m_impresora->setResolution(dpi);
}

QPaintDevice* ZCPrintOutputPrinter::GetPaintDevice() const { return m_impresora; }

void ZCPrintOutputPrinter::SetPaperSource(int origen) { SetBandeja(origen, {}); }

void ZCPrintOutputPrinter::SetBandeja(int origen, const QString& nombre)
{
    m_origen = origen;
    ZCTrabajoImpresion::PonBandeja(*m_impresora, origen, nombre);
}

int ZCPrintOutputPrinter::GetPaperSource() const { return m_impresora ? int(m_impresora->paperSource()) : m_origen; }
QString ZCPrintOutputPrinter::GetName() const { return m_impresora->printerName(); }

void ZCPrintOutputPrinter::SetOrientation(int orientacion)
{
    m_impresora->setPageOrientation(QPageLayout::Orientation(orientacion));
}

void ZCPrintOutputPrinter::SetPaperSize(int papel)
{
    m_impresora->setPageSize(QPageSize(QPageSize::PageSizeId(papel)));
}

bool ZCPrintOutputPrinter::SetPageMargins(const QMarginsF& margenes)
{
    return SetPageMargins(margenes, m_impresora->pageLayout().units());
}

bool ZCPrintOutputPrinter::SetPageMargins(const QMarginsF& margenes, QPageLayout::Unit unidad)
{
    // Serves to convert the margins to inches, so that they can later be multiplied by the dpi: 36
    // points become 0.5. They are kept even if the printer refuses them.
    QPageLayout pedidos(m_impresora->pageLayout().pageSize(), QPageLayout::Portrait, margenes, unidad);
    pedidos.setUnits(QPageLayout::Inch);
    m_margenes = pedidos.margins();
    return m_impresora->setPageMargins(margenes, unidad);
}

void ZCPrintOutputPrinter::SetFullPage(bool toda) { m_impresora->setFullPage(toda); }

void ZCPrintOutputPrinter::PonPagina(const PaginaPedida& pagina)
{
    if (ZCTrabajoImpresion::PonPagina(*m_impresora, pagina))
        return;
    // Full page comes first, as the printer's own minimum margins do not limit it in that mode. A
    // false answer above has to mean that pagina.margenes is set, since it is read here.
    SetFullPage(true);
    SetPageMargins(*pagina.margenes, QPageLayout::Point);
}

bool ZCPrintOutputPrinter::NewPage() { return m_impresora->newPage(); }

QString ZCPrintOutputPrinter::GetCorte() const { return m_trabajo ? m_trabajo->GetCorte() : QString(); }

QRect ZCPrintOutputPrinter::GetPageRect() const
{
    const QPageLayout pagina = m_impresora->pageLayout();
    const int dpi = m_impresora->resolution();
    // The painter begins at the corner inside the margins.
    if (pagina.mode() != QPageLayout::FullPageMode)
        return {QPoint(), pagina.paintRectPixels(dpi).size()};
    // On a full page the painter begins at the corner of the sheet, so the rectangle is moved
    // inwards. With 0.5 inch margins at 1200 dpi, a sheet of 10200 by 13200 gives a rectangle at
    // 600, 600 of 9000 by 12000.
    const QMarginsF m = m_margenes * dpi;
    return pagina.fullRectPixels(dpi).adjusted(qRound(m.left()), qRound(m.top()), -qRound(m.right()),
                                               -qRound(m.bottom()));
}

int ZCPrintOutputPrinter::GetResolution() const { return m_impresora->resolution(); }

// A preview does not count as a file, even if its printer has an output name.
bool ZCPrintOutputPrinter::EsFichero() const { return !EsPreliminar() && !m_impresora->outputFileName().isEmpty(); }

bool ZCPrintOutputPrinter::EsPreliminar() const { return ZCTrabajoImpresion::EsPreliminar(*m_impresora); }

QPainter* ZCPrintOutputPrinter::Empieza(const QString& titulo, QString& error)
{
    m_trabajo = std::make_unique<ZCTrabajoImpresion>(*m_impresora, titulo);
    QPainter* pintor = m_trabajo->Empieza();
    error = m_trabajo->GetError();
    return pintor;
}

// The error is fetched before the job is destroyed. Without a job the result is false and `error`
// stays as it was.
bool ZCPrintOutputPrinter::Termina(QString& error)
{
    const bool bien = m_trabajo && m_trabajo->Termina();
    if (m_trabajo)
        error = m_trabajo->GetError();
    m_trabajo.reset();
    return bien;
}

void ZCPrintOutputPrinter::Abandona() { m_trabajo.reset(); }

#include "moc_ZCPrintOutputPrinter.cpp"
