/*
 * Holds the mail of the opened accounts in memory and in step with their disk stores. A message is
 * one object whose pointer moves between lists: waiting to sent, received to read. Relee brings in
 * what other programs did on the disk, Intercambia sends and receives in one call, and Recibe
 * files what came. The lists are changed under m_mutex, which is not recursive, so signals and
 * error messages wait until it is released. Two guards keep a message from going out twice:
 * m_intercambiando between threads, and the turn of the disk store between programs.
 */
#include "core/protocol/ZCGestorZMailClient.h"

#include "core/protocol/RemotoAdmin.h"
#include "core/values/ZCGestorMensajes.h"

#include <algorithm>

bool ZCGestorZMailClient::m_bSendInmediato = false;

ZCGestorZMailClient* GetGestorZMailClient()
{
    static auto* const gestor = new ZCGestorZMailClient; // threads may still exchange mail while the program ends
    return gestor;
}

bool ZCGestorZMailClient::AbreCuenta(const QString& servidor, const QString& usuario)
{
    const std::lock_guard cerrojo(m_mutex);
    if (servidor == m_actual->servidor && usuario == m_actual->usuario)
        return false;
    // The directory of users depends on the server alone: another user of the same server keeps
    // it.
    if (servidor != m_actual->servidor) {
        m_usuarios.clear();
        m_usuariosCargados = false;
    }
    const auto abierta = std::find_if(m_cuentas.begin(), m_cuentas.end(), [&](const Cuenta& cuenta) {
        return cuenta.servidor == servidor && cuenta.usuario == usuario;
    });
    if (abierta == m_cuentas.end()) {
        // A std::list does not move its elements when it grows, so m_actual and the references
        // that a running exchange holds stay valid.
        m_actual = &m_cuentas.emplace_back();
        m_actual->servidor = servidor;
        m_actual->usuario = usuario;
        m_actual->disco = std::make_unique<AlmacenZMail>(servidor, usuario);
    } else {
        m_actual = &*abierta;
    }
    // The news is dropped on purpose. What is found here becomes known without a signal, and later
    // calls report only what came after it.
    Relee(*m_actual);
    return true;
}

/// That of a session with this server.
ZCGestorZMailClient::Cuenta& ZCGestorZMailClient::CuentaDe(const QString& servidor)
{
    const std::lock_guard cerrojo(m_mutex);
    // The current account wins when its server matches. Otherwise the search runs from the account
    // created last, and if none has this server the current one is used.
    if (m_actual->servidor != servidor)
        for (auto cuenta = m_cuentas.rbegin(); cuenta != m_cuentas.rend(); ++cuenta)
            if (cuenta->servidor == servidor)
                return *cuenta;
    return *m_actual;
}

/// What this program or another one has put on the disk since the last time. Under the lock.
ZCGestorZMailClient::Novedades ZCGestorZMailClient::Relee(Cuenta& cuenta)
{
    Novedades novedades;
    if (!cuenta.disco)
        return novedades;
    const struct
    {
        EDireccion direccion;
        AlmacenZMail::ELista nueva, hecha;
    } sentidos[] = {{Salida, AlmacenZMail::Enviar, AlmacenZMail::Enviados},
                    {Entrada, AlmacenZMail::Recibidos, AlmacenZMail::Leidos}};
    for (const auto& sentido : sentidos) {
        // One table serves both lists of a direction, so a message that changes list keeps its
        // entry.
        QHash<QString, ZCZatpMail*>& conocidos = cuenta.conocidos[sentido.direccion];
        // In this order: one that another program moves meanwhile is met again.
        for (const AlmacenZMail::ELista cual : {sentido.nueva, sentido.hecha}) {
            Lista leidos;
            for (const QString& nombre : cuenta.disco->GetNombres(cual)) {
                if (ZCZatpMail* conocido = conocidos.value(nombre)) {
                    // Another program has moved the file on. The same object changes list, so
                    // pointers that others hold stay good. Nothing is done when it had already
                    // been moved here.
                    if (cual == sentido.hecha && cuenta.listas[sentido.nueva].removeOne(conocido)) {
                        cuenta.listas[cual] << conocido;
                        novedades.enviados |= sentido.direccion == Salida;
                    }
                    continue;
                }
                auto mensaje = std::make_unique<ZCZatpMail>();
                // A message that cannot be read is freed and stays unknown, so the next call tries
                // it again.
                if (cuenta.disco->Lee(cual, nombre, *mensaje))
                    leidos << conocidos.insert(nombre, mensaje.release()).value();
            }
            // Only the new ones are sorted by date; they go behind those already listed, whose
            // order does not change.
            std::stable_sort(leidos.begin(), leidos.end(),
                             [](const ZCZatpMail* a, const ZCZatpMail* b) { return a->m_fecha < b->m_fecha; });
            cuenta.listas[cual] += leidos;
            if (cual == AlmacenZMail::Recibidos)
                novedades.recibidos = leidos;
            // New files in the waiting list count too, so zmailSended also follows when another
            // program has queued mail.
            novedades.enviados |= sentido.direccion == Salida && !leidos.isEmpty();
        }
    }
    return novedades;
}

