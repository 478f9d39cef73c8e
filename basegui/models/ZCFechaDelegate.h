#pragma once

#include "basegui/editors/ZCFormatoFecha.h"

#include <QStyledItemDelegate>

/// Writes the dates of a list as they are shown everywhere.
class ZCFechaDelegate : public QStyledItemDelegate
{
public:
    using QStyledItemDelegate::QStyledItemDelegate;

    QString displayText(const QVariant& valor, const QLocale& locale) const override
    {
        return locale.toString(valor.toDateTime(), ZCFormatoFecha::DeLocale(true, true, locale));
    }
};
