/*
 * Describes the event handler to the model: its two properties, the instructions that it can
 * contain, its texts and the functions that answer for it. Everything is built as a constant, so
 * the hooks are plain function pointers and no code has to register them at start-up.
 */
#include "core/kinds/EventoSlot.h"
#include "core/kinds/SinEfecto.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesEventoSlot[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Lenguaje"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Script"), tdTexto},
};

static constexpr EMITipoMapObjeto _aTiposSubObjEventoSlot[] = {moInstruccion};

static constexpr ZCVersionAnterior versionesEventoSlot[] = {{0}};

constexpr ZCMapInfo _MapinfoEventoSlot = [] {
    ZCMapInfo i;
    i.kind = moEventoSlot;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Manejador de evento");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Manejadores de eventos");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "MEVENTO");
    i.icono = "mo_eventoslot";
    i.magic = 0x0EAF;
    i.estilo = etSubObjeto | etCajaDeObjetos | etSubObjetoVIP;
    // The count comes from the enum in the header, whose order must match the table: language at
    // 0, script at 1.
    i.PonPropiedades<EventoSlot_NumeroPropiedades>(_aMapPropiedadesEventoSlot);
    i.PonVersiones(versionesEventoSlot);
    i.PonSubobjetos(_aTiposSubObjEventoSlot);
    i.IsEnable = IsEnablePropiedadEventoSlot;
    i.IsVisible = IsVisiblePropiedadEventoSlot;
    i.GetItems = GetItemsPropiedadEventoSlot;
    i.GetOrigen = GetOrigenEventoSlot;
    i.GetDestino = GetDestinoEventoSlot;
    i.GetErrores = GetErroresEventoSlot;
    return i;
}();
