#pragma once

#include <QTextStream>

#include <functional>

class ZCMapCaja;
struct Acceso;
struct Solucion;

/// Whether people can work with a solution on this server, the sample or another one. Throws an Aviso if it lets us not
/// in.
bool EstaInstalada(const Acceso&);
/// Brings a server to the point where people can work with the sample solution: makes and installs what is not there
/// yet, and says so. Any step can have been the last one of an earlier try. What people have made of it stays as it is.
/// `otras` gets the boxes before they are installed, and may make others over the same records.
void Instala(const Acceso&, QTextStream& salida, const std::function<QList<ZCMapCaja*>(const Solucion&)>& otras = {});
