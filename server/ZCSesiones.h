#pragma once

#include "server/ZCCestas.h"

#include <QDateTime>
#include <QHash>
#include <QString>

#include <atomic>
#include <chrono>
#include <functional>
#include <memory>
#include <mutex>

/// A session: what a login opens, or a connection to an instance within one.
struct ZCSesion
{
    /// What it may ask, as bits.
    enum ETipo { Run = 1, Desarrollo = 2, Administracion = 4, Disco = 8, Todas = 15 };

    QString enganche;
    ETipo tipo = Run;
    quint32 usuario = 0; ///< code of the account
    QString ip;
    const QDateTime inicio = QDateTime::currentDateTimeUtc();
    bool soloLee = false;            ///< a development session that takes solutions to another server
    bool deProceso = false;          ///< opened by the server, for a process that goes on when its login ends
    std::shared_ptr<ZCSesion> padre; ///< the session that asked for this one

    std::atomic<quint32> instancia{0};
    std::atomic<bool> deDatos{false};                      ///< the instance is one of data
    std::atomic<quint32> derecho{0};                       ///< the instance whose right has let it in, or 0
    std::atomic<quint64> refresco{0};                      ///< the changes that it has been told of
    std::atomic<std::chrono::steady_clock::rep> ultima{0}; ///< when it was last heard of
    std::atomic<int> enUso{0};                             ///< requests and processes that work in it
    mutable std::atomic<int> abiertas{0};                  ///< of a root: itself and all within it that is open
    std::atomic<bool> cerrada{false};
    std::atomic<bool> expulsada{false}; ///< closed by the server: nothing begins in it any more
    mutable std::atomic<qint64> recibiendo{
        0};                               ///< bytes that requests hold, of a root, for all that is opened within it
    mutable std::atomic<int> buscando{0}; ///< searches for lists in hand, of a root, for all that is opened within it
    mutable std::atomic<qint64> mensaje{
        -1};                 ///< the last of the internal mail that a root has got; -1 while it asks for none
    mutable ZCCestas cestas; ///< of a root, for all that is opened within it

    const ZCSesion* Raiz() const { return padre ? padre->Raiz() : this; }
    /// Since when nobody has asked for anything in it, or in what has been opened within it.
    std::chrono::steady_clock::duration GetSilencio() const;
    /// The program at the other end has vanished: one that runs a solution, or edits one, asks for news every few
    /// seconds.
    bool EstaAbandonada() const;
};
using Sesion = std::shared_ptr<ZCSesion>;

/// A session is not silent while it lives, nor are those it belongs to.
class SesionEnUso
{
public:
    explicit SesionEnUso(const Sesion&);
    SesionEnUso(const SesionEnUso&) = delete;
    SesionEnUso& operator=(const SesionEnUso&) = delete;
    ~SesionEnUso();

private:
    const Sesion m_sesion;
};

/// A search for a list, from its beginning until its answer has been sent. Each login has a few in hand at a time, so
/// that it leaves others their places to read.
class BusquedaEnMano
{
public:
    /// Waits for its turn. Refuses when the session has ended meanwhile, or its client has gone.
    BusquedaEnMano(const Sesion&, qintptr cliente);
    BusquedaEnMano(const BusquedaEnMano&) = delete;
    BusquedaEnMano& operator=(const BusquedaEnMano&) = delete;
    ~BusquedaEnMano() { --m_sesion->Raiz()->buscando; }

private:
    const Sesion m_sesion;
};

/// The open sessions by their identifiers. One that falls silent is closed, so that its locks do not outlive a client
/// that has gone. Any thread.
class ZCSesiones
{
public:
    /// Called for each session that ends, whatever ended it.
    std::function<void(const Sesion&)> alCerrar;

    /// Refuses one within a session that the server has closed. Of an account with too many the login that has been
    /// silent for longest ends, with all that it has opened.
    Sesion Abre(ZCSesion::ETipo tipo, quint32 usuario, const QString& ip, const Sesion& padre = {},
                bool deProceso = false);
    /// Null when there is none. Counts as a sign of life of the session and of those it belongs to.
    Sesion Busca(const QString& enganche);
    /// Those opened within it go on.
    void Cierra(const Sesion&);
    /// Who signs out may leave open what he has opened within it. Processes go on.
    void Despide(const Sesion&);
    /// Closes all at once that must not go on.
    void Expulsa(const std::function<bool(const ZCSesion&)>& quienes);
    /// For one that stands in somebody's way: closes its login with all that has been opened within it. False when it
    /// goes on.
    bool CierraSiAbandonada(const Sesion&);
    void CierraSilenciosas();
    void CierraTodas();

    QList<Sesion> GetTodas() const;

private:
    /// The login that ends before the account may open another session; null while it has few.
    Sesion GetSobrante(quint32 usuario);
    /// One more in the list, or one less.
    void Cuenta(const ZCSesion&, int mas);
    /// What is to be done when it has left the list.
    void Acaba(const Sesion&);

    mutable std::mutex m_mutex;
    QHash<QString, Sesion> m_sesiones;
    QHash<quint32, int> m_porCuenta; ///< how many there are
    /// Of accounts at their limit the logins that had been silent for longest when they were looked for, the quietest
    /// last, with the time of then. One that has not been heard of since is still the quietest of all.
    QHash<quint32, QVector<QPair<std::chrono::steady_clock::rep, std::weak_ptr<ZCSesion>>>> m_callados;
};
