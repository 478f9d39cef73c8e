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
    /// With other texts above the list and above what is added to it.
    ZCCajaIdiomasTab(const QString& textoLista, const QString& textoNuevo, QWidget* parent = nullptr);

    void AddIdioma(const QLocale&);
    /// Each once, from top to bottom.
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
