#pragma once

#include <QColor>
#include <QFrame>
#include <QList>

/// Swatches of a list of colours, which stays its owner's. One of them is marked; the arrow keys move the mark, Enter,
/// Space and a click choose.
class ZCPaletaWidget : public QFrame
{
    Q_OBJECT
public:
    /// So many colours fit one below the other before a palette needs more columns.
    static constexpr int MaxVertical = 16;

    /// As a pop-up it opens at its parent and closes when a colour is chosen. With `bAlfa` see-through colours show a
    /// pattern behind them.
    ZCPaletaWidget(QList<QColor>* paColores, QWidget* pParent, bool bPopup, bool bAlfa);

    /// Columns and rows; -1 for as many as it takes.
    void setHorizontal(int nColumnas);
    void setVertical(int nFilas);

    /// False when the colour is not in the list; the mark then stays.
    bool setFocoEnColor(const QColor& color);
    int GetFoco() const { return m_nFoco; }
    void SetFoco(int nIndice);
    /// Appends to the list and marks the colour, once only.
    void AddColor(const QColor& color);
    /// Takes the marked colour out of the list.
    void RemoveColorFoco();

    QSize sizeHint() const override;
    QSize minimumSizeHint() const override { return sizeHint(); }
    void setVisible(bool bVisible) override;

signals:
    void colorSelected(const QColor& color);
    void colorFoco(const QColor& color);

protected:
    void paintEvent(QPaintEvent* pEvent) override;
    void keyPressEvent(QKeyEvent* pEvent) override;
    void mousePressEvent(QMouseEvent* pEvent) override;
    void mouseReleaseEvent(QMouseEvent* pEvent) override;
    bool event(QEvent* pEvent) override;

private:
    int Columnas() const;
    int Filas() const;
    int Lado() const;
    QRect RectColor(int nIndice) const;
    int ColorEn(const QPoint& punto) const;
    void Elige(int nIndice);

    QList<QColor>* m_paColores;
    bool m_bPopup;
    bool m_bAlfa;
    int m_nColumnas = -1;
    int m_nFilas = -1;
    int m_nFoco = 0;
};
