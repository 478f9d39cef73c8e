/*
 * Lets the main window connect to servers, open and close solutions, lock boxes for editing, save
 * them and install the result. A solution starts as a ZCSitio, told by a server or kept on this
 * disk; opening it loads its ZCMapCaja boxes into the store behind GetEstibador(), and editing one
 * needs a lock from that store. Sessions are kept apart, in GetGestorEnganchesClient(), and the
 * remote calls need the session of their server. Boxes can be tied together by inheritance or by a
 * shared rename, so saving, closing and unlocking one has to look at the others. A lock taken in
 * passing for such a neighbour is given back by SueltaDePaso once nobody works there.
 */
#include "programs/zdevelop/ZCMainWindowDevelop.h"

#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/protocol/ZCSitio.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/store/AperturaSolucion.h"
#include "core/store/GuardaAparte.h"
#include "core/store/InstalacionConsultada.h"
#include "core/store/MotivoDelEstibador.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Espera.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/GuardaLoTecleado.h"
#include "devgui/editors/undo/ZCUndoCommand.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/wizards/installation/ZCCambiosInstalacionDlg.h"
#include "devgui/wizards/installation/ZCQuienTrabajaDlg.h"
#include "programs/zdevelop/HiloCorreo.h"
#include "programs/zdevelop/PaginaInicio.h"
#include "programs/zdevelop/Rescate.h"
#include "programs/zdevelop/RevisaSolucion.h"
#include "programs/zdevelop/ZCDevelopApplication.h"
#include "programs/zdevelop/ZCDlgServerConnectDev.h"

#include <QDir>
#include <QDockWidget>
#include <QInputDialog>
#include <QMessageBox>
#include <QUrl>

#include <algorithm>

// Servers

static bool EsPrimerPrograma()
{
    // An application of another class gives null here and counts as not being the first, so it
    // neither reuses nor writes saved sessions.
    const auto* aplicacion = qobject_cast<ZCDevelopApplication*>(GetApplication());
    return aplicacion && aplicacion->EsPrimera();
}

// Does nothing in a program that is not the first, so the sessions file has a single writer while
// several programs run.
static void GuardaSesiones()
{
    if (EsPrimerPrograma())
        GetGestorEnganchesClient()->SaveFile();
}

// Compares the sessions of the connected servers, in the order they are listed, with those of the
// last call, and writes the file only when they differ. With one server on session "a1", a second
// call does nothing; once that server gives "a2", the lists differ and the file is written.
void ZCMainWindowDevelop::GuardaSesionesNuevas()
{
    QStringList servidores, sesiones;
    GetGestorEnganchesClient()->GetServidoresConectados(servidores);
    for (const QString& servidor : qAsConst(servidores))
        sesiones.append(GetGestorEnganchesClient()->GetEnganche(servidor).m_sEnganche);
    if (sesiones == m_sesiones)
        return;
    m_sesiones = sesiones;
    GuardaSesiones();
}

// Last step shared by the ways of connecting. RetomaSesion and Conecta hand the server's solutions
// to the store before they call this, so that SaveSitios writes the new list and the start page
// shows it.
void ZCMainWindowDevelop::OnConectado(const QString& servidor)
{
    GetEstibador()->SaveSitios();
    GuardaSesionesNuevas();
    GetEstibador()->RepararBloqueosCajas(servidor);
    SigueCorreo();
    m_inicio->Reinit();
    SetCurrentVistaMDI(m_inicio);
}

/// The session still has the locks of a program that has crashed. Nobody would give them back.
static void SueltaOlvidadas(const ZCSitio& sitio, const QString& enganche)
{
    const AperturaSolucion apertura;
    const AperturaSolucion::Lista* lista = apertura.GetLista(sitio);
    if (!lista)
        return;
    for (const auto& caja : lista->cajas) {
        const ZCMapCaja* cargada = GetEstibador()->GetCaja(caja->GetIdentificador());
        // A lock is taken as forgotten when the server names nobody as its holder and the copy
        // loaded here, if there is one, is not locked. The remote call comes last, so it is sent
        // only for such boxes, and the flag in the list is cleared only when the server has
        // agreed.
        if (caja->EstaBloqueada() && caja->GetQuienBloquea().isEmpty() && !(cargada && cargada->EstaBloqueada()) &&
            RemotoDevCajaUnlock(sitio.servidor, enganche, caja->GetIdentificador()) == ErrorZatp::OK)
            caja->SetBloqueada(false);
    }
}

