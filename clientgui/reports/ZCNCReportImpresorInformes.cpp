/*
 * Runs an NCReport report over the records of a list and sends it to a printer, a file or a
 * preview window. A definition and its parameters come first; the methods that print, export or
 * show then go through Corre, which makes the models anew, runs the engine and tells its error.
 * While it runs, the engine calls back for the rows of sub-reports, for the progress dialog and
 * for Qt's preview. The model of the main list borrows the processor, while those of sub-reports
 * own the list that a process has made for them.
 */
#include "clientgui/reports/ZCNCReportImpresorInformes.h"

#include "basegui/app/ZCDialog.h"
#include "basegui/app/ZCMainWindow.h"
#include "basegui/reports/NCReport.h"
#include "basegui/reports/NCReportPreviewWindow.h"
#include "basegui/reports/NCReportPrinterOutput.h"
#include "basegui/reports/NCReportQtPreviewOutput.h"
#include "basegui/reports/NCReportTextOutput.h"
#include "basegui/reports/ZCNCReportCustomDSProvider.h"
#include "basegui/reports/ZCNCReportEvaluator.h"
#include "basegui/reports/ZCTrabajoImpresion.h"
#include "basegui/reports/designer/ZCNCReportDesigner.h"
#include "clientgui/reports/ZCGestorImpresorasLogicas.h"
#include "clientgui/reports/ZCNCReportModel.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Lectura.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QAction>
#include <QVBoxLayout>

ZCNCReportImpresorInformes::ZCNCReportImpresorInformes(ZCProcesadorListaClient* procesador)
    : m_procesador(procesador), m_informe(std::make_unique<NCReport>()),
      m_evaluador(std::make_unique<ZCNCReportEvaluator>())
{
    m_informe->setCurrentLanguage(QLocale().name());
    m_informe->setZintPath(ZCNCReportDesigner::GetZintPath());
    // The report gets a bare pointer, and the evaluator stays with this object. It has to outlive
    // the report, which the destructor sees to.
    m_informe->setEvaluator(m_evaluador.get());
    connect(m_informe.get(), &NCReport::dataSourceUpdateRequest, this,
            &ZCNCReportImpresorInformes::onUpdateSubinformes);
    connect(m_informe.get(), &NCReport::reportStarts, this, &ZCNCReportImpresorInformes::onReportStarts);
    connect(m_informe.get(), &NCReport::reportEnds, this, &ZCNCReportImpresorInformes::onReportEnds);
    connect(m_informe.get(), &NCReport::showQtPreviewDialog, this, &ZCNCReportImpresorInformes::onShowQtPreviewDialog);
}

ZCNCReportImpresorInformes::~ZCNCReportImpresorInformes()
{
    // The QPointer is null when there was no dialog or when onReportEnds has deleted it, so
    // nothing is deleted twice.
    delete m_progreso;
    // The report goes first, while the evaluator and the models that it points to are still there.
    // Left to the order of the members, the evaluator would be destroyed before it.
    m_informe.reset();
    qDeleteAll(m_modelos);
    // Last, because the main model reads this list. That model does not own it (Init with false),
    // so it is let go just once, here.
    LiberaProcesador(m_procesador);
}

void ZCNCReportImpresorInformes::SetDefinicion(const QString& definicion)
{
    m_informe->setReportSource(NCReport::Texto);
    m_informe->setReportDef(definicion);
    // The provider is put on the definition that the report holds now, so it follows the call that
    // sets the definition. SetFicheroDefinicion keeps the same order.
    m_informe->reportDef()->setCustomDSProvider(new ZCNCReportCustomDSProvider(this));
}

void ZCNCReportImpresorInformes::SetFicheroDefinicion(const QString& fichero)
{
    m_informe->setReportSource(NCReport::Fichero);
    m_informe->setReportFile(fichero);
    m_informe->reportDef()->setCustomDSProvider(new ZCNCReportCustomDSProvider(this));
}

void ZCNCReportImpresorInformes::SetParametros(const QString& parametros)
{
    for (const QString& parte : parametros.split(QLatin1Char('|'))) {
        // Only the first colon separates: "hora:10:30" gives the parameter "hora" with the value
        // "10:30". A part without a colon is skipped, and a value cannot hold a "|", since the
        // text is split there before.
        const int puntos = parte.indexOf(QLatin1Char(':'));
        if (puntos >= 0)
            AddParametro(parte.left(puntos), parte.mid(puntos + 1));
    }
}

void ZCNCReportImpresorInformes::AddParametro(const QString& nombre, const QVariant& valor)
{
    m_informe->addParameter(nombre, valor);
}

