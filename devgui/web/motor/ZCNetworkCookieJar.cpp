/*
 * Keeps the browser's cookies in the base class while the program runs, and in an INI file between
 * runs. load() does its work once: it reads the cookies and the host lists from that file, then
 * the two policies from the web settings. Changes are reported to m_guarda, which calls save()
 * some seconds later, or at once from Termina. An arriving cookie first passes PuedeDejar, which
 * judges the host, and then Guarda, which adjusts and stores the cookie itself.
 */
#include "devgui/web/motor/ZCNetworkCookieJar.h"

#include "devgui/web/motor/AjustesWeb.h"
#include "devgui/web/motor/ZCWebAutoSaver.h"

#include <QCoreApplication>
#include <QDataStream>
#include <QDateTime>
#include <QDebug>
#include <QDir>
#include <QFile>
#include <QMetaEnum>
#include <QWebSettings>

#include <algorithm>

// Written ahead of the list. A list that carries another number is read as empty, so change it
// together with the format.
constexpr qint32 VersionListaCookies = 23;
constexpr int DiasDeLimite = 90;

QDataStream& operator<<(QDataStream& s, const QList<QNetworkCookie>& cookies)
{
    s << VersionListaCookies << qint32(cookies.size());
    for (const QNetworkCookie& cookie : cookies)
        s << cookie.toRawForm();
    return s;
}

// Leaves the list empty if the version differs. An entry that cannot be parsed is skipped with a
// warning, and the rest is still read.
QDataStream& operator>>(QDataStream& s, QList<QNetworkCookie>& cookies)
{
    cookies.clear();
    qint32 version = 0;
    quint32 cuantas = 0;
    s >> version >> cuantas;
    if (version != VersionListaCookies)
        return s;
    // The count comes from the file, so the end of the data stops the loop too: a count of 500
    // with 3 cookies behind it gives 3.
    for (quint32 i = 0; i < cuantas && !s.atEnd(); ++i) {
        QByteArray texto;
        s >> texto;
        const QList<QNetworkCookie> leidas = QNetworkCookie::parseCookies(texto);
        if (leidas.isEmpty() && !texto.isEmpty())
            qWarning("CookieJar: Unable to parse saved cookie:"); // not the text: it signs in
        cookies += leidas;
    }
    return s;
}

static QString GetFicheroCookies()
{
    QString carpeta = QStandardPaths::writableLocation(QStandardPaths::AppDataLocation);
    if (carpeta.isEmpty())
        carpeta = QDir::homePath() + QLatin1String("/.") + QCoreApplication::applicationName();
    return carpeta + QLatin1String("/cookies.ini");
}

static bool EsNavegacionPrivada()
{
    return QWebSettings::globalSettings()->testAttribute(QWebSettings::PrivateBrowsingEnabled);
}

// Policies are stored by the name of their enumerator, so a saved one keeps its meaning if the
// values are renumbered. A missing or unknown name gives porDefecto. E has to be declared with
// Q_ENUM.
template<class E>
static E PoliticaDe(const QVariant& nombre, E porDefecto)
{
    bool hay = false;
    const int valor = QMetaEnum::fromType<E>().keyToValue(nombre.toByteArray().constData(), &hay);
    return hay ? E(valor) : porDefecto;
}

template<class E>
static QString NombreDePolitica(E valor)
{
    return QString::fromLatin1(QMetaEnum::fromType<E>().valueToKey(valor));
}

ZCNetworkCookieJar::ZCNetworkCookieJar(QObject* parent) : QNetworkCookieJar(parent), m_guarda(new ZCWebAutoSaver(this))
{
    // The manager that owns it is never destroyed.
    connect(qApp, &QCoreApplication::aboutToQuit, this, &ZCNetworkCookieJar::Termina);
}

// Has to happen in this body, while the object is still a ZCNetworkCookieJar: m_guarda finds
// save() by name in its parent, and is itself deleted later by ~QObject.
ZCNetworkCookieJar::~ZCNetworkCookieJar() { Termina(); }

void ZCNetworkCookieJar::Termina()
{
    if (m_conserva == KeepUntilExit)
        clear(); // also those that this program has never read
    // Does not wait for the timer, which needs a running event loop to fire.
    m_guarda->saveIfNeccessary();
}

// Reading and writing

void ZCNetworkCookieJar::load()
{
    if (m_leidas)
        return;
    // QSettings keeps the list as a serialized QVariant; without the stream operators registered
    // first, value() could not rebuild it.
    qRegisterMetaTypeStreamOperators<QList<QNetworkCookie>>("QList<QNetworkCookie>");
    QSettings fichero(GetFicheroCookies(), QSettings::IniFormat);
    setAllCookies(fichero.value(QStringLiteral("cookies")).value<QList<QNetworkCookie>>());
    fichero.beginGroup(QStringLiteral("Exceptions"));
    const auto lista = [&](const char* clave) {
        QStringList anfitriones = fichero.value(QLatin1String(clave)).toStringList();
        // PuedeDejar looks hosts up by binary search, so each list must be sorted, also if the
        // file was edited by hand.
        anfitriones.sort();
        return anfitriones;
    };
    m_bloqueadas = lista("block");
    m_permitidas = lista("allow");
    m_permitidasSesion = lista("allowForSession");
    // Set before loadSettings(), which may report a change: save() does nothing as long as this is
    // false.
    m_leidas = true;
    loadSettings();
}

