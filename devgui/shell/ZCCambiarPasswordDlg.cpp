/*
 * Lets a user replace a password: a dialog collects and checks the old and the new one, and a
 * function around it applies the optional rule and asks the server for the change. The dialog
 * stays open until its own checks pass, whereas a broken rule or a refusal by the server ends the
 * whole operation. The client's own record of the password is changed last, after the server has
 * agreed.
 */
#include "devgui/shell/ZCCambiarPasswordDlg.h"

#include "basegui/app/ZCAccesible.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/values/ErroresZatp.h"

#include <QGridLayout>
#include <QLabel>
#include <QLineEdit>
#include <QMessageBox>
#include <QPushButton>
#include <QRegExp>

ZCCambiarPasswordDlg::ZCCambiarPasswordDlg(const QString& szTexto, QWidget* parent)
    : QDialog(parent), m_editActual(NuevoCampo()), m_editNueva(NuevoCampo()), m_editRepetir(NuevoCampo())
{
    auto* aceptar = new QPushButton(tr("Aceptar"));
    aceptar->setDefault(true);
    connect(aceptar, &QPushButton::clicked, this, &ZCCambiarPasswordDlg::accept);
    auto* cancelar = new QPushButton(tr("Cancelar"));
    connect(cancelar, &QPushButton::clicked, this, &ZCCambiarPasswordDlg::reject);
    auto* botones = new QHBoxLayout;
    botones->setSpacing(10);
    botones->addStretch(1);
    botones->addWidget(aceptar);
    botones->addWidget(cancelar);

    auto* campos = new QGridLayout;
    campos->setSpacing(15);
    campos->setContentsMargins(20, 20, 20, 20);
    PonCampo(campos, 0, tr("Actual"), m_editActual);
    // The rows keep their numbers without a text, as a grid row with nothing in it takes no
    // height.
    if (!szTexto.isEmpty()) {
        auto* texto = new QLabel(szTexto);
        texto->setContentsMargins(0, 20, 0, 0);
        campos->addWidget(texto, 1, 1);
    }
    PonCampo(campos, 2, tr("Nueva"), m_editNueva);
    PonCampo(campos, 3, tr("Repetir"), m_editRepetir);
    campos->addLayout(botones, 4, 1);
    auto* todo = new QVBoxLayout(this);
    todo->setContentsMargins(0, 0, 0, 0);
    todo->setSpacing(0);
    todo->addLayout(campos);
    todo->addStretch(1);
    // A quarter wider than needed: a hint of 320 gives 400.
    resize(sizeHint().width() * 5 / 4, sizeHint().height());
}

QLineEdit* ZCCambiarPasswordDlg::NuevoCampo()
{
    auto* campo = new QLineEdit(this);
    campo->setEchoMode(QLineEdit::Password);
    return campo;
}

// The members are filled before the checks, so they also hold a rejected attempt. Two empty fields
// count as identical and get the first message; the second is reached only when a current password
// was typed. The base accept, which closes the dialog, runs only without an error.
void ZCCambiarPasswordDlg::accept()
{
    m_actual = m_editActual->text().trimmed();
    m_nueva = m_editNueva->text().trimmed();
    QString error;
    if (m_actual == m_nueva)
        error = tr("La contraseña nueva es idéntica a la actual");
    else if (m_nueva.isEmpty())
        error = tr("Escriba la contraseña nueva: sin ella podría entrar cualquiera");
    else if (m_nueva != m_editRepetir->text().trimmed())
        error =
            tr("Error de confirmación de nueva contraseña.\n\nEn \"Repetir contraseña\" debe introducir lo mismo que "
               "en \"Nueva contraseña\"");
    if (error.isEmpty()) {
        QDialog::accept();
        return;
    }
    QMessageBox::information(this, tr("Usuario"), error, QMessageBox::Ok);
    m_editNueva->setFocus(Qt::OtherFocusReason);
}

bool DoCambiarContrasenaUsuario(QString szTitulo, const QString& szServidor, const QString& enganche, bool mensajes,
                                QWidget* parent, const QString& regla, bool* pbCumpleRegla)
{
    const QString titulo = QObject::tr("Cambiar contraseña");
    // Returns false in every case, so that a failing branch can report and leave in one statement.
    const auto falla = [&](const QString& texto) {
        if (mensajes)
            QMessageBox::critical(parent, titulo, texto, QMessageBox::Ok);
        return false;
    };

    ZCCambiarPasswordDlg dialogo(QObject::tr("<qt>Introducir la nueva contraseña</qt>"), parent);
    dialogo.setWindowTitle(szTitulo.isEmpty() ? titulo : szTitulo);
    dialogo.setWindowFlag(Qt::WindowContextHelpButtonHint, false);
    const bool aceptado = dialogo.exec() == QDialog::Accepted;
    // This is worked out even after a cancel, when the new password is the last one tried or
    // empty. The rule must fit the whole password: [0-9]{4} takes 1234 but not 12345.
    const bool cumple = regla.isEmpty() || QRegExp(regla).exactMatch(dialogo.m_nueva);
    if (!regla.isEmpty() && pbCumpleRegla)
        *pbCumpleRegla = cumple;
    if (!aceptado)
        return falla(QObject::tr("Cambio de contraseña cancelado"));
    if (!cumple)
        return falla(QObject::tr("No se ha podido modificar la contraseña, verifique que cumple las políticas de "
                                 "seguridad establecidas"));

    unsigned short error = ErrorZatp::OK;
    if (!RemotoAdminChangePassword(szServidor, enganche, dialogo.m_actual, dialogo.m_nueva, &error)) {
        // A lost connection leaves the outcome open, because the server may have made the change
        // before its answer got lost. It therefore gets a text of its own and does not blame the
        // current password.
        if (error == ErrorZatp::errorSocket)
            return falla(QObject::tr("Se ha perdido la conexión con el servidor y no se sabe si la contraseña ha "
                                     "cambiado. La próxima vez pruebe primero con la nueva."));
        return falla(QObject::tr("No se ha podido modificar la contraseña, verifique que introduce la contraseña "
                                 "actual correcta"));
    }
    // Doing this before the server agrees would leave the client with a password that the server
    // does not know.
    GetGestorEnganchesClient()->SetPassword(szServidor, dialogo.m_nueva);
    if (mensajes)
        QMessageBox::information(parent, titulo, QObject::tr("La contraseña ha sido modificada"), QMessageBox::Ok);
    return true;
}

#include "moc_ZCCambiarPasswordDlg.cpp"
