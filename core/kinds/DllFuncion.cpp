/*
 * Describes a function of an outside library as constant data: the names of the C types, two
 * stored properties and the ZCMapInfo that ties them together. Both properties are one-byte
 * choices shown through a name table, the types from the table here and the calling conventions by
 * the address of the table declared in Dll.h. All of it is constexpr, so no start-up order between
 * files matters.
 */
#include "core/kinds/DllFuncion.h"

// The position of a name is its value in EMITipoDatoDllFuncion, so the two lists must change
// together. A pointer type stands 14 places after its plain type: dllInt is 5 and dllPunteroInt is
// 19.
static constexpr const char* nombresDllFuncionTiposDato[] = {
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "void"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "char"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "unsigned char"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "short"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "unsigned short"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "int"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "unsigned int"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "long"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "unsigned long"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "long long"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "unsigned long long"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "bool"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "float"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "double"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "const void*"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "const char*"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "const unsigned char*"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "const short*"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "const unsigned short*"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "const int*"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "const unsigned int*"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "const long*"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "const unsigned long*"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "const long long*"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "const unsigned long long*"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "const bool*"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "const float*"),
    QT_TRANSLATE_NOOP("MapDllFuncionTiposDato", "const double*"),
};
// The extern declaration in the header gives this constant external linkage. With constexpr alone
// the name would stay private to this file, and DllFuncionParam.cpp, which uses the same types,
// could not link to it.
constexpr ZCNombresEnum _apszMODllFuncionTiposDato("MapDllFuncionTiposDato", nombresDllFuncionTiposDato);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesDllFuncion[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Retorno"), tdInt8, moNinguno, teLista, &_apszMODllFuncionTiposDato},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Convención"), tdInt8, moNinguno, teLista, &_apszMODllConvenciones},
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
    // The count comes from the enumeration that the accessors use as index, so enumeration and
    // table must keep the same entries in the same order.
    i.PonPropiedades<DllFuncion_NumeroPropiedades>(_aMapPropiedadesDllFuncion);
    i.PonSubobjetos(_aTiposSubObjDllFuncion);
    return i;
}();
