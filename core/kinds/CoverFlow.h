#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/kinds/Lista.h"
#include "core/model/ZCColor.h"
#include "core/model/ZCFont.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// Shows a list of records as a row of pictures.

enum EMIModoCoverFlow : int { flowCampoObjetoDibujo = 0, flowFormulario };
extern const ZCNombresEnum _apszMOCoverFlowModos;

// clang-format off
/// The properties, by index.
enum : int {
    CoverFlow_Modo, CoverFlow_Formulario, CoverFlow_CampoObjetoDibujo, CoverFlow_Ancho, CoverFlow_Alto,
    CoverFlow_Titulo, CoverFlow_Fuente, CoverFlow_ColorTexto, CoverFlow_FormularioAlta,
    CoverFlow_FormularioModificacion, CoverFlow_FormularioBaja, CoverFlow_TipoMenuContexto, CoverFlow_MenuContexto,
    CoverFlow_Toolbar, CoverFlow_PosicionToolbar, CoverFlow_TimerMilisegundos, CoverFlow_EstilosAvanzados,
    CoverFlow_NumeroPropiedades
};

inline EMIModoCoverFlow GetModoCoverFlow(const ZCMapObjeto* o) { return EMIModoCoverFlow(o->Propiedad<qint8>(CoverFlow_Modo)); }
inline bool SetModoCoverFlow(ZCMapObjeto* o, EMIModoCoverFlow v) { return o->SetDataPropiedad(CoverFlow_Modo, qint8(v)); }
inline const ZCIdentificadorRef& GetFormularioCoverFlow(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(CoverFlow_Formulario); }
inline bool SetFormularioCoverFlow(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(CoverFlow_Formulario, v); }
inline const ZCIdentificadorPrimario& GetIDCampoObjetoDibujoCoverFlow(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(CoverFlow_CampoObjetoDibujo); }
inline bool SetIDCampoObjetoDibujoCoverFlow(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(CoverFlow_CampoObjetoDibujo, v); }
inline int GetAnchoCoverFlow(const ZCMapObjeto* o) { return o->Propiedad<quint16>(CoverFlow_Ancho); }
inline bool SetAnchoCoverFlow(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(CoverFlow_Ancho, quint16(v)); }
inline int GetAltoCoverFlow(const ZCMapObjeto* o) { return o->Propiedad<quint16>(CoverFlow_Alto); }
inline bool SetAltoCoverFlow(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(CoverFlow_Alto, quint16(v)); }
inline bool TieneFormulaTituloCoverFlow(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(CoverFlow_Titulo).isEmpty(); }
inline const ZCFormula& GetFormulaTituloCoverFlow(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(CoverFlow_Titulo); }
inline bool SetFormulaTituloCoverFlow(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(CoverFlow_Titulo, v); }
inline const ZCFont& GetFuenteCoverFlow(const ZCMapObjeto* o) { return o->Propiedad<ZCFont>(CoverFlow_Fuente); }
inline bool SetFuenteCoverFlow(ZCMapObjeto* o, const ZCFont& v) { return o->SetDataPropiedad(CoverFlow_Fuente, v); }
inline const ZCColor& GetColorTextCoverFlow(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(CoverFlow_ColorTexto); }
inline bool SetColorTextCoverFlow(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(CoverFlow_ColorTexto, v); }
inline const ZCIdentificadorTotal& GetFormularioAltaCoverFlow(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(CoverFlow_FormularioAlta); }
inline bool SetFormularioAltaCoverFlow(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(CoverFlow_FormularioAlta, v); }
inline const ZCIdentificadorTotal& GetFormularioModificacionCoverFlow(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(CoverFlow_FormularioModificacion); }
inline bool SetFormularioModificacionCoverFlow(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(CoverFlow_FormularioModificacion, v); }
inline const ZCIdentificadorTotal& GetFormularioBajaCoverFlow(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(CoverFlow_FormularioBaja); }
inline bool SetFormularioBajaCoverFlow(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(CoverFlow_FormularioBaja, v); }
inline EMITipoDeMenupopupGeneric GetTipoDeMenupopupCoverFlow(const ZCMapObjeto* o) { return EMITipoDeMenupopupGeneric(o->Propiedad<qint8>(CoverFlow_TipoMenuContexto)); }
inline bool SetTipoDeMenupopupCoverFlow(ZCMapObjeto* o, EMITipoDeMenupopupGeneric v) { return o->SetDataPropiedad(CoverFlow_TipoMenuContexto, qint8(v)); }
inline const ZCIdentificadorRef& GetMenupopupCoverFlow(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(CoverFlow_MenuContexto); }
inline bool SetMenupopupCoverFlow(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(CoverFlow_MenuContexto, v); }
inline const ZCIdentificadorRef& GetToolbarCoverFlow(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(CoverFlow_Toolbar); }
inline bool SetToolbarCoverFlow(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(CoverFlow_Toolbar, v); }
inline EMIPosicionGeneric GetPosicionToolbarCoverFlow(const ZCMapObjeto* o) { return EMIPosicionGeneric(o->Propiedad<qint8>(CoverFlow_PosicionToolbar)); }
inline bool SetPosicionToolbarCoverFlow(ZCMapObjeto* o, EMIPosicionGeneric v) { return o->SetDataPropiedad(CoverFlow_PosicionToolbar, qint8(v)); }
inline unsigned int GetTimerCoverFlow(const ZCMapObjeto* o) { return o->Propiedad<unsigned int>(CoverFlow_TimerMilisegundos); }
inline bool SetTimerCoverFlow(ZCMapObjeto* o, unsigned int v) { return o->SetDataPropiedad(CoverFlow_TimerMilisegundos, v); }

inline QString GetDescripcionModoCoverFlow(const ZCMapObjeto* o) { return _apszMOCoverFlowModos.Texto(GetModoCoverFlow(o)); }
inline void CheckMenupopupCoverFlow(ZCMapObjeto* o) { PostSetPropiedadLista(CoverFlow_TipoMenuContexto, o); }
// clang-format on

// Called by the object itself.
void OnInitCoverFlow(ZCMapObjeto*);
bool IsVisiblePropiedadCoverFlow(int, ZCMapObjeto*);
void GetTablaPropiedadCoverFlow(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadCoverFlow(int, ZCMapObjeto*, ZCEnumList&);
extern const ZCVersionAnterior versionesCoverFlow[1];
ZCMapObjeto* GetObjetoPropiedadCoverFlow(int, const ZCMapObjeto*);
