/*
 * Runs a process, found by its path, on behalf of a script. `CreaProcesador` compares the origin
 * that the process declares with the one at hand and yields a processor without origin, a
 * duplicate, or one for the record selected in a list. `LlamadaProceso` then runs the process on
 * it. A refusal travels back as a literal in `error`, which is also the key for its translation.
 */
#include "core/script/ProcesoDeScript.h"

#include "core/model/ZCMapObjeto.h"
#include "core/process/LlamadaProceso.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>

/// On what the process is to run; null with the reason, if there is one to tell.
static ZCProcesador* CreaProcesador(ZCProcesador& desde, const ZCMapObjeto* proceso, const char*& error)
{
    ZCIdentificadorRef tabla;
    const EMIOrigenDeDatos origen = proceso->GetOrigen(tabla);
    if (origen == odNinguno)
        return desde.CrearProcesadorSinOrigen(proceso);
    if (desde.m_eOrigen == odFicha && origen == odLista) {
        error = "No se puede lanzar un proceso de lista desde una ficha";
        return nullptr;
    }
    if (!desde.EsTuTablaOrigen(tabla)) {
        error = "La tabla origen del proceso no es la actual";
        return nullptr;
    }
    if (desde.m_eOrigen == origen)
        return desde.DuplicarProcesador();
    // Origins that differ get here. Without a list there is no selection to start from, and the
    // refusal carries no reason.
    auto* lista = qobject_cast<ZCProcesadorLista*>(&desde);
    if (!lista)
        return nullptr;
    const zdir n = lista->GetDirSeleccionado();
    if (!n) {
        error = "No hay ficha seleccionada";
        return nullptr;
    }
    // Held here so that it is freed when the record cannot be read; `release` hands it to the
    // caller on success.
    std::unique_ptr<ZCProcesadorFicha> ficha(lista->CrearProcesadorFichaMismaTabla());
    lista->TomaLoDeAhora();
    if (ficha && ficha->GetFicha()->Leer(n))
        return ficha.release();
    error = "No se ha podido leer la ficha seleccionada";
    return nullptr;
}

bool EjecutaProcesoDeScript(ZCProcesador* procesador, const QString& senda, const char* contexto)
{
    const ZCMapObjeto* proceso = GetEstibador()->GetObjeto(moProceso, senda);
    // The missing processor is reported before the missing process, and either one keeps
    // `CreaProcesador` from dereferencing a null pointer.
    const char* error = !procesador ? "No se ha establecido la tabla" : !proceso ? "Proceso inexistente" : nullptr;
    ZCProcesador* llamado = error ? nullptr : CreaProcesador(*procesador, proceso, error);
    // Declared before the call, so it outlives the `LlamadaProceso` that refers to `*llamado`.
    const ZCProcesadorDestroyer destructor(llamado);
    if (llamado) {
        llamado->m_bServidor = procesador->m_bServidor;
        llamado->InitObjetoMain(proceso);
        return LlamadaProceso(*procesador, *llamado)
            .Ejecuta(proceso, procesador->GetProcesadorPrincipal()->m_pParentWidget);
    }
    // Still null when no processor could be made and no reason was given: then the result false is
    // all that tells of it.
    if (error) {
        GetGestorMensajes()->Send(
            QCoreApplication::translate(contexto, "%1.\nProceso %2 no ejecutado")
                .arg(QCoreApplication::translate(contexto, error), proceso ? proceso->GetNombre() : senda));
    }
    return false;
}
