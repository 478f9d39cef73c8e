/*
 * Stacks the sections of a report in a vertical splitter and makes their separate trackers act as
 * one. SetMapInforme keeps the section widgets while the identifiers match and otherwise rebuilds
 * them, restoring the current section and its selection. A moved handle goes to
 * RedimensionaSeccion, which writes the size in an undo step and lays everything out again.
 * Selections meet in OnChangeSelection, which keeps m_actual, and drawing modes in
 * OnOperacionChanged. Two flags, m_cambiaGeometria and m_cambiaOperacion, stop the notices that
 * these changes cause from being handled again.
 */
#include "devgui/designers/reports/ZCSplitterInforme.h"

#include "core/kinds/Informe.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/canvas/ZCWidgetTrackerGestor.h"
#include "devgui/designers/reports/ZCSeccionInforme.h"
#include "devgui/designers/reports/ZCWidgetReglaInforme.h"
#include "devgui/designers/reports/ZCWidgetSeccionInforme.h"
#include "devgui/editors/Edicion.h"

#include <QScopedValueRollback>

ZCSplitterInforme::ZCSplitterInforme(const QSize& size, QUndoStack* pila, QWidget* padre)
    : ZCSplitter(Qt::Vertical, RedimensionaPanel, padre), m_size(size), m_undoStack(pila)
{
    setChildrenCollapsible(false);
    // Qt then shows only a line during the drag and moves the widgets when the handle is released.
    setOpaqueResize(false);
    setFocusPolicy(Qt::ClickFocus);
}

// Sections

void ZCSplitterInforme::SetMapInforme(ZCMapObjeto* informe)
{
    m_informe = informe;
    if (!informe) {
        // The widgets stay and only let go of their sections; a later call decides through
        // NecesitaLimpiarSplitter whether to use them again.
        for (ZCWidgetSeccionInforme* seccion : qAsConst(m_secciones))
            seccion->SetSeccion(nullptr);
        return;
    }
    if (!NecesitaLimpiarSplitter()) {
        const ZCSublista secciones = GetSubObjetos(informe, moSeccionInforme);
        // The identifiers match, but the objects may be others, so each widget gets its section
        // anew.
        for (int i = 0; i < m_secciones.size(); ++i)
            m_secciones.at(i)->SetSeccion(secciones.at(i));
        ActualizaSeccionesSplitter(true);
        return;
    }
    // Identifier and selection are copied now, because LimpiaSplitter deletes the widgets and
    // clears m_actual.
    const bool habia = m_actual;
    const ZCIdentificadorPrimario actual = habia ? m_actual->GetIdentificador() : ZCIdentificadorPrimario();
    const ZCTrackerContenedor::Memoria memoria =
        habia ? m_actual->GetTracker()->Recuerda() : ZCTrackerContenedor::Memoria();
    LimpiaSplitter();
    CreaSeccionesSplitter();
    ActualizaSeccionesSplitter(true);
    for (const ZCWidgetSeccionInforme* seccion : qAsConst(m_secciones))
        if (habia && seccion->GetIdentificador() == actual) {
            // The section is made current first, so that the remembered selection is restored in a
            // section that is already active. If the section no longer exists, none becomes
            // current.
            OnChangeSelection(seccion->GetSeccion());
            seccion->GetTracker()->SeleccionaMemoria(memoria);
        }
}

bool ZCSplitterInforme::NecesitaLimpiarSplitter() const
{
    const ZCSublista secciones = GetSubObjetos(m_informe, moSeccionInforme);
    if (secciones.size() != m_secciones.size())
        return true;
    // Order counts too: sections A, B against widgets B, A ask for a rebuild. The sizes are equal
    // here, so both indexes are valid.
    for (int i = 0; i < secciones.size(); ++i)
        if (secciones.at(i)->GetIdentificador() != m_secciones.at(i)->GetIdentificador())
            return true;
    return false;
}

void ZCSplitterInforme::LimpiaSplitter()
{
    // Cleared before the widgets go, so nothing that runs during their deletion can reach the old
    // section through it.
    m_actual = nullptr;
    // The list is emptied before the first deletion, and each tracker is disconnected, so no
    // signal sent while a widget dies comes back to this splitter.
    for (ZCWidgetSeccionInforme* seccion : std::exchange(m_secciones, {})) {
        seccion->GetTracker()->disconnect(this);
        delete seccion;
    }
    // The pointer is not reset, so CreaSeccionesSplitter has to follow before
    // ActualizaSeccionesSplitter tests it.
    delete m_relleno;
}

