#pragma once

#include "core/model/ZCMapObjeto.h"

/// Leaves the texts of the current language alone, in all objects below a box or object: people who make them anew by
/// hand type in one language.
inline void DejaUnIdioma(const ZCContenedorMapObjetos* donde)
{
    const qint32 actual = ZCStringsMapIdiomas::GetKeyLocale(ZCStringsMapIdiomas::m_localeCurrent);
    const auto deja = [actual](ZCStringsMapIdiomas textos) {
        for (qint32 idioma : textos.textos.keys())
            if (idioma != actual && textos.textos.contains(actual))
                textos.textos.remove(idioma);
        return textos;
    };
    for (EMITipoMapObjeto kind : donde->GetTiposSubcajas())
        for (ZCMapObjeto* objeto : *donde->GetSubcaja(kind)) {
            if (objeto->EsObjetoAuto())
                continue;
            if (objeto->GetNombres().textos.size() > 1)
                objeto->SetNombres(deja(objeto->GetNombres()));
            for (int i = 0; i < objeto->GetNumeroPropiedades(); ++i)
                if (objeto->GetTipoDeDatoPropiedad(i) == tdTextosIdiomas &&
                    objeto->Propiedad<ZCStringsMapIdiomas>(i).textos.size() > 1)
                    objeto->SetDataPropiedad(i, deja(objeto->Propiedad<ZCStringsMapIdiomas>(i)));
            DejaUnIdioma(objeto);
        }
}
