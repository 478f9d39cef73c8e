#pragma once

#include <QColor>
#include <QFrame>

/// An area of one colour: a preview, or a caption strip when it has a text, which may run upwards.
class ZCFrameColor : public QFrame
{
    Q_OBJECT
public:
    explicit ZCFrameColor(QWidget* parent = nullptr);

    void setColorFondo(const QColor& color);
    QColor getColorFondo() const { return m_colorFondo; }
    /// Without one the text is black or white, whichever is legible.
    void setColorTexto(const QColor& color);
    void setTexto(const QString& texto, Qt::Orientation orientacion = Qt::Horizontal);

    QSize sizeHint() const override;
    int heightForWidth(int ancho) const override { return ancho; }

protected:
    void paintEvent(QPaintEvent* event) override;

private:
    QColor m_colorFondo = Qt::gray;
    QColor m_colorTexto;
    QString m_texto;
    Qt::Orientation m_orientacion = Qt::Horizontal;
};
