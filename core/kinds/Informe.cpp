#include "core/model/MapInfo.h"

#include <QtGlobal>

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesInforme[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Salida por defecto"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Impresora lógica"), tdReferencia, moImpresoraLogica},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ruta del fichero"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Resolucion PDF/PS"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Orientación"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tamaño de papel"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Centrado horizontal"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen izquierdo"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen derecho"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen superior"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen inferior"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Columnas de detalle"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Dibujo de fondo"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Aspecto de Dibujo"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo de presentación preliminar"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Zoom en presentación preliminar"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Estilos avanzados"), tdUInt32},
};

static constexpr EMITipoMapObjeto _aTiposSubObjInforme[] = {moSeccionInforme, moAgrupamientoInforme, moCalculoInforme,
                                                            moEventoConnect,  moEventoSlot,          moVariable};

constexpr ZCMapInfo _MapinfoInforme = [] {
    ZCMapInfo i;
    i.kind = moInforme;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Informe");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Informes");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "INFORME");
    i.icono = "mo_informe";
    i.magic = 0x0FF0;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etDisparable | etAparcable;
    i.estiloMask = eoPrivado | eoVentana;
    i.PonPropiedades(_aMapPropiedadesInforme);
    i.PonSubobjetos(_aTiposSubObjInforme);
    return i;
}();
