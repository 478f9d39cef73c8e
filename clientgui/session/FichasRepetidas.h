#pragma once

#include "core/records/ZCRegistro.h"

#include <QPointer>

#include <vector>

class ZCMainSucursalRun;
class ZCFicha;

/// Records that have been written once more, in another transaction: new ones have another number there, and maybe
/// another code. Whoever has one of them in hand goes on with it as it is now.
class FichasRepetidas
{
public:
    /// A new record: as it was sent, as it was stored before, and as it is now. `ficha`: in which it was typed.
    void Anade(const ZCRegistro& enviada, const ZCRegistro& antes, const ZCRegistro& ahora, ZCFicha* ficha);
    void Olvida() { m_nuevas.clear(); }
    /// Points records in memory, which no server loses, to the codes of now.
    void EnlazaEnMemoria(ZCMainSucursalRun&, unsigned int trn) const;

    /// The number that the record has now.
    zdir Ahora(const ZCMapObjeto* tabla, zdir n) const;
    /// Points the links to new records to their codes of now.
    void Enlaza(ZCFicha&) const;
    /// Reads the record anew, and keeps what has been typed in it since. What somebody else has written in the same
    /// fields is answered, for the user.
    QString Actualiza(ZCFicha&) const;

private:
    struct Nueva
    {
        ZCRegistro enviada, antes, ahora;
        QPointer<ZCFicha> ficha;
    };
    std::vector<Nueva> m_nuevas;
};
