#include "core/values/ZCDecimal.h"

#include "core/values/ZCDecimalPartes.h"

#include <QByteArray>
#include <QCoreApplication>
#include <QDataStream>
#include <QString>

#include <algorithm>
#include <cmath>
#include <cstring>

using Partes = ZCDecimalPartes;

namespace {

constexpr int kRedondeo = BID_ROUNDING_TO_NEAREST;

constexpr u128 kLimite = u128(Q_UINT64_C(10000000000000000)) * Q_UINT64_C(1000000000000000000);

/// Powers of ten up to this one fit into 64 bits.
constexpr int kPotenciaCorta = 19;

/// How often 10^n, n up to 19, goes into a coefficient: the division by a short number is the fast one.
inline u128 Producto(quint64 c, int n) { return u128(c) * quint64(Partes::Potencia(n)); }

/// Brings the coefficients of two finite numbers to the smaller exponent, which is returned; false when that needs more
/// digits than computing in 128 bits allows.
inline bool Iguala(const ZCDecimal& a, const ZCDecimal& b, u128& ca, u128& cb, int& exponente)
{
    if (!Partes::EsFinito(a) || !Partes::EsFinito(b))
        return false;
    ca = Partes::Coeficiente(a);
    cb = Partes::Coeficiente(b);
    const int ea = Partes::Exponente(a);
    const int eb = Partes::Exponente(b);
    exponente = std::min(ea, eb);
    if (ea == eb)
        return true;
    if (ea > eb) {
        if (ea - eb > kPotenciaCorta || !Partes::EsCorto(a))
            return false;
        ca = Producto(Partes::Corto(a), ea - eb);
    } else {
        if (eb - ea > kPotenciaCorta || !Partes::EsCorto(b))
            return false;
        cb = Producto(Partes::Corto(b), eb - ea);
    }
    return true;
}

ZCDecimal Suma(const ZCDecimal& a, const ZCDecimal& b)
{
    u128 ca, cb;
    int exponente;
    if (Iguala(a, b, ca, cb, exponente)) {
        const bool negativo = Partes::Negativo(a);
        const bool resta = negativo != Partes::Negativo(b);
        const bool cambia = resta && cb > ca;
        const u128 c = !resta ? ca + cb : cambia ? cb - ca : ca - cb;
        if (c < kLimite)
            return Partes::Exacto(c && negativo != cambia, c, exponente);
    }
    _IDEC_flags avisos = 0;
    return Partes::De(__bid128_add(Partes::Bid(a), Partes::Bid(b), kRedondeo, &avisos));
}

/// A result that is zero reads 0, never -0.
ZCDecimal SinCeroNegativo(const ZCDecimal& x) { return x.IsZero() ? Partes::ConSigno(x, false) : x; }

/// An exact quotient of plain numbers is written out: 200, not 2.0E+2.
ZCDecimal Cociente(bool negativo, u128 c, int exponente, bool llano)
{
    if (exponente > 0 && llano) {
        if (!c)
            return 0;
        if (Partes::Cifras(c) + exponente <= Partes::kCifras)
            return Partes::Exacto(negativo, c * Partes::Potencia(exponente), 0);
    }
    return SinCeroNegativo(Partes::Redondeado(negativo, c, exponente));
}

/// a / b with short coefficients, b not zero: long division by pieces of 19 digits.
ZCDecimal DivideCorto(const ZCDecimal& a, const ZCDecimal& b)
{
    const quint64 divisor = Partes::Corto(b);
    const bool negativo = Partes::Negativo(a) != Partes::Negativo(b);
    const bool llano = Partes::Exponente(a) <= 0;
    const int preferido = Partes::Exponente(a) - Partes::Exponente(b);
    int exponente = preferido;
    u128 c = Partes::Corto(a) / divisor;
    quint64 resto = Partes::Corto(a) % divisor;
    int cifras = Partes::Cifras(c);
    while (resto && cifras < Partes::kCifras) {
        const int n = std::min(kPotenciaCorta, Partes::kCifras - cifras);
        const u128 dividendo = Producto(resto, n);
        const quint64 trozo = quint64(dividendo / divisor);
        resto = quint64(dividendo) - trozo * divisor;
        c = cifras ? c * quint64(Partes::Potencia(n)) + trozo : trozo;
        cifras = cifras ? cifras + n : Partes::Cifras(c);
        exponente -= n;
    }
    if (!resto) {
        Partes::QuitaCeros(c, exponente, preferido);
        return Cociente(negativo, c, exponente, llano);
    }
    const quint64 falta = divisor - resto;
    return SinCeroNegativo(Partes::Redondeado(negativo, c, exponente, resto < falta    ? Partes::MenosDeMedio
                                                                      : resto == falta ? Partes::Medio
                                                                                       : Partes::MasDeMedio));
}

int ComparaMagnitud(const Partes& a, const Partes& b)
{
    if (a.exponente < b.exponente)
        return -ComparaMagnitud(b, a);
    u128 c = a.coeficiente;
    if (const int sobra = a.exponente - b.exponente; sobra && c) {
        if (Partes::Cifras(c) + sobra > 38)
            return 1;
        c *= Partes::Potencia(sobra);
    }
    return c < b.coeficiente ? -1 : c > b.coeficiente;
}

/// With infinities; 0 with NaN.
int ComparaEspecial(const ZCDecimal& a, const ZCDecimal& b)
{
    _IDEC_flags avisos = 0;
    return __bid128_quiet_greater(Partes::Bid(a), Partes::Bid(b), &avisos)
           - __bid128_quiet_less(Partes::Bid(a), Partes::Bid(b), &avisos);
}

template <class T> T Entero(const ZCDecimal& x)
{
    u128 c;
    if (!Partes::Entera(x, 0, c))
        return 0;
    const bool negativo = Partes::Negativo(x);
    if (c > u128(std::numeric_limits<T>::max()) + (negativo && std::is_signed_v<T>) || (negativo && !std::is_signed_v<T>))
        return 0;
    return negativo ? T(0 - quint64(c)) : T(quint64(c));
}

// Texts

constexpr int kTextoMaximo = 42;

/// Writes the digits of a coefficient before `fin`; at least one.
char* EscribeCifras(u128 c, char* fin)
{
    constexpr quint64 kTrozo = Q_UINT64_C(10000000000000000000);
    quint64 n = quint64(c);
    if (c >= kTrozo) {
        const quint64 alto = quint64(c / kTrozo);
        n = n - alto * kTrozo;
        for (int i = 0; i < kPotenciaCorta; ++i, n /= 10)
            *--fin = char('0' + n % 10);
        n = alto;
    }
    do {
        *--fin = char('0' + n % 10);
        n /= 10;
    } while (n);
    return fin;
}

/// The scientific text of a number; its length.
int EscribeTexto(const ZCDecimal& x, char* texto)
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
    if (exponente > 0 || primera < -6) {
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
        copia(c, primera + 1);
        *p++ = '.';
        copia(c + primera + 1, -exponente);
    } else {
        copia("0.00000", 1 - primera);
        copia(c, n);
    }
    return int(p - texto);
}

