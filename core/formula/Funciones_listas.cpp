#include "core/formula/Funciones.h"

static const FuncionFormula filas[] = {
    {"list", 1, "vvvvvv:l", Pura, SinHacer,
     QT_TRANSLATE_NOOP("ZCCalculador", "valor1, valor2, valor3, valor4, valor5, valor6"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Forma una lista con varios valores")},
    {"listCount", 1, "l:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "lista"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Número de elementos")},
    {"listItem", 2, "ln:v", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "lista, posición"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Elemento que ocupa una posición")},
    {"listFind", 2, "lv:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "lista, valor"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Posición de un valor en la lista")},
    {"listAdd", 2, "lv:l", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "lista, valor"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Añade un elemento")},
    {"listSort", 1, "lc:l", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "lista, descendente"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Ordena la lista")},
    {"listUnion", 1, "ll:l", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "lista, otra"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Reúne dos listas sin repetidos")},
    {"listCommon", 2, "ll:l", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "lista, otra"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Elementos comunes a dos listas")},
    {"listMinus", 2, "ll:l", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "lista, otra"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Quita los elementos de otra lista")},
    {"listJoin", 2, "ltt:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "lista, separador, último"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Une la lista en un texto")},
    {"listSplit", 2, "tt:l", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, separador"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Parte un texto en una lista")},
    {"lookup", 3, "tllv:v", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "valor, claves, valores, otro"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Traduce una clave a su valor")},
    {"tier", 3, "vll:v", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "valor, límites, valores"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Valor del tramo en que cae: tarifas, tipos por fecha")},
};

extern const CarpetaFunciones FuncionesListas = {QT_TRANSLATE_NOOP("ZCCalculador", "Listas"), filas};
