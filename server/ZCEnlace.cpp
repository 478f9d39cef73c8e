#include "server/ZCEnlace.h"

#include "core/values/ZCGestorMensajes.h"
#include "server/TablaComandos.h"
#include "server/ZCServidor.h"

#include <QFile>

#include <limits>
#include <optional>
#include <poll.h>
#include <sys/socket.h>

constexpr int msPrimerByte = 16000;
constexpr int msEntrePeticiones = 16000;
constexpr int msEntrePeticionesMulti = 30 * 60000;

/// Of the values of a request: what somebody may send who will be refused, and who has yet to say who he is.
constexpr qint64 maximoNegado = 64 << 10, maximoDesconocido = 4 << 20;

/// Its own end of the link: it bounds a request, and notes what it receives if a file is named.
class ZCEnlace::Socket : public ZCZatpBlockingSocket
{
public:
    explicit Socket(const QString& registro) : m_fichero(registro)
    {
        if (!registro.isEmpty())
            m_fichero.open(QIODevice::Append | QIODevice::Unbuffered);
    }
    /// For what is read from now on.
    void SetMaximo(qint64 bytes = std::numeric_limits<qint64>::max()) { m_quedan = bytes; }

protected:
    void OnReceiveFin(int n) override
    {
        if ((m_quedan -= n) < 0)
            LanzaDatosDanados();
    }
    qint64 readData(char* datos, qint64 maximo) override
    {
        const qint64 n = ZCZatpBlockingSocket::readData(datos, maximo);
        if (n > 0 && m_fichero.isOpen())
            m_fichero.write(datos, n);
        return n;
    }

private:
    QFile m_fichero;
    qint64 m_quedan = std::numeric_limits<qint64>::max();
};

ZCEnlace::ZCEnlace(ZCServidor& servidor, qintptr descriptor, std::atomic<bool>& conocido)
    : m_servidor(servidor), m_descriptor(descriptor), m_conocido(conocido)
{
}
ZCEnlace::~ZCEnlace() = default;

quint32 ZCPeticion::Numero(int i, int base) const
{
    bool bien = false;
    const quint32 n = Parametro(i).toUInt(&bien, base);
    if (!bien)
        throw Rechazo{ErrorZatp::errorComando};
    return n;
}

void ZCPeticion::Progreso(int porCiento, const QString& texto)
{
    pollfd salida{int(enlace.socketDescriptor()), POLLOUT, 0};
    if (::poll(&salida, 1, 0) <= 0 || !(salida.revents & POLLOUT))
        return;
    enlace.IniciarEnvio();
    enlace.AddToEnvio(ZCZatpBlockingSocket::EstadoProgreso, 1);
    enlace.AddToEnvio(quint16(porCiento));
    enlace.AddToEnvio(texto);
    enlace.FinalizarEnvio();
}

bool FalloDePrueba::Lee(const QString& texto, FalloDePrueba& fallo)
{
    const QString que = texto.section('=', 1).section('*', 0, 0);
    const QString veces = texto.section('=', 1).section('*', 1);
    bool bien = texto.size() > 4 && texto.at(3) == QLatin1Char('=');
    fallo.grupo = bien ? GetGrupoZatp(texto.at(0).toLatin1()) : -1;
    fallo.comando = texto.mid(1, 2).toInt(&bien, 16);
    fallo.veces = veces.isEmpty() ? -1 : veces.toInt();
    const int momento = QStringList{"antes", "durante", "despues"}.indexOf(que);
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
    alTerminar();
    m_socket->abort();
}

/// The first byte tells whether the client wants TLS.
bool ZCEnlace::Saluda()
{
    m_socket->setSocketOption(QAbstractSocket::LowDelayOption, 1);
    m_socket->setSocketOption(QAbstractSocket::KeepAliveOption, 1);
    if (!m_socket->bytesAvailable() && !m_socket->waitForReadyRead(msPrimerByte))
        return false;
    if (!m_socket->peek(1).startsWith('\x16'))
        return true;
    const QSslConfiguration tls = m_servidor.GetTls();
    if (tls.localCertificate().isNull())
        return false;
    m_socket->setSslConfiguration(tls);
    m_socket->startServerEncryption();
    return m_socket->waitForEncrypted(msPrimerByte);
}

