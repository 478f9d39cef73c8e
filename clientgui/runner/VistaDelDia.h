#pragma once

#include <QDate>

#include <utility>

/// A view in which new records are begun, or which shows what is computed from the date.
class VistaDelDia
{
public:
    virtual ~VistaDelDia() = default;
    /// Another day has begun: records in which nobody has written begin now. False while that has to wait.
    virtual bool EmpiezaHoy() = 0;
    /// Somebody uses the view. What he finds there since another day begins with him, and not when the clock struck.
    void Usa()
    {
        const QDate hoy = QDate::currentDate();
        if (std::exchange(m_usada, hoy) != hoy)
            EmpiezaHoy();
    }

private:
    QDate m_usada = QDate::currentDate();
};
