/*
 * Keeps the texts and icons of the transaction states and the stream form of a transaction. A
 * state is the row number in one table, so the rows must stay in the order of EEstado. LoadBinary
 * takes the fields in the order in which SaveBinary writes them, after a format byte.
 */
#include "core/protocol/ZCTransaccionInfo.h"

#include "core/values/Flujo.h"

#include <QObject>

#include <iterator>

namespace {

const struct
{
    const char* descripcion;
    const char* icono;
} estados[] = {
    {QT_TRANSLATE_NOOP("QObject", "Normal (en curso)"), "gt_normal"},
    {QT_TRANSLATE_NOOP("QObject", "Reiniciada (en curso)"), "gt_reiniciada"},
    {QT_TRANSLATE_NOOP("QObject", "Finalizada OK"), "gt_terminadaok"},
    {QT_TRANSLATE_NOOP("QObject", "Abortada"), "gt_abortada"},
    {QT_TRANSLATE_NOOP("QObject", "Deshaciendo"), "gt_deshaciendo"},
};

} // namespace

void ZCTransaccionInfo::SetInfo(unsigned int id, const QString& texto1, const QString& texto2, const QDateTime& fecha1,
                                const QDateTime& fecha2, unsigned char estado, unsigned int valor)
{
    m_id = id;
    m_texto1 = texto1;
    m_texto2 = texto2;
    m_fecha1 = fecha1;
    m_fecha2 = fecha2;
    m_estado = estado;
    m_valor = valor;
}

QString ZCTransaccionInfo::GetDescripcionEstado(unsigned char estado)
{
    return estado < std::size(estados) ? QObject::tr(estados[estado].descripcion) : QString();
}

void ZCTransaccionInfo::GetMimeSourceIcos(unsigned char estado, QString& icono)
{
    // A state past the table, such as 5, takes the icon of row 0, although its text is empty.
    const char* nombre = estados[estado < std::size(estados) ? estado : 0].icono;
    icono = QStringLiteral(":/Resources/%1.png").arg(QLatin1String(nombre));
}

bool ZCTransaccionInfo::LoadBinary(QDataStream& s)
{
    quint8 formato = 0;
    s >> formato;
    // On an empty stream the byte reads as 0 and passes here; the status at the end then reports
    // the failure.
    if (formato != 0)
        return false;
    s >> m_id >> m_texto1 >> m_texto2;
    m_fecha1 = LeeFechaHora(s);
    m_fecha2 = LeeFechaHora(s);
    s >> m_estado >> m_valor;
    return s.status() == QDataStream::Ok;
}

void ZCTransaccionInfo::SaveBinary(QDataStream& s) const
{
    s << quint8(0) << m_id << m_texto1 << m_texto2 << m_fecha1 << m_fecha2 << m_estado << m_valor;
}
