#include "core/formula/Funciones.h"

static const FuncionFormula filas[] = {
    {"isNif", 1, "t:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si es un NIF, NIE o CIF correcto")},
    {"nifLetter", 1, "t:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "número"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Letra de un DNI o NIE")},
    {"isVatNumber", 1, "tt:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, país"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si es un NIF-IVA europeo")},
    {"isIban", 1, "t:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si es un IBAN correcto")},
    {"makeIban", 2, "tt:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "país, cuenta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "IBAN de una cuenta nacional")},
    {"creditorId", 1, "ttt:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "nif, sufijo, país"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Identificador de acreedor para recibos")},
    {"isEan", 1, "t:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si es un código EAN o GTIN correcto")},
    {"eanDigit", 1, "t:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Dígito de control de un código EAN o GTIN")},
    {"isLuhn", 1, "t:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si es un número de tarjeta correcto (Luhn)")},
    {"isSocialSecurity", 1, "t:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si es un número de afiliación correcto")},
    {"isEmail", 1, "t:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si es una dirección de correo")},
    {"phoneNumber", 1, "tt:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, prefijo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Teléfono en forma internacional")},
    {"provinceName", 1, "t:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "códigoPostal"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Provincia de un código postal")},
    {"gs1Field", 2, "tt:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "código, campo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Dato de una etiqueta logística: lote, caducidad")},
};

extern const CarpetaFunciones FuncionesCodigos = {QT_TRANSLATE_NOOP("ZCCalculador", "Documentos y códigos"), filas};
