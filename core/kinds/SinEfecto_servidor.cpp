/*
 * Tells whether an object's code runs on a server, and finds lines and formulas that would come to
 * nothing there. The question climbs from an object to its table, function or process, and for a
 * process on to the lines that run it, until a server turns up or the callers run out. The checks
 * on lines and formulas put it through the answers kept in ZCMapErrorInfo, so that a process is
 * searched once. One check adds its errors itself, the other hands its sentence back.
 */
#include "core/formula/FormulaCompilada.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/Trigger.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/store/ZCMapEstibador.h"

#include <QSet>

#include <algorithm>

// What runs on a server, and what that does not have.

using Vistos = QSet<const ZCMapObjeto*>;

/// Some commands for processes say where.
static bool LoEjecutaEnServidor(const ZCMapObjeto* linea)
{
    // A use need not be an instruction, so the command is read from instructions alone; ciLibre
    // makes the test below fail for the rest.
    const EMIComandoInstruccion comando = linea->GetTipo() == moInstruccion ? GetComandoInstruccion(linea) : ciLibre;
    return (comando == ciEjecutarProceso || comando == ciDispararObjeto) && !GetDesactivadaInstruccion(linea) &&
           GetParamInstruccion(linea, 2).toInt() >= meServidor;
}

/// Here the process that it is in runs.
static bool LoEjecutaAqui(const ZCMapObjeto* linea)
{
    // The mode is not looked at, because CorreEnServidor asks LoEjecutaEnServidor first: what is
    // left runs wherever its caller runs.
    return linea->GetTipo() == moInstruccion && GetComandoInstruccion(linea) == ciEjecutarProceso &&
           !GetDesactivadaInstruccion(linea);
}

// `nadie` is the answer for a process without users, and it goes along to the callers: with A run
// locally by B alone and B by nobody, both get `nadie`. `vistos` holds the processes that this
// search has been to.
static bool CorreEnServidor(const ZCMapObjeto* objeto, bool nadie, Vistos& vistos)
{
    const ZCMapObjeto* principal = objeto->GetObjetoPrincipal();
    // In a table the place within it decides: triggers, updates and indexes run where the table is
    // kept, and its other objects fall through to false.
    if (principal->GetTipo() == moTabla)
        for (const ZCMapObjeto* suyo = objeto; suyo; suyo = suyo->GetObjetoPadre()) {
            const EMITipoMapObjeto kind = suyo->GetTipo();
            if (kind == moTrigger || kind == moActualizacion || kind == moIndice)
                return GetResidenciaTabla(principal) != rtMemoria;
        }
    if (principal->GetTipo() == moFuncion)
        return principal->TieneEstilo(eoEjecutableEnRemoto);
    // Processes that run each other would go round for ever without `vistos`. False does for a
    // repeat, since the first visit is still looking or has found nothing.
    if (principal->GetTipo() != moProceso || vistos.contains(principal))
        return false;
    vistos.insert(principal);
    QList<ZCIdentificadorTotalConUsos> usuarios;
    GetEstibador()->GetObjetosQueLoUsan(principal, usuarios);
    for (const ZCIdentificadorTotalConUsos& usuario : qAsConst(usuarios))
        for (const ZCInspectorUsoItem& uso : usuario.usos)
            if (uso.objeto && (LoEjecutaEnServidor(uso.objeto) ||
                               (LoEjecutaAqui(uso.objeto) && CorreEnServidor(uso.objeto, nadie, vistos))))
                return true;
    return nadie && usuarios.isEmpty();
}

bool CorreEnServidor(const ZCMapObjeto* objeto, bool nadie)
{
    Vistos vistos;
    return CorreEnServidor(objeto, nadie, vistos);
}

/// Looks for the answer in the whole solution unless this check has it.
template<class Pregunta>
static bool PreguntaUnaVez(const ZCMapObjeto* sobre, ZCMapErrorInfo* info, Pregunta pregunta)
{
    // The key is the object alone, so a kind of object may have one question here: processes are
    // asked whether they run on a server, variables whether a server sets them.
    const auto sabido = info->GetPreguntado().constFind(sobre);
    if (sabido != info->GetPreguntado().constEnd())
        return *sabido;
    return *info->GetPreguntado().insert(sobre, pregunta());
}

static bool CorreEnServidor(const ZCMapObjeto* objeto, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* principal = objeto->GetObjetoPrincipal();
    const auto pregunta = [objeto] { return CorreEnServidor(objeto, false); };
    // For a process the answer is the same for whatever lies in it, and finding it takes a search
    // of its users. In a table it depends on the object, so an answer kept under the table would
    // be wrong for its neighbours.
    return principal->GetTipo() == moProceso ? PreguntaUnaVez(principal, info, pregunta) : pregunta();
}

/// What only clients have, and more than decoration: what the run goes on with would be missing.
static bool FaltaEnServidor(EMIComandoInstruccion comando)
{
    return EsSoloDeClientes(comando) && !EsAdornoInstruccion(comando);
}

