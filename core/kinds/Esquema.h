#pragma once

#include "core/model/ZCColor.h"
#include "core/model/ZCMapObjeto.h"

#include <QSizeF>

class QIcon;
class ZCImagen;

// A drawing of part of the data model.

// clang-format off
/// The properties, by index.
enum : int {
    Esquema_Icono, Esquema_Ancho, Esquema_Alto, Esquema_ColorFondo, Esquema_ImagenFondo, Esquema_Estilos,
    Esquema_NumeroPropiedades
};

inline const ZCIdentificadorRef& GetIconoEsquema(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Esquema_Icono); }
inline bool SetIconoEsquema(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Esquema_Icono, v); }
inline double GetAnchoEsquema(const ZCMapObjeto* o) { return o->Propiedad<double>(Esquema_Ancho); }
inline bool SetAnchoEsquema(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(Esquema_Ancho, v); }
inline double GetAltoEsquema(const ZCMapObjeto* o) { return o->Propiedad<double>(Esquema_Alto); }
inline bool SetAltoEsquema(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(Esquema_Alto, v); }
inline const ZCColor& GetColorFondoEsquema(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Esquema_ColorFondo); }
inline bool SetColorFondoEsquema(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Esquema_ColorFondo, v); }
inline const ZCIdentificadorRef& GetIDImagenFondoEsquema(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Esquema_ImagenFondo); }
inline bool SetIDImagenFondoEsquema(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Esquema_ImagenFondo, v); }

void GetIconoEsquema(const ZCMapObjeto*, QIcon&);
inline QSizeF GetSizeEsquema(const ZCMapObjeto* o) { return {GetAnchoEsquema(o), GetAltoEsquema(o)}; }
void SetSizeEsquema(ZCMapObjeto*, const QSizeF&);
const ZCImagen* GetImagenFondoEsquema(const ZCMapObjeto*);
/// The item that shows a table.
ZCMapObjeto* GetNodoTablaEnEsquema(const ZCMapObjeto*, const ZCIdentificadorRef& tabla);
ZCMapObjeto* GetNodoTablaEnEsquema(const ZCMapObjeto*, const ZCMapObjeto* tabla);
inline bool TieneNodoTablaEnEsquema(const ZCMapObjeto* o, const ZCIdentificadorRef& tabla) { return GetNodoTablaEnEsquema(o, tabla); }
inline bool TieneNodoTablaEnEsquema(const ZCMapObjeto* o, const ZCMapObjeto* tabla) { return GetNodoTablaEnEsquema(o, tabla); }
/// Appends the loaded schemas that show a table.
void GetAllEsquemasConNodoTabla(const ZCIdentificadorRef& tabla, bool sinPrivados, QList<const ZCMapObjeto*>&);
void GetAllEsquemasConNodoTabla(const ZCMapObjeto* tabla, bool sinPrivados, QList<const ZCMapObjeto*>&);
void AddEsquemasConNodoTabla(ZCMapCaja*, const ZCIdentificadorRef& tabla, bool sinPrivados, QList<const ZCMapObjeto*>&);
/// Appends the ways from one table to another through the tables of the schema, each a list of links, at most a
/// thousand; how many there are.
int GetSendaEntreTablas(const ZCMapObjeto*, const ZCMapObjeto* desde, const ZCMapObjeto* hasta, QList<QList<const ZCMapObjeto*>>& sendas);
/// The same through the tables of a list, each way begun by `senda`.
void BuscaSenda(const ZCMapObjeto* tabla, const ZCMapObjeto* hasta, const QList<const ZCMapObjeto*>& permitidas, QList<QList<const ZCMapObjeto*>>& sendas, QList<const ZCMapObjeto*>& senda);
// clang-format on

// Called by the object itself.
void OnInitEsquema(ZCMapObjeto*);
bool IsVisiblePropiedadEsquema(int, ZCMapObjeto*);
void GetItemsPropiedadEsquema(int, ZCMapObjeto*, ZCEnumList&);
