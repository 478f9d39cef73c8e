#include "core/formula/Funciones.h"

static const FuncionFormula filas[] = {
    {"power", 2, "nn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "base, exponente"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Potencia: base elevada a exponente")},
    {"sqrt", 1, "n:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "x"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Raíz cuadrada")},
    {"exp", 1, "n:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "x"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Número e elevado a x")},
    {"ln", 1, "n:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "x"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Logaritmo natural")},
    {"log", 1, "nn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "x, base"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Logaritmo decimal o de otra base")},
    {"pi", 0, ":n", Pura, SinHacer, "", QT_TRANSLATE_NOOP("ZCCalculador", "Número pi")},
    {"sin", 1, "n:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "ángulo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Seno (radianes)")},
    {"cos", 1, "n:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "ángulo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Coseno (radianes)")},
    {"tan", 1, "n:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "ángulo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Tangente (radianes)")},
    {"arcTan", 1, "nn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "y, x"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Ángulo de una tangente (radianes)")},
    {"interpolate", 5, "nnnnn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "x, x1, y1, x2, y2"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Valor intermedio entre dos puntos")},
    {"geoDistance", 4, "nnnn:n", Pura, SinHacer,
     QT_TRANSLATE_NOOP("ZCCalculador", "latitud1, longitud1, latitud2, longitud2"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Distancia en km entre dos lugares")},
};

extern const CarpetaFunciones FuncionesMatematicas = {QT_TRANSLATE_NOOP("ZCCalculador", "Matemáticas"), filas};
