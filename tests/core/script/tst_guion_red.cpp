/*
 * Runs small scripts in a QScriptEngine against a ServidorWeb in the same process, then compares
 * both ends: the value the script gives back and the raw requests kept in peticiones. A test fills
 * respuestas with a reply per path, calls Prepara to put the script functions and the address into
 * the engine, and evaluates its script. Two routes out are covered: XMLHttpRequest, and
 * theNetAccessManager, which reports to a ReceptorDePrueba. Server and tests share one thread, so
 * whoever waits must keep its event loop running. Proxy settings, the proxy factory and the
 * waiting function belong to the whole process and are put back by the test that changes them.
 */
#include "tests/core/script/ServidorWeb.h"

#include "core/script/FuncionesScript.h"
#include "core/script/ZByteArrayClass.h"
#include "core/script/ZNetAccessManager.h"
#include "core/script/net/ZNetReceiver.h"
#include "core/values/Espera.h"
#include "core/values/ProxyAjustes.h"

#include <QScopeGuard>
#include <QScriptEngine>
#include <QSettings>
#include <QtTest>

#include <atomic>
#include <thread>

/// Notes what it hears.
class ReceptorDePrueba : public ZNetReceiver
{
    Q_OBJECT
public:
    // Grows with each piece that arrives, so a comparison makes sense only once acabado is true.
    QByteArray recibido;
    bool acabado = false;

protected slots:
    void downloadProgress(qint64, qint64) override {}
    // Tests wait on this flag even where the server hangs up, so it must also come after an error,
    // not just after a good answer.
    void downloadFinished() override { acabado = true; }
    // readAll takes only what has come since the last call, so the pieces are appended. Assigning
    // would keep just the last one of a split answer.
    void downloadReadyRead() override { recibido += m_respuesta->readAll(); }
    void downloadError(QNetworkReply::NetworkError) override {}
};

/// Requests of scripts to a web server. `u` is its address.
class tst_guion_red : public QObject
{
    Q_OBJECT
private slots:
    // Qt Test finds these slots by name and runs the one ending in _data first, to fill the table
    // for its namesake. Renaming one of a pair means renaming the other.
    void pide_data();
    void pide();
    void loEnviadoLlegaUnaVez_data();
    void loEnviadoLlegaUnaVez();
    void loQueNadieEsperaLlega();
    void loTomadoNoSeManda_data();
    void loTomadoNoSeManda();
    void quienPidePasswordLoRecibeTodo_data();
    void quienPidePasswordLoRecibeTodo();
    void cadaDireccionPorSuProxy();
    void otroServidorNoSabeQuienPregunta();
    void cancelada();
    void elProgramaComparteSuRed();

private:
    // Keeps nothing between calls: what it sets up lives in the engine it is given, so tests
    // cannot see each other's script variables.
    static void Prepara(QScriptEngine&, const ServidorWeb&);
};

void tst_guion_red::Prepara(QScriptEngine& motor, const ServidorWeb& servidor)
{
    registerZByteArrayClass(&motor);
    // Both have to be there before the script below, whose first statement calls importClass.
    motor.globalObject().setProperty("importClass", motor.newFunction(importClass));
    motor.globalObject().setProperty("importApi", motor.newFunction(importApi));
    // Just a starting value. Tests that go through a proxy overwrite it later with a host name,
    // and pide reads it anew at each call.
    motor.globalObject().setProperty("u", QString::fromLatin1(servidor.Url("")));
    // The handler is set before open, so the 1 that open causes is noted too. As e is one list for
    // the whole engine, two calls of pide add to the same list. The false makes send wait, so the
    // object comes back with its request over, well or badly.
    motor.evaluate("importClass('XMLHttpRequest'); var e = [];"
                   "function pide(ruta, metodo, cuerpo) { var x = new XMLHttpRequest;"
                   " x.onreadystatechange = function() { e.push(x.readyState); };"
                   " x.open(metodo || 'GET', u + ruta, false); x.send(cuerpo); return x; }");
    QVERIFY2(!motor.hasUncaughtException(), qPrintable(motor.uncaughtException().toString()));
}

