#pragma once

#include <QStyledItemDelegate>

class ZCPVControlTitanGrid;

/// Edits the fields of an advanced grid in the editors that other grids have for them. The grid itself paints the
/// cells.
class EditorCampoTitan : public QStyledItemDelegate
{
    Q_OBJECT
public:
    explicit EditorCampoTitan(ZCPVControlTitanGrid& vista) : m_vista(vista) {}

    QWidget* createEditor(QWidget* padre, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void setEditorData(QWidget* editor, const QModelIndex&) const override;
    void setModelData(QWidget* editor, QAbstractItemModel*, const QModelIndex&) const override;
    void updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem&, const QModelIndex&) const override;

private:
    ZCPVControlTitanGrid& m_vista;
};
