/*
 * Runs a report: reads its definition, composes the pages and hands them to an output. The methods
 * for printer, files and preview dialog build a temporary output and pass it to `CorreCon`, and
 * every run ends up in `Corre`, which tells its course by signals and leaves errors in `m_error`.
 * Data and values reach the pages through the callbacks of `GetFuente`. A definition already read
 * is used again as long as its text stays the same.
 */
#include "basegui/reports/NCReport.h"

#include "basegui/reports/NCReportFileOutput.h"
#include "basegui/reports/NCReportPrinterOutput.h"
#include "basegui/reports/NCReportQtPreviewOutput.h"
#include "basegui/reports/NCReportTextOutput.h"
#include "basegui/reports/ZCNCReportCustomDSProvider.h"
#include "basegui/reports/ZCNCReportEvaluator.h"
#include "basegui/reports/ZCTrabajoImpresion.h"

#include <QDir>
#include <QFile>

NCReport::NCReport(QObject* padre) : QObject(padre) {}

NCReport::~NCReport() = default;

/// The whole of a text file that the user has named.
static bool LeeFichero(const QString& ruta, QByteArray& bytes, QString& error)
{
    // 64 << 20 is 67108864 bytes, or 64 MiB; a file of exactly that size is still read.
    constexpr qint64 maximo = 64 << 20;
    QFile fichero(ruta);
    if (fichero.open(QIODevice::ReadOnly) && fichero.size() <= maximo) {
        bytes = fichero.readAll();
        return true;
    }
    // A file that is open at this point can only have failed the size test.
    error = NCReport::tr("No se puede leer %1: %2")
                .arg(QDir::toNativeSeparators(ruta),
                     fichero.isOpen() ? NCReport::tr("es demasiado grande") : fichero.errorString());
    return false;
}

bool NCReport::LeeDefinicion()
{
    QByteArray xml = m_definicion.toUtf8();
    // The file is read at each run, because only its text tells whether the definition has changed
    // since.
    if (m_origen == Fichero && !LeeFichero(m_fichero, xml, m_error))
        return false;
    const QString texto = QString::fromUtf8(xml);
    if (!m_def.EstaVacia() && texto == m_leida)
        return true;
    if (!m_def.Lee(xml, m_error))
        return false;
    // Remembered only after a successful reading, so a text that fails is parsed again the next
    // time.
    m_leida = texto;
    return true;
}

void NCReport::reset(bool todo)
{
    m_modelos.clear();
    m_paginas.reset();
    m_error.clear();
    m_hecho = false;
    // A partial reset keeps the definition, the file name and the parameters for another run;
    // models, pages and results are gone in both cases.
    if (!todo)
        return;
    m_def.Vacia();
    m_definicion.clear();
    m_fichero.clear();
    m_parametros.clear();
}

void NCReport::setOutput(NCReportOutput* salida, bool borraAnterior)
{
    // Setting the same output again must not delete it, since it is about to be used.
    if (borraAnterior && m_salida != salida)
        delete m_salida;
    m_salida = salida;
}

FuenteInforme NCReport::GetFuente()
{
    // The callbacks capture `this`, so whoever holds the source must not outlive the report.
    FuenteInforme fuente;
    fuente.modelo = [this](const NCReportDef::Datos& datos) -> QAbstractItemModel* {
        // Models set on the report are found by the model's name and come first; the provider is
        // asked by the identifier of the data.
        if (QAbstractItemModel* modelo = m_modelos.value(datos.modelo))
            return modelo;
        ZCNCReportCustomDSProvider* proveedor = m_def.GetProveedor();
        return proveedor ? proveedor->GetModelo(datos.id) : nullptr;
    };
    fuente.pideHija = [this](const NCReportDef::Datos& datos, const QString& dir) {
        emit dataSourceUpdateRequest(datos.id, dir);
    };
    fuente.valor = [this](const QString& nombre, QVariant& valor) {
        const auto parametro = m_parametros.constFind(nombre);
        // A parameter hides whatever the evaluator has under the same name. Without an evaluator,
        // a name that is no parameter gives false.
        if (parametro == m_parametros.cend())
            return m_evaluador && m_evaluador->Evalua(nombre, valor);
        valor = *parametro;
        return true;
    };
    fuente.sigue = [this](int fila, int filas) {
        if (fila == 0)
            emit dataRowCount(filas);
        constexpr int cada = 64;
        // Progress goes out for rows 0, 64, 128 and so on, while the cancel flag is looked at for
        // every row.
        if (fila % cada == 0)
            emit dataRowProgress(fila);
        return !m_cancelado;
    };
    fuente.siguePagina = [this](int pagina, int paginas) {
        // Pages count from 0 inside: `pagina` 0 of 3 is shown as page 1 of 3.
        emit pageProgress(tr("Página %1 de %2").arg(pagina + 1).arg(paginas));
        emit dataRowCount(paginas);
        emit dataRowProgress(pagina);
        return !m_cancelado;
    };
    fuente.entera = m_entera;
    return fuente;
}

