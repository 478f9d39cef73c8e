/*
 * Lies over a canvas and handles the selection of its controls, the start of drawing new ones, and
 * sizes. Each control of the canvas gets a ghost in m_fantasmas, and the manager in m_gestor puts
 * trackers on the ghosts that are selected; trackers therefore go before ghosts whenever both are
 * let go of. Changes that ghosts report are noted in m_cambios and passed on together, after which
 * the canvas works out its layouts once. Around an undo, Reconstruye is called to drop everything
 * and build it again, carrying the selection over by identifier.
 */
#include "devgui/designers/canvas/ZCTrackerContenedor.h"

#include "basegui/drawing/ZCDrawer.h"
#include "core/kinds/Control.h"
#include "core/kinds/ControlInforme.h"
#include "core/kinds/Formulario.h"
#include "devgui/designers/canvas/ZCControlFantasma.h"
#include "devgui/designers/canvas/ZCWidgetTracker.h"
#include "devgui/designers/canvas/ZCWidgetTrackerGestor.h"
#include "devgui/editors/undo/ZCUndoCommand.h"

#include <QApplication>
#include <QMainWindow>
#include <QPainter>
#include <QScopedValueRollback>
#include <QScrollArea>

// Also the long step of the arrow keys, so that a control on the grid stays on it when moved by
// key.
static constexpr int PASO_REJILLA_LIENZO = 10;

ZCTrackerContenedor::ZCTrackerContenedor(QWidget* padre) : QWidget(padre), m_gestor(new ZCWidgetTrackerGestor(this))
{
    setFocusPolicy(Qt::StrongFocus);
    setMouseTracking(true);
    std::fill(std::begin(m_pivotes), std::end(m_pivotes), QRect(0, 0, 5, 5));
    using Gestor = ZCWidgetTrackerGestor;
    // Slots run in the order they were connected: the new selection is told before the keyboard is
    // taken.
    connect(m_gestor, &Gestor::TrackerLiderChanged, this, &ZCTrackerContenedor::OnTrackerLiderChanged);
    connect(m_gestor, &Gestor::TrackerLiderChanged, this, &ZCTrackerContenedor::OnShowTrackerContenedor);
    connect(m_gestor, &Gestor::MapControlPreDeleted, this, &ZCTrackerContenedor::MapControlPreDeleted);
    connect(m_gestor, &Gestor::MapControlDeleted, this, &ZCTrackerContenedor::MapControlDeleted);
    installEventFilter(this);
    FiltraPadre();
}

// The order matters. The open key step ends while the canvas can still be reached, the manager is
// disconnected before its trackers go so that no slot runs on an object being destroyed, and the
// ghosts go after the trackers that point to them.
ZCTrackerContenedor::~ZCTrackerContenedor()
{
    blockSignals(true); // whoever would hear them may be half gone
    removeEventFilter(this);
    m_pasoTecla.reset();
    m_gestor->disconnect(this);
    m_gestor->BorraTrackers();
    SueltaFantasmas();
    delete m_gestor;
}

// Canvas and ghosts

void ZCTrackerContenedor::SueltaFantasmas()
{
    // The canvas has the controls; they stay.
    for (ZCControlFantasma* fantasma : std::exchange(m_fantasmas, {})) {
        // The list is already empty, and without this the handler of destroyed would still run for
        // each ghost later. Deletion waits for the event loop, so a ghost whose own event led here
        // lives until that event is done.
        fantasma->disconnect(this);
        fantasma->Olvida();
        fantasma->hide();
        fantasma->deleteLater();
    }
}

