/*
 * Takes, returns and repairs the edit locks of boxes, and reads newer content into box objects
 * that stay where they are. A request to edit passes through Toma to Bloquea; when the server
 * sends content along, Relee puts unsaved changes aside and PonContenido swaps the objects.
 * Refresh asks each server on a thread, and OnRefrescada takes the answer in on the store's own
 * thread. The counter m_reloj orders lock changes against those answers, so that a late one cannot
 * undo what happened meanwhile. After a new sign-in, RenuevaSesion has RepararBloqueosCajas ask
 * for each lock again.
 */
#include "core/model/CajaLeida.h"
#include "core/model/Marcas.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/store/AperturaSolucion.h"
#include "core/store/CacheCajas.h"
#include "core/store/GuardaAparte.h"
#include "core/store/MotivoDelEstibador.h"
#include "core/store/SesionSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QDataStream>
#include <QFile>
#include <QPair>
#include <QScopedValueRollback>
#include <QSet>
#include <QThread>

#include <memory>

// The edit lock of a box. Local boxes are this program's; the others are asked of their server, which sends the box
// along when somebody has saved a newer one.

namespace {

// A box without a solution counts as not remote, so locking and unlocking it ask no server.
bool EsRemota(const ZCMapCaja* caja) { return caja->GetSitio() && !caja->GetSitio()->EsLocal(); }

void AvisaReleida(const ZCMapCaja* caja, const QString& aviso)
{
    GetGestorMensajes()->Send(ZCMapEstibador::tr("Se ha releído la caja: %1").arg(caja->GetNombre()) + aviso,
                              ZCGestorMensajes::Aviso);
}

// Only a refusal because of somebody else's lock can name a person. When no name comes of it, the
// general text for the code is used.
QString MotivoRechazo(const ZCMapCaja* caja, unsigned short error)
{
    const QString quien = error == ErrorZatp::errorCajaBloqueada ? QuienModifica(caja) : QString();
    return quien.isEmpty() ? MotivoDelEstibador(error) : quien;
}

/// A server that has gone back to a copy gives the numbers of builds again. Whatever is not exactly what it has counts
/// as old, so that it is read before anybody edits it.
void OlvidaBuildsDeOtros(const QList<ZCMapCaja*>& cajas, const QString& enganche)
{
    // A set, so that each solution is listed once however many of its boxes are loaded.
    QSet<const ZCSitio*> sitios;
    for (const ZCMapCaja* caja : cajas)
        sitios.insert(caja->GetSitio());
    for (const ZCSitio* sitio : qAsConst(sitios)) {
        bool crea = false;
        std::vector<std::unique_ptr<ZCMapCaja>> suyas;
        RemotoDevSitioLoadDir(sitio->servidor, enganche, sitio->nombre, crea, suyas);
        for (const auto& suya : suyas)
            for (ZCMapCaja* caja : cajas)
                if (caja->GetIdentificador() == suya->GetIdentificador() &&
                    (caja->GetBuild() != suya->GetBuild() || caja->GetFechaBuild() != suya->GetFechaBuild())) {
                    // The number alone would not do: build 7 here and another build 7, made after
                    // the server went back, differ only in their date. With 0 as its build, the
                    // box goes to the server as an old one when Bloquea asks for the lock.
                    caja->SetBuild(0, QDateTime());
                    caja->SetBuildServidor(0); // for the next Refresh to tell people
                }
    }
}

} // namespace

// Leaves a box alone that is locked already, so a lock that somebody asked for does not turn into
// a passing one.
bool ZCMapEstibador::BloquearDePaso(ZCMapCaja* caja, bool mensaje, bool& releida)
{
    releida = false;
    if (caja->EstaBloqueada())
        return true;
    // The mark is set before the lock is taken, because Bloquea emits signalCajaModified and a
    // slot may ask EstaBloqueadaDePaso at that moment. A refusal takes it off again.
    m_dePaso.insert(caja);
    const bool hecho = Toma(caja, mensaje, releida);
    if (!hecho)
        m_dePaso.remove(caja);
    return hecho;
}

bool ZCMapEstibador::EstaBloqueadaDePaso(const ZCMapCaja* caja) const
{
    // The mark alone says nothing of the lock, so both are tested.
    return caja->EstaBloqueada() && m_dePaso.contains(caja);
}

