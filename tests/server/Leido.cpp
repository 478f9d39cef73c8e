/*
 * Reduces values to what a reader would see, a class and a text, and judges whether two of them
 * say the same. De builds a Leido from a stored value or a yes/no, EsEjemplo holds it against a
 * line written by hand, and Compara sets a value from before against one from now. Texts are
 * brought to one form first, so the comparisons can mostly work on dice alone.
 */
#include "Leido.h"

#include "core/formula/NumerosFormula.h"
#include "core/records/ValorCampo.h"

#include <QRegularExpression>

static QString SinCeros(const ZCDecimal& numero)
{
    // 12.500 becomes 12.5 and 3.00 becomes 3. The point is asked for first, or 100 would shrink to
    // 1.
    QString texto = numero.toString();
    if (texto.contains(QLatin1Char('.')))
        texto.remove(QRegularExpression(QStringLiteral("\\.?0+$")));
    return texto;
}

static ZCDecimal Numero(const QString& texto) { return ZCDecimal(texto.toLatin1().constData()); }

Leido Leido::De(const ZCDato& valor)
{
    // GetTipo is the index into this list below, so the order must follow the types of ZCDato.
    constexpr Clase clases[] = {numero, texto, dia, hora, momento};
    if (valor.GetNumero())
        return {numero, SinCeros(*valor.GetNumero()), {}, valor};
    // A time counts when it is valid, so midnight is a value and not an absence.
    const bool hay = valor.GetTipo() == ZCDato::Hora ? valor.GetHora().isValid() : !valor.IsEmpty();
    QString dice = hay ? TextoDeValor(valor) : QString();
    while (dice.endsWith(QLatin1Char(' '))) // which nobody sees
        dice.chop(1);
    // A text of nothing but blanks ends here as a default Leido, like a missing value.
    return dice.isEmpty() ? Leido() : Leido{clases[valor.GetTipo()], dice, {}, valor};
}

Leido Leido::De(bool si)
{
    return si ? Leido{nombre, QStringLiteral("Sí"), QStringLiteral("1"), ZCDato(1)}
              : Leido{nombre, QStringLiteral("No"), {}, {}};
}

bool Leido::EsNada() const
{
    // Zero, No and a missing value all count as nothing; No is known by its empty codigo.
    return clase == nada || (clase == numero && dice == QLatin1String("0")) || (clase == nombre && codigo.isEmpty());
}

Leido Leido::Redondeado(int decimales) const { return clase == numero ? De(Redondea(Numero(dice), decimales)) : *this; }

bool Leido::EsEjemplo(const QString& linea) const
{
    const QDateTime tiempo = QDateTime::fromString(dice, Qt::ISODate);
    const QTime suya = clase == hora ? QTime::fromString(dice, Qt::ISODate) : tiempo.time();
    const QString fecha = tiempo.toString(QStringLiteral("d/M/yyyy"));
    // Seconds are written only when there are some: 09:05:00 reads 9:05, but 09:05:07 reads
    // 9:05:07.
    const QString reloj = suya.toString(suya.second() ? QStringLiteral("H:mm:ss") : QStringLiteral("H:mm"));
    if (linea.isEmpty())
        return EsNada();
    switch (clase) {
    // The line may have a decimal comma: 12,50 becomes 12.50, then 12.5, and is compared with
    // dice.
    case numero: return SinCeros(Numero(QString(linea).replace(QLatin1Char(','), QLatin1Char('.')))) == dice;
    case dia: return linea == fecha;
    case hora: return linea == reloj;
    case momento: return linea == fecha + QLatin1Char(' ') + reloj;
    default: return linea.trimmed() == dice;
    }
}

/// Of a text and what a field of another type says.
static bool LoDice(const QString& texto, const Leido& otro)
{
    static const QRegularExpression numero(QStringLiteral("^-?(0|[1-9]\\d*)(\\.\\d+)?$")); // 00123 is a code
    const QDateTime tiempo = QDateTime::fromString(otro.dice, Qt::ISODate);
    // A moment at midnight may also be written as its date alone.
    const bool esDia = otro.clase == Leido::dia || tiempo.time() == QTime(0, 0);
    switch (otro.clase) {
    // Compared by value, so the text 12.50 says the number 12.5.
    case Leido::numero: return numero.match(texto).hasMatch() && Numero(texto) == Numero(otro.dice);
    case Leido::hora:
        return texto == otro.dice ||
               QTime::fromString(texto, QStringLiteral("H:m")) == QTime::fromString(otro.dice, Qt::ISODate);
    case Leido::dia:
    case Leido::momento:
        return texto == otro.dice || texto == tiempo.toString(Qt::ISODate) || texto == ZCDato(tiempo).GetTexto() ||
               (esDia && (texto == tiempo.date().toString(Qt::ISODate) || texto == ZCDato(tiempo.date()).GetTexto()));
    default: return texto == otro.dice;
    }
}

// The order of the checks matters: two kinds of nothing are equal whatever their class, and the
// doubtful cases must be caught before the strict comparison at the end calls them different.
Parecido Compara(const Leido& antes, const Leido& ahora)
{
    const auto es = [](bool mismo) { return mismo ? igual : distinto; };
    const auto son = [&](Leido::Clase a, Leido::Clase b) {
        return (antes.clase == a && ahora.clase == b) || (antes.clase == b && ahora.clase == a);
    };
    if (antes.EsNada() && ahora.EsNada())
        return igual;
    if (antes.clase == ahora.clase)
        return es(antes.dice == ahora.dice);
    // 2024-01-05 equals 2024-01-05T00:00:00 but not 2024-01-05T08:30:00. The texts are joined
    // because either side may be the moment.
    if (son(Leido::dia, Leido::momento)) // a moment at 0:00 is its day
        return es(antes.dice.left(10) == ahora.dice.left(10) &&
                  (antes.dice + ahora.dice).contains(QLatin1String("T00:00:00")));
    // Doubtful are a 1 that became Sí or the reverse, a text that is now the codigo of a name, and
    // nothing that became a written zero or 00:00:00.
    const QStringList ceros{QStringLiteral("0"), QStringLiteral("00:00:00")};
    if ((ahora.clase == Leido::nombre &&
         (antes.dice == ahora.codigo || (ahora.EsNada() && ceros.contains(antes.dice)))) ||
        (antes.EsNada() && (ceros.contains(ahora.dice) || ceros.contains(ahora.codigo))) ||
        (son(Leido::nombre, Leido::numero) && antes.codigo == ahora.dice && antes.dice == QStringLiteral("Sí")))
        return dudoso;
    if (antes.dice != ahora.dice && !antes.dice.compare(ahora.dice, Qt::CaseInsensitive))
        return dudoso; // a code has capitals alone
    if (antes.clase == Leido::texto)
        return es(LoDice(antes.dice, ahora));
    // Two different classes without a text among them end up as different.
    return es(ahora.clase == Leido::texto && LoDice(ahora.dice, antes));
}