void ZCSplitterInforme::CreaSeccionesSplitter()
{
    for (ZCMapObjeto* objeto : GetSubObjetos(m_informe, moSeccionInforme)) {
        // The last argument is true for the first section only, since the append comes later;
        // GetReglaArriba takes its ruler from that section.
        auto* seccion = new ZCWidgetSeccionInforme(objeto, m_size.width(), m_secciones.isEmpty());
        seccion->GetLienzo()->SetUndoStack(m_undoStack);
        seccion->GetRelleno()->setFocusPolicy(Qt::StrongFocus);
        // Focus given to the empty area goes to the splitter, whose focusInEvent selects the
        // report.
        seccion->GetRelleno()->setFocusProxy(this);
        ConectaSeccion(seccion);
        addWidget(seccion);
        m_secciones.append(seccion);
        // Sent after the append, so a receiver that calls GetTrackers already finds the new one.
        emit TrackerCreado(seccion->GetTracker());
    }
    // The filler goes last, which puts a handle below the last section so that its height can be
    // dragged as well.
    m_relleno = new QWidget;
    m_relleno->setFocusPolicy(Qt::StrongFocus);
    m_relleno->setFocusProxy(this);
    addWidget(m_relleno);
}

void ZCSplitterInforme::ConectaSeccion(ZCWidgetSeccionInforme* seccion)
{
    using Tracker = ZCTrackerContenedor;
    using Este = ZCSplitterInforme;
    const Tracker* tracker = seccion->GetTracker();
    // A section is itself a splitter, and moving its inner handle resizes it by the same path as a
    // handle of this one.
    connect(seccion, &QSplitter::splitterMoved, this, [this, seccion] { RedimensionaSeccion(seccion); });
    connect(tracker, &Tracker::OperacionChanged, this, &Este::OnOperacionChanged);
    connect(tracker, &Tracker::MapContenedorGeometryChanged, this, &Este::OnMapContenedorGeometryChanged);
    connect(tracker, &Tracker::SeleccionChanged, this, &Este::OnChangeSelection);
    connect(tracker, &Tracker::MapControlPosicionChanged, this, &Este::MapControlPosicionChanged);
    connect(tracker, &Tracker::MapControlGeometriaChanged, this, &Este::MapControlGeometriaChanged);
    connect(tracker, &Tracker::MapControlAdded, this, &Este::MapControlAdded);
    connect(tracker, &Tracker::MapControlPreDeleted, this, &Este::MapControlPreDeleted);
    connect(tracker, &Tracker::MapControlDeleted, this, &Este::MapControlDeleted);
}

// The first pass refreshes the sections and finds the greatest width; only then can the second
// widen the narrower ones. With widths of 600 and 800, the first gets 200 more filler.
void ZCSplitterInforme::ActualizaSeccionesSplitter(bool completa)
{
    QList<int> altos;
    int ancho = 0, extension = 0, total = 0;
    for (ZCWidgetSeccionInforme* seccion : qAsConst(m_secciones)) {
        seccion->ActualizaSeccion(completa);
        seccion->MuestraFoco(seccion == m_actual);
        altos.append(seccion->height());
        total += seccion->height();
        ancho = qMax(ancho, seccion->width());
        extension = qMax(extension, seccion->CalculaSizeContenido().width() + seccion->handleWidth());
    }
    if (m_relleno) {
        m_relleno->resize(ancho, m_size.height());
        altos.append(m_size.height());
        total += m_size.height();
    }
    for (int i = 0; i < m_secciones.size(); ++i) {
        ZCWidgetSeccionInforme* seccion = m_secciones.at(i);
        if (seccion->width() < ancho)
            seccion->EnsanchaRelleno(ancho - seccion->width());
        static_cast<ZCSplitterHandle*>(handle(i))->SetExtension(extension);
    }
    if (m_relleno)
        static_cast<ZCSplitterHandle*>(handle(m_secciones.size()))->SetExtension(extension);
    // Sections of 100 and 200 with a filler of 400 make 700, plus two handles. The splitter takes
    // this size before setSizes, which would otherwise spread the heights over a different total.
    resize(ancho, total + qMax(0, altos.size() - 1) * handleWidth());
    SetSizesRegistrados(altos);
    setSizes(altos);
}

