#include "devgui/designers/canvas/ZCFormulario.h"

void ZCFormulario::SetMapObjetoContenedor(ZCMapObjeto* formulario)
{
    ZCContenedorControles::SetMapObjetoContenedor(formulario);
}
ZCCtrlBase* ZCFormulario::CreaControl(ZCMapObjeto*, QWidget*) { return nullptr; }
ZCMapObjeto* ZCFormulario::NewMapControl(int, int, const QRect*) { return nullptr; }
void ZCFormulario::RecalculaLayouts() {}
bool ZCFormulario::CalculaGridLayout(const ZCMapObjeto*, QVector<int>&, QVector<int>&) { return false; }
bool ZCFormulario::AplicaLayouts() { return false; }
QSize ZCFormulario::sizeHint() const { return QWidget::sizeHint(); }
void ZCFormulario::setVisible(bool visible) { QWidget::setVisible(visible); }
void ZCFormulario::OnControlesChanged() {}
void ZCFormulario::paintEvent(QPaintEvent* event) { ZCContenedorControles::paintEvent(event); }
void ZCFormulario::resizeEvent(QResizeEvent* event) { QWidget::resizeEvent(event); }
QColor ZCFormulario::GetColorGrid() const { return Qt::black; }

#include "moc_ZCFormulario.cpp"
