#pragma once

#include <QVector>

class ZCFicha;

/// What a new record has of the day and the hour at which it was begun, by its initial contents. While nobody has
/// written in it, it can begin once more.
class DiaDelComienzo
{
public:
    /// The record as it is now.
    void Anota(const ZCFicha&);
    /// These fields become those of now, and others follow them; but all stays as it is when something cannot be read.
    void EmpiezaHoy(ZCFicha&) const;

private:
    QVector<int> m_campos;
};
