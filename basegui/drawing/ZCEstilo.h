#pragma once

#include <QProxyStyle>

class QStyleOptionSlider;
class QStyleOptionTab;

/// The look of the programs where the desktop brings no style of its own: flat areas, thin lines, one accent colour,
/// all taken from the palette. Fields that cannot be written in step back; those whose text makes no value have a red
/// border.
class ZCEstilo : public QProxyStyle
{
    Q_OBJECT
public:
    ZCEstilo();

    void drawPrimitive(PrimitiveElement primitive, const QStyleOption* opcion, QPainter* painter,
                       const QWidget* widget) const override;
    void drawControl(ControlElement control, const QStyleOption* opcion, QPainter* painter,
                     const QWidget* widget) const override;
    void drawComplexControl(ComplexControl control, const QStyleOptionComplex* opcion, QPainter* painter,
                            const QWidget* widget) const override;
    QRect subControlRect(ComplexControl control, const QStyleOptionComplex* opcion, SubControl sub,
                         const QWidget* widget) const override;
    QRect subElementRect(SubElement elemento, const QStyleOption* opcion, const QWidget* widget) const override;
    QSize sizeFromContents(ContentsType tipo, const QStyleOption* opcion, const QSize& size,
                           const QWidget* widget) const override;
    int pixelMetric(PixelMetric metrica, const QStyleOption* opcion, const QWidget* widget) const override;
    int styleHint(StyleHint hint, const QStyleOption* opcion, const QWidget* widget,
                  QStyleHintReturn* respuesta) const override;
    QPalette standardPalette() const override;
    QIcon standardIcon(StandardPixmap dibujo, const QStyleOption* opcion, const QWidget* widget) const override;
    QPixmap generatedIconPixmap(QIcon::Mode modo, const QPixmap& pixmap, const QStyleOption* opcion) const override;
    void polish(QWidget* widget) override;
    using QProxyStyle::polish;

private:
    void DibujaCampo(QPainter* painter, const QRect& rect, const QStyleOption* opcion, const QWidget* widget,
                     bool marco) const;
    void DibujaBarraDesplazamiento(const QStyleOptionSlider* opcion, QPainter* painter, const QWidget* widget) const;
    void DibujaDeslizador(const QStyleOptionSlider* opcion, QPainter* painter, const QWidget* widget) const;
    void DibujaPestana(const QStyleOptionTab* opcion, QPainter* painter) const;
};
