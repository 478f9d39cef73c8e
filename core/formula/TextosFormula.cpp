/*
 * Prepares texts for comparing, cutting, matching and converting. Two routes give the same order:
 * MenorEnOrden() compares two texts directly, while PonEnOrden() writes bytes that can be compared
 * without the texts. Both start from ClaveDeOrden(), which builds on Plegado(), and fall back on
 * the texts themselves when the keys are equal. A change to the folding therefore changes both
 * orders, and keys that were stored before no longer fit.
 */
#include "core/formula/TextosFormula.h"

#include "core/formula/Funciones.h"

#include <QCache>
#include <QTextCodec>
#include <QtEndian>

#include <algorithm>
#include <array>
#include <cstring>

void Anade(QString& resultado, const QStringRef& trozo)
{
    // Subtracting avoids the overflow that adding the two sizes could bring. At 15999990
    // characters a piece of 10 still fits, one of 11 throws.
    if (trozo.size() > MaximoTextoFormula - resultado.size())
        throw SinResultado();
    resultado.append(trozo);
}

void Anade(QString& resultado, const QString& trozo) { Anade(resultado, QStringRef(&trozo)); }

QString Plegado(const QString& texto)
{
    QString mayusculas = texto.toUpper();
    if (std::all_of(mayusculas.cbegin(), mayusculas.cend(), [](QChar c) { return c.unicode() < 128; }))
        return mayusculas;
    // The accents of Latin, Greek and Cyrillic letters follow them as marks of their own.
    constexpr ushort PrimerAcento = 0x300, UltimoAcento = 0x36F, Tilde = 0x303, Cedilla = 0x327;
    // Decomposed, each accent stands behind its letter and can be dropped: "ñandú" gives "ÑANDU",
    // but "õ" gives "O", since a tilde counts behind N alone.
    const QString partes = mayusculas.normalized(QString::NormalizationForm_D);
    QString resultado;
    resultado.reserve(partes.size());
    for (const QChar c : partes) {
        if (c.unicode() < PrimerAcento || c.unicode() > UltimoAcento)
            resultado += c;
        else if (c.unicode() == Tilde && resultado.endsWith(QLatin1Char('N')))
            resultado.back() = QChar(0xD1);
        else if (c.unicode() == Cedilla && resultado.endsWith(QLatin1Char('C')))
            resultado.back() = QChar(0xC7);
    }
    return resultado;
}

QString ClaveDeOrden(const QString& texto)
{
    // The tilde has a higher code than the capitals A to Z, so "NZ" < "N~" < "O".
    return Plegado(texto).replace(QChar(0xD1), QLatin1String("N~")).replace(QChar(0xC7), QLatin1String("C~"));
}

bool MenorEnOrden(const QString& a, const QString& b)
{
    // Equal keys, as of "a" and "A", are decided by the texts, so that different texts do not
    // count as equal.
    const int orden = ClaveDeOrden(a).compare(ClaveDeOrden(b));
    return orden ? orden < 0 : a < b;
}

/// Greater ones have greater bytes, of which none is less than 2.
static char* PonUnidad(ushort c, char* destino)
{
    // The shift by 2 keeps bytes 0 and 1 free for the end marks in PonEnOrden(). The order holds
    // for bytes compared as unsigned.
    const uint n = c + 2u;
    if (n < 0x80) {
        *destino++ = char(n);
    } else if (n < 0x800) {
        *destino++ = char(0xC0 | n >> 6);
        *destino++ = char(0x80 | (n & 0x3F));
    } else {
        *destino++ = char(0xE0 + (n >> 12));
        *destino++ = char(0x80 | (n >> 6 & 0x3F));
        *destino++ = char(0x80 | (n & 0x3F));
    }
    return destino;
}

namespace {

/// What the keys have for each character up to the accents that stand alone, which change the one before them.
struct OrdenDeLetras
{
    static constexpr int Cuantas = 0x300;
    static constexpr int Ancho = sizeof(quint64);
    static constexpr int Bytes = 7; ///< of them, the first one lowest; above them, how many count
    std::array<quint64, Cuantas> letras{};

    OrdenDeLetras()
    {
        for (int c = 0; c < Cuantas; ++c) {
            char bytes[Ancho] = {};
            char* fin = bytes;
            for (const QChar parte : ClaveDeOrden(QChar(c)))
                fin = PonUnidad(parte.unicode(), fin);
            // Ñ becomes "N~", which is 50 C2 80 in hexadecimal, and the top byte holds the count
            // 3.
            bytes[Bytes] = char(fin - bytes);
            letras[size_t(c)] = qFromLittleEndian<quint64>(bytes);
        }
    }
};

} // namespace