void tst_guion_red::pide_data()
{
    QTest::addColumn<QString>("valor");
    // Rows that pass false to open get their answer inside send. Those without it have to run the
    // events themselves, with waitForRequestComplete or processEvents. The row that calls gc()
    // after f() has dropped its only reference to the request and still expects 1,2,3,4; its
    // counter keeps a lost request from looping for ever.
    const struct
    {
        // The value of the last expression is the result. A script that throws gives its error as
        // the value, which then shows up in the comparison.
        const char* guion;
        // Arrays are joined with commas, nested ones included: five values followed by e as
        // [1,2,3,4] end in "0,1,2,3,4". Inside an array null and an empty string both turn into
        // nothing, which is why the scripts ask for === null where the difference matters. The
        // array buffer is 9 long because it counts bytes: "cuerpo ñ" has 8 characters, and the ñ
        // takes two bytes in UTF-8.
        const char* valor;
    } casos[] = {
        {"var x = pide('/si'); [x.status, x.statusText, x.responseText, x.response, x.errorCode, e]",
         "200,OK,cuerpo ñ,cuerpo ñ,0,1,2,3,4"},
        {"pide('/vacia'); e", "1,4"},
        {"var x = pide('/si'); [x.getResponseHeader('x-uno'), x.getResponseHeader('no') === null,"
         " x.getAllResponseHeaders().split('\\n')[0]]",
         "1,true,X-Uno: 1"},
        {"var x = new XMLHttpRequest; x.responseType = 'json'; x.open('GET', u + '/json', false); x.send();"
         "x.response.a[1]",
         "5"},
        {"var x = new XMLHttpRequest; x.responseType = 'json'; x.open('GET', u + '/si', false); x.send();"
         "x.response === null",
         "true"},
        {"var x = new XMLHttpRequest; x.responseType = 'arraybuffer'; x.open('GET', u + '/si', false); x.send();"
         "x.response.length",
         "9"},
        {"pide('/eco', 'POST', 'dato'); e", "1,2,3,4"},
        {"var x = new XMLHttpRequest; x.send(); x.open('GET', u + '/si', false); x.open('POST', 'otro'); x.send(); "
         "x.send();"
         "[x.readyState, x.responseText, x.UNSENT, x.DONE]",
         "4,cuerpo ñ,0,4"},
        // Five are followed.
        {"var x = pide('/r5'); [x.status, x.responseText]", "200,cuerpo ñ"},
        {"var x = pide('/r6'); [x.status, x.responseText]", "302,aqui"},
        // Only over the web
        {"var x = pide('/fichero'); [x.status, x.responseText]", "302,aqui"},
        {"pide('/no').status", "404"},
        // Silence
        {"var x = new XMLHttpRequest, t = 0; x.timeout = 100; x.ontimeout = function() { ++t; };"
         "x.open('GET', u + '/calla', false); x.send(); [t, x.readyState, x.errorCode, x.status]",
         "1,4,4,0"},
        {"var x = new XMLHttpRequest; x.timeout = 100; x.ontimeout = function() { x.abort(); x = null; gc(); };"
         "x.open('GET', u + '/calla', false); x.send(); 'sigue'",
         "sigue"},
        {"var x = new XMLHttpRequest; x.onreadystatechange = function() { if (x.readyState == 2) x.abort(); };"
         "x.open('GET', u + '/si', false); x.send(); x.readyState",
         "2"},
        // Without waiting
        {"var x = new XMLHttpRequest; x.open('GET', u + '/si'); x.send(); var a = x.readyState;"
         "x.waitForRequestComplete(); x.waitForRequestComplete(); [a, x.responseText]",
         "1,cuerpo ñ"},
        {"function f() { var x = new XMLHttpRequest; x.onreadystatechange = function() { e.push(x.readyState); };"
         " x.open('GET', u + '/si'); x.send(); } f(); gc(); var y = new XMLHttpRequest, n = 0;"
         "while (e.length < 4 && ++n < 1000000) y.processEvents(); e",
         "1,2,3,4"},
        {"var x = new XMLHttpRequest; x.setRequestHeader('A', '1\\r\\nB: 2'); x.open('GET /si\\r\\n', u); x.readyState",
         "0"},
        // One object, page after page: when the answer is there, in its callback, after an error and given up.
        {"var x = new XMLHttpRequest, t = []; for (var i = 1; i < 4; ++i) { x.open('GET', u + '/pagina' + i, false);"
         " x.send(); t.push(x.responseText); } t",
         "una,dos,tres"},
        {"var x = new XMLHttpRequest, t = [], i = 1; function otra() { x.open('GET', u + '/pagina' + i++); x.send(); }"
         "x.onreadystatechange = function() { if (x.readyState == 4) { t.push(x.responseText); if (i < 4) otra(); } };"
         "otra(); x.waitForRequestComplete(); t",
         "una,dos,tres"},
        {"var x = new XMLHttpRequest; x.timeout = 100; x.open('POST', u + '/calla', false); x.send('dato');"
         "x.open('GET', u + '/pagina1', false); x.send(); [x.responseText, x.errorCode]",
         "una,0"},
        {"var x = new XMLHttpRequest; x.open('GET', u + '/calla'); x.send(); x.abort();"
         "x.open('GET', u + '/pagina1', false); x.send(); x.responseText",
         "una"},
        // What is cut off is no answer.
        {"var x = pide('/media'); [x.status, x.responseText, x.response === null, x.errorCode]", "0,,true,2"},
        {"pide('/latin1').responseText", "Peñíscola"},
        {"var x = new XMLHttpRequest; x.open('GET', 'file:///etc/passwd', false); x.send(); [x.responseText, "
         "x.readyState]",
         ",4"},
    };
    // The script itself is the name of the row, and pide() reads it back from there. That leaves
    // the expected text as the one column, and a failure prints the script that caused it.
    for (const auto& caso : casos)
        QTest::newRow(caso.guion) << QString::fromUtf8(caso.valor);
}

