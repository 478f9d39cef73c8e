/*
 * Turns mouse and key input on a design canvas, and on the widget around it, into selections, new
 * controls and a new canvas size. Input arrives in eventFilter, which picks a table by the object
 * and the focus; the rows test and act through Sucesos, and those call the methods here. A drag
 * changes only a rubber band, and the edit is made on release, inside an undo step. m_pulsado
 * marks a drag that selects or draws, m_redimensiona one that sizes the canvas, and m_origen holds
 * the start of either.
 */
#include "devgui/designers/canvas/ZCControlFantasma.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/canvas/ZCWidgetTracker.h"
#include "devgui/designers/canvas/ZCWidgetTrackerGestor.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"

#include <QCoreApplication>
#include <QPainter>
#include <QScopedValueRollback>
#include <QScreen>
#include <QScrollArea>
#include <QScrollBar>

// The mouse and the keys on a canvas, and on what lies around it.

using Marco = ZCWidgetTracker;

// Moves the event filter from the former parent to the present one, so that presses around the
// canvas reach eventFilter. With the same parent it does nothing, and without a parent just the
// old filter goes.
void ZCTrackerContenedor::FiltraPadre()
{
    if (parentWidget() == m_padre)
        return;
    if (m_padre)
        m_padre->removeEventFilter(this);
    m_padre = parentWidget();
    if (m_padre)
        m_padre->installEventFilter(this);
}

bool ZCTrackerContenedor::event(QEvent* event)
{
    // Qt sends ParentChange once the new parent is in place, so parentWidget() already gives the
    // new one.
    if (event->type() == QEvent::ParentChange)
        FiltraPadre();
    return QWidget::event(event);
}

QScrollArea* ZCTrackerContenedor::GetScrollArea() const
{
    // A scroll area holds its widget inside a viewport, so the area is two steps up. The result is
    // null for a canvas that lies elsewhere, such as on the pane of a report, and callers must
    // test for that.
    return parentWidget() ? qobject_cast<QScrollArea*>(parentWidget()->parentWidget()) : nullptr;
}

// Handles of the canvas

void ZCTrackerContenedor::UpdatePivotes()
{
    // Right edge, bottom edge and corner, in that order, which GetCursorPivote and
    // GetTipoRedimension rely on. On a canvas of 200 x 100 the first starts at (194, 47), the
    // second at (97, 94), and the third ends at (198, 98).
    m_pivotes[0].moveTopLeft({width() - 6, height() / 2 - 3});
    m_pivotes[1].moveTopLeft({width() / 2 - 3, height() - 6});
    m_pivotes[2].moveBottomRight({width() - 2, height() - 2});
}

Qt::CursorShape ZCTrackerContenedor::GetCursorPivote(const QPoint& punto) const
{
    if (m_pivotes[2].contains(punto))
        return Qt::SizeFDiagCursor;
    if (m_pivotes[1].contains(punto))
        return Qt::SizeVerCursor;
    return m_pivotes[0].contains(punto) ? Qt::SizeHorCursor : Qt::ArrowCursor;
}

// Uses the handle codes of the frames of controls, though only three of them can occur here.
int ZCTrackerContenedor::GetTipoRedimension(const QPoint& punto) const
{
    if (m_pivotes[0].contains(punto))
        return Marco::pivoteDerecha;
    if (m_pivotes[1].contains(punto))
        return Marco::pivoteAbajo;
    return m_pivotes[2].contains(punto) ? Marco::pivoteAbajoDerecha : Marco::pivoteNinguno;
}

void ZCTrackerContenedor::paintEvent(QPaintEvent*)
{
    // The same conditions under which eventFilter uses the table of the margin: handles are drawn
    // only when they can be dragged.
    if (!hasFocus() || !GetScrollArea() || !m_contenedor)
        return;
    QPainter painter(this);
    painter.setPen(Qt::DashLine);
    painter.drawRect(m_contenedor->geometry());
    painter.setPen(Qt::black);
    painter.setBrush(Qt::red);
    painter.drawRects(m_pivotes, 3);
}

// Rubber band

void ZCTrackerContenedor::SueltaGoma(QPointer<QRubberBand>& goma)
{
    // Deletion waits for the event loop, so the band is hidden at once. Clearing the pointer
    // matters as much, because other methods take a band that is not null for a drag in progress.
    if (!goma)
        return;
    goma->hide();
    goma->deleteLater();
    goma.clear();
}

// In a scroll area the band belongs to the viewport, so that it can reach beyond the canvas. While
// selecting or drawing, m_origen is in the coordinates of this widget.
QWidget* ZCTrackerContenedor::GetDuenoRubberband() { return GetScrollArea() ? parentWidget() : this; }

