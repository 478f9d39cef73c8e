/*
 * Rewrites stored references, control paths and formulas when an object gets a new name. The
 * OnChangeID methods run through one frame, Renombra, which takes from a cached table the
 * properties and sub-object kinds that can name the renamed kind, goes down into those
 * sub-objects, and then hands the object's own stored properties to a callback. The callbacks
 * compare values with the old name and write through Reescribe, while formula text goes through
 * CambiaFormulas to ZCCalculador. Methods that receive the renamed object itself read the old name
 * from it, so they have to run while it still carries that name. A true result means that
 * something was rewritten in the object or below it.
 */
#include "core/formula/FormulaNombres.h"
#include "core/formula/ZCCalculador.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <memory>
#include <vector>

// What an object says of another one that is renamed or moved. Only the name changes: the values are rewritten where
// they lie, without the rules that run when a person edits them.

namespace {

ZCIdentificadorRef ReferenciaDe(const QString& texto)
{
    ZCIdentificadorRef ref;
    ref.SetID(texto);
    return ref;
}

/// The full reference of a renamed object with its new identifier.
ZCIdentificadorRef ConIdentificador(const ZCIdentificadorRef& vieja, const ZCIdentificadorPrimario& nuevo)
{
    QString caja;
    QStringList partes;
    vieja.Partir(caja, partes);
    partes.last() = nuevo.GetTexto();
    ZCIdentificadorRef ref;
    ref.Componer(caja, partes);
    return ref;
}

/// Whether formulas name objects of the kind.
bool EstaEnFormulas(EMITipoMapObjeto kind)
{
    switch (kind) {
    case moCampo:
    case moVariable:
    case moFuncion:
    case moDll:
    case moDllFuncion:
    case moConstante:
    case moFichaExtension: return true;
    default: return false;
    }
}

// A static test on the property's description, made before any value is seen. It may say yes too
// often, which only costs a visit, but a wrong no would leave the old name in place without
// notice. Parameters and control paths are accepted for each kind, since what a parameter holds is
// resolved per object and a path can run through objects of several kinds.
bool PuedeNombrar(const ZCMapPropiedad& propiedad, EMITipoMapObjeto kind)
{
    if (propiedad.editor == teCalculada)
        return false;
    switch (propiedad.tipo) {
    case tdIdentificador:
    case tdReferencia: return propiedad.kind == kind;
    case tdReferenciaTotal: return ZCMapObjeto::EsMainObjeto(kind);
    case tdFormula:
    case tdListaFormulas:
    case tdListaCampoFormula: return EstaEnFormulas(kind);
    case tdParametro:
    case tdControl: return true;
    default: return false;
    }
}

/// Where an object can name one of a given kind: its stored properties, and its sub-objects when they can or theirs.
struct Menciones
{
    std::vector<int> propiedades;
    std::vector<EMITipoMapObjeto> subobjetos;
};

using MencionesPorTipo = std::array<Menciones, moNumeroDeTipos>;

// Works in three passes: the properties that can name the kind directly, then which kinds can
// reach such a property through their sub-objects, then the sub-object kinds worth walking. The
// table _apMapinfoObjetos is read for each kind from 0 up to moNumeroDeTipos and its entries are
// not tested for null.
MencionesPorTipo HallaMenciones(EMITipoMapObjeto nombrado)
{
    MencionesPorTipo menciones;
    std::array<bool, moNumeroDeTipos> puede{};
    for (int k = 0; k < moNumeroDeTipos; ++k) {
        const ZCMapInfo& info = *_apMapinfoObjetos[k];
        for (int i = 0; i < info.numPropiedades; ++i)
            if (PuedeNombrar(info.propiedades[i], nombrado))
                menciones[k].propiedades.push_back(i);
        puede[k] = !menciones[k].propiedades.empty();
    }
    // Repeats until a round changes nothing. If A holds B, B holds C, only C has a property and
    // they are numbered in that order, round one marks B, round two marks A and round three ends
    // the loop. Flags only go from false to true, so the loop ends even when kinds contain each
    // other.
    for (bool cambia = true; cambia;) { // kinds lie within each other
        cambia = false;
        for (int k = 0; k < moNumeroDeTipos; ++k) {
            const ZCMapInfo& info = *_apMapinfoObjetos[k];
            const bool debajo = std::any_of(info.subobjetos, info.subobjetos + info.numSubobjetos,
                                            [&puede](EMITipoMapObjeto sub) { return puede[sub]; });
            // This must come before the next line: it compares with the old flag to see whether
            // this round added something.
            cambia |= debajo && !puede[k];
            puede[k] |= debajo;
        }
    }
    // Runs only after the flags have settled; filtering earlier would drop kinds that are marked
    // in a later round.
    for (int k = 0; k < moNumeroDeTipos; ++k) {
        const ZCMapInfo& info = *_apMapinfoObjetos[k];
        std::copy_if(info.subobjetos, info.subobjetos + info.numSubobjetos, std::back_inserter(menciones[k].subobjetos),
                     [&puede](EMITipoMapObjeto sub) { return puede[sub]; });
    }
    return menciones;
}

/// What an object of kind `quien` can say of one of kind `nombrado`. Found once for each renamed kind; renames all come
/// from the thread that edits.
const Menciones& GetMenciones(EMITipoMapObjeto quien, EMITipoMapObjeto nombrado)
{
    // Filled without a lock, which is why all calls must come from one thread. An entry is never
    // replaced once made, so the returned reference stays valid while further kinds are added.
    static std::array<std::unique_ptr<const MencionesPorTipo>, moNumeroDeTipos> halladas;
    std::unique_ptr<const MencionesPorTipo>& suyas = halladas[nombrado];
    if (!suyas)
        suyas = std::make_unique<const MencionesPorTipo>(HallaMenciones(nombrado));
    return (*suyas)[quien];
}

/// The full references of a renamed object, worked out for the first value that may hold one.
class Referencias
{
public:
    Referencias(const ZCMapObjeto* objeto, const ZCIdentificadorPrimario& nuevo) : m_objeto(objeto), m_nuevo(nuevo) {}

