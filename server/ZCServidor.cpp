/*
 * Runs the server: it opens the database, takes in network links with a thread for each, and looks
 * after sessions, transactions and rights. Carga has to come before links are served, as it loads
 * what they use and starts two background threads that wake about once a second. Closing a
 * session, by whatever way, passes through alCerrar, which gives back its transactions and boxes.
 * The destructor takes things down in the reverse sense: no new links, then the threads, then the
 * sessions.
 */
#include "server/ZCServidor.h"

#include "core/values/FraseErrorZatp.h"
#include "core/values/ZCGestorMensajes.h"
#include "server/Esquema.h"
#include "server/Rechazo.h"
#include "server/ZCEjecucion.h"

#include <QDir>
#include <QNetworkProxy>
#include <QSettings>
#include <QTimer>

#include <filesystem>
#include <sys/resource.h>
#include <sys/socket.h>
#include <system_error>
#include <unistd.h>

/// Files that are there for the database and for what people send.
constexpr rlim_t ficherosPropios = 250;

static size_t MaximoEnlaces()
{
    constexpr rlim_t maximo = 2000;
    rlimit ficheros{maximo, maximo};
    getrlimit(RLIMIT_NOFILE, &ficheros);
    // Leaves 250 files for other uses, or half of them where the limit is low: a limit of 1024
    // gives 774 links, 400 gives 200, and 4096 stops at 2000. If the limit cannot be read, the
    // starting value of 2000 is used and gives 1750.
    return size_t(std::min(maximo, ficheros.rlim_cur > 2 * ficherosPropios ? ficheros.rlim_cur - ficherosPropios
                                                                           : ficheros.rlim_cur / 2));
}

ZCServidor::ZCServidor(const QString& c)
    : carpeta(c), usuarios(base), cajas(base, QDir(c).filePath(QStringLiteral("adjuntos"))), instancias(*this),
      complejos(*this), transacciones(base), correo(base, usuarios), tareas(base, "tareas"), encargos(*this),
      copias(*this), programador(*this)
{
    setProxy(
        QNetworkProxy::NoProxy); // people reach this computer, and not one that the environment names for web pages
    sesiones.alCerrar = [this](const Sesion& sesion) {
        // The error is caught here so that the boxes are unlocked even when the database cannot be
        // reached.
        try {
            transacciones.AbortaDe(sesion);
        } catch (const ErrorBase& error) { // it is tried again
            SendMensajeError(error.texto, ZCGestorMensajes::Critico);
        }
        cajas.DesbloqueaTodas(sesion);
        // A session with a parent shares in something larger that goes on, so the orders are
        // forgotten only when one without a parent closes.
        if (!sesion->padre)
            encargos.Olvida(sesion->enganche);
    };
    // It stops when there is no file left for a link; links end, and files are free again.
    connect(this, &QTcpServer::acceptError, this,
            [this] { QTimer::singleShot(1000, this, &QTcpServer::resumeAccepting); });
    // The phrase is fetched when the outer function is called, and the inner one carries that copy
    // along until somebody wants to read it.
    PonFichaOcupada(
        []() -> std::function<QString()> { return [frase = ZCEjecucion::GetFraseOcupada()] { return frase; }; });
    transacciones.alCambiar = [this](ZCConexion& c, quint32 tabla, quint32 n) { complejos.Cambiada(c, tabla, n); };
    transacciones.alDeshacer = [this](quint32 tabla, quint32 n) { cambios.Anota(tabla, n, nullptr); };
}

