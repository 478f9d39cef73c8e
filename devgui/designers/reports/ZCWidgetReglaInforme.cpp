/*
 * Keeps the mark of a ruler on the rectangle of the leading control of one canvas.
 * SetTrackerContenedor subscribes to the canvas and to its gestor, and from then on their signals
 * drive the three slots. During a drag the rectangle comes from the rubber band, otherwise from
 * the tracker itself.
 */
#include "devgui/designers/reports/ZCWidgetReglaInforme.h"

#include "devgui/designers/canvas/ZCControlFantasma.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/canvas/ZCWidgetTracker.h"
#include "devgui/designers/canvas/ZCWidgetTrackerGestor.h"
#include "devgui/designers/reports/ZCSeccionInforme.h"

ZCWidgetReglaInforme::ZCWidgetReglaInforme(Qt::Orientation orientacion, QWidget* padre)
    : ZCWidgetRegla(orientacion, padre)
{
    SetResolucion(ZCSeccionInforme::DPI);
}

void ZCWidgetReglaInforme::SetTrackerContenedor(ZCTrackerContenedor* tracker)
{
    // The canvas may have been destroyed meanwhile; the QPointer is then null and Qt has already
    // dropped the connections. Otherwise both senders must be disconnected, or the old canvas
    // would go on moving the mark.
    if (m_tracker) {
        m_tracker->disconnect(this);
        m_tracker->GetGestor()->disconnect(this);
    }
    m_tracker = tracker;
    if (!tracker)
        return;
    using Regla = ZCWidgetReglaInforme;
    const ZCWidgetTrackerGestor* gestor = tracker->GetGestor();
    connect(gestor, &ZCWidgetTrackerGestor::RubberbandsMoved, this, &Regla::OnRubberbandsChanged);
    connect(gestor, &ZCWidgetTrackerGestor::RubberbandResized, this, &Regla::OnRubberbandsChanged);
    connect(gestor, &ZCWidgetTrackerGestor::TrackerLiderChanged, this, &Regla::OnTrackerLiderChanged);
    connect(tracker, &ZCTrackerContenedor::MapControlPosicionChanged, this, &Regla::OnMapControlChanged);
    connect(tracker, &ZCTrackerContenedor::MapControlGeometriaChanged, this, &Regla::OnMapControlChanged);
}

void ZCWidgetReglaInforme::OnRubberbandsChanged()
{
    const ZCWidgetTracker* lider = m_tracker ? m_tracker->GetGestor()->GetTrackerLider() : nullptr;
    if (lider && lider->GetRubberband())
        MarcaRect(lider->GetRubberband()->geometry());
}

void ZCWidgetReglaInforme::OnMapControlChanged(ZCMapObjeto* objeto)
{
    const ZCWidgetTracker* lider = m_tracker ? m_tracker->GetGestor()->GetTrackerLider() : nullptr;
    // The canvas reports changes of controls that do not lead, too; those must not move the mark.
    if (lider && lider->GetFantasma() && lider->GetFantasma()->GetMapObjeto() == objeto)
        MarcaRect(lider->GetRect());
}

void ZCWidgetReglaInforme::OnTrackerLiderChanged()
{
    const ZCWidgetTracker* lider = m_tracker ? m_tracker->GetGestor()->GetTrackerLider() : nullptr;
    // Without a leader there is nothing to measure, so the mark goes.
    if (lider)
        MarcaRect(lider->GetRect());
    else
        OcultaMarca();
}

#include "moc_ZCWidgetReglaInforme.cpp"
