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

#include <QCoreApplication>
#include <QDir>
#include <QPointer>

#include <iterator>
#include <utility>

// Instructions that print the list on which they work. One that fails ends the run: what comes after it would count on
// a file that is not there, or is an older one.

namespace {

/// Nothing has gone wrong, but the user may have given up.
void ExigeEscrito(const ZCPaso& paso, bool escrito, const QString& ruta)
{
    if (!escrito && !paso.hayQueFinalizar())
        throw QCoreApplication::translate("ZCImpresorInformes", "Se ha cancelado. No se ha escrito %1")
            .arg(QDir::toNativeSeparators(ruta));
}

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
    QString error;
    destino.error = &error;
    const bool impreso =
        ImprimeInforme(static_cast<ZCProcesadorListaClient*>(&paso.lista()), informe, destino, raiz.m_pParentWidget);
    if (!error.isEmpty())
        throw error;
    if (!impreso && raiz.m_haPreguntado) {
        informeRenunciado = informe;
        quienRenuncia = &raiz;
    }
    raiz.m_haPreguntado |= habiaPreguntado;
}

void ExportarInforme(ZCPaso& paso)
{
    const ZCMapObjeto* informe = GetEstibador()->GetObjeto(moInforme, paso.ref(1));
    if (!informe)
        return;
    const QString ruta = paso.valor(2).GetTexto();
    QString error;
    const bool escrito =
        ImprimeInforme(static_cast<ZCProcesadorListaClient*>(&paso.lista()), informe,
                       {DestinoInforme::Fichero, nullptr, ruta, true, &error}, paso.principal().m_pParentWidget);
    if (!error.isEmpty())
        throw error;
    ExigeEscrito(paso, escrito, ruta);
}

/// Parameters 1 and 2 give the definition, as a text or as the path of a file; `parametros` is where its parameters
/// are. What `corre` answers; throws what has gone wrong.
bool ConInformeExterno(ZCPaso& paso, int parametros, const std::function<bool(ZCNCReportImpresorInformes&)>& corre)
{
    auto* copia = qobject_cast<ZCProcesadorListaClient*>(paso.lista().DuplicarProcesador());
    if (!copia)
        return false;
    copia->m_pParentWidget = paso.principal().m_pParentWidget;
    QString error;
    ZCNCReportImpresorInformes informe(copia);
    informe.SetError(&error);
    const int origen = paso.entero(1);
    if (origen == 0)
        informe.SetDefinicion(paso.valor(2).GetTexto());
    else if (origen == 1)
        informe.SetFicheroDefinicion(paso.valor(2).GetTexto());
    if (!paso.vacio(parametros))
        informe.SetParametros(paso.valor(parametros).GetTexto());
    const CursorNormal cursor(paso.procesador);
    const bool hecho = corre(informe);
    if (!error.isEmpty())
        throw error;
    return hecho;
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
    QWidget* padre = paso.principal().m_pParentWidget;
    if (ConInformeExterno(paso, 5, [&](ZCNCReportImpresorInformes& informe) {
            return logica ? informe.RunToPrinter(1, logica, padre) : informe.RunToPrinter(1, !porDefecto, padre, {});
        }))
        ZCProcesador::AnotaHecho(); // paper does not come back when the run is tried again
}

void InformeExternoExportar(ZCPaso& paso)
{
    using Escribe = bool (ZCNCReportImpresorInformes::*)(const QString&);
    constexpr Escribe formatos[] = {&ZCNCReportImpresorInformes::RunToPDF, &ZCNCReportImpresorInformes::RunToSVG,
                                    &ZCNCReportImpresorInformes::RunToImage, &ZCNCReportImpresorInformes::RunToHTML};
    const int formato = paso.entero(3);
    const QString ruta = paso.valor(4).GetTexto();
    if (formato < 0 || formato >= int(std::size(formatos)))
        return;
    const bool escrito = ConInformeExterno(
        paso, 5, [&](ZCNCReportImpresorInformes& informe) { return (informe.*formatos[formato])(ruta); });
    ExigeEscrito(paso, escrito, ruta);
}

void InformeExternoPrevisualizar(ZCPaso& paso)
{
    ConInformeExterno(paso, 3, [](ZCNCReportImpresorInformes& informe) { return informe.RunToQtPreview(); });
}

void InformeExternoTexto(ZCPaso& paso)
{
    const bool esFichero = paso.entero(3) == 1;
    const QString plantilla = paso.valor(4).GetTexto();
    const QString ruta = paso.valor(5).GetTexto();
    const bool escrito = ConInformeExterno(
        paso, 6, [&](ZCNCReportImpresorInformes& informe) { return informe.RunToText(ruta, plantilla, esFichero); });
    ExigeEscrito(paso, escrito, ruta);
}

const RegistraEjecutores deInformes({{ejLista, ciImprimirInforme, ImprimirInforme},
                                     {ejLista, ciExportarInformeAFichero, ExportarInforme},
                                     {ejSoloCliente, ciInformeExternoEditar, InformeExternoEditar},
                                     {ejLista, ciInformeExternoImprimir, InformeExternoImprimir},
                                     {ejLista, ciInformeExternoExportarAFichero, InformeExternoExportar},
                                     {ejLista, ciInformeExternoPrevisualizar, InformeExternoPrevisualizar},
                                     {ejLista, ciInformeExternoExportarAFicheroTexto, InformeExternoTexto}});

} // namespace
