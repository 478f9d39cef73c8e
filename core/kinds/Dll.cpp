#include "core/model/MapInfo.h"

#include <QtGlobal>

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesDll[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Convención"), tdInt8, moNinguno, teLista},
};

static constexpr EMITipoMapObjeto _aTiposSubObjDll[] = {moDllFuncion};

constexpr ZCMapInfo _MapinfoDll = [] {
    ZCMapInfo i;
    i.kind = moDll;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Librería externa");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Librerías externas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "DLL");
    i.icono = "mo_dll";
    i.magic = 0x17CA;
    i.estilo = etMainObjeto | etCajaDeDatos | etCajaDeObjetos;
    i.PonPropiedades(_aMapPropiedadesDll);
    i.PonSubobjetos(_aTiposSubObjDll);
    return i;
}();
