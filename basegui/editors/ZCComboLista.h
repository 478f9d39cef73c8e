#pragma once

#include <QComboBox>
#include <QElapsedTimer>

/// A combo box that may hold a value which is not in its list. Whoever opens that and presses Return keeps the value.
/// Names that are typed into it may have spaces. The arrows open it, and whoever goes on from there, by Tab or by the
/// letter of a button, takes the row at which he is.
class ZCComboLista : public QComboBox
{
public:
    using QComboBox::QComboBox;
    void showPopup() override;

protected:
    bool event(QEvent*) override;
    bool eventFilter(QObject* lista, QEvent*) override;
    void keyPressEvent(QKeyEvent*) override;

private:
    QElapsedTimer m_tecleado; ///< since the last letter
};