ZCWidgetSeccionInforme* ZCSplitterInforme::BuscaWidgetSeccionInforme(const ZCMapObjeto* objeto) const
{
    // Finds the section itself or the one whose tracker knows the control; a null object matches
    // nothing.
    for (ZCWidgetSeccionInforme* seccion : m_secciones)
        if (objeto && (seccion->GetSeccion() == objeto || seccion->GetTracker()->BuscaFantasma(objeto)))
            return seccion;
    return nullptr;
}

bool ZCSplitterInforme::ContieneMapControl(const ZCMapObjeto* control) const
{
    const ZCWidgetSeccionInforme* seccion = BuscaWidgetSeccionInforme(control);
    // A section is not a control of its own, though the search finds it.
    return seccion && seccion->GetSeccion() != control;
}

void ZCSplitterInforme::ActualizaMapControl(const ZCMapObjeto* control)
{
    if (ZCWidgetSeccionInforme* seccion = BuscaWidgetSeccionInforme(control))
        seccion->GetTracker()->ActualizaMapControl(control, true);
}

ZCTrackerContenedor* ZCSplitterInforme::GetTrackerActual() const { return m_actual ? m_actual->GetTracker() : nullptr; }

QList<ZCTrackerContenedor*> ZCSplitterInforme::GetTrackers() const
{
    QList<ZCTrackerContenedor*> trackers;
    for (const ZCWidgetSeccionInforme* seccion : m_secciones)
        trackers.append(seccion->GetTracker());
    return trackers;
}

ZCWidgetReglaInforme* ZCSplitterInforme::GetReglaArriba() const
{
    // Null without sections. OnChangeSelection uses the result unchecked only while a section is
    // current, when the list cannot be empty.
    return m_secciones.isEmpty() ? nullptr : m_secciones.first()->GetReglaArriba();
}

// Sizes

void ZCSplitterInforme::OnSplitterMoved(int pos, int index)
{
    ZCSplitter::OnSplitterMoved(pos, index);
    // Handle 1 lies below section 0, and the handle above the filler, whose index equals the
    // number of sections, resizes the last one.
    if (index >= 1 && index <= m_secciones.size())
        RedimensionaSeccion(m_secciones.at(index - 1));
}

void ZCSplitterInforme::RedimensionaSeccion(ZCWidgetSeccionInforme* seccion)
{
    if (seccion != m_actual)
        OnChangeSelection(seccion->GetSeccion());
    QString nombre;
    ZCMapObjeto::GetMapInfoNombreSingular(moSeccionInforme, nombre);
    const PasoEdicion paso(m_undoStack, m_informe, tr("Redimensionar %1").arg(nombre));
    // If the step cannot be opened, nothing is written or announced, but the layout below still
    // runs.
    if (paso) {
        // While this is set, OnMapContenedorGeometryChanged ignores notices caused by writing the
        // size.
        const QScopedValueRollback<bool> guarda(m_cambiaGeometria, true);
        seccion->EscribeSize();
        // EscribeSize only respects the section's own controls. If it was dragged to 400 and
        // another section needs 500, the canvas is widened to 500 and written a second time.
        const int minimo = CalculaAnchoMin(seccion->GetSeccion());
        if (seccion->GetLienzo()->width() < minimo) {
            seccion->GetLienzo()->resize(minimo, seccion->GetLienzo()->height());
            seccion->EscribeSize();
        }
    }
    ActualizaSeccionesSplitter(false);
    if (paso)
        emit MapContenedorGeometryChanged(seccion->GetSeccion());
}

/// How wide a section has to be for the controls of all. A detail is as wide as one column of the page.
int ZCSplitterInforme::CalculaAnchoMin(const ZCMapObjeto* seccion) const
{
    // At least 1, since the number is used as a divisor.
    const int columnas = qMax(1, GetColumnasDeDetalleInforme(m_informe));
    const bool esDetalle = GetTipoSeccionInforme(seccion) == secDetalle;
    int minimo = 0;
    for (const ZCWidgetSeccionInforme* otra : m_secciones) {
        int suyo = otra->GetLienzo()->CalculaSizeMin().width();
        const bool otraEsDetalle = GetTipoSeccionInforme(otra->GetSeccion()) == secDetalle;
        // With 3 columns, a detail that needs 200 asks 600 of a header, while a header that needs
        // 500 asks (500 + 2) / 3 = 167 of a detail, rounded up so that nothing is cut off.
        if (otraEsDetalle && !esDetalle)
            suyo *= columnas;
        else if (esDetalle && !otraEsDetalle)
            suyo = (suyo + columnas - 1) / columnas;
        minimo = qMax(minimo, suyo);
    }
    return minimo;
}