void tst_guion_red::pide()
{
    QFETCH(QString, valor);
    ServidorWeb servidor;
    // "/calla" has no entry, and the rows that use it count on no answer coming. "/media" promises
    // 99 bytes and holds 8, so its body can never be complete. In "/latin1" the nine letters are
    // nine bytes; the escape \xed ends there only because the s after it is no hexadecimal digit,
    // while an a or a c would be swallowed by it.
    servidor.respuestas = {{"/si", ServidorWeb::Bien("cuerpo ñ")},
                           {"/eco", ServidorWeb::Bien("visto")},
                           {"/vacia", ServidorWeb::Bien("")},
                           {"/json", ServidorWeb::Bien("{\"a\": [4, 5]}")},
                           {"/no", "HTTP/1.1 404 No\r\nContent-Length: 5\r\n\r\nfallo"},
                           {"/fichero", ServidorWeb::Va("file:///etc/passwd")},
                           {"/r1", ServidorWeb::Va("/si")},
                           {"/pagina1", ServidorWeb::Bien("una")},
                           {"/pagina2", ServidorWeb::Bien("dos")},
                           {"/pagina3", ServidorWeb::Bien("tres")},
                           {"/media", "HTTP/1.1 200 OK\r\nContent-Length: 99\r\n\r\nA;1\nB;2\n"},
                           {"/latin1", "HTTP/1.1 200 OK\r\nContent-Type: text/plain; charset=ISO-8859-1\r\n"
                                       "Content-Length: 9\r\n\r\nPe\xf1\xedscola"}};
    // Builds a chain in which "/r5" goes over r4, r3, r2 and r1 to "/si", five steps, and ends in
    // 200. "/r6" needs a sixth, so the script is left with the 302 of "/r1" and its text.
    for (int i = 2; i <= 6; ++i)
        servidor.respuestas["/r" + QByteArray::number(i)] = ServidorWeb::Va("/r" + QByteArray::number(i - 1));
    QScriptEngine motor;
    Prepara(motor, servidor);
    QCOMPARE(motor.evaluate(QString::fromUtf8(QTest::currentDataTag())).toString(), valor);
    // Picks the "/eco" row alone; the other row that posts 'dato' passes it to send and does not
    // hold this text. The blank line before the body shows that nothing slipped in between headers
    // and data. With no request at all, value(0) is empty and the check fails without reading past
    // the end.
    if (QByteArray(QTest::currentDataTag()).contains("POST', 'dato"))
        QVERIFY(servidor.peticiones.value(0).endsWith("\r\n\r\ndato"));
}

