/*
 * Saves boxes to disk or server under a raised build number, and remembers which boxes were
 * changed together. SaveCaja demands the edit lock and a solution, then writes through GuardaLocal
 * or GuardaRemota; on failure it puts the old build and date back, because newer versions are
 * recognised by these two. Groups noted by AnotaCambiadas stay in m_cambiadas until their boxes
 * are saved, and GetCambiadasCon reads them to tell what should be saved along with a box.
 */
#include "core/model/Marcas.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/store/CacheCajas.h"
#include "core/store/GuardaAparte.h"
#include "core/store/MotivoDelEstibador.h"
#include "core/store/SesionSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Reemplaza.h"
#include "core/values/ZCGestorMensajes.h"

#include <QDataStream>
#include <QDir>
#include <QFileInfo>
#include <QLockFile>
#include <QSaveFile>

#include <algorithm>

namespace {

/// Whether the file holds a later version than the one that was loaded, or stored last.
bool HayOtraMasNueva(const QString& ruta, quint32 build, const QDateTime& fecha)
{
    QFile fichero(ruta);
    if (fecha.isNull() || !fichero.open(QIODevice::ReadOnly)) // never stored before
        return false;
    QDataStream s(&fichero);
    ZCMapCaja otra;
    // An equal date means the very version that was loaded. Having loaded build 7, a file with
    // build 8, or with build 7 and a later date, counts as newer; build 6 with an earlier date
    // does not. An unreadable header counts as not newer.
    return otra.LoadBinaryInfoDir(s) && otra.GetFechaBuild() != fecha &&
           (otra.GetBuild() > build || otra.GetFechaBuild() > fecha);
}

/// The old file stays whole until the new one is. Several programs may work on the solution.
unsigned short GuardaLocal(const ZCMapCaja& caja, quint32 build, const QDateTime& fecha)
{
    QString ruta;
    if (!caja.GetPathLocal(ruta) || !QDir().mkpath(QFileInfo(ruta).path()))
        return ErrorZatp::errorDiscoEscritura;
    // The lock spans both the version check and the replacement, so no other program that takes it
    // can save in between.
    QLockFile cierre(ruta + QLatin1String(".lock"));
    // Waits up to five seconds. LockFailedError means somebody else holds the lock; other errors
    // mean the lock file itself could not be made.
    if (!cierre.tryLock(5000))
        return cierre.error() == QLockFile::LockFailedError ? ErrorZatp::errorCajaBloqueada
                                                            : ErrorZatp::errorDiscoEscritura;
    if (HayOtraMasNueva(ruta, build, fecha))
        return ErrorZatp::errorYaExiste;
    QSaveFile fichero(ruta);
    if (!fichero.open(QIODevice::WriteOnly))
        return ErrorZatp::errorDiscoEscritura;
    QDataStream s(&fichero);
    caja.SaveBinary(s);
    // A bad stream without a file error means the box could not be put into the format, not that
    // the disk failed. SaveCaja words its message by this difference.
    if (s.status() != QDataStream::Ok && fichero.error() == QFileDevice::NoError)
        return ErrorZatp::errorOperacion;
    // Reemplaza runs only if the stream is good, so a half-written file does not take the old
    // one's place.
    return s.status() == QDataStream::Ok && Reemplaza(fichero) ? ErrorZatp::OK : ErrorZatp::errorDiscoEscritura;
}

/// Whether the server has exactly this build of the box.
bool HaLlegado(const ZCMapCaja& caja, const ZCSitio& sitio)
{
    bool crea = false;
    std::vector<std::unique_ptr<ZCMapCaja>> cajas;
    // A listing that fails counts as not arrived, and the socket error stands.
    return RemotoDevSitioLoadDir(sitio.servidor, GetGestorEnganchesClient()->GetEnganche(sitio.servidor).m_sEnganche,
                                 sitio.nombre, crea, cajas) == ErrorZatp::OK &&
           std::any_of(cajas.begin(), cajas.end(), [&](const auto& suya) {
               // The build alone would not do: two users who both start from 7 both save an 8. The
               // date tells them apart.
               return suya->GetIdentificador() == caja.GetIdentificador() && suya->GetBuild() == caja.GetBuild() &&
                      suya->GetFechaBuild() == caja.GetFechaBuild();
           });
}

unsigned short GuardaRemota(const ZCMapCaja& caja, const ZCSitio& sitio, bool desbloquear)
{
    // The box is written to memory first, so the server and the cache get the same bytes and
    // nothing is sent if writing fails.
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    caja.SaveBinary(s);
    if (s.status() != QDataStream::Ok)
        return ErrorZatp::errorOperacion;
    unsigned short error =
        RemotoDevCajaGuardar(sitio.servidor, GetGestorEnganchesClient()->GetEnganche(sitio.servidor).m_sEnganche,
                             sitio.nombre, caja.GetIdentificador(), desbloquear, datos);
    // When the link is lost the server may have stored the box all the same.
    if (error == ErrorZatp::errorSocket && HaLlegado(caja, sitio))
        error = ErrorZatp::OK;
    if (error == ErrorZatp::OK)
        GuardaProyectoEnCache(sitio.servidor, caja.GetIdentificador(), datos);
    return error;
}

} // namespace

// What belongs together

