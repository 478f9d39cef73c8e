/*
 * Checks ZSysInfo from three sides: an object filled on the running machine and passed through a
 * QDataStream, the static functions that sort system codes into platforms and groups, and the same
 * methods called by a script. Slots that have a _data partner run once for each of its rows. The
 * expected platform, word size and Qt major version are fixed, so the cases fit a 64-bit Linux
 * with X11 and Qt 5.
 */
#include "core/script/ZSysInfo.h"

#include <QScriptEngine>
#include <QtTest>

class TestSysInfo : public QObject
{
    Q_OBJECT
    using S = ZSysInfo;

private slots:
    void viajaALServidor()
    {
        ZSysInfo info;
        info.Init();
        QCOMPARE(info.getPlatform(), S::PlatformX11);
        QCOMPARE(info.getOsString(), QString("Linux"));
        // One vector holds the four numbers, so a single comparison checks them together, in the
        // order major, minor, revision, build.
        QCOMPARE(QVector<uint>({info.getZintraMajorVersion(), info.getZintraMinorVersion(), info.getZintraRevision(),
                                info.getZintraBuild()}),
                 QVector<uint>({20, 1, 0, 1}));
        QCOMPARE(uint(info.getQtMajorVersion()), 5u);
        // A Qt version has three parts, so position 9 lies outside and must give 0.
        QCOMPARE(info.GetQtVersionPos(9), 0u);
        QVERIFY(info.getTotalMemoryMB() > 0 && !info.getCPUArquitecture().isEmpty());

        QByteArray bytes;
        QDataStream escribe(&bytes, QIODevice::WriteOnly);
        info.SaveBinary(escribe);
        // The last eight bytes are left out, and the 13 before them must match exactly: a change
        // in the order or width of what SaveBinary writes there shows up here.
        const QByteArray fin = QByteArray::fromHex("00000002000001ff4000000001");
        QCOMPARE(bytes.left(bytes.size() - 8).right(fin.size()), fin);
        QVERIFY(bytes.size() <= 256);

        ZSysInfo leida;
        QDataStream lee(bytes);
        QVERIFY(leida.LoadBinary(lee));
        QCOMPARE(leida.getZintraVersion(), info.getZintraVersion());
        QCOMPARE(leida.getQtVersion(), info.getQtVersion());
        QCOMPARE(leida.getOs(), info.getOs());
        QCOMPARE(leida.getTotalMemory(), info.getTotalMemory());
        // Interfaces and processor do not travel: the object that was read has neither, although
        // the source has a processor name.
        QCOMPARE(leida.getNumNetworkInterfaces(), 0);
        QVERIFY(leida.getCPUArquitecture().isEmpty());
        // Cut to 20 bytes, the stream ends early, and LoadBinary has to report it.
        QDataStream corto(bytes.left(20));
        QVERIFY(!ZSysInfo().LoadBinary(corto));

        // A copy, unlike the stream, keeps both.
        const ZSysInfo copia = info;
        QCOMPARE(copia.getCPUArquitecture(), info.getCPUArquitecture());
        QCOMPARE(copia.getNumNetworkInterfaces(), info.getNumNetworkInterfaces());
        // Both indexes lie just outside 0 to count - 1.
        for (const int n : {-1, info.getNumNetworkInterfaces()}) {
            QVERIFY(info.getNetworkInterfaceName(n).isEmpty() && info.getNetworkInterfaceMac(n).isEmpty());
            QVERIFY(!info.getNetworkInterfaceIsUp(n));
        }
    }

    void unCodigoCubreAOtros_data()
    {
        QTest::addColumn<int>("contenedor");
        QTest::addColumn<int>("so");
        QTest::addColumn<bool>("cubre");
        // Here a is the container, b the code asked about and r the answer. -1 covers even itself,
        // while 0 covers 1 and 299 but neither 0 nor 300. 398 covers 600 but not 303, since the
        // codes of OS X start at 304 in the table of groups below.
        const struct
        {
            int a, b;
            bool r;
        } casos[] = {{-1, 700, true},   {-1, -1, true},    {0, 0, false},     {0, 1, true},      {0, 299, true},
                     {0, 300, false},   {99, 100, false},  {199, 100, true},  {299, 199, false}, {398, 600, true},
                     {398, 303, false}, {399, 300, false}, {399, 400, false}, {599, 511, true},  {699, 600, true},
                     {311, 311, true},  {311, 310, false}, {400, 400, true}};
        for (const auto& c : casos)
            QTest::addRow("%d %d", c.a, c.b) << c.a << c.b << c.r;
    }
    void unCodigoCubreAOtros()
    {
        QFETCH(int, contenedor);
        QFETCH(int, so);
        QTEST(S::PerteneceA(S::ePlatformSO(contenedor), S::ePlatformSO(so)), "cubre");
    }

