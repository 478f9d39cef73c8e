#pragma once

#include <QAbstractSlider>

/// A wheel seen from its edge, turned with the mouse, the mouse wheel or the arrow keys.
class ZThumbWheel : public QAbstractSlider
{
    Q_OBJECT
public:
    explicit ZThumbWheel(QWidget* pParent = nullptr);

    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;

protected:
    void paintEvent(QPaintEvent* pEvent) override;
    void sliderChange(SliderChange eCambio) override;
    void mousePressEvent(QMouseEvent* pEvent) override;
    void mouseMoveEvent(QMouseEvent* pEvent) override;
    void mouseReleaseEvent(QMouseEvent* pEvent) override;

private:
    qreal PixelesPorUnidad() const;

    int m_nRaton = 0;
    int m_nValorInicial = 0;
};
