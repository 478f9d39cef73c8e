/*
 * Derives the plural links that master tables carry from the indexes of their detail tables, and
 * keeps the names and stored forms that depend on other tables in step. CrearHistoricosAlIndice
 * does the central work: it walks the parts of an index and has AseguraHistorico add a link to
 * each master reached, unless that master holds one for the same table and index. Extensions copy
 * the links of their parent, so those of the parent have to exist first. RenombrarDerivados and
 * LimpiarHistoricos rename and remove what was derived. The rest looks up updates and creates or
 * finds triggers by their type.
 */
#include "core/kinds/TablaEnlaces.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

namespace {

/// Null when the part has no field or its field is no link to a master.
ZCMapObjeto* GetPunteroMaestro(const ZCMapObjeto* parte)
{
    ZCMapObjeto* campo = GetMapCampoParte(parte);
    return campo && GetTipoCampoPuntero(campo) == cpMaestro ? campo : nullptr;
}

/// By identifier.
const ZCSubcaja GetHistoricos(const ZCMapObjeto* tabla)
{
    // A null table and a table without plural links both give an empty container, so callers can
    // loop over the result without a test.
    const ZCSubcaja* historicos = tabla ? tabla->GetSubcaja(moHistorico) : nullptr;
    return historicos ? *historicos : ZCSubcaja();
}

/// Makes the records of `detalle` that `indice` orders a plural of the master's, unless they are.
void AseguraHistorico(ZCMapObjeto* maestra, const ZCMapObjeto* detalle, const ZCMapObjeto* indice, bool heredado)
{
    // A plural link is recognised by the pair of detail table and index, not by its own
    // identifier, so calling this again for the same pair adds nothing. The identifier that the
    // search returns is not needed here.
    const ZCIdentificadorRef ref = detalle->GetFullID();
    ZCIdentificadorPrimario id;
    if (BuscaHistoricoTabla(maestra, ref, indice->GetIdentificador(), id))
        return;
    ZCStringsMapIdiomas nombres = detalle->GetNombres();
    // Asked before the new link exists, so only earlier ones count. The first link between two
    // tables bears the plain name of the detail table; a later one adds its index to tell them
    // apart, as in "Orders: By date".
    if (HayHistoricosEntreLasTablas(maestra, detalle)) {
        nombres += QStringLiteral(": ");
        nombres += indice->GetNombres();
    }
    ZCMapObjeto* historico = maestra->NewObjeto(moHistorico);
    historico->SetIdentificadorOnly(ComponerIDHistorico(detalle->GetIdentificador(), indice->GetIdentificador()), true);
    historico->SetNombres(nombres);
    historico->SetDataPropiedadOnly(Historico_TablaEnlazada, ref);
    historico->SetDataPropiedadOnly(Historico_Indice, indice->GetIdentificador());
    historico->SetDataPropiedadOnly(Historico_Heredado, heredado);
}

/// Whether a plural link, or the field that leads to an extension, follows from a table of another box than its own.
bool VieneDeOtraCaja(const ZCMapObjeto* derivado)
{
    // The two kinds keep the reference to the table they follow in different properties. A table
    // that cannot be found counts as not being of another box.
    const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(
        moTabla, derivado->GetTipo() == moHistorico ? GetIDTablaHistorico(derivado) : GetIDTablaEnlazada(derivado));
    return derivado->EsObjetoAuto() && tabla && tabla->GetCaja() != derivado->GetCaja();
}

} // namespace

// Plural links

ZCMapObjeto* CrearEnlace(ZCMapObjeto* maestra, ZCMapObjeto* detalle, bool plural)
{
    // The order matters: the part of the index needs the field, and the plural links are read from
    // the parts, so they come last. The index accepts repeated keys because many detail records
    // may name the same master.
    ZCMapObjeto* puntero = CrearCampoPuntero(detalle, maestra, -1);
    ZCMapObjeto* indice = CrearIndice(detalle, tiAceptaRepetidas);
    indice->SetIdentificadorOnly(maestra->GetIdentificador(), true);
    indice->SetNombres(maestra->GetNombres());
    CrearParteIndiceCampoCompleto(indice, puntero);
    if (plural)
        CrearHistoricosAlIndice(indice);
    return puntero;
}

