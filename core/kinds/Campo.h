#pragma once

class ZCMapObjeto;

/// How a field leads to another record.
enum EMITipoCampoPuntero : signed char {
    cpNinguno = 0,
    cpMaestro = 1,
    cpEstatica = 2,
    cpIndirectoReal = 3,
    cpIndirectoVirtual = 4,
    cpSingularPorPosicion = 5,
    cpSingularPorIndice = 6,
    cpHermanoContiguo = 7,
    cpMaestroExtension = 8
};

EMITipoCampoPuntero GetTipoCampoPuntero(const ZCMapObjeto* campo);

/// Whether the type and length of a link field agree with what it points to.
bool IsOKInfoCampoPuntero(const ZCMapObjeto* campo);
/// Makes them agree.
void AjustaInfoCampoPuntero(ZCMapObjeto* campo);
