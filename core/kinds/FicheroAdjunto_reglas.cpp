#include "core/kinds/FicheroAdjunto.h"

void OnInitFicheroAdjunto(ZCMapObjeto*) {}
bool IsEnablePropiedadFicheroAdjunto(int, ZCMapObjeto*) { return true; }
void GetItemsPropiedadFicheroAdjunto(int, ZCMapObjeto*, ZCEnumList&) {}

void GetFicherosAdjuntosDeLaCaja(const ZCMapCaja*, short, unsigned char, QStringList&) {}
