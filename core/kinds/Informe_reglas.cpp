#include "core/kinds/Informe.h"

void OnInitInforme(ZCMapObjeto*) {}
bool IsVisiblePropiedadInforme(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadInforme(int, ZCMapObjeto*) {}
void GetTablaPropiedadInforme(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadInforme(int, ZCMapObjeto*, ZCEnumList&) {}

QString GetDescripcionPaperSizeInforme(const ZCMapObjeto*) { return {}; }
int GetResolucionQtInforme(const ZCMapObjeto*) { return 0; }
int GetOrientacionQtInforme(const ZCMapObjeto*) { return 0; }
int GetPaperSizeQtInforme(const ZCMapObjeto*) { return 0; }
int GetModoPrintPreviewQtInforme(const ZCMapObjeto*) { return 0; }
int GetZoomPrintPreviewQtInforme(const ZCMapObjeto*) { return 0; }
const ZCImagen* GetImagenDibujoFondoInforme(const ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* CreaSeccionInforme(ZCMapObjeto*, EMITipoSeccionInforme, const ZCIdentificadorPrimario&) { return nullptr; }
int CalculaAnchoInforme(const ZCMapObjeto*) { return 0; }
bool BuscaSeccionesInforme(const ZCMapObjeto*, EMITipoSeccionInforme, QList<ZCMapObjeto*>&,
                           const ZCIdentificadorPrimario&)
{
    return false;
}
bool GetSeccionesInforme(const ZCMapObjeto*, EMITipoSeccionInforme, QList<ZCMapObjeto*>&, int) { return false; }
