/*
 * Brings the contents of object fields, which are kept apart from their records and found by a key
 * stored in the field. Memory tables serve them directly; for other tables the cache is tried
 * first and then the server, whose answer is cached under its key. Two methods put the content
 * into a record, one of them without ever asking the server. The other two take a table and keys
 * and merely fill the cache, so that later loads find the contents there.
 */
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCRunTablaMemClient.h"
#include "core/kinds/Tabla.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/records/ZCRegistro.h"
#include "core/values/ZCBuffer.h"

namespace {

/// The key of a field's content; empty when it has none, or is no object field.
QString ClaveContenido(const ZCRegistro* registro, const ZCIdentificadorPrimario& campo)
{
    const int i = registro->GetDiseno().PosicionCampo(campo);
    QString clave;
    if (i >= 0 && registro->GetDiseno().GetCampo(i).EsObjeto() && !registro->IsEmpty(i))
        registro->GetCampo(i, clave);
    return clave;
}

// Uses the field's object if the record has one and creates it otherwise. The modified mark is
// cleared after the content is set, because loading is not a change to be written back.
void PonContenido(ZCRegistro* registro, const ZCIdentificadorPrimario& campo, const ZCCampoObjeto& contenido)
{
    ZCCampoObjeto* objeto = registro->GetCampoObjeto(campo);
    if (!objeto)
        objeto = registro->NewCampoObjeto(campo);
    objeto->SetContenido(contenido.GetContenido());
    objeto->SetModified(false);
}

bool CargaDeMemoria(const ZCRunTablaMemClient* tabla, ZCRegistro* registro, const ZCIdentificadorPrimario& campo)
{
    return tabla && tabla->Usa([&](const ZCTablaMemoria& t) { return t.CargaObjeto(*registro, campo); });
}

} // namespace

bool ZCMainSucursalRunData::LoadCampoObjeto(ZCRegistro* registro, const ZCIdentificadorPrimario& campo)
{
    // An empty key is not an error: the field has no content, and the record's error stays as it
    // was.
    QString clave = ClaveContenido(registro, campo);
    if (clave.isEmpty())
        return false;
    const ZCIdentificadorPrimario& tabla = registro->GetTabla()->GetIdentificador();
    ZCCacheRegistrosTabla* cache = GetCacheRegistros(tabla);
    const bool enMemoria = GetResidenciaTabla(registro->GetTabla()) == rtMemoria;
    // Each kind of table needs its own store. Past this check the cache of a server table is known
    // to exist, so the code below uses it without asking again.
    if (enMemoria ? !GetTablaEnMemoria(tabla) : !cache) {
        registro->SetError(ErrorZatp::errorTablaDesconocida);
        return false;
    }
    if (enMemoria)
        return CargaDeMemoria(GetTablaEnMemoria(tabla), registro, campo);
    ZCCampoObjeto objeto;
    if (!cache->GetCampoObjeto(clave, objeto)) {
        ZCBuffer contenido;
        unsigned short codigo = RemotoRunContGetObjeto(GetServidor(), GetEnganche(), tabla, clave, contenido);
        if (codigo == ErrorZatp::errorNoExiste) {
            // Somebody has changed it since the record was read: what counts is there now.
            ZCRegistro ahora(registro->GetPunteroDiseno());
            ahora.SetDir(registro->GetDir());
            // Dropped from the cache so that LeerRegistro has to fetch the present state. It reads
            // into a separate record, which keeps the caller's own fields untouched.
            cache->RemoveRegistro(registro->GetDir());
            const QString otra = LeerRegistro(&ahora) ? ClaveContenido(&ahora, campo) : QString();
            if (otra.isEmpty())
                return false;
            // If the record held key "41" and now holds "57", the second request asks for "57",
            // and the assignment makes the cache store the content under "57" too. If the key is
            // still the same, asking again would not help, and errorNoExiste goes on to the error
            // handling below.
            if (otra != clave)
                codigo = RemotoRunContGetObjeto(GetServidor(), GetEnganche(), tabla, clave = otra, contenido);
        }
        if (codigo) {
            registro->SetError(codigo);
            return Informa(codigo, fnLoadCampoObjeto, tabla);
        }
        objeto.SetContenido(contenido);
        cache->AddCampoObjeto(clave, objeto);
    }
    PonContenido(registro, campo, objeto);
    return true;
}

// Hands out the key as well, so that after a failure the caller can tell a field without content,
// whose key is empty, from content that is not at hand and may be loaded by its key.
bool ZCMainSucursalRunData::LoadCampoObjetoFromCache(ZCRegistro* registro, const ZCIdentificadorPrimario& campo,
                                                     QString& clave)
{
    clave = ClaveContenido(registro, campo);
    if (clave.isEmpty())
        return false;
    const ZCIdentificadorPrimario& tabla = registro->GetTabla()->GetIdentificador();
    if (GetResidenciaTabla(registro->GetTabla()) == rtMemoria)
        return CargaDeMemoria(GetTablaEnMemoria(tabla), registro, campo);
    const ZCCacheRegistrosTabla* cache = GetCacheRegistros(tabla);
    ZCCampoObjeto objeto;
    if (!cache || !cache->GetCampoObjeto(clave, objeto))
        return false;
    PonContenido(registro, campo, objeto);
    return true;
}

bool ZCMainSucursalRunData::LoadCampoObjeto(const ZCIdentificadorPrimario& tabla, const QString& clave)
{
    if (clave.isEmpty())
        return false;
    // A memory table has its contents on the client already, so there is nothing to fetch ahead.
    if (EsTablaEnMemoria(tabla))
        return true;
    ZCCacheRegistrosTabla* cache = GetCacheRegistros(tabla);
    // The pointer serves as the result: false without a cache, true if the content is already
    // there.
    if (!cache || cache->ContieneCampoObjeto(clave))
        return cache;
    ZCBuffer contenido;
    const unsigned short codigo = RemotoRunContGetObjeto(GetServidor(), GetEnganche(), tabla, clave, contenido);
    if (!Informa(codigo, fnLoadCampoObjetoACache, tabla))
        return false;
    ZCCampoObjeto objeto;
    objeto.SetContenido(contenido);
    cache->InsertNewCampoObjeto(clave, objeto);
    return true;
}

bool ZCMainSucursalRunData::LoadMultiCampoObjeto(const ZCIdentificadorPrimario& tabla, const QStringList& claves)
{
    if (EsTablaEnMemoria(tabla))
        return true;
    ZCCacheRegistrosTabla* cache = GetCacheRegistros(tabla);
    if (!cache)
        return false;
    // Only what the cache lacks is asked for: of "a", "b" and "c" with "b" cached, "a" and "c" are
    // sent.
    QStringList faltan;
    for (const QString& clave : claves)
        if (!cache->ContieneCampoObjeto(clave))
            faltan << clave;
    if (faltan.isEmpty())
        return true;
    const unsigned short codigo = RemotoRunContMultiGetObjeto(GetServidor(), GetEnganche(), tabla, faltan,
                                                              [&](const QString& clave, const ZCBuffer& contenido) {
                                                                  // Runs for each content as it arrives, so those
                                                                  // received before a failure stay in the cache even
                                                                  // though the method reports the error.
                                                                  ZCCampoObjeto objeto;
                                                                  objeto.SetContenido(contenido);
                                                                  cache->InsertNewCampoObjeto(clave, objeto);
                                                              });
    return Informa(codigo, fnLoadMultiCampoObjeto, tabla);
}
