#pragma once

#include "basegui/display/ZCSvgButton.h"
#include "clientgui/forms/widgets/ImagenesSvgcontrol.h"

/// Scripts give it the pictures of an SVG control object.
class ZSvgButton : public ZCSvgButton
{
    Q_OBJECT
public:
    explicit ZSvgButton(QWidget* padre = nullptr) : ZCSvgButton(padre) {}

public slots:
    /// False when there is none.
    bool setSvgControlObject(QString szIdRefSCO)
    {
        QList<QByteArray> imagenes;
        const bool hay = GetImagenesSvgcontrol(szIdRefSCO, imagenes);
        if (hay)
            SetSvg(imagenes.value(0), imagenes.value(1), imagenes.value(2));
        return hay;
    }
};
