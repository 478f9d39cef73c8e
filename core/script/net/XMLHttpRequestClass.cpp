/*
 * Runs one HTTP request at a time for a script, with a new network manager for each sending. open
 * fills m_peticion, send passes through Empieza to Envia, and Envia ties the reply's signals to
 * the handlers. A redirection leads from AlLlegarCabeceras back to Envia; an answer, a timeout, an
 * oversized download or a cancelled wait ends in Termina, which sets the result and then tells the
 * script. Callbacks run in the midst of these steps and may delete the object or open it anew, so
 * a handler that goes on after one checks a QPointer and m_vuelta first.
 */
#include "core/script/net/XMLHttpRequestClass.h"

#include "core/process/PerdidasDeRun.h"
#include "core/process/ZCProcesador.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZByteArrayClass.h"
#include "core/script/net/CabecerasHttp.h"
#include "core/script/net/CuerpoDeUnaVez.h"
#include "core/values/Hilos.h"
#include "core/values/Lectura.h"
#include "core/values/ZCNetworkAccessManager.h"

#include <QCoreApplication>
#include <QNetworkCookieJar>
#include <QRegularExpression>
#include <QTextCodec>

#include <utility>

namespace {

constexpr int msSinPlazo = 30 * 60 * 1000;
constexpr int msEntreMiradasRed = 50;
constexpr int maximoRedirecciones = 5;

bool SoloPregunta(const QByteArray& metodo)
{
    const QByteArray m = metodo.toUpper();
    return m == "GET" || m == "HEAD" || m == "OPTIONS";
}

bool EsDeLaWeb(const QUrl& url)
{
    return (url.scheme() == QLatin1String("http") || url.scheme() == QLatin1String("https")) && !url.host().isEmpty();
}

/// Whether what proves who asks may also be told at the new address.
bool EsDeConfianza(const QUrl& antes, const QUrl& ahora)
{
    const QString cifrado = QStringLiteral("https");
    return antes.host() == ahora.host() && (antes.scheme() != cifrado || ahora.scheme() == cifrado);
}

/// Whether what has been sent has been taken, and the new address only shows what has become of it. Who names another
/// server, or another address for good, has not taken it.
bool EstaTomado(int estado, const QByteArray& metodo, const QUrl& antes, const QUrl& ahora)
{
    // A POST answered with 302 to another path on the same scheme, host and port becomes a GET
    // there. The same 302 to another host, or a 307, repeats the POST with its body.
    constexpr int mireAlli = 303, estaAlli = 302;
    constexpr QUrl::FormattingOptions sinRuta = QUrl::RemovePath | QUrl::RemoveQuery | QUrl::RemoveFragment;
    return estado == mireAlli ||
           (estado == estaAlli && metodo.toUpper() == "POST" && antes.adjusted(sinRuta) == ahora.adjusted(sinRuta));
}

/// Nobody knows whether there was an answer, or the whole of it.
bool EsDeLaLinea(int error) { return error > QNetworkReply::NoError && error < 100; }

} // namespace

// Handlers hold one of these on the stack. While the count is above zero, SueltaRed leaves the
// manager to the event loop, because deleting the sender inside its own signal could crash on
// return.
class XMLHttpRequestClass::EnSenal
{
public:
    explicit EnSenal(XMLHttpRequestClass* suya) : m_suya(suya) { ++suya->m_senales; }
    EnSenal(const EnSenal&) = delete;
    EnSenal& operator=(const EnSenal&) = delete;
    ~EnSenal()
    {
        if (m_suya)
            --m_suya->m_senales;
    }

private:
    const QPointer<XMLHttpRequestClass> m_suya;
};

XMLHttpRequestClass::XMLHttpRequestClass(QScriptEngine* motor)
    : m_motor(motor), m_galletas(new QNetworkCookieJar(this)), m_resultado(QString()),
      m_alVencer(QScriptValue::NullValue), m_alCambiar(QScriptValue::NullValue)
{
    m_plazo.setSingleShot(true);
    connect(&m_plazo, &QTimer::timeout, this, &XMLHttpRequestClass::AlVencer);
}

