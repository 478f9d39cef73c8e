#include "server/ZCEnlace.h"

#include "core/values/ZCGestorMensajes.h"
#include "server/TablaComandos.h"
#include "server/ZCServidor.h"

#include <QFile>

#include <optional>

constexpr int msPrimerByte = 16000;
constexpr int msEntrePeticiones = 16000;
constexpr int msEntrePeticionesMulti = 30 * 60000;

namespace {

/// Notes what it receives.
class SocketConRegistro : public ZCZatpBlockingSocket
{
public:
    explicit SocketConRegistro(const QString& path) : m_fichero(path)
    {
        m_fichero.open(QIODevice::Append | QIODevice::Unbuffered);
    }

protected:
    qint64 readData(char* datos, qint64 maximo) override
    {
        const qint64 n = ZCZatpBlockingSocket::readData(datos, maximo);
        if (n > 0)
            m_fichero.write(datos, n);
        return n;
    }

private:
    QFile m_fichero;
};

} // namespace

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
    if (m_servidor.registroPeticiones.isEmpty())
        m_socket = std::make_unique<ZCZatpBlockingSocket>();
    else
        m_socket = std::make_unique<SocketConRegistro>(m_servidor.registroPeticiones);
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
    if (m_servidor.tls.localCertificate().isNull())
        return false;
    m_socket->setSslConfiguration(m_servidor.tls);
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
    const FalloDePrueba* fallo = BuscaFallo(peticion);
    try {
        Ejecuta(peticion, *comando);
        if (fallo && fallo->momento == FalloDePrueba::Rechaza)
            error = fallo->error;
    } catch (const Rechazo& rechazo) {
        error = rechazo.error;
    } catch (const ErrorBase& falloBase) {
        SendMensajeError(falloBase.texto, ZCGestorMensajes::Critico);
        error = ErrorZatp::errorDiscoEscritura;
    }
    if (fallo && fallo->momento == FalloDePrueba::Antes)
        return false;
    if (fallo && fallo->momento == FalloDePrueba::Durante) {
        m_socket->Send("\x01", 1, 10);
        return false;
    }
    Responde(peticion, error);
    m_multi |= peticion.grupo == GrupoSys && !error;
    return !fallo || fallo->momento != FalloDePrueba::Despues;
}

void ZCEnlace::Ejecuta(ZCPeticion& peticion, const ComandoServidor& comando)
{
    std::shared_lock<std::shared_mutex> cajas;
    std::optional<SesionEnUso> enUso;
    comando.atiende(peticion, [&] {
        if (comando.necesita == ComandoServidor::Nada)
            return;
        peticion.sesion = m_servidor.sesiones.Busca(peticion.enganche);
        if (!peticion.sesion || !(peticion.sesion->tipo & comando.necesita))
            throw Rechazo{ErrorZatp::errorTestigoEnganche};
        enUso.emplace(peticion.sesion);
        if (comando.necesita == ComandoServidor::Administrador &&
            !m_servidor.usuarios.EsAdministrador(peticion.sesion->usuario))
            throw Rechazo{ErrorZatp::errorNoAutorizado};
        if (comando.necesita == ComandoServidor::Datos) {
            if (!peticion.sesion->deDatos)
                throw Rechazo{ErrorZatp::errorInstanciaDesconocida};
            cajas = m_servidor.LeeCajas();
        }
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
    constexpr int maximo = 1 << 20;
    m_socket->disconnectFromHost();
    for (int leidos = 0; leidos < maximo && m_socket->state() != QAbstractSocket::UnconnectedState;) {
        leidos += m_socket->readAll().size();
        if (!m_socket->waitForReadyRead(1000))
            break;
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