// Tries to go on with the session already known for this server, without asking for anything. An
// empty user or "*" accepts the session whoever it belongs to; otherwise the user has to match. If
// the session is of "u1" and the caller names "u2", the answer is false and the caller has to log
// in. True means that the solutions have also been read and OnConectado has run.
bool ZCMainWindowDevelop::RetomaSesion(const QString& servidor, const QString& usuario, const QString& password)
{
    ZCGestorEnganchesClient* sesiones = GetGestorEnganchesClient();
    const ZCEngancheClient sesion = sesiones->GetEnganche(servidor);
    const bool suya = usuario.isEmpty() || usuario == QLatin1String("*") || usuario == sesion.m_sUsuario;
    // The local tests come first, so the server is asked about the session only when there is one
    // that could be used.
    if (!EsPrimerPrograma() || !suya || sesion.m_sEnganche.isEmpty() ||
        !sesiones->RemotoDevEsValidoEnganche(servidor, sesion.m_sUsuario, sesion.m_sEnganche))
        return false;
    QList<ZCSitio*> sitios;
    const bool hecho = RemotoDevSitiosCargar(servidor, sesion.m_sEnganche, sitios) == ErrorZatp::OK;
    for (ZCSitio* sitio : qAsConst(sitios)) {
        // Must be set before SueltaOlvidadas, which sends its unlock to the server named in the
        // solution.
        sitio->servidor = servidor;
        SueltaOlvidadas(*sitio, sesion.m_sEnganche);
    }
    if (hecho) {
        // The server has to count as connected before OnConectado runs: GuardaSesionesNuevas lists
        // the connected servers only, and would miss this one.
        sesiones->SetConectado(servidor);
        if (!password.isEmpty() && password != QLatin1String("*"))
            sesiones->SetPassword(servidor, password); // for when the server is started anew
        GetEstibador()->SetSitiosDelServidor(servidor, sitios);
        OnConectado(servidor);
    }
    // This list belongs to the caller of RemotoDevSitiosCargar and is freed whether or not the
    // load went well. Whoever needs a solution afterwards must ask the store for its own pointer,
    // as Conecta does with GetSitiosDelServidor.
    qDeleteAll(sitios);
    return hecho;
}

// Only shows the dialog. When it returns true the caller still has to call OnConectado, as
// AbreSolucion does.
bool ZCMainWindowDevelop::PideSesion(const QString& servidor, bool enMedio)
{
    ZCDlgServerConnectDev dialogo(servidor, GetGestorEnganchesClient()->GetEnganche(servidor).m_sUsuario, this);
    dialogo.setProperty(propiedadIrrumpe, enMedio);
    return dialogo.exec() == QDialog::Accepted;
}

bool ZCMainWindowDevelop::Conecta()
{
    QStringList servidores;
    GetGestorEnganchesClient()->GetServidores(servidores);
    // Suggests the current server, or else the first one known. With none known, value(0) gives an
    // empty string and the dialog starts without a suggestion.
    const QString servidor = GetUrlServidor().isEmpty() ? servidores.value(0) : GetUrlServidor();
    ZCDlgServerConnectDev dialogo(servidor, GetGestorEnganchesClient()->GetEnganche(servidor).m_sUsuario, this);
    dialogo.SetServidores(servidores);
    if (dialogo.exec() != QDialog::Accepted)
        return false;
    // Taken from the dialog and not from the variable above, since another server may have been
    // chosen there.
    OnConectado(dialogo.GetServer());
    return true;
}

// Connects to the server of the address and opens the solution that its path names. If no name
// matches, a single solution is opened anyway; with none, or with two or more, the result is true
// with nothing opened, because the connection itself was made.
bool ZCMainWindowDevelop::Conecta(QUrl url)
{
    const AperturaSolucion apertura;
    const auto* aplicacion = qobject_cast<ZCApplicationMap*>(GetApplication());
    // Drops the slash at the start: "/shop" becomes "shop". An address without a path gives an
    // empty name.
    const QString nombrada = url.path(QUrl::FullyDecoded).mid(1);
    QString servidor = ZCZatpBlockingSocket::GetServidorDeUrl(url), usuario, enganche;
    if (!RetomaSesion(servidor, url.userName(QUrl::FullyDecoded), url.password(QUrl::FullyDecoded))) {
        QList<ZCSitio*> sitios;
        if (!aplicacion || !aplicacion->ConectaZrlDev(url, servidor, usuario, enganche, sitios))
            return false;
        GetEstibador()->SetSitiosDelServidor(servidor, sitios);
        qDeleteAll(sitios);
        OnConectado(servidor);
    }
    QList<ZCSitio*> suyos;
    GetEstibador()->GetSitiosDelServidor(servidor, suyos);
    for (ZCSitio* suyo : qAsConst(suyos))
        if (suyo->nombre == nombrada)
            return AbreSolucion(suyo);
    // Who names a server with one solution wants that one.
    return suyos.size() != 1 || AbreSolucion(suyos.first());
}

// Returns an empty string when there is no server or the choice is cancelled. With none connected
// it offers the connection dialog first; with exactly one it returns that one without asking.
QString ZCMainWindowDevelop::EligeServidor()
{
    QStringList servidores;
    GetGestorEnganchesClient()->GetServidoresConectados(servidores);
    if (servidores.isEmpty() && Conecta())
        GetGestorEnganchesClient()->GetServidoresConectados(servidores);
    if (servidores.size() < 2)
        return servidores.value(0);
    bool aceptado = false;
    // indexOf gives -1 when the current server is not among the connected ones; qMax turns that
    // into 0, the first entry.
    const QString elegido = QInputDialog::getItem(this, tr("Elegir un servidor"), tr("Servidor:"), servidores,
                                                  qMax(0, servidores.indexOf(GetUrlServidor())), false, &aceptado);
    return aceptado ? elegido : QString();
}

