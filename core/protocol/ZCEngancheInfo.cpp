/*
 * Describes a session of a server for display and streams it with a format number in front. The
 * type is an index into two parallel tables, for its name and its icon.
 */
#include "core/protocol/ZCEngancheInfo.h"

#include "core/values/Flujo.h"

#include <QLocale>
#include <QObject>

#include <iterator>

namespace {

// QT_TRANSLATE_NOOP just marks the names; QObject::tr translates them when they are asked for. The
// position is the type, so 3 is Disco.
const char* const _apszTiposEnganches[] = {
    QT_TRANSLATE_NOOP("QObject", "zAdmin"),
    QT_TRANSLATE_NOOP("QObject", "zDevelop"),
    QT_TRANSLATE_NOOP("QObject", "zClient"),
    QT_TRANSLATE_NOOP("QObject", "Disco"),
};
const char* const iconos[] = {"ma_zadmin", "ma_zdevelop", "ma_zclient", "tg_guardar"};

} // namespace

QString ZCEngancheInfo::GetDescripcionTipoEnganche(unsigned char tipo)
{
    return tipo < std::size(_apszTiposEnganches) ? QObject::tr(_apszTiposEnganches[tipo]) : QString();
}

void ZCEngancheInfo::GetMimeSourceIcos(unsigned char tipo, QString& icono)
{
    // A type past the table, such as 4, still gets an icon, while its description is empty.
    icono =
        QStringLiteral(":/Resources/%1.png").arg(QLatin1String(tipo < std::size(iconos) ? iconos[tipo] : "ma_admin"));
}

QStringList ZCEngancheInfo::GetQuienTrabaja() const
{
    QString que = m_sTexto2;
    if (m_bIndicador)
        que =
            que.isEmpty() ? QObject::tr("proceso en el servidor") : QObject::tr("%1, proceso en el servidor").arg(que);
    return {m_sTexto, que, QLocale().toString(m_dtFecha1.toLocalTime(), QLocale::ShortFormat)};
}

bool ZCEngancheInfo::LoadBinary(QDataStream& s)
{
    constexpr quint8 conTexto2 = 1;
    quint8 formato = 0;
    s >> formato;
    // Formats 0 and 1 are known; a higher one is refused before its fields are read.
    if (formato > conTexto2)
        return false;
    s >> m_nTipo >> m_nNumero >> m_hostAddress >> m_sTexto;
    m_dtFecha1 = LeeFechaHora(s);
    m_dtFecha2 = LeeFechaHora(s);
    s >> m_nByte1 >> m_nEntero >> m_nByte2 >> m_bIndicador;
    // Format 0 ends before this field, which then keeps what it held.
    if (formato >= conTexto2)
        s >> m_sTexto2;
    return s.status() == QDataStream::Ok;
}

void ZCEngancheInfo::SaveBinary(QDataStream& s) const
{
    s << quint8(1) << m_nTipo << m_nNumero << m_hostAddress << m_sTexto << m_dtFecha1 << m_dtFecha2 << m_nByte1
      << m_nEntero << m_nByte2 << m_bIndicador << m_sTexto2;
}
