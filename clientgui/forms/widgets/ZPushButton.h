#pragma once

#include "clientgui/forms/widgets/IconoDeImagen.h"

#include <QPushButton>

/// Scripts give it an icon and a menu.
class ZPushButton : public QPushButton
{
    Q_OBJECT
public:
    using QPushButton::QPushButton;
    using QPushButton::setMenu;

public slots:
    void setIcon(ZCImagen* pImagen) { QPushButton::setIcon(IconoDeImagen(pImagen)); }
    /// Of the solution, as "box/identifier"; the form makes it.
    void setMenu(QString szIdRefMenu);
};
