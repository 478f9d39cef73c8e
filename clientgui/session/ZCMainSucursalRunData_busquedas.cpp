/*
 * Finds records by index key, by words or by the value of a field, and answers with a number, a
 * record or a list. Each search resolves its table and index or field into a Lugar, which decides
 * the route: a table in memory runs a lambda on its ZCTablaMemoria, any other is asked of the
 * server. Searches by partial key or by typed value are first turned into plain ones on bytes.
 * Records read from the server are passed on to the cache of the table, where BusLee and
 * BusKeyMultiLeerRegistros look before they ask.
 */
#include "clientgui/session/FichaOcupada.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCRunTablaMemClient.h"
#include "core/kinds/Indice.h"
#include "core/kinds/Tabla.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/records/ZCKeyArray.h"
#include "core/records/ZCRegistro.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCDecimal.h"

using Respuesta = ZCCacheRegistrosTabla::Respuesta;

namespace {

/// Where a search is made.
struct Lugar
{
    // The initialisers build on one another and run in the order in which the members are
    // declared, so moving a member would make another read it before it is set. Without a data
    // box, or with an unknown table, all pointers are null and enMemoria is false.
    Lugar(const ZCMainSucursalRunData* sucursal, const ZCIdentificadorPrimario& idTabla,
          const ZCIdentificadorPrimario& id, EMITipoMapObjeto que = moIndice)
        : tabla(sucursal->GetCaja() ? sucursal->GetCaja()->GetObjeto(moTabla, idTabla) : nullptr),
          objeto(tabla ? tabla->GetObjeto(que, id) : nullptr),
          enMemoria(tabla && GetResidenciaTabla(tabla) == rtMemoria),
          memoria(enMemoria ? sucursal->GetTablaEnMemoria(idTabla) : nullptr)
    {
    }

    /// A key of the index that was asked for, of zeros when none is given.
    QByteArray Clave(const QByteArray& clave, char resto = 0) const
    {
        // The last argument also cuts a key that is too long. For an index of length 4, AB becomes
        // AB and two bytes of resto, and ABCDE becomes ABCD. The length comes from objeto, which
        // callers test for null before they get here.
        return clave.leftJustified(GetLongitudClaveIndice(objeto), resto, true);
    }

    const ZCMapObjeto* const tabla;
    const ZCMapObjeto* const objeto; ///< the index or field; null when the table has no such one
    // Taken from the model, so it can be true while memoria is null. Such a search fails; it does
    // not turn to the server.
    const bool enMemoria;
    const ZCRunTablaMemClient* const memoria;
};

/// Searches for a list. `enMemoria` takes the table, `enServidor` asks for the code of its request.
template<class M, class S>
bool BuscaLista(ZCMainSucursalRunData* sucursal, const Lugar& lugar, int funcion, const M& enMemoria,
                const S& enServidor)
{
    // An unknown table, index or field ends here, with no request and no call of Informa. The
    // lambdas can therefore rely on objeto.
    if (!lugar.objeto)
        return false;
    if (lugar.enMemoria)
        return lugar.memoria && lugar.memoria->Usa(enMemoria);
    return sucursal->Informa(enServidor(sucursal->GetServidor(), sucursal->GetEnganche()), funcion,
                             lugar.tabla->GetIdentificador());
}

/// That nothing was found is no news.
unsigned short SinInexistente(unsigned short codigo) { return codigo == ErrorZatp::errorFichaInexistente ? 0 : codigo; }

/// The values as the field stores them; none when the table has no such field.
template<class T>
QList<QByteArray> BytesDeValores(const Lugar& lugar, const QList<T>& valores)
{
    // One scratch record serves all values: each is written into the same field and read back as
    // bytes before the next overwrites it. There is one entry for each value, in the same order,
    // so for callers that pass at least one value an empty result means an unknown field.
    QList<QByteArray> bytes;
    if (!lugar.objeto)
        return bytes;
    ZCRegistro registro(lugar.tabla); // used for nothing else
    const int i = registro.GetDiseno().PosicionCampo(lugar.objeto->GetIdentificador());
    for (const T& valor : valores) {
        registro.SetCampo(i, valor);
        // GetCampoBuffer writes into an array that must already be in the list.
        bytes.append(QByteArray());
        registro.GetCampoBuffer(i, bytes.last());
    }
    return bytes;
}

// T is named in the call of BytesDeValores because it cannot be deduced from a braced list. The
// entry that comes back is a QByteArray, so the search goes to the byte overload of BusCampoIgual
// and does not return here.
template<class T>
bool BuscaValor(ZCMainSucursalRunData* sucursal, const ZCIdentificadorPrimario& tabla,
                const ZCIdentificadorPrimario& campo, const T& valor, ZCTabladir& lista)
{
    const QList<QByteArray> bytes = BytesDeValores<T>({sucursal, tabla, campo, moCampo}, {valor});
    return !bytes.isEmpty() && sucursal->BusCampoIgual(tabla, campo, bytes.first(), lista);
}

template<class T>
bool BuscaEntreValores(ZCMainSucursalRunData* sucursal, const ZCIdentificadorPrimario& tabla,
                       const ZCIdentificadorPrimario& campo, const T& desde, const T& hasta, ZCTabladir& lista)
{
    // The order of the two values matters: first() is taken as the lower limit and last() as the
    // upper one.
    const QList<QByteArray> bytes = BytesDeValores<T>({sucursal, tabla, campo, moCampo}, {desde, hasta});
    return !bytes.isEmpty() && sucursal->BusCampoLimites(tabla, campo, bytes.first(), bytes.last(), lista);
}

} // namespace

