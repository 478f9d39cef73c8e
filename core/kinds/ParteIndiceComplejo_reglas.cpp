/*
 * Holds the rules in which a part of a complex index differs from a simple one. Its field and its
 * formula both start from the primary table of the index, found through the parent object, and not
 * from a table that owns the index.
 */
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/ParteIndiceComplejo.h"
#include "core/kinds/TablaEstructura.h"
#include "core/store/ZCMapEstibador.h"

void GetTablaPropiedadParteIndiceComplejo(int i, ZCMapObjeto* parte, ZCIdentificadorRef& ref)
{
    // Without a parent index, or for another property, ref keeps what the caller put in it.
    const ZCMapObjeto* indice = parte->GetObjetoPadre();
    if (indice && (i == ParteIndiceComplejo_Campo || i == ParteIndiceComplejo_Formula))
        ref = GetTablaPrimariaIndiceComplejo(indice);
}

void GetItemsPropiedadParteIndiceComplejo(int i, ZCMapObjeto* parte, ZCEnumList& items)
{
    if (i == ParteIndiceComplejo_Conversion) // fields are chosen along their path
        GetItemsPropiedadParteIndice(i, parte, items);
}

bool SetCampoParteIndiceComplejo(ZCMapObjeto* parte, const ZCFormula& campo)
{
    parte->SetIdentificador(ZCIdentificadorPrimario(campo.GetTexto()), true);
    return parte->SetDataPropiedad(ParteIndiceComplejo_Campo, campo);
}

ZCMapObjeto* GetMapCampoParteIndiceComplejo(const ZCMapObjeto* parte)
{
    const ZCMapObjeto* indice = parte->GetObjetoPadre();
    if (!indice)
        return nullptr;
    // GetCampoFormula asks for this argument; what it leaves there is not used.
    int especial;
    return GetCampoFormula(GetCampoParteIndiceComplejo(parte),
                           GetEstibador()->GetObjeto(moTabla, GetTablaPrimariaIndiceComplejo(indice)), especial);
}
