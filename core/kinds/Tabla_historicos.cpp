#include "core/kinds/Campo.h"
#include "core/kinds/Tabla.h"
#include "core/model/ZCMapObjeto.h"

void LimpiarHistoricos(ZCMapObjeto* tabla)
{
    tabla->DeleteAllObjetos(moHistorico);
    const ZCSublista* campos = tabla->GetSublista(moCampo);
    for (int i = campos ? campos->count() - 1 : -1; i >= 0; --i)
        if (GetTipoCampoPuntero(campos->at(i)) == cpMaestroExtension)
            delete campos->at(i);
}
