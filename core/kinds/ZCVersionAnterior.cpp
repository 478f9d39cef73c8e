#include "core/kinds/ZCVersionAnterior.h"

#include "core/model/ZCMapObjeto.h"

const EMITipoDeDato* GetInfoVersion(const ZCVersionAnterior* versiones, int n, quint16 version, int& count)
{
    count = version < n ? versiones[version].numero : 0;
    return version < n ? versiones[version].tipos : nullptr;
}

bool Migra(const ZCVersionAnterior* versiones, int n, const ZCMapObjeto* o, quint16 version,
           const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos)
{
    if (version >= n || !o->Do_MigracionBasica(version, viejos, nuevos, versiones[version].deA))
        return false;
    if (versiones[version].resto)
        versiones[version].resto(viejos, nuevos);
    return true;
}

void PonFormularios(const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos, int primero)
{
    for (int i = primero; i < primero + 3; ++i)
        nuevos.ValorPropio<ZCIdentificadorTotal>(i) =
            ZCIdentificadorTotal(moFormulario, viejos.Valor<ZCIdentificadorRef>(i));
}
