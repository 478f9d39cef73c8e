#include "core/kinds/Columna.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/SinEfecto.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"

#include <algorithm>

void OnInitRejilla(ZCMapObjeto* o)
{
    SetTipoDeMenupopupRejilla(o, mpPorDefecto);
    SetMultiseleccionRejilla(o, true);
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
    case Rejilla_InformePorDefecto: return false;
    case Rejilla_MenuContexto: return GetTipoDeMenupopupRejilla(o) == mpPersonalizado;
    case Rejilla_CabeceraVerticalOnOff: return IsVisibleCabeceraVertical(o) && EsMultiseleccionRejilla(o);
    case Rejilla_ColorLineasRejilla: return MostrarLineasRejilla(o);
    case Rejilla_AltoPie:
    case Rejilla_ColorFondoPie: return EsPieActivoRejilla(o);
    case Rejilla_PosicionToolbar: return !GetToolbarRejilla(o).IsEmpty();
    default: return true;
    }
}

void PostSetPropiedadRejilla(int i, ZCMapObjeto* o)
{
    if (i == Rejilla_TipoMenuContexto)
        CheckMenupopupRejilla(o);
}

void GetItemsPropiedadRejilla(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    switch (i) {
    case Rejilla_FormularioAlta:
    case Rejilla_FormularioModificacion:
    case Rejilla_FormularioBaja: AddObjetosAparcables(o, odFicha, GetIdTablaAsociada(o), items); break;
    case Rejilla_InformePorDefecto: AddObjetosDeSuTabla(o, moInforme, items); break;
    case Rejilla_MenuContexto: AddObjetosVisibles(o, moMenu, items); break;
    case Rejilla_Toolbar: AddObjetosVisibles(o, moToolbar, items, true); break;
    default: break;
    }
}

void AutoCalculaPropiedadRejilla(int i, ZCMapObjeto* o)
{
    if (i != Rejilla_LongitudColumnas)
        return;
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

void CheckMenupopupRejilla(ZCMapObjeto* o)
{
    if (GetTipoDeMenupopupRejilla(o) != mpPersonalizado)
        SetMenupopupRejilla(o, ZCIdentificadorRef());
}

void GetErroresRejilla(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    ControlaMenupopup(Rejilla_MenuContexto, GetTipoDeMenupopupRejilla(o), GetMenupopupRejilla(o), info);
    ControlaFormularioBaja(Rejilla_FormularioBaja, GetFormularioBajaRejilla(o), info);
    const ZCSublista columnas = GetSubObjetos(o, moColumna);
    if (EsEditableRejilla(o) && std::none_of(columnas.begin(), columnas.end(), EsEditableCuerpoColumna))
        info->AddErrorPropiedad(
            Rejilla_Editable,
            ZCMapObjeto::tr("No se puede escribir en ninguna columna, y las filas nuevas se pierden. Ponga «Editable "
                            "cuerpo» en las que se escriban, o quite aquí «Editable»"));
}

const ZCMapObjeto* SigueSendaRejilla(const ZCMapObjeto* rejilla, const ZCIdentificadorPrimario& id,
                                     const ZCMapObjeto*& nombrado)
{
    return nombrado = rejilla->GetObjeto(moColumna, id);
}
