#pragma once

#include <QNetworkAccessManager>
#include <QNetworkProxy>

class QIODevice;

/// Qt's network access manager with the proxy of the program's settings and a synchronous download.
class ZCNetworkAccessManager : public QNetworkAccessManager
{
    Q_OBJECT
public:
    explicit ZCNetworkAccessManager(QObject* parent = nullptr);

    /// Writes what the URL names into the device. False, with nothing written, after a network error; false too when
    /// the device did not take all of it. Events of the thread run meanwhile, user input excepted.
    bool GetURL(const QString& url, QIODevice* destino);
    /// For a download that is not to hang: it follows redirections, and ends when nothing comes any more.
    static QNetworkRequest PeticionDeDescarga(const QUrl&);
    /// By which a request to that address goes: the manager's own or, without one, what the computer says of addresses.
    QNetworkProxy GetProxyHacia(const QUrl&) const;

public slots:
    /// Takes over the proxy settings, at construction and whenever they have changed.
    void loadSettings();
};