// Fills m_datos and m_titulo from the report and makes one model for each different model
// identifier. The models of the run before are deleted, so no pointer to them may be kept from one
// run to the next.
bool ZCNCReportImpresorInformes::ReInit()
{
    m_informe->reset(false);
    NCReportGetDataSourceItemModelId(m_informe.get(), m_datos, m_titulo);
    qDeleteAll(m_modelos);
    m_modelos.clear();
    for (const QPair<QString, QString>& datos : qAsConst(m_datos)) {
        const QString& id = datos.first;
        // Two data sources with the same identifier read from one model. It is in m_modelos once,
        // so qDeleteAll deletes it once.
        if (m_modelos.contains(id))
            continue; // shared
        QString tabla;
        QString proceso;
        ZCNCReportDesigner::DescomponerIdModelo(id, tabla, proceso);
        auto* modelo = new ZCNCReportModel(nullptr);
        // Without a process the model reads the main list, which it must not free. With one it
        // stays without a list, and so has no rows, until onUpdateSubinformes brings the list for
        // a record of the parent.
        if (proceso.isEmpty())
            modelo->Init(m_procesador, false);
        m_informe->addItemModel(modelo, id);
        m_modelos.insert(id, modelo);
    }
    m_informe->clearBatch();
    return true;
}

// True means that there is an error, the opposite of what the methods that run a report answer.
bool ZCNCReportImpresorInformes::CompruebaError() const
{
    if (!m_informe->hasError())
        return false;
    const QString titulo = m_titulo.isEmpty() ? tr("Informe personalizable") : m_titulo;
    Di(QStringLiteral("%1: %2").arg(titulo, m_informe->lastErrorMsg()), ZCGestorMensajes::Critico);
    return true;
}

void ZCNCReportImpresorInformes::Di(const QString& error, ZCGestorMensajes::ETipoMensaje tipo) const
{
    // The caller's string keeps only the last message, and the kind of message is lost there.
    if (m_error)
        *m_error = error;
    else
        SendMensajeError(error, tipo);
}

// The common path of all runs. `corre` starts the engine with the output that it wants, and its
// answer is handed on; an error of the engine is told apart from that answer.
bool ZCNCReportImpresorInformes::Corre(const std::function<bool()>& corre)
{
    const Lectura lectura;
    ReInit();
    // The function refers to the local `lectura`, so it is taken out again after the run.
    // Otherwise the report would be left with a reference to an object that is gone.
    m_informe->setEntera([&] { return lectura.Completa(); });
    const bool hecho = corre();
    m_informe->setEntera({});
    CompruebaError();
    return hecho;
}

/// A queue has nobody to ask.
bool ZCNCReportImpresorInformes::HayVentana(const QString& impresora) const
{
    if (m_procesador->HayInterfaz())
        return true;
    // An empty name stands for a report that needs a window for itself, be it a preview or the
    // print dialog; a name is that of a logical printer without a connection.
    Di(impresora.isEmpty()
           ? tr("Un informe personalizable no se puede mostrar aquí: no hay ventana")
           : tr("La impresora lógica %1 no está conectada, y aquí no hay a quién preguntar").arg(impresora));
    return false;
}

bool ZCNCReportImpresorInformes::RunToPrinter(int copias, bool dialogo, QWidget* padre, const QString& impresora)
{
    if (dialogo && !HayVentana({}))
        return false;
    return Corre([&] { return m_informe->runReportToPrinter(copias, dialogo, padre, impresora); });
}

bool ZCNCReportImpresorInformes::RunToPrinterNoDialog(int copias, QString& impresora)
{
    return Corre([&] { return m_informe->runReportToPrinterNoDialog(copias, impresora); });
}

