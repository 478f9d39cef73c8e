/*
 * Serves one client link: Atiende settles TLS from the first byte, then takes requests in turn
 * until AtiendePeticion returns false or an exception ends the loop. Identifica checks a request,
 * Ejecuta runs it and Responde answers. The values of a command are read while it runs, so a
 * refusal found by Identifica waits in ZCPeticion and is thrown by the callback of Ejecuta after
 * they have come. The Socket reports the bytes taken to the current ZCPeticion, which counts them
 * against the request and its login, so SetPeticion has to bracket the life of a request.
 */
#include "server/ZCEnlace.h"

#include "core/protocol/EnlaceVivo.h"
#include "core/values/ZCGestorMensajes.h"
#include "server/TablaComandos.h"
#include "server/ZCServidor.h"

#include <QFile>
#include <QRegularExpression>
#include <QScopeGuard>

#include <csignal>
#include <optional>
#include <poll.h>
#include <sys/socket.h>

// Also the time allowed for the TLS handshake in Saluda.
constexpr int msPrimerByte = 16000;
constexpr int msEntrePeticiones = 16000;
// Half an hour, for a link on which a request of GrupoSys has succeeded.
constexpr int msEntrePeticionesMulti = 30 * 60000;

/// Bytes of values: of a request that will be refused, and of all those of a login that are under way.
constexpr qint64 maximoNegado = 64 << 10, maximoLogin = 512 << 20;

/// A request as the log may have it: without what would let its readers in. Where digests of passwords and identifiers
/// of sessions stood there are as many asterisks.
static QByteArray SinSecretos(const QByteArray& peticion)
{
    // The optional zero byte before a digit also catches text sent with two bytes per character,
    // where "a1" travels as 00 61 00 31.
    static const QRegularExpression secreto(QStringLiteral("(\\x00?[0-9a-f]){32,}"));
    // Latin-1 gives one character per byte, so the positions of a match are valid in the byte
    // array too. The explicit size keeps zero bytes from ending the text.
    const QString texto = QString::fromLatin1(peticion.constData(), peticion.size());
    QByteArray limpia = peticion;
    for (auto i = secreto.globalMatch(texto); i.hasNext();) {
        const QRegularExpressionMatch m = i.next();
        // Zero bytes stay as they are, so the note keeps its length and its two-byte layout.
        for (int letra = m.capturedStart(); letra < m.capturedEnd(); ++letra)
            if (limpia.at(letra))
                limpia[letra] = '*';
    }
    return limpia;
}

/// Its own end of the link: it counts what a request brings, and notes it if a file is named.
class ZCEnlace::Socket : public ZCZatpBlockingSocket
{
public:
    explicit Socket(const QString& registro) : m_fichero(registro)
    {
        if (!registro.isEmpty())
            m_fichero.open(QIODevice::Append | QIODevice::Unbuffered);
    }
    /// Of which the bytes are that come and go.
    void SetPeticion(ZCPeticion* peticion)
    {
        // Whatever is still noted belongs to the request before, so it is written before the marks
        // are reset.
        Anota();
        m_peticion = peticion;
        m_responde = m_entra = false;
    }
    /// The request line has been read. Nothing but the command is noted of a login.
    void AnotaLinea(bool entra)
    {
        if (!m_fichero.isOpen())
            return;
        m_entra = entra;
        // Without a line end indexOf gives -1, so the line is empty and nothing is taken from
        // m_leidos. Bytes behind the line stay there until OnReceiveFin reports them as used.
        const QByteArray linea = m_leidos.left(m_leidos.indexOf('\n') + 1);
        m_leidos.remove(0, linea.size());
        m_nota = entra ? linea.left(4) + " *\n" : linea;
    }