/// Not under the lock: who hears it asks for the lists.
void ZCGestorZMailClient::Anuncia(const Cuenta& cuenta, const Novedades& novedades)
{
    {
        const std::lock_guard cerrojo(m_mutex);
        if (&cuenta != m_actual) // it is told when the account is opened again
            return;
    }
    if (novedades.enviados)
        emit zmailSended();
    if (novedades.recibidos.isEmpty())
        return;
    emit zmailReceived();
    // Alerts come after the general signal and one by one, when the lists already contain them.
    for (ZCZatpMail* mensaje : novedades.recibidos)
        if (mensaje->m_tipo == ZCZatpMail::Alerta)
            emit zmailAlertReceived(mensaje);
}

/// Not under the lock either.
static void DiFallo(const QString& fallo)
{
    if (!fallo.isEmpty())
        SendMensajeError(fallo);
}

void ZCGestorZMailClient::EnviarZMail(const ZCZatpMail& mensaje)
{
    QString fallo;
    {
        const std::lock_guard cerrojo(m_mutex);
        auto* copia = new ZCZatpMail(mensaje);
        if (m_actual->disco) {
            // The name is worked out from the message, date included, and must be free before the
            // copy is stored. If the same text is written three times with the date 10:00:00.000,
            // the second copy gets .001, and the third tries .000 and .001 before it gets .002.
            QHash<QString, ZCZatpMail*>& conocidos = m_actual->conocidos[Salida];
            QString nombre;
            // Who writes the same twice means it: only what arrives twice is dropped.
            while (conocidos.contains(nombre = AlmacenZMail::GetNombre(*copia)))
                copia->m_fecha = copia->m_fecha.addMSecs(1);
            fallo = m_actual->disco->Guarda(AlmacenZMail::Enviar, *copia);
            // Entered even if the disk refused it: the message still waits in memory, and the user
            // is told once the lock is gone.
            conocidos.insert(nombre, copia);
        }
        m_actual->listas[AlmacenZMail::Enviar] << copia;
    }
    emit zmailEscrito();
    DiFallo(fallo);
}

void ZCGestorZMailClient::Copia(AlmacenZMail::ELista cual, Lista& copia) const
{
    const std::lock_guard cerrojo(m_mutex);
    copia += m_actual->listas[cual];
}

void ZCGestorZMailClient::GetZMailsEnviar(QList<ZCZatpMail*>& lista) const { Copia(AlmacenZMail::Enviar, lista); }
void ZCGestorZMailClient::GetZMailsEnviados(QList<ZCZatpMail*>& lista) const { Copia(AlmacenZMail::Enviados, lista); }
void ZCGestorZMailClient::GetZMailsRecibidos(QList<ZCZatpMail*>& lista) const { Copia(AlmacenZMail::Recibidos, lista); }
void ZCGestorZMailClient::GetZMailsLeidos(QList<ZCZatpMail*>& lista) const { Copia(AlmacenZMail::Leidos, lista); }

/// Whether any was moved. Under the lock.
bool ZCGestorZMailClient::Mueve(const Lista& mensajes, Cuenta& cuenta, AlmacenZMail::ELista de, AlmacenZMail::ELista a)
{
    bool alguno = false;
    for (ZCZatpMail* mensaje : mensajes) {
        // A message that is not in the first list is skipped, so reporting it twice does no harm.
        if (!cuenta.listas[de].removeOne(mensaje))
            continue;
        cuenta.listas[a] << mensaje;
        // The file is found by a name computed anew, so whatever goes into that name must not
        // change once the message is stored.
        if (cuenta.disco)
            cuenta.disco->Mueve(de, a, AlmacenZMail::GetNombre(*mensaje));
        alguno = true;
    }
    return alguno;
}

void ZCGestorZMailClient::SetZMailsEnviados(const QList<ZCZatpMail*>& mensajes)
{
    std::unique_lock cerrojo(m_mutex);
    const bool alguno = Mueve(mensajes, *m_actual, AlmacenZMail::Enviar, AlmacenZMail::Enviados);
    cerrojo.unlock();
    if (alguno)
        emit zmailSended();
}

void ZCGestorZMailClient::SetZMailsRecibidos(const QList<ZCZatpMail*>& mensajes)
{
    std::unique_lock cerrojo(m_mutex);
    // The reference outlives the lock because accounts are not removed. The lock has to go first,
    // since Recibe takes it again.
    Cuenta& cuenta = *m_actual;
    cerrojo.unlock();
    Recibe(mensajes, cuenta);
}

