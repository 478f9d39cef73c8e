#include "core/model/MapInfo.h"

#include <QtGlobal>

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesControl[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ancho"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alto"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición X"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición Y"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "ToolTip"), tdTextosIdiomas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Seleccionable con Tab"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición de visible"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición de activo"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Sólo lectura"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Borde"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tamaño del borde"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ficha extension"), tdIdentificador, moFichaExtension},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido"), tdFormula, moNinguno, teFormulaFicha},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor"), tdTexto},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de fondo"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de primer plano"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de base"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de texto"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de botón"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color texto de botón"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fondo opaco"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fuente"), tdFont},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento horizontal"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineamiento vertical"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Multilineas"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Dibujo"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Aspecto de dibujo"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tecla aceleradora"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Combinación de la tecla aceleradora"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo"), tdFormula, moNinguno, teCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo objeto"), tdFormula, moNinguno, teCampoObjeto},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Orientación"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Barras de scroll"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Plano"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Texto visible"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Opciones"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Estilos avanzados"), tdUInt32},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tamaño de icono"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Mínimo"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Máximo"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contraseña"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Máscara"), tdTexto},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Botón por defecto"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Barra de herramientas"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú de contexto"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Estilos de texto"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formato"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alineación"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Numeración y viñetas"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Comando"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo"), tdIdentificador, moCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Evento"), tdIdentificador, moEventoSlot},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto"), tdReferenciaTotal},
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
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de layout"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Espaciado"), tdInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen izquierdo"), tdInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen derecho"), tdInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen superior"), tdInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Margen inferior"), tdInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de espaciador"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ancho en layout"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alto en layout"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de menú de contexto"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú de contexto"), tdReferencia, moMenu},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de menú de botón"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú de botón"), tdReferencia, moMenu},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor nominal"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor crítico"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Valor incremento"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Autocompletar"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formato local"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de botones"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Prefijo"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Sufijo"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Número de decimales"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Vista de datos de lista"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo de validar enlazado"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla apuntada"), tdReferencia, moTabla},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo visible"), tdIdentificador, moCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Asignar a contenido"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido inicial"), tdFormula},
};

static constexpr EMITipoMapObjeto _aTiposSubObjControl[] = {moSubcontrol, moSubindexador};

constexpr ZCMapInfo _MapinfoControl = [] {
    ZCMapInfo i;
    i.kind = moControl;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Control");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Controles");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "CONTROL");
    i.icono = "mo_generico";
    i.magic = 0x17C0;
    i.version = 5;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    i.PonPropiedades(_aMapPropiedadesControl);
    i.PonSubobjetos(_aTiposSubObjControl);
    return i;
}();
