/*
 * Starts planned tasks when they are due and keeps an account of their runs. Mira goes over the
 * tasks and launches Ejecuta for those that are due, or PlaneaDeNuevo for those planned by a clock
 * that was ahead; m_enMarcha, under m_mutex, keeps a task from running twice at once. Ejecuta asks
 * GetHecho whether this due time was already dealt with, does the work, notes it with Anota and
 * leaves the report and the next start to Termina. The note is stored before the plan changes, so
 * a stop between the two doesn't repeat the work.
 */
#include "server/ZCProgramador.h"

#include "core/process/ProgramaProceso.h"
#include "core/process/ZCProcesadorDatosSinOrigen.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/ZCGestorMensajes.h"
#include "server/ComandosProcesos.h"
#include "server/Rechazo.h"
#include "server/ZCEjecucion.h"
#include "server/ZCServidor.h"

// How many of the latest runs of each task Anota leaves in the table.
constexpr int recordadas = 100;
constexpr int segundosEntreIntentos = 600; // of a task that needs a record that somebody has open

/// Whether a task was planned while the clock was ahead: a plan never gives a later time than it gives now.
static bool EsDeOtroReloj(const ZTarea& tarea, const QDateTime& ahora)
{
    // Its time isn't worked out from a plan, so there is nothing to compare it with, however far
    // off it is.
    if (tarea.m_plan == ZTarea::UnaSolaVez)
        return false;
    ZTarea deAhora(tarea);
    // Plans a copy as of now. If a daily task is due on the 20th and the clock says the 3rd, the
    // copy comes out at the 4th at the latest, and the 20th must come from another clock.
    deAhora.CalcularNextStart(ahora);
    return deAhora.m_siguiente.isValid() && tarea.m_siguiente > deAhora.m_siguiente;
}

void ZCProgramador::Mira()
{
    const QList<ZTarea> tareas = m_servidor.tareas.GetTodos();
    const QDateTime ahora = QDateTime::currentDateTimeUtc(); // not before any of them was planned
    for (const ZTarea& tarea : tareas) {
        const bool deOtroReloj = tarea.m_siguiente.isValid() && EsDeOtroReloj(tarea, ahora);
        if (!tarea.m_siguiente.isValid() || (tarea.m_siguiente > ahora && !deOtroReloj))
            continue;
        // Held until the code is in m_enMarcha. The job takes the same mutex to remove it, so even
        // a very short one can't remove it before it was inserted, which would block the task from
        // then on.
        const std::lock_guard<std::mutex> cierre(m_mutex);
        if (m_enMarcha.contains(tarea.m_codigo))
            continue;
        const bool empieza = m_servidor.hilos.Lanza([this, tarea, ahora, deOtroReloj] {
            struct Fin
            {
                // A destructor, so that the task is released on every way out of the job,
                // exceptions included.
                ~Fin()
                {
                    const std::lock_guard<std::mutex> cierre(p.m_mutex);
                    p.m_enMarcha.remove(codigo);
                }
                ZCProgramador& p;
                const quint32 codigo;
            } const fin{*this, tarea.m_codigo};
            if (deOtroReloj)
                PlaneaDeNuevo(tarea, ahora);
            else
                Ejecuta(tarea);
        });
        // If no job could be started the task isn't marked; it is still due and the next Mira
        // tries again.
        if (empieza)
            m_enMarcha.insert(tarea.m_codigo);
    }
}

void ZCProgramador::Olvida(quint32 tarea)
{
    m_servidor.base.Escribe(QStringLiteral("DELETE FROM realizadas WHERE tarea=?"), tarea);
}

