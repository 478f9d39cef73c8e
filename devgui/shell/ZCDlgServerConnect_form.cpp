/*
 * Builds the widget form in which server, user and password are entered, and keeps its button,
 * progress bar and picture up to date. One pass creates the fields, the status bar and the
 * buttons, then nests their layouts beside or below a picture or a painted header. Each edit of
 * the server decides anew whether the user may connect, while the picture arrives later, through a
 * network reply. The widget members stay null while a page is shown instead, so whatever also runs
 * in that case has to test them.
 */
#include "devgui/shell/ZCDlgServerConnect.h"

#include "basegui/app/ZCAccesible.h"
#include "basegui/app/ZCHeaderBox.h"
#include "core/values/Imagenes.h"
#include "core/values/ZCNetworkAccessManager.h"
#include "devgui/shell/ZCApplicationMap.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QComboBox>
#include <QGridLayout>
#include <QLabel>
#include <QLineEdit>
#include <QNetworkReply>
#include <QProgressBar>
#include <QPushButton>
#include <QStatusBar>

// The dialog's own form.

void ZCDlgServerConnect::InitControles()
{
    m_pComboServidor = new QComboBox;
    m_pComboServidor->setEditable(true);
    m_pComboServidor->addItems(m_listServidores);
    // Comes after addItems(), because the first item added to an empty combo box becomes current
    // and would replace this text.
    m_pComboServidor->setEditText(m_szServidor);
    m_pEditUsuario = new QLineEdit(m_szUsuario);
    // Starts empty even if `m_szPassword` holds something, unlike the two fields above, which are
    // filled in.
    m_pEditPassword = new QLineEdit;
    m_pEditPassword->setEchoMode(QLineEdit::Password);

    m_pLabelMensaje = new QLabel;
    m_pLabelMensaje->setWordWrap(true);
    connect(m_pLabelMensaje, &QLabel::linkActivated, this, &ZCDlgServerConnect::onLinkActivated);
    m_pStatusBar = new QStatusBar;
    m_pStatusBar->setSizeGripEnabled(false);
    m_pStatusBar->setContentsMargins(14, 0, 14, 8); // below the fields
    m_pStatusBar->addPermanentWidget(m_pLabelMensaje, 3);
    // Needs the label and the status bar made above: it measures the one and adds to the other.
    AseguraBarra();

    m_pButtonConectar = new QPushButton(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_conexion), tr("Conectar"));
    m_pButtonConectar->setDefault(true);
    connect(m_pButtonConectar, &QPushButton::clicked, this, &ZCDlgServerConnect::accept);
    connect(m_pComboServidor, &QComboBox::editTextChanged, this, &ZCDlgServerConnect::ActualizaConectar);
    // Called once by hand, as the server's text was set before the signal was connected. The
    // button has to exist by now.
    ActualizaConectar();
    m_pButtonCancelar = new QPushButton(tr("Cancelar"));
    connect(m_pButtonCancelar, &QPushButton::clicked, this, &ZCDlgServerConnect::reject);
    auto* botones = new QHBoxLayout;
    botones->setSpacing(10);
    botones->addWidget(m_pButtonConectar);
    botones->addWidget(m_pButtonCancelar);
    botones->addStretch();

    auto* campos = new QGridLayout;
    campos->setSpacing(15);
    campos->setContentsMargins(20, 20, 20, 20);
    PonCampo(campos, 0, tr("Servidor:"), m_pComboServidor);
    PonCampo(campos, 1, tr("Usuario:"), m_pEditUsuario);
    PonCampo(campos, 2, tr("Contraseña:"), m_pEditPassword);
    campos->addLayout(botones, 3, 1);
    campos->setColumnStretch(1, 1);

    // Null without an application object or with one of another class; the painted header is used
    // then.
    const auto* aplicacion = qobject_cast<ZCApplicationMap*>(GetApplication());
    QString posicion;
    auto* todo = new QVBoxLayout(this);
    todo->setContentsMargins(0, 0, 0, 0);
    todo->setSpacing(0);
    auto* arriba = new QBoxLayout(QBoxLayout::TopToBottom);
    if (aplicacion && !aplicacion->m_szLoginImage.isNull()) {
        posicion = aplicacion->m_szLoginImagePosition;
        m_pLabelImagen = new QLabel;
        arriba->addWidget(m_pLabelImagen, 0, Qt::AlignCenter);
        // The label is laid out empty and gets its picture when the reply comes. With the header
        // instead, `posicion` stays empty and the direction top to bottom.
        DescargarImage(aplicacion->m_szLoginImage);
    } else {
        const QString version =
            QStringLiteral("%1.%2").arg(m_sysInfo.GetZintraVersionPos(0)).arg(m_sysInfo.GetZintraVersionPos(1));
        const QColor color = GetApplication() ? GetApplication()->GetColorApp(ZCApplication::ColorCabecera)
                                              : palette().color(QPalette::Highlight);
        arriba->addWidget(new ZCHeaderBox(Qt::white, color, tr("Conexión a servidor"), 2.2, version, true), 0,
                          Qt::AlignTop);
    }
    arriba->addLayout(campos);
    // The picture was added first, so LeftToRight puts it left of the fields and RightToLeft right
    // of them. Any other text than "top" or "right" counts as left.
    if (!posicion.isEmpty() && posicion != QLatin1String("top"))
        arriba->setDirection(posicion == QLatin1String("right") ? QBoxLayout::RightToLeft : QBoxLayout::LeftToRight);
    todo->addLayout(arriba);
    // Takes the spare height, so that the status bar stays at the lower edge.
    todo->addStretch(1);
    todo->addWidget(m_pStatusBar);

    // Who is known only has to give the password.
    if (!m_szServidor.isEmpty())
        (m_szUsuario.isEmpty() ? m_pEditUsuario : m_pEditPassword)->setFocus();
}