XMLHttpRequestClass::~XMLHttpRequestClass()
{
    m_yo = QScriptValue();
    // Must come before Corta, which would abort the reply. SigueSola takes m_respuesta and m_red
    // away, so the two calls below then find nothing to stop.
    if (m_respuesta && m_respuesta->isRunning() && !SoloPregunta(m_metodo))
        SigueSola();
    Corta();
    SueltaRed();
}

/// The run has ended, and nobody waits for the answer. What it has sent arrives all the same.
void XMLHttpRequestClass::SigueSola()
{
    ZCNetworkAccessManager* const red = m_red.release();
    // The manager now lives until the reply finishes or the rest of the timeout has passed,
    // whichever is first. The body device is its child and goes along; the cookie jar has to be
    // moved, or it would die with this object.
    red->setParent(QCoreApplication::instance());
    m_galletas->setParent(red);
    connect(std::exchange(m_respuesta, nullptr), &QNetworkReply::finished, red, &QObject::deleteLater);
    QTimer::singleShot(m_plazo.remainingTime(), red, &QObject::deleteLater);
}

int XMLHttpRequestClass::status() const
{
    return m_respuesta ? m_respuesta->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt() : 0;
}

QString XMLHttpRequestClass::statusText() const
{
    return m_respuesta ? m_respuesta->attribute(QNetworkRequest::HttpReasonPhraseAttribute).toString() : QString();
}

// The request

void XMLHttpRequestClass::open(const QString& method, const QString& url, bool async, const QString& username,
                               const QString& password)
{
    const QByteArray metodo = method.toLatin1();
    if ((m_estado != Sin && !m_usada) || !CabeEnCabecera(metodo) || metodo.contains(' '))
        return;
    if (m_usada) {
        // Before m_usada is cleared, since OlvidaCabeceras does nothing without it.
        OlvidaCabeceras();
        m_usada = false;
        ++m_vuelta;
        SueltaRed();
        m_recibido.clear();
        m_resultado = QString();
        m_error = 0;
        // Set directly, so that no callback hears of it, and PonEstado below sees a change even
        // after an earlier open.
        m_estado = Sin;
    }
    m_asincrona = async;
    m_metodo = metodo;
    QUrl destino(url);
    if (!username.isEmpty())
        destino.setUserName(username, QUrl::DecodedMode);
    if (!password.isEmpty())
        destino.setPassword(password, QUrl::DecodedMode);
    m_quien = destino;
    destino.setUserInfo(QString());
    m_peticion.setUrl(destino);
    PonEstado(Abierta);
}

void XMLHttpRequestClass::setRequestHeader(const QString& name, const QString& value)
{
    const QByteArray nombre = name.toLatin1(), valor = value.toLatin1();
    // The first header set after a request has ended drops those of the old one. Since this also
    // clears m_enviadas, an open that follows keeps the new headers.
    OlvidaCabeceras();
    if (!nombre.isEmpty() && CabeEnCabecera(nombre) && CabeEnCabecera(valor))
        m_peticion.setRawHeader(nombre, valor);
}

void XMLHttpRequestClass::send(const QScriptValue& data)
{
    if (!data.isValid() || data.isNull() || data.isUndefined())
        Empieza({});
    else
        Empieza(data.isObject() ? qscriptvalue_cast<QByteArray>(data) : data.toString().toUtf8());
}

void XMLHttpRequestClass::Empieza(const QByteArray& cuerpo)
{
    // The state stays Abierta until the first bytes come, so m_respuesta is what shows that a
    // request has already been sent.
    if (m_estado != Abierta || m_respuesta)
        return;
    m_cuerpo = cuerpo;
    m_redirecciones = 0;
    m_enviadas = true;
    // Taken only if the running script call has this very object as its this. Corta and Termina
    // clear it, so functions that go on after them keep a copy of their own.
    if (const QScriptValue yo = m_motor ? m_motor->currentContext()->thisObject() : QScriptValue();
        yo.toQObject() == this)
        m_yo = yo;
    if (!SoloPregunta(m_metodo))
        ZCProcesador::AnotaHecho();
    Envia();
    // A thread of its own may end with the run, and what has not left by then never does.
    if (!m_asincrona || (!SoloPregunta(m_metodo) && !isGuiThread()))
        waitForRequestComplete();
}

