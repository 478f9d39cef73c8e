/*
 * Holds what the web views have in common: one network manager with one cookie jar, one window of
 * downloads, the home address and the engine's global settings. The first two are made when first
 * asked for. The settings take effect only when LoadGlobalSettings runs, and until then the home
 * address is empty.
 */
#include "basegui/app/ZCMainWindow.h"
#include "devgui/web/motor/AjustesWeb.h"
#include "devgui/web/motor/ZCDownloadManagerDlg.h"
#include "devgui/web/motor/ZCNetworkCookieJar.h"
#include "devgui/web/motor/ZCWebNetworkAccessManager.h"
#include "devgui/web/motor/ZCWebViewMotor.h"

#include <QFont>
#include <QPointer>
#include <QWebSettings>

// What all views of the program share.

QUrl ZCWebViewMotor::m_urlHome;

QNetworkAccessManager* ZCWebViewMotor::GetNetworkAccessManager()
{
    // The static pointer is filled once, at the first call, and nothing here deletes the manager.
    // The manager owns the cookie jar.
    static ZCWebNetworkAccessManager* gestor = [] {
        auto* nuevo = new ZCWebNetworkAccessManager;
        nuevo->setCookieJar(new ZCNetworkCookieJar);
        return nuevo;
    }();
    return gestor;
}

ZCDownloadManagerDlg* ZCWebViewMotor::GetDownloadManager()
{
    // A QPointer becomes null when the window is destroyed, so the next call makes a new one
    // instead of returning a dangling pointer.
    static QPointer<ZCDownloadManagerDlg> descargas;
    if (!descargas)
        descargas = new ZCDownloadManagerDlg(GetMainWindow());
    return descargas;
}

void ZCWebViewMotor::LoadGlobalSettings()
{
    const QSettings ajustes = AjustesWeb();
    QWebSettings* motor = QWebSettings::globalSettings();
    const auto fuente = [&](QLatin1String clave, QWebSettings::FontFamily familia, QWebSettings::FontSize tamano) {
        const QVariant guardada = ajustes.value(clave);
        // A key that was never saved gives an invalid value, which cannot become a font; the
        // engine then keeps its own.
        if (!guardada.canConvert<QFont>())
            return;
        const auto valor = guardada.value<QFont>();
        motor->setFontFamily(familia, valor.family());
        // A font measured in pixels reports a point size of -1; then only the family is taken.
        if (valor.pointSize() > 0)
            motor->setFontSize(tamano, valor.pointSize());
    };
    fuente(ClaveWeb::fuenteNormal, QWebSettings::StandardFont, QWebSettings::DefaultFontSize);
    fuente(ClaveWeb::fuenteFija, QWebSettings::FixedFont, QWebSettings::DefaultFixedFontSize);
    const auto atributo = [&](QLatin1String clave, QWebSettings::WebAttribute cual, bool defecto) {
        motor->setAttribute(cual, ajustes.value(clave, defecto).toBool());
    };
    atributo(ClaveWeb::javascript, QWebSettings::JavascriptEnabled, true);
    atributo(ClaveWeb::java, QWebSettings::JavaEnabled, false);
    atributo(ClaveWeb::javascriptVentanas, QWebSettings::JavascriptCanOpenWindows, false);
    atributo(ClaveWeb::javascriptPortapapeles, QWebSettings::JavascriptCanAccessClipboard, false);
    atributo(ClaveWeb::plugins, QWebSettings::PluginsEnabled, true);
    m_urlHome = QUrl(ajustes.value(ClaveWeb::inicio, paginaDeInicioPorDefecto).toString());
}
