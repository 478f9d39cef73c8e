/*
 * Edits a report: a splitter in a scroll area shows the sections, a tool bar chooses the type of
 * the next control, and the clipboard works on the selection. What the user does in the splitter
 * comes back as signals, which this view passes on to other views with NotificaUpdate. What others
 * do arrives through the OnUpdateView methods, which refresh the controls concerned or ask for a
 * reset. Sections, trackers and selection belong to the splitter and are asked for at each use,
 * since a reset or an undo can replace them.
 */
#include "devgui/designers/reports/ZCMapInformeEditView.h"

#include "core/kinds/ControlInforme.h"
#include "core/kinds/Informe.h"
#include "devgui/designers/AccionesMaquetar.h"
#include "devgui/designers/canvas/ZCControlFantasma.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/canvas/ZCWidgetTracker.h"
#include "devgui/designers/canvas/ZCWidgetTrackerGestor.h"
#include "devgui/designers/reports/ZCSplitterInforme.h"
#include "devgui/designers/reports/ZCWidgetSeccionInforme.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/pickers/ZCPortaPapelesMap.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QActionGroup>
#include <QKeyEvent>
#include <QScrollArea>
#include <QScrollBar>
#include <QToolBar>

// A static object, built when the program loads: it ties the report type to a function that makes
// this view.
static const RegistraEditor disenadorDeInformes(moInforme, NuevoEditor<ZCMapInformeEditView>);

ZCMapInformeEditView::ZCMapInformeEditView(ZCMapObjeto* informe, QWidget* parent, Qt::WindowFlags flags)
    : ZCMapObjetoEditView(informe, parent, flags), m_splitter(new ZCSplitterInforme(size(), m_undoStack, this)),
      m_area(new QScrollArea(this))
{
    // The tracker is looked up at each call, because the current one changes with the selected
    // section.
    m_maquetar = new AccionesMaquetar(this, [this] { return m_splitter->GetTrackerActual(); });
    m_maquetar->CreateMenuContexto();
    // The palette and the connections must exist before Reset fills the splitter: creating
    // trackers is signalled to m_maquetar, and a change of operation checks m_ninguno.
    CreaPaleta();
    ConectaAvisos();
    m_area->setBackgroundRole(QPalette::Dark);
    m_area->setWidget(m_splitter);
    m_area->setFocusProxy(m_splitter); // a click beside the report selects it
    setCentralWidget(m_area);
    Reset();
}

// What is told while the sections die has nobody to hear it.
ZCMapInformeEditView::~ZCMapInformeEditView() { m_splitter->disconnect(this); }

void ZCMapInformeEditView::CreaPaleta()
{
    auto* barra = new QToolBar(tr("Nuevo control"), this);
    barra->setObjectName(QStringLiteral("TbarNewControl"));
    m_nuevos = new QActionGroup(this);
    m_nuevos->setObjectName(QStringLiteral("NuevosControles"));
    // Adds a checkable button to group and bar. The group is exclusive, as QActionGroup is by
    // default, so checking one button releases the other.
    const auto anade = [&](const QIcon& icono, const QString& texto) {
        QAction* accion = m_nuevos->addAction(icono, texto);
        accion->setCheckable(true);
        barra->addAction(accion);
        return accion;
    };
    // This one carries no type as data; OnControlNuevo knows it by its pointer.
    m_ninguno = anade(GetGestorRecursos()->GetIcono(ZCGestorRecursos::te_cursor), tr("Ninguno"));
    m_ninguno->setChecked(true);
    // Sub-reports and escape sequences print nothing.
    for (const EMITipoControlInforme tipo :
         {tciTexto, tciTextoEnriquecido, tciDibujoEstatico, tciCampoDibujo, tciFigura, tciCodigoDeBarras}) {
        QString icono;
        GetMimeSourceIcosTipoControlInforme(tipo, icono);
        // The type travels as data of the action, and OnControlNuevo reads it back as the control
        // to draw.
        anade(QIcon(icono), GetDescripcionTipoControlInforme(tipo))->setData(int(tipo));
    }
    // The signal triggered comes from a click and not from setChecked, so OnOperacionChanged can
    // check m_ninguno without coming back to OnControlNuevo.
    connect(m_nuevos, &QActionGroup::triggered, this, &ZCMapInformeEditView::OnControlNuevo);
    addToolBar(Qt::LeftToolBarArea, barra);
}

