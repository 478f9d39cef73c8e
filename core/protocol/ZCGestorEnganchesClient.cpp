/*
 * Keeps for each server the session with which this program works there and the SSL data of its
 * connection, and does the logins and logouts that change them. The logins go through Conecta,
 * which talks to the server and then stores the session; the logouts go through Desconecta, which
 * calls the server and lets OlvidaSesion clear the entry. Threads share both maps under m_mutex,
 * which is held for work on the maps and not while a server is being waited for.
 */
#include "core/protocol/ZCGestorEnganchesClient.h"

#include "core/protocol/EncriptaPassword.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/protocol/ZCSitio.h"
#include "core/protocol/ZCSslInfo.h"
#include "core/script/ZSysInfo.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QUrl>

ZCGestorEnganchesClient* GetGestorEnganchesClient()
{
    static auto* const gestor = new ZCGestorEnganchesClient; // sessions are still closed while the program ends
    return gestor;
}

// Registry

void ZCGestorEnganchesClient::GetServidores(QStringList& lista) const
{
    const std::lock_guard cerrojo(m_mutex);
    // Servers without a session are listed as well, sorted by name since the map is a QMap.
    lista = m_enganches.keys();
}

void ZCGestorEnganchesClient::GetServidoresConectados(QStringList& lista) const
{
    lista.clear();
    const std::lock_guard cerrojo(m_mutex);
    for (const ZCEngancheClient& e : m_enganches)
        if (e.m_bConectado)
            lista << e.m_sServidor;
}

void ZCGestorEnganchesClient::SetServidores(const QStringList& lista)
{
    const std::lock_guard cerrojo(m_mutex);
    // operator[] adds an entry where there is none and keeps the session of one that exists.
    // Servers that are not in the list stay too.
    for (const QString& servidor : lista)
        m_enganches[servidor].m_sServidor = servidor;
}

ZCEngancheClient ZCGestorEnganchesClient::GetEnganche(const QString& servidor) const
{
    const std::lock_guard cerrojo(m_mutex);
    return m_enganches.value(servidor);
}

void ZCGestorEnganchesClient::NewEnganche(const QString& servidor, const QString& usuario, const QString& enganche)
{
    const std::lock_guard cerrojo(m_mutex);
    m_enganches.insert(servidor, {servidor, usuario, enganche, {}, false});
}

void ZCGestorEnganchesClient::SetPassword(const QString& servidor, const QString& password)
{
    const std::lock_guard cerrojo(m_mutex);
    // Uses find and not operator[], which would add an entry for an unknown server.
    const auto e = m_enganches.find(servidor);
    if (e != m_enganches.end())
        e->m_sPassword = password;
}

void ZCGestorEnganchesClient::SetConectado(const QString& servidor)
{
    const std::lock_guard cerrojo(m_mutex);
    // An entry that SetServidores made has no session name, so it stays unconnected.
    const auto e = m_enganches.find(servidor);
    if (e != m_enganches.end())
        e->m_bConectado = !e->m_sEnganche.isEmpty();
}

void ZCGestorEnganchesClient::DeleteEnganche(const QString& servidor)
{
    const std::lock_guard cerrojo(m_mutex);
    m_enganches.remove(servidor);
}

void ZCGestorEnganchesClient::DeleteAllEnganches()
{
    const std::lock_guard cerrojo(m_mutex);
    m_enganches.clear();
}

ZCSslInfo* ZCGestorEnganchesClient::GetSslInfo(const QString& servidor) const
{
    const std::lock_guard cerrojo(m_mutex);
    // Null when there is none. The pointer still belongs to this object, and NewSSlInfo or a
    // logout can have it deleted from the event loop.
    return m_sslInfos.value(servidor);
}

ZCSslInfo* ZCGestorEnganchesClient::NewSSlInfo(const QString& servidor, const ZCZatpBlockingSocket& socket)
{
    auto* const info = new ZCSslInfo(socket);
    // deleteLater works through the event loop of the object's thread, and a thread that logs in
    // may have none. The move comes before the object is in the map, since it has to be made from
    // the thread that the object lives in.
    info->moveToThread(QCoreApplication::instance()->thread());
    const std::lock_guard cerrojo(m_mutex);
    ZCSslInfo*& guardado = m_sslInfos[servidor];
    if (guardado)
        guardado->deleteLater(); // a script may be looking at it
    return guardado = info;
}