/// The table in memory whose records the line loads or makes; null for another line.
static const ZCMapObjeto* GetTablaEnMemoria(const ZCMapObjeto* linea)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
    if (comando != ciCargarLista && comando != ciCargarHistorico && comando != ciCrearNuevaFichaMemoria)
        return nullptr;
    ZCIdentificadorRef ref;
    GetTablaDestinoInstruccion(linea, ref);
    const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, ref);
    return tabla && GetResidenciaTabla(tabla) == rtMemoria ? tabla : nullptr;
}

/// Who calls a process that says no goes on; one that undoes the transaction takes the change with it. A script may.
static bool PuedeRechazar(const ZCMapObjeto* dueno, Vistos& vistos)
{
    vistos.insert(dueno);
    return BuscaLinea(dueno, [&](const ZCMapObjeto* linea) {
        const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
        const ZCMapObjeto* llamado =
            comando == ciEjecutarProceso ? GetObjetoPropiedadInstruccion(Instruccion_Parametro1, linea) : nullptr;
        // A No counts in the trigger itself, as in a called process it only answers the caller,
        // while undoing the transaction counts at any depth. A called process whose language is
        // not 0 is taken as able to refuse, without a look inside.
        return comando == ciDeshacerTransaccion ||
               (comando == ciSetRetornoProcesoNo && dueno->GetTipo() == moTrigger) ||
               (llamado && !vistos.contains(llamado) &&
                (GetLenguajeProceso(llamado) != 0 || PuedeRechazar(llamado, vistos)));
    });
}

/// People read what a trigger says when it refuses something.
static void ControlaMensajeSinRechazo(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* trigger = GetProcesoInstruccion(linea);
    Vistos vistos;
    if (GetComandoInstruccion(linea) != ciMensaje || trigger->GetTipo() != moTrigger ||
        GetResidenciaTabla(linea->GetObjetoPrincipal()) == rtMemoria || PuedeRechazar(trigger, vistos))
        return;
    // In a trigger «Anterior» a No can still stop the change, so the advice is that command; from
    // another trigger the work has to move.
    info->AddErrorPropiedad(
        Instruccion_Comando,
        EsTriggerAnterior(trigger)
            ? ZCMapObjeto::tr("Nadie lo lee, y el cambio se hace igual. Para rechazarlo, ponga detrás «%1»")
                  .arg(GetDescripcionComandoInstruccion(ciSetRetornoProcesoNo))
            : ZCMapObjeto::tr(
                  "Nadie lo lee, y el cambio se hace igual. Para rechazarlo, hágalo en un trigger «Anterior»"));
}

void ControlaLineaEnServidor(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    ControlaMensajeSinRechazo(linea, info);
    const ZCMapObjeto* enMemoria = GetTablaEnMemoria(linea);
    // The callers are searched only when the line has something to lose on a server, as that
    // search is the dear part.
    if (enMemoria && CorreEnServidor(linea, info))
        info->AddErrorPropiedad(Instruccion_Comando,
                                ZCMapObjeto::tr("%1 está en la memoria de cada usuario, y esto lo hace el servidor, "
                                                "que no la ve. Ejecute el proceso en modo local")
                                    .arg(enMemoria->GetIdentificador().GetTexto()));
    if (FaltaEnServidor(GetComandoInstruccion(linea)) && CorreEnServidor(linea, info))
        info->AddErrorPropiedad(Instruccion_Comando,
                                ZCMapObjeto::tr("Esto lo hace el servidor, que no tiene este comando: se lo salta, y "
                                                "sigue como si lo hubiera hecho. Ejecute el proceso en modo local"));
}

/// A server keeps the values that it has given itself to variables in memory, and gets none of the clients'.
static bool SePoneEnServidor(const ZCMapObjeto* variable)
{
    QList<ZCIdentificadorTotalConUsos> usuarios;
    GetEstibador()->GetObjetosQueLoUsan(variable, usuarios);
    // One such line will do, and one in a process without users counts too: who runs that is
    // unknown, and the doubt keeps the error away.
    for (const ZCIdentificadorTotalConUsos& usuario : qAsConst(usuarios))
        for (const ZCInspectorUsoItem& uso : usuario.usos)
            if (uso.objeto && uso.objeto->GetTipo() == moInstruccion &&
                GetComandoInstruccion(uso.objeto) == ciModificarVariableGlobal && CorreEnServidor(uso.objeto, true))
                return true;
    return false;
}

QString GetVariableQueNoVe(const FormulaCompilada& f, const ZCMapObjeto* objeto, ZCMapErrorInfo* info)
{
    for (const ZCIdentificadorRef& ref : f.variablesGlobales) {
        const ZCMapObjeto* variable = GetEstibador()->GetObjeto(moVariable, ref);
        // Here a process without users does not count as one on a server, so doubt leads to
        // silence again. The first variable found is the answer.
        if (variable && GetPersistenciaVariable(variable) == perMemoria && CorreEnServidor(objeto, info) &&
            !PreguntaUnaVez(variable, info, [variable] { return SePoneEnServidor(variable); }))
            return ZCMapObjeto::tr("%1 está en la memoria de cada usuario, y esto lo hace el servidor, que no la ve. "
                                   "Guarde su valor en un campo, y use ese campo")
                .arg(variable->GetIdentificador().GetTexto());
    }
    return {};
}