bool ZCMapEstibador::BloquearCaja(ZCMapCaja* caja, bool mensaje, bool& releida)
{
    // Done even when the box is locked already: this is how a passing lock becomes one that was
    // asked for. Toma then returns at once.
    m_dePaso.remove(caja);
    return Toma(caja, mensaje, releida);
}

bool ZCMapEstibador::Toma(ZCMapCaja* caja, bool mensaje, bool& releida)
{
    QString aviso;
    const unsigned short error = Bloquea(caja, releida, aviso);
    // Independent of `mensaje`: the text is only filled when unsaved changes were put aside, and
    // people have to learn where they are.
    if (!aviso.isEmpty())
        AvisaReleida(caja, aviso);
    if (error != ErrorZatp::OK && mensaje)
        SendMensajeErrorBloqueoCaja(caja, MotivoRechazo(caja, error));
    return error == ErrorZatp::OK;
}

// Asks the server first and changes the lock state here last, so a refusal leaves the box
// unlocked. A box that is locked already gives OK without a question, which is why
// RepararBloqueosCajas has to drop the flag before it calls this.
unsigned short ZCMapEstibador::Bloquea(ZCMapCaja* caja, bool& releida, QString& aviso)
{
    releida = false;
    if (caja->EstaBloqueada())
        return ErrorZatp::OK;
    if (EsRemota(caja)) {
        const ZCSitio& sitio = *caja->GetSitio();
        const QString& id = caja->GetIdentificador();
        QByteArray datos;
        unsigned short error = ConSesion(sitio.servidor, [&](const QString& enganche) {
            // The build tells the server which version is here; `datos` stays empty when there is
            // no newer one.
            return RemotoDevCajaLockAbrir(sitio.servidor, enganche, sitio.nombre, id, caja->GetBuild(), datos);
        });
        // Finds out who has the lock, so that MotivoRechazo can name them and listeners can show
        // it. One identifier is asked for, so the first entry of each list belongs to this box.
        if (error == ErrorZatp::errorCajaBloqueada) {
            QStringList quienes;
            QList<unsigned int> builds;
            const QString enganche = GetGestorEnganchesClient()->GetEnganche(sitio.servidor).m_sEnganche;
            if (RemotoDevRefresh(sitio.servidor, enganche, {id}, quienes, builds) == ErrorZatp::OK) {
                caja->SetQuienBloquea(quienes.first());
                caja->SetBuildServidor(builds.first());
                emit signalCajaModified(caja);
            }
        }
        if (error == ErrorZatp::OK && !datos.isEmpty()) {
            // The lock came with newer content. Editing must start from that, so when it cannot be
            // read in, the success becomes an error and the lock goes back below.
            releida = Relee(caja, datos, aviso);
            if (releida)
                GuardaProyectoEnCache(sitio.servidor, id, datos);
            else
                error = ErrorZatp::errorOperacion;
        }
        // The server may have given the lock before its reply came to grief.
        if (error == ErrorZatp::errorOperacion || error == ErrorZatp::errorSocket)
            RemotoDevCajaUnlock(sitio.servidor, GetGestorEnganchesClient()->GetEnganche(sitio.servidor).m_sEnganche,
                                id);
        if (error != ErrorZatp::OK)
            return error;
    }
    // The name stands for somebody else who holds the lock, so it is cleared once the lock is
    // ours.
    caja->SetQuienBloquea(QString());
    caja->SetBloqueada(true);
    AnotaBloqueo(caja);
    emit signalCajaModified(caja);
    return ErrorZatp::OK;
}

// A counter, not a time. It goes up before it is stored, so the mark of a lock change is greater
// than any value of m_reloj that a question took along earlier.
void ZCMapEstibador::AnotaBloqueo(const ZCMapCaja* caja) { m_bloqueoDesde[caja->GetIdentificador()] = ++m_reloj; }

bool ZCMapEstibador::Relee(ZCMapCaja* caja, const QByteArray& datos, QString& aviso)
{
    QString ruta;
    // The data is checked first, so nothing is put aside for bytes that are not this box. On both
    // failures the loaded content is still untouched.
    if (!CajaLeida(datos, caja->GetIdentificador()) || (caja->IsModified() && !GuardaAparte(*caja, ruta)))
        return false;
    aviso.clear();
    if (!ruta.isEmpty()) {
        // The companions are collected before PonContenido, which makes the store forget that this
        // box was changed together with them.
        QStringList otras;
        for (const ZCMapCaja* otra : GetCambiadasCon(caja))
            if (otra != caja)
                otras += otra->GetNombre();
        aviso = tr("\n\nLos cambios sin guardar están en: %1").arg(ruta);
        if (!otras.isEmpty())
            aviso += tr("\n\nUna parte de ellos va con lo que ha cambiado en %1, que sigue allí.")
                         .arg(otras.join(QLatin1String(", ")));
    }
    PonContenido(caja, datos);
    return true;
}

