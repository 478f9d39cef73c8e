/*
 * Asks the user about a changed certificate and words the notice about an unknown one. Both look
 * up what the server has shown in the client's ZCSslInfo, and the accepted exceptions in
 * ZCZatpBlockingSocket.
 */
#include "devgui/shell/OtroCertificado.h"

#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSslInfo.h"
#include "core/protocol/ZCZatpBlockingSocket.h"

#include <QCoreApplication>
#include <QMessageBox>
#include <QUrl>

bool AceptaOtroCertificado(const QString& servidor, QWidget* padre)
{
    const QUrl url(servidor);
    const QString aviso = ZCZatpBlockingSocket::GetAvisoCertificado(url);
    if (aviso.isEmpty())
        return false;
    // What is accepted is what the message shows, whoever answers there meanwhile.
    const ZCSslInfo* info = GetGestorEnganchesClient()->GetSslInfo(servidor);
    // Copied before the question opens, because its event loop may let the stored information
    // change.
    const QSslCertificate mostrado = info ? info->GetCertificado() : QSslCertificate();
    // The exception is added only after a Yes, and its result is the one returned. No is the
    // default button.
    return QMessageBox::warning(padre, QCoreApplication::translate("ZCDlgServerConnect", "Otro certificado"),
                                aviso + "\n\n" +
                                    QCoreApplication::translate("ZCDlgServerConnect", "¿Desea aceptar el nuevo?"),
                                QMessageBox::Yes | QMessageBox::No, QMessageBox::No) == QMessageBox::Yes &&
           ZCZatpBlockingSocket::AddExcepcionSsl(url, mostrado);
}

QString AvisoCertificadoDesconocido(const QString& servidor)
{
    const ZCSslInfo* info = GetGestorEnganchesClient()->GetSslInfo(servidor);
    // With an exception already in place, the failure had another reason, so there is no notice.
    return info && !ZCZatpBlockingSocket::EsExcepcionSsl(QUrl(servidor)) ? info->GetAviso(servidor) : QString();
}
