/*
 * Works out which table extends the record of a form and what may be done to it with each
 * operation on the main record. The mode chooses the path: a pointer field of the form's table
 * leads to the linked table, and a process leads to its destination table. Permissions are bits
 * kept separately for addition, deletion and modification, and read through one function. The
 * hooks restrict the choices to fields, processes and bits that make sense for the extension.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

namespace {

int GetFlags(const ZCMapObjeto* extension, int operacion)
{
    switch (operacion) {
    case 0: return GetFlagsAltaFichaExtension(extension);
    case 1: return GetFlagsBajaFichaExtension(extension);
    case 2: return GetFlagsModificacionFichaExtension(extension);
    // An unknown operation has no bits, so it is neither permitted nor goes first.
    default: return 0;
    }
}

/// Those of the bits that a property offers.
void AddFlags(int flags, ZCEnumList& items)
{
    // The shift binds tighter than the &, so this tests bit i. With flags 11 (1 + 2 + 8) it adds
    // the texts 0, 1 and 3 with the values 1, 2 and 8.
    for (int i = 0; i < _apszMOFichaExtensionOpFlags.numero; ++i)
        if (flags & 1 << i)
            items.addItem(_apszMOFichaExtensionOpFlags.Texto(i), 1 << i);
}

void AddCamposPuntero(const ZCMapObjeto* extension, ZCEnumList& items)
{
    // The fields come from the table of the form, not from the extension table, because the
    // pointer starts at the main record. Without a table the list stays empty.
    if (const ZCMapObjeto* tabla = GetTablaDelFormularioDeLaFichaExtension(extension))
        for (const ZCMapObjeto* campo : GetSubObjetos(tabla, moCampo))
            if (GetTipoCampoPuntero(campo) != cpNinguno && GetTipoCampoPuntero(campo) != cpEstatica)
                AddItemID(campo, items);
}

/// Those that make one record of one that the form shows.
void AddProcesos(const ZCMapObjeto* extension, ZCEnumList& items)
{
    const ZCMapObjeto* formulario = extension->GetObjetoPadre();
    const ZCMapCaja* caja = extension->GetCaja();
    if (!formulario || !caja)
        return;
    ZCIdentificadorRef tabla;
    const EMIOrigenDeDatos origen = formulario->GetOrigen(tabla);
    QList<const ZCMapObjeto*> procesos;
    // Narrows the processes to those that start from the same kind of data and the same table as
    // the form; the loop then keeps those that end in a single record.
    caja->GetAllObjetosSegunOrigen(moProceso, origen, tabla, procesos);
    for (const ZCMapObjeto* proceso : qAsConst(procesos)) {
        ZCIdentificadorRef destino;
        if (proceso->GetDestino(destino) == odFicha)
            AddItemRef(proceso, items);
    }
}

} // namespace

// Hooks

bool IsVisiblePropiedadFichaExtension(int i, ZCMapObjeto* extension)
{
    switch (i) {
    case FichaExtension_CampoPuntero: return GetModoFichaExtension(extension) == extCampoPuntero;
    case FichaExtension_Proceso: return GetModoFichaExtension(extension) == extProceso;
    default: return true;
    }
}

void GetItemsPropiedadFichaExtension(int i, ZCMapObjeto* extension, ZCEnumList& items)
{
    switch (i) {
    case FichaExtension_CampoPuntero: AddCamposPuntero(extension, items); break;
    case FichaExtension_Proceso: AddProcesos(extension, items); break;
    case FichaExtension_AltaFichaPrincipal:
    // A main record that is added or modified offers no deletion of the extension, and one that is
    // deleted offers nothing but that and the order.
    case FichaExtension_ModificacionFichaPrincipal: AddFlags(extPrevio | extAlta | extModificacion, items); break;
    case FichaExtension_BajaFichaPrincipal: AddFlags(extPrevio | extBaja, items); break;
    }
}

void AutoCalculaPropiedadFichaExtension(int i, ZCMapObjeto* extension)
{
    if (i != FichaExtension_Tabla)
        return;
    const ZCMapObjeto* tabla = GetTablaFichaExtension(extension);
    // Without a table an empty reference is stored, so that an earlier result does not linger
    // after the mode or the field changes.
    extension->SetDataPropiedad(i, tabla ? tabla->GetFullID() : ZCIdentificadorRef());
}

ZCMapObjeto* GetObjetoPropiedadFichaExtension(int i, const ZCMapObjeto* extension)
{
    // The field is stored as an identifier relative to the form's table, so it needs its own
    // lookup.
    return i == FichaExtension_CampoPuntero ? GetMapCampoPunteroFichaExtension(extension)
                                            : GetObjetoPropiedad(i, extension);
}

// The extension record

bool SetCampoPunteroFichaExtension(ZCMapObjeto* extension, const ZCIdentificadorPrimario& campo)
{
    // Keeps the identifier of the extension equal to the field; setting the property directly
    // would leave the old name. The result tells just about the property.
    extension->SetIdentificador(campo, true);
    return extension->SetDataPropiedad(FichaExtension_CampoPuntero, campo);
}

ZCMapObjeto* GetMapCampoPunteroFichaExtension(const ZCMapObjeto* extension)
{
    const ZCMapObjeto* tabla = GetTablaDelFormularioDeLaFichaExtension(extension);
    return tabla ? GetCampoByIDPrimario(tabla, GetCampoPunteroFichaExtension(extension)) : nullptr;
}

ZCMapObjeto* GetTablaDelFormularioDeLaFichaExtension(const ZCMapObjeto* extension)
{
    return GetTablaAsociada(extension);
}

ZCMapObjeto* GetTablaFichaExtension(const ZCMapObjeto* extension)
{
    // Only the property of the current mode counts; a value left in the other one is ignored. Null
    // if any link of the chain is missing.
    switch (GetModoFichaExtension(extension)) {
    case extCampoPuntero: {
        const ZCMapObjeto* campo = GetMapCampoPunteroFichaExtension(extension);
        return campo ? GetMapTablaEnlazada(campo) : nullptr;
    }
    case extProceso: {
        const ZCMapObjeto* proceso = GetEstibador()->GetObjeto(moProceso, GetIdProcesoFichaExtension(extension));
        return proceso ? GetEstibador()->GetObjeto(moTabla, GetTablaDestinoProceso(proceso)) : nullptr;
    }
    default: return nullptr;
    }
}

bool EsPreFichaExtensionOnOperacion(const ZCMapObjeto* extension, int operacion)
{
    return GetFlags(extension, operacion) & extPrevio;
}

bool hayPermisoOperacionFichaExtension(const ZCMapObjeto* extension, int operacion, int operacionExtension)
{
    // The shift turns operations 0, 1 and 2 into the bits 2, 4 and 8. With flags 9 (extPrevio and
    // extModificacion), operation 2 gives 9 & 8 and is permitted, while 0 gives 9 & 2 and is not.
    // The range is tested first because -1 can't be shifted by and 3 would ask for a bit that
    // doesn't exist.
    return operacionExtension >= 0 && operacionExtension <= 2 &&
           GetFlags(extension, operacion) & extAlta << operacionExtension;
}

ZCMapObjeto* CreateFichaExtensionParaFormularioDeTablaExtension(ZCMapObjeto* formulario)
{
    const ZCMapObjeto* tabla =
        formulario->EsSubObjetoDelObjeto(moFichaExtension) ? GetTablaAsociada(formulario) : nullptr;
    // The extension is created after all the tests have passed, so a form that doesn't qualify is
    // left untouched.
    ZCMapObjeto* extension =
        tabla && GetTipoTabla(tabla) == ttExtension ? formulario->NewObjeto(moFichaExtension) : nullptr;
    if (!extension)
        return nullptr;
    const ZCIdentificadorPrimario codigo("ID");
    SetModoFichaExtension(extension, extCampoPuntero);
    extension->SetIdentificadorOnly(codigo, true); // nobody refers to it yet
    extension->SetDataPropiedad(FichaExtension_CampoPuntero, codigo);
    // Adding the main record modifies the extension record and doesn't add one: the value is 1 + 8
    // = 9, without extAlta. Deleting the main one, with 0, permits nothing on the extension.
    SetFlagsAltaFichaExtension(extension, extPrevio | extModificacion);
    SetFlagsBajaFichaExtension(extension, 0);
    SetFlagsModificacionFichaExtension(extension, extPrevio | extModificacion);
    return extension;
}
