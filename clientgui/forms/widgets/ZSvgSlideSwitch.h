#pragma once

#include "basegui/display/ZCSvgSlideSwitch.h"
#include "clientgui/forms/widgets/ImagenesSvgcontrol.h"

/// Scripts give it the pictures of an SVG control object.
class ZSvgSlideSwitch : public ZCSvgSlideSwitch
{
    Q_OBJECT
public:
    explicit ZSvgSlideSwitch(QWidget* padre = nullptr) : ZCSvgSlideSwitch(padre) {}

public slots:
    /// False when there is none.
    bool setSvgControlObject(QString szIdRefSCO)
    {
        QList<QByteArray> imagenes;
        const bool hay = GetImagenesSvgcontrol(szIdRefSCO, imagenes);
        if (hay)
            SetSvg(imagenes.value(0), imagenes.value(1), imagenes.value(2), imagenes.value(3));
        return hay;
    }
};
