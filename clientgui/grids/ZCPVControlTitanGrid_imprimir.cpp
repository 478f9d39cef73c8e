/*
 * Puts the grid on paper or into a pdf, and keeps or resets the arrangement of its columns. The
 * ways to print differ in how they ready a QPrinter, and all end in Imprime, which has the view
 * draw itself there. The arrangement is kept in a file whose path comes from GetPathLayoutFile,
 * where an empty path means that there is no place for it.
 */
#include "basegui/editors/PideFicheroNuevo.h"
#include "basegui/grid/Grid.h"
#include "basegui/reports/ZCTrabajoImpresion.h"
#include "clientgui/grids/ZCPVControlTitanGrid.h"
#include "clientgui/grids/ZCTitanGridModel.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/model/Marcas.h"
#include "core/values/Lectura.h"
#include "core/values/NombrePath.h"
#include "core/values/RutaSegura.h"
#include "core/values/ZCGestorMensajes.h"

#include <QBuffer>
#include <QFile>
#include <QPrinterInfo>

// What people take along: paper, files, and their arrangement of the columns.

void ZCPVControlTitanGrid::Imprime(QPrinter& impresora)
{
    GetModeloExportable(); // with what is stored now
    // On for the time of the print only. A return added before it is switched off would leave the
    // model in this state.
    m_modelo->SetLeeDeVerdad(true);
    impresora.setDocName(GetObjetoMain()->GetNombre());
    QString error;
    {
        const EntreSucesos otros; // its progress lets them through
        m_rejilla->rootView()->print(&impresora, &error);
    }
    m_modelo->SetLeeDeVerdad(false);
    if (!error.isEmpty())
        SendMensajeError(error);
}

void ZCPVControlTitanGrid::onPrint()
{
    ZCTrabajoImpresion::BuscaServidor();
    QPrinter impresora(QPrinter::ScreenResolution);
    if (ZCTrabajoImpresion::Pregunta(impresora, this, GetObjetoMain()->GetNombre()))
        Imprime(impresora);
}

void ZCPVControlTitanGrid::print(QString szPrinterName, bool bHighRes, int nPaperSize, int nOrientacion,
                                 double nMarginLeft, double nMarginTop, double nMarginRight, double nMarginBottom)
{
    ZCTrabajoImpresion::BuscaServidor();
    const QPrinterInfo cual = QPrinterInfo::printerInfo(szPrinterName);
    // An unknown name ends here with a message, instead of printing on some other printer.
    if (cual.isNull()) {
        SendMensajeError(tr("No hay ninguna impresora que se llame %1.").arg(szPrinterName));
        return;
    }
    QPrinter impresora(cual, bHighRes ? QPrinter::HighResolution : QPrinter::ScreenResolution);
    PaginaPedida pagina;
    pagina.orientacion = nOrientacion == Landscape ? QPageLayout::Landscape : QPageLayout::Portrait;
    // The numbers are those of QPageSize, so 0 is A4 and 8 is A3. Custom (30) and numbers out of
    // range leave the paper that PaginaPedida starts with.
    if (nPaperSize >= 0 && nPaperSize < Custom)
        pagina.papel = QPageSize(QPageSize::PageSizeId(nPaperSize));
    // Margins come in dots of the printer and are wanted in points, 72 to the inch. At 1200 dots
    // per inch, 600 dots become 36 points, half an inch.
    const double puntos = 72.0 / impresora.resolution();
    pagina.margenes = QMarginsF(nMarginLeft, nMarginTop, nMarginRight, nMarginBottom) * puntos;
    ZCTrabajoImpresion::PonPagina(impresora, pagina);
    Imprime(impresora);
}

void ZCPVControlTitanGrid::onExportToPDF()
{
    const QString ruta = PideFicheroNuevo(this, tr("Exportar a pdf"), GetObjetoMain()->GetNombre() + ".pdf",
                                          tr("Pdf file (*.pdf)"), QStringLiteral("pdf"));
    printToFile(ruta);
}

void ZCPVControlTitanGrid::printToFile(QString szPathFile)
{
    // No path, no print and no message: a file dialog that gives none ends here too.
    if (szPathFile.isEmpty())
        return;
    ZCTrabajoImpresion::BuscaServidor();
    QPrinter impresora(QPrinter::ScreenResolution);
    // Set outright, so that a path that does not end in .pdf gives a pdf as well.
    impresora.setOutputFormat(QPrinter::PdfFormat);
    impresora.setOutputFileName(szPathFile);
    Imprime(impresora);
}

QString ZCPVControlTitanGrid::GetPathLayoutFile() const
{
    const QString servidor = GetLista()->GetClientFicha()->GetSucursal()->GetServidor();
    QString carpeta, ruta;
    const QPair<QString, QString> suyo = PrimerNombre(GetLista()->m_pMOMain);
    // Of the first name, what stands before the first dot counts: "a.b" and "C" give "a_C.ltg".
    // RutaSegura then decides whether that can be a file in the folder.
    const QString nombre = QStringLiteral("%1_%2.ltg").arg(suyo.first.section('.', 0, 0), suyo.second);
    AseguraDirCacheCajas(servidor);
    return GetPathDirCacheCajasServer(servidor, carpeta) && RutaSegura(carpeta, nombre, ruta) ? ruta : QString();
}

void ZCPVControlTitanGrid::saveLayoutToFile()
{
    const QString ruta = GetPathLayoutFile();
    if (ruta.isEmpty() || !m_rejilla->saveLayoutToFile(ruta))
        SendMensajeError(tr("No se ha podido guardar la configuración de la rejilla."));
}

void ZCPVControlTitanGrid::resetLayoutToDefault()
{
    // Opened anew each time, so that reading starts at the beginning.
    m_original->open(QIODevice::ReadOnly);
    m_rejilla->loadLayoutFromDevice(m_original);
    m_original->close();
    const QString ruta = GetPathLayoutFile();
    // Having no saved file is no error; a message comes when there is one and it cannot be
    // removed.
    if (!ruta.isEmpty() && QFile::exists(ruta) && !QFile::remove(ruta))
        SendMensajeError(tr("No se ha podido borrar la configuración guardada de la rejilla."));
}