// May be called again with the same canvas, as Reconstruye does. The ghosts are then made anew,
// but filter and connection stay as they are; connecting twice would run
// OnContenedorGeometryChanged twice for each change.
void ZCTrackerContenedor::SetContenedor(ZCContenedorControles* contenedor)
{
    const bool otro = contenedor != m_contenedor;
    if (otro && m_contenedor) {
        m_contenedor->removeEventFilter(this);
        m_contenedor->disconnect(this);
    }
    m_contenedor = contenedor;
    CancelaArrastre();
    m_gestor->BorraTrackers();
    SueltaFantasmas();
    if (otro)
        m_primeraPulsacion = false;
    if (!contenedor)
        return;
    ResizeToWidget();
    for (ZCCtrlBase* control : contenedor->GetControles())
        AddFantasma(control);
    if (otro) {
        contenedor->installEventFilter(this);
        connect(contenedor, &ZCContenedorControles::GeometryChanged, this,
                &ZCTrackerContenedor::OnContenedorGeometryChanged);
    }
}

// While the canvas shows no object, the answer is what was stored when it was let go of, so a
// second Reconstruye does not lose the selection. The leader is in the list twice: with A and B
// selected and B leading it is A, B, B. Nothing selected gives an empty list.
ZCTrackerContenedor::Memoria ZCTrackerContenedor::Recuerda() const
{
    if (!GetMapObjeto())
        return m_memoria;
    Memoria memoria;
    const ZCWidgetTracker* lider = m_gestor->GetTrackerLider();
    QList<ZCMapObjeto*> elegidos;
    GetMapObjetosSeleccionados(elegidos);
    for (const ZCMapObjeto* objeto : qAsConst(elegidos))
        memoria.append(objeto->GetIdentificador());
    if (!memoria.isEmpty())
        memoria.append(lider && lider->GetFantasma() && lider->GetFantasma()->GetMapObjeto()
                           ? lider->GetFantasma()->GetMapObjeto()->GetIdentificador()
                           : memoria.first());
    return memoria;
}

// The last entry only names the leader and is left out of the search. From A, B, B both are
// selected and B leads; if B no longer exists, A does, being the first one found. With none found
// the leader is null.
void ZCTrackerContenedor::SeleccionaMemoria(const Memoria& memoria)
{
    if (memoria.isEmpty())
        return;
    ZCWidgetTracker* lider = nullptr;
    for (const ZCIdentificadorPrimario& id : memoria.mid(0, memoria.size() - 1))
        for (ZCControlFantasma* fantasma : qAsConst(m_fantasmas))
            if (fantasma->GetMapObjeto() && fantasma->GetMapObjeto()->GetIdentificador() == id) {
                ZCWidgetTracker* tracker = m_gestor->AddTracker(fantasma);
                if (!lider || id == memoria.last())
                    lider = tracker;
            }
    m_gestor->SetTrackerLider(lider, true);
}

void ZCTrackerContenedor::Reconstruye(ZCMapObjeto* objeto)
{
    ZCContenedorControles* lienzo = m_contenedor;
    if (!lienzo)
        return;
    // Has to come before the trackers are removed, as they are the selection. With a null object
    // it stays in m_memoria until the next call with an object uses it up.
    m_memoria = Recuerda();
    CancelaArrastre();
    // A key that is still held while something is undone: its step goes, too.
    if (m_pasoTecla && ZCUndoCommand::EnMarcha(lienzo->GetUndoStack()))
        m_pasoTecla->Descarta();
    CierraPasoTecla();
    m_gestor->BorraTrackers();
    SueltaFantasmas();
    lienzo->SetMapObjetoContenedor(objeto);
    if (!objeto)
        return;
    SetContenedor(lienzo);
    SeleccionaMemoria(std::exchange(m_memoria, {}));
}

ZCControlFantasma* ZCTrackerContenedor::AddFantasma(ZCCtrlBase* control)
{
    auto* fantasma = new ZCControlFantasma(control, this, m_contenedor);
    // When destroyed is emitted only the QObject part of the ghost is left, so the pointer is
    // compared here and not followed.
    connect(fantasma, &QObject::destroyed, this, [this, fantasma] { m_fantasmas.removeOne(fantasma); });
    connect(fantasma, &ZCControlFantasma::MapControlPosicionChanged, this,
            [this](ZCMapObjeto* objeto) { AnotaCambio(objeto, false); });
    connect(fantasma, &ZCControlFantasma::MapControlGeometriaChanged, this,
            [this](ZCMapObjeto* objeto) { AnotaCambio(objeto, true); });
    m_fantasmas.append(fantasma);
    fantasma->show();
    return fantasma;
}

