/*
 * Writes dates and times by a format and reads what people type with more freedom than that
 * format. The constructor cuts the format into m_trozos, parts and fixed text, which Escribe walks
 * to build the text and note where each part lies. Lee cuts the typed text into numbers and words,
 * works out which part each number fills and takes the rest from today or the former value; a
 * piece without a meaning makes the whole text unreadable. Avanza steps one part, and DeReloj
 * gives the local time.
 */
#include "basegui/editors/ZCFormatoFecha.h"

#include <QRegularExpression>

#include <algorithm>
#include <utility>

namespace {
/// Two digits of a year mean the century in which they lie nearest: up to 20 years ahead.
int AnoCompleto(int ano, int letras, int anoActual)
{
    // The count of digits decides, not the value: "0045" stays the year 45.
    if (letras > 2)
        return ano;
    // In 2025 "45" becomes 2045, and "46" becomes 1946.
    const int completo = anoActual / 100 * 100 + ano;
    return completo > anoActual + 20 ? completo - 100 : completo;
}

/// What somebody has written, piece by piece: digits (1), a word (2), of which "p. m." is one, and what belongs to no
/// date (3).
QRegularExpressionMatchIterator Trozos(const QString& texto)
{
    // The order matters: the form with points is tried before the plain word, or "p. m." would
    // come apart. A minus is foreign only at the very start, as further on it separates.
    // Separators fall to the last alternative and are in no group.
    static const QRegularExpression trozo(
        QStringLiteral("(\\d+)|(\\p{L}(?:[.\\s]\\s?\\p{L}\\b)+|[\\p{L}\\p{M}]+)|(^\\s*-|[^-\\s/.,:'’–\\p{Cf}])|."),
        QRegularExpression::UseUnicodePropertiesOption | QRegularExpression::DotMatchesEverythingOption);
    return trozo.globalMatch(texto);
}

/// In lower case, without the points within them.
QStringList Palabras(const QString& texto)
{
    static const QRegularExpression hueco(QStringLiteral("[.\\s]"), QRegularExpression::UseUnicodePropertiesOption);
    QStringList palabras;
    for (auto i = Trozos(texto); i.hasNext();) {
        // "p. m." becomes "pm". Digits and separators have nothing in this group and drop out.
        const QString palabra = i.next().captured(2).toLower().remove(hueco);
        if (!palabra.isEmpty())
            palabras.append(palabra);
    }
    return palabras;
}

/// The month whose name begins so, from three letters on; 0 for none.
int Mes(const QString& palabra, const QLocale& locale)
{
    // Where two months begin alike the earlier one wins: in French "jui" is June.
    for (int i = 1; i <= 12 && palabra.size() >= 3; ++i)
        for (const QString& nombre :
             {locale.monthName(i), locale.standaloneMonthName(i), locale.monthName(i, QLocale::ShortFormat)})
            if (nombre.startsWith(palabra, Qt::CaseInsensitive))
                return i;
    return 0;
}
} // namespace

ZCFormatoFecha::ZCFormatoFecha(const QString& formato, const QLocale& locale) : m_formato(formato), m_locale(locale)
{
    const QString letras = QStringLiteral("dMyhHmsz");
    for (int i = 0; i < formato.size();) {
        const QChar c = formato.at(i);
        int fin = i + 1;
        if (c == QLatin1Char('\'')) {
            // Two quotes in a row stand for one; a quote that is never closed takes the rest of
            // the format.
            fin = formato.indexOf(c, i + 1);
            if (fin < 0)
                fin = formato.size();
            m_trozos.append({QChar(), fin == i + 1 ? QString(c) : formato.mid(i + 1, fin - i - 1)});
            ++fin;
        } else if (c.toUpper() == QLatin1Char('A')) {
            if (fin < formato.size() && formato.at(fin).toUpper() == QLatin1Char('P'))
                ++fin;
            m_trozos.append({QLatin1Char('A'), formato.mid(i, fin - i)});
            m_mediodia = true;
        } else if (letras.contains(c)) {
            while (fin < formato.size() && formato.at(fin) == c)
                ++fin;
            // Both hours are one type for reading and stepping, while the text keeps its letter,
            // by which Escribe tells the 24-hour clock.
            m_trozos.append({c == QLatin1Char('H') ? QLatin1Char('h') : c, formato.mid(i, fin - i)});
            (QStringLiteral("dMy").contains(c) ? m_fecha : m_hora) = true;
        } else {
            m_trozos.append({QChar(), QString(c)});
        }
        i = fin;
    }
}