void ZCProgramador::PlaneaDeNuevo(const ZTarea& tarea, const QDateTime& ahora)
{
    // Nor have the runs been that are yet to come. A clock that is set by seconds takes none back.
    constexpr int segundosAjuste = 300;
    // A row left with a future time would make GetHecho take that run for done when its time
    // comes. With the clock at 12:00, a row due at 12:05 stays and one due at 12:06 goes.
    m_servidor.base.Escribe(QStringLiteral("DELETE FROM realizadas WHERE tarea=? AND debida>?"), tarea.m_codigo,
                            ahora.addSecs(segundosAjuste).toMSecsSinceEpoch());
    m_servidor.tareas.Cambia(tarea.m_codigo, [&](ZTarea& guardada) {
        // Leaves the plan alone if somebody has changed it since Mira took its copy.
        if (guardada.m_siguiente == tarea.m_siguiente)
            guardada.CalcularNextStart(ahora);
    });
}

void ZCProgramador::Ejecuta(const ZTarea& tarea)
{
    ZTareaRealizada realizada;
    // Looks for a row with this task and this due time. If there is one, the work isn't done
    // again; only the report and the plan are made good.
    const ZTarea::EUltimaVez hecho = GetHecho(tarea, realizada);
    if (hecho != ZTarea::NoSeSabe) { // the server ended between the work and the plan, or in the middle of the work
        Termina(tarea, hecho,
                hecho == ZTarea::Interrumpida
                    ? QCoreApplication::translate("zserver", "el servidor se ha detenido mientras la hacía. Lo que ya "
                                                             "había guardado sigue guardado, y puede faltar el resto. "
                                                             "No se repite: mírelo")
                    : QString(),
                realizada.m_resultado);
        return;
    }
    realizada.m_codigo = tarea.m_codigo;
    realizada.m_inicio = QDateTime::currentDateTimeUtc();
    QString motivo;
    // A copy never changes this, so one that succeeds counts as Hecha.
    bool entera = true;
    try {
        // At this point m_fin is still null. If the process commits, the row is stored like that,
        // and this is how GetHecho recognises a run that was cut short.
        realizada.m_resultado =
            qint16(tarea.m_tipo == ZTarea::EjecutarProceso ? EjecutaProceso(tarea, realizada, motivo, entera)
                                                           : HazCopia(tarea, realizada, motivo));
    } catch (const Rechazo& rechazo) {
        realizada.m_resultado = qint16(rechazo.error);
    }
    // Neither noted nor planned here, so the same due time comes up again. If the process had
    // already committed something, its row without an end makes GetHecho answer Interrumpida then.
    if (realizada.m_resultado && m_servidor.marchas.EstanCerradas()) // it has been cut off, and stays due
        return;
    realizada.m_fin = QDateTime::currentDateTimeUtc();
    {
        // Replaces the row that the work may have stored with one that has its end and result. It
        // has to be confirmed before Termina moves the due time, which is part of the key.
        ZCBaseDatos::Escritura escritura(m_servidor.base);
        Anota(escritura, tarea, realizada);
        escritura.Confirma();
    }
    Termina(tarea,
            realizada.m_resultado ? ZTarea::Fallada
            : entera              ? ZTarea::Hecha
                                  : ZTarea::HechaEnParte,
            motivo, realizada.m_resultado);
}