// One record

zdir ZCMainSucursalRunData::BusKey(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                                   const QByteArray& clave)
{
    return BuscaNumero(SinPosicion, fnBusKey, tabla, indice, clave, nullptr);
}

zdir ZCMainSucursalRunData::BusKeyCual(int posicion, const ZCIdentificadorPrimario& tabla,
                                       const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                                       QByteArray* hallada)
{
    return BuscaNumero(posicion, fnBusKeyCual, tabla, indice, clave, hallada);
}

// A result of 0 covers every way to fail: an unknown index, a table that is not loaded, a failed
// request or a key that is not there.
zdir ZCMainSucursalRunData::BuscaNumero(int posicion, int funcion, const ZCIdentificadorPrimario& tabla,
                                        const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                                        QByteArray* hallada)
{
    const Lugar lugar(this, tabla, indice);
    if (!lugar.objeto || (lugar.enMemoria && !lugar.memoria))
        return 0;
    if (lugar.enMemoria)
        return lugar.memoria->Usa([&](const ZCTablaMemoria& t) {
            // qMax lifts whatever lies below clIgual to clIgual, so a search without a position
            // becomes one for the equal key.
            return t.BusKeyCual(EPosicionClave(qMax(posicion, int(clIgual))), indice, clave, hallada);
        });
    zdir n = 0;
    const unsigned short codigo =
        RemotoRunKeyBusca(GetServidor(), GetEnganche(), tabla, indice, lugar.Clave(clave), posicion, n, hallada);
    // A key that is not found reaches Informa as 0, while the original code still decides the
    // result below.
    Informa(SinInexistente(codigo), funcion, tabla);
    return codigo ? 0 : n;
}

bool ZCMainSucursalRunData::BusLee(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                                   const QByteArray& clave, ZCRegistro* registro)
{
    if (ZCCacheRegistrosTabla* cache = GetCacheRegistros(tabla)) {
        // Asking for changes pays only when the cache would answer, since a key that is not there
        // goes to the server anyway. The refresh may drop the record, so GetRegistro looks again,
        // and a miss falls through to BuscaYLee.
        if (HayQuePreguntar() && cache->BuscaClave(indice, clave))
            RefrescaSiHaceFalta();
        if (cache->GetRegistro(indice, clave, *registro))
            return true;
    }
    return BuscaYLee(SinPosicion, fnBusLee, tabla, indice, clave, registro);
}

bool ZCMainSucursalRunData::BusLeeCual(int posicion, const ZCIdentificadorPrimario& tabla,
                                       const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                                       ZCRegistro* registro)
{
    // The cache cannot help here: it holds only some records, and the one next to a key may be
    // another.
    return BuscaYLee(posicion, fnBusLeeCual, tabla, indice, clave, registro);
}

