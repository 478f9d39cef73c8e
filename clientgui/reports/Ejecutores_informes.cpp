#include "clientgui/reports/ZCNCReportImpresorInformes.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRun.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/CompruebaLeido.h"
#include "core/process/CursorNormal.h"
#include "core/process/Ejecutores.h"
#include "core/store/ZCInstancia.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Fallo.h"
#include "core/values/ZCMessageBox.h"
#include "devgui/designers/reports/ZCNCReportDesignerMap.h"

#include <QCoreApplication>
#include <QDir>

#include <iterator>
#include <utility>

// Instructions that print the list on which they work.

namespace {

/// A run that lacks what could not be read leaves it to the session to say so, and that knows of no file.
void ExigeLeidoPara(const QString& ruta)
{
    try {
        CompruebaLeido();
    } catch (...) {
        SendMensajeError(QCoreApplication::translate("ZCImpresorInformes",
                                                     "No se ha escrito %1: hay datos que no se han podido leer.")
                             .arg(QDir::toNativeSeparators(ruta)),
                         ZCGestorMensajes::Aviso);
        throw;
    }
}

/// Without its file the run ends: what comes next would count on it, and find an older one. `error` is empty when the
/// user has given up.
void ExigeEscrito(const ZCPaso& paso, bool escrito, const QString& error, const QString& ruta)
{
    if (!escrito)
        ExigeLeidoPara(ruta);
    if (!error.isEmpty())
        throw error;
    if (!escrito && !paso.hayQueFinalizar())
        throw QCoreApplication::translate("ZCImpresorInformes", "Se ha cancelado. No se ha escrito %1")
            .arg(QDir::toNativeSeparators(ruta));
}

/// Without paper it may go on: somebody issues an invoice on a computer that has no printer. He decides, and may put
/// the printer in order first. True to try again. `siguientes`: his "no" to the printer holds for those that follow.
bool PreguntaSiReintenta(ZCPaso& paso, const QString& error, bool siguientes)
{
    if (error.isEmpty())
        return false;
    if (!paso.procesador.HayInterfaz())
        throw Fallo(error);
    QStringList frases{error, QString()};
    const int impresos = paso.principal().m_impresos;
    if (siguientes && impresos > 0)
        frases << QCoreApplication::translate("ZCImpresorInformes", "Antes se han impreso %1.").arg(impresos);
    frases << QCoreApplication::translate("ZCImpresorInformes", "¿Seguir sin imprimir?");
    if (siguientes)
        frases << QCoreApplication::translate("ZCImpresorInformes", "«Sí» vale también para los que vengan después.");
    const EnDialogo dialogo(paso.procesador);
    const auto respuesta = ZCMessageBox::question(
        paso.principal().m_pParentWidget, QCoreApplication::translate("ZCImpresorInformes", "Imprimir"),
        frases.join(QLatin1Char('\n')), 0, QMessageBox::Retry | QMessageBox::Yes | QMessageBox::No, QMessageBox::Retry);
    if (respuesta != QMessageBox::Retry && respuesta != QMessageBox::Yes)
        throw Fallo(error, 0, true);
    return respuesta == QMessageBox::Retry;
}

void ImprimirInforme(ZCPaso& paso)
{
    const ZCMapObjeto* informe = GetEstibador()->GetObjeto(moInforme, paso.ref(1));
    ZCProcesador& raiz = paso.principal();
    if (!informe || informe == raiz.m_informeRenunciado)
        return;
    DestinoInforme destino;
    destino.impresoraLogica = GetEstibador()->GetObjeto(moImpresoraLogica, paso.ref(2));
    const bool habiaPreguntado = std::exchange(raiz.m_haPreguntado, false);
    QString error;
    destino.error = &error;
    bool impreso = false;
    do {
        error.clear();
        impreso = ImprimeInforme(static_cast<ZCProcesadorListaClient*>(&paso.lista()), informe, destino,
                                 raiz.m_pParentWidget);
    } while (!impreso && PreguntaSiReintenta(paso, error, true));
    raiz.m_impresos += impreso;
    if (!impreso && raiz.m_haPreguntado)
        raiz.m_informeRenunciado = informe;
    raiz.m_haPreguntado |= habiaPreguntado;
}

void ExportarInforme(ZCPaso& paso)
{
    const ZCMapObjeto* informe = GetEstibador()->GetObjeto(moInforme, paso.ref(1));
    if (!informe)
        return;
    const QString ruta = paso.valor(2).GetTexto();
    ExigeLeidoPara(ruta); // a list that could not be read is not an empty one
    QString error;
    const bool escrito =
        ImprimeInforme(static_cast<ZCProcesadorListaClient*>(&paso.lista()), informe,
                       {DestinoInforme::Fichero, nullptr, ruta, true, &error}, paso.principal().m_pParentWidget);
    ExigeEscrito(paso, escrito, error, ruta);
}

/// Parameters 1 and 2 give the definition, as a text or as the path of a file; `parametros` is where its parameters
/// are. What `corre` answers.
bool ConInformeExterno(ZCPaso& paso, int parametros, QString& error,
                       const std::function<bool(ZCNCReportImpresorInformes&)>& corre)
{
    paso.lista().TomaLoDeAhora();
    auto* copia = qobject_cast<ZCProcesadorListaClient*>(paso.lista().DuplicarProcesador());
    if (!copia)
        return false;
    copia->m_pParentWidget = paso.principal().m_pParentWidget;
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
    return corre(informe);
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
    const EnDialogo dialogo(paso.procesador); // in which somebody may choose a printer
    QString error;
    bool impreso = false;
    do {
        error.clear();
        impreso = ConInformeExterno(paso, 5, error, [&](ZCNCReportImpresorInformes& informe) {
            return logica ? informe.RunToPrinter(1, logica, padre) : informe.RunToPrinter(1, !porDefecto, padre, {});
        });
    } while (!impreso && PreguntaSiReintenta(paso, error, false));
    if (impreso)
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
    ExigeLeidoPara(ruta);
    QString error;
    const bool escrito = ConInformeExterno(
        paso, 5, error, [&](ZCNCReportImpresorInformes& informe) { return (informe.*formatos[formato])(ruta); });
    ExigeEscrito(paso, escrito, error, ruta);
}

void InformeExternoPrevisualizar(ZCPaso& paso)
{
    const EnDialogo dialogo(paso.procesador);
    QString error;
    ConInformeExterno(paso, 3, error, [](ZCNCReportImpresorInformes& informe) { return informe.RunToQtPreview(); });
    if (!error.isEmpty())
        SendMensajeError(error, ZCGestorMensajes::Critico);
}

void InformeExternoTexto(ZCPaso& paso)
{
    const bool esFichero = paso.entero(3) == 1;
    const QString plantilla = paso.valor(4).GetTexto();
    const QString ruta = paso.valor(5).GetTexto();
    ExigeLeidoPara(ruta);
    QString error;
    const bool escrito = ConInformeExterno(paso, 6, error, [&](ZCNCReportImpresorInformes& informe) {
        return informe.RunToText(ruta, plantilla, esFichero);
    });
    ExigeEscrito(paso, escrito, error, ruta);
}

const RegistraEjecutores deInformes({{ejLista, ciImprimirInforme, ImprimirInforme},
                                     {ejLista, ciExportarInformeAFichero, ExportarInforme},
                                     {ejSoloCliente, ciInformeExternoEditar, InformeExternoEditar},
                                     {ejLista, ciInformeExternoImprimir, InformeExternoImprimir},
                                     {ejLista, ciInformeExternoExportarAFichero, InformeExternoExportar},
                                     {ejLista, ciInformeExternoPrevisualizar, InformeExternoPrevisualizar},
                                     {ejLista, ciInformeExternoExportarAFicheroTexto, InformeExternoTexto}});

} // namespace
