#pragma once

#include <QTextStream>

#include <functional>

class ZCMapCaja;
struct Acceso;
struct Solucion;

/// Brings a server to the point where people can work with the sample solution: makes and installs what is not there
/// yet, and says so. Any step can have been the last one of an earlier try. `otra` makes another application over the
/// same records.
void Instala(const Acceso&, QTextStream& salida, const std::function<QList<ZCMapCaja*>(const Solucion&)>& otras = {});