void ZCTrackerContenedor::CreaRubberBand(QWidget* padre)
{
    SueltaGoma(m_goma);
    m_goma = new QRubberBand(QRubberBand::Rectangle, padre);
    m_goma->setGeometry(QRect());
    m_goma->show();
}

void ZCTrackerContenedor::CreaRectSel(const QPoint& desde, const QPoint& hasta)
{
    // The band is made only when a drag needs it, so that its existence later tells a drag from a
    // click.
    if (!m_goma)
        CreaRubberBand(GetDuenoRubberband());
    // normalized() lets the drag go up or to the left as well.
    m_goma->setGeometry(QRect(desde, hasta).normalized());
}

QRect ZCTrackerContenedor::TomaRubberband()
{
    // An empty rectangle stands for no band, so a caller that must tell a click from a drag has to
    // look at m_goma before this call.
    if (!m_goma)
        return {};
    // The parent of the band may be the viewport, so the position goes through the screen to reach
    // the coordinates of the canvas. The size needs no change.
    const QRect rect(mapFromGlobal(m_goma->parentWidget()->mapToGlobal(m_goma->pos())), m_goma->size());
    SueltaGoma(m_goma);
    return rect;
}

void ZCTrackerContenedor::CreaTrackersRectSel()
{
    // Without a band it was a plain click, and the press has already dealt with the selection.
    if (!m_goma)
        return;
    const QRect rect = TomaRubberband();
    ZCWidgetTracker* lider = nullptr;
    // Touching the band is enough to be selected. The first ghost hit, in the order of
    // m_fantasmas, becomes the leader; if none is hit, the leader set below is null.
    for (ZCControlFantasma* fantasma : qAsConst(m_fantasmas)) {
        if (!fantasma->geometry().intersects(rect))
            continue;
        ZCWidgetTracker* tracker = m_gestor->AddTracker(fantasma);
        if (!lider)
            lider = tracker;
    }
    m_gestor->SetTrackerLider(lider, true);
}

// A press on the canvas

void ZCTrackerContenedor::MousePressEnContenedor(const Suceso& suceso)
{
    // std::exchange gives the old value of the flag, so primera holds just while the flag was
    // still unset. Such a press selects but does not start a drag.
    const bool primera = !std::exchange(m_primeraPulsacion, true);
    auto* fantasma = qobject_cast<ZCControlFantasma*>(childAt(suceso.punto));
    if (!fantasma || !m_fantasmas.contains(fantasma)) {
        m_gestor->BorraTrackers();
        // The filter also brings presses from around the canvas; these announce the object of the
        // canvas itself as the selection.
        if (!rect().contains(suceso.punto))
            emit SeleccionChanged(GetMapObjeto());
        return; // the flag stays: a move draws a rubber band
    }
    // The canvas gives up its own drag here, or the next move would draw a rubber band while the
    // frame of the control is being dragged.
    m_pulsado = false;
    const bool anade = suceso.ConMayusControl();
    if (!anade)
        m_gestor->BorraTrackers();
    // Setting the leader can run other code, so the tracker is held by a pointer that turns null
    // if it is deleted, and is tested before the event goes to it.
    const QPointer<ZCWidgetTracker> tracker = m_gestor->AddTracker(fantasma);
    m_gestor->SetTrackerLider(tracker, true);
    // The press that selects a control can drag it at once.
    if (tracker && !anade && !primera)
        QCoreApplication::sendEvent(tracker, suceso.evento);
}

void ZCTrackerContenedor::CreaControlNuevo(const QPoint& pantalla)
{
    const bool enFormulario = GetMapObjeto() && GetMapObjeto()->GetTipo() == moFormulario;
    // Must be read before TomaRubberband, which clears the band.
    const bool dibujado = m_goma;
    QRect rect = TomaRubberband();
    // The step spans the rest of the method. If it cannot be opened, nothing is created, but the
    // band is gone and the operation ends all the same.
    PasoEdicion paso(m_contenedor->GetUndoStack(), GetMapObjeto(), ZCUndoCommandMO::cambioCrear,
                     enFormulario ? moControl : moControlInforme);
    if (!paso) {
        SetOperacionNinguna();
        return;
    }
    // A drawn rectangle gives place and size, a click only the place. The click comes in screen
    // coordinates and is mapped to the container first.
    ZCCtrlBase* control =
        dibujado ? m_contenedor->CreaNewControl(rect, m_tipoNuevo, m_subtipoNuevo)
                 : m_contenedor->CreaNewControl(m_contenedor->mapFromGlobal(pantalla), m_tipoNuevo, m_subtipoNuevo);
    ZCControlFantasma* fantasma = nullptr;
    {
        const Lote lote(this);
        fantasma = AddFantasma(control);
        QRect ajustado = fantasma->geometry();
        AjustaRectToContenedor(ajustado, false);
        // The minimum size comes after the fit to the container, so it has the last word.
        ajustado.setSize(m_contenedor->CompruebaSizeMinControl(ajustado.size()));
        fantasma->setGeometry(ajustado);
    }
    SetOperacionNinguna();
    SeleccionaSolo(fantasma);
    m_contenedor->OnControlesChanged();
    emit MapControlAdded(control->GetMapObjeto()); // may build everything anew
}