inline uint Codigo(char c) { return uchar(c); }
inline uint Codigo(QChar c) { return c.unicode(); }

/// The text is exactly `palabra`, without regard to case.
template <class C> bool EsPalabra(const C* p, const C* fin, const char* palabra)
{
    for (; *palabra; ++palabra, ++p)
        if (p == fin || (Codigo(*p) | 0x20) != uint(uchar(*palabra)))
            return false;
    return p == fin;
}

/// Reads a complete number: sign, digits with at most one point, exponent; or the words for infinity. False for all else.
template <class C> bool Lee(const C* p, const C* fin, ZCDecimal& x)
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
            cifras += cifras || cifra;
            exponente -= hayPunto;
        } else {
            if (cifras++ == Partes::kCifras)
                resto = cifra == 0 ? Partes::Nada : cifra < 5 ? Partes::MenosDeMedio : cifra == 5 ? Partes::Medio : Partes::MasDeMedio;
            else if (cifra && resto != Partes::MasDeMedio)
                resto = resto == Partes::Medio ? Partes::MasDeMedio : Partes::MenosDeMedio;
            exponente += !hayPunto;
        }
    }
    if (!hayCifras) {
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
            potencia = std::min<qint64>(potencia * 10 + cifra, Q_INT64_C(1) << 40);
        }
        exponente += menos ? -potencia : potencia;
    }
    const u128 c = cifras <= kMitad ? alto : alto * Partes::Potencia(std::min(cifras, Partes::kCifras) - kMitad) + bajo;
    x = Partes::Redondeado(negativo, c, exponente, resto);
    return true;
}

