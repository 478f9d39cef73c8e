#pragma once

#include "basegui/editors/ZCEditFechaHora.h"

/// Editor of a date with its time.
class ZDateTimeEdit : public ZCEditFechaHora
{
    Q_OBJECT
    Q_PROPERTY(QDateTime dateTime READ dateTime WRITE setDateTime USER true)
public:
    explicit ZDateTimeEdit(QWidget* parent = nullptr) : ZCEditFechaHora(Fecha | Hora, parent) {}
};
