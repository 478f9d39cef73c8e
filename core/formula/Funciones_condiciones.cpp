/*
 * Tests values and stops formulas on purpose. Not, HasValue, IsOneOf and Between turn their
 * arguments into a yes or no, while Error always leaves by an exception. The rows for if, choose,
 * ifEmpty and ifError have no body here and are marked Perezosa.
 */
#include "core/formula/Argumentos.h"

namespace {

ZCDato Not(const Argumentos& a) { return !a.Condicion(0); }
ZCDato HasValue(const Argumentos& a) { return !a[0].IsEmpty(); }

// Stops at the first match. With no options given beyond the value itself the answer is no.
ZCDato IsOneOf(const Argumentos& a)
{
    for (int i = 1; i < a.size(); ++i) {
        if (SonIguales(a[0], a[i]))
            return true;
    }
    return false;
}

ZCDato Between(const Argumentos& a)
{
    // Works on composed values because ConvierteComo changes the limits to suit the value, which
    // itself stays as it is.
    const ZCDato valor = Compone(a[0]);
    ZCDato minimo = Compone(a[1]), maximo = Compone(a[2]);
    if (!ConvierteComo(valor, minimo))
        throw ErrorParametro{1};
    if (!ConvierteComo(valor, maximo))
        throw ErrorParametro{2};
    // Both limits belong to the range: 5 is between 5 and 10. Limits in the wrong order are no
    // error; nothing lies between 10 and 5.
    return minimo <= valor && valor <= maximo;
}

ZCDato Error(const Argumentos& a)
{
    // Without a text nobody would see that the formula has failed.
    if (a.Texto(0).trimmed().isEmpty())
        throw ErrorParametro{0};
    // Throws the text itself and not an ErrorParametro, so a handler has to catch it by that type.
    throw a.Texto(0);
}

} // namespace

// A Perezosa row has a null body, so it must be dealt with before anything calls through that
// pointer.
static const FuncionFormula filasCondiciones[] = {
    {"if", 3, "cvv:v", Perezosa, nullptr, QT_TRANSLATE_NOOP("ZCCalculador", "condición, siCierto, siFalso"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Un valor u otro según se cumpla la condición")},
    {"choose", 2, "nvvvvv:v", Perezosa, nullptr,
     QT_TRANSLATE_NOOP("ZCCalculador", "posición, valor1, valor2, valor3, valor4, valor5"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Elige un valor por su posición")},
    {"ifEmpty", 2, "vv:v", Perezosa, nullptr, QT_TRANSLATE_NOOP("ZCCalculador", "valor, otro"),
     QT_TRANSLATE_NOOP("ZCCalculador", "El valor o, si está vacío, otro")},
    {"ifError", 2, "vv:v", Perezosa, nullptr, QT_TRANSLATE_NOOP("ZCCalculador", "valor, otro"),
     QT_TRANSLATE_NOOP("ZCCalculador", "El valor o, si da error, otro")},
    {"not", 1, "c:n", Pura, Cuerpo<Not>, QT_TRANSLATE_NOOP("ZCCalculador", "condición"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Niega una condición")},
    {"hasValue", 1, "v:n", Pura, Cuerpo<HasValue>, QT_TRANSLATE_NOOP("ZCCalculador", "valor"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si hay un valor")},
    {"isOneOf", 2, "vvvvvv:n", Pura, Cuerpo<IsOneOf>,
     QT_TRANSLATE_NOOP("ZCCalculador", "valor, opción1, opción2, opción3, opción4, opción5"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si el valor es uno de los indicados")},
    {"between", 3, "vvv:n", Pura, Cuerpo<Between>, QT_TRANSLATE_NOOP("ZCCalculador", "valor, mínimo, máximo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si el valor está entre dos límites")},
    {"error", 1, "t:v", Impura, Cuerpo<Error>, QT_TRANSLATE_NOOP("ZCCalculador", "mensaje"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Detiene la fórmula con un mensaje")},
};

extern const CarpetaFunciones FuncionesCondiciones = {QT_TRANSLATE_NOOP("ZCCalculador", "Condiciones"),
                                                      filasCondiciones};
