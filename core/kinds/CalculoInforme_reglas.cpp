/*
 * Holds the rules of a report calculation: what its properties may name, how those names lead to
 * objects, and which variables cannot hold its total. Variables and groupings are looked up in the
 * parent object, the report, so a calculation without a parent finds neither. The error check
 * resolves the variable through the same lookup as the model, then compares the variable's type
 * with what the formula yields.
 */
#include "core/formula/ResultadoFormula.h"
#include "core/kinds/CalculoInforme.h"
#include "core/kinds/Comun.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/Variable.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/values/ZCEnumList.h"

void GetItemsPropiedadCalculoInforme(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    const ZCMapObjeto* informe = o->GetObjetoPadre();
    switch (i) {
    case CalculoInforme_Variable:
        // Without a report there are no local variables to offer, and the list stays as it came.
        if (informe)
            informe->GetIDObjetos(moVariable, items, false);
        break;
    case CalculoInforme_ReiniciarEn:
        // This entry carries an empty identifier, the value that stands for no grouping;
        // PuedeFaltarCalculoInforme accepts it for this property.
        items.addItem(QCoreApplication::translate("ZCMapInfoCalculoInforme", ".Inicio de informe"),
                      QVariant::fromValue(ZCIdentificadorPrimario()));
        AddItemsID(informe, moAgrupamientoInforme, items);
        break;
    default: break;
    }
}

ZCMapObjeto* GetObjetoPropiedadCalculoInforme(int i, const ZCMapObjeto* o)
{
    // The general lookup goes first; only what it cannot resolve is searched for in the report, by
    // the object kind that the property's row declares.
    if (ZCMapObjeto* objeto = GetObjetoPropiedad(i, o))
        return objeto;
    const ZCMapObjeto* informe = o->GetObjetoPadre();
    return informe && (i == CalculoInforme_Variable || i == CalculoInforme_ReiniciarEn)
               ? informe->GetObjeto(o->GetTipoMapObjetoPropiedad(i), o->Propiedad<ZCIdentificadorPrimario>(i))
               : nullptr;
}

// Only the restart grouping may be absent, since its absence has a meaning: the report's start.
// The variable has no such exemption.
bool PuedeFaltarCalculoInforme(int i, const ZCMapObjeto*) { return i == CalculoInforme_ReiniciarEn; }

// Tells whether the formula is known to yield a number. It works out the result's class from the
// compiled formula and the types of the fields and variables it reads, without running it.
static bool DaNumero(const ZCMapObjeto* calculo)
{
    const ZCMapObjeto* informe = calculo->GetObjetoPadre();
    // Only a numeric variable of the report counts as a number. One of another type, or one not
    // found, is unknown, so a formula that hangs on it raises no warning by guesswork.
    const auto deVariable = [informe](const FormulaCompilada::Palabra& palabra) -> ResultadoFormula {
        const ZCMapObjeto* variable = informe ? informe->GetObjeto(moVariable, palabra.id) : nullptr;
        return {variable && GetTipoVariable(variable) == tvNumerico ? ResultadoFormula::numero
                                                                    : ResultadoFormula::desconocido};
    };
    return GetResultado(GetFormulaCalculoInforme(calculo).GetCompilada(),
                        {CamposDeTabla(GetTablaAsociada(calculo)), deVariable, {}})
               .clase == ResultadoFormula::numero;
}

void GetErroresCalculoInforme(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* variable = GetObjetoPropiedadCalculoInforme(CalculoInforme_Variable, o);
    // An absolute calculation does not add up, so the variable's type matters only in accumulated
    // mode. An unresolved variable has no type to check.
    if (!variable || GetModoCalculoInforme(o) != calAcumulado)
        return;
    // Hours get their own warning whatever the formula gives. A text variable is reported only
    // when the formula is known to be numeric: 10 and then 5 would read 105 instead of 15.
    if (GetTipoVariable(variable) == tvHora)
        AvisaHorasSumadas(variable, CalculoInforme_Variable, info);
    else if (GetTipoVariable(variable) == tvAlfabetico && DaNumero(o)) // as each variable is at first
        info->AddErrorPropiedad(
            CalculoInforme_Variable,
            ZCMapObjeto::tr("La variable %1 guarda texto: no se suma, las cifras quedan una detrás de otra. Elija "
                            "«Numérico» en las propiedades de la variable, y sus decimales")
                .arg(variable->GetIdentificador().GetTexto()));
}
