#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/model/ZCMapObjeto.h"

// Up to five views, each fed from the one before it by a process.

enum EMIModoMultiVista : int { mviMultiObjeto = 0, mviArbol, mviWizard };
extern const ZCNombresEnum _apszMOMultiVistaModos;

// clang-format off
/// The properties, by index.
enum : int {
    MultiVista_Modo, MultiVista_Objeto1, MultiVista_Proceso1, MultiVista_Objeto2, MultiVista_Proceso2,
    MultiVista_Objeto3, MultiVista_Proceso3, MultiVista_Objeto4, MultiVista_Proceso4, MultiVista_Objeto5,
    MultiVista_Toolbar, MultiVista_PosicionToolbar,
    MultiVista_NumeroPropiedades
};

inline EMIModoMultiVista GetModoMultiVista(const ZCMapObjeto* o) { return EMIModoMultiVista(o->Propiedad<qint8>(MultiVista_Modo)); }
inline bool SetModoMultiVista(ZCMapObjeto* o, EMIModoMultiVista v) { return o->SetDataPropiedad(MultiVista_Modo, qint8(v)); }
inline const ZCIdentificadorRef& GetToolbarMultiVista(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(MultiVista_Toolbar); }
inline bool SetToolbarMultiVista(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(MultiVista_Toolbar, v); }
inline EMIPosicionGeneric GetPosicionToolbarMultiVista(const ZCMapObjeto* o) { return EMIPosicionGeneric(o->Propiedad<qint8>(MultiVista_PosicionToolbar)); }
inline bool SetPosicionToolbarMultiVista(ZCMapObjeto* o, EMIPosicionGeneric v) { return o->SetDataPropiedad(MultiVista_PosicionToolbar, qint8(v)); }

// Five objects, and between each two the process that feeds the second from the first.
inline ZCIdentificadorTotal GetIdObjetoMultiVista(const ZCMapObjeto* o, int n) { return n >= 0 && n < 5 ? o->Propiedad<ZCIdentificadorTotal>(MultiVista_Objeto1 + 2 * n) : ZCIdentificadorTotal(); }
inline bool SetIdObjetoMultiVista(ZCMapObjeto* o, int n, const ZCIdentificadorTotal& v) { return n >= 0 && n < 5 && o->SetDataPropiedad(MultiVista_Objeto1 + 2 * n, v); }
inline ZCIdentificadorRef GetIdProcesoMultiVista(const ZCMapObjeto* o, int n) { return n >= 0 && n < 4 ? o->Propiedad<ZCIdentificadorRef>(MultiVista_Proceso1 + 2 * n) : ZCIdentificadorRef(); }
inline bool SetIdProcesoMultiVista(ZCMapObjeto* o, int n, const ZCIdentificadorRef& v) { return n >= 0 && n < 4 && o->SetDataPropiedad(MultiVista_Proceso1 + 2 * n, v); }
/// All five, empty ones too.
void GetIdObjetosMultiVista(const ZCMapObjeto*, QList<ZCIdentificadorTotal>&);
void GetIdProcesosMultiVista(const ZCMapObjeto*, QList<ZCIdentificadorRef>&);
inline QString GetDescripcionModoMultiVista(const ZCMapObjeto* o) { return _apszMOMultiVistaModos.Texto(GetModoMultiVista(o)); }
/// The views for an origin, without the multi-view itself.
void GetAllObjetosParaMultiVista(const ZCMapObjeto*, EMIOrigenDeDatos, ZCIdentificadorRef& tabla, ZCEnumList&, bool ninguno);
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadMultiVista(int, ZCMapObjeto*);
void PostSetPropiedadMultiVista(int, ZCMapObjeto*);
void GetItemsPropiedadMultiVista(int, ZCMapObjeto*, ZCEnumList&);
const ZCMapObjeto* SigueSendaMultiVista(const ZCMapObjeto*, const ZCIdentificadorPrimario&, const ZCMapObjeto*&);
