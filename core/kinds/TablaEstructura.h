#pragma once

#include "core/kinds/Campo.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Indice.h"
#include "core/kinds/ParteIndice.h"

// The fields and indexes of a table: questions that everybody asks, and the usual shape that new tables are given.
//
// The code field and the code index are called "ID", the field of the name "NAME". Positions are those of the user's
// order, which is the order of the fields in a record.

// clang-format off
inline int NumeroCampos(const ZCMapObjeto* tabla) { return tabla->GetNumeroObjetos(moCampo); }
inline ZCMapObjeto* GetCampo(const ZCMapObjeto* tabla, int i) { return GetSubObjeto(tabla, moCampo, i); }
inline ZCMapObjeto* GetCampoByIDPrimario(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& id) { return tabla->GetObjeto(moCampo, id); }
/// What `get` answers of a sub-object; nothing for null.
template<class T>
T GetDe(const ZCMapObjeto* sub, T (*get)(const ZCMapObjeto*)) { return sub ? get(sub) : T(); }
inline EMITipoCampo GetTipoCampo(const ZCMapObjeto* tabla, int i) { return GetDe<EMITipoCampo>(GetCampo(tabla, i), GetTipoCampo); }
inline EMITipoCampoPuntero GetTipoCampoPuntero(const ZCMapObjeto* tabla, int i) { return GetDe<EMITipoCampoPuntero>(GetCampo(tabla, i), GetTipoCampoPuntero); }
inline int GetLongitudCampo(const ZCMapObjeto* tabla, int i) { return GetDe<int>(GetCampo(tabla, i), GetLongitudCampo); }
inline int GetDecimalesCampo(const ZCMapObjeto* tabla, int i) { return GetDe<int>(GetCampo(tabla, i), GetDecimalesCampo); }
inline bool GetSignoCampo(const ZCMapObjeto* tabla, int i) { return GetDe<bool>(GetCampo(tabla, i), GetSignoCampo); }
/// The table of a field or an index.
inline ZCMapObjeto* GetTablaDelSubObjeto(const ZCMapObjeto* sub) { return sub->GetObjetoPadre(); }
inline int NumeroIndices(const ZCMapObjeto* tabla) { return tabla->GetNumeroObjetos(moIndice); }
inline ZCMapObjeto* GetIndice(const ZCMapObjeto* tabla, int i) { return GetSubObjeto(tabla, moIndice, i); }
inline EMITipoIndice GetTipoIndice(const ZCMapObjeto* tabla, int i) { return GetDe<EMITipoIndice>(GetIndice(tabla, i), GetTipoIndice); }
// clang-format on

/// Where a field begins in the record; -1 outside the table.
int GetPosBufCampo(const ZCMapObjeto* tabla, int i);

bool EsCampoCodigo(const ZCMapObjeto* campo);
bool EsCampoNombre(const ZCMapObjeto* campo);
bool TieneCampoCodigo(const ZCMapObjeto* tabla);
ZCMapObjeto* GetCampoCodigo(const ZCMapObjeto* tabla);
int GetNumeroCampoCodigo(const ZCMapObjeto* tabla);
/// The table whose records stand in the code before that of this one, as in a sub-master or an extension of one; null
/// for a code that stands alone.
ZCMapObjeto* GetTablaPadreCodigo(const ZCMapObjeto* tabla);
bool TieneCampoNombre(const ZCMapObjeto* tabla);
ZCMapObjeto* GetCampoNombre(const ZCMapObjeto* tabla);
int GetNumeroCampoNombre(const ZCMapObjeto* tabla);

// New fields. Identifiers that are taken get a number.
ZCMapObjeto* CrearCampo(ZCMapObjeto* tabla, EMITipoCampo);
ZCMapObjeto* CrearCampo(ZCMapObjeto* tabla, EMITipoCampo, const QString& nombre);
ZCMapObjeto* CrearCampoObjeto(ZCMapObjeto* tabla, EMITipoCampoObjeto);
ZCMapObjeto* CrearCampoObjeto(ZCMapObjeto* tabla, EMITipoCampoObjeto, const QString& nombre);
ZCMapObjeto* CrearCampoCodigo(ZCMapObjeto* tabla, EMIModoGenerarClaves);
ZCMapObjeto* CrearCampoNombre(ZCMapObjeto* tabla);
/// A pointer to a master table, before it one for each parent in its code. A negative position appends.
ZCMapObjeto* CrearCampoPuntero(ZCMapObjeto* tabla, const ZCMapObjeto* maestra, int posicion);
ZCMapObjeto* CrearCampoPunteroEstatica(ZCMapObjeto* tabla, const ZCMapObjeto* estatica);
/// The automatic pointer of a table to its extension; null when there is one already.
ZCMapObjeto* CrearCampoAutoPunteroTablaExtension(ZCMapObjeto* tablaExtension);

