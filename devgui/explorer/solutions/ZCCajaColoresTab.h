#pragma once

#include <QPalette>
#include <QWidget>

class QComboBox;
class QPushButton;
class QTreeWidget;
class QTreeWidgetItem;
class ZCGestorPaletas;

/// The named palettes of a box. Typing in the combo box gives the current one another name.
class ZCCajaColoresTab : public QWidget
{
    Q_OBJECT
public:
    explicit ZCCajaColoresTab(QWidget* parent = nullptr);

    void SetPaletas(const ZCGestorPaletas*);
    QList<QPair<QString, QPalette>> GetPaletas() const;

protected slots:
    void onChangePaleta(int);
    void onChangePaletaName(const QString&);
    void onColor(QTreeWidgetItem*, int);
    void onAddPaleta();
    void onDelPaleta();
    void EnDisableControles();

private:
    QComboBox* m_paletas;
    QTreeWidget* m_colores;
    QPushButton* m_eliminar;
};
