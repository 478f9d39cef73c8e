#include "core/formula/Funciones.h"

static const FuncionFormula filas[] = {
    {"if", 3, "cvv:v", Perezosa, nullptr, QT_TRANSLATE_NOOP("ZCCalculador", "condición, siCierto, siFalso"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Un valor u otro según se cumpla la condición")},
    {"choose", 2, "nvvvvv:v", Perezosa, nullptr,
     QT_TRANSLATE_NOOP("ZCCalculador", "posición, valor1, valor2, valor3, valor4, valor5"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Elige un valor por su posición")},
    {"ifEmpty", 2, "vv:v", Perezosa, nullptr, QT_TRANSLATE_NOOP("ZCCalculador", "valor, otro"),
     QT_TRANSLATE_NOOP("ZCCalculador", "El valor o, si está vacío, otro")},
    {"ifError", 2, "vv:v", Perezosa, nullptr, QT_TRANSLATE_NOOP("ZCCalculador", "valor, otro"),
     QT_TRANSLATE_NOOP("ZCCalculador", "El valor o, si da error, otro")},
    {"not", 1, "c:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "condición"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Niega una condición")},
    {"hasValue", 1, "v:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "valor"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si hay un valor")},
    {"isOneOf", 2, "vvvvvv:n", Pura, SinHacer,
     QT_TRANSLATE_NOOP("ZCCalculador", "valor, opción1, opción2, opción3, opción4, opción5"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si el valor es uno de los indicados")},
    {"between", 3, "vvv:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "valor, mínimo, máximo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si el valor está entre dos límites")},
    {"error", 1, "t:v", Impura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "mensaje"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Detiene la fórmula con un mensaje")},
};

extern const CarpetaFunciones FuncionesCondiciones = {QT_TRANSLATE_NOOP("ZCCalculador", "Condiciones"), filas};
