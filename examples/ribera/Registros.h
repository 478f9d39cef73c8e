#pragma once

class Sesion;

/// Fills the tables of a new solution: taxes, articles, customers, and the business of the last ten weeks. All in one
/// transaction, so that a solution has all of it or nothing.
void PonRegistros(Sesion&);
/// Whether somebody has begun to write, be it the sample or people.
bool TieneRegistros(const Sesion&);
/// Whether the sample still has a customer, and something to sell. A firm with its own records works for itself.
bool EsDeMuestra(const Sesion&);
