/*
 * Rebuilds copied objects from the stream and moves them into a container. CargaMapObjetos checks
 * the header; LoadBinaryMapObjetos fills a Contenido, has ResolverIds ask for substitutes, and
 * hands each object to Acoge. Until then unique_ptrs own the objects, so an early return destroys
 * them with nothing taken in. Afterwards the old identifiers in `refs`, matched to the new objects
 * by index, serve to follow numbered copies, adapt identifiers and replace references, in this
 * order. The rest decides whether a container may take certain kinds, and replaces single names.
 */
#include "basegui/app/ZCWaitCursor.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/model/Acoge.h"
#include "core/model/CambiaReferencias.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/Edicion.h"
#include "devgui/pickers/clipboard/AdaptaNombres.h"
#include "devgui/pickers/clipboard/ZCMimeDataMap.h"

#include <QHash>
#include <QPointer>
#include <QSet>

#include <algorithm>
#include <memory>
#include <vector>

// Pasting objects: everything is read, then asked, and only then taken in. What the copies say of each other, and of
// what the user has chosen in place of something else, follows in the end.

/// All that the data holds. The objects belong to nobody yet.
struct ZCMimeDataMap::Contenido
{
    // kinds, objetos and refs run in step: index i is the same object in each, which the later
    // pairing relies on.
    QList<EMITipoMapObjeto> kinds;
    ZCUsuariosIds usuarios;
    ZCNombresTablas tablas;
    std::vector<std::unique_ptr<ZCMapObjeto>> objetos;
    QList<ZCIdentificadorRef> refs; ///< empty, or one for each object

    bool Lee(const ZCMimeDataMap&, QDataStream&);
};

bool ZCMimeDataMap::Contenido::Lee(const ZCMimeDataMap& datos, QDataStream& s)
{
    // False with a healthy stream means that no kinds were written: that is no error, and the
    // empty list tells LoadBinaryMapObjetos to stop.
    if (!datos.LoadBinaryTiposMapObjetos(s, kinds))
        return s.status() == QDataStream::Ok;
    // The result is not asked, because it is false too when nothing outside is used. Damage shows
    // in the status, which the loop tests before the first object.
    datos.LoadBinaryIdTotalesQueUsan(s, usuarios, tablas);
    for (const EMITipoMapObjeto kind : qAsConst(kinds)) {
        if (s.status() != QDataStream::Ok)
            return false;
        std::unique_ptr<ZCMapObjeto> objeto(ZCMapObjeto::NuevoSuelto(kind));
        if (!objeto->LoadBinary(s) || objeto->GetIdentificador().IsEmpty())
            return false;
        objetos.push_back(std::move(objeto));
    }
    // Data may end after the objects; `refs` then stays empty, and no references are followed.
    if (s.atEnd())
        return true;
    datos.LoadBinaryIdRefs(s, refs);
    if (refs.size() != kinds.size())
        refs.clear();
    return s.status() == QDataStream::Ok;
}

namespace {

using Cambios = QHash<ZCIdentificadorTotal, ZCIdentificadorRef>;

/// What the box cannot see, with its users. Of what comes from another box also that for which it has something nearer:
/// a copied form would go on working in the records of somebody else. When names shall follow, tables are asked for in
/// any case.
ZCUsuariosIds SinResolver(const ZCUsuariosIds& usuarios, const ZCMapCaja* caja, bool deOtraCaja, bool adaptar)
{
    const QList<const ZCMapCaja*> visibles = GetCajasVisibles(caja);
    ZCUsuariosIds quedan;
    for (auto it = usuarios.cbegin(); it != usuarios.cend(); ++it) {
        const ZCMapObjeto* objeto = it.key().GetMapObjeto();
        // Four grounds to ask: the object does not exist here, its box is not visible, it is a
        // table whose names shall be followed, or the data comes from another box and a namesake
        // is nearer. If X of box B is used and the target has its own X, GetTocayo gives the
        // latter, and a substitute for X is asked for.
        if (!objeto || !visibles.contains(objeto->GetCaja()) || (adaptar && it.key().GetTipo() == moTabla) ||
            (deOtraCaja && GetTocayo(it.key(), visibles) != it.key()))
            quedan.insert(it.key(), it.value());
    }
    return quedan;
}

/// How identifiers and names follow the tables that were chosen in place of others.
struct Adaptacion
{
    AdaptaNombres ids;
    QMap<qint32, AdaptaNombres> nombres; ///< by language

