/*
 * Checks the cache of application boxes: how server and box names become paths, that a stored box
 * comes back as it was, and that a write which fails keeps the old copy. It also checks which
 * files of a box's bank are laid out on disk beside it. The servers are only names that choose a
 * folder, so the cases need no connection.
 */
#include "core/model/ZCBankDir.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/store/CacheCajas.h"
#include "core/values/NombrePath.h"

#include <QtTest>

#include <csignal>
#include <sys/resource.h>

/// The copies of boxes on this computer, and the files that belong beside them.
class tst_cache_cajas : public QObject
{
    Q_OBJECT
private slots:
    void nombres_data();
    void nombres();
    void copia_data();
    void copia();
    void discoLleno();
    void ficherosDelBanco();
};

void tst_cache_cajas::nombres_data()
{
    QTest::addColumn<QString>("servidor");
    QTest::addColumn<QString>("caja");
    QTest::addColumn<QString>("path");
    // The colon before the port becomes an underscore, and .zca becomes .zha, as .zcd becomes .zhd
    // in the next row.
    QTest::newRow("application") << "zatp://equipo:690"
                                 << "a.b.zca"
                                 << "/cacherun/equipo_690/a.b.zha";
    QTest::newRow("data") << "zatps://equipo:691"
                          << "a.zcd"
                          << "/cacherun/equipo_691/a.zhd";
    // Endings are compared with their case: .ZCD is not known and is dropped.
    QTest::newRow("another") << "zatp://equipo"
                             << "a.ZCD"
                             << "/cacherun/equipo/a";
    // An empty path means that the name is refused. Here the box would climb out of the cache
    // folder, and in the next row the server would.
    QTest::newRow("out of the folder") << "zatp://equipo"
                                       << "../../a.zcd"
                                       << "";
    QTest::newRow("no server") << "zatp://../.."
                               << "a.zcd"
                               << "";
}

void tst_cache_cajas::nombres()
{
    QFETCH(QString, servidor);
    QFETCH(QString, caja);
    QFETCH(QString, path);
    QString suyo;
    QCOMPARE(GetPathFileCajaEnCache(servidor, caja, suyo), !path.isEmpty());
    // A refusal leaves the text empty. Otherwise only the end is compared, because the start
    // depends on the user's folders.
    QVERIFY2(path.isEmpty() ? suyo.isEmpty() : suyo.endsWith(path), qPrintable(suyo));
}

void tst_cache_cajas::copia_data()
{
    QTest::addColumn<QString>("password");
    QTest::addColumn<bool>("recibida");
    QTest::newRow("of its own") << "Secreta" << false;
    QTest::newRow("none") << "" << false;
    QTest::newRow("of its own, as it has come") << "Secreta" << true;
    QTest::newRow("none, as it has come") << "" << true;
}

void tst_cache_cajas::copia()
{
    QFETCH(QString, password);
    QFETCH(bool, recibida);
    const QString servidor = "zatp://equipo:1", id = "copia.zca";
    ZCMapCajaAplicacion caja, leida;
    caja.SetBloqueada(true);
    caja.SetIdentificador(id);
    caja.SetBuild(7, QDateTime());
    if (!password.isEmpty())
        caja.SetPassword(password);
    // Left empty, it makes SaveCajaAppToCache write the box itself; otherwise it holds the bytes
    // as they came. The comment set after writing them must not appear in the copy read below,
    // which shows that the bytes were stored and not the box.
    QByteArray flujo;
    if (recibida) {
        QDataStream s(&flujo, QIODevice::WriteOnly);
        caja.SaveBinary(s);
        caja.SetComentarios("since then");
    }
    QVERIFY(SaveCajaAppToCache(servidor, &caja, flujo));
    // Saving must not change the box in memory. Without a password of its own the stored copy
    // comes back as self-protected, yet this box still has none.
    QCOMPARE(caja.TienePassword(), !password.isEmpty());
    QVERIFY(LoadInfoDirCajaFromCache(servidor, id, &leida));
    QCOMPARE(leida.GetBuild(), 7u);
    QVERIFY(LoadCajaAppFromCache(servidor, id, &leida));
    QCOMPARE(leida.GetComentarios(), QString());
    QCOMPARE(leida.EsAutoProtegida(), password.isEmpty());
    QVERIFY(password.isEmpty() || leida.IsPassword(password));
    // Another port is another server, with no copy of its own.
    QVERIFY(!LoadInfoDirCajaFromCache("zatp://equipo:2", id, &leida));
    BorraCajaDeCache(servidor, id);
    QVERIFY(!LoadCajaAppFromCache(servidor, id, &leida));
}

