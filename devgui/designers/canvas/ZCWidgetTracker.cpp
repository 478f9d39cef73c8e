/*
 * Draws the frame with eight handles around a selected ghost and turns input on either of them
 * into moves, sizes and commands for the selection. The frame is larger than the ghost by MARGEN
 * on each side, and its move and resize events pass its geometry on, so the code moves the frame
 * and the ghost follows. Both send their events through one filter, whose table leads to the
 * functions in Sucesos. A drag shows only rubber bands until the release applies them within an
 * undo step; what concerns the whole selection goes through m_gestor.
 */
#include "devgui/designers/canvas/ZCWidgetTracker.h"

#include "devgui/designers/canvas/ZCControlFantasma.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/canvas/ZCWidgetTrackerGestor.h"

#include <QPainter>

// Four pixels, for width and height alike. A control that is already smaller is left so until that
// side is changed.
static constexpr int LADO_MINIMO = 4; ///< of a control that is made smaller

ZCWidgetTracker::ZCWidgetTracker(ZCTrackerContenedor* tracker)
    : QWidget(tracker), m_tracker(tracker), m_gestor(tracker->GetGestor())
{
    // Lets both a click and the Tab key give the keyboard to the frame.
    setFocusPolicy(Qt::StrongFocus);
    // Moves are needed without a button down, too, to show the cursor of the handle below the
    // mouse.
    setMouseTracking(true);
    // Only the size is set here; UpdatePivotes places the handles on each resize.
    std::fill(std::begin(m_pivotes), std::end(m_pivotes), QRect(0, 0, 5, 5));
}

// The band is a child of the canvas, not of the frame, so it would outlive the frame.
ZCWidgetTracker::~ZCWidgetTracker() { RemoveRubberband(); }

void ZCWidgetTracker::SetWidget(QWidget* fantasma)
{
    // With anything but a ghost the frame stays without one, and neither filters nor geometry are
    // set.
    m_fantasma = qobject_cast<ZCControlFantasma*>(fantasma);
    if (!m_fantasma)
        return;
    SetRect(m_fantasma->geometry());
    // The frame filters itself and the ghost, and eventFilter does not look at which of them an
    // event came from.
    installEventFilter(this);
    m_fantasma->installEventFilter(this);
    // Focus meant for the ghost comes to the frame, so that the keys arrive here.
    m_fantasma->setFocusProxy(this);
    PonCursor(Qt::SizeAllCursor);
}

// Takes the frame out of use at once, though it is deleted only later by the event loop. Until
// then it must neither draw, nor become leader, nor touch the ghost, which may get another frame.
void ZCWidgetTracker::Retira()
{
    RemoveRubberband();
    // Read by focusInEvent and paintEvent, which may still be called before the deletion.
    m_retirado = true;
    m_arrastre = arrastreNinguno;
    m_pulsado = false;
    removeEventFilter(this);
    // Hiding it would send the keyboard to any widget.
    setAttribute(Qt::WA_TransparentForMouseEvents);
    update();
    if (m_fantasma) {
        m_fantasma->removeEventFilter(this);
        m_fantasma->setFocusProxy(nullptr);
        m_fantasma->unsetCursor();
        // From here on, move and resize events of the frame have no ghost to change.
        m_fantasma = nullptr;
    }
    deleteLater();
}

// The place of the ghost, not of the frame or the band, so during a drag it still gives the
// geometry from before.
QRect ZCWidgetTracker::GetRect() const { return m_fantasma ? m_fantasma->geometry() : QRect(); }

// Handles

void ZCWidgetTracker::UpdatePivotes()
{
    // In a frame of 108 x 58 the middle handles start at x 51 or y 26. The right ones end at x
    // 106, whether placed by their right edge (108 - 2) or by their left one (108 - 6, five wide).
    const int ancho = width(), alto = height();
    const int medioX = ancho / 2 - 3, medioY = alto / 2 - 3;
    m_pivotes[pivoteArribaIzquierda].moveTopLeft({0, 0});
    m_pivotes[pivoteArriba].moveTopLeft({medioX, 0});
    m_pivotes[pivoteArribaDerecha].moveTopRight({ancho - 2, 0});
    m_pivotes[pivoteIzquierda].moveTopLeft({0, medioY});
    m_pivotes[pivoteDerecha].moveTopLeft({ancho - 6, medioY});
    m_pivotes[pivoteAbajoIzquierda].moveBottomLeft({0, alto - 2});
    m_pivotes[pivoteAbajo].moveTopLeft({medioX, alto - 6});
    m_pivotes[pivoteAbajoDerecha].moveBottomRight({ancho - 2, alto - 2});
}