    void Anade(const ZCStringsMapIdiomas& viejos, const ZCStringsMapIdiomas& nuevos)
    {
        // Brings a name into the form of an identifier, so that identifiers formed from a table's
        // name are matched as well as those that hold its identifier.
        const auto comoId = [](const ZCStringsMapIdiomas& textos) {
            return ZCIdentificadorPrimario(textos.GetCurrentString(true)).GetTexto();
        };
        ids.Anade(comoId(viejos), comoId(nuevos));
        for (auto it = viejos.textos.cbegin(); it != viejos.textos.cend(); ++it)
            nombres[it.key()].Anade(it.value(), nuevos.textos.value(it.key()));
    }

    bool Cambia(ZCStringsMapIdiomas& textos) const
    {
        bool cambiado = false;
        // |= makes the call in every round, so a change in one language does not keep the others
        // from theirs. value() gives a default AdaptaNombres for a language without pairs.
        for (auto it = textos.textos.begin(); it != textos.textos.end(); ++it)
            cambiado |= nombres.value(it.key()).CambiaNombre(it.value());
        return cambiado;
    }

    void CambiaNombresDe(ZCMapObjeto* objeto) const
    {
        ZCStringsMapIdiomas textos = objeto->GetNombres();
        if (Cambia(textos))
            objeto->SetNombres(textos);
        for (int i = 0; i < objeto->GetNumeroPropiedades(); ++i) {
            if (!objeto->SeGuardaComo(i, tdTextosIdiomas) || objeto->GetTipoEditorPropiedad(i) == teCalculada)
                continue;
            textos = objeto->Propiedad<ZCStringsMapIdiomas>(i);
            if (Cambia(textos))
                objeto->SetDataPropiedadOnly(i, textos);
        }
    }
};

/// The parts of an object name each other by their identifiers alone. A copy that had to be numbered, since its name
/// was taken, is still called like the one that has it: what the copies say of that one was meant for the copy. The
/// last goes first, so that no new name is taken for an old one.
void SigueNumerados(const ZCContenedorMapObjetos* contenedor, const QList<ZCMapObjeto*>& pegados,
                    const QList<ZCIdentificadorRef>& refs)
{
    // If copies A and A1 came in as A1 and A2, A1 becomes A2 in their references first, then A
    // becomes A1. The other way round, what meant A would end at A2.
    for (int i = pegados.size() - 1; i >= 0; --i) {
        const ZCMapObjeto* pegado = pegados.at(i);
        if (pegado->EsIdentificadorDisabled()) // nobody names it
            continue;
        const ZCIdentificadorPrimario viejo = GetIdentificadorPropio(refs.at(i));
        ZCMapObjeto* tocayo =
            viejo == pegado->GetIdentificador() ? nullptr : contenedor->GetObjeto(pegado->GetTipo(), viejo);
        if (tocayo)
            for (ZCMapObjeto* otro : pegados)
                otro->OnChangeIDMapObjeto(tocayo, pegado->GetIdentificador());
    }
}

/// Copies whose new name is still held by another copy wait until that one has been renamed.
void AdaptaIdentificadores(ZCContenedorMapObjetos* contenedor, const QList<ZCMapObjeto*>& pegados,
                           const QList<ZCIdentificadorRef>& refs, const AdaptaNombres& ids)
{
    QList<QPair<ZCMapObjeto*, ZCIdentificadorPrimario>> pendientes;
    for (int i = 0; i < pegados.size(); ++i) {
        // Starts from the identifier at the source, so a number given on arrival is not carried
        // into the new one.
        QString texto = GetIdentificadorPropio(refs.at(i)).GetTexto();
        if (ids.CambiaId(texto) && !pegados.at(i)->EsIdentificadorDisabled())
            pendientes.append({pegados.at(i), ZCIdentificadorPrimario(texto)});
    }
    const bool partes = contenedor->GetTipoContenedor() == ZCContenedorMapObjetos::tipoObjeto;
    // If A wants B while another copy is still B and wants C, the first pass renames B to C and
    // the second A to B. A pass that settles nothing turns `numera` on for the next one, since
    // waiting longer would not free a name.
    for (bool numera = false; !pendientes.isEmpty();) {
        const int antes = pendientes.size();
        for (int i = 0; i < pendientes.size();) {
            ZCMapObjeto* objeto = pendientes.at(i).first;
            ZCIdentificadorPrimario nuevo = pendientes.at(i).second;
            if (nuevo != objeto->GetIdentificador()) {
                if (!contenedor->onAseguraNewID(objeto, nuevo, numera)) {
                    ++i;
                    continue;
                }
                // Told while the object still has the identifier by which the other parts name it,
                // so before SetIdentificadorOnly.
                if (partes)
                    for (ZCMapObjeto* otro : pegados)
                        otro->OnChangeIDMapObjeto(objeto, nuevo);
                objeto->SetIdentificadorOnly(nuevo, true);
            }
            pendientes.removeAt(i);
        }
        numera = pendientes.size() == antes;
    }
}

} // namespace