bool ZCMainSucursalRunData::BuscaYLee(int posicion, int funcion, const ZCIdentificadorPrimario& tabla,
                                      const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                                      ZCRegistro* registro)
{
    const Lugar lugar(this, tabla, indice);
    // Cleared first, so that a code from an earlier use of the record is not taken for the outcome
    // of this search.
    registro->SetError(ErrorZatp::OK);
    if (!lugar.objeto || (lugar.enMemoria && !lugar.memoria))
        return false;
    if (lugar.enMemoria)
        return lugar.memoria->Usa([&](const ZCTablaMemoria& t) {
            return t.BusLeeCual(EPosicionClave(qMax(posicion, int(clIgual))), indice, clave, *registro);
        });
    // Made before the request leaves, so that it spans the whole exchange; it gets the record only
    // after a success.
    Respuesta respuesta(GetCacheRegistros(tabla));
    const unsigned short codigo =
        RemotoRunKeyBuscaLeeFicha(GetServidor(), GetEnganche(), indice, lugar.Clave(clave), posicion, *registro);
    // The record keeps the real code, so the caller can tell a missing record from a lost link,
    // though Informa is told only of the latter.
    registro->SetError(codigo);
    if (codigo) {
        Informa(SinInexistente(codigo), funcion, tabla);
        return false;
    }
    respuesta.Leido(*registro);
    return true;
}

bool ZCMainSucursalRunData::BusLockLee(unsigned int trn, const ZCIdentificadorPrimario& tabla,
                                       const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                                       ZCRegistro* registro)
{
    const Lugar lugar(this, tabla, indice);
    // In memory this takes two steps: BusKey finds the number, and LockLeerRegistro locks and
    // reads what lies under it. BusKey also gives 0 for an unknown index, so this route needs no
    // test of objeto.
    if (lugar.enMemoria) {
        const zdir n = BusKey(tabla, indice, clave);
        if (!n)
            return false;
        registro->SetDir(n);
        return LockLeerRegistro(trn, registro);
    }
    registro->SetError(ErrorZatp::OK);
    if (!lugar.objeto)
        return false;
    const unsigned short codigo =
        RemotoRunKeyBuscaLockLeeFicha(GetServidor(), GetEnganche(), trn, indice, lugar.Clave(clave), *registro);
    // Nothing found means nothing locked, so the code goes into the record and TerminaEscritura is
    // not run.
    if (codigo == ErrorZatp::errorFichaInexistente) {
        registro->SetError(codigo);
        return false;
    }
    // The code is read back from the record afterwards, to single out the failures where someone
    // else holds the record.
    if (!TerminaEscritura(codigo, fnBusLockLee, trn, registro)) {
        // The server does not say which one lies under the key.
        if (registro->GetError() == ErrorZatp::errorFichaOcupada ||
            registro->GetError() == ErrorZatp::errorTransaccionDeshechaPorFichaOcupada) {
            // A second record of the same design carries the number, which leaves the error in
            // registro for the caller. BusKey is a new request and may bring 0; the record is then
            // noted as unknown.
            ZCRegistro ocupada(registro->GetPunteroDiseno());
            ocupada.SetDir(BusKey(tabla, indice, clave));
            if (ocupada.GetDir())
                FichaOcupada::AnotaHallada(this, trn, ocupada, false);
            else
                FichaOcupada::AnotaDesconocida();
        }
        return false;
    }
    GuardaBloqueado(*registro);
    return true;
}

// Lists

bool ZCMainSucursalRunData::BusTdLimites(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                                         const QByteArray& desde, const QByteArray& hasta, ZCTabladir& lista)
{
    // Both limits are filled with zeros for the server, the upper one too. With keys of length 4,
    // a hasta of AB ends at 41 42 00 00 and leaves out ABCD, which is why BusTdParte fills its
    // upper limit itself.
    const Lugar lugar(this, tabla, indice);
    return BuscaLista(
        this, lugar, fnBusTdLimites,
        [&](const ZCTablaMemoria& t) { return t.BusTdLimites(indice, desde, hasta, lista); },
        [&](const QString& servidor, const QString& enganche) {
            return RemotoRunKeyBuscaEntreLimites(servidor, enganche, tabla, indice, lugar.Clave(desde),
                                                 lugar.Clave(hasta), lista);
        });
}

bool ZCMainSucursalRunData::BusTdParte(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                                       const QByteArray& parte, ZCTabladir& lista)
{
    const Lugar lugar(this, tabla, indice);
    // Zeros below and FF above enclose the keys that begin with parte. With length 4, AB searches
    // from 41 42 00 00 to 41 42 FF FF; an empty parte spans all keys, and one of full length only
    // itself. Both limits already have the length of the index, so BusTdLimites does not alter
    // them. The test of objeto must stay in front, as Clave needs the index.
    return lugar.objeto && BusTdLimites(tabla, indice, lugar.Clave(parte), lugar.Clave(parte, '\xFF'), lista);
}

