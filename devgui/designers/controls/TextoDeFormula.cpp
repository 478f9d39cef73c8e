/*
 * Picks the text for a formula from its language and its compiled steps, without evaluating it.
 */
#include "devgui/designers/controls/TextoDeFormula.h"

#include "core/formula/FormulaCompilada.h"
#include "core/model/ZCFormula.h"

QString TextoDeFormula(const ZCFormula& formula)
{
    if (formula.AnalizaTipoLenguaje() != 0)
        return formula.GetTexto();
    const FormulaCompilada& compilada = formula.GetCompilada();
    // The quote test keeps out a literal that is not a quoted text; it is shown like other
    // formulas.
    if (!compilada.error && compilada.pasos.size() == 1 &&
        compilada.pasos.first().codigo == FormulaCompilada::literal && compilada.compacto.startsWith(QLatin1Char('"')))
        return compilada.literales.first().GetTexto();
    QString texto;
    ZCFormula::CambiaIdCajaPorNombreCaja(formula.GetTexto(), texto);
    return texto;
}