void XMLHttpRequestClass::Envia()
{
    // A new one each time: what it has told somebody who asks for a password may be good once.
    SueltaRed();
    m_contestada = false;
    m_red = std::make_unique<ZCNetworkAccessManager>();
    m_red->setCookieJar(m_galletas);
    // setCookieJar makes the manager the jar's parent. Without taking it back, the jar would be
    // deleted with the manager at the next sending.
    m_galletas->setParent(this);
    // Qt tells that it is asked for a password when it has none itself. Then the body has to be sent again.
    m_proxy = m_red->GetProxyHacia(m_peticion.url());
    if (m_proxy.type() == QNetworkProxy::HttpProxy || m_proxy.type() == QNetworkProxy::HttpCachingProxy) {
        QNetworkProxy sinUsuario = m_proxy;
        sinUsuario.setUser(QString());
        sinUsuario.setPassword(QString());
        m_red->setProxy(sinUsuario);
    }
    connect(m_red.get(), &QNetworkAccessManager::authenticationRequired, this, &XMLHttpRequestClass::Contesta);
    connect(m_red.get(), &QNetworkAccessManager::proxyAuthenticationRequired, this,
            [this](const QNetworkProxy&, QAuthenticator* quien) { ContestaAlProxy(quien); });
    const bool unaVez = !m_cuerpo.isNull() || !SoloPregunta(m_metodo);
    m_enviandose = unaVez ? new CuerpoDeUnaVez(EnMemoria(m_cuerpo), m_red.get()) : nullptr;
    m_respuesta = m_red->sendCustomRequest(m_peticion, m_metodo, m_enviandose);
    connect(m_respuesta, &QNetworkReply::finished, this, &XMLHttpRequestClass::AlAcabar);
    connect(m_respuesta, &QNetworkReply::downloadProgress, this, &XMLHttpRequestClass::AlProgresar);
    connect(m_respuesta, &QNetworkReply::metaDataChanged, this, &XMLHttpRequestClass::AlLlegarCabeceras);
    // Starts anew at each redirection: with a timeout of 2000 and two redirections, nearly 6000 ms
    // may pass.
    m_plazo.start(m_ms < 1 ? msSinPlazo : m_ms);
}

void XMLHttpRequestClass::SueltaRed()
{
    m_respuesta = nullptr;
    // Inside a network signal the manager is deleted later, otherwise at once. m_respuesta is
    // cleared above because with deleteLater the old reply lives on for a while.
    if (m_senales && m_red)
        m_red.release()->deleteLater();
    m_red.reset();
}

void XMLHttpRequestClass::OlvidaCabeceras()
{
    if (m_usada && std::exchange(m_enviadas, false))
        m_peticion = QNetworkRequest();
}

/// Once. A second question says that the password is wrong.
void XMLHttpRequestClass::Contesta(const QNetworkReply* respuesta, QAuthenticator* quien)
{
    // The exchange stands last, so that a question from another host does not use up the one
    // answer. Envia allows one again for each sending.
    if (m_quien.userName().isEmpty() || !EsDeConfianza(m_quien, respuesta->url()) || std::exchange(m_contestada, true))
        return;
    quien->setUser(m_quien.userName(QUrl::FullyDecoded));
    quien->setPassword(m_quien.password(QUrl::FullyDecoded));
    if (m_enviandose)
        m_enviandose->DejaVolver();
}

void XMLHttpRequestClass::ContestaAlProxy(QAuthenticator* quien)
{
    if (m_proxy.user().isEmpty())
        return;
    quien->setUser(m_proxy.user());
    quien->setPassword(m_proxy.password());
    m_proxy.setUser(QString());
    if (m_enviandose)
        m_enviandose->DejaVolver();
}

void XMLHttpRequestClass::abort()
{
    m_usada = m_usada || m_estado != Sin;
    Corta();
}

void XMLHttpRequestClass::Corta()
{
    m_plazo.stop();
    if (QNetworkReply* const respuesta = m_respuesta) {
        m_respuesta = nullptr;
        // abort emits finished at once, and AlAcabar must not take that for an answer.
        respuesta->disconnect(this);
        respuesta->abort();
        respuesta->deleteLater(); // it may be its own signal that has come here
    }
    m_yo = QScriptValue();
}

// While it is under way. A callback may do anything, also give the request up.

