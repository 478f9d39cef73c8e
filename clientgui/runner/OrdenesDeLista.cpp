#include "clientgui/runner/OrdenesDeLista.h"

#include "basegui/app/ZCMainWindow.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/widgets/ZCMenuListas.h"

#include <QApplication>
#include <QStatusBar>

template<auto orden>
static void EnLaFicha(ZCPVControl& lista)
{
    if (lista.GetCurrentPundir() == ZCPVControl::sinPundir)
        DiQueFalta(ZCPVControl::tr("Elija antes una ficha en la lista."));
    else
        (lista.*orden)();
}

OrdenDeLista GetOrdenDeLista(EMIComandoAction comando)
{
    static const QMap<EMIComandoAction, OrdenDeLista> ordenes = {
        {accFichaAlta, [](ZCPVControl& lista) { lista.onFormularioAlta(); }},
        {accFichaModificacion, EnLaFicha<&ZCPVControl::onFormularioModificacion>},
        {accFichaBaja, EnLaFicha<&ZCPVControl::onFormularioBaja>},
        {accListaInvertir, [](ZCPVControl& lista) { lista.onInvertirOrden(); }},
        {accListaFiltrar, [](ZCPVControl& lista) { lista.onFiltrar(); }},
        {accListaReordenar, [](ZCPVControl& lista) { lista.onOrdenar(); }},
        {accListaModificarCampo, [](ZCPVControl& lista) { lista.onModificarCampo(); }},
        {accListaModificarCampoCondicionado, [](ZCPVControl& lista) { lista.onModificarCampoSi(); }},
        {accListaQuitarSeleccionado, EnLaFicha<&ZCPVControl::onQuitar>},
    };
    return ordenes.value(comando);
}

void ConectaOrdenesDeLista(ZCMenuListas* menu, const std::function<void(EMIComandoAction)>& manda)
{
    static const QMap<int, EMIComandoAction> comandos = {
        {ZCMenuListas::Alta, accFichaAlta},
        {ZCMenuListas::Modificacion, accFichaModificacion},
        {ZCMenuListas::Baja, accFichaBaja},
        {ZCMenuListas::Invertir, accListaInvertir},
        {ZCMenuListas::Filtrar, accListaFiltrar},
        {ZCMenuListas::Ordenar, accListaReordenar},
        {ZCMenuListas::Partir, accListaPartir},
        {ZCMenuListas::Multipartir, accListaMultipartir},
        {ZCMenuListas::Quitar, accListaQuitarSeleccionado},
        {ZCMenuListas::Duplicados, accListaCamposDuplicados},
        {ZCMenuListas::ModificaCampo, accListaModificarCampo},
        {ZCMenuListas::ModificaCampoSi, accListaModificarCampoCondicionado},
        {ZCMenuListas::VistaSeleccionados, accListaConSeleccionados},
        {ZCMenuListas::Maestros, accNavegarMaestros},
        {ZCMenuListas::Plurales, accNavegarPluralesDeUno},
        {ZCMenuListas::PluralesDeTodos, accNavegarPluralesDeTodos},
        {ZCMenuListas::OtroVisor, accListaOtroVisor},
    };
    for (auto i = menu->m_mpActions.cbegin(); i != menu->m_mpActions.cend(); ++i) {
        const auto comando = comandos.constFind(i.key());
        if (comando != comandos.cend())
            QObject::connect(i.value(), &QAction::triggered, menu, [manda, c = *comando] { manda(c); });
    }
}

void DiQueFalta(const QString& texto)
{
    constexpr int ms = 10000;
    ZCMainWindow* ventana = GetMainWindow();
    if (QApplication::activeModalWidget())
        GetGestorMensajes()->Send(texto);
    else if (ventana)
        ventana->statusBar()->showMessage(texto, ms);
}
