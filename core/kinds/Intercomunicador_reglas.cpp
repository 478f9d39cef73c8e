/*
 * Works out which end of a protocol an object is by comparing its identifier with two fixed ones,
 * and derives the displayed type from that. The parameters are handled by shared helpers, which
 * are told where the run of parameters starts. Choices and references are resolved through the
 * parent protocol, so an object without a parent offers no variables and resolves none.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Intercomunicador.h"
#include "core/kinds/VariablesParametro.h"

#include <QCoreApplication>

// Indexed by the enum value. These are stored identifiers, so unlike the displayed names they are
// not translated.
static constexpr const char* _apszMOIntercomunicadorIDs[] = {"SERVER", "CLIENT"};

bool IsVisiblePropiedadIntercomunicador(int i, ZCMapObjeto* o)
{
    switch (i) {
    case Intercomunicador_Tipo: return true;
    case Intercomunicador_Parametro1: return GetTipoIntercomunicador(o) == comCliente;
    // A later parameter appears once the one before it is filled. With parameters 1 and 2 set,
    // parameter 3 looks at index 2 and shows, while parameter 4 looks at the empty index 3 and
    // stays hidden.
    default: return !qAsConst(*o).Propiedad<ZCIdentificadorPrimario>(i - 1).IsEmpty();
    }
}

void PostSetPropiedadIntercomunicador(int i, ZCMapObjeto* o)
{
    PostSetVariableParametro(i, o, Intercomunicador_Parametro1);
}

void GetItemsPropiedadIntercomunicador(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    if (const ZCMapObjeto* protocolo = o->GetObjetoPadre())
        AddItemsVariableParametro(i, o, Intercomunicador_Parametro1, protocolo, items);
}

void AutoCalculaPropiedadIntercomunicador(int i, ZCMapObjeto* o)
{
    if (i == Intercomunicador_Tipo)
        o->SetDataPropiedad(i, GetDescripcionTipoIntercomunicador(o));
}

ZCMapObjeto* GetObjetoPropiedadIntercomunicador(int i, const ZCMapObjeto* o)
{
    const ZCMapObjeto* protocolo = o->GetObjetoPadre();
    return protocolo && i != Intercomunicador_Tipo
               ? protocolo->GetObjeto(moVariable, o->Propiedad<ZCIdentificadorPrimario>(i))
               : nullptr;
}

EMITipoIntercomunicador GetTipoIntercomunicador(const ZCMapObjeto* o)
{
    for (EMITipoIntercomunicador tipo : {comServidor, comCliente})
        if (o->GetIdentificador() == GetIDIntercomunicador(tipo))
            return tipo;
    // An identifier that matches neither end is not an error; it simply has no type.
    return comNinguno;
}

ZCIdentificadorPrimario GetIDIntercomunicador(EMITipoIntercomunicador tipo)
{
    // The check keeps comNinguno, which is -1, from indexing before the array; it yields an empty
    // identifier instead.
    return tipo == comServidor || tipo == comCliente ? ZCIdentificadorPrimario(_apszMOIntercomunicadorIDs[tipo])
                                                     : ZCIdentificadorPrimario();
}

void SetIDIntercomunicador(ZCMapObjeto* o, EMITipoIntercomunicador tipo)
{
    o->SetIdentificador(GetIDIntercomunicador(tipo), true);
}

QString GetDescripcionTipoIntercomunicador(EMITipoIntercomunicador tipo)
{
    return tipo == comNinguno ? QCoreApplication::translate("MapIntercomunicadorTipos", "Ninguno")
                              : _apszMOIntercomunicadorTipos.Texto(tipo);
}

int NumeroParametrosIntercomunicador(const ZCMapObjeto* o)
{
    return NumeroVariablesParametro(o, Intercomunicador_Parametro1);
}

void GetIdVariablesIntercomunicador(const ZCMapObjeto* o, QList<ZCIdentificadorPrimario>& variables)
{
    GetVariablesParametro(o, Intercomunicador_Parametro1, variables);
}

void SetIdVariablesIntercomunicador(ZCMapObjeto* o, const QList<ZCIdentificadorPrimario>& variables)
{
    SetVariablesParametro(o, Intercomunicador_Parametro1, variables);
}
