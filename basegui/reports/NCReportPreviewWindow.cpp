/*
 * Shows the pages of a report in a Qt print preview inside an ordinary widget. setReport builds
 * the preview and connects it; the pages are painted later, when the preview asks for them, so the
 * report is held as a pointer that can become null.
 */
#include "basegui/reports/NCReportPreviewWindow.h"

#include "basegui/reports/NCReport.h"
#include "basegui/reports/NCReportQtPreviewOutput.h"
#include "basegui/reports/ZCTrabajoImpresion.h"

#include <QPrintPreviewWidget>
#include <QVBoxLayout>

NCReportPreviewWindow::NCReportPreviewWindow(QWidget* padre, Qt::WindowFlags flags) : QWidget(padre, flags)
{
    auto* layout = new QVBoxLayout(this);
    layout->setContentsMargins(0, 0, 0, 0);
}

void NCReportPreviewWindow::setReport(NCReport* informe)
{
    m_informe = informe;
    delete layout()->takeAt(0);
    if (!informe || !informe->GetPaginas())
        return;
    ZCTrabajoImpresion::BuscaServidor();
    auto* vista = new QPrintPreviewWidget(this);
    layout()->addWidget(vista);
    PreparaPreliminar(vista);
    // The report may have gone by now, so it is looked up again at each request.
    connect(vista, &QPrintPreviewWidget::paintRequested, this, [this](QPrinter* impresora) {
        const ZCNCReportPaginas* paginas = m_informe ? m_informe->GetPaginas() : nullptr;
        if (!paginas)
            return;
        impresora->setResolution(ZCNCReportPaginas::dpi);
        impresora->setPageLayout(paginas->GetPagina());
        PintaEnPreliminar(*paginas, impresora);
    });
    vista->fitToWidth();
}

#include "moc_NCReportPreviewWindow.cpp"