// What is done here, as others hear of it

void ZCMapInformeEditView::Anuncia(ZCMapObjeto* objeto, std::initializer_list<int> propiedades)
{
    int ninguna = -1;
    for (int propiedad : propiedades)
        NotificaUpdate(this, NotificacionModificado, objeto, &propiedad, &ninguna);
}

void ZCMapInformeEditView::ConectaAvisos()
{
    using S = ZCSplitterInforme;
    connect(m_splitter, &S::TrackerCreado, m_maquetar, &AccionesMaquetar::Conecta);
    connect(m_splitter, &S::OperacionChanged, this, &ZCMapInformeEditView::OnOperacionChanged);
    connect(m_splitter, &S::SeleccionChanged, this, &ZCMapInformeEditView::OnSeleccionChanged);
    connect(m_splitter, &S::MapControlPosicionChanged, this, [this](ZCMapObjeto* control) {
        Anuncia(control, {ControlInforme_PosicionX, ControlInforme_PosicionY});
    });
    connect(m_splitter, &S::MapControlGeometriaChanged, this, [this](ZCMapObjeto* control) {
        Anuncia(control,
                {ControlInforme_PosicionX, ControlInforme_PosicionY, ControlInforme_Ancho, ControlInforme_Alto});
    });
    connect(m_splitter, &S::MapContenedorGeometryChanged, this, [this](ZCMapObjeto* seccion) {
        Anuncia(seccion, {SeccionInforme_Ancho, SeccionInforme_Alto});
    });
    // Makes a slot for a given notice. The code is captured by value, so the slot outlives this
    // method; a null object is not announced.
    const auto avisa = [this](int code) {
        return [this, code](const ZCMapObjeto* objeto) {
            if (objeto)
                NotificaUpdate(this, code, const_cast<ZCMapObjeto*>(objeto));
        };
    };
    // The notice before the deletion and the one after it are separate signals, so that other
    // views can let go of the control while it still exists.
    connect(m_splitter, &S::MapControlAdded, this, avisa(NotificacionInsertado));
    connect(m_splitter, &S::MapControlPreDeleted, this, avisa(NotificacionPreBorrar));
    connect(m_splitter, &S::MapControlDeleted, this, avisa(NotificacionBorrado));
}

// What others do

void ZCMapInformeEditView::OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5,
                                        void* a6)
{
    const ZCMapObjeto* objeto = AvisoVista(code, a1, a2, a3).objeto;
    // An undo: all sections and controls are about to become others.
    if (code == NotificacionPreRecargaObjeto && EstaDentro(objeto))
        m_splitter->SetMapInforme(nullptr);
    ZCMapObjetoEditView::OnUpdateView(sender, code, a1, a2, a3, a4, a5, a6);
    if (code != NotificacionRecargaObjeto || !EstaDentro(objeto))
        return;
    // After the reload the objects are new ones, so the selected control is announced again for
    // those that still show the old one.
    const ZCTrackerContenedor* tracker = m_splitter->GetTrackerActual();
    const ZCWidgetTracker* lider = tracker ? tracker->GetGestor()->GetTrackerLider() : nullptr;
    if (lider && lider->GetFantasma())
        emit onMapObjetoSelectChange(lider->GetFantasma()->GetMapObjeto());
}

