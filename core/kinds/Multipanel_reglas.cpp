/*
 * Holds the multipanel's own rules and passes the rest on to those of lists. The mode steers most
 * of them: it picks whether the process or the field shows, and whether the views on offer start
 * from the process's result or from the multipanel's own table. In normal mode the process
 * therefore has to be chosen before a view can be.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/Lista.h"
#include "core/kinds/Multipanel.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"

void OnInitMultipanel(ZCMapObjeto* o)
{
    SetColorFondoMultipanel(o, ZCColor(QColor(Qt::white)));
    // The setter's limit is 65535, so 280 is stored whole.
    SetAltoItemMultipanel(o, 280);
    SetZoomMultipanel(o, 50);
}

bool IsVisiblePropiedadMultipanel(int i, ZCMapObjeto* o)
{
    switch (i) {
    case Multipanel_Proceso: return GetModoMultipanel(o) == mpaNormal;
    case Multipanel_Campo: return GetModoMultipanel(o) == mpaMultipartir;
    // Properties that don't depend on the mode follow the list rule.
    default: return IsVisiblePropiedadLista(i, o);
    }
}

void GetTablaPropiedadMultipanel(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    if (i == Multipanel_Campo)
        tabla = GetIdTablaAsociada(o);
}

/// What can stand in the panels: the views of what the process returns, or of the parts of the list.
static void AddObjetosPanel(const ZCMapObjeto* o, ZCEnumList& items)
{
    // Starts as the multipanel's own table; normal mode replaces it below with the one the process
    // delivers.
    ZCIdentificadorRef tabla = GetIdTablaAsociada(o);
    if (GetModoMultipanel(o) == mpaNormal) {
        if (const ZCMapObjeto* proceso = GetObjetoPropiedad(Multipanel_Proceso, o)) {
            // Kept as a separate statement because the call fills tabla. Inside the argument list
            // below, the order of evaluation would not be guaranteed.
            const EMIOrigenDeDatos destino = proceso->GetDestino(tabla);
            AddObjetosAparcables(o, destino, tabla, items, false);
        }
    } else if (GetModoMultipanel(o) == mpaMultipartir && !tabla.IsEmpty()) {
        AddObjetosAparcables(o, odLista, tabla, items, false);
    }
}

void GetItemsPropiedadMultipanel(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    switch (i) {
    case Multipanel_Proceso: {
        const ZCMapCaja* caja = o->GetCaja();
        const ZCIdentificadorRef tabla = GetIdTablaAsociada(o);
        // With no container or no table there is nothing to start a process from, and the list
        // stays as it came.
        if (caja && !tabla.IsEmpty())
            caja->GetAllObjetosSegunOrigen(moProceso, odFicha, tabla, items, false);
        break;
    }
    case Multipanel_Objeto: AddObjetosPanel(o, items); break;
    default: GetItemsPropiedadLista(i, o, items); break;
    }
}

const ZCImagen* GetImagenFondoMultipanel(const ZCMapObjeto* o)
{
    return GetImagenDibujo(GetIDImagenFondoMultipanel(o));
}
