/*
 * Puts the time between two moments into words, leaving out the parts that are zero. The form with
 * milliseconds builds on the one with seconds. An end before the start gives an empty text.
 */
#include "core/protocol/DuracionTarea.h"

#include <QCoreApplication>
#include <QStringList>

namespace {

void AnadeParte(QStringList& partes, qint64 n, const QString& uno, const QString& varios)
{
    if (n > 0)
        partes << QStringLiteral("%1 %2").arg(n).arg(n == 1 ? uno : varios);
}

} // namespace

QString DuracionTarea::secsDuracionToString() const
{
    const auto tr = [this](const char* texto) { return QCoreApplication::translate(m_contexto, texto); };
    const qint64 s = m_inicio.secsTo(m_fin);
    QStringList partes;
    // 90061 seconds give 1 of each part: a day, an hour, a minute and a second.
    AnadeParte(partes, s / 86400, tr("día"), tr("días"));
    AnadeParte(partes, s / 3600 % 24, tr("hora"), tr("horas"));
    AnadeParte(partes, s / 60 % 60, tr("minuto"), tr("minutos"));
    AnadeParte(partes, s % 60, tr("seg"), tr("segs"));
    return partes.join(QLatin1Char(' '));
}

QString DuracionTarea::msecsDuracionToString() const
{
    constexpr qint64 minuto = 60000;
    const auto tr = [this](const char* texto) { return QCoreApplication::translate(m_contexto, texto); };
    const qint64 ms = m_inicio.msecsTo(m_fin);
    QStringList partes(secsDuracionToString());
    // Below one second the first text is empty and would leave a space in front.
    partes.removeAll(QString());
    if (ms < minuto)
        AnadeParte(partes, ms % 1000, tr("mseg"), tr("msegs"));
    return partes.join(QLatin1Char(' '));
}
