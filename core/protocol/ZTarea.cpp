/*
 * Works out when a scheduled task runs next, names its kinds and plans, and stores it in a
 * versioned binary form. The time of day is held in UTC, and CalcularNextStart combines it with a
 * date, weekdays or days of the month, or takes it as an interval, according to the plan.
 * LoadBinary accepts formats up to 4, while SaveBinary writes only format 4, so both must change
 * together.
 */
#include "core/protocol/ZTarea.h"

#include "core/values/Flujo.h"

#include <iterator>

namespace {

const char* const tipos[] = {
    QT_TRANSLATE_NOOP("ZTarea", "Copia completa"),
    QT_TRANSLATE_NOOP("ZTarea", "Copia sin herencia"),
    QT_TRANSLATE_NOOP("ZTarea", "Copia del sistema"),
    QT_TRANSLATE_NOOP("ZTarea", "Ejecutar proceso"),
};
const char* const planes[] = {
    QT_TRANSLATE_NOOP("ZTarea", "Una sola vez"),
    QT_TRANSLATE_NOOP("ZTarea", "Semanal"),
    QT_TRANSLATE_NOOP("ZTarea", "Mensual"),
    QT_TRANSLATE_NOOP("ZTarea", "Periódico"),
};

} // namespace

// Where the clock is two hours ahead of UTC, midnight becomes 22:00.
ZTarea::ZTarea(unsigned int codigo)
    : m_codigo(codigo), m_hora(QDate::currentDate().startOfDay().toUTC().time()) // midnight of the one who makes it
{
}

void ZTarea::CogerDatosModificables(const ZTarea& otra)
{
    // These two stay with this task; the rest is taken from `otra`.
    const qint32 numeroServidor = m_numeroServidor, ultimaVez = m_numero2;
    *this = otra;
    m_numeroServidor = numeroServidor;
    m_numero2 = ultimaVez;
}

void ZTarea::CalcularNextStart(const QDateTime& ahora)
{
    const QDateTime utc = ahora.toUTC();
    // At exactly m_hora today still counts; a moment later the search begins tomorrow.
    const QDate manana = utc.date().addDays(1), primero = utc.time() > m_hora ? manana : utc.date();
    const auto busca = [&](const QDate& fin, auto vale) {
        // `fin` itself is not tried, and if no day fits, m_siguiente stays invalid.
        for (QDate dia = primero; dia < fin; dia = dia.addDays(1))
            if (vale(dia)) {
                m_siguiente = QDateTime(dia, m_hora, Qt::UTC);
                return;
            }
    };
    m_siguiente = QDateTime();
    switch (m_plan) {
    case UnaSolaVez:
        if (m_fecha.isValid())
            m_siguiente = QDateTime(m_fecha, m_hora, Qt::UTC);
        break;
    case Semanal:
        // Seven days from `primero` hold each weekday once.
        busca(primero.addDays(7),
              [&](const QDate& dia) { return m_diasSemana & GetFlagFor_dayOfWeek(dia.dayOfWeek()); });
        break;
    case Mensual:
        busca(primero.addMonths(1), [&](const QDate& dia) {
            return (m_ultimoDiaMes && dia.day() == dia.daysInMonth()) || m_diasMes.contains(quint8(dia.day()));
        });
        break;
    // Here m_hora is an interval: 01:30 gives 5400 seconds from `ahora`.
    case Periodico: m_siguiente = utc.addSecs(QTime(0, 0).secsTo(m_hora)); break;
    }
}

QString ZTarea::GetDescripcionTipoTarea(int tipo)
{
    return tipo >= 0 && tipo < int(std::size(tipos)) ? tr(tipos[tipo]) : QStringLiteral("?");
}

QString ZTarea::GetDescripcionPlanEjecucion(int plan)
{
    return plan >= 0 && plan < int(std::size(planes)) ? tr(planes[plan]) : QStringLiteral("?");
}

bool ZTarea::LoadBinary(QDataStream& s)
{
    constexpr quint8 conTexto2 = 1, conTipo = 2, conIndicador = 3, conNumero2 = 4;
    quint8 formato = 0, ultimoDiaMes = 0;
    s >> formato;
    // A newer format is refused before its fields are read, as their order is not known.
    if (formato > conNumero2)
        return false;
    s >> m_codigo >> m_nombre;
    // A field that an older format lacks keeps the value it had: format 2 brings m_tipo and
    // m_texto2, but not m_indicador or m_numero2.
    if (formato >= conTipo)
        s >> m_tipo;
    s >> m_opcion >> m_numero1;
    m_objeto.LoadBinary(s);
    if (formato >= conTexto2)
        s >> m_texto2;
    m_siguiente = LeeFechaHora(s);
    s >> m_numeroServidor;
    if (formato >= conIndicador)
        s >> m_indicador;
    if (formato >= conNumero2)
        s >> m_numero2;
    s >> m_hora >> m_plan >> m_fecha >> m_diasSemana >> ultimoDiaMes;
    m_ultimoDiaMes = ultimoDiaMes;
    m_diasMes.clear();
    for (qint32 n = LeeCuenta<qint32>(s); n > 0 && s.status() == QDataStream::Ok; --n) {
        quint8 dia = 0;
        s >> dia;
        m_diasMes << dia;
    }
    return s.status() == QDataStream::Ok;
}

void ZTarea::SaveBinary(QDataStream& s) const
{
    s << quint8(4) << m_codigo << m_nombre << m_tipo << m_opcion << m_numero1;
    m_objeto.SaveBinary(s);
    s << m_texto2 << m_siguiente << m_numeroServidor << m_indicador << m_numero2 << m_hora << m_plan << m_fecha
      << m_diasSemana << quint8(m_ultimoDiaMes) << m_diasMes;
}
