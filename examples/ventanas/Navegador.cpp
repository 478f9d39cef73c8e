/*
 * Makes the windows of the browser: downloads, cookies and their exceptions, three pages of the
 * configuration, and the properties of an image. Those that work with settings first call
 * UsaAjustesDeMuestra, which sends QSettings to a temporary folder, and then put sample data where
 * the dialog will find it. Objects handed to a dialog by pointer are static, so they are still
 * there after the function has returned.
 */
#include "examples/ventanas/Ventanas.h"

#include "devgui/editors/inspector/ZCDlgPropertyImage.h"
#include "devgui/web/motor/AjustesWeb.h"
#include "devgui/web/motor/ZCCookieDlg.h"
#include "devgui/web/motor/ZCDownloadManagerDlg.h"
#include "devgui/web/motor/ZCNetworkCookieJar.h"
#include "devgui/web/motor/ZCWebConfigDlg.h"

#include "core/model/ZCImagen.h"

#include <QDateTime>
#include <QTabWidget>
#include <QTemporaryDir>

// The windows of the browser, with settings of their own: those of the user stay as they are.

static void UsaAjustesDeMuestra()
{
    // Static, because QTemporaryDir deletes its folder when destroyed; this way it lasts as long
    // as the process. The path counts only for QSettings objects created after setPath, so this
    // function must run before any of them is made.
    static const QTemporaryDir carpeta;
    QSettings::setPath(QSettings::NativeFormat, QSettings::UserScope, carpeta.path());
}

static QWidget* Descargas()
{
    UsaAjustesDeMuestra();
    {
        // The inner block ends before the dialog is created: the destructor of QSettings writes
        // what is pending, so the entries are already stored by then.
        QSettings ajustes = AjustesWeb();
        ajustes.beginGroup(ClaveWeb::descargas);
        const char* const ficheros[] = {"tarifa de cafés 2026.pdf", "albaranes.csv", "catálogo.zip"};
        for (int i = 0; i < 3; ++i) {
            const QString clave = QStringLiteral("download_%1_").arg(i);
            ajustes.setValue(clave + "url", QUrl("https://www.example.com/fichero"));
            ajustes.setValue(clave + "location", QString("/tmp/") + QString::fromUtf8(ficheros[i]));
            // Only the second file, albaranes.csv, is left unfinished. Its keys are
            // download_1_url, download_1_location and download_1_done.
            ajustes.setValue(clave + "done", i != 1);
        }
    }
    return new ZCDownloadManagerDlg(nullptr);
}

static ZCNetworkCookieJar* Tarro()
{
    UsaAjustesDeMuestra();
    // Both cookie dialogs share this one jar. Its contents are set again on every call, so the
    // cookies expire 30 days after the latest one.
    static ZCNetworkCookieJar tarro;
    QList<QNetworkCookie> cookies;
    for (const char* sitio : {"www.example.com", "tienda.example.com", ".correo.example.org"}) {
        QNetworkCookie cookie("sesion", "8f14e45fceea167a5a36dedd4bea2543");
        cookie.setDomain(QString::fromLatin1(sitio));
        cookie.setPath(QStringLiteral("/"));
        // Without an expiration date these would be session cookies.
        cookie.setExpirationDate(QDateTime::currentDateTime().addDays(30));
        cookies.append(cookie);
    }
    tarro.SetCookies(cookies);
    tarro.setAllowedCookies({QStringLiteral("tienda.example.com"), QStringLiteral("www.example.com")});
    tarro.setBlockedCookies({QStringLiteral("anuncios.example.net")});
    return &tarro;
}

static QWidget* Configuracion(int pagina)
{
    UsaAjustesDeMuestra();
    auto* dialogo = new ZCWebConfigDlg(QUrl("https://www.example.com/"), nullptr);
    // The dialog must contain a QTabWidget, since the result of findChild is used without a test;
    // pagina counts from 0.
    dialogo->findChild<QTabWidget*>()->setCurrentIndex(pagina);
    return dialogo;
}

static QWidget* PropiedadesDeImagen()
{
    // The lambda runs once, on the first call, and later calls reuse the same image.
    static ZCImagen imagen([] {
        QImage verde(64, 48, QImage::Format_ARGB32);
        verde.fill(QColor(60, 140, 90));
        return verde;
    }());
    return new ZCDlgPropertyImage(&imagen, nullptr);
}

void VentanasNavegador(ListaVentanas& ventanas)
{
    ventanas << Ventana{"web_descargas", "Descargas", Descargas}
             << Ventana{"web_cookies", "Cookies", [] { return new ZCCookieDlg(Tarro(), nullptr); }}
             << Ventana{"web_excepciones", "Excepciones de cookies",
                        [] { return new ZCCookieExceptionsDlg(Tarro(), nullptr); }}
             << Ventana{"web_configuracion", "Configuración del navegador", [] { return Configuracion(0); }}
             << Ventana{"web_apariencia", "Configuración del navegador: apariencia", [] { return Configuracion(1); }}
             << Ventana{"web_privacidad", "Configuración del navegador: privacidad", [] { return Configuracion(2); }}
             << Ventana{"propiedades_imagen", "Propiedades de una imagen", PropiedadesDeImagen};
}
