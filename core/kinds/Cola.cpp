/*
 * Describes the Cola kind as a compile-time record with one property, the priority, stored as a
 * small integer and shown through a table of names. It installs no handlers, so the kind adds no
 * rules of its own.
 */
#include "core/kinds/Cola.h"

// Follows the order of EMIPrioridadCola, from 0 for "Normal" to 3 for "Ninguna"; a larger number
// means a lower priority.
static constexpr const char* nombresColaPrioridades[] = {
    QT_TRANSLATE_NOOP("MapColaPrioridades", "Normal"),
    QT_TRANSLATE_NOOP("MapColaPrioridades", "Baja"),
    QT_TRANSLATE_NOOP("MapColaPrioridades", "Muy baja"),
    QT_TRANSLATE_NOOP("MapColaPrioridades", "Ninguna"),
};
constexpr ZCNombresEnum _apszMOColaPrioridades("MapColaPrioridades", nombresColaPrioridades);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesCola[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Prioridad"), tdInt8, moNinguno, teLista, &_apszMOColaPrioridades},
};

constexpr ZCMapInfo _MapinfoCola = [] {
    ZCMapInfo i;
    i.kind = moCola;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Cola");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Colas");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "COLA");
    i.icono = "mo_cola";
    i.magic = 0x0C6C;
    i.estilo = etMainObjeto | etCajaDeDatos | etCajaDeObjetos;
    i.PonPropiedades<Cola_NumeroPropiedades>(_aMapPropiedadesCola);
    return i;
}();
