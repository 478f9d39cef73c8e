/*
 * Builds, renews and takes down the client's connection to an application. Entra signs in and
 * picks the application, Continua connects its sessions and settles the account, and Empieza wires
 * signals, devices, queues and the control thread. Renueva later puts a new login under the same
 * sessions, empties their caches and declares open transactions lost. The sessions live in the
 * registry reached by GetGestorSucursalesRun, which the destructor empties last, because the final
 * mail exchange still needs the root session.
 */
#include "clientgui/session/ClienteRun.h"

#include "basegui/drawing/ZCDocumento.h"
#include "clientgui/session/DiarioTransaccion.h"
#include "clientgui/session/LecturasRechazadas.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/ZServerAdmin_Client.h"
#include "clientgui/session/background/ZCGestorMultitareaClient.h"
#include "clientgui/session/background/ZCThreadControlClient.h"
#include "clientgui/session/records/ImagenVisible.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/connectors/ZCGestorDispositivosSerie.h"
#include "core/connectors/ZCGestorDllRun.h"
#include "core/connectors/ZCGestorTcpServer.h"
#include "core/connectors/ZCTcpServerThread.h"
#include "core/protocol/EnlacesOciosos.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/protocol/ZCZatpClientSocket.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Espera.h"
#include "core/values/FraseErrorZatp.h"
#include "devgui/shell/ZCCambiarPasswordDlg.h"

#include <QCoreApplication>
#include <QMessageBox>
#include <QTimer>
#include <QUrl>

#include <algorithm>

namespace {

/// Without user, password and path: the text appears in messages and names a folder.
QString SoloServidor(const QString& servidor)
{
    const QUrl url(servidor);
    QUrl limpia;
    limpia.setScheme(url.scheme());
    limpia.setHost(url.host());
    // Without a port in the address port() gives -1, and setPort(-1) leaves the port out again.
    limpia.setPort(url.port());
    return limpia.toString();
}

QString MotivoEntrada(unsigned short error, const QString& servidor)
{
    switch (error) {
    // Reached when a call fails without an error code: the login was good, but something of the
    // application could not be had.
    case ErrorZatp::OK: return ClienteRun::tr("La aplicación está incompleta en el servidor %1.").arg(servidor);
    case ErrorZatp::errorUsuarioPassword: return ClienteRun::tr("El usuario o la contraseña no son correctos.");
    case ErrorZatp::errorUsuarioBloqueado:
        return ClienteRun::tr("La cuenta está bloqueada. Espere unos minutos o hable con el administrador.");
    case ErrorZatp::errorNoAutorizado: return ClienteRun::tr("No tiene permiso para usar esta aplicación.");
    case ErrorZatp::errorSocket:
    case ErrorZatp::errorConexionConServer: {
        // A certificate problem also ends as a socket error, so its own notice goes before the
        // general sentence about a server that does not answer.
        const QString aviso = ZCZatpBlockingSocket::GetAvisoCertificado(QUrl(servidor));
        return aviso.isEmpty()
                   ? ClienteRun::tr("El servidor %1 no contesta. Compruebe la dirección y que esté en marcha.")
                         .arg(servidor)
                   : aviso;
    }
    case ErrorZatp::errorCierreComando: return ClienteRun::tr("Se ha cancelado la conexión.");
    default: return GetFraseErrorZatp(error);
    }
}

void PonMotivo(QString* motivo, const QString& texto)
{
    if (motivo)
        *motivo = texto;
}

} // namespace

