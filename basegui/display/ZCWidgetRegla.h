#pragma once

#include <QWidget>

/// A ruler in centimetres along the edge of a drawing, which marks how far something reaches.
class ZCWidgetRegla : public QWidget
{
    Q_OBJECT
public:
    explicit ZCWidgetRegla(Qt::Orientation orientacion, QWidget* parent = nullptr);

    /// Marks the extent of a rectangle, given in the ruler's coordinates along its orientation.
    void MarcaRect(const QRect& rect);
    void OcultaMarca();
    /// Where the scale begins.
    void SetOrigen(int origen);
    /// Of what is measured; 0, as at first, is that of the screen.
    void SetResolucion(int dpi);

    QSize sizeHint() const override;

protected:
    void paintEvent(QPaintEvent* event) override;

private:
    Qt::Orientation m_orientacion;
    QRect m_marca;
    int m_origen = 0;
    int m_dpi = 0;
};