/// The text itself in bytes that compare as it does, none of them 0: one for each character of Latin 1, but for four.
/// There is room for four of each.
static char* PonTalCual(const QString& texto, char* destino)
{
    constexpr ushort primera = 2, ultima = 0xFD;
    const QChar* const letras = texto.constData();
    const int n = texto.size();
    ushort otras = 0; // as wide as they are, so that the loop takes many at once
    for (int i = 0; i < n; ++i) {
        const ushort c = letras[i].unicode();
        destino[i] = char(c);
        // The subtraction wraps round, so one comparison finds both ends: 0 becomes 0xFFFE, and
        // 0xFE becomes 0xFC, which is above 0xFB.
        otras |= ushort(c - primera) > ultima - primera;
    }
    if (!otras)
        return destino + n;
    for (int i = 0; i < n; ++i) {
        const ushort c = letras[i].unicode();
        if (c >= primera && c <= ultima) {
            *destino++ = char(c);
            continue;
        }
        *destino++ = char(c < primera ? 1 : ultima + 1);
        // Three bytes carry the whole code: U+0100 is written as FE 80 84 80.
        for (const int bits : {12, 6, 0})
            *destino++ = char(0x80 | (c >> bits & 0x3F));
    }
    return destino;
}

void PonEnOrden(const QString& texto, std::vector<char>& bytes)
{
    static const OrdenDeLetras orden;
    constexpr int mayorUnidad = 4;
    const int n = texto.size();
    const size_t principio = bytes.size();
    // Each letter is written as 8 bytes, though fewer may count, hence 8 for the key and 4 for the
    // text itself. The extra place takes the end marks.
    bytes.resize(principio + size_t(n + 1) * (OrdenDeLetras::Ancho + mayorUnidad));
    char* destino = bytes.data() + principio;
    const QChar* letra = texto.constData();
    const QChar* const fin = letra + n;
    for (; letra != fin && letra->unicode() < OrdenDeLetras::Cuantas; ++letra) {
        const quint64 suyos = orden.letras[letra->unicode()];
        qToLittleEndian(suyos, destino);
        destino += suyos >> 8 * OrdenDeLetras::Bytes;
    }
    if (letra != fin) {
        // From 0x300 on a mark may change the letter before it, so the key is made anew from the
        // start. The resize may move the bytes, so destino is taken again.
        const QString clave = ClaveDeOrden(texto);
        bytes.resize(principio + size_t(n + clave.size() + 1) * mayorUnidad);
        destino = bytes.data() + principio;
        for (const QChar c : clave)
            destino = PonUnidad(c.unicode(), destino);
    }
    *destino++ = 1;
    // The 1 before this is lower than each byte of a key, which puts "AB" before "ABC".
    destino = PonTalCual(texto, destino);
    *destino++ = 0;
    bytes.resize(size_t(destino - bytes.data()));
}

static bool CortaPar(const QString& texto, int i)
{
    return i > 0 && i < texto.size() && texto.at(i).isLowSurrogate() && texto.at(i - 1).isHighSurrogate();
}

int AntesDelPar(const QString& texto, qint64 posicion)
{
    // Bounded while still 64 bits wide, so a huge position ends at the text's end instead of
    // wrapping. For a letter and a pair, position 2 becomes 1 here and 3 in TrasElPar().
    const int i = int(qBound<qint64>(0, posicion, texto.size()));
    return CortaPar(texto, i) ? i - 1 : i;
}

int TrasElPar(const QString& texto, qint64 posicion)
{
    const int i = int(qBound<qint64>(0, posicion, texto.size()));
    return CortaPar(texto, i) ? i + 1 : i;
}

QRegularExpression Patron(const QString& patron, bool entero)
{
    // One cache per thread needs no lock. Callers get a copy, because a later insert may delete
    // the entry.
    static thread_local QCache<QPair<QString, bool>, QRegularExpression> compilados(64);
    const QPair<QString, bool> clave(patron, entero);
    if (const QRegularExpression* compilado = compilados.object(clave))
        return *compilado;
    QRegularExpression nuevo(patron, QRegularExpression::UseUnicodePropertiesOption);
    // A pattern such as "a)|(b" is wrong, though it would fit into the brackets that are put around it.
    if (entero && nuevo.isValid())
        nuevo.setPattern(QRegularExpression::anchoredPattern(patron));
    if (nuevo.isValid())
        compilados.insert(clave, new QRegularExpression(nuevo));
    return nuevo;
}

bool Codifica(const QString& texto, const QString& codificacion, QByteArray& bytes)
{
    const QTextCodec* codec = QTextCodec::codecForName(codificacion.toLatin1());
    if (!codec)
        return false;
    // Without this flag UTF-16 would begin with a byte order mark.
    QTextCodec::ConverterState estado(QTextCodec::IgnoreHeader);
    bytes = codec->fromUnicode(texto.constData(), texto.size(), &estado);
    return estado.invalidChars == 0 && estado.remainingChars == 0;
}

bool Descodifica(const QByteArray& bytes, const QString& codificacion, QString& texto)
{
    const QTextCodec* codec = QTextCodec::codecForName(codificacion.toLatin1());
    if (!codec)
        return false;
    QTextCodec::ConverterState estado;
    texto = codec->toUnicode(bytes.constData(), bytes.size(), &estado);
    // Remaining characters mean that the bytes end within a character, as UTF-8 does after a lone
    // C3.
    return estado.invalidChars == 0 && estado.remainingChars == 0;
}
