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
    QString enganche;
    QList<ZCSitio*> sitios;
    const quint16 error = GetGestorEnganchesClient()->RemotoDevConectar(m_szServidor, m_szUsuario, m_szPassword,
                                                                        enganche, sitios, m_pProgressBar);
    // The answer may come just after the user has given up.
    if (error == ErrorZatp::OK && m_abandonado) {
        GetGestorEnganchesClient()->RemotoDevDesconectar(m_szServidor, enganche, true);
    } else if (error == ErrorZatp::OK) {
        m_szSesion = enganche;
        GetEstibador()->SetSitiosDelServidor(m_szServidor, sitios);
    }
    qDeleteAll(sitios);
    return error;
}

#include "moc_ZCDlgServerConnectDev.cpp"