// Walks the parts from the first on, as long as they form a chain of links to masters in which
// each field has the one before it as its parent. With parts COUNTRY, CITY (whose parent is
// COUNTRY) and DATE, the masters of COUNTRY and CITY get a link and the walk ends at DATE.
void CrearHistoricosAlIndice(const ZCMapObjeto* indice, bool soloPropios)
{
    ZCMapObjeto* detalle = GetTablaDelSubObjeto(indice);
    if (!detalle)
        return;
    const auto toca = [&](const ZCMapObjeto* tabla) { return !soloPropios || tabla->GetCaja() == detalle->GetCaja(); };
    const ZCSublista partes = GetSubObjetos(indice, moParteIndice);
    // All marks are cleared first, because the walk below can stop early and would leave an old
    // mark on the parts that it does not reach.
    for (ZCMapObjeto* parte : partes)
        parte->SetEnlaceHistorico(false);

    const ZCMapObjeto* padre = GetTipoTabla(detalle) == ttExtension ? GetMapTablaDatosPadre(detalle) : nullptr;
    const ZCMapObjeto* anterior = nullptr;
    for (ZCMapObjeto* parte : partes) {
        const ZCMapObjeto* puntero = GetPunteroMaestro(parte);
        if (!puntero || (anterior && GetIDCampoPadre(puntero) != anterior->GetIdentificador()))
            break;
        // Set before the master is tested, so a master that is not loaded or lies in another box
        // gets no link but does not break the chain for the parts after it.
        anterior = puntero;
        ZCMapObjeto* maestra = GetMapTablaEnlazada(puntero);
        if (maestra && toca(maestra) &&
            !(maestra == padre && EsCampoCodigo(puntero))) { // which is that of the one that it extends
            AseguraHistorico(maestra, detalle, indice, false);
            parte->SetEnlaceHistorico(true);
        }
    }
    // The code of an extension is also what ties it to its parent. The parent gets a field that
    // leads here instead of a plural link, and every part is marked even if the walk above stopped
    // before it or the parent is not touched now.
    if (GetTipoTabla(detalle) == ttExtension && EsIndiceCodigo(indice)) {
        if (padre && toca(padre))
            CrearCampoAutoPunteroTablaExtension(detalle);
        for (ZCMapObjeto* parte : partes) // that field goes with them
            parte->SetEnlaceHistorico(true);
    }
}

void CrearHistoricosEnLosMaestrosDe(const ZCMapObjeto* tabla, bool soloPropios)
{
    // The table given is the detail: its indexes are read, and the links appear in the tables that
    // they point to.
    if (const ZCSubcaja* indices = tabla->GetSubcaja(moIndice))
        for (const ZCMapObjeto* indice : *indices)
            CrearHistoricosAlIndice(indice, soloPropios);
    for (const ZCMapObjeto* campo : GetSubObjetos(tabla, moCampo))
        MarcaIndiceEnlazado(campo);
}

// For an extension with the identifier CLI this gives EXTENSION_CLI. RenombrarDerivados composes
// the name again in the same way, so both follow a change made here.
ZCIdentificadorPrimario ComponerIDCampoExtension(const ZCMapObjeto* extension)
{
    return ZCIdentificadorPrimario("EXTENSION_" + extension->GetIdentificador().GetID());
}

void HeredarHistoricosTablaExtension(ZCMapObjeto* extension)
{
    // Without a loaded parent the loop has nothing to visit. A link whose detail table or index
    // cannot be found is passed over. The copy names the same detail and index as that of the
    // parent and differs in being marked as inherited.
    for (const ZCMapObjeto* suyo : GetHistoricos(GetMapTablaDatosPadre(extension))) {
        const ZCMapObjeto* detalle = GetEstibador()->GetObjeto(moTabla, GetIDTablaHistorico(suyo));
        const ZCMapObjeto* indice = detalle ? detalle->GetObjeto(moIndice, GetIndiceHistorico(suyo)) : nullptr;
        if (!indice)
            continue;
        AseguraHistorico(extension, detalle, indice, true);
        // Only the first part is marked, whichever part gave the parent its link.
        if (ZCMapObjeto* parte = GetParteIndice(indice, 0))
            parte->SetEnlaceHistorico(true);
    }
}

