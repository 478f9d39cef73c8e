#include "core/model/MapInfo.h"

#include <QtGlobal>

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesDllFuncion[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Retorno"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Convención"), tdInt8, moNinguno, teLista},
};

static constexpr EMITipoMapObjeto _aTiposSubObjDllFuncion[] = {moDllFuncionParam};

constexpr ZCMapInfo _MapinfoDllFuncion = [] {
    ZCMapInfo i;
    i.kind = moDllFuncion;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Función de librería externa");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Funciones de librería externa");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "LIBFUNC");
    i.icono = "mo_generico";
    i.magic = 0xDAA1;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    i.PonPropiedades(_aMapPropiedadesDllFuncion);
    i.PonSubobjetos(_aTiposSubObjDllFuncion);
    return i;
}();
