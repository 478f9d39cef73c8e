#pragma once

#include <QColor>
#include <QImage>

class ZCMapCaja;

// The pictures of the solution are drawn, so that they are sharp in every size and a change is a change of text.

/// The icons and the logo, as drawings of a box.
void PonDibujos(ZCMapCaja*);

/// What an article looks like on a photo.
enum class Envase { Paquete, Lata, Cafetera, Molinillo, Taza, Libro };
QImage PintaArticulo(Envase, const QColor&);
