/*
 * Puts the two questions of a network request to the user in modal boxes over the main window:
 * name and password, and whether to go on in spite of TLS errors. Both run an event loop of their
 * own until answered, so a caller must be ready to be entered again meanwhile.
 */
#include "devgui/web/PreguntasRed.h"

#include "basegui/app/ZCMainWindow.h"
#include "core/values/Espera.h"
#include "devgui/widgets/ZCUserPasswordDlg.h"

#include <QApplication>
#include <QAuthenticator>
#include <QMessageBox>
#include <QStyle>
#include <QUrl>

bool PreguntaCredenciales(const QString& mensaje, QAuthenticator* credenciales)
{
    QWidget* ventana = GetMainWindow();
    // Without a main window the application's style gives the icon, and the box has no parent.
    const QStyle* estilo = ventana ? ventana->style() : QApplication::style();
    ZCUserPasswordDlg dialogo(estilo->standardIcon(QStyle::SP_MessageBoxQuestion).pixmap(32, 32), mensaje, ventana);
    dialogo.setWindowFlags(Qt::Sheet);
    dialogo.setProperty(propiedadIrrumpe, true);
    if (dialogo.exec() != QDialog::Accepted)
        return false;
    credenciales->setUser(dialogo.GetUser());
    credenciales->setPassword(dialogo.GetPassword());
    return true;
}

bool PreguntaErroresTls(const QUrl& url, const QList<QSslError>& errores)
{
    QStringList textos;
    for (const QSslError& error : errores)
        textos.append(error.errorString());
    const QString texto = QCoreApplication::translate("ZCWebNetworkAccessManager",
                                                      "SSL Errores:\n\n%1\n\n%2\n\n¿Desea ignorar estos errores?")
                              .arg(url.toDisplayString(), textos.join(QLatin1Char('\n')));
    QMessageBox caja(QMessageBox::Warning, QCoreApplication::applicationName(), texto,
                     QMessageBox::Yes | QMessageBox::No, GetMainWindow());
    caja.setTextFormat(Qt::PlainText); // a certificate may hold markup
    // Only Yes lets the request go on; Enter pressed at once means No.
    caja.setDefaultButton(QMessageBox::No);
    return caja.exec() == QMessageBox::Yes;
}
