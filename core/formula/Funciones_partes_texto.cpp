#include "core/formula/Funciones.h"

static const FuncionFormula filas[] = {
    {"length", 1, "t:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Número de caracteres")},
    {"left", 2, "tn:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, cantidad"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Primeros caracteres de un texto")},
    {"right", 2, "tn:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, cantidad"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Últimos caracteres de un texto")},
    {"middle", 2, "tnn:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, desde, cantidad"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Caracteres a partir de una posición")},
    {"before", 2, "ttn:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, marca, vez"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto anterior a una marca")},
    {"after", 2, "ttn:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, marca, vez"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto posterior a una marca")},
    {"word", 2, "tn:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, posición"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Palabra de una posición")},
    {"leftWords", 2, "tn:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, cantidad"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Primeros caracteres sin partir palabras")},
    {"restWords", 2, "tn:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, cantidad"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Lo que queda tras leftWords")},
    {"reverse", 1, "t:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto al revés")},
};

extern const CarpetaFunciones FuncionesPartesTexto = {QT_TRANSLATE_NOOP("ZCCalculador", "Partes de un texto"), filas};