// Replaces everything inside the box while the box object itself stays, so pointers to the box
// remain good and pointers to its objects do not. The first signal comes while the old objects
// still exist, the last when the new ones and their links are complete.
void ZCMapEstibador::PonContenido(ZCMapCaja* caja, const QByteArray& datos)
{
    emit signalCajaPorReleer(caja);
    {
        // The block ends before the links are derived: by then the box is loaded, `matriculas` has
        // done its work and the counter has its former value again.
        const QScopedValueRollback<int> derivando(m_derivando, m_derivando + 1);
        const ConservaMatriculas matriculas(*caja);
        QDataStream s(datos);
        caja->LoadBinary(s);
    }
    // What was just loaded counts as unchanged; Repon, which needs the opposite, marks the box as
    // modified afterwards.
    caja->SetUnModified();
    OlvidaCambiada(caja);
    OlvidaScripts();
    LoadCajasHeredadas(caja, nullptr);
    if (m_renombrando)
        OnHistoricoAfectado(); // the renamed object still has its old identifier
    else
        ReinitHistoricos();
    emit signalCajaReleida(caja);
}

bool ZCMapEstibador::Actualiza(ZCMapCaja* caja)
{
    if (!caja->GetSitio() || caja->EstaBloqueada())
        return true; // nobody else can have saved it
    QByteArray datos;
    unsigned short error = LeeCajaDeSitio(*caja->GetSitio(), caja->GetIdentificador(), nullptr, datos);
    QString aviso;
    if (error == ErrorZatp::OK) {
        // Only the header is read to compare build and date. The same version returns here, since
        // reading it again would replace all objects and put unsaved changes aside for nothing.
        ZCMapCaja cabecera;
        QDataStream s(datos);
        if (!cabecera.LoadBinaryInfoDir(s))
            error = ErrorZatp::errorOperacion;
        else if (cabecera.GetBuild() == caja->GetBuild() && cabecera.GetFechaBuild() == caja->GetFechaBuild())
            return true;
        else if (!Relee(caja, datos, aviso))
            error = ErrorZatp::errorOperacion;
    }
    if (!aviso.isEmpty())
        AvisaReleida(caja, aviso);
    if (error != ErrorZatp::OK) {
        SendMensajeError(
            tr("No se ha podido actualizar el proyecto: %1\n\n%2").arg(caja->GetNombre(), MotivoDelEstibador(error)));
        return false;
    }
    // The box now has what its solution has, so it no longer counts as behind.
    caja->SetBuildServidor(caja->GetBuild());
    emit signalCajaModified(caja);
    return true;
}

/// Reads the projects that somebody has added to an open solution: they use what is there. One that cannot be read is
/// told once.
static bool LeeAnadidas(ZCSitio* sitio)
{
    // The build is part of the key: a project that failed with build 3 is passed over while build
    // 3 is listed, and tried again with build 4.
    static QSet<QPair<QString, unsigned int>> ilegibles;
    const AperturaSolucion apertura;
    QList<ZCMapCaja*> cabeceras;
    const bool hay = GetEstibador()->LoadDirSitio(sitio, cabeceras);
    for (const ZCMapCaja* cabecera : qAsConst(cabeceras)) {
        const QString& id = cabecera->GetIdentificador();
        // Tested anew for each header, because loading one project also loads those it inherits,
        // which may stand further down the list.
        if (GetEstibador()->GetCaja(id) || ilegibles.contains({id, cabecera->GetBuild()}))
            continue;
        const bool leida = cabecera->GetTipo() == ZCMapCaja::cajaDatos
                               ? bool(GetEstibador()->LoadCajaDatos(sitio, id, cabecera->GetNombre(), nullptr))
                               : bool(GetEstibador()->LoadCajaAplicacion(sitio, id, cabecera->GetNombre(), nullptr));
        if (!leida)
            ilegibles.insert({id, cabecera->GetBuild()});
    }
    qDeleteAll(cabeceras);
    // Tells whether the list could be had; a project that could not be read does not make it
    // false.
    return hay;
}

