/*
 * Matches formulas with the fields of the table that a pipe writes to. Formulas once kept by
 * position are paired with field identifiers, and when the table is not available they are held
 * with empty identifiers. CompletaTubosCaja later goes through the pipes of a box and repeats the
 * pairing for those still waiting.
 */
#include "core/kinds/ResolucionTubo.h"

#include "core/kinds/Comun.h"
#include "core/kinds/TuboFicha.h"
#include "core/kinds/TuboLista.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>

void AddCamposTubo(const ZCIdentificadorRef& tablaDestino, ZCEnumList& items)
{
    if (const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, tablaDestino))
        for (const ZCMapObjeto* campo : GetSubObjetos(tabla, moCampo))
            if (EsCampoValidoTuboLista(campo, nullptr))
                AddItemID(campo, items);
}

ZCListaCampoFormula ReparteFormulas(const ZCIdentificadorRef& tablaDestino, const QList<ZCFormula>& formulas)
{
    const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, tablaDestino);
    const ZCSublista* campos = tabla ? tabla->GetSublista(moCampo) : nullptr;
    ZCListaCampoFormula reparto;
    if (!campos || campos->isEmpty()) {
        // Empty formulas are kept here as well, because the position is the only link to the field
        // until the table can be found.
        for (const ZCFormula& formula : formulas)
            reparto.append({ZCIdentificadorPrimario(), formula});
        return reparto;
    }
    // The index advances over empty formulas and unsuitable fields too, so the rest stay aligned.
    // Fields A, B, C with formulas f, empty, g, h give A with f and C with g; h has no field and
    // is dropped.
    for (int i = 0; i < std::min(campos->size(), formulas.size()); ++i)
        if (!formulas[i].isEmpty() && EsCampoValidoTuboLista(campos->at(i), nullptr))
            reparto.append({campos->at(i)->GetIdentificador(), formulas[i]});
    return reparto;
}

static void CompletaTubo(ZCMapObjeto* tubo, int tablaDestino, int resolucion)
{
    const ZCIdentificadorRef& tabla = tubo->Propiedad<ZCIdentificadorRef>(tablaDestino);
    const ZCListaCampoFormula& actual = tubo->Propiedad<ZCListaCampoFormula>(resolucion);
    // Waiting means that there are formulas and not one has a field. The test for empty is needed
    // because all_of is true for an empty list.
    const bool pendiente = !actual.isEmpty() && std::all_of(actual.begin(), actual.end(),
                                                            [](const auto& par) { return par.first.IsEmpty(); });
    if (!pendiente || !GetEstibador()->GetObjeto(moTabla, tabla))
        return;
    // Copied out first, since actual refers to the very property that is replaced below.
    QList<ZCFormula> formulas;
    for (const auto& par : actual)
        formulas.append(par.second);
    tubo->SetDataPropiedadOnly(resolucion, ReparteFormulas(tabla, formulas));
}

void CompletaTubosCaja(ZCMapCaja* caja)
{
    // A box may have no pipes of a kind, hence the null test.
    if (const ZCSubcaja* tubos = caja->GetSubcaja(moTuboLista))
        for (ZCMapObjeto* tubo : *tubos)
            CompletaTubo(tubo, TuboLista_TablaDestino, TuboLista_ResolucionCamposEnDestino);
    if (const ZCSubcaja* tubos = caja->GetSubcaja(moTuboFicha))
        for (ZCMapObjeto* tubo : *tubos)
            CompletaTubo(tubo, TuboFicha_TablaDestino, TuboFicha_ResolucionCamposEnDestino);
}
