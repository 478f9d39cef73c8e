/*
 * Converts decimals to and from text, doubles and a binary stream. Both character types are read
 * by one template, Lee, which collects 34 digits plus a rest and leaves the single rounding to
 * Redondeado. Assigning a QString demands a complete number and otherwise gives NaN, while the set
 * functions go through LeeComienzo and keep the numeric start. Output writes digits backwards from
 * the end of a buffer, and EscribeTexto then chooses plain or scientific form.
 */
#include "core/values/ZCDecimal.h"

#include "core/values/ZCDecimalPartes.h"

#include <QByteArray>
#include <QDataStream>
#include <QString>

#include <algorithm>
#include <cmath>
#include <cstring>

using Partes = ZCDecimalPartes;

namespace {

// Sign, 34 digits, point, E, exponent sign and four exponent digits make 42, and so does
// "-0.00000" before 34 digits. A terminator is not counted.
constexpr int kTextoMaximo = 42;

/// Writes the digits of a coefficient before `fin`; at least one.
char* EscribeCifras(u128 c, char* fin)
{
    constexpr quint64 kTrozo = Q_UINT64_C(10000000000000000000);
    quint64 n = quint64(c);
    if (c >= kTrozo) {
        const quint64 alto = quint64(c / kTrozo);
        // The product wraps modulo 2^64, but the difference is still the true remainder, since
        // that is below 10^19.
        n = n - alto * kTrozo;
        // The lower block needs all its 19 digits, zeros included, or 10^19 + 5 would come out as
        // 15.
        for (int i = 0; i < Partes::kPotenciaCorta; ++i, n /= 10)
            *--fin = char('0' + n % 10);
        n = alto;
    }
    do {
        *--fin = char('0' + n % 10);
        n /= 10;
    } while (n);
    return fin;
}

/// The scientific text of a number, or all of its decimals; its length.
int EscribeTexto(const ZCDecimal& x, char* texto, bool decimales = false)
{
    char* p = texto;
    if (!Partes::EsFinito(x)) {
        const char* nombre = Partes::EsNaN(x) ? "NaN" : Partes::Negativo(x) ? "-Infinity" : "Infinity";
        std::strcpy(texto, nombre);
        return int(std::strlen(nombre));
    }
    char cifras[40];
    char* const fin = cifras + sizeof cifras;
    const char* c = EscribeCifras(Partes::Coeficiente(x), fin);
    const int n = int(fin - c);
    const int exponente = Partes::Exponente(x);
    const int primera = exponente + n - 1;
    const auto copia = [&p](const char* desde, int cuantas) {
        std::memcpy(p, desde, size_t(cuantas));
        p += cuantas;
    };
    if (Partes::Negativo(x))
        *p++ = '-';
    // A positive exponent would need zeros the coefficient does not have, so 12 * 10^3 becomes
    // 1.2E+4. Small numbers switch when the first digit lies beyond the sixth decimal, unless all
    // decimals are wanted.
    if (exponente > 0 || (primera < -6 && !decimales)) {
        *p++ = *c;
        if (n > 1) {
            *p++ = '.';
            copia(c + 1, n - 1);
        }
        *p++ = 'E';
        *p++ = primera < 0 ? '-' : '+';
        char potencia[8];
        const char* e = EscribeCifras(u128(std::abs(primera)), potencia + sizeof potencia);
        copia(e, int(potencia + sizeof potencia - e));
    } else if (exponente == 0) {
        copia(c, n);
    } else if (primera >= 0) {
        // 12345 with exponent -2 has primera 2: three digits before the point, two after.
        copia(c, primera + 1);
        *p++ = '.';
        copia(c + primera + 1, -exponente);
    } else {
        copia("0.", 2);
        // 5 with exponent -3 has primera -3 and gets two zeros: 0.005.
        p = std::fill_n(p, -1 - primera, '0');
        copia(c, n);
    }
    return int(p - texto);
}

// Without the cast, a signed char above 127 would turn into a huge code.
inline uint Codigo(char c) { return uchar(c); }
inline uint Codigo(QChar c) { return c.unicode(); }

/// The text is exactly `palabra`, without regard to case.
template<class C>
bool EsPalabra(const C* p, const C* fin, const char* palabra)
{
    // Only the text is folded to lower case, so palabra must already be lower case.
    for (; *palabra; ++palabra, ++p)
        if (p == fin || (Codigo(*p) | 0x20) != uint(uchar(*palabra)))
            return false;
    return p == fin;
}

/// Reads a complete number: sign, digits with at most one point, exponent; or the words for infinity. False for all
/// else.
template<class C>
bool Lee(const C* p, const C* fin, ZCDecimal& x)
{
    bool negativo = false;
    if (p != fin && (Codigo(*p) == '-' || Codigo(*p) == '+'))
        negativo = Codigo(*p++) == '-';

    // 34 digits in two halves, so that most texts are read with 64 bits.
    constexpr int kMitad = Partes::kCifras / 2;
    quint64 alto = 0, bajo = 0;
    int cifras = 0;
    qint64 exponente = 0;
    Partes::Resto resto = Partes::Nada;
    bool hayCifras = false, hayPunto = false;
    for (; p != fin; ++p) {
        // Unsigned: characters below '0' wrap to large values, so one comparison rejects both
        // sides.
        const uint cifra = Codigo(*p) - '0';
        if (cifra > 9) {
            if (Codigo(*p) != '.' || hayPunto)
                break;
            hayPunto = true;
            continue;
        }
        hayCifras = true;
        if (cifras < Partes::kCifras) {
            quint64& mitad = cifras < kMitad ? alto : bajo;
            mitad = mitad * 10 + cifra;
            // Leading zeros use up no digit, yet behind the point they still lower the exponent:
            // 0.005 gives 5 and -3.
            cifras += cifras || cifra;
            exponente -= hayPunto;
        } else {
            // The 35th digit sets the rest. Later nonzero digits can only lift Medio to MasDeMedio
            // or Nada to MenosDeMedio.
            if (cifras++ == Partes::kCifras)
                resto = cifra == 0   ? Partes::Nada
                        : cifra < 5  ? Partes::MenosDeMedio
                        : cifra == 5 ? Partes::Medio
                                     : Partes::MasDeMedio;
            else if (cifra && resto != Partes::MasDeMedio)
                resto = resto == Partes::Medio ? Partes::MasDeMedio : Partes::MenosDeMedio;
            // A dropped digit before the point still counts as a factor of ten.
            exponente += !hayPunto;
        }
    }
    if (!hayCifras) {
        // Refuses a lone point or sign. The word nan fails too, which is how assignment arrives at
        // NaN.
        if (hayPunto || (!EsPalabra(p, fin, "inf") && !EsPalabra(p, fin, "infinity")))
            return false;
        x = Partes::Infinito(negativo);
        return true;
    }
    if (p != fin) {
        if ((Codigo(*p++) | 0x20) != 'e')
            return false;
        bool menos = false;
        if (p != fin && (Codigo(*p) == '-' || Codigo(*p) == '+'))
            menos = Codigo(*p++) == '-';
        if (p == fin)
            return false;
        qint64 potencia = 0;
        for (; p != fin; ++p) {
            const uint cifra = Codigo(*p) - '0';
            if (cifra > 9)
                return false;
            // The cap keeps endless exponent digits from overflowing, and 2^40 is still far out of
            // range, so Redondeado gives infinity or zero.
            potencia = std::min<qint64>(potencia * 10 + cifra, Q_INT64_C(1) << 40);
        }
        exponente += menos ? -potencia : potencia;
    }
    // With 20 digits, alto holds 17 and moves up by 10^3 to make room for bajo. The minimum is
    // needed because cifras also counts dropped digits.
    const u128 c = cifras <= kMitad ? alto : alto * Partes::Potencia(std::min(cifras, Partes::kCifras) - kMitad) + bajo;
    x = Partes::Redondeado(negativo, c, exponente, resto);
    return true;
}

/// Never NaN: what is no complete number counts as far as it is one.
template<class C>
ZCDecimal LeeComienzo(const C* p, const C* fin)
{
    while (p != fin && Codigo(*p) == ' ')
        ++p;
    ZCDecimal x;
    if (Lee(p, fin, x))
        return x;
    // Second try with only sign, digits and point: "12 kg" gives 12, and "3E5x" gives 3 because an
    // exponent is not part of this start.
    const C* q = p;
    if (q != fin && (Codigo(*q) == '-' || Codigo(*q) == '+'))
        ++q;
    for (bool hayPunto = false; q != fin; ++q) {
        if (Codigo(*q) == '.' && !hayPunto)
            hayPunto = true;
        else if (Codigo(*q) - '0' > 9)
            break;
    }
    return Lee(p, q, x) ? x : ZCDecimal();
}

} // namespace