    bool EsVieja(const ZCIdentificadorRef& ref)
    {
        // A cheap filter that spares building the full reference for most values. It lets false
        // matches through: with the identifier "Total", a reference ending in "SubTotal" passes as
        // well, and the full comparison at the end decides.
        if (!ref.GetID().endsWith(m_objeto->GetIdentificador().GetID()))
            return false;
        // Both references are worked out once and then kept, so the object must still have its old
        // identifier at the first candidate.
        if (m_vieja.IsEmpty()) {
            m_vieja = m_objeto->GetFullID();
            m_nueva = ConIdentificador(m_vieja, m_nuevo);
        }
        return ref == m_vieja;
    }
    /// After EsVieja was true.
    const ZCIdentificadorRef& GetNueva() const { return m_nueva; }

private:
    const ZCMapObjeto* m_objeto;
    const ZCIdentificadorPrimario& m_nuevo;
    ZCIdentificadorRef m_vieja, m_nueva;
};

/// What a rename does with each property that can name an object of the kind. True when it changed the value.
template<class F>
struct EnPropiedad
{
    EMITipoMapObjeto renombrado;
    F cambia;
};
// Lets the lambda's type be deduced from braces; before C++20 an aggregate template needs this
// guide.
template<class F>
EnPropiedad(EMITipoMapObjeto, F) -> EnPropiedad<F>;

/// What stands behind the last "." or "@" of a reference.
QByteArray UltimoIdentificador(const ZCIdentificadorRef& ref)
{
    const QByteArray& texto = ref.GetID();
    return texto.mid(qMax(texto.lastIndexOf('.'), texto.lastIndexOf('@')) + 1);
}

/// How a field, an index or a plural link is called from outside: the table's reference, "." and its identifier.
QByteArray EnTabla(const ZCIdentificadorRef& tabla, const ZCIdentificadorPrimario& id)
{
    return tabla.GetID() + '.' + id.GetID();
}

} // namespace

