#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/emi.h"

#include <Qt>

// The enumerations that several kinds share.

extern const ZCNombresEnum _apszMOGenericOrigenDeDatos;

/// Where a search or a locator takes its index from.
enum EMIGruposIndices : int { griNormal = 0, griComplejo };
extern const ZCNombresEnum _apszMOGrupoIndice;

/// Accelerator key.
enum EMITeclaAceleradoraGeneric : int {
    taNinguna = 0,
    taRetroceso,
    taTabulador,
    taReturn,
    taEscape,
    taEspacio,
    taF1,
    taF2,
    taF3,
    taF4,
    taF5,
    taF6,
    taF7,
    taF8,
    taF9,
    taF10,
    taF11,
    taF12,
    ta0,
    ta1,
    ta2,
    ta3,
    ta4,
    ta5,
    ta6,
    ta7,
    ta8,
    ta9,
    taA,
    taB,
    taC,
    taD,
    taE,
    taF,
    taG,
    taH,
    taI,
    taJ,
    taK,
    taL,
    taM,
    taN,
    taO,
    taP,
    taQ,
    taR,
    taS,
    taT,
    taU,
    taV,
    taW,
    taX,
    taY,
    taZ,
    taEnter,
    taInsertar,
    taSuprimir
};
extern const ZCNombresEnum _apszMOGenericTeclasAceleradoras;

/// Modifiers of an accelerator key.
enum EMICombinacionTeclasAceleradorasGeneric : int { caTecla = 0, caShift, caControl, caControlShift };
extern const ZCNombresEnum _apszMOGenericCombinacionesTeclasAceleradoras;

/// How a picture fills its area.
enum EMIAspectoDibujoGeneric : int {
    adOriginalCentrado = 0,
    adEstirarEncoger,
    adProporcionarSinAmpliar,
    adProporcionar,
    adMosaico,
    adOriginal
};
extern const ZCNombresEnum _apszMOGenericAspectosDibujo;

/// Icon size of a control.
enum EMISizeIconoGeneric : int { siPequeno = 0, siGrande, siOriginal };
extern const ZCNombresEnum _apszMOGenericSizeIcono;

enum EMIOrientacionGeneric : int { ogHorizontal = 0, ogVertical };
extern const ZCNombresEnum _apszMOGenericOrientaciones;

enum EMIAlineacionHorizontalGeneric : int { ahIzquierda = 0, ahDerecha, ahCentrado, ahJustificado };
extern const ZCNombresEnum _apszMOGenericAlineacionesHorizontales;

enum EMIAlineacionVerticalGeneric : int { avArriba = 0, avAbajo, avCentrado };
extern const ZCNombresEnum _apszMOGenericAlineacionesVerticales;

/// By the values of Qt::TextElideMode.
extern const ZCNombresEnum _apszMOGenericTextElideModes;

/// Context menu of a view.
enum EMITipoDeMenupopupGeneric : int { mpNinguno = 0, mpPorDefecto, mpPersonalizado, mpPorDefectoExtendido };
extern const ZCNombresEnum _apszMOGenericTiposDeMenupopup;

/// Position of a view's toolbar.
enum EMIPosicionGeneric : int { pgArriba = 0, pgAbajo };
extern const ZCNombresEnum _apszMOGenericPosiciones;

/// How a QML view sizes its root item.
enum EMIResizeModeQML : int { rqOriginal = 0, rqExpandir };
extern const ZCNombresEnum _apszMOQMLResizeModes;

/// Validation of a value that points into another table.
enum EMIModoValidarEnlazado : int { veNoValidar = 0, vePermitiendoVacio, veNoPermitiendoVacio };
extern const ZCNombresEnum _apszMOModoValidarEnlazado;

/// Spin buttons of a numeric editor.
enum EMITipoBotonesSpinBox : int { bsArribaAbajo = 0, bsSegunEstilo, bsOcultos };
extern const ZCNombresEnum _apszMOTipoBotonesSpinBox;

