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

#include <QPrintDialog>
#include <QPrinter>
#include <QPrinterInfo>

// Where a report goes, and on what paper.

void ZCImpresorInformes::InitPrinterAvanzado(bool paginaEntera)
{
    SetRangoPaginas(0, 0);
    if (m_pagina.isValid()) {
        m_salida->SetPageLayout(m_pagina);
        return;
    }
    m_salida->SetOrientation(GetOrientacionQtInforme(m_informe));
    if (GetPaperSizeInforme(m_informe) != psPorDefecto)
        m_salida->SetPaperSize(GetPaperSizeQtInforme(m_informe));
    InitPrinterMargenes(paginaEntera);
}

void ZCImpresorInformes::InitPrinterMargenes(bool paginaEntera)
{
    const EMIMargenInforme margen = GetMargenInforme(m_informe);
    if (m_pagina.isValid())
        return;
    if (margen != marFijo && margen != marNinguno)
        return;
    constexpr qreal centesimas = 100;
    const QMarginsF margenes =
        margen == marNinguno ? QMarginsF()
                             : QMarginsF(GetMargenIzquierdoInforme(m_informe), GetMargenSuperiorInforme(m_informe),
                                         GetMargenDerechoInforme(m_informe), GetMargenInferiorInforme(m_informe)) /
                                   centesimas;
    if (!m_salida->SetPageMargins(margenes, QPageLayout::Inch) && paginaEntera) {
        m_salida->SetFullPage(true);
        m_salida->SetPageMargins(margenes, QPageLayout::Inch);
    }
}

bool ZCImpresorInformes::InitPrinterModeScreen()
{
    m_salida = std::make_unique<ZCPrintOutputPrinter>(QPrinter::ScreenResolution);
    InitPrinterAvanzado(false);
    return true;
}

bool ZCImpresorInformes::InitPrinterModeHigh()
{
    m_salida = std::make_unique<ZCPrintOutputPrinter>(QPrinter::HighResolution);
    InitPrinterAvanzado(true);
    return true;
}

bool ZCImpresorInformes::InitPrinterDefault()
{
    const QPrinterInfo info = QPrinterInfo::defaultPrinter();
    m_salida.reset();
    if (info.isNull())
        return Dice(tr("este ordenador no tiene una impresora por defecto"));
    m_salida = std::make_unique<ZCPrintOutputPrinter>(info, QPrinter::HighResolution);
    SetRangoPaginas(0, 0);
    return true;
}

bool ZCImpresorInformes::InitPrinterModeFile(const QString& fichero)
{
    if (fichero.endsWith(QLatin1String(".pdf"), Qt::CaseInsensitive) && EsModoBetaTester(QStringLiteral("pdfWriter")))
        m_salida = std::make_unique<ZCPrintOutputPdfWriter>(fichero);
    else
        m_salida = std::make_unique<ZCPrintOutputPrinter>(fichero);
    InitPrinterAvanzado(false);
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
    InitPrinterAvanzado(true);
    return true;
}

bool ZCImpresorInformes::InitPrinterFromDialog(QWidget* padre)
{
    if (!m_procesador->HayInterfaz())
        return Dice(tr("no tiene impresora, y aquí no hay a quién preguntar por ella"));
    auto* salida = qobject_cast<ZCPrintOutputPrinter*>(m_salida.get());
    if (!salida) {
        salida = new ZCPrintOutputPrinter();
        m_salida.reset(salida);
    }
    InitPrinterAvanzado(true);
    const EnPregunta enDialogo(*m_procesador);
    ZCTrabajoImpresion::Propon(*salida->m_impresora, m_informe->GetNombre());
    QPrintDialog dialogo(salida->m_impresora, padre);
    dialogo.setWindowTitle(tr("Informe: %1").arg(m_informe->GetNombre()));
    dialogo.setOption(QAbstractPrintDialog::PrintToFile);
    dialogo.setOption(QAbstractPrintDialog::PrintPageRange);
    const bool aceptado = dialogo.exec() == QDialog::Accepted;
    InitPrinterMargenes(true);
    const bool todas = dialogo.printRange() != QAbstractPrintDialog::PageRange;
    SetRangoPaginas(todas ? 0 : dialogo.fromPage(), todas ? 0 : dialogo.toPage());
    return aceptado;
}

