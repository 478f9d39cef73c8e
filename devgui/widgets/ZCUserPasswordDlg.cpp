/*
 * Lays out a login form: an optional picture and message, a grid with the two fields and a row
 * with the buttons. The fields hold the answer while the dialog is open; GetUser and GetPassword
 * read them afresh at each call, keep the trimmed text in members and return references to those.
 * accept makes the same reading once more before the dialog closes.
 */
#include "devgui/widgets/ZCUserPasswordDlg.h"

#include "basegui/app/ZCAccesible.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QGridLayout>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>

ZCUserPasswordDlg::ZCUserPasswordDlg(const QPixmap& pixmap, const QString& szMensaje, QWidget* parent)
    : QDialog(parent), m_pEditUsuario(new QLineEdit), m_pEditPassword(new QLineEdit),
      m_pButtonConectar(new QPushButton(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_conexion), tr("Conectar"))),
      m_pButtonCancelar(new QPushButton(tr("Cancelar")))
{
    setWindowFlag(Qt::WindowContextHelpButtonHint, false);
    setWindowIcon(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_llave));
    m_pEditPassword->setEchoMode(QLineEdit::Password);
    // Return in one of the fields presses this button and so ends in accept.
    m_pButtonConectar->setDefault(true);
    connect(m_pButtonConectar, &QPushButton::clicked, this, &ZCUserPasswordDlg::accept);
    connect(m_pButtonCancelar, &QPushButton::clicked, this, &ZCUserPasswordDlg::reject);

    auto* cabecera = new QHBoxLayout;
    if (!pixmap.isNull()) {
        auto* imagen = new QLabel;
        imagen->setPixmap(pixmap);
        cabecera->addWidget(imagen);
    }
    if (!szMensaje.isEmpty()) {
        auto* mensaje = new QLabel(szMensaje);
        mensaje->setWordWrap(true);
        // The picture has stretch 0, so the message takes the spare width.
        cabecera->addWidget(mensaje, 100);
    }
    auto* campos = new QGridLayout;
    PonCampo(campos, 0, tr("Usuario:"), m_pEditUsuario);
    PonCampo(campos, 1, tr("Contraseña:"), m_pEditPassword);
    auto* botones = new QHBoxLayout;
    botones->addStretch(1);
    botones->addWidget(m_pButtonConectar);
    botones->addWidget(m_pButtonCancelar);

    auto* todo = new QVBoxLayout(this);
    todo->addLayout(cabecera);
    todo->addLayout(campos);
    todo->addSpacing(8);
    todo->addLayout(botones);
    // A third wider than the finished layout asks for: a hint of 300 by 150 opens as 400 by 150.
    resize(sizeHint().width() * 4 / 3, sizeHint().height());
}

// The reference is to the member, so a later call also changes what an earlier caller still holds.
QString& ZCUserPasswordDlg::GetUser() { return m_szUsuario = m_pEditUsuario->text().trimmed(); }

QString& ZCUserPasswordDlg::GetPassword() { return m_szPassword = m_pEditPassword->text().trimmed(); }

void ZCUserPasswordDlg::accept()
{
    GetUser();
    GetPassword();
    QDialog::accept();
}

#include "moc_ZCUserPasswordDlg.cpp"