bool ZCMimeDataMap::CargaMapObjetos(ZCContenedorMapObjetos* contenedor, int posicion, QList<ZCMapObjeto*>* pegados,
                                    QList<ZCIdentificadorRef>* refs, bool adaptar, QStringList* viejos,
                                    QStringList* nuevos) const
{
    QDataStream s(data(m_formatos.at(formatoObjetos)));
    // No objects on the clipboard is a success with nothing pasted, so a caller can go on to the
    // folders.
    if (!HayDatos(formatoObjetos))
        return true;
    if (!LeeCabecera(s))
        return Falla(tr("No se ha pegado nada: lo que hay en el portapapeles está dañado o es de otra versión."));
    return LoadBinaryMapObjetos(s, contenedor, posicion, pegados, refs, adaptar, viejos, nuevos);
}

bool ZCMimeDataMap::CargaMapObjetos(ZCContenedorMapObjetos* contenedor, const ZCMapObjeto& junto,
                                    QList<ZCMapObjeto*>* pegados, QList<ZCIdentificadorRef>* refs, bool adaptar,
                                    QStringList* viejos, QStringList* nuevos) const
{
    // The index found is that of `junto` itself: LoadBinaryMapObjetos counts up before each use,
    // so the first copy lands after it.
    return CargaMapObjetos(contenedor, contenedor->LocalizaObjeto(&junto), pegados, refs, adaptar, viejos, nuevos);
}