    /// Whether some of the answer is on its way.
    bool HaRespondido() const { return m_responde; }

protected:
    // The first n bytes of m_leidos are those the server has just taken. They leave the buffer
    // even when a login keeps them out of the note, or later values would be noted from the wrong
    // place. A note above 1 MiB is written at once, so that a long request does not pile up in
    // memory.
    void OnReceiveFin(int n) override
    {
        if (m_fichero.isOpen()) {
            constexpr int maximo = 1 << 20;
            if (!m_entra)
                m_nota += m_leidos.left(n);
            m_leidos.remove(0, n);
            if (m_nota.size() > maximo)
                Anota();
        }
        if (m_peticion)
            m_peticion->Recibe(n);
    }
    /// A long answer ends with the right to it.
    void OnSendIni() override
    {
        // The request is in the log before its answer starts. m_responde is still false at the
        // first sending, so a session that has been expelled is cut off only from the second one
        // on.
        Anota();
        if (m_responde && m_peticion && m_peticion->sesion && m_peticion->sesion->expulsada)
            throw ZCSocketException(this);
        m_responde = true;
    }
    qint64 readData(char* datos, qint64 maximo) override
    {
        const qint64 n = ZCZatpBlockingSocket::readData(datos, maximo);
        if (n > 0 && m_fichero.isOpen())
            m_leidos.append(datos, int(n));
        return n;
    }

private:
    void Anota()
    {
        if (!m_nota.isEmpty())
            m_fichero.write(SinSecretos(m_nota));
        m_nota.clear();
    }

    QFile m_fichero;
    QByteArray m_leidos; ///< from the link, of which the server may have taken only a part so far
    QByteArray m_nota;
    bool m_entra = false;
    ZCPeticion* m_peticion = nullptr;
    bool m_responde = false;
};

ZCEnlace::ZCEnlace(ZCServidor& servidor, qintptr descriptor, std::atomic<quint32>& cuenta)
    : m_servidor(servidor), m_descriptor(descriptor), m_cuenta(cuenta)
{
}
ZCEnlace::~ZCEnlace() = default;

// Gives back to the login what this request still holds of its allowance. After Retiene that is
// only what came later.
ZCPeticion::~ZCPeticion()
{
    if (m_login)
        m_login->Raiz()->recibiendo -= m_recibidos;
}

// The first code wins. From then on at most 64 KiB more are read, or less if less was left.
void ZCPeticion::Niega(quint16 error)
{
    if (m_negado)
        return;
    m_negado = error;
    m_quedan = std::min(m_quedan, maximoNegado);
}

// Counts bytes against the request and against the root of its login, whose sum is shared by
// requests on other links. With 65536 bytes left, exactly that many still pass and the next one
// throws. Niega comes before the throw because AtiendePeticion answers a broken reading only if it
// finds a code there; otherwise the link just ends.
void ZCPeticion::Recibe(qint64 bytes)
{
    if (m_quedan == sinMaximo)
        return;
    if (!m_login)
        m_login = sesion;
    m_quedan -= bytes;
    m_recibidos += bytes;
    if ((m_login && (m_login->Raiz()->recibiendo += bytes) > maximoLogin) || m_quedan < 0) {
        Niega(ErrorZatp::errorOperacion);
        ZCZatpBlockingSocket::LanzaDatosDanados();
    }
}

// Lets the bytes count against the login for as long as a copy of the result lives, even after the
// request is gone. The pointer is null, but its deleter still runs with the last copy. The
// exchange sets m_recibidos to 0, so the destructor does not give the same bytes back twice.
std::shared_ptr<const void> ZCPeticion::Retiene()
{
    return {nullptr, [login = m_login, bytes = std::exchange(m_recibidos, 0)](const void*) {
                if (login)
                    login->Raiz()->recibiendo -= bytes;
            }};
}

quint32 ZCPeticion::Numero(int i, int base) const
{
    // Empty text, foreign characters, a negative number or one beyond 32 bits all leave bien false
    // and refuse the request.
    bool bien = false;
    const quint32 n = Parametro(i).toUInt(&bien, base);
    if (!bien)
        throw Rechazo{ErrorZatp::errorComando};
    return n;
}