ZCControlFantasma* ZCTrackerContenedor::BuscaFantasma(const ZCMapObjeto* objeto) const
{
    for (ZCControlFantasma* fantasma : m_fantasmas)
        if (objeto && fantasma->GetMapObjeto() == objeto)
            return fantasma;
    return nullptr;
}

// Goes from object to widget and from widget to ghost. While the ghost takes the new geometry its
// writing back is off, or showing a change would count as another one. An object without a ghost
// is passed over.
void ZCTrackerContenedor::ActualizaMapControl(const ZCMapObjeto* objeto, bool recalculaLayouts)
{
    ZCControlFantasma* fantasma = BuscaFantasma(objeto);
    if (!fantasma)
        return;
    ZCCtrlBase* control = fantasma->GetControl();
    control->MapControlToWidget();
    if (const QWidget* widget = control->GetWidget()) {
        fantasma->SetResizeMapControl(false);
        fantasma->setGeometry(widget->geometry());
        m_gestor->FitTrackerToWidget(fantasma);
        fantasma->SetResizeMapControl(true);
    }
    if (recalculaLayouts)
        m_contenedor->OnControlesChanged();
}

// The layouts are worked out once at the end, not for each control.
void ZCTrackerContenedor::ActualizaMapControles(const QList<ZCMapObjeto*>& objetos)
{
    for (const ZCMapObjeto* objeto : objetos)
        ActualizaMapControl(objeto, false);
    if (m_contenedor)
        m_contenedor->OnControlesChanged();
}

void ZCTrackerContenedor::SetMostrarDimensiones(bool mostrar)
{
    m_mostrarDimensiones = mostrar;
    for (ZCControlFantasma* fantasma : qAsConst(m_fantasmas))
        fantasma->update();
}

// Changes, told together

void ZCTrackerContenedor::AnotaCambio(ZCMapObjeto* objeto, bool geometria)
{
    // Changes of the same object in a row become one, and a change of size outweighs a mere move:
    // moved and then sized is told as geometry. Only the last entry is compared, so A, B, A stays
    // three entries. Without an open Lote the change is told at once.
    if (!m_cambios.isEmpty() && m_cambios.last().first == objeto)
        m_cambios.last().second |= geometria;
    else
        m_cambios.append({objeto, geometria});
    if (!m_lotes)
        CuentaCambios();
}

// The list is taken out first, so what listeners change meanwhile goes into a new one. A listener
// may also delete objects, which then read as null and are skipped, or this very tracker, after
// which no member may be touched.
void ZCTrackerContenedor::CuentaCambios()
{
    const auto cambios = std::exchange(m_cambios, {});
    if (cambios.isEmpty())
        return;
    const QPointer<ZCTrackerContenedor> yo(this);
    for (const auto& cambio : cambios) {
        if (!cambio.first)
            continue;
        if (cambio.second)
            emit MapControlGeometriaChanged(cambio.first);
        else
            emit MapControlPosicionChanged(cambio.first);
        if (!yo)
            return;
    }
    if (m_contenedor)
        m_contenedor->OnControlesChanged();
}

// The pointer itself is never null. Whether editing is allowed is asked of the step, by converting
// it to bool.
std::unique_ptr<PasoEdicion> ZCTrackerContenedor::AbrePaso(const QString& texto) const
{
    return std::make_unique<PasoEdicion>(m_contenedor ? m_contenedor->GetUndoStack() : nullptr, GetMapObjeto(), texto);
}

