/*
 * Asks the system for the free space of a disk and whether two paths share one.
 */
#include "core/values/SitioEnDisco.h"

#include <QFile>

#include <algorithm>
#include <filesystem>
#include <limits>
#include <sys/stat.h>

qint64 GetSitioEnDisco(const QString& ruta)
{
    std::error_code error;
    const std::filesystem::space_info sitio = std::filesystem::space(QFile::encodeName(ruta).toStdString(), error);
    constexpr qint64 todo = std::numeric_limits<qint64>::max();
    // Limited before the conversion, as a larger unsigned number would turn negative.
    return error ? todo : qint64(std::min<std::uintmax_t>(sitio.available, todo));
}

bool EstanEnUnDisco(const QString& una, const QString& otra)
{
    struct stat a, b;
    // A path that cannot be examined shares no disk.
    return !stat(QFile::encodeName(una).constData(), &a) && !stat(QFile::encodeName(otra).constData(), &b) &&
           a.st_dev == b.st_dev;
}
