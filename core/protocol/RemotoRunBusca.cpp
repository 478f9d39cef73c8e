/*
 * Turns searches by key, by limits, by words or by field into calls to the server. Each function
 * builds its call with BuscaEnIndice, whose parameters say where to search, and then runs it with
 * Pide, which takes one function that sends the values sought and one that reads what was found.
 * Both may run again on a new link, so they must give the same result when started anew. The
 * helpers capture by reference and are meant to be used within the statement that creates them.
 * Searches in complex indexes follow the same path, but name no table.
 */
#include "core/protocol/RemotoRunBusca.h"

#include "core/model/ZCMapObjeto.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/records/ZCKeyArray.h"
#include "core/records/ZCRegistro.h"

namespace {

/// A search with its parameters: what to search in, then how.
LlamadaZatp BuscaEnIndice(int comando, const QString& servidor, const QString& enganche,
                          const QList<QByteArray>& parametros)
{
    // Repite suits these calls because asking again finds the same kind of answer; what a reader
    // has already stored must bear being stored twice.
    return {LlamadaZatp::Repite, GrupoRun, comando, servidor, enganche, parametros};
}

// The record must already have its table, as the pointer is followed without a check.
const QByteArray& TablaBuscada(const ZCRegistro& registro) { return registro.GetTabla()->GetIdentificador().GetID(); }

// Works on its own copy of the list. With position 2, {tabla, indice} becomes {tabla, indice,
// "2"}; with SinPosicion it stays two long, and the missing parameter is what asks for the exact
// key.
QList<QByteArray> ConPosicion(QList<QByteArray> parametros, int posicion)
{
    if (posicion != SinPosicion)
        parametros << QByteArray::number(posicion);
    return parametros;
}

/// One length, then two values of that length.
LlamadaZatp::Valores EnviaLimites(const QByteArray& desde, const QByteArray& hasta)
{
    // Holds references to both limits, so they must live until Pide has returned, also when it
    // sends them a second time. The callers pass their own parameters, which do.
    return [&](ZCZatpBlockingSocket& socket) {
        socket.AddToEnvio(desde);
        // The second value goes without a length, so it must have exactly the size of the first.
        // If `desde` has 4 bytes, a `hasta` of "AB" is filled up with two zero bytes, and one of 6
        // bytes is cut to its first 4.
        socket.AddToEnvio(hasta.leftJustified(desde.size(), '\0', true).constData(), desde.size());
        return true;
    };
}

LlamadaZatp::Valores RecibeHallada(zdir& n, QByteArray* hallada)
{
    // `n` is captured by reference, but the pointer by value, since it is a parameter of the
    // helper and is gone when the function runs.
    return [&n, hallada](ZCZatpBlockingSocket& socket) {
        QByteArray clave;
        // Number and key are both read even if nobody wants the key, because the server sends both
        // and the order on the wire is fixed.
        socket.ReadResponse(n);
        socket.ReadResponse(clave);
        // An empty key means that the server did not tell it; the caller's value is then left as
        // it was.
        if (hallada && !clave.isEmpty())
            *hallada = clave;
        return true;
    };
}

} // namespace

unsigned short RemotoRunKeyBusca(const QString& servidor, const QString& enganche, const ZCIdentificadorPrimario& tabla,
                                 const ZCIdentificadorPrimario& indice, const QByteArray& clave, int posicion, zdir& n,
                                 QByteArray* hallada)
{
    return BuscaEnIndice(ComRun::KeyBusca, servidor, enganche, ConPosicion({tabla.GetID(), indice.GetID()}, posicion))
        .Pide(EnviaValores(clave), RecibeHallada(n, hallada));
}

unsigned short RemotoRunKeyBuscaLeeFicha(const QString& servidor, const QString& enganche,
                                         const ZCIdentificadorPrimario& indice, const QByteArray& clave, int posicion,
                                         ZCRegistro& registro)
{
    // The record plays two parts: its table tells the server where to search, and its content is
    // then replaced by the answer.
    return BuscaEnIndice(ComRun::KeyBuscaLeeFicha, servidor, enganche,
                         ConPosicion({TablaBuscada(registro), indice.GetID()}, posicion))
        .Pide(EnviaValores(clave), RecibeValores(registro));
}

unsigned short RemotoRunKeyBuscaLockLeeFicha(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                             const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                                             ZCRegistro& registro)
{
    // The transaction comes before table and index. There is no position here, so only the exact
    // key can be locked.
    return BuscaEnIndice(ComRun::KeyBuscaLockLeeFicha, servidor, enganche,
                         {ParametroHex(transaccion), TablaBuscada(registro), indice.GetID()})
        .Pide(EnviaValores(clave), RecibeValores(registro));
}

