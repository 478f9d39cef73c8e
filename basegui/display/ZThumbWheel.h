#pragma once

#include <QAbstractSlider>

/// A wheel seen from its edge, turned with the mouse, the mouse wheel or the arrow keys.
class ZThumbWheel : public QAbstractSlider
{
    Q_OBJECT
public:
    explicit ZThumbWheel(QWidget* parent = nullptr);

    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;

protected:
    void paintEvent(QPaintEvent* event) override;
    void sliderChange(SliderChange cambio) override;
    void mousePressEvent(QMouseEvent* event) override;
    void mouseMoveEvent(QMouseEvent* event) override;
    void mouseReleaseEvent(QMouseEvent* event) override;

private:
    qreal PixelesPorUnidad() const;

    int m_raton = 0;
    int m_valorInicial = 0;
};
