#include "core/formula/Funciones.h"

static const FuncionFormula filas[] = {
    {"serverIp", 0, ":t", Impura, SinHacer, "", QT_TRANSLATE_NOOP("ZCCalculador", "Dirección IP del servidor")},
    {"clientIp", 0, ":t", Impura, SinHacer, "", QT_TRANSLATE_NOOP("ZCCalculador", "Dirección IP de este equipo")},
    {"machineName", 0, ":t", Impura, SinHacer, "", QT_TRANSLATE_NOOP("ZCCalculador", "Nombre de este equipo")},
    {"languageCode", 0, ":t", Impura, SinHacer, "", QT_TRANSLATE_NOOP("ZCCalculador", "Código del idioma en uso")},
    {"systemPath", 1, "t:t", Impura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "lugar"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Carpeta del sistema")},
    {"fileName", 1, "t:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "ruta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Nombre de un fichero")},
    {"fileExtension", 1, "t:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "ruta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Extensión de un fichero")},
    {"fileFolder", 1, "t:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "ruta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Carpeta de un fichero")},
    {"joinPath", 2, "tt:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "carpeta, nombre"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Ruta de un nombre en una carpeta")},
    {"safeFileName", 1, "tt:t", Pura, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "texto, relleno"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Nombre de fichero válido")},
    {"existsFile", 1, "t:n", Externa, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "ruta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si existe un fichero")},
    {"fileSize", 1, "t:n", Externa, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "ruta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Tamaño de un fichero en bytes")},
    {"fileDate", 1, "t:m", Externa, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "ruta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Fecha y hora de un fichero")},
    {"readText", 1, "tt:t", Externa, SinHacer, QT_TRANSLATE_NOOP("ZCCalculador", "ruta, codificación"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Contenido de un fichero de texto")},
};

extern const CarpetaFunciones FuncionesSistema = {QT_TRANSLATE_NOOP("ZCCalculador", "Sistema y ficheros"), filas};
