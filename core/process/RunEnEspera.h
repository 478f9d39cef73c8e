#pragma once

#include <QString>

class ZCProcesador;

/// A run of the calling thread, while it lives. Those around the innermost one wait for it. A function in a formula
/// works in a transaction of its own, and what theirs hold stays busy for it, however often it tries.
class RunEnEspera
{
public:
    explicit RunEnEspera(const ZCProcesador& raiz);
    RunEnEspera(const RunEnEspera&) = delete;
    RunEnEspera& operator=(const RunEnEspera&) = delete;
    ~RunEnEspera();

    /// Whether one of them works in the transaction.
    static bool Tiene(unsigned int trn);
    /// Says that it has the record, and what can be done about it.
    static QString Nombra(const QString& ficha);
    /// Whether that has been said since somebody last asked.
    static bool TomaNombrada();

private:
    const ZCProcesador& m_raiz;
    const RunEnEspera* const m_fuera;
};