/// The frame of all renames: the sub-objects, whose names may be sought where a property of this object leads; then the
/// properties that are stored. Marked modified once. True when anything changed, here or below.
template<class P, class S>
bool ZCMapObjeto::Renombra(P propiedad, S subobjeto)
{
    const Menciones& menciones = GetMenciones(GetTipo(), propiedad.renombrado);
    bool cambiado = false, debajo = false;
    for (const EMITipoMapObjeto tipo : menciones.subobjetos) {
        if (const ZCSublista* sublista = GetSublista(tipo)) { // a list is walked faster than the map
            // The walk goes over a copy, so a change to the object's own list during the callback
            // does not disturb the loop.
            const ZCSublista instantanea = *sublista;
            for (ZCMapObjeto* sub : instantanea)
                debajo |= subobjeto(sub);
        } else if (const ZCSubcaja* subcaja = GetSubcaja(tipo)) {
            const ZCSubcaja instantanea = *subcaja;
            for (ZCMapObjeto* sub : instantanea)
                debajo |= subobjeto(sub);
        }
    }
    // Properties without a stored value are skipped, so a rename does not give an object a value
    // it did not hold.
    for (const int i : menciones.propiedades)
        if (m_valores.TieneValor(i))
            cambiado |= propiedad.cambia(i);
    // Only the object's own changes mark it here; a sub-object that changed has already marked
    // itself in its own pass through this frame.
    if (cambiado)
        SetModified();
    return cambiado || debajo;
}

// T must be exactly the type in which the property is stored, since the cast from the raw data is
// not checked: QString for a parameter, ZCIdentificadorRef for a reference, and so on. The result
// is always true so that the call can close a chain of && conditions. Renombra calls SetModified
// later, so code that writes outside that frame would have to do it itself.
template<class T>
bool ZCMapObjeto::Reescribe(int i, const T& valor)
{
    AseguraEditable();
    *static_cast<T*>(m_valores.DatoPropio(i)) = valor;
    return true;
}

/// Rewrites the formulas of a property, in whatever form it keeps them. `cambia` gives the new formula, or false.
template<class F>
bool ZCMapObjeto::CambiaFormulas(int i, F cambia)
{
    // Reused for each formula of a list; its content counts only right after `cambia` returned
    // true.
    ZCFormula nueva;
    switch (m_info->propiedades[i].tipo) {
    case tdFormula: return cambia(Propiedad<ZCFormula>(i), nueva) && Reescribe(i, nueva);
    case tdListaFormulas: {
        // The edit is made on a copy and written back once, and only if some formula changed, so
        // an untouched list is not rewritten.
        QList<ZCFormula> formulas = Propiedad<QList<ZCFormula>>(i);
        bool cambiada = false;
        for (int n = 0; n < formulas.size(); ++n)
            if (cambia(formulas.at(n), nueva)) {
                formulas[n] = nueva;
                cambiada = true;
            }
        return cambiada && Reescribe(i, formulas);
    }
    case tdListaCampoFormula: {
        ZCListaCampoFormula pares = Propiedad<ZCListaCampoFormula>(i);
        bool cambiada = false;
        for (int n = 0; n < pares.size(); ++n)
            if (cambia(pares.at(n).second, nueva)) {
                // Only the formula half of the pair is handled here; the field half is a matter
                // for the caller.
                pares[n].second = nueva;
                cambiada = true;
            }
        return cambiada && Reescribe(i, pares);
    }
    case tdParametro: {
        const QString& texto = Propiedad<QString>(i);
        if (texto.isEmpty())
            return false;
        // A parameter is kept as text, and what the text means depends on the object, so its type
        // is resolved before it is read as one formula or as a list. Types other than these two
        // are left alone.
        const EMITipoDeDato tipo = ResuelveTipoDeDatoPropiedad(i);
        if (tipo == tdFormula)
            return cambia(ZCFormula(texto), nueva) && Reescribe(i, nueva.GetTexto());
        if (tipo != tdListaFormulas)
            return false;
        QList<ZCFormula> formulas;
        ZCCalculador::SplitParametrosFormula(texto, formulas);
        QStringList textos;
        bool cambiada = false;
        for (const ZCFormula& formula : qAsConst(formulas)) {
            const bool esta = cambia(formula, nueva);
            cambiada |= esta;
            // Unchanged formulas are kept in their place: if only the second of "a,b" becomes "c",
            // the stored text is "a,c". When none changes, the joined text is dropped and the
            // original stays as it was typed.
            textos.append(esta ? nueva.GetTexto() : formula.GetTexto());
        }
        return cambiada && Reescribe(i, textos.join(QLatin1Char(',')));
    }
    default: return false;
    }
}

