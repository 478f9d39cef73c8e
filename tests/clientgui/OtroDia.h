#pragma once

#include <QByteArray>
#include <QDateTime>

/// While it lives the clock shows the time zone of its choice: the evening, midnight, and the next morning.
class OtroDia
{
public:
    OtroDia() { Pon("TARDE", qMin(m_utc + 2, 24)); }
    ~OtroDia() { m_zona.isNull() ? qunsetenv("TZ") : qputenv("TZ", m_zona); }
    OtroDia(const OtroDia&) = delete;
    OtroDia& operator=(const OtroDia&) = delete;

    void Amanece() { Pon("NOCHE", m_utc); }
    void Abren() { Pon("OCHO", m_utc - 8); }

private:
    static void Pon(const QByteArray& zona, int horas) { qputenv("TZ", zona + QByteArray::number(horas)); }

    const QByteArray m_zona = qgetenv("TZ");
    const int m_utc = QDateTime::currentDateTimeUtc().time().hour();
};