int ZCWidgetTracker::GetTipoRedimension(const QPoint& punto) const
{
    // In a small frame the handles overlap, and then the lowest index wins.
    for (int i = pivoteArribaIzquierda; i <= pivoteAbajoDerecha; ++i)
        if (m_pivotes[i].contains(punto))
            return i;
    return pivoteNinguno;
}

Qt::CursorShape ZCWidgetTracker::GetCursorPivote(const QPoint& punto) const
{
    switch (GetTipoRedimension(punto)) {
    case pivoteArribaIzquierda:
    case pivoteAbajoDerecha: return Qt::SizeFDiagCursor;
    case pivoteArriba:
    case pivoteAbajo: return Qt::SizeVerCursor;
    case pivoteArribaDerecha:
    case pivoteAbajoIzquierda: return Qt::SizeBDiagCursor;
    case pivoteIzquierda:
    case pivoteDerecha: return Qt::SizeHorCursor;
    // Away from the handles a drag moves the control.
    default: return Qt::SizeAllCursor;
    }
}

void ZCWidgetTracker::PonCursor(Qt::CursorShape forma)
{
    // The mask leaves the inside of the frame to the ghost, so both need the cursor for it to look
    // the same all over.
    setCursor(forma);
    if (m_fantasma)
        m_fantasma->setCursor(forma);
}

void ZCWidgetTracker::SetProcesaMouse(bool procesa)
{
    m_procesaMouse = procesa;
    setMouseTracking(procesa);
    // A control can be begun close beside a selected one.
    setAttribute(Qt::WA_TransparentForMouseEvents, !procesa);
    if (procesa) {
        // Worked out from where the mouse is now, since it may rest on the frame without sending a
        // move.
        PonCursor(GetCursorPivote(mapFromGlobal(QCursor::pos())));
        return;
    }
    unsetCursor();
    if (m_fantasma)
        m_fantasma->unsetCursor();
}

// Moves and sizes

void ZCWidgetTracker::SetRect(const QRect& rect) { setGeometry(rect.adjusted(-MARGEN, -MARGEN, MARGEN, MARGEN)); }

void ZCWidgetTracker::MoveControl(const QPoint& punto)
{
    // The point is the corner of the control, and the frame begins MARGEN before it. The whole
    // rectangle goes to AjustaPosicion, as the size may count for the place allowed.
    move(m_tracker->AjustaPosicion(QRect(punto, GetRect().size())) - QPoint(MARGEN, MARGEN));
}

void ZCWidgetTracker::ResizeControl(const QSize& size)
{
    const QRect antes = GetRect();
    QRect rect(antes.topLeft(), size);
    m_tracker->AjustaRectToContenedor(rect, true);
    // The side that stays as it is may be smaller than one can make it.
    if (size.width() == antes.width() && antes.width() < LADO_MINIMO)
        rect.setWidth(antes.width());
    if (size.height() == antes.height() && antes.height() < LADO_MINIMO)
        rect.setHeight(antes.height());
    SetRect(rect);
}

void ZCWidgetTracker::MoveOffset(Qt::Orientation orientacion, int pixels)
{
    // Moves by just this distance, without the adjustment that MoveControl asks of the canvas.
    move(orientacion == Qt::Horizontal ? pos() + QPoint(pixels, 0) : pos() + QPoint(0, pixels));
}

void ZCWidgetTracker::ResizeOffset(Qt::Orientation orientacion, int pixels)
{
    // Without this, a side of 2 pixels would grow to the minimum though no change was asked for.
    if (!pixels)
        return;
    QRect rect = GetRect();
    const int antes = orientacion == Qt::Horizontal ? rect.width() : rect.height();
    // Shrinking 10 by 8 stops at 4, and shrinking 2 by 1 leaves 2, as a small side is not enlarged
    // by that. Growing 2 by 1 gives 4 at once.
    const int lado = qMax(antes + pixels, pixels < 0 ? qMin(antes, LADO_MINIMO) : LADO_MINIMO);
    orientacion == Qt::Horizontal ? rect.setWidth(lado) : rect.setHeight(lado);
    SetRect(rect);
}