/// Context menu of a control.
enum EMITipoMenuContexto : int { mcNinguno = 0, mcPorDefecto, mcPersonalizado };
extern const ZCNombresEnum _apszMOTiposMenuContexto;

enum EMITipoFormatoNumerico : int { fnNinguno = 0, fnLocal, fnMoneda };
extern const ZCNombresEnum _apszMOTiposFormatoNumerico;

// clang-format off
inline QString GetDescripcionOrigenDeDatos(EMIOrigenDeDatos v) { return _apszMOGenericOrigenDeDatos.Texto(v); }
inline QString GetDescripcionComplejidadIndice(EMIGruposIndices v) { return _apszMOGrupoIndice.Texto(v); }
inline QString GetDescripcionTeclaAceleradora(EMITeclaAceleradoraGeneric v) { return _apszMOGenericTeclasAceleradoras.Texto(v); }
inline QString GetDescripcionCombinacionTeclasAceleradoras(EMICombinacionTeclasAceleradorasGeneric v) { return _apszMOGenericCombinacionesTeclasAceleradoras.Texto(v); }
inline QString GetDescripcionAspectoDibujo(EMIAspectoDibujoGeneric v) { return _apszMOGenericAspectosDibujo.Texto(v); }
inline QString GetDescripcionSizeIcono(EMISizeIconoGeneric v) { return _apszMOGenericSizeIcono.Texto(v); }
inline QString GetDescripcionOrientacion(EMIOrientacionGeneric v) { return _apszMOGenericOrientaciones.Texto(v); }
inline QString GetDescripcionAlineacionHorizontal(EMIAlineacionHorizontalGeneric v) { return _apszMOGenericAlineacionesHorizontales.Texto(v); }
inline QString GetDescripcionAlineacionVertical(EMIAlineacionVerticalGeneric v) { return _apszMOGenericAlineacionesVerticales.Texto(v); }
inline QString GetDescripcionTextElideMode(Qt::TextElideMode v) { return _apszMOGenericTextElideModes.Texto(v); }
inline QString GetDescripcionTipoDeMenupopup(EMITipoDeMenupopupGeneric v) { return _apszMOGenericTiposDeMenupopup.Texto(v); }
inline QString GetDescripcionPosicion(EMIPosicionGeneric v) { return _apszMOGenericPosiciones.Texto(v); }
inline QString GetDescripcionResizeModeQML(EMIResizeModeQML v) { return _apszMOQMLResizeModes.Texto(v); }
inline QString GetDescripcionModoValidarEnlazado(EMIModoValidarEnlazado v) { return _apszMOModoValidarEnlazado.Texto(v); }
inline QString GetDescripcionTipoBotonesSpinBox(EMITipoBotonesSpinBox v) { return _apszMOTipoBotonesSpinBox.Texto(v); }
inline QString GetDescripcionTipoMenuContexto(EMITipoMenuContexto v) { return _apszMOTiposMenuContexto.Texto(v); }
inline QString GetDescripcionTipoFormatoNumerico(EMITipoFormatoNumerico v) { return _apszMOTiposFormatoNumerico.Texto(v); }
// clang-format on

/// The keys with "Enter" beside "Return".
void CargaEnumConTeclasAceleradoras(ZCEnumList&);
/// The key with its modifiers, as QKeySequence takes it.
int CalculaTeclaQt(EMITeclaAceleradoraGeneric, EMICombinacionTeclasAceleradorasGeneric);
Qt::Orientation OrientacionGenericToQt(EMIOrientacionGeneric);
/// A value outside its enumeration adds no flag.
Qt::Alignment AlineacionGenericToQt(EMIAlineacionHorizontalGeneric, EMIAlineacionVerticalGeneric);
/// What a number kept in `bytes` can hold. With a sign the range is the same on both sides of zero.
void CalculaRangosMinimoMaximo(int bytes, bool signo, int decimales, double& minimo, double& maximo);
