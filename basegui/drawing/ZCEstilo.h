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

    void drawPrimitive(PrimitiveElement ePrimitive, const QStyleOption* pOpcion, QPainter* pPainter,
                       const QWidget* pWidget) const override;
    void drawControl(ControlElement eControl, const QStyleOption* pOpcion, QPainter* pPainter,
                     const QWidget* pWidget) const override;
    void drawComplexControl(ComplexControl eControl, const QStyleOptionComplex* pOpcion, QPainter* pPainter,
                            const QWidget* pWidget) const override;
    QRect subControlRect(ComplexControl eControl, const QStyleOptionComplex* pOpcion, SubControl eSub,
                         const QWidget* pWidget) const override;
    QRect subElementRect(SubElement eElemento, const QStyleOption* pOpcion, const QWidget* pWidget) const override;
    QSize sizeFromContents(ContentsType eTipo, const QStyleOption* pOpcion, const QSize& size,
                           const QWidget* pWidget) const override;
    int pixelMetric(PixelMetric eMetrica, const QStyleOption* pOpcion, const QWidget* pWidget) const override;
    int styleHint(StyleHint eHint, const QStyleOption* pOpcion, const QWidget* pWidget,
                  QStyleHintReturn* pReturn) const override;
    QPalette standardPalette() const override;
    void polish(QWidget* pWidget) override;
    using QProxyStyle::polish;

private:
    void DibujaCampo(QPainter* pPainter, const QRect& rect, const QStyleOption* pOpcion, const QWidget* pWidget,
                     bool bMarco) const;
    void DibujaBarraDesplazamiento(const QStyleOptionSlider* pOpcion, QPainter* pPainter, const QWidget* pWidget) const;
    void DibujaDeslizador(const QStyleOptionSlider* pOpcion, QPainter* pPainter, const QWidget* pWidget) const;
    void DibujaPestana(const QStyleOptionTab* pOpcion, QPainter* pPainter) const;
};