void ZCWidgetTracker::moveEvent(QMoveEvent*)
{
    // The whole geometry is passed on here and in resizeEvent, so it does not matter which of the
    // two events comes first.
    if (m_fantasma)
        m_fantasma->setGeometry(geometry().adjusted(MARGEN, MARGEN, -MARGEN, -MARGEN));
}

void ZCWidgetTracker::resizeEvent(QResizeEvent*)
{
    UpdatePivotes();
    // Built from two corners, so in a very small frame the second can lie before the first. The
    // hole is then invalid, and the frame keeps its whole area.
    const QRect hueco(QPoint(MARGEN, MARGEN), QPoint(width() - 8, height() - 8));
    // The hole in the mask lets the ghost below be seen and reached by the mouse.
    setMask(QRegion(rect()).subtracted(hueco.isValid() ? QRegion(hueco) : QRegion()));
    if (m_fantasma)
        m_fantasma->setGeometry(geometry().adjusted(MARGEN, MARGEN, -MARGEN, -MARGEN));
}

// Rubber band

void ZCWidgetTracker::MuestraRubberband(const QRect& rect)
{
    // A child of the canvas, like the ghost, so that the geometry of one can be given to the other
    // as it is.
    if (!m_goma)
        m_goma = new QRubberBand(QRubberBand::Rectangle, m_tracker);
    m_goma->setGeometry(rect);
    if (m_goma->isHidden())
        m_goma->show();
}

// The distance counts from the ghost, not from where the band is, so repeated calls do not add up.
void ZCWidgetTracker::MoveRubberband(int dx, int dy) { MuestraRubberband(GetRect().translated(dx, dy).normalized()); }

void ZCWidgetTracker::FitToRubberband()
{
    if (!m_goma)
        return;
    // Read before the band is released, which clears the pointer.
    const QRect rect = m_goma->geometry();
    RemoveRubberband();
    SetRect(rect);
}

void ZCWidgetTracker::RemoveRubberband() { ZCTrackerContenedor::SueltaGoma(m_goma); }

/// Keeps a side that is being sized from vanishing, and one that is not from changing for that.
static void CuidaLado(int& desde, int& hasta, int desdeAntes, int hastaAntes, bool seRedimensiona)
{
    // Both ends belong to the side, hence the + 1: from 47 to 50 there are 4 pixels.
    if (hasta - desde + 1 >= LADO_MINIMO)
        return;
    if (!seRedimensiona) {
        // An adjustment may have changed a side that no handle was pulling; it goes back to what
        // it was, even if that is below the minimum.
        desde = desdeAntes;
        hasta = hastaAntes;
    } else if (hasta == hastaAntes && hasta >= LADO_MINIMO - 1) {
        // The far end has not moved, so the near one gives way: from 49 to 50 becomes 47 to 50.
        // The test for at least 3 keeps the near end from falling below 0.
        desde = hasta - LADO_MINIMO + 1;
    } else {
        // Otherwise the near end stays and the far one moves out.
        hasta = desde + LADO_MINIMO - 1;
    }
}

void ZCWidgetTracker::ResizeRubberbandToPoint(const QPoint& pantalla)
{
    if (!m_goma)
        return;
    // In a sizing, m_origen is the point of the press on the screen, so this is the whole way
    // since then.
    const QPoint cambio = pantalla - m_origen;
    const QRect antes = GetRect();
    const int tipo = m_tipoRedimension;
    const bool izquierda = tipo == pivoteArribaIzquierda || tipo == pivoteIzquierda || tipo == pivoteAbajoIzquierda;
    const bool derecha = tipo == pivoteArribaDerecha || tipo == pivoteDerecha || tipo == pivoteAbajoDerecha;
    // Relies on the order of the handle codes: the three upper ones come first and the three lower
    // ones last, with left and right between them.
    const bool arriba = tipo <= pivoteArribaDerecha;
    const bool abajo = tipo >= pivoteAbajoIzquierda;
    // Only the edges that belong to the handle move. With a control from x 10 to 59 and its left
    // handle pulled 70 to the right, x1 becomes 80, and the swap gives 59 to 80.
    int x1 = antes.left() + (izquierda ? cambio.x() : 0), x2 = antes.right() + (derecha ? cambio.x() : 0);
    int y1 = antes.top() + (arriba ? cambio.y() : 0), y2 = antes.bottom() + (abajo ? cambio.y() : 0);
    // Past the opposite edge it turns over.
    if (x1 > x2)
        std::swap(x1, x2);
    if (y1 > y2)
        std::swap(y1, y2);
    QRect rect(QPoint(x1, y1), QPoint(x2, y2));
    m_tracker->AjustaRectToContenedor(rect, true);
    rect.getCoords(&x1, &y1, &x2, &y2);
    // Comes after the adjustment to the canvas, which could have made a side too small again.
    CuidaLado(x1, x2, antes.left(), antes.right(), izquierda || derecha);
    CuidaLado(y1, y2, antes.top(), antes.bottom(), arriba || abajo);
    m_goma->setGeometry(QRect(QPoint(x1, y1), QPoint(x2, y2)));
    // Sent once the band has its final geometry, so a receiver can read it.
    emit m_gestor->RubberbandResized(this);
}

