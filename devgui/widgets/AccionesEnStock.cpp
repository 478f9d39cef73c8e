/*
 * Describes the stock actions in one table and, in a second, which of them each kind of stock menu
 * lists. A caller goes from a kind and a position to a code, and from the code to text, icon and
 * command. Apart from these constant tables there is one shared list of the menus now registered,
 * which the program fills and reads by kind.
 */
#include "devgui/widgets/AccionesEnStock.h"

#include "devgui/widgets/ZCGestorRecursos.h"

#include <QCoreApplication>
#include <QMenu>
#include <QPointer>

namespace {
using R = ZCGestorRecursos;

// One row for each action. Its place in the table is its code, and the lists by kind refer to it
// by that number, so a new row belongs at the end: one put in the middle would shift the codes
// after it.
struct AccionEnStock
{
    // The Spanish source text, only marked for translation here; it is translated at each request,
    // so it follows the language in use at that time.
    const char* descripcion;
    int icono; ///< -1 for none
    // An int, because the three modes of the frame come from another enumeration than the commands
    // of actions.
    int comando;
};

// clang-format off
const AccionEnStock accionesEnStock[] = {
    {QT_TRANSLATE_NOOP("StockAction", "Alta de ficha"), R::tg_add, accFichaAlta},
    {QT_TRANSLATE_NOOP("StockAction", "Modificación de ficha"), R::tg_edit, accFichaModificacion},
    {QT_TRANSLATE_NOOP("StockAction", "Baja de ficha"), R::tg_delete, accFichaBaja},
    {QT_TRANSLATE_NOOP("StockAction", "Invertir"), R::tl_invertirlista, accListaInvertir},
    {QT_TRANSLATE_NOOP("StockAction", "Filtrar"), R::tl_filtrar, accListaFiltrar},
    {QT_TRANSLATE_NOOP("StockAction", "Ordenar"), R::tl_ordenar, accListaReordenar},
    {QT_TRANSLATE_NOOP("StockAction", "Partir"), R::tl_partir, accListaPartir},
    {QT_TRANSLATE_NOOP("StockAction", "Multipartir"), R::tl_multipartir, accListaMultipartir},
    {QT_TRANSLATE_NOOP("StockAction", "Quitar de la lista el seleccionado"), R::tl_quitarfichalista, accListaQuitarSeleccionado},
    {QT_TRANSLATE_NOOP("StockAction", "Campos duplicados"), R::tl_camposduplicados, accListaCamposDuplicados},
    {QT_TRANSLATE_NOOP("StockAction", "Modificar campo"), R::tl_modificarcampo, accListaModificarCampo},
    {QT_TRANSLATE_NOOP("StockAction", "Modificar campo condicionado"), R::tl_modificarcampocond, accListaModificarCampoCondicionado},
    {QT_TRANSLATE_NOOP("StockAction", "Generar vista con los seleccionados"), R::tl_multiselgetvista, accListaConSeleccionados},
    {QT_TRANSLATE_NOOP("StockAction", "Maestros"), R::tl_navegarmaestros, accNavegarMaestros},
    {QT_TRANSLATE_NOOP("StockAction", "Plurales"), R::tl_navegarhistoricosuno, accNavegarPluralesDeUno},
    {QT_TRANSLATE_NOOP("StockAction", "Plurales de todos"), R::tl_navegarhistoricostodos, accNavegarPluralesDeTodos},
    {QT_TRANSLATE_NOOP("StockAction", "TAB"), -1, comandoTAB},
    {QT_TRANSLATE_NOOP("StockAction", "MDI"), -1, comandoMDI},
    {QT_TRANSLATE_NOOP("StockAction", "SDI"), -1, comandoSDI},
    {QT_TRANSLATE_NOOP("StockAction", "Cascada"), R::tw_cascada, accVentanaCascada},
    {QT_TRANSLATE_NOOP("StockAction", "Mosaico"), R::tw_mosaico, accVentanaMosaico},
    {QT_TRANSLATE_NOOP("StockAction", "Siguiente"), R::tw_panelsiguiente, accVentanaSiguiente},
    {QT_TRANSLATE_NOOP("StockAction", "Anterior"), R::tw_panelanterior, accVentanaAnterior},
    {QT_TRANSLATE_NOOP("StockAction", "Cerrar"), R::tw_cerrar, accVentanaCerrar},
    {QT_TRANSLATE_NOOP("StockAction", "Cerrar todas"), R::tw_cerrartodas, accVentanaCerrarTodas},
    {QT_TRANSLATE_NOOP("StockAction", "Pantalla completa"), R::tv_pantalla, accPantallaCompleta},
    {QT_TRANSLATE_NOOP("StockAction", "Generar vista con otro visor"), R::tl_comentar, accListaOtroVisor},
};

/// By kind of stock menu.
const QVector<int> codigosEnStock[] = {
    {0, 1, 2},
    {3, 4, 5, 6, 7, 8, 9, 10, 11, 12},
    {13, 14, 15},
    {16, 17, 18, 19, 20, 21, 22, 23, 24},
    {25},
    {}, {}, {}, {}, {}, {},
    {3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 26},
};
// clang-format on

constexpr int numeroAccionesEnStock = int(std::size(accionesEnStock));

// The kind is the index of the list. A kind outside the table gives an empty list, so the callers
// need no check of their own.
const QVector<int> CodigosDe(EMIMenuStockLanzadorAction menu)
{
    return menu >= 0 && menu < int(std::size(codigosEnStock)) ? codigosEnStock[menu] : QVector<int>();
}

// Indexed by kind. The menus are not owned, and an entry turns null by itself when its menu is
// destroyed.
QList<QPointer<QMenu>> g_apMenuEnStock;
} // namespace

int GetNumeroItemsMenuStock(EMIMenuStockLanzadorAction menu) { return CodigosDe(menu).size(); }
// For example, kind 11 at position 10 gives code 26, the view with another viewer; position 11 is
// past its end and gives -1.
int GetStockActionCode(EMIMenuStockLanzadorAction menu, int posicion) { return CodigosDe(menu).value(posicion, -1); }

QString GetStockActionDescripcion(int codigo)
{
    return codigo >= 0 && codigo < numeroAccionesEnStock
               ? QCoreApplication::translate("StockAction", accionesEnStock[codigo].descripcion)
               : QString();
}

// An unknown code still gets an icon, the general one of actions; only a known action marked with
// -1 gets a null one.
QIcon GetStockActionIcon(int codigo)
{
    if (codigo < 0 || codigo >= numeroAccionesEnStock)
        return GetGestorRecursos()->GetIcono(moAction);
    const int icono = accionesEnStock[codigo].icono;
    return icono < 0 ? QIcon() : GetGestorRecursos()->GetIcono(R::EIdIcono(icono));
}

EMIComandoAction GetStockActionComando(int codigo)
{
    return codigo >= 0 && codigo < numeroAccionesEnStock ? EMIComandoAction(accionesEnStock[codigo].comando)
                                                         : accNumeroDeComandos;
}

// A negative kind, or one beyond the end of the list, gives null as well.
QMenu* GetMenuEnStock(EMIMenuStockLanzadorAction menu) { return g_apMenuEnStock.value(menu); }

void SetMenuEnStock(EMIMenuStockLanzadorAction menu, QMenu* widget)
{
    if (menu < 0)
        return;
    // The list grows up to the kind asked for: registering kind 3 in an empty list first appends
    // four null entries, 0 to 3. Passing null for the menu clears its entry.
    while (g_apMenuEnStock.size() <= menu)
        g_apMenuEnStock.append(nullptr);
    g_apMenuEnStock[menu] = widget;
}
