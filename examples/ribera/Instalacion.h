#pragma once

#include <QTextStream>

struct Acceso;

/// Brings a server to the point where people can work with the sample solution: makes and installs what is not there
/// yet, and says so. Any step can have been the last one of an earlier try.
void Instala(const Acceso&, QTextStream& salida);