void ZCPeticion::Progreso(int porCiento, const QString& texto)
{
    // Asks without waiting whether the link takes bytes now. If it does not, this step of the
    // progress is dropped, so that a client who reads slowly does not hold up the work.
    pollfd salida{int(enlace.socketDescriptor()), POLLOUT, 0};
    if (::poll(&salida, 1, 0) <= 0 || !(salida.revents & POLLOUT))
        return;
    enlace.IniciarEnvio();
    enlace.AddToEnvio(ZCZatpBlockingSocket::EstadoProgreso, 1);
    enlace.AddToEnvio(quint16(porCiento));
    enlace.AddToEnvio(texto);
    enlace.FinalizarEnvio();
}

// "R0d=20*3" gives que "20" and veces 3, command 0x0d = 13, and momento Rechaza with error 20.
// "17=muere" gives peticion 17 in GrupoRun and momento Muere; there the failed reading of a
// command does not matter.
bool FalloDePrueba::Lee(const QString& texto, FalloDePrueba& fallo)
{
    const QString que = texto.section('=', 1).section('*', 0, 0);
    const QString veces = texto.section('=', 1).section('*', 1);
    fallo.peticion = texto.section('=', 0, 0).toInt();
    bool bien = texto.size() > 4 && texto.at(3) == QLatin1Char('=');
    fallo.grupo = fallo.peticion ? GrupoRun : bien ? GetGrupoZatp(texto.at(0).toLatin1()) : -1;
    fallo.comando = texto.mid(1, 2).toInt(&bien, 16);
    bien |= fallo.peticion > 0;
    fallo.veces = veces.isEmpty() ? -1 : veces.toInt();
    // The words stand in the order of EMomento behind Rechaza: "antes" is 0 here and becomes 1. A
    // word not in the list gives -1, thus Rechaza, and has to be a number.
    const int momento = QStringList{"antes", "durante", "despues", "muere"}.indexOf(que);
    fallo.momento = EMomento(momento + 1);
    if (momento < 0)
        fallo.error = que.toUShort(&bien);
    return bien && fallo.grupo >= 0;
}

void ZCEnlace::Atiende(const std::function<void()>& alTerminar)
{
    ZCMarchas::SetCliente(m_descriptor);
    m_socket = std::make_unique<Socket>(m_servidor.registroPeticiones);
    try {
        if (m_socket->setSocketDescriptor(m_descriptor) && Saluda())
            while (AtiendePeticion()) {
            }
    } catch (const ZCSocketException&) {
        // The client has gone, or sends what is no request.
    } catch (const Rechazo&) {
        // Something was no longer there when the answer was on its way.
    } catch (const ErrorBase& error) {
        SendMensajeError(error.texto, ZCGestorMensajes::Critico);
    } catch (const std::exception& e) {
        SendMensajeError(QString::fromLocal8Bit(e.what()), ZCGestorMensajes::Aviso);
    }
    // Must come before abort: once the descriptor is closed, the system may give its number to
    // another link.
    alTerminar();
    m_socket->abort();
}

/// The first byte tells whether the client wants TLS.
bool ZCEnlace::Saluda()
{
    m_socket->setSocketOption(QAbstractSocket::LowDelayOption, 1);
    VigilaEnlace(m_descriptor);
    // Bytes that have already arrived are asked for first, since waitForReadyRead waits for new
    // ones.
    if (!m_socket->bytesAvailable() && !m_socket->waitForReadyRead(msPrimerByte))
        return false;
    // peek leaves the byte in place: the handshake needs it, and so does the command line of a
    // plain link.
    if (!m_socket->peek(1).startsWith('\x16'))
        return true;
    const QSslConfiguration tls = m_servidor.GetTls();
    if (tls.localCertificate().isNull()) {
        SendMensajeError(QCoreApplication::translate("zserver", "Se ha rechazado un enlace cifrado desde %1: este "
                                                                "servidor no tiene un certificado")
                             .arg(m_socket->GetIPRemota()));
        return false;
    }
    m_socket->setSslConfiguration(tls);
    m_socket->startServerEncryption();
    return m_socket->waitForEncrypted(msPrimerByte);
}

