/*
 * Walks an object and its sub-objects and replaces references by means of a map from the old full
 * reference to the new one. CambiaReferencias takes the table first, then the sub-objects, then
 * the object's own properties. CambiaPropiedad chooses by the stored type and passes formulas to
 * CambiaFormula and parameter texts to CambiaParametro. The lookups go through GetCambio, where
 * null means that nothing changes, and the bool results climb back up to decide which objects are
 * marked as modified.
 */
#include "core/model/CambiaReferencias.h"

#include "core/formula/FormulaNombres.h"
#include "core/formula/ZCCalculador.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjDeTabla.h"

#include <array>
#include <vector>

namespace {

using CambiosReferencias = QHash<ZCIdentificadorTotal, ZCIdentificadorRef>;

/// The properties of a kind that can hold a full reference.
const std::vector<int>& PropiedadesConReferencias(EMITipoMapObjeto kind)
{
    // Built for all kinds at the first call; later calls only index it. The types listed here must
    // agree with the cases of CambiaPropiedad: one that is missing in either place is not
    // rewritten.
    static const std::array<std::vector<int>, moNumeroDeTipos> porTipo = [] {
        std::array<std::vector<int>, moNumeroDeTipos> halladas;
        for (int k = 0; k < moNumeroDeTipos; ++k) {
            const ZCMapInfo& info = *_apMapinfoObjetos[k];
            for (int i = 0; i < info.numPropiedades; ++i) {
                const EMITipoDeDato tipo = info.propiedades[i].tipo;
                if (info.propiedades[i].editor != teCalculada &&
                    (tipo == tdReferencia || tipo == tdReferenciaTotal || tipo == tdParametro || tipo == tdFormula ||
                     tipo == tdListaFormulas || tipo == tdListaCampoFormula))
                    halladas[size_t(k)].push_back(i);
            }
        }
        return halladas;
    }();
    return porTipo[size_t(kind)];
}

/// Null where nothing changes.
const ZCIdentificadorRef* GetCambio(const CambiosReferencias& cambios, EMITipoMapObjeto kind,
                                    const ZCIdentificadorRef& ref)
{
    // An empty reference is not looked up, so unset properties stay unset. The result points into
    // `cambios`, which must not change while it is in use.
    const auto cambio = ref.IsEmpty() ? cambios.cend() : cambios.constFind(ZCIdentificadorTotal(kind, ref));
    return cambio == cambios.cend() ? nullptr : &*cambio;
}

// moNinguno marks the names that CambiaFormula passes over.
EMITipoMapObjeto TipoNombrado(LexicoFormula::Clase clase)
{
    switch (clase) {
    case LexicoFormula::variableGlobal: return moVariable;
    case LexicoFormula::constante: return moConstante;
    case LexicoFormula::funcionProceso: return moFuncion;
    case LexicoFormula::funcionDll: return moDll;
    default: return moNinguno;
    }
}

bool CambiaFormula(ZCFormula& formula, const CambiosReferencias& cambios)
{
    // Spares the parsing: a text without this sign is taken to name no main object.
    if (!formula.GetTexto().contains(QLatin1Char('@')))
        return false;
    FormulaNombres nombres(formula.GetTexto());
    while (nombres.Siguiente()) {
        const EMITipoMapObjeto kind = TipoNombrado(nombres.GetClase());
        if (kind == moNinguno)
            continue;
        const bool libreria = kind == moDll;
        const ZCIdentificadorRef* nueva =
            GetCambio(cambios, kind, libreria ? nombres.GetLibreria() : nombres.GetReferencia());
        if (!nueva || nueva->IsEmpty()) // without the name it would say something else
            continue;
        const QString nombre = nombres.GetNombre();
        nombres.Cambia(0, libreria ? nombre.lastIndexOf(QLatin1Char('.')) : nombre.size(), nueva->GetTexto());
    }
    if (!nombres.HaCambiado())
        return false;
    formula.SetFormula(nombres.GetTexto());
    return true;
}

/// A text that is a reference, a formula or several, as the rest of the object says.
bool CambiaParametro(const ZCMapObjeto* objeto, int i, QString& texto, const CambiosReferencias& cambios)
{
    if (!texto.contains(QLatin1Char('@')))
        return false;
    const ZCIdentificadorRef* nueva = nullptr;
    // The stored type says only that this is a parameter; the resolved one decides how the text is
    // cut and which kind it names.
    switch (objeto->ResuelveTipoDeDatoPropiedad(i)) {
    case tdReferencia:
    case tdTexto: {
        ZCIdentificadorRef ref;
        ref.SetID(texto);
        nueva = GetCambio(cambios, objeto->ResuelveTipoMapObjetoPropiedad(i), ref);
        if (nueva)
            texto = nueva->GetTexto();
        return nueva;
    }
    case tdReferenciaTotal: {
        ZCIdentificadorTotal total;
        nueva = total.SetIDCompuesto(texto) ? GetCambio(cambios, total.GetTipo(), total) : nullptr;
        if (!nueva)
            return false;
        // Emptied first, so that an empty new reference leaves an empty text and not a kind
        // without an identifier.
        texto.clear();
        if (!nueva->IsEmpty())
            ZCIdentificadorTotal(total.GetTipo(), *nueva).GetIDCompuesto(texto);
        return true;
    }
    case tdFormula: {
        ZCFormula formula(texto);
        if (!CambiaFormula(formula, cambios))
            return false;
        texto = formula.GetTexto();
        return true;
    }
    case tdListaFormulas: {
        QList<ZCFormula> formulas;
        ZCCalculador::SplitParametrosFormula(texto, formulas);
        QStringList textos;
        bool cambiada = false;
        for (ZCFormula& formula : formulas) {
            // The operator |= does not stop at the first true, so the formulas after a changed one
            // are rewritten, too.
            cambiada |= CambiaFormula(formula, cambios);
            textos.append(formula.GetTexto());
        }
        // Joined again only after a change, so a list that is not affected keeps its exact text.
        if (cambiada)
            texto = textos.join(QLatin1Char(','));
        return cambiada;
    }
    default: return false;
    }
}

/// `cambia` gets a copy of the value, and what it makes of it is kept if it says so.
template<class T, class F>
bool ReescribePropiedad(ZCMapObjeto* objeto, int i, F cambia)
{
    // T must be the type that property `i` really stores, since the result is written back through
    // an unchecked cast.
    T valor = static_cast<const ZCMapObjeto*>(objeto)->Propiedad<T>(i);
    if (!cambia(valor))
        return false;
    *static_cast<T*>(objeto->GetDataPropiedad(i)) = valor;
    return true;
}

bool CambiaPropiedad(ZCMapObjeto* objeto, int i, const CambiosReferencias& cambios)
{
    const auto enFormula = [&](ZCFormula& formula) { return CambiaFormula(formula, cambios); };
    switch (objeto->GetTipoDeDatoPropiedad(i)) {
    case tdReferencia:
        return ReescribePropiedad<ZCIdentificadorRef>(objeto, i, [&](ZCIdentificadorRef& ref) {
            const ZCIdentificadorRef* nueva = GetCambio(cambios, objeto->GetTipoMapObjetoPropiedad(i), ref);
            if (nueva)
                ref = *nueva;
            return bool(nueva);
        });
    case tdReferenciaTotal:
        return ReescribePropiedad<ZCIdentificadorTotal>(objeto, i, [&](ZCIdentificadorTotal& total) {
            const ZCIdentificadorRef* nueva = GetCambio(cambios, total.GetTipo(), total);
            // The kind is read from the old value before it is overwritten, so a reference keeps
            // its kind. An empty new reference resets the whole value.
            if (nueva)
                total = nueva->IsEmpty() ? ZCIdentificadorTotal() : ZCIdentificadorTotal(total.GetTipo(), *nueva);
            return bool(nueva);
        });
    case tdFormula: return ReescribePropiedad<ZCFormula>(objeto, i, enFormula);
    case tdListaFormulas:
        return ReescribePropiedad<QList<ZCFormula>>(objeto, i, [&](QList<ZCFormula>& formulas) {
            bool cambiada = false;
            for (ZCFormula& formula : formulas)
                cambiada |= enFormula(formula);
            return cambiada;
        });
    case tdListaCampoFormula:
        return ReescribePropiedad<ZCListaCampoFormula>(objeto, i, [&](ZCListaCampoFormula& pares) {
            bool cambiada = false;
            // Only the second half of each pair is a formula; the first stays as it is.
            for (auto& par : pares)
                cambiada |= enFormula(par.second);
            return cambiada;
        });
    case tdParametro:
        return ReescribePropiedad<QString>(objeto, i,
                                           [&](QString& texto) { return CambiaParametro(objeto, i, texto, cambios); });
    default: return false;
    }
}

} // namespace

