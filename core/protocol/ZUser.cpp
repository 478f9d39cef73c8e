/*
 * Keeps an account's password, its lock-outs and its stream form, on top of what ZCUsuariosEntry
 * holds. SetBloqueado counts each lock-out and notes its moment; ControlBloqueado turns the count
 * into a wait and lifts the lock once that is over. Older stream formats are brought to the
 * present one while they are read.
 */
#include "core/protocol/ZUser.h"

#include "core/protocol/EncriptaPassword.h"
#include "core/script/RegistraClaseScript.h"
#include "core/values/Flujo.h"

int ZUser::m_nMinutosEsperaPasswordBloqueada = 1;

ZUser::ZUser(unsigned int codigo) : ZCUsuariosEntry(codigo) { SetPassword(QString()); }

void ZUser::setName(const QString& szName)
{
    if (m_codigo == 0)
        m_nombre = szName;
}

void ZUser::SetPassword(const QString& password)
{
    m_password = QString::fromLatin1(EncriptaPassword(password));
    m_fechaPassword = QDateTime::currentDateTime();
}

void ZUser::SetBloqueado(bool bloqueado)
{
    ZCUsuariosEntry::SetBloqueado(bloqueado);
    if (bloqueado) {
        m_bloqueos.m_ultimo = QDateTime::currentDateTimeUtc();
        ++m_bloqueos.m_cuantos;
    } else {
        m_bloqueos.m_liberacion = 0;
    }
}

bool ZUser::ControlBloqueado()
{
    constexpr quint32 liberadoSolo = 8;
    if (!TieneMarca(Bloqueado))
        return false;
    // The wait in seconds grows with the count, which unlocking does not reset: at one minute
    // each, the third lock-out lasts 3 * 1 * 60 = 180 seconds.
    const qint64 espera = qint64(m_bloqueos.m_cuantos) * m_nMinutosEsperaPasswordBloqueada * 60;
    if (m_bloqueos.m_ultimo.secsTo(QDateTime::currentDateTimeUtc()) < espera)
        return true;
    SetBloqueado(false);
    // Has to come after SetBloqueado(false), which puts this field back to 0.
    m_bloqueos.m_liberacion = liberadoSolo;
    return false;
}

bool ZUser::LoadBinary(QDataStream& s)
{
    constexpr quint8 formatoActual = 2;
    quint8 formato = 0;
    if (!ZCUsuariosEntry::LoadBinary(s))
        return false;
    s >> formato;
    if (formato > formatoActual)
        return false;
    s >> m_password >> m_comentarios;
    if (formato == formatoActual) {
        m_fechaServidor = LeeFechaHora(s);
        m_fechaPassword = LeeFechaHora(s);
    } else {
        // The older formats hold two times here, read only to reach the next field; the password
        // then counts as set now.
        QTime horas[2];
        s >> horas[0] >> horas[1];
        m_fechaPassword = QDateTime::currentDateTime();
    }
    s >> m_byteServidor;
    if (formato == 0) // the password itself stood there
        m_password = QString::fromLatin1(EncriptaPassword(m_password));
    return s.status() == QDataStream::Ok;
}

void ZUser::SaveBinary(QDataStream& s) const
{
    ZCUsuariosEntry::SaveBinary(s);
    s << quint8(2) << m_password << m_comentarios << m_fechaServidor << m_fechaPassword << m_byteServidor;
}

void registerZUserClass(QScriptEngine* motor) { RegistraClaseScript<ZUser>(motor, "ZUser"); }
