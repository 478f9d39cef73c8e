#pragma once

#include <QtTest>

#include <numeric>

/// How long a test goes on. `SEMILLAS=n` asks for its long run: all cases, each walk at its longest, and of those that
/// go by seeds n, from `DESDE` on. `DESDE` alone is the usual run from there on.
inline bool EsPruebaLarga() { return qEnvironmentVariableIsSet("SEMILLAS"); }

/// The seeds to take, which are as many as that unless a long run is asked for.
inline QVector<uint> Semillas(int normales)
{
    QVector<uint> semillas(EsPruebaLarga() ? qMax(1, qEnvironmentVariableIntValue("SEMILLAS")) : normales);
    std::iota(semillas.begin(), semillas.end(), uint(qMax(1, qEnvironmentVariableIntValue("DESDE"))));
    if (EsPruebaLarga())
        qInfo("seeds %u to %u", semillas.first(), semillas.last());
    return semillas;
}

/// A row for each of them, with the column "semilla", of type uint.
inline void PonSemillas(int normales)
{
    QTest::addColumn<uint>("semilla");
    for (const uint semilla : Semillas(normales))
        QTest::addRow("%u", semilla) << semilla;
}
