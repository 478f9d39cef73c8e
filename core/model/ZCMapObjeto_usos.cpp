/*
 * Answers which objects a map object uses, in two ways. RecorreUsos starts from a known object and
 * tests each property for it, comparing resolved pointers or IDs; RecorreMenciones starts from
 * nothing and reports the typed ID of what the properties name. Both read formulas through
 * RecorreFormulas and cover the object's own properties alone, so the public methods built on them
 * go down into the sub-objects themselves. The callback decides what happens with a hit: stop at
 * once, or note the property and go on.
 */
#include "core/formula/FormulaNombres.h"
#include "core/formula/ZCCalculador.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>

// Who uses whom. Uses are found from the user's side: its properties, its formulas, and its sub-objects.

template<class F>
void ZCMapObjeto::RecorreFormulas(int i, F formula) const
{
    // The declared type picks the way to the formulas; a type with no case here yields none. The
    // callback cannot end the walk, so a caller that has seen enough must keep its own flag.
    switch (m_info->propiedades[i].tipo) {
    case tdFormula: formula(Propiedad<ZCFormula>(i)); break;
    case tdListaFormulas:
        for (const ZCFormula& f : Propiedad<QList<ZCFormula>>(i))
            formula(f);
        break;
    case tdListaCampoFormula:
        for (const auto& par : Propiedad<ZCListaCampoFormula>(i))
            formula(par.second);
        break;
    // A parameter is stored as text and its real type is resolved on the spot. The formulas built
    // from it live until the end of this case, so a callback must not keep their addresses.
    case tdParametro: {
        const QString& texto = Propiedad<QString>(i);
        if (texto.isEmpty())
            break;
        const EMITipoDeDato tipo = ResuelveTipoDeDatoPropiedad(i);
        QList<ZCFormula> formulas;
        if (tipo == tdListaFormulas)
            ZCCalculador::SplitParametrosFormula(texto, formulas);
        else if (tipo == tdFormula)
            formulas.append(ZCFormula(texto));
        for (const ZCFormula& f : qAsConst(formulas))
            formula(f);
        break;
    }
    default: break;
    }
}

// Tells whether one formula refers to `usado`. `tabla` is the table whose fields the formula may
// name; without it a field is never found.
bool ZCMapObjeto::OnUsasMapObjetoEnFormula(const ZCMapObjeto* usado, const ZCFormula* formula,
                                           const ZCMapObjeto* tabla) const
{
    // The text is tested first, so a formula that cannot contain the ID costs no calculador.
    if (!FormulaNombres::PuedeNombrar(formula->GetTexto(), usado->GetIdentificador().GetID()))
        return false;
    ZCCalculador calculador(GetObjetoPrincipal(), tabla);
    // These two no list holds: a formula names them when their rename would change it.
    ZCFormula nueva;
    // The same ID goes in as old and new, so the call serves as a question and `nueva` is thrown
    // away. The extension must also belong to the same main object as this one.
    if (usado->GetTipo() == moFichaExtension)
        return usado->GetObjetoPrincipal() == GetObjetoPrincipal() &&
               calculador.OnChangeIDFichaExtension(formula, usado->GetIdentificador(), usado->GetIdentificador(),
                                                   nueva);
    // The function's full ID is needed beside its own, as the formula is matched on both.
    if (usado->GetTipo() == moDllFuncion)
        return calculador.OnChangeIDFuncionDll(formula, usado->GetFullID(), usado->GetIdentificador(), nueva);
    // The kind of `usado` decides which list is gathered. A sub-object that is neither a field
    // with a table nor a variable leaves the list empty, and the answer is false.
    QList<const ZCMapObjeto*> objetos;
    if (!usado->GetObjetoPadre())
        calculador.GetMainObjetosFormula(*formula, objetos);
    else if (usado->GetTipo() == moCampo && tabla)
        calculador.GetCamposFormula(*formula, objetos);
    else if (usado->GetTipo() == moVariable)
        calculador.GetVariablesLocalesFormula(*formula, objetos);
    // Pointers are compared, so a field with the same ID in another table does not count.
    return objetos.contains(usado);
}

