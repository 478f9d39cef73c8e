/*
 * Runs the sign-in dialog, either with its own input widgets or with a page that takes their
 * place; a null server combo marks the second case throughout. An attempt goes from accept through
 * the version check to doConectar, and ends in closing the dialog, an error text or a new attempt
 * after a certificate has been accepted. Events are handled meanwhile, so accept and reject can be
 * entered again while one is under way, and m_conectando and m_abandonado keep these calls apart.
 */
#include "devgui/shell/ZCDlgServerConnect.h"

#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/protocol/ZCSslInfo.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"
#include "devgui/shell/OtroCertificado.h"
#include "devgui/shell/ZCApplicationMap.h"
#include "devgui/shell/ZCEsperaServidor.h"

#include <QApplication>
#include <QComboBox>
#include <QLabel>
#include <QLineEdit>
#include <QMessageBox>
#include <QPointer>
#include <QProgressBar>
#include <QPushButton>
#include <QStatusBar>
#include <QTextDocumentFragment>
#include <QUrl>
#include <QWindow>

// TextoError writes this target into its links and onLinkActivated recognises it, so both must use
// the same one.
static const char* const linkErroresSsl = "#ErroresSsl";

static QString ConProtocolo(const QString& servidor)
{
    return ZCZatpBlockingSocket::IsServerConProtocolo(servidor) ? servidor : QLatin1String("zatp://") + servidor;
}

ZCDlgServerConnect::ZCDlgServerConnect() = default;

ZCDlgServerConnect::ZCDlgServerConnect(const QString& szAplicacion, const QString& szServidor, const QString& szUsuario,
                                       QWidget* parent)
    : QDialog(parent), m_szAplicacion(szAplicacion), m_szServidor(szServidor), m_szUsuario(szUsuario)
{
    m_sysInfo.InitBasica();
    GetGestorEnganchesClient()->GetServidores(m_listServidores);
    setWindowFlag(Qt::WindowContextHelpButtonHint, false);
    const auto* aplicacion = qobject_cast<ZCApplicationMap*>(GetApplication());
    const QString titulo = aplicacion ? aplicacion->m_szLoginTitle : QString();
    // Null and empty differ here: a title given as empty is used, and only a missing one is
    // replaced by the standard text.
    setWindowTitle(titulo.isNull() ? QStringLiteral("Zintra %1 - %2").arg(m_szAplicacion, tr("Conexión a servidor"))
                                   : titulo);
    const QString pagina = aplicacion ? aplicacion->m_szLoginQmlLogin : QString();
    // The widgets are also the fallback for a page that fails to start.
    if (pagina.isEmpty() || !InitPagina(pagina)) {
        InitControles();
        resize(sizeHint().expandedTo({400, 0}));
    }
}

ZCDlgServerConnect::~ZCDlgServerConnect() { qDeleteAll(m_listSitios); }

// What was entered

QString& ZCDlgServerConnect::GetServer()
{
    // With widgets the member is refreshed from the field on each call; with a page it is returned
    // as it stands. The protocol is added here because the member is later parsed as a URL.
    if (m_pComboServidor)
        m_szServidor = ConProtocolo(m_pComboServidor->currentText().trimmed());
    return m_szServidor;
}

QString& ZCDlgServerConnect::GetUser()
{
    if (m_pEditUsuario)
        m_szUsuario = m_pEditUsuario->text().trimmed();
    return m_szUsuario;
}

QString& ZCDlgServerConnect::GetPassword()
{
    // Blanks around it are dropped, as the dialog for changing the password does, so that both
    // send the same text for the same typing.
    if (m_pEditPassword)
        m_szPassword = m_pEditPassword->text().trimmed();
    return m_szPassword;
}

void ZCDlgServerConnect::SetMensaje(const QString& szMensaje)
{
    if (!m_pLabelMensaje)
        return;
    m_pLabelMensaje->setText(QLatin1Char(' ') + szMensaje);
    // The dialog makes room for all of it.
    constexpr int bordes = 12;
    // The text wraps, so its height depends on the width: a bar of 400 leaves 388 for it.
    m_pLabelMensaje->setMinimumHeight(m_pLabelMensaje->heightForWidth(m_pStatusBar->contentsRect().width() - bordes));
}