bool ZCEnlace::AtiendePeticion()
{
    // A client may have sent its next request together with the last one, and then there is
    // nothing to wait for.
    if (!m_socket->bytesAvailable() &&
        !m_socket->waitForReadyRead(m_multi ? msEntrePeticionesMulti : msEntrePeticiones))
        return false;
    ZCPeticion peticion(m_servidor, *m_socket);
    m_socket->SetPeticion(&peticion);
    // Declared after peticion, so it runs before peticion is destroyed and the socket never keeps
    // a dangling pointer. It also writes the last note.
    const auto fin = qScopeGuard([this] { m_socket->SetPeticion(nullptr); });
    const bool entera = m_socket->RecibeComando(peticion.grupo, peticion.comando, peticion.parametros);
    const ComandoServidor* comando = entera ? GetComandoServidor(peticion.grupo, peticion.comando) : nullptr;
    const bool conEnganche = m_socket->EsFirstParamEnganche(peticion.grupo, peticion.comando);
    m_socket->AnotaLinea(!conEnganche);
    if (!comando) {
        // Nobody knows where its values end.
        Responde(peticion, {entera ? ErrorZatp::errorComandoDesconocido : ErrorZatp::errorComando});
        Despide();
        return false;
    }
    if (conEnganche)
        peticion.enganche = peticion.parametros.takeFirst();

    Rechazo error{ErrorZatp::OK};
    bool sigue = true;
    // Asked once per request, because the search itself counts.
    const FalloDePrueba* fallo = BuscaFallo(peticion);
    peticion.SetMaximo(comando->maximo);
    try {
        // A refused request goes through Ejecuta all the same: its values have to leave the link,
        // or they would be taken for the next command line.
        if (const quint16 negado = Identifica(peticion, *comando))
            peticion.Niega(negado);
        Ejecuta(peticion, *comando, fallo ? fallo->error : quint16(ErrorZatp::OK));
    } catch (const Rechazo& rechazo) {
        error = rechazo;
    } catch (const BaseDanada& danada) {
        SendMensajeError(danada.texto, ZCGestorMensajes::Critico);
        error.error = ErrorZatp::errorDiscoLectura;
    } catch (const ErrorBase& falloBase) {
        SendMensajeError(falloBase.texto, ZCGestorMensajes::Critico);
        error.error = ErrorZatp::errorDiscoEscritura;
    } catch (const ZCSocketException&) {
        // Without a code the link itself has failed and Atiende ends it. With one, Recibe stopped
        // the reading, so the rest of the values is still on its way and the link cannot go on
        // after the answer.
        if (!peticion.GetNegado())
            throw;
        error.error = peticion.GetNegado(); // whatever he is sending: he learns why nobody reads it
        sigue = false;
    }
    if (fallo && fallo->momento == FalloDePrueba::Muere) {
        m_socket->SetPeticion(nullptr); // the log has it, too
        ::raise(SIGKILL);
    }
    // By now the command has been through Ejecuta, so these tests lose the answer, not the call.
    if (fallo && fallo->momento == FalloDePrueba::Antes)
        return false;
    if (fallo && fallo->momento == FalloDePrueba::Durante) {
        m_socket->Send("\x01", 1, 10);
        return false;
    }
    Responde(peticion, error);
    if (!sigue) {
        Despide();
        return false;
    }
    // Once set it stays for the rest of the link.
    m_multi |= peticion.grupo == GrupoSys && !error.error;
    return !fallo || fallo->momento != FalloDePrueba::Despues;
}

