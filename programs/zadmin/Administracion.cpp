/*
 * Opens and keeps an administrator's sessions with a server, and turns the numbers of its refusals
 * into sentences for people. The constructor enters at once, so an object that exists holds
 * credentials the server has accepted. Sessions of other kinds are opened when they are first
 * asked for, kept in a map by their kind, and closed by the destructor. Failures travel as a
 * FalloAdmin whose text is ready to be shown.
 */
#include "programs/zadmin/Administracion.h"

#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSslInfo.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"

#include <QCoreApplication>
#include <QUrl>

QString GetTextoFallo(unsigned short error)
{
    switch (error) {
    // OK gets here when a call failed without leaving a number, and is then told as a server that
    // cannot be reached.
    case ErrorZatp::OK:
    case ErrorZatp::errorConexionConServer: return tr("no se puede llegar al servidor. Compruebe --server");
    // The connection broke during an order, which may have been carried out all the same. That is
    // why the text asks to check before repeating it.
    case ErrorZatp::errorSocket:
        return tr("el servidor ha dejado de contestar. Compruebe si lo ha hecho antes de repetir la orden");
    case ErrorZatp::errorUsuarioPassword: return tr("el usuario o la contraseña no son correctos");
    case ErrorZatp::errorUsuarioBloqueado:
        return tr("la cuenta está desactivada, o bloqueada unos minutos por contraseñas equivocadas");
    case ErrorZatp::errorNoAutorizado: return tr("solo puede hacerlo un administrador");
    case ErrorZatp::errorYaExiste: return tr("ese nombre existe ya");
    case ErrorZatp::errorCodigoNoValido:
        return tr("un nombre tiene como mucho 200 letras, y solo las del español y otras lenguas del oeste de Europa");
    case ErrorZatp::errorNoExiste: return tr("no existe");
    case ErrorZatp::errorSitioDesconocido: return tr("no hay una solución con ese nombre");
    case ErrorZatp::errorOperacion: return tr("el servidor no lo permite");
    case ErrorZatp::errorUsuarioConEnganches:
        return tr("está trabajando. Cierre antes sus sesiones con «zadmin expulsa»");
    case ErrorZatp::errorInstanciaConEnganches:
        return tr("alguien está trabajando con ella. «zadmin sesiones» dice quién");
    case ErrorZatp::errorInstanciaUsadaPorOtrasInstancias:
        return tr("otra solución se apoya en ella. Desinstale antes esa");
    case ErrorZatp::errorInstanciaConTareasEjecutandose:
        return tr("hay un proceso en marcha en el servidor. Espere a que acabe");
    case ErrorZatp::errorDiscoEscritura:
        return tr("el servidor no puede escribir en su base de datos. Su registro dice por qué: compruebe si el disco "
                  "está lleno, o la base parada");
    default: return GetFraseErrorZatp(error);
    }
}

// The error comes by reference because C++ does not fix the order in which arguments are
// evaluated: a copy could be taken before the call in the first argument has filled it.
void ExigeHecho(bool hecho, const unsigned short& error, const QString& que)
{
    if (!hecho)
        throw FalloAdmin{que + QStringLiteral(": ") + GetTextoFallo(error)};
}

Administracion::Administracion(const QString& servidor, const QString& usuario, const QString& password)
    : m_servidor(servidor), m_usuario(usuario), m_password(password.trimmed())
{
    try {
        GetEnganche();
    } catch (const FalloAdmin&) {
        // Nothing was cut off, so another attempt would send the same password. Otherwise any
        // failure leads to a second one: " abc " is tried as "abc" first, and then as it was
        // given.
        if (m_password == password)
            throw;
        m_password = password; // one that was stored with its blanks
        GetEnganche();
    }
}

Administracion::~Administracion()
{
    ZCGestorEnganchesClient& gestor = *GetGestorEnganchesClient();
    // Each session is closed by the counterpart of the call that opened it. The default matches
    // the last branch in GetEnganche, so a new kind has to be added in both places.
    for (auto it = m_enganches.cbegin(); it != m_enganches.cend(); ++it)
        switch (it.key()) {
        case GrupoRun: gestor.RemotoRunDesconectar(m_servidor, *it, false); break;
        case GrupoDisco: gestor.RemotoDiscoDesconectar(m_servidor, *it, false); break;
        default: gestor.RemotoAdminDesconectar(m_servidor, *it, false); break;
        }
}

QString Administracion::GetEnganche(GrupoZatp tipo)
{
    const QString conocido = m_enganches.value(tipo);
    if (!conocido.isEmpty())
        return conocido;
    // Picks the member function for the kind, as all are called with the same arguments. The
    // branches must have one common type, and qOverload names the RemotoRunConectar that has it.
    const auto conecta = tipo == GrupoRun
                             ? qOverload<const QString&, const QString&, const QString&, QString&, QProgressBar*>(
                                   &ZCGestorEnganchesClient::RemotoRunConectar)
                         : tipo == GrupoDisco ? &ZCGestorEnganchesClient::RemotoDiscoConectar
                                              : &ZCGestorEnganchesClient::RemotoAdminConectar;
    QString enganche;
    const unsigned short error =
        (GetGestorEnganchesClient()->*conecta)(m_servidor, m_usuario, m_password, enganche, nullptr);
    // A socket error does not say its cause, so the more exact explanations are tried first: a
    // notice about the certificate, then the TLS errors of this server, and at last the general
    // text below.
    const QString aviso = ZCZatpBlockingSocket::GetAvisoCertificado(QUrl(m_servidor));
    if (error == ErrorZatp::errorSocket && !aviso.isEmpty())
        throw FalloAdmin{aviso};
    const ZCSslInfo* tls = GetGestorEnganchesClient()->GetSslInfo(m_servidor);
    if (error == ErrorZatp::errorSocket && tls && !tls->GetErrores().isEmpty())
        throw FalloAdmin{tls->GetAviso(m_servidor)};
    if (error)
        throw FalloAdmin{
            // While entering, no order has been sent yet, so a socket error is told as a server
            // that cannot be reached instead of with the advice to check what was done.
            tr("No se puede entrar en %1 como %2: %3")
                .arg(m_servidor, m_usuario,
                     error == ErrorZatp::errorNoAutorizado
                         ? GetFraseEntrada(error, m_servidor)
                         : GetTextoFallo(error == ErrorZatp::errorSocket ? quint16(ErrorZatp::errorConexionConServer)
                                                                         : error))};
    // Only a session that was opened is stored. A failed attempt leaves the map as it was, which
    // lets the constructor try again with the other password.
    m_enganches.insert(tipo, enganche);
    return enganche;
}
