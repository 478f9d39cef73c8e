/*
 * Runs downloads against a small HTTP server on the loopback address, and checks what the stored
 * settings make of the proxy, its password and the hidden modes. Server and download share one
 * thread, so the canned answers come out only while GetURL lets events run. The proxy tests write
 * through QSettings first and then ask the code under test. Their store is named in initTestCase,
 * which therefore has to run before them.
 */
#include "core/values/ModoBetaTester.h"
#include "core/values/ProxyAjustes.h"
#include "core/values/ZCNetworkAccessManager.h"

#include <QCryptographicHash>
#include <QTcpServer>
#include <QTcpSocket>
#include <QtTest>

/// Answers every request by its path, for as long as the test's event loop runs.
class ServidorHttp : public QTcpServer
{
    Q_OBJECT
public:
    ServidorHttp()
    {
        // No port is given, so the system picks a free one and Url() has to ask for it.
        listen(QHostAddress::LocalHost);
        connect(this, &QTcpServer::newConnection, [this] {
            QTcpSocket* const pSocket = nextPendingConnection();
            connect(pSocket, &QTcpSocket::disconnected, pSocket, &QObject::deleteLater);
            connect(pSocket, &QTcpSocket::readyRead, [this, pSocket] {
                // Takes the second word of the request line: "GET /si HTTP/1.1" gives "/si".
                // value() yields an empty array if there is no such word, and the 200 answer then
                // stands.
                const QByteArray ruta = pSocket->readAll().split(' ').value(1);
                QByteArray respuesta = "HTTP/1.1 200 OK\r\nContent-Length: 6\r\n\r\ncuerpo";
                if (ruta == "/no")
                    respuesta = "HTTP/1.1 404 No\r\nContent-Length: 5\r\n\r\nfallo";
                else if (ruta == "/otra")
                    respuesta =
                        "HTTP/1.1 302 Va\r\nLocation: " + Url("/si").toLatin1() + "\r\nContent-Length: 4\r\n\r\naqui";
                else if (ruta == "/corta")
                    respuesta = "HTTP/1.1 200 OK\r\nContent-Length: 600\r\n\r\ncuer";
                pSocket->write(respuesta);
                // Closes once the written bytes have gone out. For "/corta" this ends the
                // connection after 4 of the 600 announced bytes.
                pSocket->disconnectFromHost();
            });
        });
    }
    QString Url(const QString& szRuta) const { return QString("http://127.0.0.1:%1%2").arg(serverPort()).arg(szRuta); }
};

class TestRedYAjustes : public QObject
{
    Q_OBJECT

    void PonProxy(const QVariantMap& claves)
    {
        QSettings ajustes;
        // Removing the group takes all its keys along. Otherwise the "type" of the row "off" would
        // still be there for "only a host", which relies on having none.
        ajustes.remove("proxy");
        for (auto it = claves.begin(); it != claves.end(); ++it)
            ajustes.setValue("proxy/" + it.key(), it.value());
    }

private slots:
    void initTestCase()
    {
        QCoreApplication::setOrganizationName("Zintra");
        QCoreApplication::setApplicationName("tst_red_y_ajustes");
    }

    void descargas_data()
    {
        QTest::addColumn<QString>("ruta");
        QTest::addColumn<QByteArray>("cuerpo");
        QTest::newRow("a page") << "/si" << QByteArray("cuerpo");
        QTest::newRow("a page that has moved") << "/otra" << QByteArray("cuerpo");
        QTest::newRow("an error page") << "/no" << QByteArray();
        QTest::newRow("a link that breaks") << "/corta" << QByteArray();
    }
    void descargas()
    {
        QFETCH(QString, ruta);
        QFETCH(QByteArray, cuerpo);
        ServidorHttp servidor;
        ZCNetworkAccessManager red;
        // Twice over the same manager: the second download is waited for as well.
        for (int i = 0; i < 2; ++i) {
            QBuffer destino;
            destino.open(QIODevice::WriteOnly);
            // An empty expected body stands for a download that must fail; the destination must
            // then have received nothing, not even the text of the error page or the part that
            // arrived.
            QCOMPARE(red.GetURL(servidor.Url(ruta), &destino), !cuerpo.isEmpty());
            QCOMPARE(destino.data(), cuerpo);
        }
    }