void RenombrarDerivados(const ZCMapObjeto* renombrado, const ZCIdentificadorRef& viejo)
{
    struct Cambio
    {
        EMITipoMapObjeto kind;
        ZCIdentificadorRef viejo;
        ZCIdentificadorPrimario nuevo;
    };
    // Works in two steps: the loops over the boxes correct the references inside the derived
    // objects and note the new identifiers, and the last loop applies these. What was renamed is
    // either a table or an index, whose table is then its parent object.
    const bool esTabla = renombrado->GetTipo() == moTabla;
    const ZCMapObjeto* tabla = esTabla ? renombrado : renombrado->GetObjetoPadre();
    if (!tabla)
        return;
    const ZCIdentificadorRef ref = tabla->GetFullID();
    // The reference of an index is that of its table, one separator and its own identifier. If the
    // table's takes 7 characters, the old name of the index starts at position 8.
    const QByteArray indiceViejo = esTabla ? QByteArray() : viejo.GetID().mid(ref.GetID().size() + 1);
    QList<Cambio> cambios;
    const auto anota = [&](ZCMapObjeto* derivado, const ZCIdentificadorPrimario& id) {
        if (id == derivado->GetIdentificador())
            return;
        const ZCMapObjeto* maestra = derivado->GetObjetoPadre();
        // When the wanted identifier is taken, `libre` holds the one to use instead. If the holder
        // is an automatic object that follows from another box, while the master shares the box of
        // the renamed table, the two change roles: the holder moves to the free identifier and
        // this object gets the wanted one. The holder's change is noted first, so that the name is
        // vacated before it is claimed.
        ZCIdentificadorPrimario libre = id;
        derivado->GetContenedor()->onAseguraNewID(derivado, libre, true);
        const ZCMapObjeto* tocayo = maestra->GetObjeto(derivado->GetTipo(), id);
        if (tocayo && maestra->GetCaja() == tabla->GetCaja() && VieneDeOtraCaja(tocayo)) { // it gives way
            cambios.append({tocayo->GetTipo(), tocayo->GetFullID(), libre});
            libre = id;
        }
        cambios.append({derivado->GetTipo(), derivado->GetFullID(), libre});
    };

    // The masters may lie in boxes that know nothing of this one, so nobody has told their derived objects yet.
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasDatos()) {
        const ZCSubcaja* maestras = caja->GetSubcaja(moTabla);
        for (const ZCMapObjeto* maestra : maestras ? *maestras : ZCSubcaja()) {
            for (ZCMapObjeto* historico : GetHistoricos(maestra)) {
                // Some links may already have been told of the new reference and others not, so
                // both are accepted.
                if (GetIDTablaHistorico(historico) != ref && GetIDTablaHistorico(historico) != viejo)
                    continue;
                historico->SetDataPropiedadOnly(Historico_TablaEnlazada, ref);
                if (!esTabla && GetIndiceHistorico(historico).GetID() == indiceViejo)
                    historico->SetDataPropiedadOnly(Historico_Indice, renombrado->GetIdentificador());
                // The index is read back from the link, so its new name has to be stored before
                // this.
                anota(historico, ComponerIDHistorico(tabla->GetIdentificador(), GetIndiceHistorico(historico)));
            }
            // The fields that lead to extensions are named after the table alone, so renaming an
            // index does not concern them.
            for (ZCMapObjeto* campo : esTabla ? GetSubObjetos(maestra, moCampo) : ZCSublista()) {
                if (GetTipoCampoPuntero(campo) != cpMaestroExtension ||
                    (GetIDTablaEnlazada(campo) != ref && GetIDTablaEnlazada(campo) != viejo))
                    continue;
                campo->SetDataPropiedadOnly(Campo_TablaEnlazada, ref);
                anota(campo, ComponerIDCampoExtension(tabla));
            }
        }
    }
    // A box that has to be locked for this may be read anew, and then its derived objects are others.
    for (const Cambio& cambio : qAsConst(cambios)) {
        if (cambio.kind == moHistorico)
            GetEstibador()->OnChangeIDHistorico(cambio.viejo, cambio.nuevo);
        else
            GetEstibador()->OnChangeIDCampo(cambio.viejo, cambio.nuevo);
        // The object is looked up by its old reference, so its own identifier changes last. One
        // that no longer exists is skipped.
        if (ZCMapObjeto* derivado = GetEstibador()->GetObjeto(cambio.kind, cambio.viejo))
            derivado->SetIdentificadorOnly(cambio.nuevo, true);
    }
}