// The getters and cookiesForUrl are const but may be the first to need the file, hence the cast
// around the late reading.
void ZCNetworkCookieJar::AseguraLeidas() const { const_cast<ZCNetworkCookieJar*>(this)->load(); }

void ZCNetworkCookieJar::loadSettings()
{
    const QSettings ajustes = AjustesWeb();
    m_acepta = PoliticaDe(ajustes.value(ClaveWeb::aceptarCookies), AcceptOnlyFromSitesNavigatedTo);
    m_conserva = PoliticaDe(ajustes.value(ClaveWeb::guardarCookies), KeepUntilExpire);
    // Under KeepUntilExit whatever the jar holds now is dropped, and the change is reported so
    // that the file loses it too.
    if (m_conserva == KeepUntilExit && !allCookies().isEmpty()) {
        setAllCookies({});
        m_guarda->changeOccurred();
    }
    emit cookiesChanged();
}

void ZCNetworkCookieJar::save()
{
    // Without this, a jar that has not been read would overwrite the file with empty lists.
    if (!m_leidas)
        return;
    purgeOldCookies();
    const QString ruta = GetFicheroCookies();
    QDir().mkpath(QFileInfo(ruta).path());
    // The permissions are set before any cookie is written: a new file is created empty for that
    // purpose, and an existing one is narrowed again at each save.
    if (!QFile::exists(ruta)) {
        QFile nuevo(ruta);
        if (nuevo.open(QIODevice::WriteOnly))
            nuevo.setPermissions(QFileDevice::ReadOwner | QFileDevice::WriteOwner);
    } else {
        QFile::setPermissions(ruta, QFileDevice::ReadOwner | QFileDevice::WriteOwner);
    }
    // Session cookies are taken out of this copy only; the jar goes on using them until the
    // program ends.
    QList<QNetworkCookie> cookies = allCookies();
    cookies.erase(std::remove_if(cookies.begin(), cookies.end(),
                                 [](const QNetworkCookie& cookie) { return cookie.isSessionCookie(); }),
                  cookies.end());
    QSettings fichero(ruta, QSettings::IniFormat);
    fichero.setValue(QStringLiteral("cookies"), QVariant::fromValue(cookies));
    fichero.beginGroup(QStringLiteral("Exceptions"));
    fichero.setValue(QStringLiteral("block"), m_bloqueadas);
    fichero.setValue(QStringLiteral("allow"), m_permitidas);
    fichero.setValue(QStringLiteral("allowForSession"), m_permitidasSesion);
    QSettings ajustes = AjustesWeb();
    ajustes.setValue(ClaveWeb::aceptarCookies, NombreDePolitica(m_acepta));
    ajustes.setValue(ClaveWeb::guardarCookies, NombreDePolitica(m_conserva));
}

void ZCNetworkCookieJar::purgeOldCookies()
{
    QList<QNetworkCookie> cookies = allCookies();
    const QDateTime ahora = QDateTime::currentDateTime();
    const auto vivas = std::remove_if(cookies.begin(), cookies.end(), [&](const QNetworkCookie& cookie) {
        return !cookie.isSessionCookie() && cookie.expirationDate() < ahora;
    });
    if (vivas == cookies.end())
        return;
    cookies.erase(vivas, cookies.end());
    // Not through SetCookies, which would report a change: save() calls this method, and each
    // purge would then plan another save.
    setAllCookies(cookies);
    emit cookiesChanged();
}

// Emits no cookiesChanged; clear() does that itself. The file is read first, or a later load()
// would replace the new list with the old one.
void ZCNetworkCookieJar::SetCookies(const QList<QNetworkCookie>& cookies)
{
    AseguraLeidas();
    setAllCookies(cookies);
    m_guarda->changeOccurred();
}

void ZCNetworkCookieJar::clear()
{
    SetCookies({});
    emit cookiesChanged();
}

// Rules

ZCNetworkCookieJar::AcceptPolicy ZCNetworkCookieJar::acceptPolicy()
{
    load();
    return m_acepta;
}

void ZCNetworkCookieJar::setAcceptPolicy(AcceptPolicy politica)
{
    // Reading comes first here and in the other setters: a load() that came later would overwrite
    // the new value with the stored one.
    load();
    if (m_acepta == politica)
        return;
    m_acepta = politica;
    m_guarda->changeOccurred();
}

ZCNetworkCookieJar::KeepPolicy ZCNetworkCookieJar::keepPolicy()
{
    load();
    return m_conserva;
}

void ZCNetworkCookieJar::setKeepPolicy(KeepPolicy politica)
{
    load();
    if (m_conserva == politica)
        return;
    m_conserva = politica;
    m_guarda->changeOccurred();
}

