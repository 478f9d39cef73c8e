#include "core/script/net/XMLHttpRequestClass.h"

#include "core/process/ZCProcesador.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZByteArrayClass.h"
#include "core/script/net/CabecerasHttp.h"
#include "core/values/Lectura.h"
#include "core/values/ZCNetworkAccessManager.h"

#include <QBuffer>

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

} // namespace

XMLHttpRequestClass::XMLHttpRequestClass(QScriptEngine* motor)
    : m_motor(motor), m_resultado(QString()), m_alVencer(QScriptValue::NullValue), m_alCambiar(QScriptValue::NullValue)
{
    m_plazo.setSingleShot(true);
    connect(&m_plazo, &QTimer::timeout, this, &XMLHttpRequestClass::AlVencer);
}

XMLHttpRequestClass::~XMLHttpRequestClass()
{
    m_yo = QScriptValue();
    abort();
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
    if (m_estado != Sin || !CabeEnCabecera(metodo) || metodo.contains(' '))
        return;
    m_asincrona = async;
    m_metodo = metodo;
    QUrl destino(url);
    if (!username.isEmpty())
        destino.setUserName(username, QUrl::DecodedMode);
    if (!password.isEmpty())
        destino.setPassword(password, QUrl::DecodedMode);
    m_peticion.setUrl(destino);
    PonEstado(Abierta);
}

void XMLHttpRequestClass::setRequestHeader(const QString& name, const QString& value)
{
    const QByteArray nombre = name.toLatin1(), valor = value.toLatin1();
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
    if (m_estado != Abierta || m_respuesta)
        return;
    if (!cuerpo.isNull()) {
        delete m_cuerpo;
        m_cuerpo = new QBuffer(this);
        m_cuerpo->setData(cuerpo);
        m_cuerpo->open(QIODevice::ReadOnly);
    }
    if (const QScriptValue yo = m_motor ? m_motor->currentContext()->thisObject() : QScriptValue();
        yo.toQObject() == this)
        m_yo = yo;
    if (!SoloPregunta(m_metodo))
        ZCProcesador::AnotaHecho();
    Envia();
    if (!m_asincrona)
        waitForRequestComplete();
}

void XMLHttpRequestClass::Envia()
{
    if (!m_red)
        m_red = std::make_unique<ZCNetworkAccessManager>();
    if (m_cuerpo)
        m_cuerpo->seek(0);
    m_respuesta = m_red->sendCustomRequest(m_peticion, m_metodo, m_cuerpo);
    connect(m_respuesta, &QNetworkReply::finished, this, &XMLHttpRequestClass::AlAcabar);
    connect(m_respuesta, &QNetworkReply::downloadProgress, this, &XMLHttpRequestClass::AlProgresar);
    connect(m_respuesta, &QNetworkReply::metaDataChanged, this, &XMLHttpRequestClass::AlLlegarCabeceras);
    m_plazo.start(m_ms < 1 ? msSinPlazo : m_ms);
}

void XMLHttpRequestClass::abort()
{
    m_plazo.stop();
    if (QNetworkReply* const respuesta = m_respuesta) {
        m_respuesta = nullptr;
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
    const QScriptValue yo = m_yo;
    if (recibidos > ZByteArrayClass::tamanoMaximo) {
        abort();
        Termina(QNetworkReply::UnknownContentError);
        return;
    }
    if (m_ms == 0)
        m_plazo.start(msSinPlazo);
    if (m_estado != Abierta || recibidos < 1)
        return;
    PonEstado(ConCabeceras);
    if (vive && m_respuesta)
        PonEstado(Llegando);
}

void XMLHttpRequestClass::AlLlegarCabeceras()
{
    const QVariant destino = m_respuesta->attribute(QNetworkRequest::RedirectionTargetAttribute);
    const QUrl antes = m_peticion.url(), ahora = antes.resolved(destino.toUrl());
    if (!destino.isValid() || m_redirecciones >= maximoRedirecciones || !EsDeLaWeb(ahora))
        return;
    ++m_redirecciones;
    const QScriptValue yo = m_yo;
    abort();
    m_yo = yo;
    if (!EsDeConfianza(antes, ahora)) {
        m_peticion.setRawHeader("Authorization", QByteArray());
        m_peticion.setRawHeader("Cookie", QByteArray());
    }
    m_peticion.setUrl(ahora);
    Envia();
}

void XMLHttpRequestClass::AlAcabar()
{
    if (!m_respuesta)
        return;
    m_recibido += m_respuesta->readAll();
    Termina(m_respuesta->error());
}

void XMLHttpRequestClass::AlVencer()
{
    const QPointer<XMLHttpRequestClass> vive(this);
    const QScriptValue yo = m_yo;
    Llama(m_alVencer);
    if (!vive)
        return;
    abort();
    Termina(QNetworkReply::TimeoutError);
}

void XMLHttpRequestClass::Termina(int error)
{
    const QPointer<XMLHttpRequestClass> vive(this);
    const QScriptValue yo = m_yo;
    m_plazo.stop();
    m_yo = QScriptValue();
    m_error = error;
    m_resultado = Resultado();
    PonEstado(Acabada);
    if (vive)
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
    const auto acabada = [&] { return !vive || m_estado == Acabada || !m_respuesta; };
    if (acabada())
        return;
    QTimer tic;
    tic.start(msEntreMiradasRed);
    const auto mira = [&] {
        if (!acabada())
            DejaPasarSucesos(QEventLoop::ExcludeUserInputEvents | QEventLoop::WaitForMoreEvents);
        return acabada();
    };
    if (ZCProcesador::EsperaHasta(mira, tr("la respuesta de %1").arg(m_peticion.url().host())) || !vive)
        return;
    abort();
    Termina(QNetworkReply::OperationCanceledError);
}

void XMLHttpRequestClass::processEvents() { DejaPasarSucesos(QEventLoop::ExcludeUserInputEvents); }

// The answer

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
