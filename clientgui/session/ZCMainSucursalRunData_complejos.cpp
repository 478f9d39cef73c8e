/*
 * Answers searches through complex indexes by asking the server, since the client has no keys to
 * search. The functions look up the index in the data map first and send nothing when the map or
 * the index is missing. Keys are brought to the full width of the index before they travel; word
 * searches send their text as it is. Lookups that give a record number share one helper, and those
 * that fill a record share another, which also hands the record to the cache of the search table.
 * Result codes go through Informa, except that a search by key that finds nothing stays silent.
 */
#include "clientgui/session/FichaOcupada.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/records/ZCRegistro.h"
#include "core/values/ErroresZatp.h"

// Complex indexes, whose keys the server alone has.

namespace {

const ZCMapObjeto* GetComplejo(const ZCMainSucursalRunData* sucursal, const ZCIdentificadorPrimario& indice)
{
    return sucursal->GetCaja() ? sucursal->GetCaja()->GetObjeto(moIndiceComplejo, indice) : nullptr;
}

// Pads or cuts the key to exactly the key length of the index. With a length of 4, "AB" becomes 41
// 42 00 00, or 41 42 FF FF when resto is '\xFF', and "ABCDE" is cut to "ABCD".
QByteArray ClaveCompleja(const ZCMapObjeto* indice, const QByteArray& clave, char resto = 0)
{
    return clave.leftJustified(GetLongitudClaveIndiceComplejo(indice), resto, true);
}

/// Reads a record of the index's search table. `pide` answers the code of its request.
template<class F>
bool LeeConComplejo(ZCMainSucursalRunData* sucursal, const ZCIdentificadorPrimario& id, int funcion,
                    ZCRegistro* registro, const F& pide)
{
    const ZCMapObjeto* indice = GetComplejo(sucursal, id);
    // With no index the record is left with OK and the result is false, whereas a search that
    // finds nothing leaves errorFichaInexistente. Callers can tell the two apart by the record's
    // error.
    registro->SetError(ErrorZatp::OK);
    if (!indice)
        return false;
    // Belongs to the cache of the table that the index searches, not of the index itself, and is
    // opened before the request so that it spans the whole exchange.
    ZCCacheRegistrosTabla::Respuesta respuesta(sucursal->GetCacheRegistros(GetTablaBusquedasIndiceComplejo(indice)));
    const unsigned short codigo = pide(indice);
    registro->SetError(codigo);
    if (codigo == ErrorZatp::errorFichaInexistente || !sucursal->Informa(codigo, funcion, id)) // none found is no news
        return false;
    respuesta.Leido(*registro);
    return true;
}

// A result of 0 stands for no index, nothing found and a failed request alike. Only the failed
// request has gone through Informa, so callers cannot tell the cases apart by the number.
zdir NumeroConComplejo(ZCMainSucursalRunData* sucursal, const ZCIdentificadorPrimario& id, int funcion, int posicion,
                       const QByteArray& clave, QByteArray* hallada)
{
    const ZCMapObjeto* indice = GetComplejo(sucursal, id);
    if (!indice)
        return 0;
    zdir n = 0;
    const unsigned short codigo = RemotoRunKeyBuscaIC(sucursal->GetServidor(), sucursal->GetEnganche(), id,
                                                      ClaveCompleja(indice, clave), posicion, n, hallada);
    if (codigo != ErrorZatp::errorFichaInexistente)
        sucursal->Informa(codigo, funcion, id);
    return codigo ? 0 : n;
}

} // namespace

zdir ZCMainSucursalRunData::BusKeyIC(const ZCIdentificadorPrimario& indice, const QByteArray& clave)
{
    return NumeroConComplejo(this, indice, fnBusKeyIC, SinPosicion, clave, nullptr);
}

zdir ZCMainSucursalRunData::BusKeyCualIC(int posicion, const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                                         QByteArray* hallada)
{
    return NumeroConComplejo(this, indice, fnBusKeyCualIC, posicion, clave, hallada);
}