void XMLHttpRequestClass::AlProgresar(qint64 recibidos)
{
    const QPointer<XMLHttpRequestClass> vive(this);
    const EnSenal senal(this);
    const QScriptValue yo = m_yo;
    const int vuelta = m_vuelta;
    if (recibidos > ZByteArrayClass::tamanoMaximo) {
        Corta();
        Termina(QNetworkReply::UnknownContentError);
        return;
    }
    // Without a timeout any progress starts the half hour again; a timeout above 0 runs on and
    // limits the whole transfer.
    if (m_ms == 0)
        m_plazo.start(msSinPlazo);
    if (m_estado != Abierta || recibidos < 1)
        return;
    PonEstado(ConCabeceras);
    if (vive && m_respuesta && m_vuelta == vuelta)
        PonEstado(Llegando);
}

void XMLHttpRequestClass::AlLlegarCabeceras()
{
    const QVariant destino = m_respuesta->attribute(QNetworkRequest::RedirectionTargetAttribute);
    const QUrl antes = m_peticion.url(), ahora = antes.resolved(destino.toUrl());
    // With no target, a sixth redirection or another scheme such as ftp, the reply runs on and its
    // own status becomes the answer.
    if (!destino.isValid() || m_redirecciones >= maximoRedirecciones || !EsDeLaWeb(ahora))
        return;
    ++m_redirecciones;
    // status reads the reply, so this has to be asked before Corta drops it.
    const bool tomado = EstaTomado(status(), m_metodo, antes, ahora);
    const EnSenal senal(this);
    const QScriptValue yo = m_yo;
    Corta();
    m_yo = yo;
    if (!EsDeConfianza(antes, ahora)) {
        m_peticion.setRawHeader("Authorization", QByteArray());
        m_peticion.setRawHeader("Cookie", QByteArray());
    }
    if (tomado) {
        if (!SoloPregunta(m_metodo))
            m_metodo = "GET";
        m_cuerpo = QByteArray();
        m_peticion.setRawHeader("Content-Type", QByteArray());
        m_peticion.setRawHeader("Content-Length", QByteArray());
    }
    m_peticion.setUrl(ahora);
    Envia();
}

void XMLHttpRequestClass::AlAcabar()
{
    if (!m_respuesta)
        return;
    const EnSenal senal(this);
    // The body is read only here, so responseText is empty while the state is Llegando.
    m_recibido += m_respuesta->readAll();
    const int error = m_respuesta->error();
    // A body that could not be sent twice leaves the outcome open. As RemoteHostClosedError it
    // counts as an error of the line, and the response becomes null.
    Termina(error == QNetworkReply::ContentReSendError ? QNetworkReply::RemoteHostClosedError : error);
}

void XMLHttpRequestClass::AlVencer()
{
    const QPointer<XMLHttpRequestClass> vive(this);
    const QScriptValue yo = m_yo;
    const int vuelta = m_vuelta;
    // Runs before the reply is cut, so headers that have come can still be read. If the callback
    // aborts and opens another request, m_vuelta has moved on and the new one is not ended here.
    Llama(m_alVencer);
    if (!vive || m_vuelta != vuelta)
        return;
    Corta();
    Termina(QNetworkReply::TimeoutError);
}

void XMLHttpRequestClass::Termina(int error)
{
    const QPointer<XMLHttpRequestClass> vive(this);
    const QScriptValue yo = m_yo;
    const int vuelta = m_vuelta;
    m_plazo.stop();
    m_yo = QScriptValue();
    m_error = error;
    // A timeout (4) gives null, status 0 and no headers. A 404 arrives as ContentNotFoundError
    // (203), so its reply stays and the script can read status, headers and body.
    if (EsDeLaLinea(error)) {
        m_recibido.clear();
        Corta();
    }
    m_resultado = EsDeLaLinea(error) ? QScriptValue(QScriptValue::NullValue) : Resultado();
    if (!m_recibido.isEmpty())
        PerdidasDeRun::AnotaLeido();
    // Before the callback, so that it may call open for the next request; then requestComplete is
    // not emitted for the old one.
    m_usada = true;
    PonEstado(Acabada);
    if (vive && m_vuelta == vuelta)
        emit requestComplete();
}

