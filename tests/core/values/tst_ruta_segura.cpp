/*
 * Checks that a name is joined to a folder only if it stays a single entry directly inside it, and
 * that a refused name leaves the caller's path untouched.
 */
#include "core/values/RutaSegura.h"

#include <QtTest>

class TestRutaSegura : public QObject
{
    Q_OBJECT
private slots:
    void nombres_data()
    {
        QTest::addColumn<QString>("nombre");
        QTest::addColumn<QString>("esperada");
        QTest::newRow("plain") << "ab12.zcd"
                               << "/cajas/ab12.zcd";
        QTest::newRow("dots inside") << "a..b"
                                     << "/cajas/a..b";
        for (const char* malo : {"", ".", "..", "../x", "a/b", "a\\b"})
            QTest::newRow(malo) << malo << "antes";
        QTest::newRow("NUL") << QString(QChar(0)) << "antes";
    }
    void nombres()
    {
        QFETCH(QString, nombre);
        QFETCH(QString, esperada);
        QString ruta = "antes";
        // "antes" is both the starting value and the mark of a refused name.
        QCOMPARE(RutaSegura("/cajas", nombre, ruta), esperada != "antes");
        QCOMPARE(ruta, esperada);
    }
};

QTEST_GUILESS_MAIN(TestRutaSegura)
#include "tst_ruta_segura.moc"
