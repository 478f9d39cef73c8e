/*
 * Converts, computes, compares and streams one value whose type is the alternative that the
 * variant m_valor holds. Nearly everything is a switch on m_valor.index(), so the order of the
 * alternatives has to stay that of Tipo. The left value decides: operators, comparisons and
 * SetValorOnly ask the other value for the type they need through its getters. Texts become dates
 * through the templates at the top, which try several formats and complete two-digit years around
 * the current date, so the same text can give another date in another year or under another
 * default locale.
 */
#include "core/values/ZCDato.h"

#include "core/values/Flujo.h"
#include "core/values/Momento.h"

#include <QLocale>
#include <QVariant>

#include <functional>

namespace {

// Reduces seconds before they are negated; whole days make no difference to a time of day.
constexpr int kSegundosDelDia = 24 * 60 * 60;

/// An hour that nobody has filled in counts as 0:00 where something is added to it or it is compared with a number.
QTime OMedianoche(const QTime& hora) { return hora.isValid() ? hora : QTime(0, 0); }

// The pointer only picks the overload for the type; it is not read.
QString FormatoCorto(const QLocale& local, const QDate*) { return local.dateFormat(QLocale::ShortFormat); }
QString FormatoCorto(const QLocale& local, const QDateTime*) { return local.dateTimeFormat(QLocale::ShortFormat); }
void LeeFechaLocal(const QLocale& local, const QString& texto, const QString& formato, QDate& valor)
{
    valor = local.toDate(texto, formato);
}
void LeeFechaLocal(const QLocale& local, const QString& texto, const QString& formato, QDateTime& valor)
{
    valor = EnElReloj(local.toDateTime(texto, formato));
}

void PonFecha(QDate& valor, const QDate& fecha) { valor = fecha; }
// setDate keeps the time of day, so LeeConFormato can correct the year of a date-time without
// touching its hour.
void PonFecha(QDateTime& valor, const QDate& fecha) { valor.setDate(fecha); }
QDate FechaDe(const QDate& valor) { return valor; }
QDate FechaDe(const QDateTime& valor) { return valor.date(); }

// Pattern letters whose one- or two-letter form is read as digits. The year is missing because
// BuscaAno asks only about what surrounds it.
bool EsCampo(QChar c) { return QStringLiteral("dMHhms").contains(c); }

/// The year closest to today that ends with these two digits.
int AnoCercano(int ano)
{
    // The window runs from 50 years back to 49 ahead. In 2024 it starts at 1974: 74 gives 1974, 24
    // gives 1974 + 50 = 2024, and 73 gives 1974 + 99 = 2073. A whole year may be passed too, since
    // only its last two digits count.
    const int primero = QDate::currentDate().year() - 50;
    return primero + (ano % 100 - primero % 100 + 100) % 100;
}

/// Where the year stands in a text, when the format writes it with two digits: the text's digits that answer the "yy".
/// False when there are none of their own.
bool BuscaAno(const QString& texto, const QString& formato, int posFormato, int& desde, int& cifras)
{
    // With a digit field touching the year, as in ddMMyy, the text has one long run of digits and
    // counting runs cannot find the year. LeeConFormato then corrects the year after reading.
    if ((posFormato > 0 && EsCampo(formato[posFormato - 1])) ||
        (posFormato + 2 < formato.size() && EsCampo(formato[posFormato + 2])))
        return false;
    int anteriores = 0;
    bool literal = false;
    // Counts the number fields before the year, one run of equal letters at a time. In dd/MM/yy
    // these are dd and MM, so anteriores is 2 and the third run of digits in 05/03/24 is the year.
    for (int i = 0, largo; i < posFormato; i += largo) {
        largo = 1;
        while (i + largo < posFormato && formato[i + largo] == formato[i])
            ++largo;
        // An odd run of quotes opens or closes literal text, an even one leaves the state as it
        // was. Letters inside quotes, like those of 'de', are no fields.
        if (formato[i] == QLatin1Char('\''))
            literal = literal != (largo % 2 == 1);
        // Longer ones are names.
        anteriores += !literal && largo <= 2 && EsCampo(formato[i]);
    }
    // The check of the length lets the loops below run up to the end of the text.
    const auto esCifra = [&texto](int i) {
        return i < texto.size() && texto[i] >= QLatin1Char('0') && texto[i] <= QLatin1Char('9');
    };
    for (int i = 0; i < texto.size(); ++i) {
        if (!esCifra(i))
            continue;
        for (desde = i; esCifra(i); ++i) {
        }
        cifras = i - desde;
        // Each run of digits before the year uses up one field. On success desde and cifras
        // describe this run; otherwise the caller must not read them.
        if (!anteriores--)
            return true;
    }
    return false;
}

/// Qt reads a two-digit year as one of the 20th century; here it is completed to the one closest to today.
template<class T>
T LeeConFormato(QString texto, QString formato, const QLocale& local)
{
    T valor;
    const int posFormato = formato.indexOf(QLatin1String("yy"));
    const bool corto = posFormato >= 0 && !formato.contains(QLatin1String("yyyy"));
    int desde, cifras;
    const bool hallado = corto && BuscaAno(texto, formato, posFormato, desde, cifras);
    if (hallado) {
        // The year is completed before reading because the day can depend on it: Qt would take
        // 29/02/00 as 1900, which had no 29 February, while 29/02/2000 exists. The pattern becomes
        // yyyy to match, and a year already written with four digits fits it unchanged.
        formato.insert(posFormato, QLatin1String("yy"));
        if (cifras == 2)
            texto.replace(desde, 2, QString::number(AnoCercano(texto.midRef(desde, 2).toInt())));
    }
    LeeFechaLocal(local, texto, formato, valor);
    // The text was read with its two digits, so the year is chosen again afterwards: in 2024,
    // 050324 by ddMMyy comes out as 1924 and becomes 2024.
    if (corto && !hallado && valor.isValid()) {
        const QDate fecha = FechaDe(valor);
        PonFecha(valor, QDate(AnoCercano(fecha.year()), fecha.month(), fecha.day()));
    }
    return valor;
}

/// A date or date-time in a locale's short form.
template<class T>
T LeeFormaCorta(const QString& texto, const QLocale& local = QLocale())
{
    // Exists only so that its address selects the FormatoCorto for T.
    const T valor;
    return LeeConFormato<T>(texto, FormatoCorto(local, &valor), local);
}

template<class T>
T LeeFechaTexto(const QString& texto)
{
    T valor = LeeFormaCorta<T>(texto);
    // The default locale's short form has gone first, so it wins where a text fits several
    // formats. ISO dates such as 2024-03-05 are left for this loop.
    for (const Qt::DateFormat formato : {Qt::ISODate, Qt::TextDate}) {
        if (valor.isValid())
            break;
        valor = T::fromString(texto, formato);
        // LeeFechaLocal has already passed its date-times through EnElReloj; those from fromString
        // still need it.
        if constexpr (std::is_same_v<T, QDateTime>)
            valor = EnElReloj(valor);
    }
    // The computer may know no language, or another one than who has written it.
    return valor.isValid() ? valor : LeeFormaCorta<T>(texto, QLocale(QLocale::Spanish));
}

} // namespace

