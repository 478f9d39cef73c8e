/*
 * Shows laid out pages in Qt's print preview dialog and prints them from there. Escribe builds
 * printer and dialog, adjusts the dialog's widgets and actions, and blocks until it closes;
 * meanwhile PintaEnPreliminar answers requests for pages, and Imprime sends the report to a
 * printer. The two free functions serve NCReportPreviewWindow too.
 */
#include "basegui/reports/NCReportQtPreviewOutput.h"

#include "basegui/reports/NCReportPrinterOutput.h"
#include "basegui/reports/ZCNCReportPaginas.h"
#include "basegui/reports/ZCTrabajoImpresion.h"

#include <QAction>
#include <QCoreApplication>
#include <QGraphicsItem>
#include <QGraphicsView>
#include <QMessageBox>
#include <QPainter>
#include <QPrintPreviewWidget>

void PintaEnPreliminar(const ZCNCReportPaginas& paginas, QPrinter* impresora)
{
    QPainter pintor(impresora);
    for (int i = 0; i < paginas.GetNumeroPaginas(); ++i) {
        if (i > 0)
            impresora->newPage();
        paginas.Pinta(&pintor, i);
    }
}

void PreparaPreliminar(QPrintPreviewWidget* vista)
{
    auto* paginas = vista->findChild<QGraphicsView*>();
    paginas->setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOn);
    // What sets no pen is painted with the view's, on white paper.
    QPalette papel = paginas->viewport()->palette();
    papel.setColor(paginas->viewport()->foregroundRole(), Qt::black);
    paginas->viewport()->setPalette(papel);
    // Done again at each change, so that the items of a new preview lose their cache too.
    QObject::connect(vista, &QPrintPreviewWidget::previewChanged, vista, [vista, paginas] {
        if (!paginas->scene() || vista->devicePixelRatioF() <= 1)
            return;
        for (QGraphicsItem* pagina : paginas->scene()->items())
            pagina->setCacheMode(QGraphicsItem::NoCache);
    });
}

NCReportQtPreviewOutput::NCReportQtPreviewOutput(QObject* padre) : NCReportOutput(padre) {}
NCReportQtPreviewOutput::~NCReportQtPreviewOutput() = default;

bool NCReportQtPreviewOutput::Escribe(ZCNCReportPaginas& paginas, QString&)
{
    // The dialog points to the printer that is replaced below, so it has to go first.
    m_dialogo.reset();
    ZCTrabajoImpresion::BuscaServidor();
    m_impresora = std::make_unique<QPrinter>(QPrinter::ScreenResolution);
    m_impresora->setResolution(ZCNCReportPaginas::dpi);
    m_impresora->setPageLayout(paginas.GetPagina());
    m_dialogo = std::make_unique<QPrintPreviewDialog>(m_impresora.get(), m_padre);
    m_dialogo->setWindowTitle(paginas.GetTitulo());
    connect(m_dialogo.get(), &QPrintPreviewDialog::paintRequested, this,
            [&paginas](QPrinter* impresora) { PintaEnPreliminar(paginas, impresora); });
    PreparaPreliminar(m_dialogo->findChild<QPrintPreviewWidget*>());
    // Qt gives no access to these actions, so they are found by their translated text, which must
    // match Qt's own.
    for (QAction* accion : m_dialogo->findChildren<QAction*>()) {
        // As all other reports begin; by its own command, which is shown as pressed.
        if (accion->text() == QCoreApplication::translate("QPrintPreviewDialog", "Fit width"))
            accion->trigger();
        // Its own question knows neither the pages that people choose nor the ending of a file.
        if (accion->text() == QCoreApplication::translate("QPrintPreviewDialog", "Print")) {
            // Without this the dialog's own printing would run as well.
            accion->disconnect(m_dialogo.get());
            connect(accion, &QAction::triggered, this, [this, &paginas] { Imprime(paginas); });
        }
    }
    emit preparado();
    // Blocks here; the connections above hold paginas by reference and need it until the dialog is
    // gone.
    m_dialogo->exec();
    m_dialogo.reset();
    return true;
}

void NCReportQtPreviewOutput::Imprime(ZCNCReportPaginas& paginas)
{
    // A printer of its own, so m_impresora keeps the settings of the preview. Success closes the
    // preview; after cancelling, error is empty and it stays open without a message.
    NCReportPrinterOutput salida(QPrinter::HighResolution, 0, nullptr);
    salida.setShowPrintDialog(true);
    salida.setParentWidget(m_dialogo.get());
    QString error;
    if (salida.Escribe(paginas, error))
        m_dialogo->accept();
    else if (!error.isEmpty())
        QMessageBox::warning(m_dialogo.get(), paginas.GetTitulo(), error);
}

#include "moc_NCReportQtPreviewOutput.cpp"