// Sizing the canvas

void ZCTrackerContenedor::EmpiezaRedimension(const Suceso& suceso)
{
    // Needs a scroll area and does not test for it; the table that leads here is used only when
    // there is one.
    QScrollArea* area = GetScrollArea();
    m_tipoRedimension = GetTipoRedimension(suceso.punto);
    // In the coordinates of the canvas, unlike the origin that Sucesos::Pulsa stores.
    m_origen = suceso.punto;
    m_redimensiona = true;
    QWidget::setCursor(GetCursorPivote(suceso.punto));

    // Room to drag, without scroll bars that come or move.
    const QList<QScrollBar*> barras = {area->horizontalScrollBar(), area->verticalScrollBar()};
    // Kept because the Resize below changes the ranges of the bars, and with them possibly the
    // part of the canvas in view.
    int maximos[2], valores[2];
    for (int i = 0; i < 2; ++i) {
        maximos[i] = barras.at(i)->maximum();
        valores[i] = barras.at(i)->value();
    }
    // A hidden bar is switched off for the moment, so that the larger canvas does not make it
    // appear.
    if (!barras.at(0)->isVisible())
        area->setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    if (!barras.at(1)->isVisible())
        area->setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    // Adds the free area of a whole screen: with 1920 x 1040 available, a canvas of 800 x 600
    // becomes 2720 x 1640. ResizeToWidget is called when the drag ends or is cancelled.
    Resize(size() + screen()->availableGeometry().size());
    for (int i = 0; i < 2; ++i) {
        // The maximum goes first, since setValue limits the value to the range in force.
        barras.at(i)->setMaximum(maximos[i]);
        barras.at(i)->setValue(valores[i]);
    }
    area->setHorizontalScrollBarPolicy(Qt::ScrollBarAsNeeded);
    area->setVerticalScrollBarPolicy(Qt::ScrollBarAsNeeded);

    // Here the band belongs to the canvas, not to the viewport, so it shares coordinates with the
    // geometry of the container.
    CreaRubberBand(this);
    m_goma->setGeometry(m_contenedor->geometry());
}

void ZCTrackerContenedor::ResizeRubberbandToPoint(const QPoint& punto)
{
    if (!m_goma)
        return;
    // The container keeps its size until the release, so this is still the size at the press, and
    // the changes of successive moves do not add up.
    const QSize antes = m_contenedor->size();
    // A point left of or above the canvas counts as 0.
    const QPoint cambio = QPoint(qMax(0, punto.x()), qMax(0, punto.y())) - m_origen;
    QSize size = antes;
    // The corner handle is neither of the two excluded, so it changes both sides. With a container
    // of 400 x 300 and a drag by (50, 20), the right handle gives 450 x 300 and the corner 450 x
    // 320, before grid and minimum.
    if (m_tipoRedimension != Marco::pivoteAbajo)
        size.rwidth() += cambio.x();
    if (m_tipoRedimension != Marco::pivoteDerecha)
        size.rheight() += cambio.y();
    QRect rect(m_contenedor->pos(), size);
    if (m_contenedor->IsGridEnabled())
        AjustaRectToGrid(rect, false);
    // The minimum is applied after the grid, so a side at its minimum may be off the grid.
    m_goma->setGeometry(QRect(rect.topLeft(), rect.size().expandedTo(m_contenedor->CalculaSizeMin())));
}

void ZCTrackerContenedor::TerminaRedimension()
{
    m_redimensiona = false;
    unsetCursor();
    // No band means there is no new size to apply.
    if (!m_goma)
        return;
    const QRect rect = TomaRubberband();
    ResizeToWidget();
    // A press on a handle without a change of size leaves no undo step.
    if (rect.size() == m_contenedor->size())
        return;
    const auto paso = AbrePaso(tr("Redimensionar %1").arg(GetMapObjeto()->GetIdentificador().GetTexto()));
    if (*paso)
        m_contenedor->setGeometry(rect);
}

