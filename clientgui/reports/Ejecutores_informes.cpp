#include "clientgui/reports/ZCNCReportImpresorInformes.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRun.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/CursorNormal.h"
#include "core/process/Ejecutores.h"
#include "core/store/ZCInstancia.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/designers/reports/ZCNCReportDesignerMap.h"

#include <QPointer>

#include <utility>

// Instructions that print the list on which they work.

namespace {

/// The report that somebody did not want to print when asked where, and the run. Whoever goes through many records is
/// not asked once more for each of them.
thread_local const ZCMapObjeto* informeRenunciado = nullptr;
thread_local QPointer<ZCProcesador> quienRenuncia;

void ImprimirInforme(ZCPaso& paso)
{
    const ZCMapObjeto* informe = GetEstibador()->GetObjeto(moInforme, paso.ref(1));
    ZCProcesador& raiz = paso.principal();
    // A new run has not asked yet.
    if (!informe || (informe == informeRenunciado && quienRenuncia == &raiz && raiz.m_haPreguntado))
        return;
    DestinoInforme destino;
    destino.impresoraLogica = GetEstibador()->GetObjeto(moImpresoraLogica, paso.ref(2));
    const bool habiaPreguntado = std::exchange(raiz.m_haPreguntado, false);
    const bool impreso =
        ImprimeInforme(static_cast<ZCProcesadorListaClient*>(&paso.lista()), informe, destino, raiz.m_pParentWidget);
    if (!impreso && raiz.m_haPreguntado) {
        informeRenunciado = informe;
        quienRenuncia = &raiz;
    }
    raiz.m_haPreguntado |= habiaPreguntado;
}

void ExportarInforme(ZCPaso& paso)
{
    const ZCMapObjeto* informe = GetEstibador()->GetObjeto(moInforme, paso.ref(1));
    if (informe)
        ImprimeInforme(static_cast<ZCProcesadorListaClient*>(&paso.lista()), informe,
                       {DestinoInforme::Fichero, nullptr, paso.valor(2).GetTexto(), true},
                       paso.principal().m_pParentWidget);
}

/// Parameters 1 and 2 give the definition, as a text or as the path of a file; `parametros` is where its parameters
/// are.
void ConInformeExterno(ZCPaso& paso, int parametros, const std::function<void(ZCNCReportImpresorInformes&)>& corre)
{
    auto* copia = qobject_cast<ZCProcesadorListaClient*>(paso.lista().DuplicarProcesador());
    if (!copia)
        return;
    copia->m_pParentWidget = paso.principal().m_pParentWidget;
    ZCNCReportImpresorInformes informe(copia);
    const int origen = paso.entero(1);
    if (origen == 0)
        informe.SetDefinicion(paso.valor(2).GetTexto());
    else if (origen == 1)
        informe.SetFicheroDefinicion(paso.valor(2).GetTexto());
    if (!paso.vacio(parametros))
        informe.SetParametros(paso.valor(parametros).GetTexto());
    const CursorNormal cursor(paso.procesador);
    corre(informe);
}

/// People change the definition themselves; nobody is there to do it without a window.
void InformeExternoEditar(ZCPaso& paso)
{
    const QString ruta = paso.valor(1).GetTexto();
    if (ruta.isEmpty() || !paso.procesador.HayInterfaz())
        return;
    const ZCMainSucursalRun* raiz = GetGestorSucursalesRun()->m_raiz;
    const ZCInstancia* instancia = raiz ? raiz->GetInstancia() : nullptr;
    ZCNCReportDesignerMap disenador(instancia ? instancia->m_caja : nullptr);
    disenador.m_aFicheros = QStringList{ruta};
    const EnDialogo dialogo(paso.procesador);
    disenador.ExecDialog(paso.principal().m_pParentWidget);
}

void InformeExternoImprimir(ZCPaso& paso)
{
    const ZCMapObjeto* logica = GetEstibador()->GetObjeto(moImpresoraLogica, paso.ref(4));
    const bool porDefecto = !paso.valor(3).GetValor().IsZero();
    ConInformeExterno(paso, 5, [&](ZCNCReportImpresorInformes& informe) {
        QWidget* padre = paso.principal().m_pParentWidget;
        const bool impreso =
            logica ? informe.RunToPrinter(1, logica, padre) : informe.RunToPrinter(1, !porDefecto, padre, {});
        if (impreso)
            ZCProcesador::AnotaHecho(); // paper does not come back when the run is tried again
    });
}

void InformeExternoExportar(ZCPaso& paso)
{
    const int formato = paso.entero(3);
    const QString ruta = paso.valor(4).GetTexto();
    ConInformeExterno(paso, 5, [&](ZCNCReportImpresorInformes& informe) {
        switch (formato) {
        case 0: informe.RunToPDF(ruta); break;
        case 1: informe.RunToSVG(ruta); break;
        case 2: informe.RunToImage(ruta); break;
        case 3: informe.RunToHTML(ruta); break;
        default: break;
        }
    });
}

void InformeExternoPrevisualizar(ZCPaso& paso)
{
    ConInformeExterno(paso, 3, [](ZCNCReportImpresorInformes& informe) { informe.RunToQtPreview(); });
}

void InformeExternoTexto(ZCPaso& paso)
{
    const bool esFichero = paso.entero(3) == 1;
    const QString plantilla = paso.valor(4).GetTexto();
    const QString ruta = paso.valor(5).GetTexto();
    ConInformeExterno(paso, 6,
                      [&](ZCNCReportImpresorInformes& informe) { informe.RunToText(ruta, plantilla, esFichero); });
}

const RegistraEjecutores deInformes({{ejLista, ciImprimirInforme, ImprimirInforme},
                                     {ejLista, ciExportarInformeAFichero, ExportarInforme},
                                     {ejSoloCliente, ciInformeExternoEditar, InformeExternoEditar},
                                     {ejLista, ciInformeExternoImprimir, InformeExternoImprimir},
                                     {ejLista, ciInformeExternoExportarAFichero, InformeExternoExportar},
                                     {ejLista, ciInformeExternoPrevisualizar, InformeExternoPrevisualizar},
                                     {ejLista, ciInformeExternoExportarAFicheroTexto, InformeExternoTexto}});

} // namespace
