#pragma once

#include "core/kinds/Comun.h"
#include "core/kinds/Indice.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjDeTabla.h"

// An index of its own: its parts may lie in tables that links reach from its table.

// clang-format off
/// The properties, by index.
enum : int {
    IndiceComplejo_TablaParaBusquedas, IndiceComplejo_TipoIndice, IndiceComplejo_CondicionParaIndexar,
    IndiceComplejo_ListaNegra, IndiceComplejo_NumeroClaves, IndiceComplejo_NumeroPartes, IndiceComplejo_LongitudClave,
    IndiceComplejo_ResolucionDir,
    IndiceComplejo_NumeroPropiedades
};

inline const ZCIdentificadorRef& GetTablaBusquedasIndiceComplejo(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(IndiceComplejo_TablaParaBusquedas); }
inline bool SetTablaBusquedasIndiceComplejo(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(IndiceComplejo_TablaParaBusquedas, v); }
inline EMITipoIndice GetTipoIndiceComplejo(const ZCMapObjeto* o) { return EMITipoIndice(o->Propiedad<qint8>(IndiceComplejo_TipoIndice)); }
inline bool SetTipoIndiceComplejo(ZCMapObjeto* o, EMITipoIndice v) { return o->SetDataPropiedad(IndiceComplejo_TipoIndice, qint8(v)); }
inline bool HayCondicionParaIndexarComplejo(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(IndiceComplejo_CondicionParaIndexar).isEmpty(); }
inline const ZCFormula& GetCondicionParaIndexarComplejo(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(IndiceComplejo_CondicionParaIndexar); }
inline bool SetCondicionParaIndexarComplejo(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(IndiceComplejo_CondicionParaIndexar, v); }
inline const QStringList& GetListaNegraIndiceComplejo(const ZCMapObjeto* o) { return o->Propiedad<QStringList>(IndiceComplejo_ListaNegra); }
inline bool SetListaNegraIndiceComplejo(ZCMapObjeto* o, const QStringList& v) { return o->SetDataPropiedad(IndiceComplejo_ListaNegra, v); }
inline int GetNumeroClavesIndiceComplejo(const ZCMapObjeto* o) { return o->Propiedad<quint8>(IndiceComplejo_NumeroClaves); }
inline bool SetNumeroClavesIndiceComplejo(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(IndiceComplejo_NumeroClaves, quint8(v)); }
inline bool HayFormulaResolucionDirIndiceComplejo(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(IndiceComplejo_ResolucionDir).isEmpty(); }
inline const ZCFormula& GetFormulaResolucionDirIndiceComplejo(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(IndiceComplejo_ResolucionDir); }

inline bool SetFormulaResolucionDirIndiceComplejo(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(IndiceComplejo_ResolucionDir, v); }
/// The table whose records are keyed.
inline const ZCIdentificadorRef& GetTablaPrimariaIndiceComplejo(const ZCMapObjeto* o) { return static_cast<const ZCMapObjDeTabla*>(o)->GetIdTabla(); }
inline void ClearListaNegraIndiceComplejo(ZCMapObjeto* o) { o->ClearDataPropiedad(IndiceComplejo_ListaNegra); }
inline bool EstaEnListaNegraIndiceComplejo(const ZCMapObjeto* o, const QString& palabra) { return GetListaNegraIndiceComplejo(o).contains(palabra, Qt::CaseInsensitive); }
inline bool EsDePalabrasIndiceComplejo(const ZCMapObjeto* o) { return GetTipoIndiceComplejo(o) == tiPalabras || GetTipoIndiceComplejo(o) == tiTrozosDePalabras; }
inline int NumeroPartesIndiceComplejo(const ZCMapObjeto* o) { return o->GetNumeroObjetos(moParteIndiceComplejo); }
inline ZCMapObjeto* GetParteIndiceComplejo(const ZCMapObjeto* o, int i) { return GetSubObjeto(o, moParteIndiceComplejo, i); }
int GetLongitudClaveIndiceComplejo(const ZCMapObjeto*);
int GetParteLongitudClaveIndiceComplejo(const ZCMapObjeto*, int n);
int SumaLongitudPartesIndiceComplejoMultiplesClaves(const ZCMapObjeto*, int n);
int PartesRealesParaBuscarIndiceComplejo(const ZCMapObjeto*);
/// Its keys lead from the records of one table to those of another.
bool EsEstadisticoIndiceComplejo(const ZCMapObjeto*);
/// The field that leads from the primary table to the search table; null when there is no valid one.
ZCMapObjeto* GetCampoResolucionDirIndiceComplejo(const ZCMapObjeto*);
/// Those that find records of the table of an object, of all that its box sees.
QList<const ZCMapObjeto*> GetIndicesComplejosParaBuscar(const ZCMapObjeto*);
/// Appends the tables that links reach from a table, each once.
void GetAllTablasMaestras(const ZCMapObjeto* tabla, QList<ZCIdentificadorRef>&);
// clang-format on

// Called by the object itself.
void OnInitIndiceComplejo(ZCMapObjeto*);
bool IsEnablePropiedadIndiceComplejo(int, ZCMapObjeto*);
bool IsVisiblePropiedadIndiceComplejo(int, ZCMapObjeto*);
bool PreSetPropiedadIndiceComplejo(int, ZCMapObjeto*, void*);
void GetTablaPropiedadIndiceComplejo(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadIndiceComplejo(int, ZCMapObjeto*, ZCEnumList&);
void AutoCalculaPropiedadIndiceComplejo(int, ZCMapObjeto*);
void GetErroresIndiceComplejo(const ZCMapObjeto*, ZCMapErrorInfo*);
