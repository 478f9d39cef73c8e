#pragma once

#include <QDialog>

class QLineEdit;
class QPixmap;
class QPushButton;

/// Asks for a user and a password, with an optional picture and message above them.
class ZCUserPasswordDlg : public QDialog
{
    Q_OBJECT
public:
    ZCUserPasswordDlg(const QPixmap& pixmap, const QString& szMensaje, QWidget* parent);

    // As typed, without surrounding blanks
    QString& GetUser();
    QString& GetPassword();

    void accept() override;

    QLineEdit* m_pEditUsuario; ///< may be filled and disabled before the dialog is shown

private:
    QLineEdit* m_pEditPassword;
    QPushButton* m_pButtonConectar;
    QPushButton* m_pButtonCancelar;
    QString m_szUsuario;
    QString m_szPassword;
};
