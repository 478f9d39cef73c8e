/*
 * Turns texts, numbers, dates and times into bytes of a fixed size and back, so that comparing the
 * bytes orders the values. A packed text takes its codes from an Alfabeto, built once from a
 * table; 40, 64 and 128 then join several codes into one number through Grupos, while 256 writes a
 * byte per code. Reading goes straight to the tables. Numbers, dates, times and groups all pass
 * through EscribeBytes and LeeBytesClave, highest byte first, and CambiaSigno puts negative
 * numbers below positive ones. A change to a table or to this arithmetic changes what stored bytes
 * mean.
 */
#include "core/values/Empaqueta.h"

#include "core/values/Textos.h"
#include "core/values/ZCDecimalPartes.h"

#include <QDateTime>
#include <QString>
#include <QtEndian>

#include <algorithm>
#include <array>

using Partes = ZCDecimalPartes;

namespace {

// The place of a character is its code. Stored records and keys hold these codes. 0x0392 stands twice in the last one
// and counts at its first place.
// clang-format off
constexpr ushort g_usSet40[40] = {
    0x0020, 0x002D, 0x0030, 0x0031, 0x0032, 0x0033, 0x0034, 0x0035,
    0x0036, 0x0037, 0x0038, 0x0039, 0x0041, 0x0042, 0x0043, 0x00C7,
    0x0044, 0x0045, 0x0046, 0x0047, 0x0048, 0x0049, 0x004A, 0x004B,
    0x004C, 0x004D, 0x004E, 0x00D1, 0x004F, 0x0050, 0x0051, 0x0052,
    0x0053, 0x0054, 0x0055, 0x0056, 0x0057, 0x0058, 0x0059, 0x005A,
};
// Place 0 has to be the space in all four tables: code 0 also stands for characters that are
// lacking, and zero bytes fill up short texts.
constexpr ushort g_usSet64[64] = {
    0x0020, 0x002D, 0x002B, 0x00A1, 0x0021, 0x0022, 0x00BF, 0x003F,
    0x002C, 0x002E, 0x003B, 0x003A, 0x002A, 0x002F, 0x0025, 0x0026,
    0x0028, 0x0029, 0x003C, 0x003D, 0x003E, 0x0027, 0x0024, 0x0023,
    0x0030, 0x0031, 0x0032, 0x0033, 0x0034, 0x0035, 0x0036, 0x0037,
    0x0038, 0x0039, 0x0041, 0x0042, 0x0043, 0x00C7, 0x0044, 0x0045,
    0x0046, 0x0047, 0x0048, 0x0049, 0x004A, 0x004B, 0x004C, 0x004D,
    0x004E, 0x00D1, 0x004F, 0x0050, 0x0051, 0x0052, 0x0053, 0x0054,
    0x0055, 0x0056, 0x0057, 0x0058, 0x0059, 0x005A, 0x00BA, 0x00AA,
};
// Accented and small letters stand between their capital and the next letter, so every form of A
// sorts before B.
constexpr ushort g_usSet128[128] = {
    0x0020, 0x002D, 0x002B, 0x00A1, 0x0021, 0x0022, 0x00BF, 0x003F,
    0x002C, 0x002E, 0x003B, 0x003A, 0x002A, 0x002F, 0x0025, 0x0026,
    0x0028, 0x0029, 0x003D, 0x0027, 0x0030, 0x0031, 0x0032, 0x0033,
    0x0034, 0x0035, 0x0036, 0x0037, 0x0038, 0x0039, 0x0041, 0x00C1,
    0x00C0, 0x00C2, 0x00C4, 0x0061, 0x00E1, 0x00E0, 0x00E2, 0x00E4,
    0x0042, 0x0062, 0x0043, 0x0063, 0x00C7, 0x00E7, 0x0044, 0x0064,
    0x0045, 0x00C9, 0x00C8, 0x00CA, 0x00CB, 0x0065, 0x00E9, 0x00E8,
    0x00EA, 0x00EB, 0x0046, 0x0066, 0x0047, 0x0067, 0x0048, 0x0068,
    0x0049, 0x00CD, 0x00CC, 0x00CE, 0x00CF, 0x0069, 0x00ED, 0x00EC,
    0x00EE, 0x00EF, 0x004A, 0x006A, 0x004B, 0x006B, 0x004C, 0x006C,
    0x004D, 0x006D, 0x004E, 0x006E, 0x00D1, 0x00F1, 0x004F, 0x00D3,
    0x00D2, 0x00D4, 0x00D6, 0x006F, 0x00F3, 0x00F2, 0x00F4, 0x00F6,
    0x0050, 0x0070, 0x0051, 0x0071, 0x0052, 0x0072, 0x0053, 0x0073,
    0x0054, 0x0074, 0x0055, 0x00DA, 0x00D9, 0x00DB, 0x00DC, 0x0075,
    0x00FA, 0x00F9, 0x00FB, 0x00FC, 0x0056, 0x0076, 0x0057, 0x0077,
    0x0058, 0x0078, 0x0059, 0x0079, 0x005A, 0x007A, 0x00BA, 0x00AA,
};
constexpr ushort g_usSet256[256] = {
    0x0020, 0x002D, 0x002B, 0x00A1, 0x0021, 0x0022, 0x00BF, 0x003F,
    0x002C, 0x002E, 0x003B, 0x003A, 0x002A, 0x002F, 0x0025, 0x0026,
    0x0028, 0x0029, 0x003D, 0x0027, 0x0030, 0x0031, 0x0032, 0x0033,
    0x0034, 0x0035, 0x0036, 0x0037, 0x0038, 0x0039, 0x0041, 0x00C1,
    0x00C0, 0x00C2, 0x00C3, 0x00C4, 0x00C5, 0x00C6, 0x0061, 0x00E1,
    0x00E0, 0x00E2, 0x00E3, 0x00E4, 0x00E5, 0x00E6, 0x0042, 0x0062,
    0x0043, 0x0063, 0x00C7, 0x00E7, 0x0044, 0x0064, 0x0045, 0x00C9,
    0x00C8, 0x00CA, 0x00CB, 0x0065, 0x00E9, 0x00E8, 0x00EA, 0x00EB,
    0x0046, 0x0066, 0x0047, 0x0067, 0x0048, 0x0068, 0x0049, 0x00CD,
    0x00CC, 0x00CE, 0x00CF, 0x00D0, 0x0069, 0x00ED, 0x00EC, 0x00EE,
    0x00EF, 0x00F0, 0x004A, 0x006A, 0x004B, 0x006B, 0x004C, 0x006C,
    0x004D, 0x006D, 0x004E, 0x006E, 0x00D1, 0x00F1, 0x004F, 0x00D3,
    0x00D2, 0x00D4, 0x00D5, 0x00D6, 0x00D8, 0x006F, 0x00F3, 0x00F2,
    0x00F4, 0x00F5, 0x00F6, 0x00F8, 0x0050, 0x0070, 0x0051, 0x0071,
    0x0052, 0x0072, 0x0053, 0x0073, 0x0054, 0x0074, 0x0055, 0x00DA,
    0x00D9, 0x00DB, 0x00DC, 0x0075, 0x00FA, 0x00F9, 0x00FB, 0x00FC,
    0x0056, 0x0076, 0x0057, 0x0077, 0x0058, 0x0078, 0x0059, 0x00DD,
    0x0079, 0x00FD, 0x005A, 0x007A, 0x00DE, 0x00FE, 0x00DF, 0x00FF,
    0x00BA, 0x00AA, 0x0023, 0x0024, 0x003C, 0x003E, 0x0040, 0x005B,
    0x005D, 0x005C, 0x005E, 0x005F, 0x0060, 0x007B, 0x007D, 0x007C,
    0x007E, 0x00A2, 0x00A3, 0x00A4, 0x00A5, 0x00A6, 0x00A7, 0x00A8,
    0x00A9, 0x00AB, 0x00BB, 0x00AC, 0x00AD, 0x00AE, 0x00AF, 0x00B0,
    0x00B1, 0x00B2, 0x00B3, 0x00B4, 0x00B5, 0x00B6, 0x00B7, 0x00B8,
    0x00B9, 0x00BC, 0x00BD, 0x00BE, 0x00D7, 0x00F7, 0x0E3F, 0x20A1,
    0x20A2, 0x20A4, 0x20A5, 0x20A6, 0x20A8, 0x20A9, 0x20AA, 0x20AB,
    0x20AC, 0x2202, 0x2206, 0x220F, 0x2211, 0x2212, 0x2215, 0x2219,
    0x221A, 0x221E, 0x2220, 0x222B, 0x2248, 0x2260, 0x2261, 0x2264,
    0x2265, 0x0192, 0x2310, 0x2122, 0x2018, 0x2019, 0x201C, 0x201D,
    0x2022, 0x2014, 0x201A, 0x201E, 0x2020, 0x2021, 0x2026, 0x2032,
    0x02C6, 0x02C7, 0x2030, 0x0160, 0x0161, 0x2039, 0x0152, 0x017D,
    0x0392, 0x03B1, 0x0392, 0x03B2, 0x0393, 0x03B3, 0x0394, 0x03B4,
    0x0395, 0x03B5, 0x0396, 0x03B6, 0x2640, 0x2642, 0x0009, 0x000A,
};
// clang-format on

/// An alphabet with the way back: a table by character, so that a text costs one look per character.
class Alfabeto
{
public:
    /// With `pliega`, what the alphabet lacks counts as its capital without accent.
    template<int N>
    Alfabeto(const ushort (&caracteres)[N], bool pliega) : m_caracteres(caracteres), m_tamano(N)
    {
        // After this, 0 means both the space and "not in the alphabet"; Contiene tells the two
        // apart.
        m_codigos.fill(0);
        // Runs downwards so that the first place of a repeated character is written last and wins:
        // 0x0392 gets 242, then 240. A stored 242 still reads as 0x0392, but is packed again as
        // 240. Place 0 needs no entry.
        for (int i = N - 1; i > 0; --i)
            m_codigos[caracteres[i]] = quint8(i);
        // Only characters still without a code are folded, so the alphabet's own letters keep
        // theirs. In the set of 40, "a" finds "A" and takes its code 12.
        for (int i = 1; pliega && i < int(m_codigos.size()); ++i)
            if (!m_codigos[i])
                m_codigos[i] = quint8(Codigo(QuitarAcentos(QChar(i).toUpper())));
    }