void ZCMapInformeEditView::OnUpdateViewMOModificado(const ZCMapObjeto* objeto, int propiedad, EPropiedadComun comun)
{
    // An object outside the report matters only if it, or its parent, is related to the report:
    // then the drawing may depend on it and a reset is requested.
    if (!EstaDentro(objeto)) {
        const ZCMapObjeto* dueno = objeto ? objeto->GetObjetoPadre() : nullptr;
        if (EsRelacionado(objeto) || EsRelacionado(dueno))
            PideReset();
        return;
    }
    // Three cases follow. A change in a selected control is applied to the whole selection and
    // those controls are refreshed; a change in another control of the splitter refreshes that
    // one; for the rest, such as a property of the report, a reset is requested.
    ZCTrackerContenedor* tracker = m_splitter->GetTrackerActual();
    const QList<ZCMapObjeto*> elegidos = GetElegidos();
    if (tracker && tracker->isVisible() && elegidos.contains(const_cast<ZCMapObjeto*>(objeto))) {
        // What is changed in one selected control is changed in all.
        ModificaMapObjetos(elegidos, objeto, propiedad, comun);
        tracker->ActualizaMapControles(elegidos);
    } else if (m_splitter->ContieneMapControl(objeto)) {
        m_splitter->ActualizaMapControl(objeto);
    } else {
        PideReset();
    }
}

void ZCMapInformeEditView::OnUpdateViewMOOrdenFisicoModificado(const ZCMapObjeto* objeto)
{
    if (!EstaDentro(objeto))
        return;
    // Headers and footers of groups follow the order of the groupings.
    if (SePuedeEditar(m_objeto))
        for (const ZCMapObjeto* seccion : GetSubObjetos(m_objeto, moSeccionInforme))
            if (EsSeccionAgrupamiento(GetTipoSeccionInforme(seccion)))
                OrdenaSeccionInforme(seccion);
    PideReset();
}

// Content

void ZCMapInformeEditView::Reset()
{
    if (!m_objeto)
        return;
    // The scroll position is read before the splitter gets the report again and put back last,
    // when the contents have their size, so that a reset does not move the page under the user.
    const QPoint lugar(m_area->horizontalScrollBar()->value(), m_area->verticalScrollBar()->value());
    m_splitter->SetMapInforme(m_objeto);
    m_maquetar->LoadSettings(GetPathSettings());
    m_area->horizontalScrollBar()->setValue(lugar.x());
    m_area->verticalScrollBar()->setValue(lugar.y());
}

void ZCMapInformeEditView::SelectMapObjeto(ZCMapObjeto* objeto)
{
    // The base class is told first, then the splitter moves its own selection.
    ZCMapObjetoEditView::SelectMapObjeto(objeto);
    m_splitter->SelectMapObjeto(objeto);
}

ZCMapObjeto* ZCMapInformeEditView::GetMapObjetoElegido() const
{
    // Goes from the narrowest to the widest: the leading control of the selection, else the
    // current section, else the report itself.
    const ZCTrackerContenedor* tracker = m_splitter->GetTrackerActual();
    const ZCWidgetTracker* lider = tracker ? tracker->GetGestor()->GetTrackerLider() : nullptr;
    if (lider && lider->GetFantasma())
        return lider->GetFantasma()->GetMapObjeto();
    return m_splitter->GetSeccionActual() ? m_splitter->GetSeccionActual()->GetSeccion() : m_objeto.data();
}

void ZCMapInformeEditView::OnSeleccionChanged(ZCMapObjeto* objeto)
{
    emit onMapObjetoSelectChange(objeto);
    emit selectionChanged();
}

void ZCMapInformeEditView::focusInEvent(QFocusEvent* event)
{
    // The view does not keep the focus: it goes to the leading control, or to the splitter when
    // nothing is selected, so that keys reach what is selected.
    ZCMapObjetoEditView::focusInEvent(event);
    const ZCTrackerContenedor* tracker = m_splitter->GetTrackerActual();
    QWidget* lider = tracker ? tracker->GetGestor()->GetTrackerLider() : nullptr;
    (lider ? lider : m_splitter)->setFocus(Qt::OtherFocusReason);
}

// New controls

void ZCMapInformeEditView::OnControlNuevo(QAction* accion)
{
    // Choosing a type only arms the splitter; the control is made when the user draws it there.
    if (accion == m_ninguno)
        m_splitter->SetOperacionNinguna();
    else if (m_objeto)
        m_splitter->SetOperacionNewControl(accion->data().toInt());
}

