/*
 * Reads and writes global variables through the session that a reference leads to.
 * `GetSucursalDatos` turns the reference into that session and a primary identifier, and the work
 * is done on the session's own store. Without a session or a store, reads give null, false or 0
 * and writes do nothing. Writes pass through one helper that compares the value before and after,
 * so that views are told only of a real change.
 */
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

/// Views hear only of another value: what they run to show it may write the same one once more.
template<class F>
bool Escribe(ZCMainSucursalRunData& datos, const ZCIdentificadorPrimario& id, int indice, F escribe)
{
    // A negative index means the variable as a whole, any other one element of it.
    const auto lee = [&](ZCDato& valor) {
        ZCRunVariables* variables = datos.GetVariablesGlobales();
        return indice < 0 ? variables->LeeDato(id, valor) : variables->LeeDato(id, indice, valor);
    };
    ZCDato antes, ahora;
    const bool habia = lee(antes);
    if (!escribe())
        return false;
    // Writing 5 over 5 emits nothing; 5 over 4 does, and so does a value that could not be read
    // before. If it cannot be read afterwards there is no signal, yet the write still counts as
    // done.
    if (lee(ahora) && !(habia && antes == ahora))
        emit datos.refrescoVariableGlobal(id);
    return true;
}

void JuntaVariables(ZCMainSucursalRun* sucursal, QSet<ZCMainSucursalRun*>& vistas, QList<ZCRunVariables*>& lista)
{
    // A session can be reached by more than one path. The set keeps it from being walked twice and
    // would also end a cycle.
    if (vistas.contains(sucursal))
        return;
    vistas.insert(sucursal);
    if (sucursal->EsDatos()) {
        ZCRunVariables* variables = static_cast<ZCMainSucursalRunData*>(sucursal)->GetVariablesGlobales();
        // Two sessions may share one store, which the set of sessions does not catch, so the list
        // is searched as well.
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
    // This `SetDato` is taken to succeed: the comma drops whatever it returns and hands true to
    // `Escribe`.
    if (ZCRunVariablesGlobalesClient* variables = VariablesDeCaja(datos))
        Escribe(*datos, id, -1, [&] { return variables->SetDato(id, valor), true; });
}

bool ZCMainSucursalRun::SetVariableGlobal(const ZCIdentificadorRef& ref, int indice, const ZCDato& valor)
{
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos = GetSucursalDatos(ref, id);
    ZCRunVariablesGlobalesClient* variables = VariablesDeCaja(datos);
    // Here the store's own answer counts, so a refused index gives false and no signal.
    return variables && Escribe(*datos, id, indice, [&] { return variables->SetDato(id, indice, valor); });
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
    // The list is added to, not emptied, and stores already in it are not repeated.
    JuntaVariables(this, vistas, lista);
}