bool ZCMapEstibador::PonAlDia(const ZCSitio* sitio)
{
    if (!sitio || sitio->EsLocal())
        return true;
    constexpr int segundos = 5;
    const QString servidor = sitio->servidor; // the solution may go meanwhile
    if (!SeAlcanza(*sitio) || LlamadaZatp::EstaCallado(servidor))
        return false;
    // Boxes that can be read anew without displacing anybody's work. The test for null serves the
    // second use, where the box may have been closed meanwhile.
    const auto esAjena = [](const ZCMapCaja* caja) { return caja && !caja->EstaBloqueada() && !caja->IsModified(); };
    QStringList ids, quienes;
    for (const ZCMapCaja* caja : GetCajas())
        if (EsRemota(caja) && caja->GetSitio()->servidor == servidor && esAjena(caja))
            ids.append(caja->GetIdentificador());
    QList<unsigned int> builds;
    // Taken before the question, so that a lock obtained while it runs counts as later than the
    // answer.
    const quint64 cuando = m_reloj;
    if (ConSesion(servidor, [&](const QString& enganche) {
            return RemotoDevRefresh(servidor, enganche, ids, quienes, builds, segundos);
        }) != ErrorZatp::OK) {
        LlamadaZatp::Calla(servidor);
        return false;
    }
    AnotaRefresco(cuando, ids, quienes, builds);
    bool todas = true;
    for (int i = 0; i < ids.size(); ++i) {
        // Looked up and tested again, because reading another box emits signals and may have
        // changed this one. With build 12 here, an answer of 14 reads the box, while 12 or 0
        // leaves it alone. A failure is remembered and the others still get their turn.
        ZCMapCaja* caja = GetCaja(ids.at(i));
        if (builds.at(i) > 0 && esAjena(caja) && caja->GetBuild() != builds.at(i))
            todas &= Actualiza(caja);
    }
    QSet<const ZCSitio*> abiertos;
    for (const ZCMapCaja* caja : GetCajas())
        if (EsRemota(caja) && caja->GetSitio()->servidor == servidor && caja->EstaAbierta())
            abiertos.insert(caja->GetSitio());
    for (const ZCSitio* abierto : qAsConst(abiertos))
        todas &= LeeAnadidas(const_cast<ZCSitio*>(abierto));
    return todas;
}

// Versions put aside

QStringList ZCMapEstibador::GetApartadas(const ZCMapCaja* caja) const
{
    // The qualifier reaches the free function, which the member of the same name would hide.
    return caja->GetSitio() ? ::GetApartadas(*caja->GetSitio(), caja->GetIdentificador()) : QStringList();
}

bool ZCMapEstibador::Repon(ZCMapCaja* caja, const QString& ruta)
{
    const auto falla = [&](unsigned short error) {
        SendMensajeError(
            tr("No se ha podido reponer el proyecto: %1\n\n%2").arg(caja->GetNombre(), MotivoDelEstibador(error)));
        return false;
    };
    if (!caja->EstaBloqueada())
        return falla(ErrorZatp::errorCajaSinBloquear);
    QFile fichero(ruta);
    // Only a file from this box's own list is accepted, whatever path the caller passes.
    if (!GetApartadas(caja).contains(ruta) || !fichero.open(QIODevice::ReadOnly))
        return falla(ErrorZatp::errorNoExiste);
    const QByteArray datos = fichero.readAll();
    if (!CajaLeida(datos, caja->GetIdentificador()))
        return falla(ErrorZatp::errorDiscoLectura);
    QString aparte;
    // The last step that can fail. The present content must be on disk before PonContenido
    // replaces it, even when it is unmodified.
    if (!GuardaAparte(*caja, aparte))
        return falla(ErrorZatp::errorDiscoEscritura);
    // Kept because the file carries its own build: with 14 here and 11 in the file, the box has to
    // be 14 again after loading.
    const quint32 build = caja->GetBuild();
    const QDateTime fecha = caja->GetFechaBuild();
    PonContenido(caja, datos);
    caja->SetBuild(build, fecha); // what is saved follows on what the server has
    caja->SetModified();
    return true;
}