    /// The code that a packed text holds; 0, the space, for what the alphabet lacks.
    uint Codigo(QChar c) const { return c.unicode() < m_codigos.size() ? m_codigos[c.unicode()] : 0; }
    // Looks the code up again in the table. A lacking character has code 0 and is not the space; a
    // folded "a" leads to "A". Both compare unequal, so neither is contained.
    bool Contiene(QChar c) const { return m_caracteres[Codigo(c)] == c.unicode(); }
    int CodigoExacto(QChar c) const { return Contiene(c) ? int(Codigo(c)) : -1; }
    QChar Caracter(int codigo) const { return m_caracteres[codigo >= 0 && codigo < m_tamano ? codigo : 0]; }

private:
    // Not owned: it points to one of the constant tables above, which last as long as the program.
    const ushort* m_caracteres;
    int m_tamano;
    // Must reach beyond the highest character of every table, now 0x2642, because the constructor
    // writes here without checking. Characters past its end get code 0. A quint8 suffices for 256
    // places.
    std::array<quint8, 0x2700> m_codigos;
};

// Built at the first call and shared from then on. The sets of 40 and 64 have capitals only, hence
// the folding; those of 128 and 256 have small letters of their own and do not fold.
const Alfabeto& Alfa40()
{
    static const Alfabeto alfabeto(g_usSet40, true);
    return alfabeto;
}

const Alfabeto& Alfa64()
{
    static const Alfabeto alfabeto(g_usSet64, true);
    return alfabeto;
}

const Alfabeto& Alfa128()
{
    static const Alfabeto alfabeto(g_usSet128, false);
    return alfabeto;
}

const Alfabeto& Alfa256()
{
    static const Alfabeto alfabeto(g_usSet256, false);
    return alfabeto;
}

// Null for any other size; both callers test for it.
const Alfabeto* BuscaAlfabeto(int tamano)
{
    switch (tamano) {
    case 40: return &Alfa40();
    case 64: return &Alfa64();
    case 128: return &Alfa128();
    case 256: return &Alfa256();
    }
    return nullptr;
}

// Takes every character to its code and back, so that folding and lacking characters show as they
// would after packing. Trimming comes last because a lacking character may have become a space at
// either end.
void Ajusta(const Alfabeto& alfabeto, QString& texto)
{
    for (QChar& c : texto)
        c = alfabeto.Caracter(int(alfabeto.Codigo(c)));
    texto = texto.trimmed();
}

/// The low n bytes of a number, the highest first.
template<class T>
void EscribeBytes(T numero, char* buffer, int n)
{
    // 300 in 3 bytes is 00 01 2C. Higher bytes that do not fit are lost without notice.
    for (int i = n - 1; i >= 0; --i, numero >>= 8)
        buffer[i] = char(numero);
}

template<class T>
T LeeBytesClave(const char* buffer, int n)
{
    // The bytes go in as uchar; a plain char from 0x80 up could be negative and would overwrite
    // the higher bytes with ones.
    T numero = 0;
    for (int i = 0; i < n; ++i)
        numero = numero << 8 | uchar(buffer[i]);
    return numero;
}

/// Adding half the range of a field is the same as turning its first bit.
void CambiaSigno(char* buffer, int n)
{
    // In 2 bytes -1 is FF FF and becomes 7F FF, 0 becomes 80 00 and 1 becomes 80 01, so unsigned
    // comparison follows the values.
    if (n > 0)
        buffer[0] = char(buffer[0] ^ 0x80);
}

/// The number of n bytes without the half range that was added. An empty field is 0.
template<class T>
T LeeConSigno(const char* buffer, int n)
{
    const T numero = LeeBytesClave<T>(buffer, n);
    // 7F FF is 32767, less 32768 is -1; the unsigned type wraps and the caller's cast brings the
    // sign back. The lowest number of the range has the bytes of an empty field and so reads as 0.
    // With n = 0 the shift is never reached.
    return numero ? numero - (T(1) << (8 * n - 1)) : 0;
}

/// Room for a text that is about to be written, in the memory that it has when nobody shares that: who reads record
/// after record into one variable allocates nothing.
QChar* Sitio(QString& texto, int n)
{
    // The old characters are of no use, so a shared text is replaced rather than copied. What is
    // returned holds no defined text until the caller has filled all n places.
    if (texto.isDetached() && texto.capacity() >= n)
        texto.resize(n);
    else
        texto = QString(n, Qt::Uninitialized); // `resize` would leave room to grow
    return texto.data();
}

/// Groups of characters as the digits of one number of a few bytes.
template<int kBase, int kCaracteres, int kBytes>
struct Grupos
{
    static void Empaqueta(const Alfabeto& alfabeto, const QString& texto, char* buffer, int n)
    {
        const QChar* p = texto.cbegin();
        const QChar* const fin = texto.cend();
        // Code 0 also covers characters that the alphabet lacks, so these are skipped at the start
        // just like spaces.
        while (p != fin && !alfabeto.Codigo(*p))
            ++p;
        // Whole groups only: with 2 bytes per group, a field of 5 bytes takes 6 characters and its
        // last byte is not touched.
        for (; n >= kBytes; n -= kBytes, buffer += kBytes) {
            quint64 grupo = 0;
            // The first character is the highest digit, which makes the bytes sort like the text.
            // "ABC" in the set of 40 is 12 * 1600 + 13 * 40 + 14 = 19734, bytes 4D 16. Past the
            // end of the text the digits are 0, so "A" comes before "AB".
            for (int i = 0; i < kCaracteres; ++i)
                grupo = grupo * kBase + (p != fin ? alfabeto.Codigo(*p++) : 0);
            EscribeBytes(grupo, buffer, kBytes);
        }
    }