// Drags

void ZCWidgetTracker::EmpiezaArrastre(const Suceso& suceso)
{
    if (!m_fantasma)
        return;
    // The frame pressed becomes the leader before the bands of the selection are prepared.
    m_gestor->SetTrackerLider(this, true);
    m_tipoRedimension = GetTipoRedimension(suceso.punto);
    if (m_tipoRedimension == pivoteNinguno) {
        // In a move, m_origen is the distance from the corner of the ghost to the mouse on the
        // screen. A press at (500, 400) on a ghost at (20, 30) stores (480, 370); with the mouse
        // at (510, 400) the new corner is (30, 30).
        m_origen = suceso.pantalla - GetRect().topLeft();
        m_arrastre = arrastreMueve;
        // Set once the mouse has gone farther than a click allows; until then the bands stay where
        // they are.
        m_lejos = false;
        m_gestor->InitMoveRubberbands();
    } else {
        m_origen = suceso.pantalla;
        m_arrastre = arrastreRedimensiona;
    }
    MuestraRubberband(GetRect());
}

void ZCWidgetTracker::TerminaArrastre()
{
    m_pulsado = false;
    // Keeps the kind of drag for the code below while the frame is already free for the next one.
    const EArrastre arrastre = std::exchange(m_arrastre, arrastreNinguno);
    unsetCursor();
    if (!m_goma || arrastre == arrastreNinguno)
        return;
    if (m_goma->geometry() == GetRect()) { // a click
        m_gestor->RemoveRubberbands();
        return;
    }
    const auto paso = m_tracker->AbrePaso(arrastre == arrastreMueve ? tr("Mover") : tr("Redimensionar"));
    // If the step cannot be opened, the bands go and the controls stay as they were.
    if (!*paso) {
        m_gestor->RemoveRubberbands();
        return;
    }
    // Declared after the step, so it is destroyed first and the batch ends while the step is still
    // open.
    const ZCTrackerContenedor::Lote lote(m_tracker);
    // A move applies to the whole selection, a sizing only to the control of this frame.
    arrastre == arrastreMueve ? m_gestor->FitTrackersToRubberbands() : FitToRubberband();
}

void ZCWidgetTracker::CancelaArrastre()
{
    // The ghosts kept their places during the drag, so removing the bands is all there is to undo.
    m_pulsado = false;
    m_arrastre = arrastreNinguno;
    m_gestor->RemoveRubberbands();
    unsetCursor();
}

// Events

/// What the tables of events of a frame say. It gets those of its ghost, too.
struct ZCWidgetTracker::Sucesos
{
    using T = ZCWidgetTracker;
    using S = Suceso;

