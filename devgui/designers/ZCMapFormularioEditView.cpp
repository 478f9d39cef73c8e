/*
 * Puts the canvas of a form into a scrolling main window and ties its signals to the slots that
 * pass changes on to other views. The canvas holds the selection; this class translates between it
 * and the stored objects, and does cutting, copying and pasting as undo steps. Reset rebuilds the
 * canvas from the form and Suelta empties it, both with m_reconstruye set, so that the signals
 * this causes are not reported as changes by the user. The canvas stays empty after Suelta until a
 * Reset.
 */
#include "devgui/designers/ZCMapFormularioEditView.h"

#include "core/kinds/Control.h"
#include "devgui/designers/AccionesMaquetar.h"
#include "devgui/designers/canvas/ZCControlFantasma.h"
#include "devgui/designers/canvas/ZCFormulario.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/canvas/ZCWidgetTracker.h"
#include "devgui/designers/canvas/ZCWidgetTrackerGestor.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/pickers/ZCPortaPapelesMap.h"

#include <QKeyEvent>
#include <QScopedValueRollback>
#include <QScrollArea>

static const RegistraEditor editorDeFormularios(moFormulario, NuevoEditor<ZCMapFormularioEditView>);

ZCMapFormularioEditView::ZCMapFormularioEditView(ZCMapObjeto* formulario, QWidget* parent, Qt::WindowFlags flags)
    : ZCMapObjetoEditView(formulario, parent, flags), m_tracker(new ZCTrackerContenedor(this)),
      m_formulario(new ZCFormulario(m_tracker)), m_maquetar(new AccionesMaquetar(this, [this] { return m_tracker; }))
{
    auto* area = new QScrollArea(this);
    area->setBackgroundRole(QPalette::Dark);
    area->setFocusPolicy(Qt::NoFocus);
    area->setWidget(m_tracker);
    m_formulario->SetMapObjetoContenedor(formulario);
    m_formulario->SetUndoStack(GetUndoStack());
    m_tracker->SetContenedor(m_formulario);
    setCentralWidget(area);

    CreateActions();
    CreateToolbarNuevoControl();
    // After CreateActions and CreateToolbarNuevoControl, since the menu is a copy of what the
    // toolbar holds at this moment.
    m_maquetar->CreateMenuContexto();

    using T = ZCTrackerContenedor;
    using V = ZCMapFormularioEditView;
    m_maquetar->Conecta(m_tracker);
    connect(m_tracker, &T::OperacionChanged, this, &V::OnOperacionChanged);
    // A selection made by the program is not announced as a chosen object, but selectionChanged is
    // emitted in any case, for those who only need to know that something is different.
    connect(m_tracker, &T::SeleccionChanged, this, [this](ZCMapObjeto* objeto) {
        if (!m_reconstruye && objeto)
            emit onMapObjetoSelectChange(objeto);
        emit selectionChanged();
    });
    connect(m_tracker, &T::MapControlPosicionChanged, this, &V::OnMapControlPosicionChanged);
    connect(m_tracker, &T::MapControlGeometriaChanged, this, &V::OnMapControlGeometriaChanged);
    connect(m_tracker, &T::MapControlAdded, this, &V::OnMapControlAdded);
    connect(m_tracker, &T::MapControlPreDeleted, this, &V::OnMapControlPreDeleted);
    connect(m_tracker, &T::MapControlDeleted, this, &V::OnMapControlDeleted);
    connect(m_tracker, &T::MapContenedorGeometryChanged, this, &V::OnMapContenedorGeometryChanged);
}

// The canvas is deleted by the base destructors, as a descendant of this window, when the members
// and slots of this class are already gone.
ZCMapFormularioEditView::~ZCMapFormularioEditView()
{
    // What is told while the canvas dies has nobody to hear it.
    disconnect(m_tracker, nullptr, this, nullptr);
}

void ZCMapFormularioEditView::OnViewCreated()
{
    ZCMapObjetoEditView::OnViewCreated();
    if (m_objeto)
        m_maquetar->LoadSettings(GetPathSettings());
}

void ZCMapFormularioEditView::SelectMapObjeto(ZCMapObjeto* objeto)
{
    ZCMapObjetoEditView::SelectMapObjeto(objeto);
    // m_recarga is set only while OnUpdateView lets the base class handle the reload of an object.
    if (m_recarga && IsCopiarEnabled())
        return; // what was selected before the undo has been found again
    // A page is shown by its control; it stays what others have chosen.
    const QScopedValueRollback<bool> guarda(m_reconstruye, true);
    m_tracker->SeleccionaMapControl(GetControlDe(objeto), true, true);
}

ZCMapObjeto* ZCMapFormularioEditView::GetMapObjetoElegido() const
{
    // The leader of the selection counts as the chosen object; without one it is the form itself,
    // so the answer is null only when there is no form.
    const ZCWidgetTracker* lider = m_tracker->GetGestor()->GetTrackerLider();
    ZCMapObjeto* control = lider && lider->GetFantasma() ? lider->GetFantasma()->GetMapObjeto() : nullptr;
    return control ? control : m_objeto.data();
}

