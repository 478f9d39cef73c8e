/*
 * Gives typed access to the properties of a form, which the object itself stores by index. Each
 * getter names the stored type and widens or casts it to the type callers use; each setter casts
 * back before it hands the value to SetDataPropiedad and returns its result. Further helpers
 * resolve drawings, turn alignments into Qt flags and reach the controls. The last group is not
 * for general callers: the kind's description in Formulario.cpp points at those functions.
 */
#pragma once

#include "core/kinds/Comun.h"
#include "core/kinds/Enumeraciones.h"
#include "core/model/ZCColor.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// Forward declarations are enough, as the class is used here just by reference and ZCImagen just
// by pointer.
class QIcon;
class ZCImagen;

// Shows one record, or none, through its controls.

enum EMITipoLayout : int { tlNinguno = 0, tlHorizontal, tlVertical, tlGrid };
// The extern declaration gives the constant external linkage; without it a constexpr object would
// be private to the source that defines it.
extern const ZCNombresEnum _apszMOTiposLayout;

// clang-format off
/// The properties, by index.
enum : int {
    // These numbers are the row positions in the property table, so both change together. The
    // properties from Formulario_Espaciado to Formulario_MargenInferior must also stay in one run,
    // because OnInitFormulario loops over them.
    Formulario_Ancho, Formulario_Alto, Formulario_SiempreCuadroDialogo, Formulario_EspecialParaBusquedas,
    Formulario_CondicionActivo, Formulario_TituloOpcional, Formulario_Icono, Formulario_Centrar,
    Formulario_ColorFondo, Formulario_DibujoFondo, Formulario_AspectoDibujo, Formulario_TimerMilisegundos,
    Formulario_TipoLayout, Formulario_AlineamientoHorizontal, Formulario_AlineamientoVertical, Formulario_Espaciado,
    Formulario_MargenIzquierdo, Formulario_MargenDerecho, Formulario_MargenSuperior, Formulario_MargenInferior,
    Formulario_NumeroPropiedades
};

// The template argument has to agree with the type in the property table, here tdUInt16 and
// quint16; callers get a plain int.
inline int GetAnchoFormulario(const ZCMapObjeto* o) { return o->Propiedad<quint16>(Formulario_Ancho); }
// Keeps the low 16 bits, so the range is 0 to 65535: 500 stays 500, while 65536 would be stored as
// 0.
inline bool SetAnchoFormulario(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Formulario_Ancho, quint16(v)); }
inline int GetAltoFormulario(const ZCMapObjeto* o) { return o->Propiedad<quint16>(Formulario_Alto); }
inline bool SetAltoFormulario(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Formulario_Alto, quint16(v)); }
inline bool GetSiempreCuadroDeDialogoFormulario(const ZCMapObjeto* o) { return o->Propiedad<bool>(Formulario_SiempreCuadroDialogo); }
inline bool SetSiempreCuadroDeDialogoFormulario(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Formulario_SiempreCuadroDialogo, v); }
inline bool GetEspecialBusquedasFormulario(const ZCMapObjeto* o) { return o->Propiedad<bool>(Formulario_EspecialParaBusquedas); }
inline bool SetEspecialBusquedasFormulario(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Formulario_EspecialParaBusquedas, v); }
// Returns a reference, not a copy, like the other getters of formulas, colours and identifiers.
inline const ZCFormula& GetCondicionActivoFormulario(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Formulario_CondicionActivo); }
inline bool SetCondicionActivoFormulario(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Formulario_CondicionActivo, v); }
inline const ZCFormula& GetTituloOpcionalFormulario(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Formulario_TituloOpcional); }
inline bool SetTituloOpcionalFormulario(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Formulario_TituloOpcional, v); }
// Gives the identifier of the drawing; the overload with a QIcon parameter resolves that
// identifier into the icon.
inline const ZCIdentificadorRef& GetIconoFormulario(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Formulario_Icono); }
inline bool SetIconoFormulario(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Formulario_Icono, v); }
inline bool GetCentrarFormulario(const ZCMapObjeto* o) { return o->Propiedad<bool>(Formulario_Centrar); }
inline bool SetCentrarFormulario(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Formulario_Centrar, v); }
inline const ZCColor& GetColorFondoFormulario(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Formulario_ColorFondo); }
inline bool SetColorFondoFormulario(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Formulario_ColorFondo, v); }
// There is no getter for the identifier to pair with this; GetImagenFondoFormulario reads the
// property and gives the drawing's image.
inline bool SetImagenFondoFormulario(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Formulario_DibujoFondo, v); }
// Enumerations are stored in one signed byte and cast back without a range check, so the stored
// number must be a valid enumerator.
inline EMIAspectoDibujoGeneric GetAspectoDibujoFormulario(const ZCMapObjeto* o) { return EMIAspectoDibujoGeneric(o->Propiedad<qint8>(Formulario_AspectoDibujo)); }
inline bool SetAspectoDibujoFormulario(ZCMapObjeto* o, EMIAspectoDibujoGeneric v) { return o->SetDataPropiedad(Formulario_AspectoDibujo, qint8(v)); }
// Stored in 32 bits without a cast; the property is named in milliseconds.
inline unsigned int GetTimerFormulario(const ZCMapObjeto* o) { return o->Propiedad<unsigned int>(Formulario_TimerMilisegundos); }
inline bool SetTimerFormulario(ZCMapObjeto* o, unsigned int v) { return o->SetDataPropiedad(Formulario_TimerMilisegundos, v); }
// IsVisiblePropiedadFormulario asks this to decide whether alignment, spacing and margins are
// shown.
inline EMITipoLayout GetTipoLayoutFormulario(const ZCMapObjeto* o) { return EMITipoLayout(o->Propiedad<qint8>(Formulario_TipoLayout)); }
inline bool SetTipoLayoutFormulario(ZCMapObjeto* o, EMITipoLayout v) { return o->SetDataPropiedad(Formulario_TipoLayout, qint8(v)); }
// Read along with the vertical alignment by GetAlineamientoQtFormulario, which joins the two.
inline EMIAlineacionHorizontalGeneric GetAlineamientoHorizontalFormulario(const ZCMapObjeto* o) { return EMIAlineacionHorizontalGeneric(o->Propiedad<qint8>(Formulario_AlineamientoHorizontal)); }
inline EMIAlineacionVerticalGeneric GetAlineamientoVerticalFormulario(const ZCMapObjeto* o) { return EMIAlineacionVerticalGeneric(o->Propiedad<qint8>(Formulario_AlineamientoVertical)); }
// Signed, because a new form starts with -1 here and in the four margins; callers must be ready
// for a negative result.
inline int GetEspaciadoFormulario(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Formulario_Espaciado); }
// One signed byte holds -128 to 127, for the margins as well: 127 is kept, but 200 would come back
// as -56.
inline bool SetEspaciadoFormulario(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Formulario_Espaciado, qint8(v)); }
inline int GetMargenIzquierdoFormulario(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Formulario_MargenIzquierdo); }
inline bool SetMargenIzquierdoFormulario(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Formulario_MargenIzquierdo, qint8(v)); }
inline int GetMargenDerechoFormulario(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Formulario_MargenDerecho); }
inline bool SetMargenDerechoFormulario(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Formulario_MargenDerecho, qint8(v)); }
inline int GetMargenSuperiorFormulario(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Formulario_MargenSuperior); }
inline bool SetMargenSuperiorFormulario(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Formulario_MargenSuperior, qint8(v)); }
inline int GetMargenInferiorFormulario(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Formulario_MargenInferior); }
inline bool SetMargenInferiorFormulario(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Formulario_MargenInferior, qint8(v)); }

