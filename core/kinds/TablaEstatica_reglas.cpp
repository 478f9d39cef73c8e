#include "core/kinds/TablaEstatica.h"

ZCIdentificadorPrimario GetIdentificadorCampoNombreTablaEstatica() { return {}; }
QString GetNombreCampoNombreTablaEstatica() { return {}; }
ZCIdentificadorPrimario GetIdentificadorCampoIconoTablaEstatica() { return {}; }
QString GetNombreCampoIconoTablaEstatica() { return {}; }
QString GetNombreItemTablaEstatica(const ZCMapObjeto*, const ZCIdentificadorPrimario&) { return {}; }
const ZCImagen* GetImagenItemTablaEstatica(const ZCMapObjeto*, const ZCIdentificadorPrimario&) { return nullptr; }
void GetMimeSourceIcosItemTablaEstatica(const QString&, QString&) {}
