#include "core/kinds/Tabla.h"

bool IsEnablePropiedadTabla(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadTabla(int, ZCMapObjeto*) {}
void GetItemsPropiedadTabla(int, ZCMapObjeto*, ZCEnumList&) {}
void AutoCalculaPropiedadTabla(int, ZCMapObjeto*) {}

ZCMapObjeto* GetMapTablaDatosPadre(const ZCMapObjeto*) { return nullptr; }
void GetAllAscendientesTabla(const ZCMapObjeto*, QList<const ZCMapObjeto*>&) {}
unsigned int GetLongitudRegistro(const ZCMapObjeto*) { return 0; }
const QPalette* GetPaletaTabla(const ZCMapObjeto*) { return nullptr; }
void CalculaPostCabeceraTabla(const ZCMapObjeto*, QByteArray&) {}
QByteArray& DecodificaPostCabeceraTabla(QByteArray& bloque) { return bloque; }
