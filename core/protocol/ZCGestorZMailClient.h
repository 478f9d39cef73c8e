#pragma once

#include "core/protocol/LlamadaZatp.h"
#include "core/protocol/ZCUsuariosDir.h"
#include "core/protocol/ZCZatpMail.h"

#include <QList>
#include <QObject>

#include <atomic>
#include <mutex>

/// The internal mail of this program. What users write waits here until an exchange with the server takes it along;
/// what comes waits until it has been read. All messages belong to the manager and live as long as the program. Any
/// thread may use the lists.
class ZCGestorZMailClient : public QObject
{
    Q_OBJECT
public:
    /// Queues a copy.
    void EnviarZMail(const ZCZatpMail&);

    // Append what there is.
    void GetZMailsEnviar(QList<ZCZatpMail*>&) const;
    void GetZMailsEnviados(QList<ZCZatpMail*>&) const;
    void GetZMailsRecibidos(QList<ZCZatpMail*>&) const;
    void GetZMailsLeidos(QList<ZCZatpMail*>&) const;

    // A message goes from waiting to sent, and from received to read. One that is not where it should be is ignored.
    void SetZMailsEnviados(const QList<ZCZatpMail*>&);
    /// Takes the messages over.
    void SetZMailsRecibidos(const QList<ZCZatpMail*>&);
    void SetZMailsLeidos(const QList<ZCZatpMail*>&);

    /// Exchanges the mail in a call whose request ends with the outgoing messages and whose reply ends with the
    /// incoming ones; `recibe` reads what comes before those. Two exchanges at a time never send the same message
    /// twice: the second one takes nothing along, and neither does one with `lleva` false. Answers what the call
    /// answers.
    int Intercambia(LlamadaZatp& llamada, bool lleva = true, const LlamadaZatp::Valores& recibe = {});

    // Only the thread of the user interface uses the directory of users.
    bool RemotoAdminLoadUsersAndGroups(const QString& servidor, const QString& enganche);
    bool EstanUsuariosCargados() const { return m_usuariosCargados; }
    const ZCUsuariosDir& GetUsuarios() const { return m_usuarios; }

    /// Whether the mail dialog sends what is written at once. The program decides.
    static bool m_bSendInmediato;

signals:
    void zmailSended();
    void zmailReceived();
    void zmailAlertReceived(ZCZatpMail* pZMail);

private:
    friend ZCGestorZMailClient* GetGestorZMailClient();
    ZCGestorZMailClient() = default;

    using Lista = QList<ZCZatpMail*>;
    void Copia(const Lista& lista, Lista& copia) const;
    bool Mueve(const Lista& mensajes, Lista& de, Lista& a);

    mutable std::mutex m_mutex; ///< guards the lists
    Lista m_enviar, m_enviados, m_recibidos, m_leidos;
    std::atomic<bool> m_intercambiando = false;

    bool m_usuariosCargados = false;
    ZCUsuariosDir m_usuarios;
};

ZCGestorZMailClient* GetGestorZMailClient();
