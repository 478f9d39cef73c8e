#include "core/model/MapInfo.h"

#include <QtGlobal>

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesInstruccion[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Comando"), tdInt16, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 1"), tdParametro},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 2"), tdParametro},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 3"), tdParametro},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 4"), tdParametro},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 5"), tdParametro},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 6"), tdParametro},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Desactivada"), tdBool},
};

static constexpr EMITipoMapObjeto _aTiposSubObjInstruccion[] = {moInstruccion};

constexpr ZCMapInfo _MapinfoInstruccion = [] {
    ZCMapInfo i;
    i.kind = moInstruccion;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Instrucción");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Instrucciones");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "1");
    i.icono = "mo_generico";
    i.magic = 0x940C;
    i.estilo = etSubObjeto | etCajaDeObjetos | etIdentificadorDisabled | etOrdenFisico | etImpedirAltaManual |
               etOcultarEnPropertyTree;
    i.estiloMask = eoPrivado | eoPuntoInterrupcion;
    i.PonPropiedades(_aMapPropiedadesInstruccion);
    i.PonSubobjetos(_aTiposSubObjInstruccion);
    return i;
}();
