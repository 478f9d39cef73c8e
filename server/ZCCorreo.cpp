/*
 * Keeps the internal mail in the table `correo`, one row for each addressee and message, and hands
 * it out by ascending numbers. `Intercambia` writes what a user sends in one transaction and then
 * reads what waits for him. `Manda` finds the addressees, passes the message to `Reparte` and puts
 * an answer into the sender's box if somebody was not reached. A row stays until `Quita` deletes
 * it, so a delivery that got lost can be asked for again with the same number.
 */
#include "server/ZCCorreo.h"

#include <QCoreApplication>

#include <atomic>

/// What people write to each other waits in the database until somebody reads it, who may never come.
static bool Cabe(ZCConexion& conexion, quint32 usuario, const ZCZatpMail& mensaje)
{
    // The limit of a box is 32 MiB of encoded messages, and reaching it exactly is allowed: with
    // 33,554,000 bytes waiting, a message of 432 still fits and one of 433 does not.
    constexpr qint64 maximo = 32 << 20;
    const quint32 esperan = LeeNumero(
        conexion, QStringLiteral("SELECT COALESCE(SUM(LENGTH(datos)), 0) FROM correo WHERE usuario=?"), usuario);
    return esperan + qint64(EnBytes(mensaje).size()) <= maximo;
}

/// Behind all that wait for him, and behind all that have been fetched since the server runs.
static qint64 SiguienteNumero(ZCConexion& conexion, quint32 usuario)
{
    // One counter for all users, which keeps numbers from coming back after `Quita` has emptied a
    // box. It starts at 0 with the server, hence the look at the rows: with the counter at 7 and
    // 12 as the highest waiting, the result is 13, and the next for anybody is at least 14.
    static std::atomic<qint64> ultimo{0};
    const qint64 espera =
        LeeNumero(conexion, QStringLiteral("SELECT COALESCE(MAX(orden), 0) FROM correo WHERE usuario=?"), usuario);
    qint64 antes = ultimo;
    // A failed exchange loads the current value into `antes`, so the next round counts from what
    // another thread has stored. After success `antes` is still the old value, and the return
    // gives the number that was stored.
    while (!ultimo.compare_exchange_weak(antes, qMax(antes, espera) + 1)) {
    }
    return qMax(antes, espera) + 1;
}

// Does not ask `Cabe`; callers that want the limit kept ask first. The row becomes final with the
// caller's transaction.
void ZCCorreo::Deja(ZCConexion& conexion, quint32 usuario, const ZCZatpMail& mensaje)
{
    ZCConsulta(conexion, QStringLiteral("INSERT INTO correo (usuario, orden, datos) VALUES (?, ?, ?)"), usuario,
               SiguienteNumero(conexion, usuario), EnBytes(mensaje));
}

/// A user, or the members of a group.
QList<quint32> ZCCorreo::Destinatarios(const QString& nombre) const
{
    ZUser usuario;
    // A user comes before a group of the same name. An unknown name and a group without members
    // both give an empty list, which `Manda` answers alike.
    if (m_usuarios.Busca(nombre, usuario))
        return {usuario.m_codigo};
    QList<quint32> miembros;
    ZUserGroup grupo;
    if (m_usuarios.Grupos().Busca(nombre, grupo))
        for (const ZUser& miembro : m_usuarios.GetTodos())
            if (miembro.PertenecesAlGrupo(grupo.m_codigo))
                miembros.append(miembro.m_codigo);
    return miembros;
}

static QString SinDestino(const QString& destinatario)
{
    return destinatario.isEmpty()
               ? QCoreApplication::translate("ZCCorreo", "El mensaje no decía para quién era.")
               : QCoreApplication::translate("ZCCorreo", "En este servidor no hay ningún usuario, ni un grupo con "
                                                         "usuarios, que se llame \"%1\".")
                     .arg(destinatario);
}

/// The answer to a message that does not reach everybody. It has its date: when it is sent once more, so is the same
/// answer.
static ZCZatpMail Devuelve(const ZCZatpMail& mensaje, const QString& motivo)
{
    ZCZatpMail vuelta;
    vuelta.m_remitente = vuelta.m_destinatario = mensaje.m_remitente;
    vuelta.m_fecha = mensaje.m_fecha;
    vuelta.m_tipo = ZCZatpMail::Atencion;
    vuelta.m_asunto = QCoreApplication::translate("ZCCorreo", "No se ha entregado: %1").arg(mensaje.m_asunto);
    vuelta.m_texto = motivo;
    if (!mensaje.m_texto.isEmpty())
        vuelta.m_texto += QLatin1String("\n\n") + mensaje.m_texto;
    return vuelta;
}

