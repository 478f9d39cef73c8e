/*
 * Implements the rules of a grid: its initial settings, which properties apply, the total width of
 * its columns, its errors and the lookup of a column by name. What grids share with other lists is
 * delegated to the list functions, and the columns are read afresh whenever they are needed.
 */
#include "core/kinds/Columna.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Rejilla.h"
#include "core/model/ZCMapErrorInfo.h"

#include <algorithm>

void OnInitRejilla(ZCMapObjeto* o)
{
    // Only the settings that need a definite starting value are listed here.
    SetTipoDeMenupopupRejilla(o, mpPorDefecto);
    SetMultiseleccionRejilla(o, true);
    // Colours are given as palette roles rather than fixed values.
    SetColorCaraCabeceraRejilla(o, ZCColor(QPalette::Window));
    SetColorLuzCabeceraRejilla(o, ZCColor(QPalette::Light));
    SetColorSombraCabeceraRejilla(o, ZCColor(QPalette::Shadow));
    SetColorFondoCuerpoRejilla(o, ZCColor(QPalette::Base));
    SetColorFondoParCuerpoRejilla(o, ZCColor(QPalette::AlternateBase));
    SetMostrarLineasRejilla(o, true);
    SetColorLineasRejilla(o, ZCColor(QPalette::WindowText));
    SetColorFondoPieRejilla(o, ZCColor(QPalette::Base));
}

bool IsVisiblePropiedadRejilla(int i, ZCMapObjeto* o)
{
    switch (i) {
    // Both conditions are needed: the toggle sits with the vertical header and concerns multiple
    // selection.
    case Rejilla_CabeceraVerticalOnOff: return IsVisibleCabeceraVertical(o) && EsMultiseleccionRejilla(o);
    case Rejilla_ColorLineasRejilla: return MostrarLineasRejilla(o);
    case Rejilla_AltoPie:
    case Rejilla_ColorFondoPie: return EsPieActivoRejilla(o);
    default: return IsVisiblePropiedadLista(i, o);
    }
}

void AutoCalculaPropiedadRejilla(int i, ZCMapObjeto* o)
{
    if (i != Rejilla_LongitudColumnas)
        return;
    // Summed from zero each time, so columns of 100, 50 and 80 give 230 and a grid without columns
    // gives 0.
    unsigned int longitud = 0;
    for (const ZCMapObjeto* columna : GetSubObjetos(o, moColumna))
        longitud += GetAnchoColumna(columna);
    o->SetDataPropiedad(i, longitud);
}

int GetNumeroColumnaRejilla(const ZCMapObjeto* columna)
{
    const ZCMapObjeto* rejilla = columna->GetObjetoPadre();
    return rejilla ? rejilla->LocalizaObjeto(columna) : -1;
}

void GetErroresRejilla(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    GetErroresLista(o, info);
    const ZCSublista columnas = GetSubObjetos(o, moColumna);
    // none_of is true for an empty range, so an editable grid without columns is reported too.
    if (EsEditableRejilla(o) && std::none_of(columnas.begin(), columnas.end(), EsEditableCuerpoColumna))
        info->AddErrorPropiedad(
            Rejilla_Editable,
            ZCMapObjeto::tr("No se puede escribir en ninguna columna, y las filas nuevas se pierden. Ponga «Editable "
                            "cuerpo» en las que se escriban, o quite aquí «Editable»"));
}

const ZCMapObjeto* SigueSendaRejilla(const ZCMapObjeto* rejilla, const ZCIdentificadorPrimario& id,
                                     const ZCMapObjeto*& nombrado)
{
    // An unknown identifier leaves both the result and nombrado null.
    return nombrado = rejilla->GetObjeto(moColumna, id);
}
