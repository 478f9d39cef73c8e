/*
 * Chooses the output of a report and puts the page settings on it. The ways in end with m_salida
 * holding a printer or file output, or answer false when there is none to be had or the user has
 * declined. Paper, orientation and margins come from GetPaginaPedida, which lets changes from a
 * preview go before the report. A printer chosen for a logical one is only noted in m_porConectar
 * at first; Run connects it through ConectaElegida once it has succeeded.
 */
#include "basegui/editors/PideFicheroNuevo.h"
#include "basegui/reports/ZCTrabajoImpresion.h"
#include "clientgui/reports/ZCGestorImpresorasLogicas.h"
#include "clientgui/reports/ZCImpresorInformes.h"
#include "clientgui/reports/ZCPrintOutputPdfWriter.h"
#include "clientgui/reports/ZCPrintOutputPrinter.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/kinds/Informe.h"
#include "core/process/CursorNormal.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ModoBetaTester.h"

#include <QDir>
#include <QPrintDialog>
#include <QPrinter>
#include <QPrinterInfo>

#include <utility>

// Where a report goes, and on what paper.

PaginaPedida ZCImpresorInformes::GetPaginaPedida() const
{
    PaginaPedida suya;
    // A report with the default paper leaves the size open, so that the printer can decide it.
    if (GetPaperSizeInforme(m_informe) != psPorDefecto)
        suya.papel = QPageSize(QPageSize::PageSizeId(GetPaperSizeQtInforme(m_informe)));
    suya.orientacion = QPageLayout::Orientation(GetOrientacionQtInforme(m_informe));
    // A margin of 50 hundredths, half an inch, becomes 50 * 0.72 = 36 points.
    constexpr qreal puntosPorCentesima = 0.72; // of an inch
    const EMIMargenInforme margen = GetMargenInforme(m_informe);
    if (margen == marNinguno)
        suya.margenes = QMarginsF();
    else if (margen == marFijo)
        suya.margenes = QMarginsF(GetMargenIzquierdoInforme(m_informe), GetMargenSuperiorInforme(m_informe),
                                  GetMargenDerechoInforme(m_informe), GetMargenInferiorInforme(m_informe)) *
                        puntosPorCentesima;
    // Works on a copy: the report fills only the gaps, and m_pagina keeps just what was changed in
    // the preview.
    return PaginaPedida(m_pagina).Completa(suya);
}

void ZCImpresorInformes::InitPrinterAvanzado()
{
    // Needs an output: m_salida must be set before this is called. A page range chosen earlier is
    // dropped.
    SetRangoPaginas(0, 0);
    m_salida->PonPagina(GetPaginaPedida());
}

bool ZCImpresorInformes::InitPrinterModeScreen()
{
    auto salida = std::make_unique<ZCPrintOutputPrinter>(QPrinter::ScreenResolution);
    // As such it takes every paper and all margins. What the report leaves open is that of the printer behind it.
    salida->m_impresora->setOutputFormat(QPrinter::PdfFormat);
    PaginaPedida pagina = GetPaginaPedida();
    ZCGestorImpresorasLogicas::Conexion conexion;
    const ZCIdentificadorRef& logica = GetImpresoraLogicaInforme(m_informe);
    QPrinterInfo info;
    // A logical printer that is not connected, or whose printer is not found, gives way to the
    // default one. Without that either, the gaps of the page stay open.
    if (logica.IsEmpty() || !GetGestorImpresorasLogicas()->GetPrinter(logica, conexion) ||
        !ZCGestorImpresorasLogicas::SystemBuscarPrinter(conexion.impresora, info))
        info = QPrinterInfo::defaultPrinter();
    if (!info.isNull()) {
        QPrinter suya(info);
        // Paper and orientation go to the real printer first, so that the margins read back belong
        // to that paper. The margins are left out here, because those of the printer are wanted
        // where the report names none.
        ZCTrabajoImpresion::PonPagina(suya, {pagina.papel, pagina.orientacion, {}});
        pagina.Completa(PaginaPedida::De(suya.pageLayout()));
    }
    salida->PonPagina(pagina);
    m_salida = std::move(salida);
    SetRangoPaginas(0, 0);
    return true;
}

bool ZCImpresorInformes::InitPrinterModeHigh()
{
    m_salida = std::make_unique<ZCPrintOutputPrinter>(QPrinter::HighResolution);
    InitPrinterAvanzado();
    return true;
}