void LimpiarHistoricos(ZCMapObjeto* tabla)
{
    tabla->DeleteAllObjetos(moHistorico);
    const ZCSublista* campos = tabla->GetSublista(moCampo);
    // Backwards, so that a deletion does not shift the fields still to be visited. A table without
    // fields starts at -1 and skips the loop.
    for (int i = campos ? campos->count() - 1 : -1; i >= 0; --i)
        if (GetTipoCampoPuntero(campos->at(i)) == cpMaestroExtension)
            delete campos->at(i);
}

// Follows the links from code to code until one that leads no further, and takes the form of that
// last field. If CLIENT points to a table whose code is itself a link to a code of length 6,
// CLIENT has length 6. A field that starts no such chain is its own end.
FormaCampo GetFormaCampo(const ZCMapObjeto* campo, const BuscaTabla& busca)
{
    const auto enlazada = [&busca](const ZCMapObjeto* enlace, EMITipoCampoPuntero tipo) {
        return GetTipoCampoPuntero(enlace) == tipo ? busca(GetIDTablaEnlazada(enlace)) : nullptr;
    };
    const QList<ZCMapObjeto*> codigos = GetCadena(campo, [&enlazada](const ZCMapObjeto* enlace) {
        const ZCMapObjeto* tabla = enlazada(enlace, cpMaestro);
        return tabla ? GetCampoCodigo(tabla) : nullptr;
    });
    const ZCMapObjeto* suyo = codigos.isEmpty() ? campo : codigos.constLast();
    // When the chain ends in an indirect pointer, the length is that of the key of the index it
    // names, while the type, decimals and sign are still the field's. If the table or the index is
    // not found, its own length stands.
    const ZCMapObjeto* conClave = enlazada(suyo, cpIndirectoReal);
    const ZCMapObjeto* indice =
        conClave ? conClave->GetObjeto(moIndice, GetIDIndicePunteroIndirectoCampo(suyo)) : nullptr;
    return {GetTipoCampo(suyo), indice ? GetLongitudClaveIndice(indice) : GetLongitudCampo(suyo),
            GetDecimalesCampo(suyo), GetSignoCampo(suyo)};
}

void DaFormaALosEnlaces(const QList<const ZCMapObjeto*>& tablas, const BuscaTabla& busca)
{
    // An indirect pointer visited before the codes in its key gets a length made from their old
    // ones. The second round reads the codes as the first left them: a code that grew from 4 to 6
    // then counts as 6 in the key.
    for (int vez = 0; vez < 2; ++vez) // keys are made of codes
        for (const ZCMapObjeto* tabla : tablas)
            for (ZCMapObjeto* campo : GetSubObjetos(tabla, moCampo)) {
                const FormaCampo forma = GetFormaCampo(campo, busca);
                if (forma == FormaCampo{GetTipoCampo(campo), GetLongitudCampo(campo), GetDecimalesCampo(campo),
                                        GetSignoCampo(campo)})
                    continue; // most of them, and others may be reading it
                SetTipoCampoOnly(campo, forma.tipo);
                SetLongitudCampoOnly(campo, forma.longitud);
                // Decimals and sign are passed on to numeric fields only; others keep what they
                // had.
                if (forma.tipo != tcNumerico)
                    continue;
                campo->SetDataPropiedadOnly(Campo_Decimales, quint8(forma.decimales));
                campo->SetDataPropiedadOnly(Campo_Signo, forma.signo);
            }
}

// Follows the chain of parent fields as CrearHistoricosAlIndice does, but passes over parts that
// are no link to a master instead of ending there, so it says yes in more cases. The part itself
// must be such a link, and its table loaded.
bool AfectaMapHistorico(const ZCMapObjeto* parteBuscada)
{
    const ZCMapObjeto* indice = parteBuscada->GetObjetoPadre();
    if (!indice)
        return false;
    const ZCMapObjeto* anterior = nullptr;
    for (const ZCMapObjeto* parte : GetSubObjetos(indice, moParteIndice)) {
        const ZCMapObjeto* puntero = GetPunteroMaestro(parte);
        if (!puntero)
            continue;
        if (anterior && GetIDCampoPadre(puntero) != anterior->GetIdentificador())
            return false;
        anterior = puntero;
        if (parte == parteBuscada && GetMapTablaEnlazada(puntero))
            return true;
    }
    return false;
}

