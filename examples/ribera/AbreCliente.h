#pragma once

#include "examples/ribera/Sesion.h"

#include <QTextStream>

/// Opens a client, signed in, and waits until it is closed. `idioma` is "es_ES" or "en_US". `aplicacion` says which
/// one, when there are several, and to the development environment which solution. Throws an Aviso.
void AbreCliente(const QString& programa, const Acceso&, QTextStream& salida, const QString& idioma,
                 const QString& aplicacion = {}, bool depura = false);
