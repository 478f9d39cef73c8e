/*
 * Carries out the instructions that work on single records: those held in memory under a name, the
 * record of the run and its masters. Those with a block get a child processor, give it the list
 * size and position of the parent, and run the block on it. Writes take place between the making
 * of an Operacion and its Anota, which receives the outcome. The table at the end ties each
 * instruction code to its function.
 */
#include "core/process/Ejecutores.h"

#include "core/formula/ZCCalculador.h"
#include "core/process/PerdidasDeRun.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCTransaccionException.h"
#include "core/records/ZCFicha.h"

// The record of the run, its masters, and records in memory.

namespace {

/// In a walk through a list its place there counts for other records, too: a new line may get its number.
void HeredaLugar(const ZCPaso& paso, const ZCProcesadorFicha& hijo)
{
    // The index is also the number of the system variable in the child: 0 for the size, 1 for the
    // position, as PonLugar uses them for lists. Reordering the entries would swap the two values.
    static const ZCFormula lugar[] = {ZCFormula(QStringLiteral("sysListSize")),
                                      ZCFormula(QStringLiteral("sysListPos"))};
    // The parent calculates, the child stores: on the third of 5 records the child gets 5 and 3.
    for (int n = 0; n < 2; ++n)
        hijo.m_pCalculador->SetVariableSistema(n, paso.procesador.CalcularFormula(lugar[n]));
}

/// Runs the block on a record in memory itself, not on a copy of it.
void EjecutaEnFicha(ZCPaso& paso, ZCProcesadorFicha* hijo, ZCFicha* ficha)
{
    // Made before the null test and kept until the block has ended, so it covers both ways out.
    const ZCProcesadorDestroyer destructor(hijo);
    if (!hijo)
        return;
    hijo->SetFichaDeTrabajo(ficha);
    HeredaLugar(paso, *hijo);
    // Comes last, because formulas of the block need both the record and its place.
    paso.ejecutaBloque(*hijo);
}

// Adds the named record to its table. The block runs only if Anota answers true, so it comes after
// the write, and what it changes in the record is not written here.
void AltaFicha(ZCPaso& paso)
{
    ZCFicha* ficha = paso.procesador.GetFichaMemoria(paso.texto(1));
    if (!ficha)
        return;
    const PerdidasDeRun::Operacion alta(paso.procesador, *ficha, PerdidasDeRun::Operacion::Alta, paso.tieneBloque());
    if (alta.Anota(EscritaSiLibre(*ficha, ficha->Agregar(paso.procesador.ControlTransaccion()))))
        EjecutaEnFicha(paso, paso.procesador.CrearSubProcesadorFicha(ficha), ficha);
}

// Here the child is made from the table alone; EjecutaEnFicha then puts the new record into it.
void CrearNuevaFichaMemoria(ZCPaso& paso)
{
    const ZCIdentificadorRef tabla = paso.ref(2);
    if (ZCFicha* ficha = paso.procesador.CrearNuevaFichaMemoria(paso.texto(1), tabla))
        EjecutaEnFicha(paso, paso.procesador.CrearSubProcesadorFicha(tabla), ficha);
}

void ProcesarFichaMemoria(ZCPaso& paso)
{
    if (ZCFicha* ficha = paso.procesador.GetFichaMemoria(paso.texto(1)))
        EjecutaEnFicha(paso, paso.procesador.CrearSubProcesadorFicha(ficha), ficha);
}

// Without a record in the run there is no copy. A source whose GetDir is 0 is copied, but not
// noted as expected.
void CrearCopiaFichaMemoria(ZCPaso& paso)
{
    const ZCFicha* ficha = paso.ficha().GetFicha();
    ZCFicha* copia = ficha ? paso.procesador.CrearCopiaFichaMemoria(paso.texto(1), ficha) : nullptr;
    if (copia && ficha->GetRegistro()->GetDir())
        PerdidasDeRun::AnotaEsperada(*copia);
}

// Without a record the answer is false, so parameter 1 is written in either case.
void HaCambiadoFicha(ZCPaso& paso)
{
    const ZCFicha* ficha = paso.ficha().GetFicha();
    const ZCRegistro* registro = ficha ? ficha->GetRegistro() : nullptr;
    paso.escribe(1, registro && registro->HaCambiado());
}

void LeerFichaMaestro(ZCPaso& paso)
{
    ZCProcesadorFicha* hijo = paso.ficha().CrearSubProcesadorFichaMaestroLee(paso.id(1));
    if (hijo)
        HeredaLugar(paso, *hijo);
    paso.ejecutaBloqueEnHijo(hijo);
}

// Locks and reads the master, runs the block on it and then writes it, all under one transaction.
void ModificarFichaMaestro(ZCPaso& paso)
{
    const unsigned int trn = paso.procesador.ControlTransaccion();
    ZCProcesadorFicha* hijo =
        LeeSiExiste([&] { return paso.ficha().CrearSubProcesadorFichaMaestroLockLee(trn, paso.id(1)); });
    const ZCProcesadorDestroyer destructor(hijo);
    if (!hijo)
        return;
    HeredaLugar(paso, *hijo);
    paso.ejecutaBloque(*hijo);
    // The lock was taken under trn. If the block has ended the run or that transaction, the master
    // is not written.
    if (paso.hayQueFinalizar() || !paso.sigueEn(trn))
        return;
    const PerdidasDeRun::Operacion cambio(paso.procesador, *hijo->GetFicha(), PerdidasDeRun::Operacion::Cambio);
    cambio.Anota(EscritaSiLibre(*hijo->GetFicha(), hijo->GetFicha()->Modificar(trn)));
    // The record of the run keeps a copy.
    paso.ficha().GetFicha()->InitFichaMaestro(paso.id(1));
}

} // namespace

QVector<FilaEjecutor> EjecutoresFichas()
{
    return {{ejBasico, ciAltaFicha, AltaFicha},
            {ejBasico, ciCrearNuevaFichaMemoria, CrearNuevaFichaMemoria},
            {ejBasico, ciProcesarFichaMemoria, ProcesarFichaMemoria},
            {ejFicha, ciCrearCopiaFichaMemoria, CrearCopiaFichaMemoria},
            {ejFicha, ciHaCambiadoFicha, HaCambiadoFicha},
            {ejFicha, ciLeerFichaMaestro, LeerFichaMaestro},
            {ejFicha, ciModificarFichaMaestro, ModificarFichaMaestro}};
}
