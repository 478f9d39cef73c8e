/*
 * Decides what an insertion shows, which choices it offers and which error it reports. The answers
 * depend on two things: the kind of the main object that holds it, and the table associated with
 * it. Extension tables get special care, because a form on an extension may be put into a form on
 * the parent table, and only then do the flags for the extension buttons appear.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/InsertarEn.h"
#include "core/kinds/Tabla.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/values/ZCEnumList.h"

/// The form works on an extension of the table of the form that it is put into.
static bool InsertaTablaExtension(const ZCMapObjeto* o)
{
    const ZCMapObjeto* tabla = GetTablaAsociada(o);
    const ZCMapObjeto* destino = o->Propiedad<ZCIdentificadorTotal>(InsertarEn_PuntoInsercion).GetMapObjeto();
    // Both objects must exist and the target must be a form, whose table is the parent of our own.
    // Two forms on the same table do not meet this.
    return tabla && destino && destino->GetTipo() == moFormulario &&
           GetIDTablaDatosPadre(tabla) == GetIdTablaAsociada(destino);
}

bool IsVisiblePropiedadInsertarEn(int i, ZCMapObjeto* o)
{
    const bool enFormulario = o->GetObjetoPrincipal()->GetTipo() == moFormulario;
    switch (i) {
    case InsertarEn_CondicionVisible: return enFormulario;
    case InsertarEn_TablasExtension: return enFormulario && InsertaTablaExtension(o);
    case InsertarEn_IconoBotonAlta:
    // The icons are never shown as properties, although GetItemsPropiedadInsertarEn still has
    // choices for them.
    case InsertarEn_IconoBotonBaja: return false;
    default: return true;
    }
}

void GetTablaPropiedadInsertarEn(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    // Other properties leave the caller's table as it was.
    if (i == InsertarEn_PuntoInsercion || i == InsertarEn_CondicionVisible)
        tabla = GetIdTablaAsociada(o);
}

void GetItemsPropiedadInsertarEn(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    switch (i) {
    case InsertarEn_PuntoInsercion: {
        const ZCMapCaja* caja = o->GetCaja();
        const ZCMapObjeto* dueno = o->GetObjetoPadre();
        const ZCIdentificadorRef ref = GetIdTablaAsociada(o);
        // Without a box, an owner or a table there is nothing to search by, and the list stays as
        // it came.
        if (!caja || !dueno || ref.IsEmpty())
            break;
        // Looks for insertion points in objects of the owner's own kind, so a form is offered
        // places in forms.
        caja->GetAllObjetosPuntoInsercionIdTotal(dueno->GetTipo(), ref, items, false);
        const ZCMapObjeto* tabla = GetTablaAsociada(o);
        // An extension also gets the points on its parent table. These are the targets that
        // InsertaTablaExtension recognises.
        if (tabla && GetTipoTabla(tabla) == ttExtension && !GetIDTablaDatosPadre(tabla).IsEmpty())
            caja->GetAllObjetosPuntoInsercionIdTotal(dueno->GetTipo(), GetIDTablaDatosPadre(tabla), items, false);
        break;
    }
    case InsertarEn_TablasExtension: AddFlagsTablasExtension(items); break;
    case InsertarEn_IconoBotonAlta:
    case InsertarEn_IconoBotonBaja: AddIconosBoton(o, items); break;
    default: break;
    }
}

void AddFlagsTablasExtension(ZCEnumList& items)
{
    // Each item carries the bit and not the flag number: the two entries have the values 1 and 2,
    // and both together are stored as 3.
    for (int flag = 0; flag < GetSize_InsertarEnFlagsTablasExt(); ++flag)
        items.addItem(GetDescripcion_InsertarEnFlagsTablasExt(flag), GetFlag_InsertarEnFlagsTablasExt(flag));
}

void AddIconosBoton(const ZCMapObjeto* o, ZCEnumList& items)
{
    // The default icon is stored as an empty reference, placed ahead of the drawings.
    items.addItem(QCoreApplication::translate("MapInsertarEn", ".Por defecto"),
                  QVariant::fromValue(ZCIdentificadorRef()));
    AddObjetosVisibles(o, moDibujo, items);
}

void GetIconoAltaInsertarEn(const ZCMapObjeto* o, QIcon& icono) { GetIconoDibujo(GetIconoAltaInsertarEn(o), icono); }
const ZCImagen* GetImagenIconoAltaInsertarEn(const ZCMapObjeto* o)
{
    return GetImagenDibujo(GetIconoAltaInsertarEn(o));
}
void GetIconoBajaInsertarEn(const ZCMapObjeto* o, QIcon& icono) { GetIconoDibujo(GetIconoBajaInsertarEn(o), icono); }
const ZCImagen* GetImagenIconoBajaInsertarEn(const ZCMapObjeto* o)
{
    return GetImagenDibujo(GetIconoBajaInsertarEn(o));
}

// Reports an error for every insertion it is called on; only the advice differs, for an action or
// for anything else.
void GetErroresInsertarEn(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    if (o->GetObjetoPrincipal()->GetTipo() == moAction)
        info->AddErrorPropiedad(InsertarEn_PuntoInsercion,
                                ZCMapObjeto::tr("Una inserción no hace nada. Para que se vea la acción, añádala a un "
                                                "menú o a una barra de herramientas"));
    else
        info->AddErrorPropiedad(InsertarEn_PuntoInsercion,
                                ZCMapObjeto::tr("Una inserción no muestra nada. Para ver este formulario dentro de "
                                                "otro, elíjalo allí en una pestaña o en una «Vista de datos»"));
}
