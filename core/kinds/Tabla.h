#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCMapObjeto.h"

class QPalette;

// One table of records: where it lives, its parent, and in its sub-objects its fields, indexes and links.

enum EMITipoTabla : int { ttMaestro = 0, ttHistorico, ttSubMaestro, ttClaveArbolada, ttExtension };
extern const ZCNombresEnum _apszMOTablaTipos;

/// Where the records live: on the server, or in the memory of the session.
enum EMIResidenciaTabla : int { rtDisco = 0, rtMemoria };
extern const ZCNombresEnum _apszMOTablaResidencias;

// clang-format off
/// The properties, by index.
enum : int {
    Tabla_NombreSingular, Tabla_Tipo, Tabla_TablaDatosPadre, Tabla_ResideEn, Tabla_LongitudRegistro,
    Tabla_NumeroCampos, Tabla_NumeroIndices,
    Tabla_NumeroPropiedades
};

inline const ZCStringsMapIdiomas& GetNombreSingularTabla(const ZCMapObjeto* o) { return o->Propiedad<ZCStringsMapIdiomas>(Tabla_NombreSingular); }
inline bool SetNombreSingularTabla(ZCMapObjeto* o, const ZCStringsMapIdiomas& v) { return o->SetDataPropiedad(Tabla_NombreSingular, v); }
inline EMITipoTabla GetTipoTabla(const ZCMapObjeto* o) { return EMITipoTabla(o->Propiedad<qint8>(Tabla_Tipo)); }
inline bool SetTipoTabla(ZCMapObjeto* o, EMITipoTabla v) { return o->SetDataPropiedad(Tabla_Tipo, qint8(v)); }
inline const ZCIdentificadorRef& GetIDTablaDatosPadre(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Tabla_TablaDatosPadre); }
inline bool SetIDTablaDatosPadre(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Tabla_TablaDatosPadre, v); }
inline EMIResidenciaTabla GetResidenciaTabla(const ZCMapObjeto* o) { return EMIResidenciaTabla(o->Propiedad<qint8>(Tabla_ResideEn)); }
inline bool SetResidenciaTabla(ZCMapObjeto* o, EMIResidenciaTabla v) { return o->SetDataPropiedad(Tabla_ResideEn, qint8(v)); }

inline bool EsTablaMaestra(const ZCMapObjeto* o) { return GetTipoTabla(o) != ttHistorico; }
inline QString GetDescripcionTipoTabla(const ZCMapObjeto* o) { return _apszMOTablaTipos.Texto(GetTipoTabla(o)); }
inline QString GetDescripcionResidenciaTabla(const ZCMapObjeto* o) { return _apszMOTablaResidencias.Texto(GetResidenciaTabla(o)); }
/// Null when it has no parent or the parent is not loaded.
ZCMapObjeto* GetMapTablaDatosPadre(const ZCMapObjeto*);
/// From the parent to the topmost ancestor.
void GetAllAscendientesTabla(const ZCMapObjeto*, QList<const ZCMapObjeto*>&);
/// Length of a record in bytes.
unsigned int GetLongitudRegistro(const ZCMapObjeto*);
/// The palette of the box that is named as the table; null when there is none.
const QPalette* GetPaletaTabla(const ZCMapObjeto*);
/// The table with its fields and indexes as a stream, every byte complemented.
void CalculaPostCabeceraTabla(const ZCMapObjeto*, QByteArray& bloque);
QByteArray& DecodificaPostCabeceraTabla(QByteArray& bloque);
// clang-format on

// Called by the object itself.
void OnInitTabla(ZCMapObjeto*);
bool IsEnablePropiedadTabla(int, ZCMapObjeto*);
void PostSetPropiedadTabla(int, ZCMapObjeto*);
void GetItemsPropiedadTabla(int, ZCMapObjeto*, ZCEnumList&);
void AutoCalculaPropiedadTabla(int, ZCMapObjeto*);
void GetErroresTabla(const ZCMapObjeto*, ZCMapErrorInfo*);
