/*
 * Shows a report in Qt's print preview and prints it from there on a printer or to a file. The
 * engine and the preview widget share the printer of the engine's screen output, and DoImpresion
 * runs the engine whenever the widget wants its pages. Changes in the list go through ResetModel
 * and Repinta, which join several requests into one later redraw. For printing, ImprimeEn gives
 * the engine another output for one run and then puts the one for the screen back. m_imprimiendo
 * keeps these runs from starting inside each other, and m_pedida holds a redraw asked for
 * meanwhile.
 */
#include "clientgui/reports/ZCPVControlPrintPreview.h"

#include "basegui/app/ZCMainWindow.h"
#include "basegui/editors/PideFicheroNuevo.h"
#include "basegui/reports/NCReportQtPreviewOutput.h"
#include "clientgui/reports/ZCImpresorInformes.h"
#include "clientgui/reports/ZCPrintOutputPrinter.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/kinds/Informe.h"
#include "core/process/ZCGestorProcesadores.h"
#include "core/values/SinPedir.h"
#include "devgui/shell/ZCEsperaServidor.h"

#include <QActionGroup>
#include <QMessageBox>
#include <QPageSetupDialog>
#include <QPrintPreviewWidget>
#include <QPrinter>
#include <QScopedValueRollback>

#include <utility>

static const RegistraVista registraPreliminar({moInforme}, [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
    return new ZCPVControlPrintPreview(padre);
});
static const RegistraClaseVista<ZCPVControlPrintPreview> clasePreliminar("ZReportListDataView");

ZCPVControlPrintPreview::ZCPVControlPrintPreview(QWidget* padre)
    : ZCPVControlLista(DataViewPrintPreview, padre), m_ajuste(new QActionGroup(this)),
      m_orientacion(new QActionGroup(this)), m_navegacion(new QActionGroup(this)), m_modo(new QActionGroup(this))
{
    // A QActionGroup is exclusive unless told otherwise; the actions of this one do not exclude
    // each other.
    m_navegacion->setExclusive(false);
}

ZCPVControlPrintPreview::~ZCPVControlPrintPreview()
{
    // The widget works on the printer of the engine, and the engine on the processor of the base.
    delete m_vista;
    m_impresor.reset();
}

bool ZCPVControlPrintPreview::CreaVista()
{
    GetLista()->TomaLoDeAhora();
    ZCTrabajoImpresion::BuscaServidor();
    m_impresor = std::make_unique<ZCImpresorInformes>(GetLista(), false);
    // This gives the engine its screen output, so it comes before the lines that take the printer
    // from it.
    m_impresor->InitPrinterModeScreen();
    // The page as it was before anybody changed it. ImprimeEn compares with it to find out what
    // was chosen here.
    m_alAbrir = static_cast<ZCPrintOutputPrinter*>(m_impresor->GetOutput())->m_impresora->pageLayout();
    m_vista = new QPrintPreviewWidget(static_cast<ZCPrintOutputPrinter*>(m_impresor->GetOutput())->m_impresora, this);
    connect(m_vista, &QPrintPreviewWidget::paintRequested, this, &ZCPVControlPrintPreview::DoImpresion);
    connect(m_vista, &QPrintPreviewWidget::previewChanged, this, &ZCPVControlPrintPreview::onPreviewChanged);
    connect(GetLista(), &ZCProcesador::fichaChanged, this, &ZCPVControlPrintPreview::ResetModel);
    // With whatever anybody stores a long report would begin anew while it is looked at.
    connect(GetGestorProcesadores(), &ZCGestorProcesadores::fichasCambiadas, this, [this] { m_alMostrar = true; });
    PreparaPreliminar(m_vista);
    m_vista->installEventFilter(this);
    SetMainWidget(m_vista);
    CreaToolBar();
    setFocusProxy(m_vista);
    return true;
}

// Painting