    // Used by the first rows of the table, which let mouse events pass while a new control is
    // being drawn.
    static bool SinMouse(const T& t, const S&) { return !t.m_procesaMouse; }
    static bool OtroBoton(const T&, const S& s) { return !s.izquierdo; }
    static bool ConMayusControl(const T&, const S& s) { return s.ConMayusControl(); }
    static bool Soltado(const T& t, const S& s) { return t.m_pulsado && !s.pulsado; }
    static bool Mueve(const T& t, const S&) { return t.m_pulsado && t.m_goma && t.m_arrastre == arrastreMueve; }
    static bool Redimensiona(const T& t, const S&)
    {
        return t.m_pulsado && t.m_goma && t.m_arrastre == arrastreRedimensiona;
    }
    static bool SinGoma(const T& t, const S&) { return !t.m_goma; }
    static bool Pulsado(const T& t, const S&) { return t.m_pulsado; }
    template<int tecla>
    static bool Tecla(const T&, const S& s)
    {
        // Keys of the numeric pad carry a modifier of their own, which is ignored here; with any
        // other modifier the key does not count.
        return s.tecla == tecla && !(s.modificadores & ~Qt::KeypadModifier);
    }
    // Qt reports Shift and Tab as Backtab with the Shift modifier still set, so the stricter test
    // in Tecla would refuse it.
    static bool Retrocede(const T&, const S& s) { return s.tecla == Qt::Key_Backtab && !s.ConControlAlt(); }
    static bool Flecha(const T&, const S& s) { return s.EsFlecha(); }
    static bool FlechaConMayus(const T&, const S& s)
    {
        return s.EsFlecha() && s.modificadores.testFlag(Qt::ShiftModifier);
    }
    static bool Suya(const T& t, const S& s)
    {
        // The keys claimed before shortcuts get them. A key added to the KeyPress rows belongs
        // here, too, or a shortcut of the program may take it.
        return Flecha(t, s) || Retrocede(t, s) || Tecla<Qt::Key_Tab>(t, s) || Tecla<Qt::Key_Delete>(t, s) ||
               Tecla<Qt::Key_F7>(t, s) || Tecla<Qt::Key_Escape>(t, s);
    }

    static void Deselecciona(T& t, const S&) { t.m_gestor->QuitaTracker(&t); }
    static void Empieza(T& t, const S& s)
    {
        t.m_pulsado = true;
        t.PonCursor(t.GetCursorPivote(s.punto));
        t.EmpiezaArrastre(s);
    }
    static void MueveGomas(T& t, const S& s)
    {
        // Corner plus distance gives back the point of the press: (20, 30) and (480, 370) make
        // (500, 400). Once far, it stays so, and the bands can return to the start without
        // sticking.
        t.m_lejos = t.m_lejos || !s.EsClic(t.GetRect().topLeft() + t.m_origen);
        if (t.m_lejos)
            t.m_gestor->MoveRubberbands(s.pantalla - t.m_origen);
    }
    static void RedimensionaGoma(T& t, const S& s) { t.ResizeRubberbandToPoint(s.pantalla); }
    static void MuestraCursor(T& t, const S& s) { t.PonCursor(t.GetCursorPivote(s.punto)); }
    static void Termina(T& t, const S&) { t.TerminaArrastre(); }
    static void Cancela(T& t, const S&) { t.CancelaArrastre(); }

    static void Siguiente(T& t, const S&) { t.m_gestor->ChangeLiderToNextControl(); }
    static void Anterior(T& t, const S&) { t.m_gestor->ChangeLiderToPrevControl(); }
    static void Elimina(T& t, const S&)
    {
        // The step is opened first and lives until the end of the function, so the removal falls
        // within it.
        const auto paso = t.m_tracker->AbrePaso(tr("Eliminar"));
        if (*paso)
            t.m_gestor->RemoveAll();
    }
    static void AjustaAContenido(T& t, const S&)
    {
        const auto paso = t.m_tracker->AbrePaso(tr("Ajustar tamaño a contenido"));
        if (*paso)
            t.m_gestor->ResizeControlesToContent();
    }
    static void MueveFlecha(T& t, const S& s)
    {
        // Opens the step for the key or goes on with it; SueltaTecla or PierdeTeclado closes it.
        if (t.m_tracker->AbrePasoTecla(s, tr("Mover")))
            t.m_gestor->DesplazaTrackers(s.GetOrientacion(), s.GetSentido() * t.m_tracker->GetPasoTecla(s));
    }
    static void RedimensionaFlecha(T& t, const S& s)
    {
        if (t.m_tracker->AbrePasoTecla(s, tr("Redimensionar")))
            t.m_gestor->ResizeTrackers(s.GetOrientacion(), s.GetSentido() * t.m_tracker->GetPasoTecla(s));
    }
    static void SueltaTecla(T& t, const S& s)
    {
        // The releases that a held key sends while repeating must not end its step.
        if (!s.repetida)
            t.m_tracker->CierraPasoTecla();
    }
    static void PierdeTeclado(T& t, const S&) { t.m_tracker->CierraPasoTecla(); }
    static void Acepta(T&, const S& s) { s.evento->accept(); }
};

