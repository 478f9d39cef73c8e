/*
 * Describes the launcher kind, one entry of a menu or toolbar, to the object model. A launcher
 * stores a mode and three possible targets: an action, a menu or a stock menu. The rule functions
 * attached here start it in a mode, show the target that belongs to the mode and fill the choices.
 */
#include "core/kinds/LanzadorAction.h"
#include "core/kinds/SinEfecto.h"

// The position is the stored mode, in the order of EMIEstiloLanzadorAction. QT_TRANSLATE_NOOP only
// marks a text for extraction; the translation itself happens at lookup, under the same context.
static constexpr const char* nombresLanzadorActionEstilos[] = {
    QT_TRANSLATE_NOOP("MapLanzadorActionEstilos", "Acción"),
    QT_TRANSLATE_NOOP("MapLanzadorActionEstilos", "Menú"),
    QT_TRANSLATE_NOOP("MapLanzadorActionEstilos", "Menú en stock"),
    QT_TRANSLATE_NOOP("MapLanzadorActionEstilos", "Separador"),
};
constexpr ZCNombresEnum _apszMOLanzadorActionEstilos("MapLanzadorActionEstilos", nombresLanzadorActionEstilos);

// Twelve names in the order of EMIMenuStockLanzadorAction. Inserting one in the middle would give
// stored numbers another meaning, so table and enum must change together and keep existing
// positions.
static constexpr const char* nombresLanzadorActionMenusStock[] = {
    QT_TRANSLATE_NOOP("MapLanzadorActionMenusStock", "Ficha"),
    QT_TRANSLATE_NOOP("MapLanzadorActionMenusStock", "Lista"),
    QT_TRANSLATE_NOOP("MapLanzadorActionMenusStock", "Navegante"),
    QT_TRANSLATE_NOOP("MapLanzadorActionMenusStock", "Ventana"),
    QT_TRANSLATE_NOOP("MapLanzadorActionMenusStock", "Ver"),
    QT_TRANSLATE_NOOP("MapLanzadorActionMenusStock", "Personalizar"),
    QT_TRANSLATE_NOOP("MapLanzadorActionMenusStock", "Estilo"),
    QT_TRANSLATE_NOOP("MapLanzadorActionMenusStock", "Idioma"),
    QT_TRANSLATE_NOOP("MapLanzadorActionMenusStock", "Barra de herramientas"),
    QT_TRANSLATE_NOOP("MapLanzadorActionMenusStock", "Vistas alternativas"),
    QT_TRANSLATE_NOOP("MapLanzadorActionMenusStock", "Cestas"),
    QT_TRANSLATE_NOOP("MapLanzadorActionMenusStock", "Lista extendida"),
};
constexpr ZCNombresEnum _apszMOLanzadorActionMenusStock("MapLanzadorActionMenusStock", nombresLanzadorActionMenusStock);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesLanzadorAction[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo"), tdInt8, moNinguno, teLista, &_apszMOLanzadorActionEstilos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Acción"), tdReferencia, moAction},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú"), tdReferencia, moMenu},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú en stock"), tdInt8, moNinguno, teLista},
};

constexpr ZCMapInfo _MapinfoLanzadorAction = [] {
    ZCMapInfo i;
    i.kind = moLanzadorAction;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Lanzador de acción");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Lanzadores de acción");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "LANZADORACCION");
    i.icono = "mo_generico";
    i.magic = 0x1399;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico | etImpedirAltaManual;
    i.PonPropiedades<LanzadorAction_NumeroPropiedades>(_aMapPropiedadesLanzadorAction);
    i.OnInit = OnInitLanzadorAction;
    i.IsVisible = IsVisiblePropiedadLanzadorAction;
    // The stock menu property is a list without a table of names in its row, because this function
    // leaves out a choice that the full table would offer.
    i.GetItems = GetItemsPropiedadLanzadorAction;
    i.GetErrores = GetErroresLanzadorAction;
    return i;
}();
