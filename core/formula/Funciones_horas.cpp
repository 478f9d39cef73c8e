#include "core/formula/Funciones.h"

static const FuncionFormula filas[] = {
    {"now", 0, ":m", Impura, SinHacer, "", QT_TRANSLATE_NOOP("ZCCalculador", "Fecha y hora actuales")},
    {"time", 2, "nnn:h", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "hora, minuto, segundo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Hora a partir de horas, minutos y segundos")},
    {"dateTime", 2, "dh:m", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "fecha, hora"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Une fecha y hora")},
    {"hour", 1, "h:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "hora"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Horas, de 0 a 23")},
    {"minute", 1, "h:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "hora"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Minutos, de 0 a 59")},
    {"second", 1, "h:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "hora"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Segundos, de 0 a 59")},
    {"addTime", 2, "innn:i", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "valor, horas, minutos, segundos"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Suma horas, minutos y segundos")},
    {"minutesBetween", 2, "ii:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "desde, hasta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Minutos entre dos horas")},
    {"overlapMinutes", 4, "iihh:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "entrada, salida, desde, hasta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Minutos de un turno en una franja: nocturnidad")},
    {"roundTime", 2, "in:i", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "valor, minutos"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Redondea la hora: fichajes")},
    {"durationText", 1, "n:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "minutos"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Minutos como horas:minutos")},
    {"durationMinutes", 1, "t:n", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Horas:minutos en minutos")},
    {"changeZone", 3, "mtt:m", Impura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "valor, deZona, aZona"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Cambia de zona horaria")},
};

extern const CarpetaFunciones FuncionesHoras = {QT_TRANSLATE_NOOP("ZCCalculador", "Horas y duraciones"), filas};
