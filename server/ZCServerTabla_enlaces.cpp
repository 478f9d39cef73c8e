/*
 * Checks the links between records of different tables while other transactions may still take
 * their changes back. It works with two kinds of lock that the index writes leave behind:
 * CerraduraCodigo for a code just put in, and CerraduraClave for a key just taken out. Looking at
 * the rows alone would not do, as a code that is there may vanish and one that is gone may return.
 * A check that meets such a lock ends in FichaOcupada, which EsCodigoHeredado turns into an
 * answer.
 */
#include "core/kinds/Historico.h"
#include "core/kinds/Tabla.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"

// What a record points to, and what points to it, while others have open transactions.

ZCServerTabla* ZCServerTabla::TablaDe(const ZCIdentificadorRef& ref) const
{
    // Tables that live in memory, and those that the server's instances do not know, give null.
    // The callers then pass over the link without a check.
    const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, ref);
    return tabla && GetResidenciaTabla(tabla) != rtMemoria && m_acceso.GetServidor().instancias.GetTabla(tabla)
               ? &m_acceso.Tabla(tabla)
               : nullptr;
}

bool ZCServerTabla::CompruebaMaestros(ZCRegistro& registro, bool nueva)
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    const ZCTransacciones& transacciones = m_acceso.GetServidor().transacciones;
    for (int i = 0; i < diseno.NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = diseno.GetCampo(i);
        // A link that has not changed was checked when it was written, so only new records and
        // changed links are looked at again.
        if (campo.enlace != cpMaestro || registro.IsEmpty(i) || (!nueva && !registro.HaCambiadoConPadres(i)))
            continue;
        ZCServerTabla* maestra = TablaDe(campo.tablaEnlazada);
        const ZCDisenoTabla::Puntero suyo = maestra ? maestra->GetDiseno() : nullptr;
        const int k = suyo ? suyo->GetIndiceCodigo() : -1;
        if (k < 0)
            continue;
        const QByteArray clave = ZCFicha::GetClaveDelMaestro(registro, i, suyo);
        const quint32 indice = maestra->m_guardada.indices[size_t(k)].id;
        if (clave.isEmpty())
            continue;
        const zdir hay = maestra->GetEntradas(k)->Busca(clIgual, clave);
        // Which lock matters depends on what was found. A code that is there may have been put in
        // by a transaction still open, so puesta is asked for; one that is missing may have been
        // taken out by such a transaction, so quitada is.
        const Cerradura quitada = CerraduraClave(indice, clave), puesta = CerraduraCodigo(indice, clave);
        transacciones.LibreDeAjenos(m_acceso.GetSesion(), hay ? puesta : quitada);
        // A master that was found is noted with its record lock and the lock its removal would
        // leave. If it is missing although this request has already waited for one of the two
        // locks, the attempt ends here.
        if (hay)
            m_acceso.AnotaMaestro(CerraduraFicha(maestra->m_guardada.id, hay), quitada);
        else if (m_acceso.HaEsperado(quitada) || m_acceso.HaEsperado(puesta))
            throw FichaOcupada{quitada, true};
        // A missing master is let through for other links, but a submaster whose own code is built
        // on this field cannot do without it.
        if (!hay && GetTipoTabla(GetTabla()) == ttSubMaestro && diseno.GetPadresCodigo().contains(i))
            return registro.Falla(ErrorZatp::errorFichaInexistente);
    }
    return true;
}

QByteArray ZCServerTabla::CerraduraDe(const ZCTablaRegistros& tabla, int k, const QByteArray& clave)
{
    // The cast is not checked: tabla has to be a ZCServerTabla and k one of its indices.
    return CerraduraClave(static_cast<const ZCServerTabla&>(tabla).m_guardada.indices[size_t(k)].id, clave);
}

void ZCServerTabla::CompruebaDetalles(ZCRegistro& registro)
{
    AlgunIndiceQueNombra(registro, [this](const ZCTablaRegistros& otra, int k, const QByteArray& codigo) {
        m_acceso.GetServidor().transacciones.LibreDesde(m_acceso.GetTransaccion(), CerraduraDe(otra, k, codigo));
        // False keeps the search going, so that the locks of the further indices are looked at as
        // well.
        return false;
    });
}

void ZCServerTabla::CompruebaClaveLibre(const ZCIdentificadorRef& tabla, const ZCIdentificadorPrimario& indice,
                                        const QByteArray& comienzo) const
{
    const ZCServerTabla* otra = TablaDe(tabla);
    const int k = otra ? otra->GetDiseno()->PosicionIndice(indice) : -1;
    // The start is cut to the key length of the index, because locks are made from whole keys:
    // with a length of 8, a start of 12 bytes is asked for by its first 8.
    if (k >= 0)
        m_acceso.GetServidor().transacciones.LibreDesde(
            m_acceso.GetTransaccion(), CerraduraClave(otra->m_guardada.indices[size_t(k)].id,
                                                      comienzo.left(otra->GetDiseno()->BuscaIndice(k)->longitud)));
}

bool ZCServerTabla::EsDeEstaTransaccion(ZCRegistro& registro)
{
    const ZCServerTabla* otra = TablaDe(registro.GetTabla()->GetFullID());
    const int k = otra ? registro.GetDiseno().GetIndiceCodigo() : -1;
    if (k < 0 || !registro.CalcularClaves(k))
        return false;
    const ZCTransacciones& transacciones = m_acceso.GetServidor().transacciones;
    // Either sign is enough: the request has written the record, or its transaction holds the lock
    // that Inserta sets on a new code. The present moment is given, so locks taken up to now
    // count.
    return m_acceso.HaEscrito(otra->m_guardada.id, registro.GetDir()) ||
           transacciones.HaCerradoDesde(
               m_acceso.GetTransaccion(),
               CerraduraCodigo(otra->m_guardada.indices[size_t(k)].id, registro.GetKeydirArray(k)->GetClave(0)),
               transacciones.GetMomento());
}

bool ZCServerTabla::EsCodigoHeredado(ZCRegistro& registro) const
{
    const ZCTransacciones& transacciones = m_acceso.GetServidor().transacciones;
    const quint32 trn = m_acceso.GetTransaccion();
    try { // what somebody has taken away may come back
        const int suyo = registro.GetDiseno().GetIndiceCodigo();
        if (suyo >= 0 && registro.CalcularClaves(suyo))
            transacciones.Libre(
                trn, CerraduraClave(m_guardada.indices[size_t(suyo)].id, registro.GetKeydirArray(suyo)->GetClave(0)));
        return AlgunIndiceQueNombra(registro, [&](const ZCTablaRegistros& otra, int k, const QByteArray& codigo) {
            // A key already stored settles the matter. Without one, a detail that somebody has
            // taken out but may bring back still has to be ruled out through its lock.
            if (otra.Indice(k).HayParte(codigo))
                return true;
            transacciones.LibreDesde(trn, CerraduraDe(otra, k, codigo));
            return false;
        });
    } catch (const FichaOcupada&) {
        // A lock held by another transaction means that the code may yet be in use, so the answer
        // is yes, and the request of whoever asked goes on.
        return true;
    }
}