void ZCPVControlPrintPreview::DoImpresion(QPrinter*)
{
    // The engine lets events through while it works, so the widget may ask again in the middle of
    // a run. The printer in the parameter is not needed, as the engine already has it.
    if (m_imprimiendo > 0)
        return;
    // Qt asks while it shows the window. A long report lets events through, and they may end other parts of it.
    m_alMostrar = !m_vista->isVisible();
    if (m_alMostrar)
        return;
    const QScopedValueRollback<int> imprimiendo(m_imprimiendo, m_imprimiendo + 1);
    // Holds for this one run: the member is cleared as it is read, and the engine is set back
    // after the run.
    m_impresor->SetSinPedir(std::exchange(m_sinPedir, false));
    Puerta([this] { m_impresor->Run(); });
    m_impresor->SetSinPedir(false);
    // Repinta did nothing for requests that came during the run, but m_pedida has kept them. The
    // call is put off, so m_imprimiendo is back to its old value when it takes effect.
    if (m_pedida)
        Repinta();
}

void ZCPVControlPrintPreview::showEvent(QShowEvent* suceso)
{
    ZCPVControlLista::showEvent(suceso);
    ZCEsperaServidor::Despues(this, [this] {
        // What people have accepted before they came back may not have been told yet.
        for (auto i = GetGestorSucursalesRun()->GetIteratorSucursalesDatos(); i.hasNext();)
            i.next().value()->AvisaEscritas();
        if (std::exchange(m_alMostrar, false))
            ResetModel();
    });
}

void ZCPVControlPrintPreview::ResetModel()
{
    // Worked out before m_pedida changes below, since it tells whether this is the first request
    // for the coming redraw. The first one takes the state of the thread, and later ones can only
    // take it away: with SinPedir and then without gives false, and so does the other order.
    m_sinPedir = SinPedir::EnEsteHilo() && (m_sinPedir || !m_pedida);
    // Only the first request starts a redraw; those that follow before it happens are covered by
    // it.
    if (m_impresor && !std::exchange(m_pedida, true))
        Repinta();
}

void ZCPVControlPrintPreview::Repinta()
{
    ZCEsperaServidor::Despues(this, [this] {
        // During a run nothing is done and m_pedida stays set, so that DoImpresion or ImprimeEn
        // asks again at its end. Clearing it here leaves nothing to do for a second call that was
        // put off.
        if (m_imprimiendo == 0 && std::exchange(m_pedida, false))
            m_vista->updatePreview();
    });
}

bool ZCPVControlPrintPreview::TieneAgrupamientos(const QString& titulo) const
{
    const ZCMapObjeto* informe = GetLista()->m_pMOMain;
    // The groups fix the order of the records, so the user is told and the callers leave the order
    // alone.
    if (NumeroAgrupamientosInforme(informe) == 0)
        return false;
    QMessageBox::information(GetMainWindow(), titulo,
                             tr("El informe %1 tiene agrupamientos que marcan el orden").arg(informe->GetNombre()));
    return true;
}

void ZCPVControlPrintPreview::onInvertirOrden()
{
    if (!TieneAgrupamientos(tr("Invertir informe")))
        ZCPVControlLista::onInvertirOrden();
}

void ZCPVControlPrintPreview::onOrdenar()
{
    if (!TieneAgrupamientos(tr("Ordenar informe")))
        ZCPVControlLista::onOrdenar();
}

// Printing

