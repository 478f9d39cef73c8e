/*
 * Decides which forms, icons and tables a subcontrol may use, and checks the form that was chosen.
 * Much of it rests on one question, on which table the subcontrol works: that of its extension
 * sheet if it has one, else the table associated with the object. The answer feeds the list of
 * forms, the visibility formula and the error check. Objects are found by climbing from the
 * subcontrol to its control and on to the holder, or by asking the store.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Control.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/Subcontrol.h"
#include "core/kinds/Tabla.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

namespace {

/// What holds the control: a form.
ZCMapObjeto* GetDuenoDelControl(const ZCMapObjeto* o)
{
    // Two steps up: subcontrol to control, control to holder. Null comes back if either is absent,
    // so callers test the result.
    const ZCMapObjeto* control = o->GetObjetoPadre();
    return control ? control->GetObjetoPadre() : nullptr;
}

/// The forms that can stand here: those on the record that is shown, and those that need none.
void AddFormulariosSubcontrol(const ZCMapObjeto* o, ZCEnumList& items)
{
    const ZCMapCaja* caja = o->GetCaja();
    const ZCMapObjeto* dueno = GetDuenoDelControl(o);
    if (!caja || !dueno)
        return;
    ZCIdentificadorRef tabla;
    // odFicha holds for the first branch, where the sheet supplies the table. In the other branch
    // the holder gives both the origin and the table, and the default is replaced.
    EMIOrigenDeDatos origen = odFicha;
    if (GetMapFichaExtensionSubcontrol(o))
        GetIDTablaDelSubcontrol(o, tabla);
    else
        origen = dueno->GetOrigen(tabla);
    QList<const ZCMapObjeto*> formularios;
    // With odNinguno this pass is left out, because the next call asks for those same forms and
    // they would be collected twice.
    if (origen != odNinguno)
        caja->GetAllObjetosSegunOrigen(moFormulario, origen, tabla, formularios);
    caja->GetAllObjetosSegunOrigen(moFormulario, odNinguno, ZCIdentificadorRef(), formularios);
    // The holder is skipped so that a form is not offered as a page inside itself.
    for (const ZCMapObjeto* formulario : qAsConst(formularios))
        if (formulario != dueno)
            AddItemRef(formulario, items);
    items.Sort();
}

} // namespace

bool IsVisiblePropiedadSubcontrol(int i, ZCMapObjeto*)
{
    // These three stay hidden for any subcontrol, though GetItemsPropiedadSubcontrol still has
    // values to offer for them.
    return i != Subcontrol_TablasExtension && i != Subcontrol_IconoBotonAlta && i != Subcontrol_IconoBotonBaja;
}

void GetTablaPropiedadSubcontrol(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    // The formula is written against the fields of the subcontrol's own table. In other cases
    // `tabla` keeps what the caller put in it.
    if (i == Subcontrol_CondicionVisible && GetDuenoDelControl(o))
        GetIDTablaDelSubcontrol(o, tabla);
}

void GetItemsPropiedadSubcontrol(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    switch (i) {
    case Subcontrol_Formulario: AddFormulariosSubcontrol(o, items); break;
    case Subcontrol_Icono: AddObjetosVisibles(o, moDibujo, items, true); break;
    case Subcontrol_FichaExtension:
        // The entry for none comes first, in line with PuedeFaltarSubcontrol, which lets this
        // property, and no other, go missing.
        items.addItemNinguna(QString());
        o->GetObjetoPrincipal()->GetIDObjetos(moFichaExtension, items, false);
        break;
    case Subcontrol_TablasExtension: AddFlagsTablasExtension(items); break;
    case Subcontrol_IconoBotonAlta:
    case Subcontrol_IconoBotonBaja: AddIconosBoton(o, items); break;
    default: break;
    }
}

ZCMapObjeto* GetObjetoPropiedadSubcontrol(int i, const ZCMapObjeto* o)
{
    ZCMapObjeto* objeto = GetObjetoPropiedad(i, o);
    // The general lookup goes first; the sheet gets a second try through its main object, since
    // its id is a local one.
    return !objeto && i == Subcontrol_FichaExtension ? GetMapFichaExtensionSubcontrol(o) : objeto;
}

ZCMapObjeto* GetMapObjetoFormularioSubcontrol(const ZCMapObjeto* o)
{
    return GetEstibador()->GetObjeto(moFormulario, GetFormularioSubcontrol(o));
}

EMISizeIconoGeneric GetSizeIconoSubcontrol(const ZCMapObjeto* o)
{
    const ZCMapObjeto* control = o->GetObjetoPadre();
    return control ? GetSizeIconoControl(control) : siPequeno;
}

ZCMapObjeto* GetMapFichaExtensionSubcontrol(const ZCMapObjeto* o)
{
    // With no sheet chosen the id is empty; the callers here take a null result as "no extension"
    // and fall back on the ordinary table.
    return o->GetObjetoPrincipal()->GetObjeto(moFichaExtension, GetIDFichaExtensionSubcontrol(o));
}

void GetIDTablaDelSubcontrol(const ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    // There are three outcomes: no sheet gives the associated table, a sheet with a known table
    // gives that table, and a sheet whose table is not found leaves `tabla` untouched. Pass in an
    // empty reference if the last case must be recognised.
    const ZCMapObjeto* extension = GetMapFichaExtensionSubcontrol(o);
    if (!extension)
        tabla = GetIdTablaAsociada(o);
    else if (const ZCMapObjeto* extendida = GetTablaFichaExtension(extension))
        tabla = extendida->GetFullID();
}

ZCMapObjeto* GetMapTablaDelSubcontrol(const ZCMapObjeto* o)
{
    ZCIdentificadorRef tabla;
    GetIDTablaDelSubcontrol(o, tabla);
    return GetEstibador()->GetObjeto(moTabla, tabla);
}

void GetIconoSubControl(const ZCMapObjeto* o, QIcon& icono) { GetIconoDibujo(GetIconoSubcontrol(o), icono); }
const ZCImagen* GetImagenIconoSubcontrol(const ZCMapObjeto* o) { return GetImagenDibujo(GetIconoSubcontrol(o)); }
void GetIconoAltaSubControl(const ZCMapObjeto* o, QIcon& icono) { GetIconoDibujo(GetIconoAltaSubcontrol(o), icono); }
const ZCImagen* GetImagenIconoAltaSubcontrol(const ZCMapObjeto* o)
{
    return GetImagenDibujo(GetIconoAltaSubcontrol(o));
}
void GetIconoBajaSubControl(const ZCMapObjeto* o, QIcon& icono) { GetIconoDibujo(GetIconoBajaSubcontrol(o), icono); }
const ZCImagen* GetImagenIconoBajaSubcontrol(const ZCMapObjeto* o)
{
    return GetImagenDibujo(GetIconoBajaSubcontrol(o));
}

void GetErroresSubcontrol(const ZCMapObjeto* subcontrol, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* formulario = GetMapObjetoFormularioSubcontrol(subcontrol);
    ZCIdentificadorRef origen, suya;
    // A missing form is not reported here, and a form that does not stand on a record fits any
    // table.
    if (!formulario || formulario->GetOrigen(origen) != odFicha)
        return;
    GetIDTablaDelSubcontrol(subcontrol, suya);
    // A page may also show the record of an extension table.
    const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, origen);
    // If the subcontrol works on table A, a form on A is accepted, and so is a form on an
    // extension table whose parent is A. A form on an unrelated table B gets the error, as does
    // one on an ordinary table that has A as parent.
    const bool extiende = tabla && GetTipoTabla(tabla) == ttExtension && GetIDTablaDatosPadre(tabla) == suya;
    if (suya != origen && !extiende)
        info->AddErrorPropiedad(Subcontrol_Formulario, ZCMapObjeto::tr("la tabla del subformulario no es la adecuada"));
}

bool PuedeFaltarSubcontrol(int i, const ZCMapObjeto*) { return i == Subcontrol_FichaExtension; }

const ZCMapObjeto* SigueSendaSubcontrol(const ZCMapObjeto* subcontrol, const ZCIdentificadorPrimario& id,
                                        const ZCMapObjeto*& nombrado)
{
    const ZCMapObjeto* formulario = GetMapObjetoFormularioSubcontrol(subcontrol);
    // The assignment is intended: `nombrado` is set on both paths, so a failed step leaves null
    // there and not the object of the step before. The id is looked for among the controls of the
    // form, not in the subcontrol.
    return nombrado = formulario ? formulario->GetObjeto(moControl, id) : nullptr;
}
