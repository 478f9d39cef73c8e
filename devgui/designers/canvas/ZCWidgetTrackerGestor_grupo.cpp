/*
 * Carries out the commands that act on the whole selection. Moving and growing by an offset first
 * measure m_rect around all ghosts and fit the offset to what the selection as a whole can take,
 * so that every control gets the same one. Aligning and equal sizes take the leader as their
 * model. Joining and spreading go through the controls in the order of GetListaOrdenadaTrackers,
 * each placed after the one before it.
 */
#include "devgui/designers/canvas/ZCControlFantasma.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/canvas/ZCWidgetTracker.h"
#include "devgui/designers/canvas/ZCWidgetTrackerGestor.h"

#include <algorithm>

// What can be done with all selected controls together.

void ZCWidgetTrackerGestor::CalculaRectTrackers()
{
    // Starts from a null rectangle, which a union ignores; an empty selection leaves it null.
    m_rect = QRect();
    for (const ZCWidgetTracker* tracker : qAsConst(m_trackers))
        m_rect |= tracker->GetRect();
}

int ZCWidgetTrackerGestor::CalculaOffsetValido(Qt::Orientation orientacion, int pixels, bool redimensiona) const
{
    const bool horizontal = orientacion == Qt::Horizontal;
    // Relies on m_rect being up to date. The wanted rectangle is tried on the container, and the
    // answer is how far it really got: with the left edge at 10 and pixels at -15, a fitted edge
    // at 0 gives -10.
    QRect rect = m_rect;
    if (!redimensiona) {
        rect.translate(horizontal ? pixels : 0, horizontal ? 0 : pixels);
        const QPoint cambio = m_tracker->AjustaPosicion(rect) - m_rect.topLeft();
        return horizontal ? cambio.x() : cambio.y();
    }
    horizontal ? rect.setRight(rect.right() + pixels) : rect.setBottom(rect.bottom() + pixels);
    m_tracker->AjustaRectToContenedor(rect, false);
    return horizontal ? rect.right() - m_rect.right() : rect.bottom() - m_rect.bottom();
}

void ZCWidgetTrackerGestor::DesplazaTrackers(Qt::Orientation orientacion, int pixels)
{
    const ZCTrackerContenedor::Lote lote(m_tracker);
    CalculaRectTrackers();
    const int valido = CalculaOffsetValido(orientacion, pixels, false);
    for (ZCWidgetTracker* tracker : qAsConst(m_trackers))
        tracker->MoveOffset(orientacion, valido);
}

void ZCWidgetTrackerGestor::ResizeTrackers(Qt::Orientation orientacion, int pixels)
{
    const ZCTrackerContenedor::Lote lote(m_tracker);
    CalculaRectTrackers();
    const int valido = CalculaOffsetValido(orientacion, pixels, true);
    for (ZCWidgetTracker* tracker : qAsConst(m_trackers))
        tracker->ResizeOffset(orientacion, valido);
}

void ZCWidgetTrackerGestor::AlinearControles(Qt::Alignment alineacion)
{
    if (!m_lider)
        return;
    const ZCTrackerContenedor::Lote lote(m_tracker);
    const QRect lider = m_lider->GetRect();
    for (ZCWidgetTracker* tracker : qAsConst(m_trackers)) {
        if (tracker == m_lider)
            continue;
        QRect rect = tracker->GetRect();
        // Just these four single flags match; with anything else the control is given its own
        // position again. The move calls keep the size: with the leader's right at 99, a control
        // 30 wide gets its left at 70.
        switch (int(alineacion)) {
        case Qt::AlignLeft: rect.moveLeft(lider.left()); break;
        case Qt::AlignRight: rect.moveRight(lider.right()); break;
        case Qt::AlignTop: rect.moveTop(lider.top()); break;
        case Qt::AlignBottom: rect.moveBottom(lider.bottom()); break;
        }
        tracker->MoveControl(rect.topLeft());
    }
}

QList<ZCWidgetTracker*> ZCWidgetTrackerGestor::GetListaOrdenadaTrackers(Qt::Orientation orientacion) const
{
    const auto antes = [orientacion](const ZCWidgetTracker* a, const ZCWidgetTracker* b) {
        return orientacion == Qt::Horizontal ? a->x() < b->x() : a->y() < b->y();
    };
    // Of those in the same place the one selected last comes first.
    QList<ZCWidgetTracker*> orden = m_trackers;
    // The sort has to be stable to keep this reversed order among equals. Selecting A, B, C with A
    // and B at 10 and C at 5 gives C, B, A.
    std::reverse(orden.begin(), orden.end());
    std::stable_sort(orden.begin(), orden.end(), antes);
    return orden;
}

