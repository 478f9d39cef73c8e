#pragma once

#include "devgui/pickers/ZCCamposTreeModel.h"

class QListWidget;

/// The fields of a table, but for those that a list holds already: they are grey wherever they stand.
class ZCCamposTreeModelPrivate : public ZCCamposTreeModel
{
    Q_OBJECT
public:
    ZCCamposTreeModelPrivate(const QListWidget* elegidos, QObject* parent)
        : ZCCamposTreeModel(parent), m_elegidos(elegidos)
    {
    }

    Qt::ItemFlags flags(const QModelIndex&) const override;

private:
    const QListWidget* m_elegidos;
};