// Only Shift and Control make another key. Others, like the keypad flag that arrow keys can carry,
// would otherwise break up a step.
static int TeclaConModificadores(const Suceso& suceso)
{
    return suceso.tecla | int(suceso.modificadores & (Qt::ShiftModifier | Qt::ControlModifier));
}

// Repeats of a held key share one step. A refused step is kept as well: repeats find it and return
// false without asking again, while a fresh press of the same key tries anew.
bool ZCTrackerContenedor::AbrePasoTecla(const Suceso& suceso, const QString& texto)
{
    const int tecla = TeclaConModificadores(suceso);
    const bool rechazada = m_pasoTecla && !*m_pasoTecla; // told once for each key
    if (!m_pasoTecla || tecla != m_tecla || (rechazada && !suceso.repetida)) {
        // Assigning alone would open the new step before the old one is destroyed, and the two
        // would overlap.
        CierraPasoTecla();
        m_tecla = tecla;
        m_pasoTecla = AbrePaso(texto);
    }
    return bool(*m_pasoTecla);
}

void ZCTrackerContenedor::CierraPasoTecla() { m_pasoTecla.reset(); }

void ZCTrackerContenedor::VigilaPasoTecla(const Suceso& suceso)
{
    // ShortcutOverride comes before a shortcut is run, and a key used as a shortcut may never
    // arrive as KeyPress. Listening to both closes the step before a command such as undo starts.
    const QEvent::Type tipo = suceso.evento->type();
    if ((tipo == QEvent::ShortcutOverride || tipo == QEvent::KeyPress) && TeclaConModificadores(suceso) != m_tecla)
        CierraPasoTecla();
}

int ZCTrackerContenedor::GetPasoTecla(const Suceso& suceso) const
{
    return suceso.modificadores.testFlag(Qt::ControlModifier) || (m_contenedor && m_contenedor->IsGridEnabled())
               ? PASO_REJILLA_LIENZO
               : 1;
}

// Selection

void ZCTrackerContenedor::SeleccionaSolo(ZCControlFantasma* fantasma)
{
    m_gestor->BorraTrackers();
    m_gestor->SetTrackerLider(m_gestor->AddTracker(fantasma), true);
}

void ZCTrackerContenedor::SeleccionaMapControl(const ZCMapObjeto* objeto, bool borraSeleccion, bool lider)
{
    // Done before the search, so an object without a ghost, or null, still clears the selection.
    if (borraSeleccion)
        m_gestor->BorraTrackers();
    ZCControlFantasma* fantasma = BuscaFantasma(objeto);
    if (!fantasma)
        return;
    ZCWidgetTracker* tracker = m_gestor->AddTracker(fantasma);
    if (!lider)
        return;
    m_gestor->SetTrackerLider(tracker, true);
    MuestraTracker(tracker);
}

void ZCTrackerContenedor::GetMapObjetosSeleccionados(QList<ZCMapObjeto*>& objetos) const
{
    objetos.clear();
    for (const ZCWidgetTracker* tracker : m_gestor->GetTrackers())
        if (ZCMapObjeto* objeto = tracker->GetFantasma() ? tracker->GetFantasma()->GetMapObjeto() : nullptr)
            objetos.append(objeto);
}

/// The place in the list of ghosts of the one whose control leads; -1 without.
static int PosicionLider(const ZCTrackerContenedor* tracker)
{
    const ZCWidgetTracker* lider = tracker->GetGestor()->GetTrackerLider();
    return lider ? tracker->GetFantasmas().indexOf(lider->GetFantasma()) : -1;
}

void ZCTrackerContenedor::ChangeTrackerToNextControl()
{
    if (m_fantasmas.isEmpty())
        return;
    // Without a leader the position is -1, which leads to the first ghost; from the last one the
    // remainder goes back to 0.
    SeleccionaSolo(m_fantasmas.at((PosicionLider(this) + 1) % m_fantasmas.size()));
    MuestraTracker(m_gestor->GetTrackerLider());
}

