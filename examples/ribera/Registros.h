#pragma once

#include "examples/ribera/Sesion.h"

/// Fills the tables of a new solution: taxes, articles, customers, and the business of the last ten weeks. All in one
/// transaction, so that a solution has all of it or nothing.
void PonRegistros(Sesion&);
/// Whether somebody has begun to write, be it the sample or people.
bool TieneRegistros(const Sesion&);
/// The sample's own customers, their invoices, or its articles: those of people who work beside it are left alone.
QList<Ficha> LeeDeMuestra(const Sesion&, const char* tabla, const char* indice);
/// Whether the sample still has a customer, and something to sell. A firm with its own records works for itself.
bool EsDeMuestra(const Sesion&);
