#pragma once

#include "core/model/ZCMapObjeto.h"

class ZCImagen;

// A fixed list of coded items, kept in the project instead of in records.

// clang-format off
// A pointer to a static table has two fields of its own: the name and the icon of the item it points to.
ZCIdentificadorPrimario GetIdentificadorCampoNombreTablaEstatica();
QString GetNombreCampoNombreTablaEstatica();
ZCIdentificadorPrimario GetIdentificadorCampoIconoTablaEstatica();
QString GetNombreCampoIconoTablaEstatica();
/// In the current language; empty for an item that the table does not hold.
QString GetNombreItemTablaEstatica(const ZCMapObjeto*, const ZCIdentificadorPrimario& codigo);
const ZCImagen* GetImagenItemTablaEstatica(const ZCMapObjeto*, const ZCIdentificadorPrimario& codigo);
/// Of a column of the editor of items: "NAME" or "ID".
void GetMimeSourceIcosItemTablaEstatica(const QString& columna, QString& ruta);
// clang-format on
