/*
 * Gives typed access to the stored properties of a schema item on top of the generic ZCMapObjeto.
 * The basic accessors pair an index of the enum with the C++ type of that row in the property
 * table, so index, row and type have to change together. Other helpers join several properties
 * into a point or a rectangle, or read the shared object property as an image. Tipo decides which
 * of the other properties matter.
 */
#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCColor.h"
#include "core/model/ZCFont.h"
#include "core/model/ZCMapObjeto.h"

#include <QPointF>
#include <QRectF>

class QIcon;

// One item of a schema: a text, a picture, a table or a process.

enum EMITipoEsquemaItem : int { esqTexto = 0, esqDibujo, esqTabla, esqProceso, esqImagenSvg };
// The extern declaration gives the constexpr table external linkage; without it the definition
// would be local to its own source file and GetDescripcionTipoEsquemaItem could not link to it.
extern const ZCNombresEnum _apszMOEsquemaItemTipos;

// clang-format off
/// The properties, by index.
enum : int {
    // Each value is a row number in _aMapPropiedadesEsquemaItem, so a name inserted here needs its
    // row at the same place, and stored objects feel the shift.
    EsquemaItem_Tipo, EsquemaItem_PosicionX, EsquemaItem_PosicionY, EsquemaItem_PosicionZ, EsquemaItem_Tabla,
    EsquemaItem_Dibujo, EsquemaItem_Proceso, EsquemaItem_Objeto, EsquemaItem_Ancho, EsquemaItem_Alto,
    EsquemaItem_Fuente, EsquemaItem_ColorFuente, EsquemaItem_ColorFondo, EsquemaItem_ColorLinea,
    EsquemaItem_GrosorLinea, EsquemaItem_Estilos,
    EsquemaItem_NumeroPropiedades
};

// The row is tdInt8, hence the read as qint8 before the cast. The cast checks no range: a stored
// number outside 0 to 4 comes back as a value without a name.
inline EMITipoEsquemaItem GetTipoEsquemaItem(const ZCMapObjeto* o) { return EMITipoEsquemaItem(o->Propiedad<qint8>(EsquemaItem_Tipo)); }
// Narrowed to the stored width; the largest type, esqImagenSvg, is 4 and fits.
inline bool SetTipoEsquemaItem(ZCMapObjeto* o, EMITipoEsquemaItem v) { return o->SetDataPropiedad(EsquemaItem_Tipo, qint8(v)); }
inline double GetXEsquemaItem(const ZCMapObjeto* o) { return o->Propiedad<double>(EsquemaItem_PosicionX); }
inline bool SetXEsquemaItem(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(EsquemaItem_PosicionX, v); }
inline double GetYEsquemaItem(const ZCMapObjeto* o) { return o->Propiedad<double>(EsquemaItem_PosicionY); }
inline bool SetYEsquemaItem(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(EsquemaItem_PosicionY, v); }
inline double GetZEsquemaItem(const ZCMapObjeto* o) { return o->Propiedad<double>(EsquemaItem_PosicionZ); }
inline bool SetZEsquemaItem(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(EsquemaItem_PosicionZ, v); }
inline const ZCIdentificadorRef& GetTablaEsquemaItem(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(EsquemaItem_Tabla); }
inline bool SetTablaEsquemaItem(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(EsquemaItem_Tabla, v); }
inline const ZCIdentificadorRef& GetDibujoEsquemaItem(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(EsquemaItem_Dibujo); }
inline bool SetDibujoEsquemaItem(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(EsquemaItem_Dibujo, v); }
inline const ZCIdentificadorRef& GetProcesoEsquemaItem(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(EsquemaItem_Proceso); }
inline bool SetProcesoEsquemaItem(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(EsquemaItem_Proceso, v); }
// Takes a total identifier, which carries the kind beside the reference, because the object may be
// a view on a table item or a moSvg on an image item.
inline bool SetIDObjetoPVCEsquemaItem(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(EsquemaItem_Objeto, v); }
inline double GetAnchoEsquemaItem(const ZCMapObjeto* o) { return o->Propiedad<double>(EsquemaItem_Ancho); }
inline bool SetAnchoEsquemaItem(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(EsquemaItem_Ancho, v); }
inline double GetAltoEsquemaItem(const ZCMapObjeto* o) { return o->Propiedad<double>(EsquemaItem_Alto); }
inline bool SetAltoEsquemaItem(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(EsquemaItem_Alto, v); }
inline const ZCFont& GetFuenteEsquemaItem(const ZCMapObjeto* o) { return o->Propiedad<ZCFont>(EsquemaItem_Fuente); }
inline bool SetFuenteEsquemaItem(ZCMapObjeto* o, const ZCFont& v) { return o->SetDataPropiedad(EsquemaItem_Fuente, v); }
inline const ZCColor& GetColorFuenteEsquemaItem(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(EsquemaItem_ColorFuente); }
inline bool SetColorFuenteEsquemaItem(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(EsquemaItem_ColorFuente, v); }
inline const ZCColor& GetColorFondoEsquemaItem(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(EsquemaItem_ColorFondo); }
inline bool SetColorFondoEsquemaItem(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(EsquemaItem_ColorFondo, v); }
inline const ZCColor& GetColorLineaEsquemaItem(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(EsquemaItem_ColorLinea); }
inline bool SetColorLineaEsquemaItem(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(EsquemaItem_ColorLinea, v); }
inline double GetGrosorLineaEsquemaItem(const ZCMapObjeto* o) { return o->Propiedad<double>(EsquemaItem_GrosorLinea); }
inline bool SetGrosorLineaEsquemaItem(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(EsquemaItem_GrosorLinea, v); }

