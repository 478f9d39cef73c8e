/*
 * Carries changes both ways between the canvas and the other views. Signals of the canvas become
 * notifications, except that changes of properties are held back while it is being rebuilt. In the
 * other direction, OnUpdateView empties the canvas before a reload that concerns it, lets the base
 * class work, and then asks for a reset where the form shows something that has changed. Single
 * changes end in OnUpdateViewMOModificado, which refreshes one control if it can and falls back on
 * a reset if the widget has to be made anew.
 */
#include "core/kinds/Control.h"
#include "devgui/designers/ZCMapFormularioEditView.h"
#include "devgui/designers/canvas/ZCControlFantasma.h"
#include "devgui/designers/canvas/ZCFormulario.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/canvas/ZCWidgetTracker.h"
#include "devgui/designers/canvas/ZCWidgetTrackerGestor.h"
#include "devgui/designers/controls/ZCCtrlEdicionPVC.h"
#include "devgui/widgets/ZTreeMenu.h"

#include <QScopedValueRollback>

// What the canvas tells others, and what it hears of them.

void ZCMapFormularioEditView::Modificadas(ZCMapObjeto* objeto, std::initializer_list<int> propiedades)
{
    if (m_reconstruye)
        return;
    // Stands for no common property. The receivers get pointers to these local variables, which
    // are good only during the call.
    int comun = -1;
    for (int propiedad : propiedades)
        NotificaUpdate(this, NotificacionModificado, objeto, &propiedad, &comun);
}

void ZCMapFormularioEditView::OnMapControlPosicionChanged(ZCMapObjeto* control)
{
    Modificadas(control, {Control_PosicionX, Control_PosicionY});
}

void ZCMapFormularioEditView::OnMapControlGeometriaChanged(ZCMapObjeto* control)
{
    // One notification for each property, so a resize is told as four changes, even if only the
    // width is different.
    Modificadas(control, {Control_PosicionX, Control_PosicionY, Control_Ancho, Control_Alto});
}

void ZCMapFormularioEditView::OnMapContenedorGeometryChanged(ZCMapObjeto* formulario, QRect)
{
    Modificadas(formulario, {Formulario_Ancho, Formulario_Alto});
}

void ZCMapFormularioEditView::OnMapControlPreDeleted(const ZCMapObjeto* control)
{
    if (control)
        NotificaUpdate(this, NotificacionPreBorrar, const_cast<ZCMapObjeto*>(control));
}

// What arrives here is the form, not the control; the control itself was named in
// OnMapControlPreDeleted, while it still existed.
void ZCMapFormularioEditView::OnMapControlDeleted(const ZCMapObjeto* formulario)
{
    if (formulario)
        NotificaUpdate(this, NotificacionBorrado, const_cast<ZCMapObjeto*>(formulario));
}

void ZCMapFormularioEditView::OnMapControlAdded(ZCMapObjeto* control)
{
    // Before the notification, so that the others find the new control at its final place in the
    // order.
    PonDebajo(control);
    NotificaUpdate(this, NotificacionInsertado, control);
}

static bool EsCajaOLayout(const ZCMapObjeto* control)
{
    return GetTipoControl(control) == ctCajaDeGrupo || GetTipoControl(control) == ctLayout;
}

/// A new group box comes before, and so below, the controls that it was drawn around; after those that are around it.
void ZCMapFormularioEditView::PonDebajo(ZCMapObjeto* contenedor)
{
    const ZCSublista* controles = m_objeto ? m_objeto->GetSublista(moControl) : nullptr;
    if (!controles || !EsCajaOLayout(contenedor))
        return;
    const QRect rect = GetRectControl(contenedor);
    int lugar = 0;
    // Passes the boxes and layouts at the front that do not lie within the new one, and stops at
    // the first that does, or at the first other control. Take A (0, 0, 400 x 300), B (20, 20, 100
    // x 50) and an edit field: a new C (10, 10, 200 x 100) passes A, stops at B, and the order
    // becomes A, C, B, edit field. An equal rectangle counts as contained.
    while (lugar < controles->size() && controles->at(lugar) != contenedor && EsCajaOLayout(controles->at(lugar)) &&
           !rect.contains(GetRectControl(controles->at(lugar))))
        ++lugar;
    // Reaching the new box itself means that nothing before it has to come after it.
    if (lugar >= controles->size() || controles->at(lugar) == contenedor)
        return;
    m_objeto->MoverObjeto(contenedor, lugar);
    // The canvas has to be rebuilt to show the new order, so the box is selected again afterwards.
    Reset();
    m_tracker->SeleccionaMapControl(contenedor, true, true);
}

// Changes by others