ZCDato::ZCDato(const QVariant& valor)
{
    switch (valor.userType()) {
    case QMetaType::Bool: SetValor(valor.toBool() ? 1 : 0); break;
    case QMetaType::Int: SetValor(valor.toInt()); break;
    case QMetaType::UInt: SetValor(valor.toUInt()); break;
    case QMetaType::LongLong: SetValor(valor.toLongLong()); break;
    case QMetaType::ULongLong: SetValor(valor.toULongLong()); break;
    case QMetaType::Double: SetValor(ZCDecimal(valor.toDouble())); break;
    case QMetaType::QString: SetTexto(valor.toString()); break;
    case QMetaType::QDate: SetFecha(valor.toDate()); break;
    case QMetaType::QTime: SetHora(valor.toTime()); break;
    case QMetaType::QDateTime: SetTiempo(valor.toDateTime()); break;
    // An invalid variant ends here as the number 0, whereas a null QString or QDate keeps its type
    // and gives an empty text or date.
    default: break;
    }
}

int ZCDato::GetTipo() const
{
    // SinValor carries the type byte it was made with, so SaveBinary writes an unknown type back
    // as it came.
    const SinValor* otro = std::get_if<SinValor>(&m_valor);
    return otro ? otro->tipo : int(m_valor.index());
}

