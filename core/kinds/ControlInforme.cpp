#include "core/model/MapInfo.h"

#include <QtGlobal>

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesControlInforme[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ancho"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alto"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición X"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición Y"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo objeto texto"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo objeto dibujo"), tdFormula, moNinguno, teCampoObjeto},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Dibujo"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición de visible"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de fondo"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de primer plano"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de base"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de texto"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fondo opaco"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tamaño del borde"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Borde izquierdo"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Borde derecho"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Borde arriba"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Borde abajo"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fuente"), tdFont},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento horizontal"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento vertical"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Multilíneas"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Orientación"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Altura variable"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Puede partirse"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Evitar ser último al partir sección"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Aspecto de dibujo"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de figura"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tamaño de línea"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 1"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 2"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 3"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 4"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 5"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de código de barras"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Zoom"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Estilos avanzados"), tdUInt32},
};

constexpr ZCMapInfo _MapinfoControlInforme = [] {
    ZCMapInfo i;
    i.kind = moControlInforme;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Control");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Controles");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "CONTROL");
    i.icono = "mo_generico";
    i.magic = 0x0FFF;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    i.PonPropiedades(_aMapPropiedadesControlInforme);
    return i;
}();