QString ZCFormatoFecha::DeLocale(bool conFecha, bool conHora, const QLocale& locale)
{
    QString fecha = locale.dateFormat(QLocale::ShortFormat);
    // "d/M/yy" becomes "dd/MM/yyyy". Each check keeps a part that is already long from being
    // doubled: "dd" would turn into "dddd", the name of the day.
    if (!fecha.contains(QLatin1String("yyyy")))
        fecha.replace(QLatin1String("yy"), QLatin1String("yyyy"));
    if (!fecha.contains(QLatin1String("dd")))
        fecha.replace(QLatin1Char('d'), QLatin1String("dd"));
    if (!fecha.contains(QLatin1String("MM")))
        fecha.replace(QLatin1Char('M'), QLatin1String("MM"));
    const QString hora = locale.timeFormat(QLocale::ShortFormat);
    return !conHora ? fecha : !conFecha ? hora : fecha + QLatin1Char(' ') + hora;
}

QString ZCFormatoFecha::Escribe(const QDateTime& valor, QVector<Seccion>* secciones) const
{
    QString texto;
    if (secciones)
        secciones->clear();
    for (const Trozo& trozo : m_trozos) {
        if (trozo.tipo.isNull()) {
            texto += trozo.texto;
            continue;
        }
        QString parte;
        // The locale sees only this piece, without the AP, and would write 24 hours. So the hour
        // is reckoned here: 0 gives 12, 13 gives 1, and "hh" pads it to "01".
        if (trozo.tipo == QLatin1Char('h') && m_mediodia && trozo.texto.at(0) == QLatin1Char('h'))
            parte = QString::number((valor.time().hour() + 11) % 12 + 1)
                        .rightJustified(trozo.texto.size(), QLatin1Char('0'));
        else
            parte = m_locale.toString(valor, trozo.texto);
        if (secciones)
            secciones->append({trozo.tipo, texto.size(), parte.size()});
        texto += parte;
    }
    return texto;
}

// The words that Lee may pass over. A weekday is among them, so it is not checked against the
// date.
QStringList ZCFormatoFecha::GetMudas() const
{
    QStringList textos;
    // The long format of the language adds its linking words, such as "de", even when this format
    // has none.
    for (const QVector<Trozo>& trozos : {m_trozos, ZCFormatoFecha(m_locale.dateFormat(), m_locale).m_trozos})
        for (const Trozo& trozo : trozos)
            textos += trozo.tipo.isNull() ? trozo.texto : QString();
    if (m_hora)
        textos += QStringLiteral("h");
    if (m_fecha) {
        textos += QStringLiteral("d/de/del/º/st/nd/rd/th");
        for (int i = 1; i <= 7; ++i)
            textos += {m_locale.dayName(i), m_locale.dayName(i, QLocale::ShortFormat)};
    }
    // The slash keeps neighbours apart; with a blank, single letters could be joined like "p. m.".
    return Palabras(textos.join(QLatin1Char('/')));
}