void tst_cache_cajas::discoLleno()
{
    const QString servidor = "zatp://equipo:1", id = "lleno.zca";
    const auto flujo = [&](const QString& comentarios) {
        ZCMapCajaAplicacion caja;
        caja.SetBloqueada(true);
        caja.SetIdentificador(id);
        caja.SetComentarios(comentarios);
        QByteArray datos;
        QDataStream s(&datos, QIODevice::WriteOnly);
        caja.SaveBinary(s);
        return datos;
    };
    // 40,000 different characters, 0x100 to 0x9D3F and so below the surrogates. One repeated
    // character could be packed into less than the limit, and the write would then succeed.
    QString larga;
    for (int i = 0; i < 40000; ++i)
        larga += QChar(0x100 + i);
    const QByteArray antes = flujo("antes");
    QVERIFY(GuardaProyectoEnCache(servidor, id, antes));
    rlimit limite{};
    getrlimit(RLIMIT_FSIZE, &limite);
    // Only the soft limit is lowered. The hard one stays, or the old limit could not be set again
    // without privileges.
    const rlimit poco{20000, limite.rlim_max};
    // By default this signal ends the process. Ignored, it lets the write fail with an error, as
    // on a full disk.
    std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &poco);
    const bool guardada = GuardaProyectoEnCache(servidor, id, flujo(larga));
    // Restored before the check, since a failing QVERIFY returns at once and would leave the limit
    // to the tests that follow.
    setrlimit(RLIMIT_FSIZE, &limite);
    QVERIFY(!guardada);
    QCOMPARE(LeeProyectoDeCache(servidor, id), antes);
}

void tst_cache_cajas::ficherosDelBanco()
{
    const QString servidor = "zatp://equipo:3";
    QString scripts;
    QVERIFY(GetPathDirQML(servidor, scripts));
    ZCMapCajaAplicacion caja;
    caja.SetBloqueada(true);
    caja.SetIdentificador("banco.zca");
    ZCBankDir* vistas = caja.GetBank().NewItemDir("vistas");
    // Only folders marked like this are laid out on disk: lista.qml has to appear there, and
    // calcula.js not.
    vistas->SetParaDiscoCliente(true);
    vistas->NewItemFile("lista.qml")->SetContenido("Item {}");
    caja.GetBank().NewItemDir("scripts")->NewItemFile("calcula.js")->SetContenido("1");

    // What was there for this box goes; what a link leads to is somebody else's.
    QTemporaryDir ajena;
    QFile otro(ajena.filePath("otro"));
    QVERIFY(otro.open(QIODevice::WriteOnly));
    QVERIFY(QDir().mkpath(scripts + "banco.zca/viejas/mas"));
    QFile viejo(scripts + "banco.zca/viejas/mas/vieja.qml");
    QVERIFY(viejo.open(QIODevice::WriteOnly));
    // Clearing the box's folder has to remove this link without following it, or the file in the
    // other folder would be lost.
    QVERIFY(QFile::link(ajena.path(), scripts + "banco.zca/enlace"));

    QVERIFY(SaveCajaAppToCache(servidor, &caja));
    QFile vista(scripts + "banco.zca/vistas/lista.qml");
    QVERIFY(vista.open(QIODevice::ReadOnly));
    QCOMPARE(vista.readAll(), QByteArray("Item {}"));
    QVERIFY(!QFile::exists(scripts + "banco.zca/scripts/calcula.js"));
    QVERIFY(!QFile::exists(scripts + "banco.zca/viejas") && !QFile::exists(scripts + "banco.zca/enlace"));
    QVERIFY(QFile::exists(ajena.filePath("otro")));
}

QTEST_MAIN(tst_cache_cajas)
#include "tst_cache_cajas.moc"