bool ZCMainSucursalRunData::BusTkLimites(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                                         const QByteArray& desde, const QByteArray& hasta, ZCKeydirArray& lista)
{
    // Takes the same route as BusTdLimites, with the same filling of short limits by zeros, but
    // with a request and a kind of list of its own.
    const Lugar lugar(this, tabla, indice);
    return BuscaLista(
        this, lugar, fnBusTkLimites,
        [&](const ZCTablaMemoria& t) { return t.BusTkLimites(indice, desde, hasta, lista); },
        [&](const QString& servidor, const QString& enganche) {
            return RemotoRunKeyBuscaTkEntreLimites(servidor, enganche, tabla, indice, lugar.Clave(desde),
                                                   lugar.Clave(hasta), lista);
        });
}

bool ZCMainSucursalRunData::BusTkParte(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                                       const QByteArray& parte, ZCKeydirArray& lista)
{
    const Lugar lugar(this, tabla, indice);
    // The upper limit needs its FF here for the same reason as in BusTdParte: filled with zeros,
    // it would shut out longer keys with this beginning.
    return lugar.objeto && BusTkLimites(tabla, indice, lugar.Clave(parte), lugar.Clave(parte, '\xFF'), lista);
}

bool ZCMainSucursalRunData::BusTdPalabras(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                                          const QString& texto, bool todas, ZCTabladir& lista)
{
    // The text is no key, so it goes on as it stands, without filling or cutting. The Lugar made
    // in the braces lives until BuscaLista returns, which is as long as the reference to it is
    // used.
    return BuscaLista(
        this, {this, tabla, indice}, fnBusTdPalabras,
        [&](const ZCTablaMemoria& t) { return t.BusTdPalabras(indice, texto, todas, lista); },
        [&](const QString& servidor, const QString& enganche) {
            return RemotoRunKeyBuscaPorPalabras(servidor, enganche, tabla, indice, texto, todas, lista);
        });
}

bool ZCMainSucursalRunData::BusTdTrozosPalabras(const ZCIdentificadorPrimario& tabla,
                                                const ZCIdentificadorPrimario& indice, const QString& texto,
                                                ZCTabladir& lista)
{
    return BuscaLista(
        this, {this, tabla, indice}, fnBusTdTrozosPalabras,
        [&](const ZCTablaMemoria& t) { return t.BusTdTrozosPalabras(indice, texto, lista); },
        [&](const QString& servidor, const QString& enganche) {
            return RemotoRunKeyBuscaPorTrozos(servidor, enganche, tabla, indice, texto, lista);
        });
}

bool ZCMainSucursalRunData::BusKeyMulti(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                                        const ZCKeyArray& claves, ZCTabladir& lista)
{
    // Emptied before anything can fail, so that no numbers of an earlier search remain when the
    // result is false.
    lista.LiberarAllBloques();
    return BuscaLista(
        this, {this, tabla, indice}, fnBusKeyMulti,
        [&](const ZCTablaMemoria& t) { return t.BusKeyMulti(indice, claves, lista); },
        [&](const QString& servidor, const QString& enganche) {
            // Keys without a record are an ordinary outcome: their code becomes 0 before
            // BuscaLista passes it to Informa, and the search counts as made.
            return SinInexistente(RemotoRunKeyBuscaMultiFicha(servidor, enganche, tabla, indice, claves, lista));
        });
}

