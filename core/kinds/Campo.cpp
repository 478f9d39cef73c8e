#include "core/model/MapInfo.h"

#include <QtGlobal>

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesCampo[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de enlace"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla estática enlazada"), tdReferencia, moTablaEstatica},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla enlazada"), tdReferencia, moTabla},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo padre"), tdIdentificador, moCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Dar alta si no existe"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Pedir confirmación alta"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tubo ficha para alta"), tdReferencia, moTuboFicha},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formula"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido inicial"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Longitud"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Decimales"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Signo"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Mínimo"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Máximo"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Genera clave"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Índice"), tdIdentificador, moIndice},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Partes comunes"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Dirección"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Índice"), tdIdentificador, moIndice},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Plural"), tdIdentificador, moHistorico},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo de buscar"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Resolución"), tdListaFormulas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Variable contador"), tdReferencia, moVariable},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Información"), tdTexto, moNinguno, teCalculada},
};

constexpr ZCMapInfo _MapinfoCampo = [] {
    ZCMapInfo i;
    i.kind = moCampo;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Campos");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "CAMPO");
    i.icono = "mo_campo";
    i.magic = 0x139C;
    i.estilo = etSubObjeto | etCajaDeDatos | etOrdenFisico;
    i.PonPropiedades(_aMapPropiedadesCampo);
    return i;
}();
