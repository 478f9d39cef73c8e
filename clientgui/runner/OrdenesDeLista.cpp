/*
 * Ties commands to the list methods that carry them out, and menu entries to commands.
 * GetOrdenDeLista hands out instances of two function templates, which first check whether a
 * record is chosen, where one is needed, and whether the view is a tree that rules the order out.
 * A refused order ends in DiQueFalta, which tells the reason instead of calling the method.
 */
#include "clientgui/runner/OrdenesDeLista.h"

#include "basegui/app/ZCMainWindow.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/widgets/ZCMenuListas.h"

#include <QApplication>
#include <QStatusBar>

/// Trees keep their records in order by themselves, and one of several tables all of them.
enum EArboles { EnTodos, EnLosDeUnaTabla, EnNinguno };

// `orden` is fixed at compile time, so an instance is a plain function that fits OrdenDeLista.
// With EnLosDeUnaTabla only the tree of several tables is refused, with EnNinguno both kinds, with
// EnTodos none.
template<auto orden, EArboles arboles = EnTodos>
static void EnLaLista(ZCPVControl& lista)
{
    if ((arboles != EnTodos && lista.GetTipo() == ZCPVControl::DataViewMultiViewTree) ||
        (arboles == EnNinguno && lista.GetTipo() == ZCPVControl::DataViewTree))
        DiQueFalta(ZCPVControl::tr("Eso no se puede hacer en un árbol. Hágalo en una lista."));
    else
        (lista.*orden)();
}

// The chosen record is checked first, so without one a tree gives this message too, and not the
// one about trees.
template<auto orden, EArboles arboles = EnTodos>
static void EnLaFicha(ZCPVControl& lista)
{
    if (lista.GetCurrentPundir() == ZCPVControl::sinPundir)
        DiQueFalta(ZCPVControl::tr("Elija antes una ficha en la lista."));
    else
        EnLaLista<orden, arboles>(lista);
}

OrdenDeLista GetOrdenDeLista(EMIComandoAction comando)
{
    static const QMap<EMIComandoAction, OrdenDeLista> ordenes = {
        {accFichaAlta, EnLaLista<&ZCPVControl::onFormularioAlta>},
        {accFichaModificacion, EnLaFicha<&ZCPVControl::onFormularioModificacion>},
        {accFichaBaja, EnLaFicha<&ZCPVControl::onFormularioBaja, EnLosDeUnaTabla>},
        {accListaInvertir, EnLaLista<&ZCPVControl::onInvertirOrden, EnNinguno>},
        {accListaFiltrar, EnLaLista<&ZCPVControl::onFiltrar, EnLosDeUnaTabla>},
        {accListaReordenar, EnLaLista<&ZCPVControl::onOrdenar, EnNinguno>},
        {accListaModificarCampo, EnLaLista<&ZCPVControl::onModificarCampo, EnLosDeUnaTabla>},
        {accListaModificarCampoCondicionado, EnLaLista<&ZCPVControl::onModificarCampoSi, EnLosDeUnaTabla>},
        {accListaQuitarSeleccionado, EnLaFicha<&ZCPVControl::onQuitar, EnLosDeUnaTabla>},
    };
    // For a command that is not in the map, value() gives a default-constructed pointer, which is
    // null.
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
    // `menu` is the context of the connections, so they end with it. Each lambda holds its own
    // copy of `manda`, which need not outlive this call.
    for (auto i = menu->m_mpActions.cbegin(); i != menu->m_mpActions.cend(); ++i) {
        const auto comando = comandos.constFind(i.key());
        if (comando != comandos.cend())
            QObject::connect(i.value(), &QAction::triggered, menu, [manda, c = *comando] { manda(c); });
    }
}

namespace {

/// Behind a menu that closes the mouse is on something else, whose tip would take the place of what is said.
class SinConsejos : public QObject
{
public:
    using QObject::QObject;
    // True ends the event here, before the main window can replace the text.
    bool eventFilter(QObject*, QEvent* evento) override { return evento->type() == QEvent::StatusTip; }
};

} // namespace

void DiEnLaBarra(const QString& texto)
{
    constexpr int ms = 10000;
    ZCMainWindow* ventana = GetMainWindow();
    if (!ventana)
        return;
    ventana->statusBar()->showMessage(texto, ms);
    auto* mientras = new SinConsejos(ventana);
    ventana->installEventFilter(mientras);
    // Connected only after showMessage(), whose own messageChanged would otherwise remove the new
    // filter at once. The filter goes when the text times out after 10 seconds or another one
    // replaces it.
    QObject::connect(ventana->statusBar(), &QStatusBar::messageChanged, mientras, &QObject::deleteLater);
}

void DiQueFalta(const QString& texto)
{
    // An open context menu is a popup and does not count as modal, so its commands can still
    // answer in the status bar.
    if (QApplication::activeModalWidget())
        GetGestorMensajes()->Send(texto);
    else
        DiEnLaBarra(texto);
}
