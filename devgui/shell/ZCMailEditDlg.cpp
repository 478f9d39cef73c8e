#include "devgui/shell/ZCMailEditDlg.h"

#include "basegui/editors/ZCTextEdit.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QApplication>
#include <QComboBox>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>
#include <QStyle>
#include <QVBoxLayout>

QIcon IconoDeMensaje(int nTipo)
{
    return QApplication::style()->standardIcon(nTipo == ZCZatpMail::Alerta     ? QStyle::SP_MessageBoxCritical
                                               : nTipo == ZCZatpMail::Atencion ? QStyle::SP_MessageBoxWarning
                                                                               : QStyle::SP_MessageBoxInformation);
}

ZCMailEditDlg::ZCMailEditDlg(ZCZatpMail* pMail, bool bRemitenteEditable, bool bDestinatarioEditable, QWidget* parent)
    : QDialog(parent), m_pMail(pMail), m_pTipo(new QComboBox),
      m_pRemitente(new QLineEdit(pMail->m_remitente.m_usuario)), m_pAsunto(new QLineEdit(pMail->m_asunto)),
      m_pTexto(new ZCTextEdit), m_bRemitenteEditable(bRemitenteEditable)
{
    setWindowTitle(tr("Mensaje / Alerta"));
    setWindowIcon(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tm_mensajeria));
    const QString tipos[] = {tr("Normal"), tr("Atención"), tr("Alerta")};
    for (int tipo = ZCZatpMail::Normal; tipo <= ZCZatpMail::Alerta; ++tipo)
        m_pTipo->addItem(IconoDeMensaje(tipo), tipos[tipo], tipo);
    m_pTipo->setCurrentIndex(pMail->m_tipo);
    const auto soloLeer = [](QLineEdit* campo) {
        campo->setReadOnly(true);
        campo->setFocusPolicy(Qt::NoFocus);
    };
    if (!bRemitenteEditable)
        soloLeer(m_pRemitente);
    if (bDestinatarioEditable) {
        m_pDestinatarios = new QComboBox;
        m_pDestinatarios->setEditable(true);
        m_pDestinatarios->setEditText(pMail->m_destinatario.m_usuario);
        for (auto i = GetGestorZMailClient()->GetUsuarios().GetIteratorNombre(); i.hasNext();) {
            const QString nombre = i.next().value()->m_nombre;
            if (nombre != pMail->m_remitente.m_usuario)
                m_pDestinatarios->addItem(nombre);
        }
    } else {
        m_pDestinatario = new QLineEdit(pMail->m_destinatario.m_usuario);
        soloLeer(m_pDestinatario);
    }
    m_pTexto->setTabChangesFocus(true);
    m_pTexto->setPlainText(pMail->m_texto);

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
    todo->addWidget(m_pTipo);
    todo->addWidget(new QLabel(tr("Remitente:")));
    todo->addWidget(m_pRemitente);
    todo->addWidget(new QLabel(tr("Destinatario:")));
    todo->addWidget(m_pDestinatarios ? static_cast<QWidget*>(m_pDestinatarios) : m_pDestinatario);
    todo->addWidget(new QLabel(tr("Asunto:")));
    todo->addWidget(m_pAsunto);
    todo->addWidget(new QLabel(tr("Mensaje:")));
    todo->addWidget(m_pTexto);
    todo->addSpacing(6);
    todo->addLayout(botones);
    resize(sizeHint().width() * 3 / 2, sizeHint().height());
    m_pAsunto->setFocus();
}

void ZCMailEditDlg::accept()
{
    if (m_bRemitenteEditable)
        m_pMail->m_remitente.m_usuario = m_pRemitente->text();
    if (m_pDestinatarios)
        m_pMail->m_destinatario.m_usuario = m_pDestinatarios->currentText();
    m_pMail->m_tipo = quint8(qMax(0, m_pTipo->currentIndex()));
    m_pMail->m_asunto = m_pAsunto->text();
    m_pMail->m_texto = m_pTexto->toPlainText();
    QDialog::accept();
}

#include "moc_ZCMailEditDlg.cpp"
