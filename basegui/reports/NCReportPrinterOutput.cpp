/*
 * Prints laid out pages on a QPrinter. Escribe sets the printer up, lets the user change printer
 * and page range when a dialog is wanted, then paints the chosen pages through a
 * ZCTrabajoImpresion. The resolution has to be that of the layout, since the places of the items
 * are in its dots.
 */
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
    const PaginaPedida pagina = PaginaPedida::De(paginas.GetPagina());
    if (m_copias > 1)
        m_impresora->setCopyCount(m_copias);
    int primera = 0;
    // Page indices count from 0, both ends included; a report without pages gives -1 here, and the
    // loop below paints nothing.
    int ultima = paginas.GetNumeroPaginas() - 1;
    if (m_conDialogo) {
        const auto prepara = [&paginas](QPrintDialog& dialogo) {
            dialogo.setOption(QAbstractPrintDialog::PrintToFile);
            dialogo.setOption(QAbstractPrintDialog::PrintPageRange);
            dialogo.setMinMax(1, std::max(1, paginas.GetNumeroPaginas()));
        };
        const auto rango = [&primera, &ultima](QPrintDialog& dialogo) {
            if (dialogo.printRange() != QAbstractPrintDialog::PageRange)
                return;
            // The dialog counts from 1: pages 2 to 3 of 5 become the indices 1 and 2.
            primera = std::max(0, dialogo.fromPage() - 1);
            ultima = std::min(ultima, dialogo.toPage() - 1);
        };
        // Returns without setting a text in error, which callers read as cancelled.
        if (!ZCTrabajoImpresion::Pregunta(*m_impresora, m_padre, paginas.GetTitulo(), pagina, prepara, rango))
            return false;
    } else if (m_impresora->outputFileName().isEmpty() && m_impresora->printerName().isEmpty()) {
        error = tr("No hay ninguna impresora");
        return false;
    }
    const QPointF esquina = ZCTrabajoImpresion::PonPaginaEntera(*m_impresora, pagina); // whatever was said of it
    ZCTrabajoImpresion trabajo(*m_impresora, paginas.GetTitulo());
    QPainter* pintor = trabajo.Empieza();
    if (pintor)
        pintor->translate(esquina);
    for (int i = primera; pintor && i <= ultima; ++i) {
        // The printer starts on a first page by itself; a new one is needed only between two.
        if (i > primera)
            m_impresora->newPage();
        paginas.Pinta(pintor, i);
    }
    const bool bien = pintor && trabajo.Termina();
    // Read after Termina, so that an error from the end of the job is not missed.
    error = trabajo.GetError();
    return bien;
}

#include "moc_NCReportPrinterOutput.cpp"
