#include "devgui/designers/canvas/ZCWidgetTracker.h"

#include "devgui/designers/canvas/ZCControlFantasma.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"

ZCWidgetTracker::ZCWidgetTracker(ZCTrackerContenedor* tracker) : QWidget(tracker), m_tracker(tracker) {}
ZCWidgetTracker::~ZCWidgetTracker() = default;
void ZCWidgetTracker::SetWidget(QWidget* fantasma) { m_fantasma = qobject_cast<ZCControlFantasma*>(fantasma); }
int ZCWidgetTracker::GetTipoRedimension(const QPoint&) const { return -1; }
Qt::CursorShape ZCWidgetTracker::GetCursorPivote(const QPoint&) const { return Qt::SizeAllCursor; }
void ZCWidgetTracker::MoveControl(const QPoint&) {}
void ZCWidgetTracker::ResizeControl(const QSize&) {}
void ZCWidgetTracker::MoveOffset(Qt::Orientation, int) {}
void ZCWidgetTracker::ResizeOffset(Qt::Orientation, int) {}
void ZCWidgetTracker::MoveRubberband(int, int) {}
void ZCWidgetTracker::ResizeRubberbandToPoint(const QPoint&) const {}
void ZCWidgetTracker::FitToRubberband() {}
void ZCWidgetTracker::RemoveRubberband() {}
void ZCWidgetTracker::UpdatePivotes() {}
void ZCWidgetTracker::SetProcesaMouse(bool) {}
bool ZCWidgetTracker::eventFilter(QObject*, QEvent*) { return false; }
void ZCWidgetTracker::focusInEvent(QFocusEvent*) {}
void ZCWidgetTracker::paintEvent(QPaintEvent*) {}
void ZCWidgetTracker::moveEvent(QMoveEvent*) {}
void ZCWidgetTracker::resizeEvent(QResizeEvent*) {}

#include "moc_ZCWidgetTracker.cpp"
