/*
 * Runs short scripts in a plain QQmlEngine against a local ServidorWeb and compares the text of
 * their last expression with the expected one. The script itself is the name of the data row, so
 * `pide_data` stores just the answer and `pide` takes the script back from the current tag.
 * Server, engine and request object are made anew for a row, so nothing passes from one to the
 * next.
 */
#include "core/script/net/XMLHttpRequestClassForQml.h"
#include "tests/core/script/ServidorWeb.h"

#include <QQmlEngine>
#include <QtTest>

/// Requests of a page in QML, which knows no script values of the other engine.
class tst_peticiones_qml : public QObject
{
    Q_OBJECT
private slots:
    void pide_data();
    void pide();
};

void tst_peticiones_qml::pide_data()
{
    QTest::addColumn<QString>("valor");
    // An array becomes text joined by commas. "cuerpo ñ" has 8 characters but 9 bytes in UTF-8,
    // hence the "9" of the Uint8Array row.
    const struct
    {
        const char* guion;
        const char* valor;
    } casos[] = {
        {"x.open('GET', u + '/si', false); x.send(); [x.status, x.readyState, x.errorCode, x.responseText]",
         "200,4,0,cuerpo ñ"},
        {"x.open('GET', u + '/si', false); x.send(); new Uint8Array(x.response).length", "9"},
        {"x.open('GET', u + '/no', false); x.send(); [x.status, x.errorCode]", "404,203"},
        {"x.open('POST', u + '/eco', false); x.send('dato ñ'); x.responseText", "visto"},
        {"x.open('GET', u + '/si'); x.send(); var a = x.readyState; x.waitForRequestComplete(); [a, x.responseText]",
         "1,cuerpo ñ"},
    };
    for (const auto& caso : casos)
        QTest::newRow(caso.guion) << QString::fromUtf8(caso.valor);
}

void tst_peticiones_qml::pide()
{
    QFETCH(QString, valor);
    ServidorWeb servidor;
    servidor.respuestas = {{"/si", ServidorWeb::Bien("cuerpo ñ")},
                           {"/eco", ServidorWeb::Bien("visto")},
                           {"/no", "HTTP/1.1 404 No\r\nContent-Length: 5\r\n\r\nfallo"}};
    QQmlEngine motor;
    XMLHttpRequestClassForQml peticion;
    // `peticion` lives on the stack, so the garbage collector of the engine must not delete it.
    QQmlEngine::setObjectOwnership(&peticion, QQmlEngine::CppOwnership);
    motor.globalObject().setProperty("x", motor.newQObject(&peticion));
    motor.globalObject().setProperty("u", QString::fromLatin1(servidor.Url("")));
    QCOMPARE(motor.evaluate(QString::fromUtf8(QTest::currentDataTag())).toString(), valor);
    // Just the POST row expects "visto": its body must follow the blank line after the headers, as
    // UTF-8.
    if (valor == "visto")
        QVERIFY2(servidor.peticiones.value(0).endsWith("\r\n\r\ndato ñ"), servidor.peticiones.value(0).constData());
}

QTEST_MAIN(tst_peticiones_qml)
#include "tst_peticiones_qml.moc"
