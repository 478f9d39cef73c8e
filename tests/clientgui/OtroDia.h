#pragma once

#include <QByteArray>

/// While it lives the clock shows the time zone of its choice, whose next day may begin at any moment.
class OtroDia
{
public:
    OtroDia() { qputenv("TZ", "HOY0"); }
    ~OtroDia() { m_zona.isNull() ? qunsetenv("TZ") : qputenv("TZ", m_zona); }
    OtroDia(const OtroDia&) = delete;
    OtroDia& operator=(const OtroDia&) = delete;

    void Amanece() { qputenv("TZ", "MANANA-24"); }

private:
    const QByteArray m_zona = qgetenv("TZ");
};