// If the server cannot tell its solutions, the store keeps those it had. The start page is rebuilt
// in either case.
void ZCMainWindowDevelop::RecargaSitios(const QString& servidor)
{
    QList<ZCSitio*> sitios;
    if (RemotoDevSitiosCargar(servidor, GetGestorEnganchesClient()->GetEnganche(servidor).m_sEnganche, sitios) ==
        ErrorZatp::OK) {
        GetEstibador()->SetSitiosDelServidor(servidor, sitios);
        GetEstibador()->SaveSitios();
    }
    qDeleteAll(sitios);
    m_inicio->Reinit();
}

// Solutions

bool ZCMainWindowDevelop::PideClave(ZCMapCaja* caja)
{
    // Asks again after a wrong password until it is right or the user cancels. A box with no
    // password, or whose right one was entered before, passes at once, so AbreSolucion and Edita
    // can both call this without asking twice.
    while (caja->TienePassword() && !caja->IsOKIntroPassword()) {
        bool aceptada = false;
        const QString clave = QInputDialog::getText(this, caja->GetNombre(), tr("Contraseña del proyecto:"),
                                                    QLineEdit::Password, QString(), &aceptada);
        if (!aceptada)
            return false;
        caja->SetIntroPassword(clave);
    }
    return true;
}

/// The files of a solution of this disk that its list of projects leaves out.
static QStringList GetFicherosIlegibles(const ZCSitio* sitio, const QList<ZCMapCaja*>& legibles)
{
    QString carpeta;
    if (!sitio->EsLocal() || !sitio->GetPathLocal(carpeta))
        return {};
    // Works by subtraction, which needs the identifier of a local box to be its file name with the
    // extension. With a.zcd and b.zca in the folder and only a.zcd in the list, b.zca is left and
    // reported.
    QStringList ficheros = QDir(carpeta).entryList({QStringLiteral("*.zcd"), QStringLiteral("*.zca")}, QDir::Files);
    for (const ZCMapCaja* caja : legibles)
        ficheros.removeAll(caja->GetIdentificador());
    return ficheros;
}

static QList<ZCMapCaja*> GetTodasLasCajas()
{
    // Data boxes come before application boxes. CierraSolucion relies on this order when it walks
    // its list backwards. The sum is a new list, so closing boxes in a loop does not change the
    // list being walked.
    return GetEstibador()->GetCajasDatos() + GetEstibador()->GetCajasAplicacion();
}

// Names the solutions that still need this box: those that hold it or a direct or indirect heir of
// it, and have their diagram open or that box modified. CierraSolucion takes an empty result as
// leave to unload the box. Several heirs in one solution would repeat its name, hence the removal
// of duplicates.
QStringList ZCMainWindowDevelop::GetAbiertasCon(const ZCMapCaja* caja) const
{
    QStringList nombres;
    for (const ZCMapCaja* otra : GetTodasLasCajas())
        if (otra->GetSitio() && (m_diagramas.contains(otra->GetSitio()) || otra->IsModified()) &&
            (otra == caja || otra->HeredasDeLaCaja_Recursivo(caja->GetIdentificador())))
            nombres += otra->GetSitio()->GetNombreCompleto();
    nombres.removeDuplicates();
    return nombres;
}

/// A box of the solution that is loaded as another server or solution has it. The store knows one of each identifier,
/// and would save there what is changed here.
static const ZCMapCaja* GetAjena(const ZCSitio* sitio, const QList<ZCMapCaja*>& cabeceras)
{
    for (const ZCMapCaja* cabecera : cabeceras) {
        const ZCMapCaja* caja = GetEstibador()->GetCaja(cabecera->GetIdentificador());
        if (caja && caja->GetSitio() && caja->GetSitio() != sitio)
            return caja;
    }
    return nullptr;
}

