/*
 * Gives typed access to a report control, which is not a class of its own but a ZCMapObjeto whose
 * values sit in numbered properties. The enums fix the stored numbers and the property indexes;
 * the inline getters and setters convert between those stored types and the ones callers use.
 * Measures are kept in hundredths of an inch, and the pixel functions convert them for a given
 * dpi. The five object slots form a chain that leads to a sub-report, and the functions declared
 * last are the rules that keep the chain and the visible properties consistent with the type of
 * control.
 */
#pragma once

#include "core/kinds/Comun.h"
#include "core/kinds/Enumeraciones.h"
#include "core/model/ZCColor.h"
#include "core/model/ZCFont.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

#include <QRect>

// A forward declaration is enough, as only a pointer to it appears below.
class ZCImagen;

// One item printed in a section. Measures are hundredths of an inch.

/// What a control prints.
enum EMITipoControlInforme : int {
    // The values are stored in the object as a qint8, and they also serve as positions in the name
    // and icon lists and as bit numbers in the sets of types used by the visibility rule.
    // Inserting a type in the middle would change the meaning of stored controls.
    tciTexto = 0,
    tciTextoEnriquecido,
    tciDibujoEstatico,
    tciCampoDibujo,
    tciFigura,
    tciSubInforme,
    tciCodigoDeBarras,
    // The upper bound of the range check in IsVisiblePropiedadControlInforme. A type added after
    // this one must also become the bound there, or its controls would show just the properties
    // common to all types.
    tciSecuenciaDeEscape
};
// This extern also gives the constexpr definition external linkage, so the defining file has to
// include this header.
extern const ZCNombresEnum _apszMOControlInformeTipos;

// The shape drawn by a tciFigura control. The numbers are stored and index the list of names, so
// the order is fixed.
enum ETipoDeFigura : int {
    figLineaHorizontal = 0,
    figLineaVertical,
    figRectangulo,
    figRectanguloRedondeado,
    figElipse
};
extern const ZCNombresEnum _apszMOControlInformeTiposDeFigura;

// The symbology of a tciCodigoDeBarras control, stored as a number like the other enums.
enum EMITipoBarCode : int {
    barEan13 = 0,
    barEan8,
    barUPC,
    barCode39,
    barCode39ext,
    barInterleaved25,
    barCodabar,
    barCode128,
    barCode11,
    // Not a type but the count of them, 9, against which the list of names is checked at compile
    // time. It has to stay last, and it has no name of its own to look up.
    barNumeroDeTipos
};
extern const ZCNombresEnum _apszMOControlInformeTiposBarCode;

// clang-format off
/// The properties, by index.
enum : int {
    // Each constant is the position of a row in the property table, starting with
    // ControlInforme_Tipo at 0. A constant out of step with its row would make the accessors below
    // read another property, perhaps with the wrong C++ type.
    ControlInforme_Tipo, ControlInforme_Ancho, ControlInforme_Alto, ControlInforme_PosicionX,
    ControlInforme_PosicionY, ControlInforme_Contenido, ControlInforme_CampoObjetoTexto,
    ControlInforme_CampoObjetoDibujo, ControlInforme_Dibujo, ControlInforme_CondicionVisible,
    ControlInforme_ColorFondo, ControlInforme_ColorPrimerPlano, ControlInforme_ColorBase, ControlInforme_ColorTexto,
    ControlInforme_FondoOpaco, ControlInforme_TamanoBorde, ControlInforme_BordeIzquierdo, ControlInforme_BordeDerecho,
    ControlInforme_BordeArriba, ControlInforme_BordeAbajo, ControlInforme_Fuente,
    ControlInforme_AlineamientoHorizontal, ControlInforme_AlineamientoVertical, ControlInforme_Multilineas,
    ControlInforme_Orientacion, ControlInforme_AlturaVariable, ControlInforme_PuedePartirse,
    ControlInforme_EvitarSerUltimoAlPartirSeccion, ControlInforme_AspectoDibujo, ControlInforme_TipoFigura,
    // The five object slots must stay consecutive and in this order: the rules walk them with i +
    // 1 and i - 1, and the slot accessors count from ControlInforme_Objeto1.
    ControlInforme_TamanoLinea, ControlInforme_Objeto1, ControlInforme_Objeto2, ControlInforme_Objeto3,
    ControlInforme_Objeto4, ControlInforme_Objeto5, ControlInforme_TipoCodigoBarras, ControlInforme_Zoom,
    ControlInforme_EstilosAvanzados,
    // The number of properties, 39, as the last index is 38. It must remain the final entry.
    ControlInforme_NumeroPropiedades
};