void tst_guion_red::loEnviadoLlegaUnaVez_data()
{
    // Holds script source, not text: the quotes belong to it, and null arrives as the script's
    // null. The row name gives the method, up to the first comma, so that "POST, empty" can stand
    // beside "POST".
    QTest::addColumn<QString>("cuerpo");
    QTest::newRow("POST") << "'pedido'";
    QTest::newRow("POST, empty") << "''";
    QTest::newRow("PUT") << "'pedido'";
    QTest::newRow("DELETE") << "null";
    QTest::newRow("GET") << "'pedido'";
}

/// Also when the other side takes it and hangs up without an answer.
void tst_guion_red::loEnviadoLlegaUnaVez()
{
    QFETCH(QString, cuerpo);
    ServidorWeb servidor;
    servidor.respuestas = {{"/pedidos", ServidorWeb::cuelga}};
    QScriptEngine motor;
    Prepara(motor, servidor);
    const QString metodo = QString(QTest::currentDataTag()).section(',', 0, 0);
    QCOMPARE(motor
                 .evaluate(QStringLiteral("var x = pide('/pedidos', '%1', %2); [x.errorCode, x.status, x.readyState]")
                               .arg(metodo, cuerpo))
                 .toString(),
             QString("2,0,4"));
    // A second sending would come after the script has its error. This gives it time to reach the
    // server, or the count below would pass too early.
    QTest::qWait(100);
    QCOMPARE(servidor.peticiones.size(), 1);
}

/// As in a browser, and the run ends behind it: in the window, and on a thread of its own.
void tst_guion_red::loQueNadieEsperaLlega()
{
    ServidorWeb servidor;
    servidor.respuestas = {{"/pedidos", ServidorWeb::Bien("visto")}};
    // Engine and request object are gone when this returns, and open without its third argument
    // does not wait. The order has to outlive both.
    const auto corre = [&] {
        QScriptEngine motor;
        Prepara(motor, servidor);
        motor.evaluate("var x = new XMLHttpRequest; x.open('POST', u + '/pedidos'); x.send('pedido');");
    };
    corre();
    // The server reads in this thread, so the request can be counted only after events have run,
    // which the macro sees to.
    QTRY_COMPARE(servidor.peticiones.size(), 1);
    // Written by one thread and read by the other, hence atomic.
    std::atomic<bool> acabado{false};
    std::thread otro([&] {
        corre();
        acabado = true;
    });
    // Joining straight away would stop the event loop that the server needs, and the other
    // thread's request would find nobody reading.
    while (!acabado)
        QTest::qWait(10);
    otro.join();
    // Compared at once, unlike the first run: by the time the thread is over, its request must
    // have been read.
    QCOMPARE(servidor.peticiones.size(), 2);
    QVERIFY(servidor.peticiones[0].endsWith("pedido") && servidor.peticiones[1].endsWith("pedido"));
}