std::unique_ptr<ClienteRun> ClienteRun::Entra(const QString& servidor, const QString& usuario, const QString& password,
                                              const QString& aplicacion, QString* motivo)
{
    const QString url = SoloServidor(servidor);
    QString enganche;
    const unsigned short error = GetGestorEnganchesClient()->RemotoRunConectar(url, usuario, password, enganche);
    if (error) {
        // A refusal at the login itself is worded by GetFraseEntrada; the same code from a later
        // step gets the sentence of MotivoEntrada.
        PonMotivo(motivo,
                  error == ErrorZatp::errorNoAutorizado ? GetFraseEntrada(error, url) : MotivoEntrada(error, url));
        return nullptr;
    }
    QList<ZCInstanciaApp> instancias;
    unsigned short negado = 0;
    if (!RemotoRunGetInstanciasApp(url, enganche, instancias, &negado)) {
        PonMotivo(motivo, MotivoEntrada(negado, url));
        // From a successful login until Continua takes over, each way out has to give the enganche
        // back to the server.
        GetGestorEnganchesClient()->RemotoRunDesconectar(url, enganche, false);
        return nullptr;
    }
    // An empty name matches the first instance; otherwise the name or the box must be equal, case
    // included.
    const auto elegida = std::find_if(instancias.cbegin(), instancias.cend(), [&](const ZCInstanciaApp& i) {
        return aplicacion.isEmpty() || i.m_nombre == aplicacion || i.m_idCaja == aplicacion;
    });
    if (elegida != instancias.cend())
        return Continua(url, usuario, enganche, *elegida, nullptr, motivo);
    PonMotivo(motivo, instancias.isEmpty() ? tr("El servidor %1 no tiene ninguna aplicación para usted.").arg(url)
                                           : tr("El servidor %1 no tiene la aplicación %2.").arg(url, aplicacion));
    GetGestorEnganchesClient()->RemotoRunDesconectar(url, enganche, false);
    return nullptr;
}

std::unique_ptr<ClienteRun> ClienteRun::Continua(const QString& servidor, const QString& usuario,
                                                 const QString& enganche, const ZCInstanciaApp& instancia,
                                                 ZCProgressModalDialog* progreso, QString* motivo)
{
    ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true;
    ZCZatpClientSocket::m_avisaUnaVez = true;
    const QString url = SoloServidor(servidor);
    std::unique_ptr<ClienteRun> cliente(new ClienteRun); // whatever fails from here on, it ends what has been begun
    auto* raiz = new ZCMainSucursalRunApp(nullptr);
    unsigned short error = 0;
    const bool conectado =
        raiz->Conectar(url, enganche, instancia.m_numero, instancia.m_idCaja, &error, false, progreso);
    // Conectar may fail before or after raiz has entered the registry. Once registered it belongs
    // there and goes with the destructor of cliente; deleting it here as well would free it twice.
    if (GetGestorSucursalesRun()->GetSucursalApp(instancia.m_numero) != raiz)
        delete raiz;
    if (!conectado) {
        PonMotivo(motivo, MotivoEntrada(error, url));
        return nullptr;
    }
    // cuenta is read once and not refreshed, so the loop below ends when a password change
    // succeeds, not when the flag clears. If the user gives up, returning null lets cliente take
    // the sessions down.
    ZUser cuenta;
    if (!RemotoRunGetCurrentUser(url, enganche, cuenta, &error)) { // formulas and processes ask who it is
        PonMotivo(motivo, MotivoEntrada(error, url));
        return nullptr;
    }
    // The administrator knows the one that he has given.
    while (cuenta.changePasswordNextConnect() &&
           !DoCambiarContrasenaUsuario(tr("Antes de entrar, elija otra contraseña"), url, enganche, true, progreso,
                                       QString(), nullptr))
        if (QMessageBox::question(progreso, tr("Cambiar contraseña"),
                                  tr("Para entrar hay que cambiar la contraseña. ¿Probar otra vez?")) !=
            QMessageBox::Yes)
            return nullptr;
    // Has to precede Empieza, which opens the mail account under the user name of raiz.
    raiz->SetUsuario(usuario, cuenta);
    cliente->Empieza(raiz);
    return cliente;
}

ClienteRun::ClienteRun()
{
    // The hook belongs to the whole program; the lambda captures nothing, so it does not depend on
    // the life of this client.
    ZCDocumento::lee = [](const QByteArray& bytes) { return ImagenVisible(bytes); };
}

