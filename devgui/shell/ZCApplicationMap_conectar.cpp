/*
 * Makes a session out of a zatp address, for running, developing or administering. The three ways
 * check the scheme, take the credentials out of the address, connect through ConectaPidiendo and
 * end in Informa, which tells what went wrong and gives the result. The address is changed on the
 * way, because a typed password is put into it; so the lambdas read it anew at each attempt. False
 * without a message means that the user gave up.
 */
#include "devgui/shell/ZCApplicationMap.h"

#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"
#include "devgui/shell/OtroCertificado.h"
#include "devgui/widgets/ZCUserPasswordDlg.h"

#include <QCoreApplication>
#include <QLineEdit>
#include <QMessageBox>
#include <QPixmap>
#include <QUrl>

namespace {

/// Which of user name and password an address leaves to be asked.
struct Credenciales
{
    // `usuario` has to be declared before `pideUsuario`, which is worked out from it. "ana:*" asks
    // for the password of ana; "*:*" asks for both, and the star is cleared so that the field
    // starts empty.
    explicit Credenciales(const QUrl& url)
        : usuario(url.userName(QUrl::FullyDecoded)), pideUsuario(usuario == QLatin1String("*")),
          pidePassword(url.password(QUrl::FullyDecoded) == QLatin1String("*"))
    {
        if (pideUsuario && pidePassword)
            usuario.clear();
    }

    /// False when the user gives up. The password goes into the address. `motivo`: why the last one has not done.
    bool Pide(QUrl& url, const QString& motivo)
    {
        ZCUserPasswordDlg dialogo(QPixmap(), motivo, nullptr);
        dialogo.setWindowTitle(url.host());
        // After a failed attempt the name typed before stands here again. A name that the address
        // gives can be seen but not changed.
        dialogo.m_pEditUsuario->setText(usuario);
        dialogo.m_pEditUsuario->setEnabled(pideUsuario);
        if (dialogo.exec() != QDialog::Accepted)
            return false;
        if (pideUsuario)
            usuario = dialogo.GetUser();
        // Decoded mode takes the text literally: a password "a%20b" keeps its percent sign.
        url.setPassword(dialogo.GetPassword(), QUrl::DecodedMode);
        return true;
    }

    QString usuario;
    bool pideUsuario;
    bool pidePassword;
};

/// Why nobody could sign in with what he has typed.
QString MotivoSinEntrar(unsigned short error, const QString& servidor)
{
    // An unknown certificate explains more than a failed connection, so its notice comes first
    // when there is one.
    const QString aviso = error == ErrorZatp::errorSocket ? AvisoCertificadoDesconocido(servidor) : QString();
    return !aviso.isEmpty() ? aviso
                            : GetFraseErrorZatp(error == ErrorZatp::errorSocket ? int(ErrorZatp::errorConexionConServer)
                                                                                : int(error));
}

/// Connects, as often as the user gives other credentials or accepts another certificate. 0 or a code of the protocol;
/// false when the user gave up.
template<typename Conecta>
bool ConectaPidiendo(QUrl& url, Credenciales& credenciales, unsigned short& error, Conecta conecta)
{
    // Runs once when the address has the password. Otherwise a wrong password or a lost connection
    // asks again, with the reason in the dialog; the first time `motivo` is empty. True means that
    // the attempts have ended, not that there is a session: `error` tells that.
    const QString servidor = ZCZatpBlockingSocket::GetServidorDeUrl(url);
    QString motivo;
    do {
        if (credenciales.pidePassword && !credenciales.Pide(url, motivo))
            return false;
        // An accepted certificate leads to another attempt without asking for the password again.
        // A socket error with no certificate notice leaves this inner loop as an ordinary failure.
        while ((error = conecta()) == ErrorZatp::errorSocket &&
               !ZCZatpBlockingSocket::GetAvisoCertificado(QUrl(servidor)).isEmpty())
            if (!AceptaOtroCertificado(servidor, nullptr))
                return false;
        motivo = MotivoSinEntrar(error, servidor);
    } while (credenciales.pidePassword &&
             (error == ErrorZatp::errorSocket || error == ErrorZatp::errorUsuarioPassword));
    return true;
}

bool EsZatp(const QUrl& url) { return url.scheme() == QLatin1String("zatp") || url.scheme() == QLatin1String("zatps"); }

/// Tells why there is no session.
bool Informa(const ZCApplicationMap& aplicacion, unsigned short error, const QString& servidor)
{
    // This is the text for codes without a sentence of their own; CompruebaErrorConectar replaces
    // it for the others. A wrong password gets its fixed sentence, an unknown instance keeps this
    // one.
    QString mensaje =
        error == ErrorZatp::errorInstanciaDesconocida
            ? ZCApplicationMap::tr("El servidor no tiene ninguna aplicación con ese nombre para este usuario")
            : GetFraseEntrada(error, servidor);
    if (aplicacion.CompruebaErrorConectar(error, servidor, mensaje))
        return true;
    const QString aviso = error == ErrorZatp::errorSocket ? AvisoCertificadoDesconocido(servidor) : QString();
    if (!aviso.isEmpty())
        mensaje += QStringLiteral("\n\n") + aviso;
    QMessageBox::information(nullptr, ZCApplicationMap::tr("Error"), mensaje, QMessageBox::Ok);
    // Comes after the message, which holds until it is closed, so the user learns why the program
    // ends.
    if (error == ErrorZatp::errorNavegadorAnticuado)
        QCoreApplication::quit();
    return false;
}

} // namespace

