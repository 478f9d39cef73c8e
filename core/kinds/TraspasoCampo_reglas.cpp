/*
 * Answers what a field transfer refers to, finds the transfer of a given field and checks that it
 * can work. The parent of a transfer is its table, and the new field is looked up there by
 * identifier. The old field is a text path that may no longer resolve, so formulas that still name
 * it are rewritten with the new field before they are verified.
 */
#include "core/formula/FormulaCompilada.h"
#include "core/formula/FormulaNombres.h"
#include "core/formula/RutaFormula.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Comun.h"
#include "core/kinds/LoEscrito.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/TraspasoCampo.h"
#include "core/model/ZCMapErrorInfo.h"

static const ZCIdentificadorPrimario& GetCampoNuevo(const ZCMapObjeto* traspaso)
{
    return traspaso->Propiedad<ZCIdentificadorPrimario>(TraspasoCampo_CampoNuevo);
}

void GetTablaPropiedadTraspasoCampo(int i, ZCMapObjeto* traspaso, ZCIdentificadorRef& ref)
{
    const ZCMapObjeto* tabla = traspaso->GetObjetoPadre();
    // For other properties, or without a parent, the reference is left as the caller passed it.
    if (tabla && (i == TraspasoCampo_CampoNuevo || i == TraspasoCampo_Formula))
        ref = tabla->GetFullID();
}

void GetItemsPropiedadTraspasoCampo(int i, ZCMapObjeto* traspaso, ZCEnumList& items)
{
    if (i == TraspasoCampo_CampoNuevo)
        AddItemsID(traspaso->GetObjetoPadre(), moCampo, items);
}

ZCMapObjeto* GetObjetoPropiedadTraspasoCampo(int i, const ZCMapObjeto* traspaso)
{
    // A null table stands for both a property that names no object and a transfer without a
    // parent; either way the result is null.
    const ZCMapObjeto* tabla = i == TraspasoCampo_CampoNuevo ? traspaso->GetObjetoPadre() : nullptr;
    return tabla ? tabla->GetObjeto(moCampo, GetCampoNuevo(traspaso)) : nullptr;
}

// The outputs are written only when a transfer matches, so on false they keep their earlier
// values. With two transfers for one field the first wins. The formula returned belongs to the
// transfer: it is not a copy and must not outlive it.
bool GetTraspasoDeCampo(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& nuevo, QString& viejo,
                        const ZCFormula** formula)
{
    for (const ZCMapObjeto* traspaso : GetSubObjetos(tabla, moTraspasoCampo)) {
        if (GetCampoNuevo(traspaso) != nuevo)
            continue;
        viejo = traspaso->Propiedad<QString>(TraspasoCampo_CampoViejo);
        *formula = HayFormulaTraspasoCampo(traspaso) ? &GetFormulaTraspasoCampo(traspaso) : nullptr;
        return true;
    }
    return false;
}

bool SinCampoViejoTraspasoCampo(const ZCMapObjeto* traspaso, ZCFormula& verificable)
{
    // Paths are compared as identifiers rather than as raw text, so both sides must go through
    // this same reading.
    const auto lee = [](const QStringList& ruta) {
        QList<ZCIdentificadorPrimario> ids;
        for (const QString& nombre : ruta)
            ids.append(LeeIdentificadorFormula(nombre));
        return ids;
    };
    const QString viejo = traspaso->Propiedad<QString>(TraspasoCampo_CampoViejo).trimmed();
    // Splitting an empty text still gives one empty part, so the list has a first element to test
    // below.
    const QList<ZCIdentificadorPrimario> ruta = lee(viejo.split(QLatin1Char('.')));
    // Nothing to replace when no old field is written or when it still resolves from the table.
    // Here the output formula is not touched.
    if (ruta.first().IsEmpty() || ResuelveRuta(traspaso->GetObjetoPadre(), viejo).campo)
        return false;
    FormulaNombres nombres(GetFormulaTraspasoCampo(traspaso).GetTexto());
    // A path matches when it begins with the old one. If the old one is A.B, then A.B.C matches
    // through its first two parts, while A.X and A alone do not.
    while (nombres.Siguiente())
        if (nombres.GetClase() == LexicoFormula::campo && lee(nombres.GetRuta()).mid(0, ruta.size()) == ruta)
            nombres.Cambia(GetCampoNuevo(traspaso).GetTexto());
    verificable.SetFormula(nombres.GetTexto());
    // The text was stored above even if no name matched, so callers must go by this result and not
    // by the formula.
    return nombres.HaCambiado();
}

void GetErroresTraspasoCampo(const ZCMapObjeto* traspaso, ZCMapErrorInfo* info)
{
    // The order of the branches matters: the field must exist before its kind is examined, and the
    // formula is checked only against a field that can receive a value.
    const ZCMapObjeto* campo = GetObjetoPropiedadTraspasoCampo(TraspasoCampo_CampoNuevo, traspaso);
    if (!campo)
        info->AddErrorPropiedad(TraspasoCampo_CampoNuevo, ZCMapObjeto::tr("Sin objeto"));
    else if (SeEscribeSoloCampo(campo) || GetTipoCampo(campo) == tcObjeto)
        info->AddErrorPropiedad(TraspasoCampo_CampoNuevo,
                                ZCMapObjeto::tr("Al instalar no recibe nada: es calculado, un total, o se guarda "
                                                "aparte de la ficha, como los textos largos y los dibujos"));
    else if (HayFormulaTraspasoCampo(traspaso))
        ControlaValor({campo, GetFormulaTraspasoCampo(traspaso), traspaso->GetObjetoPadre(), traspaso},
                      TraspasoCampo_Formula, info);
    // Independent of the chain above, so a transfer can report a wrong new field and a missing
    // source together.
    if (!HayFormulaTraspasoCampo(traspaso) && traspaso->Propiedad<QString>(TraspasoCampo_CampoViejo).isEmpty())
        info->AddErrorPropiedad(
            TraspasoCampo_CampoViejo,
            ZCMapObjeto::tr("Escriba el identificador del campo que tenía el valor, o una fórmula"));
}
