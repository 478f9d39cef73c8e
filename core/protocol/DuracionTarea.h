#pragma once

#include <QCoreApplication>
#include <QDateTime>
#include <QString>

/// From when to when a task has run, and that in words.
class DuracionTarea
{
    Q_DECLARE_TR_FUNCTIONS(DuracionTarea)
public:
    /// Days, hours, minutes and seconds; empty for less than one.
    QString secsDuracionToString() const;
    /// Below a minute with the milliseconds.
    QString msecsDuracionToString() const;

    QDateTime m_inicio;
    QDateTime m_fin;
};
