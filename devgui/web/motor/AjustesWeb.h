#pragma once

#include <QSettings>
#include <QStandardPaths>
#include <QUrl>

// The settings of the browser. Those of pages and downloads belong to all programs of a user, cookies to each program.

inline QSettings AjustesWeb() { return QSettings(QStringLiteral("Zintra"), QStringLiteral("WebBrowser")); }

namespace ClaveWeb {
constexpr QLatin1String inicio("general/home");
constexpr QLatin1String fuenteNormal("websettings/standardFont");
constexpr QLatin1String fuenteFija("websettings/fixedFont");
constexpr QLatin1String javascript("websettings/enableJavascript");
constexpr QLatin1String java("websettings/enableJava");
constexpr QLatin1String plugins("websettings/enablePlugins");
constexpr QLatin1String javascriptVentanas("websettings/enableJavascriptOpenWindows");
constexpr QLatin1String javascriptPortapapeles("websettings/enableJavascriptClipboard");
constexpr QLatin1String descargas("downloadmanager");
constexpr QLatin1String carpetaDescargas("downloadmanager/downloadDirectory");
constexpr QLatin1String aceptarCookies("cookies/acceptCookies");
constexpr QLatin1String guardarCookies("cookies/keepCookiesUntil");
} // namespace ClaveWeb

constexpr QLatin1String paginaDeInicioPorDefecto("about:blank");

/// Where downloads go; the desktop when nothing has been chosen.
inline QString GetCarpetaDescargas()
{
    const QString carpeta = AjustesWeb().value(ClaveWeb::carpetaDescargas).toString();
    return carpeta.isEmpty() ? QStandardPaths::writableLocation(QStandardPaths::DesktopLocation) : carpeta;
}