QScriptValue XMLHttpRequestClass::Resultado() const
{
    if (m_motor && m_tipo == QLatin1String("json")) {
        // The error of a text that is none stays in there.
        QScriptValue lee = m_motor->evaluate(
            QStringLiteral("(function(t) { try { return JSON.parse(t); } catch (e) { return null; } })"));
        return lee.call(QScriptValue(), QScriptValueList{responseText()});
    }
    if (m_motor && m_tipo == QLatin1String("arraybuffer"))
        return m_motor->toScriptValue(m_recibido);
    return responseText();
}

void XMLHttpRequestClass::PonEstado(Estado estado)
{
    if (m_estado == estado)
        return;
    m_estado = estado;
    Llama(m_alCambiar);
}

void XMLHttpRequestClass::Llama(QScriptValue funcion)
{
    if (funcion.isFunction())
        funcion.call(QScriptValue(QScriptValue::NullValue));
}

// Waiting

void XMLHttpRequestClass::waitForRequestComplete()
{
    // Its callbacks may end it.
    const QPointer<XMLHttpRequestClass> vive(this);
    // vive is asked first, because the members are gone with the object. An abort counts as done:
    // m_respuesta is null then.
    const auto acabada = [&] { return !vive || m_estado == Acabada || !m_respuesta; };
    if (acabada())
        return;
    // WaitForMoreEvents sleeps until something happens; this wakes it every 50 ms so that
    // EsperaHasta gets to look again.
    QTimer tic;
    tic.start(msEntreMiradasRed);
    const auto mira = [&] {
        if (!acabada())
            DejaPasarSucesos(QEventLoop::ExcludeUserInputEvents | QEventLoop::WaitForMoreEvents);
        return acabada();
    };
    if (ZCProcesador::EsperaHasta(mira, tr("la respuesta de %1").arg(m_peticion.url().host())) || !vive)
        return;
    Corta();
    Termina(QNetworkReply::OperationCanceledError);
}

void XMLHttpRequestClass::processEvents() { DejaPasarSucesos(QEventLoop::ExcludeUserInputEvents); }

// The answer

QString XMLHttpRequestClass::responseText() const
{
    // Ends at the first zero byte: ab, zero, cd gives ab. The arraybuffer response keeps all five.
    const QByteArray texto(m_recibido.constData());
    QTextCodec::ConverterState estado;
    const QString enUtf8 = QTextCodec::codecForName("UTF-8")->toUnicode(texto.constData(), texto.size(), &estado);
    // The byte E9 followed by a space, é in Latin-1, is invalid in UTF-8, and then the charset of
    // Content-Type decides. A missing or unknown charset falls back to the UTF-8 text with
    // replacement characters.
    if (!estado.invalidChars && !estado.remainingChars)
        return enUtf8;
    const QString tipo = m_respuesta ? m_respuesta->header(QNetworkRequest::ContentTypeHeader).toString() : QString();
    static const QRegularExpression conJuego(QStringLiteral("charset\\s*=\\s*[\"']?([^\"';\\s]+)"),
                                             QRegularExpression::CaseInsensitiveOption);
    const QTextCodec* codec = QTextCodec::codecForName(conJuego.match(tipo).captured(1).toLatin1());
    return codec ? codec->toUnicode(texto) : enUtf8;
}

QString XMLHttpRequestClass::getAllResponseHeaders() const
{
    QByteArray todas;
    if (m_respuesta)
        for (const QNetworkReply::RawHeaderPair& cabecera : m_respuesta->rawHeaderPairs())
            todas += cabecera.first + ": " + cabecera.second + '\n';
    return QString::fromUtf8(todas.constData());
}

QScriptValue XMLHttpRequestClass::getResponseHeader(const QString& name) const
{
    const QByteArray nombre = name.toLatin1();
    return m_respuesta && m_respuesta->hasRawHeader(nombre)
               ? QScriptValue(QString::fromUtf8(m_respuesta->rawHeader(nombre).constData()))
               : QScriptValue(QScriptValue::NullValue);
}

static QScriptValue mySpecialXMLHttpRequestConstructor(QScriptContext*, QScriptEngine* motor)
{
    return motor->newQObject(new XMLHttpRequestClass(motor), QScriptEngine::ScriptOwnership);
}

void registerXMLHttpRequestClass(QScriptEngine* motor)
{
    RegistraClaseScript<XMLHttpRequestClass>(motor, "XMLHttpRequest", mySpecialXMLHttpRequestConstructor);
}

#include "moc_XMLHttpRequestClass.cpp"