/// The sessions stand, and no other thread works yet.
void ClienteRun::Empieza(ZCMainSucursalRunApp* raiz)
{
    m_raiz = raiz;
    m_hayQueReabrir = false;
    GetGestorSucursalesRun()->m_raiz = raiz;
    GetGestorZMailClient()->AbreCuenta(raiz->GetServidor(), raiz->GetNombreUsuario());
    new LecturasRechazadas(this);
    connect(raiz, &ZCMainSucursalRun::engancheCaducado, this, &ClienteRun::engancheCaducado);
    connect(raiz, &ZCMainSucursalRun::faltaSesion, this, &ClienteRun::faltaSesion);
    connect(raiz, &ZCMainSucursalRun::servidorAusente, this, &ClienteRun::servidorAusente);
    connect(raiz, &ZCMainSucursalRun::sesionAcabada, this, &ClienteRun::sesionAcabada);
    // Created before the sessions are connected to it, but started at the very end, when all
    // receivers are in place.
    m_control = std::make_unique<ZCThreadControlClient>();
    // Direct, so Pregunta runs in the thread that emits the signal, without waiting for an event
    // loop.
    connect(raiz, &ZCMainSucursalRun::hayQuePreguntar, m_control.get(), &ZCThreadControlClient::Pregunta,
            Qt::DirectConnection);
    for (auto i = GetGestorSucursalesRun()->GetIteratorSucursalesDatos(); i.hasNext();) {
        ZCMainSucursalRunData* datos = i.next().value();
        connect(datos, &ZCMainSucursalRun::refrescoCache, this, &ClienteRun::refrescoCache);
        // Direct as well: AnotaVariable may run in the writing thread, since it touches an atomic
        // flag and posts the rest to this object's thread.
        connect(datos, &ZCMainSucursalRunData::refrescoVariableGlobal, this, &ClienteRun::AnotaVariable,
                Qt::DirectConnection);
    }
    for (auto i = GetGestorSucursalesRun()->GetIteratorSucursalesApp(); i.hasNext();)
        connect(i.next().value(), &ZCMainSucursalRun::refrescoCache, this, &ClienteRun::refrescoCache);
    GetGestorRunDll()->InitFromEstibador(raiz->GetServidor());
    GetGestorDispositivosSerie()->ConstruirDispositivos(raiz->GetInstancia()->m_caja);
    raiz->CreaCestas();
    SetServerAdminForJavaScript(new ZServerAdmin_Client(raiz));
    CreateGestorMultitarea()->CrearAllColas();
    CreateGestorTcpServer()->SetApp(QCoreApplication::instance());
    ZCTcpServerThread::m_alAcabar = [] { GetGestorSucursalesRun()->CierraSocketsAllSucursales(); };
    connect(m_control.get(), &ZCThreadControlClient::refrescoCache, this, [this] {
        // After a silence the server may have undone what lists would show as stored.
        if (DiarioTransaccion::TomaSilencio() && DiarioTransaccion::alPerder) {
            m_raiz->TomaPreparada();
            DiarioTransaccion::alPerder(true);
        }
        emit refrescoCache();
    });
    m_control->start();
}

/// A process may write a hundred thousand times while views read once.
void ClienteRun::AnotaVariable(const ZCIdentificadorPrimario& id)
{
    constexpr int msPausa = 1000;
    // The first write sets the flag and starts the pause; those that find it set return at once.
    // Writes at 0, 300 and 900 ms thus give one signal, about a second after the first and with
    // the first one's id.
    if (m_variablePendiente.exchange(true))
        return;
    const auto avisa = [this, id] {
        m_variablePendiente = false; // what views write meanwhile is news again
        emit refrescoVariableGlobal(id);
    };
    // Queued, because a timer needs a thread with an event loop and the writer's may have none.
    QMetaObject::invokeMethod(
        this, [this, avisa] { QTimer::singleShot(msPausa, this, avisa); }, Qt::QueuedConnection);
}