// Goes from the cheapest proof to the dearest: an open password, then the session and its type,
// then the rights. The session is set even if its type does not fit, so the values of the refused
// request still count against that login.
quint16 ZCEnlace::Identifica(ZCPeticion& peticion, const ComandoServidor& comando)
{
    if (EnsenaPassword(peticion, comando)) {
        SendMensajeError(QCoreApplication::translate("zserver", "Se ha rechazado una contraseña sin cifrar desde %1. "
                                                                "Entre con zatps://")
                             .arg(m_socket->GetIPRemota()),
                         ZCGestorMensajes::Aviso);
        return ErrorZatp::errorNoAutorizado;
    }
    if (comando.necesita != ComandoServidor::Nada) {
        peticion.sesion = m_servidor.sesiones.Busca(peticion.enganche);
        if (!peticion.sesion || !(peticion.sesion->tipo & comando.necesita))
            return ErrorZatp::errorTestigoEnganche;
        // From here on the link counts as this user's, even if a later check refuses the request.
        m_cuenta = peticion.sesion->usuario;
    }
    // Asked of the list of users at each such request, beyond the type of the session.
    if (comando.necesita == ComandoServidor::Administrador &&
        !m_servidor.usuarios.EsAdministrador(peticion.sesion->usuario))
        return ErrorZatp::errorNoAutorizado;
    if (comando.necesita == ComandoServidor::Datos && !peticion.sesion->deDatos)
        return ErrorZatp::errorInstanciaDesconocida;
    // A first test before the values come, so that a request without the right is held to
    // maximoNegado. Ejecuta repeats it after they have come.
    try {
        if (comando.exige)
            comando.exige(peticion);
    } catch (const Rechazo& rechazo) {
        return rechazo.error;
    } catch (const ErrorBase& error) {
        SendMensajeError(error.texto, ZCGestorMensajes::Critico);
        return ErrorZatp::errorDiscoLectura;
    }
    return ErrorZatp::OK;
}

bool ZCEnlace::EnsenaPassword(const ZCPeticion& peticion, const ComandoServidor& comando) const
{
    // RunFuncionRemota carries a password only if its third parameter is filled. Otherwise it is
    // the commands that need no session, and the change of password.
    const bool lleva = comando.grupo == GrupoRun && comando.comando == ComRun::RunFuncionRemota
                           ? !peticion.Parametro(2).isEmpty()
                           : comando.necesita == ComandoServidor::Nada ||
                                 (comando.grupo == GrupoAdmin && comando.comando == ComAdmin::CambiarContrasena);
    // Without a certificate Saluda turns TLS away, so an open password is the only way in and is
    // let through.
    return lleva && !m_socket->isEncrypted() && !m_socket->peerAddress().isLoopback() &&
           !m_servidor.GetTls().localCertificate().isNull();
}

void ZCEnlace::Ejecuta(ZCPeticion& peticion, const ComandoServidor& comando, quint16 rechaza)
{
    // Both live outside the callback so that they last until the command is done, not just until
    // the callback returns. They go in reverse order, enUso before cajas.
    std::shared_lock<std::shared_mutex> cajas;
    std::optional<SesionEnUso> enUso;
    // The command calls this when it has read its values and before its real work. Whatever is
    // thrown here reaches AtiendePeticion and becomes the code of the answer.
    comando.atiende(peticion, [&] {
        if (peticion.GetNegado())
            throw Rechazo{peticion.GetNegado()};
        if (rechaza)
            throw Rechazo{rechaza};
        if (!peticion.sesion)
            return;
        if (peticion.sesion->cerrada) // while the values came
            throw Rechazo{ErrorZatp::errorTestigoEnganche};
        // Asked again because reading the values may take long, and what held in Identifica may
        // have changed.
        if (comando.exige)
            comando.exige(peticion);
        if (comando.busca)
            peticion.m_busqueda.emplace(peticion.sesion, m_descriptor);
        enUso.emplace(peticion.sesion);
        // The lock on the cajas comes last, so that a slow client does not hold it while sending.
        if (comando.necesita == ComandoServidor::Datos)
            cajas = m_servidor.LeeCajas();
    });
}

