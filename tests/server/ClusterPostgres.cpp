/*
 * Creates a PostgreSQL cluster in a temporary folder, starts it and stops it, each time by running
 * PostgreSQL's own programs and looking at their exit code. The constructor does the whole setup
 * and notes in m_hay whether it worked; the destructor stops the server only in that case. Arranca
 * and Para can be called in between, on the same data.
 */
#include "ClusterPostgres.h"

#include <QDir>
#include <QFile>
#include <QProcess>
#include <QStandardPaths>

#include <unistd.h>

/// Its programs refuse to run as root.
static bool Postgres(QStringList orden)
{
    QStringList carpetas;
    for (const QString& version : QDir("/usr/lib/postgresql").entryList(QDir::Dirs | QDir::NoDotAndDotDot))
        carpetas << "/usr/lib/postgresql/" + version + "/bin";
    // With folders given, only these are searched, not PATH. An empty result is how a machine
    // without PostgreSQL shows itself.
    orden[0] = QStandardPaths::findExecutable(orden.first(), carpetas);
    if (orden.first().isEmpty())
        return false;
    if (!geteuid())
        orden = QStringList{"setpriv", "--reuid=postgres", "--regid=postgres", "--clear-groups"} + orden;
    QProcess proceso;
    proceso.setStandardOutputFile(QProcess::nullDevice());
    proceso.setStandardErrorFile(QProcess::nullDevice());
    // The user postgres may have no access to the folder the test was started from.
    proceso.setWorkingDirectory("/");
    proceso.start(orden.first(), orden.mid(1));
    return proceso.waitForFinished(60000) && proceso.exitStatus() == QProcess::NormalExit && !proceso.exitCode();
}

ClusterPostgres::ClusterPostgres()
{
    const QString zocalo = m_carpeta.filePath("pg");
    QDir().mkpath(zocalo);
    // Opens both folders to everybody, because under root the programs run as postgres and must
    // write here.
    for (const QString& path : {m_carpeta.path(), zocalo})
        QFile::setPermissions(path, QFile::Permissions(0x7777));
    m_hay = Postgres({"initdb", "-D", zocalo + "/datos", "-U", "postgres", "-A", "trust", "--no-sync"}) && Arranca();
    if (m_hay)
        Postgres({"psql", "-h", zocalo, "-U", "postgres", "-c",
                  "CREATE ROLE zserver LOGIN; GRANT CREATE ON SCHEMA public TO zserver; "
                  "REVOKE EXECUTE ON FUNCTION pg_control_system() FROM PUBLIC"});
    QFile ajustes(GetAjustes());
    if (ajustes.open(QIODevice::WriteOnly))
        ajustes.write("[base]\ncontrolador=QPSQL\nnombre=postgres\nusuario=zserver\nservidor=" + zocalo.toUtf8() +
                      '\n');
}

ClusterPostgres::~ClusterPostgres()
{
    if (m_hay)
        Para();
}

bool ClusterPostgres::Arranca()
{
    // What nobody waits for comes to the disk late, so that a crash loses it.
    const QString zocalo = m_carpeta.filePath("pg");
    return Postgres({"pg_ctl", "-D", zocalo + "/datos", "-w", "-l", zocalo + "/registro", "-o",
                     "-c listen_addresses='' -c fsync=off -c wal_writer_delay=10000 -k " + zocalo, "start"});
}

bool ClusterPostgres::Para()
{
    // An immediate stop writes no checkpoint, so the next Arranca has to recover from the log that
    // reached the disk.
    return Postgres({"pg_ctl", "-D", m_carpeta.filePath("pg/datos"), "-m", "immediate", "stop"});
}

ZCBaseDatos::Acceso ClusterPostgres::GetAcceso() const
{
    // Enters as the administrator postgres, while the settings file names the lesser role zserver.
    return {"QPSQL", m_carpeta.filePath("pg"), "postgres", "postgres", {}, {}};
}
