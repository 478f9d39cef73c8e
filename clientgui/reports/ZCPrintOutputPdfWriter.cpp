/*
 * Paints a report into a temporary PDF and hands it over to its final name at the end. Page set-up
 * goes straight to the QPdfWriter, Empieza opens the temporary file and starts the painter, and
 * Termina closes the painter before the file is stored. Abandona, which the destructor also calls,
 * just ends the painting, so m_fichero is not touched.
 */
#include "clientgui/reports/ZCPrintOutputPdfWriter.h"

#include "basegui/reports/ZCTrabajoImpresion.h"

#include <QFileInfo>
#include <QPdfWriter>
#include <QTemporaryFile>

// The temporary file lies in the folder of the final one, with the X's replaced to make its name
// unique. The writer keeps a pointer to it, so it has to be created first.
ZCPrintOutputPdfWriter::ZCPrintOutputPdfWriter(const QString& fichero)
    : m_fichero(fichero),
      m_temporal(std::make_unique<QTemporaryFile>(QFileInfo(fichero).absolutePath() + QStringLiteral("/.XXXXXX.pdf"))),
      m_escritor(std::make_unique<QPdfWriter>(m_temporal.get()))
{
    constexpr int dpi = 600;
    m_escritor->setResolution(dpi);
}

ZCPrintOutputPdfWriter::~ZCPrintOutputPdfWriter() { Abandona(); }

QPaintDevice* ZCPrintOutputPdfWriter::GetPaintDevice() const { return m_escritor.get(); }

void ZCPrintOutputPdfWriter::SetOrientation(int orientacion)
{
    m_escritor->setPageOrientation(QPageLayout::Orientation(orientacion));
}

void ZCPrintOutputPdfWriter::SetPaperSize(int papel)
{
    QPageLayout pagina = m_escritor->pageLayout();
    pagina.setPageSize(QPageSize(QPageSize::PageSizeId(papel)), QMarginsF());
    m_escritor->setPageLayout(pagina);
}

bool ZCPrintOutputPdfWriter::SetPageMargins(const QMarginsF& margenes) { return m_escritor->setPageMargins(margenes); }

bool ZCPrintOutputPdfWriter::SetPageMargins(const QMarginsF& margenes, QPageLayout::Unit unidad)
{
    return m_escritor->setPageMargins(margenes, unidad);
}

void ZCPrintOutputPdfWriter::PonPagina(const PaginaPedida& pagina)
{
    if (pagina.papel.isValid())
        m_escritor->setPageSize(pagina.papel);
    if (pagina.orientacion)
        m_escritor->setPageOrientation(*pagina.orientacion);
    // Margins come last, so that they are applied to the new paper and orientation.
    if (pagina.margenes)
        m_escritor->setPageMargins(*pagina.margenes, QPageLayout::Point);
}

bool ZCPrintOutputPdfWriter::NewPage() { return m_escritor->newPage(); }

QString ZCPrintOutputPdfWriter::GetCorte() const { return ZCTrabajoImpresion::SinSitio(m_fichero); }

QRect ZCPrintOutputPdfWriter::GetPageRect() const
{
    // The painter's origin is the corner inside the margins, so only the size counts: a printable
    // area of 8 by 10 inches gives 4800 by 6000 at 600 dpi.
    return {QPoint(), m_escritor->pageLayout().paintRectPixels(m_escritor->resolution()).size()};
}

int ZCPrintOutputPdfWriter::GetResolution() const { return m_escritor->resolution(); }

QPainter* ZCPrintOutputPdfWriter::Empieza(const QString& titulo, QString& error)
{
    m_escritor->setTitle(titulo);
    if (m_temporal->open() && m_pintor.begin(m_escritor.get()))
        return &m_pintor;
    error = ZCTrabajoImpresion::tr("No se puede escribir %1: %2").arg(m_fichero, m_temporal->errorString());
    return nullptr;
}

bool ZCPrintOutputPdfWriter::Termina(QString& error)
{
    m_pintor.end();
    // GuardaFichero gets the file by name, so what is still buffered must be on disk first.
    m_temporal->flush();
    const bool bien = ZCTrabajoImpresion::GuardaFichero(m_temporal->fileName(), m_fichero, error);
    m_temporal->close();
    return bien;
}

void ZCPrintOutputPdfWriter::Abandona()
{
    if (m_pintor.isActive())
        m_pintor.end();
}

#include "moc_ZCPrintOutputPdfWriter.cpp"
