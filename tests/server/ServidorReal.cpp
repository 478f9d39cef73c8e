/*
 * Runs the real server as a child process in a temporary folder. Arranca writes the password,
 * starts the program and reads its output up to the line that names the port; Para asks it to end
 * and judges how it did. Mata leaves the data folder as it is, so Arranca can follow it.
 */
#include "ServidorReal.h"

#include <QCoreApplication>
#include <QDir>
#include <QFile>

#include <sys/resource.h>

bool ServidorReal::Arranca(const QStringList& opciones)
{
    QFile password(GetPath("password"));
    password.open(QIODevice::WriteOnly);
    password.write("secreto\n");
    password.close();
    // Settings that say where the database is, so that the tests can be run on another one. It must be empty.
    QDir().mkpath(GetPath("datos"));
    // QFile::copy does not overwrite, so a zserver.ini that a test has written stays.
    if (qEnvironmentVariableIsSet("ZSERVER_INI"))
        QFile::copy(qEnvironmentVariable("ZSERVER_INI"), GetPath("datos/zserver.ini"));
    m_proceso.setProcessChannelMode(QProcess::MergedChannels);
    m_proceso.start(QCoreApplication::applicationDirPath() + "/zserver",
                    QStringList{"--data", GetPath("datos"), "--port", QString::number(m_puerto), "--password-file",
                                password.fileName()} +
                        opciones);
    QByteArray linea;
    m_inicio.clear();
    // The inner loop stops at the line with the port, so later lines are left for GetSalida. The
    // wait ends too when the process dies or is silent for 60 seconds.
    while (!linea.contains(", puerto ") && m_proceso.waitForReadyRead(60000))
        while (m_proceso.canReadLine() && !linea.contains(", puerto "))
            m_inicio += linea = m_proceso.readLine();
    const bool escucha = linea.contains(", puerto ");
    if (!escucha)
        qWarning("%s", (linea + m_proceso.readAll()).constData());
    return escucha;
}

bool ServidorReal::Para()
{
    if (m_proceso.state() == QProcess::NotRunning)
        return true;
    m_proceso.terminate();
    const bool bien =
        m_proceso.waitForFinished(60000) && m_proceso.exitStatus() == QProcess::NormalExit && m_proceso.exitCode() == 0;
    if (!bien)
        qWarning("%s", m_proceso.readAll().constData());
    return bien;
}

void ServidorReal::Mata()
{
    m_proceso.kill();
    m_proceso.waitForFinished();
}

void ServidorReal::LimitaFicheros(int cuantos)
{
    // Soft and hard limit are equal, so an unprivileged server cannot raise it again.
    const rlimit limite{rlim_t(cuantos), rlim_t(cuantos)};
    prlimit(pid_t(m_proceso.processId()), RLIMIT_NOFILE, &limite, nullptr);
}