// Loads the boxes of a solution, reconnecting first if its server has no live session. True means
// that each box listed was loaded and no file was unreadable. False can come back with the
// solution open in part, since one box that fails does not stop the others.
bool ZCMainWindowDevelop::AbreSolucion(ZCSitio* sitio)
{
    const AperturaSolucion apertura;
    if (!sitio->EsLocal() && !GetGestorEnganchesClient()->GetEnganche(sitio->servidor).m_bConectado) {
        // Copied before reconnecting, because that replaces the store's solutions for this server
        // and the pointer received may no longer hold. The solution is then looked up again by
        // name.
        const QString nombre = sitio->nombre;
        const QString servidor = sitio->servidor;
        if (!RetomaSesion(servidor, {}, {})) {
            if (!PideSesion(servidor))
                return false;
            OnConectado(servidor);
        }
        // The server has told its solutions anew.
        QList<ZCSitio*> suyos;
        GetEstibador()->GetSitiosDelServidor(servidor, suyos);
        // Stays null if the server no longer has a solution of that name, and the opening ends
        // there.
        sitio = nullptr;
        for (ZCSitio* suyo : qAsConst(suyos))
            if (suyo->nombre == nombre)
                sitio = suyo;
        if (!sitio)
            return false;
    }
    QList<ZCMapCaja*> cabeceras;
    // These headers belong to this method, so each way out from here has to free them. They serve
    // to know what the solution has before its boxes are loaded.
    if (!GetEstibador()->LoadDirSitio(sitio, cabeceras)) {
        qDeleteAll(cabeceras);
        return false;
    }
    if (const ZCMapCaja* ajena = GetAjena(sitio, cabeceras)) {
        const QStringList abiertas = GetAbiertasCon(ajena);
        // In a box, too: whoever missed it would go on in the one that is open.
        GetGestorMensajes()->Send(
            ZCGestorMensajes::SalidaErrores | ZCGestorMensajes::SalidaCaja,
            tr("%1 no se puede abrir a la vez que %2: las dos tienen el proyecto %3. Cierre antes la que está "
               "abierta, o abra el programa otra vez para trabajar en las dos.")
                .arg(sitio->GetNombreCompleto(),
                     abiertas.isEmpty() ? ajena->GetSitio()->GetNombreCompleto() : abiertas.join(QStringLiteral(", ")),
                     ajena->GetNombre()),
            ZCGestorMensajes::Aviso);
        qDeleteAll(cabeceras);
        return false;
    }
    const QStringList ilegibles = GetFicherosIlegibles(sitio, cabeceras);
    if (!ilegibles.isEmpty())
        SendMensajeError(
            tr("%1 tiene proyectos que no se pueden leer: %2. Están dañados, o sus ficheros han cambiado de "
               "nombre.")
                .arg(sitio->nombre, ilegibles.join(QStringLiteral(", "))));
    // All of them: a rename follows only the boxes that are loaded.
    ZCProgressModalDialog progreso(tr("Abriendo %1").arg(sitio->nombre), tr("Cancelar"), 100, this);
    ZCMapCaja* primera = nullptr;
    // Unreadable files make the result false from the start, yet the boxes that can be read are
    // still opened.
    bool todas = ilegibles.isEmpty();
    for (const ZCMapCaja* cabecera : qAsConst(cabeceras)) {
        // A box may be in the store already, for instance because another open solution inherits
        // it. It is then used as it is, since loading it again would make a second copy.
        ZCMapCaja* caja = GetEstibador()->GetCaja(cabecera->GetIdentificador());
        if (!caja && cabecera->GetTipo() == ZCMapCaja::cajaDatos)
            caja = GetEstibador()->LoadCajaDatos(sitio, cabecera->GetIdentificador(), cabecera->GetNombre(), &progreso);
        else if (!caja)
            caja = GetEstibador()->LoadCajaAplicacion(sitio, cabecera->GetIdentificador(), cabecera->GetNombre(),
                                                      &progreso);
        todas &= caja != nullptr;
        // A box whose password is not given stays loaded, so that renames reach it, but is not
        // marked as open. It does not turn the result to false.
        if (caja && PideClave(caja)) {
            caja->SetAbierta(true);
            if (!primera)
                primera = caja;
        }
    }
    // The identifiers are copied because the headers are freed next, while the rescue at the end
    // still has to know which boxes are stored.
    QStringList guardadas;
    for (const ZCMapCaja* cabecera : qAsConst(cabeceras))
        guardadas += cabecera->GetIdentificador();
    qDeleteAll(cabeceras);
    sitio->cargado = true;
    ZCStringsMapIdiomas::m_localeCurrent = QLocale(); // the program's, whatever the solution before had
    if (auto* aplicacion = qobject_cast<ZCApplicationMap*>(GetApplication()))
        aplicacion->CompruebaIdiomasCaja(primera);
    emit cajasCambiadas();
    if (primera)
        EligeCaja(primera);
    // A solution without boxes still gets its diagram if boxes can be created in it; otherwise
    // there would be nowhere to start.
    if (primera || sitio->puedeCrearCajas)
        AbreDiagrama(sitio);
    m_rescate->OfreceNuevos(sitio, guardadas);
    return todas;
}

bool ZCMainWindowDevelop::AbreSolucionLocal(const QString& nombre)
{
    for (ZCSitio* sitio : GetEstibador()->GetSitios())
        if (sitio->EsLocal() && sitio->nombre == nombre)
            return AbreSolucion(sitio);
    SendMensajeError(tr("En este ordenador no hay ninguna solución que se llame %1.").arg(nombre));
    return false;
}

// The list is made at the moment of the call. Saving one box may also save others in it, so those
// who walk it while saving test IsModified again.
QList<ZCMapCaja*> ZCMainWindowDevelop::GetCajasModificadas()
{
    QList<ZCMapCaja*> modificadas;
    for (ZCMapCaja* caja : GetTodasLasCajas())
        if (caja->IsModified())
            modificadas.append(caja);
    return modificadas;
}

