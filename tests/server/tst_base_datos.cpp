#include "server/ZCBaseDatos.h"

#include <QDir>
#include <QFile>
#include <QProcess>
#include <QStandardPaths>
#include <QTemporaryDir>
#include <QTest>

#include <unistd.h>

/// What comes back from a database that is damaged, or asked for two things at once.
class tst_base_datos : public QObject
{
    Q_OBJECT
private slots:
    void loQueNoSePuedeLeerNoEsElFinal()
    {
        const QTemporaryDir carpeta;
        const QString path = carpeta.filePath("datos.db");
        {
            ZCBaseDatos base;
            base.Abre({"QSQLITE", {}, path, {}, {}, {}});
            Llena(base, 2000);
        }
        QFile fichero(path);
        QVERIFY(fichero.open(QIODevice::ReadWrite));
        QVERIFY(fichero.seek(fichero.size() / 2 / 4096 * 4096));
        QCOMPARE(fichero.write(QByteArray(4096, '\xff')), qint64(4096));
        fichero.close();

        ZCBaseDatos base;
        base.Abre({"QSQLITE", {}, path, {}, {}, {}});
        int leidas = 0;
        QString motivo;
        try {
            ZCBaseDatos::Lectura lectura(base);
            for (ZCConsulta filas(lectura, "SELECT n, datos FROM fichas ORDER BY n"); filas.Siguiente();)
                ++leidas;
        } catch (const ErrorBase& error) {
            motivo = error.texto;
        }
        QVERIFY2(leidas > 0 && leidas < 2000, qPrintable(QString::number(leidas)));
        QVERIFY2(motivo.contains("la tabla fichas"), qPrintable(motivo));
    }

    /// On a cluster of its own.
    void unaConsultaDentroDeOtra()
    {
        const QTemporaryDir carpeta;
        const QString datos = carpeta.filePath("pg/datos"), zocalo = carpeta.filePath("pg");
        QVERIFY(QDir().mkpath(zocalo));
        for (const QString& path : {carpeta.path(), zocalo})
            QVERIFY(QFile::setPermissions(path, QFile::Permissions(0x7777)));
        if (!Postgres({"initdb", "-D", datos, "-U", "postgres", "-A", "trust", "--no-sync"}))
            QSKIP("there is no PostgreSQL here");
        QVERIFY(Postgres({"pg_ctl", "-D", datos, "-w", "-l", zocalo + "/registro", "-o",
                          "-c listen_addresses='' -c fsync=off -k " + zocalo, "start"}));
        int leidas = 0, dentro = 0;
        QString motivo;
        try {
            ZCBaseDatos base;
            base.Abre({"QPSQL", zocalo, "postgres", "postgres", {}, {}});
            Llena(base, 50);
            ZCBaseDatos::Lectura lectura(base);
            for (ZCConsulta filas(lectura, "SELECT n FROM fichas"); filas.Siguiente(); ++leidas)
                dentro +=
                    ZCConsulta(lectura, "SELECT datos FROM fichas WHERE n=?", filas.Numero(0)).Siguiente() ? 1 : 0;
        } catch (const ErrorBase& error) {
            motivo = error.texto;
        }
        QVERIFY(Postgres({"pg_ctl", "-D", datos, "-m", "immediate", "stop"}));
        QCOMPARE(motivo, QString());
        QCOMPARE(leidas, 50);
        QCOMPARE(dentro, 50);
    }

private:
    static void Llena(ZCBaseDatos& base, int cuantas)
    {
        ZCBaseDatos::Escritura escritura(base);
        static_cast<ZCConexion&>(escritura).Haz(
            base.Dialecto("CREATE TABLE fichas (n {entero} PRIMARY KEY, datos {bytes})"));
        for (int n = 1; n <= cuantas; ++n)
            ZCConsulta(escritura, "INSERT INTO fichas (n, datos) VALUES (?, ?)", n, QByteArray(500, 'x'));
        escritura.Confirma();
    }
    /// Its programs refuse to run as root.
    static bool Postgres(QStringList orden)
    {
        QStringList carpetas;
        for (const QString& version : QDir("/usr/lib/postgresql").entryList(QDir::Dirs | QDir::NoDotAndDotDot))
            carpetas << "/usr/lib/postgresql/" + version + "/bin";
        orden[0] = QStandardPaths::findExecutable(orden.first(), carpetas);
        if (orden.first().isEmpty())
            return false;
        if (!geteuid())
            orden = QStringList{"setpriv", "--reuid=postgres", "--regid=postgres", "--clear-groups"} + orden;
        QProcess proceso;
        proceso.setStandardOutputFile(QProcess::nullDevice());
        proceso.setStandardErrorFile(QProcess::nullDevice());
        proceso.setWorkingDirectory("/");
        proceso.start(orden.first(), orden.mid(1));
        return proceso.waitForFinished(60000) && proceso.exitStatus() == QProcess::NormalExit && !proceso.exitCode();
    }
};

QTEST_GUILESS_MAIN(tst_base_datos)
#include "tst_base_datos.moc"
