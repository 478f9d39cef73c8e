/*
 * Turns three consecutive plain form references into full ones by adding the kind moFormulario,
 * each at the same index in old and new values.
 */
#include "core/kinds/ZCVersionAnterior.h"

#include "core/model/ZCMapObjeto.h"

void PonFormularios(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos, int primero)
{
    for (int i = primero; i < primero + 3; ++i)
        nuevos.ValorPropio<ZCIdentificadorTotal>(i) =
            ZCIdentificadorTotal(moFormulario, viejos.Valor<ZCIdentificadorRef>(i));
}