/// Calls `uso` with the property index for each place of this object that uses the other one. Ends, with true, when
/// `uso` answers true.
template<class F>
bool ZCMapObjeto::RecorreUsos(const ZCMapObjeto* usado, F uso) const
{
    const QByteArray& id = usado->GetIdentificador().GetID();
    // Calls `uso` once for each matching formula, not once for the property: a list of three
    // formulas, two of them matching, reports the same index twice as long as `uso` answers false.
    // The flag `basta` makes the remaining formulas pass untested after a true.
    const auto enFormulas = [&](int i) {
        bool basta = false;
        RecorreFormulas(i, [&](const ZCFormula& formula) {
            if (!basta && FormulaNombres::PuedeNombrar(formula.GetTexto(), id) &&
                OnUsasMapObjetoEnFormula(usado, &formula, GetMapTablaPropiedad(i)))
                basta = uso(i);
        });
        return basta;
    };
    // The path is resolved from the main object into a chain, and an object anywhere along it
    // counts as used, not just the last one.
    const auto enSenda = [&](int i) {
        if (!FormulaNombres::PuedeNombrar(Propiedad<QString>(i), id))
            return false;
        const QList<const ZCMapObjeto*> cadena = GetObjetoPrincipal()->GetObjetosSendaControl(Propiedad<QString>(i));
        return std::any_of(cadena.begin(), cadena.end(), [&](const ZCMapObjeto* o) { return o == usado && uso(i); });
    };
    // A text that may name an object: a basket is global, or the process's own.
    const auto enTexto = [&](int i) {
        // The kind is compared as well as the full ID, since objects of different kinds may share
        // an ID. This test does not call `uso`; its caller does.
        ZCIdentificadorRef ref;
        return ResuelveTipoDeDatoPropiedad(i) == tdTexto && ResuelveTipoMapObjetoPropiedad(i) == usado->GetTipo() &&
               ref.SetID(Propiedad<QString>(i)) && ref == usado->GetFullID();
    };
    // In a tube the first half of each pair is a field of the destination table. It counts when
    // that table is the parent of `usado`; the formula in the second half is left to enFormulas.
    const auto enTubo = [&](int i) {
        ZCIdentificadorRef destino;
        if (usado->GetTipo() != moCampo || (GetTipo() != moTuboLista && GetTipo() != moTuboFicha) ||
            GetDestino(destino) == odNinguno || GetEstibador()->GetObjeto(moTabla, destino) != usado->GetObjetoPadre())
            return false;
        const auto& pares = Propiedad<ZCListaCampoFormula>(i);
        return std::any_of(pares.begin(), pares.end(),
                           [&](const auto& par) { return par.first == usado->GetIdentificador() && uso(i); });
    };

    for (int i = 0; i < m_info->numPropiedades; ++i) {
        bool basta = false;
        switch (m_info->propiedades[i].tipo) {
        // For the three reference types the bytes are compared before GetObjetoPropiedad has to
        // resolve anything. A qualified ID such as VENTAS@CLIENTES ends with CLIENTES, but so does
        // VENTAS@MISCLIENTES; the pointer comparison after it tells them apart.
        case tdIdentificador:
            basta = Propiedad<ZCIdentificadorPrimario>(i).GetID() == id && GetObjetoPropiedad(i) == usado && uso(i);
            break;
        case tdReferencia:
            basta = Propiedad<ZCIdentificadorRef>(i).GetID().endsWith(id) && GetObjetoPropiedad(i) == usado && uso(i);
            break;
        case tdReferenciaTotal:
            basta = Propiedad<ZCIdentificadorTotal>(i).GetID().endsWith(id) && GetObjetoPropiedad(i) == usado && uso(i);
            break;
        case tdFormula:
        case tdListaFormulas: basta = enFormulas(i); break;
        // With a `uso` that answers false both halves are examined, so one property may be
        // reported for its field and again for its formula.
        case tdListaCampoFormula: basta = enTubo(i) || enFormulas(i); break;
        case tdControl: basta = enSenda(i); break;
        case tdParametro:
            if (!FormulaNombres::PuedeNombrar(Propiedad<QString>(i), id))
                break;
            // The text gets one reading: as an object's name, else as a control path, else as
            // formulas.
            if (GetObjetoPropiedad(i) == usado || enTexto(i))
                basta = uso(i);
            else
                basta = ResuelveTipoDeDatoPropiedad(i) == tdControl ? enSenda(i) : enFormulas(i);
            break;
        default: break;
        }
        if (basta)
            return true;
    }
    return false;
}

bool ZCMapObjeto::UsasElObjeto(const ZCMapObjeto* usado) const
{
    // Own properties go first, then the sub-objects depth first; the first use found ends the
    // search.
    if (RecorreUsos(usado, [](int) { return true; }))
        return true;
    for (int t = 0; t < m_info->numSubobjetos; ++t)
        if (const ZCSubcaja* subcaja = GetSubcaja(m_info->subobjetos[t]))
            for (const ZCMapObjeto* sub : *subcaja)
                if (sub->UsasElObjeto(usado))
                    return true;
    return false;
}

