#pragma once

#include <QtGlobal>

class QByteArray;
class QDataStream;
class QString;

/// The number of the whole system: a decimal floating-point number of 34 digits, so that amounts of money are exact.
/// A plain value of 16 bytes. Every result is rounded once, half to even; nothing reports an error: what has no result
/// is NaN, what is too large or divided by zero is an infinity. A result that is zero has no sign.
///
/// A number remembers the digits it was written with: 1.50 and 1.5 are equal and read differently.
class ZCDecimal
{
public:
    constexpr ZCDecimal() = default;
    constexpr ZCDecimal(int n) : ZCDecimal(static_cast<long long>(n)) {}
    constexpr ZCDecimal(unsigned int n) : m_bajo(n) {}
    constexpr ZCDecimal(long long n)
        : m_bajo(n < 0 ? 0 - quint64(n) : quint64(n)), m_alto(n < 0 ? kCero | kSigno : kCero)
    {
    }
    constexpr ZCDecimal(unsigned long long n) : m_bajo(n) {}
    /// The number as written with 6 decimals: 0.1 becomes 0.100000.
    ZCDecimal(float n) : ZCDecimal(static_cast<double>(n)) {}
    ZCDecimal(double n);
    /// As setFromCharPointer.
    ZCDecimal(const char* texto);

    ZCDecimal& operator=(int n) { return *this = ZCDecimal(n); }
    ZCDecimal& operator=(unsigned int n) { return *this = ZCDecimal(n); }
    ZCDecimal& operator=(long long n) { return *this = ZCDecimal(n); }
    ZCDecimal& operator=(unsigned long long n) { return *this = ZCDecimal(n); }
    ZCDecimal& operator=(float n) { return *this = ZCDecimal(n); }
    ZCDecimal& operator=(double n) { return *this = ZCDecimal(n); }
    /// Strict: anything but a complete number gives NaN.
    ZCDecimal& operator=(const QString& texto);

    /// Lenient, never NaN: leading blanks are skipped and the longest leading number counts. "12abc" is 12, "abc" is 0.
    void setFromCharPointer(const char* texto);
    void setFromByteArray(const QByteArray& texto);
    void setFromString(const QString& texto);

    ZCDecimal operator+(const ZCDecimal& otro) const;
    ZCDecimal operator-(const ZCDecimal& otro) const;
    ZCDecimal operator*(const ZCDecimal& otro) const;
    /// An exact quotient of plain numbers is a plain number: 100 / 0.5 is 200, not 2.0E+2.
    ZCDecimal operator/(const ZCDecimal& otro) const;
    /// The remainder has the sign of the dividend; NaN when the integer quotient needs more than 34 digits.
    ZCDecimal operator%(const ZCDecimal& otro) const;
    ZCDecimal& operator+=(const ZCDecimal& otro) { return *this = *this + otro; }
    ZCDecimal& operator-=(const ZCDecimal& otro) { return *this = *this - otro; }
    ZCDecimal& operator*=(const ZCDecimal& otro) { return *this = *this * otro; }
    ZCDecimal& operator/=(const ZCDecimal& otro) { return *this = *this / otro; }
    ZCDecimal& operator%=(const ZCDecimal& otro) { return *this = *this % otro; }
    ZCDecimal& operator++() { return *this += 1; }
    ZCDecimal& operator--() { return *this -= 1; }
    ZCDecimal operator++(int)
    {
        const ZCDecimal antes = *this;
        ++*this;
        return antes;
    }
    ZCDecimal operator--(int)
    {
        const ZCDecimal antes = *this;
        --*this;
        return antes;
    }
    /// 0 - x, so that zero stays without sign.
    ZCDecimal operator-() const;

    /// NaN equals nothing. In the order it counts as equal: < and > are false, <= and >= are true.
    bool operator==(const ZCDecimal& otro) const;
    bool operator!=(const ZCDecimal& otro) const { return !(*this == otro); }
    bool operator<(const ZCDecimal& otro) const { return Compara(otro) < 0; }
    bool operator>(const ZCDecimal& otro) const { return Compara(otro) > 0; }
    bool operator<=(const ZCDecimal& otro) const { return Compara(otro) <= 0; }
    bool operator>=(const ZCDecimal& otro) const { return Compara(otro) >= 0; }

    bool IsZero() const;
    bool operator!() const { return IsZero(); }
    bool operator&&(const ZCDecimal& otro) const { return !IsZero() && !otro.IsZero(); }
    bool operator||(const ZCDecimal& otro) const { return !IsZero() || !otro.IsZero(); }

    /// The whole part; 0 when it does not fit.
    qint32 toInt32() const;
    quint32 toUInt32() const;
    qint64 toInt64() const;
    quint64 toUInt64() const;
    float toFloat() const;
    double toDouble() const;

    /// All digits. Plain while the exponent is not positive and the number not below 0.000001; else 1E+2, 1.5E-7.
    /// "NaN", "Infinity" and "-Infinity" for the special values.
    QString toString() const;
    /// With that many decimals, half away from zero; fewer when the text would need more than 34 characters, "NaN" when
    /// the whole part alone does. `reduce` drops trailing zeros, those of the whole part too (100 becomes 1E+2).
    QString toString(int decimals, bool reduce) const;
    /// toString() as a zero-terminated text in an array of 43 bytes.
    void toByteArray(QByteArray& texto) const;

private:
    friend struct ZCDecimalPartes;

    static constexpr quint64 kSigno = Q_UINT64_C(1) << 63;
    static constexpr quint64 kCero = Q_UINT64_C(6176) << 49;

    int Compara(const ZCDecimal& otro) const;

    // decimal128 with a binary coefficient: sign, exponent + 6176 in 14 bits, coefficient in 113.
    quint64 m_bajo = 0;
    quint64 m_alto = kCero;
};

ZCDecimal abs(const ZCDecimal& x);
/// The fraction, with the sign of x; the whole part goes into *entera.
ZCDecimal modf(const ZCDecimal& x, ZCDecimal* entera);
ZCDecimal fmod(const ZCDecimal& a, const ZCDecimal& b);
ZCDecimal pow(const ZCDecimal& x, const ZCDecimal& y);
/// pow(e, x), with e to 34 digits.
ZCDecimal exp(const ZCDecimal& x);
ZCDecimal sqrt(const ZCDecimal& x);
ZCDecimal log(const ZCDecimal& x);
ZCDecimal log10(const ZCDecimal& x);
/// The power of ten of the first digit: 2 for 314.
ZCDecimal logB(const ZCDecimal& x);

/// 22 bytes: exponent (i32), 34 packed digits and the sign.
QDataStream& operator<<(QDataStream& salida, const ZCDecimal& numero);
QDataStream& operator>>(QDataStream& entrada, ZCDecimal& numero);

/// Asks the application to leave with code -1 when the decimal library does not fit this machine's byte order.
void InitDecimalContext();

Q_DECLARE_TYPEINFO(ZCDecimal, Q_MOVABLE_TYPE);
