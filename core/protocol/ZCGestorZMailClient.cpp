#include "core/protocol/ZCGestorZMailClient.h"

#include "core/protocol/RemotoAdmin.h"

bool ZCGestorZMailClient::m_bSendInmediato = false;

ZCGestorZMailClient* GetGestorZMailClient()
{
    static auto* const gestor = new ZCGestorZMailClient; // threads may still exchange mail while the program ends
    return gestor;
}

void ZCGestorZMailClient::EnviarZMail(const ZCZatpMail& mensaje)
{
    const std::lock_guard cerrojo(m_mutex);
    m_enviar << new ZCZatpMail(mensaje);
}

void ZCGestorZMailClient::Copia(const Lista& lista, Lista& copia) const
{
    const std::lock_guard cerrojo(m_mutex);
    copia += lista;
}

void ZCGestorZMailClient::GetZMailsEnviar(QList<ZCZatpMail*>& lista) const { Copia(m_enviar, lista); }
void ZCGestorZMailClient::GetZMailsEnviados(QList<ZCZatpMail*>& lista) const { Copia(m_enviados, lista); }
void ZCGestorZMailClient::GetZMailsRecibidos(QList<ZCZatpMail*>& lista) const { Copia(m_recibidos, lista); }
void ZCGestorZMailClient::GetZMailsLeidos(QList<ZCZatpMail*>& lista) const { Copia(m_leidos, lista); }

/// Whether any was moved.
bool ZCGestorZMailClient::Mueve(const Lista& mensajes, Lista& de, Lista& a)
{
    const std::lock_guard cerrojo(m_mutex);
    const int antes = a.size();
    for (ZCZatpMail* mensaje : mensajes)
        if (de.removeOne(mensaje))
            a << mensaje;
    return a.size() > antes;
}

void ZCGestorZMailClient::SetZMailsEnviados(const QList<ZCZatpMail*>& mensajes)
{
    if (Mueve(mensajes, m_enviar, m_enviados))
        emit zmailSended();
}

void ZCGestorZMailClient::SetZMailsRecibidos(const QList<ZCZatpMail*>& mensajes)
{
    if (mensajes.isEmpty())
        return;
    {
        const std::lock_guard cerrojo(m_mutex);
        m_recibidos += mensajes;
    }
    emit zmailReceived();
    for (ZCZatpMail* mensaje : mensajes)
        if (mensaje->m_tipo == ZCZatpMail::Alerta)
            emit zmailAlertReceived(mensaje);
}

void ZCGestorZMailClient::SetZMailsLeidos(const QList<ZCZatpMail*>& mensajes)
{
    Mueve(mensajes, m_recibidos, m_leidos);
}

int ZCGestorZMailClient::Intercambia(LlamadaZatp& llamada, bool lleva, const LlamadaZatp::Valores& recibe)
{
    Lista salen, entran;
    const bool mio = lleva && !m_intercambiando.exchange(true);
    if (mio)
        GetZMailsEnviar(salen);
    const int resultado = llamada.Haz(EnviaValores(salen), [&](ZCZatpBlockingSocket& socket) {
        return (!recibe || recibe(socket)) && RecibeValores(entran)(socket);
    });
    if (resultado == LlamadaZatp::Hecha)
        SetZMailsEnviados(salen);
    if (mio)
        m_intercambiando = false;
    SetZMailsRecibidos(entran); // also before a lost link: the server has them no more
    return resultado;
}

bool ZCGestorZMailClient::RemotoAdminLoadUsersAndGroups(const QString& servidor, const QString& enganche)
{
    LlamadaZatp llamada(LlamadaZatp::UnaVez, GrupoAdmin, ComAdmin::UserDir, servidor, enganche);
    unsigned short error = 0;
    if (!HazLlamadaAdmin(llamada, "RemotoAdminLoadUsersAndGroups", &error, {}, RecibeValores(m_usuarios)))
        return false;
    m_usuariosCargados = true;
    return true;
}