    void unDiscoLlenoNoEsUnaDescarga()
    {
        ServidorHttp servidor;
        // This Linux device opens for writing but refuses the bytes as a full disk does. QFile
        // buffers small writes, so the six bytes of "cuerpo" may fail only when they are flushed.
        QFile lleno("/dev/full");
        QVERIFY(lleno.open(QIODevice::WriteOnly));
        QVERIFY(!ZCNetworkAccessManager().GetURL(servidor.Url("/si"), &lleno));
    }

    void proxyDeLosAjustes_data()
    {
        QTest::addColumn<QVariantMap>("claves");
        QTest::addColumn<QNetworkProxy>("proxy");
        using P = QNetworkProxy;
        QTest::newRow("off") << QVariantMap{{"enabled", false}, {"type", 1}, {"hostName", "h"}, {"port", 8080}}
                             << P(P::DefaultProxy);
        QTest::newRow("only a host") << QVariantMap{{"enabled", true}, {"hostName", "h"}}
                                     << P(P::Socks5Proxy, "h", 1080);
        // Flag and port are given as text, as an INI file hands them back, and have to be
        // converted.
        QTest::newRow("any other type") << QVariantMap{{"enabled", "true"},
                                                       {"type", 3},
                                                       {"hostName", "h"},
                                                       {"port", "81"}}
                                        << P(P::HttpProxy, "h", 81);
        QTest::newRow("a password of an earlier version")
            << QVariantMap{{"enabled", true}, {"hostName", "h"}, {"userName", "u"}, {"password", "vieja"}}
            << P(P::Socks5Proxy, "h", 1080, "u", "vieja");
    }
    void proxyDeLosAjustes()
    {
        QFETCH(QVariantMap, claves);
        QFETCH(QNetworkProxy, proxy);
        PonProxy(claves);
        QCOMPARE(ZCNetworkAccessManager().proxy(), proxy);
    }

    /// The tests run without a credential store.
    void laPasswordNoSeEscribeEnClaro()
    {
        PonProxy({{"enabled", true}, {"hostName", "h"}, {"userName", "u"}, {"password", "v1eja"}});
        // False tells that the password could not be stored for good; it still has to serve in
        // this process, as the next line checks.
        QVERIFY(!SetPasswordProxy("s3creta"));
        QCOMPARE(GetProxyAjustes().password(), QString("s3creta"));
        QSettings().sync();
        QDirIterator it(QDir::homePath(), QDir::Files | QDir::Hidden, QDirIterator::Subdirectories);
        bool bAjustes = false;
        while (it.hasNext()) {
            QFile fichero(it.next());
            QVERIFY(fichero.open(QIODevice::ReadOnly));
            const QByteArray contenido = fichero.readAll();
            // Proves that the scan reached the settings file; without it, looking in the wrong
            // folder would pass too.
            bAjustes = bAjustes || contenido.contains("userName=u");
            QVERIFY2(!contenido.contains("s3creta") && !contenido.contains("v1eja"), qPrintable(fichero.fileName()));
        }
        QVERIFY(bAjustes);
    }

    void modosOcultos()
    {
        const auto Codigo = [](const QByteArray& modo) {
            return QString(QCryptographicHash::hash(modo + "b7Kq2", QCryptographicHash::Sha1).toHex());
        };
        QSettings beta("Zintra", "beta");
        beta.setValue("bueno", Codigo("bueno"));
        // toHex() writes small letters, so this entry shows that the case of the stored code does
        // not matter.
        beta.setValue("BUENO2", Codigo("BUENO2").toUpper());
        beta.setValue("simple", true);
        beta.setValue("ajeno", Codigo("bueno"));
        beta.sync();
        QVERIFY(EsModoBetaTester("bueno"));
        QVERIFY(EsModoBetaTester("BUENO2"));
        QVERIFY(!EsModoBetaTester("simple"));
        QVERIFY(!EsModoBetaTester("ajeno"));
        QVERIFY(!EsModoBetaTester("luego"));
        beta.setValue("luego", Codigo("luego"));
        beta.sync();
        // The answer given before the code was stored still holds in this process.
        QVERIFY(!EsModoBetaTester("luego"));
    }
};

QTEST_GUILESS_MAIN(TestRedYAjustes)
#include "tst_red_y_ajustes.moc"