ZCDecimal ZCDato::GetValor() const
{
    switch (m_valor.index()) {
    case Numero: return std::get<Numero>(m_valor);
    case Texto: {
        ZCDecimal n;
        n.setFromString(std::get<Texto>(m_valor));
        return n;
    }
    case Fecha: {
        const QDate& fecha = std::get<Fecha>(m_valor);
        // 5 March 2024 is 20240000 + 300 + 5 = 20240305. A null date has year, month and day 0 and
        // so gives 0.
        return fecha.year() * 10000LL + fecha.month() * 100 + fecha.day();
    }
    case Hora: {
        const QTime hora = OMedianoche(std::get<Hora>(m_valor));
        // 8:05:30 is (480 + 5) * 60 + 30 = 29130; milliseconds are dropped.
        return (hora.hour() * 60 + hora.minute()) * 60 + hora.second();
    }
    // The test is needed because toTime_t gives 4294967295, not 0, for a null date-time.
    case Tiempo: return IsEmpty() ? 0U : std::get<Tiempo>(m_valor).toTime_t();
    }
    return {};
}

QString ZCDato::GetTexto() const
{
    switch (m_valor.index()) {
    case Numero: return std::get<Numero>(m_valor).toString();
    case Texto: return std::get<Texto>(m_valor);
    // QLocale turns a null date, time or date-time into an empty text.
    case Fecha: return QLocale().toString(std::get<Fecha>(m_valor), QLocale::ShortFormat);
    case Hora: return QLocale().toString(std::get<Hora>(m_valor), QLocale::ShortFormat);
    case Tiempo: return QLocale().toString(std::get<Tiempo>(m_valor), QLocale::ShortFormat);
    }
    return {};
}

QString ZCDato::GetTextoConSiglo() const
{
    const QString texto = GetTexto();
    const bool momento = m_valor.index() == Tiempo;
    if (texto.isEmpty() || (!momento && m_valor.index() != Fecha))
        return texto;
    // Reads the short text back to see whether it still means the same day. With dd/MM/yy in 2024,
    // 5 March 1930 is written 05/03/30 and read as 2030, so the result is 05/03/1930; 5 March 2024
    // stays 05/03/24.
    const ZCDato leido(texto);
    // Only the days are compared: a date-time whose seconds the short form drops would otherwise
    // count as changed.
    if ((momento ? leido.GetTiempo().date() : leido.GetFecha()) == GetFecha())
        return texto;
    QString formato =
        momento ? QLocale().dateTimeFormat(QLocale::ShortFormat) : QLocale().dateFormat(QLocale::ShortFormat);
    // Without this test a yyyy would be taken as two yy and grow to eight letters.
    if (!formato.contains(QLatin1String("yyyy")))
        formato.replace(QLatin1String("yy"), QLatin1String("yyyy"));
    return momento ? QLocale().toString(std::get<Tiempo>(m_valor), formato)
                   : QLocale().toString(std::get<Fecha>(m_valor), formato);
}

QDate ZCDato::GetFecha() const
{
    switch (m_valor.index()) {
    case Texto: return LeeFechaTexto<QDate>(std::get<Texto>(m_valor));
    case Fecha: return std::get<Fecha>(m_valor);
    case Hora: return QDate::currentDate();
    case Tiempo: return std::get<Tiempo>(m_valor).date();
    }
    // A number ends here too: 20240305 gives a null date, although GetValor makes that number from
    // a date.
    return {};
}

