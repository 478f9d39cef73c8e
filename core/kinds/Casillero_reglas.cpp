#include "core/kinds/Casillero.h"
#include "core/kinds/Comun.h"
#include "core/kinds/SinEfecto.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

void OnInitCasillero(ZCMapObjeto* o) { SetTipoDeMenupopupCasillero(o, mpPorDefecto); }

bool IsVisiblePropiedadCasillero(int i, ZCMapObjeto* o)
{
    switch (i) {
    case Casillero_MenuContexto: return GetTipoDeMenupopupCasillero(o) == mpPersonalizado;
    case Casillero_Proceso: return GetComandoCasillero(o) == casEjecutarProceso;
    case Casillero_PosicionToolbar: return !GetToolbarCasillero(o).IsEmpty();
    default: return true;
    }
}

void PostSetPropiedadCasillero(int i, ZCMapObjeto* o)
{
    if (i == Casillero_TipoMenuContexto)
        CheckMenupopupCasillero(o);
    else if (i == Casillero_Comando && GetComandoCasillero(o) != casEjecutarProceso)
        SetProcesoCasillero(o, ZCIdentificadorRef());
}

void GetItemsPropiedadCasillero(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    switch (i) {
    case Casillero_Formulario: AddObjetosDeSuTabla(o, moFormulario, items, false); break;
    case Casillero_MenuContexto: AddObjetosVisibles(o, moMenu, items); break;
    case Casillero_Proceso:
        if (const ZCMapCaja* caja = o->GetCaja())
            caja->GetAllObjetosSegunOrigen(moProceso, odFicha, GetIdTablaAsociada(o), items, false);
        break;
    case Casillero_Toolbar: AddObjetosVisibles(o, moToolbar, items, true); break;
    case Casillero_FormularioAlta:
    case Casillero_FormularioModificacion:
    case Casillero_FormularioBaja: AddObjetosAparcables(o, odFicha, GetIdTablaAsociada(o), items); break;
    default: break;
    }
}

void CheckMenupopupCasillero(ZCMapObjeto* o)
{
    if (GetTipoDeMenupopupCasillero(o) != mpPersonalizado)
        SetMenupopupCasillero(o, ZCIdentificadorRef());
}

void GetErroresCasillero(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    ControlaMenupopup(Casillero_MenuContexto, GetTipoDeMenupopupCasillero(o), GetMenupopupCasillero(o), info);
    ControlaFormularioBaja(Casillero_FormularioBaja, GetFormularioBajaCasillero(o), info);
    const ZCMapObjeto* proceso = GetEstibador()->GetObjeto(moProceso, GetProcesoCasillero(o));
    if (proceso && GetComandoCasillero(o) == casEjecutarProceso) {
        ControlaProcesoDeFicha(proceso, Casillero_Proceso, GetIdTablaAsociada(o), info);
        ControlaTrabajoEnCopia(proceso, false, Casillero_Proceso, info);
    }
}