void ZCPVControlPrintPreview::ImprimeEn(bool aFichero, const std::function<bool()>& prepara)
{
    // A request to print during another run is dropped, not kept for later.
    if (m_imprimiendo > 0)
        return;
    const QScopedValueRollback<int> imprimiendo(m_imprimiendo, m_imprimiendo + 1);
    emit signalSeImprime();
    auto* pantalla = static_cast<ZCPrintOutputPrinter*>(m_impresor->GetOutput());
    // Read while the engine still has the screen output, because its printer holds what was set in
    // onPageSetup.
    PaginaPedida pagina = PaginaPedida::De(pantalla->m_impresora->pageLayout());
    const PaginaPedida antes = PaginaPedida::De(m_alAbrir);
    // For a printer only what has been changed since the preview was opened is passed on. If just
    // the orientation was turned, paper and margins go empty and only the orientation is set. A
    // file gets all three.
    if (!aFichero && pagina.papel == antes.papel)
        pagina.papel = {};
    if (!aFichero && pagina.orientacion == antes.orientacion)
        pagina.orientacion.reset();
    if (!aFichero && pagina.margenes == antes.margenes)
        pagina.margenes.reset();
    m_impresor->SetPagina(pagina);
    GetLista()->TomaLoDeAhora();
    ZCTrabajoImpresion::BuscaServidor();
    // Taken out and kept, not destroyed, since the preview widget still works on its printer.
    // `prepara` chooses where this run prints.
    std::unique_ptr<ZCPrintOutput> salida = m_impresor->SetOutput(nullptr);
    Puerta([&] {
        // When `prepara` answers false, as it may after a dialog, nothing is printed, and the
        // lines below still restore the preview.
        if (prepara())
            m_impresor->Run();
    });
    m_impresor->SetOutput(std::move(salida));
    // Page and range were meant for this printing only; the next drawing of the preview uses the
    // same engine and must not inherit them.
    m_impresor->SetPagina({});
    m_impresor->SetRangoPaginas(0, 0);
    if (m_pedida)
        Repinta();
}

void ZCPVControlPrintPreview::onPrint()
{
    ImprimeEn(false, [this] {
        // The logical printer is tried first, and the dialog comes only if that answers false.
        return m_impresor->InitPrinterLogicaDesdePreview(this) ||
               (m_impresor->InitPrinterModeHigh() && m_impresor->InitPrinterFromDialog(this));
    });
}

void ZCPVControlPrintPreview::print(const QString& szPrinterName, bool bHighRes)
{
    ImprimeEn(false, [&] { return m_impresor->InitPrinterFromSysPrinter(szPrinterName, bHighRes); });
}

void ZCPVControlPrintPreview::ImprimeAFichero(bool pregunta)
{
    QString ruta;
    // The path may have to be computed by the report, so it is asked for through Puerta; if that
    // fails, nothing is printed.
    if (!Puerta([&] { ruta = m_impresor->GetPathFichero(); }))
        return;
    // The user is asked on request or when the report names no file. If the path is still empty
    // afterwards, printToFile does nothing.
    if (pregunta || ruta.isEmpty())
        ruta = PideFicheroNuevo(this, tr("Imprimir a fichero"), ruta.isEmpty() ? QStringLiteral(".") : ruta,
                                tr("Ficheros de impresión (*.pdf *.ps)"), QStringLiteral("pdf"));
    printToFile(ruta);
}

void ZCPVControlPrintPreview::printToFile(const QString& szPathFile)
{
    if (!szPathFile.isEmpty())
        ImprimeEn(true, [&] { return m_impresor->InitPrinterModeFile(szPathFile); });
}

void ZCPVControlPrintPreview::onPageSetup()
{
    // The dialog changes the printer of the preview itself, so what is accepted here shows on the
    // screen and is also found by ImprimeEn.
    QPrinter* impresora = static_cast<ZCPrintOutputPrinter*>(m_impresor->GetOutput())->m_impresora;
    QPageSetupDialog dialogo(impresora, this);
    ZCTrabajoImpresion::MuestraPapel(dialogo, impresora->pageLayout().pageSize());
    if (dialogo.exec() != QDialog::Accepted)
        return;
    setOrientation(orientation());
    ResetModel();
}

void ZCPVControlPrintPreview::onCerrar()
{
    emit cerrar();
    emit cancelado();
}

#include "moc_ZCPVControlPrintPreview.cpp"
