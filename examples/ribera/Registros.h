#pragma once

class Sesion;

/// Fills the tables of a new solution: taxes, articles, customers, and the business of the last ten weeks. All in one
/// transaction, so that a solution has all of it or nothing.
void PonRegistros(Sesion&);
/// Whether somebody has begun to write, be it the sample or people.
bool TieneRegistros(const Sesion&);
/// Nobody sells anything to the customers of a firm that has its own.
bool TieneClientesDeMuestra(const Sesion&);
