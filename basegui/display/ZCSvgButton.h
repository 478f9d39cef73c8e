#pragma once

#include "basegui/display/ZCSvgDibujos.h"

#include <QPushButton>

/// A push button drawn from three pictures: at rest, below the mouse, pressed. Without pictures it looks like any
/// other.
class ZCSvgButton : public QPushButton
{
    Q_OBJECT
public:
    explicit ZCSvgButton(QWidget* parent = nullptr);

    void SetSvg(const QByteArray& svgNormal, const QByteArray& svgRaton, const QByteArray& svgPulsado);
    QSize sizeHint() const override;

protected:
    void paintEvent(QPaintEvent* event) override;
    bool hitButton(const QPoint& punto) const override { return rect().contains(punto); }

private:
    ZCSvgDibujos m_dibujos;
};