bool ZCMapFormularioEditView::SeVeEnPaginas(const ZCMapObjeto* objeto) const
{
    const bool esControl = objeto && objeto->GetTipo() == moControl; // used by nobody; many can change at once
    const auto esDe = [&](const ZCMapObjeto* visto) {
        return visto && objeto &&
               (objeto == visto || objeto->EsDescendienteDe(visto) || (!esControl && visto->UsasElObjeto(objeto)));
    };
    // findChildren searches at any depth but leaves out m_formulario itself, so the callers have
    // to check the form of this window on their own.
    for (const ZCFormulario* pagina : m_formulario->findChildren<ZCFormulario*>())
        if (esDe(pagina->GetMapObjeto()))
            return true;
    for (const ZCCtrlEdicionPVC* vista : m_formulario->findChildren<ZCCtrlEdicionPVC*>())
        if (esDe(vista->GetVista()))
            return true;
    return false;
}

void ZCMapFormularioEditView::OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5,
                                           void* a6)
{
    const AvisoVista aviso(code, a1, a2, a3);
    // What is about to be reloaded has new sub-objects afterwards: let go of the old ones, also in a hidden window.
    if (code == NotificacionPreRecargaProyecto ||
        (code == NotificacionPreRecargaObjeto && m_objeto && aviso.objeto &&
         (EsRelacionado(aviso.objeto) || m_objeto->EsDescendienteDe(aviso.objeto) || SeVeEnPaginas(aviso.objeto))))
        Suelta();
    {
        // Limited to the handling by the base class: SelectMapObjeto then keeps a selection that
        // still exists, and does so only for the reload of an object, not of the whole project.
        const QScopedValueRollback<bool> guarda(m_recarga, code == NotificacionRecargaObjeto);
        ZCMapObjetoEditView::OnUpdateView(sender, code, a1, a2, a3, a4, a5, a6);
    }
    if (!m_objeto)
        return;
    if ((code == NotificacionBorrado || code == NotificacionOrdenFisico) && SeVeEnPaginas(aviso.objeto))
        PideReset();
    // A menu shows those that it contains.
    if (code % 2 == 1 && aviso.objeto && aviso.objeto->GetObjetoPrincipal()->GetTipo() == moMenu &&
        m_formulario->findChild<ZTreeMenu*>())
        PideReset();
    if (code != NotificacionRecargaObjeto && code != NotificacionRecargaProyecto)
        return;
    // Still set only if nothing has rebuilt the canvas since Suelta.
    if (m_suelto)
        PideReset();
    // The inspector goes on with what is selected.
    if (EstaDentro(aviso.objeto) && GetMapObjetoElegido() != m_objeto)
        emit onMapObjetoSelectChange(GetMapObjetoElegido());
}

void ZCMapFormularioEditView::OnUpdateViewMOInsertado(const ZCMapObjeto* objeto)
{
    // With -1 for both properties, this counts as a change without a name: it is not passed on to
    // other selected controls. A new control has no counterpart on the canvas yet and so leads to
    // a reset, while a new part just refreshes its control.
    OnUpdateViewMOModificado(objeto, -1, EPropiedadComun(-1));
}

void ZCMapFormularioEditView::OnUpdateViewMOModificado(const ZCMapObjeto* objeto, int propiedad, EPropiedadComun comun)
{
    // An emptied canvas has nothing to refresh; the reset after the reload will show the change.
    if (!m_objeto || !objeto || m_suelto)
        return;
    // From outside, only three things matter: the form itself, an object other than a control that
    // the form uses, and whatever its pages show. Anything else is ignored.
    if (!objeto->EsDescendienteDe(m_objeto)) {
        if (objeto == m_objeto || (objeto->GetTipo() != moControl && m_objeto->UsasElObjeto(objeto)) ||
            SeVeEnPaginas(objeto))
            PideReset();
        return;
    }
    // These change the class of the widget.
    const bool otroWidget = propiedad == Control_Tipo || propiedad == Control_Opciones ||
                            propiedad == Control_Comando || propiedad == Control_TipoMenuBoton;
    QList<ZCMapObjeto*> elegidos;
    m_tracker->GetMapObjetosSeleccionados(elegidos);
    // A change to one of several selected controls is meant for all of them, so the named property
    // is carried over to the others before they are drawn. A hidden window does not do this and
    // treats the object as if it were not selected.
    if (isVisible() && elegidos.contains(const_cast<ZCMapObjeto*>(objeto))) {
        if (elegidos.size() > 1 && (propiedad != -1 || comun != EPropiedadComun(-1)))
            ModificaMapObjetos(elegidos, objeto, propiedad, comun);
        if (otroWidget)
            Reset();
        else
            m_tracker->ActualizaMapControles(elegidos);
        return;
    }
    // A part of a control shows in the control.
    const ZCMapObjeto* control = GetControlDe(objeto);
    // The control cannot be null here, because the object is known to lie below the form.
    if (otroWidget || !m_tracker->BuscaFantasma(control))
        PideReset();
    else
        m_tracker->ActualizaMapControl(control, true);
}
