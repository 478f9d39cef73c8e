#include "programs/zclient/ZCClientWindow.h"

#include "clientgui/runner/OrdenesDeLista.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ClienteRun.h"
#include "clientgui/session/records/ZCClientCalculador.h"
#include "core/model/ZCMapCaja.h"
#include "core/process/ZCProcesador.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/widgets/AccionesEnStock.h"
#include "devgui/widgets/MenusDeObjetos.h"

#include <QIcon>
#include <QMenu>
#include <QMenuBar>

#include <vector>

// What the frame object of the solution makes of the window.

namespace {

/// The program's own menus, lent to what is built from objects while this lives.
class MenusPrestados
{
public:
    ~MenusPrestados()
    {
        for (const auto& [tipo, menu] : m_anteriores)
            SetMenuEnStock(tipo, menu);
    }
    void Presta(EMIMenuStockLanzadorAction tipo, QMenu* menu)
    {
        m_anteriores.emplace_back(tipo, GetMenuEnStock(tipo));
        SetMenuEnStock(tipo, menu);
    }

private:
    std::vector<std::pair<EMIMenuStockLanzadorAction, QMenu*>> m_anteriores;
};

} // namespace

void ZCClientWindow::MontaMarco()
{
    const ZCMapCaja* caja = m_cliente->GetRaiz()->GetInstancia()->m_caja;
    const ZCMapObjeto* marco = caja ? GetMarcoInicio(caja) : nullptr;
    Init(marco ? GetModoArranqueMarco(marco) : arrTab);
    if (!marco) {
        const auto dilo = [nombre = caja ? caja->GetNombre() : QString()] {
            GetGestorMensajes()->Send(tr("%1 no tiene menú ni ventanas: en su proyecto falta el marco AUTOEXEC, que "
                                         "dice con qué se abre.")
                                          .arg(nombre),
                                      ZCGestorMensajes::Aviso);
        };
        QMetaObject::invokeMethod(this, dilo, Qt::QueuedConnection); // over the window
        return;
    }
    const ZCFormula& formula = GetTituloMarco(marco);
    const QString titulo =
        formula.isEmpty() ? QString() : ZCClientCalculador(m_cliente->GetRaiz(), marco).Calcular(formula).GetTexto();
    setWindowTitle(titulo.isEmpty() ? marco->GetNombre() : titulo);
    QIcon icono;
    GetIconoMarco(marco, icono);
    if (!icono.isNull())
        setWindowIcon(icono);

    m_procesadorMarco = std::make_unique<ZCProcesadorSinOrigenClient>(m_cliente->GetRaiz(), marco);
    LanzaSuceso(sgPreInicializacion);
    MontaDocks(marco);
    GetDockMultitarea(); // menus list it
    if (const ZCMapObjeto* menu = GetEstibador()->GetObjeto(moMenu, GetMenuMarco(marco)))
        MontaMenu(menu);
    ConectaAcciones();
    if (const ZCMapObjeto* inicio = GetEstibador()->GetObjeto(moFormulario, GetFormularioMarco(marco)))
        Dispara({ZCIdentificadorTotal(moFormulario, inicio->GetFullID())}, nullptr);
    LanzaSuceso(sgPostInicializado);
}

void ZCClientWindow::MontaMenu(const ZCMapObjeto* menu)
{
    MenusPrestados prestados;
    prestados.Presta(stkFicha, CreaMenuDeView(ZCMenuListas::MenuFichaSinIcono));
    prestados.Presta(stkLista, CreaMenuDeView(ZCMenuListas::MenuListaSinIcono));
    prestados.Presta(stkNavegante, CreaMenuDeView(ZCMenuListas::MenuNaveganteSinIcono));
    prestados.Presta(stkVentana, createMenuVentana());
    prestados.Presta(stkVer, createMenuVer());
    prestados.Presta(stkIdioma, createMenuAndActionsIdiomas());
    prestados.Presta(stkEstilo, GetMenuEstilos());
    if (QMenu* barras = createPopupMenu()) { // none without toolbars and docks
        barras->setTitle(tr("&Barras y paneles"));
        prestados.Presta(stkBarraDeHerramientas, barras);
    }
    populateMenuBar(menuBar(), ::createMenu(menu, this, m_acciones));
}

QMenu* ZCClientWindow::CreaMenuDeView(ZCMenuListas::ETipoMenu tipo)
{
    auto* menu = new ZCMenuListas(tipo, 0, this);
    ConectaOrdenesDeLista(menu, [this] { return GetPVCActual(); });
    // What the window does itself, with a list of its own.
    static const QMap<int, EMIComandoAction> propias = {
        {ZCMenuListas::Partir, accListaPartir},
        {ZCMenuListas::Multipartir, accListaMultipartir},
        {ZCMenuListas::Duplicados, accListaCamposDuplicados},
        {ZCMenuListas::VistaSeleccionados, accListaConSeleccionados},
        {ZCMenuListas::OtroVisor, accListaOtroVisor},
        {ZCMenuListas::Maestros, accNavegarMaestros},
        {ZCMenuListas::Plurales, accNavegarPluralesDeUno},
        {ZCMenuListas::PluralesDeTodos, accNavegarPluralesDeTodos},
    };
    for (auto i = propias.cbegin(); i != propias.cend(); ++i) {
        if (QAction* accion = menu->m_mpActions.value(i.key())) {
            accion->setVisible(true);
            connect(accion, &QAction::triggered, this, [this, comando = i.value()] { EjecutaComando(comando); });
        }
    }
    if (tipo == ZCMenuListas::MenuNaveganteSinIcono)
        connect(menu, &QMenu::aboutToShow, this, [this, menu] { PonEsquemas(menu); });
    m_menusDeView.append(menu);
    return menu;
}

void ZCClientWindow::ActualizaMenusDeView()
{
    ZCPVControl* pvc = GetPVCActual();
    const bool conDatos = pvc && pvc->GetProcesadorInterno() && pvc->GetProcesadorInterno()->m_eOrigen != odNinguno;
    for (QMenu* menu : qAsConst(m_menusDeView))
        menu->setEnabled(conDatos);
}

void ZCClientWindow::ConectaAcciones()
{
    for (QAction* accion : qAsConst(m_acciones)) {
        connect(accion, &QAction::triggered, this,
                [this, accion] { RunAction(accion->data().value<const ZCMapObjeto*>()); });
    }
}
