#include "devgui/datamodel/CambiaCelda.h"

#include "devgui/editors/undo/ZCUndoCommandMO.h"

template<class P>
static bool CambiaEnUnPaso(QUndoStack* pila, ZCMapObjeto* objeto, P propiedad, ZCView* vista,
                           const std::function<void()>& cambia)
{
    const PasoEdicion paso(pila, objeto, ZCUndoCommandMO::cambioModificar);
    if (!paso)
        return false;
    const Anuncio anuncio = Anuncio::Modificacion(objeto, propiedad, vista);
    cambia();
    return true;
}

bool CambiaCelda(QUndoStack* pila, ZCMapObjeto* objeto, EPropiedadComun comun, ZCView* vista,
                 const std::function<void()>& cambia)
{
    return CambiaEnUnPaso(pila, objeto, comun, vista, cambia);
}

bool CambiaCelda(QUndoStack* pila, ZCMapObjeto* objeto, int propiedad, ZCView* vista,
                 const std::function<void()>& cambia)
{
    return CambiaEnUnPaso(pila, objeto, propiedad, vista, cambia);
}

bool RenombraCelda(QUndoStack* pila, ZCMapObjeto* objeto, const ZCIdentificadorPrimario& id, ZCView* vista)
{
    if (id.IsEmpty() || objeto->GetContenedor()->GetObjeto(objeto->GetTipo(), id))
        return false;
    const QPointer<ZCMapObjeto> sigue(objeto); // asking for other boxes runs events
    if (!SePuedeRenombrar(objeto) || !sigue)
        return false;
    return CambiaCelda(pila, objeto, pcIdentificador, vista, [&] { objeto->SetIdentificador(id, false); });
}
