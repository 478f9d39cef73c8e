#include "devgui/web/ZCWebView.h"

#include "core/values/ZCNetworkAccessManager.h"

#include <QFont>
#include <QNetworkCookieJar>
#include <QSettings>
#include <QWebSettings>

// What all views of the program share.

QUrl ZCWebView::m_urlHome;

QNetworkAccessManager* ZCWebView::GetNetworkAccessManager()
{
    static ZCNetworkAccessManager* gestor = [] {
        auto* nuevo = new ZCNetworkAccessManager;
        nuevo->setCookieJar(new QNetworkCookieJar);
        return nuevo;
    }();
    return gestor;
}

QUrl ZCWebView::GeneraUrlOk(const QString& texto)
{
    QUrl url(texto, QUrl::TolerantMode);
    if (url.scheme().isEmpty())
        url.setScheme(QStringLiteral("http"));
    if (!url.host().isEmpty())
        return url;
    const QString esquema = url.scheme();
    url.setScheme(QString());
    url = QUrl(QStringLiteral("//") + url.toString(), QUrl::TolerantMode);
    url.setScheme(esquema);
    return url;
}

void ZCWebView::LoadGlobalSettings()
{
    QSettings ajustes(QStringLiteral("Zintra"), QStringLiteral("WebBrowser"));
    QWebSettings* motor = QWebSettings::globalSettings();
    ajustes.beginGroup(QStringLiteral("websettings"));
    const auto fuente = [&](const char* clave, QWebSettings::FontFamily familia, QWebSettings::FontSize tamano) {
        if (!ajustes.contains(QLatin1String(clave)))
            return;
        const QFont valor = ajustes.value(QLatin1String(clave)).value<QFont>();
        motor->setFontFamily(familia, valor.family());
        motor->setFontSize(tamano, valor.pointSize());
    };
    fuente("standardFont", QWebSettings::StandardFont, QWebSettings::DefaultFontSize);
    fuente("fixedFont", QWebSettings::FixedFont, QWebSettings::DefaultFixedFontSize);
    const auto atributo = [&](const char* clave, QWebSettings::WebAttribute cual, bool defecto) {
        motor->setAttribute(cual, ajustes.value(QLatin1String(clave), defecto).toBool());
    };
    atributo("enableJavascript", QWebSettings::JavascriptEnabled, true);
    atributo("enableJava", QWebSettings::JavaEnabled, false);
    atributo("enableJavascriptOpenWindows", QWebSettings::JavascriptCanOpenWindows, false);
    atributo("enableJavascriptClipboard", QWebSettings::JavascriptCanAccessClipboard, false);
    atributo("enablePlugins", QWebSettings::PluginsEnabled, true);
    ajustes.endGroup();
    m_urlHome = QUrl(ajustes.value(QStringLiteral("general/home"), tr("about:blank")).toString());
}