QDateTime ZCFormatoFecha::Lee(const QString& texto, const QDate& hoy, const QDateTime& antes) const
{
    // Digits and words. Each has to mean something, or it is another text that only begins like a date.
    QStringList numeros;
    int deFecha = -1;        ///< numbers before the time, where a ":" tells
    QVector<bool> separados; ///< by more than blanks, from the number before
    bool separado = false;
    int mes = 0;
    // -1 while nothing is said, 0 for the morning, 1 for the afternoon.
    int tarde = -1;
    bool mesDudoso = false;
    const QStringList mudas = GetMudas();
    const QString manana = Palabras(m_locale.amText()).value(0);
    const QString despues = Palabras(m_locale.pmText()).value(0);
    for (auto i = Trozos(texto); i.hasNext();) {
        const QRegularExpressionMatch trozo = i.next();
        const QString palabra = Palabras(trozo.captured(2)).value(0);
        // The number just before the first ":" or "h" is already the hour, hence one less: "24/12
        // 18:30" has two numbers of the date.
        if (m_hora && deFecha < 0 && !numeros.isEmpty() && (trozo.captured() == QLatin1String(":") || palabra == 'h'))
            deFecha = numeros.size() - 1;
        if (!trozo.capturedRef(1).isEmpty()) {
            numeros.append(QString());
            separados.append(std::exchange(separado, false));
            // Digits of other scripts become plain ones, which toInt can read.
            for (const QChar digito : trozo.captured(1))
                numeros.last() += QString::number(digito.digitValue());
        } else if (palabra.isEmpty()) {
            separado = separado || !trozo.captured().trimmed().isEmpty();
            // A foreign character passes only where the format itself contains it.
            if (!trozo.capturedRef(3).isEmpty() && !m_formato.contains(trozo.captured(3)))
                return QDateTime();
        } else if (m_mediodia && manana.startsWith(palabra) != despues.startsWith(palabra)) {
            tarde = despues.startsWith(palabra);
        } else if (const int suyo = m_fecha && (!mes || mesDudoso) ? Mes(palabra, m_locale) : 0) {
            // A later name replaces a doubtful one: the Spanish "mar 5 may" is March at first, and
            // then the 5th of May.
            mes = suyo;
            mesDudoso = mudas.contains(palabra); // "mar" may be a Tuesday
        } else if (!mudas.contains(palabra)) {
            return QDateTime();
        }
    }
    // "24/12 17" is a day and an hour, "24 12 17" a date.
    if (m_fecha && m_hora && deFecha < 0 && !mes && numeros.size() > 2 && separados.at(1) && !separados.at(2) &&
        numeros.at(2).size() <= 2 && numeros.at(2).toInt() < 24)
        deFecha = 2;

    // The parts that numbers have to fill, in the order of the format. Names of weekdays are left
    // out, and the month when a word has given it; without such a word a number may stand for a
    // named month, too.
    QString orden;
    for (const Trozo& trozo : m_trozos) {
        const bool nombre = trozo.texto.size() > 2 && trozo.tipo != QLatin1Char('y') && trozo.tipo != QLatin1Char('z');
        if (!trozo.tipo.isNull() && trozo.tipo != QLatin1Char('A') && !(nombre && trozo.tipo == QLatin1Char('d')) &&
            !(trozo.tipo == QLatin1Char('M') && mes > 0))
            orden += trozo.tipo;
    }
    if (numeros.isEmpty() || orden.isEmpty())
        return QDateTime();

    // Digits without separators: two for each part, four for a year with its century.
    if (numeros.size() == 1 && orden.size() > 1 && numeros.first().size() > 2 && !mes) {
        QString digitos = numeros.takeFirst();
        if (!m_fecha && digitos.size() % 2) // "830"
            digitos.prepend(QLatin1Char('0'));
        // For day, month and year "24122028" gives 24, 12 and 2028, and "241228" gives 24, 12 and
        // 28. Digits left over at the end make the text unreadable.
        for (int i = 0; i < orden.size() && !digitos.isEmpty(); ++i) {
            int largo = 2;
            if (orden.at(i) == QLatin1Char('y') && digitos.size() >= 4 &&
                (digitos.startsWith(QLatin1String("19")) || digitos.startsWith(QLatin1String("20"))))
                largo = 4;
            numeros.append(digitos.left(largo));
            digitos.remove(0, largo);
        }
        if (!digitos.isEmpty())
            return QDateTime();
    }

    // Fewer numbers than parts fill the day first, then the month: "3/4" also where the year stands in front.
    const QString partesFecha = QStringLiteral("dMy");
    // Where no ":" tells, or the format begins with the time, all numbers are counted here.
    if (deFecha < 0 || !partesFecha.contains(orden.at(0)))
        deFecha = numeros.size();
    if (m_fecha) {
        // How many numbers a full date takes. "24/12 18:30" has two of three, so the year goes and
        // the rest fall on day, month, hour and minute. A single "5" leaves only the day, and
        // "18:30" no part of the date at all.
        const auto hay = std::count_if(orden.begin(), orden.end(), [&](QChar c) { return partesFecha.contains(c); });
        if (deFecha < hay)
            orden.remove(QLatin1Char('y'));
        if (deFecha == 1 && orden.contains(QLatin1Char('d')))
            orden.remove(QLatin1Char('M'));
        if (deFecha == 0)
            orden.remove(QLatin1Char('d')).remove(QLatin1Char('M'));
        // A month needs a number beside it, and one number too many in the date must not slide
        // into the hours.
        if ((deFecha == 0 && mes > 0) || (deFecha > hay && deFecha < numeros.size()))
            return QDateTime();
    }
    if (numeros.size() > orden.size())
        return QDateTime();

    int dia = 0, ano = 0, horas = 0, minuto = 0, segundo = 0, milisegundo = 0;
    bool conHora = false;
    for (int i = 0; i < numeros.size(); ++i) {
        if (numeros.at(i).size() > 4)
            return QDateTime();
        const int numero = numeros.at(i).toInt();
        conHora = conHora || !partesFecha.contains(orden.at(i));
        switch (orden.at(i).toLatin1()) {
        case 'd': dia = numero; break;
        case 'M': mes = numero; break;
        case 'y': ano = AnoCompleto(numero, numeros.at(i).size(), hoy.year()); break;
        case 'h': horas = numero; break;
        case 'm': minuto = numero; break;
        case 's': segundo = numero; break;
        case 'z': milisegundo = numero; break;
        }
    }
    // "15 am" contradicts itself, whereas "15 pm" stays 15.
    if (tarde == 0 && horas > 12)
        return QDateTime();
    // 12 am becomes 0, 12 pm stays 12, and 3 pm becomes 15.
    if (tarde >= 0 && horas <= 12)
        horas = horas % 12 + 12 * tarde;

    // A time alone keeps the former date, or gets today's.
    QDate fecha = antes.isValid() ? antes.date() : hoy;
    if (m_fecha && deFecha > 0) {
        const bool conDia = orden.contains(QLatin1Char('d'));
        // Parts of a date that were not written come from today, not from the former value. A
        // format without a day means the first of the month.
        fecha = QDate(orden.contains(QLatin1Char('y')) ? ano : hoy.year(),
                      orden.contains(QLatin1Char('M')) || mes > 0 ? mes : hoy.month(), conDia ? dia : 1);
    }
    // A date alone keeps the former time; without one the zeros make midnight.
    const QTime hora = antes.isValid() && !conHora ? antes.time() : QTime(horas, minuto, segundo, milisegundo);
    // The ranges are checked only here: 31 April or minute 75 make an invalid date or time.
    return fecha.isValid() && hora.isValid() ? Valor(fecha, hora) : QDateTime();
}