void ZCDlgServerConnect::setControlesEnabled(bool bEnabled)
{
    // A fixed server stays locked even when the other fields are released.
    if (m_pComboServidor)
        m_pComboServidor->setEnabled(bEnabled && !m_bServidorFijo);
}

void ZCDlgServerConnect::SetServidores(const QStringList& servidores) { m_listServidores = servidores; }

// Signing in

quint16 ZCDlgServerConnect::doConectar() { return ErrorZatp::OK; }

void ZCDlgServerConnect::SetOcupado(bool ocupado)
{
    // The flag is set before the return, as it also guards attempts made from a page.
    m_conectando = ocupado;
    if (!m_pComboServidor)
        return;
    setControlesEnabled(!ocupado);
    m_pEditUsuario->setEnabled(!ocupado);
    m_pEditPassword->setEnabled(!ocupado);
    ActualizaConectar();
    // The bar may be gone by now, because reject deletes it during an attempt.
    if (m_pProgressBar)
        m_pProgressBar->setVisible(ocupado);
}

// Makes one attempt to sign in. The base accept, which closes the dialog, is called only after
// success; after a failure the dialog stays open for another try.
void ZCDlgServerConnect::accept()
{
    // Events run while it connects.
    if (m_conectando)
        return;
    // Traces of an earlier attempt must go first, or a previous reject would make this one count
    // as given up.
    m_abandonado = false;
    m_nErrorConnect = 0;
    m_szErrorConnect.clear();
    GetServer();
    GetUser();
    GetPassword();
    AseguraBarra();
    // Taken before the fields are disabled, since that moves the focus away. The guarded pointer
    // turns null if the widget is destroyed while events run.
    const QPointer<QWidget> conFoco = focusWidget();
    if (conFoco)
        conFoco->setAccessibleDescription({});
    SetOcupado(true);
    SetMensaje(tr("Conectando..."));
    auto* aplicacion = qobject_cast<ZCApplicationMap*>(GetApplication());
    // False means that the updater has done its work, and the program quits below instead of
    // connecting.
    const bool sigue = !aplicacion || aplicacion->CompruebaVersionExe(m_szServidor);
    // The 0 for a skipped connection is never read as success: both reasons for skipping return
    // before the error is tested.
    const quint16 error = sigue && !m_abandonado ? doConectar() : 0;
    SetOcupado(false);
    // The dialog was already closed by reject, so no message or focus change may follow. Releasing
    // the controls comes before this, which clears the busy flag on this way out too.
    if (m_abandonado)
        return;
    if (!sigue) {
        QCoreApplication::quit();
        return;
    }
    if (error == ErrorZatp::OK) {
        SetMensaje(tr("Conectado"));
        QDialog::accept();
        return;
    }

    // A page has no link for it.
    if (error == ErrorZatp::errorSocket && !m_pComboServidor && AceptaOtroCertificado(m_szServidor, this))
        return accept();

    if (m_pProgressBar)
        m_pProgressBar->setValue(0);
    // It went to the button that stayed enabled: Return would cancel.
    if (conFoco)
        conFoco->setFocus();
    const QString texto = tr("Error: %1").arg(TextoError(error));
    QApplication::beep();
    // With a page, the error is left in these two members instead of the message label.
    if (!m_pComboServidor) {
        m_nErrorConnect = error;
        m_szErrorConnect = texto;
        return;
    }
    SetMensaje(texto);
    // The keyboard goes to the field that probably needs correcting, and a wrong password is
    // selected so that typing replaces it. Other errors leave it where it was before the attempt.
    if (error == ErrorZatp::errorSocket) {
        m_pComboServidor->setFocus();
    } else if (error == ErrorZatp::errorUsuarioPassword) {
        m_pEditPassword->setFocus();
        m_pEditPassword->selectAll();
    }
    // A screen reader tells what becomes of the field that has the keyboard.
    if (QWidget* campo = focusWidget())
        campo->setAccessibleDescription(QTextDocumentFragment::fromHtml(texto).toPlainText());
}

