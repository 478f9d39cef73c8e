/*
 * Switches the languages of the program, and closes its windows in order when a signal asks it to
 * end. LoadSettings picks a locale and hands it to SetCurrentLocale; a solution may later change
 * the locale of its texts alone. A signal only writes a byte to a pipe, and the event loop reads
 * it and does the closing, one window at a time.
 */
#include "devgui/shell/ZCApplicationMap.h"

#include "basegui/app/ZCSettings.h"
#include "core/formula/ZCCalculador.h"
#include "core/model/ZCMapCaja.h"
#include "core/process/ZCProcesador.h"
#include "core/values/Imagenes.h"
#include "core/values/ZCStringsMapIdiomas.h"
#include "core/values/ZCTraductorApp.h"
#include "devgui/pickers/ZCPortaPapelesMap.h"
#include "devgui/shell/ZCEsperaServidor.h"

#include <QApplication>
#include <QIcon>
#include <QNetworkReply>
#include <QPixmap>
#include <QPointer>
#include <QSocketNotifier>
#include <QTimer>
#include <QTranslator>
#include <QWidget>

#include <algorithm>
#include <csignal>

#include <fcntl.h>
#include <unistd.h>

namespace {

const char* const claveLocale = "Locale";
const char* const claveLocaleSistema = "IsTheSystemLocale";

bool TieneIdioma(const QList<QLocale>& idiomas, const QLocale& buscado)
{
    return std::any_of(idiomas.begin(), idiomas.end(),
                       [&](const QLocale& idioma) { return idioma.language() == buscado.language(); });
}

constexpr int senalesDeFin[] = {SIGINT, SIGTERM, SIGHUP};
// Read end and write end, -1 until opened. They are global because a signal handler is given
// nothing but the number.
int tuberiaSenal[2] = {-1, -1};

// This may interrupt the program anywhere, so it keeps to calls that are allowed in a handler. The
// default effect is put back first: a second signal ends the program even when the event loop is
// stuck.
void AlLlegarSenal(int)
{
    for (const int senal : senalesDeFin)
        std::signal(senal, SIG_DFL);
    const char una = 0;
    [[maybe_unused]] const auto escrita = ::write(tuberiaSenal[1], &una, 1);
}

void EscuchaSenales()
{
    for (const int senal : senalesDeFin)
        std::signal(senal, &AlLlegarSenal);
}

/// What lies over the window first. Work that shows how far it has got is not cut off.
void CierraEnOrden(QWidget* ventana)
{
    // Each round closes one modal window and comes back through the event loop, so that its caller
    // can return first. With two dialogs open, the third round closes `ventana`. Shown progress is
    // looked at again after 200 ms. A dialog that refuses ends the rounds, and the signals are
    // listened to again. `vive` is needed because closing may delete the window.
    ZCEsperaServidor::Despues(ventana, [ventana, vive = QPointer<QWidget>(ventana)] {
        constexpr int msTrabajo = 200;
        QWidget* encima = QApplication::activeModalWidget();
        const bool trabaja = ZCEsperaServidor::TieneProgreso(encima);
        if (trabaja || (encima && encima->close())) {
            QTimer::singleShot(trabaja ? msTrabajo : 0, ventana, [ventana] { CierraEnOrden(ventana); });
            return;
        }
        if (!encima)
            ventana->close();
        if (vive && vive->isVisible()) // somebody has thought better of it
            EscuchaSenales();
    });
}

} // namespace

void ZCApplicationMap::CierraConSenal(QWidget* ventana)
{
    // The pipe is opened once and kept for later calls. Not blocking, it cannot hold up the
    // handler when full, and programs started from here do not inherit it. If it fails, the
    // signals keep their usual effect.
    if (tuberiaSenal[0] < 0 && ::pipe2(tuberiaSenal, O_CLOEXEC | O_NONBLOCK))
        return;
    auto* aviso = new QSocketNotifier(tuberiaSenal[0], QSocketNotifier::Read, ventana);
    connect(aviso, &QSocketNotifier::activated, ventana, [ventana] {
        char una = 0;
        if (::read(tuberiaSenal[0], &una, 1) == 1)
            CierraEnOrden(ventana);
    });
    // Only now, since the handler writes to the pipe.
    EscuchaSenales();
    // Whoever has started the program may have kept them for himself.
    sigset_t senales;
    sigemptyset(&senales);
    for (const int senal : senalesDeFin)
        sigaddset(&senales, senal);
    pthread_sigmask(SIG_UNBLOCK, &senales, nullptr);
}

