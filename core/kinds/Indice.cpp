/*
 * Describes the table index kind to the object model, with six properties, index parts as its
 * subobjects and the hooks declared in Indice.h. It also defines the names of the index types,
 * which the complex index shares for its own type property.
 */
#include "core/kinds/Indice.h"

// Positions follow EMITipoIndice, whose value picks the text: tiMultiplesClaves is 2 and gives
// "Múltiples claves". A new type goes at the same place in both lists.
static constexpr const char* nombresIndiceTipos[] = {
    QT_TRANSLATE_NOOP("MapIndiceTipos", "Clave única"),        QT_TRANSLATE_NOOP("MapIndiceTipos", "Palabras"),
    QT_TRANSLATE_NOOP("MapIndiceTipos", "Múltiples claves"),   QT_TRANSLATE_NOOP("MapIndiceTipos", "Acepta repetidas"),
    QT_TRANSLATE_NOOP("MapIndiceTipos", "Trozos de palabras"),
};
constexpr ZCNombresEnum _apszMOIndiceTipos("MapIndiceTipos", nombresIndiceTipos);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesIndice[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de indice"), tdInt8, moNinguno, teLista, &_apszMOIndiceTipos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición para indexar"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Lista negra"), tdListaTextos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Número de claves"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Número de partes"), tdUInt16, moNinguno, teCalculada},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Longitud de la clave"), tdUInt16, moNinguno, teCalculada},
};

// NumeroPartesIndice and GetParteIndice count and fetch subobjects of this same kind.
static constexpr EMITipoMapObjeto _aTiposSubObjIndice[] = {moParteIndice};

constexpr ZCMapInfo _MapinfoIndice = [] {
    ZCMapInfo i;
    i.kind = moIndice;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Índice");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Índices");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "INDICE");
    i.icono = "mo_indice";
    i.magic = 0x13A6;
    i.estilo = etSubObjeto | etCajaDeDatos | etOrdenFisico;
    i.PonPropiedades<Indice_NumeroPropiedades>(_aMapPropiedadesIndice);
    i.PonSubobjetos(_aTiposSubObjIndice);
    i.OnInit = OnInitIndice;
    i.IsVisible = IsVisiblePropiedadIndice;
    i.PostSet = PostSetPropiedadIndice;
    i.GetTabla = GetTablaPropiedadIndice;
    i.AutoCalcula = AutoCalculaPropiedadIndice;
    i.GetErrores = GetErroresIndice;
    return i;
}();