QStringList ZCCorreo::Reparte(ZCConexion& conexion, const ZCZatpMail& mensaje,
                              const QList<quint32>& destinatarios) const
{
    QStringList llenos;
    for (const quint32 destinatario : destinatarios) {
        ZUser suyo;
        // Each box is judged by itself, so those with room get the message even if others are
        // full. Somebody whose box is full and who is no longer found as a user is not reported.
        if (Cabe(conexion, destinatario, mensaje))
            Deja(conexion, destinatario, mensaje);
        else if (m_usuarios.Busca(destinatario, suyo))
            llenos.append(suyo.m_nombre);
    }
    return llenos;
}

void ZCCorreo::Manda(ZCConexion& conexion, quint32 usuario, const QList<ZCZatpMail>& enviados) const
{
    ZUser remitente;
    m_usuarios.Busca(usuario, remitente);
    // Everybody waits until all copies have been written.
    constexpr qint64 maximo = 32 << 20;
    qint64 copiados = 0;
    for (ZCZatpMail mensaje : enviados) {
        // Whatever sender the message claimed is overwritten with the name of the user who sends
        // it.
        mensaje.m_remitente.m_usuario = remitente.m_nombre;
        const QList<quint32> destinatarios = Destinatarios(mensaje.m_destinatario.m_usuario);
        // Only messages to several people count towards the limit, which holds for the whole call:
        // 4 MiB to 8 members make 32 MiB and pass, to 9 they make 36 and nobody gets it. A single
        // addressee counts as 0 and is never refused for this.
        const qint64 suyos = destinatarios.size() > 1 ? qint64(EnBytes(mensaje).size()) * destinatarios.size() : 0;
        QString motivo;
        if (destinatarios.isEmpty()) {
            motivo = SinDestino(mensaje.m_destinatario.m_usuario);
        } else if (copiados + suyos > maximo) {
            motivo = QCoreApplication::translate("ZCCorreo", "Es demasiado largo para tanta gente a la vez. Mándelo "
                                                             "con menos adjuntos, o a menos personas.");
        } else {
            copiados += suyos;
            const QStringList llenos = Reparte(conexion, mensaje, destinatarios);
            if (!llenos.isEmpty())
                motivo = QCoreApplication::translate("ZCCorreo", "El buzón está lleno: %1. Antes hay que leer lo "
                                                                 "que espera en él.")
                             .arg(llenos.join(QLatin1String(", ")));
        }
        if (motivo.isEmpty())
            continue;
        const ZCZatpMail vuelta = Devuelve(mensaje, motivo);
        // The answer is subject to the limit too: if the sender's own box has no room, it is not
        // written.
        if (Cabe(conexion, usuario, vuelta))
            Deja(conexion, usuario, vuelta);
    }
}

ZCCorreo::Entrega ZCCorreo::Intercambia(quint32 usuario, const QList<ZCZatpMail>& enviados, qint64 tras)
{
    // The writing is confirmed and closed before the reading starts, so what somebody sends to
    // himself, or gets back as undelivered, is already in this delivery.
    if (!enviados.isEmpty()) {
        ZCBaseDatos::Escritura escritura(m_base);
        Manda(escritura, usuario, enviados);
        escritura.Confirma();
    }
    ZCBaseDatos::ConexionLectora lectura(m_base);
    return GetEntrega(lectura, usuario, tras);
}

ZCCorreo::Entrega ZCCorreo::GetEntrega(ZCConexion& conexion, quint32 usuario, qint64 tras)
{
    // Who has got a lot gets the rest with the next exchange: both ends hold it in their memory.
    constexpr int maximo = 16 << 20;
    Entrega entrega;
    entrega.ultimo = tras;
    int bytes = 0;
    // Rows up to `tras` give their number but not their content, which spares reading it. With 4,
    // 5 and 6 waiting and `tras` 5, `primero` is 4, only message 6 is delivered and `ultimo` is 6.
    ZCConsulta filas(conexion,
                     QStringLiteral("SELECT orden, CASE WHEN orden>? THEN datos END FROM correo WHERE usuario=? "
                                    "ORDER BY orden"),
                     tras, usuario);
    // The size is tested before a message is taken, so the last one may go beyond the 16 MiB, and
    // even a larger one gets through.
    while (bytes < maximo && filas.Siguiente()) {
        const qint64 numero = filas.Numero(0);
        if (!entrega.primero)
            entrega.primero = numero;
        if (numero <= tras)
            continue;
        // Moves on before the message is decoded: one that cannot be read is left out, but does
        // not come up again in the next exchange.
        entrega.ultimo = numero;
        const QByteArray datos = filas.Bytes(1);
        bytes += datos.size();
        ZCZatpMail mensaje;
        if (DeBytes(datos, mensaje))
            entrega.mensajes.append(mensaje);
    }
    return entrega;
}

// Expects the `ultimo` of a delivery that has arrived. Messages that came in since then have
// higher numbers and stay.
void ZCCorreo::Quita(quint32 usuario, qint64 ultimo)
{
    m_base.Escribe(QStringLiteral("DELETE FROM correo WHERE usuario=? AND orden<=?"), usuario, ultimo);
}
