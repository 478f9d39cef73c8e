/*
 * Reads and changes the variables of a process. Local ones and arrays live in the ZCRunVariables
 * of the processor, which may be missing: changes then report false, where they have a result, and
 * a size reads as 0. Global ones go through ModificarVariableGlobal, which either counts on from
 * the stored value or simply sets a new one.
 */
#include "core/formula/FormulaCompilada.h"
#include "core/kinds/Variable.h"
#include "core/process/Ejecutores.h"
#include "core/process/ZCDatosProceso.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>

// Local variables and arrays, and global variables. Positions count from 0. Formulas are computed before anything is
// touched.

namespace {

ZCRunVariables* VariablesDelPaso(const ZCPaso& paso) { return paso.procesador.m_pRunVariables; }

void ArraySet(ZCPaso& paso)
{
    const int pos = paso.entero(2);
    // Kept in a local so that the formula has finished, with any change it makes to the variables,
    // before the array is touched.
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
    // An array without elements and a processor without variables both give 0.
    paso.escribe(2, VariablesDelPaso(paso) ? VariablesDelPaso(paso)->GetSizeArray(paso.id(1)) : 0);
}

void SetVariableLocal(ZCPaso& paso) { paso.escribe(1, paso.valor(2)); }

/// Whether the formula goes on from what the stored variable holds. One that runs something else is not computed twice.
bool CuentaDesde(const ZCFormula& formula, const ZCIdentificadorRef& variable)
{
    // Three things are required: the variable exists, it is kept on disk, and the formula names
    // it. "Total + 1" set into Total qualifies; a constant does not.
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moVariable, variable);
    const FormulaCompilada& suya = formula.GetCompilada();
    return objeto && GetPersistenciaVariable(objeto) == perDisco && suya.variablesGlobales.contains(variable) &&
           std::none_of(suya.pasos.cbegin(), suya.pasos.cend(), [](const FormulaCompilada::Paso& paso) {
               // Relies on the codes from funcionCampo to funcionRemota standing together in the
               // enumeration; a code placed between them is excluded too.
               return paso.codigo >= FormulaCompilada::funcionCampo && paso.codigo <= FormulaCompilada::funcionRemota;
           });
}

void ModificarVariableGlobal(ZCPaso& paso)
{
    const ZCIdentificadorRef variable = paso.ref(1);
    ZCDato valor;
    // Returns the value and also leaves it in valor, so that parameter 3 gets the last one
    // computed, whichever way was taken.
    const auto calcula = [&] { return valor = paso.valor(2); };
    // If CuentaEnVariable declines, the formula is computed for SetDatoGlobal, perhaps for the
    // second time. That is why CuentaDesde keeps out formulas that call functions.
    if (!CuentaDesde(paso.formula(2), variable) ||
        !paso.procesador.GetDatosDelRun()->CuentaEnVariable(variable, calcula))
        paso.procesador.SetDatoGlobal(variable, calcula());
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