    void gruposDeSistemas_data()
    {
        QTest::addColumn<int>("plataforma");
        QTest::addColumn<int>("grupo");
        QTest::addColumn<QString>("texto");
        QTest::addColumn<int>("generico");
        QTest::addColumn<QVector<int>>("limites"); // first, last and number of the codes, the one for all included
        const QString szNada = "Subplataforma desconocida";
        QTest::newRow("OS X") << 0 << 0 << "OS X Based" << 399 << QVector<int>{304, 399, 9};
        QTest::newRow("iOS") << 0 << 1 << "iOS Based" << 699 << QVector<int>{600, 699, 10};
        QTest::newRow("all of OS X") << 0 << -1 << szNada << 398 << QVector<int>{};
        QTest::newRow("DOS") << 1 << 0 << "MS-DOS based" << 99 << QVector<int>{1, 99, 5};
        QTest::newRow("NT") << 1 << 1 << "NT Based" << 199 << QVector<int>{100, 199, 9};
        QTest::newRow("CE") << 1 << 2 << "CE Based" << 299 << QVector<int>{200, 299, 5};
        // Windows has groups 0 to 2, so 3 is none of them: its generic code is 0, and no codes are
        // listed.
        QTest::newRow("all of Windows") << 1 << 3 << szNada << 0 << QVector<int>{};
        QTest::newRow("X11") << 2 << 5 << szNada << 599 << QVector<int>{500, 599, 26};
        QTest::newRow("embedded") << 3 << 7 << szNada << 400 << QVector<int>{400, 400, 1};
        QTest::newRow("none") << 4 << 0 << szNada << -1 << QVector<int>{};
    }
    void gruposDeSistemas()
    {
        QFETCH(int, plataforma);
        QFETCH(int, grupo);
        QFETCH(QVector<int>, limites);
        const auto nPlataforma = S::ePlatform(plataforma);
        QTEST(S::GetPlatformGroupString(nPlataforma, grupo), "texto");
        QTEST(int(S::GetPlatformSOGenerico(nPlataforma, grupo)), "generico");
        // Starts with a code in it: the rows that expect an empty list fail if GetSOSPlatform adds
        // to what it finds instead of replacing it.
        QList<S::ePlatformSO> aSOs = {S::OsUNIX};
        S::GetSOSPlatform(nPlataforma, grupo, aSOs, true);
        QCOMPARE(aSOs.isEmpty() ? QVector<int>() : QVector<int>({aSOs.first(), aSOs.last(), aSOs.size()}), limites);
    }

    void nombres()
    {
        QCOMPARE(S::GetSOString(S::OsAllMacBased), QString("Sistema desconocido"));
        QCOMPARE(S::GetSOStringSelection(S::OsAllMacBased), QString("OS X"));
        QCOMPARE(S::GetSOStringSelection(S::OsUnknow), QString("Todas las plataformas"));
        QCOMPARE(S::GetSOStringSelection(S::OsUNIX), QString("Unix BDS/SYSV"));
        QCOMPARE(S::GetNumeroGruposPlatform(S::PlatformWindows), 3);
        QCOMPARE(S::GetNumeroGruposPlatform(S::PlatformX11), 0);
        QString szIcono;
        S::GetMimeSourceIcos(S::PlatformX11, szIcono);
        QCOMPARE(szIcono, QString(":/Resources/pf_x11_m.png"));
        QCOMPARE(S::GetSOMac(QSysInfo::MV_9), S::OsMacOS9_0);
        QCOMPARE(S::GetSOMac(QSysInfo::MV_10_10), S::OsMacOS10_10);
        // 10.11 has no code of its own here and falls back to the general one.
        QCOMPARE(S::GetSOMac(QSysInfo::MV_10_11), S::OsMacBased);
        QCOMPARE(S::GetSOMac(QSysInfo::MV_IOS_8_0), S::OsMacIOS_8_0);
    }

    void desdeUnScript()
    {
        QScriptEngine motor;
        registerZSysInfoClass(&motor);
        ZSysInfo info;
        info.InitBasica();
        // By default newQObject leaves the object with C++, so the engine does not delete this
        // local.
        motor.globalObject().setProperty("info", motor.newQObject(&info));
        QCOMPARE(motor.evaluate("ZSysInfo.OsMacOS10_9").toInt32(), 310);
        // Joined into one text, the five answers need only one comparison.
        QCOMPARE(
            motor
                .evaluate("[info.getZintraMajorVersion(), info.getPlatformBits(), info.getOs() == ZSysInfo.OsLINUX,"
                          " info.getPlatform() == ZSysInfo.PlatformX11, info.getTotalMemory() > 1048576].join()")
                .toString(),
            QString("20,64,true,true,true"));
    }
};

QTEST_GUILESS_MAIN(TestSysInfo)
#include "tst_sys_info.moc"