bool ZCMapObjeto::UsasElObjeto(const ZCMapObjeto* usado, ZCIdentificadorTotalConUsos& usos) const
{
    // The heading is written while `usos` is still empty, so the outermost object sets it and the
    // sub-objects below add to the same record. Hand in an empty record for each new user.
    if (usos.IsEmpty()) {
        usos.SetID(GetFullID().GetID());
        usos.SetTipo(GetTipo());
    }
    // The list may already hold uses, so the answer is whether it grew: from 2 to 3 is true, from
    // 2 to 2 is false. This also covers what the sub-objects add.
    const int antes = usos.usos.size();
    RecorreUsos(usado, [&](int i) {
        usos.usos.append(ZCInspectorUsoItem(this, i));
        // False keeps the walk going, so that all uses are gathered.
        return false;
    });
    for (int t = 0; t < m_info->numSubobjetos; ++t)
        if (const ZCSubcaja* subcaja = GetSubcaja(m_info->subobjetos[t]))
            for (const ZCMapObjeto* sub : *subcaja)
                sub->UsasElObjeto(usado, usos);
    return usos.usos.size() > antes;
}

/// Calls `mencion` with the property index and the typed reference of each main object that this object names.
template<class F>
void ZCMapObjeto::RecorreMenciones(F mencion) const
{
    // The one exit for all mentions: empty references are dropped here, so the callers need not
    // test for them.
    const auto menciona = [&](int i, EMITipoMapObjeto kind, const ZCIdentificadorRef& ref) {
        if (!ref.IsEmpty())
            mencion(i, ZCIdentificadorTotal(kind, ref));
    };
    const auto enFormulas = [&](int i) {
        RecorreFormulas(i, [&](const ZCFormula& formula) {
            if (formula.isEmpty())
                return;
            // No table is given, as main objects alone are asked for; fields and local variables
            // in the formula are not reported.
            QList<const ZCMapObjeto*> objetos;
            ZCCalculador(GetObjetoPrincipal()).GetMainObjetosFormula(formula, objetos);
            for (const ZCMapObjeto* objeto : qAsConst(objetos))
                menciona(i, objeto->GetTipo(), objeto->GetFullID());
        });
    };
    const auto enParametro = [&](int i) {
        const QString& texto = Propiedad<QString>(i);
        if (texto.isEmpty())
            return;
        ZCIdentificadorRef ref;
        ZCIdentificadorTotal total;
        // The two reference types are reported even if no such object exists in the store, so a
        // broken reference still shows up.
        switch (ResuelveTipoDeDatoPropiedad(i)) {
        case tdReferencia:
            ref.SetID(texto);
            menciona(i, ResuelveTipoMapObjetoPropiedad(i), ref);
            break;
        case tdReferenciaTotal:
            if (total.SetIDCompuesto(texto))
                menciona(i, total.GetTipo(), total);
            break;
        case tdTexto: { // a text that may name an object
            const EMITipoMapObjeto kind = ResuelveTipoMapObjetoPropiedad(i);
            // Plain text may look like an ID by chance, so it counts as a mention when the store
            // really has an object of that kind under it.
            if (kind != moNinguno && ref.SetID(texto) && GetEstibador()->GetObjeto(kind, ref))
                menciona(i, kind, ref);
            break;
        }
        default: enFormulas(i); break;
        }
    };
    for (int i = 0; i < m_info->numPropiedades; ++i)
        switch (m_info->propiedades[i].tipo) {
        // A plain reference takes its kind from the property's description, while a total
        // reference carries its own. Identifiers and control paths end in the default case, where
        // RecorreFormulas finds nothing for them.
        case tdReferencia: menciona(i, m_info->propiedades[i].kind, Propiedad<ZCIdentificadorRef>(i)); break;
        case tdReferenciaTotal: {
            const auto& total = Propiedad<ZCIdentificadorTotal>(i);
            menciona(i, total.GetTipo(), total);
            break;
        }
        case tdParametro: enParametro(i); break;
        default: enFormulas(i); break;
        }
}

void ZCMapObjeto::GetObjetosQueUsas(QList<ZCIdentificadorTotal>& usados) const
{
    // Adds to what the list already holds, without duplicates and in order of first mention.
    RecorreMenciones([&](int, const ZCIdentificadorTotal& total) {
        if (!usados.contains(total))
            usados.append(total);
    });
    for (int t = 0; t < m_info->numSubobjetos; ++t)
        if (const ZCSubcaja* subcaja = GetSubcaja(m_info->subobjetos[t]))
            for (const ZCMapObjeto* sub : *subcaja)
                sub->GetObjetosQueUsas(usados);
}

