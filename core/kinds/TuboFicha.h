/*
 * Declares the property indexes, the typed accessors and the hooks of the record pipe. The
 * accessors hide the index and the stored type, so callers need not name either, and the hooks are
 * handed to the kind description.
 */
#pragma once

#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// Makes a record of another table from one record.

// clang-format off
/// The properties, by index.
enum : int {
    // These index the property table and the stored values, and the migration uses them for the
    // old layout too, so reordering them would affect both.
    TuboFicha_TablaDestino, TuboFicha_FormularioConfirmacionAlta, TuboFicha_ResolucionCamposEnDestino,
    TuboFicha_NumeroPropiedades
};

// Returns a reference and not a copy, so keep the result no longer than the object and its value.
inline const ZCIdentificadorRef& GetTablaDestinoTuboFicha(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(TuboFicha_TablaDestino); }
inline bool SetTablaDestinoTuboFicha(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(TuboFicha_TablaDestino, v); }
inline const ZCIdentificadorRef& GetFormularioDestinoTuboFicha(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(TuboFicha_FormularioConfirmacionAlta); }
inline bool SetFormularioDestinoTuboFicha(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(TuboFicha_FormularioConfirmacionAlta, v); }
inline const ZCListaCampoFormula& GetFormulasResolucionCamposEnDestinoTuboFicha(const ZCMapObjeto* o) { return o->Propiedad<ZCListaCampoFormula>(TuboFicha_ResolucionCamposEnDestino); }
// Replaces the whole list; to change one formula, copy the list, edit it and set it again.
inline bool SetFormulasResolucionCamposEnDestinoTuboFicha(ZCMapObjeto* o, const ZCListaCampoFormula& v) { return o->SetDataPropiedad(TuboFicha_ResolucionCamposEnDestino, v); }

bool EsCampoValidoTuboFicha(const ZCMapObjeto* campo, const ZCMapObjeto* tubo);
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadTuboFicha(int, ZCMapObjeto*);
void GetTablaPropiedadTuboFicha(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadTuboFicha(int, ZCMapObjeto*, ZCEnumList&);
EMIOrigenDeDatos GetDestinoTuboFicha(ZCMapObjeto*, ZCIdentificadorRef&);
// The size is part of the type, so adding an old version to the definition means changing this
// number as well.
extern const ZCVersionAnterior versionesTuboFicha[1];
