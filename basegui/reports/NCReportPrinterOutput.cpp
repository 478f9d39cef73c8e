#include "basegui/reports/NCReportPrinterOutput.h"

#include "basegui/reports/ZCNCReportPaginas.h"
#include "basegui/reports/ZCTrabajoImpresion.h"

#include <QPrintDialog>

#include <algorithm>

NCReportPrinterOutput::NCReportPrinterOutput(const QPrinterInfo& info, QPrinter::PrinterMode modo, int, QObject* padre)
    : NCReportOutput(padre), m_impresora(std::make_unique<QPrinter>(info, modo))
{
}

NCReportPrinterOutput::NCReportPrinterOutput(QPrinter::PrinterMode modo, int, QObject* padre)
    : NCReportOutput(padre), m_impresora(std::make_unique<QPrinter>(modo))
{
}

bool NCReportPrinterOutput::Escribe(ZCNCReportPaginas& paginas, QString& error)
{
    // Whatever was asked for: pages are laid out for one resolution.
    m_impresora->setResolution(ZCNCReportPaginas::dpi);
    m_impresora->setPageLayout(paginas.GetPagina());
    m_impresora->setCopyCount(std::max(1, m_copias));
    int primera = 0;
    int ultima = paginas.GetNumeroPaginas() - 1;
    if (m_conDialogo) {
        ZCTrabajoImpresion::Propon(*m_impresora, paginas.GetTitulo());
        QPrintDialog dialogo(m_impresora.get(), m_padre);
        dialogo.setOption(QAbstractPrintDialog::PrintToFile);
        dialogo.setOption(QAbstractPrintDialog::PrintPageRange);
        dialogo.setMinMax(1, std::max(1, paginas.GetNumeroPaginas()));
        if (dialogo.exec() != QDialog::Accepted)
            return false;
        if (dialogo.printRange() == QAbstractPrintDialog::PageRange) {
            primera = std::max(0, dialogo.fromPage() - 1);
            ultima = std::min(ultima, dialogo.toPage() - 1);
        }
        m_impresora->setPageLayout(paginas.GetPagina());
    } else if (m_impresora->outputFileName().isEmpty() && m_impresora->printerName().isEmpty()) {
        error = tr("No hay ninguna impresora");
        return false;
    }
    ZCTrabajoImpresion trabajo(*m_impresora, paginas.GetTitulo());
    QPainter* pintor = trabajo.Empieza();
    for (int i = primera; pintor && i <= ultima; ++i) {
        if (i > primera)
            m_impresora->newPage();
        paginas.Pinta(pintor, i);
    }
    const bool bien = pintor && trabajo.Termina();
    error = trabajo.GetError();
    return bien;
}

#include "moc_NCReportPrinterOutput.cpp"