ZCDecimal::ZCDecimal(double n)
{
    // n * 10^6 is exact in 128 bits; the sixth decimal is rounded half away from zero, as Qt writes it.
    int exponente;
    const double mantisa = std::frexp(std::fabs(n), &exponente);
    // The product has at most 73 bits; shifted left by up to 39 it stays within 128.
    if (std::isfinite(n) && exponente <= 92) {
        const int baja = 53 - exponente;
        const u128 c = u128(quint64(std::ldexp(mantisa, 53))) * 1000000;
        // Adding half of 2^baja before the shift rounds ties up in magnitude. Beyond 100 bits the
        // value is far below half a millionth, and the shift could exceed the type.
        const u128 escalado = baja <= 0 ? c << -baja : baja > 100 ? 0 : (c + (u128(1) << (baja - 1))) >> baja;
        *this = Partes::Redondeado(n < 0, escalado, -6);
    } else {
        // Also takes infinity and NaN: Qt writes "inf", which Lee accepts, and "nan", which it
        // refuses.
        const QByteArray texto = QByteArray::number(n, 'f', 6);
        if (!Lee(texto.cbegin(), texto.cend(), *this))
            *this = Partes::NaN();
    }
}

ZCDecimal::ZCDecimal(const char* texto) { setFromCharPointer(texto); }

