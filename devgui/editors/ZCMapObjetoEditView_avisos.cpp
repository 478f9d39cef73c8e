/*
 * Turns the change notices a window receives into calls of its hooks, into rebuilds and into undo
 * steps. A notice that comes before a change may leave a step in m_pendiente; the one that follows
 * the change runs the rebuild hook first and then puts that step on the window's stack. A reload
 * of something that encloses the edited object works in a pair as well: m_camino keeps the path to
 * the object, and the notice afterwards finds the new object by it or closes the window.
 */
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/editors/undo/ZCUndoStacker.h"

// What a window does with the changes that it hears of.

void ZCMapObjetoEditView::OnUpdateView(ZCView*, int code, void* a1, void* a2, void* a3, void* a4, void*, void*)
{
    const AvisoVista aviso(code, a1, a2, a3, a4);
    switch (code) {
    case NotificacionPreInsertar: OnUpdateViewPreUndo(aviso.objeto, code, aviso.kind); break;
    case NotificacionInsertado:
        OnUpdateViewMOInsertado(aviso.objeto);
        OnUpdateViewUndo(aviso.objeto);
        break;
    case NotificacionPreModificar: OnUpdateViewPreUndoModificar(aviso.objeto, aviso.propiedad, aviso.comun); break;
    case NotificacionModificado:
        OnUpdateViewMOModificado(aviso.objeto, aviso.propiedad, aviso.comun);
        OnUpdateViewUndo(aviso.objeto);
        break;
    case NotificacionPreBorrar:
        OnUpdateViewPreUndo(aviso.objeto, code, moNinguno);
        OnUpdateViewMOPreBorrado(aviso.objeto);
        break;
    // Now the notice names the owner, as the object itself is gone.
    case NotificacionBorrado:
        OnUpdateViewMOBorrado(aviso.objeto);
        OnUpdateViewUndo(aviso.objeto);
        break;
    case NotificacionPreOrdenFisico: OnUpdateViewPreUndo(aviso.objeto, code, moNinguno); break;
    case NotificacionOrdenFisico:
        OnUpdateViewMOOrdenFisicoModificado(aviso.objeto);
        OnUpdateViewUndo(aviso.objeto);
        break;
    case NotificacionPreRecargaObjeto: PreRecarga(aviso.objeto); break;
    case NotificacionRecargaObjeto: Recarga(aviso); break;
    }
}

void ZCMapObjetoEditView::OnUpdateViewMOInsertado(const ZCMapObjeto* objeto)
{
    if (EsRelacionado(objeto))
        PideReset();
}

void ZCMapObjetoEditView::OnUpdateViewMOModificado(const ZCMapObjeto* objeto, int, EPropiedadComun)
{
    if (EsRelacionado(objeto))
        PideReset();
}

void ZCMapObjetoEditView::OnUpdateViewMOOrdenFisicoModificado(const ZCMapObjeto* objeto)
{
    // Narrower than the hooks above: a new order inside an object that is merely used causes no
    // rebuild.
    if (EstaDentro(objeto))
        PideReset();
}

void ZCMapObjetoEditView::OnUpdateViewMOPreBorrado(const ZCMapObjeto* objeto)
{
    // This has to be found out before the deletion, because the later notice names the owner,
    // which may have nothing to do with this window. The edited object is left out, since
    // OnObjetoDeleted closes the window for it.
    if (objeto != m_objeto && EsRelacionado(objeto))
        m_borradoRelacionado = true;
}

void ZCMapObjetoEditView::OnUpdateViewMOBorrado(const ZCMapObjeto* dueno)
{
    // At once: what is shown of it is no longer there.
    if (m_objeto && (m_borradoRelacionado || EsRelacionado(dueno)))
        HazReset();
    // Cleared even without a rebuild, or the next unrelated deletion would cause one.
    m_borradoRelacionado = false;
}

// Undo steps of what others change here

bool ZCMapObjetoEditView::Registra(const ZCMapObjeto* dueno) const
{
    // The owner's nearest editable ancestor must be the very object edited here, so that a change
    // below an object with a window of its own is not recorded twice. Nor is a step made while a
    // stacker has this stack open or another step is open for the owner, as one change would then
    // get two.
    return dueno && RegistraCambios() && dueno->GetFirstObjetoAscendienteEditableMDI() == m_objeto &&
           !ZCUndoStacker::HayAbierto(m_undoStack) && !ZCUndoCommandMO::HayPasoAbierto(dueno) && SePuedeEditar(dueno);
}

