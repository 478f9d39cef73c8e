#pragma once

#include <QLocale>
#include <QWidget>

class QComboBox;
class QPushButton;
class QTreeWidget;

/// The languages of a box, in their order.
class ZCCajaIdiomasTab : public QWidget
{
    Q_OBJECT
public:
    explicit ZCCajaIdiomasTab(QWidget* parent = nullptr);

    void AddIdioma(const QLocale&);
    /// Each once.
    QList<QLocale> GetIdiomas() const;

protected slots:
    void CargaCountries(int);
    void EnDisableControles();
    void onAdd();
    void onDel();
    void onUp();
    void onDown();

private:
    void Mueve(int pasos);

    QTreeWidget* m_lista;
    QComboBox* m_idioma;
    QComboBox* m_pais;
    QPushButton* m_eliminar;
    QPushButton* m_subir;
    QPushButton* m_bajar;
};
