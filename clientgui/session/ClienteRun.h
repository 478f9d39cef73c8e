#pragma once

#include "clientgui/session/ZCMainSucursalRunApp.h"

#include <atomic>
#include <memory>

class ZCClientFicha;
class ZCThreadControlClient;

/// A client at work, without its windows: the sessions with an application and all that it inherits, their caches,
/// baskets and queues, and the thread that keeps them up to date. One at a time in a program.
class ClienteRun : public QObject
{
    Q_OBJECT
public:
    /// Signs in and connects an application (by name or box; the first one without) with all that it inherits. Null,
    /// with the reason for the user, when that cannot be.
    static std::unique_ptr<ClienteRun> Entra(const QString& servidor, const QString& usuario, const QString& password,
                                             const QString& aplicacion = {}, QString* motivo = nullptr);
    /// The same after a login dialog, which keeps the password to itself.
    static std::unique_ptr<ClienteRun> Continua(const QString& servidor, const QString& usuario,
                                                const QString& enganche, const ZCInstanciaApp&, ZCProgressModalDialog*,
                                                QString* motivo = nullptr);
    /// Ends threads, queues and sessions, whatever the server does.
    ~ClienteRun() override;

    ZCMainSucursalRunApp* GetRaiz() const { return m_raiz; }
    /// An empty record of a table by its identifier ("CLIENTES"), in any data box. Null when there is no such table.
    std::unique_ptr<ZCClientFicha> NuevaFicha(const char* tabla) const;
    /// Goes on after `engancheCaducado`, with the session of a new login. Caches are emptied, everything else stays.
    /// False, with the reason for the user, when that cannot be: another version of the solution needs a new start of
    /// the program; without an answer of the server `engancheCaducado` comes once more.
    bool Renueva(const QString& enganche, QString* motivo = nullptr);
    /// `Renueva` has found another version of the solution: nothing can be read or stored any more.
    static bool HayQueReabrir() { return m_hayQueReabrir; }

signals:
    /// Of the control thread and of every session: views look again.
    void refrescoCache();
    /// At most once a second, however many of them have changed: views look at all of them again.
    void refrescoVariableGlobal(const ZCIdentificadorPrimario& ultima);
    /// Once, when the user has asked for something: the server does not know the session any more.
    void engancheCaducado();
    /// After that: somebody has asked the server for something all the same.
    void faltaSesion();
    /// Again and again while the server is away. A message tells of it once, when the user asks for something.
    void servidorAusente();
    /// The same while there is no session.
    void sesionAcabada();

private:
    ClienteRun();
    void Empieza(ZCMainSucursalRunApp* raiz);
    /// Of any thread.
    void AnotaVariable(const ZCIdentificadorPrimario&);
    void EntregaCorreo() const;

    ZCMainSucursalRunApp* m_raiz = nullptr; ///< owned by the registry of sessions
    std::unique_ptr<ZCThreadControlClient> m_control;
    std::atomic<bool> m_variablePendiente{false};
    static bool m_hayQueReabrir;
};
