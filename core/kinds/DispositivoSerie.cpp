#include "core/kinds/DispositivoSerie.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesDispositivoSerie[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Configuración WIN"), tdTexto, moNinguno, teSerieWindows},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Configuración POSIX"), tdTexto, moNinguno, teSeriePosix},
};

constexpr ZCMapInfo _MapinfoDispositivoSerie = [] {
    ZCMapInfo i;
    i.kind = moDispositivoSerie;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Dispositivo serie");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Dispositivos serie");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "SERIAL");
    i.icono = "mo_dispositivoserie";
    i.magic = 0xD122;
    i.estilo = etMainObjeto | etCajaDeObjetos;
    i.PonPropiedades<DispositivoSerie_NumeroPropiedades>(_aMapPropiedadesDispositivoSerie);
    return i;
}();