    static void Desempaqueta(const ushort (&caracteres)[kBase], QString& texto, const char* buffer, int n)
    {
        using Grupo = std::conditional_t<kBytes <= 4, quint32, quint64>;
        int grupos = std::max(0, n / kBytes);
        // A group of zero is nothing but spaces; dropping such groups at the end first saves
        // decoding them.
        while (grupos && !LeeBytesClave<Grupo>(buffer + (grupos - 1) * kBytes, kBytes))
            --grupos;
        int largo = grupos * kCaracteres;
        QChar* p = Sitio(texto, largo);
        for (int g = 0; g < grupos; ++g, buffer += kBytes, p += kCaracteres) {
            Grupo grupo = LeeBytesClave<Grupo>(buffer, kBytes);
            // Division yields the last character first, so the group is filled from its end. The
            // remainder keeps the index inside the table whatever the bytes hold.
            for (int i = kCaracteres - 1; i >= 0; --i, grupo /= kBase)
                p[i] = caracteres[grupo % kBase];
        }
        // After the loop p stands just behind the text. Testing largo first keeps it from stepping
        // before the beginning when the text is empty or all spaces.
        while (largo && *--p == QLatin1Char(' '))
            --largo;
        texto.truncate(largo);
    }
};

using Grupos40 = Grupos<40, 3, 2>;
using Grupos64 = Grupos<64, 4, 3>;
using Grupos128 = Grupos<128, 8, 7>;

} // namespace