unsigned short RemotoRunKeyBuscaMultiLeeFicha(const QString& servidor, const QString& enganche,
                                              const ZCIdentificadorPrimario& indice, const ZCKeyArray& claves,
                                              ZCRegistro& registro, const std::function<void()>& leida,
                                              ZCTabladir& lista, ZCKeyArray& noHalladas)
{
    // Kept outside the reader, since the numbers found are added to a list that may already hold
    // some and the reader may run more than once.
    const ZCTabladir antes = lista;
    return BuscaEnIndice(ComRun::KeyBuscaMultiLeeFicha, servidor, enganche, {TablaBuscada(registro), indice.GetID()})
        .Pide(EnviaValores(claves), [&](ZCZatpBlockingSocket& socket) {
            // Longest wait, in seconds, for the byte that precedes a record, not for the whole
            // answer.
            constexpr int segundos = 60;
            char sigue = 0;
            // Undoes what an earlier attempt added. With 5 numbers at the start and a link lost
            // after 3 records, the list has 8; the new attempt goes back to 5, and no number is
            // there twice.
            lista = antes;
            // The comma reads the byte first and then tests it: any value but 0 announces one more
            // record, and 0 ends them.
            while (socket.ReadResponse(&sigue, 1, segundos), sigue != 0) {
                // The same object is filled for each record, so `leida` must take what it needs
                // before it returns.
                socket.ReadResponse(registro);
                lista.Add(registro.GetDir());
                leida();
            }
            // The keys without a record follow the closing 0 and must be read after the loop, also
            // when no record came.
            socket.ReadResponse(noHalladas);
            return true;
        });
}

unsigned short RemotoRunKeyBuscaMultiFicha(const QString& servidor, const QString& enganche,
                                           const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                                           const ZCKeyArray& claves, ZCTabladir& lista)
{
    // Unlike the search above, only numbers come back, in one answer without marker bytes, and the
    // keys that were not found are not told.
    return BuscaEnIndice(ComRun::KeyBuscaMultiFicha, servidor, enganche, {tabla.GetID(), indice.GetID()})
        .Pide(EnviaValores(claves), RecibeValores(lista));
}

unsigned short RemotoRunKeyBuscaEntreLimites(const QString& servidor, const QString& enganche,
                                             const ZCIdentificadorPrimario& tabla,
                                             const ZCIdentificadorPrimario& indice, const QByteArray& desde,
                                             const QByteArray& hasta, ZCTabladir& lista)
{
    return BuscaEnIndice(ComRun::KeyBuscaEntreLimites, servidor, enganche, {tabla.GetID(), indice.GetID()})
        .Pide(EnviaLimites(desde, hasta), RecibeValores(lista));
}

unsigned short RemotoRunKeyBuscaTkEntreLimites(const QString& servidor, const QString& enganche,
                                               const ZCIdentificadorPrimario& tabla,
                                               const ZCIdentificadorPrimario& indice, const QByteArray& desde,
                                               const QByteArray& hasta, ZCKeydirArray& lista)
{
    // Sends the same limits as the search above; only the command and the type of list differ.
    return BuscaEnIndice(ComRun::KeyBuscaTkEntreLimites, servidor, enganche, {tabla.GetID(), indice.GetID()})
        .Pide(EnviaLimites(desde, hasta), RecibeValores(lista));
}

unsigned short RemotoRunKeyBuscaPorPalabras(const QString& servidor, const QString& enganche,
                                            const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                                            const QString& texto, bool todas, ZCTabladir& lista)
{
    // Whether all words are wanted is a parameter of the search, while the text itself travels
    // with the values.
    return BuscaEnIndice(ComRun::KeyBuscaPorPalabras, servidor, enganche,
                         {tabla.GetID(), indice.GetID(), ParametroSiNo(todas)})
        .Pide(EnviaValores(texto), RecibeValores(lista));
}

unsigned short RemotoRunKeyBuscaPorTrozos(const QString& servidor, const QString& enganche,
                                          const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                                          const QString& texto, ZCTabladir& lista)
{
    return BuscaEnIndice(ComRun::KeyBuscaPorTrozos, servidor, enganche, {tabla.GetID(), indice.GetID()})
        .Pide(EnviaValores(texto), RecibeValores(lista));
}