bool ZCMimeDataMap::LoadBinaryMapObjetos(QDataStream& s, ZCContenedorMapObjetos* contenedor, int posicion,
                                         QList<ZCMapObjeto*>* pegados, QList<ZCIdentificadorRef>* refs, bool adaptar,
                                         QStringList* viejos, QStringList* nuevos) const
{
    m_motivo.clear();
    auto espera = std::make_unique<ZCWaitCursor>();
    Contenido contenido;
    if (!contenido.Lee(*this, s))
        return Falla(tr("No se ha pegado nada: lo que hay en el portapapeles está dañado."));
    if (contenido.kinds.isEmpty())
        return true;
    if (!std::all_of(contenido.kinds.cbegin(), contenido.kinds.cend(),
                     [&](EMITipoMapObjeto kind) { return contenedor->EsTipoValidoParaContenerlo(kind); }))
        return Falla(tr("No se ha pegado nada: lo que hay en el portapapeles no puede ir en este sitio."));

    const ZCMapCaja* caja = GetCajaDeContenedor(contenedor);
    ZCResolucionIds elegidos;
    QString origen;
    QStringList partes;
    // The box named by the first reference stands for that of the other copies too. Without
    // references the origin is unknown and treated as this box.
    if (!contenido.refs.isEmpty())
        contenido.refs.first().Partir(origen, partes);
    const ZCUsuariosIds sinResolver =
        caja ? SinResolver(contenido.usuarios, caja, !origen.isEmpty() && origen != caja->GetIdentificador(), adaptar)
             : ZCUsuariosIds();
    if (!sinResolver.isEmpty()) {
        espera.reset();
        const QPointer<ZCContenedorMapObjetos> sigue(contenedor);
        if (!ResolverIds(&sinResolver, &elegidos, contenedor))
            return false;
        // Meanwhile the box may have been read anew, or its lock lost.
        if (!sigue || !GetCajaDeContenedor(contenedor))
            return Falla(tr("No se ha pegado nada: el sitio en que se iba a pegar ya no existe."));
        espera = std::make_unique<ZCWaitCursor>();
    }
    // Asked after the dialog, during which the right to edit may have been lost, and before the
    // first change. The reason is left empty here.
    if (!SePuedeEditar(caja, true))
        return false;

    Adaptacion adaptacion;
    if (adaptar)
        for (auto it = elegidos.cbegin(); it != elegidos.cend(); ++it) {
            const ZCMapObjeto* tabla = contenido.tablas.contains(it.key())
                                           ? ZCIdentificadorTotal(it.key().GetTipo(), it.value()).GetMapObjeto()
                                           : nullptr;
            if (!tabla)
                continue;
            const auto& nombres = contenido.tablas[it.key()];
            adaptacion.ids.Anade(GetIdentificadorPropio(it.key()).GetTexto(), tabla->GetIdentificador().GetTexto());
            adaptacion.Anade(nombres.first, tabla->GetNombres());
            adaptacion.Anade(nombres.second, GetNombreSingularTabla(tabla));
            // Each chosen table adds two texts to both lists, in the same order, so that
            // CambiaNombresCarpetas can pair them by index.
            if (viejos && nuevos) {
                *viejos << nombres.first.GetCurrentString(true) << nombres.second.GetCurrentString(true);
                *nuevos << tabla->GetNombres().GetCurrentString(true)
                        << GetNombreSingularTabla(tabla).GetCurrentString(true);
            }
        }

    QList<ZCMapObjeto*> nuevosObjetos;
    for (std::unique_ptr<ZCMapObjeto>& objeto : contenido.objetos) {
        objeto->SetEstilos(qint32(quint32(objeto->GetEstilos()) & ~quint32(eoAuto))); // it is the developer's own
        if (adaptar)
            adaptacion.CambiaNombresDe(objeto.get());
        // Copies without a physical order are passed -1 and use up no position. With `posicion` 3,
        // an ordered, an unordered and another ordered copy get 4, -1 and 5.
        const bool coloca = posicion != -1 && objeto->EsOrdenFisico();
        nuevosObjetos.append(Acoge(contenedor, std::move(objeto), coloca ? ++posicion : -1));
    }

    if (!contenido.refs.isEmpty()) {
        // Parts first follow the numbers they got on arrival; AdaptaIdentificadores would change
        // the identifiers that this step compares.
        if (contenedor->GetTipoContenedor() == ZCContenedorMapObjetos::tipoObjeto)
            SigueNumerados(contenedor, nuevosObjetos, contenido.refs);
        if (adaptar)
            AdaptaIdentificadores(contenedor, nuevosObjetos, contenido.refs, adaptacion.ids);
        Cambios cambios;
        const auto cambia = [&](const ZCIdentificadorTotal& viejo, const ZCIdentificadorRef& nuevo) {
            if (viejo != ZCIdentificadorTotal(viejo.GetTipo(), nuevo))
                cambios.insert(viejo, nuevo);
        };
        for (auto it = elegidos.cbegin(); it != elegidos.cend(); ++it)
            cambia(it.key(), it.value());
        // Read after the renaming, so that GetFullID gives the final identifiers.
        for (int i = 0; i < nuevosObjetos.size(); ++i)
            cambia({contenido.kinds.at(i), contenido.refs.at(i)}, nuevosObjetos.at(i)->GetFullID());
        if (!cambios.isEmpty())
            for (ZCMapObjeto* objeto : qAsConst(nuevosObjetos))
                CambiaReferencias(objeto, cambios);
    }
    for (const ZCMapObjeto* objeto : qAsConst(nuevosObjetos)) {
        if (objeto->GetTipo() == moIndice)
            CrearHistoricosAlIndice(objeto);
        else if (objeto->GetTipo() == moTabla)
            CrearHistoricosEnLosMaestrosDe(objeto);
    }
    if (pegados)
        *pegados += nuevosObjetos;
    if (refs)
        *refs += contenido.refs;
    return true;
}

