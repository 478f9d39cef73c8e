#pragma once

#include "core/values/Espera.h"

#include <QString>
#include <QThread>

#include <mutex>

/// Takes a lock whose owner may be waiting for a server; the user is told that he waits for `que`. Not taken when he,
/// or the end of the thread, gives that up.
inline std::unique_lock<std::recursive_mutex> TomaCerrojo(std::recursive_mutex& mutex, const QString& que)
{
    constexpr int msVuelta = 2;
    std::unique_lock<std::recursive_mutex> cerrojo(mutex, std::try_to_lock);
    for (int ms = msVuelta; !cerrojo && !cerrojo.try_lock(); ms += msVuelta) {
        if (ms % msPasoEspera == 0 && !SigueEsperando(que, ms))
            break;
        QThread::msleep(msVuelta);
    }
    return cerrojo;
}
