#pragma once

#include "core/model/ZCMapObjeto.h"

#include <QPointer>
#include <QWidget>

/// A spacer of a layout, hatched: crosswise when it is fixed.
class ZCCtrlEdicionEspaciador : public QWidget
{
public:
    ZCCtrlEdicionEspaciador(const ZCMapObjeto* control, QWidget* padre) : QWidget(padre), m_control(control) {}

protected:
    void paintEvent(QPaintEvent*) override;

private:
    QPointer<const ZCMapObjeto> m_control;
};