void tst_guion_red::loTomadoNoSeManda_data()
{
    QTest::addColumn<QByteArray>("estado");
    QTest::addColumn<QByteArray>("metodo");
    // Method of the second request. GET also stands for "without the body", as the last check of
    // the test uses it.
    QTest::addColumn<QByteArray>("despues");
    QTest::newRow("stored, and shown elsewhere") << QByteArray("303") << QByteArray("PUT") << QByteArray("GET");
    QTest::newRow("the same, as many pages say it") << QByteArray("302") << QByteArray("POST") << QByteArray("GET");
    QTest::newRow("moved for good") << QByteArray("301") << QByteArray("POST") << QByteArray("POST");
    QTest::newRow("taken elsewhere") << QByteArray("307") << QByteArray("POST") << QByteArray("POST");
}

/// An order that the other side has stored does not go to the page to which it sends people then.
void tst_guion_red::loTomadoNoSeManda()
{
    QFETCH(QByteArray, estado);
    QFETCH(QByteArray, metodo);
    QFETCH(QByteArray, despues);
    ServidorWeb servidor;
    // The address is a relative one, so it has to be resolved against that of the first request.
    servidor.respuestas = {{"/pedidos", "HTTP/1.1 " + estado + " Va\r\nLocation: /17\r\nContent-Length: 0\r\n\r\n"},
                           {"/17", ServidorWeb::Bien("visto")}};
    QScriptEngine motor;
    Prepara(motor, servidor);
    motor.globalObject().setProperty("metodo", QString::fromLatin1(metodo));
    // The script names the length itself, 6 for "pedido". The header is set for the first request,
    // yet the second one must still be answered when it goes out as a GET with no body.
    QCOMPARE(motor
                 .evaluate("var x = new XMLHttpRequest; x.open(metodo, u + '/pedidos', false);"
                           "x.setRequestHeader('Content-Length', '6'); x.send('pedido'); [x.status, x.responseText]")
                 .toString(),
             QString("200,visto"));
    QCOMPARE(servidor.peticiones.size(), 2);
    QVERIFY(servidor.peticiones[0].endsWith("pedido"));
    // The space after the path keeps a longer one, such as /170, from matching.
    QVERIFY(servidor.peticiones[1].startsWith(despues + " /17 "));
    // Works both ways: after 303 and 302 the body must be missing, after 301 and 307 it must be
    // there again.
    QCOMPARE(servidor.peticiones[1].endsWith("pedido"), despues != "GET");
}

void tst_guion_red::quienPidePasswordLoRecibeTodo_data()
{
    // Goes as it stands into the header in which the server, or the proxy, asks for a name and
    // password.
    QTest::addColumn<QByteArray>("pregunta");
    QTest::addColumn<bool>("proxy");
    QTest::newRow("basic") << QByteArray("Basic realm=\"a\"") << false;
    QTest::newRow("digest") << QByteArray("Digest realm=\"a\", nonce=\"n\", qop=\"auth\"") << false;
    QTest::newRow("basic, proxy") << QByteArray("Basic realm=\"a\"") << true;
    QTest::newRow("digest, proxy") << QByteArray("Digest realm=\"a\", nonce=\"n\", qop=\"auth\"") << true;
}

/// A port of 0 is none.
static void PonProxy(int puerto)
{
    // QSettings lasts beyond the test and even the process, so whoever turns the proxy on has to
    // call this again with 0.
    QSettings ajustes;
    ajustes.beginGroup("proxy");
    ajustes.setValue("enabled", puerto > 0);
    ajustes.setValue("type", 1);
    ajustes.setValue("hostName", "127.0.0.1");
    ajustes.setValue("port", puerto);
    ajustes.setValue("userName", "ana");
    // The password takes its own way and is not written among the settings here.
    SetPasswordProxy("secreto");
}

