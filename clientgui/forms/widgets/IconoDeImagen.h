#pragma once

#include "core/model/ZCImagen.h"

#include <QIcon>
#include <QPixmap>

/// None for a null picture.
inline QIcon IconoDeImagen(const ZCImagen* imagen)
{
    return imagen && !imagen->isNull() ? QIcon(QPixmap::fromImage(imagen->GetImage())) : QIcon();
}