QTime ZCDato::GetHora() const
{
    switch (m_valor.index()) {
    // addSecs wraps at midnight: 3661 is 1:01:01, and 90000 is 1:00:00 because 86400 of it make a
    // whole day.
    case Numero: return QTime(0, 0).addSecs(std::get<Numero>(m_valor).toInt32());
    case Texto: return StringToTime(std::get<Texto>(m_valor));
    // Even a null date gives 0:00 and not a null hour.
    case Fecha: return QTime(0, 0);
    case Hora: return std::get<Hora>(m_valor);
    case Tiempo: return std::get<Tiempo>(m_valor).time();
    }
    return {};
}

QDateTime ZCDato::GetTiempo() const
{
    switch (m_valor.index()) {
    case Texto: {
        const QString& texto = std::get<Texto>(m_valor);
        const QDateTime tiempo = LeeFechaTexto<QDateTime>(texto);
        if (tiempo.isValid())
            return tiempo;
        // A day alone, and nothing behind it that would be an hour.
        QDate dia = LeeFormaCorta<QDate>(texto);
        if (!dia.isValid())
            dia = LeeFormaCorta<QDate>(texto, QLocale(QLocale::Spanish));
        // Goes through the Fecha branch, so a day in a text starts at 0:00 just as a date does.
        return dia.isValid() ? ZCDato(dia).GetTiempo() : tiempo;
    }
    case Fecha: return EnElReloj(QDateTime(std::get<Fecha>(m_valor), QTime(0, 0)));
    case Hora: return EnElReloj(QDateTime(QDate::currentDate(), std::get<Hora>(m_valor)));
    case Tiempo: return std::get<Tiempo>(m_valor);
    }
    // A number gives a null date-time; the seconds since 1970 that GetValor returns are not read
    // back.
    return {};
}

void ZCDato::GetVariant(QVariant& valor) const
{
    switch (m_valor.index()) {
    // A double holds some 15 to 17 significant digits, so a longer number comes out rounded.
    case Numero: valor = std::get<Numero>(m_valor).toDouble(); break;
    case Texto: valor = std::get<Texto>(m_valor); break;
    case Fecha: valor = std::get<Fecha>(m_valor); break;
    case Hora: valor = std::get<Hora>(m_valor); break;
    case Tiempo: valor = std::get<Tiempo>(m_valor); break;
    default: valor = QVariant(); break;
    }
}

bool ZCDato::IsEmpty() const
{
    switch (m_valor.index()) {
    // NaN is not zero and therefore not empty.
    case Numero: return std::get<Numero>(m_valor).IsZero();
    case Texto: return std::get<Texto>(m_valor).isEmpty();
    case Fecha: return !std::get<Fecha>(m_valor).isValid();
    // 0:00 is a valid hour and not empty, although its GetValor is 0.
    case Hora: return !std::get<Hora>(m_valor).isValid();
    case Tiempo: return !std::get<Tiempo>(m_valor).isValid();
    }
    return true;
}

void ZCDato::ResetTo(int tipo)
{
    switch (tipo) {
    case Numero: m_valor = ZCDecimal(); break;
    case Texto: m_valor = QString(); break;
    case Fecha: m_valor = QDate(); break;
    case Hora: m_valor = QTime(); break;
    case Tiempo: m_valor = QDateTime(); break;
    // Keeps the byte for GetTipo; a type outside 0 to 255 loses its higher bits.
    default: m_valor = SinValor{quint8(tipo)}; break;
    }
}

void ZCDato::ConvertirAlTipo(int tipo)
{
    // The new type has to stand before SetValorOnly runs, and setting it in place would wipe the
    // value to convert. The text "8:05" becomes 8:05 as Hora and 8 as Numero; an unknown type
    // drops the value.
    ZCDato otro;
    otro.ResetTo(tipo);
    otro.SetValorOnly(*this);
    *this = otro;
}

void ZCDato::SetValorOnly(const ZCDato& otro)
{
    // The getter's result is complete before it is assigned, so a value may be passed to itself.
    // An unknown type takes nothing over.
    switch (m_valor.index()) {
    case Numero: m_valor = otro.GetValor(); break;
    case Texto: m_valor = otro.GetTexto(); break;
    case Fecha: m_valor = otro.GetFecha(); break;
    case Hora: m_valor = otro.GetHora(); break;
    case Tiempo: m_valor = otro.GetTiempo(); break;
    }
}