void tst_guion_red::quienPidePasswordLoRecibeTodo()
{
    QFETCH(QByteArray, pregunta);
    QFETCH(bool, proxy);
    ServidorWeb servidor;
    // A client asks a proxy for the full address and a server for the path alone, and the server
    // looks up what it was asked. The name tienda.test never has to resolve, since it is the proxy
    // that gets the connection.
    const QByteArray ruta = proxy ? "http://tienda.test/pedidos" : "/pedidos";
    // The two halves join to "Proxy-Authenticate" or "WWW-Authenticate". The inner brackets are
    // needed, as two plain literals cannot be added. Closing the connection forces the reply with
    // the password, and its body, onto a new one.
    servidor.respuestas = {{ruta, (proxy ? "HTTP/1.1 407 Quien\r\nProxy" : "HTTP/1.1 401 Quien\r\nWWW") +
                                      ("-Authenticate: " + pregunta) +
                                      "\r\nConnection: close\r\nContent-Length: 0\r\n\r\n"}};
    // The script has to end up with this "hecho", though the same path is first met with the
    // question above.
    servidor.conocidos = {{ruta, ServidorWeb::Bien("hecho")}};
    if (proxy)
        PonProxy(servidor.serverPort());
    // A failed comparison returns from the function at once. The guard still runs then, so the
    // next test does not start with this proxy.
    const auto deVuelta = qScopeGuard([] { PonProxy(0); });
    QScriptEngine motor;
    Prepara(motor, servidor);
    if (proxy)
        motor.globalObject().setProperty("u", "http://tienda.test");
    QCOMPARE(motor
                 .evaluate("var x = new XMLHttpRequest, t = []; for (var i = 0; i < 2; ++i) {"
                           " x.open('POST', u + '/pedidos', false, 'ana', 'secreto'); x.send('pedido');"
                           " t.push(x.status, x.responseText, x.errorCode); } t")
                 .toString(),
             QString("200,hecho,0,200,hecho,0"));
    // Two rounds of two requests: one that gets the question and one with the credentials. The
    // second round is asked anew, and all four must carry the whole body, the refused ones too.
    QCOMPARE(servidor.peticiones.size(), 4);
    for (const QByteArray& peticion : qAsConst(servidor.peticiones))
        QVERIFY2(peticion.endsWith("\r\n\r\npedido"), peticion.constData());
}

/// What the computer says of them, as it does with `no_proxy` and several proxies. None is for all addresses.
class ProxysPorNombre : public QNetworkProxyFactory
{
public:
    explicit ProxysPorNombre(const QHash<QString, quint16>& puertos) : m_puertos(puertos) {}
    QList<QNetworkProxy> queryProxy(const QNetworkProxyQuery& cual) override
    {
        // A host that is not in the map gets this port instead of no proxy, so a request under a
        // wrong name fails rather than slipping out directly.
        constexpr quint16 deNadie = 1;
        return {QNetworkProxy(QNetworkProxy::HttpProxy, "127.0.0.1", m_puertos.value(cual.url().host(), deNadie))};
    }

private:
    // A copy, because the map given to the constructor is a temporary that is gone after that
    // statement.
    const QHash<QString, quint16> m_puertos;
};

/// Scripts go the way that Qt goes.
void tst_guion_red::cadaDireccionPorSuProxy()
{
    ServidorWeb una, otra;
    // Qt takes ownership of the factory and deletes it when the guard sets nullptr. It counts for
    // the whole application, so it must not stay behind.
    QNetworkProxyFactory::setApplicationProxyFactory(
        new ProxysPorNombre({{"una.test", una.serverPort()}, {"otra.test", otra.serverPort()}}));
    const auto deVuelta = qScopeGuard([] { QNetworkProxyFactory::setApplicationProxyFactory(nullptr); });
    // Declared before the engine and so destroyed after it: scripts never hold a manager that has
    // gone.
    ZNetAccessManager red;
    SetNetAccessManagerForJavaScript(&red);
    QScriptEngine motor;
    Prepara(motor, una);
    motor.evaluate("importApi('NetApi')");
    for (ServidorWeb* servidor : {&una, &otra}) {
        // The whole address is the key, since that is what a proxy is asked for. Each server knows
        // just its own, so a request sent to the wrong one would not bring "llega".
        const QByteArray url = servidor == &una ? "http://una.test/" : "http://otra.test/";
        servidor->respuestas = {{url, ServidorWeb::Bien("llega")}};
        motor.globalObject().setProperty("u", QString::fromLatin1(url));
        QCOMPARE(motor.evaluate("[pide('').responseText, pide('', 'POST', 'x').responseText]").toString(),
                 QString("llega,llega"));
        for (const char* envio : {"get(new ZNetRequest(u), r)", "post(new ZNetRequest(u), new ZByteArray(3), r)"}) {
            // A new one for each sending, so acabado starts as false. It lives on the stack and
            // the engine does not own it, which means the wait below has to come before the end of
            // the block.
            ReceptorDePrueba receptor;
            motor.globalObject().setProperty("r", motor.newQObject(&receptor));
            QVERIFY(motor.evaluate(QStringLiteral("theNetAccessManager.") + envio).toBool());
            QTRY_VERIFY(receptor.acabado);
            QCOMPARE(receptor.recibido, QByteArray("llega"));
        }
    }
}

