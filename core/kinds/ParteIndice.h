#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// What one part of a key is built from: a field, the beginning of a field, or a formula.
//
// The parts of complex indexes have the same properties, but for "Campo", and obey the same rules: what is said here of
// a part's field, its form and its length in the key answers for them too.

enum EMIModoParteIndice : int { mpiCampoCompleto = 0, mpiCampoPorcion, mpiFormula };
extern const ZCNombresEnum _apszMOParteModos;

enum EMIConversionParteIndice : int {
    cpiNinguna = 0,
    cpiNumero,
    cpiFecha,
    cpiHora,
    cpiTiempo,
    cpiAlfa256,
    cpiAlfa128,
    cpiAlfa64,
    cpiAlfa40
};
extern const ZCNombresEnum _apszMOParteConversiones;

// clang-format off
/// The properties, by index.
enum : int {
    ParteIndice_Modo, ParteIndice_Campo, ParteIndice_Formula, ParteIndice_Longitud, ParteIndice_LongitudReal,
    ParteIndice_Conversion, ParteIndice_Decimales, ParteIndice_Signo,
    ParteIndice_NumeroPropiedades
};

inline EMIModoParteIndice GetModoParteIndice(const ZCMapObjeto* o) { return EMIModoParteIndice(o->Propiedad<qint8>(ParteIndice_Modo)); }
inline bool SetModoParteIndice(ZCMapObjeto* o, EMIModoParteIndice v) { return o->SetDataPropiedad(ParteIndice_Modo, qint8(v)); }
inline const ZCIdentificadorPrimario& GetCampoParte(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(ParteIndice_Campo); }
inline const ZCFormula& GetFormulaParte(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(ParteIndice_Formula); }
inline bool SetFormulaParte(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(ParteIndice_Formula, v); }
inline int GetLongitudPorcionParte(const ZCMapObjeto* o) { return o->Propiedad<quint16>(ParteIndice_Longitud); }
inline bool SetLongitudPorcionParte(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(ParteIndice_Longitud, quint16(v)); }
inline bool SetConversionParteIndice(ZCMapObjeto* o, EMIConversionParteIndice v) { return o->SetDataPropiedad(ParteIndice_Conversion, qint8(v)); }
inline int GetDecimalesParteIndice(const ZCMapObjeto* o) { return o->Propiedad<quint8>(ParteIndice_Decimales); }
inline bool SetDecimalesParteIndice(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(ParteIndice_Decimales, quint8(v)); }
inline bool GetSignoParteIndice(const ZCMapObjeto* o) { return o->Propiedad<bool>(ParteIndice_Signo); }
inline bool SetSignoParteIndice(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(ParteIndice_Signo, v); }

/// Also names the part after the field.
bool SetCampoParte(ZCMapObjeto*, const ZCIdentificadorPrimario&);
/// The field in the table of the part's index.
ZCMapObjeto* GetMapCampoParte(const ZCMapObjeto*);
inline bool IsModoFormulaParteIndice(const ZCMapObjeto* o) { return GetModoParteIndice(o) == mpiFormula; }
/// A whole field is never converted.
EMIConversionParteIndice GetConversionParteIndice(const ZCMapObjeto*);
inline QString ModoParteIndice_GetDescripcion(int v) { return _apszMOParteModos.Texto(v, "?"); }
inline QString ConversionParteIndice_GetDescripcion(int v) { return _apszMOParteConversiones.Texto(v, "?"); }
inline QString GetDescripcionModoParteIndice(const ZCMapObjeto* o) { return ModoParteIndice_GetDescripcion(GetModoParteIndice(o)); }
inline QString GetDescripcionConversionParteIndice(const ZCMapObjeto* o) { return ConversionParteIndice_GetDescripcion(GetConversionParteIndice(o)); }
/// The index gives a record one key for each word.
bool EsMultiClaveParteIndice(const ZCMapObjeto*);
bool IsPorcionFijaDeFormulaParte(const ZCMapObjeto*);
int GetPorcionFijaDeFormulaParte(const ZCMapObjeto*);
/// What the part takes in the key.
int GetLongitudRealParte(const ZCMapObjeto*);
int GetLongitudMaxParte(const ZCMapObjeto*);
// clang-format on

// Called by the object itself.
bool OnDeleteParteIndice(ZCMapObjeto*);
bool IsEnablePropiedadParteIndice(int, ZCMapObjeto*);
bool IsVisiblePropiedadParteIndice(int, ZCMapObjeto*);
void PostSetPropiedadParteIndice(int, ZCMapObjeto*);
void GetTablaPropiedadParteIndice(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadParteIndice(int, ZCMapObjeto*, ZCEnumList&);
void AutoCalculaPropiedadParteIndice(int, ZCMapObjeto*);
ZCMapObjeto* GetObjetoPropiedadParteIndice(int, const ZCMapObjeto*);
