#include "server/ZCProgramador.h"

#include "core/process/ZCProcesadorDatosSinOrigen.h"
#include "core/values/ZCGestorMensajes.h"
#include "server/ComandosProcesos.h"
#include "server/Rechazo.h"
#include "server/ZCEjecucion.h"
#include "server/ZCServidor.h"

constexpr int recordadas = 100;

/// Whether a task was planned while the clock was ahead: a plan never gives a later time than it gives now.
static bool EsDeOtroReloj(const ZTarea& tarea, const QDateTime& ahora)
{
    if (tarea.m_plan == ZTarea::UnaSolaVez)
        return false;
    ZTarea deAhora(tarea);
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
        const std::lock_guard<std::mutex> cierre(m_mutex);
        if (m_enMarcha.contains(tarea.m_codigo))
            continue;
        const bool empieza = m_servidor.hilos.Lanza([this, tarea, ahora, deOtroReloj] {
            struct Fin
            {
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
        if (empieza)
            m_enMarcha.insert(tarea.m_codigo);
    }
}

void ZCProgramador::Olvida(quint32 tarea)
{
    ZCBaseDatos::Escritura escritura(m_servidor.base);
    ZCConsulta(escritura, QStringLiteral("DELETE FROM realizadas WHERE tarea=?"), tarea);
    escritura.Confirma();
}

void ZCProgramador::PlaneaDeNuevo(const ZTarea& tarea, const QDateTime& ahora)
{
    // Nor have the runs been that are yet to come. A clock that is set by seconds takes none back.
    constexpr int segundosAjuste = 300;
    {
        ZCBaseDatos::Escritura escritura(m_servidor.base);
        ZCConsulta(escritura, QStringLiteral("DELETE FROM realizadas WHERE tarea=? AND debida>?"), tarea.m_codigo,
                   ahora.addSecs(segundosAjuste).toMSecsSinceEpoch());
        escritura.Confirma();
    }
    m_servidor.tareas.Cambia(tarea.m_codigo, [&](ZTarea& guardada) {
        if (guardada.m_siguiente == tarea.m_siguiente)
            guardada.CalcularNextStart(ahora);
    });
}

void ZCProgramador::Ejecuta(const ZTarea& tarea)
{
    ZTareaRealizada realizada;
    realizada.m_codigo = tarea.m_codigo;
    realizada.m_inicio = QDateTime::currentDateTimeUtc();
    if (!EstaHecha(tarea)) { // or the server ended between the work and the plan
        QString motivo;
        try {
            realizada.m_resultado =
                qint16(tarea.m_tipo == ZTarea::EjecutarProceso ? EjecutaProceso(tarea, realizada)
                                                               : HazCopia(tarea, realizada, motivo));
        } catch (const Rechazo& rechazo) {
            realizada.m_resultado = qint16(rechazo.error);
        }
        if (realizada.m_resultado && m_servidor.marchas.EstanCerradas()) // it has been cut off, and stays due
            return;
        if (realizada.m_resultado)
            SendMensajeError(
                QCoreApplication::translate("zserver", "La tarea %1 ha fallado: %2")
                    .arg(tarea.m_nombre, motivo.isEmpty() ? GetDescripcionErrorZatp(realizada.m_resultado) : motivo));
        realizada.m_fin = QDateTime::currentDateTimeUtc();
        ZCBaseDatos::Escritura escritura(m_servidor.base);
        Anota(escritura, tarea, realizada);
        escritura.Confirma();
    }
    m_servidor.tareas.Cambia(tarea.m_codigo, [&](ZTarea& guardada) {
        ++guardada.m_numeroServidor;
        if (guardada.m_siguiente != tarea.m_siguiente) // somebody has planned it anew meanwhile
            return;
        if (guardada.m_plan == ZTarea::UnaSolaVez)
            guardada.m_siguiente = QDateTime();
        else
            guardada.CalcularNextStart();
    });
}

quint16 ZCProgramador::EjecutaProceso(const ZTarea& tarea, const ZTareaRealizada& realizada)
{
    ZCEjecucion ejecucion(m_servidor, quint32(tarea.m_numero1), QString(), nullptr);
    ejecucion.alConfirmar = [&](ZCConexion& conexion) { Anota(conexion, tarea, realizada); };
    const ZCMapObjeto* proceso = tarea.m_objeto.GetMapObjeto();
    ZCIdentificadorRef tabla;
    if (!proceso || proceso->GetTipo() != moProceso)
        return ErrorZatp::errorNoExiste;
    if (proceso->GetOrigen(tabla) != odNinguno)
        return ErrorZatp::errorNoCoincideOrigen;
    ZCProcesadorDatosSinOrigen procesador(ejecucion, proceso);
    const bool bien = procesador.EjecutarProceso(proceso, nullptr, nullptr);
    return ResultadoDeProceso(procesador, bien);
}

quint16 ZCProgramador::HazCopia(const ZTarea& tarea, const ZTareaRealizada& realizada, QString& motivo)
{
    if (tarea.m_tipo < ZTarea::CopiaCompleta || tarea.m_tipo > ZTarea::CopiaDelSistema)
        return ErrorZatp::errorOperacion;
    GetGestorMensajes()->Send(
        QCoreApplication::translate("zserver", "Empieza la copia de la tarea %1").arg(tarea.m_nombre));
    try {
        // Whoever starts the copy need not make it again.
        const QString copia =
            m_servidor.copias.Haz(tarea, [&](ZCConexion& conexion) { Anota(conexion, tarea, realizada); });
        GetGestorMensajes()->Send(QCoreApplication::translate("zserver", "La copia está hecha: %1").arg(copia));
    } catch (const ZCCopias::Fallo& fallo) {
        motivo = fallo.motivo;
        return fallo.error;
    }
    return ErrorZatp::OK;
}

void ZCProgramador::Anota(ZCConexion& conexion, const ZTarea& tarea, const ZTareaRealizada& realizada)
{
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    realizada.SaveBinary(s);
    ZCConsulta(conexion,
               QStringLiteral("INSERT INTO realizadas (tarea, debida, datos) VALUES (?, ?, ?) "
                              "ON CONFLICT (tarea, debida) DO UPDATE SET datos=excluded.datos"),
               tarea.m_codigo, tarea.m_siguiente.toMSecsSinceEpoch(), datos);
    ZCConsulta(conexion,
               QStringLiteral("DELETE FROM realizadas WHERE tarea=? AND debida IN (SELECT debida FROM realizadas "
                              "WHERE tarea=? ORDER BY debida DESC LIMIT 10 OFFSET %1)")
                   .arg(recordadas),
               tarea.m_codigo, tarea.m_codigo);
}

bool ZCProgramador::EstaHecha(const ZTarea& tarea) const
{
    ZCBaseDatos::Lectura lectura(m_servidor.base);
    return ZCConsulta(lectura, QStringLiteral("SELECT 1 FROM realizadas WHERE tarea=? AND debida=?"), tarea.m_codigo,
                      tarea.m_siguiente.toMSecsSinceEpoch())
        .Siguiente();
}
