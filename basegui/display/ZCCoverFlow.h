#pragma once

#include <QImage>
#include <QPixmap>
#include <QVariantAnimation>
#include <QVector>
#include <QWidget>

/// A row of pictures, the current one in front and the others turned to its sides. A picture is asked for when its item
/// comes into sight. The arrow keys, Home, End and the mouse wheel go through the row.
class ZCCoverFlow : public QWidget
{
    Q_OBJECT
public:
    explicit ZCCoverFlow(QWidget* pParent = nullptr);
    /// With the size of the pictures; 0 for as large as fits.
    ZCCoverFlow(int nAncho, int nAlto, QWidget* pParent);

    void InitSizes(int nAncho, int nAlto);
    void InitFont(const QFont& fuente, const QColor& color);

    int GetNumItems() const { return m_aItems.size(); }
    void AddItems(int nItems);
    void RemoveItemAt(int nIndex);
    void RemoveAllItems();
    void SetImageItem(int nIndex, const QImage& imagen);
    void SetTituloItem(int nIndex, const QString& szTitulo);
    void SetTituloVisible(bool bVisible);
    bool IsTituloVisible() const { return m_bTituloVisible; }

    /// -1 while there are no items.
    int GetCurrentIndex() const { return m_nActual; }
    void SelectAtIndex(int nIndex);

    QSize sizeHint() const override;

signals:
    void currentSelChanged(int nActual, int nAnterior);
    void activated(int nIndex);
    void clicked(int nIndex);
    void doubleClicked(int nIndex);
    void pressed(int nIndex);
    void insertPressed(int nIndex);
    void deletePressed(int nIndex);
    void needImage(int nIndex);
    void iniciarDrag(QWidget* pWidget);

protected:
    void paintEvent(QPaintEvent* pEvent) override;
    void keyPressEvent(QKeyEvent* pEvent) override;
    void mousePressEvent(QMouseEvent* pEvent) override;
    void mouseMoveEvent(QMouseEvent* pEvent) override;
    void mouseReleaseEvent(QMouseEvent* pEvent) override;
    void mouseDoubleClickEvent(QMouseEvent* pEvent) override;
    void wheelEvent(QWheelEvent* pEvent) override;
    void changeEvent(QEvent* pEvent) override;

private:
    struct Item
    {
        QImage imagen;
        QString szTitulo;
        bool bPedida = false;
        QPixmap dibujo; ///< the picture with its reflection, as it was last needed
    };

    QSize SizeItem() const;
    /// The corners of an item so far from the middle, and of its reflection below.
    QPolygonF Silueta(qreal dDistancia) const;
    int Alcance() const;
    int ItemEn(const QPoint& punto) const;
    const QPixmap& Dibujo(Item& item) const;
    void PideImagenes(int nPrimero, int nUltimo);

    QVector<Item> m_aItems;
    int m_nActual = -1;
    qreal m_dPosicion = 0;
    QVariantAnimation m_animacion;
    QSize m_size;
    QColor m_colorTitulo;
    bool m_bTituloVisible = true;
    QPoint m_puntoPulsado;
    int m_nPulsado = -1;
};
