/*
 * Gives typed access to the four properties of a QML form, stored in the object by index. Getters
 * cast the stored value to the type callers use, setters cast it back and pass on the result of
 * SetDataPropiedad.
 */
#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/model/ZCMapObjeto.h"

// Shows one record, or none, through a QML file.

// clang-format off
/// The properties, by index.
enum : int {
    // The numbers are row positions in the property table of FormularioQML.cpp and do not match
    // those of an ordinary form, so the accessors of one kind must not be used on the other.
    FormularioQML_FicheroScriptQml, FormularioQML_Redimensionamiento, FormularioQML_SiempreCuadroDialogo,
    FormularioQML_TimerMilisegundos,
    FormularioQML_NumeroPropiedades
};

inline const QString& GetPathFileScriptFormularioQML(const ZCMapObjeto* o) { return o->Propiedad<QString>(FormularioQML_FicheroScriptQml); }
inline bool SetPathFileScriptFormularioQML(ZCMapObjeto* o, const QString& v) { return o->SetDataPropiedad(FormularioQML_FicheroScriptQml, v); }
inline EMIResizeModeQML GetResizeModeFormularioQML(const ZCMapObjeto* o) { return EMIResizeModeQML(o->Propiedad<qint8>(FormularioQML_Redimensionamiento)); }
// The mode is cut to the signed byte that the table declares as tdInt8.
inline bool SetResizeModeFormularioQML(ZCMapObjeto* o, EMIResizeModeQML v) { return o->SetDataPropiedad(FormularioQML_Redimensionamiento, qint8(v)); }
inline bool GetSiempreCuadroDeDialogoFormularioQML(const ZCMapObjeto* o) { return o->Propiedad<bool>(FormularioQML_SiempreCuadroDialogo); }
inline bool SetSiempreCuadroDeDialogoFormularioQML(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(FormularioQML_SiempreCuadroDialogo, v); }
inline unsigned int GetTimerFormularioQML(const ZCMapObjeto* o) { return o->Propiedad<unsigned int>(FormularioQML_TimerMilisegundos); }
inline bool SetTimerFormularioQML(ZCMapObjeto* o, unsigned int v) { return o->SetDataPropiedad(FormularioQML_TimerMilisegundos, v); }

// Reads the mode first and then asks for its text, so callers need just the object.
inline QString GetDescripcionResizeModeFormularioQML(const ZCMapObjeto* o) { return GetDescripcionResizeModeQML(GetResizeModeFormularioQML(o)); }
// clang-format on

// Called by the object itself.
EMIOrigenDeDatos GetOrigenFormularioQML(ZCMapObjeto*, ZCIdentificadorRef&);
EMIOrigenDeDatos GetDestinoFormularioQML(ZCMapObjeto*, ZCIdentificadorRef&);