void ZCServidor::Carga()
{
    const QString fichero = QDir(carpeta).filePath(QStringLiteral("zserver.ini"));
    const QSettings ajustes(fichero, QSettings::IniFormat);
    const auto ajuste = [&ajustes](const char* nombre, const QString& valor = QString()) {
        return ajustes.value(QLatin1String("base/") + QLatin1String(nombre), valor).toString();
    };
    // Without a settings file this comes down to SQLite with zserver.db in the server's own
    // folder.
    ZCBaseDatos::Acceso acceso;
    acceso.controlador = ajuste("controlador", QStringLiteral("QSQLITE"));
    acceso.nombre = ajuste("nombre", QDir(carpeta).filePath(QStringLiteral("zserver.db")));
    acceso.servidor = ajuste("servidor");
    acceso.puerto = ajuste("puerto", QStringLiteral("-1")).toInt();
    acceso.usuario = ajuste("usuario");
    acceso.password = ajuste("password");
    acceso.opciones = ajuste("opciones");
    m_equipo = ajustes.value(QStringLiteral("procesos/equipo"), true).toBool();
    base.Abre(acceso);
    // Comes before the other loads, because it creates the tables they read and refuses a database
    // that is too new.
    CompruebaVersion();
    usuarios.Carga();
    encargos.AvisaDePerdidos();
    cajas.Carga();
    tareas.Carga();
    carpetas.Carga(fichero);
    transacciones.Carga(); // before anybody reads what it takes back
    instancias.Carga();
    base.alVolver = [this](ZCConexion& conexion) { transacciones.Recupera(conexion); };
    // The threads start last, as Vigila uses what has been loaded above. Orphaned runs are stopped
    // from a thread of their own, so that a slow database in Vigila does not hold that up.
    m_vigilante = std::thread([this] { Vigila(); });
    m_parador = std::thread([this] { CadaSegundo([this](int) { marchas.ParaHuerfanas(); }); });
}

bool ZCServidor::PuedeSalir(const QString& ruta) const
{
    namespace fs = std::filesystem;
    // An empty path asks whether processes may reach the computer's files at all, which is the
    // setting itself. With the setting off the answer is no for whatever path.
    if (!m_equipo || ruta.isEmpty())
        return m_equipo;
    std::error_code error;
    const fs::path pedida = fs::absolute(QFile::encodeName(ruta).toStdString(), error);
    // A link to what is not there yet could lead anywhere.
    if (error || (fs::is_symlink(fs::symlink_status(pedida, error)) && !fs::exists(pedida, error)))
        return false;
    const fs::path lugar = fs::weakly_canonical(pedida, error);
    if (error)
        return false;
    const fs::path datos = fs::weakly_canonical(QFile::encodeName(carpeta).toStdString(), error);
    // Compares whole path components, after links and dots have been resolved. If the data folder
    // is used up first, the place lies inside it and is refused: with data in /srv/z, /srv/z/a.txt
    // is refused, while /srv/zeta/a.txt is not.
    return !error && std::mismatch(datos.begin(), datos.end(), lugar.begin(), lugar.end()).first != datos.end();
}

quint16 ZCServidor::GetImpedimento(const ZCSesion& sesion) const
{
    if (const quint16 error = usuarios.GetImpedimento(sesion.usuario))
        return error;
    // A session with derecho 0 is tied to no instance, so the state of its user alone decides.
    const quint32 derecho = sesion.derecho;
    return !derecho || usuarios.PuedeInstancia(sesion.usuario, derecho, instancias.EsDeDatos(derecho))
               ? ErrorZatp::OK
               : ErrorZatp::errorNoAutorizado;
}

// To be called when rights have changed: sessions that would no longer be admitted are put out,
// and boxes are unlocked where their holder may now neither edit nor create.
void ZCServidor::RevisaDerechos()
{
    sesiones.Expulsa([this](const ZCSesion& sesion) { return GetImpedimento(sesion) != ErrorZatp::OK; });
    cajas.DesbloqueaSi([this](const QString& sitio, const ZCSesion& sesion) {
        return !(usuarios.PermisosSolucion(sesion.usuario, sitio) &
                 (ZUserGroup::SolutionFlagEdit | ZUserGroup::SolutionFlagCreate));
    });
}