/// In a control path each element that names the object; every other element, and the leading dot, stay.
bool ZCMapObjeto::CambiaSendaControl(int i, const ZCMapObjeto* renombrado, const ZCIdentificadorPrimario& nuevo)
{
    const QString senda = Propiedad<QString>(i);
    // A quick look at the text first, because resolving the path into objects is the costly part.
    if (!FormulaNombres::PuedeNombrar(senda, renombrado->GetIdentificador().GetID()))
        return false;
    const QList<const ZCMapObjeto*> porParte = GetObjetoPrincipal()->GetObjetosSendaControl(senda);
    QStringList partes = senda.split(QLatin1Char('.'));
    // Splitting ".F.C" gives "", "F", "C", while the object list is matched from the first real
    // element. With an offset of 1, object 0 belongs to "F" and object 1 to "C"; without it the
    // new name would land one element too early. The loop stops at the shorter of the two lists.
    const int primera = senda.startsWith(QLatin1Char('.')) ? 1 : 0;
    bool cambiada = false;
    for (int n = 0; n < porParte.size() && primera + n < partes.size(); ++n)
        if (porParte.at(n) == renombrado) {
            partes[primera + n] = nuevo.GetTexto();
            cambiada = true;
        }
    return cambiada && Reescribe(i, partes.join(QLatin1Char('.')));
}

// The table against which field names in the property are read, or null when the property has
// none. Callers must test for null before they rename fields in formulas.
const ZCMapObjeto* ZCMapObjeto::GetMapTablaPropiedad(int i) const
{
    ZCIdentificadorRef tabla;
    GetTablaPropiedad(i, tabla);
    return tabla.IsEmpty() ? nullptr : GetEstibador()->GetObjeto(moTabla, tabla);
}

/// Whether the formulas of this object can name the other one at all.
bool ZCMapObjeto::DeboCheckearFormulas(const ZCMapObjeto* otro) const
{
    switch (otro->GetTipo()) {
    case moVariable: return !otro->GetObjetoPadre() || otro->GetObjetoPrincipal() == GetObjetoPrincipal();
    case moFuncion:
    case moDll:
    case moConstante: return !otro->GetObjetoPadre();
    case moCampo:
    case moDllFuncion: return otro->GetObjetoPadre();
    case moFichaExtension: return otro->GetObjetoPrincipal() == GetObjetoPrincipal();
    default: return false;
    }
}

// Picks the calculator call that fits the renamed object. Fields, form extensions, DLL functions
// and local variables are passed with their new bare identifier; the remaining kinds leave the
// switch and go to the overload below with full references. The result is in `nueva` and counts
// only when true is returned.
bool ZCMapObjeto::OnChangeIDMapObjeto_CheckFormula(ZCMapObjeto* renombrado, const ZCIdentificadorPrimario& nuevo,
                                                   const ZCFormula* formula, ZCFormula& nueva,
                                                   const ZCMapObjeto* tabla) const
{
    ZCCalculador calculador(GetObjetoPrincipal(), tabla);
    const ZCIdentificadorRef vieja = renombrado->GetFullID();
    switch (renombrado->GetTipo()) {
    // Without a table a field name cannot be tied to its owner, so the formula stays unchanged.
    case moCampo: return tabla && calculador.OnChangeIDCampo(formula, vieja, nuevo, nueva);
    case moFichaExtension:
        return calculador.OnChangeIDFichaExtension(formula, renombrado->GetIdentificador(), nuevo, nueva);
    case moDllFuncion: return calculador.OnChangeIDFuncionDll(formula, vieja, nuevo, nueva);
    case moVariable:
        if (renombrado->GetObjetoPadre())
            return calculador.OnChangeIDVariableLocal(formula, renombrado->GetIdentificador(), nuevo, nueva);
        break;
    default: break;
    }
    return OnChangeIDMapObjeto_CheckFormula(renombrado->GetTipo(), vieja, ConIdentificador(vieja, nuevo), formula,
                                            nueva);
}

