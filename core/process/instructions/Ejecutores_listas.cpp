/*
 * Cuts, filters, sorts and splits the list of the run, and reads, changes or deletes its records.
 * The instructions that run a block on records come down to Recorre, for the whole list, and
 * Seleccionada, for one record. Both take the writing step as a function, or null to read only.
 * For writing, the record is locked under a transaction, the block runs, and the write follows
 * only if the run goes on and the transaction is still the same.
 */
#include "core/process/Ejecutores.h"

#include "core/formula/ZCCalculador.h"
#include "core/model/ZCFormula.h"
#include "core/process/CalculaOFalla.h"
#include "core/process/PerdidasDeRun.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/process/ZCTransaccionException.h"
#include "core/records/ZCFicha.h"

#include <algorithm>

// What processes do with the list they run on and with its records, one after the other or the selected one. Positions
// in parameters count from 1.

namespace {

// In a list of 10, a length of 4 from position 8 gives offset 7 and min(4, 3), so the last three
// stay.
void CortarLista(ZCPaso& paso)
{
    const unsigned int cuantas = unsigned(paso.entero(1));
    // A start of 0 wraps to the highest unsigned value, fails the test below and leaves the list
    // as it is.
    const unsigned int desde = paso.vacio(2) ? 0 : unsigned(paso.entero(2)) - 1;
    // A negative length keeps all from there on.
    if (desde < paso.lista().GetTabladir().count())
        paso.lista().Recortar(desde, std::min(cuantas, paso.lista().GetTabladir().count() - desde));
}

void FiltrarLista(ZCPaso& paso) { FiltraOFalla(paso.lista(), paso.formula(1), paso.GetInstruccion(), false, nullptr); }

void InvertirLista(ZCPaso& paso) { paso.lista().InvertirOrden(); }

void MultipartirLista(ZCPaso& paso)
{
    QList<ZCTabladir> listas;
    QList<ZCDato> valores;
    TomaParaElegir(paso.lista());
    paso.lista().MultiPartir(paso.id(1), listas, valores);
    // One child serves all the parts: each pass gives it the next list before the block runs.
    ZCProcesadorLista* hijo = paso.lista().CrearSubProcesadorListaMismaTabla();
    const ZCProcesadorDestroyer destructor(hijo);
    for (const ZCTabladir& lista : qAsConst(listas)) {
        hijo->SetTabladir(lista);
        paso.ejecutaBloque(*hijo);
        if (paso.hayQueFinalizar())
            return;
    }
}

void OrdenarLista(ZCPaso& paso)
{
    QStringList campos;
    // The first empty parameter ends the sort keys: with 1, 2 and 4 filled, only 1 and 2 count.
    // One that is neither field nor path is skipped, and those after it still count.
    for (int n = 1; n <= 6 && !paso.vacio(n); ++n) {
        const ZCFormula& formula = paso.formula(n);
        if (formula.GetTipo() == ZCFormula::campo || formula.GetTipo() == ZCFormula::ruta)
            campos += formula.GetTextoCompacto().mid(1);
    }
    TomaParaElegir(paso.lista());
    paso.lista().Ordenar(campos, false, nullptr);
}

void QuitarFichaDeLista(ZCPaso& paso)
{
    // A negative position becomes a huge unsigned number and fails the upper test. Position 3
    // removes index 2.
    const unsigned int pos = unsigned(paso.entero(1));
    if (pos >= 1 && pos <= paso.lista().GetTabladir().count())
        paso.lista().RemoveDirAt(pos - 1, 1);
}

// A list holds the places of stored records of one table, so a record whose GetDir is 0 or that
// belongs to another table is left out.
void AddFichaToLista(ZCPaso& paso)
{
    const ZCFicha* ficha = paso.procesador.GetFichaMemoria(paso.texto(1));
    if (ficha && ficha->GetRegistro() && ficha->GetRegistro()->GetDir() && ficha->GetTabla() == paso.lista().GetTabla())
        paso.lista().AddDir(ficha->GetRegistro()->GetDir());
}

void SeleccionarFichaPorPosicion(ZCPaso& paso)
{
    const int pos = paso.entero(1);
    // Position 1 becomes index 0; 0 and below become -1.
    paso.lista().SetLugar(pos > 0 ? pos - 1 : -1);
}

using Escritura = void (*)(ZCPaso&, ZCFicha&, unsigned int trn);

// One of the writing steps for Recorre and Seleccionada. The record has to be locked under the
// same trn. The operation is made before the write, so that Anota can be given the outcome.
void Modifica(ZCPaso& paso, ZCFicha& ficha, unsigned int trn)
{
    const PerdidasDeRun::Operacion cambio(paso.procesador, ficha, PerdidasDeRun::Operacion::Cambio);
    cambio.Anota(EscritaSiLibre(ficha, ficha.Modificar(trn)));
}

void Elimina(ZCPaso& paso, ZCFicha& ficha, unsigned int trn)
{
    const PerdidasDeRun::Operacion baja(paso.procesador, ficha, PerdidasDeRun::Operacion::Baja);
    baja.Anota(EscritaSiLibre(ficha, ficha.Eliminar(trn)));
}

void EliminaSinDesactualizar(ZCPaso& paso, ZCFicha& ficha, unsigned int trn)
{
    const PerdidasDeRun::Operacion baja(paso.procesador, ficha, PerdidasDeRun::Operacion::Baja);
    baja.Anota(EscritaSiLibre(ficha, ficha.EliminarSinDesactualizar(trn)));
}

// The reading goes in as a function, so that it takes place inside LeeSiExiste. False means there
// is nothing to work on, and the callers pass over the record.
bool LockLeer(ZCFicha& ficha, zdir n, unsigned int trn)
{
    return LeeSiExiste([&] { return ficha.LockLeer(n, trn); });
}

/// Formulas of the block know where in the list their record is.
void PonLugar(ZCPaso& paso, const ZCProcesadorFicha& hijo, unsigned int posicion)
{
    // The size is asked for each record, since a block may change the list. Index 2 of 5 gives 5
    // and 3.
    hijo.m_pCalculador->SetVariableSistema(0, paso.lista().GetTabladir().count());
    hijo.m_pCalculador->SetVariableSistema(1, posicion + 1);
}

/// Runs the block on every record and then writes it; a null `escribe` only reads. The list may change on the way.
void Recorre(ZCPaso& paso, Escritura escribe)
{
    ZCProcesadorFicha* hijo = paso.lista().CrearSubProcesadorFichaMismaTabla();
    const ZCProcesadorDestroyer destructor(hijo);
    // Reading alone asks for no transaction; the 0 is then not used.
    unsigned int trn = escribe ? paso.procesador.ControlTransaccion() : 0;
    unsigned int preparadas = 0;
    paso.lista().TomaLoDeAhora();
    // The count is asked on each pass, so entries added by the block are visited and a shortened
    // list ends the walk sooner.
    for (unsigned int i = 0; i < paso.lista().GetTabladir().count(); ++i) {
        // OptimizaLecturas answers up to which index it has prepared. If it gives 100 at index 0,
        // it is called again at index 100.
        if (i >= preparadas)
            preparadas = paso.lista().OptimizaLecturas(i);
        const zdir n = paso.lista().GetTabladir().at(i);
        ZCFicha& ficha = *hijo->GetFicha();
        // The block or the write of the pass before may have ended the transaction, so a current
        // one is needed before the next lock.
        if (escribe && !paso.sigueEn(trn))
            trn = paso.procesador.ControlTransaccion();
        // A record that cannot be read is passed over without running the block, and the walk goes
        // on.
        if (!(escribe ? LockLeer(ficha, n, trn) : ficha.Leer(n)))
            continue;
        PonLugar(paso, *hijo, i);
        paso.ejecutaBloque(*hijo);
        // Leaves before the write, so the record at hand stays unwritten when the run is told to
        // finish.
        if (paso.hayQueFinalizar())
            return;
        // The lock belongs to trn. If the block has moved to another transaction, this record is
        // not written, and the next pass takes the new one.
        if (escribe && paso.sigueEn(trn))
            escribe(paso, ficha, trn);
    }
}

void RecorrerListaEliminandoFichas(ZCPaso& paso) { Recorre(paso, Elimina); }
void RecorrerListaEliminandoFichasSinDesactualizar(ZCPaso& paso) { Recorre(paso, EliminaSinDesactualizar); }
void RecorrerListaLecturaEscritura(ZCPaso& paso) { Recorre(paso, Modifica); }
void RecorrerListaSoloLectura(ZCPaso& paso) { Recorre(paso, nullptr); }

// The same steps as a pass of Recorre, for the selected record alone.
void Seleccionada(ZCPaso& paso, Escritura escribe)
{
    // Asked first, so that without a selection no transaction is requested and no child is made.
    const zdir n = paso.lista().GetDirSeleccionado();
    if (!n)
        return;
    const unsigned int trn = escribe ? paso.procesador.ControlTransaccion() : 0;
    ZCProcesadorFicha* hijo = paso.lista().CrearSubProcesadorFichaMismaTabla();
    const ZCProcesadorDestroyer destructor(hijo);
    ZCFicha& ficha = *hijo->GetFicha();
    paso.lista().TomaLoDeAhora();
    if (!(escribe ? LockLeer(ficha, n, trn) : ficha.Leer(n)))
        return;
    // GetPosicion counts from 0; PonLugar adds the 1.
    PonLugar(paso, *hijo, unsigned(paso.lista().GetPosicion()));
    paso.ejecutaBloque(*hijo);
    if (escribe && !paso.hayQueFinalizar() && paso.sigueEn(trn))
        escribe(paso, ficha, trn);
}

void EliminarFichaSeleccionada(ZCPaso& paso) { Seleccionada(paso, Elimina); }
void EliminarFichaSeleccionadaSinDesactualizar(ZCPaso& paso) { Seleccionada(paso, EliminaSinDesactualizar); }
void LeerFichaSeleccionada(ZCPaso& paso) { Seleccionada(paso, nullptr); }
void ModificarFichaSeleccionada(ZCPaso& paso) { Seleccionada(paso, Modifica); }

} // namespace