void ZCServidor::CompruebaVersion()
{
    constexpr quint32 version = 1; // of the tables; one more with each change that an older server would not understand
    ZCBaseDatos::Escritura escritura(base);
    ZCConexion& conexion = escritura;
    CreaTabla(base, conexion, tablasServidor.front()); // a newer database is left alone
    const quint32 suya = LeeNumero(conexion, QStringLiteral("SELECT version FROM esquema"));
    // Thrown before the rest of the tables are created and before Confirma, so the write is not
    // confirmed for a newer database. A 0 means that no version has been stored yet.
    if (suya > version)
        throw BaseMasNueva{};
    if (!suya)
        ZCConsulta(conexion, QStringLiteral("INSERT INTO esquema (version) VALUES (?)"), version);
    CreaTablas(base, conexion);
    escritura.Confirma();
}

void ZCServidor::CadaSegundo(const std::function<void(int segundos)>& f)
{
    std::unique_lock<std::mutex> cierre(m_mutexVigilante);
    for (int segundos = 1; !m_despierta.wait_for(cierre, std::chrono::seconds(1), [this] { return m_termina; });
         ++segundos) {
        // The mutex is free while f works, so the other thread can take its turn and the
        // destructor can set m_termina. The count is of turns, not of time: a slow f makes the
        // seconds longer.
        cierre.unlock();
        f(segundos);
        cierre.lock();
    }
}

void ZCServidor::Vigila()
{
    QString fallo; // told once
    CadaSegundo([&](int segundos) {
        hilos.Recoge(false);
        programador.Mira();
        try {
            base.Cuida();
            // Once the database answers again the message is forgotten, so a later failure with
            // the same text is told anew.
            fallo.clear();
        } catch (const ErrorBase& error) { // whoever writes will meet it, too
            if (fallo != error.texto)
                SendMensajeError(error.texto, ZCGestorMensajes::Critico);
            fallo = error.texto;
        }
        // What follows runs in one turn out of ten: 10, 20, 30 and so on.
        if (segundos % 10)
            return;
        sesiones.CierraSilenciosas();
        try {
            transacciones.AbortaAbandonadas();
        } catch (const ErrorBase& error) {
            SendMensajeError(error.texto, ZCGestorMensajes::Critico);
        }
        cambios.Recorta(sesiones.GetTodas());
    });
}

ZCServidor::~ZCServidor()
{
    close();
    for (Hilo& hilo : m_hilos)
        if (!hilo.terminado)
            ::shutdown(int(hilo.descriptor), SHUT_RDWR); // whoever waits for this client waits no longer
    // Comes before the joins below, which would otherwise wait for runs still under way.
    marchas.ParaTodas();
    {
        // Set under the mutex, because a thread that had just looked at m_termina and was about to
        // sleep would miss the notice and sleep its second out.
        const std::lock_guard<std::mutex> cierre(m_mutexVigilante);
        m_termina = true;
    }
    m_despierta.notify_all();
    // They are not joinable if Carga was not called or threw before it started them.
    for (std::thread* hilo : {&m_vigilante, &m_parador})
        if (hilo->joinable())
            hilo->join();
    RecogeHilos(true);
    hilos.Recoge(true);
    // Comes after the joins, when no link or background thread is left that could be using a
    // session.
    sesiones.CierraTodas();
}

void ZCServidor::incomingConnection(qintptr descriptor)
{
    static const size_t maximoEnlaces = MaximoEnlaces();
    RecogeHilos(false);
    // HazSitio sends a link away but leaves its entry in the list until the thread has ended and
    // RecogeHilos takes it out, so the list may pass the maximum for a while.
    if (m_hilos.size() >= maximoEnlaces && !HazSitio()) {
        ::close(int(descriptor));
        CuentaRechazado();
        return;
    }
    m_hilos.emplace_back();
    // The thread keeps this reference for as long as it runs, so m_hilos has to be a container
    // that does not move its elements when others come and go.
    Hilo& hilo = m_hilos.back();
    hilo.descriptor = descriptor;
    try {
        hilo.hilo = std::thread([this, &hilo] {
            ZCEnlace(*this, hilo.descriptor, hilo.cuenta).Atiende([&hilo] { hilo.terminado = true; });
        });
    } catch (const std::system_error&) { // no thread is to be had
        // The entry has no running thread to join and no ZCEnlace has taken the descriptor over,
        // so both are given up here.
        m_hilos.pop_back();
        ::close(int(descriptor));
        CuentaRechazado();
    }
}

