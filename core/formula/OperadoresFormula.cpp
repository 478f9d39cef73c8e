/*
 * Carries out the operators of formulas on two values, leaving the result in the left one.
 * OperaFormula chooses by operator and by the type of the left value; Resta is apart because
 * dates, hours and moments have differences of their own. DivideEntreDiez is a short way for
 * divisions by a power of ten, which moves the exponent instead of dividing.
 */
#include "core/formula/OperadoresFormula.h"

#include "core/formula/NumerosFormula.h"
#include "core/values/ZCDecimalPartes.h"

namespace {

bool EsFechaOTiempo(const ZCDato& dato) { return dato.GetTipo() == ZCDato::Fecha || dato.GetTipo() == ZCDato::Tiempo; }
bool EsHoraOTiempo(const ZCDato& dato) { return dato.GetTipo() == ZCDato::Hora || dato.GetTipo() == ZCDato::Tiempo; }

void Resta(ZCDato& a, const ZCDato& b)
{
    const int tipo = a.GetTipo();
    if (tipo == ZCDato::Texto) {
        a.SetValor(a.GetValor() - b.GetValor());
    } else if (tipo == ZCDato::Fecha && EsFechaOTiempo(b)) {
        // Whole days, also when the right side is a moment, of which only the date counts. An
        // invalid date on either side gives 0.
        const QDate desde = b.GetFecha(), hasta = a.GetFecha();
        a.SetValor(desde.isValid() && hasta.isValid() ? static_cast<long long>(desde.daysTo(hasta)) : 0LL);
    } else if (tipo == ZCDato::Hora && EsHoraOTiempo(b)) {
        const QTime desde = b.GetHora(), hasta = a.GetHora();
        a.SetValor(desde.isValid() && hasta.isValid() ? desde.secsTo(hasta) : 0);
    } else if (tipo == ZCDato::Tiempo && EsFechaOTiempo(b)) {
        const QDateTime desde = b.GetTiempo(), hasta = a.GetTiempo();
        a.SetValor(desde.isValid() && hasta.isValid() ? static_cast<long long>(desde.secsTo(hasta)) : 0LL);
    } else {
        // What is left goes to ZCDato, such as a date less a number.
        a -= b;
    }
}

} // namespace

void OperaFormula(FormulaCompilada::Codigo operador, ZCDato& a, const ZCDato& b)
{
    // Left values of other types stay as they are under * / and %.
    const auto esNumerico = [&a] { return a.GetTipo() == ZCDato::Numero || a.GetTipo() == ZCDato::Texto; };
    switch (operador) {
    case FormulaCompilada::suma:
        // The number is written out before it is joined, so that a text gets 0.00000012 and not
        // 1.2E-7.
        if (a.GetTipo() == ZCDato::Texto && b.GetTipo() == ZCDato::Numero)
            a += ZCDato(TextoSinExponente(b.GetValor()));
        else
            a += b;
        break;
    case FormulaCompilada::resta: Resta(a, b); break;
    case FormulaCompilada::producto:
        if (esNumerico())
            a.SetValor(a.GetValor() * b.GetValor());
        break;
    case FormulaCompilada::cociente:
        if (esNumerico())
            a.SetValor(a.GetValor() / b.GetValor());
        break;
    case FormulaCompilada::resto:
        if (esNumerico())
            a.SetValor(a.GetValor() % b.GetValor());
        break;
    case FormulaCompilada::igual: a.SetValor(int(a == b)); break;
    case FormulaCompilada::distinto: a.SetValor(int(a != b)); break;
    case FormulaCompilada::mayor: a.SetValor(int(a > b)); break;
    case FormulaCompilada::menor: a.SetValor(int(a < b)); break;
    case FormulaCompilada::mayorIgual: a.SetValor(int(a >= b)); break;
    case FormulaCompilada::menorIgual: a.SetValor(int(a <= b)); break;
    default: break;
    }
}

ZCDecimal DivideEntreDiez(const ZCDecimal& x, int n)
{
    using Partes = ZCDecimalPartes;
    const int exponente = Partes::Exponente(x);
    // Only a finite, short coefficient whose exponent has room below can take the quick way; the
    // rest is really divided.
    if (!Partes::EsFinito(x) || !Partes::EsCorto(x) || exponente > 0 || exponente - n < Partes::kMinExponente)
        return x / Partes::Exacto(false, Partes::Potencia(n), 0);
    quint64 coeficiente = Partes::Corto(x);
    if (coeficiente == 0)
        return Partes::ConSigno(x, false);
    // Zeros at the end are used up before the exponent moves: 1200 by 10^3 becomes 12 with one
    // place left to move, so 1.2.
    while (n > 0 && coeficiente % 10 == 0) {
        coeficiente /= 10;
        --n;
    }
    return Partes::Exacto(Partes::Negativo(x), coeficiente, exponente - n);
}