// Needs only the kind and the two references, so it also serves when no object is at hand. A
// variable is treated as global here; local ones have to be dealt with before this call.
bool ZCMapObjeto::OnChangeIDMapObjeto_CheckFormula(EMITipoMapObjeto kind, const ZCIdentificadorRef& vieja,
                                                   const ZCIdentificadorRef& nueva, const ZCFormula* formula,
                                                   ZCFormula& resultado) const
{
    ZCCalculador calculador(GetObjetoPrincipal());
    switch (kind) {
    case moVariable: return calculador.OnChangeIDVariableGlobal(formula, vieja, nueva, resultado);
    case moFuncion: return calculador.OnChangeIDFuncion(formula, vieja, nueva, resultado);
    case moDll: return calculador.OnChangeIDDll(formula, vieja, nueva, resultado);
    case moConstante: return calculador.OnChangeIDConstante(formula, vieja, nueva, resultado);
    default: return false;
    }
}

// Rename with the object at hand. Bare identifiers can be checked by looking up the object they
// lead to, so an equal name that belongs to another object is left alone.
bool ZCMapObjeto::OnChangeIDMapObjeto(ZCMapObjeto* renombrado, const ZCIdentificadorPrimario& nuevo)
{
    const EMITipoMapObjeto kind = renombrado->GetTipo();
    const bool formulas = DeboCheckearFormulas(renombrado);
    Referencias refs(renombrado, nuevo);

    const auto cambiaFormulas = [&](int i) {
        return formulas && CambiaFormulas(i, [&](const ZCFormula& formula, ZCFormula& nueva) {
                   // Keeps formulas whose text cannot contain the old identifier away from the
                   // calculator.
                   if (!FormulaNombres::PuedeNombrar(formula.GetTexto(), renombrado->GetIdentificador().GetID()))
                       return false;
                   return OnChangeIDMapObjeto_CheckFormula(renombrado, nuevo, &formula, nueva, GetMapTablaPropiedad(i));
               });
    };
    // The pairs of a pipe name fields of the table at its other end.
    const auto cambiaCamposTubo = [&](int i) {
        if (kind != moCampo || (GetTipo() != moTuboLista && GetTipo() != moTuboFicha))
            return false;
        ZCListaCampoFormula pares = Propiedad<ZCListaCampoFormula>(i);
        ZCIdentificadorRef destino;
        bool cambiada = false;
        for (auto& par : pares)
            if (par.first == renombrado->GetIdentificador()) {
                // The destination is checked only at the first matching pair, as it is the same
                // for the whole property. A return at this point loses nothing, because no pair
                // has been changed yet. A field with the same identifier in another table stops
                // here.
                if (!cambiada && (GetDestino(destino) == odNinguno ||
                                  GetEstibador()->GetObjeto(moTabla, destino) != renombrado->GetObjetoPadre()))
                    return false;
                par.first = nuevo;
                cambiada = true;
            }
        return cambiada && Reescribe(i, pares);
    };
    const auto cambiaParametro = [&](int i) {
        const QString& texto = Propiedad<QString>(i);
        if (!FormulaNombres::PuedeNombrar(texto, renombrado->GetIdentificador().GetID()))
            return false;
        switch (ResuelveTipoDeDatoPropiedad(i)) {
        // The text must lead to the renamed object itself; an equal identifier is not enough.
        case tdIdentificador: return GetObjetoPropiedad(i) == renombrado && Reescribe(i, nuevo.GetTexto());
        case tdReferencia:
        case tdTexto:
            return ResuelveTipoMapObjetoPropiedad(i) == kind && refs.EsVieja(ReferenciaDe(texto)) &&
                   Reescribe(i, refs.GetNueva().GetTexto());
        case tdReferenciaTotal: {
            ZCIdentificadorTotal total;
            QString compuesto;
            // The text is parsed into kind and reference, compared, and composed again. If
            // composing the new one fails, the old text stays.
            return total.SetIDCompuesto(texto) && total.GetTipo() == kind && refs.EsVieja(total) &&
                   ZCIdentificadorTotal(kind, refs.GetNueva()).GetIDCompuesto(compuesto) && Reescribe(i, compuesto);
        }
        case tdControl: return CambiaSendaControl(i, renombrado, nuevo);
        default: return cambiaFormulas(i);
        }
    };

    return Renombra(
        EnPropiedad{kind,
                    [&](int i) {
                        // The renamed object's own properties are skipped, but its sub-objects
                        // have already been visited by the frame, so mentions inside it are still
                        // rewritten.
                        if (renombrado == this)
                            return false;
                        switch (m_info->propiedades[i].tipo) {
                        case tdIdentificador:
                            // The plain comparisons come first and the object lookup last, so it
                            // runs only for values that already match by kind and name.
                            return m_info->propiedades[i].kind == kind &&
                                   Propiedad<ZCIdentificadorPrimario>(i) == renombrado->GetIdentificador() &&
                                   GetObjetoPropiedad(i) == renombrado && Reescribe(i, nuevo);
                        case tdReferencia:
                            return m_info->propiedades[i].kind == kind &&
                                   refs.EsVieja(Propiedad<ZCIdentificadorRef>(i)) && Reescribe(i, refs.GetNueva());
                        case tdReferenciaTotal:
                            return renombrado->EsMainObjeto() && Propiedad<ZCIdentificadorTotal>(i).GetTipo() == kind &&
                                   refs.EsVieja(Propiedad<ZCIdentificadorTotal>(i)) &&
                                   Reescribe(i, ZCIdentificadorTotal(kind, refs.GetNueva()));
                        case tdControl: return CambiaSendaControl(i, renombrado, nuevo);
                        case tdParametro: return cambiaParametro(i);
                        case tdListaCampoFormula: {
                            // Both halves must run, hence the named result: joining the calls
                            // directly with || would skip the field names whenever a formula had
                            // changed. The second call reads the property afresh and so keeps the
                            // formulas just written.
                            const bool enFormulas = cambiaFormulas(i);
                            return cambiaCamposTubo(i) || enFormulas;
                        }
                        default: return cambiaFormulas(i);
                        }
                    }},
        [&](ZCMapObjeto* sub) { return sub->OnChangeIDMapObjeto(renombrado, nuevo); });
}