void ZCProgramador::Termina(const ZTarea& tarea, ZTarea::EUltimaVez como, const QString& motivo, qint16 error)
{
    const QDate hoy = QDate::currentDate();
    const bool falla = como == ZTarea::Fallada || como == ZTarea::Interrumpida;
    // Nothing is left of a run that met a record which somebody had open.
    const bool ocupada = error == ErrorZatp::errorTransaccionDeshechaPorFichaOcupada;
    // Whether the user has been told today. For a record in use the day is kept in
    // m_ocupadasDichas instead, so that such a notice doesn't silence a real failure later that
    // day.
    bool dicha = tarea.GetDiaDeAviso() == hoy;
    if (ocupada) {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        dicha = std::exchange(m_ocupadasDichas[tarea.m_codigo], hoy) == hoy;
    }
    // A record in use is reported once a day and then passed over in silence. Other failures send
    // their message each time, but only the first of the day goes to the user too.
    if (falla && !(ocupada && dicha)) {
        const auto texto = [&](const QString& codigo) {
            return QCoreApplication::translate("zserver", "La tarea %1 ha fallado: %2")
                .arg(tarea.m_nombre, motivo.isEmpty() ? codigo : motivo);
        };
        SendMensajeError(texto(GetDescripcionErrorZatp(error)));
        if (!dicha)
            m_servidor.encargos.Avisa(
                quint32(tarea.m_numero1),
                QCoreApplication::translate("ZCEncargos", "Una tarea del servidor ha fallado"),
                texto(GetFraseErrorZatp(error)) + QLatin1String("\n\n") +
                    (ocupada ? QCoreApplication::translate(
                                   "ZCEncargos", "Se intentará otra vez cada pocos minutos, hasta que se pueda hacer.")
                             : QCoreApplication::translate("ZCEncargos", "El registro del servidor puede decir más.")));
    }
    m_servidor.tareas.Cambia(tarea.m_codigo, [&](ZTarea& guardada) {
        ++guardada.m_numeroServidor;
        // The day of the notice is stored only for failures other than a record in use.
        guardada.SetUltimaVez(como, falla && !ocupada ? hoy : guardada.GetDiaDeAviso());
        if (guardada.m_siguiente != tarea.m_siguiente) // somebody has planned it anew meanwhile
            return;
        // An invalid time is what makes Mira pass over a task, so one that runs once doesn't come
        // back.
        if (guardada.m_plan == ZTarea::UnaSolaVez)
            guardada.m_siguiente = QDateTime();
        else
            guardada.CalcularNextStart();
        const QDateTime pronto = QDateTime::currentDateTimeUtc().addSecs(segundosEntreIntentos);
        // Brings the next start forward but never puts it off. After a run at 10:00, a start
        // planned for tomorrow becomes 10:10, and one planned for 10:05 stays. The new time also
        // gives the retry a row of its own.
        if (ocupada && (!guardada.m_siguiente.isValid() || guardada.m_siguiente > pronto))
            guardada.m_siguiente = pronto;
    });
}

quint16 ZCProgramador::EjecutaProceso(const ZTarea& tarea, const ZTareaRealizada& realizada, QString& motivo,
                                      bool& entera)
{
    ZCEjecucion ejecucion(m_servidor, quint32(tarea.m_numero1), QString(), nullptr);
    // Runs on the connection of the commit, so the note is stored together with the work it speaks
    // of.
    ejecucion.alConfirmar = [&](ZCConexion& conexion) { Anota(conexion, tarea, realizada); };
    const ZCMapObjeto* proceso = tarea.m_objeto.GetMapObjeto();
    ZCIdentificadorRef tabla;
    if (!proceso || proceso->GetTipo() != moProceso)
        return ErrorZatp::errorNoExiste;
    // A task has no record or list to offer, so only processes without an origin can run.
    if (proceso->GetOrigen(tabla) != odNinguno)
        return ErrorZatp::errorNoCoincideOrigen;
    ZCProcesadorDatosSinOrigen procesador(ejecucion, proceso);
    const ProgramaProceso::Nivel nivel(false); // which still knows behind the run whether that was cut off
    const bool bien = procesador.EjecutarProceso(proceso, nullptr, nullptr);
    const bool cortado = ProgramaProceso::Este().EstaAgotado();
    ApartaErrorDeLlamado(procesador, bien, cortado);
    motivo = MotivoDeProceso(procesador);
    // When false, a run without error ends as HechaEnParte in Ejecuta.
    entera = procesador.m_perdidas.isEmpty() && !procesador.m_haSaltado;
    if (!procesador.m_perdidas.isEmpty()) {
        const auto dicha = qMakePair(QDate::currentDate(), procesador.m_perdidas);
        std::unique_lock<std::mutex> cierre(m_mutex);
        // Tells of the same losses once a day: exchange stores today's pair and returns the former
        // one. Other losses, or another day, make it new.
        const bool nueva = std::exchange(m_perdidasDichas[tarea.m_codigo], dicha) != dicha;
        // Let go first, so that the mutex isn't held while the notice goes out.
        cierre.unlock();
        if (nueva)
            AvisaDePerdidas(ejecucion, procesador);
    }
    if (DiceQueNo(procesador, bien, cortado))
        return ErrorZatp::OK;
    const quint16 error = ResultadoDeProceso(procesador, bien && !cortado);
    // What is stored, or has left the application, would be there twice if it were tried again.
    const bool queda = procesador.m_bTransaccionFinalizada || ZCProcesador::GetHechos();
    // Under the other error Termina sees an ordinary failure and keeps to the plan, without the
    // early retry.
    return queda && error == ErrorZatp::errorTransaccionDeshechaPorFichaOcupada ? quint16(ErrorZatp::errorProceso)
                                                                                : error;
}

