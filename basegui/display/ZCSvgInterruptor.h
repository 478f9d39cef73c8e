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
    explicit ZCSvgInterruptor(QWidget* pParent);

    void SetDibujos(const QVector<QByteArray>& aSvg);
    /// `dPosicion` goes from 0, off, to 1, on.
    virtual void DibujaSvg(QPainter* pPainter, const QRectF& area, qreal dPosicion) = 0;

    void paintEvent(QPaintEvent* pEvent) override;
    void nextCheckState() override;
    void keyPressEvent(QKeyEvent* pEvent) override;
    void checkStateSet() override;

    ZCSvgDibujos m_dibujos;

private:
    void Anima();

    qreal m_dPosicion = 0;
};