// Rename or move with nothing but the references. The new one replaces the old as a whole, so more
// than its last part may differ. Bare identifiers and control paths are not touched, since they
// cannot be compared with a full reference here.
bool ZCMapObjeto::OnChangeIDMapObjeto(EMITipoMapObjeto kind, const ZCIdentificadorRef& vieja,
                                      const ZCIdentificadorRef& nueva)
{
    const bool formulas = kind == moVariable || kind == moFuncion || kind == moDll || kind == moConstante;
    // Used only to pass over formulas quickly; the match itself is made with the full reference.
    const QByteArray id = UltimoIdentificador(vieja);
    const auto cambiaFormulas = [&](int i) {
        return formulas && CambiaFormulas(i, [&](const ZCFormula& formula, ZCFormula& resultado) {
                   return FormulaNombres::PuedeNombrar(formula.GetTexto(), id) &&
                          OnChangeIDMapObjeto_CheckFormula(kind, vieja, nueva, &formula, resultado);
               });
    };
    const auto cambiaParametro = [&](int i) {
        const QString& texto = Propiedad<QString>(i);
        if (texto.isEmpty())
            return false;
        switch (ResuelveTipoDeDatoPropiedad(i)) {
        case tdReferencia:
        case tdTexto:
            return ResuelveTipoMapObjetoPropiedad(i) == kind && ReferenciaDe(texto) == vieja &&
                   Reescribe(i, nueva.GetTexto());
        case tdReferenciaTotal: {
            ZCIdentificadorTotal total;
            QString compuesto;
            // Kind and reference are compared together, so an object of another kind with the same
            // reference does not match.
            return total.SetIDCompuesto(texto) && total == ZCIdentificadorTotal(kind, vieja) &&
                   ZCIdentificadorTotal(kind, nueva).GetIDCompuesto(compuesto) && Reescribe(i, compuesto);
        }
        default: return cambiaFormulas(i);
        }
    };
    return Renombra(EnPropiedad{kind,
                                [&](int i) {
                                    switch (m_info->propiedades[i].tipo) {
                                    case tdReferencia:
                                        return m_info->propiedades[i].kind == kind &&
                                               Propiedad<ZCIdentificadorRef>(i) == vieja && Reescribe(i, nueva);
                                    case tdReferenciaTotal:
                                        return Propiedad<ZCIdentificadorTotal>(i) ==
                                                   ZCIdentificadorTotal(kind, vieja) &&
                                               Reescribe(i, ZCIdentificadorTotal(kind, nueva));
                                    case tdParametro: return cambiaParametro(i);
                                    default: return cambiaFormulas(i);
                                    }
                                }},
                    [&](ZCMapObjeto* sub) { return sub->OnChangeIDMapObjeto(kind, vieja, nueva); });
}

