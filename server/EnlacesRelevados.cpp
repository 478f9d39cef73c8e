/*
 * Renews the stored keys of indirect links when tables are replaced by new ones. The constructor
 * goes through the old records and notes which master record a link has where its key is not the
 * computed one; Pon later writes the keys in the form of the new index. The constructor therefore
 * has to run while the records can still be read with the old tables, and Pon once the new ones
 * are those that `instancias` gives.
 */
#include "server/EnlacesRelevados.h"

#include "core/kinds/TablaEstructura.h"
#include "core/process/ZCDatosProceso.h"
#include "core/records/ZCKeydirArray.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerFicha.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"

// Without a master table or index the result is empty, so two links that both lack one compare as
// equal.
static QByteArray GetDisenoDeClave(const ZCMapObjeto* enlace, const ZCMapObjeto* maestra)
{
    const ZCDisenoTabla::Puntero diseno = maestra ? ZCDisenoTabla::De(maestra) : nullptr;
    const ZCDisenoIndice* indice =
        diseno ? diseno->BuscaIndice(diseno->PosicionIndice(GetIDIndicePunteroIndirectoCampo(enlace))) : nullptr;
    return indice ? DisenoGuardado(*indice, maestra, diseno.get()) : QByteArray();
}

EnlacesRelevados::EnlacesRelevados(ZCAccesoDatos& acceso, const ZCRelevo& relevo, const VersionSiguiente& version)
{
    // The same master and an identical index layout mean that the stored key bytes stay valid, and
    // the link is left out.
    const auto guardaLoMismo = [&](const ZCMapObjeto* antes, const ZCMapObjeto* ahora) {
        return version.DaElMismoMaestro(antes, ahora) &&
               GetDisenoDeClave(antes, relevo.BuscaObjeto(moTabla, GetIDTablaEnlazada(antes), false)) ==
                   GetDisenoDeClave(ahora, relevo.BuscaObjeto(moTabla, GetIDTablaEnlazada(ahora), true));
    };
    for (const ZCRelevo::Tabla& tabla : relevo.GetTablas()) {
        if (!tabla.vieja || !tabla.nueva)
            continue;
        QHash<const ZCMapObjeto*, const ZCMapObjeto*> antes; // links that have been such before
        // Keyed by the successor, so that a new field finds its old one even under another name. A
        // field that was no such link before is not found and enters with no choices, which makes
        // Pon compute all its keys.
        for (const ZCMapObjeto* campo : GetSubObjetos(tabla.vieja, moCampo))
            if (GetTipoCampoPuntero(campo) == cpIndirectoReal)
                antes.insert(version.GetSucesor(campo), campo);
        for (const ZCMapObjeto* ahora : GetSubObjetos(tabla.nueva, moCampo)) {
            const ZCMapObjeto* viejo = antes.value(ahora);
            if (GetTipoCampoPuntero(ahora) != cpIndirectoReal || (viejo && guardaLoMismo(viejo, ahora)))
                continue;
            Enlace enlace{tabla.id, ahora->GetIdentificador().GetTexto(), {}};
            if (viejo) {
                ZCServerFicha ficha(acceso, tabla.vieja);
                const int i = ficha.GetRegistro()->GetDiseno().PosicionCampo(viejo->GetIdentificador());
                acceso.Tabla(tabla.vieja).RecorreAlmacenados([&](zdir n, const QByteArray& bytes) {
                    QByteArray clave, calculada;
                    PonLeida(ficha, n, bytes);
                    ficha.GetRegistro()->GetCampoBuffer(i, clave);
                    // The computed key may be shorter than the stored field: 5 bytes against 8 get
                    // three zero bytes before the comparison. Records where both agree are not
                    // noted, since Pon computes them again.
                    if (ficha.CalcularCampoPunteroIndirecto(i, calculada) &&
                        calculada.leftJustified(clave.size(), '\0', true) == clave)
                        return;
                    const ZCFicha* maestro = ficha.TicarMaestro(viejo->GetIdentificador());
                    // 0 notes that the link led to no master, which differs from having no entry.
                    enlace.elegidos.insert(n, maestro ? maestro->GetRegistro()->GetDir() : 0);
                });
            }
            m_enlaces.append(enlace);
        }
    }
}

QSet<QString> EnlacesRelevados::GetCampos(quint32 tabla) const
{
    QSet<QString> campos;
    for (const Enlace& enlace : m_enlaces)
        if (enlace.tabla == tabla)
            campos.insert(enlace.campo);
    return campos;
}

void EnlacesRelevados::Pon(ZCAccesoDatos& acceso) const
{
    for (const Enlace& enlace : m_enlaces) {
        // The keys are worked out anew below, so neither kept values nor the field's own row may
        // bring back an older one.
        OlvidaConservados(acceso.GetConexion(), enlace.tabla, enlace.campo);
        const ZCMapObjeto* tabla = acceso.GetServidor().instancias.GetTablaGuardada(enlace.tabla);
        ZCServerFicha ficha(acceso, tabla);
        const int i = ficha.GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario(enlace.campo));
        const ZCDisenoTabla::Campo& campo = ficha.GetRegistro()->GetDiseno().GetCampo(i);
        const std::unique_ptr<ZCFicha> maestro(acceso.NuevaFicha(campo.tablaEnlazada));
        // With -1 a noted choice cannot be turned into a key, and `clave` stays empty for it.
        const int k = maestro ? maestro->GetRegistro()->GetDiseno().PosicionIndice(campo.indice) : -1;
        QVector<ZCRegistro> cambiados; // not written while the table is read
        acceso.Tabla(tabla).RecorreAlmacenados([&](zdir n, const QByteArray& bytes) {
            QByteArray clave;
            PonLeida(ficha, n, bytes);
            const auto elegido = enlace.elegidos.constFind(n);
            // Records without a note get the computed key, the others the first key of the master
            // chosen then. If that master cannot be read, the key stays empty; it is not replaced
            // by a computed one.
            if (elegido == enlace.elegidos.cend())
                ficha.CalcularCampoPunteroIndirecto(i, clave);
            else if (k >= 0 && maestro->Leer(*elegido) && maestro->GetRegistro()->CalcularClaves(k))
                clave = maestro->GetRegistro()->GetKeydirArray(k)->GetClave(0);
            ficha.GetRegistro()->SetCampoFromBuffer(i, clave);
            // Whole buffers are compared, so records whose key comes out the same are not written
            // again.
            if (ficha.GetRegistro()->GetBuffer() != bytes)
                cambiados.append(*ficha.GetRegistro());
        });
        for (const ZCRegistro& cambiado : qAsConst(cambiados))
            acceso.Tabla(tabla).GuardaSinReglas(cambiado);
    }
}
