/*
 * Gives typed access to the properties of a part of a complex index, which are stored by index in
 * a generic object. The mode, field, formula, length, decimals and sign are read directly, while
 * whatever depends on several properties at once, such as the effective conversion or the length
 * in the key, is passed to the functions of the simple part. That works because both kinds number
 * their properties alike; only "Campo" has another type.
 */
#pragma once

#include "core/kinds/ParteIndice.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// One part of the key of a complex index.

// clang-format off
/// The properties, by index.
enum : int {
    // Must follow the order of the ParteIndice_ values, since the shared functions read these
    // objects with those.
    ParteIndiceComplejo_Modo, ParteIndiceComplejo_Campo, ParteIndiceComplejo_Formula, ParteIndiceComplejo_Longitud,
    ParteIndiceComplejo_LongitudReal, ParteIndiceComplejo_Conversion, ParteIndiceComplejo_Decimales,
    ParteIndiceComplejo_Signo,
    // Stays last, so that its value is the number of properties: Signo is 7 and this is 8.
    ParteIndiceComplejo_NumeroPropiedades
};

inline EMIModoParteIndice GetModoParteIndiceComplejo(const ZCMapObjeto* o) { return EMIModoParteIndice(o->Propiedad<qint8>(ParteIndiceComplejo_Modo)); }
inline bool SetModoParteIndiceComplejo(ZCMapObjeto* o, EMIModoParteIndice v) { return o->SetDataPropiedad(ParteIndiceComplejo_Modo, qint8(v)); }
// The simple part keeps a ZCIdentificadorPrimario at this same index, so GetCampoParte must not be
// used on a complex part.
inline const ZCFormula& GetCampoParteIndiceComplejo(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(ParteIndiceComplejo_Campo); }
inline const ZCFormula& GetFormulaParteIndiceComplejo(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(ParteIndiceComplejo_Formula); }
inline bool SetFormulaParteIndiceComplejo(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(ParteIndiceComplejo_Formula, v); }
inline int GetLongitudPorcionParteIndiceComplejo(const ZCMapObjeto* o) { return o->Propiedad<quint16>(ParteIndiceComplejo_Longitud); }
// Stored in 16 bits without a check: v must lie between 0 and 65535, as 65536 would be kept as 0.
inline bool SetLongitudPorcionParteIndiceComplejo(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(ParteIndiceComplejo_Longitud, quint16(v)); }
inline bool SetConversionParteIndiceComplejo(ZCMapObjeto* o, EMIConversionParteIndice v) { return o->SetDataPropiedad(ParteIndiceComplejo_Conversion, qint8(v)); }
inline int GetDecimalesParteIndiceComplejo(const ZCMapObjeto* o) { return o->Propiedad<quint8>(ParteIndiceComplejo_Decimales); }
// Stored in 8 bits, so 255 is the highest value that is kept as given.
inline bool SetDecimalesParteIndiceComplejo(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(ParteIndiceComplejo_Decimales, quint8(v)); }
inline bool GetSignoParteIndiceComplejo(const ZCMapObjeto* o) { return o->Propiedad<bool>(ParteIndiceComplejo_Signo); }
inline bool SetSignoParteIndiceComplejo(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(ParteIndiceComplejo_Signo, v); }

inline const ZCFormula& GetFormulaCampoParteIndiceComplejo(const ZCMapObjeto* o) { return GetCampoParteIndiceComplejo(o); }
/// Also names the part after the formula.
bool SetCampoParteIndiceComplejo(ZCMapObjeto*, const ZCFormula&);
/// The field that "Campo" reaches from the primary table.
ZCMapObjeto* GetMapCampoParteIndiceComplejo(const ZCMapObjeto*);
inline bool IsModoFormulaParteIndiceComplejo(const ZCMapObjeto* o) { return GetModoParteIndiceComplejo(o) == mpiFormula; }
// Gives cpiNinguna for a whole field even if another conversion is stored, so use it rather than
// the raw property.
inline EMIConversionParteIndice GetConversionParteIndiceComplejo(const ZCMapObjeto* o) { return GetConversionParteIndice(o); }
inline QString GetDescripcionModoParteIndiceComplejo(const ZCMapObjeto* o) { return ModoParteIndice_GetDescripcion(GetModoParteIndiceComplejo(o)); }
inline QString GetDescripcionConversionParteIndiceComplejo(const ZCMapObjeto* o) { return ConversionParteIndice_GetDescripcion(GetConversionParteIndiceComplejo(o)); }
inline bool EsMultiClaveParteIndiceComplejo(const ZCMapObjeto* o) { return EsMultiClaveParteIndice(o); }
inline bool IsPorcionFijaDeFormulaParteIndiceComplejo(const ZCMapObjeto* o) { return IsPorcionFijaDeFormulaParte(o); }
// Above 0 only for conversions to date, hour or time; 0 means that the length is free.
inline int GetPorcionFijaDeFormulaParteIndiceComplejo(const ZCMapObjeto* o) { return GetPorcionFijaDeFormulaParte(o); }
// Works the length out again at each call, from the field or from the stored portion, and does not
// read the LongitudReal property.
inline int GetLongitudRealParteIndiceComplejo(const ZCMapObjeto* o) { return GetLongitudRealParte(o); }
// clang-format on

// Called by the object itself. The other hooks are those of a part of a simple index.
void GetTablaPropiedadParteIndiceComplejo(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadParteIndiceComplejo(int, ZCMapObjeto*, ZCEnumList&);
