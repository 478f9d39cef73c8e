/*
 * Warns when a sum of computed fields may not match the figures people see, and words the advice
 * on how to round them. The check walks the compiled steps of the sum, counts the addends whose
 * formulas can give more decimals than their fields have, and reports once, on the formula of the
 * sum, with a text built from the first such addend.
 */
#include "core/kinds/SinRedondear.h"

#include "core/formula/ResultadoFormula.h"
#include "core/kinds/Campo.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapErrorInfo.h"

QString GetComoRedondear(const ZCMapObjeto* total, const ZCFormula& formula, const QString& campo, int decimales)
{
    QString legible;
    ZCFormula::CambiaIdCajaPorNombreCaja(formula.GetTexto(), legible);
    // The four texts go in with a single arg call, so a "%1" inside a formula or a name is not
    // taken for a placeholder.
    return ZCMapObjeto::tr("Puede dar más decimales que el campo %1, y el total no sería la suma de lo que se ve. "
                           "Escriba %2: round(%3,%4)")
        .arg(total->GetIdentificador().GetTexto(),
             campo.isEmpty() ? ZCMapObjeto::tr("aquí") : ZCMapObjeto::tr("en la fórmula del campo %1").arg(campo),
             legible, QString::number(decimales));
}

void ControlaSumaDeCalculados(const ZCMapObjeto* campo, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(campo);
    if (!tabla || GetTipoCampo(campo) != tcFormulaNumerica)
        return;
    const ZCFormula formula = GetFormulaCampo(campo);
    const FormulaCompilada& suma = formula.GetCompilada();
    const auto campos = CamposDeTabla(tabla);
    const ZCMapObjeto* primero = nullptr;
    int cuantos = 0; // one alone is rounded together with the sum
    for (const FormulaCompilada::Paso& paso : suma.pasos) {
        if (paso.codigo == FormulaCompilada::suma || paso.codigo == FormulaCompilada::resta)
            continue;
        // Any other step means that this is no plain sum, and the check ends without an error: A +
        // B - C is examined, A * B is not.
        if (paso.codigo != FormulaCompilada::campo)
            return;
        const FormulaCompilada::Ruta& ruta = suma.rutas.at(paso.i);
        // A field reached through another table has a route extension; it gives null here and is
        // passed over, not counted.
        const ZCMapObjeto* sumando = ruta.extension.IsEmpty() ? GetCampoByIDPrimario(tabla, ruta.campo) : nullptr;
        // A formula that gives 4 decimals in a field of 2 counts; one that gives 2 in a field of 2
        // does not.
        if (!sumando || GetTipoCampo(sumando) != tcFormulaNumerica ||
            campos(ruta).decimales <= GetDecimalesCampo(sumando))
            continue;
        primero = primero ? primero : sumando;
        ++cuantos;
    }
    if (cuantos > 1)
        info->AddErrorPropiedad(Campo_Formula,
                                GetComoRedondear(campo, GetFormulaCampo(primero),
                                                 primero->GetIdentificador().GetTexto(), GetDecimalesCampo(primero)));
}