void ZCMapObjetoEditView::OnUpdateViewPreUndo(ZCMapObjeto* objeto, int code, EMITipoMapObjeto kind)
{
    // A deletion is judged by the owner, which stays and changes. An object without an owner
    // therefore gets no step.
    const bool borra = code == NotificacionPreBorrar;
    if (!objeto || !Registra(borra ? objeto->GetObjetoPadre() : objeto))
        return;
    switch (code) {
    case NotificacionPreInsertar:
        m_pendiente = std::make_unique<ZCUndoCommandMO>(objeto, ZCUndoCommandMO::cambioCrear, kind);
        break;
    case NotificacionPreModificar:
        m_pendiente = std::make_unique<ZCUndoCommandMO>(objeto, ZCUndoCommandMO::cambioModificar, kind);
        break;
    case NotificacionPreBorrar:
        m_pendiente = std::make_unique<ZCUndoCommandMO>(objeto, ZCUndoCommandMO::cambioBorrar, kind);
        break;
    case NotificacionPreOrdenFisico:
        m_pendiente = std::make_unique<ZCUndoCommandMO>(objeto, ZCUndoCommandMO::cambioOrdenFisico, kind);
        break;
    }
}

QString ZCMapObjetoEditView::GetTextoModificar(const ZCMapObjeto* objeto, int propiedad, EPropiedadComun comun)
{
    QString palabra, nombre;
    if (propiedad != -1)
        objeto->GetNombrePropiedad(propiedad, palabra);
    else
        switch (comun) {
        case pcIdentificador: palabra = tr("identificador"); break;
        case pcNombre: palabra = tr("nombre"); break;
        case pcEstilos: palabra = tr("estilos"); break;
        case pcComentarios: palabra = tr("comentarios"); break;
        case pcTablaAsociada: palabra = tr("tabla asociada"); break;
        }
    objeto->GetMapInfoNombreSingular(nombre);
    // A common name changed gives "Modificar nombre de", then the singular of the kind and the
    // identifier. All three texts go into one arg() call, so that a %1 inside an identifier is not
    // taken for a placeholder.
    return tr("Modificar %1 de %2 %3").arg(palabra, nombre, objeto->GetIdentificador().GetTexto());
}

void ZCMapObjetoEditView::OnUpdateViewPreUndoModificar(ZCMapObjeto* objeto, int propiedad, EPropiedadComun comun)
{
    if (Registra(objeto))
        m_pendiente = std::make_unique<ZCUndoCommandMO>(objeto, GetTextoModificar(objeto, propiedad, comun));
}

void ZCMapObjetoEditView::OnUpdateViewUndo(const ZCMapObjeto* objeto)
{
    // release() leaves m_pendiente empty, so a further notice pushes nothing.
    if (m_pendiente && EstaDentro(objeto))
        ZCUndoStacker::Apila(m_undoStack, m_pendiente.release());
}

// An undo gives an object back its former content: all its sub-objects are new ones

void ZCMapObjetoEditView::PreRecarga(const ZCMapObjeto* objeto)
{
    if (!m_objeto || !objeto || !m_objeto->EsSubObjetoVIP() || !m_objeto->EsDescendienteDe(objeto))
        return;
    // Taken while the object still exists. The flag also keeps OnObjetoDeleted from closing the
    // window when the old object goes.
    m_camino = CaminoObjeto(m_objeto);
    m_enRecarga = true;
}

void ZCMapObjetoEditView::Recarga(const AvisoVista& aviso)
{
    if (m_enRecarga) {
        // It holds what it held: what was done in this window is undone in this window.
        m_enRecarga = false;
        m_objeto = m_camino.GetObjeto();
        if (m_objeto)
            HazReset();
        else
            Cierra();
        return;
    }
    if (!aviso.objeto || !m_objeto)
        return;
    if (!EstaDentro(aviso.objeto)) {
        // The fields of a table may have other names, wherever they are shown.
        if (aviso.objeto->GetTipo() == moTabla || EsRelacionado(aviso.objeto))
            PideReset();
        return;
    }
    // Slots of the signal below may close and delete this window, so no member is read afterwards
    // unless it is still there.
    const QPointer<ZCMapObjetoEditView> yo(this);
    HazReset();
    emit onMapObjetoSelectChange(aviso.objeto);
    if (!yo || !m_objeto)
        return;
    ZCMapObjeto* elegido = aviso.GetElegido();
    if (elegido && elegido != m_objeto)
        SelectMapObjeto(elegido);
}

void ZCMapObjetoEditView::OnObjetoDeleted(const ZCMapObjeto* objeto)
{
    // QPointer is cleared when its QObject is destroyed, so the comparison holds only if this is
    // called before that.
    if (objeto != m_objeto || m_enRecarga)
        return;
    m_camino = CaminoObjeto(objeto);
    Cierra();
}
