#pragma once

#include <QList>

/// Turns the rows of a model into others one by one, so that selection and position in its views survive. Rows that
/// stay keep their order. `quita` and `pone` are told the row.
template<class Clave, class Quita, class Pone>
void IgualaFilas(QList<Clave> filas, const QList<Clave>& nuevas, const Quita& quita, const Pone& pone)
{
    for (int i = filas.size() - 1; i >= 0; --i) {
        if (nuevas.contains(filas.at(i)))
            continue;
        quita(i);
        filas.removeAt(i);
    }
    for (int i = 0; i < nuevas.size(); ++i) {
        if (i < filas.size() && filas.at(i) == nuevas.at(i))
            continue;
        pone(i);
        filas.insert(i, nuevas.at(i));
    }
}
