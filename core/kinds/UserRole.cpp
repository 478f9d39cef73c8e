#include "core/kinds/UserRole.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesUserRole[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Nombre en QML"), tdTexto},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fórmula"), tdFormula},
};

constexpr ZCMapInfo _MapinfoUserRole = [] {
    ZCMapInfo i;
    i.kind = moUserRole;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "UserRole");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "UserRoles");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "USERROLE");
    i.icono = "mo_generico";
    i.magic = 0x101E;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    i.PonPropiedades<UserRole_NumeroPropiedades>(_aMapPropiedadesUserRole);
    i.GetTabla = GetTablaPropiedadUserRole;
    return i;
}();