// Escape that no drag has used gives up the control that was to be drawn.
void ZCMapInformeEditView::keyPressEvent(QKeyEvent* event)
{
    if (event->key() == Qt::Key_Escape && !m_ninguno->isChecked())
        m_splitter->SetOperacionNinguna();
    else
        ZCMapObjetoEditView::keyPressEvent(event);
}

void ZCMapInformeEditView::OnOperacionChanged(int operacion)
{
    // The splitter can end the operation by itself, once the control is drawn or given up, and the
    // palette then has to return to its neutral button.
    if (operacion == ZCTrackerContenedor::operacionNinguna)
        m_ninguno->setChecked(true);
}

// Clipboard

QList<ZCMapObjeto*> ZCMapInformeEditView::GetElegidos() const
{
    QList<ZCMapObjeto*> elegidos;
    // Without a current tracker the list stays empty, which the clipboard methods take as nothing
    // selected.
    if (const ZCTrackerContenedor* tracker = m_splitter->GetTrackerActual())
        tracker->GetMapObjetosSeleccionados(elegidos);
    return elegidos;
}

bool ZCMapInformeEditView::IsCopiarEnabled() const { return !GetElegidos().isEmpty(); }

bool ZCMapInformeEditView::IsPegarEnabled() const
{
    // Pasting needs a current section, and what the clipboard holds must be valid for it.
    const ZCWidgetSeccionInforme* seccion = m_splitter->GetSeccionActual();
    return seccion && ZCPortaPapelesMap().EsValidoParaContenedor(seccion->GetSeccion(), true);
}

void ZCMapInformeEditView::Copiar() const
{
    if (IsCopiarEnabled())
        ZCPortaPapelesMap().CopiarFrom(GetElegidos());
}

void ZCMapInformeEditView::Cortar()
{
    // Nothing is removed unless the copy has succeeded, or the controls would be lost.
    if (!IsCopiarEnabled() || !ZCPortaPapelesMap().CopiarFrom(GetElegidos()))
        return;
    ZCTrackerContenedor* tracker = m_splitter->GetTrackerActual();
    // The step stays open until the method returns, so the removal falls inside it and can be
    // undone as one. If it could not be opened, nothing is removed.
    const auto paso = tracker->AbrePaso(tr("Eliminar"));
    if (*paso)
        tracker->GetGestor()->RemoveAll();
}

void ZCMapInformeEditView::Pegar(bool adaptar)
{
    if (!IsPegarEnabled())
        return;
    // Covers the rest of the method, so that pasting and placing are undone together. When the
    // step is refused, the report is left as it was.
    const PasoEdicion paso(m_undoStack, m_objeto, ZCUndoCommandMO::cambioPegar);
    if (!paso)
        return;
    // IsPegarEnabled has already made sure that there is a current section.
    ZCMapObjeto* seccion = m_splitter->GetSeccionActual()->GetSeccion();
    const QList<ZCMapObjeto*> elegidos = GetElegidos();
    QList<ZCMapObjeto*> pegados;
    // Without a selection the position is given as -1; otherwise the last selected control is
    // handed over in its place. The selection is read before pasting, as Reset may change it.
    if (elegidos.isEmpty())
        ZCPortaPapelesMap().PegarTo(seccion, -1, &pegados, nullptr, nullptr, adaptar);
    else
        ZCPortaPapelesMap().PegarTo(seccion, *elegidos.last(), &pegados, nullptr, nullptr, adaptar);
    // The pasted controls are placed before Reset, so that the splitter draws them where they
    // belong at once.
    AccionesMaquetar::ColocaPegados(pegados);
    Reset();
    // Asked for after Reset, since an earlier tracker may be gone by then.
    ZCTrackerContenedor* tracker = m_splitter->GetTrackerActual();
    // The first pasted control gets true for both flags and the others false, so that they join
    // its selection instead of replacing it.
    for (int i = 0; i < pegados.size(); ++i)
        tracker->SeleccionaMapControl(pegados.at(i), i == 0, i == 0);
    // Others are told last, when the pasted controls are placed, drawn and selected here.
    for (ZCMapObjeto* pegado : qAsConst(pegados))
        NotificaUpdate(this, NotificacionInsertado, pegado);
}

#include "moc_ZCMapInformeEditView.cpp"
