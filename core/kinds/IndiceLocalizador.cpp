/*
 * Describes to the object model the kind for one index offered by a locator, with five properties
 * and the hooks declared in its header. A plain index is kept as an identifier, which needs a
 * table to be looked up in, while a complex index is kept as a full reference, so the two have
 * separate properties.
 */
#include "core/kinds/IndiceLocalizador.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesIndiceLocalizador[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Grupo índices"), tdInt8, moNinguno, teLista, &_apszMOGrupoIndice},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Índice"), tdIdentificador, moIndice},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Índice complejo"), tdReferencia, moIndiceComplejo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario de personalización"), tdReferencia, moFormulario},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Resolución de partes del indice"), tdListaFormulas},
};

constexpr ZCMapInfo _MapinfoIndiceLocalizador = [] {
    ZCMapInfo i;
    i.kind = moIndiceLocalizador;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Indice de localizador");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Indices de localizador");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "INDLOC");
    i.icono = "mo_generico";
    i.magic = 0x57AC;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    // The five rows above must match the enum in number and order, since the accessors read by
    // position.
    i.PonPropiedades<IndiceLocalizador_NumeroPropiedades>(_aMapPropiedadesIndiceLocalizador);
    i.IsVisible = IsVisiblePropiedadIndiceLocalizador;
    i.PostSet = PostSetPropiedadIndiceLocalizador;
    i.GetTabla = GetTablaPropiedadIndiceLocalizador;
    i.GetItems = GetItemsPropiedadIndiceLocalizador;
    // The header declares this array with its bound, so its address and size can be used in this
    // constant without its contents.
    i.PonVersiones(versionesIndiceLocalizador);
    i.GetObjeto = GetObjetoPropiedadIndiceLocalizador;
    i.GetErrores = GetErroresIndiceLocalizador;
    return i;
}();
