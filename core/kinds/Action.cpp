#include "core/model/MapInfo.h"

#include <QtGlobal>

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesAction[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Origen"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Texto de estado"), tdTextosIdiomas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Texto de tooltip"), tdTextosIdiomas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Texto de ayuda"), tdTextosIdiomas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Texto de icono"), tdTextosIdiomas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tecla aceleradora"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Combinación de la tecla aceleradora"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Comando"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario"), tdReferencia, moFormulario},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo"), tdIdentificador, moCampo},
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
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 11"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 12"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 13"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 14"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 15"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto 16"), tdReferenciaTotal},
};

static constexpr EMITipoMapObjeto _aTiposSubObjAction[] = {moInsertarEn};

constexpr ZCMapInfo _MapinfoAction = [] {
    ZCMapInfo i;
    i.kind = moAction;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Acción");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Acciones");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "ACCION");
    i.icono = "mo_action";
    i.magic = 0x1388;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etPermiteTablaVacia;
    i.estiloMask = eoPrivado | eoPuntoDeInsercion;
    i.PonPropiedades(_aMapPropiedadesAction);
    i.PonSubobjetos(_aTiposSubObjAction);
    return i;
}();
