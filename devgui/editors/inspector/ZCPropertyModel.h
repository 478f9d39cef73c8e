#pragma once

#include "devgui/editors/ZCMapModel.h"

/// Base of the trees of properties: descriptions in the first column, values to edit in the second.
class ZCPropertyModel : public ZCMapModel
{
    Q_OBJECT
public:
    enum ENodo { NodoCarpeta = 0, NodoPropiedad = 1, NodoObjeto = 2 };

    explicit ZCPropertyModel(QObject* parent = nullptr);

    Qt::ItemFlags flags(const QModelIndex&) const override;
    /// A click on a description edits the value.
    QModelIndex buddy(const QModelIndex&) const override;
    void SetEditable(bool editable) { m_editable = editable; }

private:
    bool m_editable = true;
};
