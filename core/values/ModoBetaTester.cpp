/*
 * Compares a setting with a hash derived from the name of the mode, and remembers the answer for
 * the life of the process, a negative one too: a changed setting counts only after a restart.
 */
#include "core/values/ModoBetaTester.h"

#include <QCryptographicHash>
#include <QHash>
#include <QSettings>

#include <mutex>

bool EsModoBetaTester(const QString& modo)
{
    static std::mutex mutex;
    static QHash<QString, bool> g_mpModosBetaTester;

    // Held while the settings are read as well, so that two threads do not work out the same mode
    // twice.
    const std::lock_guard cerrojo(mutex);
    const auto it = g_mpModosBetaTester.constFind(modo);
    if (it != g_mpModosBetaTester.constEnd())
        return *it;

    // A plain flag switches nothing on: the settings must hold the code of the mode.
    const QByteArray codigo =
        QCryptographicHash::hash(modo.toLatin1() + "b7Kq2", QCryptographicHash::Sha1).toHex().toUpper();
    const QSettings ajustes(QStringLiteral("Zintra"), QStringLiteral("beta"));
    const bool activo = ajustes.value(modo, 0).toString().toUpper() == QLatin1String(codigo);
    g_mpModosBetaTester.insert(modo, activo);
    return activo;
}
