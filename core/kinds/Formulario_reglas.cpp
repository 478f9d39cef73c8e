/*
 * Holds the rules that a form's description points at: starting values, visible properties,
 * choices, data source and the search for a control. Source and destination are the same table,
 * and the drawings are resolved through the functions of Dibujo.h.
 */
#include "core/kinds/Dibujo.h"
#include "core/kinds/Formulario.h"
#include "core/model/ZCMapObjDeTabla.h"

void OnInitFormulario(ZCMapObjeto* o)
{
    SetAnchoFormulario(o, 500);
    SetAltoFormulario(o, 300);
    SetColorFondoFormulario(o, ZCColor(QPalette::Window));
    // Relies on spacing and the four margins being neighbours in the enum. The value is given as
    // qint8 because they are stored as tdInt8.
    for (int i = Formulario_Espaciado; i <= Formulario_MargenInferior; ++i)
        o->SetDataPropiedad(i, qint8(-1));
}

bool IsVisiblePropiedadFormulario(int i, ZCMapObjeto* o)
{
    switch (i) {
    // These two are hidden whatever the form holds, though their accessors still work.
    case Formulario_EspecialParaBusquedas:
    case Formulario_Centrar: return false;
    // They count just with a layout: tlNinguno hides all seven, tlGrid shows them.
    case Formulario_AlineamientoHorizontal:
    case Formulario_AlineamientoVertical:
    case Formulario_Espaciado:
    case Formulario_MargenIzquierdo:
    case Formulario_MargenDerecho:
    case Formulario_MargenSuperior:
    case Formulario_MargenInferior: return GetTipoLayoutFormulario(o) != tlNinguno;
    default: return true;
    }
}

void GetItemsPropiedadFormulario(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    // Both properties refer to a drawing, so they share one list.
    if (i == Formulario_Icono || i == Formulario_DibujoFondo)
        AddObjetosVisibles(o, moDibujo, items, true);
}

EMIOrigenDeDatos GetOrigenFormulario(ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    // The table is written before the test, so a form without one returns odNinguno and leaves
    // tabla empty.
    tabla = GetIdTablaAsociada(o);
    return tabla.IsEmpty() ? odNinguno : odFicha;
}

EMIOrigenDeDatos GetDestinoFormulario(ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    return GetOrigenFormulario(o, tabla);
}

/// Controls are made by the designer.
bool IsEnableAltaTipoSubObjetoFormulario(const ZCMapObjeto*, EMITipoMapObjeto kind) { return kind != moControl; }

// The inner call picks the overload with one argument, which gives the identifier of the drawing.
void GetIconoFormulario(const ZCMapObjeto* o, QIcon& icono) { GetIconoDibujo(GetIconoFormulario(o), icono); }

const ZCImagen* GetImagenFondoFormulario(const ZCMapObjeto* o)
{
    return GetImagenDibujo(o->Propiedad<ZCIdentificadorRef>(Formulario_DibujoFondo));
}

const ZCMapObjeto* SigueSendaFormulario(const ZCMapObjeto* formulario, const ZCIdentificadorPrimario& id,
                                        const ZCMapObjeto*& nombrado)
{
    // One assignment sets the output and the result, so the two cannot differ.
    return nombrado = formulario->GetObjeto(moControl, id);
}