bool ZCApplicationMap::GetZrlFromArgs(QUrl& url) const
{
    const QStringList argumentos = QCoreApplication::arguments();
    // The first argument that names a server with its protocol wins. Without one, `url` stays as
    // it was.
    for (const QString& argumento : argumentos) {
        if (ZCZatpBlockingSocket::IsServerConProtocolo(argumento)) {
            url = QUrl::fromUserInput(argumento);
            return true;
        }
    }
    return false;
}

bool ZCApplicationMap::ConectaZrlRun(QUrl& url, QString& szServidor, QString& szUsuario, QString& enganche,
                                     unsigned int& numero, QString& texto1, QString& texto2) const
{
    if (!EsZatp(url))
        return Informa(*this, ErrorZatp::errorComando, szServidor);
    Credenciales credenciales(url);
    szUsuario = credenciales.usuario;
    unsigned short error = ErrorZatp::OK;
    const bool intentado = ConectaPidiendo(url, credenciales, error, [&] {
        // RemotoRunConectar gets the whole address, so a typed name must go into it. The other two
        // ways hand over name and password separately.
        if (credenciales.pideUsuario && credenciales.pidePassword)
            url.setUserName(credenciales.usuario, QUrl::DecodedMode);
        return GetGestorEnganchesClient()->RemotoRunConectar(url, szServidor, szUsuario, enganche, numero, texto1,
                                                             texto2);
    });
    return intentado && Informa(*this, error, szServidor);
}

bool ZCApplicationMap::ConectaZrlDev(QUrl& url, QString& szServidor, QString& szUsuario, QString& enganche,
                                     QList<ZCSitio*>& sitios) const
{
    if (!EsZatp(url))
        return Informa(*this, ErrorZatp::errorComando, szServidor);
    szServidor = ZCZatpBlockingSocket::GetServidorDeUrl(url);
    Credenciales credenciales(url);
    szUsuario = credenciales.usuario;

    const ZCEngancheClient anterior = GetGestorEnganchesClient()->GetEnganche(szServidor);
    const bool habia = !anterior.m_sEnganche.isEmpty();
    // The server is asked whether the earlier `enganche` still holds. If so, user and `enganche`
    // are filled in, but the result is false and the user is told that he is already connected.
    if (habia &&
        GetGestorEnganchesClient()->RemotoDevEsValidoEnganche(szServidor, anterior.m_sUsuario, anterior.m_sEnganche)) {
        szUsuario = anterior.m_sUsuario;
        enganche = anterior.m_sEnganche;
        return Informa(*this, ErrorZatp::errorYaExiste, szServidor);
    }

    unsigned short error = ErrorZatp::OK;
    const bool intentado = ConectaPidiendo(url, credenciales, error, [&] {
        // Set within the attempt, since each dialog may have changed the name.
        szUsuario = credenciales.usuario;
        return GetGestorEnganchesClient()->RemotoDevConectar(szServidor, szUsuario, url.password(QUrl::FullyDecoded),
                                                             enganche, sitios);
    });
    // Reached with `habia` only when the earlier `enganche` was no longer valid, so this runs when
    // a new one has taken its place.
    if (intentado && habia && error == ErrorZatp::OK)
        GetEstibador()->RepararBloqueosCajas(szServidor);
    return intentado && Informa(*this, error, szServidor);
}

bool ZCApplicationMap::ConectaZrlAdmin(QUrl& url, QString& szServidor, QString& szUsuario, QString& enganche) const
{
    if (!EsZatp(url))
        return Informa(*this, ErrorZatp::errorComando, szServidor);
    szServidor = ZCZatpBlockingSocket::GetServidorDeUrl(url);
    Credenciales credenciales(url);
    unsigned short error = ErrorZatp::OK;
    // No earlier `enganche` is looked for here, unlike in ConectaZrlDev: each call connects anew.
    const bool intentado = ConectaPidiendo(url, credenciales, error, [&] {
        szUsuario = credenciales.usuario;
        return GetGestorEnganchesClient()->RemotoAdminConectar(szServidor, szUsuario, url.password(QUrl::FullyDecoded),
                                                               enganche);
    });
    return intentado && Informa(*this, error, szServidor);
}

QString ZCApplicationMap::GetErrorConectar(unsigned short nError, const QString& szServidor)
{
    switch (nError) {
    case ErrorZatp::errorSocket: return tr("Conexión con servidor");
    case ErrorZatp::errorUsuarioPassword: return tr("Usuario/contraseña incorrectos");
    case ErrorZatp::errorYaExiste: return tr("Ya está conectado al servidor %1").arg(szServidor);
    case ErrorZatp::errorNavegadorAnticuado: return tr("Esta versión está anticuada. Actualiza a la nueva versión");
    case ErrorZatp::errorNavegadorDiferenteVersion: return tr("Estás usando una versión diferente de la del servidor");
    default: return {};
    }
}

bool ZCApplicationMap::CompruebaErrorConectar(unsigned short nError, const QString& szServidor,
                                              QString& szMensaje) const
{
    // The code for a bad address has its sentence only here; GetErrorConectar gives an empty text
    // for it.
    const QString error =
        nError == ErrorZatp::errorComando ? tr("Dirección zatp incorrecta") : GetErrorConectar(nError, szServidor);
    if (!error.isEmpty())
        szMensaje = error;
    // The result depends on the code alone, whether or not a text was found.
    return nError == ErrorZatp::OK;
}