unsigned short RemotoRunBuscaAll(const QString& servidor, const QString& enganche, const ZCIdentificadorPrimario& tabla,
                                 ZCTabladir& lista)
{
    // The table is all that the server needs, so the sender is empty.
    return BuscaEnIndice(ComRun::BuscaAll, servidor, enganche, {tabla.GetID()}).Pide({}, RecibeValores(lista));
}

unsigned short RemotoRunBuscaCampoIgual(const QString& servidor, const QString& enganche,
                                        const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& campo,
                                        const QByteArray& valor, ZCTabladir& lista)
{
    return BuscaEnIndice(ComRun::BuscaCampoIgual, servidor, enganche, {tabla.GetID(), campo.GetID()})
        .Pide(EnviaValores(valor), RecibeValores(lista));
}

unsigned short RemotoRunBuscaCampoLimites(const QString& servidor, const QString& enganche,
                                          const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& campo,
                                          const QByteArray& desde, const QByteArray& hasta, ZCTabladir& lista)
{
    // The limits obey the rule of EnviaLimites here too: `desde` sets the length, and `hasta` is
    // filled up or cut to it.
    return BuscaEnIndice(ComRun::BuscaCampoLimites, servidor, enganche, {tabla.GetID(), campo.GetID()})
        .Pide(EnviaLimites(desde, hasta), RecibeValores(lista));
}

// Complex indexes

unsigned short RemotoRunKeyBuscaIC(const QString& servidor, const QString& enganche,
                                   const ZCIdentificadorPrimario& indice, const QByteArray& clave, int posicion,
                                   zdir& n, QByteArray* hallada)
{
    // The index alone says where to search, so a position is the second parameter here and not the
    // third.
    return BuscaEnIndice(ComRun::KeyBuscaIC, servidor, enganche, ConPosicion({indice.GetID()}, posicion))
        .Pide(EnviaValores(clave), RecibeHallada(n, hallada));
}

unsigned short RemotoRunKeyBuscaLeeFichaIC(const QString& servidor, const QString& enganche,
                                           const ZCIdentificadorPrimario& indice, const QByteArray& clave, int posicion,
                                           ZCRegistro& registro)
{
    // The table of the record is not sent, so nothing here checks that it is the one whose records
    // the index finds.
    return BuscaEnIndice(ComRun::KeyBuscaLeeFichaIC, servidor, enganche, ConPosicion({indice.GetID()}, posicion))
        .Pide(EnviaValores(clave), RecibeValores(registro));
}

unsigned short RemotoRunKeyBuscaLockLeeFichaIC(const QString& servidor, const QString& enganche,
                                               unsigned int transaccion, const ZCIdentificadorPrimario& indice,
                                               const QByteArray& clave, ZCRegistro& registro)
{
    // Transaction first, as in the search with a table, and again for the exact key only.
    return BuscaEnIndice(ComRun::KeyBuscaLockLeeFichaIC, servidor, enganche,
                         {ParametroHex(transaccion), indice.GetID()})
        .Pide(EnviaValores(clave), RecibeValores(registro));
}

unsigned short RemotoRunKeyBuscaEntreLimitesIC(const QString& servidor, const QString& enganche,
                                               const ZCIdentificadorPrimario& indice, const QByteArray& desde,
                                               const QByteArray& hasta, ZCTabladir& lista)
{
    return BuscaEnIndice(ComRun::KeyBuscaEntreLimitesIC, servidor, enganche, {indice.GetID()})
        .Pide(EnviaLimites(desde, hasta), RecibeValores(lista));
}

unsigned short RemotoRunKeyBuscaPorPalabrasIC(const QString& servidor, const QString& enganche,
                                              const ZCIdentificadorPrimario& indice, const QString& texto, bool todas,
                                              ZCTabladir& lista)
{
    // The flag moves up to second place, as there is no table before the index.
    return BuscaEnIndice(ComRun::KeyBuscaPorPalabrasIC, servidor, enganche, {indice.GetID(), ParametroSiNo(todas)})
        .Pide(EnviaValores(texto), RecibeValores(lista));
}

unsigned short RemotoRunKeyBuscaPorTrozosIC(const QString& servidor, const QString& enganche,
                                            const ZCIdentificadorPrimario& indice, const QString& texto,
                                            ZCTabladir& lista)
{
    return BuscaEnIndice(ComRun::KeyBuscaPorTrozosIC, servidor, enganche, {indice.GetID()})
        .Pide(EnviaValores(texto), RecibeValores(lista));
}