inline const ZCIdentificadorTotal& GetIDObjetoPVCEsquemaItem(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(EsquemaItem_Objeto); }
// The type is the position in the list of names: esqTabla is 2 and picks the third.
inline QString GetDescripcionTipoEsquemaItem(EMITipoEsquemaItem v) { return _apszMOEsquemaItemTipos.Texto(v); }
inline QPointF GetPointEsquemaItem(const ZCMapObjeto* o) { return {GetXEsquemaItem(o), GetYEsquemaItem(o)}; }
// Sets X and Y; Z and the size stay as they are.
void SetPointEsquemaItem(ZCMapObjeto*, const QPointF&);
// X and Y are the top left corner: an item at 10, 20 with a size of 300 by 200 reaches to 310,
// 220.
inline QRectF GetRectEsquemaItem(const ZCMapObjeto* o) { return {GetXEsquemaItem(o), GetYEsquemaItem(o), GetAnchoEsquemaItem(o), GetAltoEsquemaItem(o)}; }
void SetRectEsquemaItem(ZCMapObjeto*, const QRectF&);
void GetIconoEsquemaItem(const ZCMapObjeto*, QIcon&);
// Meaningful for an esqImagenSvg item. On a table item the same property names a view, and the
// kind is not checked here.
inline const ZCIdentificadorRef& GetSvgEsquemaItem(const ZCMapObjeto* o) { return GetIDObjetoPVCEsquemaItem(o); }
// Adds the kind moSvg, which the bare reference lacks.
inline bool SetSvgEsquemaItem(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return SetIDObjetoPVCEsquemaItem(o, ZCIdentificadorTotal(moSvg, v)); }
// Empty when the reference leads to no object.
QByteArray GetImagenSvgEsquemaItem(const ZCMapObjeto*);
// clang-format on

// Called by the object itself.
void OnInitEsquemaItem(ZCMapObjeto*);
// The first argument of both hooks is a property index from the enum above.
bool IsVisiblePropiedadEsquemaItem(int, ZCMapObjeto*);
void GetItemsPropiedadEsquemaItem(int, ZCMapObjeto*, ZCEnumList&);