void tst_guion_red::otroServidorNoSabeQuienPregunta()
{
    ServidorWeb servidor;
    // "/fuera" leads back to the same server under the name localhost. The change of name is
    // enough to count as another server, so one ServidorWeb plays both.
    servidor.respuestas = {{"/aqui", ServidorWeb::Va("/si")},
                           {"/fuera", ServidorWeb::Va(servidor.Url("/si", "localhost"))},
                           {"/si", ServidorWeb::Bien("x")}};
    QScriptEngine motor;
    Prepara(motor, servidor);
    for (const char* ruta : {"/aqui", "/fuera"}) {
        // Starts the count afresh, so that index 1 is the redirected request of this path.
        servidor.peticiones.clear();
        motor.globalObject().setProperty("ruta", QLatin1String(ruta));
        // The headers are set before open, which must not drop them.
        QCOMPARE(motor
                     .evaluate("var x = new XMLHttpRequest; x.setRequestHeader('Authorization', 'secreto');"
                               "x.setRequestHeader('Cookie', 'c=secreto'); x.setRequestHeader('X-Mio', '1');"
                               "x.open('POST', u + ruta, false); x.send('cuerpo'); x.responseText")
                     .toString(),
                 QString("x"));
        QCOMPARE(servidor.peticiones.size(), 2);
        // The word stands once in Authorization and once in Cookie: 2 on the same server, 0 on the
        // other. X-Mio is no secret and has to arrive at both.
        QCOMPARE(servidor.peticiones[1].count("secreto"), ruta == QByteArray("/aqui") ? 2 : 0);
        QVERIFY(servidor.peticiones[1].contains("X-Mio: 1"));
        // The order posted to "/aqui" counts as taken, so its next request is without a body. Sent
        // to another host, the body goes along.
        QCOMPARE(servidor.peticiones[1].endsWith("cuerpo"), ruta == QByteArray("/fuera"));
    }
}

void tst_guion_red::cancelada()
{
    ServidorWeb servidor;
    QScriptEngine motor;
    Prepara(motor, servidor);
    // Turns false from 200 ms on, which ends the wait for an answer that does not come. The script
    // then sees errorCode 5, not the 4 of a request that ran out of time.
    SetFuncionEspera([](const QString&, int ms) { return ms < 200; });
    const QString valor = motor.evaluate("var x = pide('/calla'); [x.readyState, x.errorCode]").toString();
    // Put back before the comparison, as a failing one would return and leave the function in
    // place for later tests.
    SetFuncionEspera(nullptr);
    QCOMPARE(valor, QString("4,5"));
}