bool ZCWidgetTracker::eventFilter(QObject*, QEvent* evento)
{
    using S = Sucesos;
    // Special rows stand before general ones. Shift with an arrow has to come before the plain
    // arrow, which accepts any modifier, and Escape before the row that swallows keys while the
    // button is down.
    static const FilaSuceso<ZCWidgetTracker> tabla[] = {
        {QEvent::MouseButtonPress, S::SinMouse, nullptr, false},
        {QEvent::MouseButtonRelease, S::SinMouse, nullptr, false},
        {QEvent::MouseMove, S::SinMouse, nullptr, false},
        {QEvent::MouseButtonPress, S::OtroBoton, nullptr, true},
        {QEvent::MouseButtonPress, S::ConMayusControl, S::Deselecciona, true},
        {QEvent::MouseButtonPress, nullptr, S::Empieza, true},
        {QEvent::MouseMove, S::Soltado, S::Cancela, true}, // the release went to somebody else
        {QEvent::MouseMove, S::Mueve, S::MueveGomas, true},
        {QEvent::MouseMove, S::Redimensiona, S::RedimensionaGoma, true},
        {QEvent::MouseMove, S::SinGoma, S::MuestraCursor, true},
        {QEvent::MouseMove, nullptr, nullptr, true},
        {QEvent::MouseButtonRelease, S::Pulsado, S::Termina, true},
        {QEvent::MouseButtonRelease, nullptr, nullptr, true},
        {QEvent::WindowDeactivate, S::Pulsado, S::Cancela, false},

        {QEvent::ShortcutOverride, S::Suya, S::Acepta, true}, // or the program's own keys would win
        {QEvent::KeyPress, S::Tecla<Qt::Key_Escape>, S::Cancela, false},
        {QEvent::KeyPress, S::Pulsado, nullptr, true},
        {QEvent::KeyPress, S::Tecla<Qt::Key_Tab>, S::Siguiente, true},
        {QEvent::KeyPress, S::Retrocede, S::Anterior, true},
        {QEvent::KeyPress, S::Tecla<Qt::Key_Delete>, S::Elimina, true},
        {QEvent::KeyPress, S::Tecla<Qt::Key_F7>, S::AjustaAContenido, true},
        {QEvent::KeyPress, S::FlechaConMayus, S::RedimensionaFlecha, true},
        {QEvent::KeyPress, S::Flecha, S::MueveFlecha, true},
        {QEvent::KeyRelease, nullptr, S::SueltaTecla, false},
        {QEvent::FocusOut, nullptr, S::PierdeTeclado, false},
    };
    const Suceso suceso(evento, this);
    // Sees events before the table does, also those that no row handles.
    m_tracker->VigilaPasoTecla(suceso);
    return Atiende(tabla, *this, suceso);
}

void ZCWidgetTracker::focusInEvent(QFocusEvent*)
{
    // A frame on its way out can still receive the keyboard and must not become leader again.
    if (!m_retirado)
        m_gestor->SetTrackerLider(this, false);
}

void ZCWidgetTracker::paintEvent(QPaintEvent*)
{
    if (m_retirado)
        return;
    const bool lider = m_gestor->GetTrackerLider() == this;
    // The leader gets a thicker line than the others, and so a slightly different rectangle.
    const QRect marco(QPoint(5, 5), QPoint(width() - (lider ? 6 : 7), height() - (lider ? 6 : 7)));
    QPainter painter(this);
    // White below the dashes, so that they are seen on dark forms, too.
    painter.setPen(QPen(Qt::white, lider ? 2 : 1));
    painter.drawRect(marco);
    painter.setPen(QPen(Qt::black, lider ? 2 : 1, Qt::DashLine));
    painter.drawRect(marco);
    // The handles are painted after the frame, so they cover its line; red ones mark the leader.
    painter.setPen(Qt::black);
    painter.setBrush(lider ? Qt::red : Qt::white);
    painter.drawRects(m_pivotes, 8);
}

#include "moc_ZCWidgetTracker.cpp"