void ZCTrackerContenedor::ChangeTrackerToPrevControl()
{
    if (m_fantasmas.isEmpty())
        return;
    const int cual = PosicionLider(this);
    // Both the first ghost and no leader at all lead to the last one.
    SeleccionaSolo(m_fantasmas.at(cual > 0 ? cual - 1 : m_fantasmas.size() - 1));
    MuestraTracker(m_gestor->GetTrackerLider());
}

void ZCTrackerContenedor::PonFoco(QWidget* widget) const
{
    const QWidget* foco = QApplication::focusWidget();
    const QWidget* ventana = this;
    // Stops at the nearest main window, or at the topmost parent if there is none. The keyboard is
    // taken only when nobody has it or when its owner lies in that window; a dialog is a window of
    // its own and keeps it.
    while (ventana->parentWidget() && !qobject_cast<const QMainWindow*>(ventana))
        ventana = ventana->parentWidget();
    if (foco != widget && (!foco || foco == ventana || ventana->isAncestorOf(foco)))
        widget->setFocus(Qt::OtherFocusReason);
}

void ZCTrackerContenedor::MuestraTracker(ZCWidgetTracker* tracker) const
{
    for (QWidget* padre = parentWidget(); padre && tracker; padre = padre->parentWidget())
        if (auto* area = qobject_cast<QScrollArea*>(padre)) {
            area->ensureWidgetVisible(tracker, 10, 10);
            return;
        }
}

void ZCTrackerContenedor::TrackersChanged()
{
    const int cuantos = m_gestor->GetTrackers().size();
    // Aligning needs two controls, spreading three, since the outer two stay and something must
    // lie between them, and centring only one.
    emit AlineacionEnabled(cuantos > 1);
    emit RepartoEnabled(cuantos > 2);
    emit CentrarEnabled(cuantos > 0);
    emit AdjuntarEnabled(cuantos > 1);
    emit DimensionesEnabled(cuantos > 1);
}

void ZCTrackerContenedor::OnShowTrackerContenedor(ZCWidgetTracker* tracker)
{
    // Without a selected control the keys have to go to the canvas. If the focus event leads back
    // here, PonFoco finds the focus already in place and does nothing.
    if (!tracker)
        PonFoco(this);
}

void ZCTrackerContenedor::OnTrackerLiderChanged(ZCWidgetTracker* lider)
{
    // With no leader, the object of the canvas itself counts as selected.
    if (m_contenedor)
        emit SeleccionChanged(lider && lider->GetFantasma() ? lider->GetFantasma()->GetMapObjeto() : GetMapObjeto());
}

void ZCTrackerContenedor::focusInEvent(QFocusEvent* event)
{
    // Whoever comes back to the window finds what he had selected.
    const Qt::FocusReason motivo = event->reason();
    const bool vuelve =
        motivo == Qt::ActiveWindowFocusReason || motivo == Qt::PopupFocusReason || motivo == Qt::MenuBarFocusReason;
    if (vuelve && m_gestor->GetTrackerLider()) {
        m_gestor->GetTrackerLider()->setFocus(Qt::OtherFocusReason);
        return;
    }
    // Focus for another reason, such as a click or Tab, means the canvas itself, so the controls
    // are deselected.
    m_gestor->BorraTrackers();
    m_gestor->SetTrackerLider(nullptr, false);
    update();
}

void ZCTrackerContenedor::focusOutEvent(QFocusEvent*)
{
    unsetCursor();
    update();
}

// Operations

void ZCTrackerContenedor::SetOperacion(ETipoOperacion operacion)
{
    m_operacion = operacion;
    emit OperacionChanged(operacion);
}

// Takes back all that EmpiezaNewControl set: the cursor, the mouse handling of the manager and the
// operation.
void ZCTrackerContenedor::SetOperacionNinguna()
{
    if (m_contenedor)
        m_contenedor->unsetCursor();
    unsetCursor();
    m_gestor->SetProcesaMouse(true);
    SetOperacion(operacionNinguna);
}