// During an attempt, accept is still waiting further up the stack and finds m_abandonado set when
// its call returns. The flag is therefore set before anything is torn down, and the bar's pointer
// is cleared because SetOcupado will test it.
void ZCDlgServerConnect::reject()
{
    if (m_conectando) {
        // Whoever connects with the bar gives up when it is gone.
        m_abandonado = true;
        delete m_pProgressBar;
        m_pProgressBar = nullptr;
        ZCEsperaServidor::Abandona();
    }
    QDialog::reject();
}

// For a connection error the more specific causes come first: a certificate other than the
// accepted one, then an unknown one, then the general text. With a message label the result is
// rich text with a link, and the notice is escaped for it; a page gets plain words.
QString ZCDlgServerConnect::TextoError(quint16 nError) const
{
    switch (nError) {
    case ErrorZatp::errorSocket: {
        if (!ZCZatpBlockingSocket::GetAvisoCertificado(QUrl(m_szServidor)).isEmpty())
            return m_pLabelMensaje ? QObject::tr("<a href=\"%1\">No es el certificado que aceptó</a>")
                                         .arg(QLatin1String(linkErroresSsl))
                                   : QObject::tr("No es el certificado que aceptó");
        const QString aviso = AvisoCertificadoDesconocido(m_szServidor);
        if (aviso.isEmpty())
            return ZCApplicationMap::GetErrorConectar(nError, m_szServidor);
        return m_pLabelMensaje ? aviso.toHtmlEscaped() + QObject::tr(" <a href=\"%1\">Encontrados errores TLS/SSL</a>")
                                                             .arg(QLatin1String(linkErroresSsl))
                               : aviso;
    }
    default: {
        const QString error = ZCApplicationMap::GetErrorConectar(nError, m_szServidor);
        // The general phrase is used only when the application has no text for the error.
        return error.isEmpty() ? GetFraseEntrada(nError, m_szServidor) : error;
    }
    }
}

// Both kinds of certificate link lead here, so the test from TextoError is repeated to tell them
// apart. Clicks during an attempt are ignored. Once the user agrees, accept starts the whole
// attempt again.
void ZCDlgServerConnect::onLinkActivated(QString szLink)
{
    if (szLink != QLatin1String(linkErroresSsl) || m_conectando)
        return;
    const QUrl url(m_szServidor);
    if (!ZCZatpBlockingSocket::GetAvisoCertificado(url).isEmpty()) {
        if (AceptaOtroCertificado(m_szServidor, this))
            accept();
        return;
    }
    const ZCSslInfo* info = GetGestorEnganchesClient()->GetSslInfo(m_szServidor);
    // A copy taken before the question opens, so the exception is made for the certificate whose
    // errors were listed, whatever happens while the box waits.
    const QSslCertificate mostrado = info ? info->GetCertificado() : QSslCertificate();
    // Names in certificates come from the other side.
    const QString servidor = m_szServidor.toHtmlEscaped();
    QString texto = tr("Encontrados errores TLS/SSL en la conexión con %1:<ul>").arg(servidor);
    if (info) {
        for (const QSslError& error : info->GetErrores())
            texto += QLatin1String("<li>") + error.errorString().toHtmlEscaped() + QLatin1String("</li>");
    }
    texto += tr("</ul>¿Desea añadir una excepción de seguridad para el servidor %1?").arg(servidor);
    if (QMessageBox::warning(this, tr("Errores TLS/SSL"), texto, QMessageBox::Yes | QMessageBox::No) ==
        QMessageBox::Yes) {
        ZCZatpBlockingSocket::AddExcepcionSsl(url, mostrado);
        accept();
    }
}

#include "moc_ZCDlgServerConnect.cpp"
