#include "core/formula/Funciones.h"

static const FuncionFormula filas[] = {
    {"upper", 1, "t:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto en mayúsculas")},
    {"lower", 1, "t:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto en minúsculas")},
    {"capitalize", 1, "t:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Nombres propios: iniciales en mayúscula")},
    {"trim", 1, "t:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Quita espacios sobrantes")},
    {"padLeft", 2, "tnt:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, ancho, relleno"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Rellena por la izquierda hasta un ancho")},
    {"padRight", 2, "tnt:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, ancho, relleno"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Rellena por la derecha hasta un ancho")},
    {"removeAccents", 1, "t:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Quita los acentos")},
    {"char", 1, "n:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "código"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Carácter de un código")},
    {"charCode", 1, "t:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Código del primer carácter")},
    {"plural", 3, "ntt:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "cantidad, singular, plural"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Cantidad con su nombre: 1 día, 3 días")},
    {"fill", 2, "tttttt:t", Pura, SinHacer,
     QT_TRANSLATE_NOOP("ZCCalculador", "plantilla, valor1, valor2, valor3, valor4, valor5"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Rellena una plantilla")},
    {"applyMask", 2, "tt:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, máscara"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Da forma a un código: teléfono, cuenta")},
};

extern const CarpetaFunciones FuncionesPresentarTexto = {QT_TRANSLATE_NOOP("ZCCalculador", "Presentar textos"), filas};
