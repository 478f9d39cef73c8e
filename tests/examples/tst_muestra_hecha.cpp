// Installs the sample solution once, for all tests that work with it: ClienteRibera copies the folder.
#include "examples/ribera/Instalacion.h"
#include "examples/ribera/ServidorLocal.h"

#include <QTemporaryDir>
#include <QtTest>

class tst_muestra_hecha : public QObject
{
    Q_OBJECT
private slots:
    void seInstalaUnaVez()
    {
        const QTemporaryDir propia;
        // ZCL_MUESTRA names a folder that outlives the run; without it the installation lies in
        // the temporary folder and goes with it when the test ends.
        const QString carpeta = qEnvironmentVariable("ZCL_MUESTRA", propia.filePath("muestra"));
        // This also succeeds when the folder does not exist yet, so a first run passes too.
        QVERIFY(QDir(carpeta).removeRecursively());
        QString dicho;
        try {
            const ServidorLocal servidor(carpeta, "0");
            QTextStream salida(&dicho);
            Instala(servidor.GetAcceso(), salida);
        } catch (const Aviso& aviso) {
            QFAIL(qPrintable(aviso.texto));
        }
        QVERIFY(!dicho.isEmpty());
    }
};

QTEST_GUILESS_MAIN(tst_muestra_hecha)
#include "tst_muestra_hecha.moc"