ClienteRun::~ClienteRun()
{
    // Whatever uses the sessions stops before they are deleted: services first, then threads, idle
    // connections, mail and queues. It also runs for a client that never reached Empieza, where
    // m_raiz is null and there may be no TCP service manager.
    if (ZCGestorTcpServer* servicios = GetGestorTcpServer())
        servicios->Acaba();
    HiloCliente::AcabaTodos();
    EnlacesOciosos::Cierra();
    EntregaCorreo();
    delete GetGestorMultitarea();
    GetGestorSucursalesRun()->DeleteAllSucursalesRun();
}

/// What has been written since the last exchange. A server that does not answer gets it next time.
void ClienteRun::EntregaCorreo() const
{
    constexpr int ms = 2000;
    QList<ZCZatpMail*> esperan;
    GetGestorZMailClient()->GetZMailsEnviar(esperan);
    if (!m_raiz || esperan.isEmpty())
        return;
    // Limits the wait to two seconds while it is in scope, so that a dead server cannot hold up
    // the end of the program; the result of the exchange is not looked at.
    const PlazoDeEspera plazo(ms);
    RemotoAdminSendReceiveZMail(m_raiz->GetServidor(), m_raiz->GetEnganche());
}

std::unique_ptr<ZCClientFicha> ClienteRun::NuevaFicha(const char* tabla) const
{
    for (auto i = GetGestorSucursalesRun()->GetIteratorSucursalesDatos(); i.hasNext();) {
        auto ficha = std::make_unique<ZCClientFicha>(i.next().value(), ZCIdentificadorPrimario(tabla));
        // A record without GetRegistro() means that this data box lacks the table, so the next one
        // is tried; the first box that has it wins.
        if (ficha->GetRegistro())
            return ficha;
    }
    return nullptr;
}

// Static, so it can be asked without a client at hand; a new Empieza clears it.
bool ClienteRun::m_hayQueReabrir = false;

bool ClienteRun::Renueva(const QString& enganche, QString* motivo)
{
    QSet<ZCMainSucursalRun*> renovadas;
    // The account is read only after the connection has been renewed, and both steps report
    // through the same error, which the branches below sort out.
    unsigned short error = m_raiz->RenuevaConexion(enganche, false, renovadas);
    ZUser cuenta; // what it may do has perhaps changed
    if (!error && RemotoRunGetCurrentUser(m_raiz->GetServidor(), enganche, cuenta, &error))
        m_raiz->SetUsuario(m_raiz->GetNombreUsuario(), cuenta);
    if (error == ErrorZatp::errorCajaDesconocida) {
        m_hayQueReabrir = true;
        // What is open here would write by the layouts of before.
        GetGestorEnganchesClient()->RemotoRunDesconectar(m_raiz->GetServidor(), enganche, true);
        PonMotivo(motivo, tr("La aplicación ha cambiado en el servidor. Cierre el programa y vuelva a abrirlo."));
        return false;
    }
    if (error) {
        m_raiz->m_caducado = false; // whoever asks the server next finds out, and the user is asked again
        PonMotivo(motivo, MotivoEntrada(error, m_raiz->GetServidor()));
        return false;
    }
    for (auto i = GetGestorSucursalesRun()->GetIteratorSucursalesDatos(); i.hasNext();) {
        i.next().value()->VaciaCaches();
        // next() has already stepped on, and value() gives the session that was just passed, so
        // both calls reach the same one.
        i.value()->AvisaDeTodas();
    }
    m_raiz->m_caducado = false;
    EnlacesOciosos::Cierra();
    // A session's transactions end with it.
    DiarioTransaccion::PierdeTodas();
    // The journals must be marked lost before alPerder runs, because its handler is to find their
    // new states. The refresh comes last, when caches are empty and nothing old can be shown.
    GetGestorSucursalesRun()->OlvidaAnotadas();
    if (DiarioTransaccion::alPerder)
        DiarioTransaccion::alPerder(false);
    emit refrescoCache();
    return true;
}

#include "moc_ClienteRun.cpp"
