/*
 * Describes the attached-file kind to the object model: three stored properties, the names shown
 * for it, and the rules called back for starting values, enabling and choices. The whole record is
 * a constant built at compile time.
 */
#include "core/kinds/FicheroAdjunto.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesFicheroAdjunto[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Nombre fichero"), tdTexto},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "SO"), tdInt16, moNinguno, tePlataformas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Bits"), tdInt8, moNinguno, teLista},
};

constexpr ZCMapInfo _MapinfoFicheroAdjunto = [] {
    ZCMapInfo i;
    i.kind = moFicheroAdjunto;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Fichero adjunto");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Ficheros adjuntos");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "FIEXT");
    i.icono = "mo_ficheroadjunto";
    i.magic = 0xD122;
    i.estilo = etMainObjeto | etCajaDeDatos | etCajaDeObjetos | etImpedirAltaManual; // nothing fills a new one
    // The count comes from the enum in the header, so a new property needs a row and an enumerator
    // at the same place.
    i.PonPropiedades<FicheroAdjunto_NumeroPropiedades>(_aMapPropiedadesFicheroAdjunto);
    i.OnInit = OnInitFicheroAdjunto;
    i.IsEnable = IsEnablePropiedadFicheroAdjunto;
    i.GetItems = GetItemsPropiedadFicheroAdjunto;
    return i;
}();