/// What is stored takes the place of what was given up.
static void Relee(ZCMapCaja* caja)
{
    // With build 0 and no date, the copy in memory cannot pass for the stored version, so
    // Actualiza reads it again.
    caja->SetBuild(0, QDateTime());
    GetEstibador()->Actualiza(caja);
}

// Asks about changes first and starts to close only after that, so a cancel or a failed save
// returns false with the solution still open. What is being typed goes into the boxes before
// anything else, or it would not count as a change.
bool ZCMainWindowDevelop::CierraSolucion(const ZCSitio* sitio)
{
    GuardaLoTecleado(this);
    QList<ZCMapCaja*> suyas, modificadas;
    for (ZCMapCaja* caja : GetTodasLasCajas())
        if (caja->GetSitio() == sitio && caja->EstaAbierta()) {
            suyas.append(caja);
            if (caja->IsModified())
                modificadas.append(caja);
        }
    // What a rename has changed outside of them is saved or given up with them.
    QList<ZCMapCaja*> fuera;
    // Gathers the boxes changed together with those of this solution that are not among its open
    // ones. If two of its boxes share a rename with the same third one, that one is added only
    // once.
    for (ZCMapCaja* caja : qAsConst(suyas))
        for (ZCMapCaja* otra : GetEstibador()->GetCambiadasCon(caja))
            if (!suyas.contains(otra) && !fuera.contains(otra))
                fuera.append(otra);
    if (!PreguntaModificadas(modificadas + fuera))
        return false;
    EligeCaja(nullptr);
    // Heirs before what they inherit; a box that another open one inherits stays loaded.
    for (int i = suyas.size() - 1; i >= 0; --i) {
        ZCMapCaja* caja = suyas.at(i);
        CierraVentanasDe(caja);
        caja->SetAbierta(false);
        caja->SetUnModified(); // what is modified still was given up
        GetEstibador()->DesbloquearCaja(caja);
    }
    // Has to go before GetAbiertasCon is asked below: that method counts a solution whose diagram
    // is open, and this one would keep its own boxes loaded.
    CierraDiagrama(sitio);
    for (ZCMapCaja* otra : qAsConst(fuera))
        if (otra->IsModified()) {
            // These boxes go on being used elsewhere, so they are not closed: the change given up
            // is dropped, the lock returned, and the stored content read again.
            otra->SetUnModified();
            GetEstibador()->DesbloquearCaja(otra);
            Relee(otra);
        }
    for (int i = suyas.size() - 1; i >= 0; --i) {
        ZCMapCaja* caja = suyas.at(i);
        // A box that nobody else needs is unloaded. One that stays for another solution is read
        // again if it had changes when the closing began, or the others would go on with what was
        // given up.
        if (GetAbiertasCon(caja).isEmpty())
            GetEstibador()->CerrarCaja(caja);
        else if (modificadas.contains(caja))
            Relee(caja);
    }
    // What only they inherited goes with them: the next solution may have it from another server.
    for (ZCMapCaja* caja : GetTodasLasCajas())
        if (caja->GetSitio() && GetAbiertasCon(caja).isEmpty()) {
            CierraVentanasDe(caja);
            GetEstibador()->CerrarCaja(caja);
        }
    const_cast<ZCSitio*>(sitio)->cargado = false;
    m_inicio->Reinit();
    emit cajasCambiadas();
    return true;
}

// Boxes

static void Prepara(ZCMapCaja* caja)
{
    if (auto* datos = qobject_cast<ZCMapCajaDatos*>(caja))
        datos->ArreglaInfoTablas(true);
    caja->AseguraAllObjetosEnProyecto();
}

// Takes the lock for somebody to work in the box, then brings what the solution needs up to date,
// prepares the box and offers what a crash may have left. If the box was locked before the call,
// it stops after renewing the lock, so its current changes are not touched.
bool ZCMainWindowDevelop::Edita(ZCMapCaja* caja)
{
    // PonAlDia may take this box out of memory. The QPointer then becomes null, which is tested
    // before the box is used again.
    const QPointer<ZCMapCaja> esta(caja);
    // Must be noted before BloquearCaja, after which the box is locked in any case.
    const bool suya = caja && caja->EstaBloqueada();
    bool releida = false;
    // Also when a rename has locked it already: from now on somebody works there.
    if (!caja || !PideClave(caja) || !GetEstibador()->BloquearCaja(caja, true, releida))
        return false;
    if (suya)
        return true;
    GetEstibador()->PonAlDia(caja->GetSitio());
    if (!esta || !SePuedeEditar(caja, true))
        return false;
    Prepara(caja);
    if (m_rescate->Ofrece(caja))
        RecuperaLoDemas(caja);
    emit cajasCambiadas();
    return true;
}

