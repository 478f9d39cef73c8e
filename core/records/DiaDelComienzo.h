#pragma once

#include <QVector>

class ZCFicha;

/// What a new record has of the day on which it was begun, by its initial contents. While nobody has written in it, it
/// can go on to another day.
class DiaDelComienzo
{
public:
    /// The record as it is now.
    void Anota(ZCFicha&);
    /// These fields become today's, and others follow them; but all stays as it is when something cannot be read.
    void EmpiezaHoy(ZCFicha&) const;

private:
    QVector<int> m_campos;
};
