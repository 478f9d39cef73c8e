#include "devgui/designers/canvas/ZCTrackerContenedor.h"

#include "devgui/designers/canvas/ZCControlFantasma.h"
#include "devgui/designers/canvas/ZCWidgetTrackerGestor.h"

ZCTrackerContenedor::ZCTrackerContenedor(QWidget* padre) : QWidget(padre), m_gestor(new ZCWidgetTrackerGestor(this)) {}
ZCTrackerContenedor::~ZCTrackerContenedor() { delete m_gestor; }
void ZCTrackerContenedor::SetContenedor(ZCContenedorControles* contenedor) { m_contenedor = contenedor; }
void ZCTrackerContenedor::SetMostrarDimensiones(bool mostrar) { m_mostrarDimensiones = mostrar; }
ZCControlFantasma* ZCTrackerContenedor::AddFantasma(ZCCtrlBase*) { return nullptr; }
ZCControlFantasma* ZCTrackerContenedor::BuscaFantasma(const ZCMapObjeto*) const { return nullptr; }
void ZCTrackerContenedor::SeleccionaMapControl(const ZCMapObjeto*, bool, bool) {}
void ZCTrackerContenedor::ActualizaMapControl(const ZCMapObjeto*, bool) {}
void ZCTrackerContenedor::ActualizaMapControles(const QList<ZCMapObjeto*>&) {}
void ZCTrackerContenedor::GetMapObjetosSeleccionados(QList<ZCMapObjeto*>& objetos) const { objetos.clear(); }
void ZCTrackerContenedor::SetOperacionNinguna() {}
void ZCTrackerContenedor::SetOperacion(ETipoOperacion operacion) { m_operacion = operacion; }
void ZCTrackerContenedor::SetOperacionNewControl(int) {}
void ZCTrackerContenedor::SetOperacionNewControl(ZCContenedorControles::ESubtipoControl) {}
void ZCTrackerContenedor::SetGridEnabled(bool) {}
void ZCTrackerContenedor::SetCursor(const QString&) {}
void ZCTrackerContenedor::ResizeToWidget() {}
void ZCTrackerContenedor::Resize(const QSize& size) { resize(size); }
void ZCTrackerContenedor::ChangeTrackerToNextControl() {}
void ZCTrackerContenedor::ChangeTrackerToPrevControl() {}
void ZCTrackerContenedor::AjustaRectToContenedor(QRect&, bool) const {}
void ZCTrackerContenedor::AjustaRectToGrid(QRect&, bool) {}
Qt::CursorShape ZCTrackerContenedor::GetCursorPivote(const QPoint&) const { return Qt::ArrowCursor; }
int ZCTrackerContenedor::GetTipoRedimension(const QPoint&) const { return -1; }
void ZCTrackerContenedor::CreaRubberBand() {}
void ZCTrackerContenedor::CreaRectSel(const QPoint&, const QPoint&) {}
void ZCTrackerContenedor::CreaTrackersRectSel() {}
void ZCTrackerContenedor::MousePressEnContenedor(QMouseEvent*) {}
void ZCTrackerContenedor::ResizeRubberbandToPoint(const QPoint&) {}
void ZCTrackerContenedor::UpdatePivotes() {}
void ZCTrackerContenedor::TrackersChanged() {}
void ZCTrackerContenedor::OnShowTrackerContenedor(ZCWidgetTracker*) {}
void ZCTrackerContenedor::OnContenedorGeometryChanged(QRect) {}
void ZCTrackerContenedor::OnTrackerLiderChanged(ZCWidgetTracker*) {}
void ZCTrackerContenedor::OnFantasmaDelete(QObject*) {}
bool ZCTrackerContenedor::eventFilter(QObject*, QEvent*) { return false; }
void ZCTrackerContenedor::focusInEvent(QFocusEvent*) {}
void ZCTrackerContenedor::focusOutEvent(QFocusEvent*) {}
void ZCTrackerContenedor::paintEvent(QPaintEvent*) {}
void ZCTrackerContenedor::resizeEvent(QResizeEvent*) {}

#include "moc_ZCTrackerContenedor.cpp"