void ZCTrackerContenedor::EmpiezaNewControl(const QString& icono)
{
    SetCursor(icono);
    m_gestor->SetProcesaMouse(false);
    SetOperacion(operacionNewControl);
}

void ZCTrackerContenedor::SetOperacionNewControl(int tipo)
{
    // The number is a kind of form control or of report control, depending on what the canvas
    // shows. The subtype is reset, or one left from an earlier layout or spacer would go with the
    // new kind.
    m_tipoNuevo = tipo;
    m_subtipoNuevo = ZCContenedorControles::subtipoNinguno;
    QString icono;
    if (GetMapObjeto() && GetMapObjeto()->GetTipo() == moFormulario)
        GetMimeSourceIcosTipoControl(EMITipoControl(tipo), icono);
    else
        GetMimeSourceIcosTipoControlInforme(EMITipoControlInforme(tipo), icono);
    EmpiezaNewControl(icono);
}

void ZCTrackerContenedor::SetOperacionNewControl(ZCContenedorControles::ESubtipoControl subtipo)
{
    QString icono;
    switch (subtipo) {
    case ZCContenedorControles::subtipoLayoutHorizontal:
    case ZCContenedorControles::subtipoLayoutVertical:
    case ZCContenedorControles::subtipoLayoutGrid:
        m_tipoNuevo = ctLayout;
        GetMimeSourceIcosTipoLayout(EMITipoLayout(subtipo), icono);
        break;
    case ZCContenedorControles::subtipoEspaciadorFijo:
    case ZCContenedorControles::subtipoEspaciadorExpandible:
        m_tipoNuevo = ctEspaciador;
        // Layout subtypes are cast as they are, so their values must match those of EMITipoLayout.
        // Spacers are counted from the fixed one, which becomes 0.
        GetMimeSourceIcosTipoEspaciadorControl(
            EMITipoEspaciadorControl(subtipo - ZCContenedorControles::subtipoEspaciadorFijo), icono);
        break;
    default: break;
    }
    m_subtipoNuevo = subtipo;
    EmpiezaNewControl(icono);
}

void ZCTrackerContenedor::SetCursor(const QString& senda)
{
    QPixmap icono(senda);
    if (!m_contenedor || icono.isNull())
        return;
    ZCDrawer::ScalePixmapZintra(icono, Qt::IgnoreAspectRatio, false);
    {
        // The inner block ends the painter before the pixmap is handed to the cursor. The painter
        // works in logical pixels: an icon of 64 at a ratio of 2 is 32 wide, and a rectangle of 30
        // has its right line at 30, inside the icon.
        QPainter painter(&icono);
        painter.setPen(Qt::DashLine);
        painter.drawRect(0, 0, qRound(icono.width() / icono.devicePixelRatio()) - 2,
                         qRound(icono.height() / icono.devicePixelRatio()) - 2);
    }
    m_contenedor->setCursor(QCursor(icono, 0, 0));
}

void ZCTrackerContenedor::SetGridEnabled(bool grid)
{
    m_gestor->SetGridEnabled(grid);
    if (m_contenedor)
        m_contenedor->SetGridEnabled(grid);
}

// Grid and bounds

static int RedondeaAGrid(int valor)
{
    // 14 becomes 10 and 16 becomes 20; exactly half, 15, goes down to 10. Negative values go
    // towards zero, as the remainder is negative too: -7 becomes 0.
    const int resto = valor % PASO_REJILLA_LIENZO;
    return resto > PASO_REJILLA_LIENZO / 2 ? valor + PASO_REJILLA_LIENZO - resto : valor - resto;
}

