#include "programs/zdevelop/ZCDlgServerConnectDev.h"

#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"

#include <QCoreApplication>

ZCDlgServerConnectDev::ZCDlgServerConnectDev(const QString& servidor, const QString& usuario, QWidget* parent)
    : ZCDlgServerConnect(QCoreApplication::applicationName(), servidor, usuario, parent)
{
}

quint16 ZCDlgServerConnectDev::doConectar()
{
    auto* sesiones = GetGestorEnganchesClient();
    const ZCEngancheClient antes = sesiones->GetEnganche(m_szServidor);
    QString enganche;
    QList<ZCSitio*> sitios;
    const quint16 error =
        sesiones->RemotoDevConectar(m_szServidor, m_szUsuario, m_szPassword, enganche, sitios, m_pProgressBar);
    // The answer may come just after the user has given up: he goes on in the session that he had.
    if (error == ErrorZatp::OK && m_abandonado) {
        sesiones->RemotoDevDesconectar(m_szServidor, enganche, true);
        if (antes.m_bConectado) {
            sesiones->NewEnganche(m_szServidor, antes.m_sUsuario, antes.m_sEnganche);
            sesiones->SetPassword(m_szServidor, antes.m_sPassword);
            sesiones->SetConectado(m_szServidor);
        }
    } else if (error == ErrorZatp::OK) {
        // It would keep the locks of his projects from him.
        if (antes.m_bConectado)
            sesiones->RemotoDevDesconectar(m_szServidor, antes.m_sEnganche, true);
        m_szSesion = enganche;
        GetEstibador()->SetSitiosDelServidor(m_szServidor, sitios);
    }
    qDeleteAll(sitios);
    return error;
}

#include "moc_ZCDlgServerConnectDev.cpp"
