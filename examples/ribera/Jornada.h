#pragma once

#include "core/values/ZCDato.h"

#include <QTextStream>

struct Acceso;

/// What a day of work did, to be compared with what the records say.
struct Resumen
{
    QStringList facturas; ///< the numbers of those issued
    QString cobrada;
    QString recontado;
    ZCDecimal pendiente;
};

/// Has the server run a function of the solution.
ZCDato Ejecuta(const Acceso&, const char* funcion, const QList<ZCDato>& parametros);

/// A day of the company: the server runs the functions of the solution, and what happened is told.
Resumen Trabaja(const Acceso&, QTextStream& salida);
