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
    quint64 nTotal = 0, nDisponible = 0;
    for (const QByteArray& linea : fichero.readAll().split('\n')) {
        const int nDosPuntos = linea.indexOf(':');
        const QByteArray nombre = linea.left(nDosPuntos);
        if (nombre == "MemTotal" || nombre == "MemAvailable")
            (nombre == "MemTotal" ? nTotal : nDisponible) =
                linea.mid(nDosPuntos + 1).simplified().split(' ').first().toULongLong() * 1024;
    }
    if (nTotal == 0 || nDisponible > nTotal)
        return false;
    info = {nDisponible, nTotal - nDisponible, nTotal};
    g_LastMemInfo = nTotal;
    return true;
}

static int Porcentaje(quint64 nParte, quint64 nTotal)
{
    return nTotal == 0 ? 0 : int(100.0 * double(nParte) / double(nTotal) + 0.5);
}

int CalculaPorcentajeMemoriaDisponible(const tagMEMINFO& info) { return Porcentaje(info.nLibre, info.nTotal); }

int CalculaPorcentajeMemoriaOcupada(const tagMEMINFO& info) { return Porcentaje(info.nOcupada, info.nTotal); }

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
    return GetMemInfo(info) ? qint64(info.nLibre) : -1;
}

qint64 GetSizeMemoriaOcupada()
{
    tagMEMINFO info;
    return GetMemInfo(info) ? qint64(info.nOcupada) : -1;
}

qint64 GetSizeMemoriaTotal()
{
    if (const quint64 nTotal = g_LastMemInfo)
        return qint64(nTotal);
    tagMEMINFO info;
    return GetMemInfo(info) ? qint64(info.nTotal) : -1;
}
