#pragma once

#include <QDialog>
#include <QIcon>

class QComboBox;
class QLineEdit;
class ZCTextEdit;
class ZCZatpMail;

/// How a kind of message (ZCZatpMail::ETipo) is shown everywhere.
QIcon IconoDeMensaje(int nTipo);

/// Writes one message, which stays the caller's.
class ZCMailEditDlg : public QDialog
{
    Q_OBJECT
public:
    ZCMailEditDlg(ZCZatpMail* pMail, bool bRemitenteEditable, bool bDestinatarioEditable, QWidget* parent);

    /// Puts what is shown into the message.
    void accept() override;

private:
    ZCZatpMail* m_pMail;
    QComboBox* m_pTipo;
    QLineEdit* m_pRemitente;
    QLineEdit* m_pDestinatario = nullptr; ///< or the next one
    QComboBox* m_pDestinatarios = nullptr;
    QLineEdit* m_pAsunto;
    ZCTextEdit* m_pTexto;
    bool m_bRemitenteEditable;
};
