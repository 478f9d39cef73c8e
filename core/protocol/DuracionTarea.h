#pragma once

#include <QDateTime>
#include <QString>

/// From when to when a task has run, and that in words.
class DuracionTarea
{
public:
    /// Days, hours, minutes and seconds; empty for less than one.
    QString secsDuracionToString() const;
    /// Below a minute with the milliseconds.
    QString msecsDuracionToString() const;

    QDateTime m_inicio;
    QDateTime m_fin;

protected:
    /// `contexto` is that of the translations: the name of the record's class.
    explicit DuracionTarea(const char* contexto) : m_contexto(contexto) {}

private:
    const char* m_contexto;
};