void ZCGestorEnganchesClient::DeleteSslInfo(const QString& servidor)
{
    const std::lock_guard cerrojo(m_mutex);
    if (ZCSslInfo* info = m_sslInfos.take(servidor))
        info->deleteLater();
}

void ZCGestorEnganchesClient::DeleteAllSslInfo()
{
    const std::lock_guard cerrojo(m_mutex);
    for (ZCSslInfo* info : qAsConst(m_sslInfos))
        info->deleteLater();
    m_sslInfos.clear();
}

// Logins

unsigned short ZCGestorEnganchesClient::Conecta(int grupo, int comando, const QString& servidor, const QString& usuario,
                                                const QString& password, const char* ruta, QString& enganche,
                                                QProgressBar* barra,
                                                const std::function<void(ZCZatpBlockingSocket&)>& lee)
{
    constexpr int segundos = 30;
    // Nobody has said yet who is at the other end: whatever he answers, it has to be short.
    constexpr int maximo = 64 << 10, maximoConSoluciones = 8 << 20;
    ZSysInfo sistema;
    sistema.InitBasica();
    const QUrl url(servidor);
    ZCZatpBlockingSocket socket;
    // A GrupoDev answer brings a list of sites, hence 8 << 20 = 8,388,608 in place of 64 << 10 =
    // 65,536.
    socket.SetMaximo(grupo == GrupoDev ? maximoConSoluciones : maximo);
    const bool conectado = socket.Conecta(url, barra);
    // Done before `conectado` is looked at, so the SSL data of a failed connection can be
    // consulted too.
    if (ZCZatpBlockingSocket::EsProtocoloSsl(url))
        NewSSlInfo(servidor, socket);
    if (!conectado)
        return ErrorZatp::errorSocket;

    unsigned short error = ErrorZatp::errorSocket;
    try {
        // The temporaries behind these pointers live until the whole call ends. `ruta` is null
        // unless the login comes from a URL.
        socket.EnviaComando(grupo, comando,
                            {usuario.toLatin1().constData(), EncriptaPassword(password).constData(), ruta});
        socket.AddToEnvio(sistema);
        socket.FinalizarEnvio();
        if (socket.IsOKRespuesta(comando, &error, segundos)) {
            // The session name is read first and `lee` takes what follows. Caller and registry get
            // the name afterwards: if `lee` throws, both keep what they had.
            QString recibido;
            socket.ReadResponse(recibido);
            if (lee)
                lee(socket);
            enganche = recibido;
            const std::lock_guard cerrojo(m_mutex);
            // A GrupoDisco login on a connected server still returns its session in `enganche`,
            // but the entry keeps the other one. For a server without an entry operator[] makes
            // one that is not connected, so there the disk session is stored.
            ZCEngancheClient& e = m_enganches[servidor];
            // Whoever works on that server keeps the session in which he does.
            if (grupo != GrupoDisco || !e.m_bConectado) {
                e.m_sServidor = servidor;
                e.m_sUsuario = usuario;
                e.m_sEnganche = recibido;
                e.m_bConectado = true;
            }
        } else if (error == ErrorZatp::OK) {
            error = ErrorZatp::errorDesconocido; // a refusal has to name its reason
        }
    } catch (const ZCSocketException&) {
        // A break while sending or reading ends here, also one inside `lee`, so callers get an
        // error number and no ZCSocketException.
        error = ErrorZatp::errorSocket;
        socket.Cleanup();
    }
    socket.Cierra();
    return error;
}

unsigned short ZCGestorEnganchesClient::RemotoRunConectar(const QString& servidor, const QString& usuario,
                                                          const QString& password, QString& enganche,
                                                          QProgressBar* barra)
{
    return Conecta(GrupoRun, ComRun::Conectar, servidor, usuario, password, nullptr, enganche, barra);
}

