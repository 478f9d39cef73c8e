#pragma once

#include "clientgui/forms/widgets/IconoDeImagen.h"

#include <QCheckBox>

/// Scripts give it an icon, and read and set its state.
class ZCheckBox : public QCheckBox
{
    Q_OBJECT
public:
    using QCheckBox::QCheckBox;

public slots:
    void setIcon(ZCImagen* pImagen) { QCheckBox::setIcon(IconoDeImagen(pImagen)); }
    /// 0 unchecked, 1 half checked, 2 checked.
    int checkState() const { return QCheckBox::checkState(); }
    void setCheckState(int nState) { QCheckBox::setCheckState(Qt::CheckState(nState)); }
};