bool ZCMapEstibador::DesbloquearCaja(ZCMapCaja* caja)
{
    if (caja->IsModified())
        return false;
    // A server that cannot be reached is not asked; the lock then ends here only. When it does
    // answer with a refusal other than those below, the box stays locked.
    if (EsRemota(caja) && caja->EstaBloqueada() && SeAlcanza(*caja->GetSitio())) {
        const ZCSitio& sitio = *caja->GetSitio();
        const unsigned short error =
            RemotoDevCajaUnlock(sitio.servidor, GetGestorEnganchesClient()->GetEnganche(sitio.servidor).m_sEnganche,
                                caja->GetIdentificador());
        // With its session the server has forgotten the lock, too.
        if (error != ErrorZatp::OK && error != ErrorZatp::errorCajaSinBloquear &&
            error != ErrorZatp::errorCajaDesconocida && error != ErrorZatp::errorTestigoEnganche)
            return false;
    }
    // Noted before the lock is cancelled, so that listeners only hear of a real change.
    const bool bloqueada = caja->EstaBloqueada();
    caja->CancelBloqueoEdicion();
    AnotaBloqueo(caja);
    if (bloqueada)
        emit signalCajaModified(caja);
    return true;
}

void ZCMapEstibador::SendMensajeErrorBloqueoCaja(const ZCMapCaja* caja, const QString& motivo)
{
    SendMensajeError(
        tr("No se ha podido bloquear el proyecto: %1 %2\n\n%3").arg(caja->GetNombre(), caja->GetVersion(), motivo));
}

bool ZCMapEstibador::RepararBloqueosCajas(const QString& servidor)
{
    bool todas = true;
    QList<ZCMapCaja*> suyas;
    for (ZCMapCaja* caja : GetCajas())
        if (EsRemota(caja) && caja->GetSitio()->servidor == servidor)
            suyas.append(caja);
    // Comes before the loop, since Bloquea sends the build along. Unlocked boxes are included, so
    // that they too count as old when the server has gone back.
    OlvidaBuildsDeOtros(suyas, GetGestorEnganchesClient()->GetEnganche(servidor).m_sEnganche);
    for (ZCMapCaja* caja : qAsConst(suyas)) {
        if (!caja->EstaBloqueada())
            continue;
        // Bloquea would take a locked box for settled and ask nobody.
        caja->SetBloqueada(false);
        bool releida = false;
        QString aviso;
        const unsigned short error = Bloquea(caja, releida, aviso);
        if (releida)
            AvisaReleida(caja, aviso);
        if (error == ErrorZatp::errorCajaDesconocida) { // new here: the server will see it when it is saved
            caja->SetBloqueada(true);
        } else if (error != ErrorZatp::OK) {
            SendMensajeErrorBloqueoCaja(caja, MotivoRechazo(caja, error));
            // Whoever has it now saves without knowing of these changes.
            QByteArray datos;
            // Only unsaved changes need this: Relee puts them aside and brings in what the
            // solution has now. After any other refusal they stay in memory, with the box
            // unlocked.
            if (error == ErrorZatp::errorCajaBloqueada && caja->IsModified() &&
                LeeCajaDeSitio(*caja->GetSitio(), caja->GetIdentificador(), nullptr, datos) == ErrorZatp::OK &&
                Relee(caja, datos, aviso))
                AvisaReleida(caja, aviso);
            emit signalCajaModified(caja);
            todas = false;
        }
    }
    return todas;
}

// The session

bool ZCMapEstibador::RenuevaSesion(const QString& servidor, bool pregunta)
{
    if (m_renovando) // the locks are being obtained again
        return false;
    const QScopedValueRollback<bool> renovando(m_renovando, true);
    ZCGestorEnganchesClient* sesiones = GetGestorEnganchesClient();
    // A copy, so that the session can be compared after the program has been asked to sign in.
    const ZCEngancheClient antes = sesiones->GetEnganche(servidor);
    QString enganche;
    QList<ZCSitio*> sitios;
    if (!antes.m_sPassword.isEmpty())
        sesiones->RemotoDevConectar(servidor, antes.m_sUsuario, antes.m_sPassword, enganche, sitios);
    // The sign-in also lists the solutions; nobody uses them here, so they are freed.
    qDeleteAll(sitios);
    if (enganche.isEmpty()) {
        if (!pregunta)
            return false;
        emit signalPideSesion(servidor);
        const ZCEngancheClient ahora = sesiones->GetEnganche(servidor);
        // The slot has to sign in before it returns, since the outcome is read right after the
        // signal. Being connected is not enough: the same session as before means that nobody
        // signed in.
        if (!ahora.m_bConectado || ahora.m_sEnganche == antes.m_sEnganche)
            return false;
    }
    // A refused lock is told there and does not make the renewal fail, because the session itself
    // is good.
    RepararBloqueosCajas(servidor);
    return true;
}