// After a box has been recovered, does the same for the others of its solution that have an
// orphaned live copy. Those recovered are recorded as changed together, so that Guarda later saves
// them as one. A lock on a box where nothing was recovered is given back at the end.
void ZCMainWindowDevelop::RecuperaLoDemas(ZCMapCaja* caja)
{
    QList<ZCMapCaja*> recuperadas{caja};
    for (ZCMapCaja* otra : GetTodasLasCajas()) {
        bool releida = false;
        // The lock is asked for last, so boxes with nothing to recover are never locked.
        if (otra->GetSitio() != caja->GetSitio() || otra->EstaBloqueada() ||
            !CopiaViva::HayHuerfanas(*otra->GetSitio(), otra->GetIdentificador()) ||
            !GetEstibador()->BloquearDePaso(otra, true, releida))
            continue;
        Prepara(otra);
        if (m_rescate->Ofrece(otra))
            recuperadas.append(otra);
    }
    GetEstibador()->AnotaCambiadas(recuperadas);
    SueltaDePaso();
}

// Keeps, for each box locked in passing, the undo moment at which it was first seen so. Further
// calls leave that moment alone, and the entry goes when the lock is no longer of that kind. If it
// was noted at 40, a step at 41 counts as work for SueltaDePaso and one at 40 does not.
void ZCMainWindowDevelop::SigueDePaso(const ZCMapCaja* caja)
{
    if (!GetEstibador()->EstaBloqueadaDePaso(caja))
        m_dePaso.remove(caja);
    else if (!m_dePaso.contains(caja))
        m_dePaso.insert(caja, ZCUndoCommand::GetUltimoMomento());
}

// Gives back the locks taken in passing that are no longer needed. A box keeps its lock while it
// is modified, while a usable undo step made after the lock touches it, or while its script is the
// current view. Without the test on steps, an undo or redo could have to change a box that is no
// longer locked.
void ZCMainWindowDevelop::SueltaDePaso()
{
    const auto* texto = qobject_cast<const ZCEditScript*>(GetCurrentVistaMDI()); // what is typed there makes no steps
    const auto seTrabajaEn = [&](const ZCMapCaja* caja) {
        const QSet<ZCUndoCommand*>& pasos = ZCUndoCommand::GetPasos();
        return std::any_of(pasos.begin(), pasos.end(),
                           [&](const ZCUndoCommand* paso) {
                               return paso->GetMomento() > m_dePaso.value(caja) && paso->Sirve() &&
                                      (paso->GetCaja() == caja || paso->GetOtraCaja() == caja);
                           }) ||
               (texto && texto->GetCaja() == caja);
    };
    for (ZCMapCaja* caja : GetTodasLasCajas())
        if (GetEstibador()->EstaBloqueadaDePaso(caja) && !caja->IsModified() && !seTrabajaEn(caja))
            GetEstibador()->DesbloquearCaja(caja);
}

void ZCMainWindowDevelop::Actualiza(ZCMapCaja* caja)
{
    GuardaLoTecleado(this);
    GetEstibador()->Actualiza(caja);
}

void ZCMainWindowDevelop::ReponApartada(ZCMapCaja* caja)
{
    const QStringList ficheros = GetEstibador()->GetApartadas(caja);
    if (ficheros.isEmpty()) {
        QMessageBox::information(this, caja->GetNombre(),
                                 tr("No hay ninguna versión apartada de %1.").arg(caja->GetNombre()));
        return;
    }
    // Runs parallel to the list of files: the label at a position describes the file at that same
    // position, which is how the choice is turned back into a file. Both lists must keep the same
    // order and length.
    QStringList momentos;
    for (const QString& fichero : ficheros) {
        const QString momento = QLocale().toString(GetMomentoAparte(fichero), QLocale::LongFormat);
        const QString servidor = GetServidorAparte(fichero);
        momentos += servidor.isEmpty() ? momento : tr("%1, de %2").arg(momento, servidor);
    }
    bool aceptada = false;
    const QString elegido = QInputDialog::getItem(this, caja->GetNombre(), tr("Lo que dejó paso a otra versión:"),
                                                  momentos, 0, false, &aceptada);
    // The box is locked through Edita before the older version goes in, since putting it back is a
    // change like any other.
    if (aceptada && Edita(caja))
        GetEstibador()->Repon(caja, ficheros.value(momentos.indexOf(elegido)));
}

// With changes, the lock is returned by saving, so it is kept if the user cancels. Without changes
// there is nothing to write and the box is unlocked directly.
bool ZCMainWindowDevelop::DejaDeEditar(ZCMapCaja* caja)
{
    GuardaLoTecleado(this);
    if (caja->IsModified()) {
        if (QMessageBox::question(this, caja->GetNombre(), tr("¿Guardar los cambios de %1?").arg(caja->GetNombre()),
                                  QMessageBox::Save | QMessageBox::Cancel, QMessageBox::Save) != QMessageBox::Save)
            return false;
        return Guarda(caja, true);
    }
    const bool hecho = GetEstibador()->DesbloquearCaja(caja);
    SueltaDePaso();
    emit cajasCambiadas();
    return hecho;
}