// Prints without asking when the logical printer is connected to a printer that the system finds.
// In the other cases the print dialog chooses one, and after a good run that choice becomes the
// connection.
bool ZCNCReportImpresorInformes::RunToPrinter(int copias, const ZCMapObjeto* impresoraLogica, QWidget* padre)
{
    const ZCIdentificadorRef ref = impresoraLogica->GetFullID();
    ZCGestorImpresorasLogicas::Conexion conexion;
    bool conectada = GetGestorImpresorasLogicas()->GetPrinter(ref, conexion);
    if (!conectada && !HayVentana(impresoraLogica->GetNombre()))
        return false;
    QPrinterInfo info;
    if (conectada && !ZCGestorImpresorasLogicas::SystemBuscarPrinter(conexion.impresora, info)) {
        // Without a window nobody can choose another printer, and without printers there is none
        // to choose, so here it ends with a message.
        if (!m_procesador->HayInterfaz() || QPrinterInfo::availablePrinterNames().isEmpty()) {
            Di(tr("No se encuentra la impresora %1, conectada a %2")
                   .arg(conexion.impresora, impresoraLogica->GetNombre()));
            return false;
        }
        if (!PreguntaPorOtraImpresora(padre, conexion.impresora))
            return false;
        // From here on it counts as not connected: the dialog is shown, the tray and options of
        // the lost printer are not applied, and the new choice is stored at the end.
        conectada = false;
    }
    NCReportPrinterOutput salida(info, m_informe->printQuality(), m_informe->printResolution(), nullptr);
    salida.setCopies(copias);
    salida.setShowPrintDialog(!conectada);
    salida.setParentWidget(padre);
    // Tray and options belong to the connected printer. With the dialog they are left to whoever
    // chooses there.
    if (conectada) {
        ZCTrabajoImpresion::PonBandeja(*salida.printer(), conexion.origenPapel, conexion.bandeja);
        ZCTrabajoImpresion::PonElegido(*salida.printer(), conexion.elegido);
    }
    const bool hecho = Corre([&] {
        // The output lives on the stack of this method, so the report has to let go of it before
        // the method returns. ReInit has run by now, as Corre calls it before this function.
        m_informe->setOutput(&salida, true);
        const bool bien = m_informe->runReport();
        m_informe->setOutput(nullptr, false);
        return bien;
    });
    // Only after a run that went well: one that answers false leaves the connection as it was. The
    // printer is read from `salida`, which holds what the dialog has set.
    if (hecho && !conectada)
        GetGestorImpresorasLogicas()->ConectaPrinter(ref, *salida.printer());
    return hecho;
}

bool ZCNCReportImpresorInformes::RunToPDF(const QString& fichero)
{
    return Corre([&] { return m_informe->runReportToPDF(fichero); });
}

bool ZCNCReportImpresorInformes::RunToSVG(const QString& fichero)
{
    return Corre([&] { return m_informe->runReportToSVG(fichero); });
}

bool ZCNCReportImpresorInformes::RunToImage(const QString& fichero)
{
    return Corre([&] { return m_informe->runReportToImage(fichero); });
}

bool ZCNCReportImpresorInformes::RunToHTML(const QString& fichero)
{
    return Corre([&] { return m_informe->runReportToHTML(fichero); });
}

bool ZCNCReportImpresorInformes::RunToText(const QString& fichero, const QString& plantilla, bool esFichero)
{
    return Corre([&] {
        // `plantilla` is a path here. Below it is the text of the template itself, which needs an
        // output made by hand.
        if (esFichero)
            return m_informe->runReportToText(fichero, plantilla);
        NCReportTextOutput salida;
        salida.setFileName(fichero);
        salida.setTemplate(plantilla);
        m_informe->setOutput(&salida, true);
        const bool bien = m_informe->runReport();
        m_informe->setOutput(nullptr, false);
        return bien;
    });
}

// Previews

bool ZCNCReportImpresorInformes::RunToQtPreview()
{
    // The window is checked first, so that no report is computed that could not be shown.
    return HayVentana({}) && Corre([&] { return m_informe->runReportToQtPreview(); });
}

/// Qt's own preview, with the icons of ours.
static void PonIconos(const QPrintPreviewDialog& preliminar)
{
    // In the order in which the dialog makes its buttons.
    static const char* const iconos[] = {"tg_arrow_right",
                                         "tg_arrow_left",
                                         "tg_arrow_first",
                                         "tg_arrow_last",
                                         "te_igualancho",
                                         "te_igualalto",
                                         "tg_ampliar",
                                         "tg_reducir",
                                         "tp_orientacionvertical",
                                         "tp_orientacionhorizontal",
                                         "tp_vistapaginasimple",
                                         "tp_vistadoblepagina",
                                         "tp_vistamultiplespaginas",
                                         "tg_imprimir",
                                         "cp_propiedades"};
    QList<QAction*> botones;
    for (QAction* accion : preliminar.findChildren<QAction*>())
        if (!accion->icon().isNull())
            botones.append(accion);
    // The icons are given out by position, so the number of buttons must be that of the table, 15.
    // With 14 or 16 the places would no longer match, and the dialog keeps the icons of Qt.
    if (botones.size() != int(std::size(iconos)))
        return;
    const ZCGestorRecursos* recursos = GetGestorRecursos();
    for (int i = 0; i < botones.size(); ++i)
        botones.at(i)->setIcon(recursos->GetIconoDeRuta(recursos->GetPathResource(QLatin1String(iconos[i]), 1)));
}

void ZCNCReportImpresorInformes::onShowQtPreviewDialog()
{
    // The output may be of another kind, and then there is no dialog of Qt to change.
    auto* salida = qobject_cast<NCReportQtPreviewOutput*>(m_informe->output());
    if (!salida)
        return;
    salida->dialog()->setWindowFlags(salida->dialog()->windowFlags() | Qt::WindowMaximizeButtonHint);
    PonIconos(*salida->dialog());
}

