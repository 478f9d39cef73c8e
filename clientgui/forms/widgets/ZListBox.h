/*
 * Offers scripts a list whose rows are addressed by number instead of by QListWidgetItem. The
 * addItem and insertItem overloads end in Inserta and the setItemData ones in PonDato, which keep
 * the value under RolDato, where itemData reads it. The signals carry rows too, and the
 * connections made in the constructor send them.
 */
#pragma once

#include <QListWidget>

class ZCImagen;

/// A list that scripts fill: its items have a number or a text as value, and a picture.
class ZListBox : public QListWidget
{
    Q_OBJECT
    Q_PROPERTY(int gridWidth READ gridWidth WRITE setGridWidth)
    Q_PROPERTY(int gridHeight READ gridHeight WRITE setGridHeight)
public:
    explicit ZListBox(QWidget* padre = nullptr);

    int gridWidth() const { return gridSize().width(); }
    int gridHeight() const { return gridSize().height(); }
    // Keeps the other side as it is. The grid takes effect only when both are set: width 80 with
    // the height still at its initial -1 is an empty size, which means no grid to QListView.
    void setGridWidth(int nWidth) { setGridSize(nWidth, gridHeight()); }
    void setGridHeight(int nHeight) { setGridSize(gridWidth(), nHeight); }

public slots:
    void addItem(QString szText, int nData) { Inserta(count(), nullptr, szText, nData); }
    void addItem(QString szText, QString szData) { Inserta(count(), nullptr, szText, szData); }
    // Without a value the item gets the number 0, as in ZComboBox.
    void addItem(QString szText) { Inserta(count(), nullptr, szText, 0); }
    void addItem(ZCImagen* pImagen, QString szText, int nData) { Inserta(count(), pImagen, szText, nData); }
    void addItem(ZCImagen* pImagen, QString szText, QString szData) { Inserta(count(), pImagen, szText, szData); }
    void addItem(ZCImagen* pImagen, QString szText) { Inserta(count(), pImagen, szText, 0); }
    // QListWidget bounds the position: in a list of three rows, 10 appends and -1 inserts at the
    // front.
    void insertItem(int nIndex, QString szText, int nData) { Inserta(nIndex, nullptr, szText, nData); }
    void insertItem(int nIndex, QString szText, QString szData) { Inserta(nIndex, nullptr, szText, szData); }
    void insertItem(int nIndex, QString szText) { Inserta(nIndex, nullptr, szText, 0); }
    void insertItem(int nIndex, ZCImagen* pImagen, QString szText, int nData)
    {
        Inserta(nIndex, pImagen, szText, nData);
    }
    void insertItem(int nIndex, ZCImagen* pImagen, QString szText, QString szData)
    {
        Inserta(nIndex, pImagen, szText, szData);
    }
    void insertItem(int nIndex, ZCImagen* pImagen, QString szText) { Inserta(nIndex, pImagen, szText, 0); }
    // takeItem hands the item over without deleting it, so it is deleted here; for a missing row
    // it gives null, and deleting null does nothing.
    void removeItem(int nIndex) { delete takeItem(nIndex); }
    QString itemText(int nIndex) { return item(nIndex) ? item(nIndex)->text() : QString(); }
    void setItemText(int nIndex, QString szText);
    /// Invalid for a missing position.
    QVariant itemData(int nIndex) { return item(nIndex) ? item(nIndex)->data(RolDato) : QVariant(); }
    void setItemData(int nIndex, int nData) { PonDato(nIndex, nData); }
    void setItemData(int nIndex, QString szData) { PonDato(nIndex, szData); }
    void setItemImage(int nIndex, ZCImagen* pImagen);
    void scrollToItem(int nIndex);
    void setGridSize(int nWidth, int nHeight) { QListWidget::setGridSize(QSize(nWidth, nHeight)); }

signals:
    // These three hide base class signals of the same names, which carry an index or an item; the
    // constructor names QListWidget to reach those.
    void activated(int nRow);
    void itemClicked(int nRow);
    void itemDoubleClicked(int nRow);

protected:
    void focusInEvent(QFocusEvent*) override;

private:
    // Not Qt::UserRole itself, so code that asks an item for that role doesn't get the value.
    static constexpr int RolDato = Qt::UserRole + 69;

    void Inserta(int fila, const ZCImagen*, const QString& texto, const QVariant& dato);
    void PonDato(int fila, const QVariant& dato);
};