// A box that is neither of data nor of application is not saved, and the result is false.
static bool GuardaUna(ZCMapCaja* caja, bool desbloquear)
{
    if (auto* datos = qobject_cast<ZCMapCajaDatos*>(caja))
        return GetEstibador()->SaveCajaDatos(datos, desbloquear);
    auto* aplicacion = qobject_cast<ZCMapCajaAplicacion*>(caja);
    return aplicacion && GetEstibador()->SaveCajaAplicacion(aplicacion, desbloquear);
}

// Saves a box together with those changed along with it, so that a rename is not stored in one and
// missing in another. Only the box asked for can be unlocked by its own save; locks taken in
// passing are left to SueltaDePaso.
bool ZCMainWindowDevelop::Guarda(ZCMapCaja* caja, bool desbloquear)
{
    GuardaLoTecleado(this);
    GetEstibador()->RefreshNombreAndVersionHerenciasAllCajasModificadas();
    const QList<ZCMapCaja*> juntas = GetEstibador()->GetCambiadasCon(caja);
    // None, when one of them cannot be saved as somebody else has it.
    bool hecho = juntas.size() == 1 || std::all_of(juntas.begin(), juntas.end(), [](ZCMapCaja* una) {
                     // A neighbour not yet locked is locked here, before anything is written.
                     // all_of stops at the first refusal, and then no box is saved.
                     bool releida = false;
                     return una->EstaBloqueada() || GetEstibador()->BloquearDePaso(una, true, releida);
                 });
    QStringList otras;
    for (ZCMapCaja* una : juntas) {
        // Tested after the locks and not before, because taking one can replace the content of the
        // box and with it its changes.
        if (una != caja && !una->IsModified()) // it had to give way to what somebody else has saved
            continue;
        // After a failure the remaining boxes are not tried, but those already written stay
        // written. If the second of three fails, the first is stored, the third is not, and the
        // result is false.
        hecho = hecho && GuardaUna(una, desbloquear && una == caja);
        if (una != caja)
            otras += una->GetNombre();
    }
    SueltaDePaso();
    emit cajasCambiadas();
    if (!hecho || !caja->GetSitio())
        return hecho;
    QString dicho = caja->GetSitio()->EsLocal()
                        ? tr("%1 está guardado.").arg(caja->GetNombre())
                        : tr("%1 está guardado en el servidor. Para probarlo en el cliente, instale la solución.")
                              .arg(caja->GetNombre());
    if (!otras.isEmpty())
        dicho += QLatin1Char(' ') +
                 tr("También se ha guardado lo que cambió a la vez en: %1.").arg(otras.join(QLatin1String(", ")));
    GetGestorMensajes()->Send(ZCGestorMensajes::Salida2, dicho);
    return hecho;
}

// Goes on after a box that cannot be saved, so one failure does not hold back the rest; the result
// is true only if none failed. GuardaModificadasDe, in contrast, stops at the first failure.
bool ZCMainWindowDevelop::GuardaTodo()
{
    GuardaLoTecleado(this);
    bool todas = true;
    for (ZCMapCaja* caja : GetCajasModificadas()) // with one box others are saved, which may have lost their lock then
        todas &= !caja->IsModified() || Guarda(caja);
    return todas;
}

// True tells the caller to go on: there was nothing to ask, the changes are to be dropped, or they
// have been saved. Choosing to discard changes nothing in the boxes, so the caller has to clear
// them, as CierraSolucion does.
bool ZCMainWindowDevelop::PreguntaModificadas(const QList<ZCMapCaja*>& cajas)
{
    if (cajas.isEmpty())
        return true;
    QStringList nombres;
    for (const ZCMapCaja* caja : cajas)
        nombres += caja->GetNombre();
    QMessageBox pregunta(QMessageBox::Question, tr("Guardar"), tr("¿Guardar los cambios?"),
                         QMessageBox::Save | QMessageBox::Discard | QMessageBox::Cancel, this);
    // The names are escaped before the line breaks are put in. The other way round the breaks
    // would be escaped too and appear as text.
    pregunta.setInformativeText(
        nombres.join(QLatin1Char('\n')).toHtmlEscaped().replace(QLatin1Char('\n'), QLatin1String("<br>")));
    pregunta.setDefaultButton(QMessageBox::Save);
    const int respuesta = pregunta.exec();
    if (respuesta != QMessageBox::Save)
        return respuesta == QMessageBox::Discard;
    // Saving an earlier box may have saved this one with it, hence the new test.
    for (ZCMapCaja* caja : cajas)
        if (caja->IsModified() && !Guarda(caja))
            return false;
    return true;
}

bool ZCMainWindowDevelop::GuardaModificadasDe(const ZCSitio* sitio)
{
    for (ZCMapCaja* caja : GetCajasModificadas())
        if (caja->GetSitio() == sitio && caja->IsModified() && !Guarda(caja))
            return false;
    return true;
}

