/*
 * Sets up the window from the frame object of the solution: mode, title, icon, docks, menus and
 * first form. MontaMarco holds the order of the steps, and the others serve it or keep the menus
 * in use afterwards. The program's own menus are made once, kept in m_menusEnStock, and lent
 * through MenusPrestados whenever menus are built from objects. The actions of those menus gather
 * in m_acciones, which PonOrdenesQueFaltan searches and ConectaAcciones connects. For that reason
 * both come after the building.
 */
#include "programs/zclient/ZCClientWindow.h"

#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/reports/ZCGestorImpresorasLogicas.h"
#include "clientgui/runner/OrdenesDeLista.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ClienteRun.h"
#include "clientgui/session/records/ZCClientCalculador.h"
#include "core/kinds/SinEfecto.h"
#include "core/model/ZCMapCaja.h"
#include "core/process/ZCProcesador.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/widgets/AccionesEnStock.h"
#include "devgui/widgets/MenusDeObjetos.h"

#include <QIcon>
#include <QMenu>
#include <QMenuBar>

#include <memory>

// What the frame object of the solution makes of the window.

namespace {

/// The program's own menus, lent to what is built from objects while this lives.
class MenusPrestados
{
public:
    explicit MenusPrestados(const QMap<EMIMenuStockLanzadorAction, QMenu*>& menus)
    {
        for (auto i = menus.cbegin(); i != menus.cend(); ++i) {
            // What was there before is kept for each key, so that loans can be nested and the
            // inner one gives back the menus of the outer.
            m_anteriores.insert(i.key(), GetMenuEnStock(i.key()));
            SetMenuEnStock(i.key(), i.value());
        }
    }
    // A copy would give the menus back a second time, perhaps in the middle of another loan.
    MenusPrestados(const MenusPrestados&) = delete;
    MenusPrestados& operator=(const MenusPrestados&) = delete;
    ~MenusPrestados()
    {
        for (auto i = m_anteriores.cbegin(); i != m_anteriores.cend(); ++i)
            SetMenuEnStock(i.key(), i.value());
    }

private:
    QMap<EMIMenuStockLanzadorAction, QMenu*> m_anteriores;
};

} // namespace

// The order counts: the mode before anything is opened, the stock menus before the first event,
// docks before the menu bar, and connections once the actions exist.
void ZCClientWindow::MontaMarco()
{
    const ZCMapCaja* caja = m_cliente->GetRaiz()->GetInstancia()->m_caja;
    const ZCMapObjeto* marco = caja ? GetMarcoInicio(caja) : nullptr;
    // Without a frame the window starts with tabs, and it still works as an empty window.
    Init(marco ? GetModoArranqueMarco(marco) : arrTab);
    // A frame that opens nothing only brings the message and is set up all the same. With no frame
    // at all, the method ends after it.
    if (!marco || !AbreAlgoMarco(marco)) {
        const QString nombre = caja ? caja->GetNombre() : QString();
        const QString falta = marco
                                  ? tr("%1 no tiene nada que abrir todavía.").arg(nombre)
                                  : tr("%1 no tiene menú ni ventanas: en su proyecto falta el marco AUTOEXEC, que dice "
                                       "con qué se abre.")
                                        .arg(nombre);
        // The text is captured by value, as this runs from the event loop when MontaMarco has
        // already returned.
        const auto dilo = [falta] {
            GetGestorMensajes()->Send(falta + QLatin1String("\n\n") + ComoSeAbreUnaLista(), ZCGestorMensajes::Aviso);
        };
        QMetaObject::invokeMethod(this, dilo, Qt::QueuedConnection); // over the window
    }
    if (!marco)
        return;
    const ZCFormula& formula = GetTituloMarco(marco);
    const QString titulo =
        formula.isEmpty() ? QString() : ZCClientCalculador(m_cliente->GetRaiz(), marco).Calcular(formula).GetTexto();
    // The name of the frame stands in both when there is no formula and when it gives an empty
    // text.
    setWindowTitle(titulo.isEmpty() ? marco->GetNombre() : titulo);
    QIcon icono;
    GetIconoMarco(marco, icono);
    if (!icono.isNull())
        setWindowIcon(icono);

    m_procesadorMarco = std::make_unique<ZCProcesadorSinOrigenClient>(m_cliente->GetRaiz(), marco);
    CreaMenusEnStock(); // handlers of the frame may use them
    // Comes before there are docks or a menu bar. The event after the setup is sent last, when the
    // first form has been launched too.
    LanzaSuceso(sgPreInicializacion);
    {
        // The braces limit the loan to docks and menus: the stock menus that were set before are
        // back before the first form is launched.
        const MenusPrestados prestados(m_menusEnStock);
        MontaDocks(marco);
        GetDockMultitarea(); // menus list it
        if (const ZCMapObjeto* menu = GetEstibador()->GetObjeto(moMenu, GetMenuMarco(marco)))
            populateMenuBar(menuBar(), ::createMenu(menu, this, m_acciones));
    }
    // Has to wait until the menus and tool bars are built, or commands that the solution does
    // offer would seem to be missing.
    PonOrdenesQueFaltan();
    ConectaAcciones();
    if (const ZCMapObjeto* inicio = GetEstibador()->GetObjeto(moFormulario, GetFormularioMarco(marco)))
        DisparaObjetos(QList<ZCIdentificadorTotal>{{moFormulario, inicio->GetFullID()}}, nullptr);
    LanzaSuceso(sgPostInicializado);
}

