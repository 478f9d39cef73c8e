/*
 * Turns texts into numbers, dates and times and back, and converts number bases and units of
 * measure. The readers LeeNumeroEscrito and LeeFechaEscrita report failure without throwing, so
 * that the is... functions can answer no where the to... functions throw ErrorParametro. ToNumber,
 * ToDate and ToDateTime let an empty text pass without an error. Units go through a table of exact
 * factors, in which two units can be converted when their clase is the same.
 */
#include "core/formula/Argumentos.h"
#include "core/formula/ArgumentosFormula.h"
#include "core/formula/EnLetra.h"
#include "core/formula/NumerosFormula.h"
#include "core/formula/TextosFormula.h"
#include "core/values/Momento.h"
#include "core/values/ZCDecimalPartes.h"

#include <algorithm>

namespace {

/// Groups by threes may stand before the decimal sign.
bool LeeNumeroEscrito(const Argumentos& a, ZCDecimal& numero)
{
    const QString decimal = a.Texto(1, ".");
    if (decimal != QLatin1String(".") && decimal != QLatin1String(","))
        throw ErrorParametro{1};
    const QLatin1Char grupo(decimal == QLatin1String(".") ? ',' : '.');
    QString texto = a.Texto(0);
    const int inicio = texto.startsWith(QLatin1Char('-')) || texto.startsWith(QLatin1Char('+')) ? 1 : 0;
    const int punto = texto.indexOf(decimal);
    const int fin = punto < 0 ? texto.size() : punto;
    // No group sign may follow the decimal one.
    if (texto.indexOf(grupo, fin) >= 0)
        return false;
    const int primero = texto.indexOf(grupo);
    if (primero >= 0) {
        // One to three digits must stand before the first group sign, and from there on the text
        // must consist of blocks of four: a sign and three digits.
        if (primero == inicio || primero > inicio + 3 || (fin - primero) % 4 != 0)
            return false;
        for (int i = primero; i < fin; ++i) {
            // Fails both for a sign out of place and for a missing one. In 1.234.567 the signs
            // stand 0 and 4 places after the first.
            if ((texto.at(i) == grupo) != ((i - primero) % 4 == 0))
                return false;
        }
    }
    if (punto >= 0)
        texto[punto] = QLatin1Char('.');
    // Group signs are removed just before fin, since by now the decimal sign is a point and may be
    // the same character as grupo.
    return LeeNumero(primero < 0 ? texto : texto.left(fin).remove(grupo) + texto.midRef(fin), numero);
}

ZCDato ToNumber(const Argumentos& a)
{
    ZCDecimal numero;
    if (!LeeNumeroEscrito(a, numero) && !a.Texto(0).isEmpty())
        throw ErrorParametro{0};
    return numero;
}

// Uses the same reader as ToNumber, so both agree on how a number is written.
ZCDato IsNumber(const Argumentos& a)
{
    ZCDecimal numero;
    return LeeNumeroEscrito(a, numero);
}

ZCDato ToText(const Argumentos& a) { return TextoPlano(a[0]); }

/// Invalid when the text is no date.
QDate LeeFechaEscrita(const Argumentos& a)
{
    QDate fecha;
    // A given format is the sole one tried; the usual forms are not a second chance.
    if (a.Hay(1))
        return StringToDate(a.Texto(0), a.Texto(1), IdiomaDeFormulas());
    LeeFecha(a.Texto(0), fecha);
    return fecha;
}

ZCDato ToDate(const Argumentos& a)
{
    QDate fecha = LeeFechaEscrita(a);
    QDateTime momento;
    // Without a format a text with date and time will do as well, and its time is dropped.
    if (!fecha.isValid() && !a.Hay(1) && LeeTiempo(a.Texto(0), momento))
        fecha = momento.date();
    if (!fecha.isValid() && !a.Texto(0).isEmpty())
        throw ErrorParametro{0};
    return fecha;
}

ZCDato IsDate(const Argumentos& a) { return LeeFechaEscrita(a).isValid(); }
// Hands its argument back as it came, so reading it as a time is not the work of this body.
ZCDato ToTime(const Argumentos& a) { return a[0]; }

/// With Z or an offset at the end, as programs exchange it; parts of a second are dropped.
QDateTime LeeTiempoConZona(const QString& texto)
{
    // The first group is lazy, so that a fraction of a second falls to the part that is not
    // captured. It must contain a colon, so a date without a time does not match.
    static const QRegularExpression forma(
        QStringLiteral("\\A(.*:.*?)(?:\\.[0-9]+)?(?:Z|([+-])([0-9]{2}):?([0-5][0-9]))\\z"));
    const QRegularExpressionMatch partes = forma.match(texto);
    QDateTime tiempo;
    if (!partes.hasMatch() || !LeeTiempo(partes.captured(1), tiempo))
        return QDateTime();
    // After a Z these groups are empty and toInt gives 0, which means UTC. For -05:30 it is (5 *
    // 60 + 30) * 60 = 19800, negated in the next step.
    const int segundos = (partes.captured(3).toInt() * 60 + partes.captured(4).toInt()) * 60;
    const int adelanto = partes.captured(2) == QLatin1String("-") ? -segundos : segundos;
    return QDateTime(tiempo.date(), tiempo.time(), Qt::OffsetFromUTC, adelanto).toLocalTime();
}

ZCDato ToDateTime(const Argumentos& a)
{
    const QString texto = a.Texto(0);
    if (texto.isEmpty())
        return QDateTime();
    QDateTime tiempo;
    if (a.Hay(1))
        tiempo = StringToDateTime(texto, a.Texto(1), IdiomaDeFormulas());
    else if (!LeeTiempo(texto, tiempo))
        tiempo = LeeTiempoConZona(texto);
    tiempo = EnElReloj(tiempo);
    // Checked after EnElReloj, so that one test covers all the ways of reading.
    if (!tiempo.isValid())
        throw ErrorParametro{0};
    return tiempo;
}

ZCDato FormatNumber(const Argumentos& a)
{
    const QLocale& idioma = IdiomaDeFormulas();
    QString texto = TextoFijo(a.Numero(0), a.Cuenta(1, 2));
    const bool negativo = texto.startsWith(QLatin1Char('-'));
    // The sign is set aside while grouping; with it, -123 would get a separator right after the
    // minus.
    texto.remove(0, negativo);
    const int punto = texto.indexOf(QLatin1Char('.'));
    if (punto >= 0)
        texto[punto] = idioma.decimalPoint();
    if (!a.Hay(2) || a.Condicion(2)) {
        // Goes from right to left, so that inserting does not shift the places still to come: in
        // 1234567.50 they are 4 and then 1. Grouping is on unless the third argument says no.
        for (int i = (punto < 0 ? texto.size() : punto) - 3; i > 0; i -= 3)
            texto.insert(i, idioma.groupSeparator());
    }
    return negativo ? idioma.negativeSign() + texto : texto;
}

ZCDato InWords(const Argumentos& a)
{
    QString texto;
    if (!NumeroEnLetra(a.Numero(0), a.Texto(1, ""), a.Condicion(2), texto))
        throw ErrorParametro{0};
    return texto;
}

ZCDato ToBase(const Argumentos& a)
{
    const int base = a.Entero(1, 2, 36), minimas = a.Cuenta(2);
    u128 n = 0;
    if (!EsEntero(a.Numero(0)) || !ZCDecimalPartes::Entera(a.Numero(0), 0, n))
        throw ErrorParametro{0};
    if (minimas > MaximoTextoFormula)
        throw SinResultado();
    QString cifras;
    // Runs at least once, so that zero gives the digit 0. 255 in base 16 gives F, then n = 15 and
    // another F.
    do {
        cifras.prepend(QLatin1Char("0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ"[int(n % unsigned(base))]));
        n /= unsigned(base);
    } while (n);
    // The zeros are filled in before the sign, which does not count: -255 in base 16 with 4 digits
    // is -00FF.
    cifras = cifras.rightJustified(minimas, QLatin1Char('0'));
    return a.Numero(0) < 0 ? QLatin1Char('-') + cifras : cifras;
}

ZCDato FromBase(const Argumentos& a)
{
    const int base = a.Entero(1, 2, 36);
    const QString texto = a.Texto(0).toUpper();
    const bool negativo = texto.startsWith(QLatin1Char('-'));
    if (negativo && texto.size() == 1)
        throw ErrorParametro{0};
    u128 n = 0;
    for (int i = negativo; i < texto.size(); ++i) {
        const ushort c = texto.at(i).unicode();
        // A character that is neither digit nor letter gets the value base and so fails the same
        // test as a digit too large for the base.
        const int cifra = c >= '0' && c <= '9' ? c - '0' : c >= 'A' && c <= 'Z' ? c - 'A' + 10 : base;
        if (cifra >= base)
            throw ErrorParametro{0};
        n = n * unsigned(base) + unsigned(cifra);
        // Tested after each digit and not at the end, so that n is below kLimite whenever it is
        // multiplied.
        if (n >= ZCDecimalPartes::kLimite)
            throw SinResultado();
    }
    // The sign is kept for a number other than zero, so -0 gives plain 0. An empty text gives 0
    // too.
    return ZCDecimalPartes::Exacto(negativo && n, n, 0);
}

/// A unit is (x + cero) * por / entre of the first one of its kind.
struct Unidad
{
    const char* nombre;
    int clase;
    const char* por;
    const char* entre;
    const char* cero;
};

const Unidad unidades[] = {
    // length: m
    {"mm", 0, "0.001", "1", "0"},
    {"cm", 0, "0.01", "1", "0"},
    {"m", 0, "1", "1", "0"},
    {"km", 0, "1000", "1", "0"},
    {"in", 0, "0.0254", "1", "0"},
    {"ft", 0, "0.3048", "1", "0"},
    {"yd", 0, "0.9144", "1", "0"},
    {"mi", 0, "1609.344", "1", "0"},
    {"nmi", 0, "1852", "1", "0"},
    // area: m2
    {"cm2", 1, "0.0001", "1", "0"},
    {"m2", 1, "1", "1", "0"},
    {"ha", 1, "10000", "1", "0"},
    {"km2", 1, "1000000", "1", "0"},
    {"ft2", 1, "0.09290304", "1", "0"},
    // volume: l
    {"ml", 2, "0.001", "1", "0"},
    {"cl", 2, "0.01", "1", "0"},
    {"l", 2, "1", "1", "0"},
    {"m3", 2, "1000", "1", "0"},
    // weight: g
    {"mg", 3, "0.001", "1", "0"},
    {"g", 3, "1", "1", "0"},
    {"kg", 3, "1000", "1", "0"},
    {"t", 3, "1000000", "1", "0"},
    {"oz", 3, "28.349523125", "1", "0"},
    {"lb", 3, "453.59237", "1", "0"},
    // time: s
    {"s", 4, "1", "1", "0"},
    {"min", 4, "60", "1", "0"},
    {"h", 4, "3600", "1", "0"},
    {"d", 4, "86400", "1", "0"},
    // temperature: K
    {"C", 5, "1", "1", "273.15"},
    {"F", 5, "5", "9", "459.67"},
    {"K", 5, "1", "1", "0"},
    // speed: m/s
    {"m/s", 6, "1", "1", "0"},
    {"km/h", 6, "5", "18", "0"},
    {"mph", 6, "0.44704", "1", "0"},
    {"kn", 6, "463", "900", "0"},
    // pressure: Pa. A psi is the weight of a pound on a square inch.
    {"Pa", 7, "1", "1", "0"},
    {"kPa", 7, "1000", "1", "0"},
    {"bar", 7, "100000", "1", "0"},
    {"psi", 7, "4.4482216152605", "0.00064516", "0"},
    {"mmHg", 7, "133.322387415", "1", "0"},
    // energy: J
    {"J", 8, "1", "1", "0"},
    {"kJ", 8, "1000", "1", "0"},
    {"kcal", 8, "4184", "1", "0"},
    {"Wh", 8, "3600", "1", "0"},
    {"kWh", 8, "3600000", "1", "0"},
};

// Names are compared with case, and the error carries the position of the argument. The reference
// stays valid because it points into the constant table.
const Unidad& UnidadDe(const Argumentos& a, int i)
{
    const auto hallada = std::find_if(std::begin(unidades), std::end(unidades), [nombre = a.Texto(i)](const Unidad& u) {
        return nombre == QLatin1String(u.nombre);
    });
    if (hallada == std::end(unidades))
        throw ErrorParametro{i};
    return *hallada;
}

ZCDato ConvertUnit(const Argumentos& a)
{
    const Unidad& de = UnidadDe(a, 1);
    const Unidad& en = UnidadDe(a, 2);
    if (de.clase != en.clase)
        throw ErrorParametro{2};
    // One division at the end, so that what is exact stays so.
    const ZCDecimal divisor = ZCDecimal(de.entre) * en.por;
    // Both formulas brought over one divisor. For 212 F in C the divisor is 9 and the dividend
    // 671.67 * 5 - 9 * 273.15 = 900, which gives exactly 100.
    const ZCDecimal dividendo = (a.Numero(0) + de.cero) * de.por * en.entre - divisor * en.cero;
    return SinCerosFinales(dividendo / divisor);
}

} // namespace

