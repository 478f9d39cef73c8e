#include "core/process/Ejecutores.h"

// Local variables and arrays, and global variables. Positions count from 0. Formulas are computed before anything is
// touched.

namespace {

ZCRunVariables* VariablesDelPaso(const ZCPaso& paso) { return paso.procesador.m_pRunVariables; }

void ArraySet(ZCPaso& paso)
{
    const int pos = paso.entero(2);
    const ZCDato valor = paso.valor(3);
    paso.escribe(4, VariablesDelPaso(paso) && VariablesDelPaso(paso)->SetDato(paso.id(1), pos, valor));
}

void ArrayInsertarItem(ZCPaso& paso)
{
    const int pos = paso.entero(2);
    const ZCDato valor = paso.valor(3);
    paso.escribe(4, VariablesDelPaso(paso) && VariablesDelPaso(paso)->InsertDatoArray(paso.id(1), pos, valor));
}

void ArrayOrdenar(ZCPaso& paso)
{
    paso.escribe(3, VariablesDelPaso(paso) &&
                        VariablesDelPaso(paso)->OrdenarArray(paso.id(1), EMIOrdenInstruccion(paso.eleccion(2))));
}

void ArrayEliminarItem(ZCPaso& paso)
{
    const int pos = paso.entero(2);
    paso.escribe(3, VariablesDelPaso(paso) && VariablesDelPaso(paso)->DeleteDatoArray(paso.id(1), pos));
}

void ArrayEliminarAll(ZCPaso& paso)
{
    if (VariablesDelPaso(paso))
        VariablesDelPaso(paso)->DeleteAllArray(paso.id(1));
}

void ArrayGetSize(ZCPaso& paso)
{
    paso.escribe(2, VariablesDelPaso(paso) ? VariablesDelPaso(paso)->GetSizeArray(paso.id(1)) : 0);
}

void SetVariableLocal(ZCPaso& paso) { paso.escribe(1, paso.valor(2)); }

void ModificarVariableGlobal(ZCPaso& paso)
{
    const ZCDato valor = paso.valor(2);
    paso.procesador.SetDatoGlobal(paso.ref(1), valor);
    paso.escribe(3, valor);
}

} // namespace

QVector<FilaEjecutor> EjecutoresVariables()
{
    return {{ejBasico, ciArraySet, ArraySet},
            {ejBasico, ciArrayInsertarItem, ArrayInsertarItem},
            {ejBasico, ciArrayOrdenar, ArrayOrdenar},
            {ejBasico, ciArrayEliminarItem, ArrayEliminarItem},
            {ejBasico, ciArrayEliminarAll, ArrayEliminarAll},
            {ejBasico, ciArrayGetSize, ArrayGetSize},
            {ejBasico, ciSetVariableLocal, SetVariableLocal},
            {ejBasico, ciModificarVariableGlobal, ModificarVariableGlobal}};
}
