#pragma once

#include "basegui/models/ZCTreeView.h"

#include <QPersistentModelIndex>

class ZCBankDirModel;

/// The tree of a file bank. Files and folders are dragged into other folders of the same tree.
class ZCBankDirTreeWidget : public ZCTreeView
{
    Q_OBJECT
public:
    ZCBankDirTreeWidget(ZCBankDirModel* model, QWidget* parent);

    void startDrag();
    using ZCTreeView::edit;

public slots:
    void onResetModel();
    void onRowsInserted(QModelIndex indexParent, int nRowInicio, int nRowFin);

protected:
    // A file keeps the ending of its name unless another one is typed.
    bool edit(const QModelIndex& index, EditTrigger, QEvent*) override;
    void commitData(QWidget* editor) override;

    void mousePressEvent(QMouseEvent*) override;
    void mouseMoveEvent(QMouseEvent*) override;
    void dragEnterEvent(QDragEnterEvent*) override;
    void dragMoveEvent(QDragMoveEvent*) override;
    void dropEvent(QDropEvent*) override;
    /// Where there is little room, it is for the names.
    void resizeEvent(QResizeEvent*) override;

private:
    /// With its point; empty for a folder.
    QString GetFinal(const QModelIndex&) const;

    ZCBankDirModel* m_modelo;
    QPoint m_pulsado;
    QPersistentModelIndex m_arrastrado;
};
