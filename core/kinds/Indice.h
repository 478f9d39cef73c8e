#pragma once

#include "core/kinds/Comun.h"
#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// Orders and finds the records of its table by a key made of its parts.

enum EMITipoIndice : int { tiClaveUnica = 0, tiPalabras, tiMultiplesClaves, tiAceptaRepetidas, tiTrozosDePalabras };
extern const ZCNombresEnum _apszMOIndiceTipos;

// clang-format off
/// The properties, by index.
enum : int {
    Indice_TipoIndice, Indice_CondicionParaIndexar, Indice_ListaNegra, Indice_NumeroClaves, Indice_NumeroPartes,
    Indice_LongitudClave,
    Indice_NumeroPropiedades
};

inline EMITipoIndice GetTipoIndice(const ZCMapObjeto* o) { return EMITipoIndice(o->Propiedad<qint8>(Indice_TipoIndice)); }
inline bool SetTipoIndice(ZCMapObjeto* o, EMITipoIndice v) { return o->SetDataPropiedad(Indice_TipoIndice, qint8(v)); }
inline bool HayCondicionParaIndexar(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Indice_CondicionParaIndexar).isEmpty(); }
inline const ZCFormula& GetCondicionParaIndexar(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Indice_CondicionParaIndexar); }
inline bool SetCondicionParaIndexar(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Indice_CondicionParaIndexar, v); }
inline const QStringList& GetListaNegra(const ZCMapObjeto* o) { return o->Propiedad<QStringList>(Indice_ListaNegra); }
inline bool SetListaNegra(ZCMapObjeto* o, const QStringList& v) { return o->SetDataPropiedad(Indice_ListaNegra, v); }
inline int GetNumeroClavesIndice(const ZCMapObjeto* o) { return o->Propiedad<quint8>(Indice_NumeroClaves); }
inline bool SetNumeroClavesIndice(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Indice_NumeroClaves, quint8(v)); }

inline QString TipoIndice_GetDescripcion(int v) { return _apszMOIndiceTipos.Texto(v, "?"); }
inline QString GetDescripcionTipoIndice(const ZCMapObjeto* o) { return TipoIndice_GetDescripcion(GetTipoIndice(o)); }
inline void ClearListaNegra(ZCMapObjeto* o) { o->ClearDataPropiedad(Indice_ListaNegra); }
inline bool EstaEnListaNegra(const ZCMapObjeto* o, const QString& palabra) { return GetListaNegra(o).contains(palabra, Qt::CaseInsensitive); }
/// A record has a key for each word, or piece of one, of its parts.
inline bool EsDePalabrasIndice(const ZCMapObjeto* o) { return GetTipoIndice(o) == tiPalabras || GetTipoIndice(o) == tiTrozosDePalabras; }
inline int NumeroPartesIndice(const ZCMapObjeto* o) { return o->GetNumeroObjetos(moParteIndice); }
inline ZCMapObjeto* GetParteIndice(const ZCMapObjeto* o, int i) { return GetSubObjeto(o, moParteIndice, i); }
/// Length of a key in bytes.
int GetLongitudClaveIndice(const ZCMapObjeto*);
/// Length of the key made of the first n parts.
int GetParteLongitudClaveIndice(const ZCMapObjeto*, int n);
int SumaLongitudPartesIndiceMultiplesClaves(const ZCMapObjeto*, int n);
/// Parts of a key to search with.
int PartesRealesParaBuscarIndice(const ZCMapObjeto*);
void GetMimeSourceIcosIndice(const ZCMapObjeto*, QString& ruta);
// clang-format on

// Called by the object itself.
void OnInitIndice(ZCMapObjeto*);
bool IsVisiblePropiedadIndice(int, ZCMapObjeto*);
void PostSetPropiedadIndice(int, ZCMapObjeto*);
void GetTablaPropiedadIndice(int, ZCMapObjeto*, ZCIdentificadorRef&);
void AutoCalculaPropiedadIndice(int, ZCMapObjeto*);
void GetErroresIndice(const ZCMapObjeto*, ZCMapErrorInfo*);
