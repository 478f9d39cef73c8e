/*
 * Gives a radio button an icon from a script picture.
 */
#pragma once

#include "clientgui/forms/widgets/IconoDeImagen.h"

#include <QRadioButton>

/// Scripts give it an icon.
class ZRadioButton : public QRadioButton
{
    Q_OBJECT
public:
    using QRadioButton::QRadioButton;

public slots:
    // Hides the setIcon of QAbstractButton, so C++ code with a QIcon must name the base class.
    void setIcon(ZCImagen* pImagen) { QRadioButton::setIcon(IconoDeImagen(pImagen)); }
};
