/*
 * Gives typed access to the properties of a tree of records, whose values the ZCMapObjeto holds by
 * index. An index here is at once the position in the table of Arbol.cpp and, for stored objects,
 * the position in their layout. A change of order or type therefore has to be made in the enum,
 * the table and the accessors together, and objects already stored need an entry in
 * versionesArbol.
 */
#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/kinds/Lista.h"
#include "core/model/ZCMapObjeto.h"

// Shows a list of records as a tree.

// clang-format off
/// The properties, by index.
enum : int {
    // The indexes run from 0 to 11, which makes Arbol_NumeroPropiedades 12. It has to stay last to
    // remain the count.
    Arbol_VerBotones, Arbol_VerImagenes, Arbol_VerCampoCodigo, Arbol_OrdenAlfabetico, Arbol_FormularioAlta,
    Arbol_FormularioModificacion, Arbol_FormularioBaja, Arbol_InformePorDefecto, Arbol_TipoMenuContexto,
    Arbol_MenuContexto, Arbol_Toolbar, Arbol_PosicionToolbar,
    Arbol_NumeroPropiedades
};

inline bool EsVerBotonesArbol(const ZCMapObjeto* o) { return o->Propiedad<bool>(Arbol_VerBotones); }
inline bool SetVerBotonesArbol(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Arbol_VerBotones, v); }
inline bool EsVerImagenesArbol(const ZCMapObjeto* o) { return o->Propiedad<bool>(Arbol_VerImagenes); }
inline bool SetVerImagenesArbol(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Arbol_VerImagenes, v); }
inline bool EsVerCampoCodigoArbol(const ZCMapObjeto* o) { return o->Propiedad<bool>(Arbol_VerCampoCodigo); }
inline bool SetVerCampoCodigoArbol(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Arbol_VerCampoCodigo, v); }
inline bool EsOrdenAlfabeticoArbol(const ZCMapObjeto* o) { return o->Propiedad<bool>(Arbol_OrdenAlfabetico); }
inline bool SetOrdenAlfabeticoArbol(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Arbol_OrdenAlfabetico, v); }
// The three forms are held as ZCIdentificadorTotal, to match tdReferenciaTotal in the table; the
// report, menu and toolbar below are tdReferencia and use ZCIdentificadorRef. Reading one as the
// other would ask for a type that the property does not have.
inline const ZCIdentificadorTotal& GetFormularioAltaArbol(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(Arbol_FormularioAlta); }
inline bool SetFormularioAltaArbol(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(Arbol_FormularioAlta, v); }
inline const ZCIdentificadorTotal& GetFormularioModificacionArbol(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(Arbol_FormularioModificacion); }
inline bool SetFormularioModificacionArbol(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(Arbol_FormularioModificacion, v); }
inline const ZCIdentificadorTotal& GetFormularioBajaArbol(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(Arbol_FormularioBaja); }
inline bool SetFormularioBajaArbol(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(Arbol_FormularioBaja, v); }
inline const ZCIdentificadorRef& GetInformePorDefectoArbol(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Arbol_InformePorDefecto); }
inline bool SetInformePorDefectoArbol(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Arbol_InformePorDefecto, v); }
// Kept as a qint8, as tdInt8 in the table says; the cast back to the enum does not check the
// range.
inline EMITipoDeMenupopupGeneric GetTipoDeMenupopupArbol(const ZCMapObjeto* o) { return EMITipoDeMenupopupGeneric(o->Propiedad<qint8>(Arbol_TipoMenuContexto)); }
inline bool SetTipoDeMenupopupArbol(ZCMapObjeto* o, EMITipoDeMenupopupGeneric v) { return o->SetDataPropiedad(Arbol_TipoMenuContexto, qint8(v)); }
// The menu has a meaning of its own only with the type mpPersonalizado.
inline const ZCIdentificadorRef& GetMenupopupArbol(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Arbol_MenuContexto); }
inline bool SetMenupopupArbol(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Arbol_MenuContexto, v); }
inline const ZCIdentificadorRef& GetToolbarArbol(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Arbol_Toolbar); }
inline bool SetToolbarArbol(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Arbol_Toolbar, v); }
// Goes with the toolbar: without one, there is nothing to place.
inline EMIPosicionGeneric GetPosicionToolbarArbol(const ZCMapObjeto* o) { return EMIPosicionGeneric(o->Propiedad<qint8>(Arbol_PosicionToolbar)); }
inline bool SetPosicionToolbarArbol(ZCMapObjeto* o, EMIPosicionGeneric v) { return o->SetDataPropiedad(Arbol_PosicionToolbar, qint8(v)); }

inline void CheckMenupopupArbol(ZCMapObjeto* o) { PostSetPropiedadLista(Arbol_TipoMenuContexto, o); }
// clang-format on

// Called by the object itself.
inline void OnInitArbol(ZCMapObjeto* o) { SetTipoDeMenupopupArbol(o, mpPorDefecto); }
// The size is written out so that Arbol.cpp can use the array without seeing its contents. It has
// to grow with each entry added to the definition, or the two declarations no longer agree.
extern const ZCVersionAnterior versionesArbol[1];
