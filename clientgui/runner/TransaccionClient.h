#pragma once

#include "core/process/ZCTransaccionException.h"

#include <QPointer>

class QString;
class ZCProcesador;

/// The transaction in which a launch writes: that of the run that launches, or one that lives as long as this object
/// and is undone unless it is confirmed.
class TransaccionClient
{
public:
    TransaccionClient(ZCProcesador& lanzador, const QString& titulo);
    TransaccionClient(const TransaccionClient&) = delete;
    TransaccionClient& operator=(const TransaccionClient&) = delete;
    ~TransaccionClient();

    /// 0 when it was refused.
    unsigned int GetNumero() const { return m_trn; }
    /// Commits what it began. All else is done by who began that transaction.
    bool Confirma();

    /// Runs an operation in it. When the server has undone the transaction, nobody names it again.
    template<class F>
    auto Haz(F f)
    {
        try {
            return f(m_trn);
        } catch (const ZCTransaccionException& excepcion) {
            if (excepcion.EstaDeshecha())
                Olvida();
            throw;
        }
    }

private:
    void Olvida();

    QPointer<ZCProcesador> m_raiz;
    unsigned int m_trn = 0;
    bool m_propia = false;
};