void Empaqueta40(const QString& texto, char* buffer, int n) { Grupos40::Empaqueta(Alfa40(), texto, buffer, n); }
void Empaqueta64(const QString& texto, char* buffer, int n) { Grupos64::Empaqueta(Alfa64(), texto, buffer, n); }
void Empaqueta128(const QString& texto, char* buffer, int n)
{
    // Clears the bytes behind the last whole group, which Grupos leaves alone: in a field of 10
    // bytes, the last 3.
    std::fill_n(buffer, n, '\0');
    Grupos128::Empaqueta(Alfa128(), texto, buffer, n);
}
void Desempaqueta40(QString& texto, const char* buffer, int n) { Grupos40::Desempaqueta(g_usSet40, texto, buffer, n); }
void Desempaqueta64(QString& texto, const char* buffer, int n) { Grupos64::Desempaqueta(g_usSet64, texto, buffer, n); }
void Desempaqueta128(QString& texto, const char* buffer, int n)
{
    Grupos128::Desempaqueta(g_usSet128, texto, buffer, n);
}

void Empaqueta256(const QString& texto, char* buffer, int n)
{
    // One byte per character, and leading spaces are kept, unlike in the grouped alphabets.
    const Alfabeto& alfabeto = Alfa256();
    const int largo = std::min(n, texto.size());
    const QChar* p = texto.constData();
    for (int i = 0; i < largo; ++i)
        buffer[i] = char(alfabeto.Codigo(p[i]));
    std::fill_n(buffer + largo, std::max(0, n - largo), '\0');
}

