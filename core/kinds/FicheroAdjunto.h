#pragma once

#include "core/model/ZCMapObjeto.h"

// A file that goes with the box to the clients of one system and word size.

// clang-format off
/// The properties, by index.
enum : int {
    FicheroAdjunto_NombreFichero, FicheroAdjunto_SO, FicheroAdjunto_Bits,
    FicheroAdjunto_NumeroPropiedades
};

inline const QString& GetFileNameFicheroAdjunto(const ZCMapObjeto* o) { return o->Propiedad<QString>(FicheroAdjunto_NombreFichero); }
inline bool SetFileNameFicheroAdjunto(ZCMapObjeto* o, const QString& v) { return o->SetDataPropiedad(FicheroAdjunto_NombreFichero, v); }
inline int GetPlatformSOFicheroAdjunto(const ZCMapObjeto* o) { return o->Propiedad<qint16>(FicheroAdjunto_SO); }
inline bool SetPlatformSOFicheroAdjunto(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(FicheroAdjunto_SO, qint16(v)); }

inline int GetNumeroBitsFicheroAdjunto(const ZCMapObjeto* o) { return quint8(o->Propiedad<qint8>(FicheroAdjunto_Bits)); }
inline bool SetNumeroBitsFicheroAdjunto(ZCMapObjeto* o, quint8 v) { return o->SetDataPropiedad(FicheroAdjunto_Bits, qint8(v)); }
/// Appends the local paths of the attached files of a box that suit a system and a word size.
void GetFicherosAdjuntosDeLaCaja(const ZCMapCaja*, short so, unsigned char bits, QStringList& rutas);
// clang-format on

// Called by the object itself.
void OnInitFicheroAdjunto(ZCMapObjeto*);
bool IsEnablePropiedadFicheroAdjunto(int, ZCMapObjeto*);
void GetItemsPropiedadFicheroAdjunto(int, ZCMapObjeto*, ZCEnumList&);
