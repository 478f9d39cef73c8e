#pragma once

class Sesion;

/// Fills the tables of a new solution: taxes, articles, customers, and the business of the last ten weeks. All in one
/// transaction, so that a solution has all of it or nothing.
void PonRegistros(Sesion&);
bool TieneRegistros(const Sesion&);