// Fills the icon from the drawing that the icon property names.
void GetIconoFormulario(const ZCMapObjeto*, QIcon&);
/// Null without a loaded drawing.
const ZCImagen* GetImagenFondoFormulario(const ZCMapObjeto*);
// Both parts are read from the form at each call, so the flags follow a change of either property.
inline Qt::Alignment GetAlineamientoQtFormulario(const ZCMapObjeto* o) { return AlineacionGenericToQt(GetAlineamientoHorizontalFormulario(o), GetAlineamientoVerticalFormulario(o)); }
inline QString GetDescripcionTipoLayout(EMITipoLayout v) { return _apszMOTiposLayout.Texto(v); }
inline void GetMimeSourceIcosTipoLayout(EMITipoLayout v, QString& ruta) { ruta = _apszMOTiposLayout.Icono(v); }
// Counts the sub-objects of kind moControl and no others, which makes it the count that goes with
// GetControl.
inline int NumeroControles(const ZCMapObjeto* o) { return o->GetNumeroObjetos(moControl); }
inline ZCMapObjeto* GetControl(const ZCMapObjeto* o, int i) { return GetSubObjeto(o, moControl, i); }
// clang-format on

// Called by the object itself.
void OnInitFormulario(ZCMapObjeto*);
// The answer for some properties depends on the current layout type, so it can change after
// SetTipoLayoutFormulario.
bool IsVisiblePropiedadFormulario(int, ZCMapObjeto*);
void GetItemsPropiedadFormulario(int, ZCMapObjeto*, ZCEnumList&);
// Returns the kind of source and writes the identifier of its table to the second argument, which
// is empty when the answer is odNinguno.
EMIOrigenDeDatos GetOrigenFormulario(ZCMapObjeto*, ZCIdentificadorRef&);
EMIOrigenDeDatos GetDestinoFormulario(ZCMapObjeto*, ZCIdentificadorRef&);
bool IsEnableAltaTipoSubObjetoFormulario(const ZCMapObjeto*, EMITipoMapObjeto);
// The control found is both returned and written to the last argument.
const ZCMapObjeto* SigueSendaFormulario(const ZCMapObjeto*, const ZCIdentificadorPrimario&, const ZCMapObjeto*&);
