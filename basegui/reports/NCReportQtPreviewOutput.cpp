#include "basegui/reports/NCReportQtPreviewOutput.h"

#include "basegui/reports/ZCNCReportPaginas.h"
#include "basegui/reports/ZCTrabajoImpresion.h"

#include <QAction>
#include <QCoreApplication>
#include <QGraphicsItem>
#include <QGraphicsView>
#include <QMessageBox>
#include <QPrintPreviewWidget>

void PintaEnPreliminar(const ZCNCReportPaginas& paginas, QPrinter* impresora)
{
    // The preview prints on the same printer, which its own dialog has given another page.
    QPointF esquina;
    if (!ZCTrabajoImpresion::EsPreliminar(*impresora))
        esquina = ZCTrabajoImpresion::PonPaginaEntera(*impresora, PaginaPedida::De(paginas.GetPagina()));
    ZCTrabajoImpresion trabajo(*impresora, paginas.GetTitulo());
    QPainter* pintor = trabajo.Empieza();
    if (pintor)
        pintor->translate(esquina);
    for (int i = 0; pintor && i < paginas.GetNumeroPaginas(); ++i) {
        if (i > 0)
            impresora->newPage();
        paginas.Pinta(pintor, i);
    }
    if (!pintor || !trabajo.Termina())
        QMessageBox::warning(nullptr, paginas.GetTitulo(), trabajo.GetError());
}

void PreparaPreliminar(QPrintPreviewWidget* vista)
{
    auto* paginas = vista->findChild<QGraphicsView*>();
    paginas->setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOn);
    // What sets no pen is painted with the view's, on white paper.
    QPalette papel = paginas->viewport()->palette();
    papel.setColor(paginas->viewport()->foregroundRole(), Qt::black);
    paginas->viewport()->setPalette(papel);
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
    // As all other reports begin; by its own command, which is shown as pressed.
    for (QAction* accion : m_dialogo->findChildren<QAction*>())
        if (accion->text() == QCoreApplication::translate("QPrintPreviewDialog", "Fit width"))
            accion->trigger();
    emit preparado();
    m_dialogo->exec();
    m_dialogo.reset();
    return true;
}

#include "moc_NCReportQtPreviewOutput.cpp"
