#pragma once

#include <QComboBox>

/// A combo box that may hold a value which is not in its list. Whoever opens that and presses Return keeps the value.
class ZCComboLista : public QComboBox
{
public:
    using QComboBox::QComboBox;
    void showPopup() override;
};
