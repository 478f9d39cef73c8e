/*
 * Converts between the label's pixmap and the picture objects of scripts.
 */
#include "clientgui/forms/widgets/ZLabel.h"

#include "core/model/ZCImagen.h"

// Each call makes another copy, which a later setImage doesn't change.
QObject* ZLabel::image() { return new ZCImagen(pixmap(Qt::ReturnByValue).toImage(), this); }

void ZLabel::setImage(ZCImagen* pImage) { setPixmap(pImage ? QPixmap::fromImage(pImage->GetImage()) : QPixmap()); }

#include "moc_ZLabel.cpp"
