/*
 * Gives typed access to a connection kept as four properties of a generic ZCMapObjeto: the watched
 * control, the signal, the action and the handler. The accessors convert between the stored values
 * and the enum or identifier types, so the property indexes and signal numbers are part of the
 * stored data. Lists of signals are put together from single signals and groups, according to the
 * object being watched. The hooks at the end answer for one property, given by its index.
 */
#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCMapObjeto.h"

// Ties a signal of a view or of one of its controls to a handler or an action.

enum EMISignalEventoConnect : int {
    // The number is what SetSignalEventoConnect stores, as a qint16, and what picks the text. A
    // new signal goes at the end, since inserting one earlier would change the meaning of
    // connections already stored. The last is 39, which fits the 40 entries of _aMapSignal.
    sgGanaFoco = 0,
    sgPierdeFoco,
    sgTeclaPulsada,
    sgTeclaSoltada,
    sgRatonDobleClick,
    sgRatonPulsado,
    sgRatonSoltado,
    sgRatonMovimiento,
    sgVentanaMovida,
    sgVentanaRedimensionada,
    sgItemCambio,
    sgPostInicializado,
    sgTimer,
    sgBotonPulsado,
    sgAccionDisparada,
    sgItemActivado,
    sgItemSimpleClick,
    sgItemDobleClick,
    sgDropFinalizado,
    sgEdicionIniciada,
    sgEdicionAceptada,
    sgEdicionCancelada,
    sgValueChanged,
    sgPreInicializacion,
    sgLinkClicked,
    sgLoadStarted,
    sgLoadProgress,
    sgLoadFinished,
    sgUrlChanged,
    sgItemPreCambio,
    sgContentsChanged,
    sgOnClose,
    sgOnShow,
    sgOnHide,
    sgPreEdicionAceptada,
    sgPreEdicionCancelada,
    sgVistaActivada,
    sgVistaAnadida,
    sgPreVistaCerrada,
    sgVistaCerrada
};
extern const ZCNombresEnum _apszMOEventoConnectSignals;
/// What each signal tells its handler.
extern const ZCNombresEnum _aMapSignal[40];

/// Sets of signals that many objects emit together.
enum ESignalsGroups : int {
    gsTeclado = 0,
    gsRaton,
    gsGeometria,
    gsItems,
    gsVista,
    gsWeb,
    gsVisibilidad,
    gsEdicion,
    gsOtras
};

// clang-format off
/// The properties, by index.
enum : int {
    // The order must stay: stored values are found by these indexes, and the tables of the earlier
    // layouts use the same first four positions.
    EventoConnect_Control, EventoConnect_Senal, EventoConnect_AccionDisparada, EventoConnect_ManejadorEvento,
    EventoConnect_NumeroPropiedades
};

// The identifier is text that can name a control; empty stands for the view itself.
inline const QString& GetIDCompuestoControlEventoConnect(const ZCMapObjeto* o) { return o->Propiedad<QString>(EventoConnect_Control); }
inline bool SetIDCompuestoControlEventoConnect(ZCMapObjeto* o, const QString& v) { return o->SetDataPropiedad(EventoConnect_Control, v); }
inline EMISignalEventoConnect GetSignalEventoConnect(const ZCMapObjeto* o) { return EMISignalEventoConnect(o->Propiedad<qint16>(EventoConnect_Senal)); }
inline bool SetSignalEventoConnect(ZCMapObjeto* o, EMISignalEventoConnect v) { return o->SetDataPropiedad(EventoConnect_Senal, qint16(v)); }
inline const ZCIdentificadorRef& GetActionEventoConnect(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(EventoConnect_AccionDisparada); }
inline bool SetActionEventoConnect(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(EventoConnect_AccionDisparada, v); }
inline const ZCIdentificadorPrimario& GetIDSlotEventoConnect(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(EventoConnect_ManejadorEvento); }
inline bool SetIDSlotEventoConnect(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(EventoConnect_ManejadorEvento, v); }

void AddSignal(EMISignalEventoConnect, ZCEnumList&);
void AddSignalGroup(ESignalsGroups, ZCEnumList&);
inline QString GetDescripcionSignalEventoConnect(const ZCMapObjeto* o) { return _apszMOEventoConnectSignals.Texto(GetSignalEventoConnect(o)); }
/// The signals that an object can emit, sorted by their texts.
void GetSignalsDisponibles(const ZCMapObjeto*, ZCEnumList&);
// This and the next one leave the list unsorted; GetSignalsDisponibles calls them and sorts
// afterwards.
void GetSignalsDisponiblesPVC(const ZCMapObjeto*, ZCEnumList&);
void GetSignalsDisponiblesControl(const ZCMapObjeto*, ZCEnumList&);
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadEventoConnect(int, ZCMapObjeto*);
void GetItemsPropiedadEventoConnect(int, ZCMapObjeto*, ZCEnumList&);
extern const ZCVersionAnterior versionesEventoConnect[2];
ZCMapObjeto* GetObjetoPropiedadEventoConnect(int, const ZCMapObjeto*);