// The template argument follows the type declared in the property table, here tdInt8 and qint8.
// The cast to the enum does not check the range, so code that depends on a valid type has to test
// it, as IsVisiblePropiedadControlInforme does.
inline EMITipoControlInforme GetTipoControlInforme(const ZCMapObjeto* o) { return EMITipoControlInforme(o->Propiedad<qint8>(ControlInforme_Tipo)); }
// The other setters follow the same pattern: convert to the stored type, then hand back the result
// of SetDataPropiedad.
inline bool SetTipoControlInforme(ZCMapObjeto* o, EMITipoControlInforme v) { return o->SetDataPropiedad(ControlInforme_Tipo, qint8(v)); }
inline int GetAnchoControlInforme(const ZCMapObjeto* o) { return o->Propiedad<quint16>(ControlInforme_Ancho); }
// The stored width is a quint16, so the range is 0 to 65535, or 655.35 inches. The cast wraps
// outside it: 65536 would be stored as 0 and -1 as 65535. Height and position follow the same
// rule, so callers must keep them within range.
inline bool SetAnchoControlInforme(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(ControlInforme_Ancho, quint16(v)); }
inline int GetAltoControlInforme(const ZCMapObjeto* o) { return o->Propiedad<quint16>(ControlInforme_Alto); }
inline bool SetAltoControlInforme(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(ControlInforme_Alto, quint16(v)); }
inline int GetXControlInforme(const ZCMapObjeto* o) { return o->Propiedad<quint16>(ControlInforme_PosicionX); }
// The position cannot be negative either; a control dragged beyond the left edge or the top has to
// be limited to 0 before the call.
inline bool SetXControlInforme(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(ControlInforme_PosicionX, quint16(v)); }
inline int GetYControlInforme(const ZCMapObjeto* o) { return o->Propiedad<quint16>(ControlInforme_PosicionY); }
inline bool SetYControlInforme(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(ControlInforme_PosicionY, quint16(v)); }
// Tests the formula for emptiness, without evaluating it.
inline bool TieneContenidoControlInforme(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(ControlInforme_Contenido).isEmpty(); }
// Hands out a reference, not a copy. A caller that needs the old formula after setting a new one
// should copy it first.
inline const ZCFormula& GetContenidoControlInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(ControlInforme_Contenido); }
inline bool SetContenidoControlInforme(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(ControlInforme_Contenido, v); }
// Belongs to tciTextoEnriquecido, whose text comes from this formula property and not from
// ControlInforme_Contenido.
inline bool TieneCampoObjetoTextoControlInforme(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(ControlInforme_CampoObjetoTexto).isEmpty(); }
inline const ZCFormula& GetCampoObjetoTextoControlInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(ControlInforme_CampoObjetoTexto); }
inline bool SetCampoObjetoTextoControlInforme(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(ControlInforme_CampoObjetoTexto, v); }
// The formula of a tciCampoDibujo control; a tciDibujoEstatico uses the reference in
// ControlInforme_Dibujo instead.
inline bool TieneCampoDibujoControlInforme(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(ControlInforme_CampoObjetoDibujo).isEmpty(); }
inline const ZCFormula& GetCampoDibujoControlInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(ControlInforme_CampoObjetoDibujo); }
inline bool SetCampoDibujoControlInforme(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(ControlInforme_CampoObjetoDibujo, v); }
// A ZCIdentificadorRef, because the table fixes the kind of object to moDibujo. The object slots
// use ZCIdentificadorTotal, which carries the kind as well, since a chain can mix kinds.
inline const ZCIdentificadorRef& GetDibujoControlInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(ControlInforme_Dibujo); }
inline bool SetDibujoControlInforme(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(ControlInforme_Dibujo, v); }
// This condition is offered for every type of control, unlike the other formulas, which depend on
// the type.
inline bool TieneCondicionVisibleControlInforme(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(ControlInforme_CondicionVisible).isEmpty(); }
inline const ZCFormula& GetVisibleControlInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(ControlInforme_CondicionVisible); }
inline bool SetVisibleControlInforme(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(ControlInforme_CondicionVisible, v); }
inline const ZCColor& GetColorBackgroundControlInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(ControlInforme_ColorFondo); }
inline bool SetColorBackgroundControlInforme(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(ControlInforme_ColorFondo, v); }
inline const ZCColor& GetColorForegroundControlInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(ControlInforme_ColorPrimerPlano); }
inline bool SetColorForegroundControlInforme(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(ControlInforme_ColorPrimerPlano, v); }
// Shown only for figures, while the background and foreground colours are shared by five types.
inline const ZCColor& GetColorBaseControlInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(ControlInforme_ColorBase); }
inline bool SetColorBaseControlInforme(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(ControlInforme_ColorBase, v); }
// Set when a control is created but not shown as a property for any type of control.
inline const ZCColor& GetColorTextControlInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(ControlInforme_ColorTexto); }
inline bool SetColorTextControlInforme(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(ControlInforme_ColorTexto, v); }
inline bool GetFondoOpacoControlInforme(const ZCMapObjeto* o) { return o->Propiedad<bool>(ControlInforme_FondoOpaco); }
inline bool SetFondoOpacoControlInforme(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(ControlInforme_FondoOpaco, v); }
inline int GetBordeSizeControlInforme(const ZCMapObjeto* o) { return o->Propiedad<quint8>(ControlInforme_TamanoBorde); }
// Stored as a quint8, so from 0 to 255; 256 would wrap to 0.
inline bool SetBordeSizeControlInforme(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(ControlInforme_TamanoBorde, quint8(v)); }
inline bool GetBordeIzquierdoControlInforme(const ZCMapObjeto* o) { return o->Propiedad<bool>(ControlInforme_BordeIzquierdo); }
inline bool SetBordeIzquierdoControlInforme(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(ControlInforme_BordeIzquierdo, v); }
inline bool GetBordeDerechoControlInforme(const ZCMapObjeto* o) { return o->Propiedad<bool>(ControlInforme_BordeDerecho); }
inline bool SetBordeDerechoControlInforme(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(ControlInforme_BordeDerecho, v); }
inline bool GetBordeArribaControlInforme(const ZCMapObjeto* o) { return o->Propiedad<bool>(ControlInforme_BordeArriba); }
inline bool SetBordeArribaControlInforme(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(ControlInforme_BordeArriba, v); }
inline bool GetBordeAbajoControlInforme(const ZCMapObjeto* o) { return o->Propiedad<bool>(ControlInforme_BordeAbajo); }
inline bool SetBordeAbajoControlInforme(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(ControlInforme_BordeAbajo, v); }
inline const ZCFont& GetFuenteControlInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCFont>(ControlInforme_Fuente); }
inline bool SetFuenteControlInforme(ZCMapObjeto* o, const ZCFont& v) { return o->SetDataPropiedad(ControlInforme_Fuente, v); }
// The three alignment and orientation enums are stored as qint8 like the type, and the casts back
// to them do not check the range either.
inline EMIAlineacionHorizontalGeneric GetAlineamientoHorizontalControlInforme(const ZCMapObjeto* o) { return EMIAlineacionHorizontalGeneric(o->Propiedad<qint8>(ControlInforme_AlineamientoHorizontal)); }
inline bool SetAlineamientoHorizontalControlInforme(ZCMapObjeto* o, EMIAlineacionHorizontalGeneric v) { return o->SetDataPropiedad(ControlInforme_AlineamientoHorizontal, qint8(v)); }
inline EMIAlineacionVerticalGeneric GetAlineamientoVerticalControlInforme(const ZCMapObjeto* o) { return EMIAlineacionVerticalGeneric(o->Propiedad<qint8>(ControlInforme_AlineamientoVertical)); }
inline bool SetAlineamientoVerticalControlInforme(ZCMapObjeto* o, EMIAlineacionVerticalGeneric v) { return o->SetDataPropiedad(ControlInforme_AlineamientoVertical, qint8(v)); }
// Only has an effect on the Qt flags of a tciTexto control; see GetAlineamientoQtControlInforme.
inline bool GetMultilineaControlInforme(const ZCMapObjeto* o) { return o->Propiedad<bool>(ControlInforme_Multilineas); }
inline bool SetMultilineaControlInforme(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(ControlInforme_Multilineas, v); }
inline EMIOrientacionGeneric GetOrientacionControlInforme(const ZCMapObjeto* o) { return EMIOrientacionGeneric(o->Propiedad<qint8>(ControlInforme_Orientacion)); }
inline bool SetOrientacionControlInforme(ZCMapObjeto* o, EMIOrientacionGeneric v) { return o->SetDataPropiedad(ControlInforme_Orientacion, qint8(v)); }
inline bool GetAlturaVariableControlInforme(const ZCMapObjeto* o) { return o->Propiedad<bool>(ControlInforme_AlturaVariable); }
inline bool SetAlturaVariableControlInforme(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(ControlInforme_AlturaVariable, v); }
inline bool GetPuedePartirseControlInforme(const ZCMapObjeto* o) { return o->Propiedad<bool>(ControlInforme_PuedePartirse); }
inline bool SetPuedePartirseControlInforme(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(ControlInforme_PuedePartirse, v); }
// Reads ControlInforme_EvitarSerUltimoAlPartirSeccion under a shorter name; like the permission to
// be split, it is shown for plain texts and sub-reports.
inline bool GetNoUltimoAlPartirSeccionControlInforme(const ZCMapObjeto* o) { return o->Propiedad<bool>(ControlInforme_EvitarSerUltimoAlPartirSeccion); }
inline bool SetNoUltimoAlPartirSeccionControlInforme(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(ControlInforme_EvitarSerUltimoAlPartirSeccion, v); }
inline EMIAspectoDibujoGeneric GetAspectoDibujoControlInforme(const ZCMapObjeto* o) { return EMIAspectoDibujoGeneric(o->Propiedad<qint8>(ControlInforme_AspectoDibujo)); }
inline bool SetAspectoDibujoControlInforme(ZCMapObjeto* o, EMIAspectoDibujoGeneric v) { return o->SetDataPropiedad(ControlInforme_AspectoDibujo, qint8(v)); }
inline ETipoDeFigura GetTipoDeFiguraControlInforme(const ZCMapObjeto* o) { return ETipoDeFigura(o->Propiedad<qint8>(ControlInforme_TipoFigura)); }
inline bool SetTipoDeFiguraControlInforme(ZCMapObjeto* o, ETipoDeFigura v) { return o->SetDataPropiedad(ControlInforme_TipoFigura, qint8(v)); }
inline int GetLineaSizeControlInforme(const ZCMapObjeto* o) { return o->Propiedad<quint8>(ControlInforme_TamanoLinea); }
// The same 0 to 255 range as the border size. A new control starts at 1.
inline bool SetLineaSizeControlInforme(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(ControlInforme_TamanoLinea, quint8(v)); }
inline EMITipoBarCode GetTipoBarCodeControlInforme(const ZCMapObjeto* o) { return EMITipoBarCode(o->Propiedad<qint8>(ControlInforme_TipoCodigoBarras)); }
// Takes one of the nine real types; barNumeroDeTipos would be stored like any number, yet it has
// no text.
inline bool SetTipoBarCodeControlInforme(ZCMapObjeto* o, EMITipoBarCode v) { return o->SetDataPropiedad(ControlInforme_TipoCodigoBarras, qint8(v)); }
inline int GetZoomControlInforme(const ZCMapObjeto* o) { return o->Propiedad<quint16>(ControlInforme_Zoom); }
// A new control starts at 100. The property is shown only for bar codes.
inline bool SetZoomControlInforme(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(ControlInforme_Zoom, quint16(v)); }

