/*
 * Registers an editor window for each object kind that has an editor, looking in the data box
 * first and the application box second. An editor is built when its entry's function is called, so
 * the boxes must live as long as the list.
 */
#include "examples/ventanas/Ventanas.h"

#include "core/model/ZCMapCaja.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "examples/ribera/Solucion.h"

#include <QSet>

void VentanasEdicion(const Solucion& solucion, ListaVentanas& ventanas)
{
    QSet<int> hechos;
    // One object for each kind of window: the first that the solution has.
    for (const ZCMapCaja* caja : {solucion.datos, solucion.aplicacion}) {
        for (EMITipoMapObjeto kind : caja->GetTiposSubcajas()) {
            ZCMapObjeto* objeto = HayEditor(kind) ? caja->GetObjetoEn(kind, 0) : nullptr;
            // A kind is marked once an object is found, so one that is empty in the data box can
            // still come from the application box.
            if (!objeto || hechos.contains(kind))
                continue;
            hechos.insert(kind);
            QString nombre;
            objeto->GetMapInfoNombreSingular(nombre);
            ventanas.append({QStringLiteral("editor_%1").arg(kind), QStringLiteral("Editor: %1").arg(nombre), [objeto] {
                                 ZCMapObjetoEditView* ventana = CreaEditor(objeto, nullptr);
                                 ventana->resize(800, 500);
                                 ventana->OnViewCreated();
                                 if (objeto->GetNumeroObjetos(moInstruccion) > 0)
                                     ventana->SelectMapObjeto(objeto->GetObjetoEn(moInstruccion, 0));
                                 return ventana;
                             }});
        }
    }
}
