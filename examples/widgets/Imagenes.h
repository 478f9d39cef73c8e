#pragma once

#include "examples/widgets/PaletaOscura.h"
class QDir;
class QString;
class QWidget;

// How the programs that show widgets take pictures of them, with a display or without.

/// Platform and scale, which have to stand before Qt's application is made.
void PreparaPantalla(int argc, char* argv[]);
/// Everything that is queued or animated has come to rest.
void EsperaReposo(int milisegundos = 350);
/// Writes the picture; says why when that fails.
bool GuardaImagen(QWidget* widget, const QDir& dir, const QString& fichero);