// The rows marked Impura are those whose bodies use IdiomaDeFormulas(), so their result depends on
// more than the arguments. A body that starts to use it needs the same mark.
static const FuncionFormula filasConversion[] = {
    {"toNumber", 1, "tt:n", Pura, Cuerpo<ToNumber>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, decimal"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto a número")},
    {"toText", 1, "v:t", Pura, Cuerpo<ToText>, QT_TRANSLATE_NOOP("ZCCalculador", "valor"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Valor a texto, sin formato")},
    {"toDate", 1, "tt:d", Impura, Cuerpo<ToDate>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, formato"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto a fecha")},
    {"toTime", 1, "h:h", Pura, Cuerpo<ToTime>, QT_TRANSLATE_NOOP("ZCCalculador", "valor"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto a hora")},
    {"toDateTime", 1, "tt:m", Impura, Cuerpo<ToDateTime>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, formato"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto a fecha y hora")},
    {"isNumber", 1, "tt:n", Pura, Cuerpo<IsNumber>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, decimal"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si el texto es un número")},
    {"isDate", 1, "tt:n", Impura, Cuerpo<IsDate>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, formato"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si el texto es una fecha")},
    {"formatNumber", 1, "nnc:t", Impura, Cuerpo<FormatNumber>,
     QT_TRANSLATE_NOOP("ZCCalculador", "x, decimales, agrupar"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Número con formato")},
    {"inWords", 1, "ntc:t", Pura, Cuerpo<InWords>, QT_TRANSLATE_NOOP("ZCCalculador", "x, moneda, femenino"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Número o importe en letra")},
    {"toBase", 2, "nnn:t", Pura, Cuerpo<ToBase>, QT_TRANSLATE_NOOP("ZCCalculador", "x, base, cifras"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Número en otra base: hexadecimal")},
    {"fromBase", 2, "tn:n", Pura, Cuerpo<FromBase>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, base"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Texto en otra base a número")},
    {"convertUnit", 3, "ntt:n", Pura, Cuerpo<ConvertUnit>, QT_TRANSLATE_NOOP("ZCCalculador", "x, de, a"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Cambia de unidad de medida")},
};

extern const CarpetaFunciones FuncionesConversion = {QT_TRANSLATE_NOOP("ZCCalculador", "Conversión y formato"),
                                                     filasConversion};