void Desempaqueta256(QString& texto, const char* buffer, int n)
{
    // Zero bytes at the end are padding or trailing spaces; the two cannot be told apart, and both
    // are dropped.
    while (n > 0 && !buffer[n - 1])
        --n;
    QChar* p = Sitio(texto, std::max(0, n));
    // The index goes through uchar, since a char above 0x7F may be negative.
    for (int i = 0; i < n; ++i)
        p[i] = g_usSet256[uchar(buffer[i])];
}

void EmpaquetaLatin1(const QString& texto, char* buffer, int n)
{
    const auto caracter = [&texto](int i) { return texto[i].unicode() < 256 ? char(texto[i].unicode()) : ' '; };
    int fin = std::min(n, texto.size()); // blanks at the end are not read back
    // "a" and "a " get the same bytes and so the same key. A last character beyond Latin-1 counts
    // as a blank here too: "5€" is stored as "5".
    while (fin > 0 && caracter(fin - 1) == ' ')
        --fin;
    for (int i = 0; i < n; ++i)
        buffer[i] = i < fin ? caracter(i) : '\0';
}

void DesempaquetaLatin1(QString& texto, const char* buffer, int n)
{
    while (n > 0 && (!buffer[n - 1] || buffer[n - 1] == ' '))
        --n;
    texto = QString::fromLatin1(buffer, std::max(0, n));
}

void EmpaquetaUtf16(const QString& texto, char* buffer, int n)
{
    for (int i = 0; i < n; ++i) {
        // The high byte comes first, so "A" is 00 41. With an odd n the last byte takes only a
        // high byte, which reading ignores.
        const ushort c = i / 2 < texto.size() ? texto[i / 2].unicode() : 0;
        buffer[i] = char(i % 2 ? c : c >> 8);
    }
}