void ZCMainWindowDevelop::MuestraErrores(ZCMapCaja* caja)
{
    emit cajaRevisada(caja);
    // The panel is found by its object name. If that name changed, the signal would still go out
    // but the panel would not come to the front.
    if (auto* panel = findChild<QDockWidget*>(QStringLiteral("Errores"))) {
        panel->show();
        panel->raise();
    }
}

/// What somebody has said of a table or field goes with its project, so that no other server asks again. The server has
/// marked those that nobody edits.
static void PonMarca(ZCMainWindowDevelop& ventana, const ZCCambioInstalacion& cambio)
{
    const QString idCaja = cambio.ahora.section(QLatin1Char('@'), 0, 0);
    const QStringList nombres = cambio.ahora.section(QLatin1Char('@'), 1).split(QLatin1Char('.'));
    ZCMapCaja* caja = GetEstibador()->GetCaja(idCaja);
    if (!caja)
        return;
    // Nobody edits this box here, so the mark is already in the server's copy and reading it is
    // enough. A locked box gets the mark in memory and is saved, without giving up its lock.
    if (!caja->EstaBloqueada()) {
        GetEstibador()->Actualiza(caja);
        return;
    }
    ZCMapObjeto* objeto = caja->GetObjeto(moTabla, ZCIdentificadorPrimario(nombres.first()));
    if (objeto && nombres.size() > 1)
        objeto = objeto->GetObjeto(moCampo, ZCIdentificadorPrimario(nombres.at(1)));
    if (objeto) {
        objeto->SetMarca(cambio.marca);
        objeto->SetModified();
    }
    ventana.Guarda(caja, false);
}

// Saves and checks the solution, then lets InstalacionConsultada install it, which calls back to
// show the changes and who is working. Marks are passed to the boxes only after a successful
// installation.
bool ZCMainWindowDevelop::Instala(const ZCSitio* sitio)
{
    if (!GuardaModificadasDe(sitio) || !RevisaSolucion(*this, sitio)) // only what is saved can be installed
        return false;
    const ZCEngancheClient enganche = GetGestorEnganchesClient()->GetEnganche(sitio->servidor);
    InstalacionConsultada instalacion(sitio->servidor, enganche.m_sEnganche, sitio->nombre);
    // Both callbacks hold references to the parameter and the window. They are valid because the
    // object that keeps them does not outlive this method.
    instalacion.m_pregunta = [&](CambiosInstalacion& cambios, bool& conserva) {
        return ZCCambiosInstalacionDlg::Pregunta(sitio->nombre, cambios, conserva, this);
    };
    instalacion.m_espera = [&](const QList<ZCEngancheInfo>& trabajan) {
        return ZCQuienTrabajaDlg(sitio->nombre, trabajan, this).exec() == QDialog::Accepted;
    };
    const unsigned short error = instalacion.Instala();
    if (error != ErrorZatp::OK) {
        // Nothing is reported when the user gave up. Otherwise the reason given by the
        // installation is preferred, and the general text for the error code is used only when
        // there is none.
        if (!instalacion.SeHaRenunciado() && error != ErrorZatp::errorConexionConServer) // which has been told
            SendMensajeError(tr("No se ha podido instalar %1: %2")
                                 .arg(sitio->nombre, instalacion.GetMotivo().isEmpty() ? MotivoDelEstibador(error)
                                                                                       : instalacion.GetMotivo()));
        if (!instalacion.GetMotivo().isEmpty()) { // it may name ten records, to be read from the first on
            QMessageBox aviso(QMessageBox::Warning, tr("Instalar %1").arg(sitio->nombre), instalacion.GetMotivo(),
                              QMessageBox::Ok, this);
            // As plain text, so that signs in the names of tables or in the data are shown as they
            // are and not read as markup.
            aviso.setTextFormat(Qt::PlainText);
            aviso.exec();
        }
        return false;
    }
    for (const ZCCambioInstalacion& cambio : instalacion.GetRenombrados())
        PonMarca(*this, cambio);
    // Also in the status bar: the other panel may be closed.
    GetGestorMensajes()->Send(
        ZCGestorMensajes::Salida1 | ZCGestorMensajes::Salida2,
        tr("%1 está instalada. Quien entre a partir de ahora trabaja con ella.").arg(sitio->nombre));
    return true;
}

// The order matters: the timer stops first so that no refresh comes in midway, the windows close
// before the boxes they show, and the sessions are written last, after the servers have been left.
// GuardaSesiones is called directly, as GuardaSesionesNuevas would skip the file if the list had
// not changed.
void ZCMainWindowDevelop::Termina()
{
    m_refresco.stop();
    m_correo->Acaba(); // while there are sessions
    EligeCaja(nullptr);
    CierraVentanasDe(nullptr);
    QStringList servidores;
    GetGestorEnganchesClient()->GetServidoresConectados(servidores);
    for (const QString& servidor : qAsConst(servidores))
        GetGestorEnganchesClient()->RemotoDevDesconectar(
            servidor, GetGestorEnganchesClient()->GetEnganche(servidor).m_sEnganche, true);
    GetEstibador()->CerrarAllCajas();
    GuardaSesiones();
}
