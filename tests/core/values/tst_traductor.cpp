/*
 * Writes translation files holding one text each into a temporary folder and checks what a switch
 * of language makes of them. Each test registers libraries or file names with a ZCTraductorApp of
 * its own and switches; two of them then ask Qt for the text to see which translation is in force.
 * Where none is, Qt gives back the source text "hola", which is why Spanish needs no file.
 */
#include "core/values/ZCTraductorApp.h"

#include <QtTest>

/// A translation file with one text, the same for every context.
static void EscribeQm(const QString& szPath, const char* pszTexto, const QString& szTraduccion)
{
    // Hash of the source text, by which QTranslator finds the entry. Bits above the 28th are
    // folded back in; "hola" stays short of them and gives 0x6f621.
    quint32 h = 0;
    for (const char* p = pszTexto; *p; ++p) {
        h = (h << 4) + uchar(*p);
        if (const quint32 g = h & 0xf0000000)
            h ^= g >> 24;
        h &= 0x0fffffff;
    }
    QByteArray indice, mensajes;
    QDataStream(&indice, QIODevice::WriteOnly) << h << quint32(0);
    QDataStream s(&mensajes, QIODevice::WriteOnly);
    // The length counts bytes, two for each UTF-16 unit: "hello" gives 10.
    s << quint8(3) << quint32(szTraduccion.size() * 2);
    for (const QChar c : szTraduccion)
        s << c.unicode();
    s << quint8(1);

    QDir().mkpath(QFileInfo(szPath).path());
    QFile fichero(szPath);
    QVERIFY(fichero.open(QIODevice::WriteOnly));
    fichero.write(QByteArray::fromHex("3cb86418caef9c95cd211cbf60a1bddd"));
    // QDataStream puts the length before a QByteArray, so each section is built in memory first.
    QDataStream(&fichero) << quint8(0x42) << indice << quint8(0x69) << mensajes;
}

class TestTraductor : public QObject
{
    Q_OBJECT
    QTemporaryDir m_carpeta;
    const QLocale m_es{QLocale::Spanish, QLocale::Spain}, m_en{QLocale::English, QLocale::UnitedStates},
        m_fr{QLocale::French, QLocale::France}, m_de{QLocale::German, QLocale::Germany};

    static QString Texto() { return QCoreApplication::translate("Prueba", "hola"); }

private slots:
    void initTestCase()
    {
        EscribeQm(m_carpeta.filePath("ZCLBasica_en_us.qm"), "hola", "hello");
        EscribeQm(m_carpeta.filePath("ZCLBasica_fr_fr.qm"), "hola", "bonjour");
        EscribeQm(m_carpeta.filePath("translations/grid/de_de.qm"), "hola", "hallo");
    }

    void cambiaTodasLasBibliotecas()
    {
        ZCTraductorApp traductor;
        traductor.SetPathFicherosIdiomas(m_carpeta.path());
        const QLocale antes = traductor.GetCurrentLocale();
        QVERIFY(!traductor.SetCurrentLocale(m_es));
        QCOMPARE(traductor.GetCurrentLocale(), antes);

        traductor.AddLibrerias({ZCTraductorApp::QtBase, ZCTraductorApp::ZCLBasica});
        // Spanish comes last, so the French text seen further down can come only from a later
        // switch.
        const std::pair<QLocale, const char*> aIdiomas[] = {{m_en, "hello"}, {m_fr, "bonjour"}, {m_es, "hola"}};
        for (const auto& [locale, pszTexto] : aIdiomas) {
            QVERIFY(traductor.SetCurrentLocale(locale));
            QCOMPARE(traductor.GetCurrentLocale(), locale);
            QCOMPARE(Texto(), QString(pszTexto));
        }
        // A library without the language fails the switch, wherever it stands in the order.
        traductor.AddLibreria(ZCTraductorApp::ZCLGui);
        QVERIFY(!traductor.SetCurrentLocale(m_fr));
        traductor.BorraMapFicherosIdiomas();
        traductor.AddFicherosIdiomas({"Aplicacion", "ZCLBasica"}, false);
        QVERIFY(!traductor.SetCurrentLocale(m_fr));
        QCOMPARE(traductor.GetCurrentLocale(), m_es);
        // The failed switch keeps the old locale, yet the French file it did find is in force
        // until the map is cleared.
        QCOMPARE(Texto(), QString("bonjour"));
        traductor.BorraMapFicherosIdiomas();
        QCOMPARE(Texto(), QString("hola"));
    }

    void soloComponentesExternos()
    {
        ZCTraductorApp traductor;
        traductor.SetPathFicherosIdiomas(m_carpeta.path());
        traductor.AddLibreria(ZCTraductorApp::RejillaAvanzada);
        QVERIFY(traductor.SetCurrentLocale(m_de));
        QCOMPARE(Texto(), QString("hallo"));
        // No English file exists for the grid; English passes without one, French does not.
        QVERIFY(traductor.SetCurrentLocale(m_en));
        QVERIFY(!traductor.SetCurrentLocale(m_fr));
    }

    void idiomasDisponibles()
    {
        ZCTraductorApp traductor;
        const QList<QLocale> aDeSerie = {QLocale(QLocale::Spanish), QLocale(QLocale::English)};
        traductor.SetPathFicherosIdiomas(m_carpeta.path());
        QCOMPARE(traductor.GetIdiomasDisponibles(), aDeSerie);
        traductor.AddFicheroIdiomas("ZCLBasica", true);
        // French comes from the file name. The English file adds nothing, as English is already in
        // the list.
        QCOMPARE(traductor.GetIdiomasDisponibles(), aDeSerie + QList<QLocale>{m_fr});
        traductor.SetIdiomasDisponibles({});
        QVERIFY(traductor.GetIdiomasDisponibles().isEmpty());
    }
};

QTEST_GUILESS_MAIN(TestTraductor)
#include "tst_traductor.moc"
