/*
 * Holds what the views share: one network manager with its cookies, one download window, the home
 * page and the engine's global settings. The first two are made on first use. LoadGlobalSettings
 * copies the stored settings into the engine and m_urlHome, so a changed setting counts only after
 * it has run again. GeneraUrlOk stands apart and turns typed text into an address.
 */
#include "basegui/app/ZCMainWindow.h"
#include "devgui/web/AjustesWeb.h"
#include "devgui/web/ZCDownloadManagerDlg.h"
#include "devgui/web/ZCNetworkCookieJar.h"
#include "devgui/web/ZCWebNetworkAccessManager.h"
#include "devgui/web/ZCWebView.h"

#include <QFont>
#include <QPointer>
#include <QWebSettings>

// What all views of the program share.

QUrl ZCWebView::m_urlHome;

QNetworkAccessManager* ZCWebView::GetNetworkAccessManager()
{
    // Without a parent and never deleted here, so views may come and go; the manager takes over
    // the cookie jar.
    static ZCWebNetworkAccessManager* gestor = [] {
        auto* nuevo = new ZCWebNetworkAccessManager;
        nuevo->setCookieJar(new ZCNetworkCookieJar);
        return nuevo;
    }();
    return gestor;
}

ZCDownloadManagerDlg* ZCWebView::GetDownloadManager()
{
    // The main window deletes the dialog with itself; the pointer then reads null and the next
    // call makes another.
    static QPointer<ZCDownloadManagerDlg> descargas;
    if (!descargas)
        descargas = new ZCDownloadManagerDlg(GetMainWindow());
    return descargas;
}

QUrl ZCWebView::GeneraUrlOk(const QString& escrito)
{
    const QString texto = escrito.trimmed();
    QUrl url(texto, QUrl::TolerantMode);
    // "servidor:8080/x" reads as a scheme, which no address of ours has.
    const QString trasDosPuntos = texto.section(QLatin1Char(':'), 1).section(QLatin1Char('/'), 0, 0);
    bool esPuerto = false;
    // In "servidor:8080/x" what follows the colon up to the slash is 8080, so http is put in
    // front. A number above 65535 does not pass as a port.
    trasDosPuntos.toUShort(&esPuerto);
    if (esPuerto && !texto.contains(QLatin1String("://")))
        return QUrl(QLatin1String("http://") + texto, QUrl::TolerantMode);
    if (url.scheme().isEmpty())
        return QUrl(QLatin1String("http://") + texto, QUrl::TolerantMode);
    static const QStringList sinAnfitrion = {QStringLiteral("file"), QStringLiteral("qrc"), QStringLiteral("about"),
                                             QStringLiteral("data"), QStringLiteral("javascript")};
    if (!url.host().isEmpty() || sinAnfitrion.contains(url.scheme()))
        return url;
    const QString esquema = url.scheme();
    // "http:servidor/x" loses its scheme, gets two slashes so that "servidor" becomes the host,
    // and has the scheme put back.
    url.setScheme(QString());
    url = QUrl(QStringLiteral("//") + url.toString(), QUrl::TolerantMode);
    url.setScheme(esquema);
    return url;
}

void ZCWebView::LoadGlobalSettings()
{
    const QSettings ajustes = AjustesWeb();
    QWebSettings* motor = QWebSettings::globalSettings();
    const auto fuente = [&](QLatin1String clave, QWebSettings::FontFamily familia, QWebSettings::FontSize tamano) {
        const QVariant guardada = ajustes.value(clave);
        // With nothing stored the engine keeps its own font.
        if (!guardada.canConvert<QFont>())
            return;
        const auto valor = guardada.value<QFont>();
        motor->setFontFamily(familia, valor.family());
        // A font sized in pixels has a point size of -1.
        if (valor.pointSize() > 0)
            motor->setFontSize(tamano, valor.pointSize());
    };
    fuente(ClaveWeb::fuenteNormal, QWebSettings::StandardFont, QWebSettings::DefaultFontSize);
    fuente(ClaveWeb::fuenteFija, QWebSettings::FixedFont, QWebSettings::DefaultFixedFontSize);
    const auto atributo = [&](QLatin1String clave, QWebSettings::WebAttribute cual, bool defecto) {
        // The default counts only while nothing is stored under the key.
        motor->setAttribute(cual, ajustes.value(clave, defecto).toBool());
    };
    atributo(ClaveWeb::javascript, QWebSettings::JavascriptEnabled, true);
    atributo(ClaveWeb::java, QWebSettings::JavaEnabled, false);
    atributo(ClaveWeb::javascriptVentanas, QWebSettings::JavascriptCanOpenWindows, false);
    atributo(ClaveWeb::javascriptPortapapeles, QWebSettings::JavascriptCanAccessClipboard, false);
    atributo(ClaveWeb::plugins, QWebSettings::PluginsEnabled, true);
    m_urlHome = QUrl(ajustes.value(ClaveWeb::inicio, paginaDeInicioPorDefecto).toString());
}