void DesempaquetaUtf16(QString& texto, const char* buffer, int n)
{
    int largo = 0;
    // Ends at the first pair of zeros. Both bytes must be tested, because the high byte of a plain
    // Latin letter is zero as well.
    while (largo < n / 2 && (buffer[2 * largo] || buffer[2 * largo + 1]))
        ++largo;
    texto.resize(largo);
    qFromBigEndian<ushort>(buffer, largo, texto.data());
}

void EmpaquetaNumero(unsigned long long numero, char* buffer, int n) { EscribeBytes(numero, buffer, n); }
void EmpaquetaNumero(unsigned int numero, char* buffer, int n) { EscribeBytes(numero, buffer, n); }
void EmpaquetaNumero(long long numero, char* buffer, int n)
{
    // The two's complement is cut to n bytes before its first bit is turned: -5 in one byte is FB,
    // then 7B, and reads back as 123 - 128.
    EscribeBytes(numero, buffer, n);
    CambiaSigno(buffer, n);
}
// Widening keeps the sign, so the bytes equal those of the same value as a long long.
void EmpaquetaNumero(int numero, char* buffer, int n) { EmpaquetaNumero(static_cast<long long>(numero), buffer, n); }

void DesempaquetaNumero(unsigned long long& numero, const char* buffer, int n)
{
    numero = LeeBytesClave<quint64>(buffer, n);
}
void DesempaquetaNumero(unsigned int& numero, const char* buffer, int n) { numero = LeeBytesClave<quint32>(buffer, n); }
void DesempaquetaNumero(long long& numero, const char* buffer, int n)
{
    numero = qint64(LeeConSigno<quint64>(buffer, n));
}
void DesempaquetaNumero(int& numero, const char* buffer, int n) { numero = qint32(LeeConSigno<quint32>(buffer, n)); }

void EmpaquetaNumero(const ZCDecimal& numero, char* buffer, int n, int decimales, bool conSigno)
{
    // What no field can hold, and a negative number without a sign, leave it empty.
    u128 c;
    const bool negativo = Partes::Negativo(numero);
    if (!Partes::Entera(numero, decimales, c) || (negativo && !conSigno)) {
        std::fill_n(buffer, n, '\0');
        return;
    }
    // The low n bytes of 0 - c are the two's complement at any size, and up to 8 bytes need only
    // 64-bit arithmetic.
    if (n <= 8)
        EscribeBytes(negativo ? 0 - quint64(c) : quint64(c), buffer, n);
    else
        EscribeBytes(negativo ? 0 - c : c, buffer, n);
    // With a sign even 0 becomes 80 00 ..., distinct from an empty field. With 2 decimals in 3
    // bytes, 12.5 is 80 04 E2 and -12.5 is 7F FB 1E.
    if (conSigno)
        CambiaSigno(buffer, n);
}

/// Half the range of a signed number lies below zero; all bytes zero is the empty field. Only the decimals that the
/// number needs are kept: 12300 with 2 decimals is 123.
template<class T>
static ZCDecimal LeeNumeroClave(const char* buffer, int n, int decimales, bool conSigno)
{
    const T leido = LeeBytesClave<T>(buffer, n);
    if (!leido)
        return 0;
    // Without a sign the zero point is 0, and an unsigned number is never below it, so negativo
    // stays false.
    const T cero = conSigno ? T(1) << (8 * n - 1) : T(0);
    const bool negativo = leido < cero;
    T c = negativo ? cero - leido : leido - cero;
    int exponente = c ? -decimales : 0;
    // 1250 with 2 decimals becomes 125 with exponent -1. The loop ends at exponent 0, so the zeros
    // of a whole number stay.
    for (; exponente < 0 && c % 10 == 0; ++exponente)
        c /= 10;
    // The zeros are removed before this test, so a long field with few significant digits can
    // still take the exact way.
    return u128(c) < Partes::kLimite ? Partes::Exacto(negativo, c, exponente)
                                     : Partes::Redondeado(negativo, c, exponente);
}

