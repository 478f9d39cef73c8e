#pragma once

#include <QLineEdit>

/// A line edit that paints how far something has come behind its text, while nobody writes in it.
class ZCProgressLineEdit : public QLineEdit
{
    Q_OBJECT
public:
    explicit ZCProgressLineEdit(QWidget* padre = nullptr) : QLineEdit(padre) {}

    int m_nProgress = 0; ///< 0 to 100; call `update` after changing it

protected:
    void paintEvent(QPaintEvent* evento) override;
};