// All rows are ejLista, as these functions work on paso.lista().
QVector<FilaEjecutor> EjecutoresListas()
{
    return {{ejLista, ciCortarLista, CortarLista},
            {ejLista, ciFiltrarLista, FiltrarLista},
            {ejLista, ciInvertirLista, InvertirLista},
            {ejLista, ciMultipartirLista, MultipartirLista},
            {ejLista, ciOrdenarLista, OrdenarLista},
            {ejLista, ciQuitarFichaDeLista, QuitarFichaDeLista},
            {ejLista, ciAddFichaToLista, AddFichaToLista},
            {ejLista, ciSeleccionarFichaPorPosicion, SeleccionarFichaPorPosicion},
            {ejLista, ciRecorrerListaEliminandoFichas, RecorrerListaEliminandoFichas},
            {ejLista, ciRecorrerListaEliminandoFichasSinDesactualizar, RecorrerListaEliminandoFichasSinDesactualizar},
            {ejLista, ciRecorrerListaLecturaEscritura, RecorrerListaLecturaEscritura},
            {ejLista, ciRecorrerListaSoloLectura, RecorrerListaSoloLectura},
            {ejLista, ciEliminarFichaSeleccionada, EliminarFichaSeleccionada},
            {ejLista, ciEliminarFichaSeleccionadaSinDesactualizar, EliminarFichaSeleccionadaSinDesactualizar},
            {ejLista, ciLeerFichaSeleccionada, LeerFichaSeleccionada},
            {ejLista, ciModificarFichaSeleccionada, ModificarFichaSeleccionada}};
}