bool ZCMainSucursalRunData::BusKeyMultiLeerRegistros(ZCRegistro* registro, const ZCIdentificadorPrimario& indice,
                                                     const ZCKeyArray& claves, ZCTabladir& lista,
                                                     ZCKeyArray& noHalladas)
{
    const ZCIdentificadorPrimario& tabla = registro->GetTabla()->GetIdentificador();
    ZCCacheRegistrosTabla* cache = GetCacheRegistros(tabla);
    const Lugar lugar(this, tabla, indice);
    lista.LiberarAllBloques();
    registro->SetError(ErrorZatp::OK);
    // The numbers found in the cache are taken without asking the server again, so outdated
    // records have to be dropped beforehand. A table in memory searches its own keys and needs no
    // refresh.
    if (!lugar.enMemoria)
        RefrescaSiHaceFalta();
    return BuscaLista(
        this, lugar, fnBusKeyMultiLeerRegistros,
        [&](const ZCTablaMemoria& t) { return t.BusKeyMulti(indice, claves, lista, &noHalladas); },
        [&](const QString& servidor, const QString& enganche) -> unsigned short {
            // Splits the keys into those that the cache can answer and those to ask for. With keys
            // A, B and C, and only B cached under number 7, lista gets 7 and a single request asks
            // for A and C. Without a cache n is 0 throughout, and all keys are asked for. Cached
            // numbers enter lista first, so it is not filled in the order of claves.
            ZCKeyArray faltan(claves.Keylen());
            for (unsigned int i = 0; i < claves.count(); ++i) {
                const zdir n = cache ? cache->BuscaClave(indice, claves.at(i)) : 0;
                if (n)
                    lista.Add(n);
                else
                    faltan.Add(claves.at(i));
            }
            // With every key cached there is no request, and noHalladas stays as the caller passed
            // it.
            if (!faltan.count())
                return ErrorZatp::OK;
            Respuesta respuesta(cache);
            // The one record is used again for each that arrives, so the callback must hand it to
            // respuesta before the next overwrites it. The list passed along already holds the
            // cached numbers.
            const unsigned short codigo = RemotoRunKeyBuscaMultiLeeFicha(
                servidor, enganche, indice, faltan, *registro, [&] { respuesta.Leido(*registro); }, lista, noHalladas);
            registro->SetError(codigo);
            return codigo;
        });
}

bool ZCMainSucursalRunData::BusAll(const ZCIdentificadorPrimario& tabla, ZCTabladir& lista)
{
    // The whole table is wanted, so the identifier is empty and only tabla is tested. BuscaLista
    // insists on an index or field, hence the two routes are written out here.
    const Lugar lugar(this, tabla, {});
    if (!lugar.tabla)
        return false;
    if (lugar.enMemoria)
        return lugar.memoria && lugar.memoria->Usa([&](const ZCTablaMemoria& t) { return t.BusAll(lista); });
    return Informa(RemotoRunBuscaAll(GetServidor(), GetEnganche(), tabla, lista), fnBusAll, tabla);
}

// By the value of a field

bool ZCMainSucursalRunData::BusCampoIgual(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& campo,
                                          const QByteArray& valor, ZCTabladir& lista)
{
    // With moCampo the Lugar looks for a field and not for an index. The bytes must already be as
    // the record stores them, for they are not brought to any length as a key would be.
    return BuscaLista(
        this, {this, tabla, campo, moCampo}, fnBusCampoIgual,
        [&](const ZCTablaMemoria& t) { return t.BusCampoIgual(campo, valor, lista); },
        [&](const QString& servidor, const QString& enganche) {
            return RemotoRunBuscaCampoIgual(servidor, enganche, tabla, campo, valor, lista);
        });
}

bool ZCMainSucursalRunData::BusCampoLimites(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& campo,
                                            const QByteArray& desde, const QByteArray& hasta, ZCTabladir& lista)
{
    // Unlike the limits of an index search, these are not filled up on the way to the server: both
    // routes get the bytes as given.
    return BuscaLista(
        this, {this, tabla, campo, moCampo}, fnBusCampoLimites,
        [&](const ZCTablaMemoria& t) { return t.BusCampoLimites(campo, desde, hasta, lista); },
        [&](const QString& servidor, const QString& enganche) {
            return RemotoRunBuscaCampoLimites(servidor, enganche, tabla, campo, desde, hasta, lista);
        });
}

bool ZCMainSucursalRunData::BusCampoIgual(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& campo,
                                          const QString& valor, ZCTabladir& lista)
{
    // The text is converted by the field itself, so the search compares what a record with that
    // text would hold.
    return BuscaValor(this, tabla, campo, valor, lista);
}

bool ZCMainSucursalRunData::BusCampoIgual(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& campo,
                                          const ZCDecimal& valor, ZCTabladir& lista)
{
    // Differs from the text only in the SetCampo that stores the value; from there on both share
    // the byte search.
    return BuscaValor(this, tabla, campo, valor, lista);
}

bool ZCMainSucursalRunData::BusCampoLimites(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& campo,
                                            const QString& desde, const QString& hasta, ZCTabladir& lista)
{
    // Both limits pass through the same field, so they reach the byte search in the same form.
    return BuscaEntreValores(this, tabla, campo, desde, hasta, lista);
}

bool ZCMainSucursalRunData::BusCampoLimites(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& campo,
                                            const ZCDecimal& desde, const ZCDecimal& hasta, ZCTabladir& lista)
{
    // An unknown field yields no bytes, which gives false before any search is started.
    return BuscaEntreValores(this, tabla, campo, desde, hasta, lista);
}