void ZCTrackerContenedor::AjustaRectToGrid(QRect& rect, bool soloSize)
{
    if (!soloSize) {
        // Moving the left edge leaves the right one in place, so the width changes before it is
        // rounded. From left 14 and width 33 comes left 10 and width 37, then 40. A width of 5 or
        // less ends as 0.
        rect.setLeft(RedondeaAGrid(rect.left()));
        rect.setTop(RedondeaAGrid(rect.top()));
    }
    rect.setWidth(RedondeaAGrid(rect.width()));
    rect.setHeight(RedondeaAGrid(rect.height()));
}

void ZCTrackerContenedor::AjustaRectToContenedor(QRect& rect, bool redimensiona) const
{
    const QRect limites = m_contenedor ? m_contenedor->rect() : rect;
    if (m_contenedor && m_contenedor->IsGridEnabled())
        AjustaRectToGrid(rect, false);
    // A moved rectangle is pushed back inside, a resized one is cut. On a canvas 200 wide without
    // grid, left 180 and width 50 become left 150 when moved, but width 20 when resized. What
    // sticks out on the left or top is cut either way.
    if (!redimensiona) {
        rect.setLeft(qMax(rect.left(), 0));
        rect.setTop(qMax(rect.top(), 0));
        if (rect.right() > limites.right())
            rect.moveRight(limites.right());
        if (rect.bottom() > limites.bottom())
            rect.moveBottom(limites.bottom());
    }
    if (!limites.contains(rect))
        rect &= limites;
}

QPoint ZCTrackerContenedor::AjustaPosicion(const QRect& rect) const
{
    QRect ajustado = rect;
    AjustaRectToContenedor(ajustado, false);
    if (!m_contenedor)
        return ajustado.topLeft();
    // The grid may have made it narrower than it is.
    return {qBound(0, ajustado.x(), qMax(0, m_contenedor->width() - rect.width())),
            qBound(0, ajustado.y(), qMax(0, m_contenedor->height() - rect.height()))};
}

// Size

void ZCTrackerContenedor::ResizeToWidget()
{
    if (m_contenedor)
        Resize(m_contenedor->size() + QSize(ZCWidgetTracker::MARGEN, ZCWidgetTracker::MARGEN));
}

void ZCTrackerContenedor::Resize(const QSize& size)
{
    // Tells resizeEvent that the canvas already has its size; otherwise it would be resized in
    // return. The former value comes back at the end, also in nested calls.
    const QScopedValueRollback<bool> guarda(m_cambiaSize, true);
    resize(size);
}

void ZCTrackerContenedor::resizeEvent(QResizeEvent*)
{
    // A size given from outside is handed on to the canvas, less the margin.
    if (!m_cambiaSize && m_contenedor)
        m_contenedor->resize(size() - QSize(ZCWidgetTracker::MARGEN, ZCWidgetTracker::MARGEN));
    if (!m_redimensiona)
        UpdatePivotes();
}

void ZCTrackerContenedor::OnContenedorGeometryChanged(QRect rect)
{
    if (!m_contenedor)
        return;
    // A canvas that only shows another size writes nothing and is not put right.
    const bool escribe = m_contenedor->IsEscribeGeometria();
    if (escribe && m_contenedor->IsGridEnabled()) {
        QRect redondeado = rect;
        AjustaRectToGrid(redondeado, false);
        // The minimum comes after the rounding, so that it wins, and this also lets the repeated
        // call end: width 198 with a minimum of 204 is rounded to 200 and widened to 204, and the
        // next pass gets 204 again and goes on below.
        redondeado.setSize(redondeado.size().expandedTo(m_contenedor->CalculaSizeMin()));
        if (redondeado != rect) {
            m_contenedor->setGeometry(redondeado); // comes back here
            return;
        }
    }
    ResizeToWidget();
    if (escribe && GetMapObjeto()) {
        emit MapContenedorGeometryChanged(GetMapObjeto(), rect);
        // Asked again because a listener of the signal may have let go of the canvas.
        if (m_contenedor)
            m_contenedor->OnControlesChanged();
    }
}

#include "moc_ZCTrackerContenedor.cpp"
