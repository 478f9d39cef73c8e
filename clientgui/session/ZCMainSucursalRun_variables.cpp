#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCRunVariablesGlobalesClient.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QSet>

namespace {

/// The variables of the session that runs the box of a reference; null when there are none.
ZCRunVariablesGlobalesClient* VariablesDeCaja(ZCMainSucursalRunData* datos)
{
    return datos ? datos->GetVariablesGlobales() : nullptr;
}

void JuntaVariables(ZCMainSucursalRun* sucursal, QSet<ZCMainSucursalRun*>& vistas, QList<ZCRunVariables*>& lista)
{
    if (vistas.contains(sucursal))
        return;
    vistas.insert(sucursal);
    if (sucursal->EsDatos()) {
        ZCRunVariables* variables = static_cast<ZCMainSucursalRunData*>(sucursal)->GetVariablesGlobales();
        if (variables && !lista.contains(variables))
            lista.append(variables);
    }
    for (auto i = sucursal->GetIteratorSucursalesHijas(); i.hasNext();)
        JuntaVariables(i.next().value(), vistas, lista);
}

} // namespace

ZCDato* ZCMainSucursalRun::GetVariableGlobal(const ZCIdentificadorRef& ref)
{
    ZCIdentificadorPrimario id;
    ZCRunVariablesGlobalesClient* variables = VariablesDeCaja(GetSucursalDatos(ref, id));
    return variables ? variables->GetDato(id) : nullptr;
}

ZCDato* ZCMainSucursalRun::GetVariableGlobal(const ZCIdentificadorRef& ref, int indice)
{
    ZCIdentificadorPrimario id;
    ZCRunVariablesGlobalesClient* variables = VariablesDeCaja(GetSucursalDatos(ref, id));
    return variables ? variables->GetDato(id, indice) : nullptr;
}

bool ZCMainSucursalRun::LeeVariableGlobal(const ZCIdentificadorRef& ref, int indice, ZCDato& valor)
{
    ZCIdentificadorPrimario id;
    ZCRunVariablesGlobalesClient* variables = VariablesDeCaja(GetSucursalDatos(ref, id));
    return variables && variables->LeeActual(id, indice, valor);
}

void ZCMainSucursalRun::SetVariableGlobal(const ZCIdentificadorRef& ref, const ZCDato& valor)
{
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos = GetSucursalDatos(ref, id);
    if (ZCRunVariablesGlobalesClient* variables = VariablesDeCaja(datos)) {
        variables->SetDato(id, valor);
        emit datos->refrescoVariableGlobal(id);
    }
}

bool ZCMainSucursalRun::SetVariableGlobal(const ZCIdentificadorRef& ref, int indice, const ZCDato& valor)
{
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos = GetSucursalDatos(ref, id);
    ZCRunVariablesGlobalesClient* variables = VariablesDeCaja(datos);
    if (!variables || !variables->SetDato(id, indice, valor))
        return false;
    emit datos->refrescoVariableGlobal(id);
    return true;
}

int ZCMainSucursalRun::GetVariableGlobal_ArraySize(const ZCIdentificadorRef& ref)
{
    ZCIdentificadorPrimario id;
    const ZCRunVariablesGlobalesClient* variables = VariablesDeCaja(GetSucursalDatos(ref, id));
    return variables ? variables->GetSizeArray(id) : 0;
}

void ZCMainSucursalRun::GetAllRunVariables(QList<ZCRunVariables*>& lista)
{
    QSet<ZCMainSucursalRun*> vistas;
    JuntaVariables(this, vistas, lista);
}