void ZCMapEstibador::AnotaCambiadas(const QList<ZCMapCaja*>& cajas)
{
    QList<ZCMapCaja*> distintas;
    for (ZCMapCaja* caja : cajas)
        if (caja && !distintas.contains(caja))
            distintas.append(caja);
    // An equal group noted before is removed, so it is held once and moves to the end. A single
    // box makes no group.
    m_cambiadas.removeAll(distintas);
    if (distintas.size() > 1)
        m_cambiadas.append(distintas);
}

void ZCMapEstibador::OlvidaCambiada(const ZCMapCaja* caja)
{
    // Runs backwards, so removing a group does not shift those still to be visited.
    for (int i = m_cambiadas.size() - 1; i >= 0; --i) {
        m_cambiadas[i].removeAll(const_cast<ZCMapCaja*>(caja));
        // Taking a from {a, b} leaves b alone, which ties it to nothing, so the group goes; {a, b,
        // c} lives on as {b, c}.
        if (m_cambiadas.at(i).size() < 2)
            m_cambiadas.removeAt(i);
    }
}

QList<ZCMapCaja*> ZCMapEstibador::GetCambiadasCon(ZCMapCaja* caja) const
{
    QList<ZCMapCaja*> juntas{caja};
    // The list grows while it is walked. With groups {a, b} and {b, c}, asking for a brings b, and
    // b brings c. An unmodified b would not be added, and the chain would stop there.
    for (int i = 0; i < juntas.size(); ++i) // theirs in turn
        for (const QList<ZCMapCaja*>& cambio : m_cambiadas)
            if (cambio.contains(juntas.at(i)))
                for (ZCMapCaja* otra : cambio)
                    if (otra->IsModified() && !juntas.contains(otra))
                        juntas.append(otra);
    for (const QList<ZCMapCaja*>& cambio : m_cambiadas) {
        // The first box of a group goes ahead of its companions. Asking for b in {a, b} gives {b,
        // a}, and the move turns it into {a, b}. If the first is not in the list, donde is -1 and
        // nothing moves. Groups hold at least two boxes, so first() is valid.
        const int donde = juntas.indexOf(cambio.first());
        for (int i = 0; i < donde; ++i)
            if (cambio.contains(juntas.at(i))) {
                juntas.move(donde, i);
                break;
            }
    }
    return juntas;
}

bool ZCMapEstibador::SaveCajaDatos(ZCMapCajaDatos* caja, bool desbloquear) { return SaveCaja(caja, desbloquear); }

bool ZCMapEstibador::SaveCajaAplicacion(ZCMapCajaAplicacion* caja, bool desbloquear)
{
    return SaveCaja(caja, desbloquear);
}

bool ZCMapEstibador::SaveCaja(ZCMapCaja* caja, bool desbloquear)
{
    if (!caja->EstaBloqueada()) {
        SendMensajeErrorBloqueoCaja(caja, MotivoDelEstibador(ErrorZatp::errorCajaSinBloquear));
        return false;
    }
    const ZCSitio* sitio = caja->GetSitio();
    if (!sitio) {
        SendMensajeError(tr("No se ha podido guardar el proyecto: %1\n\n%2")
                             .arg(caja->GetNombre(), tr("No pertenece a ninguna solución.")));
        return false;
    }
    AseguraMarcas(*caja);
    // Kept for the comparison with the stored file and for undoing a failed save.
    const quint32 build = caja->GetBuild();
    const QDateTime fecha = caja->GetFechaBuild();
    const auto guarda = [&] {
        // Counts from the kept build, so a second try after renewing the session again writes 8
        // after 7, not 9.
        caja->SetBuild(build + 1, QDateTime::currentDateTime());
        return sitio->EsLocal() ? GuardaLocal(*caja, build, fecha) : GuardaRemota(*caja, *sitio, desbloquear);
    };
    unsigned short error = guarda();
    if (error == ErrorZatp::errorTestigoEnganche) {
        caja->SetBuild(build, fecha); // by which the server tells whether somebody else has saved
        if (RenuevaSesion(sitio->servidor)) {
            if (caja->GetBuild() != build || caja->GetFechaBuild() != fecha || !caja->EstaBloqueada())
                return false; // its changes were put aside, or somebody else has it: that has been told
            error = guarda();
        }
    }
    if (error != ErrorZatp::OK) {
        // The box must again name the version it came from, or the next save would compare against
        // one that was never stored.
        caja->SetBuild(build, fecha);
        QString motivo = MotivoDelEstibador(error), ruta;
        if (sitio->EsLocal() && error == ErrorZatp::errorOperacion)
            motivo = tr("Tiene demasiados objetos o carpetas unos dentro de otros, o de una misma clase.");
        if (sitio->EsLocal() && error == ErrorZatp::errorYaExiste) {
            motivo = tr("Otro programa ha guardado una versión más nueva de este proyecto.");
            // The path is told only if the copy was really written.
            if (GuardaAparte(*caja, ruta))
                motivo += tr("\n\nLos cambios sin guardar están en: %1").arg(ruta);
        }
        SendMensajeError(tr("No se ha podido guardar el proyecto: %1\n\n%2").arg(caja->GetNombre(), motivo));
        return false;
    }
    // Reached only after a successful save: a failed one leaves the box modified and in its
    // groups.
    caja->SetUnModified();
    OlvidaCambiada(caja);
    caja->SetBuildServidor(caja->GetBuild());
    if (desbloquear)
        caja->CancelBloqueoEdicion();
    // Comes after the possible unlocking, so that the final state of the lock is noted.
    AnotaBloqueo(caja);
    emit signalCajaModified(caja);
    return true;
}