void ZCDlgServerConnect::ActualizaConectar()
{
    // A server of blanks counts as none. During an attempt the button stays off whatever is typed.
    // This uses the combo box and the button untested, so it is for the form alone.
    m_pButtonConectar->setEnabled(!m_conectando && !m_pComboServidor->currentText().trimmed().isEmpty());
}

void ZCDlgServerConnect::AseguraBarra()
{
    // Further calls do nothing, nor does one without a status bar, so it can be called whenever
    // progress is about to be shown.
    if (m_pProgressBar || !m_pStatusBar)
        return;
    m_pProgressBar = new QProgressBar;
    m_pProgressBar->setTextVisible(false);
    m_pProgressBar->setMaximumHeight(m_pLabelMensaje->sizeHint().height());
    m_pProgressBar->setValue(0);
    m_pStatusBar->addPermanentWidget(m_pProgressBar, 7);
    m_pProgressBar->hide(); // until there is progress
}

void ZCDlgServerConnect::DescargarImage(const QString& szPath)
{
    // A child of the dialog: it goes with it, and a late reply then finds no slot to call.
    auto* manager = new ZCNetworkAccessManager(this);
    connect(manager, &QNetworkAccessManager::finished, this, &ZCDlgServerConnect::OnDownloadFinishedImage);
    manager->get(QNetworkRequest(QUrl::fromUserInput(szPath)));
}

void ZCDlgServerConnect::OnDownloadFinishedImage(QNetworkReply* pReply)
{
    // A failed download gives a null image, and the label just stays empty.
    const QImage imagen = pReply->error() == QNetworkReply::NoError ? ImagenDeBytes(pReply->readAll()) : QImage();
    if (!imagen.isNull())
        m_pLabelImagen->setPixmap(QPixmap::fromImage(imagen));
    // The receiver has to dispose of the reply, but not at once, as the manager is still emitting
    // its signal.
    pReply->deleteLater();
}
