#include "core/model/MapInfo.h"

#include <QtGlobal>

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesTitanCol[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ancho"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento horizontal"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento vertical"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo elipsis"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Título"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Aspecto icono"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido cuerpo"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fuente texto cuerpo"), tdFont},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color texto cuerpo"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Editor: tipo"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Editor: modo foco"), tdUInt16, moNinguno, teBits},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Editor: siempre visible"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Editor: auto seleccion"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Pie: tipo de cálculo"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Grupo: tipo de cálculo"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fijar horizontalmente"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Banda madre"), tdIdentificador, moTitanBand},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Row index"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Row span"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Número de grupo"), tdInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 1"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 2"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 3"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 4"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 5"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 6"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 7"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 8"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 9"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 10"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor mínimo"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor máximo"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor nominal"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor crítico"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor incremento"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Autocompletar"), tdBool},
};

static constexpr EMITipoMapObjeto _aTiposSubObjTitanCol[] = {moCondicionEstilo, moSubindexador};

constexpr ZCMapInfo _MapinfoTitanCol = [] {
    ZCMapInfo i;
    i.kind = moTitanCol;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Columna");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Columnas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "COLUMNA");
    i.icono = "mo_columna";
    i.magic = 0xAC01;
    i.version = 1;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    i.PonPropiedades(_aMapPropiedadesTitanCol);
    i.PonSubobjetos(_aTiposSubObjTitanCol);
    return i;
}();
