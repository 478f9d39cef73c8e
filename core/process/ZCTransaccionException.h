#pragma once

#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"

class ZCFicha;

/// The server has refused a record operation of a transaction. It ends in the run that opened the transaction; with
/// the codes of an undone transaction the server has forgotten that one already.
class ZCTransaccionException
{
public:
    /// With a code of the protocol that has just come.
    explicit ZCTransaccionException(quint16 error) : m_fallo(FalloDe(error)) {}
    explicit ZCTransaccionException(const Fallo& fallo) : m_fallo(fallo) {}
    /// With that of the record's last operation.
    explicit ZCTransaccionException(const ZCFicha* ficha);
    virtual ~ZCTransaccionException() = default;

    quint16 GetError() const { return m_fallo.codigo; }
    const Fallo& GetFallo() const { return m_fallo; }
    bool EstaDeshecha() const
    {
        return GetError() == ErrorZatp::errorTransaccionDeshechaPorFichaOcupada ||
               GetError() == ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa;
    }
    /// Somebody else holds a record that it needs; the transaction is undone if it held anything itself.
    bool EsPorOcupada() const
    {
        return GetError() == ErrorZatp::errorTransaccionDeshechaPorFichaOcupada ||
               GetError() == ErrorZatp::errorFichaOcupada;
    }

private:
    Fallo m_fallo;
};

/// What a locked read answers; false or null when another one holds the record. The end of the transaction passes on.
template<class F>
auto LeeSiEstaLibre(F lee) -> decltype(lee())
{
    try {
        return lee();
    } catch (const ZCTransaccionException& excepcion) {
        if (excepcion.EstaDeshecha())
            throw;
        return {};
    }
}

/// The same for a run that is to change the record: a busy one ends the attempt, or half of the work would be done.
template<class F>
auto LeeSiExiste(F lee) -> decltype(lee())
{
    try {
        return lee();
    } catch (const ZCTransaccionException& excepcion) {
        if (excepcion.EstaDeshecha() || excepcion.EsPorOcupada())
            throw;
        return {};
    }
}

/// What writing the record has answered, for such a run. Other refusals pass.
bool EscritaSiLibre(const ZCFicha&, bool escrita);
