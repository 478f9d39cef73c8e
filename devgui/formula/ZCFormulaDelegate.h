#pragma once

#include "basegui/models/ZCItemDelegate.h"

class ZCMapObjeto;

/// Edits cells that hold formulas as they are stored.
class ZCFormulaDelegate : public ZCItemDelegate
{
    Q_OBJECT
public:
    /// The object whose formulas they are, and the table whose fields they may use; both may be null.
    ZCFormulaDelegate(const ZCMapObjeto* origen, const ZCMapObjeto* destino, QObject* parent = nullptr);

    QWidget* createEditor(QWidget* parent, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void setEditorData(QWidget*, const QModelIndex&) const override;
    void setModelData(QWidget*, QAbstractItemModel*, const QModelIndex&) const override;
    void updateEditorGeometry(QWidget*, const QStyleOptionViewItem&, const QModelIndex&) const override;

public slots:
    void commitDataEditor();

private:
    const ZCMapObjeto* m_origen;
    const ZCMapObjeto* m_destino;
};