unsigned short ZCGestorEnganchesClient::RemotoAdminConectar(const QString& servidor, const QString& usuario,
                                                            const QString& password, QString& enganche,
                                                            QProgressBar* barra)
{
    return Conecta(GrupoAdmin, ComAdmin::Conectar, servidor, usuario, password, nullptr, enganche, barra);
}

unsigned short ZCGestorEnganchesClient::RemotoDiscoConectar(const QString& servidor, const QString& usuario,
                                                            const QString& password, QString& enganche,
                                                            QProgressBar* barra)
{
    return Conecta(GrupoDisco, ComDisco::Conectar, servidor, usuario, password, nullptr, enganche, barra);
}

unsigned short ZCGestorEnganchesClient::ConectaDev(int comando, const QString& servidor, const QString& usuario,
                                                   const QString& password, QString& enganche, QList<ZCSitio*>& sitios,
                                                   QProgressBar* barra)
{
    // Collected apart, so a login that breaks halfway through the list leaves `sitios` as it was,
    // and the part received is deleted.
    QList<ZCSitio*> recibidos;
    const unsigned short error = Conecta(GrupoDev, comando, servidor, usuario, password, nullptr, enganche, barra,
                                         [&](ZCZatpBlockingSocket& socket) { socket.ReadResponse(recibidos); });
    if (error != ErrorZatp::OK) {
        qDeleteAll(recibidos);
        return error;
    }
    // Conecta has just made the entry that SetPassword needs, since that one adds none.
    SetPassword(servidor, password);
    for (ZCSitio* sitio : qAsConst(recibidos)) {
        sitio->servidor = servidor;
        // What a named server calls local is not so from here, so the bit goes; with an empty
        // `servidor` it stays.
        if (!servidor.isEmpty())
            sitio->estilo &= ~ZCSitio::esLocal;
    }
    // Added to what the caller had, and his to delete from now on.
    sitios += recibidos;
    return error;
}

unsigned short ZCGestorEnganchesClient::RemotoDevConectar(const QString& servidor, const QString& usuario,
                                                          const QString& password, QString& enganche,
                                                          QList<ZCSitio*>& sitios, QProgressBar* barra)
{
    return ConectaDev(ComDev::Conectar, servidor, usuario, password, enganche, sitios, barra);
}

unsigned short ZCGestorEnganchesClient::RemotoDevConectarForImport(const QString& servidor, const QString& usuario,
                                                                   const QString& password, QString& enganche,
                                                                   QList<ZCSitio*>& sitios, QProgressBar* barra)
{
    return ConectaDev(ComDev::ConectarForImport, servidor, usuario, password, enganche, sitios, barra);
}

unsigned short ZCGestorEnganchesClient::RemotoRunConectar(const QUrl& url, QString& servidor, QString& usuario,
                                                          QString& enganche, unsigned int& numero, QString& texto1,
                                                          QString& texto2, QProgressBar* barra)
{
    if (url.scheme() != QLatin1String("zatp") && url.scheme() != QLatin1String("zatps"))
        return ErrorZatp::errorComando;
    servidor = ZCZatpBlockingSocket::GetServidorDeUrl(url);
    usuario = url.userName(QUrl::FullyDecoded);
    // mid(1) drops the leading slash: «/app/uno» is sent as «app/uno». An empty path sends an
    // empty string, not null.
    const QByteArray ruta = url.path(QUrl::FullyDecoded).mid(1).toLatin1();
    return Conecta(GrupoRun, ComRun::Conectar, servidor, usuario, url.password(QUrl::FullyDecoded), ruta.constData(),
                   enganche, barra, [&](ZCZatpBlockingSocket& socket) {
                       socket.ReadResponse(numero);
                       socket.ReadResponse(texto1);
                       socket.ReadResponse(texto2);
                   });
}

