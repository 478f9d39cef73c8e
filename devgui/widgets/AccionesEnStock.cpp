#include "devgui/widgets/AccionesEnStock.h"

#include "devgui/widgets/ZCGestorRecursos.h"

#include <QCoreApplication>
#include <QMenu>
#include <QPointer>

namespace {
using R = ZCGestorRecursos;

struct AccionEnStock
{
    const char* descripcion;
    int icono; ///< -1 for none
};

// clang-format off
const AccionEnStock accionesEnStock[] = {
    {QT_TRANSLATE_NOOP("StockAction", "Alta de ficha"), R::tg_add},
    {QT_TRANSLATE_NOOP("StockAction", "Modificación de ficha"), R::tg_edit},
    {QT_TRANSLATE_NOOP("StockAction", "Baja de ficha"), R::tg_delete},
    {QT_TRANSLATE_NOOP("StockAction", "Invertir"), R::tl_invertirlista},
    {QT_TRANSLATE_NOOP("StockAction", "Filtrar"), R::tl_filtrar},
    {QT_TRANSLATE_NOOP("StockAction", "Ordenar"), R::tl_ordenar},
    {QT_TRANSLATE_NOOP("StockAction", "Partir"), R::tl_partir},
    {QT_TRANSLATE_NOOP("StockAction", "Multipartir"), R::tl_multipartir},
    {QT_TRANSLATE_NOOP("StockAction", "Quitar de la lista el seleccionado"), R::tl_quitarfichalista},
    {QT_TRANSLATE_NOOP("StockAction", "Campos duplicados"), R::tl_camposduplicados},
    {QT_TRANSLATE_NOOP("StockAction", "Modificar campo"), R::tl_modificarcampo},
    {QT_TRANSLATE_NOOP("StockAction", "Modificar campo condicionado"), R::tl_modificarcampocond},
    {QT_TRANSLATE_NOOP("StockAction", "Generar vista con los seleccionados"), R::tl_multiselgetvista},
    {QT_TRANSLATE_NOOP("StockAction", "Maestros"), R::tl_navegarmaestros},
    {QT_TRANSLATE_NOOP("StockAction", "Plurales"), R::tl_navegarhistoricosuno},
    {QT_TRANSLATE_NOOP("StockAction", "Plurales de todos"), R::tl_navegarhistoricostodos},
    {QT_TRANSLATE_NOOP("StockAction", "TAB"), -1},
    {QT_TRANSLATE_NOOP("StockAction", "MDI"), -1},
    {QT_TRANSLATE_NOOP("StockAction", "SDI"), -1},
    {QT_TRANSLATE_NOOP("StockAction", "Cascada"), R::tw_cascada},
    {QT_TRANSLATE_NOOP("StockAction", "Mosaico"), R::tw_mosaico},
    {QT_TRANSLATE_NOOP("StockAction", "Siguiente"), R::tw_panelsiguiente},
    {QT_TRANSLATE_NOOP("StockAction", "Anterior"), R::tw_panelanterior},
    {QT_TRANSLATE_NOOP("StockAction", "Cerrar"), R::tw_cerrar},
    {QT_TRANSLATE_NOOP("StockAction", "Cerrar todas"), R::tw_cerrartodas},
    {QT_TRANSLATE_NOOP("StockAction", "Pantalla completa"), R::tv_pantalla},
    {QT_TRANSLATE_NOOP("StockAction", "Generar vista con otro visor"), R::tl_comentar},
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

const QVector<int> CodigosDe(EMIMenuStockLanzadorAction menu)
{
    return menu >= 0 && menu < int(std::size(codigosEnStock)) ? codigosEnStock[menu] : QVector<int>();
}

QList<QPointer<QMenu>> g_apMenuEnStock;
} // namespace

int GetNumeroItemsMenuStock(EMIMenuStockLanzadorAction menu) { return CodigosDe(menu).size(); }
int GetStockActionCode(EMIMenuStockLanzadorAction menu, int posicion) { return CodigosDe(menu).value(posicion, -1); }

QString GetStockActionDescripcion(int codigo)
{
    return codigo >= 0 && codigo < numeroAccionesEnStock
               ? QCoreApplication::translate("StockAction", accionesEnStock[codigo].descripcion)
               : QString();
}

QIcon GetStockActionIcon(int codigo)
{
    if (codigo < 0 || codigo >= numeroAccionesEnStock)
        return GetGestorRecursos()->GetIcono(moAction);
    const int icono = accionesEnStock[codigo].icono;
    return icono < 0 ? QIcon() : GetGestorRecursos()->GetIcono(R::EIdIcono(icono));
}

QMenu* GetMenuEnStock(EMIMenuStockLanzadorAction menu) { return g_apMenuEnStock.value(menu); }

void SetMenuEnStock(EMIMenuStockLanzadorAction menu, QMenu* widget)
{
    if (menu < 0)
        return;
    while (g_apMenuEnStock.size() <= menu)
        g_apMenuEnStock.append(nullptr);
    g_apMenuEnStock[menu] = widget;
}
