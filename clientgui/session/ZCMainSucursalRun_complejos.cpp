/*
 * Passes searches by complex index on to the data session that owns the index. Each method has
 * GetSucursalDatos find that session from the full reference and fill in the identifier that is
 * valid inside it, then calls the method of the same name there and returns its result unchanged.
 * When no session is found the answer is 0 or false, and the output arguments are not touched.
 */
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/values/ZCIdentificadorRef.h"

// What a full reference names, in whichever data session of the solution has it.

zdir ZCMainSucursalRun::BusKeyIC(const ZCIdentificadorRef& indice, const QByteArray& clave)
{
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos = GetSucursalDatos(indice, id);
    // The local `id` is what must be passed on, not `indice`: the box part of the reference has
    // served its purpose once the session is found.
    return datos ? datos->BusKeyIC(id, clave) : 0;
}

bool ZCMainSucursalRun::BusLeeIC(const ZCIdentificadorRef& indice, const QByteArray& clave, ZCRegistro* registro)
{
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos = GetSucursalDatos(indice, id);
    return datos && datos->BusLeeIC(id, clave, registro);
}

bool ZCMainSucursalRun::BusLockLeeIC(unsigned int trn, const ZCIdentificadorRef& indice, const QByteArray& clave,
                                     ZCRegistro* registro)
{
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos = GetSucursalDatos(indice, id);
    // The && keeps the lock from being asked for when there is no session, so a false from that
    // cause leaves nothing locked under `trn`.
    return datos && datos->BusLockLeeIC(trn, id, clave, registro);
}

zdir ZCMainSucursalRun::BusKeyCualIC(int posicion, const ZCIdentificadorRef& indice, const QByteArray& clave,
                                     QByteArray* hallada)
{
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos = GetSucursalDatos(indice, id);
    // `hallada` is handed on as it came and is not written here when the session is missing, so a
    // caller should look at the returned number first.
    return datos ? datos->BusKeyCualIC(posicion, id, clave, hallada) : 0;
}

bool ZCMainSucursalRun::BusLeeCualIC(int posicion, const ZCIdentificadorRef& indice, const QByteArray& clave,
                                     ZCRegistro* registro)
{
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos = GetSucursalDatos(indice, id);
    return datos && datos->BusLeeCualIC(posicion, id, clave, registro);
}

bool ZCMainSucursalRun::BusTdLimitesIC(const ZCIdentificadorRef& indice, const QByteArray& desde,
                                       const QByteArray& hasta, ZCTabladir& lista)
{
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos = GetSucursalDatos(indice, id);
    // `lista` is neither emptied nor filled here without a session; what it held before the call
    // is still in it when false comes back.
    return datos && datos->BusTdLimitesIC(id, desde, hasta, lista);
}

bool ZCMainSucursalRun::BusTdParteIC(const ZCIdentificadorRef& indice, const QByteArray& parte, ZCTabladir& lista)
{
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos = GetSucursalDatos(indice, id);
    return datos && datos->BusTdParteIC(id, parte, lista);
}

bool ZCMainSucursalRun::BusTdPalabrasIC(const ZCIdentificadorRef& indice, const QString& texto, bool todas,
                                        ZCTabladir& lista)
{
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos = GetSucursalDatos(indice, id);
    return datos && datos->BusTdPalabrasIC(id, texto, todas, lista);
}

bool ZCMainSucursalRun::BusTdTrozosPalabrasIC(const ZCIdentificadorRef& indice, const QString& texto, ZCTabladir& lista)
{
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos = GetSucursalDatos(indice, id);
    return datos && datos->BusTdTrozosPalabrasIC(id, texto, lista);
}