bool ZCGestorEnganchesClient::RemotoDevEsValidoEnganche(const QString& servidor, const QString& usuario,
                                                        const QString& enganche)
{
    // The session travels as an argument to be checked, while the call itself names none. A server
    // that cannot be reached also gives false, so false does not prove that the session has ended.
    return LlamadaZatp(LlamadaZatp::SocketPropio, GrupoDev, ComDev::ValidarEnganche, servidor, {},
                       {enganche.toLatin1(), usuario.toLatin1()})
               .Haz() == LlamadaZatp::Hecha;
}

// Logouts

unsigned short ZCGestorEnganchesClient::Desconecta(int grupo, int comando, const QString& servidor,
                                                   const QString& enganche, bool mantener, const char* operacion)
{
    if (servidor.isEmpty() || enganche.isEmpty()) {
        // Without a server or a session there is nobody to tell, so the entry goes whatever
        // `mantener` says.
        DeleteEnganche(servidor);
        return ErrorZatp::OK;
    }
    // The lock is not held during this call. If it fails or is refused the entry stays, and the
    // logout can be tried again.
    const int resultado = LlamadaZatp(LlamadaZatp::Repite, grupo, comando, servidor, enganche).Haz();
    if (resultado == LlamadaZatp::Hecha)
        OlvidaSesion(servidor, enganche, mantener);
    else if (resultado == LlamadaZatp::EnlacePerdido)
        SendMensajeErrorSocket(servidor, QString::fromLatin1(operacion));
    else if (resultado > 0 && grupo == GrupoRun)
        GetGestorMensajes()->Send(GetFraseErrorZatp(ErrorZatp::errorEngancheConTareasEnCurso), ZCGestorMensajes::Aviso);
    // The return type is unsigned, so a negative result is turned into an error first: -1 would
    // come out as 65535.
    return resultado < 0 ? ErrorZatp::errorSocket : resultado;
}

void ZCGestorEnganchesClient::OlvidaSesion(const QString& servidor, const QString& enganche, bool mantener)
{
    {
        const std::lock_guard cerrojo(m_mutex);
        const auto e = m_enganches.find(servidor);
        // While the server was being called, another thread may have logged in again. If session B
        // has replaced the A that was closed, B and its SSL data must stay.
        if (e == m_enganches.end() || e->m_sEnganche != enganche)
            return;
        // A kept entry still has its user and password for the next login.
        if (mantener)
            e->m_bConectado = false;
        else
            m_enganches.erase(e);
    }
    // Stands outside the block above because DeleteSslInfo takes m_mutex itself.
    DeleteSslInfo(servidor);
}

unsigned short ZCGestorEnganchesClient::RemotoRunDesconectar(const QString& servidor, const QString& enganche,
                                                             bool mantener)
{
    return Desconecta(GrupoRun, ComRun::Desconectar, servidor, enganche, mantener, "RemotoRunDesconectar");
}

unsigned short ZCGestorEnganchesClient::RemotoDevDesconectar(const QString& servidor, const QString& enganche,
                                                             bool mantener)
{
    return Desconecta(GrupoDev, ComDev::Desconectar, servidor, enganche, mantener, "RemotoDevDesconectar");
}

unsigned short ZCGestorEnganchesClient::RemotoAdminDesconectar(const QString& servidor, const QString& enganche,
                                                               bool mantener)
{
    return Desconecta(GrupoAdmin, ComAdmin::Desconectar, servidor, enganche, mantener, "RemotoAdminDesconectar");
}

unsigned short ZCGestorEnganchesClient::RemotoDiscoDesconectar(const QString& servidor, const QString& enganche,
                                                               bool mantener)
{
    return Desconecta(GrupoDisco, ComDisco::Desconectar, servidor, enganche, mantener, "RemotoDiscoDesconectar");
}

void ZCGestorEnganchesClient::RemotoDevDesconectarAll()
{
    m_mutex.lock();
    // Desconecta takes the lock and removes entries, so the loop runs over a copy: in the live map
    // the entry would vanish under the iterator. Entries without a session are just removed.
    const QMap<QString, ZCEngancheClient> enganches = m_enganches;
    m_mutex.unlock();
    for (auto e = enganches.begin(); e != enganches.end(); ++e)
        RemotoDevDesconectar(e.key(), e->m_sEnganche, false);
}