// Matches by kind and bare identifier alone, with no lookup of the owner. It must therefore be
// called on an object within which that identifier means the renamed sub-object; the same holds
// for everything below it.
bool ZCMapObjeto::OnChangeIDSubObjeto(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& viejo,
                                      const ZCIdentificadorPrimario& nuevo)
{
    return Renombra(
        EnPropiedad{kind,
                    [&](int i) {
                        const ZCMapPropiedad& propiedad = m_info->propiedades[i];
                        if (propiedad.tipo == tdIdentificador)
                            return propiedad.kind == kind && Propiedad<ZCIdentificadorPrimario>(i) == viejo &&
                                   Reescribe(i, nuevo);
                        // A parameter that holds an identifier ends here even when it does not
                        // match, so its text is never read as a formula.
                        if (propiedad.tipo == tdParametro && ResuelveTipoDeDatoPropiedad(i) == tdIdentificador)
                            return ResuelveTipoMapObjetoPropiedad(i) == kind &&
                                   ZCIdentificadorPrimario(Propiedad<QString>(i)) == viejo &&
                                   Reescribe(i, nuevo.GetTexto());
                        // Of the kinds handled here only variables are sought in formulas, and
                        // they are sought as local ones.
                        return kind == moVariable && CambiaFormulas(i, [&](const ZCFormula& formula, ZCFormula& nueva) {
                                   return FormulaNombres::PuedeNombrar(formula.GetTexto(), viejo.GetID()) &&
                                          ZCCalculador(GetObjetoPrincipal())
                                              .OnChangeIDVariableLocal(&formula, viejo, nuevo, nueva);
                               });
                    }},
        [&](ZCMapObjeto* sub) { return sub->OnChangeIDSubObjeto(kind, viejo, nuevo); });
}