bool ZCImpresorInformes::InitPrinterDefault()
{
    const QPrinterInfo info = QPrinterInfo::defaultPrinter();
    // The old output goes first: after a failure there is none, and Imprime refuses to run instead
    // of printing to the former destination.
    m_salida.reset();
    if (info.isNull())
        return Dice(tr("este ordenador no tiene una impresora por defecto"));
    m_salida = std::make_unique<ZCPrintOutputPrinter>(info, QPrinter::HighResolution);
    // The page settings of the report are not applied here; InitPrinterFromInforme does that
    // itself after this call.
    SetRangoPaginas(0, 0);
    return true;
}

bool ZCImpresorInformes::InitPrinterModeFile(const QString& fichero)
{
    // Both conditions are needed for the PDF writer. A PDF without that mode, and a file with
    // another ending, go through the printer class.
    if (fichero.endsWith(QLatin1String(".pdf"), Qt::CaseInsensitive) && EsModoBetaTester(QStringLiteral("pdfWriter")))
        m_salida = std::make_unique<ZCPrintOutputPdfWriter>(fichero);
    else
        m_salida = std::make_unique<ZCPrintOutputPrinter>(fichero);
    InitPrinterAvanzado();
    return true;
}

bool ZCImpresorInformes::InitPrinterFromSysPrinter(const QString& nombre, bool altaResolucion)
{
    m_salida.reset();
    QPrinterInfo info;
    if (!ZCGestorImpresorasLogicas::SystemBuscarPrinter(nombre, info))
        return Dice(tr("no se encuentra la impresora %1").arg(nombre));
    m_salida = std::make_unique<ZCPrintOutputPrinter>(info, altaResolucion ? QPrinter::HighResolution
                                                                           : QPrinter::ScreenResolution);
    InitPrinterAvanzado();
    return true;
}

bool ZCImpresorInformes::InitPrinterFromDialog(QWidget* padre)
{
    if (!m_procesador->HayInterfaz())
        return Dice(tr("no tiene impresora, y aquí no hay a quién preguntar por ella"));
    // An output that is already a printer is kept, so the dialog works on its present settings;
    // another kind, or none, is replaced. The plain pointer stays owned by m_salida.
    auto* salida = qobject_cast<ZCPrintOutputPrinter*>(m_salida.get());
    if (!salida) {
        salida = new ZCPrintOutputPrinter();
        m_salida.reset(salida);
    }
    SetRangoPaginas(0, 0);
    const PaginaPedida pagina = GetPaginaPedida();
    const auto prepara = [this](QPrintDialog& dialogo) {
        dialogo.setWindowTitle(tr("Informe: %1").arg(m_informe->GetNombre()));
        dialogo.setOption(QAbstractPrintDialog::PrintToFile);
        dialogo.setOption(QAbstractPrintDialog::PrintPageRange);
    };
    const auto rango = [this](QPrintDialog& dialogo) {
        if (dialogo.printRange() == QAbstractPrintDialog::PageRange)
            SetRangoPaginas(dialogo.fromPage(), dialogo.toPage());
    };
    const EnDialogo enDialogo(*m_procesador);
    if (!ZCTrabajoImpresion::Pregunta(*salida->m_impresora, padre, m_informe->GetNombre(), pagina, prepara, rango))
        return false;
    // The margins of the report come before those of the paper that has been chosen.
    PaginaPedida puesta;
    // Completa fills only what is still open. Margins named by the report stay, while paper and
    // orientation come from what the printer has after the dialog, even if the report asked for
    // others.
    puesta.margenes = pagina.margenes;
    salida->PonPagina(puesta.Completa(PaginaPedida::De(salida->m_impresora->pageLayout())));
    return true;
}

bool ZCImpresorInformes::InitPrinterLogicaDesdePreview(QWidget*)
{
    ZCGestorImpresorasLogicas::Conexion conexion;
    QPrinterInfo info;
    const ZCIdentificadorRef& impresora = GetImpresoraLogicaInforme(m_informe);
    // Neither a message nor a question here, and the present output stays as it was.
    if (impresora.IsEmpty() || !GetGestorImpresorasLogicas()->GetPrinter(impresora, conexion) ||
        !ZCGestorImpresorasLogicas::SystemBuscarPrinter(conexion.impresora, info))
        return false;
    PonConectada(info, conexion);
    return true;
}

void ZCImpresorInformes::PonConectada(const QPrinterInfo& info, const ZCGestorImpresorasLogicas::Conexion& conexion)
{
    auto salida = std::make_unique<ZCPrintOutputPrinter>(info, QPrinter::HighResolution);
    salida->SetBandeja(conexion.origenPapel, conexion.bandeja);
    // What was said in the dialog earlier is restored before the page is set, so that the report's
    // paper and margins are applied last.
    ZCTrabajoImpresion::PonElegido(*salida->m_impresora, conexion.elegido);
    m_salida = std::move(salida);
    InitPrinterAvanzado();
}