bool ZCMimeDataMap::EsValidoParaContenedor(ZCContenedorMapObjetos* contenedor, bool aMano) const
{
    QList<EMITipoMapObjeto> kinds;
    return GetTiposMapObjetos(kinds) && SonValidosParaContenedor(kinds, contenedor, aMano);
}

bool ZCMimeDataMap::SePegaAMano(EMITipoMapObjeto kind)
{
    // A main kind may be pasted even if creating it by hand is barred; a part is refused then.
    // Automatic kinds are refused in either case.
    return !ZCMapObjeto::EsObjetoAuto(kind) &&
           (ZCMapObjeto::EsMainObjeto(kind) || !ZCMapObjeto::ImpedirAltaManual(kind));
}

bool ZCMimeDataMap::SonValidosParaContenedor(const QList<EMITipoMapObjeto>& kinds,
                                             const ZCContenedorMapObjetos* contenedor, bool aMano)
{
    const ZCMapCaja* caja = GetCajaDeContenedor(contenedor);
    // Tested from left to right: without a box the container may be null, and the rest is not
    // reached. An empty list is refused, as all_of would accept it.
    return caja && caja->EstaBloqueada() && !kinds.isEmpty() &&
           std::all_of(kinds.cbegin(), kinds.cend(), [&](EMITipoMapObjeto kind) {
               return contenedor->EsTipoValidoParaContenerlo(kind) && !(aMano && !SePegaAMano(kind));
           });
}

// Old names for new ones

bool ZCMimeDataMap::CambiaId(QString& id, const QString& viejo, const QString& nuevo) const
{
    return AdaptaNombres(viejo, nuevo).CambiaId(id);
}

bool ZCMimeDataMap::CambiaId(ZCIdentificadorPrimario& id, const ZCIdentificadorRef& viejo,
                             const ZCIdentificadorRef& nuevo) const
{
    QString texto = id.GetTexto();
    if (!CambiaId(texto, GetIdentificadorPropio(viejo).GetTexto(), GetIdentificadorPropio(nuevo).GetTexto()))
        return false;
    id.SetID(texto);
    return true;
}

bool ZCMimeDataMap::CambiaNombre(QString& nombre, const QString& viejo, const QString& nuevo) const
{
    // Unlike CambiaId, true says that the pair was usable, even if `nombre` holds nothing to
    // replace.
    if (viejo.isEmpty() || nuevo.isEmpty() || viejo == nuevo)
        return false;
    AdaptaNombres(viejo, nuevo).CambiaNombre(nombre);
    return true;
}

bool ZCMimeDataMap::CambiaNombres(ZCStringsMapIdiomas& nombres, const ZCStringsMapIdiomas& viejos,
                                  const ZCStringsMapIdiomas& nuevos) const
{
    // A language missing from either side gives an empty text, for which CambiaNombre leaves the
    // name alone.
    for (auto it = nombres.textos.begin(); it != nombres.textos.end(); ++it)
        CambiaNombre(it.value(), viejos.textos.value(it.key()), nuevos.textos.value(it.key()));
    return true;
}