void ZCTrackerContenedor::RedimensionaConTecla(const Suceso& suceso)
{
    // The order matters: the step is opened only for an arrow key and with a container. It is not
    // closed here but on the release of the key or the loss of the keyboard.
    if (!suceso.EsFlecha() || !m_contenedor ||
        !AbrePasoTecla(suceso, tr("Redimensionar %1").arg(GetMapObjeto()->GetIdentificador().GetTexto())))
        return;
    const int cambio = suceso.GetSentido() * GetPasoTecla(suceso);
    QSize size = m_contenedor->size();
    // With a minimum width of 100 and steps of 5, a width of 103 shrinks to 100 and stops there; a
    // width of 80 stays at 80 when shrinking and becomes 85 when growing.
    const QSize minimo = m_contenedor->CalculaSizeMin();
    // What is smaller already stays so until it grows.
    if (suceso.GetOrientacion() == Qt::Horizontal)
        size.setWidth(qMax(size.width() + cambio, qMin(size.width(), minimo.width())));
    else
        size.setHeight(qMax(size.height() + cambio, qMin(size.height(), minimo.height())));
    // The former value is put back afterwards, so the flag is forced on for this one resize only.
    const bool escribia = m_contenedor->IsEscribeGeometria();
    m_contenedor->SetEscribeGeometria(true);
    m_contenedor->resize(size);
    // Tested again, because the handlers that run during the resize may have done away with the
    // container.
    if (m_contenedor)
        m_contenedor->SetEscribeGeometria(escribia);
}

void ZCTrackerContenedor::CancelaArrastre()
{
    // The container was not touched during the drag, so dropping the band undoes it. Canvas size
    // and cursor are put back only if a sizing was on.
    const bool redimensionaba = std::exchange(m_redimensiona, false);
    m_pulsado = false;
    SueltaGoma(m_goma);
    if (redimensionaba) {
        ResizeToWidget();
        unsetCursor();
    }
}

// Events

/// What the tables of events of a canvas say.
struct ZCTrackerContenedor::Sucesos
{
    using T = ZCTrackerContenedor;
    using S = Suceso;

    static bool OtroBoton(const T& t, const S& s) { return !s.izquierdo || t.m_operacion != operacionNinguna; }
    static bool EnPivote(const T& t, const S& s) { return t.GetTipoRedimension(s.punto) != Marco::pivoteNinguno; }
    static bool Redimensiona(const T& t, const S&) { return t.m_redimensiona; }
    static bool ConOperacion(const T& t, const S&) { return t.m_operacion != operacionNinguna; }
    // A drag is still noted but the button is no longer down, so the release was missed.
    static bool Soltado(const T& t, const S& s) { return (t.m_redimensiona || t.m_pulsado) && !s.pulsado; }
    static bool Escape(const T&, const S& s) { return s.tecla == Qt::Key_Escape; }
    static bool Arrastra(const T& t, const S&) { return t.m_redimensiona || t.m_pulsado; }
    static bool ConMayus(const T&, const S& s) { return s.modificadores.testFlag(Qt::ShiftModifier); }
    static bool Suya(const T&, const S& s)
    {
        // Accepting ShortcutOverride for these keys makes Qt deliver them as key presses. They
        // have to match the KeyPress rows that act on them.
        return s.tecla == Qt::Key_Escape || (s.EsFlecha() && s.modificadores.testFlag(Qt::ShiftModifier));
    }
    static bool NoIzquierdo(const T&, const S& s) { return !s.izquierdo; }
    static bool SinPulsar(const T& t, const S&) { return !t.m_pulsado; }

    static void Empieza(T& t, const S& s) { t.EmpiezaRedimension(s); }
    static void Termina(T& t, const S&) { t.TerminaRedimension(); }
    static void Cancela(T& t, const S&) { t.CancelaArrastre(); }
    static void RedimensionaGoma(T& t, const S& s) { t.ResizeRubberbandToPoint(s.punto); }
    static void MuestraCursor(T& t, const S& s) { t.QWidget::setCursor(t.GetCursorPivote(s.punto)); }
    static void Tecla(T& t, const S& s) { t.RedimensionaConTecla(s); }
    static void SueltaTecla(T& t, const S& s)
    {
        // A held key also sends releases while it repeats; only the real one ends the step.
        if (!s.repetida)
            t.CierraPasoTecla();
    }
    static void PierdeTeclado(T& t, const S&) { t.CierraPasoTecla(); }
    static void Acepta(T&, const S& s) { s.evento->accept(); }

