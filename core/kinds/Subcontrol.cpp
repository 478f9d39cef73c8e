/*
 * Describes the subcontrol kind to the object model: a table of its seven properties with their
 * data types, and a constant descriptor that joins this table with the names, the style and the
 * functions that hold the rules. Both are built at compile time, so nothing has to be registered
 * at run time before the descriptor is read.
 */
#include "core/kinds/Subcontrol.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesSubcontrol[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario"), tdReferencia, moFormulario},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Condición visible"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ficha extension"), tdIdentificador, moFichaExtension},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tablas de extensión"), tdUInt8, moNinguno, teBits},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono botón alta"), tdReferencia, moDibujo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Icono botón baja"), tdReferencia, moDibujo},
};

// The numbers equal the lengths of the two type lists in the migration code, which match the first
// three and the first four entries of the table above.
static constexpr ZCVersionAnterior versionesSubcontrol[] = {{3}, {4}};

constexpr ZCMapInfo _MapinfoSubcontrol = [] {
    ZCMapInfo i;
    i.kind = moSubcontrol;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Subcontrol");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Subcontroles");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "SUBCONTROL");
    i.icono = "mo_generico";
    i.magic = 0x0C18;
    i.estilo = etSubObjeto | etCajaDeObjetos | etOrdenFisico;
    // The count comes from the enum in the header, so a new property needs an entry in both
    // places, at the same position.
    i.PonPropiedades<Subcontrol_NumeroPropiedades>(_aMapPropiedadesSubcontrol);
    i.IsVisible = IsVisiblePropiedadSubcontrol;
    i.GetTabla = GetTablaPropiedadSubcontrol;
    i.GetItems = GetItemsPropiedadSubcontrol;
    i.PonVersiones(versionesSubcontrol);
    i.GetObjeto = GetObjetoPropiedadSubcontrol;
    i.GetErrores = GetErroresSubcontrol;
    i.PuedeFaltar = PuedeFaltarSubcontrol;
    i.SigueSenda = SigueSendaSubcontrol;
    return i;
}();
