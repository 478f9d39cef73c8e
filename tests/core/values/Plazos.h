#pragma once

#include "tests/core/values/Senala.h"

#include <QCoreApplication>
#include <QDeadlineTimer>
#include <QDir>
#include <QFile>
#include <QThread>
#include <QTimer>

#include <algorithm>

/// What waits for a stopped server, or for a program that never ends, takes longer than this, for minutes. What does
/// not is done at once, but for a machine that runs all other tests, too.
constexpr qint64 msSinEsperar = 8000;

/// Until all is done that had been put off until the event loop turns, and what that has put off in its turn. For what
/// must not happen, or has happened by then.
inline void HazLoAplazado()
{
    constexpr int vueltas = 4;
    for (int i = 0; i < vueltas; ++i) {
        bool hecho = false; // after all that came before
        QTimer::singleShot(0, qApp, [&hecho] { hecho = true; });
        while (!hecho)
            QCoreApplication::processEvents();
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    }
}

/// Stops a process, which goes on with SIGCONT. On a busy machine its other threads work, and answer, until the first
/// one has had its turn.
inline void Detiene(qint64 proceso)
{
    Senala(proceso, SIGSTOP);
    const QDir hilos(QStringLiteral("/proc/%1/task").arg(proceso));
    const auto parado = [&hilos](const QString& hilo) {
        QFile estado(hilos.filePath(hilo + QStringLiteral("/stat")));
        const QByteArray linea = estado.open(QIODevice::ReadOnly) ? estado.readAll() : QByteArray();
        return linea.isEmpty() || linea.mid(linea.lastIndexOf(')') + 2, 1) == "T";
    };
    for (const QDeadlineTimer plazo(msSinEsperar); !plazo.hasExpired(); QThread::msleep(1)) {
        const QStringList todos = hilos.entryList(QDir::Dirs | QDir::NoDotAndDotDot);
        if (std::all_of(todos.begin(), todos.end(), parado))
            break;
    }
}
