#pragma once

#include "basegui/app/ZCAccesible.h"
#include "basegui/display/ZCSvgDibujos.h"

#include <QWidget>

/// A meter drawn from four pictures, one above the other: the face, the needle, which turns, the cap over its pivot and
/// the glass. All are drawn to the units of the face. Without pictures it shows a plain face.
class ZCSvgDialGauge : public QWidget, public ZCAccesible
{
    Q_OBJECT
    Q_PROPERTY(int valor READ getValor WRITE setValor USER true)
public:
    explicit ZCSvgDialGauge(QWidget* parent = nullptr) : QWidget(parent) {}

    void SetSvg(const QByteArray& svgEsfera, const QByteArray& svgAguja, const QByteArray& svgEje,
                const QByteArray& svgCristal);
    int getValor() const { return m_valor; }
    void setMinimo(int minimo);
    void setMaximo(int maximo);
    /// The pivot in the units of the face; (0, 0) for its middle.
    void setOrigen(double x, double y);
    /// How far the needle is turned, in degrees clockwise, at the minimum and at the maximum.
    void setAnguloInicio(double angulo);
    void setAnguloFin(double angulo);

    QAccessible::Role RolAccesible() const override { return QAccessible::Indicator; }
    QString ValorAccesible() const override { return QString::number(m_valor); }
    QSize sizeHint() const override;

public slots:
    void setValor(int valor);

protected:
    void paintEvent(QPaintEvent* event) override;

private:
    ZCSvgDibujos m_dibujos;
    int m_minimo = 0;
    int m_maximo = 100;
    int m_valor = 0;
    QPointF m_origen;
    double m_anguloInicio = -130;
    double m_anguloFin = 130;
};
