/*
 * Sets up ZCEditFechaHora for a date alone and makes `date` its user property.
 */
#pragma once

#include "basegui/editors/ZCEditFechaHora.h"

/// Editor of a date.
class ZDateEdit : public ZCEditFechaHora
{
    Q_OBJECT
    Q_PROPERTY(QDate date READ date WRITE setDate USER true)
public:
    explicit ZDateEdit(QWidget* parent = nullptr) : ZCEditFechaHora(Fecha, parent) {}
};
