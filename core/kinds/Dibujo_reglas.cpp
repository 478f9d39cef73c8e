#include "core/kinds/Dibujo.h"

#include <QIcon>

void GetIconoDibujo(const ZCMapObjeto* dibujo, QIcon& icono)
{
    icono = QIcon(QPixmap::fromImage(GetImagenDibujo(dibujo)->GetImage()));
}
