#pragma once

#include <QCoreApplication>
#include <QTimer>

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
