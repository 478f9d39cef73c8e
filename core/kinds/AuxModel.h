/*
 * Gives typed access to the properties of a second model that a process fills for a QML file. Its
 * object sits inside a main object, whose kind and origin decide which modes and processes can be
 * chosen. The process in turn decides the table that the two formulas, content and image address,
 * are about, so these rules go through GetProcesoAuxModel.
 */
#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// A second list for a QML file, loaded by a process.

/// When the model is loaded.
enum EMIModoSincroAuxModel : int { sincManual = 0, sincAlInicio, sincAlCambiarSeleccionado, sincPorItem };
// Texts for the modes above, looked up by their value.
extern const ZCNombresEnum _apszMOAuxModelModosSincro;

// clang-format off
/// The properties, by index.
enum : int {
    // Indexes 0 to 4, in the order of the table in AuxModel.cpp.
    AuxModel_NombreEnQML, AuxModel_ModoSincronizacion, AuxModel_ProcesoCargadorLista, AuxModel_Contenido,
    AuxModel_UrlImagen,
    AuxModel_NumeroPropiedades
};

inline const QString& GetModelNameAuxModel(const ZCMapObjeto* o) { return o->Propiedad<QString>(AuxModel_NombreEnQML); }
inline bool SetModelNameAuxModel(ZCMapObjeto* o, const QString& v) { return o->SetDataPropiedad(AuxModel_NombreEnQML, v); }
// Kept as a qint8 and cast back without a check, so a stored number outside 0 to 3 would come out
// as a mode without a name.
inline EMIModoSincroAuxModel GetModoSincroAuxModel(const ZCMapObjeto* o) { return EMIModoSincroAuxModel(o->Propiedad<qint8>(AuxModel_ModoSincronizacion)); }
inline bool SetModoSincroAuxModel(ZCMapObjeto* o, EMIModoSincroAuxModel v) { return o->SetDataPropiedad(AuxModel_ModoSincronizacion, qint8(v)); }
inline const ZCIdentificadorRef& GetIdProcesoAuxModel(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(AuxModel_ProcesoCargadorLista); }
inline bool SetIdProcesoAuxModel(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(AuxModel_ProcesoCargadorLista, v); }
// Tells an empty formula from one that is set without handing it out.
inline bool TieneFormulaContenidoAuxModel(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(AuxModel_Contenido).isEmpty(); }
inline const ZCFormula& GetFormulaContenidoAuxModel(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(AuxModel_Contenido); }
inline bool SetFormulaContenidoAuxModel(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(AuxModel_Contenido, v); }
inline bool TieneFormulaUrlImagenAuxModel(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(AuxModel_UrlImagen).isEmpty(); }
inline const ZCFormula& GetFormulaUrlImagenAuxModel(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(AuxModel_UrlImagen); }
inline bool SetFormulaUrlImagenAuxModel(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(AuxModel_UrlImagen, v); }

inline QString GetDescripcionModoSincroAuxModel(EMIModoSincroAuxModel v) { return _apszMOAuxModelModosSincro.Texto(v); }
// Reads the mode of the object and goes on to the version above, so both give the same text.
inline QString GetDescripcionModoSincroAuxModel(const ZCMapObjeto* o) { return GetDescripcionModoSincroAuxModel(GetModoSincroAuxModel(o)); }
/// Null when it is not loaded.
ZCMapObjeto* GetProcesoAuxModel(const ZCMapObjeto*);
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadAuxModel(int, ZCMapObjeto*);
// Sets the table for the content and image formulas; for the other properties the caller's value
// stays as it was.
void GetTablaPropiedadAuxModel(int, ZCMapObjeto*, ZCIdentificadorRef&);
// Adds to the list for the process and the mode; the other properties get nothing from it.
void GetItemsPropiedadAuxModel(int, ZCMapObjeto*, ZCEnumList&);
