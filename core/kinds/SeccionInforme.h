/*
 * Gives typed access to a report section, which is a ZCMapObjeto with its settings stored by
 * index. The type of the section drives much of the rest: its place in the report, whether it
 * names a grouping and which properties are shown. Setting a type, a grouping or a width has
 * effects beyond the property itself, carried out by PostSetPropiedadSeccionInforme. The pixel
 * functions convert at the edge, so that the stored sizes do not depend on the resolution.
 */
#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// One band of a report.

/// In the order in which the sections of a report stand.
enum EMITipoSeccionInforme : int {
    // The numbers are stored in objects, compared to sort the sections and used to index the
    // texts, so a type cannot be renumbered or inserted without touching all three.
    secCabeceraDeInforme = 0,
    secCabeceraDePagina,
    // A report can have several of these, one for each grouping, ordered from the outermost
    // inwards.
    secCabeceraDeAgrupamiento,
    secDetalle,
    // Mirrors the headers: the innermost grouping closes first.
    secPieDeAgrupamiento,
    secPieDePagina,
    secPieDeInforme
};
extern const ZCNombresEnum _apszMOSeccionInformeTipos;

// clang-format off
/// The properties, by index.
enum : int {
    // Must match the rows of _aMapPropiedadesSeccionInforme one by one.
    SeccionInforme_TipoSeccion, SeccionInforme_Ancho, SeccionInforme_Alto, SeccionInforme_CondicionVisible,
    SeccionInforme_SaltoPagina, SeccionInforme_PuedePartirse, SeccionInforme_Agrupamiento,
    SeccionInforme_NumeroPropiedades
};

inline EMITipoSeccionInforme GetTipoSeccionInforme(const ZCMapObjeto* o) { return EMITipoSeccionInforme(o->Propiedad<qint8>(SeccionInforme_TipoSeccion)); }
inline bool SetTipoSeccionInforme(ZCMapObjeto* o, EMITipoSeccionInforme v) { return o->SetDataPropiedad(SeccionInforme_TipoSeccion, qint8(v)); }
inline int GetAnchoSeccionInforme(const ZCMapObjeto* o) { return o->Propiedad<quint16>(SeccionInforme_Ancho); }
// Kept in 16 bits, so v has to lie in 0 to 65535. A change is passed on to the other sections of
// the report by ReparteAncho.
inline bool SetAnchoSeccionInforme(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(SeccionInforme_Ancho, quint16(v)); }
inline int GetAltoSeccionInforme(const ZCMapObjeto* o) { return o->Propiedad<quint16>(SeccionInforme_Alto); }
inline bool SetAltoSeccionInforme(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(SeccionInforme_Alto, quint16(v)); }
// An empty formula means that there is no condition.
inline bool TieneCondicionVisibleSeccionInforme(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(SeccionInforme_CondicionVisible).isEmpty(); }
inline const ZCFormula& GetVisibleSeccionInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(SeccionInforme_CondicionVisible); }
inline bool SetVisibleSeccionInforme(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(SeccionInforme_CondicionVisible, v); }
inline bool TieneSaltoDePaginaSeccionInforme(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(SeccionInforme_SaltoPagina).isEmpty(); }
inline const ZCFormula& GetSaltoDePaginaSeccionInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(SeccionInforme_SaltoPagina); }
inline bool SetSaltoDePaginaSeccionInforme(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(SeccionInforme_SaltoPagina, v); }
inline bool GetPuedePartirseSeccionInforme(const ZCMapObjeto* o) { return o->Propiedad<bool>(SeccionInforme_PuedePartirse); }
inline bool SetPuedePartirseSeccionInforme(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(SeccionInforme_PuedePartirse, v); }
// Only the identifier within the report is kept, so it can be empty or name a grouping that is no
// longer there.
inline const ZCIdentificadorPrimario& GetAgrupamientoSeccionInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(SeccionInforme_Agrupamiento); }
inline bool SetAgrupamientoSeccionInforme(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(SeccionInforme_Agrupamiento, v); }

/// The type, with the name of the grouping or of the section.
QString GetDescripcionTipoSeccionInforme(const ZCMapObjeto*);
// Only these two types may carry a grouping; PostSetPropiedadSeccionInforme clears it for the
// others.
inline bool EsSeccionAgrupamiento(EMITipoSeccionInforme v) { return v == secCabeceraDeAgrupamiento || v == secPieDeAgrupamiento; }
// Null while the section does not belong to a report, which callers have to allow for.
inline ZCMapObjeto* GetInformeSeccionInforme(const ZCMapObjeto* o) { return o->GetObjetoPadre(); }
/// Position of the section's grouping in the report, -1 without one.
int GetPosAgrupamientoSeccionInforme(const ZCMapObjeto*);
/// Moves the section to its place in the report.
void OrdenaSeccionInforme(const ZCMapObjeto*);
// Sizes are kept in hundredths of an inch. Those that give the pixel already are not written.
int GetPixelsInforme(int centesimas, int dpi);
// Gives 0 when dpi is not positive, so no division by zero can occur.
int GetCentesimasInforme(int pixels, int dpi);
int GetAnchoPixelsSeccionInforme(const ZCMapObjeto*, int dpi);
// Also returns true when nothing had to be written.
bool SetAnchoPixelsSeccionInforme(ZCMapObjeto*, int pixels, int dpi);
int GetAltoPixelsSeccionInforme(const ZCMapObjeto*, int dpi);
bool SetAltoPixelsSeccionInforme(ZCMapObjeto*, int pixels, int dpi);
// clang-format on

// Called by the object itself.
void OnInitSeccionInforme(ZCMapObjeto*);
bool IsVisiblePropiedadSeccionInforme(int, ZCMapObjeto*);
// Runs after the property at that index has its new value.
void PostSetPropiedadSeccionInforme(int, ZCMapObjeto*);
void GetTablaPropiedadSeccionInforme(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadSeccionInforme(int, ZCMapObjeto*, ZCEnumList&);
ZCMapObjeto* GetObjetoPropiedadSeccionInforme(int, const ZCMapObjeto*);
