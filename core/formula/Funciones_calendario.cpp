#include "core/formula/Funciones.h"

static const FuncionFormula filas[] = {
    {"isWorkday", 1, "dlt:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "fecha, festivos, descanso"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si es día laborable")},
    {"workdays", 2, "ddlt:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "desde, hasta, festivos, descanso"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Días laborables entre dos fechas")},
    {"addWorkdays", 2, "dnlt:d", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "fecha, días, festivos, descanso"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Suma días laborables")},
    {"nextWorkday", 1, "dlt:d", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "fecha, festivos, descanso"),
     QT_TRANSLATE_NOOP("ZCCalculador", "La fecha o, si no es laborable, el siguiente que lo sea")},
    {"easter", 1, "n:d", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "año"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Domingo de Pascua")},
    {"nextAnniversary", 1, "dd:d", Impura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "fecha, desde"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Próximo aniversario o cumpleaños")},
    {"dueDate", 2, "dnl:d", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "fecha, días, díasPago"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Vencimiento con días fijos de pago")},
    {"overlapDays", 4, "dddd:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "desde1, hasta1, desde2, hasta2"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Días comunes a dos periodos")},
    {"commercialDays", 2, "dd:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "desde, hasta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Días con meses de 30 (año de 360)")},
};

extern const CarpetaFunciones FuncionesCalendario = {QT_TRANSLATE_NOOP("ZCCalculador", "Calendario y plazos"), filas};