void tst_guion_red::elProgramaComparteSuRed()
{
    ServidorWeb servidor;
    servidor.respuestas = {{"/si", ServidorWeb::Bien("dato")}};
    ZNetAccessManager red;
    SetNetAccessManagerForJavaScript(&red);
    QScriptEngine motor;
    Prepara(motor, servidor);
    for (const char* envio : {"theNetAccessManager.get(p, r)", "theNetAccessManager.post(p, new ZByteArray(3), r)",
                              "theNetAccessManager.sendCustomRequest(p, 'VER', r)",
                              "theNetAccessManager.sendCustomRequest(p, 'VER', new ZByteArray(3), r)"}) {
        ReceptorDePrueba receptor;
        motor.globalObject().setProperty("r", motor.newQObject(&receptor));
        // Three calls on one receiver. The first has a string where the body should be and is
        // refused, without tying up the receiver. The second starts. The third is the same call
        // again and is refused while the receiver is busy, which gives "false,true,false". Both %1
        // are filled by the single arg.
        QCOMPARE(motor
                     .evaluate(QString("importApi('NetApi'); var p = new ZNetRequest(u + '/si');"
                                       "[theNetAccessManager.sendCustomRequest(p, 'VER', 'no hay', r), %1, %1]")
                                   .arg(envio))
                     .toString(),
                 QString("false,true,false"));
        QTRY_VERIFY(receptor.acabado);
        QCOMPARE(receptor.recibido, QByteArray("dato"));
    }
    // What changes something out there arrives once, also when nobody answers.
    servidor.respuestas["/si"] = ServidorWeb::cuelga;
    // Leaves just the requests of the loop to be counted: four sendings and four requests, so none
    // was repeated after the server hung up. The variable p is still the one made by the scripts
    // above.
    servidor.peticiones.clear();
    for (const char* envio : {"post(p, new ZByteArray(3), r)", "put(p, new ZByteArray(3), r)", "deleteResource(p, r)",
                              "sendCustomRequest(p, 'VER', r)"}) {
        ReceptorDePrueba receptor;
        motor.globalObject().setProperty("r", motor.newQObject(&receptor));
        QVERIFY(motor.evaluate(QStringLiteral("theNetAccessManager.") + envio).toBool());
        QTRY_VERIFY(receptor.acabado);
    }
    QCOMPARE(servidor.peticiones.size(), 4);
    // Who sends it elsewhere has not taken it.
    servidor.respuestas["/si"] = "HTTP/1.1 307 Alli\r\nLocation: /alli\r\nContent-Length: 0\r\n\r\n";
    servidor.respuestas["/alli"] = ServidorWeb::Bien("dato");
    ReceptorDePrueba receptor;
    motor.globalObject().setProperty("r", motor.newQObject(&receptor));
    // The attribute goes into the script as its number. Until here p did not ask for redirects to
    // be followed.
    QVERIFY(motor
                .evaluate(QStringLiteral("p.setAttribute(%1, true); theNetAccessManager.put(p, new ZByteArray(3), r)")
                              .arg(QNetworkRequest::FollowRedirectsAttribute))
                .toBool());
    QTRY_VERIFY(receptor.acabado);
    // Three zero bytes are the content of new ZByteArray(3). The length is given because a literal
    // would end at the first zero.
    QVERIFY(servidor.peticiones.last().startsWith("PUT /alli ") &&
            servidor.peticiones.last().endsWith(QByteArray(3, '\0')));
    // getProxy fills the object it is handed, and with null it must not throw, or the error would
    // take the place of the list. This stands last because red keeps the proxy "h", and later
    // requests would go there.
    QCOMPARE(motor
                 .evaluate("var a = new ZNetProxy; a.setType(ZNetProxy.HttpProxy); a.setHostName('h'); a.setPort(81);"
                           "theNetAccessManager.setProxy(a); var b = new ZNetProxy; theNetAccessManager.getProxy(b);"
                           "theNetAccessManager.getProxy(null); [b.type(), b.hostName(), b.port()]")
                 .toString(),
             QString("3,h,81"));
}

// The moc file is included below because the Q_OBJECT classes are declared in this source and not
// in a header.
QTEST_MAIN(tst_guion_red)
#include "tst_guion_red.moc"