/// Whether its client reads the text of its progress, or passes over it.
static bool LeeMotivo(const ZCPeticion& peticion)
{
    if (peticion.grupo != GrupoRun)
        return false;
    switch (peticion.comando) {
    case ComRun::FichaAlta:
    case ComRun::FichaBaja:
    case ComRun::FichaModificacion:
    case ComRun::FichaModificacionNoSegura:
    case ComRun::RunProcesoSinOrigen:
    case ComRun::RunProcesoFicha:
    case ComRun::RunProcesoLista: return true;
    default: return false;
    }
}

void ZCEnlace::Responde(ZCPeticion& peticion, const Rechazo& rechazo)
{
    m_socket->IniciarEnvio();
    if (rechazo.error) {
        // The reason travels as a progress message of 100 percent ahead of the code. Other clients
        // would not read it.
        if (!rechazo.motivo.isEmpty() && LeeMotivo(peticion)) {
            m_socket->AddToEnvio(ZCZatpBlockingSocket::EstadoProgreso, 1);
            m_socket->AddToEnvio(quint16(100));
            m_socket->AddToEnvio(rechazo.motivo);
        }
        m_socket->AddToEnvio(0, 1);
        m_socket->AddToEnvio(rechazo.error);
    } else {
        m_socket->AddToEnvio(ZCZatpBlockingSocket::EstadoOK, 1);
        m_socket->AddToEnvio(quint16(peticion.comando));
        try {
            if (peticion.m_respuesta)
                peticion.m_respuesta(*m_socket);
        } catch (const ErrorBase& fallo) {
            // Once a part is out the client takes the rest for the answer, so an error code can no
            // longer be put in its place and the link has to break.
            if (m_socket->HaRespondido())
                throw;
            // A client that lost the link would look for the fault there.
            SendMensajeError(fallo.texto, ZCGestorMensajes::Critico);
            // Goes no deeper than this: with a code the call takes the other branch and never
            // touches m_respuesta. The return keeps m_respondida from running for an answer that
            // failed.
            Responde(peticion, {ErrorZatp::errorDiscoLectura});
            return;
        }
    }
    m_socket->FinalizarEnvio();
    // Only after a successful answer has been sent; if the sending throws, none of these run.
    if (!rechazo.error)
        for (const auto& hecho : qAsConst(peticion.m_respondida))
            hecho();
}

void ZCEnlace::Despide()
{
    // Closing a TCP link with unread bytes may send a reset that destroys the answer on its way.
    // So only the sending side is shut, and what still comes is read and thrown away until the
    // client closes, is silent for 2 seconds, or a minute has gone by.
    constexpr int msSilencio = 2000, msTotal = 60000;
    const int descriptor = int(m_descriptor);
    ::shutdown(descriptor, SHUT_WR);
    QElapsedTimer reloj;
    reloj.start();
    char sobra[16384];
    pollfd entrada{descriptor, POLLIN, 0};
    while (reloj.elapsed() < msTotal && ::poll(&entrada, 1, msSilencio) > 0 &&
           ::recv(descriptor, sobra, sizeof sobra, 0) > 0) {
    }
}

const FalloDePrueba* ZCEnlace::BuscaFallo(const ZCPeticion& peticion)
{
    static std::mutex mutex; // the list is read by all links and counts down
    const std::lock_guard<std::mutex> cierre(mutex);
    static int peticiones = 0; // those for changes come by themselves
    // Counted over all links together, so "17=muere" means the 17th such request to the server,
    // not to one link.
    peticiones += peticion.grupo == GrupoRun && peticion.comando != ComRun::ControlRefresco;
    for (FalloDePrueba& fallo : m_servidor.fallos)
        if ((fallo.peticion ? fallo.peticion == peticiones
                            : fallo.grupo == peticion.grupo && fallo.comando == peticion.comando) &&
            fallo.veces) {
            // 3 goes down to 0 and then no longer matches, while -1 stays and matches for ever.
            // Only veces changes, and only under the lock; the caller reads error and momento
            // after it is released.
            fallo.veces -= fallo.veces > 0;
            return &fallo;
        }
    return nullptr;
}