ZCDato& ZCDato::operator++()
{
    switch (m_valor.index()) {
    case Numero: ++std::get<Numero>(m_valor); break;
    case Fecha: m_valor = std::get<Fecha>(m_valor).addDays(1); break;
    // Wraps at midnight, 23:59:59 to 0:00:00. A null hour becomes 0:00:01, while a null date or
    // date-time stays null.
    case Hora: m_valor = OMedianoche(std::get<Hora>(m_valor)).addSecs(1); break;
    case Tiempo: m_valor = std::get<Tiempo>(m_valor).addDays(1); break;
    }
    return *this;
}

ZCDato& ZCDato::operator--()
{
    // -= moves a date-time by days, which matches the step of ++. A null hour becomes 23:59:59.
    if (m_valor.index() != Texto)
        *this -= ZCDato(1);
    return *this;
}

ZCDato& ZCDato::operator+=(const ZCDato& otro)
{
    switch (m_valor.index()) {
    case Numero: std::get<Numero>(m_valor) += otro.GetValor(); break;
    case Texto: std::get<Texto>(m_valor) += otro.GetTexto(); break;
    // toInt32 cuts the fraction and gives 0 for what does not fit: adding 1.9 moves one day,
    // adding 3000000000 none.
    case Fecha: m_valor = std::get<Fecha>(m_valor).addDays(otro.GetValor().toInt32()); break;
    case Hora: m_valor = OMedianoche(std::get<Hora>(m_valor)).addSecs(otro.GetValor().toInt32()); break;
    case Tiempo: m_valor = std::get<Tiempo>(m_valor).addSecs(otro.GetValor().toInt32()); break;
    }
    return *this;
}

ZCDato& ZCDato::operator-=(const ZCDato& otro)
{
    switch (m_valor.index()) {
    case Numero: std::get<Numero>(m_valor) -= otro.GetValor(); break;
    // Widened before the sign changes, because -2147483648 has no positive counterpart in 32 bits.
    case Fecha: m_valor = std::get<Fecha>(m_valor).addDays(-qint64(otro.GetValor().toInt32())); break;
    case Hora:
        // The remainder can be negated in an int whatever the operand: -2147483648 leaves -11648,
        // which moves the hour 11648 seconds forward.
        m_valor = OMedianoche(std::get<Hora>(m_valor)).addSecs(-(otro.GetValor().toInt32() % kSegundosDelDia));
        break;
    case Tiempo: m_valor = std::get<Tiempo>(m_valor).addDays(-qint64(otro.GetValor().toInt32())); break;
    }
    return *this;
}

ZCDato& ZCDato::operator*=(const ZCDato& otro)
{
    if (m_valor.index() == Numero)
        std::get<Numero>(m_valor) *= otro.GetValor();
    return *this;
}

ZCDato& ZCDato::operator/=(const ZCDato& otro)
{
    // A text without a number counts as 0 here, so 5 / "abc" is an infinity.
    if (m_valor.index() == Numero)
        std::get<Numero>(m_valor) /= otro.GetValor();
    return *this;
}

// The left type rules, so swapping the operands can change the answer: the number 5 equals the
// text "5 kg", which converts to 5, but the text "5 kg" does not equal the number 5, which
// converts to "5".
template<class Comparacion>
bool ZCDato::Compara(const ZCDato& otro, Comparacion c) const
{
    switch (m_valor.index()) {
    case Numero: return c(std::get<Numero>(m_valor), otro.GetValor());
    case Texto: {
        const QString& texto = std::get<Texto>(m_valor);
        // Whoever keeps a date as a text may have written its year whole.
        const bool conDia = otro.m_valor.index() == Fecha || otro.m_valor.index() == Tiempo;
        // With dd/MM/yy in 2024, the text 05/03/1930 equals the date 5 March 1930 although
        // GetTexto gives 05/03/30. Comparing the text with itself then makes == true and < false.
        return c(texto, conDia && texto == otro.GetTextoConSiglo() ? texto : otro.GetTexto());
    }
    case Fecha: return c(std::get<Fecha>(m_valor), otro.GetFecha());
    case Hora: {
        const QTime& hora = std::get<Hora>(m_valor);
        // Against a number a null hour is 0:00, so it equals 0. Against another hour it stays
        // null: it equals a null one and differs from 0:00.
        return c(otro.GetNumero() ? OMedianoche(hora) : hora, otro.GetHora());
    }
    case Tiempo: return c(std::get<Tiempo>(m_valor), otro.GetTiempo());
    }
    return false;
}

