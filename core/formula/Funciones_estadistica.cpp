#include "core/formula/Funciones.h"

static const FuncionFormula filas[] = {
    {"sum", 1, "llllll:n", Pura, SinHacer,
     QT_TRANSLATE_NOOP("ZCCalculador", "valor1, valor2, valor3, valor4, valor5, valor6"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Suma de varios valores o listas")},
    {"average", 1, "llllll:n", Pura, SinHacer,
     QT_TRANSLATE_NOOP("ZCCalculador", "valor1, valor2, valor3, valor4, valor5, valor6"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Media de varios valores o listas")},
    {"weightedAverage", 2, "ll:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "valores, pesos"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Media ponderada: notas, costes")},
    {"deviation", 1, "lc:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "lista, población"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Desviación típica")},
    {"percentile", 1, "ln:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "lista, porcentaje"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Mediana o percentil")},
    {"trend", 1, "ln:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "lista, pasos"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Previsión según la tendencia")},
    {"rank", 2, "nlc:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "valor, lista, ascendente"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Puesto de un valor: 1, el más alto")},
};

extern const CarpetaFunciones FuncionesEstadistica = {QT_TRANSLATE_NOOP("ZCCalculador", "Estadística"), filas};
