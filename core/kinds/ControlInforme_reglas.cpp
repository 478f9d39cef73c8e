#include "core/kinds/ControlInforme.h"

void OnInitControlInforme(ZCMapObjeto*) {}
bool IsEnablePropiedadControlInforme(int, ZCMapObjeto*) { return true; }
bool IsVisiblePropiedadControlInforme(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadControlInforme(int, ZCMapObjeto*) {}
void GetTablaPropiedadControlInforme(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadControlInforme(int, ZCMapObjeto*, ZCEnumList&) {}

void GetIdObjetosControlInforme(const ZCMapObjeto*, QList<ZCIdentificadorTotal>&) {}
void SetIdObjetosControlInforme(ZCMapObjeto*, const QList<ZCIdentificadorTotal>&) {}
ZCMapObjeto* GetMapObjetoInformeFinalControlInforme(const ZCMapObjeto*) { return nullptr; }
QRect GetRectPixelsControlInforme(const ZCMapObjeto*, int) { return {}; }
int GetAnchoPixelsControlInforme(const ZCMapObjeto*, int) { return 0; }
int GetAltoPixelsControlInforme(const ZCMapObjeto*, int) { return 0; }
int GetXPixelsControlInforme(const ZCMapObjeto*, int) { return 0; }
int GetYPixelsControlInforme(const ZCMapObjeto*, int) { return 0; }
bool SetAnchoPixelsControlInforme(ZCMapObjeto*, int, int) { return false; }
bool SetAltoPixelsControlInforme(ZCMapObjeto*, int, int) { return false; }
bool SetXPixelsControlInforme(ZCMapObjeto*, int, int) { return false; }
bool SetYPixelsControlInforme(ZCMapObjeto*, int, int) { return false; }
int GetAlineamientoQtControlInforme(const ZCMapObjeto*) { return 0; }
const ZCImagen* GetImagenDibujoControlInforme(const ZCMapObjeto*) { return nullptr; }
