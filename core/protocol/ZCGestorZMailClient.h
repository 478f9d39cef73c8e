#pragma once

#include "core/protocol/AlmacenZMail.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/protocol/ZCUsuariosDir.h"

#include <QHash>
#include <QList>
#include <QObject>

#include <atomic>
#include <list>
#include <memory>
#include <mutex>

/// The internal mail of this program. What users write waits here until an exchange with the server takes it along;
/// what comes waits until it has been read. All messages belong to the manager and live as long as the program, and
/// those of an account are on the disk as well, for the next run and for other programs. Any thread may use the lists.
class ZCGestorZMailClient : public QObject
{
    Q_OBJECT
public:
    /// From now on the lists are those of this account, with what the disk has of it. Nobody is told of that. False
    /// when they are already.
    bool AbreCuenta(const QString& servidor, const QString& usuario);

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
    /// A message waits to be sent.
    void zmailEscrito();
    void zmailSended();
    void zmailReceived();
    void zmailAlertReceived(ZCZatpMail* pZMail);

private:
    friend ZCGestorZMailClient* GetGestorZMailClient();
    ZCGestorZMailClient() = default;

    using Lista = QList<ZCZatpMail*>;
    enum EDireccion { Salida, Entrada };
    struct Cuenta
    {
        QString servidor, usuario;
        std::unique_ptr<AlmacenZMail> disco; ///< none before an account has been opened
        Lista listas[AlmacenZMail::NumListas];
        QHash<QString, ZCZatpMail*> conocidos[2]; ///< those on the disk, by direction and name
    };
    struct Novedades
    {
        bool enviados = false;
        Lista recibidos;
    };
    void Copia(AlmacenZMail::ELista cual, Lista& copia) const;
    bool Mueve(const Lista& mensajes, Cuenta& cuenta, AlmacenZMail::ELista de, AlmacenZMail::ELista a);
    void Recibe(const Lista& mensajes, Cuenta&);
    static Novedades Relee(Cuenta&);
    void Anuncia(const Cuenta&, const Novedades&);
    Cuenta& CuentaDe(const QString& servidor);
    Lista TomaEnviar(Cuenta&);

    mutable std::mutex m_mutex;     ///< guards the accounts
    std::list<Cuenta> m_cuentas{1}; ///< they stay: others know their messages
    Cuenta* m_actual = &m_cuentas.front();
    std::atomic<bool> m_intercambiando = false;

    bool m_usuariosCargados = false;
    ZCUsuariosDir m_usuarios;
};

ZCGestorZMailClient* GetGestorZMailClient();
