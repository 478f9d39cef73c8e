/*
 * Keeps sets of record numbers under a name and combines them with the record or the list at work.
 * Single records are added, removed or found by their number. Whole lists work in two directions:
 * either the basket changes and the list stays, or CambiaLista changes the list and leaves the
 * basket. CestaProcesar runs a block over a basket and afterwards carries the block's changes back
 * into it.
 */
#include "core/process/Ejecutores.h"

#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/SigueLista.h"
#include "core/records/ZCFicha.h"

// Baskets, by name: those of the run, else those of the application.

namespace {

/// The record's number; 0 when it is not stored.
zdir Numero(const ZCPaso& paso)
{
    const ZCFicha* ficha = paso.procesador.GetFicha();
    // Also 0 when there is no record at all. Callers take 0 as nothing to do, so unsaved records
    // do not get into a basket.
    return ficha && ficha->GetRegistro() ? ficha->GetRegistro()->GetDir() : 0;
}

void CestaCrearLocal(ZCPaso& paso)
{
    ZCIdentificadorRef tabla;
    // A local basket that exists keeps its contents, so creating it again does not empty it. The
    // table is only filled in because the call asks for it.
    if (!paso.procesador.GetCestaLocal(paso.texto(2), tabla))
        paso.procesador.AddCestaLocal(paso.texto(2), paso.ref(1), ZCTabladir());
}

void CestaAddFicha(ZCPaso& paso)
{
    if (const zdir n = Numero(paso))
        paso.procesador.AddDirCesta(paso.texto(1), n);
}

void CestaQuitarFicha(ZCPaso& paso)
{
    if (const zdir n = Numero(paso))
        paso.procesador.QuitarDirDeCesta(paso.texto(1), n);
}

void CestaExisteFicha(ZCPaso& paso)
{
    const zdir n = Numero(paso);
    // Positions count from 1 for the process: index 0 is written as 1, and -1 becomes 0, the same
    // answer as for a record that is not stored.
    paso.escribe(2, n ? paso.procesador.LocalizarDirEnCesta(paso.texto(1), n) + 1 : 0);
}

void CestaAddLista(ZCPaso& paso) { paso.procesador.AddTabladirCesta(paso.texto(1), paso.lista().GetTabladir()); }
void CestaQuitarLista(ZCPaso& paso)
{
    paso.procesador.QuitarTabladirDeCesta(paso.texto(1), paso.lista().GetTabladir());
}
void CestaCruzarLista(ZCPaso& paso)
{
    paso.procesador.CruzarTabladirConCesta(paso.texto(1), paso.lista().GetTabladir());
}

void CambiaLista(ZCPaso& paso, void (ZCProcesador::*cambia)(const QString&, ZCTabladir&))
{
    // The change is made inside Recoloca, on the list that it hands over. The member pointer picks
    // which of the three operations is done.
    paso.lista().Recoloca([&](ZCTabladir& lista) { (paso.procesador.*cambia)(paso.texto(1), lista); });
}

void CestaAddListaCurso(ZCPaso& paso) { CambiaLista(paso, &ZCProcesador::AddCestaAlTabladir); }
void CestaQuitarListaCurso(ZCPaso& paso) { CambiaLista(paso, &ZCProcesador::QuitarCestaDeTabladir); }
void CestaCruzarListaCurso(ZCPaso& paso) { CambiaLista(paso, &ZCProcesador::CruzarCestaConTabladir); }

void CestaLimpiar(ZCPaso& paso) { paso.procesador.ClearCesta(paso.texto(1)); }

/// What the block does to the list is done to the basket, which it may change as well.
void CestaProcesar(ZCPaso& paso)
{
    ZCProcesadorLista* hijo = paso.procesador.CrearSubProcesadorCesta(paso.texto(1));
    const ZCProcesadorDestroyer destructor(hijo);
    if (!hijo)
        return;
    // A copy from before the block, needed both to see whether anything changed and to tell what
    // did.
    const ZCTabladir antes = hijo->GetTabladir();
    paso.ejecutaBloque(*hijo);
    if (hijo->GetTabladir() == antes)
        return;
    // A second processor, because the first still has the basket as it was before the block.
    ZCProcesadorLista* ahora = paso.procesador.CrearSubProcesadorCesta(paso.texto(1));
    const ZCProcesadorDestroyer suyo(ahora);
    ZCTabladir cesta = ahora->GetTabladir();
    // Say the block cuts 1, 2, 3 down to 1, 3 and adds 4 to the basket by name. The basket comes
    // in as 1, 2, 3, 4 with the lists before and after, so 2 can go without losing 4.
    SigueLista(cesta, antes, hijo->GetTabladir());
    paso.procesador.SetTabladirCesta(paso.texto(1), cesta);
}

void CestaMensaje(ZCPaso& paso)
{
    const QString mensaje = paso.valor(2).GetTexto();
    paso.procesador.EnviaMensajeCestaGlobal(paso.ref(1), mensaje);
}

} // namespace

QVector<FilaEjecutor> EjecutoresCestas()
{
    return {{ejBasico, ciCestaCrearLocal, CestaCrearLocal},
            {ejBasico, ciCestaLimpiar, CestaLimpiar},
            {ejBasico, ciCestaProcesar, CestaProcesar},
            {ejBasico, ciCestaMensaje, CestaMensaje},
            {ejFicha, ciCestaAddFicha, CestaAddFicha},
            {ejFicha, ciCestaQuitarFicha, CestaQuitarFicha},
            {ejFicha, ciCestaExisteFicha, CestaExisteFicha},
            {ejLista, ciCestaAddLista, CestaAddLista},
            {ejLista, ciCestaQuitarLista, CestaQuitarLista},
            {ejLista, ciCestaCruzarLista, CestaCruzarLista},
            {ejLista, ciCestaAddListaCurso, CestaAddListaCurso},
            {ejLista, ciCestaQuitarListaCurso, CestaQuitarListaCurso},
            {ejLista, ciCestaCruzarListaCurso, CestaCruzarListaCurso}};
}
