#pragma once

#include "core/model/emi.h"

class ZCEnumList;
class ZCIdentificadorRef;
class ZCMapObjeto;
class ZCValoresPropiedades;

/// One property of a kind. Its position in the kind's table is its index everywhere, also in stored objects.
struct ZCMapPropiedad
{
    const char* nombre;  ///< source text, translated in the context ZCMapObjeto
    EMITipoDeDato tipo;
    EMITipoMapObjeto kind;  ///< the kind that a reference names, moNinguno for none
    EMITipoEditor editor;
};

/// Everything that makes a table a table and a form a form: one constant row per kind.
/// An absent hook is null; ZCMapObjeto then answers what stands beside it.
struct ZCMapInfo
{
    EMITipoMapObjeto kind;
    const char* singular;
    const char* plural;
    const char* idDefecto;
    const char* icono;
    quint16 magic;
    quint16 version;
    quint16 estilo;  ///< EMIEstiloTipo
    void (*OnInit)(ZCMapObjeto*);
    bool (*OnDelete)(ZCMapObjeto*);  ///< true
    const ZCMapPropiedad* propiedades;
    int numPropiedades;
    bool (*IsEnable)(int, ZCMapObjeto*);   ///< true
    bool (*IsVisible)(int, ZCMapObjeto*);  ///< true
    bool (*PreSet)(int, ZCMapObjeto*, void*);  ///< true; may change the value, which is then stored as changed
    void (*PostSet)(int, ZCMapObjeto*);
    void (*GetTabla)(int, ZCMapObjeto*, ZCIdentificadorRef&);  ///< the reference is emptied
    void (*GetItems)(int, ZCMapObjeto*, ZCEnumList&);          ///< the list is emptied
    void (*AutoCalcula)(int, ZCMapObjeto*);
    EMITipoDeDato (*Resuelve)(int, const ZCMapObjeto*, EMITipoMapObjeto*, EMITipoEditor*);
    EMIOrigenDeDatos (*GetOrigen)(ZCMapObjeto*, ZCIdentificadorRef&);   ///< odNinguno
    EMIOrigenDeDatos (*GetDestino)(ZCMapObjeto*, ZCIdentificadorRef&);  ///< odNinguno
    const EMITipoMapObjeto* subobjetos;
    int numSubobjetos;
    bool (*IsEnableAlta)(const ZCMapObjeto*, EMITipoMapObjeto);  ///< true
    quint32 estiloMask;                                         ///< EMIEstiloObjeto bits offered for the kind
    const EMITipoDeDato* (*GetInfoVersion)(const ZCMapObjeto*, quint16 version, int& count);
    bool (*Do_Migracion)(const ZCMapObjeto*, quint16 version, ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos);
    ZCMapObjeto* (*GetObjeto)(int, const ZCMapObjeto*);
};

/// The 83 rows, by kind.
extern const ZCMapInfo* const _apMapinfoObjetos[moNumeroDeTipos];
