/*
 * Prints a report to a printer or a file, and starts it when it is launched as an object. Static
 * initialisers put ImprimeInformeEn into the ImprimeInforme hook and register
 * EjecutarObjetoInforme as the launcher for moInforme. The launcher either opens a preview or
 * prints through the hook, which works on the list itself or on a duplicate of it.
 */
#include "clientgui/reports/ZCImpresorInformes.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/kinds/Informe.h"
#include "core/process/CursorNormal.h"
#include "core/values/ZCGestorMensajes.h"

// The one function that prints a report, and what happens when one is launched.

bool ImprimeInformeEn(ZCProcesadorListaClient* lista, const ZCMapObjeto* informe, const DestinoInforme& destino,
                      QWidget* padre)
{
    lista->TomaLoDeAhora();
    // Objects in memory print as they are; of all others a copy, because printing sorts.
    const bool propio = lista->m_pMOMain == informe && lista->m_bObjetoMemoria;
    // The list itself is used only when it already runs this report and its objects are in memory.
    // A failed duplicate ends the run before a printer is prepared.
    auto* copia = propio ? lista : qobject_cast<ZCProcesadorListaClient*>(lista->DuplicarProcesador());
    if (!copia)
        return false;
    if (!propio)
        copia->InitObjetoMain(informe);
    ZCProcesador& raiz = *lista->GetProcesadorPrincipal();
    if (!copia->m_pParentWidget)
        copia->m_pParentWidget = padre ? padre : raiz.m_pParentWidget.data();
    if (!propio)
        copia->m_llamador = &raiz;
    const CursorNormal cursor(*lista);
    ZCImpresorInformes impresor(copia);
    impresor.SetError(destino.error);
    ZCTrabajoImpresion::BuscaServidor();
    bool preparado = false;
    switch (destino.que) {
    case DestinoInforme::Impresora:
        preparado = impresor.InitPrinterFromSysPrinter(destino.nombre, destino.altaResolucion);
        break;
    case DestinoInforme::Fichero: preparado = impresor.InitPrinterModeFile(destino.nombre); break;
    default: preparado = impresor.InitPrinterFromInforme(padre, destino.impresoraLogica); break;
    }
    // Merged before Run, and also when preparation failed, so the root keeps the flag whatever
    // follows.
    raiz.m_haPreguntado |= copia->m_haPreguntado;
    const bool impreso = preparado && impresor.Run();
    // What lies in a printer is not printed again when the server undoes the transaction.
    if (impreso && impresor.GetNumeroPaginas() > 0 && destino.que != DestinoInforme::Fichero)
        ZCProcesador::AnotaHecho();
    return impreso;
}

namespace {

const bool puesto = [] {
    ImprimeInforme = ImprimeInformeEn;
    return true;
}();

ZCProcesador* EjecutarObjetoInforme(const ZCMapObjeto* informe, ZCProcesador* procesador, bool& ok, QWidget* padre)
{
    // Set first, so the early returns below report failure.
    ok = false;
    auto* lista = qobject_cast<ZCProcesadorListaClient*>(procesador);
    if (!lista)
        return nullptr;
    if (GetSalidaInforme(informe) == salPreliminar && lista->HayInterfaz()) {
        if (lista->m_pMOMain == informe) {
            ok = LanzarObjetoPVC(lista, padre);
            return nullptr;
        }
        // The duplicate lives only until LanzarObjetoPVC has returned.
        const std::unique_ptr<ZCProcesador> copia(lista->DuplicarProcesador());
        if (copia) {
            copia->InitObjetoMain(informe);
            ok = LanzarObjetoPVC(copia.get(), padre);
        }
        return nullptr;
    }
    // With an interface an empty list only gives a message and ok stays false; without one the
    // report is printed even so.
    if (lista->GetTabladir().count() == 0 && lista->HayInterfaz())
        GetGestorMensajes()->Send(
            QCoreApplication::translate("ZCImpresorInformes", "Informe %1: no hay nada que imprimir")
                .arg(informe->GetNombre()));
    else
        ok = ImprimeInforme(lista, informe, {}, padre);
    // Reached after printing and after the message alike, so a result that is not null does not
    // mean success; ok tells that.
    return lista->DuplicarProcesador();
}

const RegistraLanzador informes({moInforme}, EjecutarObjetoInforme);

} // namespace
