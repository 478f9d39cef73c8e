/*
 * Describes the trigger kind, whose children are the instructions to run. Its single property is a
 * calculated text, because the real type lies in the identifier, and the hook AutoCalcula
 * refreshes that text from it.
 */
#include "core/kinds/Trigger.h"

// In the order of EMITipoTrigger from 0: trgBajaAnterior is 6 and gives the seventh text. The
// value trgNinguno is -1 and has no entry, so it must be handled before looking here.
static constexpr const char* nombresTriggerTipos[] = {
    QT_TRANSLATE_NOOP("MapTriggerTipos", "Alta: Anterior a un alta de ficha"),
    QT_TRANSLATE_NOOP("MapTriggerTipos", "Alta: Interno a un alta de ficha"),
    QT_TRANSLATE_NOOP("MapTriggerTipos", "Alta: Posterior a un alta de ficha"),
    QT_TRANSLATE_NOOP("MapTriggerTipos", "Modificación: Anterior a una modificación de ficha"),
    QT_TRANSLATE_NOOP("MapTriggerTipos", "Modificación: Interno a una modificación de ficha"),
    QT_TRANSLATE_NOOP("MapTriggerTipos", "Modificación: Posterior a una modificación de ficha"),
    QT_TRANSLATE_NOOP("MapTriggerTipos", "Baja: Anterior a una baja de ficha"),
    QT_TRANSLATE_NOOP("MapTriggerTipos", "Baja: Interno a una baja de ficha"),
    QT_TRANSLATE_NOOP("MapTriggerTipos", "Baja: Posterior a una baja de ficha"),
};
constexpr ZCNombresEnum _apszMOTriggerTipos("MapTriggerTipos", nombresTriggerTipos);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesTrigger[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo"), tdTexto, moNinguno, teCalculada},
};

static constexpr EMITipoMapObjeto _aTiposSubObjTrigger[] = {moInstruccion};

constexpr ZCMapInfo _MapinfoTrigger = [] {
    ZCMapInfo i;
    i.kind = moTrigger;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Trigger");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Triggers");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "TRIGGER");
    i.icono = "mo_trigger";
    i.magic = 0x0FFA;
    // The identifier carries the type, so a free change of it would turn the trigger into another
    // type or into none.
    i.estilo = etSubObjeto | etCajaDeDatos | etIdentificadorDisabled | etImpedirAltaManual | etSubObjetoVIP;
    i.PonPropiedades<Trigger_NumeroPropiedades>(_aMapPropiedadesTrigger);
    i.PonSubobjetos(_aTiposSubObjTrigger);
    // Without this the calculated property would have no source for its text.
    i.AutoCalcula = AutoCalculaPropiedadTrigger;
    i.GetOrigen = GetOrigenTrigger;
    return i;
}();
