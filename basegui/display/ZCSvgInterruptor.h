#pragma once

#include "basegui/display/ZCSvgDibujos.h"

#include <QAbstractButton>

/// Base of the switches that are drawn from pictures. Without pictures they look like a switch of the desktop's
/// colours.
class ZCSvgInterruptor : public QAbstractButton
{
    Q_OBJECT
public:
    QSize sizeHint() const override;

protected:
    explicit ZCSvgInterruptor(QWidget* parent);

    void SetDibujos(const QVector<QByteArray>& svg);
    /// `posicion` goes from 0, off, to 1, on.
    virtual void DibujaSvg(QPainter* painter, const QRectF& area, qreal posicion) = 0;

    void paintEvent(QPaintEvent* event) override;
    void nextCheckState() override;
    void keyPressEvent(QKeyEvent* event) override;
    void checkStateSet() override;

    ZCSvgDibujos m_dibujos;

private:
    void Anima();

    qreal m_posicion = 0;
};
