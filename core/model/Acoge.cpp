/*
 * Moves an unowned object into a container that accepts its kind, and files it in the current
 * folder when the container is a box.
 */
#include "core/model/Acoge.h"

#include "core/model/ZCContenedorMapObjetos_tipo.h"
#include "core/model/ZCMapCaja.h"

ZCMapObjeto* IncorporaObjeto(ZCContenedorMapObjetos*, std::unique_ptr<ZCMapObjeto>, int posicion);

ZCMapObjeto* Acoge(ZCContenedorMapObjetos* contenedor, std::unique_ptr<ZCMapObjeto> objeto, int posicion)
{
    if (!contenedor->EsTipoValidoParaContenerlo(objeto->GetTipo()))
        return nullptr;
    contenedor->AseguraEditable();
    // From here on only `acogido` may be used: `objeto` has been moved from, and the identifier
    // may have become another one.
    ZCMapObjeto* acogido = IncorporaObjeto(contenedor, std::move(objeto), posicion);
    if (contenedor->GetTipoContenedor() == ZCContenedorMapObjetos::tipoCaja)
        static_cast<ZCMapCaja*>(contenedor)
            ->GetCarpetaActual()
            ->NewItem(acogido->GetTipo(), acogido->GetIdentificador());
    return acogido;
}
