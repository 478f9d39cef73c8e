#pragma once

#include <QWidget>

class QLabel;
class QLineEdit;
class ZCSitio;
class ZImageEdit;

/// The header of a box: what it is called, its icons and the password against changes.
class ZCCajaGeneralTab : public QWidget
{
    Q_OBJECT
public:
    explicit ZCCajaGeneralTab(QWidget* parent = nullptr);

    void SetSitio(const ZCSitio*);

    QLineEdit* m_nombre;
    QLineEdit* m_version;
    QLineEdit* m_alias;
    QLineEdit* m_fichero;
    QLineEdit* m_guardada;
    QLineEdit* m_historia;
    QLineEdit* m_password;
    QLineEdit* m_repetida;
    ZImageEdit* m_icono32;
    ZImageEdit* m_icono64;

private:
    QLabel* m_iconoSitio;
    QLabel* m_textoSitio;
};
