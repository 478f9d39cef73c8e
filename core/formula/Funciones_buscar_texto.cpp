#include "core/formula/Funciones.h"

static const FuncionFormula filas[] = {
    {"find", 2, "ttn:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, buscado, desde"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Posición de un texto dentro de otro")},
    {"contains", 2, "tt:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, buscado"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si contiene un texto, sin mirar acentos")},
    {"hasWords", 2, "tt:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, palabras"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si contiene todas las palabras, en cualquier orden")},
    {"sameText", 2, "tt:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, otro"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Compara sin mayúsculas ni acentos")},
    {"sortKey", 1, "t:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Clave para ordenar alfabéticamente")},
    {"similarity", 2, "tt:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, otro"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Parecido entre dos textos (0 a 100)")},
    {"matches", 2, "tt:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, patrón"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si cumple una expresión regular")},
    {"extract", 2, "ttn:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, patrón, grupo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Extrae lo que cumple una expresión regular")},
    {"replace", 3, "ttt:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, buscado, nuevo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Cambia un texto por otro")},
    {"replacePattern", 3, "ttt:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, patrón, nuevo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Cambia lo que cumple una expresión regular")},
    {"onlyDigits", 1, "t:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Deja solo las cifras")},
};

extern const CarpetaFunciones FuncionesBuscarTexto = {QT_TRANSLATE_NOOP("ZCCalculador", "Buscar y cambiar textos"),
                                                      filas};