// The master must not be null, since a link whose table is not loaded would match it.
QList<const ZCMapObjeto*> GetEnlacesDelIndice(const ZCMapObjeto* indice, const ZCMapObjeto* maestra)
{
    QList<const ZCMapObjeto*> enlaces;
    const ZCSublista partes = GetSubObjetos(indice, moParteIndice);
    // In an index of multiple keys the first parts are keys of their own, and each is looked at.
    // In any other only the first counts, and later parts are tried just until a link turns up:
    // with DATE, CLIENT the result is CLIENT.
    const int claves = GetTipoIndice(indice) == tiMultiplesClaves ? GetNumeroClavesIndice(indice) : 1;
    for (int i = 0; i < partes.size() && (i < claves || enlaces.isEmpty()); ++i) {
        const ZCMapObjeto* puntero = GetPunteroMaestro(partes.at(i));
        if (puntero && GetMapTablaEnlazada(puntero) == maestra)
            enlaces.append(puntero);
    }
    return enlaces;
}

int GetNumeroHistoricosEntreLasTablas(const ZCMapObjeto* maestra, const ZCMapObjeto* detalle)
{
    if (!detalle)
        return 0;
    const ZCIdentificadorRef ref = detalle->GetFullID();
    int numero = 0;
    // Each comparison adds 1 or 0. A null master has no links and gives 0.
    for (const ZCMapObjeto* historico : GetHistoricos(maestra))
        numero += GetIDTablaHistorico(historico) == ref;
    return numero;
}

bool HayHistoricosEntreLasTablas(const ZCMapObjeto* maestra, const ZCMapObjeto* detalle)
{
    return GetNumeroHistoricosEntreLasTablas(maestra, detalle) > 0;
}

// `id` is written only when the link is found.
bool BuscaHistoricoTabla(const ZCMapObjeto* maestra, const ZCIdentificadorRef& detalle,
                         const ZCIdentificadorPrimario& indice, ZCIdentificadorPrimario& id)
{
    for (const ZCMapObjeto* historico : GetHistoricos(maestra)) {
        if (GetIndiceHistorico(historico) == indice && GetIDTablaHistorico(historico) == detalle) {
            id = historico->GetIdentificador();
            return true;
        }
    }
    return false;
}

void GetAllHistoricosTabla(const ZCMapObjeto* tabla, ZCEnumList& items)
{
    for (const ZCMapObjeto* historico : GetHistoricos(tabla))
        AddItemID(historico, items);
}

// Updates

ZCMapObjeto* GetActualizacionDelCampo(const ZCMapObjeto* tabla, const ZCMapObjeto* campo)
{
    // Fields are compared by identifier, and the first match wins.
    if (const ZCSubcaja* actualizaciones = tabla->GetSubcaja(moActualizacion))
        for (ZCMapObjeto* actualizacion : *actualizaciones)
            if (GetCampoEnlazadoActualizacion(actualizacion) == campo->GetIdentificador())
                return actualizacion;
    return nullptr;
}

// Triggers

ZCMapObjeto* GetTriggerTabla(const ZCMapObjeto* tabla, EMITipoTrigger tipo)
{
    // The identifier of a trigger follows from its type, so this lookup is enough to keep a second
    // one of the same type from being created.
    return tabla->GetObjeto(moTrigger, GetIDTrigger(tipo));
}

ZCMapObjeto* CrearTriggerTabla(ZCMapObjeto* tabla, EMITipoTrigger tipo)
{
    ZCMapObjeto* trigger = GetTriggerTabla(tabla, tipo);
    if (!trigger) {
        trigger = tabla->NewObjeto(moTrigger);
        trigger->SetIdentificadorOnly(GetIDTrigger(tipo), true);
    }
    return trigger;
}

void GetTriggersSinUsarTabla(const ZCMapObjeto* tabla, ZCEnumList& items)
{
    // Counts through the enum, so a type is offered only if its value lies between these two, both
    // included.
    for (int tipo = trgAltaAnterior; tipo <= trgBajaPosterior; ++tipo)
        if (!GetTriggerTabla(tabla, EMITipoTrigger(tipo)))
            _apszMOTriggerTipos.AddItem(tipo, items);
}