bool ZCMainSucursalRunData::BusLeeIC(const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                                     ZCRegistro* registro)
{
    // The lambda holds references to the arguments, which is sound because LeeConComplejo calls it
    // before returning.
    return LeeConComplejo(this, indice, fnBusLeeIC, registro, [&](const ZCMapObjeto* objeto) {
        return RemotoRunKeyBuscaLeeFichaIC(GetServidor(), GetEnganche(), indice, ClaveCompleja(objeto, clave),
                                           SinPosicion, *registro);
    });
}

bool ZCMainSucursalRunData::BusLeeCualIC(int posicion, const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                                         ZCRegistro* registro)
{
    return LeeConComplejo(this, indice, fnBusLeeCualIC, registro, [&](const ZCMapObjeto* objeto) {
        return RemotoRunKeyBuscaLeeFichaIC(GetServidor(), GetEnganche(), indice, ClaveCompleja(objeto, clave), posicion,
                                           *registro);
    });
}

bool ZCMainSucursalRunData::BusLockLeeIC(unsigned int trn, const ZCIdentificadorPrimario& indice,
                                         const QByteArray& clave, ZCRegistro* registro)
{
    // The record is found by key, so its number is not known when the lock is asked for. This path
    // does not pass through TerminaEscritura, which notes occupied records itself.
    FichaOcupada::AnotaDesconocida();
    return LeeConComplejo(this, indice, fnBusLockLeeIC, registro, [&](const ZCMapObjeto* objeto) {
        // The code is translated inside the lambda, so that the record's error and Informa both
        // get the final one. A transaction unknown to the server, for instance, shows up as undone
        // when trn is not 0.
        return CodigoEscritura(RemotoRunKeyBuscaLockLeeFichaIC(GetServidor(), GetEnganche(), trn, indice,
                                                               ClaveCompleja(objeto, clave), *registro),
                               trn);
    });
}

bool ZCMainSucursalRunData::BusTdLimitesIC(const ZCIdentificadorPrimario& indice, const QByteArray& desde,
                                           const QByteArray& hasta, ZCTabladir& lista)
{
    // Both limits are filled with zero bytes. A short upper limit therefore does not cover the
    // longer keys that begin with it; BusTdParteIC is the one for that.
    const ZCMapObjeto* objeto = GetComplejo(this, indice);
    return objeto &&
           Informa(RemotoRunKeyBuscaEntreLimitesIC(GetServidor(), GetEnganche(), indice, ClaveCompleja(objeto, desde),
                                                   ClaveCompleja(objeto, hasta), lista),
                   fnBusTdLimitesIC, indice);
}

bool ZCMainSucursalRunData::BusTdParteIC(const ZCIdentificadorPrimario& indice, const QByteArray& parte,
                                         ZCTabladir& lista)
{
    const ZCMapObjeto* objeto = GetComplejo(this, indice);
    // Turns a prefix into a range: with a key length of 4, "AB" runs from 41 42 00 00 to 41 42 FF
    // FF, and an empty prefix spans from all zeros to all FF. Both limits already have full width,
    // so the padding in BusTdLimitesIC leaves them alone. Failures are reported under that
    // method's function code.
    return objeto && BusTdLimitesIC(indice, ClaveCompleja(objeto, parte), ClaveCompleja(objeto, parte, '\xFF'), lista);
}

bool ZCMainSucursalRunData::BusTdPalabrasIC(const ZCIdentificadorPrimario& indice, const QString& texto, bool todas,
                                            ZCTabladir& lista)
{
    return GetComplejo(this, indice) &&
           Informa(RemotoRunKeyBuscaPorPalabrasIC(GetServidor(), GetEnganche(), indice, texto, todas, lista),
                   fnBusTdPalabrasIC, indice);
}

bool ZCMainSucursalRunData::BusTdTrozosPalabrasIC(const ZCIdentificadorPrimario& indice, const QString& texto,
                                                  ZCTabladir& lista)
{
    return GetComplejo(this, indice) &&
           Informa(RemotoRunKeyBuscaPorTrozosIC(GetServidor(), GetEnganche(), indice, texto, lista),
                   fnBusTdTrozosPalabrasIC, indice);
}