// Choice lists of fields, in the order of their identifiers. They append.
void GetAllCamposTabla(const ZCMapObjeto* tabla, ZCEnumList&);
void GetCamposPorTipo(const ZCMapObjeto* tabla, EMITipoCampo, ZCEnumList&);
void GetCamposObjetoPorTipo(const ZCMapObjeto* tabla, EMITipoCampoObjeto, ZCEnumList&);
void GetCamposPunteroTabla(const ZCMapObjeto* tabla, ZCEnumList&);
void GetCamposPunteroMaestro(const ZCMapObjeto* tabla, ZCEnumList&);
bool TieneAlgunCampoPunteroMaestroA(const ZCMapObjeto* tabla, const ZCIdentificadorRef& maestra);
bool TieneAlgunCampoObjeto(const ZCMapObjeto* tabla);

/// The field at the end of a path of fields joined by ".". `especial` is 1 for the name and 2 for the icon of an item
/// of a static table, else 0; the field is then the pointer to that table.
ZCMapObjeto* GetCampoByIDCompuesto(const ZCMapObjeto* tabla, const QString& camino, int& especial);
/// The paths to the whole code that the field at the end of a path stands for. A link to a sub-master holds the last
/// part of it only; those of its parents come first.
QStringList GetCaminosDelCodigo(const ZCMapObjeto* tabla, const QString& camino);
/// The same as GetCampoByIDCompuesto for a formula that is nothing but a field or a path; null for any other.
ZCMapObjeto* GetCampoFormula(const ZCFormula&, const ZCMapObjeto* tabla, int& especial);
/// The pointer field that a formula names; the field behind it, if any, goes to `subcampo`.
ZCMapObjeto* GetCampoPunteroFormula(const ZCFormula&, const ZCMapObjeto* tabla, ZCIdentificadorPrimario* subcampo);
/// Appends the fields that a formula goes through; answers as `especial` does above.
int GetCampoDescompuestoFormula(const ZCFormula&, const ZCMapObjeto* tabla, QList<ZCMapObjeto*>&);
/// False when the formula of a field reads the field itself, if only through other fields.
bool EsOK_ControlRedundanciaFormulasCampo(const ZCMapObjeto* campo);
bool EsOK_ControlRedundanciaFormulasCampo(const ZCMapObjeto* tabla, int i);

bool EsIndiceCodigo(const ZCMapObjeto* indice);
bool EsIndiceNombre(const ZCMapObjeto* indice);
bool TieneIndiceCodigo(const ZCMapObjeto* tabla);
ZCMapObjeto* GetIndiceCodigo(const ZCMapObjeto* tabla);
int GetNumeroIndiceCodigo(const ZCMapObjeto* tabla);
// The index of the name is the first that the field of the name leads, whatever it is called.
bool TieneIndiceNombre(const ZCMapObjeto* tabla);
ZCMapObjeto* GetIndiceNombre(const ZCMapObjeto* tabla);
int GetNumeroIndiceNombre(const ZCMapObjeto* tabla);
/// The first index that the field leads.
ZCMapObjeto* GetIndiceDelCampo(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& campo);
/// The first that the whole field leads, for all records.
ZCMapObjeto* GetIndiceCompletoDelCampo(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& campo);
int GetNumeroIndiceCompletoDelCampo(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& campo);
/// The keys of the index change with the field.
bool AfectaElCampoEnIndice(const ZCMapObjeto* indice, const ZCIdentificadorPrimario& campo);
bool AfectaElCampoEnAlgunIndice(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& campo);
bool AfectaAlgunCampoObjetoEnIndice(const ZCMapObjeto* indice);
bool AfectaAlgunCampoObjetoEnAlgunIndice(const ZCMapObjeto* tabla);
void GetAllIndicesTabla(const ZCMapObjeto* tabla, ZCEnumList&);

ZCMapObjeto* CrearIndice(ZCMapObjeto* tabla, EMITipoIndice);
ZCMapObjeto* CrearIndiceCodigo(ZCMapObjeto* tabla);
ZCMapObjeto* CrearIndiceNombre(ZCMapObjeto* tabla);
ZCMapObjeto* CrearIndicePalabras(ZCMapObjeto* tabla);
ZCMapObjeto* CrearIndiceTrozos(ZCMapObjeto* tabla);
ZCMapObjeto* CrearParteIndice(ZCMapObjeto* indice, EMIModoParteIndice, EMIConversionParteIndice);
/// Before the part those of the parents of the field.
ZCMapObjeto* CrearParteIndiceCampoCompleto(ZCMapObjeto* indice, ZCMapObjeto* campo);
ZCMapObjeto* CrearParteIndiceCampoPorcion(ZCMapObjeto* indice, ZCMapObjeto* campo);