/// A property that names a field, an index or a plural link of its table by the bare identifier.
bool ZCMapObjeto::CambiaIDEnTabla(int i, EMITipoMapObjeto kind, const ZCIdentificadorRef& vieja,
                                  const ZCIdentificadorPrimario& nuevo)
{
    const ZCMapPropiedad& propiedad = m_info->propiedades[i];
    const bool parametro = propiedad.tipo == tdParametro;
    if (!parametro && (propiedad.tipo != tdIdentificador || propiedad.kind != kind))
        return false;
    const ZCIdentificadorPrimario id =
        parametro ? ZCIdentificadorPrimario(Propiedad<QString>(i)) : Propiedad<ZCIdentificadorPrimario>(i);
    // Cheap test before the table is resolved. For the old reference "T.C" the identifier "C"
    // passes; "xC" does not, because the dot is part of the comparison.
    if (id.IsEmpty() || !vieja.GetID().endsWith('.' + id.GetID()))
        return false;
    if (parametro && (ResuelveTipoDeDatoPropiedad(i) != tdIdentificador || ResuelveTipoMapObjetoPropiedad(i) != kind))
        return false;
    ZCIdentificadorRef tabla;
    GetTablaPropiedad(i, tabla);
    const ZCMapObjeto* nombrado = GetObjetoPropiedad(i);
    // Either proof is enough: the property's table and the identifier give the old reference, as
    // "T" and "C" give "T.C", or the object found through the property has that full reference.
    // The first works even when no object is found, the second when the table is reached under
    // another reference.
    if (EnTabla(tabla, id) != vieja.GetID() && (!nombrado || nombrado->GetFullID() != vieja))
        return false;
    return parametro ? Reescribe(i, nuevo.GetTexto()) : Reescribe(i, nuevo);
}

bool ZCMapObjeto::OnChangeIDCampo(const ZCIdentificadorRef& campo, const ZCIdentificadorPrimario& nuevo)
{
    const QByteArray viejo = UltimoIdentificador(campo);
    return Renombra(EnPropiedad{moCampo,
                                [&](int i) {
                                    // A property holds either a bare identifier or formulas, so
                                    // once the first call has rewritten it there is nothing left
                                    // for the second.
                                    return CambiaIDEnTabla(i, moCampo, campo, nuevo) ||
                                           CambiaFormulas(i, [&](const ZCFormula& formula, ZCFormula& nueva) {
                                               if (!FormulaNombres::PuedeNombrar(formula.GetTexto(), viejo))
                                                   return false;
                                               // Looked up only after the text filter has passed,
                                               // and separately for each property, since two
                                               // properties of one object can refer to different
                                               // tables.
                                               const ZCMapObjeto* tabla = GetMapTablaPropiedad(i);
                                               return tabla && ZCCalculador(GetObjetoPrincipal(), tabla)
                                                                   .OnChangeIDCampo(&formula, campo, nuevo, nueva);
                                           });
                                }},
                    [&](ZCMapObjeto* sub) { return sub->OnChangeIDCampo(campo, nuevo); });
}

// Formulas are not searched, in keeping with EstaEnFormulas, which does not count indexes among
// the kinds that formulas name.
bool ZCMapObjeto::OnChangeIDIndice(const ZCIdentificadorRef& indice, const ZCIdentificadorPrimario& nuevo)
{
    return Renombra(EnPropiedad{moIndice, [&](int i) { return CambiaIDEnTabla(i, moIndice, indice, nuevo); }},
                    [&](ZCMapObjeto* sub) { return sub->OnChangeIDIndice(indice, nuevo); });
}

bool ZCMapObjeto::OnChangeIDHistorico(const ZCIdentificadorRef& historico, const ZCIdentificadorPrimario& nuevo)
{
    return Renombra(EnPropiedad{moHistorico, [&](int i) { return CambiaIDEnTabla(i, moHistorico, historico, nuevo); }},
                    [&](ZCMapObjeto* sub) { return sub->OnChangeIDHistorico(historico, nuevo); });
}

// Only formulas are rewritten. CambiaFormulas returns false for any property that holds no
// formula, so the callback needs no test of its own for the type.
bool ZCMapObjeto::OnChangeIDFuncionDll(const ZCIdentificadorRef& funcion, const ZCIdentificadorPrimario& nuevo)
{
    const QByteArray viejo = UltimoIdentificador(funcion);
    return Renombra(
        EnPropiedad{
            moDllFuncion,
            [&](int i) {
                return CambiaFormulas(i, [&](const ZCFormula& formula, ZCFormula& nueva) {
                    return FormulaNombres::PuedeNombrar(formula.GetTexto(), viejo) &&
                           ZCCalculador(GetObjetoPrincipal()).OnChangeIDFuncionDll(&formula, funcion, nuevo, nueva);
                });
            }},
        [&](ZCMapObjeto* sub) { return sub->OnChangeIDFuncionDll(funcion, nuevo); });
}
