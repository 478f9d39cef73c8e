#pragma once

#include "core/model/ZCColor.h"
#include "core/model/ZCGestorPaletas.h"

#include <QPushButton>

class ZCPaletaWidget;

/// A button that shows a colour, and changes it through swatches of a list or through the colour dialog.
class ZCBotonColor : public QPushButton
{
    Q_OBJECT
public:
    /// The list stays the caller's; without one the button opens the dialog.
    explicit ZCBotonColor(QWidget* padre = nullptr, QList<QColor>* colores = nullptr, bool flecha = false);

    void setColorList(QList<QColor>* colores);
    void setColor(const ZCColor& color);
    const ZCColor& getColor() const { return m_color; }
    void setShowFlecha(bool flecha);
    void selectColor();

public slots:
    void onColorSelected(ZCColor clrSelected);
    void onClick() { selectColor(); }

signals:
    /// After every choice, also one that was given up.
    void colorSelected(ZCColor clrSelected);

protected:
    void paintEvent(QPaintEvent* evento) override;

private:
    ZCColor m_color;
    ZCGestorPaletas m_paletas;
    ZCPaletaWidget* m_muestras = nullptr;
    bool m_flecha;
};