void ZCWidgetTrackerGestor::AdjuntarControles(Qt::Orientation orientacion)
{
    if (!m_lider)
        return;
    const ZCTrackerContenedor::Lote lote(m_tracker);
    const bool horizontal = orientacion == Qt::Horizontal;
    const QPoint lider = m_lider->GetRect().topLeft();
    const ZCWidgetTracker* anterior = nullptr;
    for (ZCWidgetTracker* tracker : GetListaOrdenadaTrackers(orientacion)) {
        const QRect suyo = tracker->GetRect();
        // Read after the one before has been moved, so the row builds on where that one ended.
        // right() is the last pixel inside, hence the 1 below: left 10 and width 20 end at 29, and
        // the next starts at 30.
        const QRect otro = anterior ? anterior->GetRect() : QRect();
        if (!anterior)
            tracker->MoveControl(horizontal ? QPoint(suyo.x(), lider.y()) : QPoint(lider.x(), suyo.y()));
        else
            tracker->MoveControl(horizontal ? QPoint(otro.right() + 1, otro.y()) : QPoint(otro.x(), otro.bottom() + 1));
        anterior = tracker;
    }
}

int ZCWidgetTrackerGestor::CalculaEspacioEntreControles(Qt::Orientation orientacion,
                                                        const QList<ZCWidgetTracker*>& orden) const
{
    int suma = 0;
    for (int i = 1; i < orden.size(); ++i) {
        const QRect uno = orden.at(i - 1)->GetRect(), otro = orden.at(i)->GetRect();
        // The difference is the gap plus one, and negative when two overlap: an end at 29 and a
        // start at 40 count 11.
        suma += orientacion == Qt::Horizontal ? otro.left() - uno.right() : otro.top() - uno.bottom();
    }
    return orden.size() < 2 ? 0 : suma / (orden.size() - 1);
}

void ZCWidgetTrackerGestor::RepartirControles(Qt::Orientation orientacion)
{
    const QList<ZCWidgetTracker*> orden = GetListaOrdenadaTrackers(orientacion);
    const int espacio = CalculaEspacioEntreControles(orientacion, orden);
    // Controls that overlap on the whole stay as they are; three need a mean of at least 2.
    if (espacio < orden.size() - 1)
        return;
    const ZCTrackerContenedor::Lote lote(m_tracker);
    // The first one stays. The mean has lost its fraction, so the last may shift a little:
    // differences of 11 and 20 give 15 and bring the third control 1 pixel nearer.
    for (int i = 1; i < orden.size(); ++i) {
        const QRect anterior = orden.at(i - 1)->GetRect(), suyo = orden.at(i)->GetRect();
        orden.at(i)->MoveControl(orientacion == Qt::Horizontal ? QPoint(anterior.right() + espacio, suyo.y())
                                                               : QPoint(suyo.x(), anterior.bottom() + espacio));
    }
}

void ZCWidgetTrackerGestor::CentrarControles(Qt::Orientation orientacion)
{
    CalculaRectTrackers();
    const QPoint cambio = m_tracker->GetContenedor()->geometry().center() - m_rect.center();
    DesplazaTrackers(orientacion, orientacion == Qt::Horizontal ? cambio.x() : cambio.y());
}

void ZCWidgetTrackerGestor::ResizeControles(ETipoResize tipo)
{
    if (!m_lider)
        return;
    const ZCTrackerContenedor::Lote lote(m_tracker);
    const QSize lider = m_lider->GetRect().size();
    for (ZCWidgetTracker* tracker : qAsConst(m_trackers)) {
        const QSize suyo = tracker->GetRect().size();
        // The side that tipo does not name keeps the control's own measure; resizeAmbos passes
        // neither test and takes both from the leader.
        tracker->ResizeControl(
            {tipo == resizeAlto ? suyo.width() : lider.width(), tipo == resizeAncho ? suyo.height() : lider.height()});
    }
}

void ZCWidgetTrackerGestor::ResizeControlesToContent()
{
    if (!m_lider)
        return;
    const ZCTrackerContenedor::Lote lote(m_tracker);
    const int holgura = m_grid ? 5 : 0; // so that the grid rounds up
    for (ZCWidgetTracker* tracker : qAsConst(m_trackers))
        if (const ZCCtrlBase* control = tracker->GetFantasma() ? tracker->GetFantasma()->GetControl() : nullptr)
            tracker->ResizeControl(control->GetSizeHint() + QSize(holgura, holgura));
}