void ZCMapEstibador::Refresh()
{
    QStringList servidores;
    GetGestorEnganchesClient()->GetServidoresConectados(servidores);
    for (const QString& servidor : qAsConst(servidores)) {
        if (m_preguntas.contains(servidor)) // it has not answered yet
            continue;
        QStringList ids;
        for (const ZCMapCaja* caja : GetCajas())
            if (EsRemota(caja) && caja->GetSitio()->servidor == servidor)
                ids.append(caja->GetIdentificador());
        const QString enganche = GetGestorEnganchesClient()->GetEnganche(servidor).m_sEnganche;
        // All that the thread needs is copied in, so it never reads the store's lists. The clock
        // is taken along as it stands when the question is put.
        QThread* hilo = QThread::create([this, servidor, enganche, ids, cuando = m_reloj] {
            QStringList quienes;
            QList<unsigned int> builds;
            const unsigned short error = RemotoDevRefresh(servidor, enganche, ids, quienes, builds);
            QMetaObject::invokeMethod(
                this,
                [=] {
                    // What is said of a session that was renewed meanwhile must not end the new one, which has the
                    // locks.
                    const bool vieja = GetGestorEnganchesClient()->GetEnganche(servidor).m_sEnganche != enganche;
                    // Turned into an error that OnRefrescada does nothing about, yet the call is
                    // still made, because it also clears the thread away.
                    const unsigned short vale = vieja ? quint16(ErrorZatp::errorSocket) : error;
                    OnRefrescada(servidor, cuando, vale, ids, quienes, builds);
                },
                Qt::QueuedConnection);
        });
        m_preguntas.insert(servidor, hilo);
        hilo->start();
    }
    // Registered once, at the first call. When the application object goes, threads still asking
    // are told to stop and waited for, since Qt does not allow a running thread to be destroyed.
    static const bool alFinal = [] {
        qAddPostRoutine([] {
            for (QThread* hilo : qAsConst(GetEstibador()->m_preguntas)) {
                hilo->requestInterruption();
                hilo->wait();
                delete hilo;
            }
            GetEstibador()->m_preguntas.clear();
        });
        return true;
    }();
    Q_UNUSED(alFinal)
}

void ZCMapEstibador::OnRefrescada(const QString& servidor, quint64 cuando, unsigned short error, const QStringList& ids,
                                  const QStringList& quienes, const QList<unsigned int>& builds)
{
    // Taken out first, so that the next Refresh may ask this server again. The thread can still be
    // finishing after it has posted its answer, hence the wait.
    if (QThread* hilo = m_preguntas.take(servidor)) {
        hilo->wait();
        delete hilo;
    }
    // Runs without anybody having asked for it, so no password is requested here.
    if (error == ErrorZatp::errorTestigoEnganche) // the server is there, and has been started anew
        RenuevaSesion(servidor, false);
    if (error == ErrorZatp::OK)
        AnotaRefresco(cuando, ids, quienes, builds);
}

// The lists run in parallel: position i in each speaks of the same box.
void ZCMapEstibador::AnotaRefresco(quint64 cuando, const QStringList& ids, const QStringList& quienes,
                                   const QList<unsigned int>& builds)
{
    for (int i = 0; i < ids.size(); ++i) {
        ZCMapCaja* caja = GetCaja(ids.at(i));
        // A question put at clock 4 says nothing valid about a box whose lock changed at 5, so
        // that entry is skipped; a change at 4 was before it and the entry counts. Boxes whose
        // lock never changed give 0 and always pass. Entries that bring nothing new emit no
        // signal.
        if (!caja || m_bloqueoDesde.value(ids.at(i)) > cuando ||
            (caja->GetQuienBloquea() == quienes.at(i) && caja->GetBuildServidor() == builds.at(i)))
            continue;
        caja->SetQuienBloquea(quienes.at(i));
        caja->SetBuildServidor(builds.at(i));
        emit signalCajaModified(caja);
    }
}
