/*
 * Checks that a read which breaks off in the middle ends in an error and not in a short result,
 * and that a query can run while another on the same connection is still giving rows. Both tests
 * fill the table fichas through Llena, count what they read through a ConexionLectora and keep the
 * text of an ErrorBase to compare it afterwards.
 */
#include "ClusterPostgres.h"

#include <QFile>
#include <QTemporaryDir>
#include <QTest>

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
        // The division drops the remainder, so the write starts on a multiple of 4096: half of 301
        // such blocks is 150.5, which becomes 150. Damage in the middle leaves the beginning
        // readable.
        QVERIFY(fichero.seek(fichero.size() / 2 / 4096 * 4096));
        QCOMPARE(fichero.write(QByteArray(4096, '\xff')), qint64(4096));
        fichero.close();

        ZCBaseDatos base;
        base.Abre({"QSQLITE", {}, path, {}, {}, {}});
        int leidas = 0;
        QString motivo;
        try {
            ZCBaseDatos::ConexionLectora lectura(base);
            for (ZCConsulta filas(lectura, "SELECT n, datos FROM fichas ORDER BY n"); filas.Siguiente();)
                ++leidas;
        } catch (const ErrorBase& error) {
            motivo = error.texto;
        }
        // Some rows must have come before the damage, or the error would be one of opening and not
        // of reading on.
        QVERIFY2(leidas > 0 && leidas < 2000, qPrintable(QString::number(leidas)));
        QVERIFY2(motivo.contains("la tabla fichas"), qPrintable(motivo));
    }

    /// On a cluster of its own.
    void unaConsultaDentroDeOtra()
    {
        const ClusterPostgres postgres;
        if (!postgres.Hay())
            QSKIP("there is no PostgreSQL here");
        int leidas = 0, dentro = 0;
        QString motivo;
        try {
            ZCBaseDatos base;
            base.Abre(postgres.GetAcceso());
            Llena(base, 50);
            ZCBaseDatos::ConexionLectora lectura(base);
            // The inner query goes out before the outer one has been read to its end. If it
            // disturbed the outer one, fewer than 50 rows would be counted or an error would come.
            for (ZCConsulta filas(lectura, "SELECT n FROM fichas"); filas.Siguiente(); ++leidas)
                dentro +=
                    ZCConsulta(lectura, "SELECT datos FROM fichas WHERE n=?", filas.Numero(0)).Siguiente() ? 1 : 0;
        } catch (const ErrorBase& error) {
            motivo = error.texto;
        }
        QCOMPARE(motivo, QString());
        QCOMPARE(leidas, 50);
        QCOMPARE(dentro, 50);
    }

private:
    static void Llena(ZCBaseDatos& base, int cuantas)
    {
        ZCBaseDatos::Escritura escritura(base);
        // Dialecto puts the type names of the database in the braces, so one statement serves both
        // SQLite and PostgreSQL.
        static_cast<ZCConexion&>(escritura).Haz(
            base.Dialecto("CREATE TABLE fichas (n {entero} PRIMARY KEY, datos {bytes})"));
        for (int n = 1; n <= cuantas; ++n)
            ZCConsulta(escritura, "INSERT INTO fichas (n, datos) VALUES (?, ?)", n, QByteArray(500, 'x'));
        escritura.Confirma();
    }
};

QTEST_GUILESS_MAIN(tst_base_datos)
#include "tst_base_datos.moc"
