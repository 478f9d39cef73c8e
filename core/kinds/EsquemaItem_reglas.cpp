#include "core/kinds/EsquemaItem.h"

void OnInitEsquemaItem(ZCMapObjeto*) {}
bool IsVisiblePropiedadEsquemaItem(int, ZCMapObjeto*) { return true; }
void GetItemsPropiedadEsquemaItem(int, ZCMapObjeto*, ZCEnumList&) {}

void SetPointEsquemaItem(ZCMapObjeto*, const QPointF&) {}
void SetRectEsquemaItem(ZCMapObjeto*, const QRectF&) {}
void GetIconoEsquemaItem(const ZCMapObjeto*, QIcon&) {}
QByteArray GetImagenSvgEsquemaItem(const ZCMapObjeto*) { return {}; }