bool ZCImpresorInformes::InitLogica(QWidget* padre, const ZCIdentificadorRef& impresora)
{
    ZCGestorImpresorasLogicas::Conexion conexion;
    if (!impresora.IsEmpty() && GetGestorImpresorasLogicas()->GetPrinter(impresora, conexion)) {
        QPrinterInfo info;
        if (ZCGestorImpresorasLogicas::SystemBuscarPrinter(conexion.impresora, info)) {
            PonConectada(info, conexion);
            return true;
        }
        const QString motivo =
            tr("no se encuentra la impresora %1, conectada a %2").arg(conexion.impresora, impresora.ObtenerIDLegible());
        // Without an interface, or with no printer at all on this computer, asking for another one
        // would lead nowhere, so the reason is given instead.
        if (!m_procesador->HayInterfaz() || QPrinterInfo::availablePrinterNames().isEmpty())
            return Dice(motivo);
        const EnDialogo enDialogo(*m_procesador);
        if (!PreguntaPorOtraImpresora(padre, conexion.impresora))
            return false;
    }
    if (!m_procesador->HayInterfaz())
        return Dice(impresora.IsEmpty()
                        ? tr("no tiene impresora, y aquí no hay a quién preguntar por ella")
                        : tr("la impresora lógica %1 no está conectada").arg(impresora.ObtenerIDLegible()));
    if (!InitPrinterFromDialog(padre))
        return false;
    // Only noted: the connection changes after a run has succeeded, so a failed job leaves the old
    // one in force. An empty identifier means that there is nothing to connect.
    m_porConectar = impresora;
    return true;
}

void ZCImpresorInformes::ConectaElegida()
{
    // Emptied at once, so that the next run does not connect the same choice again.
    const ZCIdentificadorRef logica = std::exchange(m_porConectar, {});
    const auto* salida = qobject_cast<ZCPrintOutputPrinter*>(m_salida.get());
    if (logica.IsEmpty() || !salida)
        return;
    GetGestorImpresorasLogicas()->ConectaPrinter(logica, *salida->m_impresora);
}

QString ZCImpresorInformes::GetPathFichero()
{
    if (!TienePathFicheroInforme(m_informe) || m_procesador->GetTabladir().count() == 0)
        return {};
    // The name may depend on the record: it is that of the first one.
    m_leida = -1;
    // Sorting comes before reading: position 0 has to be the first record in the order of the
    // groupings, which need not be the first of the list as it came.
    if (!OrdenarSegunAgrupamientos() || !LeePosicion(0))
        return {};
    QString ruta = Calcula(GetPathFicheroInforme(m_informe)).GetTexto();
    // The missing folders are created here, before an output is opened for the path. A relative
    // path starts from the current directory.
    if (!ruta.isEmpty())
        QFileInfo(ruta).absoluteDir().mkpath(QStringLiteral("."));
    return ruta;
}

bool ZCImpresorInformes::InitPrinterFromInforme(QWidget* padre, const ZCMapObjeto* impresoraLogica)
{
    if (impresoraLogica)
        return InitLogica(padre, impresoraLogica->GetFullID());
    switch (GetSalidaInforme(m_informe)) {
    case salImpresoraPorDefecto:
        if (!InitPrinterDefault())
            return false;
        InitPrinterAvanzado();
        return true;
    case salImpresoraLogica: return InitLogica(padre, GetImpresoraLogicaInforme(m_informe));
    case salPreliminar: return InitPrinterModeHigh();
    case salFichero: {
        QString nombre;
        try {
            // This runs outside Imprime, which catches the errors of formulas during a run, so an
            // error in the path formula has to be caught here.
            nombre = GetPathFichero();
        } catch (const QString&) {
            return Dice(Fallo::Lanzado());
        }
        if (nombre.isEmpty() && !m_procesador->HayInterfaz())
            return Dice(tr("no dice en qué fichero ha de escribirse"));
        if (nombre.isEmpty()) {
            const EnDialogo enDialogo(*m_procesador);
            nombre = PideFicheroNuevo(padre, tr("Imprimir a fichero"), QStringLiteral("."),
                                      tr("Ficheros de impresión (*.pdf *.ps)"), QStringLiteral("pdf"));
        }
        // A name still empty means that the user has left the dialog, and the answer is false
        // without a message.
        return !nombre.isEmpty() && InitPrinterModeFile(nombre);
    }
    default: return InitPrinterFromDialog(padre);
    }
}
