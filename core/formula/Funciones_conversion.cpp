#include "core/formula/Funciones.h"

static const FuncionFormula filas[] = {
    {"toNumber", 1, "tt:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, decimal"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto a número")},
    {"toText", 1, "v:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "valor"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Valor a texto, sin formato")},
    {"toDate", 1, "tt:d", Impura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, formato"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto a fecha")},
    {"toTime", 1, "h:h", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "valor"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto a hora")},
    {"toDateTime", 1, "tt:m", Impura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, formato"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto a fecha y hora")},
    {"isNumber", 1, "tt:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, decimal"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si el texto es un número")},
    {"isDate", 1, "tt:n", Impura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, formato"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si el texto es una fecha")},
    {"formatNumber", 1, "nnc:t", Impura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "x, decimales, agrupar"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Número con formato")},
    {"inWords", 1, "ntc:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "x, moneda, femenino"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Número o importe en letra")},
    {"toBase", 2, "nnn:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "x, base, cifras"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Número en otra base: hexadecimal")},
    {"fromBase", 2, "tn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, base"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto en otra base a número")},
    {"convertUnit", 3, "ntt:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "x, de, a"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Cambia de unidad de medida")},
};

extern const CarpetaFunciones FuncionesConversion = {QT_TRANSLATE_NOOP("ZCCalculador", "Conversión y formato"), filas};
