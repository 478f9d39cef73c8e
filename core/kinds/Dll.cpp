#include "core/kinds/Dll.h"

static constexpr const char* nombresDllConvenciones[] = {
    QT_TRANSLATE_NOOP("MapDllConvenciones", "C_DEFAULT"),
    QT_TRANSLATE_NOOP("MapDllConvenciones", "C_X86_CDECL"),
    QT_TRANSLATE_NOOP("MapDllConvenciones", "C_X86_WIN32_STD"),
    QT_TRANSLATE_NOOP("MapDllConvenciones", "C_X86_WIN32_FAST_MS"),
    QT_TRANSLATE_NOOP("MapDllConvenciones", "C_X86_WIN32_FAST_GNU"),
    QT_TRANSLATE_NOOP("MapDllConvenciones", "C_X86_WIN32_THIS_MS"),
    QT_TRANSLATE_NOOP("MapDllConvenciones", "C_X86_WIN32_THIS_GNU"),
    QT_TRANSLATE_NOOP("MapDllConvenciones", "C_X64_WIN64"),
    QT_TRANSLATE_NOOP("MapDllConvenciones", "C_X64_SYSV"),
    QT_TRANSLATE_NOOP("MapDllConvenciones", "C_PPC32_DARWIN"),
    QT_TRANSLATE_NOOP("MapDllConvenciones", "C_ARM_ARM"),
    QT_TRANSLATE_NOOP("MapDllConvenciones", "C_ARM_THUMB"),
    QT_TRANSLATE_NOOP("MapDllConvenciones", "C_MIPS32_EABI"),
    QT_TRANSLATE_NOOP("MapDllConvenciones", "C_MIPS32_PSPSDK"),
};
constexpr ZCNombresEnum _apszMODllConvenciones("MapDllConvenciones", nombresDllConvenciones);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesDll[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Convención"), tdInt8, moNinguno, teLista, &_apszMODllConvenciones},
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
    i.PonPropiedades<Dll_NumeroPropiedades>(_aMapPropiedadesDll);
    i.PonSubobjetos(_aTiposSubObjDll);
    return i;
}();
