#pragma once

#include "basegui/editors/ZCEditFechaHora.h"

/// Editor of a time of day.
class ZTimeEdit : public ZCEditFechaHora
{
    Q_OBJECT
    Q_PROPERTY(QTime time READ time WRITE setTime USER true)
public:
    explicit ZTimeEdit(QWidget* parent = nullptr) : ZCEditFechaHora(Hora, parent) {}
};