void ZCGestorZMailClient::Recibe(const Lista& mensajes, Cuenta& cuenta)
{
    Novedades novedades;
    QString fallo;
    {
        const std::lock_guard cerrojo(m_mutex);
        for (ZCZatpMail* mensaje : mensajes) {
            if (cuenta.disco) {
                const QString nombre = AlmacenZMail::GetNombre(*mensaje);
                // The second test finds a message that another program has already read since the
                // last Relee. The pointer passed in is dead after this, so the caller must not use
                // it again.
                if (cuenta.conocidos[Entrada].contains(nombre) || cuenta.disco->Hay(AlmacenZMail::Leidos, nombre)) {
                    delete mensaje; // the server was not sure that it had arrived
                    continue;
                }
                // A failure to store does not lose the message, which is listed all the same. Of
                // several failures the last text is shown.
                if (const QString suyo = cuenta.disco->Guarda(AlmacenZMail::Recibidos, *mensaje); !suyo.isEmpty())
                    fallo = suyo;
                cuenta.conocidos[Entrada].insert(nombre, mensaje);
            }
            cuenta.listas[AlmacenZMail::Recibidos] << mensaje;
            novedades.recibidos << mensaje;
        }
    }
    Anuncia(cuenta, novedades);
    DiFallo(fallo);
}

void ZCGestorZMailClient::SetZMailsLeidos(const QList<ZCZatpMail*>& mensajes)
{
    const std::lock_guard cerrojo(m_mutex);
    Mueve(mensajes, *m_actual, AlmacenZMail::Recibidos, AlmacenZMail::Leidos);
}

/// What waits to be sent, unless another program is sending it.
ZCGestorZMailClient::Lista ZCGestorZMailClient::TomaEnviar(Cuenta& cuenta)
{
    Novedades novedades;
    Lista salen;
    {
        const std::lock_guard cerrojo(m_mutex);
        novedades = Relee(cuenta);
        // A reference, not a copy: the second Relee below changes what it shows. If three wait and
        // another program has just sent two of them, one is left to take along.
        const Lista& esperan = cuenta.listas[AlmacenZMail::Enviar];
        if (!cuenta.disco) {
            salen = esperan;
        } else if (!esperan.isEmpty() && cuenta.disco->TomaTurno()) {
            // The program that had the turn may have sent them just now.
            const Novedades otras = Relee(cuenta);
            novedades.enviados |= otras.enviados;
            novedades.recibidos += otras.recibidos;
            // Without the turn this is not reached and the list stays empty, so the call goes out
            // without mail.
            salen = esperan;
        }
    }
    Anuncia(cuenta, novedades);
    return salen;
}

int ZCGestorZMailClient::Intercambia(LlamadaZatp& llamada, bool lleva, const LlamadaZatp::Valores& recibe)
{
    // Chosen once for the whole call, because the user may open another account while the network
    // is busy.
    Cuenta& cuenta = CuentaDe(llamada.GetServidor());
    Lista salen, entran;
    // The first caller gets the old value false and carries the mail; a second one meanwhile gets
    // true and carries none. With `lleva` false the flag is not touched.
    const bool mio = lleva && !m_intercambiando.exchange(true);
    if (mio)
        salen = TomaEnviar(cuenta);
    const int resultado = llamada.Haz(EnviaValores(salen), [&](ZCZatpBlockingSocket& socket) {
        return (!recibe || recibe(socket)) && RecibeValores(entran)(socket);
    });
    Novedades novedades;
    // After any other result the messages stay in the waiting list and go with a later exchange.
    // Should the server have had them after all, they arrive twice, which Recibe allows for in the
    // other direction.
    if (resultado == LlamadaZatp::Hecha) {
        const std::lock_guard cerrojo(m_mutex);
        novedades.enviados = Mueve(salen, cuenta, AlmacenZMail::Enviar, AlmacenZMail::Enviados);
    }
    if (mio) {
        // The order matters. The messages are marked as sent before the turn is given up, so the
        // next program finds them moved, and the flag falls last, so no other thread here takes
        // the turn while this one is releasing it.
        if (cuenta.disco)
            cuenta.disco->DejaTurno();
        m_intercambiando = false;
    }
    Anuncia(cuenta, novedades);
    Recibe(entran, cuenta); // also before a lost link: the server may have them no more
    return resultado;
}

bool ZCGestorZMailClient::RemotoAdminLoadUsersAndGroups(const QString& servidor, const QString& enganche)
{
    LlamadaZatp llamada(LlamadaZatp::UnaVez, GrupoAdmin, ComAdmin::UserDir, servidor, enganche);
    unsigned short error = 0;
    if (!HazLlamadaAdmin(llamada, "RemotoAdminLoadUsersAndGroups", &error, {}, RecibeValores(m_usuarios)))
        return false;
    // Set only after a full reply. A failed call leaves the flag as it was.
    m_usuariosCargados = true;
    return true;
}
