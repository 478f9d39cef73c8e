#include "core/kinds/Dibujo.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesDibujo[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Imagen"), tdImagen},
};

constexpr ZCMapInfo _MapinfoDibujo = [] {
    ZCMapInfo i;
    i.kind = moDibujo;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Dibujo");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Dibujos");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "DIBUJO");
    i.icono = "mo_dibujo";
    i.magic = 0x0FA0;
    i.estilo = etMainObjeto | etCajaDeDatos | etCajaDeObjetos;
    i.PonPropiedades<Dibujo_NumeroPropiedades>(_aMapPropiedadesDibujo);
    return i;
}();
