#pragma once

#include "core/model/ZCMapObjeto.h"

/// All that an object and its parts are called, and what they say, in all languages: `texto(object, texts)`.
template<class F>
void RecorreTextos(const ZCMapObjeto* objeto, const F& texto)
{
    texto(objeto, objeto->GetNombres());
    for (int i = 0; i < objeto->GetNumeroPropiedades(); ++i)
        if (objeto->GetTipoDeDatoPropiedad(i) == tdTextosIdiomas)
            texto(objeto, objeto->Propiedad<ZCStringsMapIdiomas>(i));
    for (EMITipoMapObjeto kind : objeto->GetTiposSubcajas())
        for (const ZCMapObjeto* parte : *objeto->GetSubcaja(kind))
            RecorreTextos(parte, texto);
}