bool ZCNCReportImpresorInformes::RunToPreview()
{
    // The report runs to its end before the dialog opens, because the window shows the output that
    // this run leaves in the report.
    if (!HayVentana({}) || !Corre([&] { return m_informe->runReportToPreview(); }))
        return false;
    ZCDialog dialogo(tr("Previsualización"), GetMainWindow());
    auto* ventana = new NCReportPreviewWindow;
    // Closing the window inside deletes it, and its end rejects the dialog around it, so that exec
    // returns.
    ventana->setAttribute(Qt::WA_DeleteOnClose);
    connect(ventana, &QObject::destroyed, &dialogo, &QDialog::reject);
    dialogo.AseguraMainLayout()->addWidget(ventana);
    ventana->setOutput(m_informe->output());
    ventana->setReport(m_informe.get());
    dialogo.setWindowFlags(dialogo.windowFlags() | Qt::WindowMaximizeButtonHint);
    dialogo.exec();
    disconnect(ventana, nullptr, &dialogo, nullptr);
    return true;
}

// Sub-reports

void ZCNCReportImpresorInformes::onUpdateSubinformes(const QString& szDatasourceId, const QString& szData)
{
    // Goes from the data source to its model and, by the second name of the pair, to the data
    // source of the parent and its model. An unknown name gives empty names and null models, which
    // end in the return below.
    const QPair<QString, QString> datos = m_datos.value(szDatasourceId);
    ZCNCReportModel* modelo = m_modelos.value(datos.first);
    const ZCNCReportModel* padre = m_modelos.value(m_datos.value(datos.second).first);
    QString tabla;
    QString proceso;
    ZCNCReportDesigner::DescomponerIdModelo(datos.first, tabla, proceso);
    ZCIdentificadorRef id;
    // Sources without a process read the main list, which ReInit has already set, so there is
    // nothing to renew for them.
    if (!modelo || !padre || !padre->GetLista() || proceso.isEmpty() || !id.SetID(proceso))
        return;
    // Without an answer the rows are not those of the record before.
    modelo->Init(RunProcesoSubinforme(id, szData, padre->GetLista()), true);
}

ZCProcesadorListaClient* ZCNCReportImpresorInformes::RunProcesoSubinforme(const ZCIdentificadorRef& proceso,
                                                                          const QString& dir,
                                                                          ZCProcesadorListaClient* padre)
{
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moProceso, proceso);
    // A text that is not a number gives 0, as "0" does, and 0 is refused below as no record.
    const zdir n = dir.toUInt();
    if (!objeto || objeto->TieneEstilo(eoPrivado) || !padre || !n)
        return nullptr;
    // The record is read again by its number in a record processor of its own, and the process
    // runs on that one.
    const std::unique_ptr<ZCProcesadorFicha> ficha(padre->CrearProcesadorFichaMismaTabla());
    if (!ficha || !ficha->GetFicha()->Leer(n))
        return nullptr;
    ficha->InitObjetoMain(objeto);
    ficha->EjecutarProceso(objeto, nullptr, nullptr);
    std::unique_ptr<ZCProcesador> salida = ficha->TomaSalida();
    auto* lista = qobject_cast<ZCProcesadorListaClient*>(salida.get());
    // Only a list passes to the caller. Output of any other kind stays with the unique_ptr, which
    // frees it, and the answer is null.
    if (lista)
        salida.release();
    return lista;
}

// Progress

void ZCNCReportImpresorInformes::onReportStarts()
{
    if (!m_procesador->HayInterfaz())
        return;
    m_progreso = new ZCProgressModalDialog(tr("Ejecutando informe..."), tr("Cancelar"), 0, GetMainWindow());
    // A QProgressDialog resets itself when the value reaches the maximum, as with row 50 of 50.
    // The report may still be working then, so the dialog stays until onReportEnds.
    m_progreso->setAutoReset(false);
    m_progreso->setWindowTitle(tr("Informe: %1").arg(m_titulo));
    m_progreso->setWindowIcon(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_imprimir));
    connect(m_informe.get(), &NCReport::dataRowCount, m_progreso, &QProgressDialog::setMaximum);
    connect(m_informe.get(), &NCReport::dataRowProgress, m_progreso, &ZCProgressModalDialog::setValue);
    connect(m_informe.get(), &NCReport::pageProgress, m_progreso, &QProgressDialog::setLabelText);
    // Cancelling only asks the report to stop. The dialog is deleted when the report says that it
    // has ended.
    connect(m_progreso, &QProgressDialog::canceled, m_informe.get(), &NCReport::cancel);
}

void ZCNCReportImpresorInformes::onReportEnds() { delete m_progreso; }

#include "moc_ZCNCReportImpresorInformes.cpp"