QStringList ZCNetworkCookieJar::blockedCookies() const
{
    AseguraLeidas();
    return m_bloqueadas;
}

QStringList ZCNetworkCookieJar::allowedCookies() const
{
    AseguraLeidas();
    return m_permitidas;
}

QStringList ZCNetworkCookieJar::allowForSessionCookies() const
{
    AseguraLeidas();
    return m_permitidasSesion;
}

// `lista` is one of the three member lists. It is sorted again because callers may pass the hosts
// in whatever order, and the binary search in PuedeDejar relies on it.
void ZCNetworkCookieJar::PonLista(QStringList& lista, const QStringList& nueva)
{
    load();
    lista = nueva;
    lista.sort();
    m_guarda->changeOccurred();
}

void ZCNetworkCookieJar::setBlockedCookies(const QStringList& lista) { PonLista(m_bloqueadas, lista); }
void ZCNetworkCookieJar::setAllowedCookies(const QStringList& lista) { PonLista(m_permitidas, lista); }
void ZCNetworkCookieJar::setAllowForSessionCookies(const QStringList& lista) { PonLista(m_permitidasSesion, lista); }

QStringList ZCNetworkCookieJar::getDescripcionesAcceptPolicy()
{
    return {tr("Siempre"), tr("Nunca"), tr("Solo de sitios a los que navege")};
}

QStringList ZCNetworkCookieJar::getDescripcionesKeepPolicy()
{
    // The 90 is plain text here; the limit that Guarda applies is DiasDeLimite, so the two must
    // change together.
    return {tr("Que expire"), tr("Salir de la aplicación"), tr("Tiempo límite >= 90 días")};
}

// Requests and replies

QList<QNetworkCookie> ZCNetworkCookieJar::cookiesForUrl(const QUrl& url) const
{
    AseguraLeidas();
    return EsNavegacionPrivada() ? QList<QNetworkCookie>() : QNetworkCookieJar::cookiesForUrl(url);
}

bool ZCNetworkCookieJar::PuedeDejar(const QString& anfitrion) const
{
    const auto esta = [&](const QStringList& lista) {
        return std::binary_search(lista.begin(), lista.end(), anfitrion);
    };
    // With AcceptNever the two allow lists are the exceptions; with the other policies only the
    // block list counts. The match is of the whole host name.
    return m_acepta == AcceptNever ? esta(m_permitidas) || esta(m_permitidasSesion) : !esta(m_bloqueadas);
}

static bool EsLaMisma(const QNetworkCookie& a, const QNetworkCookie& b) { return a.hasSameIdentifier(b); }

bool ZCNetworkCookieJar::Guarda(QNetworkCookie cookie, const QUrl& url)
{
    const QDateTime limite = QDateTime::currentDateTime().addDays(DiasDeLimite);
    // A cookie that expires in 365 days is cut to 90, one of 30 days stays as it is. Session
    // cookies are left out, because a date would turn them into stored ones.
    if (m_conserva == KeepUntilTimeLimit && !cookie.isSessionCookie() && cookie.expirationDate() > limite)
        cookie.setExpirationDate(limite);
    // A site takes one back by sending it expired; the base does so, and says that it has stored nothing.
    const bool vence = !cookie.isSessionCookie() && cookie.expirationDate() < QDateTime::currentDateTime();
    // The size shows what the return value hides: with 5 cookies, one that takes back a stored one
    // makes the base return false but leaves 4, which is a change to save.
    const int antes = allCookies().size();
    if (QNetworkCookieJar::setCookiesFromUrl({cookie}, url) || allCookies().size() != antes)
        return true;
    // Here the base has refused the cookie or had nothing to remove. Only AcceptAlways goes on,
    // and not with an expired one, which would otherwise be stored below.
    if (m_acepta != AcceptAlways || vence)
        return false;
    // Bound to who sends it, or a site could sign people in at another one.
    cookie.setDomain(QString());
    // With the domain empty, normalize() fills in the host of the url, and a default path if there
    // is none.
    cookie.normalize(url);
    QList<QNetworkCookie> todas = allCookies();
    // One with the same name, domain and path gives way to the new one, so the jar does not hold
    // both.
    todas.erase(
        std::remove_if(todas.begin(), todas.end(), [&](const QNetworkCookie& otra) { return EsLaMisma(otra, cookie); }),
        todas.end());
    todas.append(cookie);
    setAllCookies(todas);
    return true;
}

bool ZCNetworkCookieJar::setCookiesFromUrl(const QList<QNetworkCookie>& cookies, const QUrl& url)
{
    load();
    if (EsNavegacionPrivada() || !PuedeDejar(url.host()))
        return false;
    bool algo = false;
    // Guarda stands first in the `||`: the other way round, the first cookie stored would keep the
    // remaining ones from being tried.
    for (const QNetworkCookie& cookie : cookies)
        algo = Guarda(cookie, url) || algo;
    if (algo) {
        m_guarda->changeOccurred();
        emit cookiesChanged();
    }
    return algo;
}

#include "moc_ZCNetworkCookieJar.cpp"
