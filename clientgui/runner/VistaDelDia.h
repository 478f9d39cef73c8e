#pragma once

/// A view in which new records are begun, or which shows what is computed from the date.
class VistaDelDia
{
public:
    virtual ~VistaDelDia() = default;
    /// Another day has begun: records in which nobody has written begin today. False while that has to wait.
    virtual bool EmpiezaHoy() = 0;
};
