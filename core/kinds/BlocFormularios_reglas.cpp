#include "core/kinds/BlocFormularios.h"
#include "core/kinds/Comun.h"
#include "core/store/ZCMapEstibador.h"

void OnInitBlocFormularios(ZCMapObjeto* o) { SetTipoDeMenupopupBlocFormularios(o, mpPorDefecto); }

bool IsVisiblePropiedadBlocFormularios(int i, ZCMapObjeto* o)
{
    switch (i) {
    case BlocFormularios_TipoMenuContexto:
    case BlocFormularios_MenuContexto: return false;
    case BlocFormularios_PosicionToolbar: return !GetToolbarBlocFormularios(o).IsEmpty();
    default: return true;
    }
}

void PostSetPropiedadBlocFormularios(int i, ZCMapObjeto* o)
{
    if (i == BlocFormularios_TipoMenuContexto)
        CheckMenupopupBlocFormularios(o);
}

void GetItemsPropiedadBlocFormularios(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    switch (i) {
    case BlocFormularios_Formulario: AddObjetosDeSuTabla(o, moFormulario, items, false); break;
    case BlocFormularios_MenuContexto: AddObjetosVisibles(o, moMenu, items); break;
    case BlocFormularios_Toolbar: AddObjetosVisibles(o, moToolbar, items, true); break;
    default: break;
    }
}

void CheckMenupopupBlocFormularios(ZCMapObjeto* o)
{
    if (GetTipoDeMenupopupBlocFormularios(o) != mpPersonalizado)
        SetMenupopupBlocFormularios(o, ZCIdentificadorRef());
}

const ZCMapObjeto* SigueSendaBlocFormularios(const ZCMapObjeto* bloc, const ZCIdentificadorPrimario& id,
                                             const ZCMapObjeto*& nombrado)
{
    const ZCMapObjeto* formulario = GetEstibador()->GetObjeto(moFormulario, GetFormularioBlocFormularios(bloc));
    return nombrado = formulario && formulario->GetIdentificador() == id ? formulario : nullptr;
}
