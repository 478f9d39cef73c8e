#pragma once

#include <QList>
#include <QMap>
#include <QString>
#include <QStringList>

#include <functional>
#include <mutex>

class QDataStream;
class QProgressBar;
class QUrl;
class ZCSitio;
class ZCSslInfo;
class ZCZatpBlockingSocket;

/// The last session with a server. Its identifier comes from the server and goes with every request; whoever has it is
/// the user. The password stays in memory.
struct ZCEngancheClient
{
    QString m_sServidor;
    QString m_sUsuario;
    QString m_sEnganche;
    QString m_sPassword;
    bool m_bConectado = false;

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;
};

/// The sessions of this program, one for each server text, and the logins and logouts of the four kinds of session.
/// Any thread may use it.
///
/// Results are codes of the protocol (ErrorZatp): 0 for success, 1 when there was no link. A login reports nothing.
class ZCGestorEnganchesClient
{
public:
    // Known servers, in the order of their texts
    void GetServidores(QStringList&) const;
    void GetServidoresConectados(QStringList&) const;
    /// Adds the servers that are not known. None is removed.
    void SetServidores(const QStringList&);

    /// A copy; one without server when there is none.
    ZCEngancheClient GetEnganche(const QString& servidor) const;
    /// Takes the place of the server's former session.
    void NewEnganche(const QString& servidor, const QString& usuario = {}, const QString& enganche = {});
    /// For a user who has just changed it. Nothing for an unknown server.
    void SetPassword(const QString& servidor, const QString& password);
    /// For a stored session that has been found valid.
    void SetConectado(const QString& servidor);
    void DeleteEnganche(const QString& servidor);
    /// After the end of a session. Only that of the last login is known here: others of the same server leave it alone.
    void OlvidaSesion(const QString& servidor, const QString& enganche, bool mantener);
    void DeleteAllEnganches();

    /// The TLS details of the last login to a "zatps" server, or null. They belong to the registry and live in the
    /// thread of the user interface, where they are deleted on return to the event loop.
    ZCSslInfo* GetSslInfo(const QString& servidor) const;
    ZCSslInfo* NewSSlInfo(const QString& servidor, const ZCZatpBlockingSocket&);
    void DeleteSslInfo(const QString& servidor);
    void DeleteAllSslInfo();

    // Logins. The development ones append the server's sites, which the caller then owns.
    unsigned short RemotoRunConectar(const QString& servidor, const QString& usuario, const QString& password,
                                     QString& enganche, QProgressBar* barra = nullptr);
    unsigned short RemotoDevConectar(const QString& servidor, const QString& usuario, const QString& password,
                                     QString& enganche, QList<ZCSitio*>& sitios, QProgressBar* barra = nullptr);
    unsigned short RemotoDevConectarForImport(const QString& servidor, const QString& usuario, const QString& password,
                                              QString& enganche, QList<ZCSitio*>& sitios,
                                              QProgressBar* barra = nullptr);
    unsigned short RemotoAdminConectar(const QString& servidor, const QString& usuario, const QString& password,
                                       QString& enganche, QProgressBar* barra = nullptr);
    unsigned short RemotoDiscoConectar(const QString& servidor, const QString& usuario, const QString& password,
                                       QString& enganche, QProgressBar* barra = nullptr);
    /// By a URL with user, password and, as its path, what to run. 3 for a URL of another protocol. The number and the
    /// two texts are the server's answer.
    unsigned short RemotoRunConectar(const QUrl& url, QString& servidor, QString& usuario, QString& enganche,
                                     unsigned int& numero, QString& texto1, QString& texto2,
                                     QProgressBar* barra = nullptr);

    // Logouts. With `mantener` the session stays known, not connected. One that fails leaves everything as it was.
    unsigned short RemotoRunDesconectar(const QString& servidor, const QString& enganche, bool mantener);
    unsigned short RemotoDevDesconectar(const QString& servidor, const QString& enganche, bool mantener);
    unsigned short RemotoAdminDesconectar(const QString& servidor, const QString& enganche, bool mantener);
    unsigned short RemotoDiscoDesconectar(const QString& servidor, const QString& enganche, bool mantener);
    void RemotoDevDesconectarAll();

    bool RemotoDevEsValidoEnganche(const QString& servidor, const QString& usuario, const QString& enganche);

    /// Adds the sessions of the file to those here, not connected. False when there is no file of ours.
    bool LoadFile();
    bool SaveFile() const;

private:
    /// `ruta` may be null; `lee` reads what follows the session's identifier in the reply.
    unsigned short Conecta(int grupo, int comando, const QString& servidor, const QString& usuario,
                           const QString& password, const char* ruta, QString& enganche, QProgressBar* barra,
                           const std::function<void(ZCZatpBlockingSocket&)>& lee = {});
    unsigned short ConectaDev(int comando, const QString& servidor, const QString& usuario, const QString& password,
                              QString& enganche, QList<ZCSitio*>& sitios, QProgressBar* barra);
    unsigned short Desconecta(int grupo, int comando, const QString& servidor, const QString& enganche, bool mantener,
                              const char* operacion);

    mutable std::mutex m_mutex; ///< guards the two maps, and is never held while the network is used
    QMap<QString, ZCEngancheClient> m_enganches;
    QMap<QString, ZCSslInfo*> m_sslInfos;
};

ZCGestorEnganchesClient* GetGestorEnganchesClient();

/// Where the sessions are kept from one run of a program to the next.
void GetPathFileEnganchesClient(QString& path);