bool NCReport::Corre(NCReportOutput* salida)
{
    m_error.clear();
    m_hecho = false;
    m_cancelado = false;
    emit reportStarts();
    bool empezado = true;
    // Can be called from both places below, yet `reportEnds` goes out once: `std::exchange` clears
    // the flag at the first call.
    const auto termina = [&] {
        if (std::exchange(empezado, false))
            emit reportEnds();
    };
    if (LeeDefinicion()) {
        m_fuente = GetFuente();
        m_paginas =
            std::make_unique<ZCNCReportPaginas>(m_def, m_fuente, m_idioma.isEmpty() ? QLocale() : QLocale(m_idioma));
        // A text output works on pages that have not been composed. Their number therefore says
        // nothing about it, and `esTexto` lets it through below.
        const bool esTexto = qobject_cast<NCReportTextOutput*>(salida);
        if (!esTexto)
            m_error = m_paginas->Compone();
        if (m_error.isEmpty() && !m_paginas->EstaCancelado()) {
            // Who looks at a preview is not waiting any more.
            if (qobject_cast<NCReportQtPreviewOutput*>(salida))
                termina();
            // Who finds no records has a file that says so, not one of yesterday.
            const bool hayQue =
                esTexto || m_paginas->GetNumeroPaginas() > 0 || qobject_cast<NCReportFileOutput*>(salida);
            // A run without an output counts as done, and so does one that has no pages for a
            // printer or a preview. Cancelling during `Compone` returns false with `m_error`
            // empty.
            m_hecho = !salida || !hayQue || salida->Escribe(*m_paginas, m_error);
        }
    }
    termina();
    return m_hecho;
}

bool NCReport::CorreCon(std::unique_ptr<NCReportOutput> salida)
{
    setOutput(salida.get(), true);
    const bool hecho = Corre(salida.get());
    // The output is destroyed on return, so the member must not go on pointing to it.
    m_salida = nullptr;
    return hecho;
}

bool NCReport::runReport()
{
    if (m_salida)
        return Corre(m_salida);
    m_error = tr("El informe no tiene salida");
    return false;
}

bool NCReport::runReportToPrinter(int copias, bool dialogo, QWidget* padre, const QString& impresora)
{
    ZCTrabajoImpresion::BuscaServidor();
    const QPrinterInfo info =
        impresora.isEmpty() ? QPrinterInfo::defaultPrinter() : QPrinterInfo::printerInfo(impresora);
    // Only a printer asked for by name is refused here when it is missing; the lack of a default
    // printer is not checked at this point.
    if (!impresora.isEmpty() && info.isNull()) {
        m_error = tr("No se encuentra la impresora %1").arg(impresora);
        return false;
    }
    auto salida = std::make_unique<NCReportPrinterOutput>(info, printQuality(), printResolution(), nullptr);
    salida->setCopies(copias);
    salida->setShowPrintDialog(dialogo);
    salida->setParentWidget(padre);
    return CorreCon(std::move(salida));
}

bool NCReport::runReportToPrinterNoDialog(int copias, QString& impresora)
{
    return runReportToPrinter(copias, false, nullptr, impresora);
}

static std::unique_ptr<NCReportOutput> EnFichero(NCReportFileOutput::EFormato formato, const QString& fichero)
{
    auto salida = std::make_unique<NCReportFileOutput>(formato);
    salida->setFileName(fichero);
    return salida;
}

bool NCReport::runReportToPDF(const QString& fichero) { return CorreCon(EnFichero(NCReportFileOutput::Pdf, fichero)); }
bool NCReport::runReportToSVG(const QString& fichero) { return CorreCon(EnFichero(NCReportFileOutput::Svg, fichero)); }

bool NCReport::runReportToImage(const QString& fichero)
{
    return CorreCon(EnFichero(NCReportFileOutput::Imagen, fichero));
}

bool NCReport::runReportToHTML(const QString& fichero, int, const QString&)
{
    return CorreCon(EnFichero(NCReportFileOutput::Html, fichero));
}

bool NCReport::runReportToText(const QString& fichero, const QString& ficheroPlantilla)
{
    QByteArray plantilla;
    // Read before anything else, so that a template that cannot be read leaves the current output
    // in place and sends no signals.
    if (!LeeFichero(ficheroPlantilla, plantilla, m_error))
        return false;
    auto salida = std::make_unique<NCReportTextOutput>();
    salida->setFileName(fichero);
    salida->setTemplate(QString::fromUtf8(plantilla));
    return CorreCon(std::move(salida));
}

bool NCReport::runReportToQtPreview()
{
    auto salida = std::make_unique<NCReportQtPreviewOutput>();
    // Connected before the run, because the output lives only until `CorreCon` returns.
    connect(salida.get(), &NCReportQtPreviewOutput::preparado, this, &NCReport::showQtPreviewDialog);
    return CorreCon(std::move(salida));
}

bool NCReport::runReportToPreview()
{
    // Composes without writing; the pages stay in `m_paginas` until the next run or a reset.
    setOutput(nullptr, true);
    return Corre(nullptr);
}

void NCReportGetDataSourceItemModelId(NCReport* informe, QMap<QString, QPair<QString, QString>>& datos, QString& titulo)
{
    datos.clear();
    // When the definition cannot be read, the map stays empty, `titulo` keeps its old value and
    // the report holds the error.
    if (!informe->LeeDefinicion())
        return;
    const NCReportDef* def = informe->reportDef();
    titulo = def->titulo;
    for (const NCReportDef::Datos& uno : def->datos)
        datos.insert(uno.id, {uno.modelo, uno.padre});
}

#include "moc_NCReport.cpp"