bool ZCDato::operator==(const ZCDato& otro) const { return Compara(otro, std::equal_to<>()); }
// Not the negation of ==: when the left value has an unknown type, Compara is false for both.
bool ZCDato::operator!=(const ZCDato& otro) const { return Compara(otro, std::not_equal_to<>()); }
bool ZCDato::operator<(const ZCDato& otro) const { return Compara(otro, std::less<>()); }
bool ZCDato::operator<=(const ZCDato& otro) const { return Compara(otro, std::less_equal<>()); }
bool ZCDato::operator>(const ZCDato& otro) const { return Compara(otro, std::greater<>()); }
bool ZCDato::operator>=(const ZCDato& otro) const { return Compara(otro, std::greater_equal<>()); }

bool ZCDato::LoadBinary(QDataStream& entrada)
{
    quint8 tipo = Numero;
    entrada >> tipo;
    // Sets the alternative that std::get names below. After an unknown type byte nothing more is
    // read, and the result is still true if the stream is in order.
    ResetTo(tipo);
    switch (m_valor.index()) {
    case Numero: entrada >> std::get<Numero>(m_valor); break;
    case Texto: entrada >> std::get<Texto>(m_valor); break;
    case Fecha: entrada >> std::get<Fecha>(m_valor); break;
    case Hora: entrada >> std::get<Hora>(m_valor); break;
    // Has to read exactly what EscribeMomento writes in SaveBinary.
    case Tiempo: m_valor = LeeMomento(entrada); break;
    }
    // The status belongs to the whole stream, so an earlier failure gives false here too.
    return entrada.status() == QDataStream::Ok;
}

void ZCDato::SaveBinary(QDataStream& salida) const
{
    salida << quint8(GetTipo());
    switch (m_valor.index()) {
    case Numero: salida << std::get<Numero>(m_valor); break;
    case Texto: salida << std::get<Texto>(m_valor); break;
    case Fecha: salida << std::get<Fecha>(m_valor); break;
    case Hora: salida << std::get<Hora>(m_valor); break;
    case Tiempo: EscribeMomento(salida, std::get<Tiempo>(m_valor)); break;
    }
}

QDataStream& operator<<(QDataStream& salida, const ZCDato& dato)
{
    dato.SaveBinary(salida);
    return salida;
}

QDataStream& operator>>(QDataStream& entrada, ZCDato& dato)
{
    // The result is dropped; callers see a failure in the stream's status.
    dato.LoadBinary(entrada);
    return entrada;
}

QTime StringToTime(const QString& texto)
{
    const QStringList trozos = texto.split(QLatin1Char(':'));
    // Parts that are not given stay 0, so "8" is 8:00. Parts after the fourth are ignored, and an
    // empty text fails at its first part.
    int partes[4] = {};
    for (int i = 0; i < std::min(4, trozos.size()); ++i) {
        bool esNumero;
        partes[i] = trozos[i].toInt(&esNumero);
        if (!esNumero)
            return {};
    }
    return QTime(partes[0], partes[1], partes[2], partes[3]);
}

QDate StringToDate(const QString& texto, const QString& formato, const QLocale& local)
{
    // Only this pattern and locale count; the other formats that LeeFechaTexto tries are not used.
    return LeeConFormato<QDate>(texto, formato, local);
}

QDateTime StringToDateTime(const QString& texto, const QString& formato, const QLocale& local)
{
    return LeeConFormato<QDateTime>(texto, formato, local);
}