/// Never NaN: what is no complete number counts as far as it is one.
template <class C> ZCDecimal LeeComienzo(const C* p, const C* fin)
{
    while (p != fin && Codigo(*p) == ' ')
        ++p;
    ZCDecimal x;
    if (Lee(p, fin, x))
        return x;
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

u128 ZCDecimalPartes::Recorta(u128 c, qint64 cifras, Resto& resto)
{
    if (cifras <= 0)
        return c;
    if (cifras > 38) {
        resto = c || resto ? MenosDeMedio : Nada;
        return 0;
    }
    const u128 potencia = Potencia(int(cifras));
    const u128 quitado = c % potencia;
    const u128 medio = potencia / 2;
    if (quitado == medio)
        resto = resto ? MasDeMedio : Medio;
    else if (quitado > medio)
        resto = MasDeMedio;
    else
        resto = quitado || resto ? MenosDeMedio : Nada;
    return c / potencia;
}

ZCDecimal ZCDecimalPartes::Redondeado(bool negativo, u128 c, qint64 e, Resto resto)
{
    const qint64 sobran = std::max<qint64>(Cifras(c) - kCifras, kMinExponente - e);
    if (sobran > 0) {
        c = Recorta(c, sobran, resto);
        e += sobran;
    }
    c = Redondea(c, resto);
    if (c == kLimite) {
        c /= 10;
        ++e;
    }
    if (e > kMaxExponente) {
        const qint64 ceros = e - kMaxExponente;
        if (c && Cifras(c) + ceros > kCifras)
            return Infinito(negativo);
        if (c)
            c *= Potencia(int(ceros));
        e = kMaxExponente;
    }
    return Exacto(negativo, c, int(e));
}

void ZCDecimalPartes::QuitaCeros(u128& c, int& exponente, int hasta)
{
    for (int n = 16; n; n /= 2) {
        while (exponente + n <= hasta) {
            const quint64 p = quint64(Potencia(n));
            if (c >> 64 ? c % p != 0 : quint64(c) % p != 0)
                break;
            c = c >> 64 ? c / p : quint64(c) / p;
            exponente += n;
        }
    }
}

bool ZCDecimalPartes::Entera(const ZCDecimal& x, int decimales, u128& c)
{
    if (!EsFinito(x))
        return false;
    c = Coeficiente(x);
    const int e = Exponente(x) + decimales;
    if (e > 0 && c) {
        if (Cifras(c) + e > 38)
            return false;
        c *= Potencia(e);
    } else if (e < 0) {
        if (EsCorto(x))
            c = -e > kPotenciaCorta ? 0 : quint64(c) / quint64(Potencia(-e));
        else
            c = -e > 38 ? 0 : c / Potencia(-e);
    }
    return true;
}

ZCDecimal::ZCDecimal(double n)
{
    // n * 10^6 is exact in 128 bits; the sixth decimal is rounded half away from zero, as Qt writes it.
    int exponente;
    const double mantisa = std::frexp(std::fabs(n), &exponente);
    if (std::isfinite(n) && exponente <= 92) {
        const int baja = 53 - exponente;
        const u128 c = u128(quint64(std::ldexp(mantisa, 53))) * 1000000;
        const u128 escalado = baja <= 0 ? c << -baja : baja > 100 ? 0 : (c + (u128(1) << (baja - 1))) >> baja;
        *this = Partes::Redondeado(n < 0, escalado, -6);
    } else {
        const QByteArray texto = QByteArray::number(n, 'f', 6);
        if (!Lee(texto.cbegin(), texto.cend(), *this))
            *this = Partes::NaN();
    }
}

ZCDecimal::ZCDecimal(const char* texto)
{
    setFromCharPointer(texto);
}

ZCDecimal& ZCDecimal::operator=(const QString& texto)
{
    if (!Lee(texto.cbegin(), texto.cend(), *this))
        *this = Partes::NaN();
    return *this;
}

void ZCDecimal::setFromCharPointer(const char* texto)
{
    *this = LeeComienzo(texto, texto + qstrlen(texto));
}

void ZCDecimal::setFromByteArray(const QByteArray& texto)
{
    setFromCharPointer(texto.constData());
}

void ZCDecimal::setFromString(const QString& texto)
{
    *this = LeeComienzo(texto.cbegin(), std::find(texto.cbegin(), texto.cend(), QChar()));
}

ZCDecimal ZCDecimal::operator+(const ZCDecimal& otro) const
{
    return Suma(*this, otro);
}

ZCDecimal ZCDecimal::operator-(const ZCDecimal& otro) const
{
    return Suma(*this, Partes::ConSigno(otro, !Partes::Negativo(otro)));
}

ZCDecimal ZCDecimal::operator*(const ZCDecimal& otro) const
{
    if (Partes::EsFinito(*this) && Partes::EsFinito(otro) && Partes::EsCorto(*this) && Partes::EsCorto(otro)) {
        const u128 c = u128(m_bajo) * otro.m_bajo;
        const bool negativo = c && Partes::Negativo(*this) != Partes::Negativo(otro);
        const int exponente = Partes::Exponente(*this) + Partes::Exponente(otro);
        if (c < kLimite && exponente >= Partes::kMinExponente && exponente <= Partes::kMaxExponente)
            return Partes::Exacto(negativo, c, exponente);
        return SinCeroNegativo(Partes::Redondeado(negativo, c, exponente));
    }
    _IDEC_flags avisos = 0;
    return SinCeroNegativo(Partes::De(__bid128_mul(Partes::Bid(*this), Partes::Bid(otro), kRedondeo, &avisos)));
}

ZCDecimal ZCDecimal::operator/(const ZCDecimal& otro) const
{
    if (Partes::EsFinito(*this) && Partes::EsFinito(otro) && Partes::EsCorto(*this) && Partes::EsCorto(otro) && otro.m_bajo)
        return DivideCorto(*this, otro);
    _IDEC_flags avisos = 0;
    const ZCDecimal x = Partes::De(__bid128_div(Partes::Bid(*this), Partes::Bid(otro), kRedondeo, &avisos));
    if (!Partes::EsFinito(x) || Partes::Exponente(x) <= 0)
        return SinCeroNegativo(x);
    return Cociente(Partes::Negativo(x), Partes::Coeficiente(x), Partes::Exponente(x), Partes::Exponente(*this) <= 0);
}

ZCDecimal ZCDecimal::operator%(const ZCDecimal& otro) const
{
    u128 ca, cb;
    int exponente;
    if (Iguala(*this, otro, ca, cb, exponente) && ca < kLimite && cb) {
        const u128 c = ca % cb;
        if (c < kLimite)
            return Partes::Exacto(c && Partes::Negativo(*this), c, exponente);
    }
    _IDEC_flags avisos = 0;
    const BID_UINT128 cociente = __bid128_div(Partes::Bid(*this), Partes::Bid(otro), BID_ROUNDING_TO_ZERO, &avisos);
    if (Partes::EsFinito(*this) && abs(Partes::De(cociente)) >= Partes::Exacto(false, 1, Partes::kCifras))
        return Partes::NaN();
    return SinCeroNegativo(Partes::De(__bid128_fmod(Partes::Bid(*this), Partes::Bid(otro), &avisos)));
}

ZCDecimal ZCDecimal::operator-() const
{
    return Partes::ConSigno(*this, !Partes::Negativo(*this) && !IsZero());
}

bool ZCDecimal::operator==(const ZCDecimal& otro) const
{
    return !Partes::EsNaN(*this) && !Partes::EsNaN(otro) && Compara(otro) == 0;
}

int ZCDecimal::Compara(const ZCDecimal& otro) const
{
    if (!Partes::EsFinito(*this) || !Partes::EsFinito(otro))
        return ComparaEspecial(*this, otro);
    const bool negativo = Partes::Negativo(*this);
    if (negativo != Partes::Negativo(otro))
        return IsZero() && otro.IsZero() ? 0 : negativo ? -1 : 1;
    const int orden = ComparaMagnitud(Partes(*this), Partes(otro));
    return negativo ? -orden : orden;
}

bool ZCDecimal::IsZero() const
{
    return Partes::EsFinito(*this) && !Partes::Coeficiente(*this);
}

qint32 ZCDecimal::toInt32() const { return Entero<qint32>(*this); }
quint32 ZCDecimal::toUInt32() const { return Entero<quint32>(*this); }
qint64 ZCDecimal::toInt64() const { return Entero<qint64>(*this); }
quint64 ZCDecimal::toUInt64() const { return Entero<quint64>(*this); }

float ZCDecimal::toFloat() const
{
    return toString().toFloat();
}

double ZCDecimal::toDouble() const
{
    // Both operands of the one operation are exact doubles, so the result is the nearest one.
    static constexpr double kDobles[] = {1e0,  1e1,  1e2,  1e3,  1e4,  1e5,  1e6,  1e7,  1e8,  1e9,  1e10, 1e11,
                                         1e12, 1e13, 1e14, 1e15, 1e16, 1e17, 1e18, 1e19, 1e20, 1e21, 1e22};
    const int exponente = Partes::Exponente(*this);
    if (Partes::EsFinito(*this) && Partes::EsCorto(*this) && m_bajo <= Q_UINT64_C(1) << 53 && std::abs(exponente) <= 22) {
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
    const auto ajusta = [this](int exponente, ZCDecimal& x) {
        Partes::Resto resto = Partes::Nada;
        const int quita = exponente - Partes::Exponente(*this);
        u128 c = Partes::Coeficiente(*this);
        if (quita > 0) {
            c = Partes::Recorta(c, quita, resto);
            c = Partes::Redondea(c, resto);
        } else if (c && Partes::Cifras(c) - quita > Partes::kCifras) {
            return false;
        } else if (c) {
            c *= Partes::Potencia(-quita);
        }
        x = Partes::Exacto(Partes::Negativo(*this), c, exponente);
        return c < kLimite;
    };
    ZCDecimal x;
    if (!Partes::EsFinito(*this) || !ajusta(0, x))
        return QStringLiteral("NaN");
    const int largo = Partes::Negativo(x) + std::max(1, Partes::Cifras(Partes::Coeficiente(x)));
    decimals = std::max(0, std::min(decimals, Partes::kCifras - largo));
    if (decimals && !ajusta(-decimals, x))
        return QStringLiteral("NaN");
    if (reduce) {
        u128 c = Partes::Coeficiente(x);
        int exponente = c ? Partes::Exponente(x) : 0;
        if (c)
            Partes::QuitaCeros(c, exponente, Partes::kMaxExponente);
        x = Partes::Exacto(Partes::Negativo(x), c, exponente);
    }
    return x.toString();
}

void ZCDecimal::toByteArray(QByteArray& texto) const
{
    texto.fill('\0', kTextoMaximo + 1);
    EscribeTexto(*this, texto.data());
}

ZCDecimal abs(const ZCDecimal& x)
{
    return Partes::ConSigno(x, false);
}

ZCDecimal modf(const ZCDecimal& x, ZCDecimal* entera)
{
    const ZCDecimal fraccion = x % 1;
    u128 c;
    if (Partes::EsFinito(fraccion) && Partes::Entera(x, 0, c))
        *entera = Partes::Exacto(c && Partes::Negativo(x), c, 0);
    else
        *entera = Partes::EsInfinito(x) ? x : fraccion;
    return fraccion;
}

ZCDecimal fmod(const ZCDecimal& a, const ZCDecimal& b)
{
    return a % b;
}

ZCDecimal logB(const ZCDecimal& x)
{
    if (Partes::EsNaN(x))
        return x;
    if (!Partes::EsFinito(x) || x.IsZero())
        return Partes::Infinito(x.IsZero());
    return Partes::Exponente(x) + Partes::Cifras(Partes::Coeficiente(x)) - 1;
}

// Stream: the exponents of the special values are the first bits of their format.

QDataStream& operator<<(QDataStream& salida, const ZCDecimal& numero)
{
    uchar bytes[18] = {};
    qint32 exponente = Partes::EsInfinito(numero) ? 0x78000000 : 0x7C000000;
    if (Partes::EsFinito(numero)) {
        exponente = Partes::Exponente(numero);
        char cifras[Partes::kCifras];
        std::fill(cifras, EscribeCifras(Partes::Coeficiente(numero), cifras + sizeof cifras), '0');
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
    if (exponente >= 0x78000000) {
        numero = exponente < 0x7C000000 ? Partes::Infinito(negativo) : Partes::NaN();
        return entrada;
    }
    u128 c = 0;
    for (int i = 0; i < Partes::kCifras; ++i) {
        const uint cifra = bytes[(i + 1) / 2] >> (i % 2 ? 4 : 0) & 0xF;
        if (cifra > 9) {
            numero = Partes::NaN();
            return entrada;
        }
        c = c * 10 + cifra;
    }
    numero = Partes::Redondeado(negativo, c, exponente);
    return entrada;
}

void InitDecimalContext()
{
    const BID_UINT128 uno = __bid128_from_int32(1);
    const BID_UINT128 nuestro = Partes::Bid(1);
    if (uno.w[0] != nuestro.w[0] || uno.w[1] != nuestro.w[1])
        QCoreApplication::exit(-1);
}
