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

public slots:
    void onResetModel();
    void onRowsInserted(QModelIndex indexParent, int nRowInicio, int nRowFin);

protected:
    void mousePressEvent(QMouseEvent*) override;
    void mouseMoveEvent(QMouseEvent*) override;
    void dragEnterEvent(QDragEnterEvent*) override;
    void dragMoveEvent(QDragMoveEvent*) override;
    void dropEvent(QDropEvent*) override;
    /// Where there is little room, it is for the names.
    void resizeEvent(QResizeEvent*) override;

private:
    ZCBankDirModel* m_modelo;
    QPoint m_pulsado;
    QPersistentModelIndex m_arrastrado;
};
