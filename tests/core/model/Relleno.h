#pragma once

#include <QByteArray>

class ZCContenedorMapObjetos;
class ZCMapObjeto;

/// Gives every property that is stored a value of its own, past all rules of the kind.
void Rellena(ZCMapObjeto*, int semilla = 1);
/// Creates filled sub-objects of every kind that may be made, down to `niveles` below the object.
void RellenaArbol(ZCMapObjeto*, int niveles);

/// The object stream, or of a box its container section.
QByteArray Guarda(const ZCMapObjeto&);
QByteArray GuardaSeccion(const ZCContenedorMapObjetos&);
