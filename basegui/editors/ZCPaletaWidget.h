#pragma once

#include "basegui/app/ZCAccesible.h"

#include <QColor>
#include <QFrame>
#include <QList>

/// Swatches of a list of colours, which stays its owner's. One of them is marked; the arrow keys move the mark, Enter,
/// Space and a click choose.
class ZCPaletaWidget : public QFrame, public ZCAccesible
{
    Q_OBJECT
public:
    /// So many colours fit one below the other before a palette needs more columns.
    static constexpr int MaxVertical = 16;

    /// As a pop-up it opens at its parent and closes when a colour is chosen. With `alfa` see-through colours show a
    /// pattern behind them.
    ZCPaletaWidget(QList<QColor>* colores, QWidget* parent, bool popup, bool alfa);

    /// Columns and rows; -1 for as many as it takes.
    void setHorizontal(int columnas);
    void setVertical(int filas);

    /// False when the colour is not in the list; the mark then stays.
    bool setFocoEnColor(const QColor& color);
    void SetFoco(int indice);
    /// Appends to the list and marks the colour, once only.
    void AddColor(const QColor& color);
    /// Takes the marked colour out of the list.
    void RemoveColorFoco();

    QAccessible::Role RolAccesible() const override { return QAccessible::ColorChooser; }
    QString ValorAccesible() const override;
    QSize sizeHint() const override;
    QSize minimumSizeHint() const override { return sizeHint(); }
    void setVisible(bool visible) override;

signals:
    void colorSelected(const QColor& color);
    void colorFoco(const QColor& color);

protected:
    void paintEvent(QPaintEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    void mousePressEvent(QMouseEvent* event) override;
    void mouseReleaseEvent(QMouseEvent* event) override;
    bool event(QEvent* evento) override;

private:
    int Columnas() const;
    int Filas() const;
    int Lado() const;
    QRect RectColor(int indice) const;
    int ColorEn(const QPoint& punto) const;
    void Elige(int indice);

    QList<QColor>* m_colores;
    bool m_popup;
    bool m_alfa;
    int m_columnas = -1;
    int m_filas = -1;
    int m_foco = 0;
};