void DesempaquetaNumero(ZCDecimal& numero, const char* buffer, int n, int decimales, bool conSigno)
{
    numero = n <= 8 ? LeeNumeroClave<quint64>(buffer, n, decimales, conSigno)
                    : LeeNumeroClave<u128>(buffer, n, decimales, conSigno);
}

void EmpaquetaFecha(const QDate& fecha, char* buffer)
{
    // Day in 5 bits, month in 4, year above them: 2024-02-29 is 1036381, bytes 0F D0 5D. The parts
    // of a null date are 0, which gives three zero bytes.
    EscribeBytes((uint(fecha.year()) * 16 + uint(fecha.month())) * 32 + uint(fecha.day()), buffer, 3);
}

void DesempaquetaFecha(QDate& fecha, const char* buffer)
{
    const int n = LeeBytesClave<int>(buffer, 3);
    // Three zero bytes give year, month and day 0, which QDate takes as an invalid date, so an
    // empty field comes back empty.
    fecha = QDate(n >> 9, n >> 5 & 15, n & 31);
}

// Seconds since midnight: 13:05:09 is 47109, bytes 00 B8 05.
void EmpaquetaHora(const QTime& hora, char* buffer)
{
    // The parts of a null time are -1, which makes it greater than every other.
    EscribeBytes((hora.hour() * 60 + hora.minute()) * 60 + hora.second(), buffer, 3);
}

void DesempaquetaHora(QTime& hora, const char* buffer)
{
    const int n = LeeBytesClave<int>(buffer, 3);
    // A null time was stored as -3661, bytes FF F1 B3. That yields an hour of 4659, which QTime
    // rejects, so the result is invalid again.
    hora = QTime(n / 3600, n / 60 % 60, n % 60);
}

// Seconds since 1970 in UTC, unsigned. An invalid date-time gives FF FF FF FF, the highest value.
void EmpaquetaDateTime(const QDateTime& tiempo, char* buffer) { EscribeBytes(tiempo.toTime_t(), buffer, 4); }

void DesempaquetaDateTime(QDateTime& tiempo, const char* buffer)
{
    // The moment is kept but not its time zone: the result is in local time.
    tiempo = QDateTime::fromSecsSinceEpoch(LeeBytesClave<quint32>(buffer, 4));
}

int GetCodeCharAlfa40(QChar c) { return Alfa40().CodigoExacto(c); }
int GetCodeCharAlfa64(QChar c) { return Alfa64().CodigoExacto(c); }
int GetCodeCharAlfa128(QChar c) { return Alfa128().CodigoExacto(c); }
int GetCodeCharAlfa256(QChar c) { return Alfa256().CodigoExacto(c); }

QChar GetCharAlfa40(int codigo) { return Alfa40().Caracter(codigo); }
QChar GetCharAlfa64(int codigo) { return Alfa64().Caracter(codigo); }
QChar GetCharAlfa128(int codigo) { return Alfa128().Caracter(codigo); }
QChar GetCharAlfa256(int codigo) { return Alfa256().Caracter(codigo); }

bool IsCharDelSet(int alfabeto, const QString& texto)
{
    const Alfabeto* alfa = BuscaAlfabeto(alfabeto);
    // An empty text passes for a known alphabet; an unknown alphabet gives false even then.
    return alfa && std::all_of(texto.cbegin(), texto.cend(), [alfa](QChar c) { return alfa->Contiene(c); });
}

int GetFirstCharDelSet(int alfabeto, const QString& texto)
{
    const Alfabeto* alfa = BuscaAlfabeto(alfabeto);
    // An empty text or an unknown alphabet skips the loop and gives -1.
    for (int i = 0; alfa && i < texto.size(); ++i)
        if (alfa->Contiene(texto[i]))
            return i;
    return -1;
}

void AjustaStringToAlfa40(QString& texto) { Ajusta(Alfa40(), texto); }
void AjustaStringToAlfa64(QString& texto) { Ajusta(Alfa64(), texto); }
void AjustaStringToAlfa128(QString& texto) { Ajusta(Alfa128(), texto); }
// This set holds tab and line feed: they stay inside the text but are trimmed at its ends.
void AjustaStringToAlfa256(QString& texto) { Ajusta(Alfa256(), texto); }
