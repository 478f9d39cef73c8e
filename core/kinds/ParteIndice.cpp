/*
 * Describes one part of an index at compile time. A part takes a whole field, a portion of one or
 * a formula, according to its mode, and can carry a conversion with length, decimals and sign. It
 * is a subobject whose state depends heavily on that mode, so nearly every rule is a hook of its
 * own, including deletion, enabling and the calculated length.
 */
#include "core/kinds/ParteIndice.h"

// The position is the value held in Modo: 0 for the whole field, 1 for a portion and 2 for a
// formula.
static constexpr const char* nombresParteModos[] = {
    QT_TRANSLATE_NOOP("MapParteModos", "Campo completo"),
    QT_TRANSLATE_NOOP("MapParteModos", "Campo porción"),
    QT_TRANSLATE_NOOP("MapParteModos", "Fórmula"),
};
// The context string must equal the one in the marked texts.
constexpr ZCNombresEnum _apszMOParteModos("MapParteModos", nombresParteModos);

// Two names share most lines, so count in reading order: "Ninguna" is 0, "Número" 1, "Alfa 256" 5
// and "Alfa 40" 8. Adding a name in the middle would shift the ones after it.
static constexpr const char* nombresParteConversiones[] = {
    QT_TRANSLATE_NOOP("MapParteConversiones", "Ninguna"),  QT_TRANSLATE_NOOP("MapParteConversiones", "Número"),
    QT_TRANSLATE_NOOP("MapParteConversiones", "Fecha"),    QT_TRANSLATE_NOOP("MapParteConversiones", "Hora"),
    QT_TRANSLATE_NOOP("MapParteConversiones", "Tiempo"),   QT_TRANSLATE_NOOP("MapParteConversiones", "Alfa 256"),
    QT_TRANSLATE_NOOP("MapParteConversiones", "Alfa 128"), QT_TRANSLATE_NOOP("MapParteConversiones", "Alfa 64"),
    QT_TRANSLATE_NOOP("MapParteConversiones", "Alfa 40"),
};
// The Modo row points to its names, but the Conversión row is a teLista without a names table.
constexpr ZCNombresEnum _apszMOParteConversiones("MapParteConversiones", nombresParteConversiones);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesParteIndice[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo"), tdInt8, moNinguno, teLista, &_apszMOParteModos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo"), tdIdentificador, moCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fórmula"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Longitud"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Longitud"), tdUInt16, moNinguno, teCalculada},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Conversión"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Decimales"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Signo"), tdBool},
};

constexpr ZCMapInfo _MapinfoParteIndice = [] {
    ZCMapInfo i;
    i.kind = moParteIndice;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Parte índice");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Partes índice");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "1");
    i.icono = "mo_parteindice";
    i.magic = 0x13AD;
    i.estilo = etSubObjeto | etCajaDeDatos | etOrdenFisico;
    // Two rows carry the caption "Longitud": index 3 is a plain value and index 4 is marked
    // teCalculada. They can be told apart only by index, so code must not look a property up by
    // its caption.
    i.PonPropiedades<ParteIndice_NumeroPropiedades>(_aMapPropiedadesParteIndice);
    i.OnDelete = OnDeleteParteIndice;
    // Separate from visibility: a property can be shown and still not be open to change.
    i.IsEnable = IsEnablePropiedadParteIndice;
    i.IsVisible = IsVisiblePropiedadParteIndice;
    i.PostSet = PostSetPropiedadParteIndice;
    i.GetTabla = GetTablaPropiedadParteIndice;
    i.GetItems = GetItemsPropiedadParteIndice;
    // Of the kinds described alongside this one, only this has a row marked teCalculada, and only
    // this sets the hook.
    i.AutoCalcula = AutoCalculaPropiedadParteIndice;
    i.GetObjeto = GetObjetoPropiedadParteIndice;
    return i;
}();
