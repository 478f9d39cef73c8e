#pragma once

#include <QComboBox>
#include <QElapsedTimer>

/// A combo box that may hold a value which is not in its list. Whoever opens that and presses Return keeps the value.
/// Names that are typed into it may have spaces. The arrows open it.
class ZCComboLista : public QComboBox
{
public:
    using QComboBox::QComboBox;
    void showPopup() override;

protected:
    bool event(QEvent*) override;
    void keyPressEvent(QKeyEvent*) override;

private:
    QElapsedTimer m_tecleado; ///< since the last letter
};
