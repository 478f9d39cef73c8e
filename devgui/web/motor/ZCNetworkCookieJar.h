#pragma once

#include <QMetaType>
#include <QNetworkCookie>
#include <QNetworkCookieJar>
#include <QStringList>

class ZCWebAutoSaver;

Q_DECLARE_METATYPE(QList<QNetworkCookie>)
QDataStream& operator<<(QDataStream&, const QList<QNetworkCookie>&);
QDataStream& operator>>(QDataStream&, QList<QNetworkCookie>&);

/// The cookies of the browser, with the rules by which they are taken and kept. They lie in a file that only their
/// owner can read: whoever has it is signed in as he is. Read at the first use, and written by itself.
class ZCNetworkCookieJar : public QNetworkCookieJar
{
    Q_OBJECT
    Q_PROPERTY(AcceptPolicy acceptPolicy READ acceptPolicy WRITE setAcceptPolicy)
    Q_PROPERTY(KeepPolicy keepPolicy READ keepPolicy WRITE setKeepPolicy)
    Q_PROPERTY(QStringList blockedCookies READ blockedCookies WRITE setBlockedCookies)
    Q_PROPERTY(QStringList allowedCookies READ allowedCookies WRITE setAllowedCookies)
    Q_PROPERTY(QStringList allowForSessionCookies READ allowForSessionCookies WRITE setAllowForSessionCookies)
public:
    enum AcceptPolicy { AcceptAlways, AcceptNever, AcceptOnlyFromSitesNavigatedTo };
    Q_ENUM(AcceptPolicy)
    enum KeepPolicy { KeepUntilExpire, KeepUntilExit, KeepUntilTimeLimit };
    Q_ENUM(KeepPolicy)

    explicit ZCNetworkCookieJar(QObject* parent = nullptr);
    ~ZCNetworkCookieJar() override;

    void load();
    /// What has to happen when the program ends.
    void Termina();
    void purgeOldCookies();

    AcceptPolicy acceptPolicy();
    void setAcceptPolicy(AcceptPolicy);
    KeepPolicy keepPolicy();
    void setKeepPolicy(KeepPolicy);
    // Hosts, each as it stands in an address: their sub-domains are others.
    QStringList blockedCookies() const;
    void setBlockedCookies(const QStringList&);
    QStringList allowedCookies() const;
    void setAllowedCookies(const QStringList&);
    QStringList allowForSessionCookies() const;
    void setAllowForSessionCookies(const QStringList&);

    /// In the order of their values.
    static QStringList getDescripcionesAcceptPolicy();
    static QStringList getDescripcionesKeepPolicy();

    QList<QNetworkCookie> GetCookies() const { return allCookies(); }
    /// All of them, and saved.
    void SetCookies(const QList<QNetworkCookie>&);

    QList<QNetworkCookie> cookiesForUrl(const QUrl&) const override;
    bool setCookiesFromUrl(const QList<QNetworkCookie>&, const QUrl&) override;

signals:
    void cookiesChanged();

public slots:
    void clear();
    /// Takes over the rules from the settings.
    void loadSettings();

private slots:
    void save();

private:
    void AseguraLeidas() const;
    void PonLista(QStringList& lista, const QStringList& nueva);
    bool PuedeDejar(const QString& anfitrion) const;
    bool Guarda(QNetworkCookie, const QUrl&);

    bool m_leidas = false;
    ZCWebAutoSaver* m_guarda;
    AcceptPolicy m_acepta = AcceptOnlyFromSitesNavigatedTo;
    KeepPolicy m_conserva = KeepUntilExpire;
    QStringList m_bloqueadas, m_permitidas, m_permitidasSesion;
};