ZCDecimal& ZCDecimal::operator=(const QString& texto)
{
    // Leading spaces and empty text count as errors here, unlike in setFromString.
    if (!Lee(texto.cbegin(), texto.cend(), *this))
        *this = Partes::NaN();
    return *this;
}

// qstrlen gives 0 for a null pointer, which is then read like an empty text.
void ZCDecimal::setFromCharPointer(const char* texto) { *this = LeeComienzo(texto, texto + qstrlen(texto)); }

void ZCDecimal::setFromByteArray(const QByteArray& texto) { setFromCharPointer(texto.constData()); }

// Stops at the first null character, as the char version does.
void ZCDecimal::setFromString(const QString& texto)
{
    *this = LeeComienzo(texto.cbegin(), std::find(texto.cbegin(), texto.cend(), QChar()));
}

float ZCDecimal::toFloat() const { return toString().toFloat(); }

double ZCDecimal::toDouble() const
{
    // Both operands of the one operation are exact doubles, so the result is the nearest one.
    static constexpr double kDobles[] = {1e0,  1e1,  1e2,  1e3,  1e4,  1e5,  1e6,  1e7,  1e8,  1e9,  1e10, 1e11,
                                         1e12, 1e13, 1e14, 1e15, 1e16, 1e17, 1e18, 1e19, 1e20, 1e21, 1e22};
    const int exponente = Partes::Exponente(*this);
    // Integers up to 2^53 and powers of ten up to 10^22 are exact doubles; 10^23 is not.
    if (Partes::EsFinito(*this) && Partes::EsCorto(*this) && m_bajo <= Q_UINT64_C(1) << 53 &&
        std::abs(exponente) <= 22) {
        const double n = Partes::Negativo(*this) ? -double(m_bajo) : double(m_bajo);
        return exponente < 0 ? n / kDobles[-exponente] : n * kDobles[exponente];
    }
    return toString().toDouble();
}

QString ZCDecimal::toString() const
{
    char texto[kTextoMaximo];
    return QString::fromLatin1(texto, EscribeTexto(*this, texto));
}

