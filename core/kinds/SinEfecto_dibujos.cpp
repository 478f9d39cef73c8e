/*
 * Reports pictures and files that a field would receive other than by a plain copy.
 * ControlaDibujoCopiado looks at the compiled steps of a formula: PuedeDar picks the steps whose
 * value may be the result, DaDibujo asks whether such a step reads a picture or file field, and
 * GuardaDibujo asks the same of the lines that fill a variable. ControlaCampoSolamente is a
 * separate check, on the command that writes a field alone. The findings go into `info`.
 */
#include "core/formula/FormulaCompilada.h"
#include "core/formula/RutaFormula.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapErrorInfo.h"

#include <algorithm>

// Pictures and files lie beside their record. They are copied where a formula names nothing but their field; what it
// computes, and what a variable holds, is a text.

namespace {

// Null gives false, so callers can hand over what ResuelveRuta found without asking first.
bool VaAparte(const ZCMapObjeto* campo)
{
    return campo && GetTipoCampo(campo) == tcObjeto &&
           (GetTipoCampoObjeto(campo) == coDibujo || GetTipoCampoObjeto(campo) == coBinario);
}

/// Whether one of the values that the formula may give is such a one.
template<class F>
bool PuedeDar(const FormulaCompilada& formula, F es)
{
    const QVector<FormulaCompilada::Paso>& pasos = formula.pasos;
    for (int k = 0; k < pasos.size(); ++k) {
        int detras = k + 1;
        // Steps with `finito` are passed over, or they would hide the value before them.
        while (detras < pasos.size() && pasos.at(detras).codigo == FormulaCompilada::finito)
            ++detras;
        // A value may be the result when no other step works on it: the formula ends there, or a
        // jump or `intentado` follows. Of the steps a, b, suma only suma qualifies, as a and b
        // have another step behind them.
        const bool queda = detras == pasos.size() || pasos.at(detras).codigo == FormulaCompilada::salta ||
                           pasos.at(detras).codigo == FormulaCompilada::saltaSiLleno ||
                           pasos.at(detras).codigo == FormulaCompilada::intentado;
        if (queda && es(pasos.at(k)))
            return true;
    }
    return false;
}

/// Whether it may give the picture of another field than `menos`.
bool DaDibujo(const FormulaCompilada& formula, const ZCMapObjeto* tabla, const ZCMapObjeto* menos)
{
    return PuedeDar(formula, [&](const FormulaCompilada::Paso& paso) {
        if (paso.codigo != FormulaCompilada::campo)
            return false;
        const FormulaCompilada::Ruta& ruta = formula.rutas.at(paso.i);
        const ZCMapObjeto* campo = ResuelveRuta(tabla, ruta.texto).campo;
        // With a null `menos` no field is excused, since VaAparte has already refused a null one.
        return VaAparte(campo) && (campo != menos || ruta.campo.IsEmpty());
    });
}

/// The same of a variable that a line fills.
bool GuardaDibujo(const ZCMapObjeto* bajo, const ZCIdentificadorPrimario& variable)
{
    // Goes down into nested lines, too. Order is not looked at: a line that fills the variable
    // after its use counts as well.
    const ZCSublista lineas = GetSubObjetos(bajo, moInstruccion);
    return std::any_of(lineas.begin(), lineas.end(), [&](ZCMapObjeto* linea) {
        return (GetComandoInstruccion(linea) == ciSetVariableLocal &&
                ZCIdentificadorPrimario(GetParamInstruccion(linea, 1)) == variable &&
                DaDibujo(ZCFormula(GetParamInstruccion(linea, 2)).GetCompilada(), GetTablaOrigenInstruccion(linea),
                         nullptr)) ||
               GuardaDibujo(linea, variable);
    });
}

} // namespace

void ControlaDibujoCopiado(const ZCMapObjeto* campo, const ZCFormula& formula, const ZCMapObjeto* tabla,
                           const ZCMapObjeto* proceso, int propiedad, ZCMapErrorInfo* info)
{
    if (!VaAparte(campo) || !tabla)
        return;
    const FormulaCompilada& compilada = formula.GetCompilada();
    // A bare path is settled here if it reads a field of the same kind, or one that is neither
    // picture nor file. A picture going into a file field falls through, and DaDibujo reports it.
    if (formula.GetTipo() == ZCFormula::campo || formula.GetTipo() == ZCFormula::ruta) {
        const ZCMapObjeto* suyo = ResuelveRuta(tabla, formula.GetTextoCompacto().mid(1)).campo;
        if (!VaAparte(suyo) || GetTipoCampoObjeto(suyo) == GetTipoCampoObjeto(campo))
            return;
    }
    // `campo` goes in as `menos`, so that a formula may give the field its own picture back.
    // Variables are looked up only if there is a process whose lines can fill them.
    if (DaDibujo(compilada, tabla, campo) || (proceso && PuedeDar(compilada, [&](const FormulaCompilada::Paso& paso) {
                                                  return paso.codigo == FormulaCompilada::palabra &&
                                                         GuardaDibujo(proceso, compilada.palabras.at(paso.i).id);
                                              })))
        info->AddErrorPropiedad(
            propiedad, TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto",
                                                    "%1 no recibe nada así: un dibujo o un fichero solo se copia de "
                                                    "otro campo, no de una variable ni de un cálculo. Ponga solo el "
                                                    "camino hasta ese campo, como #ENLACE.%1"))
                           .arg(campo->GetIdentificador().GetTexto()));
}

void ControlaCampoSolamente(const ZCMapObjeto* campo, ZCMapErrorInfo* info)
{
    // Asks for tcObjeto and not VaAparte, because long texts are refused here as well.
    if (campo && GetTipoCampo(campo) == tcObjeto)
        info->AddErrorPropiedad(
            Instruccion_Comando,
            TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "«%1» no escribe en %2: los textos largos, dibujos y ficheros "
                                                        "se guardan aparte de la ficha. Ponga en su lugar «%3»"))
                .arg(GetDescripcionComandoInstruccion(ciModificarCampoOnly), campo->GetIdentificador().GetTexto(),
                     GetDescripcionComandoInstruccion(ciModificarCampo)));
}
