#include "core/formula/Funciones.h"

static const FuncionFormula filas[] = {
    {"abs", 1, "n:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "x"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Valor absoluto, sin signo")},
    {"round", 1, "nn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "x, decimales"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Redondeo comercial: 2,5 da 3")},
    {"roundEven", 1, "nn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "x, decimales"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Redondeo a la cifra par: 2,5 da 2")},
    {"cut", 1, "nn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "x, decimales"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Quita los decimales sobrantes sin redondear")},
    {"floor", 1, "nn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "x, múltiplo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Redondea hacia abajo, a múltiplos si se indican")},
    {"ceiling", 1, "nn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "x, múltiplo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Redondea hacia arriba, a múltiplos si se indican")},
    {"roundTo", 2, "nn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "x, múltiplo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Redondea al múltiplo más cercano")},
    {"divide", 3, "nnn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "dividendo, divisor, siCero"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Divide, con otro valor si el divisor es cero")},
    {"min", 1, "llllll:v", Pura, SinHacer,
     QT_TRANSLATE_NOOP("ZCCalculador", "valor1, valor2, valor3, valor4, valor5, valor6"),
     QT_TRANSLATE_NOOP("ZCCalculador", "El menor de varios valores o listas")},
    {"max", 1, "llllll:v", Pura, SinHacer,
     QT_TRANSLATE_NOOP("ZCCalculador", "valor1, valor2, valor3, valor4, valor5, valor6"),
     QT_TRANSLATE_NOOP("ZCCalculador", "El mayor de varios valores o listas")},
    {"random", 0, ":n", Impura, SinHacer, "", QT_TRANSLATE_NOOP("ZCCalculador", "Número al azar entre 0 y 1")},
};

extern const CarpetaFunciones FuncionesRedondeo = {QT_TRANSLATE_NOOP("ZCCalculador", "Números y redondeo"), filas};