quint16 ZCProgramador::HazCopia(const ZTarea& tarea, const ZTareaRealizada& realizada, QString& motivo)
{
    // The kinds of copy are consecutive values, so this range check refuses the rest.
    if (tarea.m_tipo < ZTarea::CopiaCompleta || tarea.m_tipo > ZTarea::CopiaDelSistema)
        return ErrorZatp::errorOperacion;
    GetGestorMensajes()->Send(
        QCoreApplication::translate("zserver", "Empieza la copia de la tarea %1").arg(tarea.m_nombre));
    try {
        // Whoever starts the copy need not make it again.
        const QString copia =
            m_servidor.copias.Haz(tarea, [&](ZCConexion& conexion) { Anota(conexion, tarea, realizada); });
        GetGestorMensajes()->Send(QCoreApplication::translate("zserver", "La copia está hecha: %1").arg(copia));
    } catch (const Fallo& fallo) {
        // The reason goes to Termina through motivo, where it takes the place of the general text
        // for the code.
        motivo = fallo;
        return fallo.codigo;
    }
    return ErrorZatp::OK;
}

void ZCProgramador::Anota(ZCConexion& conexion, const ZTarea& tarea, const ZTareaRealizada& realizada)
{
    // Task and due time are the key. A process is noted at its commit and again by Ejecuta at the
    // end, and the second note overwrites the first.
    ZCConsulta(conexion,
               QStringLiteral("INSERT INTO realizadas (tarea, debida, datos) VALUES (?, ?, ?) "
                              "ON CONFLICT (tarea, debida) DO UPDATE SET datos=excluded.datos"),
               tarea.m_codigo, tarea.m_siguiente.toMSecsSinceEpoch(), EnBytes(realizada));
    // Skips the newest 100 and deletes at most 10 of those behind them. With 103 rows 3 go; with
    // 130 rows 10 go now and the others with later notes.
    ZCConsulta(conexion,
               QStringLiteral("DELETE FROM realizadas WHERE tarea=? AND debida IN (SELECT debida FROM realizadas "
                              "WHERE tarea=? ORDER BY debida DESC LIMIT 10 OFFSET %1)")
                   .arg(recordadas),
               tarea.m_codigo, tarea.m_codigo);
}

// Also fills in realizada, from which Ejecuta takes the result of the earlier run.
ZTarea::EUltimaVez ZCProgramador::GetHecho(const ZTarea& tarea, ZTareaRealizada& realizada) const
{
    ZCBaseDatos::ConexionLectora lectura(m_servidor.base);
    ZCConsulta fila(lectura, QStringLiteral("SELECT datos FROM realizadas WHERE tarea=? AND debida=?"), tarea.m_codigo,
                    tarea.m_siguiente.toMSecsSinceEpoch());
    if (!fila.Siguiente())
        return ZTarea::NoSeSabe;
    // A process notes its run with its first commit, a copy when it is whole.
    const bool acabada = DeBytes(fila.Bytes(0), realizada) && !realizada.m_fin.isNull();
    // A process without an end was interrupted. A copy without one counts as done, as its row is
    // written only when the copy exists. In the other cases the stored result decides.
    return !acabada && tarea.m_tipo == ZTarea::EjecutarProceso ? ZTarea::Interrumpida
           : realizada.m_resultado                             ? ZTarea::Fallada
                                                               : ZTarea::Hecha;
}
