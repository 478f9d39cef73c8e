#include "core/formula/Funciones.h"

static const FuncionFormula filas[] = {
    {"simpleInterest", 3, "nnnn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "capital, tipo, días, base"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Interés simple")},
    {"annualRate", 2, "nn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "nominal, pagos"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Tipo anual equivalente (TAE)")},
    {"futureValue", 3, "nnnn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "tipo, periodos, aporte, inicial"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Valor final de un ahorro")},
    {"presentValue", 3, "nnnn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "tipo, periodos, cobro, final"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Valor actual de cobros iguales")},
    {"netPresentValue", 2, "nll:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "tipo, flujos, fechas"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Valor actual neto")},
    {"returnRate", 1, "ll:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "flujos, fechas"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Tasa interna de retorno")},
    {"loanPayment", 3, "nnn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "capital, tipo, meses"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Cuota mensual de un préstamo")},
    {"loanInterest", 4, "nnnn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "capital, tipo, meses, número"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Intereses de una cuota")},
    {"loanBalance", 4, "nnnn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "capital, tipo, meses, número"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Capital pendiente tras una cuota")},
    {"loanRate", 3, "nnn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "capital, cuota, meses"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Tipo de interés de un préstamo")},
    {"depreciation", 4, "nnnnn:n", Pura, SinHacer,
     QT_TRANSLATE_NOOP("ZCCalculador", "coste, residual, años, número, método"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Amortización de un año")},
};

extern const CarpetaFunciones FuncionesFinanzas = {QT_TRANSLATE_NOOP("ZCCalculador", "Finanzas"), filas};
