#pragma once

#include <QDialog>

/// A dialog that closes when somebody clicks beside it.
class ZCDlgPopup : public QDialog
{
    Q_OBJECT
public:
    explicit ZCDlgPopup(QWidget* padre) : QDialog(padre, Qt::Popup) {}

    /// Places it at the mouse, wholly on the screen.
    void AdjustAtMousePosition();
};
