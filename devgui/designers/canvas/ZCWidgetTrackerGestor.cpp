#include "devgui/designers/canvas/ZCWidgetTrackerGestor.h"

#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/canvas/ZCWidgetTracker.h"

ZCWidgetTrackerGestor::ZCWidgetTrackerGestor(ZCTrackerContenedor* tracker) : m_tracker(tracker) {}
ZCWidgetTrackerGestor::~ZCWidgetTrackerGestor() = default;
ZCWidgetTracker* ZCWidgetTrackerGestor::AddTracker(QWidget*) { return nullptr; }
ZCWidgetTracker* ZCWidgetTrackerGestor::GetTracker(const QWidget*) const { return nullptr; }
void ZCWidgetTrackerGestor::FitTrackerToWidget(const QWidget*) {}
void ZCWidgetTrackerGestor::BorraTrackers() {}
void ZCWidgetTrackerGestor::SetTrackerLider(ZCWidgetTracker*, bool) {}
void ZCWidgetTrackerGestor::ChangeLiderToNextControl() {}
void ZCWidgetTrackerGestor::ChangeLiderToPrevControl() {}
void ZCWidgetTrackerGestor::SetProcesaMouse(bool) {}
void ZCWidgetTrackerGestor::AlinearControles(Qt::Alignment) {}
void ZCWidgetTrackerGestor::AdjuntarControles(Qt::Orientation) {}
void ZCWidgetTrackerGestor::RepartirControles(Qt::Orientation) {}
void ZCWidgetTrackerGestor::CentrarControles(Qt::Orientation) {}
void ZCWidgetTrackerGestor::ResizeControles(ETipoResize) {}
void ZCWidgetTrackerGestor::DesplazaTrackers(Qt::Orientation, int) {}
void ZCWidgetTrackerGestor::ResizeTrackers(Qt::Orientation, int) {}
void ZCWidgetTrackerGestor::ResizeControlesToContent() {}
void ZCWidgetTrackerGestor::RemoveAll() {}
void ZCWidgetTrackerGestor::InitMoveRubberbands() {}
void ZCWidgetTrackerGestor::MoveRubberbands(const QPoint&) {}
void ZCWidgetTrackerGestor::FitTrackersToRubberbands() {}
void ZCWidgetTrackerGestor::RemoveRubberbands() {}
QList<ZCWidgetTracker*> ZCWidgetTrackerGestor::GetListaOrdenadaTrackers(Qt::Orientation) { return {}; }
int ZCWidgetTrackerGestor::CalculaEspacioEntreControles(Qt::Orientation, QList<ZCWidgetTracker*>) const { return 0; }
void ZCWidgetTrackerGestor::CalculaRectTrackers() {}
int ZCWidgetTrackerGestor::CalculaOffsetValido(Qt::Orientation, int, bool) const { return 0; }
void ZCWidgetTrackerGestor::OnTrackerDelete(QObject*) {}

#include "moc_ZCWidgetTrackerGestor.cpp"