QDateTime ZCFormatoFecha::DeReloj(const QDate& fecha, const QTime& hora)
{
    const QDateTime momento(fecha, hora);
    // When the clocks go forward an hour of that night does not exist. If they jump from 2 to 3,
    // 2:30 becomes 3:30.
    return momento.isValid() || !hora.isValid() ? momento : QDateTime(fecha, hora.addSecs(60 * 60));
}

QDateTime ZCFormatoFecha::Avanza(const QDateTime& valor, QChar tipo, int pasos)
{
    const auto conHora = [&valor](qint64 milisegundos) {
        // The time goes round the clock without touching the date.
        const qint64 dia = 24 * 3600 * 1000;
        // The remainder of a negative number is negative, so a day is added and the remainder
        // taken again: 0:30 less one hour is 23:30.
        const qint64 nuevo = ((valor.time().msecsSinceStartOfDay() + milisegundos) % dia + dia) % dia;
        return Valor(valor.date(), QTime::fromMSecsSinceStartOfDay(int(nuevo)));
    };
    switch (tipo.toLatin1()) {
    case 'd': return Valor(valor.date().addDays(pasos), valor.time());
    // A day that the new month lacks becomes its last: 31 January leads to the end of February.
    case 'M': return Valor(valor.date().addMonths(pasos), valor.time());
    case 'y': return Valor(valor.date().addYears(pasos), valor.time());
    // Reckoned in 64 bits, as 597 hours in milliseconds already exceed an int.
    case 'h': return conHora(pasos * 3600000LL);
    case 'm': return conHora(pasos * 60000LL);
    case 's': return conHora(pasos * 1000LL);
    case 'z': return conHora(pasos);
    // Half a day each, so an odd number of steps changes between morning and afternoon and an even
    // one changes nothing.
    case 'A': return conHora(pasos * 12 * 3600000LL);
    }
    return valor;
}
