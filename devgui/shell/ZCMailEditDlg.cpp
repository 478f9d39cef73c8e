/*
 * Shows one message for writing or reading, and puts the changes back into the caller's
 * ZCZatpMail. The constructor fills the fields from the message and decides which of them can be
 * edited. From then on the widgets hold the working copy, and accept() alone writes it back, so a
 * cancelled dialog leaves the message as it was. Of m_destinatarios and m_destinatario just one is
 * created, and the code tells the two cases apart by which pointer is set. The message is kept as
 * a plain pointer and has to outlive the dialog.
 */
#include "devgui/shell/ZCMailEditDlg.h"

#include "basegui/editors/ZCComboLista.h"
#include "basegui/editors/ZCTextEdit.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QApplication>
#include <QKeyEvent>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>
#include <QStyle>
#include <QVBoxLayout>

QIcon IconoDeMensaje(int nTipo)
{
    // A kind that is neither Alerta nor Atencion gets the information icon, even if its number is
    // unknown.
    return QApplication::style()->standardIcon(nTipo == ZCZatpMail::Alerta     ? QStyle::SP_MessageBoxCritical
                                               : nTipo == ZCZatpMail::Atencion ? QStyle::SP_MessageBoxWarning
                                                                               : QStyle::SP_MessageBoxInformation);
}

ZCMailEditDlg::ZCMailEditDlg(ZCZatpMail* mail, bool remitenteEditable, bool destinatarioEditable, QWidget* parent)
    : ZCDialog(tr("Mensaje / Alerta"), parent), m_mail(mail), m_tipo(new ZCComboLista),
      m_remitente(new QLineEdit(mail->m_remitente.m_usuario)), m_asunto(new QLineEdit(mail->m_asunto)),
      m_texto(new ZCTextEdit), m_remitenteEditable(remitenteEditable)
{
    setWindowIcon(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tm_mensajeria));
    const QString tipos[] = {tr("Normal"), tr("Atención"), tr("Alerta")};
    // The kind serves as index into the texts, and accept() reads the combo's position back as the
    // kind, so the kinds must run from 0 without gaps in this order.
    for (int tipo = ZCZatpMail::Normal; tipo <= ZCZatpMail::Alerta; ++tipo)
        m_tipo->addItem(IconoDeMensaje(tipo), tipos[tipo], tipo);
    m_tipo->setCurrentIndex(mail->m_tipo);
    const auto soloLeer = [](QLineEdit* campo) {
        campo->setReadOnly(true);
        campo->setFocusPolicy(Qt::NoFocus);
    };
    if (!remitenteEditable)
        soloLeer(m_remitente);
    if (destinatarioEditable) {
        m_destinatarios = new ZCComboLista;
        m_destinatarios->setEditable(true);
        for (auto i = GetGestorZMailClient()->GetUsuarios().GetIteratorNombre(); i.hasNext();) {
            const QString nombre = i.next().value()->m_nombre;
            // Nobody is offered himself as addressee, though the field still takes any typed name.
            if (nombre != mail->m_remitente.m_usuario)
                m_destinatarios->addItem(nombre);
        }
        m_destinatarios->setCurrentIndex(-1); // the first one has chosen itself
        // After the index, as setting that to -1 empties the edit field.
        m_destinatarios->setEditText(mail->m_destinatario.m_usuario);
        // By its signal, as the key itself ends with the field when it completes a name.
        connect(m_destinatarios->lineEdit(), &QLineEdit::returnPressed, m_asunto, qOverload<>(&QWidget::setFocus));
    } else {
        m_destinatario = new QLineEdit(mail->m_destinatario.m_usuario);
        soloLeer(m_destinatario);
    }
    connect(m_asunto, &QLineEdit::returnPressed, m_texto, qOverload<>(&QWidget::setFocus));
    m_texto->setTabChangesFocus(true);
    m_texto->setPlainText(mail->m_texto);

    auto* aceptar = new QPushButton(tr("Aceptar"));
    aceptar->setDefault(true);
    connect(aceptar, &QPushButton::clicked, this, &ZCMailEditDlg::accept);
    auto* cancelar = new QPushButton(tr("Cancelar"));
    connect(cancelar, &QPushButton::clicked, this, &ZCMailEditDlg::reject);
    auto* botones = new QHBoxLayout;
    botones->addStretch();
    botones->addWidget(aceptar);
    botones->addWidget(cancelar);

    auto* todo = new QVBoxLayout(this);
    todo->addWidget(m_tipo);
    todo->addWidget(new QLabel(tr("Remitente:")));
    todo->addWidget(m_remitente);
    todo->addWidget(new QLabel(tr("Destinatario:")));
    // The cast gives both branches of the conditional a common type.
    todo->addWidget(m_destinatarios ? static_cast<QWidget*>(m_destinatarios) : m_destinatario);
    todo->addWidget(new QLabel(tr("Asunto:")));
    todo->addWidget(m_asunto);
    todo->addWidget(new QLabel(tr("Mensaje:")));
    todo->addWidget(m_texto);
    todo->addSpacing(6);
    todo->addLayout(botones);
    resize(sizeHint().width() * 3 / 2, sizeHint().height());
    (m_destinatarios ? static_cast<QWidget*>(m_destinatarios) : m_asunto)->setFocus();
}

// The message keeps its old text until accept(), so text typed and then taken out again does not
// count as work.
bool ZCMailEditDlg::HayTrabajo() const { return m_texto->toPlainText() != m_mail->m_texto; }

void ZCMailEditDlg::keyPressEvent(QKeyEvent* event)
{
    // Return in a field does not send: nobody can take that back.
    if (event->key() != Qt::Key_Return && event->key() != Qt::Key_Enter)
        ZCDialog::keyPressEvent(event);
}

void ZCMailEditDlg::accept()
{
    if (m_remitenteEditable)
        m_mail->m_remitente.m_usuario = m_remitente->text();
    if (m_destinatarios)
        m_mail->m_destinatario.m_usuario = m_destinatarios->currentText();
    // Without a selection the index is -1, which would become 255 in a quint8; qMax makes it 0.
    m_mail->m_tipo = quint8(qMax(0, m_tipo->currentIndex()));
    m_mail->m_asunto = m_asunto->text();
    m_mail->m_texto = m_texto->toPlainText();
    // Last, so that whoever waits for the dialog finds the message already filled in.
    ZCDialog::accept();
}

#include "moc_ZCMailEditDlg.cpp"