void ZCClientWindow::CreaMenusEnStock()
{
    auto* barras = new QMenu(tr("&Barras y paneles"), this);
    // They come and go.
    connect(barras, &QMenu::aboutToShow, this, [this, barras] {
        barras->clear();
        // Qt gives a new menu that the caller has to delete, or null if there is nothing to list.
        // Its toggle actions belong to the bars and docks, so they outlive it.
        const std::unique_ptr<QMenu> todas(createPopupMenu());
        if (todas)
            barras->addActions(todas->actions());
    });
    m_menusEnStock = {
        {stkFicha, CreaMenuDeView(ZCMenuListas::MenuFichaSinIcono)},
        {stkLista, CreaMenuDeView(ZCMenuListas::MenuListaSinIcono)},
        {stkListaExtendida, CreaMenuDeView(ZCMenuListas::MenuListaExtendida, ZCMenuListas::ModificarCampo)},
        {stkNavegante, CreaMenuDeView(ZCMenuListas::MenuNaveganteSinIcono)},
        {stkVentana, createMenuVentana()},
        {stkVer, createMenuVer()},
        {stkIdioma, createMenuAndActionsIdiomas()},
        {stkEstilo, GetMenuEstilos()},
        {stkBarraDeHerramientas, barras},
    };
}

// For menus that are asked for outside MontaMarco, when its loan is over. New actions are
// connected at once.
QMenu* ZCClientWindow::createMenu(const ZCMapObjeto* pMenu, QWidget* pParent, QList<const ZCMapObjeto*>& aMenusPadre)
{
    const MenusPrestados prestados(m_menusEnStock);
    QMenu* menu = ::createMenu(pMenu, pParent, m_acciones, aMenusPadre);
    ConectaAcciones();
    return menu;
}

// Adds to the view menu those commands of the program that no action of the solution gives. A
// solution with its own entry for accAcercaDe, for example, does not get a second one.
void ZCClientWindow::PonOrdenesQueFaltan()
{
    QSet<int> tiene;
    for (const QAction* accion : qAsConst(m_acciones))
        tiene.insert(GetComandoAction(accion->data().value<const ZCMapObjeto*>()));
    // Who replaces a printer has to say so, also where a solution has no entry for it.
    const bool conImpresoras = !GetGestorImpresorasLogicas()->GetProyectos().isEmpty();
    const std::pair<EMIComandoAction, QString> ordenes[] = {
        {accImpresorasLogicas, tr("&Conexiones a impresoras...")},
        {accMultitarea, tr("&Procesos, colas y servicios")},
        {accModificarPassword, tr("&Modificar contraseña...")},
        {accAcercaDe, tr("&Acerca de...")},
    };
    for (const auto& [comando, texto] : ordenes) {
        // CreaMenusEnStock must have run, as the entry in the map is used without a test.
        if (!tiene.contains(comando) && (comando != accImpresorasLogicas || conImpresoras))
            m_menusEnStock.value(stkVer)->addAction(texto, this, [this, c = comando] { EjecutaComando(c); });
    }
}

// The options are cut to eight bits, so only values from 0 to 255 get through whole.
QMenu* ZCClientWindow::CreaMenuDeView(ZCMenuListas::ETipoMenu tipo, int opciones)
{
    auto* menu = new ZCMenuListas(tipo, quint8(opciones), this);
    ConectaOrdenesDeLista(menu, [this](EMIComandoAction comando) {
        const ZCPVControlLista* lista = GetListaPara(nullptr);
        // These two take records out of the view. For the list of one record they are refused with
        // an explanation, and TeclaDeLista triggers the menu action to get this same answer for
        // its key.
        const bool acorta = comando == accListaQuitarSeleccionado || comando == accListaPartir;
        if (acorta && lista && lista->EsDeUnaFicha())
            DiQueFalta(tr("Esta lista es de una ficha. Lo que se quitara de la vista seguiría contando en ella."));
        else
            EjecutaComando(comando);
    });
    if (tipo == ZCMenuListas::MenuNaveganteSinIcono)
        connect(menu, &QMenu::aboutToShow, this, [this, menu] { PonEsquemas(menu); });
    // Noted so that ActualizaMenusDeView can enable and disable them together.
    m_menusDeView.append(menu);
    return menu;
}

void ZCClientWindow::ActualizaMenusDeView()
{
    ZCPVControl* pvc = GetPVCActual();
    // With no view, no processor, or a processor without an origin of data, the menus have nothing
    // to work on and are disabled.
    const bool conDatos = pvc && pvc->GetProcesadorInterno() && pvc->GetProcesadorInterno()->m_eOrigen != odNinguno;
    for (QMenu* menu : qAsConst(m_menusDeView))
        menu->setEnabled(conDatos);
}

void ZCClientWindow::ConectaAcciones()
{
    // May be called again after each new menu: UniqueConnection keeps an action that is already
    // connected from running twice. It works because the slot is a member function and not a
    // lambda.
    for (QAction* accion : qAsConst(m_acciones))
        connect(accion, &QAction::triggered, this, &ZCClientWindow::OnAccion, Qt::UniqueConnection);
}
