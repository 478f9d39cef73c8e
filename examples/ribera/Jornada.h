#pragma once

#include "core/values/ZCDato.h"

#include <QTextStream>

#include <functional>

struct Acceso;

/// What a day of work did, to be compared with what the records say.
struct Resumen
{
    QStringList facturas; ///< the numbers of those issued
    QString cobrada;
    QString recontado; ///< nothing when all shelves are empty
    ZCDecimal pendiente;
};

/// Has the server run a function of the solution.
ZCDato Ejecuta(const Acceso&, const char* funcion, const QList<ZCDato>& parametros);

/// A day of the company: the server runs the functions of the solution, and what happened is told. What people have
/// begun stays as it is, and a firm of its own has nothing done for it. Throws an Aviso, and has written nothing when
/// the solution lacks what the day reads.
Resumen Trabaja(const Acceso&, QTextStream& salida);
/// Runs a function of the solution with values for its parameters.
using LlamaFuncion = std::function<ZCDato(const char* funcion, const QList<ZCDato>& parametros)>;
/// The same day, with the functions run elsewhere.
Resumen Trabaja(const Acceso&, QTextStream& salida, const LlamaFuncion& ejecuta);
