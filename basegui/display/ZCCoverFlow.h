#pragma once

#include "basegui/app/ZCAccesible.h"

#include <QImage>
#include <QPixmap>
#include <QVariantAnimation>
#include <QVector>
#include <QWidget>

/// A row of pictures, the current one in front and the others turned to its sides. A picture is asked for when its item
/// comes into sight. The arrow keys, Home, End and the mouse wheel go through the row.
class ZCCoverFlow : public QWidget, public ZCAccesible
{
    Q_OBJECT
public:
    explicit ZCCoverFlow(QWidget* parent = nullptr);
    /// With the size of the pictures; 0 for as large as fits.
    ZCCoverFlow(int ancho, int alto, QWidget* parent);

    void InitSizes(int ancho, int alto);
    void InitFont(const QFont& fuente, const QColor& color);

    int GetNumItems() const { return m_items.size(); }
    void AddItems(int items);
    void RemoveItemAt(int index);
    void RemoveAllItems();
    void SetImageItem(int index, const QImage& imagen);
    void SetTituloItem(int index, const QString& titulo);
    void SetTituloVisible(bool visible);
    bool IsTituloVisible() const { return m_tituloVisible; }

    /// -1 while there are no items.
    int GetCurrentIndex() const { return m_actual; }
    void SelectAtIndex(int index);
    /// -1 where there is none.
    int ItemEn(const QPoint& punto) const;

    QAccessible::Role RolAccesible() const override { return QAccessible::List; }
    QString ValorAccesible() const override;
    QSize sizeHint() const override;

signals:
    void currentSelChanged(int actual, int anterior);
    void activated(int index);
    void clicked(int index);
    void doubleClicked(int index);
    void pressed(int index);
    void insertPressed(int index);
    void deletePressed(int index);
    void needImage(int index);
    void iniciarDrag(QWidget* widget);

protected:
    void paintEvent(QPaintEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    void mousePressEvent(QMouseEvent* event) override;
    void mouseMoveEvent(QMouseEvent* event) override;
    void mouseReleaseEvent(QMouseEvent* event) override;
    void mouseDoubleClickEvent(QMouseEvent* event) override;
    void wheelEvent(QWheelEvent* event) override;
    void changeEvent(QEvent* event) override;

private:
    struct Item
    {
        QImage imagen;
        QString titulo;
        bool pedida = false;
        QPixmap dibujo; ///< the picture with its reflection, as it was last needed
    };

    QSize SizeItem() const;
    /// The corners of an item so far from the middle, and of its reflection below.
    QPolygonF Silueta(qreal distancia) const;
    int Alcance() const;
    const QPixmap& Dibujo(Item& item) const;
    void PideImagenes(int primero, int ultimo);

    QVector<Item> m_items;
    int m_actual = -1;
    qreal m_posicion = 0;
    QVariantAnimation m_animacion;
    QSize m_size;
    QColor m_colorTitulo;
    bool m_tituloVisible = true;
    QPoint m_puntoPulsado;
    int m_pulsado = -1;
    int m_primero = -1;   ///< the item of the last press, which has moved the row
    bool m_vista = false; ///< people have seen these items
};