const ZCMapObjeto* ZCMapFormularioEditView::GetControlDe(const ZCMapObjeto* objeto) const
{
    // Climbs until the parent is the form: for a part of a part of a control, that takes two
    // steps. The form itself, or an object from elsewhere, runs out of parents and gives null.
    while (objeto && objeto->GetObjetoPadre() != m_objeto)
        objeto = objeto->GetObjetoPadre();
    return objeto;
}

void ZCMapFormularioEditView::Reset()
{
    const QScopedValueRollback<bool> guarda(m_reconstruye, true);
    m_suelto = false;
    m_tracker->Reconstruye(m_objeto);
}

void ZCMapFormularioEditView::Suelta()
{
    // Only the first of several calls empties the canvas; Reset clears the flag again.
    if (std::exchange(m_suelto, true))
        return;
    const QScopedValueRollback<bool> guarda(m_reconstruye, true);
    m_tracker->Reconstruye(nullptr);
}

// Escape that no drag has used gives up the control that was to be drawn.
void ZCMapFormularioEditView::keyPressEvent(QKeyEvent* event)
{
    // With no operation pending, Escape goes on to the base class like any other key.
    if (event->key() == Qt::Key_Escape && m_tracker->GetOperacion() != ZCTrackerContenedor::operacionNinguna)
        m_tracker->SetOperacionNinguna();
    else
        ZCMapObjetoEditView::keyPressEvent(event);
}

void ZCMapFormularioEditView::focusInEvent(QFocusEvent* event)
{
    ZCMapObjetoEditView::focusInEvent(event);
    QWidget* lider = m_tracker->GetGestor()->GetTrackerLider(); // the canvas would drop the selection
    (lider ? lider : m_tracker)->setFocus(Qt::OtherFocusReason);
}

// Clipboard

bool ZCMapFormularioEditView::IsCopiarEnabled() const { return !m_tracker->GetGestor()->IsEmpty(); }

void ZCMapFormularioEditView::Copiar() const
{
    QList<ZCMapObjeto*> elegidos;
    m_tracker->GetMapObjetosSeleccionados(elegidos);
    if (!elegidos.isEmpty())
        ZCPortaPapelesMap().CopiarFrom(elegidos);
}

void ZCMapFormularioEditView::Cortar()
{
    if (!IsCopiarEnabled())
        return;
    const auto paso = m_tracker->AbrePaso(tr("Cortar"));
    if (!*paso)
        return;
    QList<ZCMapObjeto*> elegidos;
    m_tracker->GetMapObjetosSeleccionados(elegidos);
    // Removed only once the clipboard has them, so a copy that fails loses nothing.
    if (ZCPortaPapelesMap().CopiarFrom(elegidos))
        m_tracker->GetGestor()->RemoveAll();
}

void ZCMapFormularioEditView::Pegar(bool adaptar)
{
    if (!m_objeto || !IsPegarEnabled())
        return;
    // Lives to the end of the method, so that moving and reordering what was pasted belong to the
    // same step as the paste.
    const PasoEdicion paso(m_undoStack, m_objeto, ZCUndoCommandMO::cambioPegar);
    if (!paso)
        return;
    QList<ZCMapObjeto*> elegidos, pegados;
    m_tracker->GetMapObjetosSeleccionados(elegidos);
    const ZCMapObjeto* ultimo = nullptr;
    // Looks for the selected object that lies furthest back in the form, whatever the order of
    // selection: of those at 2, 5 and 3 it takes the one at 5. With nothing selected, the paste
    // gets -1 in its place.
    for (const ZCMapObjeto* elegido : qAsConst(elegidos))
        if (!ultimo || m_objeto->LocalizaObjeto(elegido) > m_objeto->LocalizaObjeto(ultimo))
            ultimo = elegido;
    const ZCPortaPapelesMap papeles;
    const QPointer<ZCMapFormularioEditView> yo(this); // it may ask
    if (ultimo)
        papeles.PegarTo(m_objeto, *ultimo, &pegados, nullptr, nullptr, adaptar);
    else
        papeles.PegarTo(m_objeto, -1, &pegados, nullptr, nullptr, adaptar);
    // The window may have been closed during the question, so yo has to be tested before any
    // member is read.
    if (!yo || !m_objeto || pegados.isEmpty())
        return;
    // Only controls have a position and can be selected on the canvas; other pasted kinds are just
    // announced.
    QList<ZCMapObjeto*> controles;
    for (ZCMapObjeto* pegado : qAsConst(pegados))
        if (pegado->GetTipo() == moControl)
            controles.append(pegado);
    // Positions first, because PonDebajo compares rectangles to find the place in the order. The
    // others are told afterwards, when both are final.
    AccionesMaquetar::ColocaPegados(controles);
    for (ZCMapObjeto* control : qAsConst(controles))
        PonDebajo(control);
    for (ZCMapObjeto* pegado : qAsConst(pegados))
        NotificaUpdate(this, NotificacionInsertado, pegado);
    Reset();
    // PonDebajo may have selected a group box in the meantime; the selection is to be exactly what
    // was pasted.
    m_tracker->GetGestor()->BorraTrackers();
    bool lider = true;
    // std::exchange hands over true for the first control and false for the rest, so that just one
    // is put forward as leader.
    for (const ZCMapObjeto* control : qAsConst(controles))
        m_tracker->SeleccionaMapControl(control, false, std::exchange(lider, false));
}

#include "moc_ZCMapFormularioEditView.cpp"
