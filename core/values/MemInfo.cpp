/*
 * Takes the memory figures from the text that Linux offers in /proc/meminfo and derives bytes and
 * percentages from them. The getters without a record read afresh on each call, except that for
 * the total, which is content with what any earlier reading has left in a shared atomic.
 */
#include "core/values/MemInfo.h"

#include <QFile>

#include <atomic>

/// The total of the last reading.
static std::atomic<quint64> g_LastMemInfo{0};

bool GetMemInfo(tagMEMINFO& info)
{
    info = tagMEMINFO();
    QFile fichero(QStringLiteral("/proc/meminfo"));
    if (!fichero.open(QIODevice::ReadOnly))
        return false;
    // Lines such as "MemTotal:       16316412 kB".
    quint64 total = 0, disponible = 0;
    // The figure is the first word after the colon, in units of 1024 bytes: 16316412 kB gives
    // 16708005888.
    for (const QByteArray& linea : fichero.readAll().split('\n')) {
        const int dosPuntos = linea.indexOf(':');
        const QByteArray nombre = linea.left(dosPuntos);
        if (nombre == "MemTotal" || nombre == "MemAvailable")
            (nombre == "MemTotal" ? total : disponible) =
                linea.mid(dosPuntos + 1).simplified().split(' ').first().toULongLong() * 1024;
    }
    // An available amount above the total would make the unsigned subtraction below wrap round.
    if (total == 0 || disponible > total)
        return false;
    info = {disponible, total - disponible, total};
    g_LastMemInfo = total;
    return true;
}

static int Porcentaje(quint64 parte, quint64 total)
{
    // Adding 0.5 rounds to the nearest: 2 of 3 gives 67. Both shares may round up, 12.5 and 87.5
    // to 13 and 88, so they need not add up to 100.
    return total == 0 ? 0 : int(100.0 * double(parte) / double(total) + 0.5);
}

int CalculaPorcentajeMemoriaDisponible(const tagMEMINFO& info) { return Porcentaje(info.libre, info.total); }

int CalculaPorcentajeMemoriaOcupada(const tagMEMINFO& info) { return Porcentaje(info.ocupada, info.total); }

int GetPorcentajeMemoriaDisponible()
{
    tagMEMINFO info;
    return GetMemInfo(info) ? CalculaPorcentajeMemoriaDisponible(info) : -1;
}

int GetPorcentajeMemoriaOcupada()
{
    tagMEMINFO info;
    return GetMemInfo(info) ? CalculaPorcentajeMemoriaOcupada(info) : -1;
}

qint64 GetSizeMemoriaLibre()
{
    tagMEMINFO info;
    return GetMemInfo(info) ? qint64(info.libre) : -1;
}

qint64 GetSizeMemoriaOcupada()
{
    tagMEMINFO info;
    return GetMemInfo(info) ? qint64(info.ocupada) : -1;
}

qint64 GetSizeMemoriaTotal()
{
    // Zero means that no reading has succeeded yet.
    if (const quint64 total = g_LastMemInfo)
        return qint64(total);
    tagMEMINFO info;
    return GetMemInfo(info) ? qint64(info.total) : -1;
}
