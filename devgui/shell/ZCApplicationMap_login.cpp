/*
 * Fills the members that say how the login window looks, for two programs only. The sources are
 * asked in falling order of rank, and the later ones touch only a string that is still null, so
 * null means not given and empty means given as nothing. The window icon is then requested without
 * waiting for it.
 */
#include "devgui/shell/ZCApplicationMap.h"

#include "basegui/app/ZCSettings.h"
#include "core/values/ZCNetworkAccessManager.h"

#include <QCoreApplication>
#include <QFile>
#include <QNetworkReply>
#include <QUrl>

// How the login window looks: command line first, then the files beside the program, then the settings.

void ZCApplicationMap::LeePersonalizacionLogin()
{
    const QString programa = QCoreApplication::applicationName();
    if (programa != QLatin1String("zClient") && programa != QLatin1String("zWebClient"))
        return;

    struct Opcion
    {
        const char* larga;
        const char* corta;
        const char* clave; ///< in the settings
        // A reference to the member itself, so a write through the const table below reaches the
        // application object.
        QString& texto;
    };
    const Opcion opciones[] = {
        {"/loginTitle=", "/lt=", "Title", m_szLoginTitle},
        {"/loginImage=", "/li=", "Image", m_szLoginImage},
        {"/loginImagePosition=", "/lip=", "ImagePosition", m_szLoginImagePosition},
        {"/loginWindowIcon=", "/lwi=", "WindowIcon", m_szLoginWindowIcon},
        {"/loginQmlLogin=", "/lql=", "QmlLogin", m_szLoginQmlLogin},
        {"/loginLocale=", "/llo=", nullptr, m_szLoginLocale},
    };
    const QStringList argumentos = QCoreApplication::arguments();
    for (const QString& argumento : argumentos) {
        for (const Opcion& opcion : opciones) {
            // The short name is tried only when the long one has not matched.
            CheckArg(QLatin1String(opcion.larga), argumento, opcion.texto) ||
                CheckArg(QLatin1String(opcion.corta), argumento, opcion.texto);
        }
    }

    // Login.json only selects the page built into the resources, and a Login.qml in the same
    // folder wins over it.
    if (m_szLoginQmlLogin.isNull()) {
        const QString carpeta = QCoreApplication::applicationDirPath();
        if (QFile::exists(carpeta + QLatin1String("/Login.qml")))
            m_szLoginQmlLogin = carpeta + QLatin1String("/Login.qml");
        else if (QFile::exists(carpeta + QLatin1String("/Login.json")))
            m_szLoginQmlLogin = QStringLiteral("qrc:/Resources/LoginQML/Login.qml");
    }

    const ZCSettings ajustes(QStringLiteral("Login"));
    for (const Opcion& opcion : opciones) {
        // The locale has no key, so it can come from the command line only.
        if (opcion.clave && opcion.texto.isNull() && ajustes.contains(QLatin1String(opcion.clave))) {
            opcion.texto = ajustes.value(QLatin1String(opcion.clave)).toString();
            // A stored value that reads as null becomes non-null, since later code takes null for
            // not given.
            if (opcion.texto.isNull())
                opcion.texto = QLatin1String("");
        }
    }

    if (!m_szLoginWindowIcon.isNull()) {
        auto* manager = new ZCNetworkAccessManager(this);
        connect(manager, &QNetworkAccessManager::finished, this, &ZCApplicationMap::OnDownloadFinishedWindowIcon);
        manager->get(QNetworkRequest(QUrl::fromUserInput(m_szLoginWindowIcon)));
    }
}
