#pragma once

#include "core/values/ZCIdentificadorPrimario.h"

#include <QVector>

class FichasRepetidas;
class ZCFicha;

/// The records that somebody has seen behind the new or changed links of his own. When that is written they may have
/// got other codes, or be gone. Codes that he has typed and that lead nowhere are not among them.
class MaestrosMostrados
{
public:
    MaestrosMostrados() = default;
    /// Asks nobody.
    explicit MaestrosMostrados(ZCFicha&);

    bool IsEmpty() const { return m_maestros.isEmpty(); }
    /// Points the links of the record to the codes of now. The fields whose record is gone stay as they are, and are
    /// answered. `repetidas`: those that have other numbers by now.
    QList<ZCIdentificadorPrimario> Enlaza(ZCFicha&, const FichasRepetidas* repetidas = nullptr);

private:
    struct Maestro
    {
        int campo;
        quint32 n;
    };
    QVector<Maestro> m_maestros;
};
