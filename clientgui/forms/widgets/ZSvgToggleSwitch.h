#pragma once

#include "basegui/display/ZCSvgToggleSwitch.h"
#include "clientgui/forms/widgets/ImagenesSvgcontrol.h"

/// Scripts give it the pictures of an SVG control object.
class ZSvgToggleSwitch : public ZCSvgToggleSwitch
{
    Q_OBJECT
public:
    explicit ZSvgToggleSwitch(QWidget* padre = nullptr) : ZCSvgToggleSwitch(padre) {}

public slots:
    /// False when there is none.
    bool setSvgControlObject(QString szIdRefSCO)
    {
        QList<QByteArray> imagenes;
        const bool hay = GetImagenesSvgcontrol(szIdRefSCO, imagenes);
        if (hay)
            SetSvg(imagenes.value(0), imagenes.value(1));
        return hay;
    }
};