ZCApplicationMap::ZCApplicationMap(const QString& nombre)
    : ZCApplication(nombre), m_pTraductor(new ZCTraductorApp), m_pPortaPapeles(new ZCPortaPapelesMap),
      m_traductorLogin(new QTranslator(this))
{
    m_pTraductor->SetPathFicherosIdiomas(QCoreApplication::applicationDirPath());
    m_pTraductor->AddLibrerias({ZCTraductorApp::QtBase, ZCTraductorApp::QtScript, ZCTraductorApp::QtDeclarative,
                                ZCTraductorApp::QtXmlPatterns, ZCTraductorApp::ZCLBasica, ZCTraductorApp::ZCLGui,
                                ZCTraductorApp::ZCLGuiMap});
    ZCCalculador::Init();
    ZCEsperaServidor::Instala();
    QCoreApplication::setOrganizationName(QStringLiteral("Zintra"));
    QCoreApplication::setApplicationName(nombre);
    QCoreApplication::setApplicationVersion(QStringLiteral("7.0"));
    LeePersonalizacionLogin();
}

ZCApplicationMap::~ZCApplicationMap()
{
    ZCProcesador::destroyDebugger();
    delete m_pPortaPapeles;
    delete m_pTraductor;
}

bool ZCApplicationMap::SetCurrentLocale(const QLocale& locale, bool isTheSystemLocale)
{
    m_bIsTheSystemLocale = isTheSystemLocale;
    // The first that succeeds ends the chain: the locale asked for, the system's, Spanish. The
    // second is skipped when the system's was the one asked for.
    const bool traducido = m_pTraductor->SetCurrentLocale(locale) ||
                           (!isTheSystemLocale && m_pTraductor->SetCurrentLocale(QLocale::system())) ||
                           m_pTraductor->SetCurrentLocale(QLocale(QLocale::Spanish, QLocale::AnyCountry));
    // The login page may speak a language that the program does not.
    QCoreApplication::removeTranslator(m_traductorLogin);
    // For es_ES this looks for "Login_es_es", and Qt then tries shorter names such as "Login_es".
    // When none loads, the translator stays removed.
    if (m_traductorLogin->load(QLatin1String("Login_") + locale.name().toLower(),
                               QStringLiteral(":/Resources/LoginQML")))
        QCoreApplication::installTranslator(m_traductorLogin);
    QLocale::setDefault(locale);
    ZCStringsMapIdiomas::m_localeCurrent = locale;
    emit currentLocaleChange(locale);
    return traducido;
}

void ZCApplicationMap::SetIdiomasCaja(const ZCMapCaja* pCaja)
{
    if (!pCaja)
        return;
    m_pTraductor->SetIdiomasDisponibles(pCaja->GetIdiomas());
    CompruebaIdiomasCaja(pCaja);
}

void ZCApplicationMap::CompruebaIdiomasCaja(const ZCMapCaja* pCaja)
{
    if (!pCaja)
        return;
    const QList<QLocale> idiomas = pCaja->GetIdiomas();
    // A reference: assigning to it changes the language of the solution's texts, while Qt's
    // default locale and the program's translations stay.
    QLocale& actual = ZCStringsMapIdiomas::m_localeCurrent;
    // Only the language is compared, so es_MX is content with a solution in es_ES. Otherwise the
    // system's language is taken if offered, else the first of the list.
    if (idiomas.isEmpty() || TieneIdioma(idiomas, actual))
        return;
    const QLocale sistema = QLocale::system();
    actual = TieneIdioma(idiomas, sistema) ? sistema : idiomas.first();
}

void ZCApplicationMap::SaveSettingsIdiomas(const QLocale& locale, bool isTheSystemLocale)
{
    ZCSettings ajustes;
    ajustes.setValue(claveLocale, locale.name());
    ajustes.setValue(claveLocaleSistema, isTheSystemLocale);
    m_bIdiomasGuardados = true;
}

void ZCApplicationMap::LoadSettings()
{
    ZCApplication::LoadSettings();
    QString locale = m_szLoginLocale;
    bool delSistema = locale.isEmpty();
    // Null and empty differ: null asks the settings, empty means the system's locale, and "ca" is
    // taken as it is. Without saved settings `m_bIsTheSystemLocale` decides.
    if (locale.isNull()) {
        const ZCSettings ajustes;
        locale = ajustes.value(claveLocale).toString();
        delSistema = ajustes.value(claveLocaleSistema, m_bIsTheSystemLocale).toBool();
    }
    SetCurrentLocale(delSistema ? QLocale::system() : QLocale(locale), delSistema);
}

void ZCApplicationMap::SaveSettings() { ZCApplication::SaveSettings(); }

void ZCApplicationMap::OnDownloadFinishedWindowIcon(QNetworkReply* pReply)
{
    // A failed download or bytes that are no image give a null image, and the present icon stays.
    const QImage icono = pReply->error() == QNetworkReply::NoError ? ImagenDeBytes(pReply->readAll()) : QImage();
    if (!icono.isNull())
        QApplication::setWindowIcon(QIcon(QPixmap::fromImage(icono)));
    // The reply may still be at work on the signal that led here, so it is deleted later.
    pReply->deleteLater();
}

#include "moc_ZCApplicationMap.cpp"