    /// A new control begins on the canvas itself.
    static bool NuevoFuera(const T& t, const S& s)
    {
        return t.m_operacion != operacionNinguna && !t.m_contenedor->rect().contains(s.punto);
    }
    static void Pulsa(T& t, const S& s)
    {
        // Set before the call below, which takes it back when the press hits a ghost.
        t.m_pulsado = true;
        t.m_origen = t.GetDuenoRubberband()->mapFromGlobal(s.pantalla);
        if (t.m_operacion == operacionNinguna)
            t.MousePressEnContenedor(s);
    }
    static void Dibuja(T& t, const S& s)
    {
        const QWidget* dueno = t.GetDuenoRubberband();
        // Small moves are ignored while they still count as a click. Once the band exists it
        // follows the mouse, even back to the origin.
        if (t.m_goma || !s.EsClic(dueno->mapToGlobal(t.m_origen)))
            t.CreaRectSel(t.m_origen, dueno->mapFromGlobal(s.pantalla));
    }
    static void Suelta(T& t, const S& s)
    {
        t.m_pulsado = false;
        if (t.m_operacion == operacionNewControl)
            t.CreaControlNuevo(s.pantalla);
        else
            t.CreaTrackersRectSel();
    }
};

bool ZCTrackerContenedor::eventFilter(QObject* objeto, QEvent* evento)
{
    using S = Sucesos;
    using Fila = FilaSuceso<ZCTrackerContenedor>;
    // In the margin of the canvas, where its handles are. Only while it has the keyboard, and in a scroll area.
    static const Fila margen[] = {
        {QEvent::MouseButtonPress, S::OtroBoton, nullptr, true},
        {QEvent::MouseButtonPress, S::EnPivote, S::Empieza, true},
        {QEvent::MouseButtonPress, nullptr, nullptr, true},
        {QEvent::MouseButtonRelease, S::Redimensiona, S::Termina, true},
        {QEvent::MouseButtonRelease, nullptr, nullptr, true},
        {QEvent::MouseMove, S::ConOperacion, nullptr, true},
        {QEvent::MouseMove, S::Soltado, S::Cancela, true}, // the release went to somebody else
        {QEvent::MouseMove, S::Redimensiona, S::RedimensionaGoma, true},
        {QEvent::MouseMove, nullptr, S::MuestraCursor, true},
    };
    // Escape stands before the row that swallows keys during a drag, so it can still cancel one.
    static const Fila teclas[] = {
        {QEvent::ShortcutOverride, S::Suya, S::Acepta, true}, // or the program's own keys would win
        {QEvent::KeyPress, S::Escape, S::Cancela, false},     {QEvent::KeyPress, S::Arrastra, nullptr, true},
        {QEvent::KeyPress, S::ConMayus, S::Tecla, true},      {QEvent::KeyRelease, nullptr, S::SueltaTecla, false},
    };
    // Used without the focus as well: when FocusOut arrives, hasFocus() is already false, and an
    // open key step still has to be closed.
    static const Fila siempre[] = {
        {QEvent::FocusOut, nullptr, S::PierdeTeclado, false},
        {QEvent::WindowDeactivate, S::Arrastra, S::Cancela, false},
    };
    // On the canvas, where also comes what ghosts leave, and around it: on the viewport of the scroll area, or the pane
    // of a report.
    static const Fila lienzo[] = {
        {QEvent::MouseButtonPress, S::NoIzquierdo, nullptr, true},
        {QEvent::MouseButtonPress, S::NuevoFuera, nullptr, true},
        {QEvent::MouseButtonPress, nullptr, S::Pulsa, true},
        {QEvent::MouseMove, S::SinPulsar, nullptr, true},
        {QEvent::MouseMove, S::Soltado, S::Cancela, true},
        {QEvent::MouseMove, nullptr, S::Dibuja, true},
        {QEvent::MouseButtonRelease, S::SinPulsar, nullptr, true},
        {QEvent::MouseButtonRelease, nullptr, S::Suelta, true},
    };
    // The conditions and actions below use the container without testing it.
    if (!m_contenedor)
        return false;
    const Suceso suceso(evento, this);
    if (objeto == m_contenedor || objeto == m_padre)
        return Atiende(lienzo, *this, suceso);
    if (objeto != this)
        return false;
    if (!hasFocus())
        return Atiende(siempre, *this, suceso);
    VigilaPasoTecla(suceso);
    // The tables are asked in turn until one consumes the event. Rows that end in false let it go
    // on to the next table and to the widget.
    return (GetScrollArea() && Atiende(margen, *this, suceso)) || Atiende(teclas, *this, suceso) ||
           Atiende(siempre, *this, suceso);
}
