#pragma once

#include <QEventLoop>
#include <QNetworkProxy>
#include <QNetworkReply>
#include <QNetworkRequest>
#include <QPointer>
#include <QScriptValue>
#include <QTimer>

#include <memory>

class CuerpoDeUnaVez;
class QAuthenticator;
class QNetworkCookieJar;
class QScriptEngine;
class ZCNetworkAccessManager;

/// The XMLHttpRequest that scripts know from browsers. One object serves one request after the other.
///
/// A request that is waited for can be cancelled by the user, and ends with the run. Redirections are followed over the
/// web only, five times, and other hosts hear nothing of passwords and cookies.
class XMLHttpRequestClass : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QScriptValue response READ response)
    Q_PROPERTY(QString responseText READ responseText)
    Q_PROPERTY(QString responseType READ responseType WRITE setResponseType)
    Q_PROPERTY(int status READ status)
    Q_PROPERTY(QString statusText READ statusText)
    Q_PROPERTY(int readyState READ readyState)
    Q_PROPERTY(int errorCode READ errorCode)
    Q_PROPERTY(int timeout READ timeout WRITE setTimeout)
    Q_PROPERTY(int UNSENT READ unsent CONSTANT)
    Q_PROPERTY(int OPENED READ opened CONSTANT)
    Q_PROPERTY(int HEADERS_RECEIVED READ headersReceived CONSTANT)
    Q_PROPERTY(int LOADING READ loading CONSTANT)
    Q_PROPERTY(int DONE READ done CONSTANT)
    Q_PROPERTY(QScriptValue ontimeout READ ontimeout WRITE setOntimeout)
    Q_PROPERTY(QScriptValue onreadystatechange READ onreadystatechange WRITE setOnreadystatechange)
public:
    /// Without an engine there are no callbacks, and the response is a text.
    explicit XMLHttpRequestClass(QScriptEngine* motor);
    ~XMLHttpRequestClass() override;

    QScriptValue response() const { return m_resultado; }
    /// In UTF-8, or else as the answer says.
    QString responseText() const;
    /// "json", "arraybuffer", or anything else for text
    QString responseType() const { return m_tipo; }
    void setResponseType(const QString& tipo) { m_tipo = tipo; }
    int status() const;
    QString statusText() const;
    int readyState() const { return m_estado; }
    /// As Qt numbers the errors of replies
    int errorCode() const { return m_error; }
    /// Milliseconds; below 1 it is half an hour without anything new.
    int timeout() const { return m_ms; }
    void setTimeout(int ms) { m_ms = ms; }
    int unsent() const { return Sin; }
    int opened() const { return Abierta; }
    int headersReceived() const { return ConCabeceras; }
    int loading() const { return Llegando; }
    int done() const { return Acabada; }
    QScriptValue ontimeout() const { return m_alVencer; }
    void setOntimeout(const QScriptValue& f) { m_alVencer = f; }
    QScriptValue onreadystatechange() const { return m_alCambiar; }
    void setOnreadystatechange(const QScriptValue& f) { m_alCambiar = f; }

public slots:
    /// Begins another request when there has been one; before that the first address stays.
    void open(const QString& method, const QString& url, bool async = true, const QString& username = QString(),
              const QString& password = QString());
    void setRequestHeader(const QString& name, const QString& value);
    void send() { send(QScriptValue()); }
    void send(const QScriptValue& data);
    /// What waits for the request goes on.
    void abort();
    QString getAllResponseHeaders() const;
    /// Null when there is no such header.
    QScriptValue getResponseHeader(const QString& name) const;
    void waitForRequestComplete();
    void processEvents();

signals:
    /// For scripts: the answer is there.
    void requestComplete();

protected:
    const QByteArray& GetRecibido() const { return m_recibido; }
    /// Sends it; null without a body.
    void Empieza(const QByteArray& cuerpo);

private:
    enum Estado : int { Sin, Abierta, ConCabeceras, Llegando, Acabada };

    /// While a signal of the network is at work, whose sender must stay.
    class EnSenal;

    void Envia();
    void Corta();
    void SigueSola();
    void SueltaRed();
    void OlvidaCabeceras();
    void Contesta(const QNetworkReply*, QAuthenticator*);
    void ContestaAlProxy(QAuthenticator*);
    void AlProgresar(qint64 recibidos);
    void AlLlegarCabeceras();
    void AlAcabar();
    void AlVencer();
    void Termina(int error);
    void PonEstado(Estado);
    void Llama(QScriptValue funcion);
    QScriptValue Resultado() const;

    const QPointer<QScriptEngine> m_motor;
    bool m_asincrona = true;
    QByteArray m_metodo;
    QString m_tipo;
    QEventLoop m_sucesos;                          ///< before the timer, which needs the thread's events
    std::unique_ptr<ZCNetworkAccessManager> m_red; ///< has a thread of its own, so only when something is sent
    QNetworkRequest m_peticion;
    QPointer<QNetworkReply> m_respuesta;
    QByteArray m_cuerpo; ///< null when there is none
    QPointer<CuerpoDeUnaVez> m_enviandose;
    QNetworkCookieJar* const m_galletas;
    QNetworkProxy m_proxy;
    QUrl m_quien; ///< where the password is for, with it
    QByteArray m_recibido;
    QScriptValue m_resultado;
    QScriptValue m_alVencer, m_alCambiar;
    QScriptValue m_yo; ///< while it is under way, the engine does not collect it
    Estado m_estado = Sin;
    int m_error = 0;
    int m_ms = 0;
    QTimer m_plazo;
    int m_redirecciones = 0;
    int m_senales = 0;
    int m_vuelta = 0;          ///< how many requests have begun
    bool m_usada = false;      ///< the last one has ended
    bool m_enviadas = false;   ///< the headers were for the last one
    bool m_contestada = false; ///< the password has been told
};

void registerXMLHttpRequestClass(QScriptEngine*);
