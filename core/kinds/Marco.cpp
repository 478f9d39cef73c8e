/*
 * Describes the main window kind to the object model: its properties, the names of its start
 * modes, what it may contain and the functions that answer for it. The choices, errors and paths
 * are worked out by functions hooked in at the end of the record.
 */
#include "core/kinds/Marco.h"
#include "core/kinds/SinEfecto.h"

// The position is the value of EMIModoArranqueMarco, so 0 reads "Tab" and 2 reads "SDI"; both
// lists must change together.
static constexpr const char* nombresMarcoModosArranque[] = {
    QT_TRANSLATE_NOOP("MapMarcoModosArranque", "Tab"),
    QT_TRANSLATE_NOOP("MapMarcoModosArranque", "MDI"),
    QT_TRANSLATE_NOOP("MapMarcoModosArranque", "SDI"),
};
// A constexpr object would be private to this source, but the extern declaration in Marco.h makes
// it visible to others.
constexpr ZCNombresEnum _apszMOMarcoModosArranque("MapMarcoModosArranque", nombresMarcoModosArranque);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesMarco[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Título"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario principal"), tdReferencia, moFormulario},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo de arranque"), tdInt8, moNinguno, teLista, &_apszMOMarcoModosArranque},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú principal"), tdReferencia, moMenu},
};

static constexpr EMITipoMapObjeto _aTiposSubObjMarco[] = {moDock, moEventoConnect, moEventoSlot, moVariable};

constexpr ZCMapInfo _MapinfoMarco = [] {
    ZCMapInfo i;
    i.kind = moMarco;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Marco");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Marcos");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "MARCO");
    i.icono = "mo_marco";
    i.magic = 0x0FB0;
    i.estilo = etMainObjeto | etCajaDeObjetos;
    i.PonPropiedades<Marco_NumeroPropiedades>(_aMapPropiedadesMarco);
    i.PonSubobjetos(_aTiposSubObjMarco);
    i.GetItems = GetItemsPropiedadMarco;
    i.GetErrores = GetErroresMarco;
    i.SigueSenda = SigueSendaMarco;
    return i;
}();