bool ZCEnlace::AtiendePeticion()
{
    if (!m_socket->bytesAvailable() &&
        !m_socket->waitForReadyRead(m_multi ? msEntrePeticionesMulti : msEntrePeticiones))
        return false;
    ZCPeticion peticion(m_servidor, *m_socket);
    const bool entera = m_socket->RecibeComando(peticion.grupo, peticion.comando, peticion.parametros);
    const ComandoServidor* comando = entera ? GetComandoServidor(peticion.grupo, peticion.comando) : nullptr;
    if (!comando) {
        // Nobody knows where its values end.
        Responde(peticion, entera ? ErrorZatp::errorComandoDesconocido : ErrorZatp::errorComando);
        Despide();
        return false;
    }
    if (m_socket->EsFirstParamEnganche(peticion.grupo, peticion.comando))
        peticion.enganche = peticion.parametros.takeFirst();

    quint16 error = ErrorZatp::OK;
    bool sigue = true;
    const FalloDePrueba* fallo = BuscaFallo(peticion);
    const quint16 negado = Identifica(peticion, *comando);
    if (negado)
        m_socket->SetMaximo(maximoNegado);
    else if (comando->necesita == ComandoServidor::Nada)
        m_socket->SetMaximo(maximoDesconocido);
    else
        m_socket->SetMaximo();
    try {
        Ejecuta(peticion, *comando, negado);
        if (fallo && fallo->momento == FalloDePrueba::Rechaza)
            error = fallo->error;
    } catch (const Rechazo& rechazo) {
        error = rechazo.error;
    } catch (const ErrorBase& falloBase) {
        SendMensajeError(falloBase.texto, ZCGestorMensajes::Critico);
        error = ErrorZatp::errorDiscoEscritura;
    } catch (const ZCSocketException&) {
        if (!negado)
            throw;
        error = negado; // whatever he is sending: he learns why nobody reads it
        sigue = false;
    }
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
    m_multi |= peticion.grupo == GrupoSys && !error;
    return !fallo || fallo->momento != FalloDePrueba::Despues;
}

quint16 ZCEnlace::Identifica(ZCPeticion& peticion, const ComandoServidor& comando)
{
    if (comando.necesita == ComandoServidor::Nada)
        return ErrorZatp::OK;
    peticion.sesion = m_servidor.sesiones.Busca(peticion.enganche);
    if (!peticion.sesion || !(peticion.sesion->tipo & comando.necesita))
        return ErrorZatp::errorTestigoEnganche;
    m_conocido = true;
    if (comando.necesita == ComandoServidor::Administrador &&
        !m_servidor.usuarios.EsAdministrador(peticion.sesion->usuario))
        return ErrorZatp::errorNoAutorizado;
    if (comando.necesita == ComandoServidor::Datos && !peticion.sesion->deDatos)
        return ErrorZatp::errorInstanciaDesconocida;
    return ErrorZatp::OK;
}

void ZCEnlace::Ejecuta(ZCPeticion& peticion, const ComandoServidor& comando, quint16 negado)
{
    std::shared_lock<std::shared_mutex> cajas;
    std::optional<SesionEnUso> enUso;
    comando.atiende(peticion, [&] {
        if (negado)
            throw Rechazo{negado};
        if (!peticion.sesion)
            return;
        if (peticion.sesion->cerrada) // while the values came
            throw Rechazo{ErrorZatp::errorTestigoEnganche};
        enUso.emplace(peticion.sesion);
        if (comando.necesita == ComandoServidor::Datos)
            cajas = m_servidor.LeeCajas();
    });
}

void ZCEnlace::Responde(ZCPeticion& peticion, quint16 error)
{
    m_socket->IniciarEnvio();
    if (error) {
        m_socket->AddToEnvio(0, 1);
        m_socket->AddToEnvio(error);
    } else {
        m_socket->AddToEnvio(ZCZatpBlockingSocket::EstadoOK, 1);
        m_socket->AddToEnvio(quint16(peticion.comando));
        if (peticion.m_respuesta)
            peticion.m_respuesta(*m_socket);
    }
    m_socket->FinalizarEnvio();
}

void ZCEnlace::Despide()
{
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
    for (FalloDePrueba& fallo : m_servidor.fallos)
        if (fallo.grupo == peticion.grupo && fallo.comando == peticion.comando && fallo.veces) {
            fallo.veces -= fallo.veces > 0;
            return &fallo;
        }
    return nullptr;
}