bool CambiaReferencias(ZCMapObjeto* objeto, const QHash<ZCIdentificadorTotal, ZCIdentificadorRef>& cambios)
{
    objeto->AseguraEditable();
    // `cambiado` is about the object itself and leads to SetModified; `debajo` is about
    // sub-objects, which have marked themselves in their own call. The caller learns of either.
    bool cambiado = false, debajo = false;
    if (objeto->EsObjetoAsociadoTabla()) { // first: what stands below may follow from it
        auto* deTabla = static_cast<ZCMapObjDeTabla*>(objeto);
        if (const ZCIdentificadorRef* nueva = GetCambio(cambios, moTabla, deTabla->GetIdTabla())) {
            deTabla->SetIdTabla(*nueva);
            cambiado = true;
        }
    }
    for (const EMITipoMapObjeto kind : objeto->GetTiposSubcajas())
        if (!ZCMapObjeto::EsObjetoAuto(kind))
            for (ZCMapObjeto* sub : objeto->GetSubcaja(kind)->values())
                debajo |= CambiaReferencias(sub, cambios);
    for (const int i : PropiedadesConReferencias(objeto->GetTipo()))
        cambiado |= CambiaPropiedad(objeto, i, cambios);
    if (cambiado)
        objeto->SetModified();
    return cambiado || debajo;
}
