/*
 * Describes a parameter of an outside function as a sub-object with one stored property, its C
 * type, chosen from the same name table as the function's result.
 */
#include "core/kinds/DllFuncionParam.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesDllFuncionParam[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo"), tdInt8, moNinguno, teLista, &_apszMODllFuncionTiposDato},
};

constexpr ZCMapInfo _MapinfoDllFuncionParam = [] {
    ZCMapInfo i;
    i.kind = moDllFuncionParam;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro de función");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetros de función");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "LIBFUNCPARAM");
    i.icono = "mo_generico";
    i.magic = 0xBAB6;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    // There is no PonSubobjetos call, as a parameter lists no kinds below itself.
    i.PonPropiedades<DllFuncionParam_NumeroPropiedades>(_aMapPropiedadesDllFuncionParam);
    return i;
}();
