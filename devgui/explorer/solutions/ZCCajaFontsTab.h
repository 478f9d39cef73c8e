/*
 * Declares the tab that keeps a box's fonts in the rows of a table; callers fill it with SetFonts
 * and read it back row by row.
 */
#pragma once

#include <QFont>
#include <QMapIterator>
#include <QWidget>

class QLabel;
class QPushButton;
class QTableWidget;
class QTableWidgetItem;

/// The fonts that a box defines under a key.
class ZCCajaFontsTab : public QWidget
{
    Q_OBJECT
public:
    explicit ZCCajaFontsTab(QWidget* parent = nullptr);

    void SetFonts(QMapIterator<QString, QFont>&);
    /// The new row.
    int AddFontItem(const QString& clave, const QFont&);
    int GetNumeroFonts() const;
    QString GetFontKeyAt(int row) const;
    QFont GetFontAt(int row) const;
    // The first row with exactly this key, or -1.
    int BuscaKey(const QString&) const;

protected slots:
    void onFontSelChanged(int row, int, int, int);
    void onItemTextChanged(QTableWidgetItem*);
    void onItemActivated(QTableWidgetItem*);
    void onAddFont();
    void onDelFont();
    void EnDisableControles();

private:
    QLabel* m_muestra;
    QTableWidget* m_tabla;
    QPushButton* m_eliminar;
    // True while AddFontItem sets cells, so that onItemTextChanged ignores them.
    bool m_llenando = false;
};
