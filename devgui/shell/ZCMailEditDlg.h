#pragma once

#include "basegui/app/ZCDialog.h"

#include <QIcon>

class QComboBox;
class QLineEdit;
class ZCTextEdit;
class ZCZatpMail;

/// How a kind of message (ZCZatpMail::ETipo) is shown everywhere.
QIcon IconoDeMensaje(int nTipo);

/// Writes one message, which stays the caller's.
class ZCMailEditDlg : public ZCDialog
{
    Q_OBJECT
public:
    ZCMailEditDlg(ZCZatpMail* mail, bool remitenteEditable, bool destinatarioEditable, QWidget* parent);

    /// Puts what is shown into the message.
    void accept() override;

protected:
    bool HayTrabajo() const override;
    void keyPressEvent(QKeyEvent*) override;

private:
    ZCZatpMail* m_mail;
    QComboBox* m_tipo;
    QLineEdit* m_remitente;
    QLineEdit* m_destinatario = nullptr; ///< or the next one
    QComboBox* m_destinatarios = nullptr;
    QLineEdit* m_asunto;
    ZCTextEdit* m_texto;
    bool m_remitenteEditable;
};
