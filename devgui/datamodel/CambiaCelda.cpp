/*
 * Carries out the change of a cell as one undo step together with its notice. Both forms of
 * CambiaCelda and, through them, RenombraCelda end in CambiaEnUnPaso, which runs the given
 * function or refuses.
 */
#include "devgui/datamodel/CambiaCelda.h"

#include "devgui/editors/ZCMapObjetoEditView.h"

template<class P>
static bool CambiaEnUnPaso(QUndoStack* pila, const QString& texto, ZCMapObjeto* objeto, P propiedad, ZCView* vista,
                           const std::function<void()>& cambia)
{
    // Named objects, because both must last until the change is done. They end in reverse order,
    // the notice before the step.
    const PasoEdicion paso(pila, objeto, texto);
    if (!paso)
        return false;
    const Anuncio anuncio = Anuncio::Modificacion(objeto, propiedad, vista);
    cambia();
    return true;
}

bool CambiaCelda(QUndoStack* pila, ZCMapObjeto* objeto, EPropiedadComun comun, ZCView* vista,
                 const std::function<void()>& cambia)
{
    // The -1 marks the kind of property that is not meant; the other overload does it the other
    // way round.
    return CambiaEnUnPaso(pila, ZCMapObjetoEditView::GetTextoModificar(objeto, -1, comun), objeto, comun, vista,
                          cambia);
}

bool CambiaCelda(QUndoStack* pila, ZCMapObjeto* objeto, int propiedad, ZCView* vista,
                 const std::function<void()>& cambia)
{
    return CambiaEnUnPaso(pila, ZCMapObjetoEditView::GetTextoModificar(objeto, propiedad, EPropiedadComun(-1)), objeto,
                          propiedad, vista, cambia);
}

bool RenombraCelda(QUndoStack* pila, ZCMapObjeto* objeto, const ZCIdentificadorPrimario& id, ZCView* vista)
{
    // Settled before SePuedeRenombrar is called and before a step is opened.
    if (id.IsEmpty() || id == objeto->GetIdentificador())
        return false;
    if (!SePuedeRenombrar(objeto, id))
        return false;
    // Capturing by reference is enough, as the function runs before CambiaCelda returns.
    return CambiaCelda(pila, objeto, pcIdentificador, vista, [&] { objeto->SetIdentificador(id, false); });
}
