#pragma once

#include "basegui/app/ZCApplication.h"

#include <QList>
#include <QLocale>
#include <QString>

class QNetworkReply;
class QTranslator;
class QUrl;
class QWidget;
class ZCMapCaja;
class ZCPortaPapelesMap;
class ZCSitio;
class ZCTraductorApp;

/// The application object of every graphical program: one lives from just after Qt's own until the program ends.
/// It has the languages, the look of the login window, and the connection to a server that the command line names.
class ZCApplicationMap : public ZCApplication
{
    Q_OBJECT
public:
    /// The name becomes that of Qt's application. Login customisation is read for "zClient" and "zWebClient" only.
    explicit ZCApplicationMap(const QString& nombre);
    ~ZCApplicationMap() override;

    // Languages
    /// Numbers and the texts of solutions follow the locale at once; the program's own texts may fall back to the
    /// system's language or to Spanish. True when some translation could be switched to.
    bool SetCurrentLocale(const QLocale& locale, bool isTheSystemLocale);
    /// Offers the languages of a solution, and chooses among them for its texts.
    void SetIdiomasCaja(const ZCMapCaja* pCaja);
    void CompruebaIdiomasCaja(const ZCMapCaja* pCaja);
    /// For the next start.
    void SaveSettingsIdiomas(const QLocale& locale, bool isTheSystemLocale);
    void LoadSettings();
    void SaveSettings();

    // Connecting by an address. A user or password "*" is asked for. What goes wrong is told; false means that there is
    // no session.
    bool GetZrlFromArgs(QUrl& url) const;
    bool ConectaZrlRun(QUrl& url, QString& szServidor, QString& szUsuario, QString& enganche, unsigned int& numero,
                       QString& texto1, QString& texto2) const;
    bool ConectaZrlDev(QUrl& url, QString& szServidor, QString& szUsuario, QString& enganche,
                       QList<ZCSitio*>& sitios) const;
    bool ConectaZrlAdmin(QUrl& url, QString& szServidor, QString& szUsuario, QString& enganche) const;
    /// Empty for codes that have none.
    static QString GetErrorConectar(unsigned short nError, const QString& szServidor);
    /// True for code 0. The message stays as it was for codes that have none.
    bool CompruebaErrorConectar(unsigned short nError, const QString& szServidor, QString& szMensaje) const;

    /// A signal that would end the program, as when its terminal goes, closes the window as its cross does, once no
    /// server is waited for. A second one meanwhile ends the program.
    static void CierraConSenal(QWidget* ventana);

    /// Whether the login may go on: false when the updater has asked the program to end.
    bool CompruebaVersionExe(const QString& szServidor);

    ZCTraductorApp* m_pTraductor;
    ZCPortaPapelesMap* m_pPortaPapeles;
    bool m_bIsTheSystemLocale = true;
    bool m_bIdiomasGuardados = false;

    // Look of the login window. Null means that nobody has said anything; an empty text is a choice.
    QString m_szLoginTitle;
    QString m_szLoginImage;         ///< a path or an address
    QString m_szLoginImagePosition; ///< "top", "right"; any other is left
    QString m_szLoginWindowIcon;    ///< a path or an address
    QString m_szLoginQmlLogin;      ///< the page that takes the form's place
    QString m_szLoginLocale;        ///< empty: the system's

signals:
    void currentLocaleChange(const QLocale& locale);

protected slots:
    void OnDownloadFinishedWindowIcon(QNetworkReply* pReply);

private:
    void LeePersonalizacionLogin();

    QTranslator* m_traductorLogin; ///< of the built-in login page
};
