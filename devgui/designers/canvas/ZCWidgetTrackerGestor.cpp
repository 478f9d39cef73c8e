/*
 * Keeps the frames of a selection in the order they were added, remembers which one leads, and
 * runs drags and deletion over all of them. Each new leader is set through SetTrackerLider, which
 * repaints, gives the focus if asked and emits. MoveRubberbands measures from m_rect, so
 * InitMoveRubberbands has to come before the first step of a drag. Removed frames are told to
 * retire and are not deleted here.
 */
#include "devgui/designers/canvas/ZCWidgetTrackerGestor.h"

#include "devgui/designers/canvas/ZCControlFantasma.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/canvas/ZCWidgetTracker.h"

#include <QPointer>
#include <QScopedValueRollback>

ZCWidgetTrackerGestor::ZCWidgetTrackerGestor(ZCTrackerContenedor* tracker) : m_tracker(tracker) {}

// The frames are children of the container tracker.
ZCWidgetTrackerGestor::~ZCWidgetTrackerGestor() = default;

// Selection

ZCWidgetTracker* ZCWidgetTrackerGestor::AddTracker(QWidget* fantasma)
{
    if (ZCWidgetTracker* tracker = GetTracker(fantasma))
        return tracker;
    auto* tracker = new ZCWidgetTracker(m_tracker);
    tracker->SetWidget(fantasma);
    m_trackers.append(tracker);
    tracker->show();
    m_tracker->TrackersChanged();
    return tracker;
}

ZCWidgetTracker* ZCWidgetTrackerGestor::GetTracker(const QWidget* fantasma) const
{
    for (ZCWidgetTracker* tracker : m_trackers)
        if (fantasma && tracker->GetFantasma() == fantasma)
            return tracker;
    return nullptr;
}

void ZCWidgetTrackerGestor::FitTrackerToWidget(const QWidget* fantasma)
{
    if (ZCWidgetTracker* tracker = GetTracker(fantasma))
        tracker->SetRect(fantasma->geometry());
}

void ZCWidgetTrackerGestor::BorraTrackers()
{
    m_lider = nullptr;
    if (m_trackers.isEmpty())
        return;
    // The list is emptied before the first Retira, so whoever asks for the selection meanwhile
    // finds none.
    for (ZCWidgetTracker* tracker : std::exchange(m_trackers, {}))
        tracker->Retira();
    m_tracker->TrackersChanged();
}

void ZCWidgetTrackerGestor::QuitaTracker(ZCWidgetTracker* tracker)
{
    if (!m_trackers.removeOne(tracker))
        return;
    // Cleared so that SetTrackerLider sees a change and emits even when the last frame was leading
    // already: with A and B selected and B leading, taking out A still announces B.
    m_lider = nullptr;
    tracker->Retira();
    if (m_trackers.isEmpty())
        SetTrackerLider(nullptr, true);
    else
        SetTrackerLider(m_trackers.last(), true);
    m_tracker->TrackersChanged();
}

void ZCWidgetTrackerGestor::SetTrackerLider(ZCWidgetTracker* tracker, bool foco)
{
    // Giving the focus or emitting may lead back here. Such a nested call is dropped and the outer
    // one decides; the guard lasts until after the signal.
    if (m_cambiandoLider)
        return;
    const QScopedValueRollback<bool> guarda(m_cambiandoLider, true);
    ZCWidgetTracker* anterior = std::exchange(m_lider, tracker);
    for (ZCWidgetTracker* repinta : {anterior, tracker})
        if (repinta)
            repinta->update();
    if (foco && tracker)
        m_tracker->PonFoco(tracker);
    if (!tracker || tracker != anterior)
        emit TrackerLiderChanged(tracker);
}

void ZCWidgetTrackerGestor::Avanza(int paso)
{
    const int cuantos = m_trackers.size();
    const int lider = m_trackers.indexOf(m_lider);
    // Needs a selection that is not empty, as it divides by its size. Adding cuantos keeps the sum
    // from going negative: of three with the first leading, -1 gives (0 - 1 + 3) % 3 = 2.
    const int cual = lider < 0 ? (paso > 0 ? 0 : cuantos - 1) : (lider + paso + cuantos) % cuantos;
    SetTrackerLider(m_trackers.at(cual), true);
    m_tracker->MuestraTracker(m_trackers.at(cual));
}

void ZCWidgetTrackerGestor::ChangeLiderToNextControl()
{
    if (m_trackers.size() == 1)
        m_tracker->ChangeTrackerToNextControl();
    else if (!m_trackers.isEmpty())
        Avanza(1);
}

void ZCWidgetTrackerGestor::ChangeLiderToPrevControl()
{
    if (m_trackers.size() == 1)
        m_tracker->ChangeTrackerToPrevControl();
    else if (!m_trackers.isEmpty())
        Avanza(-1);
}

void ZCWidgetTrackerGestor::SetProcesaMouse(bool procesa)
{
    for (ZCWidgetTracker* tracker : qAsConst(m_trackers))
        tracker->SetProcesaMouse(procesa);
}

// Drags

void ZCWidgetTrackerGestor::MoveRubberbands(const QPoint& posicionLider)
{
    if (!m_lider)
        return;
    // The step asked of the leader is tried on the whole selection, and the fitted result becomes
    // one shift for all. If m_rect starts at x 20 and the leader at 50, asking for 45 tries 15; an
    // answer of 16 shifts every band by -4.
    const QRect rect = m_rect.translated(posicionLider - m_lider->GetRect().topLeft());
    const QPoint cambio = m_tracker->AjustaPosicion(rect) - m_rect.topLeft();
    for (ZCWidgetTracker* tracker : qAsConst(m_trackers))
        tracker->MoveRubberband(cambio.x(), cambio.y());
    emit RubberbandsMoved();
}

void ZCWidgetTrackerGestor::FitTrackersToRubberbands()
{
    const ZCTrackerContenedor::Lote lote(m_tracker);
    for (ZCWidgetTracker* tracker : qAsConst(m_trackers))
        tracker->FitToRubberband();
}

void ZCWidgetTrackerGestor::RemoveRubberbands()
{
    for (ZCWidgetTracker* tracker : qAsConst(m_trackers))
        tracker->RemoveRubberband();
}

// Deleting

void ZCWidgetTrackerGestor::RemoveAll()
{
    const ZCTrackerContenedor::Lote lote(m_tracker);
    // Collected before the frames let go of their ghosts. Deleting a widget takes its children
    // along, so a ghost inside another may be gone before its turn; its pointer is null then and
    // it is skipped.
    QList<QPointer<ZCControlFantasma>> fantasmas;
    for (const ZCWidgetTracker* tracker : qAsConst(m_trackers))
        fantasmas.append(tracker->GetFantasma());
    BorraTrackers();
    for (const QPointer<ZCControlFantasma>& fantasma : qAsConst(fantasmas)) {
        if (!fantasma)
            continue;
        QPointer<ZCMapObjeto> objeto = fantasma->GetMapObjeto();
        emit MapControlPreDeleted(objeto);
        delete fantasma;
        if (ZCMapObjeto* padre = objeto ? objeto->GetObjetoPadre() : nullptr)
            padre->DeleteObjeto(objeto);
        emit MapControlDeleted(m_tracker->GetMapObjeto());
    }
    // BorraTrackers has cleared the leader silently; a null leader is announced even when none was
    // set before.
    SetTrackerLider(nullptr, true);
}

#include "moc_ZCWidgetTrackerGestor.cpp"
