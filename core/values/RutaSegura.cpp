/*
 * Checks the whole name before `ruta` is written, then joins both with a single slash: "a" and
 * "a/" with "b" give "a/b", an empty folder gives "b".
 */
#include "core/values/RutaSegura.h"

bool RutaSegura(const QString& carpeta, const QString& nombre, QString& ruta)
{
    if (nombre.isEmpty() || nombre == QLatin1String(".") || nombre == QLatin1String(".."))
        return false;
    for (const QChar c : nombre)
        if (c == QLatin1Char('/') || c == QLatin1Char('\\') || c.isNull())
            return false;
    ruta = carpeta.endsWith(QLatin1Char('/')) || carpeta.isEmpty() ? carpeta + nombre
                                                                   : carpeta + QLatin1Char('/') + nombre;
    return true;
}