void ZCServidor::CuentaRechazado()
{
    constexpr qint64 msSilencio = 60000; // they may come by the thousand
    ++m_rechazados;
    // The first refusal is told at once, and those of the next minute are only counted. If 499
    // follow within it, the next one after the minute reports 500.
    if (m_relojRechazados.isValid() && !m_relojRechazados.hasExpired(msSilencio))
        return;
    m_relojRechazados.start();
    SendMensajeError(QCoreApplication::translate("zserver", "No queda sitio para más enlaces: se han rechazado %1")
                         .arg(m_rechazados));
    m_rechazados = 0;
}

bool ZCServidor::HazSitio()
{
    // Whoever opens links without end pushes out his own, and not those who are about to sign in.
    const size_t porCuenta = m_hilos.size() / 20;
    std::map<quint32, size_t> suyos;
    // Account 0 stands for links that have not signed in. The loop below passes it over and finds
    // the account with the most links.
    quint32 quien = 0;
    for (const Hilo& hilo : m_hilos)
        if (!hilo.terminado && !hilo.despedido)
            ++suyos[hilo.cuenta];
    for (const auto& cuenta : suyos)
        if (cuenta.first && (!quien || cuenta.second > suyos[quien]))
            quien = cuenta.first;
    // With 1000 links the share is 50. If the largest account has 60, it loses one of its own; if
    // it has 40 and there are links without an account, one of those goes instead.
    if (suyos[0] && suyos[quien] <= porCuenta)
        quien = 0;
    for (Hilo& hilo : m_hilos)
        if (!hilo.terminado && !hilo.despedido && hilo.cuenta == quien) {
            // Marks it as gone for the next call, which neither counts it nor picks it again while
            // its thread is still ending. As new links are added at the back, the one picked is
            // the oldest of its account.
            hilo.despedido = true;
            ::shutdown(int(hilo.descriptor), SHUT_RDWR);
            CuentaRechazado();
            return true;
        }
    return false;
}

void ZCServidor::RecogeHilos(bool todos)
{
    for (auto it = m_hilos.begin(); it != m_hilos.end();) {
        if (todos || it->terminado) {
            it->hilo.join();
            it = m_hilos.erase(it);
        } else {
            ++it;
        }
    }
}

std::shared_lock<std::shared_mutex> ZCServidor::LeeCajas(ELector lector)
{
    // Readers pass through the same door that CambiaCajas holds while it waits, so a change is not
    // put off for ever by a stream of new readers. The count of processes is raised behind that
    // door, too, where CambiaCajas reads it.
    const std::lock_guard<std::mutex> puerta(m_puertaCajas);
    m_procesos += lector == Proceso;
    return std::shared_lock<std::shared_mutex>(m_cajas);
}

std::unique_lock<std::shared_mutex> ZCServidor::CambiaCajas()
{
    constexpr std::chrono::milliseconds turno(20), paso(1);
    // The pause comes after the door has been let go, so for 20 ms readers can enter between two
    // attempts.
    for (;; std::this_thread::sleep_for(turno)) {
        const std::lock_guard<std::mutex> puerta(m_puertaCajas);
        if (m_procesos)
            throw Rechazo{ErrorZatp::errorInstanciaConTareasEjecutandose};
        const auto fin = std::chrono::steady_clock::now() + turno;
        std::unique_lock<std::shared_mutex> cajas(m_cajas, std::try_to_lock);
        // Who has a record for which one of these waits has to come in to let it go.
        while (!cajas && (std::chrono::steady_clock::now() < fin || !transacciones.EsperaAlguien())) {
            std::this_thread::sleep_for(paso);
            cajas.try_lock();
        }
        if (cajas)
            return cajas;
    }
}
