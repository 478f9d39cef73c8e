/*
 * Lets a running process call another one, steer its own transaction and prepare what it returns.
 * EjecutarProceso makes a second processor, runs the called process on it in the mode that the
 * instruction chooses, then copies the return value and runs the instruction's block, on the
 * output if there is one. The other functions write into the current run: return value, return
 * flag and output hang from its principal processor, which is where EjecutarProceso reads the
 * return value of the process it called. The table at the end ties each function to its
 * instruction code.
 */
#include "core/process/Ejecutores.h"

#include "core/model/ZCMapObjeto.h"
#include "core/process/LlamadaProceso.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"

// Other processes, the transaction of the run, and what it hands over to who started it.

namespace {

void EjecutarProceso(ZCPaso& paso)
{
    const ZCMapObjeto* proceso = GetEstibador()->GetObjeto(moProceso, paso.ref(1));
    if (!proceso) {
        paso.escribe(3, false);
        return;
    }
    const auto modo = EMIModoEjecucionInstruccion(paso.eleccion(2));
    // The called process gets the same record only when this run stands on one and the call stays
    // on this side: a local call, or a run that is already on the server. A meServidor call from a
    // record on a client gets a plain duplicate.
    const bool mismaFicha = paso.procesador.m_eOrigen == odFicha && (modo == meLocal || paso.procesador.m_bServidor);
    ZCProcesador* llamado =
        mismaFicha ? paso.ficha().DuplicarProcesadorConMismaFicha() : paso.procesador.DuplicarProcesador();
    // Declared out here so that it outlasts LlamadaProceso, whose scope closes before the return
    // value and the output are read from llamado.
    const ZCProcesadorDestroyer destructor(llamado);
    // Stays false when no processor could be made, or when the mode is none of the four cases.
    bool bien = false;
    if (llamado) {
        llamado->m_bServidor = paso.procesador.m_bServidor;
        llamado->InitObjetoMain(proceso);
        LlamadaProceso llamada(paso.procesador, *llamado);
        switch (modo) {
        case meLocal: bien = llamada.Ejecuta(proceso, paso.principal().m_pParentWidget); break;
        case meLocalMultitarea: bien = llamado->EjecutarProcesoPlano2(proceso, paso.ref(5)); break;
        case meServidor: bien = llamado->EjecutarProcesoPlano3(proceso, false); break;
        case meServidorAsincrono: bien = llamado->EjecutarProcesoPlano4(proceso, false); break;
        }
    }
    paso.escribe(3, bien);
    if (!bien)
        return;
    // llamado cannot be null here, since bien becomes true only inside the branch that has checked
    // it.
    paso.escribe(4, llamado->GetProcesadorPrincipal()->m_datoRetorno);

    // The output leaves llamado before llamado goes. release() passes it on to
    // ejecutaBloqueEnHijo, so nothing here may delete it.
    if (std::unique_ptr<ZCProcesador> salida = llamado->TomaSalida())
        paso.ejecutaBloqueEnHijo(salida.release());
    else
        paso.ejecutaBloque();
}

void DeshacerTransaccion(ZCPaso& paso) { paso.procesador.DeshacerTransaccion(); }
void ForzarTransaccion(ZCPaso& paso) { paso.procesador.ControlTransaccion(); }
void SetPorcentajeHecho(ZCPaso& paso) { paso.procesador.SetPorcentajeRealizado(paso.entero(1)); }
void TitularTransaccion(ZCPaso& paso) { paso.procesador.SetTitulo(paso.valor(1).GetTexto()); }
void SetDatoRetornoProceso(ZCPaso& paso) { paso.principal().m_datoRetorno = paso.valor(1); }
void SetRetornoProcesoNo(ZCPaso& paso) { paso.principal().m_bRetorno = false; }

void AddFichaSalida(ZCPaso& paso)
{
    const ZCFicha* ficha = paso.ficha().GetFicha();
    ZCProcesador* salida = paso.principal().m_pProcesadorSalida;
    // Without an output, or with a record whose GetDir() gives zero, the instruction does nothing
    // and reports nothing.
    if (!salida || !ficha || !ficha->GetRegistro() || !ficha->GetRegistro()->GetDir())
        return;
    if (auto* lista = qobject_cast<ZCProcesadorLista*>(salida)) {
        // A list takes the record's address and a single record takes a copy of its contents, in
        // both cases only if the tables are the same.
        if (lista->GetTabla() == paso.ficha().GetTabla())
            lista->AddDir(ficha->GetRegistro()->GetDir());
    } else if (auto* otra = qobject_cast<ZCProcesadorFicha*>(salida)) {
        if (otra->GetTabla() == paso.ficha().GetTabla())
            otra->GetFicha()->CopyFrom(ficha);
    }
}

void AddListaSalida(ZCPaso& paso)
{
    auto* salida = qobject_cast<ZCProcesadorLista*>(paso.principal().m_pProcesadorSalida);
    if (!salida || salida->GetTabla() != paso.lista().GetTabla())
        return;
    // The first list goes whole into the empty output, and later ones are added behind it.
    if (salida->GetTabladir().count())
        salida->AnadirDetras(paso.lista().GetTabladir());
    else // which may have a record several times, as for labels
        salida->SetTabladir(paso.lista().GetTabladir());
}

} // namespace

QVector<FilaEjecutor> EjecutoresProcesos()
{
    // The kind in the first column must suit what the function asks of its step: paso.ficha()
    // needs ejFicha, paso.lista() needs ejLista.
    return {{ejBasico, ciEjecutarProceso, EjecutarProceso},
            {ejBasico, ciDeshacerTransaccion, DeshacerTransaccion},
            {ejBasico, ciForzarTransaccion, ForzarTransaccion},
            {ejBasico, ciSetPorcentajeHecho, SetPorcentajeHecho},
            {ejBasico, ciTitularTransaccion, TitularTransaccion},
            {ejBasico, ciSetDatoRetornoProceso, SetDatoRetornoProceso},
            {ejBasico, ciSetRetornoProcesoNo, SetRetornoProcesoNo},
            {ejFicha, ciAddFichaSalida, AddFichaSalida},
            {ejLista, ciAddListaSalida, AddListaSalida}};
}