// Here n selects one of the five slots and is not a property index, unlike the int that the rule
// functions below receive. The 5 is the length of the chain and has to match the number of
// ControlInforme_Objeto constants.
inline const ZCIdentificadorTotal& GetIdObjetoControlInforme(const ZCMapObjeto* o, int n) { return GetIdObjetoCadena(o, ControlInforme_Objeto1, n, 5); }
inline bool SetIdObjetoControlInforme(ZCMapObjeto* o, int n, const ZCIdentificadorTotal& v) { return SetIdObjetoCadena(o, ControlInforme_Objeto1, n, v, 5); }
/// The slots up to the first empty one.
inline void GetIdObjetosControlInforme(const ZCMapObjeto* o, QList<ZCIdentificadorTotal>& ids) { GetIdObjetosCadena(o, ControlInforme_Objeto1, ids, 5); }
// The counterpart of the function above, over the same five slots: the list holds the chain in
// order, from the first object to the sub-report.
inline void SetIdObjetosControlInforme(ZCMapObjeto* o, const QList<ZCIdentificadorTotal>& ids) { SetIdObjetosCadena(o, ControlInforme_Objeto1, ids, 5); }
/// The report at the end of the chain of objects.
ZCMapObjeto* GetMapObjetoInformeFinalControlInforme(const ZCMapObjeto*);
/// In hundredths of an inch.
inline QRect GetRectControlInforme(const ZCMapObjeto* o) { return {GetXControlInforme(o), GetYControlInforme(o), GetAnchoControlInforme(o), GetAltoControlInforme(o)}; }
// Converts each of the four measures on its own, so the right edge in pixels is the rounded
// position plus the rounded width, which may differ by a pixel from converting their sum.
QRect GetRectPixelsControlInforme(const ZCMapObjeto*, int dpi);
int GetAnchoPixelsControlInforme(const ZCMapObjeto*, int dpi);
int GetAltoPixelsControlInforme(const ZCMapObjeto*, int dpi);
int GetXPixelsControlInforme(const ZCMapObjeto*, int dpi);
int GetYPixelsControlInforme(const ZCMapObjeto*, int dpi);
// The four pixel setters leave the stored measure alone when it already shows as the given pixels,
// and return true in that case. Otherwise they convert to hundredths and return the result of the
// plain setter, whose range also applies.
bool SetAnchoPixelsControlInforme(ZCMapObjeto*, int pixels, int dpi);
bool SetAltoPixelsControlInforme(ZCMapObjeto*, int pixels, int dpi);
bool SetXPixelsControlInforme(ZCMapObjeto*, int pixels, int dpi);
bool SetYPixelsControlInforme(ZCMapObjeto*, int pixels, int dpi);
/// Qt::Alignment, and for a text the flag of one or several lines.
int GetAlineamientoQtControlInforme(const ZCMapObjeto*);
inline Qt::Orientation GetOrientacionQtControlInforme(const ZCMapObjeto* o) { return OrientacionGenericToQt(GetOrientacionControlInforme(o)); }
const ZCImagen* GetImagenDibujoControlInforme(const ZCMapObjeto*);
// Takes the type itself and not a control, so lists of types can use it without an object. The
// rules also use this text to make the identifier of a control.
inline QString GetDescripcionTipoControlInforme(EMITipoControlInforme v) { return _apszMOControlInformeTipos.Texto(v); }
// Replaces whatever ruta held; the icon comes from the list parallel to the type names.
inline void GetMimeSourceIcosTipoControlInforme(EMITipoControlInforme v, QString& ruta) { ruta = _apszMOControlInformeTipos.Icono(v); }
// Takes the control, unlike the two functions for type and bar code, which take the enum value.
inline QString GetDescripcionTipoDeFiguraControlInforme(const ZCMapObjeto* o) { return _apszMOControlInformeTiposDeFigura.Texto(GetTipoDeFiguraControlInforme(o)); }
inline QString GetDescripcionTipoBarCodeControlInforme(EMITipoBarCode v) { return _apszMOControlInformeTiposBarCode.Texto(v); }
// clang-format on

// Called by the object itself.
void OnInitControlInforme(ZCMapObjeto*);
// The int of these rules is a property index, such as ControlInforme_Zoom.
bool IsEnablePropiedadControlInforme(int, ZCMapObjeto*);
bool IsVisiblePropiedadControlInforme(int, ZCMapObjeto*);
// Runs once the new value is in place, so it can read the object in its changed state and correct
// the properties that depend on it.
void PostSetPropiedadControlInforme(int, ZCMapObjeto*);
// Adds the values that can be chosen for a property; for those without a list of their own it
// leaves the items untouched.
void GetItemsPropiedadControlInforme(int, ZCMapObjeto*, ZCEnumList&);