// A section was sized with the keys.
void ZCSplitterInforme::OnMapContenedorGeometryChanged(ZCMapObjeto* objeto)
{
    ZCWidgetSeccionInforme* seccion = BuscaWidgetSeccionInforme(objeto);
    // Resizes made by this class arrive here as well and are dropped by the flag.
    if (m_cambiaGeometria || !seccion)
        return;
    {
        const QScopedValueRollback<bool> guarda(m_cambiaGeometria, true);
        ZCSeccionInforme* lienzo = seccion->GetLienzo();
        const int minimo = CalculaAnchoMin(objeto);
        if (lienzo->width() < minimo)
            lienzo->resize(minimo, lienzo->height()); // which is written
        // Switched off only after the widening above has been stored, and before the layout, whose
        // resizes must not be written.
        lienzo->SetEscribeGeometria(false);
        ActualizaSeccionesSplitter(false);
    }
    // Sent once the guard is gone, so a receiver that changes the geometry again is not ignored.
    emit MapContenedorGeometryChanged(objeto);
}

// Selection

void ZCSplitterInforme::OnChangeSelection(ZCMapObjeto* objeto)
{
    // An empty selection is told as the report, and the current section stays current.
    if (!objeto) {
        emit SeleccionChanged(m_informe);
        return;
    }
    // The report belongs to no section, so selecting it leaves none current and clears the
    // trackers and ruler marks of the former one.
    ZCWidgetSeccionInforme* seccion = BuscaWidgetSeccionInforme(objeto);
    if (seccion != m_actual) {
        if (m_actual) {
            m_actual->GetTracker()->GetGestor()->BorraTrackers();
            m_actual->MuestraFoco(false);
            m_actual->GetReglaIzquierda()->OcultaMarca();
            GetReglaArriba()->OcultaMarca();
        }
        // Set before the tracker is refreshed, so a selection notice from it would find its
        // section already current and skip this block.
        m_actual = seccion;
        if (seccion) {
            seccion->GetTracker()->TrackersChanged();
            seccion->MuestraFoco(true);
            GetReglaArriba()->SetTrackerContenedor(seccion->GetTracker());
            GetReglaArriba()->OnTrackerLiderChanged();
        }
    }
    // Sent even when the section is the same, since another of its controls may have been chosen.
    emit SeleccionChanged(objeto);
}

void ZCSplitterInforme::SelectMapObjeto(ZCMapObjeto* objeto)
{
    if (objeto && objeto->GetTipo() == moControlInforme)
        if (const ZCWidgetSeccionInforme* seccion = BuscaWidgetSeccionInforme(objeto)) {
            seccion->GetTracker()->SeleccionaMapControl(objeto, true, true); // which comes to OnChangeSelection
            return;
        }
    // Sections and the report go straight there, as does a control that no section knows.
    OnChangeSelection(objeto);
}

void ZCSplitterInforme::focusInEvent(QFocusEvent* event)
{
    ZCSplitter::focusInEvent(event);
    OnChangeSelection(m_informe);
}

// What reaches it was pressed beside the sections.
void ZCSplitterInforme::mousePressEvent(QMouseEvent*) { OnChangeSelection(m_informe); }

// New controls

void ZCSplitterInforme::SetOperacionNinguna()
{
    for (ZCTrackerContenedor* tracker : GetTrackers())
        tracker->SetOperacionNinguna();
}

void ZCSplitterInforme::SetOperacionNewControl(int tipo)
{
    // Each section takes the mode, because the user may draw the control in whichever one he
    // likes.
    for (ZCTrackerContenedor* tracker : GetTrackers())
        tracker->SetOperacionNewControl(tipo);
}

void ZCSplitterInforme::OnOperacionChanged(int operacion)
{
    // Ending the mode in the other trackers can bring their own notices back here; the flag drops
    // them, so listeners hear of the change once.
    if (m_cambiaOperacion)
        return;
    const QScopedValueRollback<bool> guarda(m_cambiaOperacion, true);
    // A control drawn in one section ends it in all.
    if (operacion == ZCTrackerContenedor::operacionNinguna)
        for (ZCTrackerContenedor* tracker : GetTrackers())
            if (tracker != sender())
                tracker->SetOperacionNinguna();
    emit OperacionChanged(operacion);
}

#include "moc_ZCSplitterInforme.cpp"