void ZCMapObjeto::GetObjetosQueUsas(QList<ZCIdentificadorTotalConUsos>& usados) const
{
    RecorreMenciones([&](int i, const ZCIdentificadorTotal& total) {
        // Each used object has one entry, found by its typed ID, and further mentions are added to
        // its uses.
        auto entrada =
            std::find_if(usados.begin(), usados.end(), [&](const ZCIdentificadorTotal& otro) { return otro == total; });
        // `insert` returns an iterator to the new entry, which stays good although the list has
        // grown.
        if (entrada == usados.end())
            entrada = usados.insert(usados.end(), ZCIdentificadorTotalConUsos(total));
        entrada->usos.append(ZCInspectorUsoItem(this, i));
    });
    for (int t = 0; t < m_info->numSubobjetos; ++t)
        if (const ZCSubcaja* subcaja = GetSubcaja(m_info->subobjetos[t]))
            for (const ZCMapObjeto* sub : *subcaja)
                sub->GetObjetosQueUsas(usados);
}

bool ZCMapObjeto::UsasElObjeto(const ZCIdentificadorTotal& usado) const
{
    // Works on IDs alone, so `usado` need not exist as an object. The whole list is built before
    // it is searched.
    QList<ZCIdentificadorTotal> usados;
    GetObjetosQueUsas(usados);
    return usados.contains(usado);
}

bool ZCMapObjeto::UsasElObjeto(const ZCIdentificadorTotal& usado, ZCIdentificadorTotalConUsos& usos) const
{
    QList<ZCIdentificadorTotalConUsos> usados;
    GetObjetosQueUsas(usados);
    // Entries are compared as their base type, by ID and kind, leaving their uses aside.
    for (const ZCIdentificadorTotalConUsos& entrada : qAsConst(usados))
        if (static_cast<const ZCIdentificadorTotal&>(entrada) == usado) {
            // The entry found is headed by the used object, but `usos` has to be headed by the
            // user. It is replaced whole on a match and left alone otherwise, unlike in the
            // pointer overload, which adds to it.
            usos = ZCIdentificadorTotalConUsos(GetTipo(), GetFullID());
            usos.usos = entrada.usos;
            return true;
        }
    return false;
}

void ZCMapObjeto::GetObjetosQueUsas(EMITipoMapObjeto kind, QList<ZCIdentificadorRef>& refs) const
{
    // This overload starts from an empty list, while the two above keep what is there.
    refs.clear();
    QList<ZCIdentificadorTotal> usados;
    GetObjetosQueUsas(usados);
    for (const ZCIdentificadorTotal& total : qAsConst(usados))
        if (total.GetTipo() == kind)
            refs.append(total);
}

void ZCMapObjeto::GetObjetosQueUsasDeTuCaja(QList<ZCIdentificadorTotal>& usados) const
{
    const ZCMapCaja* caja = GetCaja();
    // A sub-object, or an object without a box, leaves the list as it was.
    if (GetObjetoPadre() || !caja)
        return;
    GetObjetosQueUsas(usados);
    // The '@' closes the prefix, so that the box VENTAS does not take in VENTAS2@CLIENTES. The
    // filter runs over the whole list, and entries the caller had put there before are subject to
    // it too.
    const QByteArray suya = caja->GetIdentificador().toLatin1() + '@';
    usados.erase(std::remove_if(usados.begin(), usados.end(),
                                [&](const ZCIdentificadorTotal& total) { return !total.GetID().startsWith(suya); }),
                 usados.end());
}

bool ZCMapObjeto::UsasElScript(const QString& senda) const
{
    for (int i = 0; i < m_info->numPropiedades; ++i) {
        const EMITipoDeDato tipo = m_info->propiedades[i].tipo;
        // Skips what is not a script; a parameter passes if it has text and its resolved type is a
        // script.
        if (tipo != tdScript &&
            (tipo != tdParametro || Propiedad<QString>(i).isEmpty() || ResuelveTipoDeDatoPropiedad(i) != tdScript))
            continue;
        // A copy, because the macros are replaced in place. `senda` is compared exactly and must
        // therefore be in resolved form.
        QString texto = Propiedad<QString>(i);
        if (const ZCMapCaja* caja = GetCaja())
            caja->ResolverMacrosJavaScript_Path(texto);
        if (texto == senda)
            return true;
    }
    for (int t = 0; t < m_info->numSubobjetos; ++t)
        if (const ZCSubcaja* subcaja = GetSubcaja(m_info->subobjetos[t]))
            for (const ZCMapObjeto* sub : *subcaja)
                if (sub->UsasElScript(senda))
                    return true;
    return false;
}