QString ZCDecimal::toString(int decimals, bool reduce) const
{
    // Rewrites the number with the given exponent; x may be used only when this returns true. It
    // starts from the original each time, so the second call does not round twice.
    const auto ajusta = [this](int exponente, ZCDecimal& x) {
        Partes::Resto resto = Partes::Nada;
        const int quita = exponente - Partes::Exponente(*this);
        u128 c = Partes::Coeficiente(*this);
        if (quita > 0) {
            c = Partes::Recorta(c, quita, resto);
            // Relies on the order of Resto. A half goes away from zero: 2.5 becomes 3, where
            // Redondea would give 2.
            c += resto >= Partes::Medio; // as people round what they read
        } else if (c && Partes::Cifras(c) - quita > Partes::kCifras) {
            return false;
        } else if (c) {
            c *= Partes::Potencia(-quita);
        }
        x = Partes::Exacto(Partes::Negativo(*this), c, exponente);
        return c < Partes::kLimite;
    };
    ZCDecimal x;
    // Infinity and whole parts of more than 34 digits also end as NaN.
    if (!Partes::EsFinito(*this) || !ajusta(0, x))
        return QStringLiteral("NaN");
    // Counted after rounding, since 99.5 becomes 100 and takes three places, leaving at most 31
    // decimals. A minus sign costs one more.
    const int largo = Partes::Negativo(x) + std::max(1, Partes::Cifras(Partes::Coeficiente(x)));
    decimals = std::max(0, std::min(decimals, Partes::kCifras - largo));
    if (decimals && !ajusta(-decimals, x))
        return QStringLiteral("NaN");
    if (reduce) {
        u128 c = Partes::Coeficiente(x);
        // QuitaCeros would drive the exponent of zero to the maximum, so zero is written with
        // exponent 0.
        int exponente = c ? Partes::Exponente(x) : 0;
        if (c)
            Partes::QuitaCeros(c, exponente, Partes::kMaxExponente);
        return Partes::Exacto(Partes::Negativo(x), c, exponente).toString();
    }
    char texto[kTextoMaximo];
    // Seven decimals of 0.0000001 would otherwise turn scientific.
    return QString::fromLatin1(texto, EscribeTexto(x, texto, true));
}

void ZCDecimal::toByteArray(QByteArray& texto) const
{
    // The array keeps its 43 bytes, so its size is not the length of the text; the zeros terminate
    // it.
    texto.fill('\0', kTextoMaximo + 1);
    EscribeTexto(*this, texto.data());
}

// Stream: the exponents of the special values are the first bits of their format.

QDataStream& operator<<(QDataStream& salida, const ZCDecimal& numero)
{
    uchar bytes[18] = {};
    qint32 exponente = Partes::EsInfinito(numero) ? 0x78000000 : 0x7C000000;
    if (Partes::EsFinito(numero)) {
        exponente = Partes::Exponente(numero);
        char cifras[Partes::kCifras];
        // Digits are right-aligned, so the gap in front is filled with zeros.
        std::fill(cifras, EscribeCifras(Partes::Coeficiente(numero), cifras + sizeof cifras), '0');
        // The first half byte stays empty and the last holds the sign: -12 ends in the bytes 01
        // 2D.
        for (int i = 0; i < Partes::kCifras; ++i)
            bytes[(i + 1) / 2] |= uchar((cifras[i] - '0') << (i % 2 ? 4 : 0));
    }
    bytes[17] |= Partes::Negativo(numero) ? 0xD : 0xC;
    salida << exponente;
    salida.writeRawData(reinterpret_cast<const char*>(bytes), sizeof bytes);
    return salida;
}

QDataStream& operator>>(QDataStream& entrada, ZCDecimal& numero)
{
    qint32 exponente = 0;
    uchar bytes[18] = {};
    entrada >> exponente;
    entrada.readRawData(reinterpret_cast<char*>(bytes), sizeof bytes);
    const bool negativo = (bytes[17] & 0xF) == 0xD || (bytes[17] & 0xF) == 0xB;
    // Finite exponents lie far below this bound.
    if (exponente >= 0x78000000) {
        numero = exponente < 0x7C000000 ? Partes::Infinito(negativo) : Partes::NaN();
        return entrada;
    }
    u128 c = 0;
    for (int i = 0; i < Partes::kCifras; ++i) {
        const uint cifra = bytes[(i + 1) / 2] >> (i % 2 ? 4 : 0) & 0xF;
        if (cifra > 9) {
            // Both fields have been read by now, so the stream stands at the next value.
            numero = Partes::NaN();
            return entrada;
        }
        c = c * 10 + cifra;
    }
    // The exponent comes from outside and may be out of range, so Exacto would not do.
    numero = Partes::Redondeado(negativo, c, exponente);
    return entrada;
}