bool ZCImpresorInformes::InitPrinterLogicaDesdePreview(QWidget*)
{
    ZCGestorImpresorasLogicas::Conexion conexion;
    QPrinterInfo info;
    const ZCIdentificadorRef& impresora = GetImpresoraLogicaInforme(m_informe);
    if (impresora.IsEmpty() || !GetGestorImpresorasLogicas()->GetPrinter(impresora, conexion) ||
        !ZCGestorImpresorasLogicas::SystemBuscarPrinter(conexion.impresora, info))
        return false;
    m_salida = std::make_unique<ZCPrintOutputPrinter>(info, QPrinter::HighResolution);
    InitPrinterAvanzado(true);
    m_salida->SetPaperSource(conexion.origenPapel);
    return true;
}

bool ZCImpresorInformes::InitLogica(QWidget* padre, const ZCIdentificadorRef& impresora)
{
    ZCGestorImpresorasLogicas::Conexion conexion;
    if (!impresora.IsEmpty() && GetGestorImpresorasLogicas()->GetPrinter(impresora, conexion)) {
        QPrinterInfo info;
        if (!ZCGestorImpresorasLogicas::SystemBuscarPrinter(conexion.impresora, info))
            return Dice(tr("no se encuentra la impresora %1, conectada a %2")
                            .arg(conexion.impresora, impresora.ObtenerIDLegible()));
        m_salida = std::make_unique<ZCPrintOutputPrinter>(info, QPrinter::HighResolution);
        InitPrinterAvanzado(true);
        m_salida->SetPaperSource(conexion.origenPapel);
        return true;
    }
    if (!m_procesador->HayInterfaz())
        return Dice(impresora.IsEmpty()
                        ? tr("no tiene impresora, y aquí no hay a quién preguntar por ella")
                        : tr("la impresora lógica %1 no está conectada").arg(impresora.ObtenerIDLegible()));
    if (!InitPrinterFromDialog(padre))
        return false;
    QPrinterInfo info;
    if (!impresora.IsEmpty() && ZCGestorImpresorasLogicas::SystemBuscarPrinter(m_salida->GetName(), info)) {
        GetGestorImpresorasLogicas()->AddPrinter(impresora, info.printerName(), m_salida->GetPaperSource());
        GetGestorImpresorasLogicas()->SaveAll();
    }
    return true;
}

QString ZCImpresorInformes::GetPathFichero()
{
    if (!TienePathFicheroInforme(m_informe) || m_procesador->GetTabladir().count() == 0)
        return {};
    // The name may depend on the record: it is that of the first one.
    m_leida = -1;
    if (!OrdenarSegunAgrupamientos() || !LeePosicion(0))
        return {};
    return Calcula(GetPathFicheroInforme(m_informe)).GetTexto();
}

bool ZCImpresorInformes::InitPrinterFromInforme(QWidget* padre, const ZCMapObjeto* impresoraLogica)
{
    if (impresoraLogica)
        return InitLogica(padre, impresoraLogica->GetFullID());
    switch (GetSalidaInforme(m_informe)) {
    case salImpresoraPorDefecto:
        if (!InitPrinterDefault())
            return false;
        InitPrinterAvanzado(true);
        return true;
    case salImpresoraLogica: return InitLogica(padre, GetImpresoraLogicaInforme(m_informe));
    case salPreliminar: return InitPrinterModeHigh();
    case salFichero: {
        QString nombre;
        try {
            nombre = GetPathFichero();
        } catch (const QString&) {
            return Dice(Fallo::Lanzado());
        }
        if (nombre.isEmpty() && !m_procesador->HayInterfaz())
            return Dice(tr("no dice en qué fichero ha de escribirse"));
        if (nombre.isEmpty()) {
            const EnPregunta enDialogo(*m_procesador);
            nombre = PideFicheroNuevo(padre, tr("Imprimir a fichero"), QStringLiteral("."),
                                      tr("Ficheros de impresión (*.pdf *.ps)"), QStringLiteral("pdf"));
        }
        return !nombre.isEmpty() && InitPrinterModeFile(nombre);
    }
    default: return InitPrinterFromDialog(padre);
    }
}
