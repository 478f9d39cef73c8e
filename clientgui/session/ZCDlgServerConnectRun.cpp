/*
 * Lets the end user sign in and opens a run session with the chosen server. The function at the
 * end fills the dialog, shows it modally and hands out the session identifier that doConectar has
 * stored in it.
 */
#include "clientgui/session/ZCDlgServerConnectRun.h"

#include "basegui/app/ZCMainWindow.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Espera.h"

#include <QCoreApplication>

ZCDlgServerConnectRun::ZCDlgServerConnectRun(const QString& szServidor, const QString& szUsuario, QWidget* parent)
    : ZCDlgServerConnect(QCoreApplication::applicationName(), szServidor, szUsuario, parent)
{
}

quint16 ZCDlgServerConnectRun::doConectar()
{
    QString enganche;
    const quint16 error = GetGestorEnganchesClient()->RemotoRunConectar(m_szServidor, m_szUsuario, m_szPassword,
                                                                        enganche, m_pProgressBar);
    // The answer may come just after the user has given up.
    if (error == ErrorZatp::OK && m_abandonado)
        GetGestorEnganchesClient()->RemotoRunDesconectar(m_szServidor, enganche, true);
    else if (error == ErrorZatp::OK)
        m_szSesion = enganche;
    // After giving up the code is still OK, but m_szSesion has not been set: the session just
    // opened has been closed again with its own identifier.
    return error;
}

bool Dlg_And_RemotoRunConectarEnganche(QString& szServidor, QString& szUsuario, QString& szEnganche,
                                       const QString& mensaje)
{
    ZCDlgServerConnectRun dialogo(szServidor, szUsuario, GetMainWindow());
    QStringList servidores;
    GetGestorEnganchesClient()->GetServidores(servidores);
    dialogo.SetServidores(servidores);
    dialogo.SetMensaje(mensaje);
    // Set to true only for a dialog that carries a message, so one opened without a reason to tell
    // has it false.
    dialogo.setProperty(propiedadIrrumpe, !mensaje.isEmpty());
    if (dialogo.exec() != QDialog::Accepted)
        return false;
    szServidor = dialogo.GetServer();
    szUsuario = dialogo.GetUser();
    szEnganche = dialogo.m_szSesion;
    return true;
}

#include "moc_ZCDlgServerConnectRun.cpp"
